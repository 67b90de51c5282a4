#include "app/whole_game/Strategy.h"

#include "data/designs/DesignTables.h"
#include "fleet/ships/Strength.h"
#include "galaxy/PlanetQueries.h"
#include "race/colonies/PlanetThreats.h"

namespace {

// The nearest to his home that he hasn't surveyed and no scout is bound for; 0 when there is none in reach.
u32 ChooseStar(u32 scout) {
  const STAR_DEF& home = GetStarOf(GetOwnRace().GetCapitalPlanet());
  std::set<u32> taken;
  for (const u32 id : FindOwnShips(ShipType::Scout)) {
    const TASKFORCE_DEF& scouts = *FindTaskForce(FindObject(id)->taskForceId);
    if (!IsShipIdle(id))
      taken.insert(quorvex_helpers::GetSystemInSubSector(scouts.targetSector, scouts.targetSubSector));
  }
  u32 best = 0;
  for (u32 id = 1; id <= pAsh->starCount; ++id) {
    if (GetOwnRace().IsSystemExplored(id) || taken.contains(id) || !CanReach(scout, *FindStar(id))) continue;
    if (!best || GetDistance(home, *FindStar(id)) < GetDistance(home, *FindStar(best))) best = id;
  }
  return best;
}

// --- What he has, and what he needs

std::vector<u32> FindCruisers() {
  return FindOwnShips(ShipType::Cruiser);
}

std::vector<u32> FindTransports() {
  return FindOwnShips(ShipType::Transport, ShipRole::Invader);
}

u32 FindLargestGarrison() {
  const CRace& race = GetOwnRace();
  return std::ranges::max(std::span(race.colonies, race.colonyCount), {},
                          [&](u32 id) { return FindPlanet(id)->troops[race.raceId]; });
}

// The capital first, while the fleet is whole; then what lies nearest to his own.
u32 ChooseTarget() {
  if (GetRival().HasCapital()) return GetRival().GetCapitalPlanet();
  const STAR_DEF& home = GetStarOf(GetOwnRace().GetCapitalPlanet());
  return std::ranges::min(std::span(GetRival().colonies, GetRival().colonyCount), {},
                          [&](u32 id) { return GetDistance(home, GetStarOf(id)); });
}

int CountMissingTransports() {
  constexpr int wanted = 4;
  return wanted - int(FindTransports().size());
}

int CountMissingCruisers() {
  constexpr float margin = 2.2f;
  const SHIP_DESIGN& design = shipDesigns[ShipDesignIndex(ownRace, ShipType::Cruiser, warshipBranch)];
  const float wanted = margin * float(GetRival().GetFleetStrength()) / quorvex_helpers::GetDesignStrength(design);
  return int(std::ceil(wanted)) - int(FindCruisers().size());
}

// --- Arming

// The capital builds what is missing, and pays to have the cruisers sooner.
void Build(Ruler& ruler, ShipType type, DesignBranch branch, int missing) {
  constexpr i32 reserve = 500;
  const ShipQueueSlot slot(GetOwnRace().GetCapitalPlanet(), type);
  const auto shouldRush = [&] {
    return type == ShipType::Cruiser && slot.GetCount() > 0 && !slot.IsRushed() && slot.GetTurnsLeft() > 2 &&
           slot.GetRushPrice() + reserve < GetOwnRace().treasury;
  };
  if (int(slot.GetCount()) >= missing && !shouldRush()) return;
  ruler.VisitColony(slot.planetId);
  ruler.OrderShips(type, branch, u32(std::max(missing, 0)));
  if (shouldRush()) ClickBar(ruler.player, shipQueueRows[type].rush);
  ruler.Return();
}

// Idle ships of a kind that lie in one place become one task force.
void Gather(Ruler& ruler, const std::vector<u32>& ships) {
  const auto size = [](u32 id) { return FindTaskForce(FindObject(id)->taskForceId)->shipCount; };
  for (auto ship = ships.begin(); ship != ships.end(); ++ship) {
    const auto lead = std::find_if(ships.begin(), ship, [&](u32 id) {
      return FindObject(id)->taskForceId != FindObject(*ship)->taskForceId && IsShipIdle(id) && IsShipIdle(*ship) &&
             GetObjectSubSector(id) == GetObjectSubSector(*ship) && size(id) + size(*ship) <= maxShipsPerTaskForce;
    });
    if (lead != ship) ruler.Merge(*lead, *ship);
  }
}

void KeepArmed(Ruler& ruler) {
  Build(ruler, ShipType::Cruiser, warshipBranch, CountMissingCruisers());
  Build(ruler, ShipType::Transport, FindBranch(ShipType::Transport, ShipRole::Invader), CountMissingTransports());
  Gather(ruler, FindCruisers());
  Gather(ruler, FindTransports());
}

// --- War

void SendCruisers(Ruler& ruler, u32 target) {
  const STAR_DEF& star = GetStarOf(target);
  for (const u32 id : FindCruisers()) {
    if (!IsShipIdle(id)) continue;
    if (GetObjectSubSector(id) == GetCellOf(star)) {
      if (!CanTake(target) || quorvex_helpers::IsPlanetDefended(target, true)) ruler.EngageAt(star);
    } else if (CanReach(id, star)) {
      ruler.SendToStar(id, SDLK_m, star);
    }
  }
}

// Empty ones fetch soldiers; the others land when the guns are silent and the garrison is small enough.
void SendTransports(Ruler& ruler, u32 target) {
  const u32 depot = FindLargestGarrison();
  for (const u32 id : FindTransports()) {
    if (!IsShipIdle(id)) continue;
    if (FindObject(id)->soldiers == 0) {
      if (FindPlanet(depot)->troops[ownRace] > 0) ruler.SendToPlanet(id, SDLK_l, depot);
    } else if (CanTake(target) && !quorvex_helpers::IsPlanetDefended(target, true)) {
      ruler.SendToPlanet(id, SDLK_i, target);
    }
  }
}

}  // namespace

void Explore(Ruler& ruler) {
  for (const u32 id : FindOwnShips(ShipType::Scout))
    if (const u32 star = IsShipIdle(id) ? ChooseStar(id) : 0) ruler.SendToStar(id, SDLK_s, *FindStar(star));
}

void Prepare(Ruler& ruler) {
  Explore(ruler);
  KeepArmed(ruler);
}

bool CanTake(u32 planetId) {
  constexpr double margin = 1.5;
  const PLANET_DEF& planet = *FindPlanet(planetId);
  double soldiers = 0;
  for (const u32 id : FindTransports()) soldiers += FindObject(id)->soldiers;
  return soldiers * GetOwnRace().GetGroundCombatBonus(false, planet.climate, 0, true) >
         margin * planet.troops[rival] * GetRival().GetGroundCombatBonus(true, planet.climate, 0, true);
}

bool IsReadyForWar() {
  return CountMissingCruisers() <= 0 && CountMissingTransports() <= 0;
}

void Advance(Ruler& ruler) {
  if (GetRival().colonyCount == 0) return;
  KeepArmed(ruler);
  SendCruisers(ruler, ChooseTarget());
  SendTransports(ruler, ChooseTarget());
}
