#include "engine/DrawFrame.h"

#include <algorithm>

#include "engine/RenderBatch.h"
#include "foundation/Screen.h"
#include "platform/Device.h"

void DrawFrame(std::initializer_list<RenderBatch*> batches, const RenderBatch* kept) {
  DrawFrameKeeping(batches, {kept});
}

void DrawFrameKeeping(std::initializer_list<RenderBatch*> batches, std::initializer_list<const RenderBatch*> kept) {
  for (RenderBatch* batch : batches) batch->PreRender();
  platform::Clear({0, 0, 0, 1});
  for (RenderBatch* batch : batches) {
    batch->Render(float(frameSeconds));
    if (!std::ranges::count(kept, batch)) batch->Clear();
  }
}
