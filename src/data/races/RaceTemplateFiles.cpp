// The two documents of a race template: numbers in one, texts in the other, whose name ends in "_lang".
#include <algorithm>

#include "app/CAsh.h"
#include "data/Technologies.h"
#include "data/files/LocaleManager.h"
#include "data/files/ModManager.h"
#include "data/files/XmlDocument.h"
#include "data/races/Aptitudes.h"
#include "data/races/RaceLimits.h"
#include "data/races/RaceNumber.h"
#include "data/races/RaceTemplates.h"
#include "foundation/Files.h"
#include "foundation/GameSettings.h"
#include "foundation/Log.h"
#include "foundation/Text.h"

namespace {

using Comments = std::vector<const char*>;

// One number of a race and the comments that explain it to whoever edits the file.
struct Leaf {
  const char* name;
  RaceNumber number;
  Comments comments = {};
};

const std::vector<Leaf> generalLeaves = {
    {"GovernmentType", &RACE::governmentType, {"Totalitarian:0, Representative:1, Unification:2"}},
    {"PopulationGrowthRate", &RACE::populationGrowthRate, {"Low:0, Mid:1, High:2"}},
    {"AdditionalColonies", &RACE::additionalColonies}};
const std::vector<Leaf> techLevelLeaves = {{"StartingTechLevel", &RACE::startingTechLevel}};

const std::vector<Leaf> homeSystemLeaves = {
    {"StarClass", &RACE::starClass, {"O: 1 - B: 2 - A: 3 - F: 4 - G: 5 - K: 6 - M: 7 - BlackHole: 8 - NeutronStar: 9"}},
    {"NumberOfPlanetsInSystem", &RACE::numberOfPlanetsInSystem, {"Requires at least 2"}}};

const std::vector<Leaf> homeWorldLeaves = {
    {"PlanetSize", &RACE::planetSize, {"Small: 1 - Medium: 2 - Large: 3 - Huge: 4"}},
    {"PlanetType",
     &RACE::planetType,
     {"Terran: 1 - Oceanic: 2 - Metallic: 3 - Barren: 4 - Toxic: 5 - Arctic: 6 - Volcanic: 7 - Desert: 8"}},
    {"PositionFromTheSun", &RACE::positionFromTheSun},
    {"ResourceLevel", &RACE::resourceLevel, {"None: 0 - Poor: 1 - Abundant: 2 - Rich: 3"}},
    {"StartingPollution", &RACE::startingPollution},
    {"GroundTroops", &RACE::groundTroops},
    {"StartinPopulation", &RACE::startingPopulation},  // the files have always spelt it so
    {"MissileBase", &RACE::missileBase},
    {"BeamDefense", &RACE::beamDefense},
    {"Barracks", &RACE::barracks},
    {"Stargate", &RACE::stargate},
    {"Station", &RACE::station},
    {"Shipyard", &RACE::shipyard},
    {"Workforce", &RACE::workforce, {"Work force in %"}},
    {"Farmers", &RACE::farmers, {"Farmers, Workers, and Scientists must total exactly 100"}},
    {"Workers", &RACE::workers},
    {"Scientists", &RACE::scientists}};

const std::vector<Leaf> aptitudeLeaves = [] {
  std::vector<Leaf> leaves;
  for (const Aptitude& aptitude : aptitudes) leaves.push_back({aptitude.name, aptitude.value});
  leaves.front().comments = {"Race Customization only supports the following values",
                             "Poor: 25 - Average: 50 - Good: 75"};
  return leaves;
}();

const std::vector<Leaf> aiLeaves = {
    {"Philosophy", &RACE::philosophy}, {"Temperament", &RACE::temperament}, {"Behaviour", &RACE::behaviour}};

const char* const buildingNames[] = {"Entertainment", "Trade", "Farming", "Research", "Industry", "Government"};
constexpr auto fieldNames = ListAllCodes<ByResearchField<const char*>>("Propulsion", "Armor", "Electronics", "BioTechs",
                                                                       "Construction", "Weapons");

const Comments rootComments = {
    "=================================================", "Changes to this file will not affect the race in game",
    "unless placed into the appropriate MOD folder, and the mod is enabled",
    "================================================="};
const Comments abilityComments = {
    "Creative: 0 - Devious: 1 - Resourceful: 2 - Parasitic: 3 - Omniscient: 4 - Telepathic: 5",
    "Transient: 6 - Immaterial: 7 - QuasiImmortal: 8 - Warrior: 9 - Fanatical: 10 - Eco-Adaptive: 11", "Repulsive: 12"};
const Comments relationComments = {
    "RaceIds:",
    "\tRuzoruv: 0 - Devudo: 1 - Duduvo: 2 - Harkan: 3 - Human: 4",
    "\tKamzak: 5 - Rezidiv: 6 - Vudaziz: 7 - Lezgoon: 8 - Dovevi: 9 - Rivozad: 10",
    "\t\t==\t\t",
    "Relation Ids:",
    "\tUnknown: 0 - NoContact: 1 - Ally: 2 - Friendly: 3 - Neutral: 4 - Hostile: 5 - War: 6"};
const Comments techComments = {" ===============  IMPORTANT! =============== ",
                               "\tDO NOT MOVE OR REMOVE ANY TECHS. They are expected in EXACT order. ",
                               "\tNote: tech names are ignored and only exist for readability. ",
                               " ===============  IMPORTANT! =============== "};

constexpr std::size_t simplestWeapon = 9;  // every race has the weapon behind the nine cannons

// --- Reading

// The template is used all the same.
void WarnOfFigures(const std::string& path, const std::string& fault) {
  WriteLog(logs::errors, FormatString("In the race template %1%, %2%.", path, fault), true);
}

bool IsWholeNumber(const std::string& text) {
  const std::string number = TrimmedString(text);
  const std::size_t first = number.find_first_not_of("+-");
  return first <= 1 && number.find_first_not_of("0123456789", first) == std::string::npos;
}

template <typename Number>
Number ReadFigure(const XmlElement& element) {
  const std::string text = element.GetText();
  if (!IsWholeNumber(text))
    WarnOfFigures(element.GetFile(), FormatString("its %1% is no whole number: %2%", element.GetName(), text));
  return LexicalCast<Number>(text);
}

void ReadLeaves(const XmlElement& parent, const std::vector<Leaf>& leaves, RACE& race) {
  for (const Leaf& leaf : leaves) {
    if (const XmlElement element = parent.GetChild(leaf.name)) leaf.number.Set(race, ReadFigure<u32>(element));
  }
}

void ReadAbilities(const XmlElement& root, RACE& race) {
  std::size_t slot = 0;
  root.GetChild("SpecialAbilities").ForEachChild("Ability", [&](XmlElement& ability) {
    if (slot < std::size(race.specialAbilities)) {
      race.specialAbilities[slot++] = Ability(ReadFigure<i32>(ability));
    }
  });
}

void ReadRelations(const XmlElement& root, RACE& race) {
  root.GetChild("StartingRelations").ForEachChild("Relation", [&](XmlElement& relation) {
    const int other = GetIntAttribute(relation, "raceId").value_or(-1);
    if (IsRaceSlot(other)) race.startingRelations[other] = Relation(ReadFigure<u32>(relation));
  });
}

void ReadHome(const XmlElement& home, RACE& race) {
  ReadLeaves(home.GetChild("HomeSystem"), homeSystemLeaves, race);
  const XmlElement world = home.GetChild("HomeWorld");
  ReadLeaves(world, homeWorldLeaves, race);
  const XmlElement buildings = world.GetChild("StartingBuildingLevels");
  for (std::size_t i = 0; i < std::size(buildingNames); ++i) {
    if (const XmlElement level = buildings.GetChild(buildingNames[i])) {
      race.startingBuildingLevels[i] = ReadFigure<u32>(level);
    }
  }
}

void ReadStartingTechs(const XmlElement& root, RaceTemplate& target) {
  const bool advancedAllowed = IsAdvancedRacesAllowed();
  const XmlElement techs = root.GetChild("StartingTechs");
  for (const ResearchField field : allResearchFields) {
    std::vector<i32>& levels = target.startingTechs[field];
    levels.clear();
    std::size_t count = 0;
    techs.GetChild(fieldNames[field]).ForEachChild("Tech", [&](XmlElement& tech) {
      if (++count > technologyCounts[field]) return;
      const bool customizable = advancedAllowed || GetBoolAttribute(tech, "customizable").value_or(true);
      const i32 level = customizable ? ReadFigure<i32>(tech) : techNotCustomizable;
      levels.push_back(level == techNotCustomizable ? level : std::clamp(level, techNotAvailable, highestSavedLevel));
    });
    if (count != technologyCounts[field])
      WarnOfFigures(root.GetFile(), FormatString("its %1% has %2% technologies instead of %3%", fieldNames[field],
                                                 ToString(count), ToString(technologyCounts[field])));
  }
  std::vector<i32>& weapons = target.startingTechs[ResearchField::Weapons];
  if (weapons.size() <= simplestWeapon) {
    weapons.resize(simplestWeapon + 1, techNeedsBreakthrough);
    weapons[simplestWeapon] = 1;
  }
}

struct TextFile {
  std::string path;
  bool archived;
};

// The text document comes from a mod, from beside the template, or from the language's folder.
std::vector<TextFile> ListTextFiles(const std::string& path, bool archived) {
  const auto textFile = [](std::string name) { return RemoveFileExtension(name) + "_lang.xml"; };
  const std::string relative = textFile(GetUnmoddedPath(path));
  const std::string beside = IsModFile(path) ? relative : textFile(path);

  std::vector<TextFile> files;
  const ModManager& mods = ModManager::Instance();
  mods.ForEachEnabledModInOrder([&](const ModInfo& mod) {
    std::string modFile;
    if (mods.FindFileInMod(mod, MakeXmlFileName(relative, false), true, modFile)) files.push_back({modFile, false});
  });
  if (const std::string own = MakeXmlFileName(beside, archived); FileExists(own)) files.push_back({own, archived});
  files.push_back({MakeXmlFileName(LocaleManager::Instance().GetLocalizedPath(relative), archived), archived});
  return files;
}

// The first that can be read. A broken one doesn't take the template with it.
XmlDocument LoadTextDocument(const std::string& path, bool archived) {
  std::vector<TextFile> files = ListTextFiles(path, archived);
  const TextFile last = files.back();
  files.pop_back();
  XmlDocument document;
  for (const TextFile& file : files) {
    try {
      document.Load(file.path, file.archived);
      return document;
    } catch (const std::exception& error) {
      WriteLog(logs::errors, FormatString("The texts %1% are left out. %2%", file.path, error.what()), true);
    }
  }
  document.Load(last.path, last.archived);
  return document;
}

void ReadTexts(const XmlElement& root, RaceTemplate& target) {
  target.name = GetStringAttribute(root, "name").value_or("");
  const auto read = [&](const char* name, std::string& text) {
    const XmlElement element = root.GetChild(name);
    if (!element) return;
    text = element.GetText();
    std::erase_if(text, [](char character) { return character == '\n' || character == '\r'; });
  };
  RACE& race = *target.race;
  read("Name", race.name);
  read("NamePlural", race.namePlural);
  read("GovernmentName", race.governmentName);
  read("HomeSystem", race.homeSystemName);
  read("HomeWorld", race.homeWorldName);
  read("Description", race.description);
}

// --- Writing

void AddComments(XmlElement parent, const Comments& comments) {
  for (const char* comment : comments) parent.Append(MakeXmlComment(comment));
}

XmlElement AddElement(XmlElement parent, const std::string& name, const std::string& text = "") {
  XmlElement element = XmlElement::CreateElement(name);
  parent.Append(element);
  if (!text.empty()) element.Append(MakeXmlText(text));
  return element;
}

void AddLeaves(XmlElement parent, const std::vector<Leaf>& leaves, const RACE& race) {
  for (const Leaf& leaf : leaves) {
    AddComments(parent, leaf.comments);
    AddElement(parent, leaf.name, ToString(leaf.number.Get(race)));
  }
}

void AddAbilitiesAndRelations(XmlElement root, const RACE& race) {
  AddComments(root, abilityComments);
  XmlElement abilities = AddElement(root, "SpecialAbilities");
  for (const Ability ability : race.specialAbilities) {
    if (ability != Ability::None) AddElement(abilities, "Ability", ToString(i32(ability)));
  }
  AddComments(root, relationComments);
  XmlElement relations = AddElement(root, "StartingRelations");
  for (int other = 0; other < raceSlots; ++other) {
    AddElement(relations, "Relation", ToString(u32(race.startingRelations[other])))
        .SetAttribute("raceId", ToString(other));
  }
}

void AddHome(XmlElement root, const RACE& race) {
  XmlElement home = AddElement(root, "Home");
  AddLeaves(AddElement(home, "HomeSystem"), homeSystemLeaves, race);
  XmlElement world = AddElement(home, "HomeWorld");
  AddLeaves(world, homeWorldLeaves, race);
  XmlElement buildings = AddElement(world, "StartingBuildingLevels");
  for (std::size_t i = 0; i < std::size(buildingNames); ++i) {
    AddElement(buildings, buildingNames[i], ToString(race.startingBuildingLevels[i]));
  }
}

void AddStartingTechs(XmlElement root, const RaceTemplate& source) {
  AddComments(root, techComments);
  XmlElement techs = AddElement(root, "StartingTechs");
  for (const ResearchField field : allResearchFields) {
    XmlElement list = AddElement(techs, fieldNames[field]);
    const std::vector<i32>& levels = source.startingTechs[field];
    for (std::size_t i = 0; i < levels.size(); ++i) {
      AddElement(list, "Tech", ToString(levels[i])).SetAttribute("name", technologyTables[field][i + 1].name);
    }
  }
}

XmlDocument MakeTemplateDocument(const RaceTemplate& source) {
  const RACE& race = *source.race;
  XmlDocument document("1.0");
  XmlElement root = XmlElement::CreateElement("Template");
  document.SetRootElement(root);
  root.SetAttribute("immutable", BoolToString(source.immutable));
  root.SetAttribute("advancedRace", BoolToString(race.advancedRace));
  AddComments(root, rootComments);

  XmlElement general = AddElement(root, "General");
  AddLeaves(general, generalLeaves, race);
  AddElement(general, "Treasury", ToString(race.treasury));
  AddLeaves(general, techLevelLeaves, race);
  AddAbilitiesAndRelations(root, race);
  AddHome(root, race);
  AddLeaves(AddElement(root, "Aptitudes"), aptitudeLeaves, race);
  AddLeaves(AddElement(root, "Ai"), aiLeaves, race);
  AddStartingTechs(root, source);
  return document;
}

XmlDocument MakeTextDocument(const RaceTemplate& source) {
  const RACE& race = *source.race;
  XmlDocument document("1.0");
  XmlElement root = XmlElement::CreateElement("Template");
  document.SetRootElement(root);
  root.SetAttribute("name", source.name);
  AddElement(root, "Name", race.name);
  AddElement(root, "NamePlural", race.namePlural);
  AddElement(root, "GovernmentName", race.governmentName);
  AddElement(root, "HomeSystem", race.homeSystemName);
  AddElement(root, "HomeWorld", race.homeWorldName);
  AddElement(root, "Description", race.description);
  return document;
}

}  // namespace

