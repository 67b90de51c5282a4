#include "screens/planet/ColonyBuilding.h"

#include <algorithm>

#include "app/CAsh.h"
#include "foundation/Text.h"
#include "game/GameState.h"
#include "game/PlanetQueries.h"
#include "race/Arithmetic.h"
#include "race/BuildingPrices.h"
#include "race/CRace.h"
#include "race/RaceEvents.h"
#include "race/RaceNames.h"

using namespace quorvex_helpers;

namespace {

struct BuildingGroup {
  i32 (*levelPrice)(int level, int slot, int race);
  i32 (*priceAtOnce)(u32 planetId, int slot);
  i32 (*priceOfRest)(u32 planetId, int slot);
  int (*turnsLeft)(u32 planetId, int slot);
};
constexpr BuildingGroup civilian{GetBuildingCost, GetBuildingNextLevelFigure, GetBuildingProgress,
                                 GetBuildingTurnsLeft};
constexpr BuildingGroup orbital{GetOrbitalCost, GetOrbitalNextLevelFigure, GetOrbitalProgress, GetOrbitalTurnsLeft};
constexpr BuildingGroup defence{GetDefenceCost, GetDefenceNextLevelFigure, GetDefenceProgress, GetDefenceTurnsLeft};

const BuildingGroup& GetGroup(const ColonyBuilding& building) {
  return building.IsCivilian() ? civilian : building.IsOrbital() ? orbital : defence;
}

constexpr int GetSlot(int kind) {
  constexpr int slots[buildingKinds] = {0, 1, 2, 3, 4, 5, 0, 2, 3, 0, 2, 0, 1};
  return slots[kind];
}

u32& GetState(PLANET_DEF& planet, int kind) {
  const int slot = GetSlot(kind);
  if (kind <= entertainmentKind) return planet.facilityBuildState[slot];
  return kind <= stargateKind ? planet.orbitalBuildState[slot] : planet.defenceBuildState[slot];
}

f32& GetProgress(PLANET_DEF& planet, int kind) {
  const int slot = GetSlot(kind);
  if (kind <= entertainmentKind) return planet.facilityBuildProgress[slot];
  return kind <= stargateKind ? planet.orbitalBuildProgress[slot] : planet.defenceBuildProgress[slot];
}

}  // namespace

CRace* FindColonyOwner(const PLANET_DEF& planet) {
  return planet.owner >= 0 && planet.owner < raceSlots ? pAsh->races[planet.owner] : nullptr;
}

i64 GetColonyMoney(const PLANET_DEF& planet) {
  const CRace* owner = FindColonyOwner(planet);
  return owner ? i64{planet.colonyTally} + owner->treasury - owner->GetTotalExpenses() : 0;
}

ColonyBuilding::ColonyBuilding(u32 planetId, int kind)
    : kind(kind),
      slot(GetSlot(kind)),
      planetId(planetId),
      planet(*FindPlanet(planetId)),
      owner(*FindColonyOwner(planet)),
      state(GetState(planet, kind)),
      progress(GetProgress(planet, kind)) {}

int ColonyBuilding::GetLevel() const {
  return GetPlanetAttribute(planetId, kind);
}

const BuildingLevelRecord& ColonyBuilding::GetRecord(int levelOffset) const {
  return GetBuildingTable(kind)[static_cast<std::size_t>(GetLevel() + levelOffset)];
}

bool ColonyBuilding::IsDamaged() const {
  return IsCivilian() && IsBuildingUnderCapacity(planetId, kind);
}

bool ColonyBuilding::IsAllowed() const {
  if (kind == stargateKind) return owner.knowsStargates != 0;
  return kind != beamDefenseKind || owner.knowsPlanetaryBeamDefense != 0;
}

bool ColonyBuilding::HasNextLevel() const {
  const int level = GetLevel();
  if (!IsCivilian()) return IsAllowed() && GetRecord().nextLevel != 0;
  constexpr int colony = 2;
  if (kind == governmentKind) return GetRecord().nextLevel != 0 && !(level == colony && owner.HasCapital());
  return planet.facilityLevel[governmentKind] >= colony && owner.NextLevelAvailable(kind, level) != 0;
}

bool ColonyBuilding::HasRoom() const {
  return !IsCivilian() || kind == governmentKind || GetFreeBuildingSlots(planetId) >= 1;
}

int ColonyBuilding::GetPercentDone() const {
  const bool damaged = IsDamaged();
  const double done = damaged ? planet.facilityIntegrity[kind] : progress;
  const int whole = damaged ? GetRecord().structure : GetRecord(1).turns;
  return whole > 0 ? std::clamp(TruncateToInt(done * 100 / whole), 0, 99) : 0;
}

int ColonyBuilding::GetTurnsLeft() const {
  return IsDamaged() ? GetBuildingTurnsLeftWithQueue(planetId, kind) : GetGroup(*this).turnsLeft(planetId, slot);
}

i32 ColonyBuilding::GetLevelPrice(int level) const {
  return GetGroup(*this).levelPrice(level, slot, planet.owner);
}

i32 ColonyBuilding::GetPrice() const {
  return IsDamaged() ? UpdatePlanetConstruction(planetId, kind, true, false) : GetLevelPrice(GetLevel() + 1);
}

i32 ColonyBuilding::GetRushPrice() const {
  if (IsDamaged()) return UpdatePlanetConstruction(planetId, kind, false, false) - GetPrice();
  return GetGroup(*this).priceAtOnce(planetId, slot) - GetGroup(*this).priceOfRest(planetId, slot);
}

bool ColonyBuilding::Start() {
  if (IsBusy() || GetPrice() > GetColonyMoney(planet)) return false;
  if (IsDamaged()) {
    state = repairing;
    return true;
  }
  if (!HasNextLevel() || !HasRoom()) return false;
  if (kind == farmingKind && GetLevel() == 0) {
    FireRaceEvent("OnFarmingFacilityBuildStart",
                  {{"planetId", ToString(planetId)}, {"race", RaceIdToScriptValue(planet.owner)}});
  }
  // A race builds one capital at a time.
  if (kind == governmentKind && GetLevel() == 2) owner.CancelCapitalUpgrades();
  state = building;
  return true;
}

bool ColonyBuilding::ToggleRush() {
  if (!IsBusy() || GetTurnsLeft() <= 1) return false;
  if (!IsRushed() && GetRushPrice() > GetColonyMoney(planet)) return false;
  state += IsRushed() ? -1 : 1;
  return true;
}

void ColonyBuilding::Cancel() {
  state = idle;
  const int turns = GetRecord(1).turns;
  if (progress > 0 && turns > 0) {
    const i64 price = GetLevelPrice(GetLevel() + 1);
    const int percent = std::clamp(TruncateToInt(double{progress} * 100 / turns), 0, 100);
    owner.AdjustTreasury(price - PercentOf(price, percent));
  }
  progress = 0;
}
