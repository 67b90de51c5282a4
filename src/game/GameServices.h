// Steps that keep several tables consistent at once and that many rooms need.
#pragma once

#include <string>

#include "data/Records.h"

// A new task force of one ship; 0 when the table is full. The caller writes the ship's own taskForceId.
u32 CreateTaskforce(u32 shipId, u32 homePlanet);

// The last tactical round: 20, more while a combat of its own is fought.
u32 GetMaxCombatRounds();

// A sound cue of map_sfx.ini; nothing without a sound device.
void PlayCue(const std::string& cue);
