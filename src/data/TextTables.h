// Every text that the player reads and that a language or a mod may replace, grouped by the room that reads it. The
// texts are UTF-8 with markup: a back-quote is a line break, "%1%" a place for FormatString, "|" a tab marker.
#pragma once

#include "data/RecordTable.h"
#include "data/TextTable.h"
#include "foundation/Ids.h"

// A text and the place where its screen shows it.
struct PlacedText {
  char name[100];
  i32 x, y;
};

struct TechModStat {
  char stat1name[51], stat1suffix[50];
};

// Labels and units of up to five figures of a component.
struct SlotStat {
  char stat1name[101], stat2name[101], stat3name[101], stat4name[101], stat5name[101];
  char stat1suffix[40], stat2suffix[40], stat3suffix[40], stat4suffix[40], stat5suffix[40];
};

// A message of the turn or of a battle. Types: 0 information, 1 announcement, 2 event, 3 diplomacy, 4 arrival,
// 5 combat, 6 damage, 7 losses, 8 boarding, 9 sector.
struct MessageTextRecord {
  u8 type;
  char text[300];
};

// --- Dialogues, options, saving, mods

extern TextTable<13, 200> dialogueOptionText;
extern TextTable<12, 200> miscText;
extern TextTable<21, 200> tooltipsText;
extern TextTable<4, 200> exitMenuText;
extern TextTable<2, 200> declareWarConfirmation;
extern TextTable<2, 200> loadingScreen;
extern TextTable<2, 200> playForeverText;
extern TextTable<8, 30> moddingMenu;
extern TextTable<5, 30> difficultyLevels;
extern TextTable<5, 30> randomEventFrequencies;
extern TextTable<5, 30> qualityLevels;
extern TextTable<3, 30> newsReportSetting;
extern TextTable<3, 200> techReportSetting;
extern TextTable<3, 200> preGameSetupText;
extern TextTable<7, 200> combatManagerText;
extern TextTable<6, 200> chanceForVictoryText;
extern TextTable<7, 200> autoBuildText;
extern TextTable<13, 200> autoBuildOptionsText;
extern TextTable<40, 200> optionsText;
extern TextTable<18, 200> saveGameInterfaceText;
extern TextTable<6, 200> saveGameConfirmationTexts;

// --- Technology and ship design

extern TextTable<6, 30> techFields;
extern TextTable<10, 200> techTypeName;
extern TextTable<6, 30> weaponTypeName;
extern TextTable<3, 30> aptitudeLevelNames;
extern TextTable<13, 30> weaponPropertiesText;
extern TextTable<12, 200> shipTypes;
extern TextTable<13, 200> shipRolesText;
extern TextTable<4, 30> sd_weaponMountText;
extern TextTable<6, 200> emptySelectionText;
extern TextTable<6, 200> shipDesignDialogText;
extern TextTable<5, 200> shipDesignNotes;
extern TextTable<32, 200> shipDesignStatsNames;
extern TextTable<3, 30> discoveryEventsInText;
extern TextTable<4, 200> discoveryEventText;
extern TextTable<5, 200> beamModsText;
extern TextTable<8, 200> projectileModsText;
extern TextTable<13, 200> techInfo;
extern TextTable<6, 200> techviewTooltips;
extern RecordTable<PlacedText> upTechFields;
extern RecordTable<TechModStat> techModStats;
extern RecordTable<SlotStat>
    slotStats;  // 0 hailing, 1 sensors, 2 armour, 3 engine, 4 generator, 5 life support, 6 ECM, 7 targeting, 8 weapon

// --- The sector screen

extern TextTable<22, 1024> sv_miscText;
extern TextTable<39, 108> sv_scanWindow;
extern TextTable<4, 30> sv_specialStatusText;
extern TextTable<10, 200> sv_weaponStatusText;
extern TextTable<4, 30> sv_weaponMountText;
extern TextTable<8, 1024> sectorViewButtonsText;
extern TextTable<6, 108> sectorViewCommandButtonsText;
extern TextTable<2, 108> systemsSelectedTitles;
extern TextTable<5, 30> reputationDef;
extern RecordTable<PlacedText> sv_targetShipStatusText;

