#include "screens/galaxy_map/MapState.h"

#include "gui/FadeTimes.h"
#include "gui/Window.h"

namespace galaxyMapView {

MapState view;

MapState::MapState() {
  interfaceFadeTimer.remaining = interfaceFadeTimer.duration = standardFade;
  officeSlideTimer.remaining = officeSlideTimer.duration = 0.25f;
}

void MakeMapWindows() {
  for (std::shared_ptr<Window>* window :
       {&view.SystemPanel, &view.taskForcePanelWindow, &view.ordersWindow, &view.buttonBarWindow, &view.topBarWindow,
        &view.objectListsButtonWindow, &view.taskForceInfoWindow, &view.shipDetailWindow}) {
    if (!*window) *window = std::make_shared<Window>();
  }
}

}  // namespace galaxyMapView
