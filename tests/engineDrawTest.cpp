/*
 * Draws small scenes without a window and checks the result by pixel, by size or by the bytes of a
 * saved screenshot. Most tests write their own SVG, JSON or broken files into a temporary folder
 * which the app uses as its resource folder, then build nodes below the root and look at the
 * outcome. The fixture gathers the engine's log lines, so that tests can also check what was
 * reported and how often. Two tests open a renderer of their own beside the app's, to choose the
 * driver or to renew it.
 */
#include "engine/app.h"
#include "engine/log.h"
#include "engine/picture.h"
#include "engine/pictures.h"
#include "engine/renderer.h"
#include "engine/services.h"
#include "engine/text.h"
#include "engine/textures.h"
#include "engine/widgets.h"
#include "temporaryFolder.h"

#include <SDL.h>
#include <SDL_image.h>
#include <fmt/format.h>
#include <gmock/gmock.h>

#include <cmath>
#include <fstream>

using namespace engine;

namespace {

// Every test starts with an empty running scene of 100 x 100 points. A test that reads pixels has
// to finish its scene first, because the first call of at() fixes the picture for all later ones.
struct Drawing : testing::Test {
    Drawing()
    {
        setLogSink([this](std::string_view line) { log.emplace_back(line); });
        app.runScene(root);
        app.step(0);
    }
    ~Drawing() override
    {
        // The sink holds a pointer to this fixture and would outlive it, so it goes before the
        // members do.
        setLogSink({});
        SDL_FreeSurface(picture);
    }
    // The area counts from the parent's lower left corner, so a panel at 30, 30 inside one at 10,
    // 10 begins at 40, 40 on the screen.
    Ref<Panel> panel(Node& parent, Rect area, Color color)
    {
        auto panel = make<Panel>();
        panel->setPosition(area.x, area.y);
        panel->setSize(area.width, area.height);
        panel->setBackground(color);
        parent.addChild(panel);
        return panel;
    }
    void write(const std::string& name, const std::string& bytes)
    {
        std::ofstream(folder.file(name), std::ios::binary) << bytes;
    }
    // The first call saves a screenshot and loads it; later calls read the same surface, whatever
    // has changed in the scene since. A test may set picture itself to read another image. If
    // nothing could be loaded the result is a default Color.
    Color at(int x, int y)   // points, from the lower left corner
    {
        if (!picture) {
            const std::string file = folder.file("screen.png");
            if (app.saveScreenshot(file)) picture = IMG_Load(file.c_str());
        }
        if (!picture) return {};
        Color color;
        // Rows of a surface run from the top down, so y is turned over: in a picture 100 high, y =
        // 30 lies in row 69.
        auto* pixel = static_cast<const Uint8*>(picture->pixels) + (picture->h - 1 - y) * picture->pitch
                      + x * picture->format->BytesPerPixel;
        // Puts three bytes together with the lowest first, as SDL expects a pixel value on a
        // little-endian machine. The picture therefore needs at least three bytes a pixel.
        SDL_GetRGB(pixel[0] | pixel[1] << 8 | pixel[2] << 16, picture->format, &color.r, &color.g, &color.b);
        return color;
    }

    // Has to stand before app, whose initialiser asks it for the resource folder; members are
    // built in this order and destroyed in reverse.
    TemporaryFolder folder;
    std::vector<std::string> log;
    App app{{.size = {100, 100}, .headless = true, .resourceFolder = folder.file("")}};
    Ref<Node> root = make<Node>();
    SDL_Surface* picture = nullptr;
};

const std::string redSquare = R"(<svg xmlns="http://www.w3.org/2000/svg" width="10" height="10">
<rect width="10" height="10" fill="#ff0000"/></svg>)";

}  // namespace

TEST_F(Drawing, FindsWhatIsPaintedInAPicture)
{
    write("small.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="100" height="200">
<rect x="20" y="40" width="40" height="60" fill="#ff0000"/></svg>)");
    // SVG counts y from the top and the result counts from the bottom: 200 - 40 - 60 = 100. A
    // picture with nothing painted in it, as below, yields its whole area.
    EXPECT_EQ(paintedArea("small.svg"), (Rect{20, 100, 40, 60}));
    write("clear.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="10" height="20"></svg>)");
    EXPECT_EQ(paintedArea("clear.svg"), (Rect{0, 0, 10, 20}));
}

