#include "screens/galaxy_map/windows/WindowDrawing.h"

#include "app/CAsh.h"
#include "engine/RenderBatch.h"
#include "foundation/Screen.h"
#include "gui/Window.h"
#include "screens/galaxy_map/MapState.h"

namespace galaxyMapView {

int GetWindowLayer(GuiControl* window) {
  return int(view.windowLayers[window]);
}

// Hover texts and fades need the update.
void Draw(GuiControl* control, int layer) {
  if (!control) return;
  control->Update(float(frameSeconds));
  control->Render(pAsh->dirDraw.get(), 0, *view.interfaceBatch, u32(layer));
}
void DrawInItsLayer(GuiControl* window) {
  if (window) Draw(window, GetWindowLayer(window));
}

}  // namespace galaxyMapView
