#pragma once

#include "ui/common/countedText.h"

// Writes the alliance's announcement. `onDone` hears the new one.
class UI_changeUnionAnnounce : public UI
{
public:
    UI_changeUnionAnnounce(const std::string& text, std::function<void(const std::string&)> onDone);

private:
    std::optional<CountedText> announcement;
};
