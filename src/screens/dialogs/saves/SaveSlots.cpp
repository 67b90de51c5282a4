#include "screens/dialogs/saves/SaveSlots.h"

#include <filesystem>
#include <system_error>
#include <utility>

#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "foundation/Files.h"
#include "foundation/GameSettings.h"
#include "foundation/Text.h"
#include "foundation/Time.h"
#include "galaxy/GameState.h"
#include "game/saves/SaveGame.h"
#include "screens/dialogs/InGameWindows.h"
#include "screens/dialogs/saves/SaveGameInterface.h"

std::vector<SaveSlot> ReadSaveSlots(bool backups) {
  std::vector<SaveSlot> slots(saveSlotCount);
  for (u32 i = 0; i < saveSlotCount; ++i) {
    SaveSlot& slot = slots[i];
    slot.slot = i;
    slot.savePath = GetSaveSlotPath(i, backups);
    slot.used = CheckSaveFile(i, backups, slot.header);
    if (slot.used) {
      slot.picturePath = SetFileExtension(slot.savePath, "bmp");
    } else {
      CopyText(slot.header.saveName, saveGameInterfaceText[SaveGameText::EmptySlot]);
    }
  }
  return slots;
}

// --- Versions

bool IsVersionInRange(const GameVersion& version, const GameVersion& low, const GameVersion& high) {
  return low <= version && version <= high;
}

bool IsFromBetaBranch(const GameVersion& version) {
  return IsVersionInRange(version, {0, 0, 4, 54}, {0, 0, 4, 58});
}

// --- Continuing

// The greatest is the latest. What was saved while the clock was ahead comes after all others; one that was only set
// right by some seconds changes nothing.
static std::pair<bool, i64> GetRecency(const SaveGameHeader& header) {
  constexpr i64 corrected = 60;
  return {header.savedAt <= GetCalendarTime() + corrected, header.savedAt};
}

int FindMostRecentSaveSlot() {
  int latest = -1;
  std::pair<bool, i64> greatest;
  for (u32 slot = 0; slot < saveSlotCount; ++slot) {
    SaveGameHeader header;
    if (!CheckSaveFile(slot, false, header)) continue;
    const auto recency = GetRecency(header);
    if (latest >= 0 && recency <= greatest) continue;
    latest = int(slot);
    greatest = recency;
  }
  return latest;
}

bool CanContinueMostRecentSave() {
  const int slot = FindMostRecentSaveSlot();
  SaveGameHeader header;
  return slot >= 0 && CheckSaveFile(u32(slot), false, header) && !IsFromBetaBranch(header.version) &&
         quorvex_helpers::CompareVersions(programVersion, header.version);
}

// --- Autosaves

void RotateAutosave(const std::string& path, u32 index) {
  if (index >= saveSlotCount || !FileExists(path)) return;
  const std::string target = GetSaveSlotPath(index, true);
  RotateAutosave(target, index + 1);
  MoveFileOver(path, target);
}

// A second name for the file or, where the file system has none, a copy.
static bool LinkOrCopyFile(const std::string& from, const std::string& to) {
  const std::filesystem::path source(ResolvePath(from)), target(ResolvePath(to));
  std::error_code error;
  std::filesystem::remove(target, error);
  std::filesystem::create_hard_link(source, target, error);
  return !error || std::filesystem::copy_file(source, target, error);
}

void Autosave() {
  // A save holds no question, so the answer would be lost with it.
  if (!pAsh->preferences->GetBool("Preference_AutoSaves") || IsModalDialogueShown()) return;
  const std::string path = GetSaveSlotPath(0, false), written = path + ".new";
  const std::string name = FormatString("%1% - %2% (%3%)", ToString(gameState.turn),
                                        saveGameInterfaceText[SaveGameText::Autosave], GetLocalDateTimeText());
  if (!SaveGameTo(written, name, false)) return;
  // The old one stays in its slot until the whole new one replaces it, or there might be none to continue.
  const std::string old = path + ".old";
  RotateAutosave(LinkOrCopyFile(path, old) ? old : path, 0);
  MoveFileOver(written, path);
  if (pAsh->saveGameInterface) pAsh->saveGameInterface->AwaitPicture(path, false);
}
