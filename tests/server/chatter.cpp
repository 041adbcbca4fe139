/*
 * Plays the other lords in the chat from a fixed list of sayings and takes what the player says.
 * No timer runs: a fetch first lets talk() add whatever has come due by the server clock, then
 * hands out the waiting lines and forgets them. A private message can queue an answer a few
 * seconds ahead, which a later fetch delivers. The lords stay silent until furnish() or welcome()
 * has set nextTime; translation needs neither.
 */
#include "server/chatter.h"

#include "server/words.h"

#include <algorithm>

namespace standIn {

namespace {

using namespace vq::lang;
// The kinds of a line sent to the client. What the player says is numbered otherwise: operation
// type 5 goes to the alliance, while a line of type 5 is private.
enum Type { AREA = 1, ALLIANCE = 4, PRIVATE, NOTICE };
constexpr std::int64_t pause = 14, firstNotice = 60, noticePause = 600;   // seconds: between sayings, from the login on, between notices

struct Saying {
    int type;
    std::int64_t sender;
    int language;                                   // 0: that of the player
    Words text;
};
constexpr Saying sayings[] = {
    {AREA, 30001, 0, {"有人在金矿附近见过魔像吗？", "有人在金礦附近見過魔像嗎？", "Has anybody seen a golem near the gold mines?", "금광 근처에서 골렘을 본 사람 있나요?"}},
    {AREA, 30006, Chinese, {"在王座北边，带上骑兵！", "在王座北邊，帶上騎兵！", "North of the throne, bring cavalry!", "왕좌 북쪽이에요. 기병을 데려오세요!"}},
    {ALLIANCE, 20001, 0, {"今晚八点集结，请留下两支部队，并提前把伤兵送进医院。", "今晚八點集結，請留下兩支部隊，並提前把傷兵送進醫院。",
                          "Rally at eight tonight. Please keep two armies at home, and send the wounded to the hospital before that.",
                          "오늘 밤 여덟 시에 집결합니다. 부대 둘은 남겨 두고, 부상병은 미리 병원으로 보내세요."}},
    {PRIVATE, 20002, 0, {"你能支援我一些木材吗？", "你能支援我一些木材嗎？", "Could you spare me some wood?", "목재를 조금 나눠 줄 수 있나요?"}},
    {AREA, 30004, Korean, {"欢迎各位新领主！", "歡迎各位新領主！", "Welcome to all new lords!", "새 영주님들 환영합니다!"}},
    {ALLIANCE, 20004, 0, {"我的城堡升级了，谢谢大家帮忙！", "我的城堡升級了，謝謝大家幫忙！", "My castle has grown. Thank you all for your help!", "성이 커졌어요. 도와줘서 고마워요!"}},
    {AREA, 30009, English, {"忠告一句：没有护盾别睡觉。", "忠告一句：沒有護盾別睡覺。", "Free advice: never sleep without a peace shield.", "조언 하나: 보호막 없이 잠들지 마세요."}},
};
constexpr Words busy{"我正在打仗，回头再说！", "我正在打仗，回頭再說！", "I am at war right now. Later!", "지금 전쟁 중이에요. 나중에요!"};
constexpr Words notices[] = {
    {"丰收之月：本周所有田地和矿山产量提高。", "豐收之月：本週所有田地和礦山產量提高。", "The harvest moon is up: fields and mines yield more all this week.", "추수의 달이 떴습니다. 이번 주 내내 밭과 광산의 생산량이 늘어납니다."},
    {"有人在各地见到了冰霜巨狼，请小心！", "有人在各地見到了冰霜巨狼，請小心！", "Frost wolves have been seen all over the land. Take care!", "곳곳에서 서리 늑대가 나타났습니다. 조심하세요!"},
};

std::string translated(const std::string& text, const std::string& to)
{
    const int language = to == "zh-CN" ? Chinese : to == "zh-TW" ? Chinese_tw : to == "ko" ? Korean : English;
    const auto means = [&text](const Words& words) { return text == words.chinese || text == words.traditional || text == words.english || text == words.korean; };
    // The whole text has to equal one of the four wordings of a saying. Other text, the busy
    // answer and the notices included, comes back unchanged.
    const auto saying = std::ranges::find_if(sayings, means, &Saying::text);
    return saying == std::end(sayings) ? text : saying->text.in(language);
}

Record translate(const Record& asked)
{
    // An appid that is not empty and a sign of 32 characters are enough; otherwise the reply
    // carries an error and no trans_result.
    if (vq::text(asked, "appid").empty() || vq::text(asked, "sign").size() != 32) return {{"error_code", "54001"}, {"error_msg", "Invalid Sign"}};
    const std::string text = vq::text(asked, "q");
    return {{"from", "auto"}, {"to", vq::text(asked, "to")}, {"trans_result", {{{"src", text}, {"dst", translated(text, vq::text(asked, "to"))}}}}};
}

}  // namespace

Chatter::Chatter(const Surroundings& with) : city(with.city), world(with.world)
{
    auto& answers = with.answers.operations;
    answers[{17, 1}] = [this](const Record&) { return fetch(); };
    for (const int type : {2, 5, 6}) answers[{17, type}] = [this, type](const Record& said) { return hear(said, type); };
    with.answers.commands["translate"] = translate;
}

void Chatter::furnish()
{
    // Seven sayings at 14 seconds each put the start 98 seconds back, so the first fetch finds
    // talk waiting.
    nextTime = city.now() - pause * std::ssize(sayings);        // what was said before the login
}

void Chatter::say(int type, std::int64_t sender, const Words& text, std::int64_t time, int language)
{
    if (language == 0) language = city.language;
    // Sender 0 stands for no lord, as in a notice; the line then carries the fields of an empty
    // Lord.
    const Lord lord = sender != 0 ? world.lord(sender) : Lord();
    lines.push_back({type, sender, lord.name, std::to_string(lord.head), world.leagueName(lord), "", city.login["id"], text.in(language), lord.vip, false, time,
                     lord.title != 0 ? Record(Words{"元帅", "元帥", "Marshal", "원수"}) : Record(""), lord.kingdom, language});
}

void Chatter::talk()
{
    // After an hour without a fetch the talk resumes 98 seconds ago, which gives at most 8 turns
    // of the loop instead of over 250.
    if (nextTime != 0) nextTime = std::max(nextTime, city.now() - pause * std::ssize(sayings));     // older talk is forgotten
    for (; nextTime != 0 && nextTime <= city.now(); nextTime += pause) {
        const Saying& saying = sayings[next++ % std::size(sayings)];
        // A saying of an alliance that is not the player's is left out, but still uses up its turn
        // and its 14 seconds.
        if (saying.type != ALLIANCE || world.lord(saying.sender).league == city.stock("league")) say(saying.type, saying.sender, saying.text, nextTime, saying.language);
    }
    if (nextTime == 0) return;
    // The first call only sets the time, so the first notice comes 60 seconds later at the
    // earliest. One call gives one notice at most, however long the gap was.
    if (nextNotice == 0) nextNotice = city.now() + firstNotice;
    if (nextNotice > city.now()) return;
    say(NOTICE, 0, notices[noticesGiven++ % std::size(notices)], city.now());
    nextNotice = city.now() + noticePause;
}

Record Chatter::fetch()
{
    talk();
    // Field 10 is the time of a line. Lines of the future move to the front and stay; the due ones
    // gather behind them, in their old order, and are copied before they are erased.
    const auto due = std::ranges::stable_partition(lines, [this](const Record& line) { return vq::num(line, 10) > city.now(); });
    const Record fetched(std::vector<Record>(due.begin(), due.end()));
    lines.erase(due.begin(), due.end());
    return {{"result", 0}, {"msg", fetched}};
}

Record Chatter::hear(const Record& said, int type)
{
    enum { toAlliance = 5, toOne = 6 };
    if (vq::text(said, "msg").empty() || city.stock("speak") == 1) return refuse(NOT_ALLOWED);
    if (type == toAlliance && city.stock("league") == 0) return refuse(12);
    if (type == toOne && vq::num(said, "id") <= 0) return refuse(7);
    // The answer is dated four seconds ahead, so a fetch before then leaves it in the queue.
    if (type == toOne && nextTime != 0) say(PRIVATE, vq::num(said, "id"), busy, city.now() + 4);
    return accept();
}

}  // namespace standIn
