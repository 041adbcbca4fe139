#include "player.h"

#include "obj/alliance/alliance.h"
#include "obj/alliance/unionHttpHelper.h"
#include "obj/cdBox.h"
#include "playerData/helper.h"
#include "playerData/quickly.h"
#include "dataMgr/activity/bossActivityMgr.h"
#include "dataMgr/activity/kingdomActivityMgr.h"
#include "dataMgr/activity/soloActivityMgr.h"
#include "dataMgr/activity/unionActivityMgr.h"
#include "dataMgr/battle/fortressMgr.h"
#include "dataMgr/bufManager/bufManager.h"
#include "dataMgr/bufManager/buildBufManager.h"
#include "dataMgr/bufManager/titleBufManager.h"
#include "dataMgr/buildingMgr.h"
#include "dataMgr/chatRoom.h"
#include "dataMgr/checkedPMTbl.h"
#include "dataMgr/consumptionManager.h"
#include "dataMgr/copyManager.h"
#include "dataMgr/dataMgrDemo.h"
#include "dataMgr/depositManager.h"
#include "dataMgr/discountManager.h"
#include "dataMgr/equipBag.h"
#include "dataMgr/friendMgr.h"
#include "dataMgr/functionSwitchMgr.h"
#include "dataMgr/gainManager.h"
#include "dataMgr/goldShopMgr.h"
#include "dataMgr/guide.h"
#include "dataMgr/hdbossMgr.h"
#include "dataMgr/hero.h"
#include "dataMgr/itemBag.h"
#include "dataMgr/itemShopMgr.h"
#include "dataMgr/mailCenter.h"
#include "dataMgr/mansionMgr/mansionMgr.h"
#include "dataMgr/mansionUpgradeGift.h"
#include "dataMgr/marchMgr.h"
#include "dataMgr/noviceGiftMgr.h"
#include "dataMgr/onlineGift.h"
#include "dataMgr/payStatus.h"
#include "dataMgr/postmanAndEnvoyMgr.h"
#include "dataMgr/pushConfigMgr.h"
#include "dataMgr/questManager.h"
#include "dataMgr/researchMgr.h"
#include "dataMgr/resourceMgr.h"
#include "dataMgr/sceneAnimMgr.h"
#include "dataMgr/serverMgr.h"
#include "dataMgr/signinMgr.h"
#include "dataMgr/soldierManager.h"
#include "dataMgr/stateMgr.h"
#include "dataMgr/takeInHeroMgr.h"
#include "dataMgr/trapManager.h"
#include "dataMgr/vipStatus.h"

Player player;

Player::Player() = default;
Player::~Player() = default;

template <class Manager> void Player::load(std::unique_ptr<Manager>& field, const char* /*path*/)
{
    field = std::make_unique<Manager>();
    field->create();
    managers.push_back(field.get());
}

void Player::create()
{
    managers.clear();
    cdBox = std::make_unique<CdBox>();
    load(dataMgrDemo, "dataMgr/dataMgrDemo");
    load(serverMgr, "dataMgr/serverMgr");
    load(stateMgr, "dataMgr/stateMgr");
    load(guide, "dataMgr/guide");
    load(vipStatus, "dataMgr/vipStatus");
    load(resourceMgr, "dataMgr/resourceMgr");
    load(friendMgr, "dataMgr/friendMgr");
    load(chatRoom, "dataMgr/chatRoom");
    load(mailCenter, "dataMgr/mailCenter");
    load(buildingMgr, "dataMgr/buildingMgr");
    load(itemBag, "dataMgr/itemBag");
    load(equipBag, "dataMgr/equipBag");
    load(hero, "dataMgr/hero");
    load(researchMgr, "dataMgr/researchMgr");
    load(takeInHeroMgr, "dataMgr/takeInHeroMgr");
    load(trapManager, "dataMgr/trapManager");
    load(soldierManager, "dataMgr/soldierManager");
    load(questManager, "dataMgr/questManager");
    load(copyManager, "dataMgr/copyManager");
    load(goldShopMgr, "dataMgr/goldShopMgr");
    load(marchMgr, "dataMgr/marchMgr");
    load(bufManager, "dataMgr/bufManager/bufManager");
    load(buildBufManager, "dataMgr/bufManager/buildBufManager");
    load(titleBufManager, "dataMgr/bufManager/titleBufManager");
    load(fortressMgr, "dataMgr/battle/fortressMgr");
    load(soloActivityMgr, "dataMgr/activity/soloActivityMgr");
    load(unionActivityMgr, "dataMgr/activity/unionActivityMgr");
    load(kingdomActivityMgr, "dataMgr/activity/kingdomActivityMgr");
    load(checkedPMTbl, "dataMgr/checkedPMTbl");
    load(mansionUpgradeGift, "dataMgr/mansionUpgradeGift");
    load(onlineGift, "dataMgr/onlineGift");
    load(postmanAndEnvoyMgr, "dataMgr/postmanAndEnvoyMgr");
    load(signinMgr, "dataMgr/signinMgr");
    load(noviceGiftMgr, "dataMgr/noviceGiftMgr");
    load(bossActivityMgr, "dataMgr/activity/bossActivityMgr");
    load(mansionMgr, "dataMgr/mansionMgr/mansionMgr");
    load(pushConfigMgr, "dataMgr/pushConfigMgr");
    load(itemShopMgr, "dataMgr/itemShopMgr");
    load(sceneAnimMgr, "dataMgr/sceneAnimMgr");
    load(depositManager, "dataMgr/depositManager");
    load(consumptionManager, "dataMgr/consumptionManager");
    load(discountManager, "dataMgr/discountManager");
    load(gainManager, "dataMgr/gainManager");
    load(hdbossMgr, "dataMgr/hdbossMgr");
    load(functionSwitchMgr, "dataMgr/functionSwitchMgr");
    load(payStatus, "dataMgr/payStatus");

    helper = std::make_unique<Helper>();
    helper->init();
    unionHttpHelper = std::make_unique<UnionHttpHelper>();
    unionHttpHelper->init();
    quicklyMgr = std::make_unique<Quickly>();
    quicklyMgr->init();
}
