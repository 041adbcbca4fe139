/*
 * Shows the language page with the current language and sets a chosen one only after the player
 * confirms a question that names it.
 */
#include "ui/options/languageOption.h"

#include "game.h"
#include "ui/msgBox/msgBox.h"
#include "vq/lang.h"
#include "vq/tables/systemRows.h"
#include "vq/text.h"

using vq::lang::getStrByID;

UI_languageOption::UI_languageOption()
{
    openLanguages(getStrByID(12502), vq::lang::getCurrentLangID());
}

void UI_languageOption::choose(int id)
{
    const std::string question = vq::format(getStrByID(12503), game.data.languageType.bySid(id)->name);
    UI_msgBox::ask(*this, 6034, question, [this, id] { vq::lang::setCurrentLangID(id, *this); });
}
