#include "combat_fx/Thrusters.h"

#include "combat_fx/Particles.h"
#include "combat_fx/ThrusterZones.h"
#include "game/GameState.h"

void EmitShipThrusters(u32 shipId, const IntRect& frame, Vector2 origin, Vector2 scale, bool moving,
                       const Colour& colour) {
  static constexpr float flameScales[] = {0.03f, 0.05f, 0.08f, 0.1f};  // by ship class; nothing else has nozzles
  const OBJ_DEF* ship = FindObject(shipId);
  if (!ship || !IsShipClass(ship->shipType)) return;
  // A wide screen stretches the field, but not the ship's picture, which stays centred on its place.
  const float squeeze = float(backBufferHeight) / virtualHeight / (float(backBufferWidth) / virtualWidth);
  const float middle = float(frame.right - frame.left) / 2;
  for (const ThrusterPoint& nozzle : GetThrusterZones(shipId, frame)) {
    ParticleManager& pool = nozzle.useMainPool ? battleParticles.interfaceParticles : battleParticles.effectParticles;
    const Vector2 texel = {middle + (float(nozzle.x) - middle) * squeeze, float(nozzle.y)};
    pool.EmitThruster(origin + Vector2{texel.x * scale.x, texel.y * scale.y}, nozzle.angle / radiansPerDegree - 90,
                      int(ship->coreComponent[CoreSlot::Engine]), flameScales[std::size_t(ship->shipType)], moving,
                      colour.a);
  }
}
