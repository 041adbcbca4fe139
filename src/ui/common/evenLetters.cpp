/*
 * Gives a group of buttons one letter size: the first pass finds the smallest that fitCaption()
 * returns, the second sets it everywhere.
 */
#include "ui/common/evenLetters.h"

#include "engine/widgets.h"

#include <limits>

using namespace engine;

void evenLetters(const std::vector<Button*>& buttons)
{
    double letters = std::numeric_limits<double>::max();
    for (Button* button : buttons) letters = std::min(letters, button->fitCaption());
    for (Button* button : buttons) button->caption().setFontSize(letters);
}
