// The map's frame of windows: which lies over which, the top bar, the rows of buttons and the legend.
#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "foundation/Ids.h"
#include "gui/Callbacks.h"
#include "gui/Placement.h"
#include "screens/galaxy_map/orders/OrderKind.h"

class CFontRender;
class GuiControl;
class Label;
class Window;

namespace galaxyMapView {

// --- Layers

void SetActiveControl(GuiControl* window);                                   // raises it
void CollectWindowLayers(std::vector<std::pair<GuiControl*, u32>>& layers);  // highest first
void RaiseLists();  // over the panels, but under the buttons that close them again
void SetupMapLighting();
bool IsPointOverControl(const GuiControl* control, int x, int y);  // a visible one, edges included

// --- Top bar

void BuildTopBar();
void UpdateTreasuryTooltip();
void UpdateCommandPoints();
// A line of text, as large as its text.
std::shared_ptr<Label> AddLabel(CFontRender* font, int x, int y, const std::string& text, u32 colour,
                                GuiControl& parent, Alignment vAlign = Alignment::Top,
                                Alignment hAlign = Alignment::Left);

// --- Buttons

void BuildButtonBar();
bool ShowLegendLayer();                      // shows or hides the legend
bool SyncLegendToggle();                     // the toggle follows the legend
bool PressOrderButton(OrderKind orderKind);  // the entry of the orders menu, as if the player clicked it

// For controls that only keep clicks away from the map.
class ReturnTrueOnClickCallback : public MouseButtonEventCallback {
 public:
  bool operator()(GuiControl*, u32) override { return true; }
  static ReturnTrueOnClickCallback instance;
};

// --- Panels that the player can drag and lock, and that remember it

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

// --- Legend

void SetLegendExpanded(bool expand);
void RestoreLegendWindow();
void PlaceLegendWindow();  // each frame: clear of the bars
void ConnectLegendCloseButton();

}  // namespace galaxyMapView
