// The lattice of lines behind several screens.
#pragma once

struct Colour;
struct IntRect;
class RenderBatch;

// Lines over a rectangle of pixels. Columns run over the whole height, or from row to row; the highlight is a second,
// fainter line inside each.
void DrawGrid(RenderBatch& batch, const IntRect& clip, int offsetX, int offsetY, int lineWidth, float cellWidth,
              float cellHeight, const Colour& colour, bool fullHeightColumns, bool highlight, int layer);
