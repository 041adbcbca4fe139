/*
 * Tells what the march list offers for an army's state, from a fixed table, and on whose side a
 * player stands. getArmyBelong supplies the player's own ids and leaves the comparison to
 * armyBelong.
 */
#include "playerData/globalData.h"

#include "obj/alliance/alliance.h"
#include "player.h"

namespace globalData {

const ArmyFunc& ARMY_FUNC(ARMY_TYPE state)
{
    using enum ARMY_BUTTON;
    // Rows stand in the order of ARMY_TYPE, so a new state needs its row at the same position.
    static constexpr std::array<ArmyFunc, 13> functions = {{
        {true, true, {RECALL, VIEW, GO_TO, SPEED_UP}, true},             // MARCH_TO
        {false, false, {RECALL, VIEW, GO_TO, NOTHING}, false},           // CAMP_ING
        {false, true, {RECALL, VIEW, GO_TO, NOTHING}, false},            // SOURCE_ING
        {true, true, {RECALL, NOTHING, GO_TO, SPEED_UP}, true},          // SCOUT_TO
        {true, true, {RECALL, NOTHING, GO_TO, SPEED_UP}, true},          // SOURCE_TO
        {true, true, {RECALL, VIEW, GO_TO, SPEED_UP}, true},             // REINFORCE_TO
        {false, true, {NOTHING, VIEW, GO_TO, SPEED_UP}, true},           // MARCH_BACK
        {false, false, {RECALL, VIEW, GO_TO, NOTHING}, false},           // LEAGUECITY
        {false, true, {CANCEL_RALLY, NOTHING, GO_TO, NOTHING}, false},   // RALLYING
        {true, true, {RECALL, VIEW, GO_TO, SPEED_UP}, true},             // KING_BATTLE_TO
        {false, false, {RECALL, VIEW, GO_TO, NOTHING}, false},           // KING_BATTLE_OCCUPY
        {false, true, {CANCEL_RALLY, NOTHING, GO_TO, NOTHING}, false},   // KING_BATTLE_RALLY
        {false, true, {RECALL, VIEW, GO_TO, NOTHING}, false},            // SOURCE_GOLD
    }};
    static constexpr ArmyFunc unknown = {false, false, {NOTHING, NOTHING, NOTHING, NOTHING}, false};
    // State 1 becomes position 0. A 0 wraps round to a huge unsigned number, so the single check
    // below catches values that are too low as well as too high.
    const std::size_t position = static_cast<std::size_t>(state) - 1;       // the server names the state
    return position < functions.size() ? functions[position] : unknown;
}

ARMY_BELONG armyBelong(std::int64_t myId, std::int64_t myUnionId, std::int64_t playerId, std::int64_t unionId)
{
    if (playerId == myId) return ARMY_BELONG::ME;
    // Tests the own id for 0 first: otherwise two players without an alliance, both with 0, would
    // pass for allies.
    return myUnionId == 0 || myUnionId != unionId ? ARMY_BELONG::ENEMY : ARMY_BELONG::ALLIANCE;
}

ARMY_BELONG getArmyBelong(std::int64_t playerId, std::int64_t unionId)
{
    return armyBelong(player.getID(), player.getAlliance()->getUnionID(), playerId, unionId);
}

}  // namespace globalData
