/*
 * Plays one row of dialogue up to its end. showDialogue places the speaker and starts a delay
 * timer, which in turn starts the frame timer that drives type; completeText stops both and shows
 * the whole sentence. After that a tap, or a timer if the row continues by itself, reaches
 * endText, which hands over to the subclass through textRead. Timer ids are set to zero as they
 * are cancelled.
 */
#include "ui/guide/guideScreen.h"

#include "game.h"
#include "player.h"
#include "vq/common.h"
#include "vq/lang.h"
#include "vq/tables/systemRows.h"
#include "vq/text.h"
#include "vq/uiHelper.h"

#include <utility>

using namespace engine;
using vq::uiHelper::RA_scaleX;

namespace {

constexpr int places = 3;
constexpr double way = 480, slide = 0.2, unfold = 0.15;
// A speaker goes if the state divides by his number: 6 dismisses the first and second, 10 the
// first and third, 1 nobody, 0 all three.
constexpr int leavesWith[places] = {2, 3, 5};               // dialogueState is a multiple of it

// The second speaker stands on the right.
double inwards(std::size_t place)
{
    return place == 1 ? -way : way;
}

}  // namespace

GuideScreen::GuideScreen(const std::string& layout, const GuideRow& row_) : row(&row_)
{
    openPlain(layout);
    group = loadLayout(config.dirUI.root + "guideSpeakers.json");
    addCCNode(group);
    for (int place = 1; place <= places; ++place) {
        const std::string number = std::to_string(place);
        Node& figure = group->get("Image_speaker" + number);
        // The figure's place in the layout is kept as `outside`, so it is read before anything
        // moves. The raw pointers rely on `group` holding the nodes.
        speakers.push_back({&figure, &group->get("Panel_bubble" + number), &group->get<Label>("Label_text" + number), figure.position()});
        speakers.back().bubble->setVisible(false);
    }
}

void GuideScreen::showDialogue()
{
    constexpr int named = 1;
    constexpr double typesAfterSlide = 0.7, typesAtOnce = 0.1;
    said = nullptr;
    textComplete = false;
    if (row->guiderImg == "-1") return;
    const bool slides = row->dialoguePos <= places;
    // 1 to 3 slide in at that place; 4 to 6 mean the same places without a slide: 5 gives 5 % 4 +
    // 5 / 4 = 2. The clamp keeps other values inside the array.
    const auto place = static_cast<std::size_t>(std::clamp(row->dialoguePos % 4 + row->dialoguePos / 4, 1, places)) - 1;
    const Speaker& speaker = speakers[place];
    const std::string text = vq::lang::getStrByID(row->id);
    sentence = row->bShowName == named ? vq::format(text, player.getName()) : text;
    said = speaker.text;
    said->setText("");

    speaker.figure->stopAllActions();
    dynamic_cast<Image&>(*speaker.figure).setImage(config.dirUI.common + row->guiderImg);
    const Vec inside = speaker.outside + Vec{inwards(place) * RA_scaleX, 0};
    speaker.bubble->stopAllActions();
    speaker.bubble->setVisible(true);
    if (slides) {
        speaker.figure->setPosition(speaker.outside);
        speaker.figure->run(action::sequence({action::delay(slide), action::moveTo(slide, inside)}));
        const double width = speaker.bubble->scaleX();
        speaker.bubble->setScale(width, 0);
        speaker.bubble->run(action::scaleTo(unfold, width, width));
    } else {
        speaker.figure->setPosition(inside);
    }
    typesLater = layer->after(slides ? typesAfterSlide : typesAtOnce, [this] {
        typed = 0;
        typing = layer->everyFrame([this](double seconds) { type(seconds); });
    });
}

// Two columns a sixtieth of a second: a character of several bytes is two columns wide.
void GuideScreen::type(double seconds)
{
    constexpr double columnsASecond = 120;
    typed += seconds;
    const int columns = 1 + static_cast<int>(typed * columnsASecond);
    // Three bytes are taken as two columns: ten characters of three bytes make 30 bytes, and end
    // once columns - 1 is 21, as 21 * 3 / 2 = 31.
    if (static_cast<std::size_t>(columns - 1) * 3 / 2 > sentence.size()) return completeText();
    said->setText(vq::common::utf8_strSub(sentence, columns));
}

void GuideScreen::completeText()
{
    constexpr double toRead = 2;
    // A tap can come before the typing starts. The delay timer has to go too, or it would later
    // type over the full text.
    layer->cancelTimer(std::exchange(typesLater, 0));
    layer->cancelTimer(std::exchange(typing, 0));
    if (said) said->setText(sentence);
    textComplete = true;
    if (row->bAutoContinue == 1) continuing = layer->after(toRead, [this] { endText(); });
}

void GuideScreen::screenTapped()
{
    if (!tapsAccepted) return;
    if (textComplete) endText();
    else completeText();
}

void GuideScreen::endText()
{
    // textRead may close the screen; the Ref keeps the object until this method returns.
    const Ref<UI> alive(this);
    tapsAccepted = false;
    layer->cancelTimer(std::exchange(continuing, 0));
    textRead();
}

void GuideScreen::speakersLeave(std::function<void()> then)
{
    constexpr double later = 0.3, gone = 0.5;
    bool leaving = false;
    for (std::size_t place = 0; place < speakers.size(); ++place) {
        const Speaker& speaker = speakers[place];
        if (row->dialogueState % leavesWith[place] != 0) continue;
        leaving = true;
        speaker.text->setText("");
        speaker.figure->run(action::moveTo(slide, speaker.outside));
        const double width = speaker.bubble->scaleX();
        // Once hidden, the bubble gets its height back, because a row without a slide shows it
        // without setting the scale.
        speaker.bubble->run(action::sequence({action::delay(later), action::scaleTo(unfold, width, 0), action::hide(),
                                              action::scaleTo(0, width, width)}));
    }
    const Ref<UI> alive(this);
    if (leaving) layer->after(gone, std::move(then));
    else then();
}
