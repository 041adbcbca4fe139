/*
 * Shows a member list for one of two kinds of help and acts on the member whose button is tapped.
 * Soldiers go through reinforceLord, resources through resourceHelpMgr.
 */
#include "ui/union/unionSourceHelp.h"

#include "playerData/resourceHelpMgr.h"
#include "ui/march/reinforce.h"
#include "vq/lang.h"

using vq::lang::getStrByID;

UI_unionSourceHelp::UI_unionSourceHelp(Kind kind_) : kind(kind_)
{
    if (kind == SOLDIERS) openMembers(getStrByID(1820), 1154, {.button = 1153});
    else openMembers(getStrByID(5124), 125601, {.button = 5214});
}

UI_unionSourceHelp::UI_unionSourceHelp(const std::string& market)
{
    // kind keeps its default RESOURCES, so chosen() takes the resource branch.
    openMembers(market, 125601, {.button = 5214});
}

void UI_unionSourceHelp::chosen(std::int64_t member, Node& button)
{
    if (kind == SOLDIERS) reinforceLord(*this, &button, member);
    else resourceHelpMgr::sendCmd(member, {}, [this, &button] { return showLoading(&button); });
}
