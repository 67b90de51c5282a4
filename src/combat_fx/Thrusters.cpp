#include "combat_fx/Thrusters.h"

#include "app/CAsh.h"
#include "combat_fx/Canvas.h"
#include "combat_fx/Particles.h"
#include "combat_fx/ThrusterZones.h"
#include "engine/RenderBatch.h"
#include "galaxy/GameState.h"
#include "race/RaceNames.h"

void DrawShipLight(u32 shipId, Vector2 centre, float alpha, int layer) {
  struct Shine {
    float radius, strength;
  };
  static constexpr Shine shines[] = {{34, 0.5f}, {46, 0.35f}, {60, 0.22f}, {95, 0.16f}};  // by ship class
  const OBJ_DEF* ship = FindObject(shipId);
  if (!ship || !IsShipClass(ship->shipType) || !pAsh->sectorBatch) return;
  const Colour colour = quorvex_helpers::GetRaceColour(int(ship->owner));
  const Shine& shine = shines[std::size_t(ship->shipType)];
  Canvas(*pAsh->sectorBatch, pAsh->sectorBatch->zoom, layer)
      .Shine(Light::Glow, centre, shine.radius,
             {int(colour.r * 255), int(colour.g * 255), int(colour.b * 255), shine.strength * alpha});
}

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