std::string quorvex_helpers::GetRaceFolder(int race) {
  return "races\\Race" + PadLeft(ToString(race), "0");
}

std::string GetRaceTemplatesFolder(int race, const std::string& baseFolder) {
  return CombinePath(CombinePath(baseFolder, quorvex_helpers::GetRaceFolder(race)), "templates");
}

std::string MakeTemplateStem(const std::string& name) {
  std::string stem = CutUtf8(name, 200);
  for (char& character : stem) {
    if (u8(character) < 32 || character == 127 ||
        std::string_view("/\\:*?\"<>|.").find(character) != std::string_view::npos) {
      character = '_';
    }
  }
  if (ToLowerCopy(stem).ends_with("_lang") || stem.empty()) stem += '_';
  return stem;
}

std::string GetRaceTemplatePath(int race, const RaceTemplate& source, bool texts) {
  std::string stem = source.fileName;
  RemoveFileExtension(stem);
  if (stem.empty() || source.readOnly) stem = MakeTemplateStem(source.name);
  const std::string folder = GetRaceTemplatesFolder(race, GetUserDataFolder());
  std::string path = CombinePath(folder, stem + (texts ? "_lang.har" : ".har"));
  return ConvertToForwardSlashes(path);
}

bool IsAdvancedRacesAllowed() {
  return pAsh && pAsh->preferences && pAsh->preferences->GetBool("Mod_AllowAdvancedRaces");
}

