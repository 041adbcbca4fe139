#pragma once

#include "ui/hint/hintFrameMgr.h"
#include "ui/ui.h"

#include <functional>
#include <memory>
#include <vector>

namespace engine {
class Curtain;
}
class UI_hintFrame;
class UI_httpErrorHint;

// Base of the scenes: the login, the city, the maps. One is current (game.curScene); a switch builds and enters the next.
class Scene : public engine::Object, public vq::MsgHandler
{
public:
    enum MapLevel { LOGIN = 0, WORLD = 1, KINGDOM = 2, CITY = 3, GUIDE_BATTLE = 4 };

    explicit Scene(MapLevel mapLevel);
    ~Scene() override;

    const MapLevel mapLevel;
    Ref<UI> mainMenu;                            // main menu bar of the map scenes

    void enter();                                // makes this scene the current one
    bool isValid() const { return valid; }

    // --- screens. Normal ones lie below modal ones in the map scenes, which give them layers of their own.
    void addUI(Ref<UI> screen);
    void addModalUI(Ref<UI> screen, int z = 0);
    virtual void removeUI(UI* screen);
    virtual void removeModalUI(UI* screen) { removeUI(screen); }
    void removeAllUI() { removeAll(UI::Type::normal); }
    virtual void removeAllModalUI() { removeAll(UI::Type::modal); }
    void closeAllUI();
    void placeBar(Ref<UI> bar, Node* parent = nullptr, int z = 0);    // a fixed bar; stays until the scene is left
    const std::vector<Ref<UI>>& screens() const { return uis; }
    int countUI(UI::Type type) const;
    UI* topUI(UI::Type type) const;              // the one added last
    template <class T> T* findUI() const         // the screen of that class added last
    {
        for (auto ui = uis.rbegin(); ui != uis.rend(); ++ui)
            if (T* found = dynamic_cast<T*>(ui->get())) return found;
        return nullptr;
    }

    void addCCNode(Ref<Node> node, int z = 0) { layer->addChild(node, z); }
    void removeCCNode(Node* node) { layer->removeChild(node); }
    void lockMainMenu(bool locked);

    // --- clouds close over the scene that is left and open over the one that is entered
    void onEnterAnim(Ref<Node> examples = {});    // painted behind the closed clouds, so that no later frame has to
    void onExitAnim(std::function<void()> then);  // asked again meanwhile: the clouds close once, the last `then` runs
    bool changing() const { return curtain || afterExit; }

    bool showsServerError() const;
    void backKey();                              // closes something, or toggles the quit box

protected:
    virtual void onEnter() {}                    // the scene is on the screen
    virtual void preExit();                      // overrides call the base
    virtual void heartbeat(double dt);           // every 0.2 s; overrides call the base
    virtual bool back() { return false; }        // the map scenes: closes modal screens, else the last normal one
    bool closeTop();                             // what back() of the map scenes does

    Ref<Node> sceneNode;                         // root
    Ref<Node> layer;                             // map and screens
    Ref<Node> msgLayer;                          // hints and errors
    Ref<Node> noticeLayer;
    Node* normalLayer;                           // where addUI and addModalUI put screens: `layer` unless a scene changes it
    Node* modalLayer;

private:
    class Root;
    void add(Ref<UI> screen, UI::Type type, Node* parent, int z);
    void removeAll(UI::Type type);
    void uiChanged();                            // a screen was added or removed
    void entered();
    void exited();
    void addTouchSparks();
    void playClouds(bool opening, std::function<void()> then, Ref<Node> examples = {});
    void initSysNotice();
    void showSysNotice();
    void scrollNotice(const std::string& text);

    bool valid = true;
    std::vector<Ref<UI>> uis;                    // in the order added
    double sinceHeartbeat = 0;
    std::vector<Ref<UI_hintFrame>> hintFrames;
    Ref<Node> hintLayer;                         // theirs, in msgLayer; off the screen while hints have to wait
    Ref<UI_httpErrorHint> errorFrame;
    Ref<UI> quitDlg;
    std::unique_ptr<engine::Curtain> curtain;    // while the scene is painted behind closed clouds
    std::function<void()> afterExit;             // set while the clouds close

    Ref<engine::Image> noticeBar;
    Ref<Label> noticeLabel;
    engine::Size noticeViewSize;
    bool noticeScrolls = false;
};
