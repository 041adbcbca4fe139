#pragma once

#include "dataMgr/serverMgr.h"
#include "engine/object.h"
#include "obj/armyInfo.h"

#include <memory>
#include <vector>

// The armies that stand on a tapped tile or are bound for it, from the server of the kingdom where the player's city
// stands. The map draws them until the next tap; whenever one should have arrived the server is asked again.
class ConflictManager : public engine::Object
{
public:
    void request(ServerMgr::Position place, bool notify = false);   // notify: ARMY_CONFLICT follows the answer
    void heartBeat(double dt);
    std::shared_ptr<const ArmyInfo> gatherer() const;               // who works on the field there; nobody: nullptr

private:
    std::vector<ArmyInfo> armies;
    ServerMgr::Position point;                                      // what they are about
    bool asking = false;
    double sinceCheck = 0;
};
