#pragma once

#include "obj/alliance/alliance.h"
#include "vq/msgCenter.h"

#include <functional>
#include <map>

// A screen's or manager's use of alliance data: hears when a kind has come or changed, has it loaded and kept fresh, and
// gives it back when it goes. Two screens of one sort are two users. In a screen's constructor:
//     auto& alliance = untilRemoved(std::make_shared<UnionDataUse>());
//     alliance.prepare(dirtyType::HELP, [this] { rebuild(); }, [this] { return showLoading(); });
class UnionDataUse : private vq::MsgHandler
{
public:
    using Changed = std::function<void()>;

    // The tutorial's help screen asks before the player has an alliance.
    explicit UnionDataUse(bool tutorialHelp = false);
    ~UnionDataUse() override;

    void prepare(dirtyType::Kind kind, Changed changed, const Alliance::ShowLoading& showLoading = {});
    void release(dirtyType::Kind kind);
    void release();                                 // all kinds

private:
    std::map<int, Changed> kinds;
    bool tutorialHelp;
};
