#include "server/research.h"

#include "obj/cdBox.h"
#include "server/works.h"

namespace standIn {

void Research::furnish()
{
    constexpr std::int64_t construction = 11101;
    begin(construction, 1800);
}

void Research::begin(std::int64_t sid, std::int64_t seconds)
{
    works.begin(CDTYPE::RESEARCH, seconds, {sid}, [this, sid] {
        city.login["ability"].push_back(sid);
        city.changes["abilitychange"] = {sid};
    });
}

}  // namespace standIn
