/*
 * Fills the page of a letter. A notice gets a fixed picture and name, any other letter the
 * sender's, with a way to his profile and to a new mail to him. The text comes last in both cases.
 */
#include "config.h"
#include "playerData/lordName.h"
#include "ui/common/playerInfo.h"
#include "ui/mail/mailContent.h"
#include "ui/mail/mailViews.h"
#include "ui/mail/writeMail.h"
#include "vq/lang.h"

using vq::lang::getStrByID;

void letter(MailPage& page)
{
    enum Place : std::size_t { HEAD, TAG };
    const MailInfo& mail = page.mail;
    if (mail.type == NOTICE) page.person(config.dirUI.common + "systemHeadPic.png", getStrByID(7923));
    else {
        UI_mailContent& reader = page.reader;
        page.person(config.dirUI.headPicture(vq::num(page.annex, HEAD)), lordName(vq::text(page.annex, TAG), mail.sendName), {},
                    [&reader, id = mail.sendId] { reader.addUI(make<UI_playerInfo>(id)); });
        page.button(getStrByID(7921), [&reader, name = mail.sendName] { reader.addUI(make<UI_writeMail>(name)); });
        page.button(getStrByID(7922), [] {});
    }
    page.text(mail.content);
}
