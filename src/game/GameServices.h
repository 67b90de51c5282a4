// Steps that keep several tables consistent at once and that many rooms need.
#pragma once

#include <string>

#include "data/Records.h"
#include "data/codes/PlanetFeatures.h"

// A new task force of one ship; 0 when the table is full. The caller writes the ship's own taskForceId.
u32 CreateTaskforce(u32 shipId, u32 homePlanet);

// The last tactical round: 20, more while a combat of its own is fought.
u32 GetMaxCombatRounds();

// Category of site that goes with a planet's find 1..46; several draw it at random.
Site GetSpecialCategory(Find specialId);

// A sound cue of map_sfx.ini; nothing without a sound device.
void PlayCue(const std::string& cue);
