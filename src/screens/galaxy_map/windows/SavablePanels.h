// Panels that the player can drag and lock, and that stand where he left them when the program starts again.
#pragma once

class Window;

namespace galaxyMapView {

struct SavablePanelKeys {
  const char *x, *y, *locked;  // of the settings
};
inline constexpr SavablePanelKeys taskForcePanelKeys{"GalaxyMap_TaskforcePanelX", "GalaxyMap_TaskforcePanelY",
                                                     "GalaxyMap_TaskforcePanelLocked"};
inline constexpr SavablePanelKeys planetPanelKeys{"GalaxyMap_PlanetPanelX", "GalaxyMap_PlanetPanelY",
                                                  "GalaxyMap_PlanetPanelLocked"};
inline constexpr SavablePanelKeys legendWindowKeys{"GalaxyMap_LegendsWindowX", "GalaxyMap_LegendsWindowY",
                                                   "GalaxyMap_LegendsWindowLocked"};

// Lock button, drag area and callbacks of a panel whose header has been set.
void MakePanelSavable(Window& panel, const SavablePanelKeys& keys);
// The saved place; a coordinate that isn't saved stays as it is given.
struct SavedPanelPlace {
  float x, y;
  bool locked;
};
SavedPanelPlace ReadPanelPlace(const SavablePanelKeys& keys, float defaultX, float defaultY);

}  // namespace galaxyMapView
