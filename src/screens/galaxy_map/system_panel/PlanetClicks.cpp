#include "screens/galaxy_map/system_panel/PlanetClicks.h"

#include "app/CAsh.h"
#include "engine/ArtCells.h"
#include "foundation/Screen.h"
#include "galaxy/Places.h"
#include "gui/GuiContext.h"
#include "gui/GuiControl.h"
#include "gui/controls/ImageButton.h"
#include "screens/galaxy_map/MapState.h"
#include "screens/galaxy_map/orders/PlanetOrders.h"
#include "screens/galaxy_map/system_panel/SystemPanel.h"

namespace galaxyMapView {

PlanetMouseOverCallback PlanetMouseOverCallback::entering(true), PlanetMouseOverCallback::leaving(false);
PlanetMouseClickCb PlanetMouseClickCb::instance;
StarMouseClickCb StarMouseClickCb::instance;
StarHoverCallback StarHoverCallback::entering(true), StarHoverCallback::leaving(false);

namespace {

template <class Function>
void VisitSelectors(const GuiControl& row, Function visit) {
  const GuiControl* panel = row.GetParent();
  for (const char* name : {"SelectorOverlayLeft", "SelectorOverlayRight"}) {
    if (GuiControl* selector = panel ? panel->FindChild(name, false) : nullptr)
      visit(static_cast<ImageButton&>(*selector));
  }
}

// The panel keeps its controls while one of their clicks is handled; what the click has changed shows a frame later.
class PanelClick {
 public:
  PanelClick() {
    systemPanel.planetClickInProgress = true;
    view.commandMessages.clear();
  }
  ~PanelClick() {
    systemPanel.planetClickInProgress = false;
    view.planetPanelDirty = true;
  }
  PanelClick(const PanelClick&) = delete;
  PanelClick& operator=(const PanelClick&) = delete;
};

void OpenPlanetScreen(u32 planetId) {
  SetScreen(Screen::Planet);
  pAsh->PlanetView(planetId, true, true);
}

bool IsSurveying() {
  return view.pendingOrder == OrderKind::SurveyPlanet || view.pendingOrder == OrderKind::SurveySystem;
}

}  // namespace

bool PlanetMouseOverCallback::operator()(GuiControl* row, u32) {
  const auto mark = reinterpret_cast<std::uintptr_t>(row);
  if (enters_) {
    VisitSelectors(*row, [&](ImageButton& selector) {
      selector.SetAllRects(GetCell(ArtCell::RowSelector));
      selector.SetUserValue(mark, 0);
      selector.SetVisible(true);
      selector.SetPosition(selector.GetPosition().x, row->GetPosition().y);
    });
    row->SetBackgroundOpacity(30);
    guiContext.PlaySound("gmPlanetHover");
    return true;
  }
  VisitSelectors(*row, [&](ImageButton& selector) {
    if (selector.GetUserValue(0) == mark) selector.SetVisible(false);
  });
  row->SetPressed(false);
  row->SetBackgroundOpacity(0);
  return true;
}

bool PlanetMouseClickCb::operator()(GuiControl* row, u32) {
  const bool isClick =
      button == MouseButton::Left && !pressed && !doubleClick && !view.pickedUpShip && row->IsMouseDown();
  if (!isClick) {
    if (pressed) {
      VisitSelectors(
          *row, [](ImageButton& selector) { selector.SetAllRects(GetCell(ArtCell::RowSelector, ArtState::pressed)); });
    }
    const GuiControl* panel = row->GetParent();
    for (const auto& other : panel ? panel->GetChildren() : GuiControl::ControlList{}) {
      if (other.get() != row && other->GetName().starts_with("linkArea")) other->SetPressed(false);
    }
    return true;
  }
  guiContext.PlaySound("gmPlanetClick");
  const PanelClick click;
  const u32 planetId = u32(row->GetUserValue(0));
  if (IsPlanetOrder(view.pendingOrder)) {
    OrderToPlanet(planetId);
  } else {
    OpenPlanetScreen(planetId);
  }
  return true;
}

bool StarMouseClickCb::operator()(GuiControl*, u32) {
  if (button != MouseButton::Left || pressed || doubleClick || !IsSurveying()) return true;
  const u32 system = quorvex_helpers::GetSystemInSubSector(pAsh->currentSector, pAsh->currentSubSector);
  if (!system) return true;
  guiContext.PlaySound("gmStarClick");
  const PanelClick click;
  OrderToStar(system);
  return true;
}

bool StarHoverCallback::operator()(GuiControl*, u32) {
  systemPanel.starHoverHighlight = enters_ && IsSurveying();
  return true;
}

}  // namespace galaxyMapView
