// A shot at a planet: its defences, a class of buildings, its people and its troops.
#include <algorithm>

#include "app/CAsh.h"
#include "data/Technologies.h"
#include "fleet/CombatAction.h"
#include "fleet/CombatRules.h"
#include "fleet/Troops.h"
#include "fleet/WeaponShot.h"
#include "foundation/MessageLink.h"
#include "foundation/Numbers.h"
#include "foundation/Random.h"
#include "foundation/Text.h"
#include "game/GameState.h"
#include "game/PlanetQueries.h"
#include "game/TurnMessages.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "race/Relations.h"
#include "screens/dialogs/InGameWindows.h"

using quorvex_helpers::FormatNumber;

namespace {

constexpr int planetScreen = 22;
constexpr u32 missileType = 8, vorpal = 11;
constexpr int barracks = 2, settlement = 4;
enum CommandMessage { peopleKilled = 3, soldiersKilled, buildingLost, defenceLost, colonyLost = 25 };
enum TurnMessageId { buildingDestroyed = 19, defenceDestroyed = 22 };

class Bombardment {
 public:
  Bombardment(const Shot& shot, PLANET_DEF& planet, u32 damage)
      : shot_(shot), planet_(planet), object_(*FindObject(planet.planetObjectId)), damage_(damage) {}

  void Run() {
    if (i32(object_.sectionStructure[0]) > 0) StrikeDefences();
    StrikeBuildings();
    if (planet_.population) KillPeople();
    KillTroops();
  }

 private:
  bool IsDefended() const { return planet_.defenceLevel[0] || planet_.defenceLevel[1]; }

  void StrikeDefences() {
    if (i32(object_.sectionStructure[0]) > i64(damage_)) {
      for (u32& section : object_.sectionStructure) section = u32(std::max<i64>(0, i64(i32(section)) - damage_));
      return;
    }
    std::ranges::fill(object_.sectionStructure, 0u);
    std::ranges::fill(object_.weaponComponent, 0u);
    std::ranges::fill(object_.weaponState, 2u);
    object_.sectionStructureMax = 0;
    for (const int kind : {0, 1}) {
      if (planet_.defenceLevel[kind]) LoseDefence(kind);
    }
  }

  void LoseDefence(int kind) {
    const std::string name = quorvex_helpers::GetPlanetDefenceName(kind, planet_.defenceLevel[kind]);
    TellOwner(defenceDestroyed, name);
    Post(defenceLost, name);
    planet_.defenceLevel[kind] = 0;
  }

  void StrikeBuildings() {
    const int kind = GameRand() % 6;
    f32& structure = planet_.facilityIntegrity[kind];
    if (!(structure > 0)) return;
    structure -= float(damage_);
    planet_.facilityBuildState[kind] = 0;
    planet_.facilityBuildProgress[kind] = 0;
    if (structure >= 0) return;
    structure = 0;
    if (kind == settlement) return;
    const std::string name = quorvex_helpers::GetPlanetFacilityName(kind, int(planet_.facilityLevel[kind]));
    TellOwner(buildingDestroyed, name);
    Post(buildingLost, name);
    planet_.facilityLevel[kind] = 0;
  }

  void KillPeople() {
    u64 killed = u64(damage_) * u64(GameRand() % 50 + 51);
    if (IsDefended()) {
      constexpr u32 sheltered = 1000000;
      const u64 most = u64(planet_.population) * u64(GameRand() % 10 + 1) / 100;
      killed = planet_.population <= sheltered ? 0 : std::min(killed, most);
    }
    killed = std::min<u64>(killed, planet_.population);
    planet_.population -= u32(killed);
    if (killed) Post(peopleKilled, FormatNumber(1, double(killed) * 1000));
  }

