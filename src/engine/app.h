#pragma once

#include "engine/node.h"

#include <functional>
#include <memory>
#include <string>

namespace engine {

enum class Platform { android, iPhone, iPad, windows, mac, linux };

// The window, the running scene and the clock. Everything happens on its one thread, frame by frame.
class App
{
public:
    struct Options {
        std::string title;
        Size size{640, 960};              // points of the visible area
        double pixelsPerPoint = 1;
        bool headless = false;            // draws into memory, without a display
        std::string resourceFolder = "res";
        std::string writableFolder;       // settings and updates live here
        Platform platform = Platform::linux;
    };
    explicit App(Options options);
    ~App();
    static App& instance();               // the one that lives now

    const Options& options() const { return settings; }
    Platform platform() const { return settings.platform; }
    Size visibleSize() const { return settings.size; }
    Vec origin() const { return {0, 0}; }

    // The new root replaces the old one at the start of the next frame: old exited(), then new entered().
    void runScene(Ref<Node> root);
    Node* runningScene() const;

    // --- time
    int schedule(double interval, std::function<void(double)> function);   // repeats; gets the seconds; 0: each frame
    void unschedule(int number);
    void betweenFrames(std::function<void()> function);                     // once, after the present callback stack
    double now() const;                   // seconds since start, as stepped

    // --- frames
    void step(double seconds);            // input, timers, actions, drawing: one frame
    void run();                           // 30 frames a second until quit()
    void quit();
    bool quitting() const;
    bool hasWindow() const;               // false: there is no display
    bool saveScreenshot(const std::string& pngFile);

    // --- input, from the window or from a test; world points
    void touch(int finger, TouchPhase phase, Vec point);
    void wheel(double steps, Vec point);
    void backKey();
    void onBackKey(std::function<void()> function);   // none: ignored

private:
    struct Parts;
    void changeScene();
    void readEvents();
    Options settings;
    std::unique_ptr<Parts> parts;
};

}  // namespace engine
