// Reads the sections that SaveWriter.cpp writes, and what older versions wrote in their place. Sizes and counts of the
// file are checked before anything is done with them.
#include <cstring>
#include <istream>
#include <set>

#include "ai/BaseAdvisor.h"
#include "ai/BaseTactician.h"
#include "data/Technologies.h"
#include "data/designs/DesignTables.h"
#include "data/races/RaceTables.h"
#include "fleet/rounds/TacticalRound.h"
#include "fleet/task_forces/TaskForceHandle.h"
#include "foundation/GameSettings.h"
#include "foundation/Log.h"
#include "foundation/Stream.h"
#include "foundation/Text.h"
#include "galaxy/Places.h"
#include "galaxy/Races.h"
#include "galaxy/Reports.h"
#include "game/saves/SaveGame.h"
#include "game/saves/SavedRecords.h"
#include "game/saves/SavedSections.h"
#include "quest/QuestManager.h"
#include "race/RaceDetails.h"
#include "race/news/News.h"
#include "race/news/NewsProgramme.h"
#include "race/news/TurnMessages.h"

namespace {

constexpr u32 mostRecordsOfAList = 1000000;
constexpr GameVersion ownQuestFlagVersion = {0, 0, 3, 41}, raceDetailsVersion = {0, 0, 4, 52};
constexpr GameVersion engageSectorsVersion = {1, 0, 1, 95};

[[noreturn]] void Refuse(const char* section) {
  throw SaveGameError(FormatString("The save is damaged: %1% cannot be read.", std::string(section)));
}

void Require(bool good, const char* section) {
  if (!good) Refuse(section);
}

template <typename T>
void ReadRecord(std::istream& stream, T& record, const char* section) {
  Require(ReadBytes(stream, &record, sizeof record), section);
}

template <typename T>
T Read(std::istream& stream, const char* section) {
  T value{};
  Require(ReadValue(stream, value), section);
  return value;
}

std::string ReadText(std::istream& stream, const char* section) {
  std::string text;
  Require(ReadString(stream, text), section);
  return text;
}

template <typename T>
void ReadSized(std::istream& stream, T* records, std::size_t count, const char* section) {
  Require(Read<u32>(stream, section) == count * sizeof(T), section);
  Require(ReadBytes(stream, records, count * sizeof(T)), section);
}

// A count of things that take at least so many bytes each.
u32 ReadCount(std::istream& stream, u32 leastBytes, const char* section) {
  const u32 count = Read<u32>(stream, section);
  Require(u64(count) * leastBytes <= BytesLeft(stream) && count <= mostRecordsOfAList, section);
  return count;
}

template <typename T>
void ReadVector(std::istream& stream, std::vector<T>& list, const char* section) {
  Require(Read<u32>(stream, section) == sizeof(T), section);
  list.resize(ReadCount(stream, sizeof(T), section));
  Require(ReadBytes(stream, list.data(), list.size() * sizeof(T)), section);
}

template <typename Key, typename Value>
void ReadMap(std::istream& stream, std::map<Key, Value>& map, const char* section) {
  Require(Read<u32>(stream, section) == sizeof(Key) && Read<u32>(stream, section) == sizeof(Value), section);
  map.clear();
  for (u32 count = ReadCount(stream, sizeof(Key) + sizeof(Value), section); count > 0; --count) {
    Key key;
    ReadRecord(stream, key, section);
    ReadRecord(stream, map[key], section);
  }
}

// Reads the fields of SavedSections.h.
struct FieldReader {
  std::istream& stream;
  const GameVersion& version;
  const char* section;

