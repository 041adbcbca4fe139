/*
 * Switches a reminder locally first, then reports the whole set and falls back to the stored one
 * if the latest change is refused.
 */
#include "dataMgr/checkedPMTbl.h"

#include "vq/httpCmd.h"
#include "vq/msgCenter.h"

void CheckedPMTbl::initData(const Record& reply)
{
    off = stored = vq::num(reply, "userSys");
}

void CheckedPMTbl::set(int reminder, bool on)
{
    // A set bit means off: switching reminder 3 off adds 4.
    off = on ? off & ~bit(reminder) : off | bit(reminder);
    vq::sendOperation(22, 1, {{"param", off}}, [this, sent = off, change = ++changes](const Record& reply) {
        if (vq::num(reply, "result", -1) == 0) {
            stored = sent;
        } else if (change == changes) {             // a later one carries all switches and has its own answer
            off = stored;
            vq::sendMsg<MSG::PM_CHECK_CHANGE>();
        }
    });
    vq::sendMsg<MSG::PM_CHECK_CHANGE>();
}
