#pragma once

#include "ui/common/need.h"
#include "ui/ui.h"

#include <vector>

// A page that takes something to its next level: what the step needs, takes and brings, a button to begin it, and one to
// have it at once for diamonds. One work of a kind runs at a time: while another does, the page offers to speed that up.
class StepScreen : public UI
{
public:
    void heartbeat(double dt) override;

protected:
    struct Queue {                                  // and what is said while it is busy
        int cdType = 0;
        int row = 0, boxTitle = 0, boxText = 0;
    };
    struct Price {
        std::vector<std::int64_t> costs;            // a cost list
        std::int64_t time = 0;                      // as it will really take
        std::vector<Need> items = {};
    };
    // `head` is the layout of what stands above the list.
    void openStep(const std::string& head, const std::string& title, const Queue& queue);

    // --- the list, from its top
    void clearRows();
    void addTitle(const std::string& text);
    void setQueue(const Queue& texts) { queue = texts; }
    void addQueue();                                // while another work of the kind runs
    void addNeeds(const std::vector<Need>& needs, const std::string& buildingButton = {});
    void addReward(const std::string& text, const std::string& icon);
    void addLink(const std::string& text, std::function<void()> open);

    void setPrice(Price price);                     // when the list is complete
    void showButtons(bool shown);                   // hidden: there is no step to take
    void spend() const;                             // what the step takes
    virtual void start() = 0;                       // only with everything there and the queue free
    virtual void finishNow() = 0;

private:
    Ref<Node> addRow(const Ref<Node>& pattern, const std::string& text);
    void stockChanged();
    void refreshButtons();
    bool met(bool stocksToo) const;
    void goToBuilding(std::int64_t kind);

    Queue queue;
    Price price;
    Ref<Node> titleRow, busyRow, needRow, rewardRow, linkRow;     // patterns
    std::vector<NeedRow> needs;
    Ref<Node> queueRow;                             // while another work runs
    Ref<Node> shine;                                // on the main button
};
