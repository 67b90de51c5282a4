// Saves: one file a slot, a header of 512 bytes and the whole game behind it.
#pragma once

#include <iosfwd>
#include <stdexcept>
#include <string>
#include <string_view>

#include "data/Records.h"

// What is wrong with a save, in words for the player.
struct SaveGameError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

// What this program notes at the start of the header's reserved bytes. Files without it have zeros there.
struct SaveNotes {
  u32 seal;  // of the body, so that damage shows before the running game is touched
  u32 lastAccidentTurn;
  u32 commandPoints;  // 1 the game is played without them, 2 with them
};

// --- Writing (SaveWriter.cpp)

// Writes the running game. The old file of the slot stays whole until the new one is complete. A failure is shown.
bool SaveGame(u32 slot, const std::string& saveName, bool named);
// The same into any file.
bool SaveGameTo(const std::string& path, const std::string& saveName, bool named);

// A whole save in memory.
std::string StoreGame(const std::string& saveName, bool named);
u32 MakeSaveSeal(std::string_view body);  // never 0

// --- Loading (LoadGame.cpp)

// Replaces the running game by the saved one and enters the galaxy map. What cannot be right is refused with a notice,
// and the running game goes on as it was.
bool LoadGame(u32 slot, bool backup);

// The header alone, for lists of saves. False where there is no file, or one that never was a save.
bool CheckSaveFile(u32 slot, bool backup, SaveGameHeader& header);

// From a whole save in memory. RestoreGame resets the game first and throws a SaveGameError halfway when the bytes
// cannot be right; CheckSaveHeader finds most of that before.
void RestoreGame(const std::string& bytes);
SaveGameHeader CheckSaveHeader(const std::string& bytes);

// --- SaveReader.cpp

// All sections behind the header, into a game that has just been reset.
void ReadSaveSections(std::istream& stream, const GameVersion& version);

// --- The object tables' sections (ObjectTableIO.cpp)

void SaveObjDefs(std::ostream& stream);
bool LoadObjDefs(std::istream& stream, const GameVersion& version, u32 otherOwners);
void SaveObjDefExtensions(std::ostream& stream);
bool LoadObjDefExtensions(std::istream& stream, const GameVersion& version);

// --- SaveCheck.cpp

// Both throw a SaveGameError: when a table holds an id, a kind or a count that leads outside another table, and when
// objects and task forces don't name each other. A running game passes both at any time.
void CheckLoadedGame();
void CheckTaskForceLinks();

// --- SaveMend.cpp

// What is wrong but no reason to lose a game: figures beyond all measure, stale ids, parts that don't exist.
void MendLoadedGame();

// --- SaveUpgrade.cpp

// Puts right what older versions left behind.
void UpgradeLoadedGame(const GameVersion& version);
