#pragma once

#include <cstdint>
#include <string>

// The client's fixed numbers and places. Hosts, accounts and keys of outside services come from res/data/settings.json.
struct Config {
    int debug = 0;                          // 1 logs, 2 logs more
    int versionCode = 3;
    std::string baseVersion = "1.0";
    std::string version = "1.0.0";
    struct {
        double timeout = 10.0;
        std::string cmdLogin = "action/login";
        std::string cmdCreate = "action/create";
        std::string cmdOper = "action/operation";
        std::string cmdWorld = "action/world";
        std::string cmdCheckName = "action/checkname";
    } server;
    struct {
        double width = 640, height = 960;
    } resSize;
    struct {
        double gameHeartbeat = 0.2;
        double sceneHeartbeat = 0.2;
        double uiHeartbeat = 0.2;
        double objHeartbeat = 0.5;
        double chatRoomSync = 5.0;
    } interval;
    struct {
        std::string root = "ui/", common = "ui/common/", building = "ui/building/", map = "ui/map/";
        std::string soldier = "ui/soldier/", trap = "ui/trap/", skill = "ui/skill/", spSkill = "ui/specialSkill/";
        std::string research = "ui/research/", item = "ui/item/", material = "ui/material/", gem = "ui/gem/";
        std::string equip = "ui/equip/", hero = "ui/hero/", heroHeadpic = "ui/heroHeadpic/", icon = "ui/unionIcon/";
        std::string bossHead = "ui/bossHead/", animation = "ui/animation/", animationPng = "ui/animationPng/";
        std::string quest = "ui/quest/", battleBg = "ui/battleBg/", particle = "ui/particle/", effect = "ui/effect/";
        std::string title = "ui/title/", cityElement = "ui/cityElement/", fortress = "ui/fortress/";
        std::string world = "ui/world/", login = "ui/login/", battle = "ui/battle/", unionGift = "ui/unionGift/";

        std::string itemPicture(std::int64_t sid) const { return item + std::to_string(sid) + ".png"; }
        std::string headPicture(std::int64_t hero) const { return heroHeadpic + std::to_string(hero) + ".png"; }
    } dirUI;
    // settings of the installation
    std::string updateHost;                 // without a slash at its end
    std::string updateHostQZ;
    std::string defaultPassword;            // of the development login
    struct {
        std::string customerService, community, communityKorean;
    } web;                                  // pages outside the game; empty: there is none
    struct {
        std::string url, account, key;      // without them nothing is asked
        double timeout = 10.0;
    } translation;                          // the service that translates chat lines
};
extern Config config;

void loadSettings();                        // fills the installation's settings; absent file: they stay empty
