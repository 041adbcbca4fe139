#pragma once

#include "ui/ui.h"

#include <optional>
#include <utility>

// The public profile of any player, from the server of his kingdom, with the ways to his hero, his alliance and himself.
class UI_playerInfo : public UI
{
public:
    // `kingdom` is a sid, 0 none; `cell` a place on the kingdoms' grid, which then decides alone.
    explicit UI_playerInfo(std::int64_t playerId, std::int64_t kingdom = 0, std::optional<std::pair<int, int>> cell = {});

private:
    void fill(const Record& profile);
    void showTitle(std::int64_t title);
    void showStatistics(const std::vector<std::int64_t>& counts);
    void addStatisticRows();
    void openHero();

    std::int64_t playerId;
    std::int64_t unionId = 0;                       // of his alliance
    std::int64_t kingdom = 0;                       // where he is asked for; 0: the player's own
    std::string name;
    Ref<Node> titleRow;
    std::vector<Label*> figures;                    // of the statistics, in the table's order
};
