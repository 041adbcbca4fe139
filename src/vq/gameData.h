#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

// The static rules and texts of the game, read once at start. How files look: gameDataLoader.h; which columns belong to
// which member: tables/columns.h. The rows stand in tables/*Rows.h: whoever reads one includes its header, so that a new
// column compiles only those.

namespace vq {

// Finds rows by `sid`; of rows with the same one the first wins.
class SidIndex
{
public:
    void add(std::int64_t sid, std::size_t position);
    void finish();
    std::size_t find(std::int64_t sid) const;   // none: missing
    static constexpr std::size_t missing = static_cast<std::size_t>(-1);

private:
    std::vector<std::pair<std::int64_t, std::size_t>> entries;
};

void logMissingSid(std::int64_t sid, std::string_view table);
void logMissingLevel(std::int64_t level, std::string_view table);

}  // namespace vq

template <class Row>
class Table
{
public:
    Table() = default;
    Table(std::string name, std::vector<Row> rows);

    const Row* bySid(std::int64_t sid) const        // none: nullptr and a line in the debug log
    {
        const std::size_t position = index.find(sid);
        if (position < rows.size()) return &rows[position];
        vq::logMissingSid(sid, name);
        return nullptr;
    }
    const Row* atLevel(std::int64_t level) const    // row n describes level n
    {
        if (level >= 1 && level <= static_cast<std::int64_t>(rows.size())) return &rows[static_cast<std::size_t>(level - 1)];
        vq::logMissingLevel(level, name);
        return nullptr;
    }
    template <class Predicate>
    const Row* find(Predicate&& matches) const      // the first that matches
    {
        for (const Row& row : rows)
            if (matches(row)) return &row;
        return nullptr;
    }
    const Row& operator[](std::size_t position) const { return rows[position]; }   // from 0
    auto begin() const { return rows.begin(); }
    auto end() const { return rows.end(); }
    std::size_t size() const { return rows.size(); }
    bool empty() const { return rows.empty(); }

private:
    std::string name;
    std::vector<Row> rows;
    vq::SidIndex index;
};

template <class Row>
Table<Row>::Table(std::string name_, std::vector<Row> rows_) : name(std::move(name_)), rows(std::move(rows_))
{
    if constexpr (requires(const Row& row) { row.sid; }) {
        for (std::size_t i = 0; i < rows.size(); ++i) index.add(rows[i].sid, i);
        index.finish();
    }
}

// What `getItemByID` finds: an item may be a gem, a material or an ordinary item. At most one pointer is set.
struct ItemInfo {
    const struct GemRow* gem = nullptr;
    const struct EquipMaterialRow* material = nullptr;
    const struct ItemRow* item = nullptr;
    std::string_view kind = "item";                 // "gem", "material", "item"

    explicit operator bool() const { return gem || material || item; }
    const std::string& name() const;                // of nothing: empty
};

class GameData
{
public:
    GameData();
    ~GameData();
    GameData(GameData&&) noexcept;
    GameData& operator=(GameData&&) noexcept;

    ItemInfo getItemByID(std::int64_t sid) const;   // looks in `gem`, `equipMaterial`, `item`
    const struct UpgradeRow* upgradeStep(std::int64_t buildSid, int level) const;   // from `level` to the next
    const struct ResRow* resLevel(std::int64_t buildSid, int level) const;
    const struct NoticeRow* noticeFor(int result, int channel, int type) const;

    // Codes of the resources. The first six are the order of every cost list.
    static constexpr std::array<std::string_view, 9> resType{"gold", "silver", "food", "wood", "rock",
                                                             "mine", "exp",    "chip", "vip_exp"};

    // city
    Table<struct BlockRow> block;
    Table<struct BuildingRow> building;
    Table<struct UpgradeRow> upgrade;
    Table<struct ResRow> res;
    Table<struct AcademyRow> academy;
    Table<struct AltarRow> altar;
    Table<struct BarrackRow> barrack;
    Table<struct EmbassyRow> embassy;
    Table<struct ForgeRow> forge;
    Table<struct GymnosRow> gymnos;
    Table<struct HallofwarRow> hallofwar;
    Table<struct HospitalRow> hospital;
    Table<struct MainRow> main;
    Table<struct MarketRow> market;
    Table<struct PrisonRow> prison;
    Table<struct StorehouseRow> storehouse;
    Table<struct VillaRow> villa;
    Table<struct WallRow> wall;
    Table<struct WatchtowerRow> watchtower;
    Table<struct RainRow> rain;
    Table<struct DragonFlyRow> dragonFly;
    Table<struct ArmyAnimRow> armyAnim;
    Table<struct PeopleRow> people;
    // armies and battles
    Table<struct ArmyRow> army;
    Table<struct ArmyTypeRow> armyType;
    Table<struct TrapRow> trap;
    Table<struct BattleArmyRow> battleArmy;
    Table<struct ResearchRow> research;
    Table<struct InstanceRow> instance;
    Table<struct InstanceGroupRow> instanceGroup;
    Table<struct BigFightRow> bigFight;
    Table<struct SmallFightRow> smallFight;
    Table<struct BossRow> boss;
    Table<struct NewBossRow> newBoss;
    Table<struct HDBossRow> HDBoss;
    // items
    Table<struct ItemRow> item;
    Table<struct GemRow> gem;
    Table<struct EquipRow> equip;
    Table<struct EquipMaterialRow> equipMaterial;
    Table<struct EquipOddsRow> equipOdds;
    Table<struct ResInfoRow> resInfo;
    Table<struct ResourcesRow> resources;
    Table<struct RewardsRow> rewards;
    Table<struct ShopIDRow> shopID;
    Table<struct RechargeRow> recharge;
    Table<struct UiBufManagerRow> uiBufManager;
    // heroes
    Table<struct AttrRow> attr;
    Table<struct BufShowRow> bufShow;
    Table<struct HeroRow> hero;
    Table<struct HeroLvRow> heroLv;
    Table<struct SkillRow> skill;
    Table<struct SpSkillRow> spSkill;
    Table<struct KingTitleRow> kingTitle;
    Table<struct VipRow> vip;
    // alliances and events
    Table<struct AllienceRankRow> allienceRank;
    Table<struct UnionRankRow> unionRank;
    Table<struct UnionGiftRow> unionGift;
    Table<struct UnionGiftlvRow> unionGiftlv;
    Table<struct AllienceEventRow> allienceEvent;
    Table<struct PersonalEventRow> personalEvent;
    Table<struct KingEventRow> kingEvent;
    Table<struct BossActivityRow> bossActivity;
    Table<struct GoldRankRow> eventRank, k_eventRank_e;
    Table<struct GiftRankRow> unionActRank, k_eventRank_a;
    Table<struct DailyRow> daily, daily_s;
    Table<struct NoviceGiftRow> noviceGift;
    // quests, messages, worlds
    Table<struct QuestsRow> quests;
    Table<struct GuideRow> guide;
    Table<struct HintFrameRow> hintFrame;
    Table<struct NoticeRow> notice;
    Table<struct FieldFuncRow> fieldFunc;
    Table<struct LanguageTypeRow> languageType;
    Table<struct MansionTalkRow> mansionTalk;
    Table<struct PlayerBattleInfoRow> playerBattleInfo;
    Table<struct PushConfigRow> pushConfig;
    Table<struct UnusedRow> cityElement, country, groupShow;
    Table<struct ServerListRow> serverList;
    Table<struct ServerMapRow> serverMap;
};
