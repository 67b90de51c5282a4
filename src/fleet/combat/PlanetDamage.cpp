// A shot at a planet: its defences, a class of buildings, its people and its troops.
#include <algorithm>

#include "app/CAsh.h"
#include "data/Technologies.h"
#include "fleet/combat/CombatAction.h"
#include "fleet/combat/WeaponRolls.h"
#include "fleet/combat/WeaponShot.h"
#include "fleet/invasion/Troops.h"
#include "fleet/rounds/TacticalRound.h"
#include "foundation/MessageLink.h"
#include "foundation/Numbers.h"
#include "foundation/Random.h"
#include "foundation/Text.h"
#include "galaxy/Arms.h"
#include "galaxy/CommandLines.h"
#include "galaxy/GameState.h"
#include "galaxy/PlanetQueries.h"
#include "galaxy/Races.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "race/diplomacy/Relations.h"
#include "race/news/TurnMessages.h"

using quorvex_helpers::FormatNumber;

namespace {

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
  void StrikeDefences() {
    if (i32(object_.sectionStructure[0]) > i64(damage_)) {
      for (u32& section : object_.sectionStructure) section = u32(std::max<i64>(0, i64(i32(section)) - damage_));
      return;
    }
    std::ranges::fill(object_.sectionStructure, 0u);
    std::ranges::fill(object_.weaponComponent, WeaponTech::None);
    std::ranges::fill(object_.weaponState, ComponentState::Destroyed);
    object_.sectionStructureMax = 0;
    for (const Defence kind : armedDefences) {
      if (planet_.defenceLevel[kind]) LoseDefence(kind);
    }
  }

  void LoseDefence(Defence kind) {
    const std::string name = quorvex_helpers::GetPlanetDefenceName(kind, planet_.defenceLevel[kind]);
    TellOwner(TurnMessageId::DefenceDestroyed, name);
    Post(CommandMessage::DefenceDestroyed, name);
    planet_.defenceLevel[kind] = 0;
  }

  void StrikeBuildings() {
    const Facility kind = allFacilities[GameRand() % allFacilities.size()];
    f32& structure = planet_.facilityIntegrity[kind];
    if (!(structure > 0)) return;
    structure -= float(damage_);
    planet_.facilityBuildState[kind] = BuildState::Idle;
    planet_.facilityBuildProgress[kind] = 0;
    if (structure >= 0) return;
    structure = 0;
    if (kind == Facility::Settlement) return;
    const std::string name = quorvex_helpers::GetPlanetFacilityName(kind, int(planet_.facilityLevel[kind]));
    TellOwner(TurnMessageId::FacilityDestroyed, name);
    Post(CommandMessage::FacilityDestroyed, name);
    planet_.facilityLevel[kind] = 0;
  }

  void KillPeople() {
    u64 killed = u64(damage_) * u64(GameRand() % 50 + 51);
    if (HasArmedDefences(planet_)) {
      constexpr u32 sheltered = 1000000;
      const u64 most = u64(planet_.population) * u64(GameRand() % 10 + 1) / 100;
      killed = planet_.population <= sheltered ? 0 : std::min(killed, most);
    }
    killed = std::min<u64>(killed, planet_.population);
    planet_.population -= u32(killed);
    if (killed) PostLoss(CommandMessage::PeopleKilled, double(killed) * 1000);
  }

  void KillTroops() {
    const u32 before = quorvex_helpers::SumAlliedTroops(PlanetId(), planet_.owner);
    u32 after = before;
    if (before) {
      const u32 percent = u32(HasArmedDefences(planet_) ? RandomInt(0, 1) : GameRand() % 10 + 1);
      for (int race = 0; race < raceSlots; ++race) {
        if (!pAsh->races[race] || !quorvex_helpers::AreAllied(planet_.owner, race)) continue;
        planet_.troops[race] -= u32(u64(planet_.troops[race]) * percent / 100);
      }
      after = quorvex_helpers::SumAlliedTroops(PlanetId(), planet_.owner);
      if (before > after) PostLoss(CommandMessage::SoldiersKilled, before - after);
    }
    if (!planet_.defenceLevel[Defence::Barracks] || after) return;
    LoseDefence(Defence::Barracks);
    planet_.defenceBuildState[Defence::Barracks] = BuildState::Idle;
    planet_.defenceBuildProgress[Defence::Barracks] = 0;
  }