// --- Planets and colonies

extern TextTable<9, 30> planetTypes;
extern TextTable<5, 30> planetSizes;
extern TextTable<4, 30> planetResources;
extern TextTable<3, 30> pollutionLevels;
extern TextTable<5, 30> moraleLevels;
extern TextTable<12, 200> worldTypes;
extern TextTable<4, 200> colonyTypes;
extern TextTable<6, 200> lmrButton;
extern TextTable<7, 200> planetSpecialsName;
extern TextTable<13, 200> planetArtifactsSurveyName;
extern TextTable<13, 5> RomanNumerals;
extern TextTable<27, 200> planetInfoTitles;
extern TextTable<42, 200> planetMiscTitles;
extern TextTable<17, 200> planetviewTooltips;
extern TextTable<3, 200> planetViewNewColonyText;
extern TextTable<7, 200> pv_resources_tooltips;
extern TextTable<7, 200> listSpecialsSurveyNames;
extern TextTable<13, 1024> listArtifactSurveyNames;
extern TextTable<47, 200> listArtifactDescripts;
extern RecordTable<PlacedText> planetViewSurveyText;

// --- Buildings: labels by column, descriptions by level

extern TextTable<15, 200> tradeBuildingTitles;
extern TextTable<15, 200> agricultureBuildingTitles;
extern TextTable<15, 200> industryBuildingTitles;
extern TextTable<15, 200> researchBuildingTitles;
extern TextTable<15, 200> entertainmentBuildingTitles;
extern TextTable<15, 200> govBuildingTitles;
extern TextTable<15, 30> orbitalBuildingTitles;
extern TextTable<3, 30> shipBuildingTitles;
extern TextTable<1, 30> defenseBuildingTitles;
extern TextTable<8, 1024> cancelDestroyBuilding;
extern TextTable<5, 1024> tradeBuildingInfo;
extern TextTable<5, 1024> agricultureBuildingInfo;
extern TextTable<5, 1024> researchBuildingInfo;
extern TextTable<5, 1024> industryBuildingInfo;
extern TextTable<5, 1024> entertainmentBuildingInfo;
extern TextTable<5, 1024> governmentBuildingInfo;
extern TextTable<5, 1024> orbitalsBuildingInfo;
extern TextTable<5, 1024> defenseBuildingInfo;

// --- The galaxy map and the lists

extern TextTable<17, 30> GxyTitles;
extern TextTable<7, 30> GxyMiscText;
extern TextTable<11, 200> GxyTfTitles;
extern TextTable<17, 200> GxyButtonText;
extern TextTable<4, 200> galaxyMapTooltipText;
extern TextTable<11, 200> galaxyMapTooltips;
extern TextTable<13, 200> legendText;
extern TextTable<9, 200> galaxyMapLegendHoverText;
extern TextTable<6, 30> starIdNames;
extern TextTable<10, 200> starTypes;
extern TextTable<4, 200> nebulaNames;
extern TextTable<7, 200> objectListViewTitles;
extern TextTable<11, 200> fleetListColumnNames;
extern TextTable<8, 200> colonyListColumnNames;
extern TextTable<6, 30> visitedPlanetList;
extern TextTable<4, 200> shipTfDetailHeaders;
extern TextTable<2, 200> confirmFleetScrap;
extern TextTable<7, 200> refitWindowText;
extern TextTable<17, 30> taskforceTypesText;
extern TextTable<33, 200> ordersText;
extern TextTable<25, 200> actionsText;
extern TextTable<17, 200> galaxyOrderPromptText;
extern TextTable<13, 200> galaxyOrderDisabledReasons;
extern TextTable<16, 200> galaxyMapMessages;
extern TextTable<5, 30> commandPointText;
extern TextTable<10, 1024> starClassDescription;

// --- Set-up and races

