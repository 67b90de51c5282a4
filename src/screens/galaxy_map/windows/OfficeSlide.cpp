#include "screens/galaxy_map/windows/OfficeSlide.h"

#include "foundation/Screen.h"
#include "gui/OnScreen.h"
#include "gui/Window.h"
#include "screens/dialogs/InGameWindows.h"
#include "screens/galaxy_map/MapState.h"
#include "screens/galaxy_map/windows/WindowDrawing.h"
#include "screens/galaxy_map/windows/WindowLayers.h"

namespace galaxyMapView {

void ComposeOffice() {
  Window* office = processWindows.officeWindow.get();
  if (!office) return;
  const bool open = processWindows.officeWindowOpen;
  CountdownTimer& slide = view.officeSlideTimer;
  if (!open && slide.GetProgress() < epsilon) {
    office->SetVisible(false);
  } else {
    office->SetVisible(true);
    SetActiveControl(office);
    slide.Update(open ? float(frameSeconds) : -float(frameSeconds));
    SetMayLeaveScreen(*office, slide.GetProgress() < 1);
    office->SetPosition(office->GetPosition().x, -office->GetHeight() * (1 - slide.GetProgress()));
  }
  DrawInItsLayer(office);
}

}  // namespace galaxyMapView
