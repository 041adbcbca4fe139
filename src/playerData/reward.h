#pragma once

#include <cstdint>
#include <string>
#include <vector>

// Something won, given or found, ready to be shown.
struct Reward {
    std::string name, picture;
    std::int64_t count = 0;
    int quality = 0;                                // 1 to 6: its coloured frame; 0: it has none

    explicit operator bool() const { return !name.empty(); }
};

// Gems, materials, items and, by the numbers of `resInfo`, diamonds, resources and experience. Their sids never meet. Of an
// unknown one only the count stands.
Reward rewardOf(std::int64_t sid, std::int64_t count = 1);
Reward unionGiftReward(std::int64_t sid);           // a row of `unionGift`

std::string rewardText(const std::vector<Reward>& rewards);     // "Axe x1, Wood x200"
