#pragma once

#include "ui/ui.h"

struct OfferTier;
class TierMgr;

// The tiers of the rewards for buying diamonds, or for spending them.
class UI_depositActivity : public UI
{
public:
    UI_depositActivity(TierMgr& mgr, int title);

private:
    void refresh();
    Ref<Node> makeRow(const OfferTier& tier);
    TierMgr& mgr;
    Ref<Node> pattern;
};
