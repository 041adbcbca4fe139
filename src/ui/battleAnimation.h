#pragma once

#include "ui/ui.h"

#include <array>

// The battle film of the tutorial. Two armies wait until the tutorial has them fight; the player's side wins, and after
// thirteen seconds the tutorial goes on. Where they stand and how many they are is said by the film's layout.
class UI_battleAnimation : public UI
{
public:
    enum Type { DEFENCE = 1, ATTACK = 2 };      // of the player's city, on an enemy's
    explicit UI_battleAnimation(int type);
    void onRemove() override;                   // closed early: the tutorial goes on at once

private:
    struct Soldier {
        std::string kind;
        Node* block;
        engine::Vec place;
        Ref<engine::Image> sprite;
    };
    struct Army {
        const char* panel;
        const char* direction;
        bool enemy;
        std::vector<Soldier> soldiers;
    };
    void addArmy(Army& army);
    void startFilm();
    void initCamera();
    void startAttack(Army& army);
    void fight(Army& army, Soldier& soldier);
    void replace(const Army& army, Soldier& soldier, const char* pose, bool loop);
    void lightCity();

    const int type;
    bool runs = false;
    std::array<Army, 2> armies;
};
