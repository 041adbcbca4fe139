/*
 * Keeps a list of captives in step with the prison manager's news. A full listing rebuilds the
 * rows, a departure takes out one, and heard runs after either. Derived pages decide which
 * captives appear and what their rows hold.
 */
#include "ui/prison/captivesPage.h"

#include "vq/lang.h"
#include "vq/text.h"

using vq::lang::getStrByID;

// Leaves the first showCaptives to the derived constructor, since the overrides aren't in effect
// yet here.
CaptivesPage::CaptivesPage(const std::string& layout, const std::string& foot)
{
    openPlain(layout);
    heroRows.emplace(list("ListView_heroes"), foot);
    listen<MSG::PRISON_MGR>([this](const PrisonNews& news) {
        if (news.type == PrisonMgr::LISTED) showCaptives();
        if (news.type == PrisonMgr::GONE) remove(news.hero->localID);
        heard(news.type);
    });
}

void CaptivesPage::showCaptives()
{
    // Removes just the captives' rows; a derived page may keep others in the list.
    for (const auto& [localID, row] : rows) list("ListView_heroes").remove(row.get());
    rows.clear();
    for (const Prisoner& hero : prisonMgr.getHeros()) {
        if (!lists(hero)) continue;
        const Ref<Node> row = rows[hero.localID] = heroRows->add({
            .sid = hero.sid,
            .name = vq::format(getStrByID(4006), hero.name),
            .level = vq::format(getStrByID(4008), hero.lv),
            .text = textOf(hero),
        });
        fill(*row, hero);
    }
    rowsChanged();
}

void CaptivesPage::remove(std::int64_t localID)
{
    const auto row = rows.extract(localID);
    // The captive who left may not have been listed here.
    if (!row) return;
    list("ListView_heroes").remove(row.mapped().get());
    rowsChanged();
}
