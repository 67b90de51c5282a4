#include "race/diplomacy/Relations.h"

#include "app/CAsh.h"
#include "foundation/Random.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/GameState.h"
#include "galaxy/Races.h"
#include "race/CRace.h"
#include "race/research/TechFigures.h"

namespace {

bool IsOwner(int race) {
  return race >= 0 && race < maxOwners;
}

// Standing that decides when one side has no relations of its own; below 0 is hostile.
i32 GetStanding(int raceA, int raceB, const OBJ_DEF* objectA, const OBJ_DEF* objectB) {
  if (objectA && objectB) {
    if (objectB->attitude[raceA]) return objectB->attitude[raceA];
    if (objectA->attitude[raceB]) return objectA->attitude[raceB];
  }
  return raceStandings[raceA][raceB];
}

}  // namespace

namespace quorvex_helpers {

Relation GetRelationStatus(int raceA, int raceB, u32 objectA, u32 objectB) {
  if (raceA == raceB) return Relation::Alliance;
  if (FindRace(raceA) && IsRaceSlot(raceB)) return FindRace(raceA)->relation[raceB];
  if (!IsOwner(raceA) || !IsOwner(raceB)) return Relation::Unknown;
  return GetStanding(raceA, raceB, FindObject(objectA), FindObject(objectB)) < 0 ? Relation::Hostile
                                                                                 : Relation::Neutral;
}

Relation GetPlayersRelationTo(int owner, u32 ship) {
  const int player = GetPlayerId();
  const CRace* race = FindRace(player);
  const PLANET_DEF* capital = race ? FindPlanet(race->GetCapitalPlanet()) : nullptr;
  return GetRelationStatus(player, owner, capital ? capital->planetObjectId : 0, ship);
}

bool AreAllied(int raceA, int raceB) {
  return raceA == raceB || (FindRace(raceA) && FindRace(raceA)->GetRelation(raceB) == Relation::Alliance);
}

bool AreFriendly(int raceA, int raceB) {
  return AreAllied(raceA, raceB) || (FindRace(raceA) && FindRace(raceA)->GetRelation(raceB) == Relation::Friendly);
}

bool AreHostile(int raceA, int raceB) {
  return raceA != raceB && GetRelationStatus(raceA, raceB) >= Relation::Hostile;
}

bool HasArmistice(int raceA, int raceB) {
  return IsRaceSlot(raceA) && FindRace(raceB) && FindRace(raceB)->agreements[raceA].value[Agreement::Armistice] == 1;
}

bool AreFighting(int raceA, int raceB) {
  return AreHostile(raceA, raceB) && !HasArmistice(raceA, raceB);
}

Incident GetRelationDriftIncident(Relation relation) {
  Incident incident = Incident::None;
  if (relation == Relation::AtWar)
    WeightedRandomPick<Incident>({{0.1, Incident::WarWeariness}, {1.0, Incident::None}}, incident);
  return incident;
}

bool IsPlayerInvolved(u32 objectA, u32 objectB) {
  const auto isPlayers = [](const OBJ_DEF* object) { return object && object->owner == pAsh->playerRaceId; };
  return isPlayers(FindObject(objectA)) || isPlayers(FindObject(objectB));
}

bool IsAnyPlanetInCommRange(std::span<const u32> planets, int race) {
  const CRace* listener = FindRace(race);
  for (const u32 planetId : planets) {
    const PLANET_DEF* planet = FindPlanet(planetId);
    if (!listener || !planet) continue;
    const GalaxyCell cell = CellOfStar(planet->starId);
    if (!cell.IsValid()) continue;
    const GalaxyPoint centre = CellCentre(cell);
    const u32 percent = pAsh->GetCellCommunicationPercent(cell.sector, cell.subSector);
    if (listener->IsInCommunicationRange(int(percent), centre.x, centre.y)) return true;
  }
  return false;
}

}  // namespace quorvex_helpers

bool HasDefenseAidFor(int race, u32 planetId) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  return planet && FindRace(race) && FindRace(race)->GetDefenseAidTarget(planet->owner) == planetId;
}

bool CanHoldDialogue(int race, int otherRace, bool oneWay) {
  const CRace* own = FindRace(race);
  const CRace* other = FindRace(otherRace);
  if (!own || !other || own->relation[otherRace] < Relation::NoContact) return false;
  if (!HasUniversalTranslator(race, otherRace, true)) return false;
  const auto isHeard = [](const CRace& speaker, int listener) {
    return quorvex_helpers::IsAnyPlanetInCommRange(ColoniesOf(speaker), listener);
  };
  return isHeard(*own, otherRace) && (oneWay || isHeard(*other, race));
}

bool RepairPlayerRelations(CRace& player) {
  bool changed = false;
  for (const u32 id : GetRaceList()) {
    const CRace* other = FindRace(int(id));
    if (!other || other == &player) continue;
    const Relation theirs = other->relation[player.raceId];
    if (!IsInContact(player.relation[id]) || !IsInContact(theirs) || player.relation[id] == theirs) continue;
    player.relation[id] = theirs;
    changed = true;
  }
  return changed;
}