  void KillTroops() {
    const u32 before = quorvex_helpers::SumAlliedPlanetFigure(PlanetId(), planet_.owner);
    u32 after = before;
    if (before) {
      const u32 percent = u32(IsDefended() ? RandomInt(0, 1) : GameRand() % 10 + 1);
      for (int race = 0; race < raceSlots; ++race) {
        if (!pAsh->races[race] || !quorvex_helpers::AreAllied(planet_.owner, race)) continue;
        planet_.troops[race] -= u32(u64(planet_.troops[race]) * percent / 100);
      }
      after = quorvex_helpers::SumAlliedPlanetFigure(PlanetId(), planet_.owner);
      if (before > after) Post(soldiersKilled, FormatNumber(1, before - after));
    }
    if (!planet_.defenceLevel[barracks] || after) return;
    LoseDefence(barracks);
    planet_.defenceBuildState[barracks] = 0;
    planet_.defenceBuildProgress[barracks] = 0;
  }

  u32 PlanetId() const { return shot_.target.id; }

  void TellOwner(int message, const std::string& name) const {
    if (planet_.owner != int(pAsh->playerRaceId)) return;
    AddTurnMessage("Colony", MakePlanetLink(planetScreen, PlanetId()), message, name,
                   quorvex_helpers::GetPlanetName(PlanetId()));
  }

  void Post(int message, const std::string& text) const {
    if (!quorvex_helpers::IsPlayerInvolved(shot_.shipId, planet_.planetObjectId)) return;
    PostCommandMessage({}, shot_.places, message, int(tactical.tacticalRound), 1, text);
  }

  const Shot& shot_;
  PLANET_DEF& planet_;
  OBJ_DEF& object_;
  u32 damage_;
};

void Provoke(OBJ_DEF& ship, int slot, int owner) {
  if (owner < 0 || owner >= maxOwners) return;
  const int estimate =
      EstimateVolleyDamage(int(ship.weaponComponent[slot]), 2, int(ship.weaponLevel[slot]), ship.weaponShots[slot]);
  ship.provocation[owner] = i32(std::min<i64>(i64(ship.provocation[owner]) + estimate, INT32_MAX));
}

}  // namespace

void DamagePlanet(const Shot& shot) {
  PLANET_DEF* planet = FindPlanet(shot.target.id);
  combatAction.shotHullDamage = combatAction.shotShieldAbsorbed = 0;
  if (!planet || !FindLiveObject(planet->planetObjectId)) return;
  OBJ_DEF& ship = shot.Ship();
  if (ship.shipType != missileType) Provoke(ship, shot.slot, planet->owner);
  if (u64 damage = combatAction.shotDamage) {
    const WeaponRecord& weapon = GetWeaponRecord(ship.weaponComponent[shot.slot]);
    if (weapon.special == vorpal && GameRand() % 100 < int(weapon.stat1)) damage *= weapon.stat2;
    combatAction.shotHullDamage = u32(std::min<u64>(damage, INT32_MAX));
    Bombardment(shot, *planet, combatAction.shotHullDamage).Run();
  }
  if (ship.shipType != missileType) ApplyOpeningFire(shot);
}

void DestroyColony(const Shot& shot) {
  const PLANET_DEF& planet = *FindPlanet(shot.target.id);
  const u32 objectId = planet.planetObjectId;
  const int owner = planet.owner, causer = int(shot.Ship().owner);
  if (quorvex_helpers::IsPlayerInvolved(shot.shipId, objectId)) {
    PostCommandMessage({}, shot.places, colonyLost, int(tactical.tacticalRound), 1, quorvex_helpers::GetRaceName(owner),
                       quorvex_helpers::GetPlanetName(shot.target.id), ReadText(shot.Ship().name));
  }
  if (owner >= 0 && owner < raceSlots && pAsh->races[owner]) {
    constexpr int destroyedInBattle = 2;
    pAsh->races[owner]->RemoveColony(shot.target.id, destroyedInBattle, causer);
    pAsh->ClearSystemPresenceFlags(planet.starId, owner);
  }
  pAsh->DestroyShip(objectId, shot.shipId, false);
}
