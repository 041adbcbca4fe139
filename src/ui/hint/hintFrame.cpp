/*
 * Shows one floating hint at a time for the hint manager. setInfo fills the hidden frame, pop
 * shows it and reports its end through onDone, and moveUp shifts it while it is still visible.
 */
#include "ui/hint/hintFrame.h"

#include "game.h"
#include "vq/tables/systemRows.h"
#include "vq/text.h"
#include "vq/uiHelper.h"

using namespace engine;

UI_hintFrame::UI_hintFrame()
{
    root = loadLayout(config.dirUI.root + "hintFrame.json");
    startPosition = {root->position().x, root->position().y * vq::uiHelper::RA_scaleY};
    addCCNode(root);
    textSize = label("Label_7_0").size();
    // Without a picture the text also takes the picture's width: 300 and 80 make 380.
    wideTextSize = {textSize.width + widget("Image_6").size().width, textSize.height};
    root->setVisible(false);
}

bool UI_hintFrame::setInfo(const Record& entry)
{
    const HintFrameRow* row = game.data.hintFrame.bySid(vq::num(entry, std::size_t{0}));
    if (!row) return false;
    // Both an empty name and "-1" mean no picture.
    const bool picture = !row->image.empty() && row->image != "-1";
    widget("Image_6").setVisible(picture);
    widget("Image_20").setVisible(picture);
    if (picture) widget<Image>("Image_20").setImage(row->image);
    label("Label_7_0").setArea(picture ? textSize : wideTextSize);
    label("Label_7").setText(row->title);
    // The first element is the row's sid; the rest fill the placeholders of its text.
    const std::vector<Record> values(entry.begin() + 1, entry.end());
    label("Label_7_0").setText(vq::format(row->text, values));
    return true;
}

void UI_hintFrame::pop(std::function<void()> onDone)
{
    constexpr double stay = 2, fade = 1;
    vq::uiHelper::playSound("hint.wav");
    // A frame is used again, so a leftover rise, the faded opacity and the raised position must
    // all be undone.
    root->stopAllActions();
    root->setVisible(true);
    root->setOpacity(255);
    root->setPosition(startPosition);
    root->run(action::sequence({action::delay(stay), action::fadeOut(fade), action::call([this, onDone = std::move(onDone)] {
                                    // Hiding comes before onDone, which may pop this very frame
                                    // with the next entry; hiding afterwards would make that one
                                    // vanish.
                                    root->setVisible(false);
                                    root->stopAllActions();
                                    onDone();
                                })}));
}

void UI_hintFrame::moveUp()
{
    constexpr double SPACING = 5, seconds = 1;
    root->run(action::moveBy(seconds, {0, root->size().height + SPACING}));
}
