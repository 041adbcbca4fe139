/*
 * Sets up the page for entering a name and hands a non-empty entry to the derived class on
 * confirmation.
 */
#include "ui/common/renamePage.h"

#include "ui/common/dialogs.h"
#include "vq/lang.h"

using namespace engine;
using vq::lang::getStrByID;

void RenamePage::openRename(const Texts& texts, const std::string& name, int longest)
{
    openPage("cityRename.json", getStrByID(texts.title));
    label("Label_hint").setText(texts.hint);
    label("Label_rule").setText(texts.rule);
    label("Label_prompt").setText(getStrByID(texts.prompt));
    input = vq::uiHelper::labelBind2EditBox(label("Label_input"));
    input->setMaxLength(longest);
    input->setDefaultText(name);
    widget<Button>("ImageView_confirm").setCaption(getStrByID(1209));
    onTap("ImageView_confirm", [this] {
        // The text is read at the tap. Only emptiness is tested here, so an unchanged name is
        // passed on to `rename` too.
        const std::string text = input->getString();
        if (text.empty()) addModalUI(make<UI_successBox>(getStrByID(5312), getStrByID(5313)));
        else rename(text);
    });
}
