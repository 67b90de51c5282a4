// What the player's colony governor leaves behind; what he buys are methods of CRace.
#pragma once

class CRace;

// When he has no money for it, or the player no longer lets him terraform: from then on a colony is terraformed because
// the player chose it.
void EndGovernedTerraforming(const CRace& race);
