// One picture on the screen, made of batches.
#pragma once

#include <initializer_list>

class RenderBatch;

// Clears the screen to black, draws the batches in this order and empties them, but for the one to keep.
void DrawFrame(std::initializer_list<RenderBatch*> batches, const RenderBatch* kept = nullptr);
void DrawFrameKeeping(std::initializer_list<RenderBatch*> batches, std::initializer_list<const RenderBatch*> kept);
