/*
 * Checks that Batches joins quads of one kind into few draw calls without changing what lies on
 * top. Both tests send squares through order(), which fills the batches afresh and reads the
 * drawing order back from a number carried in a texture coordinate. One test counts the calls, the
 * other compares the places of overlapping squares.
 */
#include "engine/batches.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <random>
#include <vector>

using namespace engine;

namespace {

// Gives addresses within a static array: different for each number from 0 to 7, and the same on
// every call, so that equal numbers make equal kinds.
SDL_Texture* texture(int number)            // nobody looks inside
{
    static char textures[8];
    return reinterpret_cast<SDL_Texture*>(&textures[number]);
}

struct Square {
    float x, y, side;
    QuadKind kind;
    // The comparisons are strict: squares that merely touch don't meet, and their order is free.
    bool meets(const Square& other) const
    {
        return x < other.x + other.side && other.x < x + side && y < other.y + other.side && other.y < y + side;
    }
};

// Which square is drawn when.
std::vector<std::size_t> order(const std::vector<Square>& squares, Batches& batches)
{
    batches.clear();
    for (std::size_t i = 0; i < squares.size(); ++i) {
        const auto& [x, y, side, kind] = squares[i];
        const auto name = static_cast<float>(i);
        // The index travels as `u` of the first corner. The other three leave it 0, which is why
        // the loop below reads every fourth corner.
        const Corner corners[] = {{x, y + side, 0, 0, 0, 0, name, 0}, {x + side, y + side}, {x + side, y}, {x, y}};
        batches.add(kind, corners);
    }
    std::vector<std::size_t> result;
    for (const Batch& batch : batches.waiting()) {
        for (std::size_t i = 0; i < batch.corners.size(); i += 4) {
            result.push_back(static_cast<std::size_t>(batch.corners[i].u));
            EXPECT_EQ(squares.at(result.back()).kind, batch.kind);
        }
    }
    return result;
}

}  // namespace

TEST(Batches, PlatesAndTheirLettersTakeACallEach)
{
    Batches batches;
    std::vector<Square> list;
    // Plates touch but don't overlap, and each letter lies inside its own plate, so all 50 plates
    // may be drawn before all 50 letters.
    for (int row = 0; row < 50; ++row) {
        list.push_back({0, 10.0f * row, 10, {texture(0)}});
        list.push_back({2, 10.0f * row + 2, 5, {texture(1)}});
    }
    order(list, batches);
    EXPECT_EQ(batches.waiting().size(), 2u);
    batches.joins = false;
    order(list, batches);
    EXPECT_EQ(batches.waiting().size(), 100u);
}

TEST(Batches, WhatLiesAboveStaysAbove)
{
    // The fixed seed gives the same squares on every run, so a failure can be repeated.
    std::minstd_rand dice(1);
    const auto upTo = [&dice](int most) { return static_cast<int>(dice() % static_cast<unsigned>(most)); };
    Batches batches;
    for (int round = 0; round < 100; ++round) {
        std::vector<Square> squares(200);
        for (Square& square : squares) {
            square = {static_cast<float>(upTo(300)), static_cast<float>(upTo(300)), static_cast<float>(1 + upTo(30)),
                      {texture(upTo(4)), upTo(8) == 0, {0, 0, upTo(8) == 0 ? 50.0 : 300.0, 300}}};
        }
        // A place of 200 marks a square that was not drawn.
        std::vector<std::size_t> place(squares.size(), squares.size());
        const std::vector<std::size_t> drawn = order(squares, batches);
        ASSERT_EQ(drawn.size(), squares.size());
        for (std::size_t i = 0; i < drawn.size(); ++i) place[drawn[i]] = i;
        for (std::size_t above = 0; above < squares.size(); ++above) {
            for (std::size_t below = 0; below < above; ++below) {
                if (squares[above].meets(squares[below])) ASSERT_LT(place[below], place[above]);
            }
        }
    }
}
