#pragma once

#include "vq/tables/allianceRows.h"
#include "vq/tables/armyRows.h"
#include "vq/tables/cityRows.h"
#include "vq/tables/heroRows.h"
#include "vq/tables/itemRows.h"
#include "vq/tables/systemRows.h"

#include <array>
#include <string_view>
#include <utility>

// The static rules and texts of the game, read once at start. How files look: gameDataLoader.h; which columns belong to
// which member: tables/columns.h.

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
    const GemRow* gem = nullptr;
    const EquipMaterialRow* material = nullptr;
    const ItemRow* item = nullptr;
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
    const UpgradeRow* upgradeStep(std::int64_t buildSid, int level) const;   // from `level` to the next
    const ResRow* resLevel(std::int64_t buildSid, int level) const;
    const NoticeRow* noticeFor(int result, int channel, int type) const;

    // Codes of the resources. The first six are the order of every cost list.
    static constexpr std::array<std::string_view, 9> resType{"gold", "silver", "food", "wood", "rock",
                                                             "mine", "exp",    "chip", "vip_exp"};

    // city
    Table<BlockRow> block;
    Table<BuildingRow> building;
    Table<UpgradeRow> upgrade;
    Table<ResRow> res;
    Table<AcademyRow> academy;
    Table<AltarRow> altar;
    Table<BarrackRow> barrack;
    Table<EmbassyRow> embassy;
    Table<ForgeRow> forge;
    Table<GymnosRow> gymnos;
    Table<HallofwarRow> hallofwar;
    Table<HospitalRow> hospital;
    Table<MainRow> main;
    Table<MarketRow> market;
    Table<PrisonRow> prison;
    Table<StorehouseRow> storehouse;
    Table<VillaRow> villa;
    Table<WallRow> wall;
    Table<WatchtowerRow> watchtower;
    Table<RainRow> rain;
    Table<DragonFlyRow> dragonFly;
    Table<ArmyAnimRow> armyAnim;
    Table<PeopleRow> people;
    // armies and battles
    Table<ArmyRow> army;
    Table<ArmyTypeRow> armyType;
    Table<TrapRow> trap;
    Table<BattleArmyRow> battleArmy;
    Table<ResearchRow> research;
    Table<InstanceRow> instance;
    Table<InstanceGroupRow> instanceGroup;
    Table<BigFightRow> bigFight;
    Table<SmallFightRow> smallFight;
    Table<BossRow> boss;
    Table<NewBossRow> newBoss;
    Table<HDBossRow> HDBoss;
    // items
    Table<ItemRow> item;
    Table<GemRow> gem;
    Table<EquipRow> equip;
    Table<EquipMaterialRow> equipMaterial;
    Table<EquipOddsRow> equipOdds;
    Table<ResInfoRow> resInfo;
    Table<ResourcesRow> resources;
    Table<RewardsRow> rewards;
    Table<ShopIDRow> shopID;
    Table<RechargeRow> recharge;
    Table<UiBufManagerRow> uiBufManager;
    // heroes
    Table<AttrRow> attr;
    Table<BufShowRow> bufShow;
    Table<HeroRow> hero;
    Table<HeroLvRow> heroLv;
    Table<SkillRow> skill;
    Table<SpSkillRow> spSkill;
    Table<KingTitleRow> kingTitle;
    Table<VipRow> vip;
    // alliances and events
    Table<AllienceRankRow> allienceRank;
    Table<UnionRankRow> unionRank;
    Table<UnionGiftRow> unionGift;
    Table<UnionGiftlvRow> unionGiftlv;
    Table<AllienceEventRow> allienceEvent;
    Table<PersonalEventRow> personalEvent;
    Table<KingEventRow> kingEvent;
    Table<BossActivityRow> bossActivity;
    Table<GoldRankRow> eventRank, k_eventRank_e;
    Table<GiftRankRow> unionActRank, k_eventRank_a;
    Table<DailyRow> daily, daily_s;
    Table<NoviceGiftRow> noviceGift;
    // quests, messages, worlds
    Table<QuestsRow> quests;
    Table<GuideRow> guide;
    Table<HintFrameRow> hintFrame;
    Table<NoticeRow> notice;
    Table<FieldFuncRow> fieldFunc;
    Table<LanguageTypeRow> languageType;
    Table<MansionTalkRow> mansionTalk;
    Table<PlayerBattleInfoRow> playerBattleInfo;
    Table<PushConfigRow> pushConfig;
    Table<UnusedRow> cityElement, country, groupShow;
    Table<ServerListRow> serverList;
    Table<ServerMapRow> serverMap;
};
