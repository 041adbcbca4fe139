#pragma once

#include "dataMgr/dataMgr.h"
#include "vq/httpCmd.h"

#include <functional>
#include <optional>
#include <vector>

// What the item shop sells today. The list is loaded when somebody needs it and outlives a logout.
class ItemShopMgr : public DataMgr
{
public:
    struct Offer {
        std::int64_t sid = 0;
        std::optional<std::int64_t> discount;       // percent of the full price that is paid
    };
    using Spinner = vq::ShowLoading;

    const std::vector<Offer>& getItemInfo() const { return offers; }
    std::optional<std::int64_t> getItemDiscount(std::int64_t sid) const;

    // True when the list is there. Otherwise it is asked for, and ITEM_SHOP tells when it has come; to those who ask
    // without a tag DISCOUNT_ACTIVITY does.
    bool dataPrepare(bool tag, const Spinner& spinner = {});
    bool isLoaded() const { return loaded; }
    void resetData() { loaded = false; }            // the list has changed

private:
    void read(const Record& reply);
    std::vector<Offer> offers;
    bool loaded = false;
};

template <> struct vq::ParamOf<MSG::ITEM_SHOP> : vq::Carries<> {};
template <> struct vq::ParamOf<MSG::DISCOUNT_ACTIVITY> : vq::Carries<> {};
