// The strip of the displayed cell's task forces: which it lists, in which order, and their entries.
#include "screens/galaxy_map/task_force_panel/TaskForcePanel.h"

#include <algorithm>
#include <string_view>

#include "app/CAsh.h"
#include "data/ObjectFields.h"
#include "engine/ArtCells.h"
#include "engine/SharedTextures.h"
#include "fleet/task_forces/TaskForceShips.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "gui/Decorations.h"
#include "gui/Window.h"
#include "gui/controls/ImageButton.h"
#include "gui/controls/Label.h"
#include "race/RaceNames.h"
#include "screens/galaxy_map/MapState.h"
#include "screens/galaxy_map/ShipChecks.h"
#include "screens/galaxy_map/orders/Regrouping.h"
#include "screens/galaxy_map/task_force_panel/ShipStrip.h"
#include "screens/galaxy_map/task_force_panel/StripEntries.h"
#include "screens/galaxy_map/task_force_panel/TaskForceClicks.h"
#include "screens/galaxy_map/task_force_panel/TaskForcePanelLayout.h"
#include "screens/galaxy_map/windows/PanelLooks.h"
#include "screens/galaxy_map/windows/SavablePanels.h"

namespace galaxyMapView {

// --- The panel itself

static void MakePanel(Window& panel) {
  for (const char* name : {"TFInfo", "ShipInfo"}) {
    const auto strip = std::make_shared<Window>();
    strip->SetName(name);
    strip->SetHeight(stripSlot);
    panel.AddChild(strip);
  }
  panel.SetOpacity(0);
  const auto header = std::make_shared<Window>();
  SetPanelColours(*header);
  header->SetHeight(30);
  header->SetMobile(false);
  view.taskForcePanelHeader = header;
  panel.SetHeader(header);
  panel.SetMobile(true);
  MakePanelSavable(panel, taskForcePanelKeys);
  panel.SetMovedCallback(GetTaskforcePanelMoveCallback());
  const Vector2 place = panel.GetPosition();
  panel.SetLocked(ReadPanelPlace(taskForcePanelKeys, place.x, place.y).locked, 0);
  FollowPanelEntries();
}

// --- What is listed

static bool IsListedType(ShipType shipType) {
  return IsShipClass(shipType) || shipType == ShipType::Station || shipType == ShipType::Probe;
}

static bool IsListed(const TASKFORCE_DEF& taskForce, int sector, int subSector) {
  return HasShipThat(taskForce, [&](const OBJ_DEF& ship) {
    return ship.sector == u32(sector) && ship.subSector == u32(subSector) && !IsInHyperspace(ship) &&
           IsListedType(ship.shipType) && CanPlayerSee(ship);
  });
}

static bool IsLedByStation(const TASKFORCE_DEF& taskForce) {
  const OBJ_DEF* lead = taskForce.shipCount ? FindLiveObject(taskForce.ships[0]) : nullptr;
  return lead && lead->shipType == ShipType::Station;
}

bool CompareObjectsByName(const TASKFORCE_DEF& a, const TASKFORCE_DEF& b) {
  if (&a == &b) return false;
  if ((a.shipCount == 0) != (b.shipCount == 0)) return b.shipCount == 0;
  if (IsLedByStation(a) != IsLedByStation(b)) return IsLedByStation(b);
  const bool aIsOwn = a.owner == pAsh->playerRaceId, bIsOwn = b.owner == pAsh->playerRaceId;
  if (aIsOwn != bIsOwn) return aIsOwn;
  if (aIsOwn) return ReadText(a.identifier) < ReadText(b.identifier);
  return quorvex_helpers::GetRacePluralName(int(a.owner)) < quorvex_helpers::GetRacePluralName(int(b.owner));
}

static std::vector<const TASKFORCE_DEF*> CollectTaskForces(int sector, int subSector) {
  std::vector<const TASKFORCE_DEF*> found;
  for (u32 id = 1; id <= gameState.taskForceCount; ++id) {
    const TASKFORCE_DEF& taskForce = *FindTaskForce(id);
    if (IsListed(taskForce, sector, subSector)) found.push_back(&taskForce);
  }
  std::ranges::stable_sort(found, [](const auto* a, const auto* b) { return CompareObjectsByName(*a, *b); });
  return found;
}

// --- Entries

static u32 GetEmblemColour(ShipType leadType, bool isOwn, bool touched) {
  if (leadType == ShipType::Probe) return 0x808080;
  return touched && isOwn ? 0xffffff : 0xc8c8c8;
}

static std::shared_ptr<ImageButton> MakeSelector(u32 taskForceId, u32 owner, ShipType leadType) {
  const bool isOwn = IsOwnTaskForce(taskForceId);
  auto selector = MakeStripEntry("TFSelector", taskForceId);
  const IntRect emblem{0, 0, 255, 255};
  const u32 touched = GetEmblemColour(leadType, isOwn, true);
  selector->SetOverlay(1, emblem, emblem, emblem, {0.15f * stripSlot, 14}, 0.7f,
                       owner < maxOwners ? int(sharedTextures.raceEmblemTextures[owner]) : -1,
                       GetEmblemColour(leadType, isOwn, false), touched, touched);
  selector->SetOverlay(2, GetCell(ArtCell::FleetFrame), GetCell(ArtCell::FleetFrame, ArtState::hovered),
                       GetCell(ArtCell::FleetFrame, ArtState::pressed), {0, 0}, 1, GetPanelTexture(), 0xffffff,
                       0xffffff, 0xffffff);
  selector->SetMouseEnterCallback(&TaskforceHoverCallback::entering);
  selector->SetMouseLeaveCallback(&TaskforceHoverCallback::leaving);
  if (isOwn) {
    selector->SetToggle(true);
    selector->SetMouseButtonCallback(&TaskforceClickCallback::instance);
    selector->SetPressed(view.selectedTaskForce == taskForceId);
  }
  return selector;
}

static std::shared_ptr<Label> MakeNameLabel(const TASKFORCE_DEF& taskForce, u32 taskForceId) {
  const bool isPlayers = taskForce.owner == pAsh->playerRaceId;
  auto name = std::make_shared<Label>("", GetPanelFont(8));
  name->SetName("TFName");
  name->SetUserValue(taskForceId, 0);
  name->SetMargins({4, 4, 4, 4});
  name->SetText(isPlayers ? ReadText(taskForce.name) : quorvex_helpers::GetRaceName(int(taskForce.owner)));
  name->SetWidth(stripSlot);
  name->SetHeight(name->GetHeight() - 3);
  name->SetAllowTruncation(true);
  name->SetInteractive(false);  // clicks are for the entry below; renaming changes it
  return name;
}

std::shared_ptr<Label> ShowNameLabel(u32 taskForceId) {
  const TASKFORCE_DEF* taskForce = FindTaskForce(taskForceId);
  Window* strip = FindTaskForceStrip();
  if (!taskForce || !strip) return nullptr;
  const auto& entries = strip->GetChildren();
  for (const auto& child : entries) {
    if (child->GetName() == "TFName" && child->GetUserValue(0) == taskForceId) {
      return std::static_pointer_cast<Label>(child);
    }
  }
  const auto selector = std::ranges::find(entries, FindTaskForceSelector(taskForceId));
  if (selector == entries.end()) return nullptr;
  const auto place = std::size_t(selector - entries.begin()) + 1;
  auto label = MakeNameLabel(*taskForce, taskForceId);
  strip->AddChild(label);
  label->MoveToIndex(place);
  return label;
}

static std::shared_ptr<Label> MakeCountLabel(u32 taskForceId) {
  const std::vector<u32> ships = GetShips(taskForceId);
  const auto shown = std::ranges::count_if(ships, [](u32 id) { return CanPlayerSee(*FindObject(id)); });
  auto count = std::make_shared<Label>(ToString(int(shown)), GetPanelFont(8));
  count->SetName("ShipCount");
  count->SetInteractive(false);
  return count;
}

static void FillStrip(Window& strip, int sector, int subSector) {
  RevertEditBelow(strip);  // the name that is edited goes with the rest
  if (view.pendingOrder == OrderKind::Rename) view.pendingOrder = OrderKind::None;
  strip.SetValueChangedCallback(nullptr);
  strip.RemoveAllChildren();
  for (const TASKFORCE_DEF* taskForce : CollectTaskForces(sector, subSector)) {
    const OBJ_DEF* lead = FindObject(taskForce->ships[0]);
    if (!lead) continue;
    const u32 id = u32(taskForce - taskForceTable) + 1;
    strip.AddChild(MakeSelector(id, taskForce->owner, lead->shipType));
    if (view.showShipNames) strip.AddChild(MakeNameLabel(*taskForce, id));
    strip.AddChild(MakeCountLabel(id));
  }
  MakeStripArrows(strip, {ArtCell::FleetArrow, ArtCell::FleetArrowLeft, ArtCell::FleetArrowRight});
  SetPanelColours(strip);
  strip.SetHorizontalScrollOffset(0);
  strip.SetValueChangedCallback(&TaskforceScrollingCallback::instance);
}

// The entries are new: the pointer rests on one of them or on none.
static void FindHoveredTaskForce() {
  const auto selector = FindTaskForceSelector(view.hoveredTaskForce);
  if (!selector || !selector->HitTest(cursorX, cursorY)) view.hoveredTaskForce = 0;
}

void RebuildTaskForcePanel(int sector, int subSector) {
  MakeMapWindows();
  Window& panel = *view.taskForcePanelWindow;
  if (!FindTaskForceStrip()) MakePanel(panel);
  Window& strip = *FindTaskForceStrip();
  Window& header = *view.taskForcePanelHeader;
  view.selectedTaskForce = 0;
  header.RemoveAllChildren();
  FillStrip(strip, sector, subSector);
  CopyPanelLook(strip, header);
  AddCornerDecorations(header, {.top = true, .band = true});
  RefreshShipList(view.selectedTaskForce);
  view.taskForcePanelDirty = false;
  LayoutTaskForcePanel();
  FindHoveredTaskForce();
}

}  // namespace galaxyMapView
