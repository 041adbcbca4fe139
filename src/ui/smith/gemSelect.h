#pragma once

#include "ui/smith/goodsCells.h"
#include "ui/ui.h"

#include <optional>

// Chooses one of the player's gems for a socket.
class UI_gemSelect : public UI
{
public:
    UI_gemSelect(std::int64_t equipId, int socket);             // sockets count from 1
    void heartbeat(double dt) override;

private:
    void choose(std::int64_t gem);
    void embed();

    std::int64_t equipId, chosen = 0;
    int socket;
    std::optional<GoodsCells> cells;
};
