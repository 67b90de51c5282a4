// The sparks, fragments and smoke of battles.
#pragma once

// Takes away what is left of them in the sector view.
void ClearParticles();

void DrawAndStepParticles();
