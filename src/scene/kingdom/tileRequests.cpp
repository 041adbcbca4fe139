/*
 * Collects the places to ask about, one entry per kingdom in `queries`, and sends them by HTTP.
 * requireData only marks places as waiting; heartbeat has to be called for anything to go out. A
 * reply frees its kingdom for the next request and hands the parsed record to `answer`.
 */
#include "scene/kingdom/tileRequests.h"

#include "config.h"
#include "game.h"
#include "player.h"
#include "scene/kingdom/kingdomGrid.h"
#include "vq/lang.h"
#include "vq/tables/systemRows.h"

#include <fmt/format.h>

TileRequests::~TileRequests()
{
    // The callbacks hold `this`, so those still under way must be cancelled before the object
    // goes.
    if (!game.services.http) return;
    for (const auto& [kingdom, query] : queries)
        if (query.sending) game.services.http->cancel(query.sending);
}

void TileRequests::requireData(const Position& centre)
{
    using namespace kingdomGrid;
    const World world = player.serverMgr->getWorldSize();
    const auto [kx, ky, x, y] = centre;
    queue(centre);
    std::optional<Position> above;              // or below
    // With range 10 and y = 4 the square reaches over the upper border, so the kingdom above is
    // asked about its last row at the same x. Kingdoms count from 1, hence ky > 1.
    if (y < range && ky > 1) above = {kx, ky - 1, x, height - 1};
    else if (y >= range && height - y < range && ky < world.height) above = {kx, ky + 1, x, 0};
    if (above) queue(*above);
    std::optional<Position> beside;
    if (x < range && kx > 1) beside = {kx - 1, ky, width - 1, y};
    else if (x >= range && width - x < range && kx < world.width) beside = {kx + 1, ky, 0, y};
    if (!beside) return;
    // Near a corner the diagonal neighbour is touched as well; it takes its row from `above` and
    // its column from `beside`.
    if (above) queue({beside->kx, above->ky, beside->x, above->y});
    queue(*beside);
}

void TileRequests::queue(const Position& place)
{
    const ServerListRow* kingdom = player.serverMgr->getServerByPos(place.kx, place.ky);
    if (!kingdom || kingdom->status != 0) return;
    Query& query = queries[kingdom->sid];
    // Overwrites a place that has not been sent yet.
    query.wanted = place;
    query.waits = true;
}

void TileRequests::heartbeat()
{
    // An entry with a request under way has to stay, since its callback still clears `sending`
    // there.
    std::erase_if(queries, [](const auto& entry) { return !entry.second.waits && !entry.second.sending; });
    // send looks up an entry that exists already, so the map does not change during this loop.
    for (const auto& [kingdom, query] : queries)
        if (query.waits && !query.sending) send(kingdom);
}

void TileRequests::send(std::int64_t kingdom)
{
    Query& query = queries[kingdom];
    // Cleared before sending, so that a place queued during the request sets it again and goes out
    // after the reply.
    query.waits = false;
    engine::HttpRequest request{
        .method = "POST", .url = player.serverMgr->getServerBySid(kingdom)->url + config.server.cmdWorld,
        .headers = {{"Accept-Language", "zh-CN"}, {"Accept-Encoding", "gzip, deflate"}},
        .body = fmt::format("type=1&x={}&y={}&range={}&langID={}", query.wanted.x, query.wanted.y, range, vq::lang::getCurrentLangID()),
        .timeoutSeconds = config.server.timeout};
    // `asked` is a copy, because `wanted` may have moved on when the reply comes.
    query.sending = game.services.http->send(std::move(request), [this, kingdom, asked = query.wanted](const engine::HttpReply& reply) {
        // Comes before the status check, so a failed request frees the kingdom too; the failed
        // place is not asked for again by itself.
        queries[kingdom].sending = 0;
        const Record record = reply.status == 200 ? vq::parseRecord(reply.body) : Record();
        if (record.is_object()) answer(asked, record);
    });
}
