#pragma once

#include "engine/scrolling.h"
#include "engine/widgets.h"

#include <cstdint>
#include <string>
#include <vector>

// Something to learn, as a tree shows it.
struct TreeNode {
    std::int64_t id = 0;                            // names its place in the layout, and the line that leads there
    std::string name, picture;
    int level = 0, highest = 0;
    bool locked = false;
    std::vector<std::string> lines = {};            // further pieces that light up with it
};

// A tree of things to learn, as wide as the list that it scrolls in. Its layout has the places in Panel_nodes and the
// lines between them, drawn dark, in Panel_lines: a place and the line into it share a name.
class LearningTree
{
public:
    LearningTree(engine::ListView& list, const std::string& layout);

    engine::Node* show(const TreeNode& node);       // draws it, or draws it anew; none: the layout has no place for it
    void light(const std::string& line, bool lit);  // a piece whose look has a rule of its own

private:
    engine::Ref<engine::Node> tree, pattern;
};
