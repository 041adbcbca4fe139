#include "ui/quest/activateVIP.h"

#include "vq/lang.h"

UI_activateVIP::UI_activateVIP()
{
    openPopup("activateVIP.json", vq::lang::getStrByID(1403));
    for (const char* button : {"Button_vip", "Button_privileges"}) {
        onTap(button, [this] {
            close();
            showNotOpenYet();
        });
    }
}
