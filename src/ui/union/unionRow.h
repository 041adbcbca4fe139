#pragma once

#include "engine/scrolling.h"

struct UnionInfo;

// Appends an alliance to a list. The screen binds Button_view, Button_refuse and Button_join, or hides them.
engine::Ref<engine::Node> addUnionRow(engine::ListView& list, const UnionInfo& info);
