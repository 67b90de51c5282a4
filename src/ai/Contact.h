// How races meet, and what they learn of each other.
#pragma once

#include "data/codes/Relation.h"

void MakeFirstContact(int race1, int race2);
void NotifyRelationChange(Relation oldRelation, Relation newRelation, int race, int otherRace);
void LearnRaceDetails(int known, int learner);
// The learner hears what the source knows, when they share intelligence.
void ShareIntelligence(int learner, int source);
