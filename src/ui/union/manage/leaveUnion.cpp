/*
 * Asks the player twice and then sends the request that ends his membership or disbands his
 * alliance. The way passed in picks one row of texts, which holds the words as well as the
 * operation number, so the steps are the same for both cases. Local data stays as it is until the
 * server has replied.
 */
#include "ui/union/manage/leaveUnion.h"

#include "obj/alliance/alliance.h"
#include "player.h"
#include "ui/common/dialogs.h"
#include "ui/msgBox/msgBox.h"
#include "vq/lang.h"

using namespace engine;
using vq::lang::getStrByID;

namespace {

struct Texts {
    int lines[3], button, title, first, second, ok, done, operation;
};
// Way is the index, so the rows must keep the order of that enum: LEAVE is 0 and sends operation
// 4, DISBAND is 1 and sends 5.
constexpr Texts texts[] = {{{1880, 1881, 1882}, 1841, 1841, 1886, 1887, 1841, 1889, 4},
                           {{1890, 1891, 1892}, 1840, 5019, 1893, 1894, 1209, 1895, 5}};

}  // namespace

UI_leaveUnion::UI_leaveUnion(Way way)
{
    const Texts& words = texts[way];
    openPopup("leaveUnion.json", getStrByID(1884));
    for (int line = 0; line < 3; ++line) label("Label_line" + std::to_string(line + 1)).setText(getStrByID(words.lines[line]));
    widget<Button>("Button_leave").setCaption(getStrByID(words.button));
    const auto leave = [this, &words] {
        operate(nullptr, allianceChannel, words.operation, Record::object(), [this, &words](const Record&) {
            closeAll();
            player.getAlliance()->setUnionID(0);
            addModalUI(make<UI_successBox>(getStrByID(words.title), getStrByID(words.done)));
        });
    };
    onTap("Button_leave", [this, &words, leave] {
        const MsgBoxTexts question{getStrByID(words.title), getStrByID(words.first), getStrByID(words.ok), getStrByID(2412)};
        UI_msgBox::askTwice(*this, question, getStrByID(words.second), leave);
    });
}
