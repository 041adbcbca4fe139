/*
 * On ARMY_CONFLICT compares the open resource dialog with the present gatherer: the same kind of
 * occupier refreshes it, another kind replaces it with a new dialog.
 */
#include "scene/kingdom/sourceUIHelper.h"

#include "dataMgr/marchMgr.h"
#include "scene/kingdom/conflictManager.h"

SourceUIHelper::SourceUIHelper(const ConflictManager& armies_) : armies(armies_)
{
    listen<MSG::ARMY_CONFLICT>([this] { sync(); });
    listen<MSG::SOURCEUI_CLOSE>([this] { closeSourceUI(); });
}

void SourceUIHelper::sync()
{
    // This Ref keeps the old dialog alive after openSourceUI has overwritten `dialog`, since
    // addModalUI is still called on it.
    const Ref<SourceDialog> old = dialog;
    if (!old) return;
    TileInfo tile = old->tileInfo;
    tile.armyInfo = armies.gatherer();
    if (occupierOf(tile) == old->getType()) return old->updateInfo();
    old->close();
    openSourceUI(SourceDialog::create(tile));
    old->addModalUI(dialog);
}
