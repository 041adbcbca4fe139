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
// type      node panel image label bitmapLabel button progress slider check list scroll page map input stack
// all       name pos size anchor scale (number or [x, y]) rotation z tag visible opacity tint clip touch children
//           style: an entry of ui/style.json, whose fields are the defaults. Its colours and fonts can be named, too.
// panel     image slice, or color. A panel that shows something keeps touches from what lies below it; a clear one does
//           so only with "touch": true.
// image     image slice [left, top, right, bottom]
// label     text lang font color bold align valign outline (colour) area [w, h] (size means the same)
//           lines: at most so many, cut with an ellipsis; otherwise a text too long for its area gets smaller first
// button    as image and label, enabled; off and offColor: picture and caption while it is not
// progress  image slice percent
// slider    image slice (the bar) fill fillSlice knob percent
// check     image (off) on checked
// list      margin; its children are the rows      page: its children are the pages
// scroll    inner [w, h] horizontal vertical       map: inner [w, h] zoom [smallest, largest]
// stack     margin
// input     mode (any numbers password lines) max
//
// A file that can't be read gives an empty panel of the design size and one log line with file and place.
Ref<Node> loadLayout(const std::string& path);

// Gives the text of a "lang" field; the game sets it once.
void setLayoutTexts(std::function<std::string(int)> textOf);

}  // namespace engine
