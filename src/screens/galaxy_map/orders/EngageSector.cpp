#include "screens/galaxy_map/orders/EngageSector.h"

#include <algorithm>

#include "app/CAsh.h"
#include "fleet/rounds/RoundCommands.h"
#include "fleet/rounds/TacticalRound.h"
#include "fleet/ships/ShipFacts.h"
#include "fleet/task_forces/TaskForceHandle.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/InstancedCombat.h"
#include "galaxy/ObjectsNearCell.h"
#include "galaxy/Places.h"
#include "galaxy/RaceEvent.h"
#include "galaxy/Races.h"
#include "gui/Drawing.h"
#include "gui/controls/Label.h"
#include "race/CRace.h"
#include "screens/galaxy_map/MapState.h"
#include "screens/galaxy_map/ShipChecks.h"
#include "screens/galaxy_map/renderer/Selectors.h"
#include "screens/galaxy_map/windows/PanelLooks.h"
#include "screens/galaxy_map/windows/PanelPlaces.h"

namespace galaxyMapView {

// --- The click

// The first armed ship there leads the fight.
static const OBJ_DEF* FindArmedPlayerObjectInSubSector() {
  for (u32 id = 1; id <= gameState.objectCount; ++id) {
    const OBJ_DEF* ship = FindLiveObject(id);
    if (!ship || ship->owner != pAsh->playerRaceId || ship->sector != pAsh->currentSector ||
        ship->subSector != pAsh->currentSubSector) {
      continue;
    }
    if (std::ranges::any_of(ship->weaponComponent, [](WeaponTech weapon) { return weapon != WeaponTech::None; }))
      return ship;
  }
  return nullptr;
}

static void EngageDisplayedCell() {
  const u32 sector = pAsh->currentSector, subSector = pAsh->currentSubSector;
  if (!IsInstancedCombatOn()) {
    TakeCommand();
    const OBJ_DEF* armed = FindArmedPlayerObjectInSubSector();
    if (armed && armed->taskForceId) gameState.focusTaskForce = armed->taskForceId;
  }
  EngageSubSector(int(sector), int(subSector));
  const u32 system = quorvex_helpers::GetSystemInSubSector(sector, subSector);
  FireRaceEvent("OnEngageSector", {{"systemName", quorvex_helpers::GetSystemName(system)},
                                   {"sector", ToString(sector)},
                                   {"subSector", ToString(subSector)}});
}

namespace {

class EngageSectorClickCallback : public MouseButtonEventCallback {
 public:
  bool operator()(GuiControl* toggle, u32) override {
    if (pressed || doubleClick || button != MouseButton::Left) return true;
    view.pendingOrder = OrderKind::None;
    if (toggle->IsPressed()) {
      EngageDisplayedCell();
      return true;
    }
    if (!IsInstancedCombatOn()) gameState.focusTaskForce = tactical.tacticalManualMode = 0;
    GetPlayer().engageSectors.erase(pAsh->GetCurrentSubSector());
    return true;
  }
} engageClick;

}  // namespace

// --- The toggle

static void MakeEngageButton() {
  if (view.engageSectorButton) return;
  view.engageSectorButton = std::make_shared<Label>("", GetPanelFont(11), captionColour, true);
  Label& button = *view.engageSectorButton;
  button.SetHoverColour(0xffffff);
  button.SetClickColour(0xffffff);
  button.SetBackgroundColour(rowHoverColour);
  button.SetBackgroundHoverColour(panelColour);
  button.SetBackgroundClickColour(0x886d5b);
  button.SetBackgroundOpacity(panelOpacity);
  button.SetBorderColour(panelBorderColour);
  button.SetBorderSize(1);
  button.SetHAlign(Alignment::Centre);
  button.SetVAlign(Alignment::Centre);
  button.SetMouseButtonCallback(&engageClick);
}

static bool CanEngage(int sector, int subSector) {
  std::vector<u32> objects;
  QueryObjectsNearCell(sector, subSector, 0.5f, objects);
  const bool instanced = IsInstancedCombatOn();
  bool hasOwn = false, hasOther = false;
  for (const u32 id : objects) {
    const OBJ_DEF* object = FindLiveObject(id);
    if (!object) continue;
    if (object->owner != pAsh->playerRaceId) {
      hasOther = true;
    } else if (!hasOwn) {
      hasOwn =
          TaskForceHandle(object->taskForceId).CanReceiveOrders() && (!instanced || !quorvex_helpers::IsShipBusy(id));
    }
  }
  return hasOwn && (hasOther || !instanced);
}

void UpdateEngageSectorButton(int sector, int subSector) {
  if (!FindRace(GetPlayerId())) return;
  MakeEngageButton();
  std::set<SubSector>& engaged = GetPlayer().engageSectors;
  const SubSector cell{u32(sector), u32(subSector)};
  const bool shown = CanEngage(sector, subSector);
  view.engageSectorButton->SetVisible(shown);
  if (!shown) engaged.erase(cell);
  view.engageSectorButton->SetPressed(engaged.contains(cell));
  LayoutEngageSectorButton(sector, subSector);
}

void LayoutEngageSectorButton(int sector, int subSector) {
  MakeEngageButton();
  Label& button = *view.engageSectorButton;
  button.SetFont(GetPanelFont(11));
  button.SetText(button.IsPressed() ? "Sector Engaged" : "Engage Sector", false);
  button.SetWidth(MeasureWidth(button.GetFont(), button.GetText()) + 20);
  button.SetHeight(GetLineHeight(button.GetFont()) + 2);
  const CellAnchor anchor = GetCellAnchor(sector, subSector, false);
  button.SetPosition(anchor.x - button.GetWidth() * 0.5f, anchor.y - button.GetHeight());
}

}  // namespace galaxyMapView
