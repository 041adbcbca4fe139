/*
 * Chooses which events the city tells of and shows them in turn on one sign. announce() takes the
 * list and starts an endless loop of actions, in which next() steps to an event and refresh()
 * writes its text. The list holds bare pointers to the event managers, so state and time are read
 * anew at each refresh.
 */
#include "scene/city/eventTip.h"

#include "config.h"
#include "dataMgr/activity/bossActivityMgr.h"
#include "dataMgr/activity/kingdomActivityMgr.h"
#include "dataMgr/activity/soloActivityMgr.h"
#include "dataMgr/activity/unionActivityMgr.h"
#include "dataMgr/battle/fortressMgr.h"
#include "player.h"
#include "scene/city/cityGrid.h"
#include "vq/datetime.h"
#include "vq/lang.h"
#include "vq/text.h"

using namespace engine;
using globalData::OPEN_STATUS;

std::vector<CityEvent> presentEvents()
{
    std::vector<CityEvent> events;
    const auto add = [&](int nameID, const EventMgr& mgr) {
        if (mgr.getStatus() != OPEN_STATUS::CLOSE) events.push_back({nameID, &mgr});
    };
    add(12903, *player.fortressMgr);
    add(12904, *player.kingdomActivityMgr);
    // A fortress or kingdom event that isn't closed keeps the other three out, even when those are
    // open.
    if (!events.empty()) return events;
    add(12905, *player.soloActivityMgr);
    add(12906, *player.unionActivityMgr);
    add(12907, *player.bossActivityMgr);
    return events;
}

EventTip::EventTip() : sign(make<Image>(config.dirUI.common + "activity_tips.png")), text(make<Label>("", 22))
{
    setVisible(false);
    setScale(cityGrid::signScale());
    sign->setAnchor(0.5, 0);
    addChild(sign);
    text->setArea({sign->size().width * 0.9, sign->size().height * 0.56});
    text->setAlign(Align::centre);
    text->setTextColor({81, 47, 14});
    text->setPosition(sign->size().width / 2, sign->size().height * 0.625);        // above the sign's tip
    sign->addChild(text);
}

void EventTip::announce(std::vector<CityEvent> events_)
{
    // The old loop must end before the list changes: with an empty one next() would divide by
    // zero.
    stopAllActions();
    setVisible(false);
    events = std::move(events_);
    if (events.empty()) return;
    // Set to the last, as next() steps on before it writes: with three events, (2 + 1) % 3 gives
    // 0.
    present = events.size() - 1;
    // The text changes while the sign is hidden; a round takes 1 + 5 + 19 = 25 seconds for each
    // event.
    run(action::forever(action::sequence({action::call([this] { next(); }), action::delay(1), action::show(), action::delay(5),
                                          action::hide(), action::delay(19)})));
}

void EventTip::next()
{
    present = (present + 1) % events.size();
    refresh();
}

void EventTip::refresh()
{
    if (events.empty()) return;
    const CityEvent& event = events[present];
    const bool open = event.mgr->getStatus() == OPEN_STATUS::OPEN;
    text->setText(vq::format(vq::lang::getStrByID(open ? 12901 : 12902), vq::lang::getStrByID(event.nameID),
                             vq::datetime::strTime(event.mgr->getTime())));
}
