/*
 * Runs the frame: input, queued functions, scene change, timers, actions and drawing, in this
 * order. Scene changes and functions for between frames are only noted when asked for and carried
 * out by the next step, so no callback loses its scene halfway through. The state lives in Parts.
 */
#include "engine/app.h"

#include "engine/appParts.h"
#include "engine/log.h"
#include "engine/services.h"

#include <utility>

namespace engine {
namespace {

App* living = nullptr;

}  // namespace

App::App(Options options) : settings(std::move(options)), parts(std::make_unique<Parts>(settings))
{
    living = this;
    setResourceFolder(settings.resourceFolder);
    if (!settings.headless) parts->renderer.open(settings.title, false);
}

App::~App()
{
    // Takes the scene down right away, while the parts and instance() can still be used by
    // whatever reacts to it.
    runScene(nullptr);
    changeScene();
    parts->touches.forgetTap(parts->now + 1);
    parts->queue.clear();
    if (living == this) living = nullptr;
}

App& App::instance()
{
    return *living;
}

void App::runScene(Ref<Node> root)
{
    parts->nextScene = std::move(root);
    // The flag tells a wish for no scene from no wish at all. Of several calls before the next
    // frame the last one counts.
    parts->changesScene = true;
}

Node* App::runningScene() const
{
    return parts->scene;
}

void App::changeScene()
{
    // The flag is cleared first, so a runScene called while the scenes change is kept for the next
    // frame.
    if (!std::exchange(parts->changesScene, false)) return;
    const Ref<Node> old = std::exchange(parts->scene, std::move(parts->nextScene));
    parts->nextScene = nullptr;
    // Running the present root again neither stops nor restarts it.
    if (old == parts->scene) return;
    if (old) old->setRunning(false);
    if (const Ref<Node> scene = parts->scene) scene->setRunning(true);
}

// --- time

int App::schedule(double interval, std::function<void(double)> function)
{
    return parts->timers.add(repeating(interval, std::move(function)), false);
}

void App::unschedule(int number)
{
    parts->timers.cancel(number);
}

void App::betweenFrames(std::function<void()> function)
{
    parts->queue.push_back(std::move(function));
}

double App::now() const
{
    return parts->now;
}

void App::step(double seconds)
{
    if (parts->stepping) return;   // called from inside a frame
    parts->stepping = true;
    if (!settings.headless) guarded([this] { readEvents(); });
    // The queue is emptied before its functions run. One that queues another thus doesn't disturb
    // this loop, and the new one waits for the next frame.
    for (auto& function : std::exchange(parts->queue, {})) guarded(function);
    guarded([this] { changeScene(); });
    // The clock moves before timers and actions, so they see the time of this frame.
    parts->now += seconds;
    parts->touches.forgetTap(parts->now);
    parts->timers.step(seconds, [] { return true; });
    parts->ticker.step(seconds);
    // Without a window nothing is painted, but lists and stacks still arrange themselves.
    parts->renderer.drawTree(parts->scene, !settings.headless);
    if (!settings.headless) parts->renderer.show();
    parts->stepping = false;
}

void App::quit()
{
    parts->quitting = true;
}

bool App::quitting() const
{
    return parts->quitting;
}

// --- input

void App::touch(int finger, TouchPhase phase, Vec point)
{
    guarded([&] { parts->touches.touch(parts->scene, finger, phase, point, parts->now); });
}

void App::wheel(double steps, Vec point)
{
    guarded([&] { parts->touches.wheel(parts->scene, steps, point); });
}

void App::backKey()
{
    if (const auto function = parts->backKey) guarded(function);   // a copy: it may set another one
}

void App::onBackKey(std::function<void()> function)
{
    parts->backKey = std::move(function);
}

}  // namespace engine