// Scaled by 4, each picture is 2400 points wide on a screen of 1000, so the quads reach far beyond
// all its edges. The turned one is centred at y = -500 and ends at 700; above that the other one
// shows, with red left of x = 500 and blue right of it.
TEST_F(Drawing, SoftwareDrawsLargeQuads)
{
    write("halves.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="600" height="600">
<rect width="300" height="600" fill="#ff0000"/><rect x="300" width="300" height="600" fill="#0000ff"/></svg>)");
    auto half = make<Image>("halves.svg"), turned = make<Image>("halves.svg");
    turned->setRotation(90);
    for (const Ref<Image>& image : {half, turned}) image->setScale(4);
    half->setPosition(500, 500);
    turned->setPosition(500, -500);
    root->addChild(half);
    root->addChild(turned);
    // SDL reads this variable when it creates a renderer, so it is set just for open() and removed
    // before anything else could pick it up.
    setenv("SDL_RENDER_DRIVER", "software", 1);
    Renderer renderer({1000, 1000}, 1);
    const std::string file = folder.file("large.png");
    EXPECT_TRUE(renderer.open("software", true));
    unsetenv("SDL_RENDER_DRIVER");
    renderer.drawTree(root);
    EXPECT_TRUE(renderer.saveScreenshot(file));
    // Set by hand, so that at() reads this renderer's picture and takes no screenshot of the app.
    picture = IMG_Load(file.c_str());
    EXPECT_EQ(at(490, 900), (Color{255, 0, 0}));
    EXPECT_EQ(at(510, 900), (Color{0, 0, 255}));
    EXPECT_EQ(at(100, 100), (Color{255, 0, 0})) << "turned to the right, its left half lies above";
}

// On the screen the view covers 10 to 60 and the inner panel 40 to 90 in both directions, so what
// is inside the inner one shows from 40 to 60 only. The yellow panel reaches from 20 to 120 and
// would spill over both if either box failed to cut.
TEST_F(Drawing, ClipsTintsFadesAndAddsLight)
{
    auto view = panel(*root, {10, 10, 50, 50}, {0, 0, 100});
    view->setClipping(true);
    auto inner = panel(*view, {30, 30, 50, 50}, {});
    inner->setClipping(true);
    inner->setTint({255, 0, 0});
    panel(*inner, {-20, -20, 100, 100}, {255, 255, 0});
    auto light = panel(*root, {0, 0, 30, 30}, {100, 100, 100});
    light->setAdditive(true);
    auto shade = panel(*root, {80, 0, 20, 20}, {200, 200, 200});
    shade->setOpacity(128);
    EXPECT_EQ(at(45, 45), (Color{255, 0, 0})) << "tinted by its parent";
    EXPECT_EQ(at(70, 50), (Color{0, 0, 0})) << "cut by the outer box";
    EXPECT_EQ(at(35, 35), (Color{0, 0, 100})) << "cut by the inner box";
    // Additive light is summed with what lies below: 0, 0, 100 and 100, 100, 100 make 100, 100,
    // 200.
    EXPECT_EQ(at(20, 20), (Color{100, 100, 200}));
    // 200 at an opacity of 128 out of 255 over black gives about 100.4, hence the tolerance.
    EXPECT_NEAR(at(90, 10).r, 100, 1);
}

