#include "fleet/invasion/Invasion.h"

#include <algorithm>

#include "app/CAsh.h"
#include "fleet/combat/WeaponRolls.h"
#include "fleet/invasion/ColonyTreatment.h"
#include "fleet/invasion/InvasionOutcome.h"
#include "fleet/task_forces/TaskForceHandle.h"
#include "galaxy/Door.h"
#include "galaxy/DoorSignals.h"
#include "galaxy/GameState.h"
#include "galaxy/Races.h"
#include "race/CRace.h"
#include "race/diplomacy/Relations.h"
#include "race/forces/GroundVehicles.h"
#include "race/research/TechFigures.h"

using quorvex_helpers::AreAllied;

InvasionState invasionState;

namespace {

// The first race with soldiers there that is neither the owner nor an ally of his, -1 none.
int FindInvader(const PLANET_DEF& planet) {
  for (const u32 race : GetRaceList()) {
    if (planet.troops[race] && int(race) != planet.owner && !AreAllied(planet.owner, int(race))) return int(race);
  }
  return -1;
}

u32 FindInvadedPlanet() {
  for (u32 star = 1; star <= pAsh->starCount; ++star) {
    for (const u32 id : PlanetsOf(*FindStar(star))) {
      const PLANET_DEF* planet = FindPlanet(id);
      if (!planet || planet->owner < 0 || planet->owner >= raceSlots || planet->blockadedThisTurn) continue;
      if (FindInvader(*planet) >= 0) return id;
    }
  }
  return 0;
}

void FillSide(InvasionArmy& side, int lead, const PLANET_DEF& planet) {
  u64 troops = 0;
  for (const u32 race : GetRaceList()) {
    if (!AreAllied(lead, int(race))) continue;
    side.troopsByRace[race] = planet.troops[race];
    troops += planet.troops[race];
  }
  side.troops = i32(std::min<u64>(troops, INT32_MAX));
  if (lead == planet.owner || side.troopsByRace[lead]) side.races[side.raceCount++] = u32(lead);
  for (const u32 race : GetRaceList()) {
    if (int(race) != lead && side.troopsByRace[race]) side.races[side.raceCount++] = race;
  }
  bool exotic = false, common = false;
  for (const u32 race : side.GetRaces()) (quorvex_helpers::GetKindFactor(int(race)) == 2 ? exotic : common) = true;
  side.kind = 2 * exotic + common;
}

void FillStrength(InvasionArmy& side, bool defends, Climate climate, int opposingKind) {
  i64 sum = 0;
  for (const u32 id : side.GetRaces()) {
    const int race = int(id);
    if (!side.troopsByRace[race] || !pAsh->races[race]) continue;
    const auto add = [&](int unit, i32 value) {
      if (value > 0) side.unitStrength[race][unit] = value;
      side.raceStrength[race] += value;
    };
    add(race, i32(pAsh->races[race]->GetGroundCombatBonus(defends, climate, opposingKind, false)));
    int unit = firstVehicle;  // their unit kinds have the same order
    for (const Technology tech : groundVehicles)
      add(unit++, quorvex_helpers::GetTechMiscStat(tech, race, TechStat::GroundStrength));
    sum += i64(side.troopsByRace[race]) * std::max(0, side.raceStrength[race]) / std::max(1, side.troops);
  }
  side.strength = u32(std::min<i64>(sum, INT32_MAX));
}

// The side's ships above the planet, and the largest of each race.
void FindFleet(u32 planetId) {
  for (u32 id = 1; id <= gameState.taskForceCount; ++id) {
    const TaskForceHandle taskForce(id);
    if (taskForce.record->owner >= raceSlots ||
        !AreAllied(int(invasionState.attackerRace), int(taskForce.record->owner))) {
      continue;
    }
    for (const u32 shipId : taskForce.GetShipIds()) {
      const OBJ_DEF* ship = FindLiveObject(shipId);
      if (!ship || !IsShipClass(ship->shipType) || !pAsh->IsShipInOrbit(planetId, shipId, true)) continue;
      u32& flagship = invasionState.orbitingFlagship[ship->owner];
      if (!flagship || FindObject(flagship)->shipType < ship->shipType) flagship = shipId;
      if (ship->owner == invasionState.attackerRace) invasionState.invasionFleet.push_back(shipId);
    }
  }
}

// The battle for one planet, to its end; false when the player watches it and it goes on in his screen.
bool SettleInvasion(u32 planetId) {
  const PLANET_DEF& planet = *FindPlanet(planetId);
  const int player = GetPlayerId(), invader = FindInvader(planet);
  const bool isPlayers = planet.troops[player] || planet.owner == player;
  // With soldiers there he leads the attack, unless he stands by the owner.
  const bool leads = planet.troops[player] && !AreAllied(planet.owner, player);
  const int attacker = leads ? player : invader;
  const bool shown = isPlayers && GetDoor().OpenInvasionScreen();
  SetupInvasion(planetId, attacker, shown);
  if (shown) return false;
  while (IsInvasionFought()) FightInvasionRound(true);
  if (isPlayers && ClosePlayersBattle() != InvasionQuestion::None) ApplyPlayersChoice(ColonyFate::Assimilate);
  ResolveInvasion();
  return true;
}

// A failure must end it too, or no year would ever end again.
struct Settling {
  explicit Settling(bool& now) : now(now) { now = true; }
  ~Settling() { now = false; }
  bool& now;
};

}  // namespace

