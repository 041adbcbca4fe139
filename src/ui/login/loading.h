#pragma once

#include "ui/ui.h"

// Between the login and the city: looks for an update, logs in to the home kingdom, fetches the events.
class UI_loading : public UI
{
public:
    explicit UI_loading(const Record& loginInfo);
    void heartbeat(double dt) override;
    void onRemove() override;
    void enterGame();                               // the player is logged in: on to the city

private:
    enum class Status { checkUpdate, updating, updated, connecting, entering };
    void go(Status next, int textId);
    void act();
    void checkUpdate();
    void update();
    void startLogin();
    void post(const std::string& cmd);
    void onLogin(const Record& reply);
    void fail();                                    // the server sends the player round in circles
    void enterCity();
    void showVersions();

    const Record loginInfo;
    Status status = Status::checkUpdate;
    bool statusChanged = true;
    bool eventsRefused = false;                     // enter once the server's message has been read
    int rounds = 0;                                 // of redirections
    std::int64_t earlierServer = 0;
};
