#include "engine/DrawFrame.h"

#include "engine/RenderBatch.h"
#include "foundation/Screen.h"
#include "platform/Device.h"

void DrawFrame(std::initializer_list<RenderBatch*> batches) {
  for (RenderBatch* batch : batches) batch->PreRender();
  platform::Clear({0, 0, 0, 1});
  for (RenderBatch* batch : batches) {
    batch->Render(static_cast<float>(frameSeconds));
    batch->Clear();
  }
}
