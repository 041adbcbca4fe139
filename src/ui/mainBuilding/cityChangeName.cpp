/*
 * Asks for a new name and applies it through a dialog for one item, to which the name is handed as
 * "param".
 */
#include "ui/mainBuilding/cityChangeName.h"

#include "player.h"
#include "ui/common/buyAndUseItem.h"
#include "vq/lang.h"
#include "vq/text.h"

using vq::lang::getStrByID;

UI_cityChangeName::UI_cityChangeName()
{
    constexpr int NAME_LEN = 16;
    openRename({5247, getStrByID(5243), vq::format(getStrByID(5244), NAME_LEN / 2, NAME_LEN), 5245}, player.getName(), NAME_LEN);
}

void UI_cityChangeName::rename(const std::string& name)
{
    constexpr std::int64_t charter = 20351;
    // The callback's Ref keeps this page alive until it has run, and setName() precedes the
    // message because listeners read the name back from player.
    addModalUI(make<UI_buyAndUseItem>(charter, 1, UI_buyAndUseItem::Callback(), Record(), Record{{"param", name}},
                                      [alive = Ref<UI>(this), name] {
                                          player.setName(name);
                                          vq::sendMsg<MSG::CHANGE_CITYNAME>();
                                          alive->close();
                                      }));
}
