/*
 * Gives alliance screen tests a logged-in member of a ready-made alliance. join() prepares the
 * server's answers and logs in, open() shows a screen, and the other helpers read its rows,
 * buttons and last order. Both join() and open() clear the server's record at the end, so a test
 * sees only what it causes itself.
 */
#pragma once

#include "clientTest.h"
#include "engine/scrolling.h"
#include "engine/widgets.h"
#include "obj/alliance/alliance.h"
#include "player.h"
#include "scene/scene.h"
#include "vq/lang.h"

// The player, 10001, is a member of the Iron Oaks. His city stands at 100, 400 of kingdom 1.
class AllianceScreens : public ClientTest
{
protected:
    void join(Record more = Record::object(), int rank = 2)
    {
        const auto member = [](int id, int of, const char* name, int x, int y) {
            // The second number is the member's rank; join() lets a test choose it for the player.
            return Record{id, of, name, x, y, "1002", "", 0, 98000, 1, 1};
        };
        // Must be in place before login(), which sets off the loading of the alliance. giftExp is
        // read here, so a test sets it before calling join().
        server.reply(16, 50, {{"result", 0}, {"league", {{700, 20001, 4, "Iron Oaks", "Rowena", 3, "", giftExp, 900, 8, 0, 12600, 3}}},
                              {"member", {member(20001, 5, "Rowena", 96, 408), member(20002, 4, "Bran", 104, 392), member(20003, 4, "Cedric", 140, 400),
                                          member(20005, 2, "Garrick", 141, 400), member(10001, rank, "Aldric", 100, 400)}},
                              {"leagueNum", {1, 2, 0, 4, 2, 0}}});
        // Orders on these channels simply succeed unless a test replaces the reply.
        for (const auto& [channel, type] : {std::pair(16, 32), {16, 39}, {16, 60}, {13, 1}, {13, 5}, {6, 5}, {6, 6}}) server.reply(channel, type, {{"result", 0}});
        more["league"] = 700;
        login(more);
        settle();
        server.forget();
    }
    template <class Screen, class... Args> void open(Args&&... args)
    {
        game.curScene->addUI(engine::make<Screen>(std::forward<Args>(args)...));
        // The screen's own requests are answered first and then forgotten, so they cannot be
        // mistaken for the test's orders.
        settle();
        step(400ms);
        server.forget();
    }
    engine::ListView& rows(const std::string& name) const { return dynamic_cast<engine::ListView&>(*find(name)); }
    std::string textIn(engine::Node* row, std::string_view name) const { return row->find<engine::Label>(name)->text(); }
    bool enabled(const std::string& button) const { return dynamic_cast<engine::Button&>(*find(button)).enabled(); }
    Record sent()                                   // the last order, which has been answered since
    {
        settle();
        step(200ms);
        return server.lastOperation();
    }
    std::string hint() const { return shows("Label_7_0") ? text("Label_7_0") : std::string(); }
    int giftExp = 0;
};
