#pragma once

#include "engine/batches.h"

struct SDL_Rect;

namespace engine {

// SDL's software renderer counts pixels x texture places in 32 bits: a large quad overflows them and it reads anywhere.
// Cuts such quads into pieces, only where `seen` shows them.
void cutLargeQuads(std::vector<Corner>& corners, const SDL_Rect& seen);

}  // namespace engine
