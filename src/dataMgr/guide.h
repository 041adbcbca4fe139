#pragma once

#include "dataMgr/dataMgr.h"
#include "engine/node.h"

#include <functional>
#include <initializer_list>
#include <optional>
#include <string>

struct GuideRow;

// What the pointer of the tutorial aims at.
struct GuideTarget {
    std::function<engine::Node*()> control;     // to be tapped; nullptr while it isn't there
    std::function<engine::Node*()> lit = {};    // stays bright around it; none: the control alone
    std::function<void()> act = {};             // what a tap does in place of the control's own handler
    bool screenEnds = false;                    // the row ends when the screen says so, not with the tap
};

// Shows the tutorial; set by the scene layer. Without a stage the tutorial runs unseen.
class GuideStage
{
public:
    virtual ~GuideStage() = default;
    virtual void show(const GuideRow& row) = 0;             // dialogue or pointer
    virtual void showGift() = 0;                            // in place of a row that brings one
    virtual void clear() = 0;                               // what the two have shown goes
    virtual bool aim(GuideTarget target) = 0;               // false: no pointer is shown
    virtual void setCaption(const std::string& text, engine::Color color) = 0;
    virtual void openAlliances() = 0;
    virtual std::function<void()> lock() = 0;               // all but the above, until the result is called
    virtual bool astray() const = 0;                        // nothing on the screen leads on
    virtual void toCity(std::function<void()> there) = 0;
};

// The tutorial: walks the rows of its table. A row is shown and announced; the screens that have a part in it aim the
// pointer and say when the player has done what it asks (ui/guide/guideSteps.h).
class Guide : public DataMgr
{
public:
    static constexpr int over = -1;

    void init() override;
    void initData(const Record& reply) override;
    void heartbeat(std::int64_t dt) override;               // a player who has lost the way gets on from the last save point

    bool isFinished() const { return finished; }
    void run();                                             // starts, or goes on, in the city
    std::optional<int> getCurStep() const;
    std::optional<int> getLastStep() const;                 // of the row before
    // Completes the current step when it is this one: the next step, `over`, or 0 when it is another one.
    int step(int current);
    // The same for any of these; nothing when it is another one.
    std::optional<int> stepEx(std::initializer_list<int> steps);
    const GuideRow* getNextStep();                          // moves on in the same screen: neither shown nor announced

    // Aims the pointer while that step runs.
    bool bind2Node(int step, GuideTarget target);
    void setGuideButtonTxt(const std::string& text, engine::Color color);
    void getGift() { giftTaken = true; }                    // later rows bring none

    std::unique_ptr<GuideStage> stage;

private:
    const GuideRow* row() const;                            // none: the table's end
    void resume(int savePoint);
    void hurryTraining();
    void finishCurGuide();
    void startCurGuide();
    void httpStep(int savePoint);

    std::size_t index = 0;
    bool finished = false, giftTaken = false;
    bool running = false;                                   // a row is shown
    int saved = 0;                                          // the last save point; 0: none
    int lost = 0;                                           // beats without a way on
};

template <> struct vq::ParamOf<MSG::GUIDE_STEP> : vq::Carries<int> {};
template <> struct vq::ParamOf<MSG::GUIDE_OVER> : vq::Carries<> {};
