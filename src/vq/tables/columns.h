/*
 * Ties row structs of the game tables to the columns of their files, as compile-time tuples that
 * generic code can walk without knowing the struct. Each entry pairs a column name with a member
 * pointer, so the member's type settles what the cell has to hold. The strings repeat the member
 * names, odd spellings included; correcting only a string would ask for another column. A
 * specialisation has to be seen before columns<Row> is first used for that row, so code that reads
 * a table needs this header. A new field needs both the struct member and an entry here.
 */
#pragma once

#include "vq/tables/allianceRows.h"
#include "vq/tables/armyRows.h"
#include "vq/tables/cityRows.h"
#include "vq/tables/heroRows.h"
#include "vq/tables/itemRows.h"
#include "vq/tables/systemRows.h"
#include "vq/tables/tableReader.h"

// Which column of a file fills which member. `linked` columns hold a language id and are read as its text.

namespace vq {

// --- city
template <> inline constexpr auto columns<BlockRow> = std::tuple{
    column("sid", &BlockRow::sid), column("type", &BlockRow::type), column("left", &BlockRow::left),
    column("right", &BlockRow::right), column("top", &BlockRow::top), column("bottom", &BlockRow::bottom),
    column("img", &BlockRow::img), column("needMainLv", &BlockRow::needMainLv)};
// `type` uses the same 1 and 2 as BlockRow::type, which tells the plots a building fits.
// `animation` stays a plain column because it is a name or "-1", to be tested before the frame
// numbers are used. 10 frames at 120 ms run 1.2 seconds, and 120 becomes 0.12 where
// sequenceAniHelper asks for seconds per frame.
template <> inline constexpr auto columns<BuildingRow> = std::tuple{
    column("sid", &BuildingRow::sid), column("type", &BuildingRow::type), column("showtype", &BuildingRow::showtype),
    linked("name", &BuildingRow::name), linked("desc", &BuildingRow::desc),
    linked("buildDesc", &BuildingRow::buildDesc), linked("moreDesc", &BuildingRow::moreDesc),
    linked("upDesc", &BuildingRow::upDesc), column("maxLv", &BuildingRow::maxLv),
    column("maxCount", &BuildingRow::maxCount), column("count", &BuildingRow::count),
    column("isPerish", &BuildingRow::isPerish), column("animation", &BuildingRow::animation),
    column("animationFn", &BuildingRow::animationFn), column("animationFt", &BuildingRow::animationFt),
    column("animationDelay", &BuildingRow::animationDelay), column("animationPos", &BuildingRow::animationPos)};
// buildSid and level together name a row. To go from level 4 to 5 take row 4: its costs and cd pay
// for the step, while its img and point are already those of level 5. costSids runs beside
// costNums and mustBuildSid beside mustBuildLv, entry by entry. A list without demands is a single
// -1 and not empty, so test for that before looking up an id.
template <> inline constexpr auto columns<UpgradeRow> = std::tuple{
    column("buildSid", &UpgradeRow::buildSid), column("level", &UpgradeRow::level), column("img", &UpgradeRow::img),
    column("cd", &UpgradeRow::cd), column("costs", &UpgradeRow::costs), column("costSids", &UpgradeRow::costSids),
    column("costNums", &UpgradeRow::costNums), column("mustBuildSid", &UpgradeRow::mustBuildSid),
    column("mustBuildLv", &UpgradeRow::mustBuildLv), column("addExp", &UpgradeRow::addExp),
    column("point", &UpgradeRow::point)};
// The key is spelt buildsid here but buildSid in UpgradeRow, in the string and the member alike.
// Output is per hour, so a field with resCount 600 and max 6000 is full after 10 hours.
template <> inline constexpr auto columns<ResRow> = std::tuple{
    column("buildsid", &ResRow::buildsid), column("level", &ResRow::level), column("type", &ResRow::type),
    column("resCount", &ResRow::resCount), column("max", &ResRow::max)};
// Rows begin at level 1, so in file order level 7 sits at index 6; level 0, a building not yet
// finished, has no row.
template <> inline constexpr auto columns<AcademyRow> = std::tuple{
    column("level", &AcademyRow::level), column("speedRate", &AcademyRow::speedRate)};
// The four rates are int members, so the cells can carry whole numbers only.
template <> inline constexpr auto columns<AltarRow> = std::tuple{
    column("level", &AltarRow::level), column("attackRate", &AltarRow::attackRate),
    column("defanceRate", &AltarRow::defanceRate), column("lifeRate", &AltarRow::lifeRate),
    column("speedRate", &AltarRow::speedRate)};
// soldierMax limits one training order here; MainRow has a column of the same name that limits a
// march, so the row type decides which limit is meant.
template <> inline constexpr auto columns<BarrackRow> = std::tuple{
    column("level", &BarrackRow::level), column("soldierMax", &BarrackRow::soldierMax)};
// The two members differ in type, int and 64 bits, and so do their entries; that is why the
// columns stand in a tuple and not in an array.
template <> inline constexpr auto columns<EmbassyRow> = std::tuple{
    column("level", &EmbassyRow::level), column("alliedTroopDEFMax", &EmbassyRow::alliedTroopDEFMax)};
// Has the same columns as AcademyRow but is a type of its own, so a forging row cannot be passed
// where a research row is expected.
template <> inline constexpr auto columns<ForgeRow> = std::tuple{
    column("level", &ForgeRow::level), column("speedRate", &ForgeRow::speedRate)};
template <> inline constexpr auto columns<GymnosRow> = std::tuple{
    column("level", &GymnosRow::level), column("extraExpRate", &GymnosRow::extraExpRate),
    column("deadSpareExpRate", &GymnosRow::deadSpareExpRate)};
template <> inline constexpr auto columns<HallofwarRow> = std::tuple{
    column("level", &HallofwarRow::level), column("capacity", &HallofwarRow::capacity)};
template <> inline constexpr auto columns<HospitalRow> = std::tuple{
    column("level", &HospitalRow::level), column("woundedSoldierMax", &HospitalRow::woundedSoldierMax)};
template <> inline constexpr auto columns<MarketRow> = std::tuple{
    column("level", &MarketRow::level), column("donateMax", &MarketRow::donateMax),
    column("taxRate", &MarketRow::taxRate)};
// earlierseGuillotine counts hours, unlike the cd columns in seconds: a 2 here takes 7200 seconds
// off.
template <> inline constexpr auto columns<PrisonRow> = std::tuple{
    column("level", &PrisonRow::level), column("earlierseGuillotine", &PrisonRow::earlierseGuillotine),
    column("imprisonHero", &PrisonRow::imprisonHero)};
template <> inline constexpr auto columns<StorehouseRow> = std::tuple{
    column("level", &StorehouseRow::level), column("protectResMax", &StorehouseRow::protectResMax)};
// Limits how many traps are held; what each trap is and costs stands in TrapRow.
template <> inline constexpr auto columns<WallRow> = std::tuple{
    column("level", &WallRow::level), column("deadfallMax", &WallRow::deadfallMax)};
// One row serves two levels, so the index used for the neighbouring tables does not fit: level 7
// belongs to row (7 + 1) / 2 = 4, at index 3, which also serves level 8. It is also the one table
// by building level with a text that depends on the language.
template <> inline constexpr auto columns<WatchtowerRow> = std::tuple{
    column("level", &WatchtowerRow::level), linked("func", &WatchtowerRow::func)};
// resCount and max work as in ResRow, but for silver. The hours until full are max / resCount, so
// a resCount of 0 has to be caught before dividing.
template <> inline constexpr auto columns<VillaRow> = std::tuple{
    column("level", &VillaRow::level), column("resCount", &VillaRow::resCount), column("max", &VillaRow::max),
    column("trainSpeedRate", &VillaRow::trainSpeedRate)};
// soldierMax holds for one march and troopMax for the marches, so 5000 and 3 let 15000 soldiers be
// out at once. mapImg is a picture number and not a level; several levels may share one.
template <> inline constexpr auto columns<MainRow> = std::tuple{
    column("level", &MainRow::level), column("soldierMax", &MainRow::soldierMax),
    column("troopMax", &MainRow::troopMax), column("helpMeCount", &MainRow::helpMeCount),
    column("mapImg", &MainRow::mapImg), column("giftSid", &MainRow::giftSid)};
// There is no sid, so a row is known only by its place in the file. The members are double, which
// keeps fractions of a point.
template <> inline constexpr auto columns<RainRow> = std::tuple{
    column("x", &RainRow::x), column("y", &RainRow::y)};
// The speed of a flight is not stored but follows from the way and costTime: from 0, 0 to 300, 400
// is 500 points, and with a costTime of 5 that makes 100 points per unit of time.
template <> inline constexpr auto columns<DragonFlyRow> = std::tuple{
    column("start_x", &DragonFlyRow::start_x), column("start_y", &DragonFlyRow::start_y),
    column("end_x", &DragonFlyRow::end_x), column("end_y", &DragonFlyRow::end_y),
    column("costTime", &DragonFlyRow::costTime), column("cd", &DragonFlyRow::cd)};
// name, action and direction together pick a row, the same three that createArmyAnim takes. Speed
// is given in frames per second, not in ms per frame as in BuildingRow: 12 frames at fps 8 take
// 1.5 seconds, or 0.125 a frame. An interval of 0 means that nothing is thrown, not that shots
// follow without rest.
template <> inline constexpr auto columns<ArmyAnimRow> = std::tuple{
    column("name", &ArmyAnimRow::name), column("action", &ArmyAnimRow::action),
    column("direction", &ArmyAnimRow::direction), column("frame", &ArmyAnimRow::frame),
    column("fps", &ArmyAnimRow::fps), column("interval", &ArmyAnimRow::interval), column("path", &ArmyAnimRow::path)};
// Look at the size of endPos before reading a y from it, since one number alone marks people who
// stand. insidePos is a flat list: counted from 0, walker i has its x at 2i and its y at 2i + 1,
// so walker 2 uses entries 4 and 5.
template <> inline constexpr auto columns<PeopleRow> = std::tuple{
    column("name", &PeopleRow::name), column("num", &PeopleRow::num), column("startPos", &PeopleRow::startPos),
    column("endPos", &PeopleRow::endPos), column("insidePos", &PeopleRow::insidePos),
    column("speed", &PeopleRow::speed)};

// --- army
template <> inline constexpr auto columns<ArmyRow> = std::tuple{
    column("sid", &ArmyRow::sid), linked("name", &ArmyRow::name), column("type", &ArmyRow::type),
    column("level", &ArmyRow::level), column("unlock", &ArmyRow::unlock), column("image", &ArmyRow::image),
    column("icon", &ArmyRow::icon), column("costs", &ArmyRow::costs), column("cd", &ArmyRow::cd),
    column("charge", &ArmyRow::charge), column("addPoint", &ArmyRow::addPoint), column("loaded", &ArmyRow::loaded),
    column("moveSpeed", &ArmyRow::moveSpeed), column("attack", &ArmyRow::attack), column("defense", &ArmyRow::defense),
    column("life", &ArmyRow::life), column("speed", &ArmyRow::speed), column("abnegate", &ArmyRow::abnegate),
    column("abnegated", &ArmyRow::abnegated), column("remedyCDRate", &ArmyRow::remedyCDRate)};
// The sids are the numbers found in ArmyRow::type, with 5 added for traps, so a type number can be
// turned into a name here.
template <> inline constexpr auto columns<ArmyTypeRow> = std::tuple{
    column("sid", &ArmyTypeRow::sid), linked("name", &ArmyTypeRow::name)};
// abnegated is a single number here but a list in ArmyRow, so code that compares the two kinds has
// to treat them apart. abnegate is a list in both.
template <> inline constexpr auto columns<TrapRow> = std::tuple{
    column("sid", &TrapRow::sid), linked("name", &TrapRow::name), column("image", &TrapRow::image),
    column("unlock", &TrapRow::unlock), column("costs", &TrapRow::costs), column("cd", &TrapRow::cd),
    column("level", &TrapRow::level), column("abnegate", &TrapRow::abnegate), column("abnegated", &TrapRow::abnegated),
    column("point", &TrapRow::point), column("attack", &TrapRow::attack), column("defense", &TrapRow::defense),
    column("life", &TrapRow::life), column("speed", &TrapRow::speed)};
// Each of the five animations has a name and an Fn and Ft pair that share its prefix; skip the
// pair when the name is "-1". An attackFn of 8 with an attackFt of 100 makes one attack last 800
// ms. All traps share row 101, so the sid of a single trap is not a key here.
template <> inline constexpr auto columns<BattleArmyRow> = std::tuple{
    column("sid", &BattleArmyRow::sid), column("maxLineNum", &BattleArmyRow::maxLineNum),
    column("numPerLine", &BattleArmyRow::numPerLine), column("spaceX", &BattleArmyRow::spaceX),
    column("spaceY", &BattleArmyRow::spaceY), column("armySpace", &BattleArmyRow::armySpace),
    column("advance", &BattleArmyRow::advance), column("stand", &BattleArmyRow::stand),
    column("attack", &BattleArmyRow::attack), column("die", &BattleArmyRow::die),
    column("cheer", &BattleArmyRow::cheer), column("advanceFn", &BattleArmyRow::advanceFn),
    column("advanceFt", &BattleArmyRow::advanceFt), column("standFn", &BattleArmyRow::standFn),
    column("standFt", &BattleArmyRow::standFt), column("attackFn", &BattleArmyRow::attackFn),
    column("attackFt", &BattleArmyRow::attackFt), column("dieFn", &BattleArmyRow::dieFn),
    column("dieFt", &BattleArmyRow::dieFt), column("cheerFn", &BattleArmyRow::cheerFn),
    column("cheerFt", &BattleArmyRow::cheerFt)};
// The sid packs two numbers: 1203 is research 12 at level 3, and sid / 100 and sid % 100 give them
// back as long as levels stay below 100. type1 goes with value1 and type2 with value2; where a
// type is -1 its value means nothing.
template <> inline constexpr auto columns<ResearchRow> = std::tuple{
    column("sid", &ResearchRow::sid), column("type", &ResearchRow::type), column("level", &ResearchRow::level),
    linked("name", &ResearchRow::name), linked("desc", &ResearchRow::desc), column("buildLv", &ResearchRow::buildLv),
    column("mustSid", &ResearchRow::mustSid), column("costs", &ResearchRow::costs), column("cd", &ResearchRow::cd),
    column("addExp", &ResearchRow::addExp), column("point", &ResearchRow::point),
    column("update", &ResearchRow::update), column("type1", &ResearchRow::type1), column("type2", &ResearchRow::type2),
    column("value1", &ResearchRow::value1), column("value2", &ResearchRow::value2)};
// Stage 7 of group 3 has sid 307, so sid / 100 leads to its InstanceGroupRow. branchNums and
// branchSids run side by side: entry i of one counts the troops named by entry i of the other, and
// both must stay equally long.
template <> inline constexpr auto columns<InstanceRow> = std::tuple{
    column("sid", &InstanceRow::sid), linked("name", &InstanceRow::name),
    column("branchNums", &InstanceRow::branchNums), column("branchSids", &InstanceRow::branchSids)};
// preSid chains the groups backwards; following it ends at -1, which is no sid to look up. The
// stages of group 3 have sids between 300 and 399.
template <> inline constexpr auto columns<InstanceGroupRow> = std::tuple{
    column("sid", &InstanceGroupRow::sid), linked("name", &InstanceGroupRow::name),
    column("preSid", &InstanceGroupRow::preSid), column("giftStar", &InstanceGroupRow::giftStar)};
// power is a sum over the members: with num 4 and power 100000 they need 25000 each on average.
// SmallFightRow has a column of that name for the power of one player.
template <> inline constexpr auto columns<BigFightRow> = std::tuple{
    column("sid", &BigFightRow::sid), linked("name", &BigFightRow::name), column("num", &BigFightRow::num),
    column("power", &BigFightRow::power), column("time", &BigFightRow::time), column("reward", &BigFightRow::reward)};
// grade holds three thresholds in the order normal, hard, elite, and each grade has its rewards in
// a column of its own. With a grade of 100|200|300 a power of 250 reaches hard but not elite, so
// the list `hard` applies.
template <> inline constexpr auto columns<SmallFightRow> = std::tuple{
    column("sid", &SmallFightRow::sid), linked("name", &SmallFightRow::name), column("num", &SmallFightRow::num),
    column("power", &SmallFightRow::power), column("time", &SmallFightRow::time),
    column("grade", &SmallFightRow::grade), column("normal", &SmallFightRow::normal),
    column("hard", &SmallFightRow::hard), column("elite", &SmallFightRow::elite)};
// leagueGift is not yet a sid: 5 stands for sid 1005 of `unionGift`. maxLife is the full life; the
// life a boss has left is no column of the table.
template <> inline constexpr auto columns<BossRow> = std::tuple{
    column("sid", &BossRow::sid), linked("name", &BossRow::name), linked("desc", &BossRow::desc),
    column("power", &BossRow::power), column("maxLife", &BossRow::maxLife), column("animation", &BossRow::animation),
    column("headPic", &BossRow::headPic), column("killProp", &BossRow::killProp),
    column("leagueGift", &BossRow::leagueGift)};
// Differs from BossRow in its drops, a list of propSids in place of the one killProp, and in
// bodyForce, the price of an attack in energy. The two row types are unrelated, so code for one
// does not accept the other.
template <> inline constexpr auto columns<NewBossRow> = std::tuple{
    column("sid", &NewBossRow::sid), linked("name", &NewBossRow::name), linked("shortName", &NewBossRow::shortName),
    linked("desc", &NewBossRow::desc), column("power", &NewBossRow::power), column("maxLife", &NewBossRow::maxLife),
    column("animation", &NewBossRow::animation), column("headPic", &NewBossRow::headPic),
    column("propSids", &NewBossRow::propSids), column("leagueGift", &NewBossRow::leagueGift),
    column("bodyForce", &NewBossRow::bodyForce)};
// Has no linked entry, since the name does not come from the tables; a caller that shows such a
// boss has to get its name from what the server sends.
template <> inline constexpr auto columns<HDBossRow> = std::tuple{
    column("sid", &HDBossRow::sid), column("level", &HDBossRow::level), column("power", &HDBossRow::power),
    column("maxLife", &HDBossRow::maxLife), column("animation", &HDBossRow::animation),
    column("headPic", &HDBossRow::headPic), column("style", &HDBossRow::style),
    column("leagueGift", &HDBossRow::leagueGift)};

// --- item
template <> inline constexpr auto columns<ItemRow> = std::tuple{
    column("sid", &ItemRow::sid), linked("name", &ItemRow::name), linked("desc", &ItemRow::desc),
    column("type", &ItemRow::type), column("itemType", &ItemRow::itemType), column("funStyle", &ItemRow::funStyle),
    column("isUsed", &ItemRow::isUsed), column("sale", &ItemRow::sale), column("societySale", &ItemRow::societySale),
    column("parmeter1", &ItemRow::parmeter1), column("parmeter2", &ItemRow::parmeter2),
    column("parmeter4", &ItemRow::parmeter4)};
// Only the name depends on the language; key and value are taken as the file has them.
template <> inline constexpr auto columns<GemRow> = std::tuple{
    column("sid", &GemRow::sid), linked("name", &GemRow::name), column("type", &GemRow::type),
    column("level", &GemRow::level), column("key", &GemRow::key), column("value", &GemRow::value)};
// The numbered types stand before the numbered values, so a further pair needs an entry in both
// runs. `type` without a number is a column apart from type1 to type4.
template <> inline constexpr auto columns<EquipRow> = std::tuple{
    column("sid", &EquipRow::sid), linked("name", &EquipRow::name), linked("desc", &EquipRow::desc),
    column("type", &EquipRow::type), column("subType", &EquipRow::subType), column("mustLv", &EquipRow::mustLv),
    column("cost", &EquipRow::cost), column("cd", &EquipRow::cd), column("matrial", &EquipRow::matrial),
    column("type1", &EquipRow::type1), column("type2", &EquipRow::type2), column("type3", &EquipRow::type3),
    column("type4", &EquipRow::type4), column("value1", &EquipRow::value1), column("value2", &EquipRow::value2),
    column("value3", &EquipRow::value3), column("value4", &EquipRow::value4), column("exp", &EquipRow::exp),
    column("showTime", &EquipRow::showTime), column("overTime", &EquipRow::overTime)};
template <> inline constexpr auto columns<EquipMaterialRow> = std::tuple{
    column("sid", &EquipMaterialRow::sid), column("type", &EquipMaterialRow::type),
    column("level", &EquipMaterialRow::level), linked("name", &EquipMaterialRow::name),
    linked("desc", &EquipMaterialRow::desc)};
template <> inline constexpr auto columns<EquipOddsRow> = std::tuple{
    column("level", &EquipOddsRow::level), column("weight", &EquipOddsRow::weight)};
// `build` is linked like the name, so it gives a text to show and not the sid of a building to
// look up.
template <> inline constexpr auto columns<ResInfoRow> = std::tuple{
    column("sid", &ResInfoRow::sid), column("code", &ResInfoRow::code), linked("name", &ResInfoRow::name),
    linked("build", &ResInfoRow::build), column("image", &ResInfoRow::image),
    column("imageBig", &ResInfoRow::imageBig)};
// Not to be confused with its neighbours: ResRow gives the output of a field by level, ResInfoRow
// the codes and pictures, and this one growth and pickupRate.
template <> inline constexpr auto columns<ResourcesRow> = std::tuple{
    column("sid", &ResourcesRow::sid), linked("name", &ResourcesRow::name), linked("desc", &ResourcesRow::desc),
    column("growth", &ResourcesRow::growth), column("pickupRate", &ResourcesRow::pickupRate)};
// No entry is linked, so a row by itself gives no name to show for a reward.
template <> inline constexpr auto columns<RewardsRow> = std::tuple{
    column("sid", &RewardsRow::sid), column("item", &RewardsRow::item), column("num", &RewardsRow::num),
    column("resource", &RewardsRow::resource)};
// Has no sid of its own; a row can be told only by its place or by one of the three ids it holds.
template <> inline constexpr auto columns<ShopIDRow> = std::tuple{
    column("normalSid", &ShopIDRow::normalSid), column("societyNormalSid", &ShopIDRow::societyNormalSid),
    column("societySpecialSid", &ShopIDRow::societySpecialSid)};
// productID stays a plain column, because an identifier must not change with the language as name
// and desc do.
template <> inline constexpr auto columns<RechargeRow> = std::tuple{
    column("sid", &RechargeRow::sid), linked("name", &RechargeRow::name), linked("desc", &RechargeRow::desc),
    column("productID", &RechargeRow::productID), column("money", &RechargeRow::money),
    column("rechargeType", &RechargeRow::rechargeType)};
// sid and id are separate columns and may differ, so a lookup has to say which of them it means.
template <> inline constexpr auto columns<UiBufManagerRow> = std::tuple{
    column("sid", &UiBufManagerRow::sid), column("id", &UiBufManagerRow::id), linked("name", &UiBufManagerRow::name),
    linked("desc", &UiBufManagerRow::desc), linked("hint", &UiBufManagerRow::hint),
    column("position", &UiBufManagerRow::position), column("attrID", &UiBufManagerRow::attrID),
    column("cdType", &UiBufManagerRow::cdType), column("salePos", &UiBufManagerRow::salePos)};

// --- hero
template <> inline constexpr auto columns<AttrRow> = std::tuple{
    column("sid", &AttrRow::sid), linked("name", &AttrRow::name), linked("desc", &AttrRow::desc)};
// Without a sid a row is known by its place, as the name changes with the language and makes a
// poor key.
template <> inline constexpr auto columns<BufShowRow> = std::tuple{
    linked("name", &BufShowRow::name), column("attrs", &BufShowRow::attrs)};
// Only name and desc pass through the language lookup; the other columns are the same for every
// player.
template <> inline constexpr auto columns<HeroRow> = std::tuple{
    column("sid", &HeroRow::sid), column("sex", &HeroRow::sex), linked("name", &HeroRow::name),
    linked("desc", &HeroRow::desc), column("land", &HeroRow::land), column("soleFlag", &HeroRow::soleFlag),
    column("highPrice", &HeroRow::highPrice), column("lowPrice", &HeroRow::lowPrice), column("flair", &HeroRow::flair),
    column("flairLv", &HeroRow::flairLv)};
// There is no sid; level is the column that tells the rows apart.
template <> inline constexpr auto columns<HeroLvRow> = std::tuple{
    column("level", &HeroLvRow::level), column("exp", &HeroLvRow::exp), column("point", &HeroLvRow::point),
    column("dit", &HeroLvRow::dit)};
// The longer text is called `note` here and not desc as in SpSkillRow. type1 goes with value1 and
// type2 with value2, so keep the numbers in step when adding one.
template <> inline constexpr auto columns<SkillRow> = std::tuple{
    column("sid", &SkillRow::sid), linked("name", &SkillRow::name), linked("note", &SkillRow::note),
    column("maxLv", &SkillRow::maxLv), column("type1", &SkillRow::type1), column("type2", &SkillRow::type2),
    column("value1", &SkillRow::value1), column("value2", &SkillRow::value2), column("lastSid", &SkillRow::lastSid),
    column("lastLv", &SkillRow::lastLv)};
// Unlike in SkillRow, name and desc are plain columns, so the members receive the cells as they
// are written. Making them linked would treat those cells as language ids.
template <> inline constexpr auto columns<SpSkillRow> = std::tuple{
    column("sid", &SpSkillRow::sid), column("name", &SpSkillRow::name), column("desc", &SpSkillRow::desc),
    column("img", &SpSkillRow::img), column("type1", &SpSkillRow::type1), column("type2", &SpSkillRow::type2),
    column("type3", &SpSkillRow::type3), column("value1", &SpSkillRow::value1), column("value2", &SpSkillRow::value2),
    column("value3", &SpSkillRow::value3)};
template <> inline constexpr auto columns<KingTitleRow> = std::tuple{
    column("sid", &KingTitleRow::sid), linked("name", &KingTitleRow::name), column("attrs", &KingTitleRow::attrs),
    column("value", &KingTitleRow::value)};
// award7 is the one award of the nineteen that is linked: its cell is a language id and the member
// gets a text. The lines are easily mixed up, and where two members have the same type the
// compiler accepts a string paired with the wrong one, so compare the number on both sides after a
// change.
template <> inline constexpr auto columns<VipRow> = std::tuple{
    column("level", &VipRow::level), column("points", &VipRow::points), column("award1", &VipRow::award1),
    column("award2", &VipRow::award2), column("award3", &VipRow::award3), column("award4", &VipRow::award4),
    column("award5", &VipRow::award5), column("award6", &VipRow::award6), linked("award7", &VipRow::award7),
    column("award8", &VipRow::award8), column("award9", &VipRow::award9), column("award10", &VipRow::award10),
    column("award11", &VipRow::award11), column("award12", &VipRow::award12), column("award13", &VipRow::award13),
    column("award14", &VipRow::award14), column("award15", &VipRow::award15), column("award16", &VipRow::award16),
    column("award17", &VipRow::award17), column("award18", &VipRow::award18), column("award19", &VipRow::award19)};

// --- alliance
template <> inline constexpr auto columns<AllienceRankRow> = std::tuple{
    column("sid", &AllienceRankRow::sid), column("loadList", &AllienceRankRow::loadList),
    column("language", &AllienceRankRow::language), column("invite", &AllienceRankRow::invite),
    column("apply", &AllienceRankRow::apply), column("promote", &AllienceRankRow::promote),
    column("relegate", &AllienceRankRow::relegate), column("kick", &AllienceRankRow::kick),
    column("transfer", &AllienceRankRow::transfer), column("shopBuy", &AllienceRankRow::shopBuy),
    column("changeInvite", &AllienceRankRow::changeInvite), column("changeName", &AllienceRankRow::changeName),
    column("dissovle", &AllienceRankRow::dissovle), column("changeDesc", &AllienceRankRow::changeDesc),
    column("mask", &AllienceRankRow::mask), column("changeIcon", &AllienceRankRow::changeIcon),
    column("changeColor", &AllienceRankRow::changeColor), column("receiveGift", &AllienceRankRow::receiveGift),
    column("exit", &AllienceRankRow::exit), column("changeAnnounce", &AllienceRankRow::changeAnnounce)};
// Holds how a rank looks, its name and picture; what a rank may do stands in AllienceRankRow.
template <> inline constexpr auto columns<UnionRankRow> = std::tuple{
    column("sid", &UnionRankRow::sid), linked("name", &UnionRankRow::name), column("image", &UnionRankRow::image)};
// The sid is the full number of the row, so the leagueGift of a boss cannot be used as a key here
// before 1000 is added.
template <> inline constexpr auto columns<UnionGiftRow> = std::tuple{
    column("sid", &UnionGiftRow::sid), linked("name", &UnionGiftRow::name), column("type", &UnionGiftRow::type),
    column("exp", &UnionGiftRow::exp)};
// With exp as its only column a row does not say which level it is for; only its place in the file
// can tell, so the order of the rows matters.
template <> inline constexpr auto columns<UnionGiftlvRow> = std::tuple{
    column("exp", &UnionGiftlvRow::exp)};
// type1 owns param1 and point1, and type2 owns param2 and point2. The lists run side by side: with
// param1 3|4 and point1 10|20 the parameter 4 scores 20. A type of -1 leaves its two lists without
// use. The three rewards are single gift ids here.
template <> inline constexpr auto columns<AllienceEventRow> = std::tuple{
    column("sid", &AllienceEventRow::sid), column("points", &AllienceEventRow::points),
    column("reward1", &AllienceEventRow::reward1), column("reward2", &AllienceEventRow::reward2),
    column("reward3", &AllienceEventRow::reward3), column("leaderReward", &AllienceEventRow::leaderReward),
    column("type1", &AllienceEventRow::type1), column("type2", &AllienceEventRow::type2),
    column("param1", &AllienceEventRow::param1), column("param2", &AllienceEventRow::param2),
    column("point1", &AllienceEventRow::point1), column("point2", &AllienceEventRow::point2)};
// Shares most column names with AllienceEventRow, but the rewards are lists of item and count:
// 2001|5 is five of item 2001. leaderReward also leads to a different table of ranks, so the two
// row types cannot stand in for each other.
template <> inline constexpr auto columns<PersonalEventRow> = std::tuple{
    column("sid", &PersonalEventRow::sid), column("points", &PersonalEventRow::points),
    column("reward1", &PersonalEventRow::reward1), column("reward2", &PersonalEventRow::reward2),
    column("reward3", &PersonalEventRow::reward3), column("leaderReward", &PersonalEventRow::leaderReward),
    column("type1", &PersonalEventRow::type1), column("type2", &PersonalEventRow::type2),
    column("param1", &PersonalEventRow::param1), column("param2", &PersonalEventRow::param2),
    column("point1", &PersonalEventRow::point1), column("point2", &PersonalEventRow::point2)};
// One row describes two contests, the solo columns for players and the union columns for
// alliances. The number at the end of target, type and score ties them together: with target2 at
// -1, type2 and score2 count for nothing. The solo rewards are lists while the union rewards are
// single numbers, so they need different handling.
template <> inline constexpr auto columns<KingEventRow> = std::tuple{
    column("sid", &KingEventRow::sid), column("target1", &KingEventRow::target1),
    column("target2", &KingEventRow::target2), column("target3", &KingEventRow::target3),
    column("type1", &KingEventRow::type1), column("type2", &KingEventRow::type2), column("type3", &KingEventRow::type3),
    column("score1", &KingEventRow::score1), column("score2", &KingEventRow::score2),
    column("score3", &KingEventRow::score3), column("soloTarget", &KingEventRow::soloTarget),
    column("soloReward1", &KingEventRow::soloReward1), column("soloReward2", &KingEventRow::soloReward2),
    column("soloReward3", &KingEventRow::soloReward3), column("soloRank", &KingEventRow::soloRank),
    column("unionTarget", &KingEventRow::unionTarget), column("unionReward1", &KingEventRow::unionReward1),
    column("unionReward2", &KingEventRow::unionReward2), column("unionReward3", &KingEventRow::unionReward3),
    column("unionRank", &KingEventRow::unionRank)};
// startTime and endTime are lists and not single time stamps. Comparing two such vectors with <
// goes number by number from the front, so 2|5 comes before 2|10.
template <> inline constexpr auto columns<BossActivityRow> = std::tuple{
    column("sid", &BossActivityRow::sid), linked("title", &BossActivityRow::title),
    linked("desc", &BossActivityRow::desc), column("equip", &BossActivityRow::equip),
    column("startTime", &BossActivityRow::startTime), column("endTime", &BossActivityRow::endTime)};
// Prizes for players combine gold and a list of items, where GiftRankRow gives alliances a single
// gift id.
template <> inline constexpr auto columns<GoldRankRow> = std::tuple{
    column("sid", &GoldRankRow::sid), column("gold", &GoldRankRow::gold), column("item", &GoldRankRow::item)};
template <> inline constexpr auto columns<GiftRankRow> = std::tuple{
    column("sid", &GiftRankRow::sid), column("award", &GiftRankRow::award)};
// The sid says nothing about the day, which is the place of the row, so moving a row moves its
// day. A single entry is still wrapped in a tuple and can be walked like the longer ones.
template <> inline constexpr auto columns<DailyRow> = std::tuple{
    column("sid", &DailyRow::sid)};
template <> inline constexpr auto columns<NoviceGiftRow> = std::tuple{
    column("sid", &NoviceGiftRow::sid), column("gold", &NoviceGiftRow::gold)};

// --- system
template <> inline constexpr auto columns<QuestsRow> = std::tuple{
    column("sid", &QuestsRow::sid), column("type", &QuestsRow::type), linked("name", &QuestsRow::name),
    linked("text", &QuestsRow::text), column("image", &QuestsRow::image), column("showtype", &QuestsRow::showtype),
    column("parameter1", &QuestsRow::parameter1), column("reward", &QuestsRow::reward)};
// desc is a plain column here, so unlike the linked texts it arrives as the cell has it. Rows
// carry a step in place of a sid, and setpFinish is a separate column from it.
template <> inline constexpr auto columns<GuideRow> = std::tuple{
    column("step", &GuideRow::step), column("type", &GuideRow::type), column("setpFinish", &GuideRow::setpFinish),
    column("id", &GuideRow::id), column("bShowName", &GuideRow::bShowName),
    column("dialoguePos", &GuideRow::dialoguePos), column("dialogueState", &GuideRow::dialogueState),
    column("bAutoContinue", &GuideRow::bAutoContinue), column("pointDir", &GuideRow::pointDir),
    column("bType", &GuideRow::bType), column("bSid", &GuideRow::bSid), column("desc", &GuideRow::desc),
    column("guiderImg", &GuideRow::guiderImg)};
template <> inline constexpr auto columns<HintFrameRow> = std::tuple{
    column("sid", &HintFrameRow::sid), linked("title", &HintFrameRow::title), linked("text", &HintFrameRow::text),
    column("image", &HintFrameRow::image)};
// One row gives up to three texts, for server, client and title, each looked up on its own;
// result, channel, type and show do not depend on the language.
template <> inline constexpr auto columns<NoticeRow> = std::tuple{
    column("result", &NoticeRow::result), column("channel", &NoticeRow::channel), column("type", &NoticeRow::type),
    column("show", &NoticeRow::show), linked("server", &NoticeRow::server), linked("client", &NoticeRow::client),
    linked("title", &NoticeRow::title)};
// name is the label to show and changes with the language, so code that picks an action has to go
// by `function` or sid.
template <> inline constexpr auto columns<FieldFuncRow> = std::tuple{
    column("sid", &FieldFuncRow::sid), linked("name", &FieldFuncRow::name),
    column("function", &FieldFuncRow::function)};
// Even the name of a language is looked up as a text, while the abbreviation stays the same in all
// languages and can serve as a code.
template <> inline constexpr auto columns<LanguageTypeRow> = std::tuple{
    column("sid", &LanguageTypeRow::sid), linked("name", &LanguageTypeRow::name),
    column("icon", &LanguageTypeRow::icon), column("abbreviation", &LanguageTypeRow::abbreviation)};
// The key column is called id here and not sid.
template <> inline constexpr auto columns<MansionTalkRow> = std::tuple{
    column("id", &MansionTalkRow::id), linked("str", &MansionTalkRow::str)};
// Rows are told apart by type, as there is no sid.
template <> inline constexpr auto columns<PlayerBattleInfoRow> = std::tuple{
    column("type", &PlayerBattleInfoRow::type), linked("info", &PlayerBattleInfoRow::info)};
template <> inline constexpr auto columns<PushConfigRow> = std::tuple{
    column("sid", &PushConfigRow::sid), linked("name", &PushConfigRow::name), linked("desc", &PushConfigRow::desc)};
// Reads the sid and nothing more; any further columns of such a file have no member to go to.
template <> inline constexpr auto columns<UnusedRow> = std::tuple{
    column("sid", &UnusedRow::sid)};
// name and fortressName are plain columns, so a server is called the same in every language.
template <> inline constexpr auto columns<ServerListRow> = std::tuple{
    column("sid", &ServerListRow::sid), column("name", &ServerListRow::name), column("url", &ServerListRow::url),
    column("status", &ServerListRow::status), column("country", &ServerListRow::country),
    column("fortressName", &ServerListRow::fortressName), column("img", &ServerListRow::img),
    column("type", &ServerListRow::type)};
// Gives a place for a sid and nothing else; name, url and status are columns of ServerListRow.
template <> inline constexpr auto columns<ServerMapRow> = std::tuple{
    column("sid", &ServerMapRow::sid), column("x", &ServerMapRow::x), column("y", &ServerMapRow::y)};

}  // namespace vq
