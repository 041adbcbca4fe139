#include "playerData/prisonMgr.h"

#include "vq/httpCmd.h"
#include "vq/msgCenter.h"

PrisonMgr prisonMgr;

void PrisonMgr::getHero()
{
    vq::sendOperation(12, 1, Record::object(), [this](const Record& reply) {
        if (vq::num(reply, "result", -1) != 0) return;
        const Record& heroes = vq::at(reply, "impri");
        heroNum = heroes.is_array() ? static_cast<std::int64_t>(heroes.size()) : 0;
        killCD = vq::num(vq::at(reply, "cd"), 0);
        vq::sendMsg<MSG::PRISON_MGR>();
    });
}
