#pragma once

#include "ui/ui.h"

class UnionDataUse;

// What an alliance's home page shows, whoever made up the alliance: its head, its tiles, and the buttons below them.
class UnionHome : public UI
{
protected:
    enum Tile { WAR, SHOP, REINFORCE, AID, PROPERTIES, HELP };
    struct Head {
        std::int64_t icon;
        std::string name, leader, members, language, message;
        std::int64_t power;
        int giftLevel;
    };
    UnionHome();
    virtual void openTile(Tile tile) = 0;
    void openHallOfWar();                       // before the tutorial's end with the rally that it makes up
    void show(const Head& head);
    void follow();                              // the alliance's news, from the end of the constructor on
    virtual void showCounts();                  // how many rallies and requests for help there are
    void showCount(std::string_view badge, std::int64_t count);
    static std::string pictureOf(Tile tile);    // what takes its taps

    UnionDataUse& alliance;

private:
    void addTiles();
    void openApplicants();
};
