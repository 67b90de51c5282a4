// What the player's colony governor leaves behind; what he buys are methods of CRace.
#pragma once

class CRace;

// Whether the player lets him and gives him money at all. If not, whatever is terraformed is the player's own affair.
bool DoesGovernorTerraform();
// When he has no money for it this year, or no longer does it.
void EndGovernedTerraforming(const CRace& race);
