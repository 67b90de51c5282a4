// The object table and the objects' extensions in a save game.
#include <algorithm>
#include <cstring>
#include <istream>
#include <memory>
#include <ostream>

#include "fleet/objects/ObjectExtension.h"
#include "foundation/Stream.h"
#include "galaxy/GameState.h"
#include "game/saves/SaveGame.h"

namespace {

constexpr u32 otherOwnerCount = maxOwners - raceSlots;
constexpr u32 cellsPerSector = 100;
constexpr GameVersion nearObjectsVersion = {1, 0, 1, 112};

// A per-owner array of which a file may hold fewer entries; old files have one value for all where `common` is set.
struct PerOwner {
  i32 (&values)[maxOwners];
  bool common = false;
};

// Every field of a record in the order of the file, which has no gaps.
template <typename Field>
void VisitObject(OBJ_DEF& o, Field field) {
  const auto all = [&](auto&... fields) { (field(fields), ...); };
  all(o.name, o.shipType, o.designSlot, o.owner, o.pictureIndex, o.role);
  field(PerOwner{o.attitude});
  all(o.weaponComponent, o.weaponShots, o.weaponShotsPerLoad, o.weaponState, o.weaponReloads, o.weaponReloadsMax,
      o.weaponLevel, o.weaponRange, o.weaponMount, o.weaponSelected, o.weaponGroupValue);
  all(o.coreComponent, o.coreState, o.coreLevel, o.specialKind, o.specialStatus, o.specialLevel, o.specialSwitchedOff);
  all(o.soldiers, o.hangarSelected, o.spareA, o.sectionWeakness, o.sectionWeaknessValue);
  all(o.moveDrainRounds, o.moveDrain, o.accuracyDrainRounds, o.accuracyDrain, o.armourDrainRounds, o.armourDrain,
      o.evasionDrainRounds, o.evasionDrain, o.powerDrainRounds, o.powerDrain, o.armourDrainBRounds, o.armourDrainB);
  all(o.sectionStructureMax, o.sectionStructure, o.armourPercent, o.selfRepairPercent, o.crew, o.shieldFacing,
      o.shieldFacingMax, o.initiative, o.movementPointsMax, o.powerCapacity, o.power, o.spareB, o.creationValueA,
      o.scanRange, o.scanStrength, o.creationValueC, o.creationValueD, o.spareC, o.weaponDisplayValue, o.creationValueE,
      o.experience, o.facing, o.movementPoints, o.moveDistance);
  all(o.locked, o.creationValueF, o.alpha, o.artRace, o.width, o.height, o.spriteA, o.spriteFrames, o.spriteScale,
      o.spriteB, o.taskForceId, o.sector, o.subSector, o.spareD, o.moveMode, o.spareE, o.targetSector,
      o.targetSubSector, o.spareF, o.moveModeAtStart, o.spareG, o.positionX, o.positionY, o.moveStartX, o.moveStartY,
      o.moveTargetX, o.moveTargetY, o.order, o.actionState, o.actionProgress, o.actionTarget, o.actionTargetKind,
      o.actionParamA, o.actionParamB, o.actionParamC);
  field(PerOwner{o.provocation, true});
  field(PerOwner{o.visibility.unsettled});
  all(o.planetId, o.fighters, o.squadronIds, o.parentId, o.roundsToLive, o.guid, o.parentGuid, o.squadronGuids,
      o.postponed, o.abilityFlag);
}

struct ObjectWriter {
  std::ostream& stream;
  template <typename T>
  void operator()(const T& field) const {
    WriteBytes(stream, &field, sizeof field);
  }
  void operator()(PerOwner field) const { WriteBytes(stream, field.values, sizeof field.values); }
};

struct ObjectReader {
  std::istream& stream;
  u32 owners;
  bool oneProvocation;
  template <typename T>
  void operator()(T& field) const {
    ReadBytes(stream, &field, sizeof field);
  }
  void operator()(PerOwner field) const {
    const bool common = field.common && oneProvocation;
    ReadBytes(stream, field.values, (common ? 1 : owners) * sizeof(i32));
    if (common) std::fill_n(field.values, maxOwners, i32(field.values[0]));
  }
};

// The oldest files hold records with the gaps of their time: every field stands at a multiple of its element's size.
struct OldObjectReader {
  static constexpr std::size_t size = 1360;
  static constexpr u32 owners = 22;
  const char* block;
  std::size_t* offset;
  template <typename T>
  void operator()(T& field) const {
    Take(&field, sizeof field, alignof(T));
  }
  void operator()(PerOwner field) const {
    Take(field.values, (field.common ? 1 : owners) * sizeof(i32), alignof(i32));
    if (field.common) std::fill_n(field.values, maxOwners, i32(field.values[0]));
  }
  void Take(void* target, std::size_t bytes, std::size_t alignment) const {
    *offset = (*offset + alignment - 1) / alignment * alignment;
    if (*offset + bytes <= size) std::memcpy(target, block + *offset, bytes);
    *offset += bytes;
  }
};

bool ReadOldObjects(std::istream& stream) {
  u32 unused = 0;
  ReadValue(stream, unused);
  for (u32 id = 1; id <= gameState.objectCount; ++id) {
    char block[OldObjectReader::size];
    std::size_t offset = 0;
    if (!ReadBytes(stream, block, sizeof block)) return false;
    VisitObject(objectTable[id - 1], OldObjectReader{block, &offset});
  }
  return bool(stream);
}

void WriteDesign(std::ostream& stream, const std::unique_ptr<SHIP_DESIGN>& design) {
  WriteValue(stream, !design);
  if (design) WriteBytes(stream, &*design, sizeof *design);
}

bool ReadDesign(std::istream& stream, std::unique_ptr<SHIP_DESIGN>& design) {
  bool empty = true;
  if (!ReadValue(stream, empty)) return false;
  design = empty ? nullptr : std::make_unique<SHIP_DESIGN>();
  return empty || ReadBytes(stream, design.get(), sizeof *design);
}

void WriteBoarding(std::ostream& stream, const std::map<int, BoardingGroup>& groups) {
  WriteValue(stream, u32(groups.size()));
  for (const auto& [owner, group] : groups) {
    WriteValue(stream, u32(owner));
    WriteValue(stream, group.total);
    WriteValue(stream, u32(sizeof(BoardingRecord)));
    WriteValue(stream, u32(group.parties.size()));
    WriteBytes(stream, group.parties.data(), group.parties.size() * sizeof(BoardingRecord));
  }
}

bool ReadBoarding(std::istream& stream, std::map<int, BoardingGroup>& groups) {
  u32 count = 0;
  if (!ReadValue(stream, count)) return false;
  for (; count > 0; --count) {
    u32 owner = 0, size = 0, parties = 0;
    BoardingGroup group;
    if (!ReadValue(stream, owner) || !ReadValue(stream, group.total) || !ReadValue(stream, size) ||
        !ReadValue(stream, parties) || owner >= u32(maxOwners) || size != sizeof(BoardingRecord))
      return false;
    for (; parties > 0; --parties) {
      BoardingRecord party;
      if (!ReadBytes(stream, &party, sizeof party)) return false;
      group.parties.push_back(party);
    }
    groups[int(owner)] = std::move(group);
  }
  return true;
}

void WriteScanCells(std::ostream& stream, const std::map<u32, i32>& cells) {
  WriteValue(stream, u32(cells.size()));
  for (const auto& [cell, value] : cells) {
    WriteValue(stream, cell / cellsPerSector);
    WriteValue(stream, cell % cellsPerSector);
    WriteValue(stream, value);
  }
}

bool ReadScanCells(std::istream& stream, std::map<u32, i32>& cells) {
  u32 count = 0;
  if (!ReadValue(stream, count)) return false;
  for (; count > 0; --count) {
    u32 sector = 0, subSector = 0;
    i32 value = 0;
    if (!ReadValue(stream, sector) || !ReadValue(stream, subSector) || !ReadValue(stream, value) || sector >= 6 ||
        subSector >= cellsPerSector)
      return false;
    cells[sector * cellsPerSector + subSector] = value;
  }
  return true;
}

std::vector<u32> ListExtensions() {
  std::vector<u32> ids;
  for (u32 id = 1; id <= gameState.objectCount; ++id) {
    if (FindObjectExtension(id)) ids.push_back(id);
  }
  return ids;
}

std::vector<VisibilityLink> SortLinks(std::vector<VisibilityLink> links) {
  std::sort(links.begin(), links.end(),
            [](const VisibilityLink& a, const VisibilityLink& b) { return a.other < b.other; });
  return links;
}

void WriteExtension(std::ostream& stream, u32 id) {
  const ObjDef_Extension& extension = *FindObjectExtension(id);
  WriteValue(stream, id);
  extension.SaveAttributes(stream);
  WriteBoarding(stream, extension.boardingParties);
  WriteScanCells(stream, extension.scanCells);
  WriteValue(stream, extension.pendingFlag);
  WriteDesign(stream, extension.refitInstall);
  WriteDesign(stream, extension.refitRemove);
  WriteValue(stream, u32(extension.nearObjects.size()));
  for (const VisibilityLink& link : SortLinks(extension.nearObjects)) WriteValue(stream, link.other);
}

bool ReadExtension(std::istream& stream, const GameVersion& version) {
  u32 id = 0, nearCount = 0;
  if (!ReadValue(stream, id) || !FindObject(id)) return false;
  ObjDef_Extension& extension = GetObjectExtension(id);
  const bool hasRefits = version >= GameVersion{1, 0, 0, 83};
  if (hasRefits && !extension.LoadAttributes(stream)) return false;
  if (!ReadBoarding(stream, extension.boardingParties) || !ReadScanCells(stream, extension.scanCells) ||
      !ReadValue(stream, extension.pendingFlag))
    return false;
  if (hasRefits && (!ReadDesign(stream, extension.refitInstall) || !ReadDesign(stream, extension.refitRemove))) {
    return false;
  }
  if (version < nearObjectsVersion) return true;
  if (!ReadValue(stream, nearCount)) return false;
  // Who is near whom follows from what they see of each other.
  for (u32 other = 0; nearCount > 0; --nearCount) {
    if (!ReadValue(stream, other)) return false;
  }
  return true;
}

void WriteVisibility(std::ostream& stream, const std::vector<u32>& ids) {
  WriteValue(stream, u32(ids.size()));
  for (const u32 id : ids) {
    const std::vector<VisibilityLink> links = SortLinks(FindObjectExtension(id)->nearObjects);
    WriteValue(stream, id);
    WriteValue(stream, u32(links.size()));
    for (const VisibilityLink& link : links) {
      WriteValue(stream, link.other);
      WriteValue(stream, link.given);
    }
  }
}

bool ReadVisibility(std::istream& stream, const GameVersion& version) {
  u32 observers = 0;
  if (!ReadValue(stream, observers)) return false;
  for (; observers > 0; --observers) {
    u32 id = 0, count = 0, sizes[2] = {4, 4};
    if (!ReadValue(stream, id) || !FindObject(id)) return false;
    if (version < nearObjectsVersion && !ReadBytes(stream, sizes, sizeof sizes)) return false;
    if (!ReadValue(stream, count) || sizes[0] != 4 || sizes[1] != 4) return false;
    for (; count > 0; --count) {
      VisibilityLink link = {};
      if (!ReadValue(stream, link.other) || !ReadValue(stream, link.given) || !FindObject(link.other)) return false;
      GetObjectExtension(id).nearObjects.push_back(link);
    }
  }
  return true;
}

}  // namespace

