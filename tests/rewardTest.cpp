/*
 * Turns reward numbers into pictures, qualities and counts, and shows the results both as rows and
 * as cells of a grid. Each case passes through rewardOf() and on to both lists, which then go onto
 * one screen for a single picture.
 */
#include "clientTest.h"

#include "engine/layout.h"
#include "scene/scene.h"
#include "ui/common/cellRows.h"
#include "ui/common/rewardRows.h"
#include "ui/ui.h"

using namespace engine;

TEST_F(ClientTest, WhateverIsWonIsFoundByItsNumber)
{
    login();
    struct Case { std::int64_t sid; std::string picture; int quality; };
    const std::vector<Case> cases{{1, "ui/common/", 0}, {3, "ui/common/food.png", 0}, {111, "ui/gem/", 1},
                                  {10003, "ui/material/10.png", 3}, {24001, "ui/item/24001.png", 0}};
    auto rows = make<ListView>();
    rows->setSize(560, 400);
    auto cells = make<ListView>();
    cells->setSize(560, 300);
    cells->setPosition(0, 420);
    CellRows grid(*cells, "rewardCell.json", 4);
    for (const Case& one : cases) {
        const Reward reward = rewardOf(one.sid, 1200);
        EXPECT_TRUE(reward) << one.sid;
        // Only the beginning is compared, so a case may name just the folder.
        EXPECT_EQ(reward.picture.substr(0, one.picture.size()), one.picture);
        EXPECT_EQ(reward.quality, one.quality) << one.sid;
        EXPECT_EQ(reward.count, 1200);
        addReward(*rows, reward);
        showReward(grid.add(), reward);
    }
    EXPECT_EQ(unionGiftReward(1001).picture, "ui/unionGift/1.png");
    EXPECT_FALSE(rewardOf(99));                                 // unknown: a row with its count alone
    addReward(*rows, rewardOf(99));
    // The five cases fill items 0 to 4, so the unknown reward is item 5. Its count was not given
    // and is 1.
    EXPECT_EQ(rows->item(5)->get<Label>("Label_count").text(), "1");

    const auto screen = make<UI>();
    screen->addCCNode(rows);
    screen->addCCNode(cells);
    game.curScene->addUI(screen);
    step(200ms);
    look("rewards");
}
