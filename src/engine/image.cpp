/*
 * Draws pictures as nodes of the scene. Image looks its picture up by path and takes over its size
 * until a size is set by hand; Panel puts a colour beneath it, and ProgressBar shows only a share
 * of its width. Each copyTo lets its base class copy first and then adds its own fields.
 */
#include "engine/picture.h"
#include "engine/pictures.h"
#include "engine/renderer.h"
#include "engine/widgets.h"

#include <algorithm>
#include <cmath>

namespace engine {

Image::Image()
{
    setAnchor(0.5, 0.5);
}

Image::Image(std::string path) : Image()
{
    setImage(std::move(path));
}

Image::~Image() = default;

void Image::setImage(std::string path)
{
    // A path whose picture wasn't found is looked up again on the next call.
    if (path == imagePath && picture) return;
    imagePath = std::move(path);
    picture = findPicture(imagePath);
    if (!ownSize) Node::setSize(pictureSize());
}

Size Image::pictureSize() const
{
    return picture ? picture->size() : Size{};
}

void Image::setSlice(Slice slice_)
{
    slice = slice_;
}

void Image::setSize(Size size)
{
    ownSize = true;
    given = size;
    Node::setSize(size);
}

// The copy must be an Image too, since the cast isn't checked.
void Image::copyTo(Node& copy) const
{
    Node::copyTo(copy);
    auto& other = static_cast<Image&>(copy);
    other.imagePath = imagePath;
    other.picture = picture;
    other.slice = slice;
    other.ownSize = ownSize;
    other.given = given;
}

void Image::draw(Renderer& renderer)
{
    if (picture) renderer.picture(*picture, {0, 0, size().width, size().height}, slice);
}

void Image::drawShare(Renderer& renderer, double share) const
{
    // Written this way round, the test also turns away NaN.
    if (!picture || !(share > 0)) return;
    // With share 0.25 and a width of 200 the area is 50 wide. A picture without slices shows just
    // its left quarter there; a sliced one is fitted whole into the 50.
    const Rect area{0, 0, size().width * share, size().height};
    if (slice == Slice{}) renderer.picturePart(*picture, area, {0, 0, share, 1});
    else renderer.picture(*picture, area, slice);
}

// --- Panel

Panel::Panel()
{
    setAnchor(0, 0);
}

void Panel::copyTo(Node& copy) const
{
    Image::copyTo(copy);
    static_cast<Panel&>(copy).background = background;
}

void Panel::draw(Renderer& renderer)
{
    renderer.fill({0, 0, size().width, size().height}, background);
    Image::draw(renderer);
}

// --- ProgressBar

void ProgressBar::setPercent(double percent)
{
    // std::clamp would let NaN through.
    share = std::isnan(percent) ? 0 : std::clamp(percent, 0.0, 100.0);
}

void ProgressBar::copyTo(Node& copy) const
{
    Image::copyTo(copy);
    static_cast<ProgressBar&>(copy).share = share;
}

void ProgressBar::draw(Renderer& renderer)
{
    drawShare(renderer, share / 100);
}

}  // namespace engine
