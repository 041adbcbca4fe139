#pragma once

#include "engine/geometry.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace engine {

class Image;
class Node;
class Action;
template <class T> class Ref;

// One shared cache of files and sheet frames. `x.png` falls back to `x.svg`, then to the folder's `default.svg`,
// with one log line a name.
class Picture;
std::shared_ptr<const Picture> findPicture(const std::string& path);
bool pictureExists(const std::string& path);            // a file or a frame of a loaded sheet, without a fallback

bool solidAt(const std::string& path, Vec point);       // something shows there; points from the lower left corner
Rect paintedArea(const std::string& path);              // without the clear border; points from the lower left corner

// A sheet: x.json beside its picture, {"image", "frame": [w, h], "columns", "names": "animation/a/b/%d.png", "count"}.
// With "swings": true the second half of the frames is the first one backwards and isn't drawn again.
// `x.plist` names the same sheet. Already loaded: nothing happens. Returns false (with one log line) when unreadable.
bool loadSheet(const std::string& path);
std::size_t pictureMemory();                            // bytes held by the cache
void forgetPictures();                                  // their files may have changed: the next look reads them anew

// Lives while something hides the scene: its pictures are painted a few in each frame, so that no frame holds up the game.
class Curtain
{
public:
    Curtain();
    ~Curtain();
    Curtain(const Curtain&) = delete;
    Curtain& operator=(const Curtain&) = delete;
    bool mayOpen();                                     // asked once a frame: all that showed in the last one is painted
};

// Shows one picture after the other on an Image.
struct FrameAnimation {
    std::vector<std::string> frames;
    double secondsPerFrame = 0.1;
};
namespace action {
Action animate(FrameAnimation animation);               // once, staying on the last frame; an Image only
}

// `light` shows only where `shape` is opaque enough (the texture is made once and kept).
struct LightCut {
    double threshold = 0.96;                            // more opaque than this; below 0: the whole box of the shape
    double lightScale = 1;
    Size ring;                                          // set: outside the shape, but inside one that is so much larger
};
Ref<Image> makeShapedLight(const std::string& light, const std::string& shape, const LightCut& cut = {});

// Sparks at a place: a short burst that removes itself.
struct Sparks {
    std::string image;
    int count = 12;
    double seconds = 0.5, speed = 60, startScale = 1, endScale = 0;
    Vec spread;
    Color color;
};
Ref<Node> makeSparks(const Sparks& sparks);

}  // namespace engine
