/*
 * Matches waiting entries with free frames. A frame moves from hintFrames to popedHintFrame while
 * it shows, and its onDone brings it back and starts the next entry.
 */
#include "ui/hint/hintFrameMgr.h"

#include <algorithm>

HintFrameMgr hintFrameMgr;
HintFrameMgr hintFrameMgr1;

void HintFrameMgr::init()
{
    hintFrameInfoList.clear();
}

void HintFrameMgr::popHintFrame(Record entry)
{
    hintFrameInfoList.push_back(std::move(entry));
    showWaiting();
}

void HintFrameMgr::showWaiting()
{
    while (!hintFrameInfoList.empty() && !hintFrames.empty()) {
        HintFrame* frame = hintFrames.front();
        const Record entry = std::move(hintFrameInfoList.front());
        hintFrameInfoList.pop_front();
        // A refused entry is gone, but the frame stays in front for the next one.
        if (!frame->setInfo(entry)) continue;
        // Done before the new frame joins the list, so that it doesn't rise itself.
        for (HintFrame* older : popedHintFrame) older->moveUp();
        hintFrames.pop_front();
        popedHintFrame.push_back(frame);
        frame->pop([this, shownIn = generation, frame] {
            if (shownIn != generation) return;
            std::erase(popedHintFrame, frame);
            hintFrames.push_back(frame);
            showWaiting();
        });
    }
}

void HintFrameMgr::attachHintFrame(std::vector<HintFrame*> frames)
{
    // Makes the callbacks of former frames return early; waiting entries stay queued.
    ++generation;
    popedHintFrame.clear();
    hintFrames.assign(frames.begin(), frames.end());
}

void HintFrameMgr::detachHintFrame(const HintFrame* anyOfThem)
{
    const auto isIn = [&](const auto& frames) { return std::find(frames.begin(), frames.end(), anyOfThem) != frames.end(); };
    if (isIn(hintFrames) || isIn(popedHintFrame)) attachHintFrame({});
}
