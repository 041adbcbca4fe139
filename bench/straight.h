#pragma once

#include "engine/processorTime.h"
#include "engine/renderer.h"

#include <SDL.h>

#include <vector>

// What a frame costs without our tree: the same quads sent straight to the graphics driver, in as few calls.

inline void drawStraight(SDL_Renderer* driver, const std::vector<engine::Renderer::Batch>& batches)
{
    SDL_RenderClear(driver);
    for (const engine::Renderer::Batch& batch : batches) {
        SDL_RenderGeometry(driver, batch.texture, reinterpret_cast<const SDL_Vertex*>(batch.corners.data()),
                           static_cast<int>(batch.corners.size()), batch.order.data(), static_cast<int>(batch.order.size()));
    }
    SDL_RenderPresent(driver);
}
