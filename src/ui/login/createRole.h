#pragma once

#include "ui/ui.h"
#include "vq/uiHelper.h"

class UI_loading;

// A new player chooses a name and a portrait.
class UI_createRole : public UI
{
public:
    explicit UI_createRole(UI_loading* loading);
    void heartbeat(double dt) override;

private:
    std::string typedName() const;
    void turnSex();
    void check(const std::string& name);
    void showVerdict(bool free);
    void allowConfirm(bool allowed);
    void confirm();

    Ref<UI_loading> loading;
    Ref<vq::uiHelper::EditboxCtrl> nameField;
    int sex = 1;                                    // 1 man, 2 woman
    std::string lastName;                           // sent for checking
    std::string freeName;                           // found free; only this one can be confirmed
};
