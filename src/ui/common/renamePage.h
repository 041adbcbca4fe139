#pragma once

#include "ui/ui.h"
#include "vq/uiHelper.h"

// A page that asks for a new name, against an item.
class RenamePage : public UI
{
protected:
    struct Texts {
        int title;
        std::string hint, rule;
        int prompt;
    };
    void openRename(const Texts& texts, const std::string& name, int longest);      // in columns: a wide character takes two
    virtual void rename(const std::string& name) = 0;                               // never an empty one
    Ref<vq::uiHelper::EditboxCtrl> input;
};
