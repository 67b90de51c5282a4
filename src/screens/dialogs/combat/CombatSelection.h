// The question before a combat: who meets whom, how it may end, and what the player wants to do about it.
#pragma once

#include "fleet/combat/CombatDirector.h"

class ManagedInterface;

namespace managed_interface {

// The combat director's own records; null without an answer.
std::vector<CombatantGroup>* GetCombatantGroups();
const CombatantGroup* FindCombatantGroup(unsigned index);

struct CombatSides {
  explicit CombatSides(const CombatantGroup& group);
  int attacker, defender, player;  // races; the two lead the sides
  bool playerAttacks;
};

// The first planet object among the ships; 0 without one.
u32 FindPlanetAmong(const std::vector<u32>& ships);
std::string GetPlaceTitle(const std::string& title, const SubSector& place);

void ConfigureCombatPromptTitles(ManagedInterface& interface, unsigned groupIndex);
void FitCombatPromptLayout(ManagedInterface& interface);
// The group of the selected row, else of the first.
CombatantGroup* GetSelectedCombatantGroup(const ManagedInterface& interface);

// --- CombatantsGrid.cpp

void ConfigureCombatants(ManagedInterface& interface);

// --- CombatDecisions.cpp

void ConfigureCombatPromptButtons(ManagedInterface& interface, unsigned groupIndex);

}  // namespace managed_interface
