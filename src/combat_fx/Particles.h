// The sparks, fragments, smoke and exhaust of battles: two pools and the clock that steps them.
#pragma once

#include "combat_fx/ParticleManager.h"

struct BattleParticles {
  ParticleManager effectParticles;     // into effectsBatch
  ParticleManager interfaceParticles;  // into renderBatch
  double particleStepClock = 0;
};
extern BattleParticles battleParticles;

// What turns a place of the view into a place of the pools.
Vector2 GetViewOrigin();

// Once a drawn frame, after the shots: queues both pools at the zoom that effectsBatch has, then moves them on.
void DrawAndStepParticles();

// Takes away what is left of them in the sector view.
void ClearParticles();

void DrawAndStepParticles();
