// Saves: one file a slot, a header of 512 bytes and the whole game behind it.
#pragma once

#include <iosfwd>
#include <string>

#include "data/Records.h"

// Writes the running game. The old file of the slot stays whole until the new one is complete.
bool SaveGame(u32 slot, const std::string& saveName, bool named);

// Replaces the running game by the saved one and enters the galaxy map. A file that cannot be right is refused before
// anything of the running game is touched.
bool LoadGame(u32 slot, bool backup);

// The header alone, for lists of saves. False for a missing or short file.
bool CheckSaveFile(u32 slot, bool backup, SaveGameHeader& header);

// The body of a save, for those who bring their own stream. Reading throws SaveGameError when the data cannot be right.
void WriteSaveGame(std::ostream& stream, const std::string& saveName, bool named);

// The object tables' sections
void SaveObjDefs(std::ostream& stream);
bool LoadObjDefs(std::istream& stream, const GameVersion& version, u32 otherOwners);
void SaveObjDefExtensions(std::ostream& stream);
bool LoadObjDefExtensions(std::istream& stream, const GameVersion& version);
