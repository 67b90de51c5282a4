// Race templates: complete starting definitions of the playable races. The game has its own, mods bring more, and the
// player makes some, which lie in his own folder; a new game copies each race's "default" into raceDefinitions and
// StartingTechTables.
#pragma once

#include <array>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "data/Records.h"

constexpr i32 techNotCustomizable = -15;  // in place of a starting level

struct RaceTemplate {
  bool archived = false;   // its two documents are archives, else loose files
  bool immutable = false;  // can't be deleted or saved over
  bool readOnly = false;   // lies in the game's or a mod's folder; can't be deleted either
  std::shared_ptr<RACE> race;
  std::string name;
  std::string fileName;                             // with extension, without folder
  ByResearchField<std::vector<i32>> startingTechs;  // levels; element n - 1 is that of technology n
};

struct RaceTemplateStore {
  bool loaded = false;
  std::array<std::vector<RaceTemplate>, raceSlots> lists;  // immutable ones first, then by name
};

// --- The store (RaceTemplateStore.cpp)

RaceTemplateStore& GetRaceTemplates();
void LoadAllRaceTemplates(RaceTemplateStore& store);  // once; later calls do nothing

std::optional<unsigned> FindRaceTemplateIndex(const RaceTemplateStore& store, const std::string& path, int race);
// The race's own, with which it begins when nobody has chosen another; null when it has none. A mod's may stand
// anywhere in the list.
const RaceTemplate* FindStandardTemplate(const RaceTemplateStore& store, int race);
std::optional<unsigned> FindRaceTemplateByName(const RaceTemplateStore& store, int race, const std::string& name);

RaceTemplate CloneRaceTemplate(const RaceTemplate& source);

// Adds a copy under a name that is free in that race's list, and gives its place. Writes no file.
std::optional<unsigned> AddRaceTemplate(RaceTemplateStore& store, int race, const RaceTemplate& source,
                                        const std::optional<std::string>& newName = std::nullopt);

// Deletes the template's files too. Refuses what is immutable or not the player's own.
void DeleteRaceTemplate(RaceTemplateStore& store, int race, unsigned index);

void ApplyRaceTemplate(int race, const RaceTemplate& source);

// --- The files (RaceTemplateFiles.cpp)

// Throws when one of the two documents can't be read.
void ReadRaceTemplate(const std::string& path, bool archived, RaceTemplate& target);
bool WriteRaceTemplate(int race, RaceTemplate& source);  // false: not all of it could be written

// The file name, without folder and extension, under which a template of that name is kept.
std::string MakeTemplateStem(const std::string& name);

std::string GetRaceTemplatesFolder(int race, const std::string& baseFolder);
// Of its documents in the player's folder. Two templates may have the same name, so each keeps to the file that it was
// read from, unless that isn't the player's.
std::string GetRaceTemplatePath(int race, const RaceTemplate& source, bool texts);
bool IsAdvancedRacesAllowed();

namespace quorvex_helpers {

std::string GetRaceFolder(int race);  // "races\Race04"

}  // namespace quorvex_helpers
