#pragma once

#include "dataMgr/battle/fortressMgr.h"
#include "ui/ui.h"

struct ServerListRow;

// What the screens of a fortress share: the king battle of its kingdom, which need not be the player's.
class FortressScreen : public UI
{
protected:
    explicit FortressScreen(const ServerMgr::WorldPosition& place_) : place(place_) {}
    void ask();                                     // for the record: show() follows, also later each time
    virtual void show() = 0;                        // there is a record by then

    const ServerListRow* kingdom() const;           // none: nobody's land
    bool isHome() const;
    void subscribe(const std::string& screen);      // keeps the player's own record fresh while this one is open
    void setLine(std::string_view name, int text, const std::string& value);    // "King: Mara"; no value: "King: None"
    std::string heldFor() const;                    // empty: nobody holds it
    void onRemove() override;

    const ServerMgr::WorldPosition place;
    std::optional<KingBattle> battle;               // none: not told yet

private:
    std::string subscriber;
};

// "The battle ends in 12:00"
std::string battleStatus(const KingBattle& battle);
