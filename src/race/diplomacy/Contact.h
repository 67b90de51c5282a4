// How races meet, and what they learn of each other.
#pragma once

#include "data/codes/Relation.h"

void MakeFirstContact(int race1, int race2);
// Strangers come to stand so to each other. A war that others talked them into before they met goes on.
void MeetAs(class CRace& race, int otherRace, Relation relation);
void NotifyRelationChange(Relation oldRelation, Relation newRelation, int race, int otherRace);
void LearnRaceDetails(int known, int learner);
// The learner hears what the source knows, when they share intelligence.
void ShareIntelligence(int learner, int source);
