// Writes the sections of a save. SaveReader.cpp reads them in the same order: a change here is one there.
#include <sstream>

#include "ai/BaseAdvisor.h"
#include "ai/BaseTactician.h"
#include "data/Technologies.h"
#include "data/designs/DesignTables.h"
#include "fleet/objects/Visibility.h"
#include "fleet/rounds/TacticalRound.h"
#include "fleet/task_forces/TaskForceHandle.h"
#include "foundation/Files.h"
#include "foundation/GameSettings.h"
#include "foundation/Log.h"
#include "foundation/Stream.h"
#include "foundation/Text.h"
#include "foundation/Time.h"
#include "galaxy/DoorSignals.h"
#include "galaxy/Races.h"
#include "galaxy/Reports.h"
#include "game/saves/SaveGame.h"
#include "game/saves/SavedRecords.h"
#include "game/saves/SavedSections.h"
#include "quest/QuestManager.h"
#include "race/Arithmetic.h"
#include "race/CRace.h"
#include "race/RaceDetails.h"
#include "race/building/Accidents.h"
#include "race/news/News.h"

namespace {

template <typename T>
void WriteRecord(std::ostream& stream, const T& record) {
  WriteBytes(stream, &record, sizeof record);
}

template <typename T>
void WriteSized(std::ostream& stream, const T* records, std::size_t count) {
  WriteValue(stream, u32(count * sizeof(T)));
  WriteBytes(stream, records, count * sizeof(T));
}

template <typename T>
void WriteVector(std::ostream& stream, const std::vector<T>& list) {
  WriteValue(stream, u32(sizeof(T)));
  WriteValue(stream, u32(list.size()));
  WriteBytes(stream, list.data(), list.size() * sizeof(T));
}

template <typename Key, typename Value>
void WriteMap(std::ostream& stream, const std::map<Key, Value>& map) {
  WriteValue(stream, u32(sizeof(Key)));
  WriteValue(stream, u32(sizeof(Value)));
  WriteValue(stream, u32(map.size()));
  for (const auto& [key, value] : map) {
    WriteRecord(stream, key);
    WriteRecord(stream, value);
  }
}

// Writes the fields of SavedSections.h.
struct FieldWriter {
  std::ostream& stream;

  bool Knows(const GameVersion&) const { return true; }
  template <typename T>
  void Byte(const T& value) {
    WriteValue(stream, u8(value));
  }
  template <typename T>
  void Word(const T& value) {
    WriteValue(stream, u32(value));
  }
  void Constant(u32 value) { WriteValue(stream, value); }
  void Text(const std::string& text) { WriteString(stream, text); }
  template <typename T>
  void Record(const T& record) {
    WriteRecord(stream, record);
  }
  template <typename List, typename Step>
  void Each(List& list, Step step) {
    WriteValue(stream, u32(list.size()));
    for (auto& entry : list) step(entry);
  }
  template <typename Group, typename Step>
  void Groups(std::map<MessageCategory, Group>& groups, Step step) {
    WriteValue(stream, u32(groups.size()));
    for (auto& [category, group] : groups) {
      WriteString(stream, messageCategoryNames[category]);
      step(group);
    }
  }
  template <typename Key, typename Value>
  void Map(const std::map<Key, Value>& map) {
    WriteMap(stream, map);
  }
  void News(const NewsItem& item) { item.Write(stream); }
};

SaveGameHeader MakeHeader(const std::string& saveName, bool named) {
  const CRace* player = FindRace(GetPlayerId());
  SaveGameHeader header = {};
  header.version = programVersion;
  header.savedAt = GetCalendarTime();
  header.turn = gameState.turn;
  header.opponents = pAsh->raceCount > 0 ? pAsh->raceCount - 1 : 0;
  header.playTime = pAsh->gameTime;
  if (player) {
    header.treasury = AddMoney(player->treasury, -i64{player->GetTotalExpenses()});  // as the map shows it
    header.colonyCount = player->colonyCount;
    CopyText(header.governmentName, player->governmentName);
    CopyText(header.homeWorldName, player->homeWorldName);
  }
  CopyText(header.saveName, saveName);
  header.named = named;
  header.bodyOffset = sizeof(SaveGameHeader);
  header.setupBlockSize = sizeof(GameSetupBlock);
  header.playerRaceId = pAsh->playerRaceId;
  return header;
}

void WriteGameState(std::ostream& stream) {
  const auto block = std::make_unique<GameStateBlock>();
  CopyGameState(*block, gameState, ToSaved());
  WriteSized(stream, block.get(), 1);
}

void WriteGameSetup(std::ostream& stream) {
  const auto block = std::make_unique<GameSetupBlock>();
  CopyGameSetup(*block, *pAsh, ToSaved());
  block->raceCount = pAsh->raceCount;
  CopyField(block->raceIdList, pAsh->raceIdList);
  WriteRecord(stream, *block);
}

void WriteTables(std::ostream& stream) {
  WriteValue(stream, u32(maxOwners - raceSlots));
  SaveObjDefs(stream);
  WriteSized(stream, planetTable, pAsh->planetCount);
  WriteSized(stream, taskForceTable, maxTaskForces);
}

// --- Races

void WriteTechFlags(std::ostream& stream, const u32 (&flags)[researchedTechnologies]) {
  const u32* next = flags;
  for (const ResearchField field : allResearchFields) {
    WriteValue(stream, technologyCounts[field]);
    WriteBytes(stream, next, technologyCounts[field] * sizeof(u32));
    next += technologyCounts[field];
  }
}

void WriteRace(std::ostream& stream, CRace& race) {
  const auto record = std::make_unique<RaceRecord>();
  CopyRace(*record, race, ToSaved());
  record->playerRaceId = u32(race.playerRaceId);
  record->raceId = u32(race.raceId);
  CopyText(record->governmentName, race.governmentName);
  CopyText(record->name, race.name);
  CopyText(record->homeSystemName, race.homeSystemName);
  CopyText(record->homeWorldName, race.homeWorldName);
  WriteSized(stream, record.get(), 1);
  WriteTechFlags(stream, race.techListed);
  WriteTechFlags(stream, race.techNew);
  WriteSized(stream, race.agreements, raceSlots);
  FieldWriter fields{stream};
  for (int other = 0; other < raceSlots; ++other) {
    WriteVector(stream, race.dialogHistory[other]);
    VisitMemory(fields, race.relationMemory[other]);
  }
  WriteRecord(stream, race.lossRecord);
  if (race.advisor) race.advisor->Save(stream);
  if (race.tactician) race.tactician->Save(stream);
  race.toleranceModifiers.Save(stream);
  WriteValue(stream, u32(race.engageSectors.size()));
  for (const SubSector& place : race.engageSectors) WriteSubSector(stream, place);
}

void WriteTechGroupArrays(std::ostream& stream, ResearchField field) {
  for (u32 tech = 1; tech <= technologyCounts[field]; ++tech) {
    WriteRecord(stream, technologyTables[field][tech].level);
    WriteRecord(stream, technologyTables[field][tech].researchProgress);
  }
}

void WriteTechnologies(std::ostream& stream) {
  for (const ResearchField field : savedFieldOrder) {
    WriteValue(stream, technologyCounts[field]);
    WriteTechGroupArrays(stream, field);
  }
}

// A fault of the rules. The save is written all the same: a later version may be able to read it.
void LogWhatLoadingWouldRefuse() {
  try {
    CheckLoadedGame();
    CheckTaskForceLinks();
  } catch (const SaveGameError& error) {
    WriteLog(logs::critical, FormatString("Saving a game that will not load. %1%", error.what()), true);
  }
}

}  // namespace

