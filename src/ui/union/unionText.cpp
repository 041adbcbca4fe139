/*
 * Builds the small texts that alliance screens share: the path of an icon, a member count out of
 * 100, and the name of a language from its table.
 */
#include "ui/union/unionText.h"

#include "config.h"
#include "game.h"
#include "vq/tables/systemRows.h"

std::string unionIcon(std::int64_t icon)
{
    return config.dirUI.icon + std::to_string(icon) + ".png";
}

std::string memberCount(int members)
{
    return std::to_string(members) + "/100";
}

std::string languageName(std::int64_t id)
{
    const LanguageTypeRow* row = game.data.languageType.bySid(id);
    return row ? row->name : "";
}
