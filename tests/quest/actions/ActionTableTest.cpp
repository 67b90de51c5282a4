// Small scripts that try every action and request, one after the other in one galaxy.
#include <gmock/gmock.h>

#include <numeric>

#include "data/Technologies.h"
#include "fleet/objects/ObjectExtension.h"
#include "fleet/task_forces/TaskForceTexts.h"
#include "foundation/Connections.h"
#include "foundation/Markup.h"
#include "foundation/Numbers.h"
#include "galaxy/DoorSignals.h"
#include "galaxy/Places.h"
#include "galaxy/PlanetQueries.h"
#include "galaxy/Reports.h"
#include "quest/QuestItems.h"
#include "quest/actions/ActionListener.h"
#include "quest/actions/Notices.h"
#include "race/RaceNames.h"
#include "race/diplomacy/Relations.h"
#include "race/news/TurnMessages.h"
#include "support/GameFixture.h"
#include "support/Scripts.h"

using namespace quorvex_helpers;

namespace {

struct Row {
  std::string script;
  std::string expected;     // of the variable "v", which also takes results and gathers iterations; may name variables
  std::string logged = {};  // empty: the log stays empty
  std::function<std::string()> observe = {};  // in the place of "v"
};

// The player is race 4; the races 0 to 3 play too.
CRace& Me() {
  return *pAsh->races[humanRace];
}
u32 Home() {
  return Me().GetCapitalPlanet();
}
ReportsManager& Reports() {
  return GetModifierRegistry();
}

const std::string guid = "guid='{00000001-0002-0003-0405-060708090A0B}' ";
const std::string pirate = "CreateIndependentShip independentId='0' shipType='0' shipDesignId='2' ";
const std::string pirateAtHome = pirate + "planetId='$home$' group='g' ";

u32 NamedId() {
  return FindObjectByGuid({1, 2, 3, {4, 5, 6, 7, 8, 9, 10, 11}});
}
template <class Read>
std::function<std::string()> OfShip(Read read) {
  return [read] { return NamedId() ? ToString(read(*FindObject(NamedId()))) : "gone"; };
}
template <class Read>
std::function<std::string()> See(Read read) {
  return [read] { return ToString(read()); };
}
std::string CountGroup() {
  std::vector<u32> ships;
  pAsh->questManager->GetShipsOfGroup("g", ships);
  return ToString(ships.size());
}
std::string CountItems() {
  std::size_t count = 0;
  if (const auto* places = pAsh->questManager->FindQuestItemType(planetaryItems)) {
    for (const auto& [place, items] : *places) count += items.size();
  }
  return ToString(count);
}
// Their ids, links' types and texts.
std::function<std::string()> Messages(MessageCategory category) {
  return [category] {
    std::string text;
    for (const TurnMessage& line : TurnMessages[category]) {
      text += FormatString("%1% %2% %3%", ToString(int(line.id)), ToString(line.link ? int(line.link->type) : -1),
                           line.text);
    }
    return text;
  };
}
std::string Ask(const std::string& type, const std::string& parameters = "") {
  return "Request storeAs='v' type='" + type + "' " + parameters;
}
std::string Repeat(const std::string& action, int count) {
  return count == 0 ? "" : action + ";" + Repeat(action, count - 1);
}

std::string told;  // what went through the door

std::vector<Row> FlowRows() {
  const std::string gold = "SetGlobal key='gold' value='100'; Test id='t' ";
  return {
      {"sum storeAs='v'", "", "Action name sum could not be found. (action 'sum' of quest 'Test/Script')"},
      {"SetGlobal key='a' value='7'; SetGlobal key='v' value='x$a$' bake='true'", "x7"},
      {"SetGlobal key='v' value='$none$'", "$none$"},
      {"SetGlobal key='v' value='$none$' bake='true'", "", "Missing or invalid global '$none$'"},
      {"SetGlobal key='v' value=''", "", "Missing or invalid parameter 'value' (action 'SetGlobal' of quest"},
      {"SetGlobal key='v' value='1' delayed=''", ""},
      {"SetGlobal key='v' value='1' delayed=' FALSE '", "1"},
      {"SetGlobal key='a' value='7'; GetGlobal key='a' id='t'", "7"},
      {"Sum storeAs='v' value1='2.5' value2='+3' other='9'", "5.5"},
      {"Sum storeAs='v' value1='4' value2='six'", "4", "Could not sum the value: 'six' is not a number"},
      {"Log value='unheard'", ""},
      {"RandomChance id='t' percent='100'", "true"},
      {"RandomChance id='t' percent='-1'", "false"},
      {"RandomChance id='t'", "false", "Missing or invalid parameter 'percent'"},
      {"RandomPick id='t' choices='(a{0}, b)'", "b"},
      {"RandomPick id='t' choices='a, b{900}' updateWeight='b'", "a"},
      {"SetGlobal key='v' value='.'; ForEach in='[12, 15{x}]' do='each'", ".12.15."},
      {gold + "_gold='>=100'", "true"},
      {gold + "_gold='>100'", "false"},
      {gold + "_gold='<=$gold$'", "true"},
      {gold + "_gold='<100'", "false"},
      {gold + "_gold='100.0'", "true"},
      {gold + "_gold='!100'", "false"},
      {gold + "_gold='!>99'", "true"},
      {gold + "_gold='!x' _silver='!x'", "false"},
      {gold + "_gold='$none$'", "false", "Expected global variable $none$ could not be found"},
      {"Test id='t' request_Turn='>10' request_NumberOfColonies='>0' race='raceChosen'", "true"},
      {"Test id='t' request_Turn='>10'; Test id='t' request_NumberOfColonies='>10' race='12'", "false",
       "Invalid race '12' : invalid race ID"},
      {"LockQuestStage questGroup='Test' questId='Script' enabled='true'; SetQuestStage questGroup='Test' "
       "questId='Script' stageId='end';" +
           Ask("IsQuestActive", "questGroup='Test' questId='Script'"),
       "true"},
      {"SetQuestGroupEnabled questGroup='Test' enabled='false'; SetQuestStage questGroup='Test' questId='Script' "
       "stageId='end';" +
           Ask("HasActiveQuests", "questGroup='Test'"),
       "true"},
      {"InvalidateListener event='OnResult' listenerId='r' value='true'; RandomChance id='t' percent='100'", ""},
      {"AddJournalSummary entry='e' value='s'; SetJournalGoal entry='e' goal='a'; ClearJournalGoals entry='e';"
       "SetJournalGoal entry='e' goal='b'; SetJournalGoal entry='e' goal='c'; RemoveJournalGoal entry='e' goal='b'",
       "c", "", [] { return pAsh->questManager->GetJournalEntry("e").goals.at(0).goal; }},
      {"CompleteJournalEntry", "", "'entry' (action 'CompleteJournalEntry' of quest 'Test/Script')"},
      {"ShowDialogue questGroup='Test' questId='Script' stageId='start'", "", "No dialogue in stage 'start'"},
      {"CloseModal", "closed", "", [] { return told; }},
  };
}

std::vector<Row> RequestRows() {
  const std::string me = "race='raceChosen' ", here = "sector='$sector$' subSector='$sub$' ";
  return {
      {Ask("turn"), "", "Invalid Request type 'turn'"},
      {Ask("Turn"), "2151"},
      {Ask("MaxRounds"), "20"},
      {Ask("IsInstancedCombatEnabled"), "true"},
      {Ask("Absolute", "value='-2.50'"), "2.5"},
      {Ask("Absolute", "value='x'"), "", "Invalid value x requested for absolute"},
      {Ask("IsQuestActive", "questGroup='Test' questId='None'"), "", "Quest not found"},
      {Ask("HomeworldId", me), "$home$"},
      {Ask("StarId", "planetId='$home$'"), "$star$"},
      {Ask("StarId", here), "$star$"},
      {Ask("StarId", "planetId='2701'"), "", "Invalid planetId '2701'"},
      {Ask("StarId", "sector='7' subSector='1'"), "", "Invalid sector '7'"},
      {Ask("PlanetId", "starId='$star$' planetPosition='" + ToString(FindPlanet(Home())->orbit) + "'"), "$home$"},
      {Ask("PlanetId", "starId='$star$' planetPosition='42'"), "0"},
      {Ask("PlanetId", "starId='$star$' planetPosition='43'"), "", "Invalid planetPosition '43'"},
      {Ask("PlanetId", "starId='0' planetPosition='1'"), "", "invalid starId '0' was provided."},
      {Ask("PlanetName", "planetId='$home$'"), GetPlanetName(Home())},
      {Ask("PlanetName", "planetId='0'"), "", "invalid planetId '0' was provided."},
      {Ask("IsRaceTerritoryOwner", me + here), "true"},
      {Ask("IsRaceTerritoryOwner", "race='0' " + here), "false"},
      {"SetGlobal key='CURRENT_SECTOR' value='2'; SetGlobal key='CURRENT_SUB_SECTOR' value='5';" +
           Ask("IsSector", "sector='2' subSector='5'"),
       "true"},
      {Ask("ShipCountInSector", here + "race='0'"), "0"},
      {"Test id='t' request_ShipCountInSector='>0' " + me + here, "true"},
      {Ask("ShipCountInSector", "sector='1'"), "", "ShipsInSector expects a sector and subSector argument"},
      {Ask("ShipCountInSector", here + "race='9'"), "", "9 is not a valid race"},
      {Ask("IsRaceInGame", "race='9'"), "false"},
      {Ask("IsRaceInGame", "race='1'"), "true"},
      {Ask("NumberOfRacesInGame"), "5"},
      {Ask("ActiveRaces"), "0, 1, 2, 3, raceChosen"},
      {Ask("NumberOfAllies", "race='9'"), "false"},
      {Ask("GovernmentName", me), Me().governmentName},
      {Ask("RaceDirectory", me), "races\\Race04"},
      {Ask("RaceName", me + "plural='true'"), GetRacePluralName(humanRace)},
      {Ask("RaceName", "race='9'"), "", "Invalid race '9' : race is not part of the current game"},
      {Ask("RaceHasSpecialAbility", me + "ability='7'"), "false"},
      {Ask("NumberOfColonies", me), "1"},
      {Ask("ColoniesWithBuilding", me + "building='4' minLevel='3'"), "1"},
      {Ask("ColoniesWithBuilding", me + "building='4' minLevel='4'"), "0"},
      {Ask("ColoniesWithLowPollution", me), FindPlanet(Home())->pollution < 100000 ? "1" : "0"},
      {Ask("TechName", "techField='2' techId='7'"), "Universal Translator"},
      {Ask("TechName", "techField='2' techId='11'"), "", "Invalid technology '11' of field '2'"},
      {Ask("TechLevel", me + "techField='-1' techId='1'"), "0", "Invalid technology"},
      {"Request type='ActiveRaces' storeAs='all';" + Ask("RaceTechLevel", "race='$all$' mode='min'"), "1"},
      {Ask("Treasury", "percent='-50' value='100' absolute='true'"), FormatNumber(moneyUnit, 400)},
      {Ask("GrossIncome", "percent='0' value='2.5' storeRaw='raw'") + "; GetGlobal key='raw' id='t'", "2.5"},
      {Ask("TreasuryMedian"), "600"},
      {Ask("IsTreasuryAboveMedian", me), "true"},
      {Ask("IsTreasuryAboveMedian", "race='2'"), "false"},
      {Ask("IsTreasuryBelowMedian", "race='2'"), "false"},
      {Ask("IsTreasuryBelowMedian", "race='1'"), "true"},
      {"AddCredits race='1' value='900000' reportAsIncome='true' incomeName='i';" + Ask("HighestGrossIncomeRace"), "1"},
  };
}

std::vector<Row> SearchRows() {
  const std::string item = "AddQuestItem itemName='x' description='d' ", onPlanet = item + "type='planetary' id='any' ";
  const std::string inHomeSystem = item + "type='stellar' id='$star$' ", find = "FindFirstQuestItem storeAs='v' ";
  const std::string here = "sector='$sector$' subSector='$sub$' ";
  return {
      {"FindPlanet storeAs='v' owner='raceChosen' isHomeworld='true' building='4:3,0' findAll='true'", "$home$"},
      {"FindPlanet storeAs='v' owner='any' populationOccupancy='>0' isListeningPost='false' " + here, "$home$"},
      {"FindPlanet storeAs='v' starId='$star$' isHomeSystem='false'", "0"},
      {"FindPlanet storeAs='v' owner='none' populationOccupancy='>0'", "0"},
      {"FindRace storeAs='v' findAll='true' notContainedIn='0, 2'", "1, 3, raceChosen"},
      {"FindRace storeAs='v' allowInactive='true' notContainedIn='0,1,2,3,raceChosen,5,6,7,8,9'", "10"},
      {"FindTech storeTechField='v' techField='3' discoveredBy='raceChosen'", "3"},
      {"FindTech storeTechId='v' discoveredBy='4' notDiscoveredBy='4'", "-1"},
      {"FindTech storeAs='v' findAll='true' techField='6' notDiscoveredBy='none'; ForEach in='$v$' do='none'",
       "{1:6}, {2:6}", "", [] { return pAsh->questManager->GetGlobal("v").substr(0, 12); }},
      {onPlanet + "count='3'", "3", "", CountItems},
      {onPlanet + "count='-1' excludeHomeworlds='true'", ToString(pAsh->planetCount), "", CountItems},
      {onPlanet + "planetType='0' storeAs='v'", "0", "",
       See([] { return int(FindPlanet(StringToUnsigned(pAsh->questManager->GetGlobal("v")))->climate); })},
      {onPlanet + "storeAs='p';" + Ask("HasQuestItem", "questItemType='planetary' itemName='x' planetId='$p$'"),
       "true"},
      {inHomeSystem + ";" + find + "type='stellar' itemName='x'", "$star$"},
      {inHomeSystem + "excludeHomeworldSystem='3,raceChosen';" +
           Ask("HasQuestItem", "questItemType='stellar' itemName='x' " + here),
       "false"},
      {inHomeSystem + "; DestroyQuestItem type='stellar' id='$star$' itemName='x';" + find +
           "type='stellar' itemName='x'",
       "null"},
      {find + "type='stellar'", "null", "Missing or invalid parameter 'itemName'"},
      {"GetSector type='planetary' id='$home$' storeAs='v'", "$sector$"},
      {"GetSubSector type='stellar' id='$star$' storeAs='v'", "$sub$"},
      {"GetSubSector type='stellar' id='999' storeAs='v'", "", "Invalid starId '999'"},
      {"GetSystemName storeAs='v' " + here, GetSystemName(FindPlanet(Home())->starId)},
      {"SetGlobal key='v' value='old'; GetSystemName storeAs='v' starId='0'", ""},
  };
}

std::vector<Row> ShipRows() {
  const std::string named = pirateAtHome + guid + ";";
  const auto fleetSize = OfShip([](const OBJ_DEF& ship) { return FindTaskForce(ship.taskForceId)->shipCount; });
  const auto owner = OfShip([](const OBJ_DEF& ship) { return ship.owner; });
  return {
      {"CreateProbe race='raceChosen' planetId='$home$' " + guid, "4", "", owner},
      {"CreateProbe race='1' sector='2' subSector='35' planetPosition='3' " + guid, "35", "",
       OfShip([](const OBJ_DEF& ship) { return ship.subSector; })},
      {"CreateProbe race='1' group='g' sector='2'", "0", "Missing or invalid parameter 'subSector'", CountGroup},
      {"CreateProbe race='1' group='g' planetId='-3'", "0", "Invalid planetId '-3'", CountGroup},
      {pirate + guid, "11", "", owner},
      {pirate + "group='g' subSector='101'", "0", "subSector '101'", CountGroup},
      {"CreateIndependentShip independentId='16' shipType='0' shipDesignId='0'", "", "Invalid independentId '16'"},
      {"CreateIndependentShip independentId='5' shipType='2' shipDesignId='0' " + guid, "Elder Tyrant", "",
       OfShip([](const OBJ_DEF& ship) { return ReadText(ship.name); })},
      {named + pirateAtHome + "; DestroyShips group='g' " + guid, "0", "", CountGroup},
      {named + Repeat(pirateAtHome, 2) + "FormTaskForce group='g' storeAs='v'", "3", "", fleetSize},
      {named + Repeat(pirateAtHome, 11) + "FormTaskForce group='g' storeAs='v'", "10", "2 ships of", fleetSize},
      {named + "CreateProbe race='1' planetId='$home$' group='g'; FormTaskForce group='g' storeAs='v'", "1",
       "1 ships of", fleetSize},
      {"FormTaskForce group='g' storeAs='v'", "", "No ships were found in ship group g."},
      {named + "SetTFDisplayName group='g' value='Toll'", "Toll", "", [] { return GetTaskForceName(NamedId()); }},
      {"SetTFDisplayName value='Toll' " + guid, "", "could not be found for HandleSetTFDisplayName"},
      {named + "SetShipFaction group='g' value='-1' race='raceChosen'", "-1 0", "",
       OfShip([](const OBJ_DEF& ship) { return ToString(ship.attitude[4]) + " " + ToString(ship.attitude[0]); })},
      {named + "SetShipFaction group='g' value='-1' race='raceChosen'", ToString(ToNumber(Relation::Hostile)), "",
       OfShip([](const OBJ_DEF& ship) { return ToNumber(GetPlayersRelationTo(int(ship.owner), NamedId())); })},
      {named + "SetShipFaction value='2' " + guid, "2", "", OfShip([](const OBJ_DEF& s) { return s.attitude[0]; })},
      {"SetShipFaction value='2' " + guid, "", "Failed to set ship faction."},
      {named + "Immortal value='true' " + guid, "1", "",
       See([] { return int(GetObjectExtension(NamedId()).IsImmortal()); })},
      {named + "Immortal value='true' " + guid + "; DestroyShips group='g'", "gone", "", owner},
      {"Immortal guid='x'", "", "Invalid GUID 'x'"},
      {named + "FlushShipCrew group='g'", "0", "", OfShip([](const OBJ_DEF& ship) { return ship.crew; })},
      {named + "SetShipOwner race='2' " + guid, "2", "", owner},
      {Ask("ShipHasSpecial", "id='99999' componentId='1'"), "false"},
  };
}

std::vector<Row> ReportRows() {
  const std::string home = "planetId='$home$' reportName='r' ", translator = "race='4' techField='2' techId='7' ";
  const std::string cost = "SetTechResearchCostOverride reportName='r' " + translator;
  const auto treasury = See([] { return Me().treasury; });
  const auto researchCost = See([] { return Me().GetResearchCost(7, ResearchField::Electronics); });
  const auto speeds = See([] { return Reports().GetGlobalShipSpeedReports().size(); });
  return {
      {"AddCredits value='100'", "1100", "", treasury},
      {"AddCredits value='100' race='x'", "1000", "Invalid race '-1'", treasury},
      {"AddCredits value='many'", "1000", "Missing or invalid parameter 'value'", treasury},
      {"AddCredits value='1,000'", "1001", "Missing or invalid parameter 'value'", treasury},
      {"AddCredits value='2147483647' percent='99999999999'", "999999999", "", treasury},
      {"RemoveCredits value='-100' reportAsExpense='true' expenseName='e'", "900 100", "",
       [] { return ToString(Me().treasury) + " " + ToString(Me().GetReportedIncomeKind1()); }},
      {"AddPopulationGrowthModifier percent='50' " + home, "50", "",
       See([] { return int(SumAttribute<float>(Reports().GetPopulationGrowthReports(Home()))); })},
      {"AddPopulationGrowthModifier percent='5' planetId='0' reportName='r'", "", "Invalid planet ID: 0 provided in"},
      {"AddPopulationModifier percent='-200' storeAs='v' " + home, "-" + ToString(FindPlanet(Home())->population)},
      {"AddPopulationModifier percent='1' planetId='9999' reportName='r'", "", "Invalid planetId '9999'"},
      {"AddTradeTrafficModifier percent='0' value='-7' absolute='true' storeAs='v' " + home, "7"},
      {"AddTourismTrafficModifier percent='0' value='3' reportName='r'", "3", "",
       See([] { return SumAttribute<int>(Reports().GetTourismTrafficReports(pAsh->races[1]->GetCapitalPlanet())); })},
      {"AddColonyMoraleOverrideReport percent='70' " + home, "70", "",
       See([] { return SumAttribute<u32>(Reports().GetColonyMoraleOverrideReports(Home())); })},
      {"AddGlobalShipSpeedModifier value='1.5' reportName='r'; RemoveReports reportName='r' reportType='0'", "1", "",
       speeds},
      {"AddGlobalShipSpeedModifier value='1.5' reportName='r'; RemoveReports reportName='r' reportType='-1'", "0", "",
       speeds},
      {cost + "value='5';" + cost + "percent='3'", ToString(3 * Me().GetTotalResearch()), "", researchCost},
      {cost + "value='-5'", "1", "", researchCost},
      {cost, "", "Value OR Percent is required"},
      {cost + "value='5'; ClearTechResearchCostOverride " + translator, researchCost(), "", researchCost},
  };
}

std::vector<Row> MessageRows() {
  const std::string message = "AddOfficeMessage id='Generic' value='m' ";
  const std::string stargate = "UnlockAdvancedStructure race='4' type='stargate'";
  const auto generic = Messages(MessageCategory::Generic);
  const u32 visited = pAsh->races[2]->GetCapitalPlanet();
  Me().systems[FindPlanet(visited)->starId - 1].known = 1;  // he has come there, but surveyed nothing
  return {
      {message + "priority='critical'", "97 -1 >> m", "", generic},
      {message + "priority='low' linkType='2' planetId='$home$'", "96 2 >> m", "", generic},
      {message + "linkType='2' planetId='" + ToString(pAsh->races[1]->GetCapitalPlanet()) + "'", "37 -1 >> m", "",
       generic},
      {message + "linkType='2' planetId='" + ToString(visited) + "'", "37 2 >> m", "", generic},
      {message + "linkType='2'", "", "Missing or invalid parameter 'planetId'", generic},
      {message + "linkType='1' " + guid, "37 -1 >> m", "", generic},
      {message + "linkType='3' techField='0' techId='1'", "37 3 >> m", "", generic},
      {message + "linkType='4' race='1'", "37 4 >> m", "", generic},
      {message + "linkType='5' sector='6' subSector='100'", "37 5 >> m", "", generic},
      {"AddOfficeMessage id='Gossip' value='m'", "37 -1 >> m", "Unknown message category 'Gossip'", generic},
      {stargate + ";" + stargate, "1", "", See([] { return TurnMessages[MessageCategory::Discovery].size(); })},
      {"AddNewsReport value='a' mainDisplayPath='../secret.png'", "", "Refused image path '../secret.png'"},
      {"AddNewsReport value='a' mainDisplayRect='build 10,20,30,40'", "40", "",
       See([] { return pAsh->newsQueue.back().mainDisplayRect.right; })},
      {"OpenJournal entry='e' position='right, top'", "e 2 1", "", [] { return told; }},
      {"UnlockAchievement value='ach_stonehenge'", "ach_stonehenge", "", [] { return told; }},
  };
}

// These last: what they change stays.
std::vector<Row> RaceRows() {
  const std::string pair = "race1='raceChosen' race2='1' ", relation = ";" + Ask("Relation", "race1='1' race2='4'");
  const std::string device = "race='4' type='5' id='42' ";
  const std::string level = ";" + Ask("TechLevel", "race='4' techField='5' techId='42'");
  return {
      {"SetRelations relation='2' " + pair + ";" + Ask("NumberOfAllies", "race='1'"), "1"},
      {Ask("HasPact", pair + "id='" + ToString(int(Agreement::Alliance)) + "'"), "true"},
      {Ask("HasPact", pair + "id='35'"), ""},
      {"SetRelations relation='7' " + pair + relation, "2", "Could not set relation '7' : invalid relation id"},
      {"SetRelations " + pair + relation, "2", "Missing or invalid parameter 'relation'"},
      {"SetRelations relation='1' " + pair + relation, "2"},
      {"SetRelations relation='1' force='true' " + pair + relation, "1"},
      {"AddInfluence value='2147483647' " + pair + "; AddInfluence value='-30' " + pair, "70", "",
       See([] { return pAsh->races[1]->tolerance[humanRace]; })},
      {"AddNewTechnology " + device + level, "0"},
      {Repeat("AddNewTechnology race='4'", 10), "0", "",
       See([] { return std::accumulate(std::begin(Me().researchBonus), std::end(Me().researchBonus), i64{0}); })},
      {"AddNewTechnology race='4' type='5' id='43'", "", "Invalid technology '43'"},
      {"SetTechFocus race='4' techField='5' techId='42'", "42", "",
       See([] { return Me().GetTechFocus(ResearchField::Weapons); })},
      {"SetTechFieldFocus race='4' techField='5'", "5", "", See([] { return int(Me().focusedField); })},
      {"SetTechFieldFocus race='4' techField='9'", "", "Invalid techField '9'"},
      {"SetTechLevel level='3' " + device + "; SetTechLevel level='2' " + device + level, "3"},
      {"SetTechLevel level='-2' force='true' " + device + level, "3", "Invalid level '-2'"},
      {"SetTechLevel level='2' force='true' " + device + level, "2"},
      {"BoostTechField race='2' level='15' techField='4'", "true", "",
       [] {
         return BoolToString(pAsh->races[2]->researchBonus[ResearchEntry(ResearchField::Construction)] >= 500000);
       }},
      {"UnlockAdvancedStructure race='4' type='beamDefense'", "1", "",
       See([] { return Me().knowsPlanetaryBeamDefense; })},
      {"SetMorale race='4' level=' high '", "75", "", See([] { return Me().Details().morale; })},
      {"SetMorale race='4' level='great'", "", "Aptitude level great is invalid."},
      {"StoryLineSpecial race='4' type='6' enabled='true'", "1", "",
       See([] { return Me().storyLineSpecials[StoryBonus::CrystalJumpDrives]; })},
      {"StoryLineSpecial race='4' type='7' enabled='true'", "", "Invalid type '7'"},
      {"SetInterrupt value='true'", "0", "", See([] { return tactical.tacticalManualMode; })},  // nobody watches
      {"EliminateRace race='0';" + Ask("NumberOfRacesInGame"), "4"},
      {"FindRace storeAs='v' findAll='true' notContainedIn='raceChosen'", "1, 2, 3"},
      {Ask("TreasuryMedian"), "700"},
      {"EndGame type='0'", "0", "Invalid type '0'", See([] { return int(gameState.gameWon); })},
      {"EndGame type='3'", "3 1", "",
       [] { return ToString(int(gameState.endingKind)) + " " + ToString(int(gameState.gameWon)); }},
  };
}

class ActionTable : public GameFixture {
 protected:
  ActionTable() {
    StartNewGalaxy({.races = 5});
    game->preferences->SetBool("Log_Quest_Items", false);
    DoorSignals& door = GetDoorSignals();
    connections_.Add(door.dialogueDismissed, [] { told = "closed"; });
    connections_.Add(door.achievementEarned, [](const std::string& name) { told = name; });
    connections_.Add(door.journalWanted, [](const JournalRequest& journal) {
      told = journal.entry + " " + ToString(int(journal.horizontal)) + " " + ToString(int(journal.vertical));
    });
  }