void StartNextInvasion() {
  static bool settling = false;  // the resolution of one battle asks for the next, which this loop takes up
  if (settling) return;
  while (true) {
    invasionState.battleState = -1;
    const u32 planetId = FindInvadedPlanet();
    if (!planetId) break;
    FindPlanet(planetId)->blockadedThisTurn = 1;
    const Settling scope(settling);
    if (!SettleInvasion(planetId)) return;
  }
  GetDoorSignals().invasionsOver.Emit();
  pAsh->EndTurn();
}

void SetupInvasion(u32 planetId, int attackerRace, bool shown) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet || planet->owner < 0 || planet->owner >= raceSlots) return;
  invasionState = {};
  invasionState.planetId = planetId;
  invasionState.attackerRace = u32(attackerRace);
  quickGroundCombat = false;
  InvasionArmy &attackers = invasionState.attackers, &defenders = invasionState.defenders;
  FillSide(attackers, attackerRace, *planet);
  FindFleet(planetId);
  FillSide(defenders, planet->owner, *planet);
  FillStrength(attackers, false, planet->climate, defenders.kind);
  FillStrength(defenders, true, planet->climate, attackers.kind);
  groundCombatScale = float(std::min(attackers.troops, defenders.troops)) / 500;
  if (shown) GetDoorSignals().invasionSetUp.Emit();
}

void FightInvasionRound(bool quick) {
  InvasionState& s = invasionState;
  const GroundLosses losses = RollGroundCombatRound(u32(s.attackers.troops), u32(s.defenders.troops),
                                                    s.attackers.strength, s.defenders.strength, quick);
  s.attackers.troops = i32(std::max<i64>(0, i64(s.attackers.troops) - losses.first));
  s.defenders.troops = i32(std::max<i64>(0, i64(s.defenders.troops) - losses.second));
}

bool IsInvasionFought() {
  return invasionState.attackers.troops > 0 && invasionState.defenders.troops > 0;
}

bool DoesPlayerInvade() {
  return invasionState.attackerRace == pAsh->playerRaceId;
}

void BeginInvasionBattle() {
  if (IsInvasionFought()) invasionState.battleState = invasionState.roundStep = 0;
}

bool AreRoundsRunning() {
  return invasionState.battleState >= 0;
}

void StepInvasionBattle() {
  if (invasionState.roundStep == 0) {
    // Who clicks only waits less: in quick rounds the weaker side would often win.
    constexpr int hurriedRounds = 10;
    for (int i = quickGroundCombat ? hurriedRounds : 1; i > 0 && IsInvasionFought(); --i) FightInvasionRound(false);
    invasionState.roundStep = 1;
  } else if (IsInvasionFought()) {
    invasionState.roundStep = 0;
  } else {
    invasionState.battleState = -1;
  }
}
