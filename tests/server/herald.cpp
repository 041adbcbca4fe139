/*
 * Answers what concerns messages and other players: gift codes, reminder and push switches,
 * announcements, and the profile and hero of a lord. The constructor registers the handlers, by
 * channel and number, and they work on the city's record or on this object's state. What savePush
 * stores is what the next 28/1 returns. The announcements stay empty until furnish has run, which
 * also puts a running boost into the login data.
 */
#include "server/herald.h"

#include "server/words.h"

#include <array>
#include <cctype>

namespace standIn {

namespace {

// Each Words holds its text in the same order: simplified Chinese, traditional Chinese, English,
// Korean.
constexpr struct Announcement {
    Words title, when;
    std::array<int, 3> colour;
    Words text;
} news[] = {
    {{"欢迎您，领主！", "歡迎您，領主！", "Welcome, lord!", "환영합니다, 영주님!"},
     {"您的城市在等着您", "您的城市在等著您", "Your city awaits you", "도시가 영주님을 기다립니다"}, {255, 217, 112},
     {"升级城堡，训练士兵，结交盟友：团结才安全。礼包码WELCOME可以帮您度过最初几天。",
      "升級城堡，訓練士兵，結交盟友：團結才安全。禮包碼WELCOME可以幫您度過最初幾天。",
      "Raise your castle, train your soldiers and find allies: together you are safe. The gift code WELCOME brings a little help "
      "for the first days.",
      "성을 키우고, 병사를 훈련하고, 동맹을 찾으세요. 함께하면 안전합니다. 선물 코드 WELCOME이 처음 며칠을 도와 드립니다."}},
    {{"丰收之月", "豐收之月", "The harvest moon", "추수의 달"}, {"本周", "本週", "All this week", "이번 주 내내"}, {155, 211, 247},
     {"田地和矿山正值最佳时节。", "田地和礦山正值最佳時節。", "Fields and mines are at their best.", "밭과 광산의 생산이 가장 좋을 때입니다."}},
};

// The figures are computed from the lord's id, so that the same lord shows the same profile each
// time.
Record playerOf(World& world, const Record& request)
{
    const Lord& lord = world.lord(vq::num(request, "id"));
    Record counts = Record::array();
    // Yields 27 counts between 1 and 83 for a positive id: for lord 5 the twentieth is 100 % 83 +
    // 1 = 18.
    for (std::int64_t i = 1; i <= 27; ++i) counts.push_back(lord.id * i % 83 + 1);
    // The top-level id is the lord's league, not the id that was asked for. The values of city are
    // told apart by position alone, so their order matters.
    return {{"result", 0}, {"id", lord.league},
            {"city", {lord.name, world.tag(lord), lord.rank, lord.power, lord.kills, lord.head, lord.vip, world.leagueName(lord), lord.title,
                      lord.id * 13 % 4000, counts}}};
}

Record heroOf(World& world, const Record& request)
{
    constexpr const char* names[] = {"Astrid", "Gorm", "Yrsa"};
    // A negative id would give a negative remainder and so an index before the start of names. Id
    // 7 gives hero 1010 with the name Gorm.
    const std::int64_t id = std::max<std::int64_t>(vq::num(request, "id"), 0);
    // An empty row keeps the place of a missing piece, so that the pieces after it don't move up.
    const Record none = Record::array();
    return {{"result", 0}, {"lv", world.lord(id).level + 9}, {"hero", {1003 + id % 10, names[id % 3]}},
            {"equipN", {{2001, 1, 1, {0, 0, 0}}, {1001, 2, 2, {111, 122, 0}}, {3002, 3, 4, {133, 0, 0}}, {4001, 4, 0, {0, 0, 0}},
                        none, none, {4004, 5, 3, {161, 0, 0}}}}};
}

}  // namespace

// The handlers for operations capture this, so the object must live as long as the answers can be
// called; the two for the world need only a reference to it.
Herald::Herald(const Surroundings& with) : city(with.city)
{
    constexpr int kinds = 8;
    // Gives the kinds 1 to 8 the states 1, 2, 0, 1, 2, 0, 1, 2, so that each state occurs.
    for (int kind = 1; kind <= kinds; ++kind) pushStates.push_back({kind, kind % 3});
    with.answers.operations[{22, 12}] = [this](const Record& operation) { return redeem(operation); };
    with.answers.operations[{22, 1}] = [this](const Record& operation) { return saveReminders(operation); };
    with.answers.operations[{28, 1}] = [this](const Record&) { return Record{{"result", 0}, {"mobileSend", pushStates}}; };
    with.answers.operations[{28, 2}] = [this](const Record& operation) { return savePush(operation); };
    with.answers.operations[{30, 1}] = [this](const Record&) { return Record{{"result", 0}, {"anounce", announcements()}}; };
    with.answers.world[5] = [&world = with.world](const Record& request) { return playerOf(world, request); };
    with.answers.world[6] = [&world = with.world](const Record& request) { return heroOf(world, request); };
}

void Herald::addTo(Record& login) const
{
    // Switches that are already in the login data are kept.
    if (!login.contains("functionswitch")) login["functionswitch"] = {{"codeoption", 1}, {"monthgifts", 0}};
}

void Herald::furnish()
{
    constexpr int attack = 41, thousand = 1000, left = 5400, total = 7200;
    // A row has the form that Items::bonusRows builds: time left, attribute, value, whole time, 1.
    // The second list of buff stays empty.
    city.login["buff"] = {{{left, attack, thousand, total, 1}}, Record::array()};
    furnished = true;
}

Record Herald::announcements() const
{
    Record rows = Record::array();
    if (furnished)
        for (const Announcement& each : news)
            rows.push_back({{"title", each.title}, {"littletitle", each.when}, {"titlecolor", each.colour}, {"context", each.text}});
    return rows;
}

// One code, for one time.
Record Herald::redeem(const Record& operation)
{
    enum Refusal { UNKNOWN_CODE = 1, USED_UP = 79 };
    std::string code = vq::text(operation, "exchangecode");
    // Capitals and small letters count the same. The inner cast is needed because toupper is
    // undefined for negative values, which a plain char can have.
    for (char& letter : code) letter = static_cast<char>(std::toupper(static_cast<unsigned char>(letter)));
    if (code != "WELCOME") return refuse(UNKNOWN_CODE);
    // The exchange comes after the check of the code, so a mistyped one doesn't use up the single
    // chance.
    if (std::exchange(codeUsed, true)) return refuse(USED_UP);
    constexpr int speedUp = 22001;
    city.add("gold", 100);
    city.add("food", 5000);
    city.changeItem(speedUp, 2);
    return {{"result", 0}, {"gold", 100}, {"food", 5000}, {"objid", {speedUp}}, {"objnum", {2}}};
}

Record Herald::saveReminders(const Record& operation)
{
    constexpr std::int64_t allOff = 0x3fff;
    // The default of -1 makes a missing parameter fail the range check below. Valid values fit
    // into 14 bits, 0 to 16383.
    const std::int64_t off = vq::num(operation, "param", -1);
    if (off < 0 || off > allOff) return refuse(NOT_ALLOWED);
    city.login["userSys"] = off;
    return accept();
}

Record Herald::savePush(const Record& operation)
{
    // A change replaces the whole row of its kind; kinds without a row are ignored, and of two
    // changes for one kind the later wins.
    for (const Record& change : vq::at(operation, "mobileSend"))
        for (Record& state : pushStates)
            if (vq::num(state, std::size_t{0}) == vq::num(change, std::size_t{0})) state = change;
    return accept();
}

}  // namespace standIn
