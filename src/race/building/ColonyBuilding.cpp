#include "race/building/ColonyBuilding.h"

#include <algorithm>

#include "app/CAsh.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/PlanetQueries.h"
#include "galaxy/RaceEvent.h"
#include "race/Arithmetic.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "race/building/BuildingPrices.h"

using namespace quorvex_helpers;

namespace {

BuildState& GetState(PLANET_DEF& planet, Building kind) {
  if (IsFacility(kind)) return planet.facilityBuildState[FacilityOf(kind)];
  return IsOrbital(kind) ? planet.orbitalBuildState[OrbitalOf(kind)] : planet.defenceBuildState[DefenceOf(kind)];
}

f32& GetProgress(PLANET_DEF& planet, Building kind) {
  if (IsFacility(kind)) return planet.facilityBuildProgress[FacilityOf(kind)];
  return IsOrbital(kind) ? planet.orbitalBuildProgress[OrbitalOf(kind)] : planet.defenceBuildProgress[DefenceOf(kind)];
}

}  // namespace

CRace* FindColonyOwner(const PLANET_DEF& planet) {
  return FindRace(planet.owner);
}

i64 GetColonyMoney(const PLANET_DEF& planet) {
  const CRace* owner = FindColonyOwner(planet);
  return owner ? i64{planet.colonyTally} + owner->treasury - owner->GetTotalExpenses() : 0;
}

bool IsBecomingCapital(const PLANET_DEF& planet) {
  return planet.facilityLevel[Facility::Settlement] == colonyLevel &&
         IsUnderConstruction(planet.facilityBuildState[Facility::Settlement]);
}

ColonyBuilding::ColonyBuilding(u32 planetId, Building kind)
    : kind(kind),
      planetId(planetId),
      planet(*FindPlanet(planetId)),
      owner(*FindColonyOwner(planet)),
      state(GetState(planet, kind)),
      progress(GetProgress(planet, kind)) {}

int ColonyBuilding::GetLevel() const {
  return GetBuildingLevel(planetId, kind);
}

const BuildingLevelRecord& ColonyBuilding::GetRecord(int levelOffset) const {
  return GetBuildingTable(kind)[std::size_t(GetLevel() + levelOffset)];
}

bool ColonyBuilding::IsDamaged() const {
  return IsCivilian() && IsBuildingDamaged(planetId, FacilityOf(kind));
}

bool ColonyBuilding::IsAllowed() const {
  if (kind == Building::Stargate) return owner.knowsStargates != 0;
  return kind != Building::BeamDefence || owner.knowsPlanetaryBeamDefense != 0;
}

bool ColonyBuilding::IsDormant() const {
  return IsCivilian() && kind != Building::Settlement && planet.facilityLevel[Facility::Settlement] < colonyLevel;
}

bool ColonyBuilding::HasNextLevel() const {
  const int level = GetLevel();
  if (!IsCivilian()) return IsAllowed() && GetRecord().nextLevel != 0;
  if (kind == Building::Settlement) return GetRecord().nextLevel != 0 && !(level == colonyLevel && owner.HasCapital());
  return !IsDormant() && owner.NextLevelAvailable(FacilityOf(kind), level) != 0;
}

bool ColonyBuilding::HasRoom() const {
  return !IsCivilian() || kind == Building::Settlement || GetFreeBuildingSlots(planetId) >= 1;
}

int ColonyBuilding::GetPercentDone() const {
  const bool damaged = IsDamaged();
  const double done = damaged ? planet.facilityIntegrity[FacilityOf(kind)] : progress;
  const int whole = damaged ? GetRecord().structure : GetRecord(1).turns;
  return whole > 0 ? std::clamp(TruncateToInt(done * 100 / whole), 0, 99) : 0;
}

