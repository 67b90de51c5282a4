// The rows of the text tables of the set-up of a game and of races. Languages and mods rely on the numbers.
#pragma once

#include <cstdint>

// newgameTooltips
enum class NewGameTooltip : std::uint8_t { StarsAtCentre, StarsSpread };

// specialAbilityEffectsText
enum class AbilityEffectText : std::uint8_t {
  BreakthroughChance,
  Persuasion,
  DiscoveryChance,
  GroundCombat,
  Integration,
  TravelSpeed,
  Morale,
  Habitability,
  PopulationGrowth,
  CommandPoints = 17,
  CommandPointsColumn
};

// gameSetupHoverText
enum class SetupTooltip : std::uint8_t {
  Race,
  Opponents,
  Stars,
  Anomalies,
  Scenario,
  PlanetsPerSystem,
  HabitablePlanets,
  SpecialPlanets,
  Missions,
  Tutorial
};

// customizeRaceText
enum class RaceText : std::uint8_t {
  Aptitudes,
  Buildings,
  Technologies,
  Homeworld,
  Government,
  SpecialAbilities,
  Farming,
  Industry,
  Trade,
  Research,
  BoardingCombat,
  GroundCombat,
  Morale,
  Finance,
  ShipAttack,
  ShipDefense,
  Name,
  System,
  PlanetType,
  PlanetSize,
  Resources,
  CreateTemplate,
  DeleteTemplateTitle,
  DeleteTemplateQuestion,
  NewTemplateName,
  EnterName,
  DeleteTemplate,
  EditTemplate,
  RaceName,
  PluralRaceName,
  GovernmentName,
  GovernmentType,
  PopulationGrowthRate,
  General,
  Traits,
  Techs,
  AvailableTechs,
  SelectedTechs,
  Behaviour,
  Temperament,
  Philosophy,
  TechRequired,
  TechOfKindRequired,
  NameAndLevel,
  Customize,
  Select,
  PointsRemaining,
  PointCost,
  InsufficientPoints,
  CurrentLevel,
  NextLevel,
  RaceStats,
  Bonuses,
  Efficiency,
  Base,
  DoubleClickHint,
  AdvancedRace
};
