// What is drawn onto the field itself: rings, the arrow at a ship's destination and the figures of damage.
#include <algorithm>
#include <cmath>
#include <numbers>

#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "engine/DirDraw.h"
#include "engine/SharedTextures.h"
#include "engine/TextureManager.h"
#include "fleet/combat/CombatAction.h"
#include "foundation/Text.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "galaxy/SectorState.h"
#include "screens/sector/SectorScreen.h"
#include "screens/sector/SectorSpace.h"
#include "screens/sector/panels/PanelPainter.h"
#include "screens/sector/panels/Panels.h"
#include "screens/sector/panels/SectorInfo.h"

using namespace sector_layout;
using namespace sector_panels;

namespace {

constexpr u32 popupTicks = 50;
constexpr double popupTickMs = 20;

IntPoint ToView(i32 x, i32 y) {
  return {viewPixelsPerUnit * (x - sectorState.scrollX), viewPixelsPerUnit * (y - sectorState.scrollY)};
}

void DrawRing(int ring, Vector2 pixel, Vector2 scale, float rotation, const Colour& colour) {
  if (IsSectorPreview()) return;
  pAsh->sectorBatch->AddSprite(pixel.x, pixel.y, pAsh->dirDraw->GetSurface(sharedTextures.planetSelectors[ring]),
                               {.scale = scale,
                                .rotation = rotation,
                                .colour = colour,
                                .centred = true,
                                .layer = field_layer::rings,
                                .screenRelative = true});
}

IntPoint GetPopupOffset(ShipType type) {
  switch (type) {
    case ShipType::Scout:
      return {-10, -5};
    case ShipType::Transport:
    case ShipType::Missile:
    case ShipType::Squadron:
      return {-10, 0};
    case ShipType::Cruiser:
    case ShipType::Probe:
      return {-5, 10};
    default:
      return {0, 10};
  }
}

std::optional<IntPoint> FindPopupAnchor(const WeaponDamagePopup& popup) {
  if (popup.targetKind == TargetKind::Planet) {
    const Vector2 middle = GetPlanetViewPosition(popup.targetId);
    return IntPoint{int(middle.x), int(middle.y)};
  }
  const OBJ_DEF* object = FindObject(popup.targetId);
  if (!object) return std::nullopt;
  const IntPoint corner = ToView(object->positionX, object->positionY), offset = GetPopupOffset(object->shipType);
  return IntPoint{corner.x + int(object->width / 4) + offset.x, corner.y + int(object->height / 4) + offset.y};
}

}  // namespace

void SectorShowSelector(Vector2 pixel, Vector2 scale, bool useFirstRing) {
  constexpr double radiansASecond = -4 * std::numbers::pi / 180;
  const double seconds = currentTick / 1000.0;
  const float breath = float(0.02 * std::sin(2 * seconds));
  DrawRing(useFirstRing ? 0 : 1, pixel, {scale.x + breath, scale.y + breath},
           float(std::fmod(seconds * radiansASecond, 2 * std::numbers::pi)), Rgba(100, 235, 255, 100));
}

void SectorShowPlanetHover(Vector2 pixel, Vector2 scale) {
  DrawRing(2, pixel, scale, 0, sectorScreen.planetTargetHit ? Rgba(255, 100, 100, 200) : Rgba(100, 235, 100, 150));
}

bool IsUnderWay(const OBJ_DEF& ship) {
  return ship.order == ShipAction::Idle && !ship.actionTarget && ship.actionTargetKind == TargetKind::None &&
         PositionOf(ship) != GalaxyPoint{ship.moveTargetX, ship.moveTargetY};
}

void DrawRallyArrow(const OBJ_DEF& ship) {
  if (!IsUnderWay(ship)) return;
  AnimationSet& arrow = sectorScreen.rallyArrowA;
  const IntRect frame = arrow.GetFrameRect();
  arrow.Update(float(sectorScreen.sectorFrameTime));
  const int width = int(ship.width), height = int(ship.height);
  const IntPoint cell = ToView(ship.moveTargetX + (width - 1) / 32, ship.moveTargetY + (height - 1) / 32);
  // The picture keeps its size in pixels, so that its tip is found in pixels too.
  const Vector2 tip = ViewToScreenPoint({float(cell.x + 8), float(cell.y + 8)});
  RenderBatch& batch = *pAsh->sectorBatch;
  batch.AddSprite(tip.x - float(frame.right - frame.left) / 4, tip.y - float(frame.bottom - frame.top) / 2,
                  pAsh->textureManager->GetTexturePtr(arrow.fileName),
                  {.source = frame, .scale = Vector2{0.5f, 0.5f}, .layer = field_layer::ships});
  if (combatAction.shipMoveActive) return;
  constexpr Colour faintYellow = Rgba(255, 255, 0, 64);
  const IntPoint from = ToView(ship.positionX, ship.positionY), to = ToView(ship.moveTargetX, ship.moveTargetY);
  batch.AddLineInt(from.x + width / 2, from.y + height / 2, to.x + width / 2, to.y + height / 2, faintYellow,
                   faintYellow, {.toScreen = true, .stretch = true}, field_layer::star);
}

void UpdateDamagePopups() {
  std::vector<WeaponDamagePopup>& popups = combatAction.weaponDamagePopups;
  for (WeaponDamagePopup& popup : popups) popup.age += u32(AdvanceByElapsedTime(&popup.ageTimer, popupTickMs));
  std::erase_if(popups, [](const WeaponDamagePopup& popup) { return popup.age >= popupTicks; });
  for (const WeaponDamagePopup& popup : popups) SectorWeaponDmgInfo(popup);
}

void SectorWeaponDmgInfo(const WeaponDamagePopup& popup) {
  constexpr float size = 9;
  constexpr int characterWidth = 10;
  const std::optional<IntPoint> anchor = FindPopupAnchor(popup);
  if (!anchor) return;
  int x = anchor->x - int(popup.age);
  const int y = anchor->y - int(popup.age);
  const auto write = [&](const std::string& text, u32 colour) {
    pAsh->DrawTextStretched(text, *pAsh->sectorBatch, panel_layer::texts, size, x, y, colour, 255);
  };
  if (!popup.shieldDamage && !popup.preArmourDamage && !popup.hullDamage) return write("MISS", Rgb(225, 225, 225));

  if (popup.shieldDamage) {
    const std::string absorbed = ToString(popup.shieldDamage);
    write(absorbed, Rgb(92, 92, 255));
    // Letters don't shrink with the field.
    x += int(float(characterWidth * int(absorbed.size()) + 15) / std::min(GetSectorViewScale(), 1.0f));
  }
  constexpr u32 hullColour = Rgb(255, 64, 0);
  if (popup.preArmourDamage > popup.hullDamage) {
    write(FormatString("%1% (-%2%)", ToString(popup.hullDamage), ToString(popup.preArmourDamage - popup.hullDamage)),
          hullColour);
  } else if (popup.hullDamage) {
    write(ToString(popup.hullDamage), hullColour);
  }
  if (popup.targetKind != TargetKind::Object || popup.property == WeaponEffect::None) return;
  const std::string name = weaponPropertiesText[popup.property];
  const Vector2 place = ZoomViewPoint({float(x), float(y)});
  pAsh->DrawTextStretchedAmber(name, *pAsh->renderBatch, size,
                               int(place.x) - characterWidth * int(Utf8ToWide(name).size() + 1), int(place.y));
}
