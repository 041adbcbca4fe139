#pragma once

#include "vq/record.h"

#include <deque>
#include <functional>
#include <vector>

// A frame that can show one entry of a queue.
class HintFrame
{
public:
    virtual ~HintFrame() = default;
    virtual bool setInfo(const Record& entry) = 0;          // false: the entry is dropped
    virtual void pop(std::function<void()> onDone) = 0;     // shows it; onDone once it has finished
    virtual void moveUp() {}                                // a newer entry appeared below
};

// Entries wait here until the present scene has a free frame. Outlives the scenes; each attaches its own frames.
class HintFrameMgr
{
public:
    void init();                                            // a start of the client: nothing waits
    void popHintFrame(Record entry);
    void attachHintFrame(std::vector<HintFrame*> frames);
    void detachHintFrame(const HintFrame* anyOfThem);       // its scene goes; nothing happens when others are attached

private:
    void showWaiting();
    std::deque<Record> hintFrameInfoList;
    std::vector<HintFrame*> popedHintFrame;                 // oldest first
    std::deque<HintFrame*> hintFrames;                      // free
    int generation = 0;                                     // frames of an earlier scene that finish late free nothing
};

extern HintFrameMgr hintFrameMgr;                           // floating hints
extern HintFrameMgr hintFrameMgr1;                          // server errors
