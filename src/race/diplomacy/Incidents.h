// What an incident between two races does to the tolerance of the one that takes it.
#pragma once

#include "data/Records.h"
#include "data/codes/Incident.h"

struct IncidentEffect {
  enum Way { nothing, atOnce, spread, toZero } way;
  float change;
  int turns;
};

Incident GetAttackIncident(ShipType type);         // the other race attacked or destroyed an object of this race
Incident GetAttackOnEnemyIncident(ShipType type);  // it did so to an enemy
Incident GetOptionIncident(DiplomaticOption option);
IncidentEffect GetIncidentEffect(Incident incident);
