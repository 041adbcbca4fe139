#include "ui/mainBuilding/cityChangeName.h"

#include "player.h"
#include "ui/common/buyAndUseItem.h"
#include "ui/common/dialogs.h"
#include "vq/lang.h"
#include "vq/text.h"

using namespace engine;
using vq::lang::getStrByID;

namespace {
constexpr int NAME_LEN = 16;                    // columns: a wide character takes two
constexpr std::int64_t charter = 20351;
}

UI_cityChangeName::UI_cityChangeName()
{
    openPage("cityRename.json", getStrByID(5247));
    label("Label_hint").setText(getStrByID(5243));
    label("Label_rule").setText(vq::format(getStrByID(5244), NAME_LEN / 2, NAME_LEN));
    label("Label_prompt").setText(getStrByID(5245));
    label("Label_input").setText(player.getName());
    input = vq::uiHelper::labelBind2EditBox(label("Label_input"));
    input->setMaxLength(NAME_LEN);
    widget<Button>("ImageView_confirm").setCaption(getStrByID(1209));
    onTap("ImageView_confirm", [this] { confirm(); });
}

void UI_cityChangeName::confirm()
{
    const std::string name = input->getString();
    if (name.empty()) return addModalUI(make<UI_successBox>(getStrByID(5312), getStrByID(5313)));
    addModalUI(make<UI_buyAndUseItem>(charter, 1, UI_buyAndUseItem::Callback(), Record(), Record{{"param", name}},
                                      [alive = Ref<UI>(this), name] {
                                          player.setName(name);
                                          vq::sendMsg<MSG::CHANGE_CITYNAME>();
                                          alive->close();
                                      }));
}
