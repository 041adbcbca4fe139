/*
 * Sets up the member page for managing and opens the pop-up for a chosen member, or nothing if his
 * id is no longer found in the alliance.
 */
#include "ui/union/manage/memberList.h"

#include "obj/alliance/alliance.h"
#include "player.h"
#include "ui/union/manage/manageFellow.h"
#include "vq/lang.h"

UI_memberList::UI_memberList()
{
    openMembers("memberList.json", vq::lang::getStrByID(1822), {.button = 5056, .longestName = 7, .marksNew = true});
}

void UI_memberList::chosen(std::int64_t member, Node&)
{
    if (const Member* fellow = player.getAlliance()->getMemberByID(member)) addModalUI(make<UI_manageFellow>(*fellow));
}
