#pragma once

#include "config.h"
#include "engine/layout.h"
#include "engine/scrolling.h"
#include "engine/widgets.h"
#include "vq/httpCmd.h"
#include "vq/msgCenter.h"
#include "vq/record.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

class Scene;
using engine::Label;
using engine::ListView;
using engine::make;
using engine::Node;
using engine::Ref;

// Base of every screen: pages, dialogs, frames, tab pages, hints, fixed bars.
//
// A screen's constructor opens its layout, wires its widgets and subscribes its messages:
//     openPage("hospital.json", title);
//     onTap("Button_heal", [this] { heal(); });
//     listen<MSG::HOSPITAL_HURT_REFRESH>([this] { rebuild(); });
// Handlers on the screen's own widgets and messages capture `this`: they keep the screen alive while they run.
class UI : public engine::Object, public vq::MsgHandler
{
public:
    enum class Type { none, child, normal, modal, bar };   // how it was added; a bar is placed by its scene and stays

    UI();
    ~UI() override;

    // --- place in the tree
    bool isValid() const { return valid; }
    Type type() const { return uiType; }
    Scene* scene() const;                       // also after removal
    void close();                               // a child closes the screen that holds it
    void closeAll();                            // every modal, then every normal screen of the scene
    void addUI(Ref<UI> screen);
    void addModalUI(Ref<UI> screen, int z = 0);
    void addChildUI(Ref<UI> screen, int z = 0);
    void removeChildUI(UI* screen);
    void addCCNode(Ref<Node> node);             // adapts it to the screen; after a frame it goes inside the frame
    void removeCCNode(Node* node) { frameNode->removeChild(node); }

    virtual void onRemove();                    // overrides release their own and call the base
    virtual void heartbeat(double dt);          // overrides replace the forwarding to the children

    // --- requests with a spinner that locks the screen and the main menu
    // The operation {channel, type, fields...}; `onSuccess` gets result 0 only, `onRefused` every other.
    // The spinner turns on the tapped widget; none: in the middle of the screen.
    void operate(Node* tapped, int channel, int type, Record fields, vq::ReplyFn onSuccess = {},
                 vq::ReplyFn onRefused = {});
    std::function<void()> showLoading(Node* anchor = nullptr);   // the result hides it again; HttpCmd::hideLoading takes it
    bool loading() const { return loadingNum > 0; }

    // --- slides; directions of motion: 1 right, 2 left, 3 down, 4 up
    enum EndAction { STAY, CLOSE, PUT_BACK };
    void moveIn(int direction, double seconds);
    void moveOut(int direction, double seconds, EndAction endAction);

    Ref<Node> layer;                            // root node of the screen
    Ref<Node> loadingLayer;                     // sized to the screen while a spinner turns

    // --- for the tutorial and tests
    Node* findWidget(std::string_view name) const { return layer->find(name); }

protected:
    // --- building
    void openPage(const std::string& layout, const std::string& title, bool hideGold = false);   // full screen, back button
    void openPopup(const std::string& layout, const std::string& title);                          // dialog; no title: no close button
    void openPlain(const std::string& layout);                                                    // without a frame
    template <class T = Node> T& widget(std::string_view name) { return root->get<T>(name); }
    Label& label(std::string_view name) { return widget<Label>(name); }
    ListView& list(std::string_view name) { return widget<ListView>(name); }
    void onTap(Node& widget, std::function<void()> action, std::string sound = "button.wav");
    void onTap(std::string_view name, std::function<void()> action, std::string sound = "button.wav");
    void setEnabled(std::string_view name, bool enabled);     // a Button greys; any other widget ignores its touches

    template <MSG id, class Function> void listen(Function function)
    {
        using Param = typename vq::ParamOf<id>::type;
        vq::MsgHandler::listen<id>([this, function](const Param& param) {
            const Ref<UI> alive(this);
            if constexpr (std::is_invocable_v<Function, const Param&>) function(param);
            else function();
        });
    }

    // A part that ends when the screen is removed, even while a request still holds the screen.
    template <class T> T& untilRemoved(std::shared_ptr<T> part)
    {
        parts.push_back(part);
        return *part;
    }

    Ref<Node> root;                             // the screen's own layout
    Ref<Node> uiLayer;                          // the content, which slides
    Ref<Node> aniLockLayer;
    Node* frameNode;                            // where addCCNode puts things
    bool isFrame = false;
    Ref<Node> widgetRoot;                       // of a frame
    std::vector<Ref<UI>> children;

private:
    friend class Scene;
    void added(Type type, Scene* scene, UI* holder);
    void shown();
    void leaveTree();                           // every removal: onRemove runs once
    void hideSpinner(const Ref<Node>& spinner);
    void placeSpinner(Node& spinner, Node* anchor);
    void setLocked(bool locked);

    Type uiType = Type::none;
    std::vector<std::shared_ptr<void>> parts;
    bool valid = true;
    bool released = false;
    bool isShown = false;                       // its scene has it; the scene itself may still wait for its first frame
    bool closeWhenShown = false;
    int loadingNum = 0;
    UI* parentUI = nullptr;                     // while it is this one's child
    Scene* parentScene = nullptr;               // while the scene holds it
    Ref<Scene> lastScene;                       // once removed: the scene lives on for what the screen still opens
    std::vector<std::pair<Ref<Node>, Ref<Node>>> waitingSpinners;   // asked for before the screen was shown
};
