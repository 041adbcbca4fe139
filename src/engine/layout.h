#pragma once

#include "engine/node.h"

#include <functional>
#include <string>

namespace engine {

// Reads a layout: JSON, one widget a line, designed for 640 x 960 points.
//
//   {"type": "panel", "name": "Panel_cost", "pos": [20, 80], "size": [600, 120], "tag": -99, "children": [
//     {"type": "label", "name": "Label_time", "pos": [300, 60], "font": 22, "color": "#fff4d0", "lang": 1503} ]}
//
// type: node panel image label bitmapLabel button progress slider check list scroll page map input stack
// common: name pos size anchor scale (number or [x, y]) rotation z tag visible opacity color clip touch children
// image, button, progress: image slice [left, top, right, bottom]   label, button: text lang font bold align valign
//   area outline      list, stack: margin      style: names an entry of ui/style.json, whose fields are the defaults
// A file that can't be read gives an empty panel of the design size and one log line with file and place.
Ref<Node> loadLayout(const std::string& path);

// Gives the text of a "lang" field; the game sets it once.
void setLayoutTexts(std::function<std::string(int)> textOf);

}  // namespace engine
