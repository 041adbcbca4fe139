#pragma once

#include "ui/ui.h"

#include <map>
#include <utility>

// A strip for a map scene that lists the running countdowns and the armies in the field, each with a button to ask the
// alliance for help or to speed it up. More than two rows fold.
class UI_cdList : public UI
{
public:
    UI_cdList();
    void heartbeat(double dt) override;

private:
    using Key = std::pair<int, std::int64_t>;       // kind of countdown; of a march also the army
    void update();                                  // rows come and go; the others stay as they are
    void forget(int kind);                          // its rows tell of something that is over
    Ref<Node> makeRow(const Key& key);
    void refresh(const Key& key, Node& row);
    void tapped(const Key& key, engine::Button& button);
    void arrange();

    std::map<Key, Ref<Node>> rows;                  // as in the list
    Ref<Node> pattern;
    engine::Vec listPlace, foldPlace;               // with one row
    engine::Size oneRow;
    bool folded = true;
};
