/*
 * Worked cases pin down the integer arithmetic behind diamond prices and percentage bonuses, above
 * all at the edges of price bands and where a result has to be rounded.
 */
#include "playerData/additions.h"
#include "playerData/prices.h"

#include <gtest/gtest.h>

TEST(Prices, FollowTheirBands)
{
    // A band starts at its own amount: 59 of TIME costs 5, 60 costs 70. Past the last band the top
    // price is paid for every started block, so 600000 needs three blocks of 259200, 3 x 4400 =
    // 13200. A negative amount costs nothing.
    struct {
        Missing kind;
        std::int64_t amount, diamonds;
    } const cases[] = {
        {Missing::TIME, 0, 0},          {Missing::TIME, 1, 5},         {Missing::TIME, 59, 5},
        {Missing::TIME, 60, 70},        {Missing::TIME, 899, 70},      {Missing::TIME, 900, 130},
        {Missing::TIME, 259199, 4400},  {Missing::TIME, 259200, 4400}, {Missing::TIME, 259201, 8800},
        {Missing::TIME, 600000, 13200}, {Missing::SILVER, 2999, 40},   {Missing::SILVER, 3000, 160},
        {Missing::SILVER, 600000, 3300}, {Missing::SILVER, 600001, 6600}, {Missing::FOOD, 1, 40},
        {Missing::FOOD, 30000, 160},    {Missing::WOOD, 9999, 40},     {Missing::WOOD, 10000, 160},
        {Missing::ROCK, 1499999, 3300}, {Missing::MINE, 1500001, 6600}, {Missing::MINE, -5, 0},
    };
    for (const auto& [kind, amount, diamonds] : cases)
        EXPECT_EQ(diamondPrice(kind, amount), diamonds) << static_cast<int>(kind) << ": " << amount;
}

TEST(Additions, RoundOnceAndNeverStopTime)
{
    // Bonuses count in ten-thousandths and time is divided by 1 + bonus: 3600 / 1.5 = 2400.
    EXPECT_EQ(hastened(3600, 5000), 2400);
    EXPECT_EQ(hastened(100, 2500), 80);
    EXPECT_EQ(hastened(100, -5000), 200);
    EXPECT_GT(hastened(100, -10000), 100) << "a malus of 100 % must not divide by zero";
    EXPECT_EQ(raised(1000, 2500), 1250);
    // The fraction is dropped: 1.5 becomes 1.
    EXPECT_EQ(raised(3, -5000), 1);
    EXPECT_EQ(raised(100, -12000), 0) << "nobody carries less than nothing";
    EXPECT_EQ(bonusOf(251, 1000), 25);
    EXPECT_EQ(raisedToNearest(201, 2500), 251);
    EXPECT_EQ(raisedToNearest(202, 2500), 253) << "a half rounds up";
}
