#pragma once

#include "scene/kingdom/mapObject.h"
#include "ui/ui.h"

// The heroes whom another lord holds captive.
class UI_capturedHero : public UI
{
public:
    explicit UI_capturedHero(const TileInfo& city);

protected:
    UI_capturedHero(const std::string& title, const std::string& heading);
    void ask(std::int64_t lordID, std::function<void()> hideLoading = {});

private:
    void show(const Record& heroes);
    Ref<Node> pattern;                              // of a row
};

// The same from a lord's profile.
class UI_Prison_Info : public UI_capturedHero
{
public:
    explicit UI_Prison_Info(std::int64_t playerID);
};
