// The player's mods: which there are, in what order they count, which are switched on, and which files they hold. The
// first mod of the list that has a file wins. Files that appear after the start are not seen.
#pragma once

#include <functional>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "foundation/Ids.h"

struct ModInfo {
  bool available = false;  // its modinfo.xml could be read and doesn't say otherwise
  bool enabled = false;
  bool enabledWhenBack = false;  // the player's choice of a mod that is missing or can't be read
  u32 order = 0;                 // sort key of the list
  std::string name, description, author, modVersion, website, gameVersion;
  std::string modDir;           // the folder's name as mods.xml has it
  std::string folder;           // "mods/name", lower case
  std::set<std::string> files;  // lower case, each begins with the folder
};

class ModManager {
 public:
  using ModVisit = std::function<void(const ModInfo&)>;

  static ModManager& Instance();

  void LoadModList();  // once, at start
  bool SaveModsXml();  // false when the file could not be written
  bool SortAndSave();

  // Enabled mods from the last of the list to the first, so that the first one's data win; nothing while mods are off.
  void ForEachEnabledMod(const ModVisit& visit) const;
  void ForEachEnabledModInOrder(const ModVisit& visit) const;
  void ForEachAvailableMod(const ModVisit& visit) const;  // whether or not mods are on

  // The path of the mod that has the file, else the path as it came. Localized prefers the language's copy.
  std::string ResolvePath(const std::string& path, bool localized) const;
  bool FindFile(const std::string& path, std::string* out, bool localized) const;
  bool FindFileInMod(const ModInfo& mod, const std::string& path, bool localized, std::string& out) const;

  // The game-relative name of a mod's file, in lower case.
  std::string GetUnmoddedPath(const std::string& path) const;

  std::optional<ModInfo> GetModInfo(unsigned index) const;

  // Tells the player that a mod can't be used: text, caption. Empty while there is no window; the log has it anyway.
  std::function<void(const std::string&, const std::string&)> showWarning;

  std::vector<ModInfo> mods;
  bool active = false;  // mods are used at all

 private:
  void ReadModsXml();
  void AddNewFolders();
};

void WarnOfMod(const std::string& text);  // the player and the log
std::string GetModdedPath(const std::string& path, bool localized);
std::string GetUnmoddedPath(const std::string& path);
bool IsModFile(const std::string& path);
std::optional<ModInfo> GetModInfo(unsigned index);
ModInfo LoadModInfo(const std::string& modDir, bool enabled);
std::string MakeModPath(const ModInfo& mod, const std::string& path);
