// Puts a saved game in the place of the running one, and the running one back when the save proves to be damaged.
#include <cstring>
#include <fstream>
#include <sstream>

#include "app/CAsh.h"
#include "data/ObjectFields.h"
#include "fleet/designs/Designs.h"
#include "fleet/ships/CommandPoints.h"
#include "fleet/task_forces/SupplyRange.h"
#include "fleet/task_forces/TaskForceHandle.h"
#include "foundation/Files.h"
#include "foundation/Log.h"
#include "foundation/Screen.h"
#include "foundation/Signals.h"
#include "foundation/Text.h"
#include "galaxy/DoorSignals.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "galaxy/RaceEvent.h"
#include "galaxy/Races.h"
#include "galaxy/SpatialIndex.h"
#include "game/new_game/NebulaRegions.h"
#include "game/saves/SaveGame.h"
#include "race/CRace.h"
#include "race/building/Accidents.h"
#include "race/colonies/ColonyQueries.h"

namespace {

void FileObjects() {
  for (u32 id = 1; id <= gameState.objectCount; ++id) {
    const OBJ_DEF& object = objectTable[id - 1];
    if (object.order == ShipAction::Free || IsInHyperspace(object)) continue;
    NoteEquipment(id);
    const f32 size = f32(object.width / 16);
    FileObject(id, f32(object.positionX), f32(object.positionY), size);
  }
}

SaveNotes ReadNotes(const SaveGameHeader& header) {
  SaveNotes notes;
  std::memcpy(&notes, header.reserved, sizeof notes);
  return notes;
}

void CheckSeal(const SaveGameHeader& header, std::string_view bytes) {
  const u32 seal = ReadNotes(header).seal;
  if (seal != 0 && seal != MakeSaveSeal(bytes.substr(header.bodyOffset)))
    throw SaveGameError("The save is damaged: it is not as it was written.");
}

// No save names its layout, but the regions of its cells tell.
u32 FindGalaxyLayout() {
  const auto fits = [](const std::vector<NebulaRegion>& regions) {
    i32 cells = 0;
    for (std::size_t index = 0; index < regions.size(); ++index) {
      const NebulaRegion& region = regions[index];
      cells += pAsh->nebulaCellRegion[GetCellIndex(u32(region.sector), u32(region.firstSubSector))] == i32(index);
    }
    return cells;
  };
  return u32(std::ranges::max_element(pAsh->nebulaLayouts, {}, fits) - pAsh->nebulaLayouts.begin());
}

// What follows from the tables and is not in the file.
void DeriveUnsavedState() {
  pAsh->galaxyLayout = FindGalaxyLayout();
  pAsh->commandPointCollector->Recount();
  for (CRace* race : pAsh->races) {
    if (race) race->RankShipyards();
  }
  RebuildSupplyRangeMaps();
  InitTaskforceIndex().Rebuild();
  if (gameState.turn > firstYear && KnowsAllStars(GetPlayer())) {
    gameState.allStarsExploredTurn = gameState.turn;
  }
}

void EnterLoadedGame(const GameVersion& version) {
  GetDoorSignals().officeLinesChanged.Emit();
  FireRaceEvent("OnGameLoaded");
  quorvex_helpers::ResetSlotTable();
  gameState.newGameIntroTimer = 0;  // only a new game comes slowly out of the dark
  SetScreen(Screen::GalaxyMap);
  InitAppSignals().gameLoaded.Emit(version);
  GetDoorSignals().loadedGameReady.Emit();
}

bool IsGameRunning() {
  return pAsh->raceCount > 0 && FindRace(GetPlayerId());
}

// The running game as it was before a save proved to be damaged, or else the main menu.
void ReturnToGame(const std::string& running) {
  try {
    if (!running.empty()) return RestoreGame(running);
  } catch (const SaveGameError& error) {
    WriteLog(logs::critical, FormatString("The running game is lost too. %1%", error.what()), true);
  }
  pAsh->InitGameState();
  pAsh->InitNewGame();
  SetScreen(Screen::MainMenu);
  GetDoorSignals().gameAbandoned.Emit();
}

bool RefuseSave(u32 slot, bool backup, const std::string& reason) {
  WriteLog(logs::critical, FormatString("%1%: %2%", ToForwardSlashes(GetSaveSlotPath(slot, backup)), reason), true);
  const bool hasMore = !backup && FileExists(GetSaveSlotPath(0, true));
  const char* const advice = hasMore ? " LOAD GAME lists more saves under Autosaves." : "";
  GetDoorSignals().noticeGiven.Emit("Failed to load", reason + advice);
  return false;
}

// Newer and damaged saves count, too: the player is told what is wrong with them.
bool IsSave(const SaveGameHeader& header) {
  const bool hasVersion = header.version != GameVersion{} && header.version.major < 100;
  return hasVersion || header.bodyOffset == sizeof header;
}

}  // namespace

