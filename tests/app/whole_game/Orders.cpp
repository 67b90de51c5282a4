// Orders for colonies and fleets, given from the galaxy map.
#include "app/whole_game/Ruler.h"
#include "data/designs/DesignTables.h"
#include "fleet/task_forces/TaskForceHandle.h"
#include "fleet/task_forces/TaskForceShips.h"
#include "gui/controls/Label.h"
#include "screens/galaxy_map/ShipChecks.h"
#include "screens/galaxy_map/orders/TaskForceCommands.h"
#include "screens/galaxy_map/task_force_panel/TaskForcePanelLayout.h"
#include "screens/galaxy_map/windows/WindowLayers.h"
#include "screens/planet/PlanetScreen.h"

using namespace galaxyMapView;

namespace {

IntPoint GetPixel(SubSector cell) {
  const Vector2 centre = GetSubSectorCentre(cell.sector, cell.subSector);
  return MapToScreen(centre.x, centre.y);
}

}  // namespace

std::vector<u32> FindOwnShips(ShipType type, std::optional<ShipRole> role) {
  return FindObjects([&](const OBJ_DEF& ship) {
    return ship.owner == pAsh->playerRaceId && ship.shipType == type && ship.role == role.value_or(ship.role);
  });
}

DesignBranch FindBranch(ShipType type, ShipRole role) {
  for (const DesignBranch branch : allDesignBranches)
    if (shipDesigns[ShipDesignIndex(GetOwnRace().raceId, type, branch)].role == role) return branch;
  throw std::runtime_error("no design for the role");
}

bool IsShipIdle(u32 shipId) {
  const u32 taskForce = FindObject(shipId)->taskForceId;
  const Order order = FindTaskForce(taskForce)->order;
  return (order == Order::None || order == Order::Stop || order == Order::Orbit) && !HasLockedShip(taskForce) &&
         TaskForceHandle(taskForce).CanReceiveOrders();
}

bool CanReach(u32 shipId, const STAR_DEF& star) {
  return !LeavesSupplyRange(FindObject(shipId)->taskForceId, GetCellOf(star));
}

void Ruler::OpenGameMenu() {
  Deselect();
  player.Tap(SDLK_ESCAPE);
}

void Ruler::CloseGameMenu() {
  if (Pages().IsVisible()) Press("btnClose");
  Await([] { return !Pages().IsVisible(); }, "the menu stays");
}

void Ruler::Drag(IntPoint from, IntPoint way) {
  constexpr int steps = 4;
  player.MoveTo(from);
  player.Frames(2);
  player.Press();
  for (int step = 1; step <= steps; ++step) {
    player.MoveTo(from.x + way.x * step / steps, from.y + way.y * step / steps);
    player.Frames();
  }
  player.Release();
  player.Frames(15);
}

// Escape ends a selection; without one it would bring the game menu.
void Ruler::Deselect() {
  if (view.selectedTaskForce) player.Tap(SDLK_ESCAPE);
}

// Puts the pointer on the cell. When a panel lies over it, he clicks elsewhere to be rid of it, or drags the map.
IntPoint Ruler::Uncover(SubSector cell) {
  const auto isFree = [this](IntPoint at) {
    if (at.x < 0 || at.y < 0 || at.x >= backBufferWidth || at.y >= backBufferHeight) return false;
    player.MoveTo(at);
    player.Frames(2);
    // The panel of task forces makes way for an order's target.
    const bool covered = view.pointerOverInfoPanel ? view.taskForcePanelWindow->IsVisible() : view.pointerOverPanel;
    return !covered && (view.orderTargeting || !IsPointOverControl(view.engageSectorButton.get(), at.x, at.y));
  };
  Await([] { return camera.animationTime <= 0; }, "the camera does not rest");
  for (int attempt = 0; attempt < 8; ++attempt) {
    if (isFree(GetPixel(cell))) return GetPixel(cell);
    const bool belowShownCell = view.pointerOverInfoPanel;
    const IntPoint grip{backBufferWidth * (attempt % 2 ? 5 : 7) / 8, backBufferHeight * (attempt % 4 < 2 ? 1 : 3) / 5};
    if (!isFree(grip)) continue;
    if (belowShownCell) {
      player.Click(grip);
      continue;
    }
    const IntPoint from = GetPixel(cell);
    Drag(grip, {std::clamp(grip.x - from.x, -400, 120), std::clamp(grip.y - from.y, -140, 280)});
  }
  Need(false, "the cell stays covered");
  return {};
}

