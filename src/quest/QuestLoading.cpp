#include <algorithm>
#include <set>
#include <stdexcept>

#include "data/files/LocaleManager.h"
#include "data/files/ModManager.h"
#include "data/files/ResourceArchive.h"
#include "foundation/Files.h"
#include "foundation/Log.h"
#include "foundation/Text.h"
#include "quest/QuestFile.h"
#include "quest/QuestManagerImpl.h"

namespace {

const std::string questFolder = "gamedata/Quests";

// The top-level files of the archive; what lies in its folders belongs to them.
bool IsQuestEntry(const std::string& name) {
  const std::size_t separator = name.find_last_of("/\\");
  return (separator == std::string::npos || separator == 0) && ToUpperCopy(name).ends_with(".XML");
}

}  // namespace

bool QuestManager::LoadQuestData(const std::string& archivePath) {
  if (!FileExists(archivePath)) throw std::runtime_error(FormatString("Missing File '%1%'", archivePath));
  const auto archive = std::make_shared<ResourceArchive>();
  const bool isWhole = archive->Load(archivePath);
  if (!isWhole) {
    WriteLog(logs::quests, FormatString("The archive '%1%' is damaged, and quests are missing", archivePath), true);
  }
  impl_->dialogueFiles.SetArchive(archive);
  for (ResourceArchive::Cursor entry = archive->NextEntry({}); entry.name; entry = archive->NextEntry(entry)) {
    if (!IsQuestEntry(*entry.name)) continue;
    // One bad file doesn't keep the others from being read.
    LogFailure(logs::quests, [&] {
      std::string modded;
      if (ModManager::Instance().FindFile(CombinePath(questFolder, *entry.name), &modded, false)) {
        ReadQuestFile(modded, impl_->dialogueFiles, impl_->groups);
      } else {
        ReadQuestEntry(*entry.name, *entry.data, impl_->dialogueFiles, impl_->groups);
      }
    });
  }
  return isWhole;
}

void QuestManager::LoadModQuestData() {
  const ModManager& mods = ModManager::Instance();
  std::set<std::string> read;
  mods.ForEachEnabledMod([&](const ModInfo& mod) {
    std::vector<std::string> files;
    ListFilesRecursive(files, CombinePath(mod.folder, questFolder), "xml", true);
    std::sort(files.begin(), files.end());
    for (const std::string& file : files) {
      const std::string relative = ToLowerCopy(file.substr(std::min(file.size(), mod.folder.size() + 1)));
      if (!read.insert(relative).second) continue;
      std::string winner;
      if (!mods.FindFile(relative, &winner, false)) winner = file;
      LogFailure(logs::quests, [&] { ReadQuestFile(winner, impl_->dialogueFiles, impl_->groups); });
    }
  });
}

void LoadAllQuestData(QuestManager& quests) {
  const auto note = [](std::string_view moment, std::string_view what) {
    WriteLog(logs::system, FormatString(moment, what), true);
  };
  note("%1% -- BEGIN", "Base Quest Data");
  const std::string archive = LocaleManager::Instance().GetLocalizedPath("gameData/Quests.har");
  // The game would begin without the missions and the tutorial that the player has chosen.
  if (!quests.LoadQuestData(archive)) {
    throw std::runtime_error(
        FormatString("Damaged File '%1%'. Delete it, and ./play makes it anew.", ResolvePath(archive)));
  }
  note("%1% -- END", "Base Quest Data");
  note("%1% -- BEGIN", "Mod Quest Data");
  LogFailure(logs::quests, [&] { quests.LoadModQuestData(); });
  note("%1% -- END", "Mod Quest Data");
}
