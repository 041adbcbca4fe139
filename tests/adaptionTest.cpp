#include "stage.h"
#include "vq/uiHelper.h"

using namespace engine;

namespace {

class AdaptionTest : public Stage
{
protected:
    AdaptionTest() { vq::uiHelper::init({720, 1280}); }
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
    EXPECT_EQ(scroll->inner().size(), (Size{360, 640}));
    EXPECT_EQ(text->toWorld({360, 640}), Vec(360, 320));
    EXPECT_EQ(row->toWorld({360, 80}), Vec(720, 320));
}

}  // namespace
