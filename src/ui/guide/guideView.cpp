/*
 * Puts the tutorial on the current scene: dialogue, pointer or gift as a modal screen, and a lock
 * while a save is pending. `shown` holds the latest such screen; aim and setCaption reach it only
 * if it is a pointer, and clear closes it. The lock is not kept in `shown`, so clearing a row
 * leaves it in place; it goes through the function that lock returns. showGuide installs all this
 * as the stage of player.guide, which must exist by then.
 */
#include "ui/guide/guideView.h"

#include "dataMgr/guide.h"
#include "game.h"
#include "player.h"
#include "scene/city/lead.h"
#include "scene/scene.h"
#include "ui/guide/guideDlg.h"
#include "ui/guide/guideOper.h"
#include "ui/guide/guideUnion.h"
#include "ui/guide/noviceGift.h"
#include "vq/sequenceAniHelper.h"
#include "vq/tables/systemRows.h"
#include "vq/uiHelper.h"

using namespace engine;

namespace {

// Keeps the player from everything but the tutorial until a save point is answered.
class SaveLock : public UI
{
public:
    SaveLock()
    {
        auto cover = make<Panel>();
        cover->setSize(game.visibleSize);
        // The cover fills the visible area and takes touches, so they don't reach what lies below.
        // Rows lie one level higher and can still be tapped.
        cover->setTouchEnabled(true);
        const Ref<Image> turning = vq::sequenceAniHelper::createAnimSprite("common", "loading", 15, 1.0 / 15);
        turning->setAdditive(true);
        turning->setScale(vq::uiHelper::RA_scaleMax);
        turning->setPosition(game.visibleSize.width / 2, game.visibleSize.height / 2);
        cover->addChild(turning);
        uiLayer->addChild(cover);
    }
};

class GuideView : public GuideStage
{
public:
    void show(const GuideRow& row) override
    {
        constexpr int dialogue = 1, plot = 4;
        if (!game.curScene) return;
        // Pages must go before the pointer is added, as closePages would close that modal screen
        // too.
        if (row.type == plot) closePages();
        if (row.type == dialogue) add(make<UI_guideDlg>(row));
        else add(make<UI_guideOper>(row));
    }

    void showGift() override { add(make<UI_noviceGift>()); }

    void clear() override
    {
        // `shown` is emptied first, so that whatever close sets off finds no current screen.
        if (const Ref<UI> gone = std::exchange(shown, nullptr)) gone->close();
    }

    bool aim(GuideTarget target) override
    {
        auto* pointer = dynamic_cast<UI_guideOper*>(shown.get());
        if (pointer) pointer->onBind2Node(std::move(target));
        // False for a dialogue, the gift or no screen at all: the target was then not taken over.
        return pointer != nullptr;
    }

    void setCaption(const std::string& text, Color color) override
    {
        if (auto* pointer = dynamic_cast<UI_guideOper*>(shown.get())) pointer->setTxt(text, color);
    }

    void openAlliances() override
    {
        if (game.curScene) game.curScene->addUI(make<UI_guideUnionJoin>());
    }

    std::function<void()> lock() override
    {
        // Without a scene the result is an empty function, which must be tested before it is
        // called.
        if (!game.curScene) return {};
        const auto lock = make<SaveLock>();
        game.curScene->addModalUI(lock, GuideScreen::lockZ);
        return [lock] { lock->close(); };
    }

    bool astray() const override
    {
        const Ref<Scene> scene = game.curScene;
        if (!scene || scene->changing() || scene->showsServerError() || (scene->mapLevel != Scene::CITY && scene->mapLevel != Scene::GUIDE_BATTLE)) return false;
        const auto* row = dynamic_cast<const GuideScreen*>(shown.get());
        // An open screen that leads on, or one that is no GuideScreen, such as the gift, means
        // that the player isn't lost.
        if (shown && shown->isValid() && (!row || row->leadsOn())) return false;
        // A pointer that leads nowhere is itself a modal screen, so one is expected then and none
        // otherwise. Any more, the save lock included, give false.
        const int own = shown && shown->isValid() ? 1 : 0;
        return scene->countUI(UI::Type::normal) == 0 && scene->countUI(UI::Type::modal) == own;
    }

    void toCity(std::function<void()> there) override
    {
        lead::inCity([there = std::move(there)](cityMap&) { there(); });
    }

private:
    void add(const Ref<UI>& screen)
    {
        // Replaces the reference without closing the earlier screen; that is left to clear.
        shown = screen;
        game.curScene->addModalUI(screen, GuideScreen::rowZ);
    }

    // The city lies open.
    static void closePages()
    {
        const Ref<Scene> scene = game.curScene;
        if (!scene) return;
        scene->removeAllUI();
        // Goes through a copy, since closing a screen can change the scene's list. The save lock
        // is spared, or the player could act before the save is answered.
        for (const Ref<UI>& screen : std::vector(scene->screens()))
            if (screen->type() == UI::Type::modal && !dynamic_cast<SaveLock*>(screen.get())) screen->close();
    }

    Ref<UI> shown;
};

}  // namespace

void showGuide()
{
    player.guide->stage = std::make_unique<GuideView>();
}
