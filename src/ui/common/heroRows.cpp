/*
 * Prepares one row pattern in the constructor and clones it for each hero, so a strip chosen by
 * the caller is fitted in only once. The finished row goes into the list and is also returned, so
 * the caller can add to it.
 */
#include "ui/common/heroRows.h"

#include "config.h"
#include "engine/layout.h"
#include "engine/widgets.h"

using namespace engine;

HeroRows::HeroRows(ListView& list_, const std::string& foot) : list(list_)
{
    const Ref<Node> patterns = loadLayout(config.dirUI.root + "heroRows.json");
    pattern = patterns->get("Panel_hero").clone();
    if (foot.empty()) return;
    const Ref<Node> strip = patterns->get(foot).clone();
    const double width = pattern->size().width, height = pattern->size().height + strip->size().height;
    pattern->setSize(width, height);
    // The head moves up to make room for the strip. With a pattern 100 high and a strip of 40, the
    // row becomes 140 high, the head sits at 40 and the backgrounds are centred at 70.
    pattern->get("Panel_head").setPosition(0, strip->size().height);
    for (const char* background : {"Image_bg", "Image_selected"}) {
        pattern->get(background).setSize(width, height);
        pattern->get(background).setPosition(width / 2, height / 2);
    }
    strip->setPosition(0, 0);
    pattern->addChild(strip);
}

Ref<Node> HeroRows::add(const Entry& hero)
{
    Ref<Node> row = pattern->clone();
    row->get<Image>("Image_head").setImage(config.dirUI.headPicture(hero.sid));
    row->get<Label>("Label_name").setText(hero.name);
    row->get<Label>("Label_lv").setText(hero.level);
    row->get<Label>("Label_text").setText(hero.text);
    list.append(row);
    return row;
}