int ColonyBuilding::GetTurnsLeft() const {
  if (IsDamaged()) return GetBuildingTurnsLeftWithQueue(planetId, FacilityOf(kind));
  if (IsCivilian()) return GetBuildingTurnsLeft(planetId, FacilityOf(kind));
  return IsOrbital() ? GetOrbitalTurnsLeft(planetId, OrbitalOf(kind)) : GetDefenceTurnsLeft(planetId, DefenceOf(kind));
}

i32 ColonyBuilding::GetLevelPrice(int level) const {
  if (IsCivilian()) return GetBuildingCost(level, FacilityOf(kind), planet.owner);
  return IsOrbital() ? GetOrbitalCost(level, OrbitalOf(kind), planet.owner)
                     : GetDefenceCost(level, DefenceOf(kind), planet.owner);
}

i32 ColonyBuilding::GetPaidPrice(int level) const {
  const i32 price = GetLevelPrice(level);
  if (kind != Building::Starbase) return price;
  // The one that a game begins with has no price on record.
  const BuildingLevelRecord& record = GetBuildingTable(kind)[std::size_t(level)];
  return std::min(price, planet.starbasePrice != 0 ? i32(planet.starbasePrice) : record.cost);
}

i32 ColonyBuilding::GetPrice() const {
  return IsDamaged() ? GetRepairPrice(planetId, FacilityOf(kind), true, false) : GetLevelPrice(GetLevel() + 1);
}

i32 ColonyBuilding::GetRushPrice() const {
  if (IsDamaged()) return GetRepairPrice(planetId, FacilityOf(kind), false, false) - GetPrice();
  if (IsCivilian())
    return GetBuildingNextLevelFigure(planetId, FacilityOf(kind)) - GetBuildingProgress(planetId, FacilityOf(kind));
  if (IsOrbital())
    return GetOrbitalNextLevelFigure(planetId, OrbitalOf(kind)) - GetOrbitalProgress(planetId, OrbitalOf(kind));
  return GetDefenceNextLevelFigure(planetId, DefenceOf(kind)) - GetDefenceProgress(planetId, DefenceOf(kind));
}

bool ColonyBuilding::Start() {
  if (IsBusy() || IsDormant() || GetPrice() > GetColonyMoney(planet)) return false;
  if (IsDamaged()) {
    state = BuildState::Repairing;
    return true;
  }
  if (!HasNextLevel() || !HasRoom()) return false;
  if (kind == Building::Farming && GetLevel() == 0) {
    FireRaceEvent("OnFarmingFacilityBuildStart",
                  {{"planetId", ToString(planetId)}, {"race", RaceIdToScriptValue(planet.owner)}});
  }
  // A race builds one capital at a time.
  if (kind == Building::Settlement && GetLevel() == colonyLevel) owner.CancelCapitalUpgrades();
  state = BuildState::Building;
  return true;
}

bool ColonyBuilding::ToggleRush() {
  if (!IsBusy() || IsDormant() || GetTurnsLeft() <= 1 || (!IsDamaged() && !HasNextLevel())) return false;
  if (!IsRushed() && GetRushPrice() > GetColonyMoney(planet)) return false;
  if (IsRushed()) {
    EndRush();
  } else {
    state = IsUnderRepair(state) ? BuildState::RushedRepair : BuildState::Rushed;
  }
  return true;
}

void ColonyBuilding::EndRush() {
  if (IsRushed()) state = IsUnderRepair(state) ? BuildState::Repairing : BuildState::Building;
}

void ColonyBuilding::Cancel() {
  const bool wasRepair = IsUnderRepair(state);
  state = BuildState::Idle;
  if (wasRepair) return;  // it is paid turn by turn
  const int turns = GetRecord(1).turns;
  if (progress > 0 && turns > 0) {
    const i64 price = GetPaidPrice(GetLevel() + 1);
    const int percent = std::clamp(TruncateToInt(double{progress} * 100 / turns), 0, 100);
    owner.AdjustTreasury(price - PercentOf(price, percent));
  }
  progress = 0;
}
