// The rows of the text tables of the news, the statistics and invasions. Languages and mods rely on the numbers.
#pragma once

#include <cstdint>

// newsMsgs
enum class NewsText : std::uint8_t {
  GreetingTrusted,
  GreetingRespected,
  GreetingReliable,
  GreetingMostWatched,
  GreetingHeadlines,
  GreetingBalanced,
  GreetingAllYouNeed,
  GreetingSpeedOfLight,
  TopStory,
  FirstStory,
  TodayInTheNews,
  SpecialReport,
  JustIn,
  BreakingNews,
  InOtherNews,
  NextStory,
  GalaxyAtWar,
  CouncilOpposed,
  CouncilLeaderNamed,
  CouncilWarDeclared,
  BetrayalWithoutWarning,
  BetrayalAllies,
  BetrayalWarBegun,
  AllianceOver,
  AllianceOverWarDeclared,
  InevitableOpening,
  InevitableHope,
  InevitableWarDeclared,
  RelationsWorsened,
  WarBegun,
  RelationsImproved,
  AllianceForged,
  RaceDestroyed,
  RaceFallen,
  RaceVanquished,
  RaceNoMore,
  RaceEliminated,
  IndustrialAccident,
  PlanetTurnedToxic,
  ColonistsFlee,
  FinallySurrendered = 42,
  LeaderSurrendered,
  AgreedToSurrender,
  TopFleet,
  TopMinds,
  TopTechnology,
  TopProductionOpening,
  TopProduction,
  TopExpansion,
  TopEconomy,
  TopPopulation,
  TechDiscovered,
  TechBreakthrough,
  TechRefined
};

// officeText
enum class OfficeText : std::uint8_t {
  NothingToReport = 2,
  GalaxyNews,
  DiplomacyNews,
  MilitaryNews,
  ColonyNews,
  DiscoveryNews,
  ShowOnTurn,
  LowPriorityMessages
};

// guiMsgs
enum class StatisticsText : std::uint8_t {
  FleetScore,
  TechScore,
  ProductionScore,
  ExpansionScore,
  EconomyScore,
  PopulationScore,
  OverallScore,
  Years,
  Yes,
  No,
  TopFleet = 12,
  TopTechnologist,
  TopProducer,
  TopExpansionist,
  TopEconomist,
  TopPopulation
};

// invasionTitles
enum class InvasionText : std::uint8_t {
  FleetAttacking,
  Sector,
  Population,
  Race,
  Control,
  InvaderForce,
  InvaderStrength,
  InvaderUnits,
  DefenderUnits,
  Infrastructure,
  Ship,
  Ships,
  Division,
  Divisions,
  Strength
};

// orbitalOptionsText
enum class OrbitalOptionText : std::uint8_t {
  UseMassDrivers,
  UseBioWeapons,
  Bombard,
  Halt,
  Propaganda,
  Begin,
  End,
  Defeat,
  Victory
};

// groundCombatText
enum class GroundCombatText : std::uint8_t {
  RacialAbility,
  ParasiticRace,
  WarriorRace,
  FanaticalRace,
  GeneticallyEnhanced,
  Xenobiology,
  CombatSuits,
  PersonalShields,
  AndroidSoldiers,
  DefenderBonus,
  HostileClimate,
  Penalty,
  Total
};

// invasionQuestionText
enum class InvasionQuestionText : std::uint8_t { Title, Liberate, FateOfPopulation };

// helpTitles, screenHelpText
enum class HelpTopic : std::uint8_t {
  RaceCustomization,
  Communication,
  Invasion,
  GalaxyMap,
  GameSetup,
  LastTurnEvents,
  OpponentSelection,
  Colony,
  Relations,
  Report,
  TechResearch,
  TacticalCombat,
  ShipDesign,
  Stats,
  Tech,
  Planet,
  GalacticCouncil,
  SelectRace,
  CustomizeRaceGeneral,
  CustomizeRaceTraits,
  CustomizeRaceTechnology,
  RaceStats
};
