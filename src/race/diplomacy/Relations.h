// How two owners stand to each other. Race slots have a stored relation each way; other owners have standings.
#pragma once

#include <span>
#include <string>

#include "data/Records.h"
#include "data/codes/Incident.h"
#include "foundation/Ids.h"

namespace quorvex_helpers {

Relation GetRelationStatus(int raceA, int raceB, u32 objectA = 0, u32 objectB = 0);
// How the player's race stands to that ship of the owner's: missions and events make single ships hostile.
Relation GetPlayersRelationTo(int owner, u32 ship);
bool AreAllied(int raceA, int raceB);  // also a race to itself
bool AreFriendly(int raceA, int raceB);
bool AreHostile(int raceA, int raceB);
bool HasArmistice(int raceA, int raceB);
bool AreFighting(int raceA, int raceB);  // hostile, and no armistice holds them back
Incident GetRelationDriftIncident(Relation relation);
bool IsPlayerInvolved(u32 objectA, u32 objectB);
bool IsAnyPlanetInCommRange(std::span<const u32> planets, int race);
std::string GetTreatyDescription(Agreement agreement, int raceA, int raceB);

}  // namespace quorvex_helpers

bool HasDefenseAidFor(int race, u32 planetId);
bool CanHoldDialogue(int race, int otherRace, bool oneWay);
// True when a relation of the player's race was brought in line with the other side's.
bool RepairPlayerRelations(class CRace& player);
