#pragma once

#include "dataMgr/serverMgr.h"
#include "vq/record.h"

#include <functional>
#include <map>

// Asks the kingdoms' servers what stands around a place: one request a kingdom at a time, beside the player's own queue.
// While one is on its way only the newest further place waits.
class TileRequests
{
public:
    using Position = ServerMgr::WorldPosition;
    using Answer = std::function<void(const Position& asked, const Record& reply)>;

    TileRequests(int range, Answer answer) : range(range), answer(std::move(answer)) {}
    ~TileRequests();                            // what is still on its way is never heard of
    TileRequests(const TileRequests&) = delete;
    TileRequests& operator=(const TileRequests&) = delete;

    void requireData(const Position& centre);   // also of the neighbours that begin within the range
    void heartbeat();                           // sends what waits

    const int range;                            // columns and rows to each side

private:
    struct Query {
        Position wanted;
        bool waits = false;
        int sending = 0;                        // of the HTTP client; 0: none
    };
    void queue(const Position& place);
    void send(std::int64_t kingdom);
    Answer answer;
    std::map<std::int64_t, Query> queries;      // by kingdom
};