  bool Knows(const GameVersion& since) const { return version >= since; }
  template <typename T>
  void Byte(T& value) {
    value = T(Read<u8>(stream, section));
  }
  template <typename T>
  void Word(T& value) {
    value = T(Read<u32>(stream, section));
  }
  void Constant(u32 value) { Require(Read<u32>(stream, section) == value, section); }
  void Text(std::string& text) { text = ReadText(stream, section); }
  template <typename T>
  void Record(T& record) {
    ReadRecord(stream, record, section);
  }
  // The shortest entry of any list is an office line without text or link.
  template <typename List, typename Step>
  void Each(List& list, Step step) {
    list.clear();
    for (u32 count = ReadCount(stream, 5, section); count > 0; --count) step(list.emplace_back());
  }
  template <typename Group, typename Step>
  void Groups(std::map<MessageCategory, Group>& groups, Step step) {
    for (u32 count = ReadCount(stream, 8, section); count > 0; --count) {
      step(groups[FindMessageCategory(ReadText(stream, section)).value_or(MessageCategory::Generic)]);
    }
  }
  template <typename Key, typename Value>
  void Map(std::map<Key, Value>& map) {
    ReadMap(stream, map, section);
  }
  void News(NewsItem& item) { Require(item.Read(stream, version), section); }
};

// The rest of the block is where old files keep the races' details.
std::unique_ptr<GameStateBlock> ReadGameState(std::istream& stream) {
  auto block = std::make_unique<GameStateBlock>();
  ReadSized(stream, block.get(), 1, "the state of the game");
  CopyGameState(*block, gameState, ToLive());
  Require(gameState.objectCount <= u32(maxObjects) && gameState.taskForceCount <= u32(maxTaskForces),
          "the state of the game");
  return block;
}

// Answers how many owners beside the races the file knows.
u32 ReadTables(std::istream& stream, const GameVersion& version) {
  const u32 otherOwners = version < GameVersion{0, 0, 3, 38} ? 11 : Read<u32>(stream, "the list of objects");
  Require(LoadObjDefs(stream, version, otherOwners), "the list of objects");
  const u32 planetBytes = Read<u32>(stream, "the list of planets");
  Require(planetBytes % sizeof(PLANET_DEF) == 0 && planetBytes <= sizeof planetTable, "the list of planets");
  Require(ReadBytes(stream, planetTable, planetBytes), "the list of planets");
  pAsh->planetCount = planetBytes / sizeof(PLANET_DEF);
  ReadSized(stream, taskForceTable, maxTaskForces, "the list of task forces");
  return otherOwners;
}

void ReadStandings(std::istream& stream, u32 otherOwners) {
  const u32 owners = otherOwners + raceSlots;
  for (u32 owner = 0; owner < owners; ++owner) {
    Require(ReadBytes(stream, raceStandings[owner], owners * sizeof(i32)), "the owners' standings");
  }
}

void ReadMessages(std::istream& stream, const GameVersion& version) {
  FieldReader fields{stream, version, "the list of messages"};
  VisitMessages(fields);
  for (auto& [category, lines] : officeLines) {
    for (OfficeLine& line : lines) line.priority = MessagePriority::Usual;
  }
}

void ReadGameSetup(std::istream& stream) {
  constexpr const char* section = "the galaxy's set-up";
  const auto block = std::make_unique<GameSetupBlock>();
  ReadRecord(stream, *block, section);
  const u32 planetCount = pAsh->planetCount;
  CopyGameSetup(*block, *pAsh, ToLive());
  Require(pAsh->planetCount == planetCount && pAsh->starCount <= u32(maxStars) && block->raceCount <= u32(raceSlots),
          section);
  Require(pAsh->playerRaceId < u32(raceSlots) && pAsh->raceEnabled[pAsh->playerRaceId], section);
  pAsh->CreateRaces();
  pAsh->raceCount = block->raceCount;
  CopyField(pAsh->raceIdList, block->raceIdList);
  for (u32 i = 0; i < pAsh->raceCount; ++i) {
    Require(pAsh->raceIdList[i] < u32(raceSlots) && pAsh->races[pAsh->raceIdList[i]], section);
  }
}

// --- Races

constexpr const char* raceSection = "a race";

// The technologies that a file knows of each research field. Electronics and BioTech each got their last one later.
constexpr ByResearchField<u32> oldestTechCounts = {12, 10, 9, 10, 22, 42};
constexpr ByResearchField<u32> oldTechCounts = {12, 10, 9, 11, 22, 42};

using TechFlags = u32[researchedTechnologies];

template <typename TakeField>
void FillTechFlags(TechFlags& flags, TakeField take) {
  std::memset(flags, 0, sizeof flags);
  u32* next = flags;
  for (const ResearchField field : allResearchFields) {
    take(field, next);
    next += technologyCounts[field];
  }
}

void ReadTechFlags(std::istream& stream, TechFlags& flags, const GameVersion& version) {
  FillTechFlags(flags, [&](ResearchField field, u32* target) {
    const u32 count = version < GameVersion{1, 0, 0, 86} ? oldTechCounts[field] : Read<u32>(stream, raceSection);
    Require(count <= technologyCounts[field] && ReadBytes(stream, target, count * sizeof(u32)), raceSection);
  });
}

// The oldest files keep both sets at the end of the race's record.
void TakeTechFlags(const u8* packed, TechFlags& flags) {
  FillTechFlags(flags, [&](ResearchField field, u32* target) {
    std::memcpy(target, packed, oldestTechCounts[field] * sizeof(u32));
    packed += oldestTechCounts[field] * sizeof(u32);
  });
}

// Old files don't know the last technology of Electronics: it is open to everybody.
void OpenLogistics(CRace& race) {
  race.SetTechListed(Tech::Logistics.field, Tech::Logistics.tech, true);
  i32& level = GetTechRecord(Tech::Logistics).level[race.raceId];
  if (level == 0) level = 1;
}

void ReadRaceRecord(std::istream& stream, CRace& race, const GameVersion& version) {
  const auto record = std::make_unique<RaceRecord>();
  ReadSized(stream, record.get(), 1, raceSection);
  Require(record->raceId == u32(race.raceId), raceSection);
  CopyRace(*record, race, ToLive());
  if (version < GameVersion{0, 0, 1, 4})
    std::fill(std::begin(race.storyLineSpecials), std::end(race.storyLineSpecials), 0);
  const bool packed = version < GameVersion{0, 0, 4, 54};
  if (packed) {
    TakeTechFlags(record->zero53936, race.techListed);
    TakeTechFlags(record->zero53936 + 420, race.techNew);
  } else {
    ReadTechFlags(stream, race.techListed, version);
    ReadTechFlags(stream, race.techNew, version);
  }
  if (version < GameVersion{1, 0, 0, 86}) OpenLogistics(race);
  race.governmentName = ::ReadText(record->governmentName);
  race.homeSystemName = ::ReadText(record->homeSystemName);
  race.homeWorldName = ::ReadText(record->homeWorldName);
  raceDefinitions[race.raceId].homeSystemName = race.homeSystemName;
  if (race.IsPlayer()) DropForeignDescription(race.raceId);
}

// Before there were reports, each race kept the credits that scripts had booked for it.
void ReadOldCreditLists(std::istream& stream, int race) {
  for (const auto add : {&ReportsManager::AddExpenseReport, &ReportsManager::AddIncomeReport}) {
    for (u32 count = ReadCount(stream, 8, raceSection); count > 0; --count) {
      const std::string name = ReadText(stream, raceSection);
      (GetModifierRegistry().*add)(name, std::max(Read<i32>(stream, raceSection), -INT32_MAX), race);
    }
  }
}

void ReadRace(std::istream& stream, CRace& race, const GameVersion& version, bool questsEnabled) {
  ReadRaceRecord(stream, race, version);
  ReadSized(stream, race.agreements, raceSlots, raceSection);
  FieldReader fields{stream, version, raceSection};
  for (int other = 0; other < raceSlots; ++other) {
    ReadVector(stream, race.dialogHistory[other], raceSection);
    VisitMemory(fields, race.relationMemory[other]);
  }
  ReadRecord(stream, race.lossRecord, raceSection);
  if (version >= ownQuestFlagVersion) race.CreateAdvisor(questsEnabled);
  if (race.advisor) {
    race.advisor->Load(stream, version);
    race.advisor->CheckAdviceOnLoad(race.raceId);
  }
  if (race.tactician) race.tactician->Load(stream, version);
  if (version < raceDetailsVersion) ReadOldCreditLists(stream, race.raceId);
  race.toleranceModifiers.Load(stream, version);
  race.engageSectors.clear();
  const u32 places = version < engageSectorsVersion ? 0 : ReadCount(stream, 12, raceSection);
  for (u32 count = places; count > 0; --count) {
    SubSector place;
    Require(ReadSubSector(stream, place), raceSection);
    if (GetCellIndex(place.sector, place.subSector) >= 0) race.engageSectors.insert(place);
  }
  Require(bool(stream), raceSection);
}

void ReadRaces(std::istream& stream, const GameVersion& version) {
  GetModifierRegistry().PurgeNonPersistent(true);
  const bool questsEnabled = version >= ownQuestFlagVersion && Read<bool>(stream, raceSection);
  if (version >= ownQuestFlagVersion) pAsh->preferences->SetBool(questsKey, questsEnabled);
  for (int race = 0; race < raceSlots; ++race) {
    if (pAsh->races[race]) ReadRace(stream, *pAsh->races[race], version, questsEnabled);
  }
}

constexpr const char* technologySection = "the technologies";

constexpr u32 oldTechRecordSize = 480;

void ResetTechGroupFirstArrays(ResearchField field) {
  for (TECHFIELD& technology : technologyTables[field]) std::fill_n(technology.level, raceSlots, techNotAvailable);
}

void CopyOldTechGroup(std::istream& stream, ResearchField field, u32 count) {
  constexpr u32 levelOffset = 48;
  for (u32 tech = 1; tech <= count; ++tech) {
    char record[oldTechRecordSize];
    ReadRecord(stream, record, technologySection);
    TECHFIELD& technology = technologyTables[field][tech];
    std::memcpy(technology.level, record + levelOffset, sizeof technology.level);
    std::memcpy(technology.researchProgress, record + levelOffset + sizeof technology.level,
                sizeof technology.researchProgress);
  }
}

// Technologies that the old tables lack stay unavailable.
void ReadOldTechnologies(std::istream& stream) {
  constexpr u32 counts[] = {6, 12, 10, 9, 10, 22, 42}, total = 111 * oldTechRecordSize;
  Require(Read<u32>(stream, technologySection) == total, technologySection);
  for (std::size_t table = 0; table < std::size(counts); ++table) {
    ResetTechGroupFirstArrays(savedFieldOrder[table]);
    CopyOldTechGroup(stream, savedFieldOrder[table], counts[table]);
  }
}

void ReadTechnologies(std::istream& stream, const GameVersion& version) {
  if (version < GameVersion{0, 0, 4, 53}) return ReadOldTechnologies(stream);
  for (const ResearchField field : savedFieldOrder) {
    const u32 count = Read<u32>(stream, technologySection);
    Require(count <= technologyCounts[field], technologySection);
    for (u32 tech = 1; tech <= count; ++tech) {
      ReadRecord(stream, technologyTables[field][tech].level, technologySection);
      ReadRecord(stream, technologyTables[field][tech].researchProgress, technologySection);
    }
  }
}

// --- What waits to be shown

void ReadPresentation(std::istream& stream, const GameVersion& version) {
  FieldReader fields{stream, version, "the news"};
  VisitPresentation(fields);
  std::erase_if(pAsh->techReports, [](const TechReport& report) { return !IsSoundReport(report); });
  if (gameState.endingKind > EndingKind::Done) gameState.endingKind = EndingKind::None;
  // Statistics are always those of today.
  for (NewsItem& item : std::exchange(pAsh->newsQueue, {})) {
    if (item.contentKind == NewsContent::Statistics) {
      QueueStatisticsNews();
    } else {
      pAsh->newsQueue.push_back(std::move(item));
    }
  }
}

void ReadTail(std::istream& stream, const GameVersion& version) {
  CopyText(gameState.startVersionText, "Unknown");
  gameState.startVersion = {};
  FieldReader fields{stream, version, "the end of the file"};
  VisitTail(fields);
  gameState.setupLevel = std::clamp(gameState.setupLevel, 0, 4);
  gameState.startVersionText[sizeof gameState.startVersionText - 1] = 0;
  gameState.treasuryAllocation = std::clamp(gameState.treasuryAllocation, 0, 100);
}

// Before every race had a list of its own there was one place for the player's orders to engage.
void ReadOldEngageSector(std::istream& stream) {
  SubSector place;
  place.sector = Read<u32>(stream, "the orders to engage");
  place.subSector = Read<u32>(stream, "the orders to engage");
  if (GetCellIndex(place.sector, place.subSector) >= 0) GetPlayer().engageSectors.insert(place);
}

// A save that was made during a combat knows only the order of its combatants.
void CompleteShipOrder(const GameVersion& version) {
  std::vector<u32>& order = tactical.tacticalShipOrder;
  const std::set<u32> listed(order.begin(), order.end());
  for (u32 id = 1; id <= gameState.objectCount; ++id) {
    if (!FindLiveObject(id) || listed.contains(id)) continue;
    order.push_back(id);
    if (version >= GameVersion{1, 0, 2, 124}) continue;
    WriteLog(logs::critical, FormatString("Added missing shipId in shuffled list: %1% ", ToString(id)), true);
  }
}

}  // namespace

