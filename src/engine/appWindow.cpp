/*
 * Connects the app to SDL: it turns window events into touches, wheel steps, text and the back
 * key, paces the main loop and saves pictures. run() calls step(), which calls readEvents() when
 * there is a display. Mouse and fingers share one path, where number 0 is the mouse and fingers
 * count from 1.
 */
#include "engine/appParts.h"
#include "engine/widgets.h"

#include <SDL.h>

#include <algorithm>
#include <chrono>
#include <thread>

// The app's side towards the desktop or phone: its events, the running loop, screenshots.
namespace engine {
namespace {

// Marks a free place in the list of fingers.
constexpr std::int64_t noFinger = -1;

}  // namespace

bool App::hasWindow() const
{
    return !settings.headless && parts->renderer.isOpen();
}

void App::readEvents()
{
    const auto mouse = [this](int x, int y) { return parts->renderer.pointAt(x, y); };
    const auto finger = [this](const SDL_TouchFingerEvent& event, TouchPhase phase) {
        auto& fingers = parts->fingers;
        auto place = std::find(fingers.begin(), fingers.end(), event.fingerId);
        if (place == fingers.end()) {
            // A movement or lift of a finger whose start was not seen is dropped.
            if (phase != TouchPhase::began) return;
            // Free places are reused, and the list never shrinks, so a finger keeps its number
            // while it is down. If fingers 1 and 2 are down and 1 lifts, the other stays 2 and the
            // next one becomes 1.
            place = std::find(fingers.begin(), fingers.end(), noFinger);
            if (place == fingers.end()) place = fingers.insert(place, noFinger);
            *place = event.fingerId;
        }
        const int number = static_cast<int>(place - fingers.begin()) + 1;
        if (phase == TouchPhase::ended) *place = noFinger;
        // SDL gives finger positions as shares of the window, not as pixels like those of the
        // mouse.
        touch(number, phase, parts->renderer.pointOfShare(event.x, event.y));
    };

    SDL_Event event;
    while (SDL_PollEvent(&event)) {
        // Asked anew for each event, as the one before may have changed which field is active.
        TextInput* field = TextInput::current();
        switch (event.type) {
        case SDL_QUIT: quit(); break;
        case SDL_MOUSEBUTTONDOWN:
            // SDL also reports touches as mouse events under this id; taking them would count each
            // touch twice.
            if (event.button.which == SDL_TOUCH_MOUSEID || event.button.button != SDL_BUTTON_LEFT) break;
            parts->mouseDown = true;
            touch(0, TouchPhase::began, mouse(event.button.x, event.button.y));
            break;
        case SDL_MOUSEMOTION:
            if (event.motion.which == SDL_TOUCH_MOUSEID || !parts->mouseDown) break;
            touch(0, TouchPhase::moved, mouse(event.motion.x, event.motion.y));
            break;
        case SDL_MOUSEBUTTONUP:
            if (event.button.which == SDL_TOUCH_MOUSEID || event.button.button != SDL_BUTTON_LEFT) break;
            parts->mouseDown = false;
            touch(0, TouchPhase::ended, mouse(event.button.x, event.button.y));
            break;
        case SDL_MOUSEWHEEL:
            if (event.wheel.which == SDL_TOUCH_MOUSEID) break;
            wheel(static_cast<double>(event.wheel.preciseY), mouse(event.wheel.mouseX, event.wheel.mouseY));
            break;
        case SDL_FINGERDOWN: finger(event.tfinger, TouchPhase::began); break;
        case SDL_FINGERMOTION: finger(event.tfinger, TouchPhase::moved); break;
        case SDL_FINGERUP: finger(event.tfinger, TouchPhase::ended); break;
        case SDL_TEXTINPUT:
            if (field) field->typed(event.text.text);
            break;
        case SDL_KEYDOWN:
            // A held backspace goes on erasing, while the back key ignores repeats. Escape reaches
            // backKey even when a field is active.
            if (field && event.key.keysym.sym == SDLK_BACKSPACE) field->erase();
            else if (field && (event.key.keysym.sym == SDLK_RETURN || event.key.keysym.sym == SDLK_KP_ENTER)) field->enter();
            else if (event.key.repeat == 0 && (event.key.keysym.sym == SDLK_ESCAPE || event.key.keysym.sym == SDLK_AC_BACK)) backKey();
            break;
        case SDL_RENDER_TARGETS_RESET: parts->renderer.renewTextures(); break;      // as after a stay in the background
        case SDL_RENDER_DEVICE_RESET: parts->renderer.renewDriver(); break;
        default: break;
        }
    }
}

void App::run()
{
    using Clock = std::chrono::steady_clock;
    constexpr std::chrono::nanoseconds frame = std::chrono::nanoseconds(1'000'000'000) / 30;
    // Both start at the same moment, so the first step gets almost no time.
    auto last = Clock::now(), next = last;
    while (!quitting()) {
        const auto start = Clock::now();
        // After a pause the movements go on from where they were, and a long frame skips none; clocks tell the real time.
        constexpr double longest = 0.1;
        // A stop of 3 seconds moves the frame's time on by 0.1 only.
        step(std::min(longest, std::chrono::duration<double>(start - last).count()));
        last = start;
        // If the next frame was due at 133 ms and it is already 150, the sleep ends at once and
        // the one after is due at 166, so the rhythm is kept. After a stop of 5 seconds the plan
        // restarts one frame before now instead of rushing through some 150 frames.
        next = std::max(next + frame, Clock::now() - frame);   // a late frame is made up for, a long stop isn't
        std::this_thread::sleep_until(next);
    }
}

bool App::saveScreenshot(const std::string& pngFile)
{
    // A headless app has not opened its renderer yet, so it happens here on demand.
    if (!parts->renderer.open(settings.title, settings.headless)) return false;
    parts->renderer.drawTree(parts->scene);
    return parts->renderer.saveScreenshot(pngFile);
}

}  // namespace engine
