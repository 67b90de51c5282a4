#include "data/files/LoadableTables.h"

#include <algorithm>
#include <cstring>
#include <type_traits>
#include <unordered_map>

#include "data/Buildings.h"
#include "data/DiplomacyMenus.h"
#include "data/Technologies.h"
#include "data/designs/DesignTables.h"
#include "data/races/AttributePointManager.h"
#include "data/texts/TextTables.h"
#include "foundation/Numbers.h"

namespace {

template <typename T, typename Index, std::size_t capacity>
TextColumn Text(const std::string& attribute, const RecordTable<T, Index>& table, char (T::*field)[capacity],
                std::size_t first = 0, std::size_t step = 1) {
  return {attribute, table.data()[first].*field, sizeof(T) * step, capacity};
}

template <typename T, typename Index, typename Number>
NumberColumn Figure(const std::string& attribute, const RecordTable<T, Index>& table, Number T::*field,
                    std::size_t first = 0, std::size_t step = 1) {
  return {attribute, reinterpret_cast<char*>(&(table.data()[first].*field)), sizeof(T) * step, sizeof(Number),
          std::is_signed_v<Number>};
}

LoadableTable Texts(const std::string& tag, TextFields& table) {
  return {tag, table.Size(), 0, {{"", table.Field(0).data(), table.Capacity(), table.Capacity()}}};
}

// The tables whose elements hold "name" children and maybe others.
LoadableTable NamedTexts(const std::string& tag, TextFields& table) {
  LoadableTable result = Texts(tag, table);
  result.named = &table;
  return result;
}

template <typename Row>
LoadableTable Placed(const std::string& tag, const RecordTable<PlacedText, Row>& table) {
  return {tag, table.size(), 0, {Text("", table, &PlacedText::name)}};
}

template <typename Row>
LoadableTable Messages(const std::string& tag, const RecordTable<MessageTextRecord, Row>& table) {
  return {tag,
          table.size(),
          0,
          {Text("text", table, &MessageTextRecord::text)},
          {Figure("type", table, &MessageTextRecord::type)}};
}

LoadableTable MenuRows(const std::string& tag, const RecordTable<DiplomacyMenuRow>& table) {
  return {tag, table.size(), 0, {Text("", table, &DiplomacyMenuRow::text)}};
}

LoadableTable DesignNames(const std::string& tag, const RecordTable<SHIP_DESIGN>& table) {
  return {tag, table.size(), 0, {Text("name", table, &SHIP_DESIGN::name)}};
}

LoadableTable Technologies(const std::string& tag, const RecordTable<TECHFIELD>& table) {
  return {tag,
          table.size(),
          1,
          {Text("name", table, &TECHFIELD::name), Text("bitmap", table, &TECHFIELD::bitmap),
           Text("description", table, &TECHFIELD::description)},
          {Figure("space", table, &TECHFIELD::space), Figure("power", table, &TECHFIELD::power),
           Figure("cost", table, &TECHFIELD::cost), Figure("maxLevel", table, &TECHFIELD::maxLevel),
           Figure("costBase", table, &TECHFIELD::costBase), Figure("required", table, &TECHFIELD::required)}};
}

// The name of a building's levels stands under "buildings", their benefit under "buildingsBenefitInfo".
void AddBuilding(std::vector<LoadableTable>& tables, const std::string& tag,
                 const RecordTable<BuildingLevelRecord>& table) {
  tables.push_back({tag, table.size(), 0, {Text("", table, &BuildingLevelRecord::name)}});
  tables.push_back({"buildingsBenefitInfo/" + tag, table.size(), 0, {Text("", table, &BuildingLevelRecord::info)}});
}

struct NamedTable {
  const char* tag;
  TextFields* table;
};

void AddTexts(std::vector<LoadableTable>& tables) {
#define ROW(name) \
  { #name, &name }
  const NamedTable plainTables[] = {ROW(dialogueOptionText),
                                    ROW(miscText),
                                    ROW(tooltipsText),
                                    ROW(exitMenuText),
                                    ROW(declareWarConfirmation),
                                    ROW(saveGameInterfaceText),
                                    ROW(saveGameConfirmationTexts),
                                    ROW(techFields),
                                    ROW(aptitudeLevelNames),
                                    ROW(weaponPropertiesText),
                                    ROW(shipTypes),
                                    ROW(shipRolesText),
                                    ROW(sd_weaponMountText),
                                    ROW(emptySelectionText),
                                    ROW(shipDesignDialogText),
                                    ROW(shipDesignNotes),
                                    ROW(shipDesignStatsNames),
                                    ROW(discoveryEventsInText),
                                    ROW(discoveryEventText),
                                    ROW(beamModsText),
                                    ROW(projectileModsText),
                                    ROW(techInfo),
                                    ROW(techviewTooltips),
                                    ROW(sv_miscText),
                                    ROW(sv_scanWindow),
                                    ROW(sv_specialStatusText),
                                    ROW(sv_weaponStatusText),
                                    ROW(sv_weaponMountText),
                                    ROW(sectorViewButtonsText),
                                    ROW(sectorViewCommandButtonsText),
                                    ROW(systemsSelectedTitles),
                                    ROW(reputationDef),
                                    ROW(planetTypes),
                                    ROW(planetSizes),
                                    ROW(planetResources),
                                    ROW(pollutionLevels),
                                    ROW(moraleLevels),
                                    ROW(worldTypes),
                                    ROW(colonyTypes),
                                    ROW(lmrButton),
                                    ROW(planetSpecialsName),
                                    ROW(planetArtifactsSurveyName),
                                    ROW(RomanNumerals),
                                    ROW(planetInfoTitles),
                                    ROW(planetMiscTitles),
                                    ROW(planetviewTooltips),
                                    ROW(planetViewNewColonyText),
                                    ROW(pv_resources_tooltips),
                                    ROW(listSpecialsSurveyNames),
                                    ROW(listArtifactSurveyNames),
                                    ROW(listArtifactDescripts),
                                    ROW(tradeBuildingTitles),
                                    ROW(agricultureBuildingTitles),
                                    ROW(industryBuildingTitles),
                                    ROW(researchBuildingTitles),
                                    ROW(entertainmentBuildingTitles),
                                    ROW(govBuildingTitles),
                                    ROW(orbitalBuildingTitles),
                                    ROW(shipBuildingTitles),
                                    ROW(defenseBuildingTitles),
                                    ROW(cancelDestroyBuilding),
                                    ROW(tradeBuildingInfo),
                                    ROW(agricultureBuildingInfo),
                                    ROW(researchBuildingInfo),
                                    ROW(industryBuildingInfo),
                                    ROW(entertainmentBuildingInfo),
                                    ROW(governmentBuildingInfo),
                                    ROW(orbitalsBuildingInfo),
                                    ROW(defenseBuildingInfo),
                                    ROW(GxyTitles),
                                    ROW(GxyMiscText),
                                    ROW(GxyTfTitles),
                                    ROW(GxyButtonText),
                                    ROW(galaxyMapTooltipText),
                                    ROW(galaxyMapTooltips),
                                    ROW(legendText),
                                    ROW(galaxyMapLegendHoverText),
                                    ROW(starIdNames),
                                    ROW(starTypes),
                                    ROW(nebulaNames),
                                    ROW(objectListViewTitles),
                                    ROW(fleetListColumnNames),
                                    ROW(colonyListColumnNames),
                                    ROW(shipTfDetailHeaders),
                                    ROW(confirmFleetScrap),
                                    ROW(refitWindowText),
                                    ROW(taskforceTypesText),
                                    ROW(ordersText),
                                    ROW(actionsText),
                                    ROW(galaxyOrderPromptText),
                                    ROW(galaxyOrderDisabledReasons),
                                    ROW(galaxyMapMessages),
                                    ROW(commandPointText),
                                    ROW(starClassDescription),
                                    ROW(newgameTooltips),
                                    ROW(philosophies),
                                    ROW(temperaments),
                                    ROW(behaviours),
                                    ROW(raceRelationNames),
                                    ROW(raceRelationNamesForSentence),
                                    ROW(govTypes),
                                    ROW(popGrowthRates),
                                    ROW(specialAbilitiesText),
                                    ROW(raceNameInv),
                                    ROW(raceNameInvPlural),
                                    ROW(customizeRaceText),
                                    ROW(governmentTypeTooltip),
                                    ROW(treatyNames),
                                    ROW(diplomacyMiscText),
                                    ROW(giveSystemText),
                                    ROW(surrenderText),
                                    ROW(raceReportTitles),
                                    ROW(raceReportEvents),
                                    ROW(raceReportMisc),
                                    ROW(councilText),
                                    ROW(pactsTooltips),
                                    ROW(pc_treaty_tooltips),
                                    ROW(pc_cancelTreaty_tooltips),
                                    ROW(pc_requests_tooltips),
                                    ROW(pc_demands_tooltips),
                                    ROW(pc_offers_tooltips),
                                    ROW(pc_declarations_tooltips),
                                    ROW(pc_threats_tooltips),
                                    ROW(greetings),
                                    ROW(newsMsgs),
                                    ROW(officeText),
                                    ROW(guiMsgs),
                                    ROW(invasionTitles),
                                    ROW(invasionUnitNames),
                                    ROW(orbitalOptionsText),
                                    ROW(groundCombatText),
                                    ROW(invasionQuestionText),
                                    ROW(helpTitles),
                                    ROW(screenHelpText)};
  const NamedTable nameTables[] = {ROW(loadingScreen),
                                   ROW(playForeverText),
                                   ROW(moddingMenu),
                                   ROW(difficultyLevels),
                                   ROW(randomEventFrequencies),
                                   ROW(qualityLevels),
                                   ROW(newsReportSetting),
                                   ROW(techReportSetting),
                                   ROW(preGameSetupText),
                                   ROW(combatManagerText),
                                   ROW(chanceForVictoryText),
                                   ROW(autoBuildText),
                                   ROW(autoBuildOptionsText),
                                   ROW(optionsText),
                                   ROW(techTypeName),
                                   ROW(weaponTypeName),
                                   ROW(visitedPlanetList),
                                   ROW(specialAbilityEffectsText),
                                   ROW(govEffectsText),
                                   ROW(slsTitles),
                                   ROW(aptitudeDescriptions),
                                   ROW(slsDescriptions),
                                   ROW(playerWin_conclusionText),
                                   ROW(specialEventText),
                                   ROW(specialEventBonusesText)};
#undef ROW
  for (const auto& [tag, table] : plainTables) tables.push_back(Texts(tag, *table));
  for (const auto& [tag, table] : nameTables) tables.push_back(NamedTexts(tag, *table));
  tables.push_back(Texts("qtyStars", qtyStarsText));
  tables.push_back(Texts("qtyAnomalies", qtyAnomaliesText));
  tables.push_back(Texts("galaxyScenario", galaxyScenarioText));
  tables.push_back(Texts("maxQtyPlanetsPerSystem", maxQtyPlanetsPerSystemText));
  tables.push_back(Texts("habitablePlanets", habitablePlanetsText));
  tables.push_back(Texts("gameSetupHover", gameSetupHoverText));
  tables.push_back(Texts("specialAbilityHover", specialAbilityHoverText));
  for (std::size_t field = 0; field < std::size(selectOppHoverText); ++field) {
    tables.push_back(Texts("selectOppHover/" + std::to_string(field), selectOppHoverText[field]));
  }
  tables.push_back({"numericSuffix", std::size(numericSuffix), 0, {{"", numericSuffix[0], 30, 30}}});
}

void AddTextRecords(std::vector<LoadableTable>& tables) {
  tables.push_back(Placed("upTechFields", upTechFields));
  tables.push_back(Placed("sv_targetShipStatusText", sv_targetShipStatusText));
  tables.push_back(Placed("planetViewSurveyText", planetViewSurveyText));
  tables.push_back(Placed("startStarNames", startStarNames));
  tables.push_back(Placed("diplomacyScrnRaceInfo", diplomacyScrnRaceInfo));
  tables.push_back({"techModStats",
                    techModStats.size(),
                    0,
                    {Text("stat1name", techModStats, &TechModStat::stat1name),
                     Text("stat1suffix", techModStats, &TechModStat::stat1suffix)}});
  tables.push_back(
      {"slotStats",
       slotStats.size(),
       0,
       {Text("stat1name", slotStats, &SlotStat::stat1name), Text("stat2name", slotStats, &SlotStat::stat2name),
        Text("stat3name", slotStats, &SlotStat::stat3name), Text("stat4name", slotStats, &SlotStat::stat4name),
        Text("stat5name", slotStats, &SlotStat::stat5name), Text("stat1suffix", slotStats, &SlotStat::stat1suffix),
        Text("stat2suffix", slotStats, &SlotStat::stat2suffix), Text("stat3suffix", slotStats, &SlotStat::stat3suffix),
        Text("stat4suffix", slotStats, &SlotStat::stat4suffix),
        Text("stat5suffix", slotStats, &SlotStat::stat5suffix)}});
}

// Their elements have a loader of their own; here they are only restored.
void AddDialogueLines(std::vector<LoadableTable>& tables, const std::string& tag, TextFields& lines,
                      const RecordTable<u8>& counts) {
  tables.push_back(Texts(tag + "/lines", lines));
  tables.push_back(
      {tag + "/counts", counts.size(), 0, {}, {{"", reinterpret_cast<char*>(counts.data()), 1, 1, false}}});
}

void AddDialogue(std::vector<LoadableTable>& tables) {
  AddDialogueLines(tables, "proposals", proposals, proposalCounts);
  AddDialogueLines(tables, "responses", responses, responseCounts);
  tables.push_back(Messages("turnMsgs", TurnMessageTexts));
  tables.push_back(Messages("combatMsgs", CommandMessageTexts));
  tables.push_back(Messages("diplomaticMsgs", DiplomaticMessageTexts));
  const auto& deals = DiplomaticDealTexts;
  tables.push_back(
      {"diplomaticDealMsgs",
       deals.size() / 2,
       0,
       {Text("text", deals, &MessageTextRecord::text, 0, 2), Text("text2", deals, &MessageTextRecord::text, 1, 2)},
       {Figure("type", deals, &MessageTextRecord::type, 0, 2), Figure("type", deals, &MessageTextRecord::type, 1, 2)}});
#define MENU(name) tables.push_back(MenuRows(#name, name))
  MENU(pc_treaty);
  MENU(pc_cancelTreaty);
  MENU(pc_requests);
  MENU(pc_demands);
  MENU(pc_offers);
  MENU(pc_declarations);
  MENU(pc_threats);
  MENU(pc_openCommunications);
  MENU(pc_openCommunicationsTone);
  MENU(pc_proposalReplies);
  MENU(pc_counterProposalReplies);
  MENU(pc_tribute);
  MENU(pc_mainProposal);
#undef MENU
}

void AddBuildingsAndDesigns(std::vector<LoadableTable>& tables) {
#define BUILDING(name) AddBuilding(tables, #name, name)
  BUILDING(tradeBuildings);
  BUILDING(agricultureBuildings);
  BUILDING(researchBuildings);
  BUILDING(industrialBuildings);
  BUILDING(governmentBuildings);
  BUILDING(entertainmentBuildings);
  BUILDING(stationBuildings);
  BUILDING(shipyardBuildings);
  BUILDING(stargateBuildings);
  BUILDING(barracksBuildings);
  BUILDING(missileBuildings);
  BUILDING(beamBuildings);
#undef BUILDING
  tables.push_back(DesignNames("shipDesignNames", shipDesignDefaults));
  tables.push_back(DesignNames("stationDesignNames", stationDesignDefaults));
  tables.push_back(DesignNames("colonyDesignNames", colonyDesignDefaults));
  tables.push_back(DesignNames("shipyardsDesignNames", shipyardsDesignDefaults));
  tables.push_back(DesignNames("stargateDesignNames", stargateDesignDefaults));
  tables.push_back(DesignNames("missileDesignNames", missileDesignDefaults));
  tables.push_back(DesignNames("fighterDesignNames", fighterDesignDefaults));
  tables.push_back(DesignNames("probeDesignNames", probeDesignDefaults));
  tables.push_back(DesignNames("independentsDesignNames", independentsDesignDefaults));
}

void AddModifiers(std::vector<LoadableTable>& tables, const std::string& tag,
                  const RecordTable<ModifierRecord>& table) {
  LoadableTable result = {tag, table.size(), 1, {}, {Figure("perLvl", table, &ModifierRecord::perLvl)}};
  for (const TechStat stat : allModifierStats) {
    result.numbers.push_back({"stat" + std::to_string(ToNumber(stat)), reinterpret_cast<char*>(&table[0].stat[stat]),
                              sizeof(ModifierRecord), sizeof(i32), true});
  }
  tables.push_back(std::move(result));
}

void AddFigures(std::vector<LoadableTable>& tables) {
  constexpr auto technologyTags = ListAllCodes<CodeArray<ResearchField, const char*, technologyFields>>(
      "propulsion", "armor", "electronics", "biotech", "construction", "weapons", "freetech");
  for (const ResearchField field : allTechnologyFields) {
    tables.push_back(Technologies(technologyTags[field], technologyTables[field]));
  }
  AddModifiers(tables, "listBiotech", listBiotech);
  AddModifiers(tables, "ListConstruction", ListConstruction);
#define FIGURE(field) Figure(#field, table, &Record::field)
#define TEXT(field) Text(#field, table, &Record::field)
  {
    using Record = EngineRecord;
    const auto& table = listEngines;
    tables.push_back({"listEngines",
                      table.size(),
                      1,
                      {},
                      {FIGURE(type), FIGURE(moves), FIGURE(movesPerLvl), FIGURE(anomalyBonus), FIGURE(anomalyPerLvl),
                       FIGURE(maneverability)}});
  }
  {
    using Record = GeneratorRecord;
    const auto& table = listGenerators;
    tables.push_back({"listGenerators",
                      table.size(),
                      1,
                      {},
                      {FIGURE(powerPerLvl), FIGURE(rechargeRate), FIGURE(rechargeRatePerLvl)}});
  }
  {
    using Record = ArmorRecord;
    const auto& table = listArmors;
    tables.push_back(
        {"listArmors", table.size(), 1, {}, {FIGURE(repairRate), FIGURE(absorbRate), FIGURE(absorbPerLvl)}});
  }
  {
    using Record = ElectronicsRecord;
    const auto& table = listElectronics;
    tables.push_back({"listElectronics",
                      table.size(),
                      1,
                      {},
                      {FIGURE(type), FIGURE(hitroll), FIGURE(jamming), FIGURE(strength), FIGURE(perLvl),
                       FIGURE(anomalyBonus), FIGURE(anomalyBonusPerLvl)}});
  }
  {
    using Record = WeaponRecord;
    const auto& table = listWeapons;
    tables.push_back({"listWeapons",
                      table.size(),
                      1,
                      {TEXT(name)},
                      {FIGURE(type), FIGURE(size), FIGURE(arc), FIGURE(minDmg), FIGURE(maxDmg), FIGURE(range),
                       FIGURE(perLvl), FIGURE(special), FIGURE(stat1), FIGURE(stat2), FIGURE(stat3)}});
  }
  {
    using Record = SpecialRecord;
    const auto& table = listAllMisc;
    tables.push_back({"listAllMisc",
                      table.size(),
                      1,
                      {TEXT(stat1Name), TEXT(stat2Name), TEXT(stat3Name), TEXT(stat1prefix), TEXT(stat2prefix),
                       TEXT(stat3prefix), TEXT(stat1suffix), TEXT(stat2suffix), TEXT(stat3suffix)},
                      {FIGURE(size), FIGURE(stat1), FIGURE(stat2), FIGURE(stat3), FIGURE(perLvl), FIGURE(perLvl2),
                       FIGURE(perLvl3)}});
  }
  {
    using Record = HullRecord;
    const auto& table = listHulls;
    tables.push_back({"listHulls",
                      table.size(),
                      0,
                      {},
                      {FIGURE(size), FIGURE(hullSpace), FIGURE(weight), FIGURE(cost), FIGURE(power), FIGURE(industry),
                       FIGURE(crew), FIGURE(baseAC), FIGURE(rCost), FIGURE(initiative)}});
  }
  {
    using Record = MountRecord;
    const auto& table = mountTable;
    tables.push_back({"mountTable",
                      table.size(),
                      0,
                      {},
                      {FIGURE(hitRatio), FIGURE(dmgRatio), FIGURE(range), FIGURE(cost), FIGURE(industry), FIGURE(space),
                       FIGURE(power)}});
  }
#undef FIGURE
#undef TEXT
  tables.push_back(
      {"raceTemplates",
       1,
       0,
       {},
       {{"totalPoints", reinterpret_cast<char*>(&totalPoints), sizeof totalPoints, sizeof totalPoints, true}}});
}

// All tables by their tags, and the state in which the program was built.
class Registry {
 public:
  Registry() {
    std::vector<LoadableTable> tables;
    AddTexts(tables);
    AddTextRecords(tables);
    AddDialogue(tables);
    AddBuildingsAndDesigns(tables);
    AddFigures(tables);
    for (LoadableTable& table : tables) {
      const std::string tag = table.tag;
      byTag_.emplace(tag, std::move(table));
    }
    ForEachField([this](char* field, std::size_t size) { original_.insert(original_.end(), field, field + size); });
  }

  const LoadableTable* Find(const std::string& tag) const {
    const auto table = byTag_.find(tag);
    return table == byTag_.end() ? nullptr : &table->second;
  }

  void ForEach(const std::function<void(const LoadableTable&)>& visit) const {
    for (const auto& [tag, table] : byTag_) visit(table);
  }

  void Restore() const {
    const char* next = original_.data();
    ForEachField([&next](char* field, std::size_t size) {
      std::memcpy(field, next, size);
      next += size;
    });
  }

 private:
  template <typename Visit>
  void ForEachField(Visit visit) const {
    for (const auto& [tag, table] : byTag_) {
      for (std::size_t row = 0; row < table.rows; ++row) {
        for (const TextColumn& column : table.texts) visit(column.first + row * column.stride, column.capacity);
        for (const NumberColumn& column : table.numbers) visit(column.first + row * column.stride, column.size);
      }
    }
  }

  std::unordered_map<std::string, LoadableTable> byTag_;
  std::vector<char> original_;
};

Registry& GetRegistry() {
  static Registry registry;
  return registry;
}

}  // namespace

const LoadableTable* FindLoadableTable(const std::string& tag) {
  return GetRegistry().Find(tag);
}

void ForEachLoadableTable(const std::function<void(const LoadableTable&)>& visit) {
  GetRegistry().ForEach(visit);
}

void RestoreLoadableTables() {
  GetRegistry().Restore();
}

std::optional<i32> FindDataKeyword(const std::string& keyword) {
  static const std::unordered_map<std::string, i32> keywords = {
      {"__bomb", ToNumber(WeaponType::Bomb)},
      {"__beam", ToNumber(WeaponType::Beam)},
      {"__projectile", ToNumber(WeaponType::Projectile)},
      {"__torpedo", ToNumber(WeaponType::Torpedo)},
      {"__mine", ToNumber(WeaponType::Mine)},
      {"__scoutPlus", ToNumber(ShipType::Scout)},
      {"__transportPlus", ToNumber(ShipType::Transport)},
      {"__cruiserPlus", ToNumber(ShipType::Cruiser)},
      {"__mothershipPlus", ToNumber(ShipType::Mothership)},
      {"__noSpecial", ToNumber(WeaponEffect::None)},
      {"__criticalStrike", ToNumber(WeaponEffect::CriticalStrike)},
      {"__bleeding", ToNumber(WeaponEffect::Burn)},
      {"__slowness", ToNumber(WeaponEffect::Slow)},
      {"__targettingDisrupt", ToNumber(WeaponEffect::DisruptTargeting)},
      {"__enveloping", ToNumber(WeaponEffect::Enveloping)},
      {"__explosive", ToNumber(WeaponEffect::Explosive)},
      {"__armorWeaken", ToNumber(WeaponEffect::WeakenArmor)},
      {"__ecmDisrupt", ToNumber(WeaponEffect::DisruptEcm)},
      {"__shieldPiercing", ToNumber(WeaponEffect::ShieldPiercing)},
      {"__powerleak", ToNumber(WeaponEffect::PowerLeak)},
      {"__vorpal", ToNumber(WeaponEffect::Vorpal)},
      {"__infoMsg", ToNumber(MessageType::Information)},
      {"__computerMsg", ToNumber(MessageType::Announcement)},
      {"__eventMsg", ToNumber(MessageType::Event)},
      {"__diplomaticMsg", ToNumber(MessageType::Diplomacy)},
      {"__moveMsg", ToNumber(MessageType::Arrival)},
      {"__combatMsg", ToNumber(MessageType::Combat)},
      {"__dmgMsg", ToNumber(MessageType::Damage)},
      {"__pplDmgMsg", ToNumber(MessageType::Losses)},
      {"__boardingMsg", ToNumber(MessageType::Boarding)},
      {"__sectorMsg", ToNumber(MessageType::Sector)}};
  const auto found = keywords.find(keyword);
  return found == keywords.end() ? std::nullopt : std::optional(found->second);
}
