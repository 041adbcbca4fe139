/*
 * Keeps a local list of the troops in the embassy that, apart from init(), changes only after the
 * server has agreed. Both requests go through request(), which hands on successful replies alone;
 * their handlers update the map first and then send MSG::EMBASSY, so that listeners read the new
 * state. A failed request leaves the list as it was.
 */
#include "playerData/embassyMgr.h"

#include "obj/alliance/alliance.h"
#include "player.h"
#include "vq/hints.h"
#include "vq/httpCmd.h"
#include "vq/msgCenter.h"

EmbassyMgr embassyMgr;

namespace {

void request(int type, std::int64_t id, EmbassyMgr::HideLoading hideLoading, vq::ReplyFn onSuccess)
{
    vq::HttpCmd request = vq::operation(allianceChannel, type, {{"id", id}}, [onSuccess = std::move(onSuccess)](const Record& reply) {
        // A reply without a result counts as failed, because the default is -1.
        if (vq::num(reply, "result", -1) == 0) onSuccess(reply);
    });
    request.hideLoading = std::move(hideLoading);
    vq::httpCmdSequence.send(std::move(request));
}

}  // namespace

void EmbassyMgr::init()
{
    armies.clear();
}

void EmbassyMgr::httpReqReqestData(HideLoading hideLoading)
{
    request(38, player.getID(), std::move(hideLoading), [this](const Record& reply) {
        // Troops that the reply no longer names must vanish; a reply without a list of rows leaves
        // the embassy empty.
        armies.clear();
        if (const Record& rows = vq::at(reply, "support"); rows.is_array())
            for (const Record& row : rows) {
                const std::int64_t id = vq::num(row, std::size_t{0});
                armies[id] = {id, vq::text(row, 1), vq::num(row, 2), vq::num(row, 3)};
            }
        vq::sendMsg<MSG::EMBASSY>();
    });
}

void EmbassyMgr::httpReqRepatriate(std::int64_t troopId, HideLoading hideLoading)
{
    request(52, troopId, std::move(hideLoading), [this, troopId](const Record&) {
        // extract() keeps the removed entry alive, so its name is still there for the hint. If a
        // reload has already dropped the troop, no hint appears.
        const auto army = armies.extract(troopId);
        vq::sendMsg<MSG::EMBASSY>();
        if (army) vq::showMsg(1004, player.getAlliance()->getBaseInfo().name, army.mapped().name);
    });
}

std::int64_t EmbassyMgr::getTotalNumber() const
{
    std::int64_t total = 0;
    for (const auto& [id, army] : armies) total += army.num;
    return total;
}
