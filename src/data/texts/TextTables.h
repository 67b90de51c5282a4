// Every text that the player reads and that a language or a mod may replace, grouped by the room that reads it. The
// texts are UTF-8 with markup: a back-quote is a line break, "%1%" a place for FormatString, "|" a tab marker.
#pragma once

#include "data/RecordTable.h"
#include "data/codes/Agreement.h"
#include "data/codes/Building.h"
#include "data/codes/Climate.h"
#include "data/codes/ColonyKind.h"
#include "data/codes/ColonyPlan.h"
#include "data/codes/CommandMessage.h"
#include "data/codes/CoreSlot.h"
#include "data/codes/DiplomaticMessage.h"
#include "data/codes/EcologyPolicy.h"
#include "data/codes/Order.h"
#include "data/codes/PlanetFeatures.h"
#include "data/codes/RaceTraits.h"
#include "data/codes/Relation.h"
#include "data/codes/Reply.h"
#include "data/codes/ShipAction.h"
#include "data/codes/ShipRole.h"
#include "data/codes/ShipType.h"
#include "data/codes/StarType.h"
#include "data/codes/TaskForceType.h"
#include "data/codes/TechStat.h"
#include "data/codes/TurnMessageId.h"
#include "data/codes/Weapons.h"
#include "data/rows/DiplomacyRows.h"
#include "data/rows/GalaxyRows.h"
#include "data/rows/MenuRows.h"
#include "data/rows/NewsRows.h"
#include "data/rows/PlanetRows.h"
#include "data/rows/ResearchRows.h"
#include "data/rows/SectorRows.h"
#include "data/rows/SetupRows.h"
#include "data/texts/TextTable.h"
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

// A message of the turn or of a battle.
struct MessageTextRecord {
  MessageType type;
  char text[300];
};

// --- Dialogues, options, saving, mods

extern TextTable<13, 200, DialogueOption> dialogueOptionText;
extern TextTable<12, 200, MiscText> miscText;
extern TextTable<23, 200, TooltipText> tooltipsText;
extern TextTable<5, 200, ExitMenuText> exitMenuText;
extern TextTable<2, 200, ConfirmationText> declareWarConfirmation;
extern TextTable<2, 200, LoadingText> loadingScreen;
extern TextTable<2, 200, ConfirmationText> playForeverText;
extern TextTable<8, 30, ModdingText> moddingMenu;
extern TextTable<5, 30> difficultyLevels;
extern TextTable<5, 30> randomEventFrequencies;
extern TextTable<5, 30> qualityLevels;
extern TextTable<3, 30> newsReportSetting;
extern TextTable<3, 200> techReportSetting;
extern TextTable<3, 200, PreGameText> preGameSetupText;
extern TextTable<7, 200, CombatManagerText> combatManagerText;
extern TextTable<6, 200, VictoryChance> chanceForVictoryText;
extern TextTable<7, 200, ColonyPlan> autoBuildText;
extern TextTable<13, 200, GovernorText> autoBuildOptionsText;
extern TextTable<40, 200, OptionsText> optionsText;
extern TextTable<18, 200, SaveGameText> saveGameInterfaceText;
extern TextTable<6, 200, SaveConfirmationText> saveGameConfirmationTexts;

// --- Technology and ship design

extern TextTable<6, 30, ResearchField> techFields;
extern TextTable<10, 200, ComponentKind> techTypeName;
extern TextTable<6, 30, WeaponType> weaponTypeName;
extern TextTable<3, 30, RatingText> aptitudeLevelNames;
extern TextTable<13, 30, WeaponEffect> weaponPropertiesText;
extern TextTable<12, 200, ShipType> shipTypes;
extern TextTable<13, 200, ShipRole> shipRolesText;
extern TextTable<4, 30, Mount> sd_weaponMountText;
extern TextTable<6, 200, EmptySelectionText> emptySelectionText;
extern TextTable<6, 200, DesignDialogText> shipDesignDialogText;
extern TextTable<10, 200, DesignNote> shipDesignNotes;
extern TextTable<32, 200, DesignStatText> shipDesignStatsNames;
extern TextTable<3, 30, DiscoveryHeading> discoveryEventsInText;
extern TextTable<4, 200, DiscoveryText> discoveryEventText;
extern TextTable<5, 200> beamModsText;
extern TextTable<8, 200> projectileModsText;
extern TextTable<13, 200, TechInfoText> techInfo;
extern TextTable<6, 200, TechTooltip> techviewTooltips;
extern RecordTable<PlacedText, ResearchField> upTechFields;
extern RecordTable<TechModStat, TechStat> techModStats;
extern RecordTable<SlotStat> slotStats;
inline const SlotStat& GetSlotStats(CoreSlot slot) {
  return slotStats[std::size_t(slot)];
}
inline const SlotStat& GetWeaponSlotStats() {
  return slotStats[allCoreSlots.size()];
}

// --- The sector screen

