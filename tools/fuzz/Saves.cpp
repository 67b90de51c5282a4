// Loads a damaged save and plays two turns of it. A save is megabytes, most of them zero, so an input is no file but a
// list of changes to a sound one.
#include <algorithm>
#include <cstring>
#include <span>
#include <vector>

#include "FuzzedGame.h"
#include "data/designs/DesignTables.h"
#include "game/saves/SaveGame.h"
#include "game/saves/SavedRecords.h"

namespace {

struct Change {
  u32 place;
  u8 step, kind;
  u16 value;

  bool IsOfTable() const { return step >= 224; }
};

// Where a value begins. The fields that are zero lie a few steps behind one.
std::vector<std::size_t> FindPlaces(const std::string& save) {
  std::vector<std::size_t> places = {0, 4, 8, 12};
  for (std::size_t at = sizeof(SaveGameHeader); at < save.size(); ++at) {
    const bool isName = save[at] == 'T' && save[at + 1] >= '0' && save[at + 1] <= '9';  // 11000 task forces have one
    if (save[at] != 0 && save[at - 1] == 0 && !isName) places.push_back(at);
  }
  return places;
}

void ChangeWord(const Change& change, char* word) {
  u32 old;
  std::memcpy(&old, word, sizeof old);
  const u32 values[] = {0,          old + 1, old - 1,   change.value % 32u,           change.value % 256u, change.value,
                        0x7fffffff, ~0u,     1u << 31u, old ^ 1u << change.value % 32};
  std::memcpy(word, &values[change.kind % std::size(values)], sizeof old);
}

void ChangeFile(const Change& change, const std::vector<std::size_t>& places, std::string& save) {
  const std::size_t at = places[change.place % places.size()] + change.step % 8 * sizeof(u32);
  if (at + sizeof(u32) <= save.size()) ChangeWord(change, &save[at]);
}

template <typename Record>
void ChangeColumn(const Change& change, Record* records, std::size_t count) {
  const std::size_t offset = change.place % (sizeof(Record) / sizeof(u32)) * sizeof(u32);
  for (Record& record : std::span(records, count)) ChangeWord(change, reinterpret_cast<char*>(&record) + offset);
}

// The same field of every record of one table of the running game: whichever of them the rules come to, it is spoilt.
void ChangeTable(const Change& change) {
  switch (change.step % 8) {
    case 0:
      return ChangeColumn(change, objectTable, gameState.objectCount);
    case 1:
      return ChangeColumn(change, planetTable, pAsh->planetCount);
    case 2:
      return ChangeColumn(change, taskForceTable, gameState.taskForceCount);
    case 3:
      return ChangeColumn(change, gameState.stars, pAsh->starCount);
    case 4:
      return ChangeColumn(change, designBlock.shipDesigns, std::size(designBlock.shipDesigns));
  }
  for (CRace* race : pAsh->races) {
    if (race && change.step % 8 == 5) ChangeColumn(change, race->agreements, raceSlots);
    if (!race || change.step % 8 == 5) continue;
    RaceRecord record = {};
    CopyRace(record, *race, ToSaved());
    ChangeColumn(change, &record, 1);
    CopyRace(record, *race, ToLive());
  }
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const u8* data, std::size_t size) {
  static const std::string sound = MakeGameAtWar();
  static const std::vector<std::size_t> places = FindPlaces(sound);
  std::vector<Change> changes(size / sizeof(Change));
  std::copy_n(data, changes.size() * sizeof(Change), reinterpret_cast<u8*>(changes.data()));
  std::string save = sound;
  if (std::ranges::any_of(changes, &Change::IsOfTable)) {
    RestoreGame(sound);
    for (const Change& change : changes) {
      if (change.IsOfTable()) ChangeTable(change);
    }
    save = StoreGame("", false);
  }
  for (const Change& change : changes) {
    if (!change.IsOfTable()) ChangeFile(change, places, save);
  }
  try {
    RestoreGame(save);
  } catch (const SaveGameError&) {
    return 0;
  }
  PlayTurns(2);
  return 0;
}
