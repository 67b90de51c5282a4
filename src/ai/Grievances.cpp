#include "ai/Grievances.h"

#include <algorithm>
#include <set>

#include "ai/BaseAdvisor.h"
#include "ai/WarDecision.h"
#include "app/CAsh.h"
#include "galaxy/GameState.h"
#include "galaxy/PlanetQueries.h"
#include "race/CRace.h"
#include "race/colonies/PlanetThreats.h"

namespace {

using enum EControversies;

bool IsThreatenedBy(const CRace& race, int other) {
  return !race.GetColonyThreats(false, {other, false}).empty();
}

bool IsEnemy(const CRace& race, const CRace& third) {
  return race.relation[third.raceId] == Relation::AtWar;
}
bool IsAlly(const CRace& race, const CRace& third) {
  return race.relation[third.raceId] == Relation::Alliance;
}
bool IsHostile(const CRace& race, const CRace& third) {
  return IsEnemy(race, third) || race.IsEmbargoedBy(third.raceId, false);
}

// Nobody is asked to turn against a race that it has never met.
bool Knows(const CRace& other, const CRace& third) {
  return &third != &other && IsInContact(other.GetRelation(third.raceId));
}

// What a race may have against another one because of a third.
struct ThirdRaceMatter {
  EControversies code;
  bool (*concerns)(const CRace& own, const CRace& third);
  bool (*holds)(const CRace& other, const CRace& third);
};
constexpr ThirdRaceMatter thirdRaceMatters[] = {
    {EnemyNotFought, IsEnemy,
     [](const CRace& other, const CRace& third) {
       return Knows(other, third) && !IsEnemy(other, third) && !IsAlly(other, third);
     }},
    {EnemyNotEmbargoed, IsHostile,
     [](const CRace& other, const CRace& third) {
       return Knows(other, third) && !other.IsEmbargoedBy(third.raceId, true);
     }},
    {AlliedToOurEnemy, IsEnemy,
     [](const CRace& other, const CRace& third) { return &third != &other && IsAlly(other, third); }},
    {HelpsOurEnemy, IsEnemy,
     [](const CRace& other, const CRace& third) {
       return other.GivesMonetaryAidTo(third.raceId) || other.SuppliesRace(third.raceId);
     }},
    {WarOnOurAlly, IsAlly, IsEnemy},
    {ThreatensAllyColonies, IsAlly,
     [](const CRace& other, const CRace& third) { return IsThreatenedBy(third, other.raceId); }},
    {EmbargoesOurAlly, IsAlly,
     [](const CRace& other, const CRace& third) { return third.HasEmbargoAgainstSelf(other.raceId, false); }}};

// The first race that gives cause for it; null when none does.
const CRace* FindThirdRace(const ThirdRaceMatter& matter, const CRace& own, const CRace& other) {
  const auto found = std::ranges::find_if(pAsh->races, [&](const CRace* race) {
    return race && race != &own && matter.concerns(own, *race) && matter.holds(other, *race);
  });
  return found != std::end(pAsh->races) ? *found : nullptr;
}

// What it may have against what the other one does to itself.
struct DirectMatter {
  EControversies code;
  bool (*holds)(const CRace& own, int other);
};
constexpr DirectMatter directMatters[] = {
    {EmbargoesUs, [](const CRace& own, int other) { return own.HasEmbargoAgainstSelf(other, false); }},
    {AttacksOurColonies, [](const CRace& own, int other) { return own.HasHistoryFlagB(other); }},
    {AttacksOurShips, [](const CRace& own, int other) { return own.HasHistoryFlagA(other); }},
    {RecklessExpansion,
     [](const CRace& own, int other) {
       return own.HasHistoryGrowth(other) && own.relation[other] != Relation::Alliance;
     }},
    {ThreatensOurColonies, IsThreatenedBy},
    {SettlesNearUs, [](const CRace& own, int other) { return own.HasCrowdedColony(other); }}};

// The sub-sectors near our colonies that hold ships of a race strong enough to worry us.
std::set<std::pair<u32, u32>> FindTrespassedCells(const CRace& own, int other) {
  std::set<std::pair<u32, u32>> cells;
  if (own.relation[other] != Relation::Neutral && own.relation[other] != Relation::Hostile) return cells;
  std::vector<u32> ships;
  if (!own.FindShipsNearColonies(other, &ships)) return cells;
  const f32 ownStrength = own.GetSeenStrength(own.raceId);
  if (ownStrength <= 0 || own.GetSeenStrength(other) / ownStrength <= 0.5f) return cells;
  for (const u32 id : ships) cells.emplace(FindObject(id)->sector, FindObject(id)->subSector);
  return cells;
}

void AddThreatToLastColony(const CRace& own, UrgentMatterList& out) {
  std::vector<u32> threats;
  if (!quorvex_helpers::FindThreatsToPlanet(own.colonies[0], &threats)) return;
  auto& matter = out.emplace_back(UrgentMatters::LastColonyThreatened);
  matter.Set("ProtectedColonyId", own.GetCapitalPlanet());
  const u32 owner = FindObject(threats.front())->owner;
  if (owner >= raceSlots || !pAsh->races[owner]) return;  // pirates and monsters have no capital
  matter.Set("ConcerningRaceId", owner);
  matter.Set("ConcerningRaceColonyId", pAsh->races[owner]->GetCapitalPlanet());
}

}  // namespace

void BuildUrgentMatters(int race, UrgentMatterList& out) {
  out.clear();
  const CRace& own = *pAsh->races[race];
  if (own.DefeatCheck()) return;
  if (own.colonyCount == 1) AddThreatToLastColony(own, out);
  if (own.treasury <= -50) out.emplace_back(UrgentMatters::LowTreasury);
  if (CountWars(own) >= 4) out.emplace_back(UrgentMatters::TooManyWars);
}

void BuildControversies(int ownId, int addressee, ControversyList& out) {
  if (ownId == addressee) return;
  const CRace &own = *pAsh->races[ownId], &other = *pAsh->races[addressee];
  for (const ThirdRaceMatter& matter : thirdRaceMatters) {
    if (const CRace* third = FindThirdRace(matter, own, other)) {
      out.emplace_back(matter.code).Set("ConcerningRaceId", u32(third->raceId));
    }
  }
  for (const DirectMatter& matter : directMatters) {
    if (matter.holds(own, addressee)) out.emplace_back(matter.code);
  }
  out.insert(out.end(), FindTrespassedCells(own, addressee).size(), AttributeWrapper(Trespassing));
}

bool HasControversies(int ownId, int addressee) {
  if (ownId == addressee) return false;
  const CRace &own = *pAsh->races[ownId], &other = *pAsh->races[addressee];
  // Mostly there is one about a third race, and nobody need search the galaxy for others.
  return std::ranges::any_of(thirdRaceMatters, [&](const auto& matter) { return FindThirdRace(matter, own, other); }) ||
         std::ranges::any_of(directMatters, [&](const auto& matter) { return matter.holds(own, addressee); }) ||
         HasTrespassers(own, addressee);
}

bool HasTrespassers(const CRace& own, int other) {
  return !FindTrespassedCells(own, other).empty();
}
