/*
 * Holds the lords and alliances around the player and answers who they are, where they live and
 * who belongs together. The constructor fills the maps from two tables and adds composed members
 * for the alliances without any; other lords are made up from their id when somebody first asks
 * for them. The player is one of the lords, but his entry is refreshed from the city's record at
 * each access, so he is to be reached through lord() or player(). Changes of membership go through
 * setMember(), which keeps both places in step.
 */
#include "server/world.h"

#include "server/words.h"
#include "vq/common.h"

#include <algorithm>
#include <stdexcept>

namespace standIn {

namespace {

// The alliances whose members are written out in the table of lords. OAKS is also a border: the
// constructor gives composed members to every alliance with a greater id.
enum : std::int64_t { IRON = 7, FANG = 8, DAWN = 9, OAKS = 700 };

// speak() leaves the digit that belongs to the reader's own language, while a plain number, as in
// the row of 715, is the same for everybody.
constexpr Words readers{"1", "2", "3", "4"};        // the language of an alliance that speaks to everybody

const League theLeagues[] = {
    {IRON, "Iron Guard", "IG", 2,
     Words{"先亮剑，后说话。", "先亮劍，後說話。", "Steel first, words later.", "말보다 강철이 먼저."}, readers, false,
     Words{"黄昏时请开启护盾。", "黃昏時請開啟護盾。", "Shields up at dusk.", "해 질 녘에는 보호막을 켜세요."}, 60100, 90000},
    {FANG, "Grey Fangs", "GF", 5,
     Words{"我们成群狩猎。", "我們成群狩獵。", "We hunt in packs.", "우리는 무리 지어 사냥한다."}, readers, true,
     Words{"下次狩猎：魔像。", "下次狩獵：魔像。", "Next hunt: the golem.", "다음 사냥감은 골렘."}, 48000, 70000},
    {DAWN, "Dawn Ride", "DR", 8,
     Words{"欢迎各国的早起鸟！", "歡迎各國的早起鳥！", "Early birds of every kingdom, welcome!", "모든 왕국의 아침형 영주 환영!"}, readers, false,
     Words{"六点出征。", "六點出征。", "Ride at six.", "여섯 시에 출정."}, 33000, 40000},
    {OAKS, "Iron Oaks", "OK", 3,
     Words{"根基深厚、气氛平和的联盟，每天互相帮助。", "根基深厚、氣氛平和的聯盟，每天互相幫助。", "A calm alliance with deep roots. We help each other every day.",
           "뿌리 깊고 평화로운 동맹입니다. 매일 서로 돕습니다."}, readers, false,
     Words{"先帮忙，再提问。每晚集结。", "先幫忙，再提問。每晚集結。", "Help first, ask later. Rallies every evening.", "먼저 돕고 나중에 물어보세요. 매일 저녁 집결."}, 75240, 12600},
    {711, "Silver Tide", "ST", 1,
     Words{"商人与水手之家，资源共享。", "商人與水手之家，資源共享。", "Traders and sailors. Resources are shared.", "상인과 뱃사람들. 자원을 나눕니다."}, readers, false, "", 21000, 9000},
    {712, "Nightwatch", "NW", 4,
     Words{"总有人醒着。", "總有人醒著。", "Somebody is always awake.", "언제나 누군가는 깨어 있다."}, readers, true, "", 30500, 15000},
    {713, "Red Harvest", "RH", 6,
     Words{"白天种田，夜里打仗。", "白天種田，夜裡打仗。", "Farm by day, fight by night.", "낮에는 농사, 밤에는 전투."}, readers, false, "", 9800, 4000},
    {714, "Lanterns", "LA", 7,
     Words{"新手学习之地。", "新手學習之地。", "New players learn here.", "새내기가 배우는 곳."}, readers, false, "", 4200, 1100},
    {715, "晨曦联盟", "晨曦", 9, "欢迎新朋友，每天互助。", 1, false, "", 27000, 8000},
    {716, "Stone Crown", "SC", 10,
     Words{"限城堡15级以上。", "限城堡15級以上。", "Castle 15 and above.", "성 15레벨 이상."}, readers, true, "", 88000, 52000},
    {717, "Wolfpine", "WP", 11,
     Words{"林静斧利。", "林靜斧利。", "Quiet woods, sharp axes.", "고요한 숲, 날카로운 도끼."}, readers, false, "", 12000, 6100},
    {718, "늑대들", "늑대", 5, "함께라면 강합니다.", 4, false, "", 15500, 7000},
    {719, "Ember Road", "ER", 6,
     Words{"聚在一起，燃得最亮。", "聚在一起，燃得最亮。", "We burn brightest together.", "함께일 때 가장 밝게 타오른다."}, readers, false, "", 6400, 2500},
    {720, "Saltmarsh", "SM", 1,
     Words{"记得穿靴子。", "記得穿靴子。", "Bring boots.", "장화를 챙기세요."}, readers, false, "", 2100, 900},
    {721, "Old Guard", "OG", 2,
     Words{"建国首日便已成立。", "建國首日便已成立。", "Since the first day of the kingdom.", "왕국의 첫날부터."}, readers, true, "", 91000, 61000},
    {722, "Moonwell", "MW", 8,
     Words{"和平发展，静待强大。", "和平發展，靜待強大。", "Peaceful growth until we are strong.", "강해질 때까지 평화롭게."}, readers, false, "", 3300, 1300},
    {723, "Thunder Hall", "TH", 4,
     Words{"每天集结三次。", "每天集結三次。", "Rallies three times a day.", "하루 세 번 집결."}, readers, true, "", 40100, 23000},
    {724, "Greenfold", "GR", 3,
     Words{"求助几分钟内必有回应。", "求助幾分鐘內必有回應。", "Helps answered within minutes.", "도움 요청에 몇 분 안에 응답."}, readers, false, "", 5100, 2000},
    {725, "天下一家", "天下", 7, "四海之內皆兄弟。", 2, false, "", 18000, 5000},
    {726, "Last Bridge", "LB", 9,
     Words{"此路不通。", "此路不通。", "Nobody passes.", "아무도 못 지나간다."}, readers, false, "", 7200, 3100},
    {727, "Hearthfire", "HF", 10,
     Words{"家人与朋友。", "家人與朋友。", "Families and friends.", "가족과 친구들."}, readers, false, "", 1500, 700},
    {728, "Wayfarers", "WF", 11,
     Words{"在路上。", "在路上。", "On the road to somewhere.", "어딘가로 가는 길."}, readers, false, "", 800, 200},
};

// Names have to differ, since a search by name stops at the first match, and so do the places
// within a kingdom, since the index of homes keeps one lord for each. Other features look up Gorm,
// Ulf and Rolf by name and fail without them.
const Lord theLords[] = {
    {20001, "Rowena", OAKS, 5, 1, 96, 410, 1002, 385000, 41200, 18, 8, Words{"守住阵线。", "守住陣線。", "Hold the line.", "전선을 지켜라."}},
    {20002, "Bran", OAKS, 4, 1, 104, 392, 1003, 212000, 18400, 15, 6, Words{"缺木材就找我。", "缺木材就找我。", "Ask me for wood.", "목재는 저에게."}},
    {20003, "Cecil", OAKS, 4, 1, 112, 404, 1004, 164000, 9800, 14, 5, ""},
    {20004, "Isolde", OAKS, 3, 1, 90, 394, 1005, 98000, 5100, 12, 4, Words{"睡到中午", "睡到中午", "Sleeping till noon", "정오까지 취침"}},
    {20005, "Garrick", OAKS, 2, 1, 120, 388, 1001, 45600, 740, 9, 3, ""},
    {20006, "Wynn", OAKS, 1, 1, 84, 412, 1002, 8100, 0, 4, 1, Words{"新人报到！", "新人報到！", "New here!", "처음 왔어요!"}},
    {30000, "Mara", IRON, 4, 1, 126, 410, 1006, 143000, 7300, 13, 5, Words{"只做公平交易。", "只做公平交易。", "Fair trade only.", "공정 거래만."}},
    {30001, "Osric", 0, 0, 1, 78, 398, 1007, 61000, 900, 10, 3, ""},
    {30002, "Tess", IRON, 5, 1, 132, 396, 1008, 402000, 55000, 19, 9, Words{"钢铁不忘。", "鋼鐵不忘。", "Iron remembers.", "강철은 기억한다."}},
    {30003, "Gorm", FANG, 4, 1, 138, 402, 1003, 187000, 21900, 15, 6, Words{"快逃。", "快逃。", "Run.", "도망쳐라."}, 3003},
    {30004, "Petra", 0, 0, 1, 72, 404, 1005, 33000, 120, 8, 2, Words{"爱建设，不爱打仗", "愛建設，不愛打仗", "Builder, not fighter", "싸움보다 건설"}},
    {30005, "Rolf", FANG, 5, 1, 140, 380, 1004, 366000, 61000, 18, 10, Words{"你夺走之前，都是我的。", "你奪走之前，都是我的。", "Mine until you take it.", "뺏기 전까진 내 것."}},
    {30006, "Saga", DAWN, 5, 2, 110, 420, 1009, 251000, 12000, 16, 7, Words{"日出而起。", "日出而起。", "Up with the sun.", "해와 함께 기상."}},
    {30007, "Aldous", 0, 0, 1, 60, 412, 1010, 27000, 60, 7, 2, ""},
    {30008, "Nora", DAWN, 3, 1, 130, 418, 1011, 84000, 2700, 11, 4, ""},
    {30009, "Corin", 0, 0, 1, 64, 392, 1012, 19000, 15, 6, 1, Words{"寻找联盟！", "尋找聯盟！", "Looking for an alliance!", "동맹 구합니다!"}},
    {30011, "Ulf", FANG, 3, 1, 144, 398, 1002, 121000, 15800, 13, 5, Words{"你的城墙看着挺薄。", "你的城牆看著挺薄。", "Your walls look thin.", "성벽이 얇아 보이는군."}},
    {30012, "Sigrun", 0, 0, 1, 58, 398, 1001, 139000, 17700, 14, 5, Words{"独行，不孤单", "獨行，不孤單", "Alone, not lonely", "혼자지만 외롭지 않아"}},
};

// Names for all the others, short enough to stand beside an alliance's tag.
std::string composedName(std::int64_t id)
{
    constexpr const char* heads[] = {"Al", "Ar", "Be", "Bo", "Ba", "Do", "Ed", "El", "Fi", "Ha", "In", "Jo", "Ke", "La",
                                     "Le", "Ma", "Mi", "No", "Or", "Os", "Pa", "Ro", "Sa", "To", "Ul", "Vi", "Wi", "Yo"};
    constexpr const char* tails[] = {"ba", "bo", "da", "ri", "fa", "ka", "ko", "la", "lo", "ma", "mo", "na", "no", "ni",
                                     "ric", "ro", "sa", "so", "ta", "to", "va", "vin", "wa", "win", "wyn", "ya", "yn"};
    // The multiplication wraps at 32 bits and scatters neighbouring ids over the names. The result
    // depends on the id alone: 0 gives Alba, 1 gives Yowyn. There are 28 * 27 = 756 names, so many
    // ids share one.
    const auto mixed = static_cast<std::uint32_t>(id) * 2654435761u >> 7;
    return std::string(heads[mixed % std::size(heads)]) + tails[mixed / std::size(heads) % std::size(tails)];
}

// An id is kingdom * 1000000 + y * 512 + x. It can be read back as long as x stays below 512 and
// the part for the place below a million.
constexpr std::int64_t perKingdom = 1000000, rowWidth = 512;    // ids of settlers

// Somebody whom no table knows, in no alliance. His id tells where he lives.
Lord settler(std::int64_t id, std::int64_t home)
{
    // Id 2153700 is kingdom 2 and place 153700, thus x 100 and y 300. Its level is 1 + 215370 % 21
    // = 16, which makes a power of 900 * 256 = 230400. Levels run from 1 to 21.
    const std::int64_t place = id % perKingdom, level = 1 + id / 10 % 21;
    // An id below a million carries no kingdom, so the caller's `home` is used.
    Lord lord{.id = id, .name = composedName(id), .kingdom = id < perKingdom ? home : id / perKingdom};
    lord.x = static_cast<int>(place % rowWidth);
    lord.y = static_cast<int>(place / rowWidth);
    lord.head = 1001 + id % 12;
    lord.power = 900 * level * level;
    lord.kills = 40 * level;
    lord.level = static_cast<int>(level);
    lord.vip = static_cast<int>(1 + id % 10);
    // Every 23rd id bears a title, so that some settlers on the map have one.
    lord.title = id % 23 == 0 ? 3101 : 0;
    return lord;
}

}  // namespace

World::World(CityRecord& city_) : city(city_)
{
    for (const Lord& lord : theLords) lords[lord.id] = lord;
    for (const League& league : theLeagues) {
        leagues[league.id] = league;
        if (league.id > OAKS) addCompanions(league);
    }
    // Comes last because the composed members need their homes here too. Lords made up later by
    // lord() are not entered.
    for (const auto& [id, lord] : lords) homes[{lord.kingdom, lord.x, lord.y}] = id;
}

// A leader and some members for an alliance that the table of lords leaves out.
void World::addCompanions(const League& league)
{
    constexpr int ranks[] = {5, 4, 3, 3, 2, 1, 1};
    for (int i = 0; i < std::ssize(ranks); ++i) {
        // Alliance 711 gets the ids 41100 to 41106. The step of 100 keeps the seven members of one
        // alliance apart from those of the next.
        const std::int64_t id = 40000 + 100 * (league.id - OAKS) + i;
        Lord lord = settler(id, 1 + league.id % 3);
        lord.league = league.id;
        lord.rank = ranks[i];
        // A title that settler() derived from the id is taken away again.
        lord.title = 0;
        // y lies between 300 and 559. It has to be set before x, which takes its parity from it.
        lord.y = static_cast<int>(300 + (id * 37) % 260);
        // x is even in even rows and odd in odd ones, from 0 to 499. Id 41100 lands on y 520 and x
        // 100.
        lord.x = static_cast<int>(id * 53 % 250 * 2 + lord.y % 2);
        // The rank decides the strength: in alliance 711 the leader has level 3 * 5 + 1 = 16, the
        // last members 3 + 1 = 4. The power follows from this level and replaces the one of
        // settler().
        lord.level = static_cast<int>(3 * ranks[i] + league.id % 5);
        lord.power = 1100 * lord.level * lord.level;
        while (find(lord.name)) lord.name = composedName(lord.id += 7919);
        // The loop before stepped the id only to compose another name until nobody bears it. The
        // lord is stored under the id he was given.
        lord.id = id;
        lords[id] = lord;
    }
}

// Returns an entry for any id and creates it if there is none. The player's entry is filled from
// the city's record again on each call, so a change in the record shows at the next one.
const Lord& World::lord(std::int64_t id)
{
    // Negative ids all lead to the entry 0.
    id = std::max<std::int64_t>(id, 0);
    const auto [entry, isNew] = lords.try_emplace(id);
    Lord& lord = entry->second;
    const Record& me = city.login;
    if (id != vq::num(me, "id")) {
        // Only a new entry is made up. An existing one keeps what setTitle() and setMember() have
        // changed.
        if (isNew) lord = settler(id, vq::num(me, "k"));
        return lord;
    }
    lord.id = id;
    lord.name = vq::text(me, "name");
    lord.league = vq::num(me, "league");
    // The record tells the alliance but not the rank. Outside an alliance the rank is 0; inside, a
    // rank set by setMember() stays, and a missing one becomes 4.
    lord.rank = lord.league == 0 ? 0 : lord.rank == 0 ? 4 : lord.rank;
    lord.kingdom = vq::num(me, "k");
    lord.x = static_cast<int>(vq::num(me, "x"));
    lord.y = static_cast<int>(vq::num(me, "y"));
    lord.power = vq::num(me, "power");
    lord.kills = 310;
    lord.level = static_cast<int>(vq::num(me, "lv"));
    lord.vip = static_cast<int>(vq::num(vq::at(me, "vip"), 0));
    lord.title = vq::num(me, "title");
    return lord;
}

const Lord* World::find(const std::string& name)
{
    // The player is compared by the record's name, since his stored entry may be outdated or not
    // exist yet. Of the others, only those already in the map are found, not settlers nobody has
    // asked for.
    if (name == vq::text(city.login, "name")) return &player();
    const auto found = std::ranges::find_if(lords, [&](const auto& each) { return each.second.name == name; });
    return found == lords.end() ? nullptr : &found->second;
}

const Lord& World::lord(const std::string& name)
{
    if (const Lord* lord = find(name)) return *lord;
    throw std::out_of_range("nobody is called " + name);
}

const Lord* World::at(std::int64_t kingdom, int x, int y) const
{
    // Knows the homes entered by the constructor. For any other tile the result is nullptr, even
    // if a settler's id would point there.
    const auto found = homes.find({kingdom, x, y});
    return found == homes.end() ? nullptr : &lords.at(found->second);
}

// The reverse of settler(): kingdom 2, x 100 and y 300 give 2153700.
std::int64_t World::settlerAt(std::int64_t kingdom, int x, int y) { return perKingdom * kingdom + rowWidth * y + x; }

void World::setTitle(std::int64_t id, std::int64_t title)
{
    // The inner call makes sure that the entry exists and returns the id after its lower limit, so
    // at() finds it and gives access for writing.
    lords.at(lord(id).id).title = title;
}

// --- alliances

League* World::league(std::int64_t id)
{
    const auto found = leagues.find(id);
    return found == leagues.end() ? nullptr : &found->second;
}

std::string World::tag(const Lord& lord)
{
    // No alliance and one that is gone both give nullptr here and thus an empty tag.
    const League* his = league(lord.league);
    return his ? his->tag : "";
}

std::string World::leagueName(const Lord& lord)
{
    const League* his = league(lord.league);
    return his ? his->name : "";
}

std::vector<const Lord*> World::members(std::int64_t league)
{
    // Refreshes the player's entry first, or he would be counted in the alliance he had at the
    // last access.
    player();
    std::vector<const Lord*> all;
    for (const auto& [id, lord] : lords)
        if (league != 0 && lord.league == league) all.push_back(&lord);
    // Highest rank first. Lords of equal rank keep the order in which the map gave them.
    std::ranges::stable_sort(all, std::greater{}, &Lord::rank);
    return all;
}

League& World::found(const std::string& name)
{
    // One above the greatest id, so 729 for the first one after the table's 728. The map must not
    // be empty for this.
    const std::int64_t id = leagues.rbegin()->first + 1;
    return leagues[id] = {.id = id, .name = name, .tag = tagFor(name)};
}

std::string World::tagFor(const std::string& name)
{
    return vq::common::stringSub(name, 1, 2);
}

void World::setMember(std::int64_t id, std::int64_t league, int rank)
{
    Lord& member = lords.at(lord(id).id);
    member.league = league;
    member.rank = league == 0 ? 0 : rank;
    // lord() reads the player's alliance from the record, so without this line the next access
    // would undo the change.
    if (id == city.stock("id")) city.login["league"] = league;
}

void World::disband(std::int64_t league)
{
    // members() has built its own list, so changing the alliance of each one does not disturb the
    // loop. They are released before the alliance is erased, and nobody keeps an id that leads
    // nowhere.
    for (const Lord* member : members(league)) setMember(member->id, 0, 0);
    leagues.erase(league);
}

}  // namespace standIn
