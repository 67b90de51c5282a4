// The rows of the text tables of planets, colonies and buildings. Languages and mods rely on the numbers.
#pragma once

#include <cstdint>

// pollutionLevels
enum class PollutionText : std::uint8_t { Low, Medium, High };

// moraleLevels
enum class MoraleText : std::uint8_t { Revolting, Subdued, Content, Devoted, Fanatical };

// planetInfoTitles
enum class PlanetInfoText : std::uint8_t {
  Planet,
  Class,
  Resources,
  Pollution,
  Type,
  Population,
  Morale,
  Workforce,
  Farmers,
  IndustryWorkers,
  Scientists,
  NetIncome,
  Treasury = 13,
  Maintenance,
  EcologyControl = 17,
  System,
  RequiresSurvey,
  ResourcesRequireSurvey,
  CapacityColumn,
  PopulationGrowth,
  Farming,
  HabitableArea,
  FarmingEfficiency,
  PopulationCapacity
};

// planetMiscTitles
enum class PlanetMiscText : std::uint8_t {
  TurnLeft,
  TurnsLeft,
  Build,
  Upgrade,
  Normal = 16,
  FertileSoil,
  RequiresBuilding,
  Uninhabitable,
  None,
  Colonizable = 25,
  NotColonizable,
  RequiresTerraforming,
  Bonus,
  Penalty,
  Bankrupt,
  UnderOccupation,
  Assimilated,
  Enslaved,
  Genocide,
  RushOffer,
  RushSet,
  RushTooDear,
  RushRevert,
  Repair,
  Terraforming = 41,
  AfterTerraforming,
  DugByUs,
  DugByOthers
};

// planetviewTooltips
enum class PlanetTooltip : std::uint8_t {
  PollutionEffects,
  Population,
  Workforce,
  Farming,
  Tourism,
  None,
  ColonyNeeded = 10,
  MaintenanceBreakdown,
  BuildingLimit,
  NetIncomeBreakdown,
  EcologyOptions,
  ClickToSwitch = 16,
  SurveyReport
};

// planetViewNewColonyText
enum class NewColonyText : std::uint8_t { Announcement, OutpostBuiltOn, ClickToContinue };

// planetViewSurveyText
enum class SurveyText : std::uint8_t {
  ArchaeologicalTitle,
  ArchaeologicalBody,
  MineralsTitle,
  BiologicalTitle,
  PlanetaryTitle,
  ReportBody,
  VideoLink,
  EncounterLink,
  SpecialsTitle,
  SpecialsBody
};

// shipBuildingTitles
enum class ShipBuildingText : std::uint8_t { Cost, Turns, Industry };

// defenseBuildingTitles
enum class DefenceBuildingText : std::uint8_t { Soldiers };

// cancelDestroyBuilding
enum class DemolitionText : std::uint8_t {
  CancelUpgradeTitle,
  DestroyTitle,
  CancelUpgradeQuestion,
  DestroyQuestion,
  AbandonLastQuestion,
  AbandonQuestion,
  DowngradeCapitalTitle,
  DowngradeCapitalQuestion
};

// tradeBuildingTitles and its sisters. The first five rows name the figures of one kind of building; the others are the
// same in all.
enum class BuildingText : std::uint8_t {
  // trade
  TraderTraffic = 1,
  TraderIncome = 4,
  // agriculture
  FoodProduced = 1,
  FoodConsumed = 2,
  FoodTrade = 3,
  // industry
  IndustrialCapacity = 0,
  GoodsProduced = 1,
  GoodsTrade = 3,
  // research
  Projects = 1,
  // entertainment
  TourismTraffic = 1,
  TourismIncome = 2,
  // government
  CivilianBuildings = 0,
  SpyTraining = 1,
  TaxIncome = 2,
  // all
  Upgrade = 5,
  BuildingUpgrade = 6,
  Cost = 7,
  Turns = 8,
  Benefit = 10,
  Maintenance = 11,
  Pollution = 12,
};
