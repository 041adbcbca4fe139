/*
 * Plays the engine's list, map, small widgets and layout loader with touches and frames, and
 * checks where things end up and which callbacks fire. The list and map fixtures put one widget on
 * the stage; a test then changes something, calls step() so that the change is laid out or
 * animated, and compares positions. The y axis points upward, so a finger moving to a larger y
 * pushes a list's content up and brings lower rows into view.
 */
#include "engine/layout.h"
#include "engine/log.h"
#include "engine/scrolling.h"
#include "engine/services.h"
#include "stage.h"
#include "temporaryFolder.h"

#include <fstream>

using namespace engine;

namespace {

class ListTest : public Stage
{
protected:
    ListTest() { list->setMargin(10); }
    void fill(int count, double height = 90)
    {
        for (int i = 0; i < count; ++i) {
            auto row = make<Panel>();
            row->setSize(300, height);
            list->append(row);
        }
    }
    double topOf(std::size_t row)   // the distance from the list's upper edge
    {
        const Node& node = *list->item(row);
        // The node's upper left corner goes through world space into the list's space. The list is
        // 500 high and y grows upward, so a row at the upper edge gives 0 and one scrolled past it
        // a negative number.
        return 500 - list->toLocal(node.toWorld({0, node.size().height})).y;
    }
    Ref<ListView> list = add(make<ListView>(), {0, 0, 300, 500});
};

TEST_F(ListTest, PlacesRowsOfDifferentAndChangingHeight)
{
    fill(2);
    fill(1, 40);
    fill(1);
    step();
    EXPECT_EQ(topOf(0), 0);
    EXPECT_EQ(topOf(1), 100);
    EXPECT_EQ(topOf(3), 250);
    list->item(1)->setSize(300, 190);
    step();
    EXPECT_EQ(topOf(2), 300);
    list->item(1)->setVisible(false);
    auto first = make<Panel>();
    first->setSize(300, 10);
    list->insert(0, first);
    step();
    // A hidden row gives up its height and its margin: the new row ends at 10, the old first row
    // fills 20 to 110, and the row after the hidden one follows at 120.
    EXPECT_EQ(topOf(3), 120);
    EXPECT_EQ(list->indexOf(first), 0);
    auto other = make<Panel>();
    list->replace(first, other);
    EXPECT_EQ(list->item(0), other.get());
    EXPECT_EQ(list->indexOf(first), -1);
    EXPECT_EQ(list->count(), 5u);
}

TEST_F(ListTest, ARebuildKeepsThePlace)
{
    fill(20);
    step();
    // The distance from the top survives clear(). 300 points are three rows of 90 + 10, so row 3
    // is at the edge again; two rows are only 190 high, less than the view, and the place falls
    // back to the top.
    list->setOffset(list->offset() + Vec{0, 300});
    list->clear();
    fill(30);
    step();
    EXPECT_EQ(topOf(3), 0);
    list->clear();
    fill(2);
    step();
    EXPECT_EQ(topOf(0), 0) << "a shorter list shows its rows";
}

TEST_F(ListTest, ADragScrollsAndIsNoTap)
{
    fill(20);
    step();
    std::string heard;
    record(*list->item(2), heard);
    drag({100, 250}, {100, 280});
    EXPECT_EQ(heard, "began cancelled ");
    EXPECT_EQ(topOf(0), -30);
    heard.clear();
    drag({100, 250}, {104, 258});
    EXPECT_EQ(heard, "began moved ended ");
    EXPECT_EQ(topOf(0), -30);
}

TEST_F(ListTest, AFlingRunsOutAndStopsUnderTheFinger)
{
    fill(100);
    step();
    finger(Phase::began, {100, 100});
    for (int y = 120; y <= 300; y += 20) {
        finger(Phase::moved, {100, static_cast<double>(y)});
        step();
    }
    finger(Phase::ended, {100, 300});
    const double released = topOf(0);
    for (int i = 0; i < 10; ++i) step();
    EXPECT_LT(topOf(0), released - 50);
    tap({100, 100});
    const double stopped = topOf(0);
    step();
    EXPECT_EQ(topOf(0), stopped);
}

TEST_F(ListTest, RowsThatArriveUnderTheFingerAreNoFling)
{
    fill(20);
    step();
    finger(Phase::began, {100, 100});
    finger(Phase::moved, {100, 150});
    for (int i = 0; i < 20; ++i) step();                // the finger rests
    const double held = topOf(0);
    // The content grows by 5000 points, and the offset, which counts from below, changes by as
    // much to keep the rows in place. If that passed for finger speed, letting go would start a
    // fling.
    fill(50);
    step();
    step();
    finger(Phase::ended, {100, 150});
    step();
    EXPECT_EQ(topOf(0), held);
}

// Staying at the end is no arrival, but leaving it and coming back is. Six rows are 590 high and
// leave 90 to scroll; the five added by the first callback move the end to 590, so the next drag,
// from 90 to 140, falls short of it.
TEST_F(ListTest, ReportsTheBottomOnceAnArrival)
{
    int arrivals = 0;
    list->onBottomReached([&] {
        ++arrivals;
        if (arrivals == 1) fill(5);
    });
    fill(6);
    step();
    drag({100, 100}, {100, 400});
    EXPECT_EQ(arrivals, 1);
    step();
    drag({100, 100}, {100, 150});
    EXPECT_EQ(arrivals, 1) << "the new rows lie below";
    for (int i = 0; i < 3; ++i) drag({100, 10}, {100, 490});
    EXPECT_EQ(arrivals, 2);
    drag({100, 300}, {100, 200});
    drag({100, 200}, {100, 350});
    EXPECT_EQ(arrivals, 3);
    list->clear();
    fill(6);
    step();
    drag({100, 200}, {100, 350});
    EXPECT_EQ(arrivals, 4) << "refilled, though it stood at its end already";
}

TEST_F(ListTest, ANestedListLeavesTheFingerToTheOuterOneAtItsEnd)
{
    auto inner = make<ListView>();
    inner->setSize(300, 200);
    for (int i = 0; i < 3; ++i) {
        auto row = make<Panel>();
        row->setSize(300, 100);
        inner->append(row);
    }
    list->append(inner);
    fill(10);
    step();
    // The inner content is 300 high in a view of 200, so its offset runs from -100 to 0. The
    // second drag has 50 points to spare, but the outer list gets none of them; it moves with the
    // next touch, which begins with the inner list at its end.
    drag({100, 350}, {100, 400});
    EXPECT_EQ(topOf(0), 0);
    EXPECT_EQ(inner->offset().y, -50);
    drag({100, 350}, {100, 450});
    EXPECT_EQ(inner->offset().y, 0);
    drag({100, 350}, {100, 400});
    EXPECT_EQ(topOf(0), -50);
}

TEST_F(ListTest, ACopyHasItsOwnRows)
{
    fill(3);
    step();
    auto copy = list->cloneAs<ListView>();
    ASSERT_EQ(copy->count(), 3u);
    copy->remove(copy->item(0));
    EXPECT_EQ(list->count(), 3u);
    EXPECT_NE(copy->item(0), list->item(1));
    EXPECT_EQ(&copy->item(0)->parent()[0], &copy->inner());
}

class MapTest : public Stage
{
protected:
    MapTest()
    {
        map->inner().setSize(5120, 3584);
        map->setZoomLimits(0.3, 0.9);
        map->setZoom(0.5, {0, 0});
        map->setOffset({-500, -300});
        auto plot = make<Node>();
        plot->setSize(5120, 3584);
        record(*plot, heard);
        map->inner().addChild(plot);
    }
    std::string heard;
    Ref<MapView> map = add(make<MapView>(), {0, 0, 640, 960});
};

TEST_F(MapTest, LessThanTenPointsIsATapAndMoreAPan)
{
    // The limit holds for each axis alone: (9, 9) is a tap although its length is about 12.7,
    // while 10 along one axis is a pan. A pan moves the map by the whole way, the first ten points
    // included.
    const struct {
        Vec way;
        bool tap;
    } cases[] = {{{9, 9}, true}, {{10, 0}, false}, {{0, -10}, false}, {{-60, 30}, false}};
    for (const auto& c : cases) {
        heard.clear();
        map->setOffset({-500, -300});
        drag({300, 300}, Vec{300, 300} + c.way);
        EXPECT_EQ(heard, c.tap ? "began moved ended " : "began cancelled ") << c.way.x;
        EXPECT_EQ(map->offset(), c.tap ? Vec(-500, -300) : Vec(-500, -300) + c.way);
    }
}

TEST_F(MapTest, TwoFingersZoomAboutTheirCentreAndNeverTap)
{
    int changes = 0;
    map->onChanged([&] { ++changes; });
    finger(Phase::began, {300, 400}, 1);
    finger(Phase::began, {340, 400}, 2);
    EXPECT_EQ(heard, "began cancelled ");
    const Vec held = map->mapPointAt({320, 400});
    // The fingers go from 40 to 52 points apart, so the zoom becomes 0.5 * 52 / 40 = 0.65 about a
    // centre that stays at 320. At 346 apart it would be 4.325, and the limit of 0.9 holds it.
    finger(Phase::moved, {294, 400}, 1);
    finger(Phase::moved, {346, 400}, 2);
    EXPECT_NEAR(map->zoom(), 0.65, 1e-9);
    EXPECT_NEAR(map->mapPointAt({320, 400}).x, held.x, 1e-6);
    EXPECT_NEAR(map->mapPointAt({320, 400}).y, held.y, 1e-6);
    EXPECT_EQ(changes, 2);
    finger(Phase::moved, {640, 400}, 2);
    EXPECT_EQ(map->zoom(), 0.9);
    finger(Phase::ended, {640, 400}, 2);
    finger(Phase::ended, {294, 400}, 1);
    EXPECT_EQ(heard, "began cancelled ");
    tap({300, 300});
    EXPECT_EQ(heard, "began cancelled began ended ");
}

TEST_F(MapTest, NeverLeavesAGapAtItsEdge)
{
    map->setOffset({1e9, -1e9});
    EXPECT_EQ(map->offset(), Vec(0, 960 - 3584 * 0.5));
    map->setZoomLimits(0.01, 2);
    map->setZoom(0.01, {0, 0});
    // The map has to fill the view both ways, so the larger of 640 / 5120 = 0.125 and 960 / 3584,
    // about 0.268, overrides the permitted 0.01.
    EXPECT_DOUBLE_EQ(map->zoom(), 960.0 / 3584);
    EXPECT_NEAR(map->offset().y, 0, 1e-9);
    app.wheel(2, {320, 480});
    EXPECT_GT(map->zoom(), 960.0 / 3584);
}

TEST_F(MapTest, FliesToAPlace)
{
    int arrived = 0;
    map->animateTo({2000, 1500}, 0.8, 0.5, [&] { ++arrived; });
    for (int i = 0; i < 10; ++i) step();
    EXPECT_TRUE(map->moving());
    EXPECT_EQ(arrived, 0);
    for (int i = 0; i < 10; ++i) step();
    EXPECT_EQ(arrived, 1);
    EXPECT_FALSE(map->moving());
    const Vec middle = map->mapPointAt({320, 480});
    EXPECT_NEAR(middle.x, 2000, 1e-6);
    EXPECT_NEAR(middle.y, 1500, 1e-6);
    EXPECT_DOUBLE_EQ(map->zoom(), 0.8);
}

TEST_F(MapTest, AFlightUnderTheFingerIsNoFling)
{
    map->animateTo({2000, 1500}, 0.5, 0.2);
    // The flight shifts the map 180 points sideways under a finger that moves only up. If that
    // shift were measured as finger speed, letting go would carry the map past x = 2000.
    finger(Phase::began, {300, 300});
    finger(Phase::moved, {300, 350});
    for (int i = 0; i < 8; ++i) step();
    finger(Phase::ended, {300, 350});
    step();
    EXPECT_NEAR(map->mapPointAt({320, 480}).x, 2000, 1e-6);
}

class WidgetTest : public Stage
{
};

TEST_F(WidgetTest, ASliderSpeaksOnTouchOnlyAndMaySnap)
{
    auto slider = add(make<Slider>(), {100, 100, 200, 40});
    std::vector<int> heard;
    slider->onChanged([&](int percent) {
        heard.push_back(percent);
        // Setting the value inside the callback does not call it again. The touch at 160 means
        // (160 - 100) / 200 = 30 percent, which snaps to 50; the same touch goes on and is held at
        // 100 beyond the right end.
        slider->setPercent(percent < 30 ? 0 : percent < 70 ? 50 : 100);
    });
    slider->setPercent(100);
    EXPECT_TRUE(heard.empty());
    drag({160, 120}, {700, 400});
    EXPECT_EQ(heard, (std::vector{30, 100}));
    EXPECT_EQ(slider->percent(), 100);
}

TEST_F(WidgetTest, ASlidersKnobCanBeGrabbedBesideItsEnds)
{
    auto slider = add(make<Slider>(), {100, 100, 200, 40});
    slider->setImages("ui/common/progress_bg.svg", "ui/common/progress_fill.svg", "ui/common/slider_knob.svg");
    step();
    // x = 90 lies outside the slider's frame, but at 0 percent the knob sits at the left end and
    // reaches that far. At 100 percent the same holds for 310 on the right.
    drag({90, 120}, {200, 120});
    EXPECT_EQ(slider->percent(), 50);
    slider->setPercent(100);
    drag({310, 120}, {200, 120});
    EXPECT_EQ(slider->percent(), 50);
    drag({90, 120}, {300, 120});
    EXPECT_EQ(slider->percent(), 50) << "the knob is elsewhere";
}

TEST_F(WidgetTest, PagesTurnUnderTheFinger)
{
    auto view = add(make<PageView>(), {0, 0, 400, 300});
    std::vector<int> turned;
    view->onTurned([&](int page) { turned.push_back(page); });
    for (int i = 0; i < 3; ++i) view->addPage(make<Panel>());
    drag({300, 100}, {100, 110});
    drag({300, 100}, {270, 110});
    view->showPage(9);
    drag({100, 100}, {300, 100});
    EXPECT_EQ(turned, (std::vector{1, 2, 1}));
}

TEST_F(WidgetTest, TextInputKeepsWholeCharactersWithinItsLimits)
{
    auto field = make<TextInput>();
    add(make<Node>(), {0, 0, 100, 40})->addChild(field);
    std::string changed, ended;
    field->onChanged([&](const std::string& text) { changed = text; });
    field->onEnded([&](const std::string& text) { ended = text; });
    field->setMaxCharacters(4);
    field->open();
    // The line break is dropped, and so are the last two bytes, which are only the start of a
    // three-byte character. The limit counts characters and not bytes, so the next call still fits
    // two and loses the rest.
    field->typed("王a\n\xE7\x8E");
    field->typed("é😀more");
    EXPECT_EQ(field->text(), "王aé😀");
    field->erase();
    EXPECT_EQ(changed, "王aé");
    EXPECT_EQ(ended, "");
    tap({50, 20});
    EXPECT_TRUE(field->isOpen());
    tap({500, 500});
    EXPECT_EQ(ended, "王aé");
    EXPECT_FALSE(field->isOpen());
    field->setText("");
    field->setMode(InputMode::numbers);
    field->typed("-1x２3");
    EXPECT_EQ(field->text(), "13");
    field->open();
    // The test still holds the field, so leaving the tree is enough to end the input.
    root->removeAllChildren();
    EXPECT_EQ(TextInput::current(), nullptr);
}

TEST_F(WidgetTest, AStackGrowsDownwardFromItsTop)
{
    auto stack = add(make<Stack>(), {0, 100, 300, 0});
    stack->setMargin(5);
    auto upper = add(make<Node>(), {0, 0, 300, 50}, stack);
    auto lower = add(make<Node>(), {0, 0, 300, 20}, stack);
    step();
    EXPECT_EQ(stack->size().height, 75);
    upper->setSize(300, 80);
    step();
    // The top stays at 100 while the height becomes 80 + 5 + 20 = 105, so the stack's own y falls
    // to -5. Children are placed from the lower edge, which puts the upper one at 20 + 5.
    EXPECT_EQ(stack->position().y + stack->size().height, 100);
    EXPECT_EQ(upper->position().y, 25);
    EXPECT_EQ(lower->position().y, 0);
    upper->setSize(300, 0);
    step();
    EXPECT_EQ(lower->position().y, 0) << "below an empty text";
}

class LayoutTest : public Stage
{
protected:
    LayoutTest()
    {
        setUpdateFolder(folder.file(""));
        setLogSink([this](std::string_view line) { log.emplace_back(line); });
    }
    ~LayoutTest() override
    {
        // Both settings outlast the fixture, and the sink holds a pointer to it, so they are reset
        // before the members go.
        setUpdateFolder("");
        setLogSink({});
    }
    void write(const std::string& name, const std::string& text) { std::ofstream(folder.file(name)) << text; }
    TemporaryFolder folder;
    std::vector<std::string> log;
};

TEST_F(LayoutTest, BuildsEveryKindOfWidget)
{
    auto gallery = loadLayout("ui/widgetGallery.json");
    EXPECT_EQ(gallery->get<Button>("Button_ok").caption().text(), "OK");
    EXPECT_EQ(gallery->get<ListView>("ListView_rows").count(), 4u);
    EXPECT_EQ(gallery->get<PageView>("PageView_pages").pageCount(), 2);
    EXPECT_EQ(gallery->get<Slider>("Slider_amount").percent(), 40);
    EXPECT_TRUE(gallery->get<CheckMark>("CheckBox_on").checked());
    EXPECT_EQ(gallery->get<TextInput>("TextField_name").mode(), InputMode::any);
    EXPECT_EQ(gallery->get<ProgressBar>("LoadingBar_food").percent(), 65);
    EXPECT_THAT(log, testing::IsEmpty());
}

TEST_F(LayoutTest, FaultsGiveOneLineAndAUsableScreen)
{
    write("broken.json", "{\"type\": \"panel\",\n \"pos\": [1, 2,,]}");
    auto empty = loadLayout("broken.json");
    EXPECT_EQ(empty->size(), (Size{640, 960}));
    loadLayout("broken.json");
    EXPECT_THAT(log, testing::ElementsAre(testing::HasSubstr("broken.json:2:15")));
    log.clear();
    write("odd.json", R"({"type": "panel", "children": [{"type": "label", "name": "A", "wobble": 1, "pos": "left"},
        {"type": "gizmo", "name": "B"}, 7, {"type": "label", "name": "C", "text": "fine"}]})");
    // Four faults give one line each: the unknown key, the position that is a word, the unknown
    // type and the child that is a number. The second load adds none, yet a rewritten file is read
    // afresh.
    for (int i = 0; i < 2; ++i) EXPECT_EQ(loadLayout("odd.json")->get<Label>("C").text(), "fine");
    EXPECT_EQ(log.size(), 4u) << testing::PrintToString(log);
    log.clear();
    write("odd.json", R"({"type": "panel", "name": "mended"})");
    EXPECT_EQ(loadLayout("odd.json")->name(), "mended");
}

TEST_F(LayoutTest, StylesAreDefaultsAndNameColoursAndFonts)
{
    std::filesystem::create_directory(folder.file("ui"));
    write("ui/style.json", R"({"colors": {"ink": "#102030"}, "fonts": {"big": 40},
        "styles": {"caption": {"font": "big", "color": "ink", "text": "from the style"}}})");
    // The label's own text wins over the style's, while size and colour are found by name: big is
    // 40, ink is 16, 32, 48.
    write("a.json", R"({"type": "label", "style": "caption", "text": "own"})");
    auto label = loadLayout("a.json");
    auto& text = dynamic_cast<Label&>(*label);
    EXPECT_EQ(text.text(), "own");
    EXPECT_EQ(text.fontSize(), 40);
    EXPECT_EQ(text.textColor(), (Color{0x10, 0x20, 0x30, 255}));
}

}  // namespace
