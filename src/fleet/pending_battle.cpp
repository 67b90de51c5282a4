// Neutral stand-ins for battles, designs, ship creation and command points, which are being built.
#include "app/CAsh.h"
#include "fleet/CombatDirector.h"
#include "fleet/CombatInstance.h"
#include "fleet/CommandPoints.h"
#include "fleet/Designs.h"
#include "fleet/Invasion.h"
#include "fleet/ObjectVisibilityWatch.h"
#include "fleet/PlanetDefences.h"
#include "fleet/Sensors.h"
#include "fleet/ShipLists.h"
#include "fleet/ShipPlacement.h"
#include "fleet/ShipQueries.h"
#include "fleet/Strength.h"
#include "fleet/TaskForceHandle.h"

u32 CAsh::CreateShip(const SHIP_DESIGN&, u32, int, int, int, int, u8, u32, u32, u32, const GUID*) {
  return {};
}
bool CAsh::IsShipInOrbit(u32, u32, bool) {
  return {};
}
u32 CAsh::GetShipMovementPoints(u32, u32, int, u32, int, bool, int, bool) {
  return {};
}
u32 CAsh::GetShipPowerAvailable(u32, int) {
  return {};
}
u32 CAsh::GetShipSensorRange(u32, int) {
  return {};
}
bool CAsh::IsTargetInWeaponArc(u32, int, u32, int) {
  return {};
}
bool CAsh::ShipHasUsableWeapon(u32, int, bool) {
  return {};
}
bool CAsh::WeaponAllowsTargetKind(u32, int, int, u32) {
  return {};
}
u32 CAsh::SectorSelections(bool, bool) {
  return {};
}
void CAsh::LaunchMissile(u32, int, int, int, int, u32, int, bool) {}
int CAsh::SectorInitiateDecloak(u32, u32, bool) {
  return {};
}
int CAsh::SectorDecloakingSelections(u32) {
  return {};
}
int CAsh::SectorMoveSelections() {
  return {};
}
int CAsh::SectorBeginLaunchFighters(u32, bool) {
  return {};
}
int CAsh::SectorLaunchSelections() {
  return {};
}
class CombatDirector::Impl {};
CombatDirector::CombatDirector() {}
CombatDirector::~CombatDirector() {}
bool CombatDirector::IsCombatPromptActive(bool) {
  return {};
}
class CombatInstance::Impl {};
CombatInstance::CombatInstance() {}
CombatInstance::~CombatInstance() {}
bool IsObjectDestroyed(u32) {
  return {};
}
u32 GetStruckShieldSide(u32, u32, int) {
  return {};
}
bool RollShieldPiercing(u32, int) {
  return {};
}
int EstimateVolleyDamage(int, int, int, int) {
  return {};
}
bool RollVolleyHits(u32, int, int, int, int, u32, int, int&) {
  return {};
}
int RollVolleyDamage(u32, int, int, int, int, u32, int, int) {
  return {};
}
float groundCombatScale;
bool quickGroundCombat;
class CommandPointCollector::Impl {};
CommandPointCollector::CommandPointCollector() {}
CommandPointCollector::~CommandPointCollector() {}
int CommandPointCollector::GetCommandPointCapacity(int) const {
  return {};
}
int CommandPointCollector::GetCommandPointsUsed(int) const {
  return {};
}
int CommandPointCollector::GetCommandPointsAvailable(int) const {
  return {};
}
int CommandPointCollector::GetOverdraftPenalty(int) const {
  return {};
}
int CommandPointCollector::GetQueuedCommandPoints(int) const {
  return {};
}
int CommandPointCollector::GetQueuedWarshipCount(int) const {
  return {};
}
int CommandPointCollector::GetTaskForceCommandPoints(u32) const {
  return {};
}
int CommandPointCollector::GetShipCommandPoints(u32) const {
  return {};
}
std::string CommandPointCollector::BuildBreakdownText(int) const {
  return {};
}

