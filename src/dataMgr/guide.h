#pragma once

#include "dataMgr/dataMgr.h"
#include "engine/node.h"

#include <initializer_list>
#include <optional>

// The tutorial. It has no steps to show yet, so every login finds it over and nothing waits for it.
class Guide : public DataMgr
{
public:
    static constexpr int over = -1;

    void init() override { finished = false; }
    void initData(const Record& /*reply*/) override { finished = true; }

    bool isFinished() const { return finished; }
    std::optional<int> getCurStep() const { return {}; }
    // Completes the current step when it is one of these: the next step, `over`, or nothing when it is another one.
    std::optional<int> stepEx(std::initializer_list<int> /*steps*/)
    {
        return finished ? std::optional(over) : std::nullopt;
    }
    // Aims the pointer at a node while that step runs.
    bool bind2Node(int /*step*/, const engine::Ref<engine::Node>& /*node*/, const engine::TouchHandler& /*handler*/)
    {
        return false;
    }

private:
    bool finished = false;
};

template <> struct vq::ParamOf<MSG::GUIDE_STEP> : vq::Carries<int> {};
template <> struct vq::ParamOf<MSG::GUIDE_OVER> : vq::Carries<> {};
