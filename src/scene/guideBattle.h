#pragma once

#include "scene/scene.h"

class UI_guidePopmenuMap;

// The battlefield of the tutorial stands in for the kingdom map: a piece of ground with the player's city in its middle.
// What moves there follows the tutorial's steps.
class GuideBattle : public Scene
{
public:
    GuideBattle();
    ~GuideBattle() override;
    void showPopmenu();

    const std::vector<Ref<Node>>& enemies() const { return enemys; }     // soldiers, in the order they came
    const std::vector<Ref<Node>>& allies() const { return forces; }
    const std::vector<Ref<Node>>& trails() const { return feet; }

protected:
    void onEnter() override { onEnterAnim(); }
    void preExit() override;

private:
    struct Column {                             // soldiers in files, some of whom face the same way
        const char* direction;
        engine::Vec place;
        int files;
    };
    void buildGround();
    void buildBars();
    void onGuideStep(int step);
    void createLine(engine::Vec from, bool friendly);
    void addArmies(std::initializer_list<Column> columns, std::vector<Ref<Node>>& list);
    void openCity();
    void playFilm(int type);

    Ref<Node> ground;                           // its origin is the city; all places are relative to it
    Ref<Node> myCity;
    Ref<UI_guidePopmenuMap> popmenu;
    std::vector<Ref<Node>> enemys, forces, feet;
};
