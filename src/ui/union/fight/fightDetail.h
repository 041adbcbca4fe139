#pragma once

#include "obj/alliance/alliance.h"
#include "ui/union/fight/fights.h"

#include <optional>

// One team fight with its places. Members take a free one; it closes when the fight is over.
class FightDetail : public UI
{
public:
    void heartbeat(double dt) override;

protected:
    struct Kind {                                   // how small and great fights differ
        int title;
        dirtyType::Kind data;
        int join;                                   // the operation
    };
    FightDetail(const Kind& kind, std::int64_t id);
    void open();                                    // at the end of the constructor
    virtual std::optional<Fight> fight() const = 0; // none: it is over
    virtual void joined() = 0;
    virtual bool canLeave(const Fight&) const { return false; }
    virtual void leave() {}

    const Kind kind;
    const std::int64_t id;                          // whose fight it is

private:
    void refresh();
    void addPlace(const Fight& fight, int place, bool mayJoin);
    Ref<Node> pattern;
};

class UI_unionSmallFightDetail : public FightDetail
{
public:
    explicit UI_unionSmallFightDetail(std::int64_t founder);

private:
    std::optional<Fight> fight() const override;
    void joined() override;
    bool canLeave(const Fight& fight) const override { return !fight.running; }
    void leave() override;
};

class UI_unionBigFightDetail : public FightDetail
{
public:
    UI_unionBigFightDetail();

private:
    std::optional<Fight> fight() const override;
    void joined() override;
};
