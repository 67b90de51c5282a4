// The questions that "Request" and "Test" can ask the game. Each is a function from the action to the answer's text.
#include <algorithm>
#include <climits>
#include <cmath>

#include "app/CAsh.h"
#include "data/races/RaceTemplates.h"
#include "fleet/combat/CombatQueries.h"
#include "foundation/Numbers.h"
#include "galaxy/GameState.h"
#include "galaxy/InstancedCombat.h"
#include "galaxy/ObjectsNearCell.h"
#include "galaxy/Places.h"
#include "galaxy/PlanetQueries.h"
#include "galaxy/Races.h"
#include "quest/FindFilters.h"
#include "quest/QuestItems.h"
#include "quest/QuestManager.h"
#include "quest/actions/ActionListener.h"
#include "quest/actions/Handlers.h"
#include "quest/actions/SharedRoutines.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "race/colonies/Pollution.h"
#include "race/money/RaceMoney.h"
#include "race/research/TechFigures.h"

using namespace quorvex_helpers;

namespace {

using Call = const ActionCall&;
using RequestFunction = std::string (*)(Call);

// --- Places

u32 NeedSystemOfCell(Call call) {
  const SubSector cell = call.NeedCell();
  return GetSystemInSubSector(cell.sector, cell.subSector);
}

std::string IsRaceTerritoryOwner(Call call) {
  const CRace& race = call.NeedRace();
  const SubSector cell = call.NeedCell();
  return BoolToString(race.GetPresenceAt(race.raceId, int(cell.sector), int(cell.subSector)) != 0);
}

std::string HasQuestItem(Call call) {
  const std::string type = call.Need("questItemType"), name = call.Need("itemName");
  std::string key;
  if (type == planetaryItems) key = ToString(call.Need<int>("planetId"));
  if (type == stellarItems) key = ToString(NeedSystemOfCell(call));
  return BoolToString(HasQuestItemNamed(key, type, name));
}

std::string IsSector(Call call) {
  const std::string sector = call.Need("sector"), subSector = call.Need("subSector");
  return BoolToString(GetQuestGlobal("$CURRENT_SECTOR$", false) == sector &&
                      GetQuestGlobal("$CURRENT_SUB_SECTOR$", false) == subSector);
}

std::string StarId(Call call) {
  const std::optional<int> planetId = call.Get<int>("planetId");
  return ToString(planetId ? FindPlanet(CheckPlanet(*planetId))->starId : NeedSystemOfCell(call));
}

std::string PlanetId(Call call) {
  const auto starId = call.Need<unsigned>("starId");
  const int position = call.Need<int>("planetPosition");
  if (starId == 0 || starId > pAsh->starCount) {
    StopAction(FormatString("Could not retrieve planet id, invalid starId '%1%' was provided.", ToString(starId)));
  }
  const std::span<const u32> planets = PlanetsOf(*FindStar(starId));
  return ToString(CheckPlanetPosition(position) <= std::ssize(planets) ? planets[std::size_t(position - 1)] : 0);
}

std::string PlanetName(Call call) {
  const auto planetId = call.Need<unsigned>("planetId");
  if (planetId == 0 || planetId > pAsh->planetCount) {
    StopAction(
        FormatString("Could not retrieve planet name, invalid planetId '%1%' was provided.", ToString(planetId)));
  }
  return GetPlanetName(planetId);
}

// --- Ships

std::string ShipHasSpecial(Call call) {
  const OBJ_DEF* ship = FindObject(call.Expect<unsigned>("id").value_or(0));
  const auto special = Special(call.Need<unsigned>("componentId"));
  const bool checkCondition = call.Get<bool>("checkCondition").value_or(false);
  bool found = false;
  for (int slot = 0; ship && special != Special::None && slot < specialSlots; ++slot) {
    found |=
        ship->specialKind[slot] == special && (!checkCondition || ship->specialStatus[slot] == ComponentState::Working);
  }
  return BoolToString(found);
}

std::string ShipCountInSector(Call call) {
  if (!call.Expect("sector") || !call.Expect("subSector")) {
    StopAction("ShipsInSector expects a sector and subSector argument");
  }
  const SubSector cell = call.NeedCell();
  const std::optional<std::string> race = call.Get("race");
  if (race && !ValidateRaceId(ParseRaceParameter(*race), true)) {
    StopAction(FormatString("ShipsInSector race parameter invalid. %1% is not a valid race", *race));
  }
  std::vector<u32> objects;
  QueryObjectsNearCell(int(cell.sector), int(cell.subSector), 0.5f, objects);
  if (race) std::erase_if(objects, IsShipOfAnotherRace(ParseRaceParameter(*race)));
  return ToString(objects.size());
}

// --- Money

const CRace& GetRaceOrPlayer(Call call) {
  const std::optional<std::string> text = call.Get("race");
  const bool named = text && ValidateRaceId(ParseRaceParameter(*text), true);
  return CheckRace(named ? ParseRaceParameter(*text) : GetPlayerId());
}

float GetShare(Call call, double whole) {
  const double amount =
      double(call.Get<float>("percent").value_or(100)) / 100 * whole + call.Get<float>("value").value_or(0);
  const double largest = std::numeric_limits<float>::max();
  const auto share = float(std::clamp(amount, -largest, largest));
  return call.Get<bool>("absolute").value_or(false) ? std::abs(share) : share;
}

std::string Treasury(Call call) {
  const CRace& race = GetRaceOrPlayer(call);
  return FormatNumber(moneyUnit, GetShare(call, double(race.treasury) - race.GetTotalExpenses()));
}

std::string GrossIncome(Call call) {
  const float amount = GetShare(call, GetRaceIncome(GetRaceOrPlayer(call).raceId));
  Store(call.Get("storeRaw").value_or(""), FloatToStringTrimmed(amount));
  return FormatNumber(moneyUnit, amount);
}

std::string HighestGrossIncomeRace(Call) {
  int richest = -1;
  i32 highest = INT_MIN;
  for (const u32 race : GetRaceList()) {
    if (const i32 income = GetRaceIncome(int(race)); income > highest) {
      highest = income;
      richest = int(race);
    }
  }
  return RaceIdToScriptValue(richest);
}

std::string Absolute(Call call) {
  const std::string value = call.Need("value");
  if (!IsNumeric(value)) StopAction(FormatString("Invalid value %1% requested for absolute", value));
  return DoubleToStringTrimmed(std::abs(ReadDouble(value)));
}

// --- Races

// Null, without a complaint, for a race that isn't in the game.
const CRace* FindRaceAskedFor(Call call) {
  const int race = ParseRaceParameter(call.Expect("race").value_or(""));
  return ValidateRaceId(race, false) ? pAsh->races[race] : nullptr;
}

std::string NumberOfAllies(Call call) {
  const CRace* race = FindRaceAskedFor(call);
  if (!race) return BoolToString(false);
  return ToString(std::ranges::count_if(GetRaceList(), [race](u32 other) {
    return int(other) != race->raceId && race->GetRelation(int(other)) == Relation::Alliance;
  }));
}

std::string ActiveRaces(Call) {
  std::vector<int> active;
  for (const CRace* race : pAsh->races) {
    if (race && !race->DefeatCheck()) active.push_back(race->raceId);
  }
  return JoinRaceIds(active, "");
}

std::string HasPact(Call call) {
  const CRace &race = call.NeedRace("race1"), &other = call.NeedRace("race2");
  const auto pact = ToCode(call.Need<unsigned>("id"), allAgreements.front(), allAgreements.back());
  if (!pact) throw ActionStopped();
  return BoolToString(race.HasAgreement(other.raceId, *pact));
}

std::string RelationOf(Call call) {
  const CRace& race = call.NeedRace("race1");
  return ToString(ToNumber(race.GetRelation(call.NeedRace("race2").raceId)));
}

std::string RaceName(Call call) {
  const int race = call.NeedRace().raceId;
  return call.Get<bool>("plural").value_or(false) ? GetRacePluralName(race) : GetRaceName(race);
}

std::string RaceHasSpecialAbility(Call call) {
  const auto ability = Ability(call.Need<unsigned>("ability"));
  return BoolToString(call.NeedRace().Has(ability));
}

// --- Colonies

template <class Test>
std::string CountColonies(const CRace& race, Test test) {
  return ToString(std::ranges::count_if(ColoniesOf(race), test));
}

std::string ColoniesWithBuilding(Call call) {
  const CRace& race = call.NeedRace();
  const auto building = Building(call.Need<int>("building"));
  const unsigned lowest = call.Get<unsigned>("minLevel").value_or(1);
  return CountColonies(race, [&](u32 id) { return unsigned(GetBuildingLevel(id, building)) >= lowest; });
}

std::string ColoniesWithLowPollution(Call call) {
  return CountColonies(call.NeedRace(), [](u32 id) {
    const PLANET_DEF* planet = FindPlanet(id);
    return planet && planet->pollution <= harmlessPollution;
  });
}

// --- Technology

std::string TechLevel(Call call) {
  const CRace& race = call.NeedRace();
  const int field = call.Need<int>("techField"), tech = call.Need<int>("techId");
  return ToString(ValidateTechnology(field, tech) ? race.GetTechLevel(ResearchField(field), tech) : 0);
}

std::string TechName(Call call) {
  const Technology technology = call.NeedTechnology();
  return ReadText(GetTechMiscName(technology.tech, technology.field)->name);
}

std::string RaceTechLevel(Call call) {
  RaceValues levels = MakeRaceValues(SplitScriptList(call.Get("race").value_or("")),
                                     [](int race) { return ValidateRaceId(race, true); });
  if (levels.empty()) {
    for (const u32 race : GetRaceList()) levels[int(race)] = 0;
  }
  if (levels.empty()) StopAction("No race is in the game");
  for (auto& [race, level] : levels) level = int(GetAverageTechLevel(race));
  const std::optional<std::string> mode = call.Get("mode");
  if (mode == "max") return ToString(FindHighest(levels)->second);
  if (mode == "min") return ToString(FindLowest(levels)->second);
  return ToString(SumValues(levels) / int(levels.size()));
}

// --- Quests

std::string IsQuestActive(Call call) {
  const std::string group = call.Need("questGroup"), quest = call.Need("questId");
  try {
    return BoolToString(pAsh->questManager->GetQuestStage(group, quest) != "end");
  } catch (const std::runtime_error& error) {
    StopAction(error.what());
  }
}

const std::map<std::string, RequestFunction>& GetRequestTable() {
  static const std::map<std::string, RequestFunction> table = {
      {"IsRaceTerritoryOwner", IsRaceTerritoryOwner},
      {"HasQuestItem", HasQuestItem},
      {"IsSector", IsSector},
      {"HomeworldId", [](Call call) { return ToString(call.NeedRace().GetCapitalPlanet()); }},
      {"StarId", StarId},
      {"PlanetId", PlanetId},
      {"PlanetName", PlanetName},
      {"ShipHasSpecial", ShipHasSpecial},
      {"Treasury", Treasury},
      {"GrossIncome", GrossIncome},
      {"IsRaceInGame", [](Call call) { return BoolToString(FindRaceAskedFor(call) != nullptr); }},
      {"NumberOfRacesInGame", [](Call) { return ToString(pAsh->raceCount); }},
      {"NumberOfAllies", NumberOfAllies},
      {"TechLevel", TechLevel},
      {"HasPact", HasPact},
      {"NumberOfColonies", [](Call call) { return ToString(call.NeedRace().colonyCount); }},
      {"ColoniesWithBuilding", ColoniesWithBuilding},
      {"ColoniesWithLowPollution", ColoniesWithLowPollution},
      {"Absolute", Absolute},
      {"ShipCountInSector", ShipCountInSector},
      {"IsQuestActive", IsQuestActive},
      {"HasActiveQuests",
       [](Call call) { return BoolToString(pAsh->questManager->CountActiveQuests(call.Need("questGroup")) > 0); }},
      {"ActiveRaces", ActiveRaces},
      {"GovernmentName", [](Call call) { return TrimmedString(call.NeedRace().governmentName); }},
      {"IsTreasuryBelowMedian", [](Call call) { return BoolToString(call.NeedRace().treasury < GetMedianTreasury()); }},
      {"IsTreasuryAboveMedian", [](Call call) { return BoolToString(call.NeedRace().treasury > GetMedianTreasury()); }},
      {"TreasuryMedian", [](Call) { return DoubleToStringTrimmed(GetMedianTreasury()); }},
      {"HighestGrossIncomeRace", HighestGrossIncomeRace},
      {"RaceDirectory", [](Call call) { return GetRaceFolder(call.NeedRace().raceId); }},
      {"RaceName", RaceName},
      {"Relation", RelationOf},
      {"Turn", [](Call) { return ToString(gameState.turn); }},
      {"MaxRounds", [](Call) { return ToString(GetMaxCombatRounds()); }},
      {"IsInstancedCombatEnabled", [](Call) { return BoolToString(IsInstancedCombatOn()); }},
      {"RaceHasSpecialAbility", RaceHasSpecialAbility},
      {"TechName", TechName},
      {"RaceTechLevel", RaceTechLevel},
  };
  return table;
}

}  // namespace

void action_listener::HandleRequest(const ActionCall& call) {
  const std::string type = call.Need("type"), storeAs = call.Need("storeAs");
  const auto entry = GetRequestTable().find(type);
  if (entry == GetRequestTable().end()) StopAction(FormatString("Invalid Request type '%1%'", type));
  Store(storeAs, entry->second(call));
}

std::vector<std::string> action_listener::ListRequestTypes() {
  std::vector<std::string> types;
  for (const auto& [type, function] : GetRequestTable()) types.push_back(type);
  return types;
}
