#include "screens/galaxy_map/task_force_panel/ShipStrip.h"

#include <algorithm>

#include "app/CAsh.h"
#include "engine/ShipPictures.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "gui/Textures.h"
#include "gui/Window.h"
#include "gui/controls/ImageButton.h"
#include "gui/controls/Label.h"
#include "screens/galaxy_map/MapState.h"
#include "screens/galaxy_map/ShipChecks.h"
#include "screens/galaxy_map/task_force_panel/StripEntries.h"
#include "screens/galaxy_map/task_force_panel/TaskForceClicks.h"
#include "screens/galaxy_map/windows/PanelLooks.h"

namespace galaxyMapView {

static std::shared_ptr<ImageButton> MakeShipEntry(u32 shipId, const OBJ_DEF& ship) {
  auto entry = MakeStripEntry("Ship", shipId);
  entry->SetTexture(GetPanelTexture());
  const IntRect frame = GetCell(ArtCell::ShipFrame), touched = GetCell(ArtCell::ShipFrame, ArtState::hovered);
  entry->SetAllRects(frame);
  entry->SetHoverRect(touched);
  entry->SetClickRect(touched);

  const bool isHere = ship.sector == pAsh->currentSector && ship.subSector == pAsh->currentSubSector;
  const u32 colour = isHere ? 0xffffff : 0;  // a silhouette while it is under way
  const float scale = ship.shipType == ShipType::Station ? 0.75f : 1;
  const float inset = stripSlot * (1 - scale) / 2;
  const IntRect picture{0, 0, 128, 128};
  entry->SetOverlay(1, picture, picture, picture, {inset, inset}, scale,
                    FindTexture(GetShipThumbnailPath(ship.shipType, ship.pictureIndex, ship.artRace)), colour, colour,
                    colour);
  entry->SetMouseButtonCallback(&ShipClickCallback::instance);
  entry->SetMouseEnterCallback(&ShipHoverCallback::entering);
  entry->SetMouseLeaveCallback(&ShipHoverCallback::leaving);
  return entry;
}

static void FillShips(Window& strip, u32 taskForceId) {
  for (const u32 shipId : GetShips(taskForceId)) {
    const OBJ_DEF& ship = *FindObject(shipId);
    if (ship.shipType == ShipType::Missile || !CanPlayerSee(ship)) continue;
    strip.AddChild(MakeShipEntry(shipId, ship));
    if (!view.showShipNames) continue;
    const auto name = std::make_shared<Label>(ReadText(ship.name), GetPanelFont(8));
    name->SetMargins({4, 0, 4, 0});
    name->SetInteractive(false);
    name->SetWidth(stripSlot);
    name->SetAllowTruncation(true);
    strip.AddChild(name);
  }
}

void RefreshShipList(u32 taskForceId) {
  const Window* taskForces = FindTaskForceStrip();
  Window* strip = FindShipStrip();
  if (!taskForces || !strip) return;
  strip->SetValueChangedCallback(nullptr);  // only what the player scrolls is heard
  strip->RemoveAllChildren();
  if (taskForceId == 0 || view.pendingOrder != OrderKind::None) return;
  FillShips(*strip, taskForceId);
  MakeStripArrows(*strip, {ArtCell::ShipArrow, ArtCell::ShipArrowLeft, ArtCell::ShipArrowRight});
  strip->SetBackgroundColour(taskForces->GetBackgroundColour());
  strip->SetBackgroundOpacity(0);
  strip->SetBorderColour(taskForces->GetBorderColour());
  strip->SetBorderOpacity(0);
  LayoutShipList();
  // An arrow that can scroll no farther lets a click through, and behind it lies the map.
  const bool hasArrows = strip->GetMaximumScroll(false) > 0;
  strip->SetMouseButtonCallback(hasArrows ? GenericClickCallback() : HeldCallback());
  strip->SetHorizontalScrollOffset(taskForceId == view.selectedTaskForce ? view.shipScroll : 0);
  strip->SetValueChangedCallback(&ShipScrollingCallback::instance);
}

void LayoutShipList() {
  const Window* taskForces = FindTaskForceStrip();
  Window* strip = FindShipStrip();
  if (!taskForces || !strip) return;
  strip->SetBorderSize(0);
  const float left = GetStripArrowWidth(*strip, false), right = GetStripArrowWidth(*strip, true);
  int ships = 0;
  bool hasHovered = false;
  for (const auto& child : strip->GetChildren()) {
    if (strip->IsDecoration(*child)) continue;
    if (child->GetName() == "Ship") {
      child->SetPosition(left + float(ships++) * stripSlot, 0);
      hasHovered |= u32(child->GetUserValue(0)) == view.hoveredShip;
    } else {
      child->SetPosition(left + float(ships - 1) * stripSlot, stripSlot - child->GetHeight());
      child->SetLayerOffset(stripTextLayer);
    }
  }
  if (!hasHovered) view.hoveredShip = 0;
  strip->SetWidth(float(std::min(ships, GetStripSlots())) * stripSlot + left + right - 2);
  strip->SetHeight(stripSlot);
  strip->SetVisible(ships > 0);
  for (ImageButton* arrow : {strip->GetScrollArrow1(), strip->GetScrollArrow2()}) {
    if (arrow) arrow->SetHeight(strip->GetHeight() - 4);
  }
  const Vector2 above = taskForces->GetPosition();
  const float x = std::min(above.x, float(backBufferWidth) - strip->GetWidth());
  strip->SetPosition(float(int(x)), above.y + taskForces->GetHeight(), true);
  strip->Update(0);
}

}  // namespace galaxyMapView
