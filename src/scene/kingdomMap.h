#pragma once

#include "scene/kingdom/mapState.h"
#include "scene/kingdom/tileRequests.h"
#include "scene/scene.h"

class ArmyLayer;
class ConflictManager;
class SourceUIHelper;
class TileView;
class UI_KingdomMapInfo;
class UI_PopmenuMap;

// All kingdoms of the world as one map to pan and zoom, opened on the player's city. A new scene each visit. Who looks for
// a place on it asks game.curScene: find() gives the map when it is the one that is shown.
class kingdomMap : public Scene
{
public:
    using Position = kingdomGrid::Position;
    using WorldPosition = kingdomGrid::WorldPosition;

    kingdomMap();
    ~kingdomMap() override;
    static kingdomMap* find();                                  // none: another scene is on the screen

    // "Go to" of any screen, in any scene: shows a place of a kingdom and nothing in front of it. Another scene is left
    // through the clouds or at once.
    enum Way { THROUGH_CLOUDS, AT_ONCE };
    static void visit(Position place, std::int64_t kingdom, Way way = THROUGH_CLOUDS, bool arrow = false);

    // Centres a place of a kingdom: that of the sid, else of the name, else the one where the city stands.
    void gotoPosition(Position place, const std::string& kingdom = {}, std::int64_t sid = 0, bool animate = false);
    const WorldPosition& getCurPosition() const { return centerPosition; }
    void requestMapInfo();                                      // asks at once what stands around the centre
    void onResponseMapInfo(const WorldPosition& asked, const Record& reply);
    void objAppearOnMap() { requestMapInfo(); }                 // the player has moved his city
    void showGuidePoint(Position place, const std::string& kingdom = {}, std::int64_t sid = 0);   // an arrow, until the next tap
    void removeGuidePoint();

    TileInfo tileInfo;                                          // the tile touched last
    Ref<UI_PopmenuMap> popmenu;
    Ref<ConflictManager> conflictManager;
    std::unique_ptr<SourceUIHelper> sourceUIHelper;
    Ref<engine::MapView> mapScrollView;
    const MapState& state() const { return things; }

protected:
    void onEnter() override;
    void preExit() override;
    void heartbeat(double dt) override;
    bool back() override { return closeTop(); }

private:
    void buildMap();
    void buildBars();
    void listenToMap();
    void onScrolled();
    void refreshHeader();
    engine::Vec mapPointOf(Position place, const std::string& kingdom, std::int64_t sid) const;
    void showNews();
    void checkArmy(double dt);

    void touched(const engine::Touch& touch);
    void pressed(engine::Vec point);
    void tapped();
    void lighten();

    void buildFortress();
    void updateFortressInfo();
    void resetFortressPos();

    const kingdomGrid::World world;
    std::pair<int, int> cityKingdom;                            // where the player's city stands
    MapState things;
    std::unique_ptr<TileRequests> requests;
    Ref<TileView> tiles;
    Ref<ArmyLayer> marches;
    Ref<Node> fortressLayer, guideLayer, popmenuLayer;
    Ref<engine::Image> fortress, fortressGlow, kingMark, guidePoint;
    Ref<UI_KingdomMapInfo> header;
    WorldPosition centerPosition{-1, -1, 0, 0};
    double tickCount = 0;                                       // seconds since the last request
    bool checking = false;                                      // the fate of armies that have arrived is being asked
    double sinceCheck = 0;
    bool scrolled = false;                                      // since the header was told
    bool touching = false;                                      // something is darkened under a finger
};
