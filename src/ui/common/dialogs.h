#pragma once

#include "ui/ui.h"

#include <cstdint>
#include <functional>
#include <string>

struct ItemRow;

// Small standard dialogs. Their callback runs on the OK or confirm button only, while the dialog is still open.
class OkDialog : public UI
{
protected:
    void confirmOn(std::string_view button, std::function<void()> callback);
};

class UI_successBox : public OkDialog
{
public:
    UI_successBox(const std::string& title, const std::string& text, std::function<void()> callback = {}, bool red = false);
    void setButtonText(const std::string& text);
};

class UI_successBoxWithGirl : public OkDialog
{
public:
    explicit UI_successBoxWithGirl(const std::string& text, std::function<void()> callback = {}, bool white = false);
    void setButtonText(const std::string& text);
};

// Asked before a hostile act that ends the player's peace shield.
class UI_msgBoxRedBack : public OkDialog
{
public:
    UI_msgBoxRedBack(const std::string& title, const std::string& text, const std::string& confirmText,
                     const std::string& cancelText, std::function<void()> callback);
};
void withPeaceWarning(UI& asking, std::function<void()> act);    // acts, after that question if such a shield is up

// A building is missing: shows it at the level that is needed.
class UI_noBuildingNotice : public OkDialog
{
public:
    UI_noBuildingNotice(const std::string& text, std::int64_t buildingSid, int level, const std::string& title = {},
                        std::function<void()> callback = {});
};

// Confirms spending diamonds on `num` of an item.
class UI_goldCostConfirm : public OkDialog
{
public:
    UI_goldCostConfirm(const std::string& desc, int num, const ItemRow& item, std::function<void()> callback);
};
