/*
 * Shows the alliance's language as marked and sends another choice to the server.
 */
#include "ui/union/manage/unionLanguage.h"

#include "obj/alliance/alliance.h"
#include "player.h"
#include "vq/lang.h"

UI_unionLanguage::UI_unionLanguage()
{
    openLanguages(vq::lang::getStrByID(1266), player.getAlliance()->getUnionLanguage());
    constexpr double promptHeight = 45;
    label("Label_prompt").setText(vq::lang::getStrByID(1265));
    widget("Panel_languages").setPosition(0, -promptHeight);
}

void UI_unionLanguage::choose(int id)
{
    const std::int64_t before = marked();
    // The mark is taken away while the request runs: success marks the new id, failure puts back
    // the one saved above.
    mark(0);
    operate(&widget(placeOf(id)), allianceChannel, 61, {{"langID", id}}, [this, id](const Record&) {
        mark(id);
        player.getAlliance()->setUnionLanguage(id);
        // Sent after the new language is stored, so listeners that read it get the new value.
        vq::sendMsg<MSG::UNION_DATA_PREPARED>(dirtyType::BASEINFO);
    }, [this, before](const Record&) { mark(before); });
}
