/*
 * Goes through the sids and levels that a talent's row lists side by side, and stops at the first
 * pair that is fulfilled.
 */
#include "playerData/talents.h"

#include "vq/gameData.h"
#include "vq/tables/heroRows.h"

bool talentOpen(const SkillRow& talent, const std::map<std::int64_t, int>& learned)
{
    for (std::size_t i = 0; i < talent.lastSid.size(); ++i) {
        // -1 opens the talent whatever has been learned.
        if (talent.lastSid[i] == -1) return true;
        const auto before = learned.find(talent.lastSid[i]);
        // An entry without a level beside it can't open the talent.
        if (i < talent.lastLv.size() && before != learned.end() && before->second >= talent.lastLv[i]) return true;
    }
    return false;
}
