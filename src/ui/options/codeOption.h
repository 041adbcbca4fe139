/*
 * Declares the gift code page with its input box and request.
 */
#pragma once

#include "ui/ui.h"
#include "vq/uiHelper.h"

// Redeems gift codes.
class UI_codeOption : public UI
{
public:
    UI_codeOption();

private:
    void redeem();
    engine::Ref<vq::uiHelper::EditboxCtrl> code;
    vq::OneRequest request;
};