namespace quorvex_helpers {
SHIP_DESIGN GetObjectDesign(u32) {
  return {};
}
SHIP_DESIGN DiffDesigns(const SHIP_DESIGN&, const SHIP_DESIGN&) {
  return {};
}
SHIP_DESIGN BuildRefitDifferenceDesign(u32, const SHIP_DESIGN&) {
  return {};
}
void AddDesignParts(const SHIP_DESIGN&, SHIP_DESIGN&) {}
void RemoveDesignParts(const SHIP_DESIGN&, SHIP_DESIGN&) {}
u32 CountDesignParts(const SHIP_DESIGN&) {
  return {};
}
u32& MapDesignCoreComponent(SHIP_DESIGN&, int) {
  static u32 value;
  return value;
}
void ResetSlotTable() {}
bool IsDesignArmed(const SHIP_DESIGN&) {
  return {};
}
i32 GetDesignAvailableSpace(const SHIP_DESIGN&) {
  return {};
}
i32 GetDesignPowerUsage(bool, const SHIP_DESIGN&) {
  return {};
}
u32 GetCoreComponentValues(u32) {
  return {};
}
std::string GetCoreComponentName(int, u32) {
  return {};
}
float GetDesignTechLevel(const SHIP_DESIGN&, int) {
  return {};
}
u32 GetDesignRefitCost(u32, const SHIP_DESIGN&) {
  return {};
}
u32 GetDesignRefitTime(u32, const SHIP_DESIGN&, u32) {
  return {};
}
u32 GetScrapValue(const SHIP_DESIGN&, int) {
  return {};
}
i32 GetDesignUpkeep(const SHIP_DESIGN&, int) {
  return {};
}
i32 GetDesignUpkeep(u32, int) {
  return {};
}
u32 GetDesignSupplyTurns(const SHIP_DESIGN&) {
  return {};
}
i32 GetWeaponMountValue(u32, u32) {
  return {};
}
std::string GetWeaponName(u32, bool) {
  return {};
}
u32 GetTurnStepCost(u32, u32, bool) {
  return {};
}
void BuildTechTree(int, SHIP_DESIGN&, bool) {}
}  // namespace quorvex_helpers

u32 CalculateDesignCost(const SHIP_DESIGN&, int, int, bool) {
  return {};
}
u32 CalculateDesignIndustry(int, const SHIP_DESIGN&) {
  return {};
}
void StartNextInvasion() {}
void SetupInvasion(u32, int, bool) {}
void FightInvasionRound(bool) {}
void ResolveInvasion() {}
void DecideColonyTreatment(int, u32) {}
void LiberateColony(u32, int) {}
void AssimilateColony(int, u32) {}
void ExterminateColony(int, u32) {}
void SubjugateColony(int, u32) {}
InvasionState invasionState;
u32 ToPlanetId(int) {
  return {};
}
ObjectVisibilityWatch::ObjectVisibilityWatch(u32) {}
ObjectVisibilityWatch::~ObjectVisibilityWatch() noexcept(false) {}

namespace quorvex_helpers {
void RefitPlanetDefences(u32, int, int) {}
void UpgradePlanetDefences(u32, int) {}
bool ArePlanetDefencesOutdated(u32, int) {
  return {};
}
}  // namespace quorvex_helpers

namespace quorvex_helpers {
i32 GetScanRange(u32, int&) {
  return {};
}
i32 GetSlotType14Stat(u32) {
  return {};
}
i32 GetSlotType15Stat(u32) {
  return {};
}
i32 GetDetectionValue(u32, u32, i32, i32, i32, i32, i32, i32) {
  return {};
}
}  // namespace quorvex_helpers

u32 ToShipId(int) {
  return {};
}
u32 ObjDefToShipId(const OBJ_DEF*) {
  return {};
}

namespace quorvex_helpers {
std::map<int, std::vector<u32>> GroupShipsByOwner(const std::vector<u32>&) {
  return {};
}
std::vector<u32> ObjectIdsToShipIds(const std::map<int, std::vector<u32>>&) {
  return {};
}
std::vector<int> GetShipOwnerRaces(const std::vector<u32>&) {
  return {};
}
std::vector<u32> GetShipTaskForceIds(const std::vector<u32>&) {
  return {};
}
std::vector<u32> ExpandToTaskForceShips(const std::vector<u32>&) {
  return {};
}
std::map<int, Engagement> FindEngagements(const std::vector<u32>&, int, bool) {
  return {};
}
std::vector<std::pair<int, Engagement>> FindEngagementsInOrder(const std::vector<u32>&, int, bool) {
  return {};
}
}  // namespace quorvex_helpers

bool IsAreaFree(i32, i32, i32, i32) {
  return {};
}
LaunchPoint PlaceShipInSubSector(u32, int, int, i32, i32) {
  return {};
}
bool IsLaunchPointFree(i32, i32, u32) {
  return {};
}
bool CanLaunchFighter(u32, u32) {
  return {};
}
LaunchPoint GetFighterLaunchPoint(u32, u32) {
  return {};
}
bool CanLaunchMissile(u32, u32, u32, u32) {
  return {};
}
LaunchPoint GetMissileLaunchPoint(u32, u32, u32, u32) {
  return {};
}
bool IsShipInPlanetOrbit(u32, u32) {
  return {};
}
i32 GetComponentCapacity(u32, u32) {
  return {};
}
u32 GetDesignPowerAvailable(const SHIP_DESIGN&) {
  return {};
}

