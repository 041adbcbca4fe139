/*
 * Checks how layouts drawn for 640 x 960 are fitted to a screen of 720 x 1280. The width grows by
 * 1.125 and the height by 4/3, so a piece stretched both ways can be told from one that keeps its
 * proportions. Each test builds a small tree under the shared layout node, adapts it once and
 * compares sizes or world positions; the last one fits pictures into an image instead.
 */
#include "stage.h"
#include "vq/uiHelper.h"

using namespace engine;

namespace {

class AdaptionTest : public Stage
{
protected:
    AdaptionTest() { vq::uiHelper::init({720, 1280}); }
    // The factors are globals that outlive the test, so they are set back to 1 for whatever runs
    // next.
    ~AdaptionTest() override { vq::uiHelper::init({640, 960}); }
    Ref<Node> layout = add(make<Node>(), {0, 0, 640, 960});
};

TEST_F(AdaptionTest, ViewsShowTheTopOfWhatTheyScroll)
{
    auto scroll = add(make<ScrollView>(), {0, 0, 320, 240}, layout);
    scroll->setInnerSize({320, 480});
    scroll->scrollToTop();
    auto text = add(make<Panel>(), {0, 0, 320, 480}, &scroll->inner());
    auto list = add(make<ListView>(), {320, 0, 320, 240}, layout);
    auto row = make<Panel>();
    row->setSize(320, 60);
    list->append(row);
    vq::uiHelper::uiAdaption(*layout);
    step();
    // 320 * 1.125 = 360 and 480 * 4/3 = 640. The view itself becomes 320 high, which is where the
    // top of the text must lie.
    EXPECT_EQ(scroll->inner().size(), (Size{360, 640}));
    EXPECT_EQ(text->toWorld({360, 640}), Vec(360, 320));
    EXPECT_EQ(row->toWorld({320, 0}), Vec(720, 320 - 60 * 1.125)) << "a row keeps its proportions";
}

TEST_F(AdaptionTest, PagesStandSideBySideAndFillTheirView)
{
    auto view = add(make<PageView>(), {0, 0, 640, 480}, layout);
    for (int i = 0; i < 3; ++i) {
        auto page = make<Panel>();
        page->setSize(640, 480);
        view->addPage(page);
    }
    // The last page is on show before the adaption. Pages are 720 wide afterwards instead of 640,
    // so their places and the scrolled distance must change together for it to start at 0.
    view->showPage(2, 0);
    vq::uiHelper::uiAdaption(*layout);
    EXPECT_EQ(view->pages()[2]->toWorld({0, 0}), Vec(0, 0));
    EXPECT_EQ(view->pages()[2]->toWorld({720, 640}), Vec(720, 640));
}

TEST_F(AdaptionTest, BackgroundsGrowWithThePlacesOfWhatLiesOnThem)
{
    auto content = add(make<Node>(), {0, 0, 640, 960}, layout);
    const auto piece = [&](Size size) {
        auto image = add(make<Image>(), {320, 480, size.width, size.height}, content);
        image->setSlice({10, 10, 10, 10});
        image->setAnchor(0.5, 0.5);
        return image;
    };
    auto background = piece({600, 300}), portrait = piece({100, 100});
    vq::uiHelper::uiAdaption(*layout);
    // The centre moves from (320, 480) to (360, 640). Half the background is 300 * 1.125 = 337.5
    // by 150 * 4/3 = 200; the portrait uses the smaller factor both ways, 50 * 1.125 = 56.25.
    EXPECT_EQ(background->toWorld({0, 0}), Vec(360 - 337.5, 640 - 200));
    EXPECT_EQ(portrait->toWorld({0, 0}), Vec(360 - 56.25, 640 - 56.25));
}

TEST_F(AdaptionTest, AnImageShowsOnePictureAfterTheOther)
{
    auto image = add(make<Image>(), {100, 100, 80, 60}, layout);
    vq::uiHelper::fitImage(*image, "ui/common/icon_gold.svg");
    const Size first = image->size();
    vq::uiHelper::fitImage(*image, "ui/building/farm_1.png");
    // Back to the first picture: the fit must start from the image's original box, not from the
    // size the picture before left behind.
    vq::uiHelper::fitImage(*image, "ui/common/icon_gold.svg");
    EXPECT_EQ(image->size(), first);
}

}  // namespace
