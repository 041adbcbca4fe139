/*
 * Asks a kingdom's server for one alliance and shows the answer. Until the reply has come `info`
 * is empty, and the buttons that need it do nothing. fill() sets `info` and `members` together, so
 * a test of the first covers both.
 */
#include "ui/union/unionInfo.h"

#include "obj/alliance/alliance.h"
#include "player.h"
#include "ui/common/askWorld.h"
#include "ui/common/rollingText.h"
#include "ui/mail/writeMail.h"
#include "ui/union/manage/changeUnionAnnounce.h"
#include "ui/union/normalMemberList.h"
#include "ui/union/unionInfoProp.h"
#include "ui/union/unionText.h"
#include "vq/common.h"
#include "vq/lang.h"
#include "vq/text.h"

using namespace engine;
using vq::lang::getStrByID;

UI_unionInfo::UI_unionInfo(std::int64_t alliance_, std::int64_t kingdom_) : alliance(alliance_), kingdom(kingdom_)
{
    openPage("unionInfo.json", getStrByID(5407));
    const Alliance& own = *player.getAlliance();
    // Editing takes both: it has to be the player's own alliance, and his rank must have the
    // right.
    widget("Button_edit").setVisible(alliance == own.getUnionID() && own.haveAuthority("changeAnnounce"));
    onTap("Button_edit", [this] {
        // The Ref keeps this page alive as long as the callback exists, so `this` stays valid even
        // if the page is removed first. The new text goes into `info` as well as the label; the
        // next edit then starts from it.
        if (info) addModalUI(make<UI_changeUnionAnnounce>(info->announce, [this, alive = Ref<UI>(this)](const std::string& text) {
            info->announce = text;
            label("Label_announcement").setText(text);
        }));
    });
    onTap("Button_members", [this] {
        if (info) addUI(make<UI_normalMemberList>(members));
    });
    onTap("Button_statistics", [this] {
        if (info) addUI(make<UI_unionInfoProp>(alliance, members, kingdom));
    });
    onTap("Button_mail", [this] {
        if (info) addUI(make<UI_writeMail>(info->chairman));
    });
    askWorld(*this, 8, kingdom, {{"id", alliance}}, [this](const Record& reply) { fill(reply); });
}

void UI_unionInfo::fill(const Record& reply)
{
    constexpr int longestName = 6;
    info = parseUnionInfo(vq::at(vq::at(reply, "league"), 0));
    members = parseMemberList(vq::at(reply, "member"));
    // Only the label is shortened; `info` keeps the full name, which the mail button needs for the
    // address.
    label("Label_leader").setText(vq::common::omitString(info->chairman, longestName));
    label("Label_power").setText(info->power);
    label("Label_number").setText(info->number);
    widget<Image>("Image_icon").setImage(unionIcon(info->icon));
    label("Label_name").setText(getStrByID(1261) + info->name);
    label("Label_gift").setText(vq::format(getStrByID(1826), info->giftLevel));
    label("Label_announcement").setText(info->announce);
    rollText(widget("Panel_notice"), info->notice, {255, 244, 208});
}