extern TextTable<22, 1024, SectorText> sv_miscText;
extern TextTable<39, 108, ScanText> sv_scanWindow;
extern TextTable<4, 30, SpecialStatusText> sv_specialStatusText;
extern TextTable<10, 200, WeaponStatusText> sv_weaponStatusText;
extern TextTable<4, 30, Mount> sv_weaponMountText;
extern TextTable<8, 1024, SectorButtonText> sectorViewButtonsText;
extern TextTable<8, 108, SectorCommandText> sectorViewCommandButtonsText;
extern TextTable<2, 108, SystemsTitle> systemsSelectedTitles;
extern TextTable<5, 30, Experience> reputationDef;
extern RecordTable<PlacedText, TargetStatusText> sv_targetShipStatusText;

// --- Planets and colonies

extern TextTable<9, 30, Climate> planetTypes;
extern TextTable<5, 30> planetSizes;
extern TextTable<4, 30> planetResources;
extern TextTable<3, 30, PollutionText> pollutionLevels;
extern TextTable<5, 30, MoraleText> moraleLevels;
extern TextTable<12, 200, ColonyKind> worldTypes;
extern TextTable<4, 200, WorldStatus> colonyTypes;
extern TextTable<6, 200, EcologyPolicy> lmrButton;
extern TextTable<7, 200, Deposit> planetSpecialsName;
extern TextTable<13, 200, Site> planetArtifactsSurveyName;
extern TextTable<13, 5> RomanNumerals;
extern TextTable<27, 200, PlanetInfoText> planetInfoTitles;
extern TextTable<45, 200, PlanetMiscText> planetMiscTitles;
extern TextTable<18, 200, PlanetTooltip> planetviewTooltips;
extern TextTable<3, 200, NewColonyText> planetViewNewColonyText;
extern TextTable<7, 200, Deposit> pv_resources_tooltips;
extern TextTable<7, 200, Deposit> listSpecialsSurveyNames;
extern TextTable<13, 1024, Site> listArtifactSurveyNames;
extern TextTable<47, 200, Find> listArtifactDescripts;
extern RecordTable<PlacedText, SurveyText> planetViewSurveyText;

// --- Buildings: labels by column, descriptions by level

extern TextTable<15, 200, BuildingText> tradeBuildingTitles;
extern TextTable<15, 200, BuildingText> agricultureBuildingTitles;
extern TextTable<15, 200, BuildingText> industryBuildingTitles;
extern TextTable<15, 200, BuildingText> researchBuildingTitles;
extern TextTable<15, 200, BuildingText> entertainmentBuildingTitles;
extern TextTable<15, 200, BuildingText> govBuildingTitles;
extern TextTable<15, 30, BuildingText> orbitalBuildingTitles;
extern TextTable<3, 30, ShipBuildingText> shipBuildingTitles;
extern TextTable<1, 30, DefenceBuildingText> defenseBuildingTitles;
extern TextTable<8, 1024, DemolitionText> cancelDestroyBuilding;
extern TextTable<5, 1024> tradeBuildingInfo;
extern TextTable<5, 1024> agricultureBuildingInfo;
extern TextTable<5, 1024> researchBuildingInfo;
extern TextTable<5, 1024> industryBuildingInfo;
extern TextTable<5, 1024> entertainmentBuildingInfo;
extern TextTable<5, 1024> governmentBuildingInfo;
extern TextTable<5, 1024> orbitalsBuildingInfo;
extern TextTable<5, 1024, Defence> defenseBuildingInfo;

// --- The galaxy map and the lists

extern TextTable<17, 30, GalaxyTitle> GxyTitles;
extern TextTable<7, 30, GalaxyMiscText> GxyMiscText;
extern TextTable<11, 200, TaskForceTitle> GxyTfTitles;
extern TextTable<17, 200> GxyButtonText;
extern TextTable<4, 200, MapButtonTooltip> galaxyMapTooltipText;
extern TextTable<11, 200, MapTooltip> galaxyMapTooltips;
extern TextTable<13, 200, LegendText> legendText;
extern TextTable<9, 200, LegendTooltip> galaxyMapLegendHoverText;
extern TextTable<6, 30> starIdNames;
extern TextTable<10, 200, StarType> starTypes;
extern TextTable<4, 200> nebulaNames;
extern TextTable<10, 200, ObjectListText> objectListViewTitles;
extern TextTable<11, 200, FleetColumnText> fleetListColumnNames;
extern TextTable<8, 200, ColonyColumnText> colonyListColumnNames;
extern TextTable<6, 30, PlanetColumnText> visitedPlanetList;
extern TextTable<4, 200, ShipColumnText> shipTfDetailHeaders;
extern TextTable<2, 200, ConfirmationText> confirmFleetScrap;
extern TextTable<8, 200, RefitText> refitWindowText;
extern TextTable<17, 30, TaskForceType> taskforceTypesText;
extern TextTable<33, 200, Order> ordersText;
extern TextTable<25, 200, ShipAction> actionsText;
extern TextTable<17, 200> galaxyOrderPromptText;
extern TextTable<13, 200, OrderRefusal> galaxyOrderDisabledReasons;
extern TextTable<17, 200, MapMessage> galaxyMapMessages;
extern TextTable<6, 30, CommandPointText> commandPointText;
extern TextTable<10, 1024, StarType> starClassDescription;

