#include "combat_fx/Destruction.h"

#include <algorithm>

#include "combat_fx/Particles.h"
#include "data/ObjectFields.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/GameState.h"

namespace {

Vector2 GetCentre(const OBJ_DEF& object) {
  return {float(object.positionX * viewPixelsPerUnit + i32(object.width / 2)),
          float(object.positionY * viewPixelsPerUnit + i32(object.height / 2))};
}

bool IsLarge(ShipType type) {
  return type == ShipType::Cruiser || type == ShipType::Mothership;
}

// The pieces share the circle evenly. Large ships leave some that show whose they were.
void ThrowWreckage(const OBJ_DEF& object, Scatter& scatter) {
  int own = IsLarge(object.shipType) && !IsGeneric(object) ? 2 + scatter.Below(11) : 0;
  int common = scatter.Below(21 - own);
  const int pieces = own + common, race = object.owner < raceSlots ? int(object.owner) : -1;
  const u32 ownVersion = object.shipType == ShipType::Cruiser || GetDebrisProperties(race).size() == 1 ? 0 : 1;
  for (int piece = 0; piece < pieces; ++piece) {
    const bool isOwn = common == 0 || (own > 0 && scatter.Coin());
    --(isOwn ? own : common);
    const float angle = (float(piece) + scatter.Between(-0.5f, 0.5f)) * 360 / float(pieces);
    const bool showsRace = isOwn && race >= 0;
    battleParticles.effectParticles.EmitDebris(object.shipType, GetCentre(object), angle, showsRace ? race : -1,
                                               showsRace ? ownVersion : u32(scatter.Below(4)));
  }
}

}  // namespace

void CreateShipExplosion(u32 objectId) {
  const OBJ_DEF* object = FindObject(objectId);
  if (!object) return;
  ParticleManager& pool = battleParticles.effectParticles;
  const Vector2 centre = GetCentre(*object);
  const bool isSquadron = object->shipType == ShipType::Squadron;
  if (!IsGeneric(*object)) {
    pool.EmitEffect(centre, 0,
                    IsLarge(object->shipType) ? EffectKind::Fireball
                    : isSquadron              ? EffectKind::SmallPuff
                                              : EffectKind::Puff);
  }
  if (isSquadron) return;
  Scatter scatter;
  for (int angle = 0; angle < 360; angle += 36)
    pool.EmitFragment(centre, float(angle) + scatter.Sway(36), FragmentKind::Plate);
  for (int angle = 0; angle < 360; angle += 2)
    pool.EmitFragment(centre, float(angle) + scatter.Between(-5, 5), FragmentKind::Spark);
  ThrowWreckage(*object, scatter);
}

void EmitShipSmoke(u32 objectId) {
  const OBJ_DEF* object = FindObject(objectId);
  if (!object || IsOldRace(int(object->owner))) return;
  const bool isSmall = object->shipType == ShipType::Scout || object->shipType == ShipType::Transport;
  battleParticles.effectParticles.EmitEffect(GetCentre(*object), 0,
                                             isSmall ? EffectKind::SmallHitBurst : EffectKind::HitBurst);
}
