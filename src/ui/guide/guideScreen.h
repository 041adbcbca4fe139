#pragma once

#include "ui/ui.h"

struct GuideRow;

// What dialogue and pointer share: up to three speakers, who slide in, the text that they say letter by letter, and the taps
// that finish it.
class GuideScreen : public UI
{
public:
    static constexpr int lockZ = 99, rowZ = 100;            // the next row can be played while the last one is saved
    virtual bool leadsOn() const { return true; }           // false: the player finds nothing here that goes on

protected:
    GuideScreen(const std::string& layout, const GuideRow& row);
    void showDialogue();                                    // of `row`; without a speaker nothing
    void completeText();
    void screenTapped();                                    // completes the text, then ends the row
    void speakersLeave(std::function<void()> then);         // those who go with the row; without any at once
    virtual void textRead() = 0;                            // tapped away, or read for long enough: once a row

    const GuideRow* row;
    Ref<Node> group;                                        // the speakers and what they say
    bool tapsAccepted = true;                               // from the row's start to its end

private:
    struct Speaker {
        Node* figure;
        Node* bubble;
        Label* text;
        engine::Vec outside;                                // where the figure waits
    };
    void type(double seconds);
    void endText();

    std::vector<Speaker> speakers;
    Label* said = nullptr;                                  // the label that shows the text; none: nobody speaks
    std::string sentence;
    double typed = 0;                                       // seconds
    int typing = 0, typesLater = 0, continuing = 0;         // timers
    bool textComplete = false;
};
