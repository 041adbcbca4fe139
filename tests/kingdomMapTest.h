/*
 * Drives the kingdom map through the running client. enter() sets the answer for the world's
 * tiles, logs in, changes from the city to the map and waits for its first answer. After that a
 * test moves the view or taps a tile, and reads back either the tile menu or the tile requests
 * that reached the server. show() and tapTile() use the map found in the scene, so enter() has to
 * succeed before them.
 */
#pragma once

#include "clientTest.h"
#include "dataMgr/serverMgr.h"
#include "engine/widgets.h"
#include "player.h"
#include "scene/kingdomMap.h"
#include "vq/lang.h"

using namespace engine;

class KingdomMapTest : public ClientTest
{
protected:
    // The player's city stands at (100, 400) of Stormhold; around it only what the test lists.
    void enter(const Record& tiles = Record::object(), const Record& fields = Record::object())
    {
        // Set before the login, so that the map's first request already meets it. A null record
        // becomes an empty object, so a test may pass {} here and still give fields.
        server.replyCommand("action/world", tiles.is_null() ? Record::object() : tiles);
        login(fields);
        tap("Button_scene");
        ASSERT_TRUE(stepUntil([] { return kingdomMap::find() != nullptr; }));
        step(4s);                                       // the clouds part, the first answer comes
    }
    kingdomMap& map() const { return *kingdomMap::find(); }
    Vec middle() const { return {320, 480}; }
    void tapTile(int x, int y)                          // of the kingdom in view
    {
        const auto& centre = map().getCurPosition();
        // x and y count within one kingdom; kx and ky come from the view's centre, so the same
        // numbers mean another tile after show() has changed the kingdom.
        const Vec point = kingdomGrid::pTile2Map(kingdomGrid::coKingdom2Tile({centre.kx, centre.ky, x, y}), player.serverMgr->getWorldSize());
        tap(map().mapScrollView->inner().toWorld(point));
        step(1s);
    }
    void show(int x, int y, const std::string& kingdom = {})
    {
        map().gotoPosition({x, y}, kingdom);
        step(3s);
    }
    // The first text id with each caption: "12004 12011 - 12012 12013"; a grey one in brackets.
    std::string menu() const
    {
        std::string result;
        // A missing slot gives "-", as does a caption that matches no id. Where two ids share one
        // text the lowest wins, and a disabled slot with the text of 12005 gives "(12005)".
        for (int i = 1; i <= 5; ++i) {
            auto* slot = dynamic_cast<Button*>(find("Image_slot" + std::to_string(i)));
            std::string each = "-";
            for (int id = 12002; slot && id <= 12019; ++id)
                if (slot->get<Label>("Label_text").text() == vq::lang::getStrByID(id) && each == "-") each = std::to_string(id);
            result += (i > 1 ? " " : "") + (slot && !slot->enabled() ? "(" + each + ")" : each);
        }
        return result;
    }
    std::vector<std::string> tileRequests() const       // "kingdom2/ type=1&x=..."
    {
        std::vector<std::string> result;
        for (const GameServer::Post& post : server.posts())
            if (post.command == "action/world" && post.fields.at("type") == "1") result.push_back(post.path + " " + post.body);
        return result;
    }
};
