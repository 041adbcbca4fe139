#pragma once

#include "engine/scrolling.h"
#include "scene/scene.h"

#include <vector>

struct ServerListRow;
class UI_worldTouchPop;

// All kingdoms of the world with their kings. A tap on one leads into it. A new scene each visit.
class worldMap : public Scene
{
public:
    worldMap();
    ~worldMap() override;
    static worldMap* find();                                // none: another scene is on the screen

    void gotoPosition(const std::string& kingdom);          // an unknown name moves nothing
    void enterKingdom(std::int64_t sid);                    // at its fortress
    void removeAllModalUI() override;

    Ref<engine::MapView> mapScrollView;

protected:
    void onEnter() override { onEnterAnim(); }
    void preExit() override;
    bool back() override { return closeTop(); }

private:
    struct Kingdom {
        std::int64_t sid;
        std::string name;
        bool capital;
        Ref<engine::Image> icon;
        Ref<Node> lines;                                    // alliance, king and age
        bool open = false;                                  // the server has told of its king
    };
    void buildMap();
    void add(const ServerListRow& row, engine::Vec place);
    void httpReqWorldInfo();
    void showKings(const Record& kings);
    void touched(const engine::Touch& touch);
    void mark(Kingdom* kingdom);                            // none: no longer
    Kingdom* kingdomAt(engine::Vec mapPoint);
    void act(const Kingdom& kingdom);

    std::vector<Kingdom> kingdoms;                          // as in the server list
    Kingdom* marked = nullptr;
    Ref<Node> icons, names, descriptions;
    Ref<UI_worldTouchPop> overlay;
    double zoom = 0;
    bool answered = false;
};
