#include "server/chatter.h"

#include <algorithm>

namespace standIn {

namespace {

enum Type { AREA = 1, ALLIANCE = 4, PRIVATE, NOTICE };
enum Language { CHINESE = 1, TRADITIONAL, ENGLISH, KOREAN };
constexpr std::int64_t pause = 14;                  // seconds between two sayings

struct Saying {
    int type;
    std::int64_t sender;
    int language;
    const char *chinese, *english, *korean;
};
constexpr Saying sayings[] = {
    {AREA, 30001, ENGLISH, "有人在金矿附近见过魔像吗？", "Has anybody seen a golem near the gold mines?", "금광 근처에서 골렘을 본 사람 있나요?"},
    {AREA, 30006, CHINESE, "在王座北边，带上骑兵！", "North of the throne, bring cavalry!", "왕좌 북쪽이에요. 기병을 데려오세요!"},
    {ALLIANCE, 20001, ENGLISH, "今晚八点集结，请留下两支部队。", "Rally at eight tonight. Please keep two armies at home, and send the wounded to the hospital before that.", "오늘 밤 여덟 시에 집결합니다. 부대 둘은 남겨 두세요."},
    {PRIVATE, 20002, ENGLISH, "你能支援我一些木材吗？", "Could you spare me some wood?", "목재를 조금 나눠 줄 수 있나요?"},
    {AREA, 30004, KOREAN, "欢迎各位新领主！", "Welcome to all new lords!", "새 영주님들 환영합니다!"},
    {ALLIANCE, 20004, CHINESE, "我的城堡升级了，谢谢大家帮忙！", "My castle has grown. Thank you all for your help!", "성이 커졌어요. 도와줘서 고마워요!"},
    {NOTICE, 0, ENGLISH, "王座之战将于明日正午开始。", "The battle for the throne begins tomorrow at noon.", "왕좌 전투가 내일 정오에 시작됩니다."},
    {AREA, 30009, ENGLISH, "忠告一句：没有护盾别睡觉。", "Free advice: never sleep without a peace shield.", "조언 하나: 보호막 없이 잠들지 마세요."},
};

std::string translated(const std::string& text, const std::string& to)
{
    for (const Saying& each : sayings) {
        if (text == each.chinese || text == each.english || text == each.korean)
            return to.starts_with("zh") ? each.chinese : to == "ko" ? each.korean : each.english;
    }
    return text;
}

Record translate(const Record& asked)
{
    if (vq::text(asked, "appid").empty() || vq::text(asked, "sign").size() != 32) return {{"error_code", "54001"}, {"error_msg", "Invalid Sign"}};
    const std::string text = vq::text(asked, "q");
    return {{"from", "auto"}, {"to", asked["to"]}, {"trans_result", {{{"src", text}, {"dst", translated(text, vq::text(asked, "to"))}}}}};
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
    nextTime = city.now() - pause * std::ssize(sayings);        // what was said before the login
}

void Chatter::say(int type, std::int64_t sender, const std::string& text, std::int64_t time, int language)
{
    const Lord lord = sender != 0 ? world.lord(sender) : Lord();
    lines.push_back({type, sender, lord.name, std::to_string(lord.head), world.tag(lord), "", city.login["id"], text, lord.vip, false, time,
                     lord.title != 0 ? "Marshal" : "", lord.kingdom, language});
}

void Chatter::talk()
{
    if (nextTime != 0) nextTime = std::max(nextTime, city.now() - pause * std::ssize(sayings));     // older talk is forgotten
    for (; nextTime != 0 && nextTime <= city.now(); nextTime += pause) {
        const Saying& saying = sayings[next++ % std::size(sayings)];
        const char* text = saying.language == ENGLISH ? saying.english : saying.language == KOREAN ? saying.korean : saying.chinese;
        if (saying.type != ALLIANCE || city.stock("league") != 0) say(saying.type, saying.sender, text, nextTime, saying.language);
    }
}

Record Chatter::fetch()
{
    talk();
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
    if (type == toOne && nextTime != 0) say(PRIVATE, vq::num(said, "id"), "I am at war right now. Later!", city.now() + 4, ENGLISH);
    return accept();
}

}  // namespace standIn