void ReadSaveSections(std::istream& stream, const GameVersion& version) {
  const std::unique_ptr<GameStateBlock> block = ReadGameState(stream);
  LoadRaceDetails(stream, version, block->zero112860);
  Require(bool(stream), "the races' details");
  ReadVector(stream, tactical.tacticalShipOrder, "the order of ships");
  const u32 otherOwners = ReadTables(stream, version);
  ReadMessages(stream, version);
  ReadGameSetup(stream);
  ReadStandings(stream, otherOwners);
  ReadRaces(stream, version);
  ReadTechnologies(stream, version);
  for (auto& history : turnHistory) ReadVector(stream, history, "the history");
  ReadRecord(stream, designBlock, "the ship designs");
  if (pAsh->questManager) pAsh->questManager->LoadState(stream, version);
  Require(bool(stream), "the quests");
  ReadPresentation(stream, version);
  Require(LoadObjDefExtensions(stream, version), "the objects' details");
  Require(LoadTaskForceExtensions(stream, version), "the task forces' details");
  if (version < engageSectorsVersion) ReadOldEngageSector(stream);
  tactical.tacticalManualMode = Read<u32>(stream, "the tactical mode");
  if (version < ownQuestFlagVersion) {
    pAsh->preferences->SetBool(questsKey, Read<bool>(stream, "the quests"));
  }
  if (version >= GameVersion{0, 0, 2, 35}) {
    pAsh->preferences->SetBool(tutorialsKey, Read<bool>(stream, "the tutorials"));
  }
  if (version >= raceDetailsVersion) GetModifierRegistry().Load(version, stream);
  Require(bool(stream), "the reports");
  ReadTail(stream, version);
  CompleteShipOrder(version);
}
