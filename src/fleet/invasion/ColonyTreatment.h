// What a conqueror does with the people of a colony, and what they and he think of each other afterwards.
#pragma once

#include "foundation/Ids.h"

// After a battle of the player's, before its resolution. What he is to be asked about the colony's people, and his
// answer.
enum class InvasionQuestion { None, Liberation, Takeover };
enum class ColonyFate { Liberate, Assimilate, Exterminate, Subjugate };
InvasionQuestion ClosePlayersBattle();
void ApplyPlayersChoice(ColonyFate fate);

void DecideColonyTreatment(int winner, u32 planetId);
void LiberateColony(u32 planetId, int liberator);
void AssimilateColony(int race, u32 planetId);
void ExterminateColony(int race, u32 planetId);
void SubjugateColony(int race, u32 planetId);
