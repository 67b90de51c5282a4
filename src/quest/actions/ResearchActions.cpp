// What scripts teach a race, and where they steer its research.
#include <algorithm>
#include <climits>

#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "galaxy/PlanetQueries.h"
#include "quest/actions/Handlers.h"
#include "quest/actions/SharedRoutines.h"
#include "race/CRace.h"
#include "race/news/TurnMessages.h"
#include "race/research/TechFigures.h"

namespace {

// The gates are credited to the Harkans' cities, where there are any.
void AnnounceStargates(const CRace& race) {
  const char* text = listArtifactDescripts[Find::Stargates];
  const CRace* builders = pAsh->races[harkanRace];
  if (const u32 cities = builders ? builders->GetCapitalPlanet() : 0) {
    AddTurnMessage(MessageCategory::Discovery, MakePlanetLink(Screen::Planet, cities),
                   TurnMessageId::AncientCitiesYield, quorvex_helpers::GetPlanetName(cities), text);
  } else {
    AddTurnMessage(MessageCategory::Discovery, MakePlanetLink(Screen::Planet, race.GetCapitalPlanet()),
                   TurnMessageId::PlainText, text);
  }
}

}  // namespace

namespace action_listener {

void HandleAddNewTechnology(const ActionCall& call) {
  CRace& race = call.NeedRace();
  const int tech = call.Get<int>("id").value_or(-1), field = call.Get<int>("type").value_or(-1);
  std::vector<Technology> choice;
  if (field >= 0 && tech > 0) {
    choice = {CheckTechnology(field, tech)};
  } else {
    race.ListTechnologies(choice);
    // One that is open already would only bring some research points.
    const auto isOpen = [&](const Technology& technology) { return race.GetTechLevel(technology) >= techOpen; };
    if (!std::ranges::all_of(choice, isOpen)) std::erase_if(choice, isOpen);
  }
  if (choice.empty()) return;
  const Technology technology = PickAtRandom(choice);
  if (IsResearchField(technology.field)) race.MakeTechAvailable(technology.tech, technology.field);
}

void HandleSetTechLevel(const ActionCall& call) {
  const int tech = call.Need<int>("id");
  const Technology technology = CheckTechnology(call.Need<int>("type"), tech);
  CRace& race = call.NeedRace();
  const int level = call.Need<int>("level");
  if (level < techNeedsBreakthrough) StopAction(FormatString("Invalid level '%1%'", ToString(level)));
  race.SetTechLevelForQuest(technology.field, technology.tech, level, call.Get<bool>("force").value_or(false));
}

void HandleSetTechFieldFocus(const ActionCall& call) {
  CRace& race = call.NeedRace();
  race.SetTechFieldFocus(CheckResearchField(call.Need<int>("techField")), true);
}

void HandleSetTechFocus(const ActionCall& call) {
  CRace& race = call.NeedRace();
  const Technology technology = call.NeedTechnology();
  race.SetTechFocus(technology.tech, technology.field);
}

void HandleBoostTechField(const ActionCall& call) {
  CRace& race = call.NeedRace();
  const int level = std::clamp(call.Need<int>("level"), 1, 10);
  i32& points = race.researchBonus[ResearchEntry(CheckResearchField(call.Need<int>("techField")))];
  points = i32(std::min<i64>(i64{points} + quorvex_helpers::RandomTechScaledAmount(race.raceId, level), INT_MAX));
}

void HandleUnlockAdvancedStructure(const ActionCall& call) {
  static const std::map<std::string, u32 CRace::*> structures = {{"trade", &CRace::knowsGalacticCenters},
                                                                 {"agriculture", &CRace::knowsAgronomicCenters},
                                                                 {"beamDefense", &CRace::knowsPlanetaryBeamDefense},
                                                                 {"stargate", &CRace::knowsStargates}};
  CRace& race = call.NeedRace();
  const std::string type = call.Need("type");
  const auto structure = structures.find(type);
  if (structure == structures.end()) StopAction(FormatString("Invalid type '%1%'", type));
  const bool isNew = !std::exchange(race.*structure->second, 1);
  if (isNew && structure->second == &CRace::knowsStargates) AnnounceStargates(race);
}

}  // namespace action_listener