void Ruler::ShowCell(SubSector cell) {
  if (pAsh->GetCurrentSubSector() == cell) return;
  player.Click(Uncover(cell));
  Need(pAsh->GetCurrentSubSector() == cell, "the cell is not shown");
}

// --- Colonies

void Ruler::VisitColony(u32 planetId) {
  Deselect();
  ShowCell(GetCellOf(GetStarOf(planetId)));
  ClickPlanet(planetId);
  Need(currentScreenId == Screen::Planet, "no planet screen");
}

void Ruler::OrderShips(ShipType type, DesignBranch branch, u32 count) {
  const ShipQueueSlot slot(planetScreen.planetViewPlanetId, type);
  const auto isChosen = [&] { return slot.planet.shipQueueDesign[type] == ToNumber(branch); };
  for (std::size_t i = 0; i < allDesignBranches.size() && !isChosen(); ++i) ClickBar(player, shipQueueRows[type].row);
  Need(isChosen(), "the design is not offered");
  for (u32 i = slot.GetCount(); i < count; ++i) ClickBar(player, shipQueueRows[type].plus);
}

// --- Fleets. The ids of task forces change, so a ship stands for its own.

void Ruler::ClickSelector(u32 shipId) {
  Need(player.Click(FindTaskForceSelector(FindObject(shipId)->taskForceId).get()), "the task force is not listed");
}

void Ruler::Select(u32 shipId) {
  const auto isSelected = [=] { return view.selectedTaskForce == FindObject(shipId)->taskForceId; };
  if (isSelected() && pAsh->GetCurrentSubSector() == GetObjectSubSector(shipId)) return;
  Deselect();
  ShowCell(GetObjectSubSector(shipId));
  if (!isSelected()) ClickSelector(shipId);
  Need(isSelected(), "the task force is not selected");
}

void Ruler::Merge(u32 leadId, u32 shipId) {
  Select(leadId);
  player.KeyDown(SDLK_LCTRL, KMOD_LCTRL);
  ClickSelector(shipId);
  player.KeyUp(SDLK_LCTRL);
  player.Frames(2);
  Need(FindObject(leadId)->taskForceId == FindObject(shipId)->taskForceId, "the task forces stay apart");
}

void Ruler::SendToStar(u32 shipId, SDL_Keycode order, const STAR_DEF& star) {
  Select(shipId);
  player.Tap(order);
  Need(view.orderTargeting, "the order is not offered");
  player.Click(Uncover(GetCellOf(star)));
  Need(view.commandMessages.empty(), "the order is refused");
}

// The map offers only the planets of the system where the ship lies. From elsewhere it just flies there.
void Ruler::SendToPlanet(u32 shipId, SDL_Keycode order, u32 planetId) {
  const STAR_DEF& star = GetStarOf(planetId);
  if (GetObjectSubSector(shipId) != GetCellOf(star)) {
    if (CanReach(shipId, star)) SendToStar(shipId, SDLK_m, star);
    return;
  }
  Select(shipId);
  player.Tap(order);
  Need(view.pendingOrder != OrderKind::None, "the order is not offered");
  ClickPlanet(planetId);
  Need(view.commandMessages.empty(), "the order is refused");
}

void Ruler::EngageAt(const STAR_DEF& star) {
  if (GetOwnRace().engageSectors.contains(GetCellOf(star))) return;
  Deselect();
  ShowCell(GetCellOf(star));
  player.Click(view.engageSectorButton.get());
}
