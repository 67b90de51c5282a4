#include "screens/sector/ShipSprites.h"

#include <algorithm>
#include <cmath>

#include "app/CAsh.h"
#include "app/FrameLoop.h"
#include "combat_fx/Missiles.h"
#include "engine/AnimationSet.h"
#include "engine/ShipPictures.h"
#include "engine/TextureManager.h"
#include "fleet/rounds/TacticalRound.h"
#include "fleet/ships/Sensors.h"
#include "foundation/Numbers.h"
#include "foundation/Signals.h"
#include "foundation/Text.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/GameState.h"
#include "screens/sector/SectorCamera.h"
#include "screens/sector/SectorLayout.h"
#include "screens/sector/SectorScreen.h"
#include "screens/sector/ShipEffects.h"
#include "screens/sector/panels/SectorInfo.h"

namespace {

namespace layer = sector_layout::field_layer;

constexpr IntPoint formation[] = {{2, 2}, {1, 3}, {3, 3}, {1, 1}, {3, 1}, {2, 4}, {2, 0}, {0, 2}, {4, 2}};
constexpr float fighterSize = 16;

// --- Which picture

struct Sheet {
  std::string file;
  int frameSize = 0;
};

std::string Digits(u32 number) {
  return PadLeft(ToString(number), "0");
}

Sheet GetSheet(const OBJ_DEF& object) {
  const u32 race = std::min<u32>(object.artRace, raceSlots - 1);
  if (IsOrbital(object.shipType)) return {GetOrbitalPicture(object.shipType, race, object.spriteA), 256};
  if (object.shipType == ShipType::Squadron) return {GetFighterPicture(race), 32};
  if (object.shipType == ShipType::Probe) {
    return {"races\\race06\\ships\\Probe\\PR00" + Digits(object.spriteA % 16 + 1) + ".tga", 128};
  }
  const AnimationSet* animation = pAsh->FindShipAnimation(object.artRace, object.shipType, object.pictureIndex);
  if (!IsShipClass(object.shipType)) return {};
  // The fleets beyond the races have one picture for each class.
  const bool hasOwn = animation && animation->active;
  const ShipSheet sheet = GetShipSheet(object.artRace, object.shipType);
  return {hasOwn ? GetShipAnimationFrameFile(object) : sheet.path, sheet.size};
}

// --- One object

// Ships drift three pixels up and down, and rest at the ends.
void BobObject(OBJ_DEF& object) {
  constexpr u32 turning = 0, growing = 30, shrinking = 40;
  if (sectorScreen.pulseTimer.remaining > FloatEpsilon) return;
  if (object.spriteB == turning) {
    object.spriteB = object.spriteScale > 0 ? shrinking : growing;
    return;
  }
  object.spriteScale += object.spriteB == growing ? 1 : -1;
  if (std::fabs(object.spriteScale) >= 3) object.spriteB = turning;
}

int GetLayer(ShipType type) {
  return IsOrbital(type) ? layer::orbitals : type == ShipType::Squadron ? layer::smallCraft : layer::ships;
}

struct Motion {
  Vector2 offset = {};  // view pixels
  float jumpProgress = 0;
  bool thrust = false;
};

bool DrawObject(u32 id, OBJ_DEF& object, const Motion& motion) {
  const Vector2 corner = SectorToViewPoint(float(object.positionX), float(object.positionY)) + motion.offset;
  if (object.shipType == ShipType::Missile) return DrawMissile(id, corner, object.spriteA);

  ShipSprite sprite{GetObjectPicture(object),
                    corner,
                    {float(object.width), float(object.height)},
                    {1, 1, 1, float(object.alpha) / 255},
                    GetLayer(object.shipType)};
  if (!sprite.picture.texture) return false;
  InitObjectSignals().objectColour.Emit(id, sprite.colour);
  if (sprite.colour.a <= 0) return true;
  const bool drifts = !IsOrbital(object.shipType);
  const auto draw = [&](IntPoint cell) {
    if (drifts) BobObject(object);
    sprite.viewCorner = {corner.x + float(cell.x * viewPixelsPerUnit),
                         corner.y + float(cell.y * viewPixelsPerUnit) + (drifts ? object.spriteScale : 0)};
    ApplyShipEffects(id, sprite, motion.jumpProgress, motion.thrust);
  };
  if (object.shipType != ShipType::Squadron) {
    draw({0, 0});
    return true;
  }
  sprite.size = {fighterSize, fighterSize};
  for (u32 i = 0; i < std::min<u32>(object.fighters, std::size(formation)); ++i) draw(formation[i]);
  return object.fighters > 0;
}

void DrawSelectionRing(const OBJ_DEF& object) {
  if (object.shipType == ShipType::Missile) return;
  const bool isOrbital = IsOrbital(object.shipType);
  float scale = std::clamp(float(object.height) / 256, 0.35f, 0.5f);
  if (isOrbital) scale = 0.65f;
  if (object.shipType == ShipType::Squadron) scale = 0.35f;
  const Vector2 corner = SectorToViewPoint(float(object.positionX), float(object.positionY));
  SectorShowSelector(ViewToScreenPoint({corner.x + float(object.width / 2), corner.y + float(object.height / 2)}),
                     {scale, scale}, !isOrbital);
}

// --- All of them

bool IsShown(const OBJ_DEF& object) {
  const ShipType type = object.shipType;
  if (!IsOrbital(type) && !IsShipOrProbe(type) && type != ShipType::Missile && type != ShipType::Squadron) return false;
  if (!IsSeenByPlayer(object) || (type == ShipType::Missile && object.order == ShipAction::Expire)) return false;
  return pAsh->sectorCamera->IsRectVisible(object.positionX, object.positionY, i32(object.width) / viewPixelsPerUnit,
                                           i32(object.height) / viewPixelsPerUnit, true, false);
}

void DrawObjects(u32 excludedId, u32 ringedId) {
  constexpr int tenthOfSecond = 3;
  static_assert(FrameTimers::periods[tenthOfSecond] == 100);
  const bool nextFrame = pAsh->frameTimers->timerFired[tenthOfSecond];
  for (u32 id = 1; id <= gameState.objectCount; ++id) {
    OBJ_DEF* object = FindLiveObject(id);
    if (!object || id == excludedId || !IsShown(*object)) continue;
    if (nextFrame) object->spriteA = object->spriteA + 1 < object->spriteFrames ? object->spriteA + 1 : 0;
    DrawObject(id, *object, {});
    if (id == ringedId) DrawSelectionRing(*object);
  }
}

}  // namespace