extern TextTable<5, 30> qtyStarsText;
extern TextTable<7, 30> qtyAnomaliesText;
extern TextTable<2, 30> galaxyScenarioText;
extern TextTable<10, 30> maxQtyPlanetsPerSystemText;
extern TextTable<2, 30> habitablePlanetsText;
extern TextTable<2, 200> newgameTooltips;
extern TextTable<7, 30> philosophies;
extern TextTable<2, 30> temperaments;
extern TextTable<2, 30> behaviours;
extern TextTable<8, 30> raceRelationNames;
extern TextTable<8, 30> raceRelationNamesForSentence;
extern TextTable<3, 30> govTypes;
extern TextTable<3, 30> popGrowthRates;
extern TextTable<13, 30> specialAbilitiesText;
extern TextTable<19, 200> specialAbilityEffectsText;
extern TextTable<11, 200> govEffectsText;
extern TextTable<7, 200> slsTitles;
extern TextTable<16, 200> raceNameInv;
extern TextTable<16, 200> raceNameInvPlural;
extern TextTable<10, 1024> gameSetupHoverText;
extern TextTable<57, 200> customizeRaceText;
extern TextTable<10, 1024> aptitudeDescriptions;
extern TextTable<13, 1024> specialAbilityHoverText;
extern TextTable<3, 1024> governmentTypeTooltip;
extern TextTable<7, 1024> slsDescriptions;
extern TextTable<11, 1024> playerWin_conclusionText;
extern RecordTable<PlacedText> startStarNames;    // the screen draws their places anew
extern TextTable<7, 1024> selectOppHoverText[4];  // philosophies, temperaments, behaviours, relation

// --- Diplomacy

extern TextTable<36, 200> treatyNames;
extern TextTable<25, 200> diplomacyMiscText;
extern TextTable<4, 200> giveSystemText;
extern TextTable<2, 200> surrenderText;
extern TextTable<12, 200> raceReportTitles;
extern TextTable<4, 512> raceReportEvents;
extern TextTable<1, 30> raceReportMisc;
extern TextTable<35, 1024> pactsTooltips;
extern TextTable<12, 1024> pc_treaty_tooltips;
extern TextTable<12, 1024> pc_cancelTreaty_tooltips;
extern TextTable<6, 1024> pc_requests_tooltips;
extern TextTable<13, 1024> pc_demands_tooltips;
extern TextTable<5, 1024> pc_offers_tooltips;
extern TextTable<4, 1024> pc_declarations_tooltips;
extern TextTable<8, 1024> pc_threats_tooltips;
extern RecordTable<PlacedText> diplomacyScrnRaceInfo;

// --- Messages

extern RecordTable<MessageTextRecord> TurnMessageTexts, CommandMessageTexts, DiplomaticMessageTexts;

// Entry 2 k + v is variant v of deal k: 0 for what the other race did, 1 for what the player's race did.
extern RecordTable<MessageTextRecord> DiplomaticDealTexts;

// --- Lines of dialogue: greetings (line n of race r is entry 10 r + n), proposals and replies

extern TextTable<111, 300> greetings;
extern TextTable<291, 300> proposals;
extern TextTable<431, 300> responses;

// How many of the five lines of a block are in use. Block b of the proposals has the lines 5 b + 1 to 5 b + 5. Count d
// of the replies belongs to the five lines from 11 (d = 0), 26 (d = 1) and 26 + 5 d (d from 2 on).
extern RecordTable<u8> proposalCounts, responseCounts;

// --- News, statistics, events, invasion

extern TextTable<56, 200> newsMsgs;
extern TextTable<10, 200> officeText;
extern TextTable<18, 200> guiMsgs;
extern TextTable<4, 200> specialEventText;
extern TextTable<21, 200> specialEventBonusesText;
extern TextTable<15, 200> invasionTitles;
extern TextTable<23, 30> invasionUnitNames;
extern TextTable<9, 200> orbitalOptionsText;
extern TextTable<13, 200> groundCombatText;
extern TextTable<3, 1024> invasionQuestionText;

// --- Help, by help page

extern TextTable<22, 200> helpTitles;
extern TextTable<22, 1024> screenHelpText;
