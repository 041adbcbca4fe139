/*
 * Runs the details page of a rally for subclasses, which supply the rally itself and what differs
 * in texts and requests. openDetail() builds the page and asks for the supporters;
 * listSupporters() stores them, informs the subclass and then creates the rows. Heartbeats renew
 * times and states, and fresh alliance data without the rally closes the page. sendSoldiers()
 * leads through a warning and the march page to setOut(), which enters the player's soldiers
 * locally.
 */
#include "ui/hallOfWar/rallyDetail.h"

#include "obj/alliance/alliance.h"
#include "scene/kingdomMap.h"
#include "ui/common/countdown.h"
#include "ui/common/dialogs.h"
#include "ui/march/march.h"
#include "vq/lang.h"
#include "vq/text.h"
#include "player.h"

using namespace engine;
using vq::lang::getStrByID;

void RallyDetail::openDetail(Differences differences)
{
    // Stored first, because the labels, the listener, the request and the rows all read from it.
    page = std::move(differences);
    openPage("rallyDetail.json", getStrByID(1800));
    pattern = list("ListView_places").takeTemplate("Panel_place");
    label("Label_attacker").setText(page.attacker);
    label("Label_target").setText(page.target);
    label("Label_city").setText(page.city);
    onTap("Button_goTo", [this] {
        if (const RallyWar* war = rally()) kingdomMap::visit({war->ownerPosition.x, war->ownerPosition.y}, war->ownerPosition.k);
    });
    listen<MSG::UNION_DATA_PREPARED>([this](int kind) {
        // Other kinds of alliance data say nothing about this rally. After its own kind, a failed
        // lookup means that the rally is over.
        if (kind != page.dataKind) return;
        if (rally()) showArrivals();
        else close();
    });
    showArrivals();
    vq::sendOperation(allianceChannel, page.operation, {{"id", page.id}}, [this, alive = Ref<UI>(this)](const Record& reply) {
        if (isValid() && vq::num(reply, "result", -1) == 0) listSupporters(reply);
    });
}

void RallyDetail::heartbeat(double dt)
{
    UI::heartbeat(dt);
    showArrivals();
}

void RallyDetail::showArrivals()
{
    const RallyWar* war = rally();
    if (!war || !root) return;
    showTimeLeft(widget("Panel_time"), war->lastTime - player.getServerTime(), war->totalTime);
    label("Label_soldiers").setText(vq::format("%d/%d", war->curSoldier, war->totalSoldier));
    const auto& rows = list("ListView_places").items();
    // Row i shows supporter i; rows beyond the supporters are free places, and fewer rows than
    // supporters may be loaded, hence the smaller count. At server time 1000 an arrival of 1060
    // gives text 5180, one of 1000 gives 1874.
    for (std::size_t i = 0; listed && i < std::min(rows.size(), supporters.size()); ++i)
        rows[i]->get<Label>("Label_state").setText(getStrByID(supporters[i].arrival > player.getServerTime() ? 5180 : 1874));
}

// --- the places

void RallyDetail::listSupporters(const Record& reply)
{
    constexpr int places = 50, atOnce = 5;
    for (const Record& row : vq::at(reply, "support"))
        supporters.push_back({vq::text(row, page.nameColumn), vq::num(row, page.nameColumn + 1), vq::num(row, page.nameColumn + 2)});
    listed = true;
    // Has to come before the rows are made: a subclass may take from the reply what its
    // showFreePlace() needs.
    supportersKnown(reply);
    ListView& rows = list("ListView_places");
    const auto makeRow = [this](int place) -> Ref<Node> {
        // Places count from 1 to 50; beyond that no row is made.
        if (place > places) return nullptr;
        const Ref<Node> row = pattern->clone();
        showPlace(*row, place);
        return row;
    };
    vq::uiHelper::listViewLoadHelper(rows, makeRow, pattern->size().height, atOnce)->initShow();
    showArrivals();
}

void RallyDetail::showPlace(Node& row, int place)
{
    const bool taken = place <= std::ssize(supporters);
    row.get<Label>("Label_place").setText(place);
    row.get("Panel_supporter").setVisible(taken);
    // Rows are drawn again by showPlaces(), and a free place may have been taken since. So both
    // buttons are hidden first, and showFreePlace() can show the one it needs.
    for (const char* button : {"Button_join", "Button_unlock"}) row.get(button).setVisible(false);
    if (!taken) return showFreePlace(row, place);
    const Supporter& supporter = supporters[static_cast<std::size_t>(place - 1)];
    row.get<Label>("Label_name").setText(page.before + supporter.name);
    row.get<Label>("Label_count").setText(getStrByID(1873) + ": " + std::to_string(supporter.soldiers));
}

void RallyDetail::showPlaces()
{
    for (int place = 1; const Ref<Node>& row : list("ListView_places").items()) showPlace(*row, place++);
    showArrivals();
}

bool RallyDetail::supports() const
{
    // hasJoined covers soldiers sent from this page, even before the list is known; the name finds
    // those sent earlier.
    return hasJoined || std::ranges::count(supporters, player.getName(), &Supporter::name) > 0;
}

// --- soldiers of the player

void RallyDetail::sendSoldiers(globalData::MARCH_TYPE type, std::int64_t armyID)
{
    // Worked out anew at each call, since the rally can fill up or end while the warning is open.
    // A total of 1000 with 800 present leaves 200; a rally that is over leaves 0.
    const auto roomNow = [this] { return rally() ? rally()->totalSoldier - rally()->curSoldier : 0; };
    if (roomNow() <= 0) return addModalUI(make<UI_successBox>(getStrByID(5460), getStrByID(5461)));
    withPeaceWarning(*this, [this, alive = Ref<UI>(this), roomNow, type, armyID] {
        const RallyWar* war = rally();
        if (!war) return;
        const MapPosition& place = war->friendPos;
        UI_march::openMarchUI(*this, {place.x, place.y, place.k}, type, {.maxNumber = roomNow(), .armyID = armyID, .endTime = war->lastTime},
                              [this, alive](const Army& army, std::int64_t seconds, bool) { setOut(army.getSoldierTotalNumber(), seconds); });
    });
}

void RallyDetail::setOut(std::int64_t soldiers, std::int64_t seconds)
{
    // Set before joined(), where a subclass may ask supports() to update its button.
    hasJoined = true;
    // Before the reply nothing is added, because listSupporters() appends the server's rows
    // without clearing. The arrival is the present server time plus the march's seconds.
    if (listed) supporters.push_back({player.getName(), soldiers, player.getServerTime() + seconds});
    joined(soldiers);
    if (isValid()) showPlaces();
}
