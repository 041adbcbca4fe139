#include "engine/app.h"

#include "engine/services.h"
#include "engine/ticker.h"
#include "engine/touchDispatcher.h"
#include "engine/widgets.h"

#include <utility>

namespace engine {
namespace {

App* living = nullptr;

}  // namespace

struct App::Parts {
    Ticker ticker;
    Timeline timers;
    TouchDispatcher touches;
    Ref<Node> scene, nextScene;
    bool changesScene = false;
    std::vector<std::function<void()>> queue;
    std::function<void()> backKey;
    Ref<TextInput> keyboardOwner;
    double now = 0;
    bool stepping = false, quitting = false;
};

App::App(Options options) : settings(std::move(options)), parts(std::make_unique<Parts>())
{
    living = this;
    setResourceFolder(settings.resourceFolder);
}

App::~App()
{
    runScene(nullptr);
    changeScene();
    parts->queue.clear();
    parts->keyboardOwner = nullptr;
    if (living == this) living = nullptr;
}

App& App::instance()
{
    return *living;
}

void App::runScene(Ref<Node> root)
{
    parts->nextScene = std::move(root);
    parts->changesScene = true;
}

Node* App::runningScene() const
{
    return parts->scene;
}

void App::changeScene()
{
    if (!std::exchange(parts->changesScene, false)) return;
    const Ref<Node> old = std::exchange(parts->scene, std::move(parts->nextScene));
    parts->nextScene = nullptr;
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
    for (auto& function : std::exchange(parts->queue, {})) function();
    changeScene();
    parts->now += seconds;
    parts->timers.step(seconds, [] { return true; });
    parts->ticker.step(seconds);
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
    parts->touches.touch(parts->scene, finger, phase, point);
}

void App::wheel(double steps, Vec point)
{
    parts->touches.wheel(parts->scene, steps, point);
}

void App::backKey()
{
    if (const auto function = parts->backKey) function();   // a copy: it may set another one
}

void App::onBackKey(std::function<void()> function)
{
    parts->backKey = std::move(function);
}

void App::setKeyboardOwner(TextInput* field)
{
    parts->keyboardOwner = field;
}

TextInput* App::keyboardOwner() const
{
    return parts->keyboardOwner;
}

}  // namespace engine