// --- Set-up and races

extern TextTable<5, 30> qtyStarsText;
extern TextTable<7, 30> qtyAnomaliesText;
extern TextTable<2, 30> galaxyScenarioText;
extern TextTable<10, 30> maxQtyPlanetsPerSystemText;
extern TextTable<2, 30> habitablePlanetsText;
extern TextTable<2, 200, NewGameTooltip> newgameTooltips;
extern TextTable<7, 30, Philosophy> philosophies;
extern TextTable<2, 30, Temperament> temperaments;
extern TextTable<2, 30, Behaviour> behaviours;
extern TextTable<8, 30, Relation> raceRelationNames;
extern TextTable<8, 30, Relation> raceRelationNamesForSentence;
extern TextTable<3, 30, Government> govTypes;
extern TextTable<3, 30> popGrowthRates;
extern TextTable<13, 30, Ability> specialAbilitiesText;
extern TextTable<19, 200, AbilityEffectText> specialAbilityEffectsText;
extern TextTable<11, 200, GovernmentEffect> govEffectsText;
extern TextTable<7, 200, StoryBonus> slsTitles;
extern TextTable<16, 200> raceNameInv;
extern TextTable<16, 200> raceNameInvPlural;
extern TextTable<10, 1024, SetupTooltip> gameSetupHoverText;
extern TextTable<57, 200, RaceText> customizeRaceText;
extern TextTable<10, 1024> aptitudeDescriptions;
extern TextTable<13, 1024, Ability> specialAbilityHoverText;
extern TextTable<3, 1024, Government> governmentTypeTooltip;
extern TextTable<7, 1024, StoryBonus> slsDescriptions;
extern TextTable<11, 1024> playerWin_conclusionText;
extern RecordTable<PlacedText> startStarNames;    // the screen draws their places anew
extern TextTable<7, 1024> selectOppHoverText[4];  // philosophies, temperaments, behaviours, relation

// --- Diplomacy

extern TextTable<36, 200, Agreement> treatyNames;
extern TextTable<25, 200, DiplomacyText> diplomacyMiscText;
extern TextTable<4, 200, GiveSystemText> giveSystemText;
extern TextTable<2, 200, ConfirmationText> surrenderText;
extern TextTable<12, 200, RaceReportText> raceReportTitles;
extern TextTable<4, 512, RaceEventText> raceReportEvents;
extern TextTable<1, 30, RaceReportMiscText> raceReportMisc;
extern TextTable<18, 512, CouncilText> councilText;
extern TextTable<35, 1024, Agreement> pactsTooltips;
extern TextTable<12, 1024> pc_treaty_tooltips;
extern TextTable<12, 1024> pc_cancelTreaty_tooltips;
extern TextTable<6, 1024> pc_requests_tooltips;
extern TextTable<13, 1024> pc_demands_tooltips;
extern TextTable<5, 1024> pc_offers_tooltips;
extern TextTable<4, 1024> pc_declarations_tooltips;
extern TextTable<8, 1024> pc_threats_tooltips;
extern RecordTable<PlacedText, RaceInfoHeading> diplomacyScrnRaceInfo;

// --- Messages

extern RecordTable<MessageTextRecord, TurnMessageId> TurnMessageTexts;
extern RecordTable<MessageTextRecord, CommandMessage> CommandMessageTexts;
extern RecordTable<MessageTextRecord, DiplomaticMessage> DiplomaticMessageTexts;

// Two entries for each DiplomaticOption, one for each DealSide.
extern RecordTable<MessageTextRecord> DiplomaticDealTexts;

// --- Lines of dialogue: greetings (line n of race r is entry 10 r + n), proposals and replies

extern TextTable<111, 300> greetings;
extern TextTable<291, 300> proposals;
extern TextTable<431, 300, Reply> responses;

// How many of the five lines of a block are in use. Block b of the proposals has the lines 5 b + 1 to 5 b + 5. Count d
// of the replies belongs to the five lines from 11 (d = 0), 26 (d = 1) and 26 + 5 d (d from 2 on).
extern RecordTable<u8> proposalCounts, responseCounts;

// --- News, statistics, events, invasion

extern TextTable<56, 200, NewsText> newsMsgs;
extern TextTable<10, 200, OfficeText> officeText;
extern TextTable<18, 200, StatisticsText> guiMsgs;
extern TextTable<4, 200> specialEventText;
extern TextTable<21, 200> specialEventBonusesText;
extern TextTable<15, 200, InvasionText> invasionTitles;
extern TextTable<23, 30> invasionUnitNames;
extern TextTable<9, 200, OrbitalOptionText> orbitalOptionsText;
extern TextTable<13, 200, GroundCombatText> groundCombatText;
extern TextTable<3, 1024, InvasionQuestionText> invasionQuestionText;

// --- Help, by help page

extern TextTable<22, 200, HelpTopic> helpTitles;
extern TextTable<22, 1024, HelpTopic> screenHelpText;
