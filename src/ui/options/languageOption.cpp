#include "ui/options/languageOption.h"

#include "game.h"
#include "ui/msgBox/msgBox.h"
#include "vq/lang.h"
#include "vq/text.h"

using namespace engine;
using vq::lang::getStrByID;

// The mark stays with the language in force: a new one starts the game anew.
UI_languageOption::UI_languageOption()
{
    openPage("languageOption.json", getStrByID(12502));
    for (int id = vq::lang::Chinese; id <= vq::lang::THAI; ++id) {
        const LanguageTypeRow* language = game.data.languageType.bySid(id);
        if (!language) continue;
        const std::string number = std::to_string(id);
        widget<Image>("Image_language" + number).setImage(config.dirUI.common + language->icon);
        label("Label_name" + number).setText(language->name);
        if (id == vq::lang::getCurrentLangID())
            widget<Image>("Image_border" + number).setImage(config.dirUI.common + "language_border2.png");
        onTap("Image_language" + number, [this, id, name = language->name] { choose(id, name); });
    }
}

void UI_languageOption::choose(int id, const std::string& name)
{
    if (id == vq::lang::getCurrentLangID()) return;
    UI_msgBox::ask(*this, 6034, vq::format(getStrByID(12503), name), [this, id] { vq::lang::setCurrentLangID(id, *this); });
}
