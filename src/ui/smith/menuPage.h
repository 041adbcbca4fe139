#pragma once

#include "ui/common/cellRows.h"
#include "ui/ui.h"

#include <functional>
#include <optional>
#include <string>

// Base of the smithy's pages that only lead on: each way has a picture and a name.
class MenuPage : public UI
{
protected:
    void openMenu(const std::string& title);
    void addWay(const std::string& picture, int text, std::function<void()> open);
    void addMoreInfo(std::function<void()> open);

private:
    std::optional<CellRows> ways;
};