ObjectPicture GetObjectPicture(const OBJ_DEF& object) {
  const Sheet sheet = GetSheet(object);
  if (sheet.file.empty() || sheet.frameSize <= 0) return {};
  const TexturePtr texture = pAsh->textureManager->GetTexturePtr(sheet.file);
  // An orbital's picture has a single row, however it faces.
  const int rows = std::max(1, GetTextureRect(texture).bottom / sheet.frameSize);
  const int top = int(object.facing) % rows * sheet.frameSize;
  return {texture, {0, top, sheet.frameSize, top + sheet.frameSize}};
}

void SectorObjectBlit() {
  DrawObjects(0, tactical.tacticalPaused == 1 ? tactical.selectedObject : 0);
}

void SectorObjectLessBlit(u32 excludedId) {
  DrawObjects(excludedId ? excludedId : tactical.selectedObject, 0);
}

bool DrawMovingShip(u32 shipId, i32 offsetX, i32 offsetY, float jumpProgress, bool thrust) {
  OBJ_DEF* ship = FindLiveObject(shipId);
  if (!ship) return false;
  if (!thrust && !pAsh->IsShipInView(shipId)) return true;
  return DrawObject(shipId, *ship, {{float(offsetX), float(offsetY)}, jumpProgress, thrust});
}
