#include "fleet/task_forces/TaskForceHandle.h"

#include <algorithm>
#include <istream>
#include <ostream>
#include <span>

#include "app/CAsh.h"
#include "data/ObjectFields.h"
#include "fleet/objects/ObjectExtension.h"
#include "fleet/objects/Visibility.h"
#include "fleet/task_forces/TaskForceShips.h"
#include "foundation/Ids.h"
#include "foundation/Stream.h"
#include "galaxy/GameState.h"
#include "race/CRace.h"

namespace {

// By id. Entry 0 stands for every id outside the table.
std::vector<TaskForceExtension>& GetExtensions() {
  static std::vector<TaskForceExtension> extensions(maxTaskForces + 1);
  return extensions;
}

}  // namespace

// --- Extensions

bool TaskForceExtension::IsInSupplyRange(int sector, int subSector) const {
  return sector >= 1 && sector <= 6 && subSector >= 1 && subSector <= 100 &&
         supplyRange[std::size_t(sector - 1)][std::size_t(subSector - 1)];
}

TaskForceExtension& GetTaskForceExtension(u32 tfId) {
  return GetExtensions()[tfId <= u32(maxTaskForces) ? tfId : 0];
}

u32 CountTaskForceExtensions() {
  return gameState.taskForceCount;
}

void ClearTaskForceExtensions() {
  std::ranges::fill(GetExtensions(), TaskForceExtension{});
}

void SwapTaskForceExtensions(u32 tfA, u32 tfB) {
  if (tfA != tfB) std::swap(GetTaskForceExtension(tfA), GetTaskForceExtension(tfB));
}

void SaveTaskForceExtensions(std::ostream& out) {
  // Of every task force, so that a save doesn't tell which of them somebody has looked at.
  for (u32 id = 1; id <= gameState.taskForceCount; ++id) {
    const TaskForceExtension& extension = GetTaskForceExtension(id);
    WriteValue(out, id);
    WriteValue(out, extension.troopTransferTurn);
    WriteValue(out, extension.troopSupplyPlanet);
    WriteString(out, extension.displayName);
    WriteValue(out, extension.fighterSupplyPlanet);
  }
}

bool ReadLengthPrefixedString(std::istream& in, std::string& text) {
  return ReadString(in, text);
}

bool LoadTaskForceExtensions(std::istream& in, const GameVersion& version) {
  ClearTaskForceExtensions();
  if (version < GameVersion{0, 0, 4, 43}) return true;
  u32 count = 0;
  if (!ReadValue(in, count)) return false;
  for (u32 i = 0; i < count; ++i) {
    u32 id = 0;
    TaskForceExtension entry;
    if (!ReadValue(in, id) || !ReadValue(in, entry.troopTransferTurn) || !ReadValue(in, entry.troopSupplyPlanet) ||
        !ReadLengthPrefixedString(in, entry.displayName)) {
      return false;
    }
    if (version >= GameVersion{0, 0, 4, 47} && !ReadValue(in, entry.fighterSupplyPlanet)) return false;
    if (!FindTaskForce(id)) continue;              // remains of a task force that is gone
    GetTaskForceExtension(id) = std::move(entry);  // who loads the game rebuilds the maps when all stands again
  }
  return true;
}

// --- The index of engaged task forces

TaskforceIndex& InitTaskforceIndex() {
  static TaskforceIndex index;
  return index;
}

void TaskforceIndex::Refile(u32 tfId) {
  const TASKFORCE_DEF* taskForce = FindTaskForce(tfId);
  if (taskForce && taskForce->engaged) {
    taskForces_.insert(tfId);
  } else {
    taskForces_.erase(tfId);
  }
}

void TaskforceIndex::Remove(u32 tfId) {
  taskForces_.erase(tfId);
}

void TaskforceIndex::Rebuild() {
  taskForces_.clear();
  for (u32 id = 1; id <= gameState.objectCount; ++id) {
    const OBJ_DEF* object = FindLiveObject(id);
    const TASKFORCE_DEF* taskForce = object ? FindTaskForce(object->taskForceId) : nullptr;
    if (taskForce && taskForce->engaged) taskForces_.insert(object->taskForceId);
  }
}

void TaskforceIndex::Clear() {
  taskForces_.clear();
}

bool TaskforceIndex::IsCombatVisibleToPlayer(int sector, int subSector) const {
  for (const u32 id : taskForces_) {
    for (const u32 shipId : TaskForceHandle(id).GetShipIds()) {
      const OBJ_DEF* ship = FindObject(shipId);
      if (ship && int(ship->sector) == sector && int(ship->subSector) == subSector)
        return IsSeenBy(*ship, pAsh->playerRaceId);
    }
  }
  return false;
}

void OnTaskForceRemoved(u32 tfId) {
  InitTaskforceIndex().Remove(tfId);
  GetTaskForceExtension(tfId) = {};
}

// --- One task force

TaskForceHandle::TaskForceHandle(u32 id) {
  if (id < 1 || id > u32(maxTaskForces)) return;
  tfId = id;
  record = &taskForceTable[id - 1];
  extension = &GetTaskForceExtension(id);
}

std::vector<u32> TaskForceHandle::GetShipIds() const {
  if (!record) return {};
  const std::span<const u32> ships = ShipsOf(*record);
  return {ships.begin(), ships.end()};
}

OBJ_DEF* TaskForceHandle::GetLeadShip() const {
  return record && record->shipCount ? FindObject(record->ships[0]) : nullptr;
}

bool TaskForceHandle::CanReceiveOrders() const {
  const OBJ_DEF* lead = GetLeadShip();
  if (!lead) return false;
  return !IsShipClass(lead->shipType) || !IsInTransit() || IsInCommunicationRange();
}

bool TaskForceHandle::IsInTransit() const {
  if (!record || !record->orderStep) return false;
  return std::ranges::any_of(GetShipIds(),
                             [](u32 id) { return FindObject(id) && GetObjectExtension(id).IsMovingToOtherSector(); });
}

bool TaskForceHandle::IsInCommunicationRange() const {
  const OBJ_DEF* lead = GetLeadShip();
  const CRace* race = lead ? FindRace(int(record->owner)) : nullptr;
  if (!race) return false;
  const u32 percent = pAsh->GetCellCommunicationPercent(lead->sector, lead->subSector);
  return race->IsInCommunicationRange(int(percent), lead->positionX, lead->positionY);
}

void TaskForceHandle::GetOccupiedSubSectors(std::vector<SubSector>& out) const {
  std::set<std::pair<u32, u32>> places;
  for (const u32 id : GetShipIds()) {
    if (const OBJ_DEF* ship = FindObject(id)) places.emplace(ship->sector, ship->subSector);
  }
  out.clear();
  for (const auto& [sector, subSector] : places) out.emplace_back(sector, subSector);
}

bool TaskForceHandle::HasTroopsAboard() const {
  return std::ranges::any_of(GetShipIds(), [](u32 id) { return FindObject(id) && FindObject(id)->soldiers > 0; });
}

bool TaskForceHandle::IsRefitting() const {
  return record && std::ranges::any_of(ShipsOf(*record), [](u32 id) {
           return FindObject(id) && GetObjectExtension(id).IsRefitPending();
         });
}

std::optional<u32> TaskForceHandle::GetRefitOrbital() const {
  for (const u32 id : GetShipIds()) {
    if (!FindObject(id)) continue;
    const ObjDef_Extension& ship = GetObjectExtension(id);
    if (ship.IsRefitPending() && ship.GetRefitAtOrbital()) return ship.GetRefitAtOrbital();
  }
  return {};
}
