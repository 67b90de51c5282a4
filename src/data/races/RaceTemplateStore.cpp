// The templates of all races: filling the store, finding, adding, deleting and applying them.
#include <algorithm>

#include "data/files/ModManager.h"
#include "data/files/XmlDocument.h"
#include "data/races/RaceTables.h"
#include "data/races/RaceTemplates.h"
#include "foundation/Files.h"
#include "foundation/Log.h"
#include "foundation/Text.h"

namespace {

std::string StemOf(const std::string& path) {
  std::string name = quorvex_helpers::GetFileName(path);
  return RemoveFileExtension(name);
}

struct TemplateFileEntry {
  std::string path;
  bool archived, readOnly;

  bool HasNameOf(const RaceTemplate& other) const {
    return ToLowerCopy(StemOf(path)) == ToLowerCopy(StemOf(other.fileName));
  }
};

bool TemplateOrder(const RaceTemplate& a, const RaceTemplate& b) {
  return a.immutable != b.immutable ? a.immutable : a.name < b.name;
}

void SortTemplates(std::vector<RaceTemplate>& list) {
  std::ranges::stable_sort(list, TemplateOrder);
}

void AddFiles(std::vector<TemplateFileEntry>& entries, const std::string& folder, bool archived, bool readOnly) {
  std::vector<std::string> files;
  ListFilesRecursive(files, folder, archived ? "har" : "xml", false);
  for (const std::string& file : files) {
    if (!ToLowerCopy(StemOf(file)).ends_with("_lang")) entries.push_back({file, archived, readOnly});
  }
}

// What the player has made himself hides what mods bring, and that hides the game's own.
std::vector<TemplateFileEntry> ListTemplateFiles(int race) {
  std::vector<TemplateFileEntry> entries;
  AddFiles(entries, GetRaceTemplatesFolder(race, GetUserDataFolder()), true, false);
  ModManager::Instance().ForEachEnabledModInOrder(
      [&](const ModInfo& mod) { AddFiles(entries, GetRaceTemplatesFolder(race, mod.folder), false, true); });
  AddFiles(entries, GetRaceTemplatesFolder(race, ""), true, true);
  return entries;
}

const std::vector<RaceTemplate>* FindList(const RaceTemplateStore& store, int race) {
  return IsRaceSlot(race) ? &store.lists[race] : nullptr;
}

template <typename Matches>
std::optional<unsigned> FindTemplate(const RaceTemplateStore& store, int race, Matches matches) {
  const std::vector<RaceTemplate>* list = FindList(store, race);
  if (!list) return std::nullopt;
  const auto found = std::ranges::find_if(*list, matches);
  if (found == list->end()) return std::nullopt;
  return unsigned(found - list->begin());
}

// Two names that would share a file count as the same.
bool IsNameTaken(const std::vector<RaceTemplate>& list, const std::string& name) {
  const std::string stem = ToLowerCopy(MakeTemplateStem(name));
  return std::ranges::any_of(list, [&](const RaceTemplate& other) {
    return other.name == name || ToLowerCopy(MakeTemplateStem(other.name)) == stem ||
           ToLowerCopy(StemOf(other.fileName)) == stem;
  });
}

}  // namespace

RaceTemplateStore& GetRaceTemplates() {
  static RaceTemplateStore store;
  return store;
}

void LoadAllRaceTemplates(RaceTemplateStore& store) {
  if (store.loaded) return;
  for (int race = 0; race < raceSlots; ++race) {
    std::vector<RaceTemplate>& list = store.lists[race];
    list.clear();
    for (const TemplateFileEntry& entry : ListTemplateFiles(race)) {
      // The first sound file of a name hides the later ones.
      if (std::ranges::any_of(list, [&](const RaceTemplate& other) { return entry.HasNameOf(other); })) continue;
      RaceTemplate next;
      try {
        ReadRaceTemplate(entry.path, entry.archived, next);
      } catch (const std::exception& error) {
        WriteLog(logs::errors, FormatString("The race template %1% is left out. %2%", entry.path, error.what()), true);
        continue;
      }
      next.readOnly = entry.readOnly;
      list.push_back(std::move(next));
    }
    SortTemplates(list);
  }
  store.loaded = true;
}

std::optional<unsigned> FindRaceTemplateIndex(const RaceTemplateStore& store, const std::string& path, int race) {
  const std::string key = ToUpperCopy(StemOf(path));
  return FindTemplate(store, race,
                      [&](const RaceTemplate& entry) { return ToUpperCopy(StemOf(entry.fileName)) == key; });
}

const RaceTemplate* FindStandardTemplate(const RaceTemplateStore& store, int race) {
  const std::optional<unsigned> index = FindRaceTemplateIndex(store, "default", race);
  return index ? &store.lists[race][*index] : nullptr;
}

std::optional<unsigned> FindRaceTemplateByName(const RaceTemplateStore& store, int race, const std::string& name) {
  return FindTemplate(store, race, [&](const RaceTemplate& entry) { return entry.name == name; });
}

RaceTemplate CloneRaceTemplate(const RaceTemplate& source) {
  RaceTemplate clone = source;
  if (source.race) clone.race = std::make_shared<RACE>(*source.race);
  return clone;
}

std::optional<unsigned> AddRaceTemplate(RaceTemplateStore& store, int race, const RaceTemplate& source,
                                        const std::optional<std::string>& newName) {
  if (!FindList(store, race)) return std::nullopt;
  std::vector<RaceTemplate>& list = store.lists[race];
  RaceTemplate clone = CloneRaceTemplate(source);
  clone.readOnly = false;
  const std::string baseName = newName && !newName->empty() ? *newName : source.name;
  clone.name = baseName;
  for (int counter = 1; IsNameTaken(list, clone.name); ++counter) {
    clone.name = FormatString("%1% (%2%)", baseName, PadLeft(ToString(counter), "0"));
  }
  const std::string name = clone.name;
  list.push_back(std::move(clone));
  SortTemplates(list);
  return FindRaceTemplateByName(store, race, name);
}

void DeleteRaceTemplate(RaceTemplateStore& store, int race, unsigned index) {
  const std::vector<RaceTemplate>* list = FindList(store, race);
  if (!list || index >= list->size()) return;
  const RaceTemplate& entry = (*list)[index];
  if (entry.immutable || entry.readOnly) {
    WriteLog(logs::critical,
             FormatString("Attempting to delete an immutable template: race %1%, template %2%", ToString(race),
                          entry.fileName),
             true);
    return;
  }
  for (const bool texts : {false, true}) {
    const std::string path = GetRaceTemplatePath(race, entry, texts);
    for (const bool archived : {true, false}) DeleteFileForced(MakeXmlFileName(path, archived));
  }
  store.lists[race].erase(store.lists[race].begin() + index);
}

void ApplyRaceTemplate(int race, const RaceTemplate& source) {
  if (!IsRaceSlot(race) || !source.race) return;
  raceDefinitions[race] = *source.race;
  for (const ResearchField field : allResearchFields) {
    const std::vector<i32>& levels = source.startingTechs[field];
    const RecordTable<StartingTechRow>& rows = StartingTechTables[field];
    for (std::size_t i = 0; i < std::min(levels.size(), rows.size()); ++i) {
      rows[i][race] = levels[i] == techNotCustomizable ? techNeedsBreakthrough : levels[i];
    }
  }
}
