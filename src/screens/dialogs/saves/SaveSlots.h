// The saves on the disk, as the save window and the main menu see them.
#pragma once

#include <string>
#include <vector>

#include "data/Records.h"

class Label;

struct SaveSlot {
  bool used = false;        // its file exists and has a header
  SaveGameHeader header{};  // without a save only the name, "Empty Slot"
  std::string savePath, picturePath;
  u32 slot = 0;
  Label* row = nullptr;  // in the window's list
};

constexpr u32 saveSlotCount = 10;  // of the saves, and of the backups of the autosave

std::vector<SaveSlot> ReadSaveSlots(bool backups);

bool IsVersionInRange(const GameVersion& version, const GameVersion& low, const GameVersion& high);
bool IsFromBetaBranch(const GameVersion& version);  // saves that no other version can read

// Moves the file into that backup of the autosave. Those that are there move on by one; the last one is lost.
void RotateAutosave(const std::string& path, u32 index);

// Writes slot 0, when the player wants it. Called before every turn.
void Autosave();

// The slot whose save is the latest; -1 without any.
int FindMostRecentSaveSlot();
// Whether that save can be played on by this version.
bool CanContinueMostRecentSave();
