#include "data/races/AttributePointManager.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "data/Technologies.h"
#include "data/files/ModManager.h"
#include "data/races/Aptitudes.h"
#include "data/races/RaceTemplates.h"
#include "foundation/Numbers.h"
#include "foundation/Text.h"

i32 totalPoints = 125;

constexpr const char* ownFile = "gamedata/trait_costs.xml";

AttributePointManager::AttributePointManager()
    : AutoReloadingXmlData(GetModdedPath(ownFile, false), false), ownPrices_(ownFile, false) {}

AttributePointManager& AttributePointManager::Instance() {
  static AttributePointManager manager;
  return manager;
}

XmlDocument AttributePointManager::GetPrices() {
  const XmlDocument prices = Document();
  if (prices.GetRootElement().GetName() == "TraitCosts") {
    warned_ = false;
    return prices;
  }
  const std::string path = GetModdedPath(ownFile, false);
  if (IsModFile(path) && !std::exchange(warned_, true))
    WarnOfMod(FormatString("%1% can't be read. The game uses its own prices of traits.", path));
  return ownPrices_.Document();
}

int AttributePointManager::GetTraitCost(const std::string& trait, int optionId) {
  const XmlDocument document = GetPrices();
  const XmlElement element = document.GetRootElement().FindChild(
      "Trait", [&](XmlElement& other) { return GetStringAttribute(other, "name") == trait; }, false);
  const XmlElement option = element.FindChild(
      "Option", [&](XmlElement& other) { return GetIntAttribute(other, "id") == optionId; }, false);
  return StringToInt(option.GetText());
}

int AttributePointManager::GetAptitudeCost(const std::string& trait, u32 value) {
  return GetTraitCost(trait, value <= 25 ? 0 : value >= 75 ? 2 : 1);
}

int AttributePointManager::GetRaceCost(const RaceTemplate& source) {
  if (!source.race) return 0;
  const RACE& race = *source.race;
  int cost = 0;
  for (const Aptitude& aptitude : aptitudes) cost += GetAptitudeCost(aptitude.name, race.*aptitude.value);
  for (const Ability ability : race.specialAbilities) {
    if (ability != Ability::None) cost += GetTraitCost("SpecialAbilities", int(ability));
  }
  cost += GetTraitCost("GovernmentType", int(race.governmentType));
  cost += GetTraitCost("PopulationGrowthRate", int(race.populationGrowthRate));
  cost += GetTraitCost("PlanetSize", int(race.planetSize) - 1);
  for (const ResearchField field : allResearchFields) {
    const std::vector<i32>& levels = source.startingTechs[field];
    for (std::size_t i = 0; i < levels.size(); ++i) cost += TechLevelCost(technologyTables[field][i + 1], levels[i]);
  }
  return cost;
}

int AttributePointManager::GetPointsRemaining(const RaceTemplate& race) {
  if (!race.race || race.race->advancedRace) return 9999;
  return totalPoints - GetRaceCost(race);
}

int TechLevelCost(const TECHFIELD& technology, int level) {
  if (level < 1) return 0;
  const float price = std::pow(float(level), 0.8f) * float(technology.costBase);
  return std::max(5, RoundNearestInt(price));
}
