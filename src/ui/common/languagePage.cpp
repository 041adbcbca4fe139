/*
 * Fills a page of language cards and remembers which one is marked. A tap on another card only
 * calls `choose`; the border moves when `mark` is called.
 */
#include "ui/common/languagePage.h"

#include "game.h"
#include "vq/lang.h"
#include "vq/tables/systemRows.h"

using namespace engine;

void LanguagePage::openLanguages(const std::string& title, std::int64_t first)
{
    openPage("languageOption.json", title);
    for (int id = vq::lang::Chinese; id <= vq::lang::THAI; ++id) {
        const LanguageTypeRow* language = game.data.languageType.bySid(id);
        // An id without a table row is skipped, so its card gets neither picture, name nor tap.
        if (!language) continue;
        widget<Image>(placeOf(id)).setImage(config.dirUI.common + language->icon);
        label("Label_name" + std::to_string(id)).setText(language->name);
        onTap("Image_card" + std::to_string(id), [this, id] {
            // `current` is read at the time of the tap, so the test follows later calls of `mark`.
            if (id != current) choose(id);
        });
    }
    mark(first);
}

std::string LanguagePage::placeOf(std::int64_t id)
{
    return "Image_language" + std::to_string(id);
}

void LanguagePage::mark(std::int64_t id)
{
    // The old border is reset first. In the other order, marking the same id again would leave it
    // unmarked.
    setBorder(current, "language_border1.png");
    setBorder(id, "language_border2.png");
    current = id;
}

void LanguagePage::setBorder(std::int64_t id, const char* picture)
{
    if (auto* border = dynamic_cast<Image*>(findWidget("Image_border" + std::to_string(id)))) border->setImage(config.dirUI.common + picture);
}
