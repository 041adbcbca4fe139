#pragma once

#include "obj/building.h"
#include "ui/ui.h"

// The kinds of buildings that may stand on an empty plot: those that can be built now first.
class UI_buildList : public UI
{
public:
    explicit UI_buildList(const Building& plot);

private:
    Ref<Node> makeRow(const BuildingRow& kind, const Node& pattern, bool open, int built, int allowed);
    void highlight(Node& row);
    void choose(std::int64_t kind);
    Node* entryOf(std::int64_t kind);           // to be tapped; none: nullptr
    Building plot;
};