namespace quorvex_helpers {
bool IsObjectArmed(u32) {
  return {};
}
bool HasUsableWeapons(u32) {
  return {};
}
bool IsShipBusy(u32) {
  return {};
}
bool IsShipClass(u32) {
  return {};
}
bool CanShipBoard(u32) {
  return {};
}
bool ShipNeedsRepair(u32) {
  return {};
}
bool ShipNeedsRefit(u32) {
  return {};
}
int FindComponentSlot(u32, u32) {
  return {};
}
bool HasFighterBay(u32) {
  return {};
}
u32 GetFighterCapacity(u32) {
  return {};
}
i32 CheckIfShipNeedsFighters(u32) {
  return {};
}
u32 GetShipTechPower(u32) {
  return {};
}
bool CanUseTransporters(u32) {
  return {};
}
void UpdateShipMovement(u32, bool, bool) {}
}  // namespace quorvex_helpers

std::vector<u32> JoinShipLists(const std::vector<u32>&, const std::vector<u32>&) {
  return {};
}
std::vector<u32> ShipsInSubSector(int, int, float) {
  return {};
}

namespace quorvex_helpers {
float GetObjectStrength(u32, bool, bool) {
  return {};
}
float GetDesignStrength(const SHIP_DESIGN&) {
  return {};
}
u32 GetTroopStrength(u32, bool, bool, int) {
  return {};
}
}  // namespace quorvex_helpers

u32 CountGroundTroops(u32*, const std::vector<u32>&, bool, const std::function<bool(u32)>&) {
  return {};
}
bool TaskForceExtension::IsInSupplyRange(int, int) const {
  return {};
}
TaskForceHandle::TaskForceHandle(u32) {}
bool TaskForceHandle::CanReceiveOrders() const {
  return {};
}
bool TaskForceHandle::IsInTransit() const {
  return {};
}
bool TaskForceHandle::IsInCommunicationRange() const {
  return {};
}
OBJ_DEF* TaskForceHandle::GetLeadShip() const {
  return {};
}
std::vector<u32> TaskForceHandle::GetShipIds() const {
  return {};
}
void TaskForceHandle::GetOccupiedSubSectors(std::vector<SubSector>&) const {}
bool TaskForceHandle::HasTroopsAboard() const {
  return {};
}
bool TaskForceHandle::IsRefitting() const {
  return {};
}
std::optional<u32> TaskForceHandle::GetRefitOrbital() const {
  return {};
}
void TaskForceHandle::RebuildSupplyRangeMap() {}
void TaskforceIndex::Refile(u32) {}
void TaskforceIndex::Remove(u32) {}
void TaskforceIndex::Rebuild() {}
void TaskforceIndex::Clear() {}
bool TaskforceIndex::IsCombatVisibleToPlayer(int, int) const {
  return {};
}
void TaskforceIndex::RebuildLocations() {}
TaskForceExtension& GetTaskForceExtension(u32) {
  static TaskForceExtension value;
  return value;
}
u32 CountTaskForceExtensions() {
  return {};
}
void ClearTaskForceExtensions() {}
void SwapTaskForceExtensions(u32, u32) {}
void SaveTaskForceExtensions(std::ostream&) {}
bool LoadTaskForceExtensions(std::istream&, const GameVersion&) {
  return {};
}
bool ReadLengthPrefixedString(std::istream&, std::string&) {
  return {};
}
TaskforceIndex& InitTaskforceIndex() {
  static TaskforceIndex value;
  return value;
}
void OnTaskForceRemoved(u32) {}
float GetTaskForceStrength(u32, bool, const std::function<bool(u32)>&) {
  return {};
}
std::array<float, 4> GetTaskForceStrengthByType(u32, float) {
  return {};
}
float GetTaskForceTroopStrength(u32, bool, u32, bool, const std::function<bool(u32)>&) {
  return {};
}
std::array<float, 4> GetTaskForceTroopStrengthByType(u32, u32, float, bool) {
  return {};
}
bool AnyShipBeingRefit(const std::vector<u32>&) {
  return {};
}
bool AnyShipRefittingAt(const std::vector<u32>&, u32) {
  return {};
}
void CancelTaskForceRefits(const std::vector<u32>&, u32&) {}
void LoadTroopsAtPlanet(const std::vector<u32>&, u32) {}
void UnloadTroopsAtPlanet(const std::vector<u32>&, u32) {}
