#pragma once

#include "ui/common/cellRows.h"
#include "ui/ui.h"

#include <optional>

struct Equip;

// One piece of equipment: gems go into its sockets and out of them, or it is taken apart.
class UI_gemEmbed : public UI
{
public:
    explicit UI_gemEmbed(std::int64_t equipId);
    void heartbeat(double dt) override;

private:
    Equip* piece() const;                           // gone: nullptr
    void refresh();
    void followSockets(ListView& lines);
    void addSocket(const Equip& equip, int socket);
    void putIn(int socket);
    void takeOut(int socket);
    void takeApart();

    std::int64_t equipId;
    std::optional<CellRows> sockets;
    Ref<Node> bonusPattern;
};
