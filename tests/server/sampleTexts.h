/*
 * Holds the words of the sample letters and reports as constants, each in four languages. A Letter
 * joins a title and a text, and samplePost.cpp turns it into a mail through system or letterFrom.
 * Trade, neighbours, threat and advice make up neighboursLetters, while the other letters go into
 * sampleMails. Words that several letters share come first, since a constant must be defined
 * before another can be built from it.
 */
#pragma once

#include "server/words.h"

// What the sample mails say. A "|" parts the lines of a title or text.
namespace standIn {

struct Letter { Words title, text; };

// The languages stand in the same order everywhere: simplified Chinese, traditional Chinese,
// English, Korean. A text in the wrong place would show up in the wrong language. Each of these
// four needs its %s, where scouted puts the rounded number of troops.
constexpr Words about{"约%s", "約%s", "about %s", "약 %s"};
// The empty words serve letters that have no title, such as threat, or no text, such as spies and
// alarm, whose reports carry their matter in the annex.
constexpr Words nothing{"", "", "", ""}, throne{"王座", "王座", "The throne", "왕좌"}, yourReward{"您的奖励", "您的獎勵", "Your reward", "영주님의 보상"};
// Strings that follow each other without a comma are joined into one, so each language here is a
// single long text over several lines. A comma lost between two languages would join them and
// leave the last one empty.
constexpr Words novel{
    "亲爱的邻居：\n\n冬天很漫长，我的士兵每晚都讲着同样的故事。如今道路又干了，我想多看看这个王国。您能带我去那座古老的要塞吗？"
    "我会带上面包、奶酪和四十名弓兵，以防遇上狼群。\n\n盼早日回信。",
    "親愛的鄰居：\n\n冬天很漫長，我的士兵每晚都講著同樣的故事。如今道路又乾了，我想多看看這個王國。您能帶我去那座古老的要塞嗎？"
    "我會帶上麵包、乳酪和四十名弓兵，以防遇上狼群。\n\n盼早日回信。",
    "Dear neighbour,\n\nthe winter was long, and my soldiers told each other the same stories every night. Now that the roads are "
    "dry again I would like to see more of the kingdom. Would you show me the way to the old fortress? I shall bring bread, "
    "cheese and forty archers, in case we meet wolves.\n\nPlease answer soon.",
    "친애하는 이웃에게,\n\n겨울은 길었고, 병사들은 밤마다 같은 이야기만 했습니다. 이제 길이 다시 말랐으니 왕국을 더 둘러보고 싶습니다. "
    "오래된 요새로 가는 길을 알려 주시겠어요? 늑대를 만날지도 모르니 빵과 치즈, 그리고 궁병 마흔 명을 데려가겠습니다.\n\n답장을 기다리겠습니다."};

constexpr Letter trade{
    {"交易吗？", "交易嗎？", "Trade?", "거래할까요?"},
    {"我的木材多得烧不完，能用来换您一些石头吗？", "我的木材多得燒不完，能用來換您一些石頭嗎？",
     "I have more wood than I can burn. Would you give me some stone for it?", "나무가 땔 수 없을 만큼 많아요. 돌과 바꾸시겠어요?"}};
constexpr Letter neighbours{
    {"邻居", "鄰居", "Neighbours", "이웃"},
    {"早上好！我住在您田地后面的山上。您的城墙真不错。", "早安！我住在您田地後面的山上。您的城牆真不錯。",
     "Good morning! I live on the hill behind your fields. Nice walls.", "안녕하세요! 영주님 밭 뒤 언덕에 살아요. 성벽이 멋지네요."}};
constexpr Letter advice{
    {"请教", "請教", "Advice", "조언"},
    {"您发展得比我快。我该先建学院还是先建兵营？", "您發展得比我快。我該先建學院還是先建兵營？",
     "You are further than I am. What should I build first, the academy or the barracks?",
     "저보다 앞서 계시네요. 학원과 병영 중 무엇을 먼저 지어야 할까요?"}};
// The bar gives the title two lines: "News" and below it "Day 1".
constexpr Letter news{
    {"新闻|第1天", "新聞|第1天", "News|Day 1", "소식|첫째 날"},
    {"先建农场，再训练士兵，也别忘了给邻居写信！", "先建農場，再訓練士兵，也別忘了給鄰居寫信！",
     "Build farms first. Then train soldiers, and write to your neighbours!", "먼저 농장을 짓고, 병사를 훈련하고, 이웃에게 편지를 쓰세요!"}};
// The name of the alliance is part of the text and is the same in all four languages.
constexpr Letter invitation{
    {"加入我们吧", "加入我們吧", "Join us", "함께해요"},
    {"Iron Guard正在招募建设者，请考虑一下。", "Iron Guard正在招募建設者，請考慮一下。", "The Iron Guard looks for builders. Think about it.",
     "Iron Guard에서 건설자를 찾습니다. 생각해 보세요."}};
constexpr Letter repairs{
    {"维护补偿", "維護補償", "Repairs", "점검 보상"},
    {"抱歉让您久等了！感谢您的耐心，请收下这份补偿。", "抱歉讓您久等了！感謝您的耐心，請收下這份補償。",
     "Sorry for the pause! Please take this for your patience.", "기다리게 해서 죄송합니다! 감사의 선물을 받아 주세요."}};
constexpr Letter quietDay{
    {"平静的一天", "平靜的一天", "Quiet day", "조용한 하루"},
    {"什么也没发生，守卫们掷了一天骰子。", "什麼也沒發生，守衛們擲了一天骰子。", "Nothing happened. The guards played dice.",
     "아무 일도 없었습니다. 경비병들은 주사위 놀이를 했습니다."}};
constexpr Letter occupation{
    {"占领", "佔領", "Occupation", "점령"},
    {"这块地归您了。", "這塊地歸您了。", "This place is yours.", "이곳은 이제 영주님의 땅입니다."}};
constexpr Letter retreat{
    {"撤退", "撤退", "Retreat", "후퇴"},
    {"要塞已空无一人。", "要塞已空無一人。", "The fortress stands empty.", "요새가 비어 있습니다."}};
// The sender's name is written into each text, while the amounts come from the annex that
// sampleMails adds.
constexpr Letter shipment{
    {"物资运达", "物資運達", "A shipment", "보급품"},
    {"这是Mara送给您的。", "這是Mara送給您的。", "Mara sends you this.", "Mara가 보낸 물자입니다."}};
constexpr Letter titleWon{
    {"您的头衔", "您的頭銜", "Your title", "영주님의 칭호"},
    {"国王感谢您的效劳。", "國王感謝您的效勞。", "The king thanks you for your service.", "국왕이 영주님의 노고에 감사합니다."}};
// Here the bar is in the text and not in the title, so it is the message that has two lines.
constexpr Letter titleLost{
    {"失去头衔", "失去頭銜", "Title lost", "칭호 박탈"},
    {"国王很不高兴。|您的名字已被除名。", "國王很不高興。|您的名字已被除名。", "The king is not pleased.|Your name was struck out.",
     "국왕이 언짢아합니다.|영주님의 이름이 지워졌습니다."}};
// Used only when the player belongs to an alliance.
constexpr Letter war{
    {"正午开战", "正午開戰", "War at noon", "정오에 전쟁"},
    {"请大家前往西部山口，带上弓兵。", "請大家前往西部山口，帶上弓兵。", "Everybody to the western pass, please. Bring archers.",
     "모두 서쪽 고개로 와 주세요. 궁병을 데려오세요."}};
constexpr Letter threat{nothing, {"今晚让你的士兵待在家里。", "今晚讓你的士兵待在家裡。", "Keep your soldiers at home tonight.", "오늘 밤엔 병사들을 집에 두시지."}};
// Shares its title with dethroned, so a change to throne alters both mails.
constexpr Letter crowned{throne,
    {"王冠属于您了。它很沉重，请好好戴着。", "王冠屬於您了。它很沉重，請好好戴著。", "The crown is yours. It is heavy: wear it well.",
     "왕관은 영주님의 것입니다. 무거우니 잘 쓰세요."}};
constexpr Letter dethroned{throne, {"如今王座上坐着别人。", "如今王座上坐著別人。", "Somebody else sits there now.", "이제 다른 사람이 앉아 있습니다."}};
// The long text with its empty lines stands here as a letter of several paragraphs, next to others
// of one sentence.
constexpr Letter fortress{{"古老的要塞", "古老的要塞", "The old fortress", "오래된 요새"}, novel};
constexpr Letter targetReached{{"丰收|您达成了目标", "豐收|您達成了目標", "Harvest|You reached a target", "수확|목표를 달성했습니다"}, yourReward};
constexpr Letter winner{{"丰收|您是优胜者", "豐收|您是優勝者", "Harvest|You are the winner", "수확|우승하셨습니다"}, yourReward};
constexpr Letter spies{{"间谍", "間諜", "Spies", "첩자"}, nothing};
constexpr Letter alarm{{"警报", "警報", "Alarm", "경보"}, nothing};
constexpr Letter smithy{
    {"铁匠铺", "鐵匠鋪", "Smithy", "대장간"},
    {"一件精品已打造完成", "一件精品已打造完成", "A fine piece is done", "훌륭한 장비가 완성되었습니다"}};
// Serves two mails of the alliance, types 26 and 27, which differ in their annex.
constexpr Letter gift{
    {"活动", "活動", "Event", "이벤트"},
    {"每位成员都有一份礼物", "每位成員都有一份禮物", "A gift for every member", "모든 동맹원을 위한 선물"}};

}  // namespace standIn