SaveGameHeader CheckSaveHeader(const std::string& bytes) {
  SaveGameHeader header;
  if (bytes.size() < sizeof header) throw SaveGameError("The save is damaged: the file is too short.");
  std::memcpy(&header, bytes.data(), sizeof header);
  if (header.version > programVersion) throw SaveGameError("The save comes from a newer version of the game.");
  const bool sound = header.bodyOffset == sizeof header && header.setupBlockSize == sizeof(GameSetupBlock) &&
                     header.playerRaceId < u32(raceSlots) && header.playTime >= 0;
  if (!sound) throw SaveGameError("The save is damaged: its header makes no sense.");
  return header;
}

void RestoreGame(const std::string& bytes) {
  const SaveGameHeader header = CheckSaveHeader(bytes);
  pAsh->InitGameState();
  pAsh->InitNewGame();
  loadedFileVersion = header.version;
  std::istringstream stream(bytes);
  stream.seekg(header.bodyOffset);
  try {
    ReadSaveSections(stream, header.version);
  } catch (const SaveGameError&) {
    throw;
  } catch (const std::exception& error) {
    throw SaveGameError(error.what());
  }
  CheckLoadedGame();
  MendLoadedGame();
  const SaveNotes notes = ReadNotes(header);
  lastAccidentTurn = std::max(std::min(notes.lastAccidentTurn, gameState.turn), firstYear);
  if (notes.commandPoints) gameState.commandPointsEnabled = notes.commandPoints == 2;  // else the option holds
  pAsh->gameTime = header.playTime;
  FileObjects();
  UpgradeLoadedGame(header.version);
  CheckTaskForceLinks();
  DeriveUnsavedState();
  ShowCapital(*pAsh);
}

bool LoadGame(u32 slot, bool backup) {
  const std::string path = GetSaveSlotPath(slot, backup);
  if (!FileExists(path)) return false;
  std::string bytes;
  if (!ReadWholeFile(path, bytes)) return RefuseSave(slot, backup, "The save could not be opened.");
  const GameLoadingScope loading;
  std::string running;
  bool touched = false;
  try {
    const SaveGameHeader header = CheckSaveHeader(bytes);
    CheckSeal(header, bytes);
    if (IsGameRunning()) running = StoreGame("", false);
    InitAppSignals().gameReset.Emit();
    GetDoorSignals().gameLoading.Emit();
    touched = true;
    RestoreGame(bytes);
    EnterLoadedGame(header.version);
    return true;
  } catch (const SaveGameError& error) {
    const std::string reason = error.what();
    if (touched) ReturnToGame(running);
    return RefuseSave(slot, backup, reason);
  }
}

bool CheckSaveFile(u32 slot, bool backup, SaveGameHeader& header) {
  std::ifstream file(ResolvePath(GetSaveSlotPath(slot, backup)), std::ios::binary);
  SaveGameHeader read;
  if (!file.read(reinterpret_cast<char*>(&read), sizeof read) || !IsSave(read)) return false;
  header = read;
  return true;
}
