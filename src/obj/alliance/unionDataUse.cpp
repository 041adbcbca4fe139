/*
 * Ties callbacks to kinds of alliance data: prepare registers one and asks the alliance to load,
 * the message runs it, release gives the kind back.
 */
#include "obj/alliance/unionDataUse.h"

#include "player.h"

UnionDataUse::UnionDataUse(bool tutorialHelp_) : tutorialHelp(tutorialHelp_)
{
    listen<MSG::UNION_DATA_PREPARED>([this](const int& kind) {
        const auto used = kinds.find(kind);
        if (used == kinds.end()) return;
        const Changed changed = used->second;       // it may release the kind, or this object
        changed();
    });
}

UnionDataUse::~UnionDataUse()
{
    release();
}

void UnionDataUse::prepare(dirtyType::Kind kind, Changed changed, const Alliance::ShowLoading& showLoading)
{
    // Stored before the request, so a message sent during that call already finds it. A second
    // prepare of a kind replaces its callback.
    kinds[kind] = std::move(changed);
    player.getAlliance()->prepareData(kind, this, showLoading, tutorialHelp);
}

void UnionDataUse::release(dirtyType::Kind kind)
{
    kinds.erase(kind);
    if (Alliance* alliance = player.getAlliance()) alliance->unPrepareData(kind, this);
}

void UnionDataUse::release()
{
    while (!kinds.empty()) release(static_cast<dirtyType::Kind>(kinds.begin()->first));
}
