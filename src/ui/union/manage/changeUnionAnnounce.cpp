/*
 * Opens a popup with the present announcement to edit and sends the text on confirmation; the
 * popup closes when the request is done, not at the tap.
 */
#include "ui/union/manage/changeUnionAnnounce.h"

#include "obj/alliance/unionHttpHelper.h"
#include "player.h"
#include "vq/lang.h"

UI_changeUnionAnnounce::UI_changeUnionAnnounce(const std::string& text, std::function<void(const std::string&)> onDone)
{
    constexpr int mostWords = 100;
    openPopup("changeUnionAnnounce.json", vq::lang::getStrByID(5453));
    announcement.emplace(*root, mostWords, text);
    onTap("Button_cancel", [this] { close(); });
    onTap("Button_confirm", [this, onDone = std::move(onDone)] {
        // The text is copied at the tap, so onDone hears what was sent even if the field changes
        // meanwhile. The Ref keeps the popup alive for close().
        const auto done = [this, alive = Ref<UI>(this), onDone, written = announcement->text()] {
            onDone(written);
            close();
        };
        player.unionHttpHelper->changeUnionAnnounce(announcement->text(), done, showLoading(&widget("Button_confirm")));
    });
}
