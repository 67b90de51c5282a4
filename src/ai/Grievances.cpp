#include "ai/Grievances.h"

#include <algorithm>
#include <functional>
#include <set>

#include "ai/BaseAdvisor.h"
#include "app/CAsh.h"
#include "game/GameState.h"
#include "game/PlanetQueries.h"
#include "race/CRace.h"
#include "race/diplomacy/WarDecision.h"

namespace {

using enum EControversies;

bool IsThreatenedBy(const CRace& race, int other) {
  return !race.GetColonyThreats(false, {other, false}).empty();
}

// Adds the controversy about the first of the races that fits.
void AddFirst(EControversies code, const std::vector<CRace*>& races, const std::function<bool(CRace&)>& fits,
              ControversyList& out) {
  const auto found = std::find_if(races.begin(), races.end(), [&](CRace* race) { return fits(*race); });
  if (found != races.end()) out.emplace_back(code).Set("ConcerningRaceId", u32((*found)->raceId));
}

void AddAboutThirdRaces(const CRace& own, const CRace& other, ControversyList& out) {
  std::vector<CRace*> enemies, allies, hostiles;
  for (CRace* race : pAsh->races) {
    if (!race || race == &own) continue;
    const Relation relation = own.relation[race->raceId];
    if (relation == Relation::AtWar) enemies.push_back(race);
    if (relation == Relation::Alliance) allies.push_back(race);
    if (relation == Relation::AtWar || own.IsEmbargoedBy(race->raceId, false)) hostiles.push_back(race);
  }
  const int otherId = other.raceId;
  const auto stands = [&](const CRace& third, Relation relation) { return other.relation[third.raceId] == relation; };
  AddFirst(
      EnemyNotFought, enemies,
      [&](CRace& third) {
        return &third != &other && !stands(third, Relation::AtWar) && !stands(third, Relation::Alliance);
      },
      out);
  AddFirst(
      EnemyNotEmbargoed, hostiles,
      [&](CRace& third) { return &third != &other && !other.IsEmbargoedBy(third.raceId, true); }, out);
  AddFirst(
      AlliedToOurEnemy, enemies, [&](CRace& third) { return &third != &other && stands(third, Relation::Alliance); },
      out);
  AddFirst(
      HelpsOurEnemy, enemies,
      [&](CRace& third) { return other.GivesMonetaryAidTo(third.raceId) || other.SuppliesRace(third.raceId); }, out);
  AddFirst(
      WarOnOurAlly, allies, [&](CRace& third) { return stands(third, Relation::AtWar); }, out);
  AddFirst(
      ThreatensAllyColonies, allies, [&](CRace& third) { return IsThreatenedBy(third, otherId); }, out);
  AddFirst(
      EmbargoesOurAlly, allies, [&](CRace& third) { return third.HasEmbargoAgainstSelf(otherId, false); }, out);
}

// One for every sub-sector near our colonies that holds ships of a race strong enough to worry us.
void AddTrespassing(const CRace& own, int other, ControversyList& out) {
  if (own.relation[other] != Relation::Neutral && own.relation[other] != Relation::Hostile) return;
  std::vector<u32> ships;
  if (!own.FindShipsNearColonies(other, &ships)) return;
  const f32 ownStrength = own.GetSeenStrength(own.raceId);
  if (ownStrength <= 0 || own.GetSeenStrength(other) / ownStrength <= 0.5f) return;
  std::set<std::pair<u32, u32>> cells;
  for (const u32 id : ships) cells.emplace(FindObject(id)->sector, FindObject(id)->subSector);
  for (std::size_t i = 0; i < cells.size(); ++i) out.emplace_back(Trespassing);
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
  AddAboutThirdRaces(own, other, out);
  if (IsThreatenedBy(own, addressee)) out.emplace_back(ThreatensOurColonies);
  if (own.HasEmbargoAgainstSelf(addressee, false)) out.emplace_back(EmbargoesUs);
  if (own.HasHistoryFlagB(addressee)) out.emplace_back(AttacksOurColonies);
  if (own.HasHistoryFlagA(addressee)) out.emplace_back(AttacksOurShips);
  if (own.HasHistoryGrowth(addressee) && own.relation[addressee] != Relation::Alliance) {
    out.emplace_back(RecklessExpansion);
  }
  if (own.HasCrowdedColony(addressee)) out.emplace_back(SettlesNearUs);
  AddTrespassing(own, addressee, out);
}

bool HasControversies(int ownId, int addressee) {
  if (ownId == addressee) return false;
  ControversyList found;
  // Mostly there is one about a third race, and nobody need search the galaxy for others.
  AddAboutThirdRaces(*pAsh->races[ownId], *pAsh->races[addressee], found);
  if (found.empty()) BuildControversies(ownId, addressee, found);
  return !found.empty();
}
