#pragma once

#include <optional>
#include <vector>

namespace engine {

// Places for rectangles on a square, in rows of like height. What is given back is used again.
class Shelves
{
public:
    explicit Shelves(int size) : size(size), rows{{0, size, {{0, size}}}} {}
    struct Place {
        int x, y;
    };
    std::optional<Place> take(int width, int height);
    void giveBack(Place place, int width);

private:
    struct Gap {
        int left, right;
    };
    struct Row {
        int top, height;
        std::vector<Gap> gaps;                 // from left to right
    };
    bool isEmpty(const Row& row) const { return row.gaps.size() == 1 && row.gaps[0].right - row.gaps[0].left == size; }

    int size;
    std::vector<Row> rows;                     // from top to bottom, without a space between them
};

}  // namespace engine
