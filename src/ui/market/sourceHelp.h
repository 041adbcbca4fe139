#pragma once

#include "obj/alliance/unionRecords.h"
#include "ui/ui.h"

#include <array>

// Sends resources to a member of the player's alliance: as much as the market's carts can load, less its tax.
class UI_sourceHelp : public UI
{
public:
    explicit UI_sourceHelp(std::int64_t memberId);      // a member that is not loaded: the screen closes

private:
    static constexpr std::size_t kinds = 5;             // silver to mine
    struct Row {
        std::string code;                               // of the resource
        std::int64_t most = 0;                          // that can go: its stock, up to the load
        engine::Slider* slider = nullptr;
        Label* amount = nullptr;
    };
    void addRow(const Node& pattern, std::size_t kind);
    void choose(std::size_t kind, int percent);
    void showAmounts(std::size_t movedByHand = kinds);
    std::int64_t total() const;
    void send();

    MapPosition target;
    std::int64_t load = 0, taxRate = 0;
    double seconds = 0;                                 // of the way
    bool near = true;                                   // the target is in the kingdom of the player's city
    std::array<Row, kinds> rows;
    std::array<std::int64_t, kinds> chosen{};
};
