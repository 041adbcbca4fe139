/*
 * Turns the differing level tables of the buildings into one common shape: a list of columns, and
 * for each level a list of values in the same order. gainsOf() picks the table by showtype and
 * names the members to read, and read() copies them row by row. Callers then find a level with
 * at() and print a value with text(), using the form of the column at the same index.
 */
#include "ui/informationBuilding/buildingGains.h"

#include "game.h"
#include "scene/city/showtype.h"
#include "vq/tables/cityRows.h"

namespace {

using Form = BuildingGains::Form;
using enum BuildingGains::Form;

// Ties a caption and an icon to a member of the row. The member's type is a parameter of its own,
// so one call can mix columns of different number types.
template <class Row, class Number>
struct Value {
    int caption;
    const char* icon;
    Number Row::*column;
    Form form = NUMBER;
};

// The pack is expanded once for the columns and once per row for the values, both in the order of
// the arguments, so values[i] belongs to columns[i].
template <class Row, class... Numbers>
BuildingGains read(const Table<Row>& table, const Value<Row, Numbers>&... values)
{
    BuildingGains gains{{{values.caption, values.icon, values.form}...}, {}};
    for (const Row& row : table) gains.levels.push_back({row.level, {row.*values.column...}});
    return gains;
}

BuildingGains resourceField(std::int64_t kind)
{
    BuildingGains gains{{{2034, "res_storage.png"}, {2039, "res_storage.png"}}, {}};
    // The table is shared by several kinds of buildings, so rows are filtered by the kind's id.
    for (const ResRow& row : game.data.res)
        if (row.buildsid == kind) gains.levels.push_back({row.level, {row.resCount, row.max}});
    return gains;
}

}  // namespace

const BuildingGains::Level* BuildingGains::at(int level) const
{
    // Searches by the level's number, not by position, so a table may start anywhere or have gaps.
    // The pointer leads into `levels` and is valid only while that vector lives unchanged.
    const auto found = std::ranges::find(levels, level, &Level::level);
    return found == levels.end() ? nullptr : &*found;
}

std::string BuildingGains::text(std::int64_t value, Form form)
{
    // A 5 becomes "5" as NUMBER, "5h" as HOURS and "5%" as RATE or RATE_OFF.
    return std::to_string(value) + (form == NUMBER ? "" : form == HOURS ? "h" : "%");
}

BuildingGains gainsOf(const BuildingRow& kind)
{
    const GameData& data = game.data;
    switch (kind.showtype) {
    case showtype::mainBuilding:
        return read(data.main, Value{6802, "guidance_energy6.png", &MainRow::soldierMax},
                    Value{6803, "guidance_energy13.png", &MainRow::troopMax},
                    Value{6804, "guidance_energy14.png", &MainRow::helpMeCount});
    case showtype::resourceField: return resourceField(kind.sid);
    case showtype::storehouse: {
        // One member feeds four columns, as the protected amount is the same for each resource.
        // The order food, wood, mine, rock is relied on by informationRows().
        constexpr auto amount = &StorehouseRow::protectResMax;
        return read(data.storehouse, Value{72010, "food_big.png", amount}, Value{72011, "wood_big.png", amount},
                    Value{72012, "mine_big.png", amount}, Value{72013, "rock_big.png", amount});
    }
    case showtype::academy: return read(data.academy, Value{6102, "guidance_energy10.png", &AcademyRow::speedRate, RATE});
    case showtype::altar:
        return read(data.altar, Value{1601, "attAdd.png", &AltarRow::attackRate, RATE},
                    Value{1602, "defAdd.png", &AltarRow::defanceRate, RATE}, Value{1603, "lifeAdd.png", &AltarRow::lifeRate, RATE},
                    Value{1604, "marchAdd.png", &AltarRow::speedRate, RATE});
    case showtype::barracks: return read(data.barrack, Value{1047, "guidance_energy6.png", &BarrackRow::soldierMax});
    case showtype::embassy: return read(data.embassy, Value{7204, "guidance_energy12.png", &EmbassyRow::alliedTroopDEFMax});
    case showtype::smithy: return read(data.forge, Value{6502, "guidance_energy11.png", &ForgeRow::speedRate, RATE});
    case showtype::hallOfWar: return read(data.hallofwar, Value{7102, "guidance_energy12.png", &HallofwarRow::capacity});
    case showtype::hospital: return read(data.hospital, Value{7502, "guidance_energy9.png", &HospitalRow::woundedSoldierMax});
    case showtype::market:
        return read(data.market, Value{1704, "guidance_energy4.png", &MarketRow::donateMax},
                    Value{1705, "guidance_energy5.png", &MarketRow::taxRate, RATE_OFF});
    case showtype::prison:
        return read(data.prison, Value{4019, "guidance_energy1.png", &PrisonRow::earlierseGuillotine, HOURS},
                    Value{4020, "guidance_energy2.png", &PrisonRow::imprisonHero});
    case showtype::villa:
        return read(data.villa, Value{2034, "silver_big.png", &VillaRow::resCount}, Value{2039, "march_cost.png", &VillaRow::max},
                    Value{7404, "guidance_energy7.png", &VillaRow::trainSpeedRate, RATE});
    case showtype::wall: return read(data.wall, Value{1107, "guidance_energy3.png", &WallRow::deadfallMax});
    case showtype::courtyard:
        return read(data.gymnos, Value{3201, "heroxp.png", &GymnosRow::extraExpRate, RATE},
                    Value{3203, "heroxp.png", &GymnosRow::deadSpareExpRate, RATE});
    // No levels either, so at() finds nothing for such a kind.
    default: return {};
    }
}
