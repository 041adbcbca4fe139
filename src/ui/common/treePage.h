#pragma once

#include "ui/ui.h"

// A page with a tree of things to learn. Its layout has an empty Panel_<id> where each of them belongs, in a scrolling
// Panel_tree; lines join them with what they need.
class TreePage : public UI
{
protected:
    struct Item {
        std::int64_t id = 0;
        std::string name, picture;
        int level = 0, maxLv = 0;
        bool locked = false;
        std::vector<std::int64_t> needs;            // ids; others are no part of the tree
    };
    void showItems(const std::vector<Item>& items); // at first, and again when something has changed
    virtual void itemTapped(std::int64_t id) = 0;

private:
    Node* placeOf(std::int64_t id) const;
    void showItem(const Item& item);
    void drawLines(const std::vector<Item>& items);
    Ref<Node> lines;
};
