#pragma once

#include "ui/ui.h"

#include <cstdint>
#include <functional>

struct ItemRow;

// Asks before an act that costs an item, and offers to buy what is missing of it.
class UI_buyAndUseItem : public UI
{
public:
    // With a callback the answer is the caller's business: it gets the price in diamonds, 0 when the player owns the
    // items, and `param`. Without one the dialog uses the item itself, `httpParam` says what for, and `httpCallback`
    // hears when it has worked.
    using Callback = std::function<void(std::int64_t price, const Record& param)>;
    explicit UI_buyAndUseItem(std::int64_t itemSid, std::int64_t num = 1, Callback callback = {}, Record param = {},
                              Record httpParam = Record::object(), std::function<void()> httpCallback = {});

private:
    void confirm();
    void use() const;
    const ItemRow* item;
    std::int64_t missing;
    Callback callback;
    Record param, httpParam;
    std::function<void()> httpCallback;
};