u32 MakeSaveSeal(std::string_view body) {
  u64 seal = body.size();
  for (std::size_t at = 0; at < body.size(); at += sizeof seal) {
    u64 word = 0;
    body.copy(reinterpret_cast<char*>(&word), sizeof word, at);
    seal = (seal ^ word) * 0x9e3779b97f4a7c15;
    seal ^= seal >> 32;
  }
  return std::max(u32(seal), 1u);
}

// The memory of the last save, for the next: some 8 MB, which take longer to get than to fill.
static std::string storeMemory;

std::string StoreGame(const std::string& saveName, bool named) {
  SettleVisibility();
  storeMemory.clear();
  std::ostringstream stream(std::move(storeMemory));
  FieldWriter fields{stream};
  WriteRecord(stream, MakeHeader(saveName, named));
  WriteGameState(stream);
  SaveRaceDetails(stream);
  WriteVector(stream, tactical.tacticalShipOrder);
  WriteTables(stream);
  VisitMessages(fields);
  WriteGameSetup(stream);
  WriteRecord(stream, raceStandings);
  WriteValue(stream, pAsh->preferences->GetBool(questsKey));
  for (int race = 0; race < raceSlots; ++race) {
    if (pAsh->raceEnabled[race] && pAsh->races[race]) WriteRace(stream, *pAsh->races[race]);
  }
  WriteTechnologies(stream);
  for (const auto& history : turnHistory) WriteVector(stream, history);
  WriteRecord(stream, designBlock);
  if (pAsh->questManager) pAsh->questManager->SaveState(stream);
  VisitPresentation(fields);
  SaveObjDefExtensions(stream);
  WriteValue(stream, CountTaskForceExtensions());
  SaveTaskForceExtensions(stream);
  WriteValue(stream, tactical.tacticalManualMode);
  WriteValue(stream, pAsh->preferences->GetBool(tutorialsKey));
  GetModifierRegistry().Save(stream);
  VisitTail(fields);
  std::string bytes = std::move(stream).str();
  const SaveNotes notes = {MakeSaveSeal(std::string_view(bytes).substr(sizeof(SaveGameHeader))), lastAccidentTurn,
                           gameState.commandPointsEnabled ? 2u : 1u};
  std::memcpy(bytes.data() + offsetof(SaveGameHeader, reserved), &notes, sizeof notes);
  return bytes;
}

bool SaveGame(u32 slot, const std::string& saveName, bool named) {
  return SaveGameTo(GetSaveSlotPath(slot, false), saveName, named);
}

bool SaveGameTo(const std::string& path, const std::string& saveName, bool named) {
  LogWhatLoadingWouldRefuse();
  std::string bytes = StoreGame(saveName, named);
  std::string reason;
  const bool saved = ReplaceFile(path, bytes, &reason);
  storeMemory = std::move(bytes);
  if (saved) return true;
  const std::string message =
      reason.empty() ? FormatString("SaveGame failed. %1% could not be opened.", ToForwardSlashes(path))
                     : FormatString("SaveGame failed. %1%. Saves need room in %2%.", reason, GetUserDataFolder());
  WriteLog(logs::critical, message, true);
  GetDoorSignals().noticeGiven.Emit("Failed to save", message);
  return false;
}