TEST_F(Drawing, FindsPicturesByTheirFallbacksAndReportsEachOnce)
{
    write("red.svg", redSquare);
    write("default.svg", R"(<svg viewBox="0 0 30 20"><rect width="30" height="20" fill="#00ff00"/></svg>)");
    write("broken.png", "\x89PNG no more");
    write("cut.json", R"({"image": "red.svg", "frame": )");
    write("sheet.json", R"({"image": "red.svg", "frame": [5, 2], "columns": 2, "names": "a/%d.png", "count": 4})");

    // There is no red.png, so the SVG of the same name steps in. That is an ordinary case and
    // leaves no line in the log.
    auto image = make<Image>("red.png");
    EXPECT_EQ(image->size(), (Size{10, 10}));
    image->setPosition(50, 50);
    image->setScale(5);
    root->addChild(image);
    EXPECT_EQ(at(30, 70), (Color{255, 0, 0}));
    EXPECT_THAT(log, testing::IsEmpty());

    EXPECT_EQ(make<Image>("gone.png")->size(), (Size{30, 20}));
    // The same missing name a second time adds no second line.
    make<Image>("gone.png");
    EXPECT_THAT(log, testing::ElementsAre(testing::HasSubstr("gone.png")));
    log.clear();
    make<Image>("broken.png");
    EXPECT_THAT(log, testing::ElementsAre(testing::HasSubstr("broken.png: this is no picture")));
    log.clear();
    // Gradients that cannot be painted: an end beyond the range of a float, a fill that refers to
    // nothing, and a single stop without a colour. Each picture must give way to default.svg,
    // known by its 30 x 20 points.
    const std::pair<const char*, const char*> harmful[] = {
        {"huge.svg", R"(<linearGradient id="ab" x2="1e39"/>)"}, {"undefined.svg", ""},
        {"oneStop.svg", R"(<linearGradient id="ab" x2="1"><stop offset="0"/></linearGradient>)"}};
    for (const auto& [name, gradient] : harmful) {
        // The raw string needs a delimiter of its own, since the text contains a closing bracket
        // followed by a quote, which would end a plain one.
        write(name, R"(<svg width="9" height="9">)" + std::string(gradient) + R"svg(<path fill="url(#ab)" d="M0 0h9v9z"/></svg>)svg");
        EXPECT_EQ(make<Image>(name)->size(), (Size{30, 20})) << name;
    }
    // Positive as a double, but too small for a float, where it becomes 0.
    write("thin.svg", R"(<svg width="1e-320" height="9"/>)");
    EXPECT_EQ(make<Image>("thin.svg")->size(), (Size{30, 20}));
    log.clear();
    // The sheet is asked for as a plist and found as JSON. This one breaks off after "frame", and
    // the report has to name the file that was really read, with the line.
    EXPECT_FALSE(loadSheet("cut.plist"));
    EXPECT_THAT(log, testing::ElementsAre(testing::HasSubstr("cut.json:1:")));

    // Two columns of frames of 5 x 2 points, four in all, with names that count from 1: a/4.png is
    // the last.
    EXPECT_TRUE(loadSheet("sheet.plist"));
    EXPECT_TRUE(pictureExists("a/4.png"));
    EXPECT_FALSE(pictureExists("a/5.png"));
    EXPECT_EQ(make<Image>("a/4.png")->size(), (Size{5, 2}));
}

TEST_F(Drawing, ASwingingSheetShowsItsFramesBackwardsToo)
{
    write("swing.svg", R"(<svg width="15" height="5"><rect width="5" height="5" fill="#ff0000"/><rect x="5" width="5" height="5" fill="#00ff00"/>
                          <rect x="10" width="5" height="5" fill="#0000ff"/></svg>)");
    // Three columns but four frames: the fourth goes back to the middle one, so the colours run
    // red, green, blue, green.
    write("swing.json", R"({"image": "swing.svg", "frame": [5, 5], "columns": 3, "names": "s/%d.png", "count": 4, "swings": true})");
    ASSERT_TRUE(loadSheet("swing.plist"));
    for (int i = 1; i <= 4; ++i) {
        auto frame = make<Image>("s/" + std::to_string(i) + ".png");
        // Scaled by 3 a frame is 15 points wide, so frames 20 points apart do not touch.
        frame->setPosition(20.0 * i, 50);
        frame->setScale(3);
        root->addChild(frame);
    }
    EXPECT_EQ(at(20, 50), (Color{255, 0, 0}));
    EXPECT_EQ(at(40, 50), (Color{0, 255, 0}));
    EXPECT_EQ(at(60, 50), (Color{0, 0, 255}));
    EXPECT_EQ(at(80, 50), (Color{0, 255, 0}));
}

// Paints 16 pictures with plenty of memory, then again under a small allowance that forces
// textures out. Each must come back with exactly the bytes of its first screenshot.
TEST_F(Drawing, PicturesGoAndComeBackLookingTheSame)
{
    constexpr int count = 16, limit = 5'000'000, sharedTexture = 16'777'216;
    const auto nameOf = [](int i) { return "circle" + std::to_string(i) + ".svg"; };
    for (int i = 0; i < count; ++i) {                       // the large ones have textures of their own
        // The radius, 10 to 25, also serves as the first two digits of the colour, so no two
        // pictures look alike: the first has radius 10 and #1080ff. It must keep two digits to
        // make a valid colour.
        write(nameOf(i), fmt::format(R"(<svg width="{0}" height="{0}"><circle cx="{1}" cy="{1}" r="{2}" fill="#{2}80ff"/></svg>)",
                                     i % 3 ? 600 : 700, i % 3 ? 300 : 350, 10 + i));
    }
    const auto look = [&](int i) {
        root->removeAllChildren();
        auto image = make<Image>(nameOf(i));
        image->setPosition(50, 50);
        root->addChild(image);
        auto label = make<Label>(std::to_string(i), 20);
        label->setPosition(50, 50);
        root->addChild(label);
        EXPECT_TRUE(app.saveScreenshot(folder.file("look.png")));
        return readFile("look.png");
    };
    std::vector<std::optional<std::string>> looks;
    for (int i = 0; i < count; ++i) looks.push_back(look(i));
    Textures& textures = *Textures::present();
    EXPECT_GT(textures.memory(), 2 * sharedTexture);
    textures.setAllowance(limit);
    // 7 and 16 have no common factor, so i * 7 % 16 visits every picture once, in the order 0, 7,
    // 14, 5 and so on, which differs from the order they were first painted in.
    for (int i = 0; i < count; ++i) EXPECT_EQ(look(i * 7 % count), looks[static_cast<std::size_t>(i * 7 % count)]) << i;
    EXPECT_LE(textures.memory(), sharedTexture + limit);
}

TEST_F(Drawing, TheGroundOfAMapStaysPaintedWhileItIsSeen)
{
    // Draws through still() and hands it the same kept object in every frame, as a map does with
    // its ground.
    struct Ground : Node {
        std::shared_ptr<const Picture> picture = findPicture("ground.svg");
        Renderer::Still kept;
        void draw(Renderer& renderer) override
        {
            renderer.still(kept, {0, 0, 100, 100}, [&](Rect area) { renderer.picture(*picture, area); });
        }
    };
    write("ground.svg", redSquare);
    const auto ground = make<Ground>();
    root->addChild(ground);
    const auto draw = [&] { ASSERT_TRUE(app.saveScreenshot(folder.file("look.png"))); };
    for (int frame = 0; frame < 200; ++frame) draw();
    int unseen = 0;
    const Textures& textures = *Textures::present();
    // Looks at when the ground's texture was last marked as seen. After 200 frames on the screen
    // the mark must be recent, even if still() does not call the painting function each time.
    for (const Picture::Level& level : ground->picture->painted(textures))
        if (level.region) unseen = textures.frame() - level.seen;
    EXPECT_LT(unseen, 100) << "it would be the first to go";
}

TEST_F(Drawing, WhatTheDriverLostIsPaintedAnew)
{
    write("small.svg", redSquare);
    write("large.svg", R"(<svg width="900" height="900"><circle cx="450" cy="450" r="50" fill="#00ff00"/></svg>)");
    for (const char* name : {"large.svg", "small.svg"}) {
        auto image = make<Image>(name);
        image->setPosition(50, 50);
        root->addChild(image);
    }
    root->addChild(make<Label>("abc", 20));
    Renderer renderer({100, 100}, 1);
    ASSERT_TRUE(renderer.open("", true));
    const auto look = [&] {
        renderer.drawTree(root);
        EXPECT_TRUE(renderer.saveScreenshot(folder.file("look.png")));
        return readFile("look.png");
    };
    const auto before = look();
    // Measured after the first look, since drawing is what fills the textures.
    const std::size_t memory = Textures::present()->memory();
    for (const auto renew : {&Renderer::renewTextures, &Renderer::renewDriver}) {
        // Shrinks everything the old driver draws to a tenth. If renewDriver() kept that driver,
        // the next look would differ from the first.
        if (renew == &Renderer::renewDriver) SDL_RenderSetScale(renderer.driver(), 0.1f, 0.1f);     // the old one is of no use
        (renderer.*renew)();
        // Renewing lets go of all textures at once; the next look paints them again and ends with
        // the same amount of memory.
        EXPECT_EQ(Textures::present()->memory(), 0u);
        EXPECT_EQ(look(), before);
        EXPECT_EQ(Textures::present()->memory(), memory);
    }
}

TEST_F(Drawing, LettersTurnWithTheirNode)
{
    const auto label = make<Label>("MMM", 20);
    label->setPosition(50, 50);
    label->setScale(0.001, 1);                      // seen from its edge
    root->addChild(label);
    // The letters are 20 points high around y = 50, so nothing of them belongs at y = 90.
    for (int x = 45; x < 55; ++x) EXPECT_EQ(at(x, 90).r, 0) << "a streak above it";
}

TEST_F(Drawing, TextsStayInTheirArea)
{
    Label label("", 20);
    label.setArea({200, 50});
    label.setText("Two lines of twenty points fit here");
    EXPECT_EQ(label.textSize().height, 50);
    // Three lines at full size would be higher than the area. The letters shrink instead, and the
    // height may exceed the 50 points by 5 at most.
    label.setText("A text that needs three lines of this size gets letters that are somewhat smaller");
    EXPECT_EQ(label.lineCount(), 3);
    EXPECT_LE(label.textSize().height, 55);
    // Each round more than doubles the text, so after five it is over 32 times as long and must
    // still fit.
    for (int i = 0; i < 5; ++i) label.setText(label.text() + " and goes on " + label.text());
    EXPECT_LE(label.textSize().height, 55);
    EXPECT_LE(label.textSize().width, 200);
}

TEST_F(Drawing, NamesFromAllOverTheWorldAreReadable)
{
    // Hebrew letters are turned round for drawing from left to right while the Latin ones keep
    // their place. For Arabic, below, mere reversal would be wrong.
    EXPECT_EQ(inDrawingOrder(U"ab שלום"), U"ab םולש");
    EXPECT_NE(inDrawingOrder(U"سلام"), U"مالس") << "joined letters have forms of their own";
    auto label = make<Label>("😀", 50);                     // keeps its own colours
    label->setTextColor({0, 0, 255});
    label->setPosition(50, 50);
    root->addChild(label);
    // A point in the yellow face. Tinted with the blue text colour it would have little red and
    // much blue.
    const Color face = at(50, 62);
    EXPECT_GT(face.r, 150);
    EXPECT_LT(face.b, 150);
}

TEST_F(Drawing, WrapsWordsAndChineseTexts)
{
    Label label("", 20);
    EXPECT_EQ(label.lineCount(), 0);
    label.setText("wounded soldiers");
    const double oneLine = label.textSize().width;
    EXPECT_EQ(label.size().width, oneLine);
    EXPECT_EQ(label.lineCount(), 1);
    const double height = label.size().height;
    // One point too narrow for the single line, so the two words part. A height of 0 sets no
    // limit, and the label grows with its lines.
    label.setArea({oneLine - 1, 0});
    EXPECT_EQ(label.lineCount(), 2);
    EXPECT_EQ(label.size().height, 2 * height);
    label.setText("unbreakablewordwithoutanyspace");
    EXPECT_GT(label.lineCount(), 1);
    EXPECT_LE(label.textSize().width, label.size().width);

    label.setArea({81, 0});                // four characters of 20 points
    label.setText("受伤的士兵，在等待");   // the comma never starts a line
    EXPECT_EQ(label.lineCount(), 3);
    // Four characters a line would put the comma first in the second line. So the fourth moves
    // down with it, which makes lines of 3, 4 and 1 characters instead of two lines of 4.
    label.setText("受伤的兵，在等待");
    EXPECT_EQ(label.lineCount(), 3) << "the last character goes along with the comma";
    label.setText("a\nb");
    EXPECT_EQ(label.lineCount(), 2);

    label.setArea({0, 0});
    label.setText("five long drills,");
    const double first = label.textSize().width;
    // 30 points leave room for a Chinese character of 20 after the comma. Without the zero-width
    // space one would move up into the first line; with it the break falls at the mark, and the
    // space before it does not count in the width.
    label.setArea({first + 30, 0});
    label.setText("five long drills, \u200B受伤的士兵");     // a marked text ends its lines there alone
    EXPECT_EQ(label.lineCount(), 2);
    EXPECT_EQ(label.textSize().width, first);
}