  u32 PlanetId() const { return shot_.target.id; }

  void TellOwner(TurnMessageId message, const std::string& name) const {
    if (planet_.owner != GetPlayerId()) return;
    AddTurnMessage(MessageCategory::Colony, MakePlanetLink(Screen::Planet, PlanetId()), message, name,
                   quorvex_helpers::GetPlanetName(PlanetId()));
  }

  bool ConcernsPlayer() const { return quorvex_helpers::IsPlayerInvolved(shot_.shipId, planet_.planetObjectId); }

  void PostLoss(CommandMessage message, double count) const {
    if (ConcernsPlayer()) Post(message, FormatNumber(1, count));
  }

  void Post(CommandMessage message, const std::string& text) const {
    if (!ConcernsPlayer()) return;
    PostCommandMessage({}, shot_.places, message, int(tactical.tacticalRound), CommandStyle::Normal, text);
  }

  const Shot& shot_;
  PLANET_DEF& planet_;
  OBJ_DEF& object_;
  u32 damage_;
};

void Provoke(OBJ_DEF& ship, int slot, int owner) {
  if (owner < 0 || owner >= maxOwners) return;
  const int estimate = EstimateVolleyDamage(ship.weaponComponent[slot], TargetKind::Planet, int(ship.weaponLevel[slot]),
                                            ship.weaponShots[slot]);
  ship.provocation[owner] = i32(std::min<i64>(i64(ship.provocation[owner]) + estimate, INT32_MAX));
}

}  // namespace

void DamagePlanet(const Shot& shot) {
  PLANET_DEF* planet = FindPlanet(shot.target.id);
  combatAction.shotHullDamage = combatAction.shotShieldAbsorbed = 0;
  if (!planet || !FindLiveObject(planet->planetObjectId)) return;
  OBJ_DEF& ship = shot.Ship();
  if (ship.shipType != ShipType::Missile) Provoke(ship, shot.slot, planet->owner);
  if (u64 damage = combatAction.shotDamage) {
    const WeaponRecord& weapon = GetWeaponRecord(ship.weaponComponent[shot.slot]);
    if (weapon.special == WeaponEffect::Vorpal && GameRand() % 100 < int(weapon.stat1)) damage *= weapon.stat2;
    combatAction.shotHullDamage = u32(std::min<u64>(damage, INT32_MAX));
    Bombardment(shot, *planet, combatAction.shotHullDamage).Run();
  }
  if (ship.shipType != ShipType::Missile) ApplyOpeningFire(shot);
}

void DestroyColony(const Shot& shot) {
  const PLANET_DEF& planet = *FindPlanet(shot.target.id);
  const u32 objectId = planet.planetObjectId;
  const int owner = planet.owner, causer = int(shot.Ship().owner);
  if (quorvex_helpers::IsPlayerInvolved(shot.shipId, objectId)) {
    PostCommandMessage({}, shot.places, CommandMessage::ColonyDestroyed, int(tactical.tacticalRound),
                       CommandStyle::Normal, quorvex_helpers::GetRaceName(owner),
                       quorvex_helpers::GetPlanetName(shot.target.id), ReadText(shot.Ship().name));
  }
  if (IsRaceSlot(owner) && pAsh->races[owner]) {
    pAsh->races[owner]->RemoveColony(shot.target.id, LossReason::Destroyed, causer);
    pAsh->ClearSystemPresenceFlags(planet.starId, owner);
  }
  pAsh->DestroyShip(objectId, shot.shipId, false);
}
