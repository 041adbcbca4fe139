/*
 * Fills the game's tables and texts from data files. Each load takes the same path: readReported()
 * picks a copy and returns its text, readRows() turns that into rows by the columns of the row
 * type, and for tables the Table constructor builds the sid index. A file that is absent is logged
 * and yields empty text, so loading goes on without it. The two server loaders each hand back one
 * table, which the caller has to store.
 */
#include "vq/gameDataLoader.h"

#include "engine/log.h"
#include "engine/services.h"
#include "vq/lang.h"
#include "vq/tables/columns.h"

namespace vq {

// Both members are optional, so that readLanguage can tell an absent cell from a zero id or an
// empty text.
struct TextRow {
    std::optional<std::int64_t> id;
    std::optional<std::string> str;
};
// Has to stand before the first readRows<TextRow>: a specialization must be declared before the
// use that would instantiate the template.
template <> inline constexpr auto columns<TextRow> = std::tuple{column("id", &TextRow::id), column("str", &TextRow::str)};

namespace {

// Where an update brought a copy without columns, the shipped one serves.
std::string readReported(const std::string& path)
{
    const std::vector<std::string> copies = engine::findCopies(path);
    // Tries the copies in the order findCopies gives them. Of two, a first one without columns is
    // logged and passed over, and the second is returned. The last is returned unchecked, even
    // when empty, because nothing is left to fall back on; a single copy is therefore not parsed
    // here.
    for (const std::string& copy : copies) {
        std::string text = engine::readWholeFile(copy).value_or("");
        if (copy == copies.back() || !TabFile(text, path).columns().empty()) return text;
        engine::logLine(path + ": this is no table, so the file is left out");
    }
    engine::logLine(path + ": there is no such file");
    return {};
}

template <class Row> void read(Table<Row>& table, const std::string& file, const std::string& name)
{
    // `file` makes the path, as "Army" gives data/Army.tab, while `name` is what the debug log
    // shows for a missing sid or level. The assignment below replaces the whole table, so pointers
    // into its old rows become invalid.
    const std::string path = "data/" + file + ".tab";
    table = Table<Row>(name, readRows<Row>(readReported(path), path));
}

}  // namespace

namespace gameDataLoader {

std::unordered_map<std::int64_t, std::string> readLanguage(std::string_view fileText, std::string_view file)
{
    std::vector<TextRow> rows = readRows<TextRow>(fileText, file);
    std::unordered_map<std::int64_t, std::string> texts;
    texts.reserve(rows.size());
    // A row lacking id or text is skipped. try_emplace leaves an existing entry alone, so 7 "A"
    // followed by 7 "B" keeps "A".
    for (TextRow& row : rows)
        if (row.id && row.str) texts.try_emplace(*row.id, std::move(*row.str));
    return texts;
}

void loadLanguage()
{
    // The language is asked for at each call, so after a change of language this has to run again.
    const std::string file = lang::fileOf(lang::getCurrentLangID());
    lang::setTexts(readLanguage(readReported(file), file));
}

Table<ServerListRow> loadServerList(std::string_view platform)
{
    Table<ServerListRow> table;
    // The platform "test" gives data/serverInfo/test_ServerList.tab, the file that loadData()
    // reads too.
    read(table, "serverInfo/" + std::string(platform) + "_ServerList", "serverList");
    return table;
}

Table<ServerMapRow> loadServerMap(std::string_view platform)
{
    Table<ServerMapRow> table;
    read(table, "serverInfo/" + std::string(platform) + "_ServerMap", "serverMap");
    return table;
}

GameData loadData()
{
    loadLanguage();
    GameData data;
    // The member fixes the row type and with it the columns looked for; nothing here checks that
    // the file name suits it. A new table needs its own line, or it stays empty, as serverMap does
    // until the result of loadServerMap() is stored there.
    read(data.block, "block", "block");
    read(data.building, "Building", "building");
    read(data.upgrade, "BuildingUpgrade", "upgrade");
    read(data.res, "B_ziyuan", "res");
    read(data.army, "Army", "army");
    read(data.barrack, "B_barracks", "barrack");
    read(data.research, "Research", "research");
    read(data.main, "B_main", "main");
    read(data.skill, "Skill", "skill");
    read(data.hero, "Hero", "hero");
    read(data.heroLv, "HeroLv", "heroLv");
    read(data.trap, "Trap", "trap");
    read(data.wall, "B_wall", "wall");
    read(data.resources, "Resources", "resources");
    read(data.fieldFunc, "FieldFunction", "fieldFunc");
    read(data.item, "Item", "item");
    read(data.hospital, "B_hospital", "hospital");
    read(data.quests, "Quests", "quests");
    read(data.rewards, "QuestRewards", "rewards");
    read(data.resInfo, "ResInfo", "resInfo");
    read(data.equip, "Equipment", "equip");
    read(data.equipMaterial, "EquipmentMaterial", "equipMaterial");
    read(data.equipOdds, "EquipmentOdds", "equipOdds");
    read(data.gem, "Gem", "gem");
    read(data.boss, "BOSS", "boss");
    read(data.newBoss, "NEWBOSS", "newBoss");
    read(data.unionRank, "unionRank", "unionRank");
    read(data.attr, "Attribute", "attr");
    read(data.market, "B_marketplace", "market");
    read(data.armyType, "ArmyType", "armyType");
    read(data.allienceRank, "AllienceRank", "allienceRank");
    read(data.shopID, "ShopID", "shopID");
    read(data.vip, "Vip", "vip");
    read(data.altar, "B_altar", "altar");
    read(data.smallFight, "SmallBattle", "smallFight");
    read(data.bigFight, "LargeBattle", "bigFight");
    read(data.guide, "Guide", "guide");
    read(data.embassy, "B_embassy", "embassy");
    read(data.academy, "B_academy", "academy");
    read(data.prison, "B_prison", "prison");
    read(data.storehouse, "B_storehouse", "storehouse");
    read(data.gymnos, "B_gymnos", "gymnos");
    read(data.forge, "B_forge", "forge");
    read(data.unionGift, "AllienceGift", "unionGift");
    read(data.unionGiftlv, "AllienceGiftLv", "unionGiftlv");
    read(data.hintFrame, "hintFrame", "hintFrame");
    read(data.spSkill, "SpecialSkill", "spSkill");
    read(data.watchtower, "B_watchtower", "watchtower");
    read(data.hallofwar, "B_hallofwar", "hallofwar");
    read(data.villa, "B_villa", "villa");
    read(data.instanceGroup, "InstanceGroup", "instanceGroup");
    read(data.instance, "Instance", "instance");
    read(data.groupShow, "instanceGroupShow", "groupShow");
    read(data.bufShow, "BufShowConfig", "bufShow");
    read(data.uiBufManager, "UIBufManager", "uiBufManager");
    read(data.battleArmy, "battleArmy", "battleArmy");
    read(data.notice, "notice", "notice");
    read(data.mansionTalk, "MansionTalk", "mansionTalk");
    read(data.personalEvent, "PersonalEvent", "personalEvent");
    read(data.eventRank, "EventRank", "eventRank");
    read(data.kingTitle, "KingTitle", "kingTitle");
    read(data.cityElement, "CityElement", "cityElement");
    read(data.playerBattleInfo, "PlayerBattleInfo", "playerBattleInfo");
    read(data.recharge, "Recharge", "recharge");
    read(data.allienceEvent, "AllienceEvent", "allienceEvent");
    read(data.unionActRank, "A_EventRank", "unionActRank");
    read(data.daily, "Daily", "daily");
    // Shares its row type with `daily`, so swapped file names would still compile. The same holds
    // for eventRank with k_eventRank_e and unionActRank with k_eventRank_a.
    read(data.daily_s, "Daily_S", "daily_s");
    read(data.kingEvent, "KingEvent", "kingEvent");
    read(data.k_eventRank_a, "K_EventRank_A", "k_eventRank_a");
    read(data.k_eventRank_e, "K_EventRank_E", "k_eventRank_e");
    read(data.pushConfig, "pushConfig", "pushConfig");
    read(data.serverList, "serverInfo/test_ServerList", "serverList");
    read(data.noviceGift, "Daily_X", "noviceGift");
    read(data.bossActivity, "BossEvent", "bossActivity");
    read(data.languageType, "LanguageType", "languageType");
    read(data.rain, "rain", "rain");
    read(data.dragonFly, "DragonFly", "dragonFly");
    read(data.country, "Country", "country");
    read(data.armyAnim, "ArmyAnim", "armyAnim");
    read(data.HDBoss, "HDBOSS", "HDBoss");
    read(data.people, "People", "people");
    return data;
}

}  // namespace gameDataLoader
}  // namespace vq