  void Run(const Row& row) {
    SCOPED_TRACE(row.script);
    for (const int race : {0, 1, 2, 3, 4}) game->races[race]->treasury = 200 * (race + 1);
    Reports().PurgeNonPersistent(true);
    TurnMessages.clear();
    TakeQuestLog();
    const u32 star = FindPlanet(Home())->starId;
    const std::string places = FormatString(
        "SetGlobal key='home' value='%1%'; SetGlobal key='star' value='%2%'; SetGlobal key='sector' value='%3%';"
        "SetGlobal key='sub' value='%4%';",
        ToString(Home()), ToString(star), ToString(FindStar(star)->sector), ToString(FindStar(star)->subSector));
    StartScript("<Stage id='start'><Setup>" + Actions(places + row.script) + "</Setup>" +
                Listener("OnResult", "SetGlobal key='v' value='#result'", "id='t' listenerId='r'") +
                Listener("OnIteration",
                         "SetGlobal key='i' value='#item'; SetGlobal key='v' value='$v$$i$.' bake='true'",
                         "id='each'") +
                "</Stage>");
    EXPECT_EQ(row.observe ? row.observe() : game->questManager->GetGlobal("v"), ReplaceScriptVariables(row.expected));
    const std::string log = TakeQuestLog();
    EXPECT_TRUE(row.logged.empty() ? log.empty() : log.find(row.logged) != std::string::npos) << log;
    if (NamedId()) game->DestroyShip(NamedId(), 0, true);
  }

 private:
  Connections connections_;
};

TEST_F(ActionTable, EveryActionAndRequestDoesItsWorkOrTellsWhyNot) {
  std::string tried;
  for (const auto rows : {FlowRows, RequestRows, SearchRows, ShipRows, ReportRows, MessageRows, RaceRows}) {
    for (const Row& row : rows()) {
      Run(row);
      tried += Actions(row.script);
    }
  }
  for (const std::string& name : action_listener::ListActionNames()) {
    EXPECT_NE(tried.find("name='" + name + "'"), std::string::npos) << name;
  }
  for (const std::string& type : action_listener::ListRequestTypes()) {
    EXPECT_NE(tried.find("type='" + type + "'"), std::string::npos) << type;
  }
  PlayTurns(3);
}

}  // namespace