void ReadRaceTemplate(const std::string& path, bool archived, RaceTemplate& target) {
  target.race = std::make_shared<RACE>();
  RACE& race = *target.race;
  XmlDocument document;
  document.Load(path, archived);
  const XmlElement root = document.GetRootElement();

  target.archived = archived;
  target.immutable = GetBoolAttribute(root, "immutable").value_or(false);
  race.advancedRace = GetBoolAttribute(root, "advancedRace").value_or(false);
  const XmlElement general = root.GetChild("General");
  ReadLeaves(general, generalLeaves, race);
  if (const XmlElement treasury = general.GetChild("Treasury")) race.treasury = ReadFigure<i32>(treasury);
  ReadLeaves(general, techLevelLeaves, race);
  ReadAbilities(root, race);
  ReadRelations(root, race);
  ReadHome(root.GetChild("Home"), race);
  ReadLeaves(root.GetChild("Aptitudes"), aptitudeLeaves, race);
  ReadLeaves(root.GetChild("Ai"), aiLeaves, race);
  if (MendRaceDetails(race)) WarnOfFigures(path, "some of its figures name nothing or are too large");
  if (race.farmers + race.workers + race.scientists != 100)
    WarnOfFigures(path, "its farmers, workers and scientists don't make 100 percent");
  ReadStartingTechs(root, target);
  target.fileName = quorvex_helpers::GetFileName(path);

  const XmlDocument texts = LoadTextDocument(path, archived);
  ReadTexts(texts.GetRootElement(), target);
}

bool WriteRaceTemplate(int race, RaceTemplate& source) {
  if (!source.race) return false;
  bool figuresSaved, textsSaved;
  const std::string path = GetRaceTemplatePath(race, source, false);
  const std::string fileName = MakeTemplateDocument(source).Save(path, source.archived, &figuresSaved);
  MakeTextDocument(source).Save(GetRaceTemplatePath(race, source, true), source.archived, &textsSaved);
  source.fileName = quorvex_helpers::GetFileName(fileName);
  source.readOnly = false;
  return figuresSaved && textsSaved;
}
