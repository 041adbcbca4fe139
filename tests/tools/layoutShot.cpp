// Draws layouts as a player sees them, with English texts, on four shapes of screen:
//     layoutShot FOLDER [LAYOUT...]      writes FOLDER/LAYOUT-540x1170.png and so on; no layout given: all
#include "engine/app.h"
#include "engine/layout.h"
#include "engine/log.h"
#include "engine/services.h"
#include "vq/gameDataLoader.h"
#include "vq/lang.h"
#include "vq/uiHelper.h"

#include <algorithm>
#include <filesystem>
#include <iostream>

namespace fs = std::filesystem;

int main(int count, char** words)
{
    if (count < 2) {
        std::cerr << "usage: layoutShot FOLDER [LAYOUT.json...]\n";
        return 2;
    }
    const fs::path target = words[1];
    std::vector<std::string> layouts(words + 2, words + count);
    if (layouts.empty()) {
        // style.json lies among the layouts but is not one, so it is left out. Layouts named on
        // the command line are taken as they are.
        for (const auto& entry : fs::directory_iterator(fs::path(RESOURCE_FOLDER) / "ui")) {
            const std::string name = entry.path().filename().string();
            if (entry.path().extension() == ".json" && name != "style.json") layouts.push_back(name);
        }
        // directory_iterator promises no order; sorting keeps the output the same from run to run.
        std::sort(layouts.begin(), layouts.end());
    }
    fs::create_directories(target);
    int failures = 0;
    const std::string english = vq::lang::fileOf(vq::lang::English);
    // The texts are looked up when a label asks for them, so it is enough that setTexts runs
    // before loadLayout below.
    engine::setLayoutTexts([](int id) { return vq::lang::getStrByID(id); });
    for (const engine::Size size : {engine::Size{540, 1170}, {640, 960}, {720, 1280}, {768, 1024}}) {
        // Each size gets an app of its own, which must exist before files are read because it is
        // given the resource folder. An unreadable language file counts as an empty one.
        engine::App app({.size = size, .headless = true, .resourceFolder = RESOURCE_FOLDER});
        vq::lang::setTexts(vq::gameDataLoader::readLanguage(engine::readFile(english).value_or(""), english));
        vq::uiHelper::init(size);
        for (const std::string& name : layouts) {
            auto root = engine::make<engine::Node>();
            auto layout = engine::loadLayout("ui/" + name);
            vq::uiHelper::uiAdaption(*layout);
            root->addChild(layout);
            app.runScene(root);
            // Three frames, a tenth of a second in all, pass before the picture is taken.
            for (int frame = 0; frame < 3; ++frame) app.step(1.0 / 30);
            const std::string file = fs::path(name).stem().string() + "-" + std::to_string(static_cast<int>(size.width)) +
                                     "x" + std::to_string(static_cast<int>(size.height)) + ".png";
            if (app.saveScreenshot((target / file).string())) std::cout << (target / file).string() << "\n";
            else ++failures;
        }
    }
    // Gives 0 or 1 and not the count, because an exit status usually keeps eight bits and 256
    // failures would look like success.
    return failures > 0;
}
