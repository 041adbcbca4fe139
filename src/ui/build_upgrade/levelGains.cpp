#include "ui/build_upgrade/levelGains.h"

#include "game.h"
#include "scene/city/showtype.h"
#include "vq/lang.h"

#include <fmt/format.h>

using vq::lang::getStrByID;

namespace {

enum Form { NUMBER, RATE, HOURS, RATE_OFF };

std::string gain(const std::string& caption, std::int64_t now, std::int64_t next, Form form)
{
    const char* unit = form == HOURS ? "h" : form == NUMBER ? "" : "%";
    const std::int64_t change = form == RATE_OFF ? now - next : next - now;
    return fmt::format("{}\n{}{}{}{}{}\n", caption, now, unit, form == RATE_OFF ? '-' : '+', change, unit);
}

template <class Row, class Number>
struct Value {
    int caption;
    Number Row::*column;
    Form form = NUMBER;
};

template <class Row, class... Numbers>
std::string compare(const Row* now, const Row* next, const Value<Row, Numbers>&... values)
{
    if (!now || !next) return {};
    return (gain(getStrByID(values.caption), now->*values.column, next->*values.column, values.form) + ...);
}

template <class Row, class... Numbers>
std::string compare(const Table<Row>& table, int level, const Value<Row, Numbers>&... values)
{
    return compare(table.atLevel(level), table.atLevel(level + 1), values...);
}

std::string storehouse(int level)
{
    const StorehouseRow* now = game.data.storehouse.atLevel(level);
    const StorehouseRow* next = game.data.storehouse.atLevel(level + 1);
    if (!now || !next) return {};
    std::string text;
    constexpr int food = 3, wood = 4, rock = 5, mine = 6;
    for (const int resource : {food, wood, mine, rock})
        if (const ResInfoRow* row = game.data.resInfo.bySid(resource))
            text += gain(row->name, now->protectResMax, next->protectResMax, NUMBER);
    return text;
}

std::string gains(const BuildingRow& kind, int lv)
{
    const GameData& data = game.data;
    switch (kind.showtype) {
    case showtype::mainBuilding:
        return compare(data.main, lv, Value{6802, &MainRow::soldierMax}, Value{6803, &MainRow::troopMax},
                       Value{6804, &MainRow::helpMeCount});
    case showtype::resourceField:
        return compare(data.resLevel(kind.sid, lv), data.resLevel(kind.sid, lv + 1), Value{2034, &ResRow::resCount},
                       Value{2039, &ResRow::max});
    case showtype::storehouse: return storehouse(lv);
    case showtype::academy: return compare(data.academy, lv, Value{6102, &AcademyRow::speedRate, RATE});
    case showtype::altar:
        return compare(data.altar, lv, Value{1601, &AltarRow::attackRate, RATE}, Value{1602, &AltarRow::defanceRate, RATE},
                       Value{1603, &AltarRow::lifeRate, RATE}, Value{1604, &AltarRow::speedRate, RATE});
    case showtype::barracks: return compare(data.barrack, lv, Value{1047, &BarrackRow::soldierMax});
    case showtype::embassy: return compare(data.embassy, lv, Value{7204, &EmbassyRow::alliedTroopDEFMax});
    case showtype::smithy: return compare(data.forge, lv, Value{6502, &ForgeRow::speedRate, RATE});
    case showtype::hallOfWar: return compare(data.hallofwar, lv, Value{7102, &HallofwarRow::capacity});
    case showtype::hospital: return compare(data.hospital, lv, Value{7502, &HospitalRow::woundedSoldierMax});
    case showtype::market:
        return compare(data.market, lv, Value{1704, &MarketRow::donateMax}, Value{1705, &MarketRow::taxRate, RATE_OFF});
    case showtype::prison:
        return compare(data.prison, lv, Value{4019, &PrisonRow::earlierseGuillotine, HOURS},
                       Value{4020, &PrisonRow::imprisonHero});
    case showtype::villa:
        return compare(data.villa, lv, Value{2034, &VillaRow::resCount}, Value{2039, &VillaRow::max},
                       Value{7404, &VillaRow::trainSpeedRate, RATE});
    case showtype::wall: return compare(data.wall, lv, Value{1107, &WallRow::deadfallMax});
    case showtype::watchtower: return getStrByID(21218);
    case showtype::courtyard:
        return compare(data.gymnos, lv, Value{3201, &GymnosRow::extraExpRate, RATE},
                       Value{3203, &GymnosRow::deadSpareExpRate, RATE});
    default: return {};
    }
}

}  // namespace

std::string levelGains(const BuildingRow& kind, int lv)
{
    std::string text = gains(kind, lv);
    if (text.ends_with('\n')) text.pop_back();
    return text;
}
