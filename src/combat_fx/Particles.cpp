#include "combat_fx/Particles.h"

#include <algorithm>

#include "app/CAsh.h"
#include "engine/RenderBatch.h"
#include "foundation/Timers.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/SectorState.h"

BattleParticles battleParticles;

Vector2 GetViewOrigin() {
  return {float(sectorState.scrollX * viewPixelsPerUnit), float(sectorState.scrollY * viewPixelsPerUnit)};
}

void DrawAndStepParticles() {
  auto& [effects, overlay, clock] = battleParticles;
  const float zoom = pAsh->effectsBatch->zoom;
  effects.Draw(*pAsh->effectsBatch, zoom, GetViewOrigin());
  overlay.Draw(*pAsh->renderBatch, zoom, GetViewOrigin());

  constexpr double stepMs = 100;
  for (int steps = AdvanceByElapsedTime(&clock, stepMs); steps > 0; --steps) {
    effects.Update();
    overlay.Update();
  }
  // A step is taken when half of its time has gone by, so the clock runs from minus to plus half a step.
  effects.stepProgress = overlay.stepProgress = std::clamp(float(clock * 1000 / stepMs) + 0.5f, 0.0f, 1.0f);
}

void ClearParticles() {
  battleParticles.effectParticles.Clear();
  battleParticles.interfaceParticles.Clear();
}
