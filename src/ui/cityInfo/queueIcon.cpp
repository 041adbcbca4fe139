/*
 * Draws one queue on a panel that belongs to the screen. refresh() puts the icon back on its front
 * and shows the work, the call of an idle fixed queue, or neither; heartbeat() then turns an icon
 * that is visible and busy. A turn squeezes the panel to nothing and widens it again, with the
 * faces exchanged in between.
 */
#include "ui/cityInfo/queueIcon.h"

#include "config.h"
#include "obj/cdBox.h"
#include "player.h"
#include "ui/common/countdown.h"
#include "vq/sequenceAniHelper.h"

using namespace engine;

QueueIcon::QueueIcon(const Queue& queue_, Node& panel) : queue(queue_), icon(&panel), width(panel.scaleX())
{
    refresh();
}

bool QueueIcon::busy() const
{
    return player.cdBox->getCD(queue.cdType) > 0;
}

void QueueIcon::refresh()
{
    // A turn may be under way. It has to stop first, or its call would still swap the face after
    // this reset, and it can leave the panel at any width, hence the stored one.
    icon->stopAllActions();
    icon->setScale(width, icon->scaleY());
    sinceFlip = 0;
    showFace(false);
    icon->get("Panel_anim").removeAllChildren();
    icon->get("Image_icon").setVisible(true);
    icon->get<ProgressBar>("ProgressBar_countdown").setPercent(100);
    if (busy()) {
        const std::string subject = queue.subject(player.cdBox->getCDInfo(queue.cdType));
        if (!subject.empty()) icon->get<Image>("Image_icon2").setImage(subject);
        showCountdown(*icon, queue.cdType);
        if (!icon->visible()) return;                   // folded away: works in the open only
        icon->get("Image_icon").setVisible(false);
        animate(queue.work, queue.frames, queue.frameTime);
    } else if (queue.fixed) {
        animate("free", 17, 1.0 / 9);
    }
}

void QueueIcon::heartbeat(double dt)
{
    constexpr double faceTime = 3;
    if (!icon->visible() || !busy()) return;
    showCountdown(*icon, queue.cdType);
    sinceFlip += dt;
    // The count restarts as a turn begins, so of about three seconds one goes to turning and two
    // to rest.
    if (sinceFlip > faceTime) flip();
}

void QueueIcon::flip()
{
    constexpr double half = 0.5;
    sinceFlip = 0;
    const bool back = !showsBack;
    // The faces change at width 0, when neither can be seen. The back ends at the negative width,
    // and the next turn comes back through 0.
    icon->run(action::sequence({action::scaleTo(half, 0, icon->scaleY()), action::call([this, back] {
                                    showFace(back);
                                    icon->get("Image_icon").setVisible(false);
                                    if (!back) animate(queue.work, queue.frames, queue.frameTime);
                                }),
                                action::scaleTo(half, back ? -width : width, icon->scaleY())}));
}

void QueueIcon::showFace(bool back)
{
    showsBack = back;
    for (const char* front : {"ProgressBar_countdown", "Panel_anim"}) icon->get(front).setVisible(!back);
    for (const char* behind : {"Image_bg", "Image_icon2Bg"}) icon->get(behind).setVisible(back);
    icon->get<Image>("Image_floor").setImage(config.dirUI.common + (back ? "cd_icon_border.png" : "cd_icon_bg.png"));
}

void QueueIcon::animate(const char* name, int frames, double frameTime)
{
    Node& place = icon->get("Panel_anim");
    place.removeAllChildren();
    Ref<Image> work = vq::sequenceAniHelper::createAnimSprite("cdlist", name, frames, frameTime);
    // Compares addresses, not letters: callers have to pass queue.work itself for the work, not a
    // string that reads the same.
    work->setAdditive(name != queue.work);              // the idle one's call is a light
    work->setPosition(place.size().width / 2, place.size().height / 2);
    place.addChild(work);
}