void SaveObjDefs(std::ostream& stream) {
  for (u32 id = 1; id <= gameState.objectCount; ++id) VisitObject(objectTable[id - 1], ObjectWriter{stream});
}

bool LoadObjDefs(std::istream& stream, const GameVersion& version, u32 otherOwners) {
  if (otherOwners > otherOwnerCount) return false;
  if (version < GameVersion{0, 0, 3, 38}) return ReadOldObjects(stream);
  const ObjectReader reader{stream, otherOwners + raceSlots, version < GameVersion{0, 0, 4, 66}};
  for (u32 id = 1; id <= gameState.objectCount && stream; ++id) VisitObject(objectTable[id - 1], reader);
  return bool(stream);
}

void SaveObjDefExtensions(std::ostream& stream) {
  const std::vector<u32> ids = ListExtensions();
  WriteValue(stream, u32(ids.size()));
  for (const u32 id : ids) WriteExtension(stream, id);
  WriteVisibility(stream, ids);
}

bool LoadObjDefExtensions(std::istream& stream, const GameVersion& version) {
  ResetObjectExtensions();
  u32 count = 0;
  if (!ReadValue(stream, count)) return false;
  for (; count > 0; --count) {
    if (!ReadExtension(stream, version)) return false;
  }
  return ReadVisibility(stream, version);
}
