// The rows of the text tables of the galaxy map and the lists. Languages and mods rely on the numbers.
#pragma once

#include <cstdint>

// GxyTitles
enum class GalaxyTitle : std::uint8_t {
  Sector,
  System,
  Class,
  DeepSpace,
  UnexploredSystem,
  NeutralSystem,
  Turn,
  Turns,
  ScanStrength,
  Year,
  NotAvailable,
  Round,
  Initiative,
  Defenders,
  Attackers,
  Versus,
  GroundForces
};

// GxyMiscText
enum class GalaxyMiscText : std::uint8_t { Blockaded = 1, Defended, Space = 5, Turns };

// GxyTfTitles
enum class TaskForceTitle : std::uint8_t {
  Name,
  Order,
  Action,
  Troops,
  Eta,
  Supplies,
  TroopsRemaining,
  Orbiting,
  TroopsInOrbit,
  TroopsElsewhere,
  Type
};

// galaxyMapTooltipText
enum class MapButtonTooltip : std::uint8_t { EndTurn, Relations, Research, ShipDesign };

// galaxyMapTooltips
enum class MapTooltip : std::uint8_t {
  LastTurnEvents,
  Statistics,
  GameOptions,
  LockPanel,
  TotalNetIncome,
  TotalIncome,
  Colonies,
  Tribute,
  MonetaryAid,
  Ships,
  TotalExpenses
};

// legendText
enum class LegendText : std::uint8_t {
  Title,
  StarNames,
  ShipNames,
  TerritoryMap,
  ScannerMap,
  ResupplyMap,
  CommunicationMap,
  Grid,
  MajorTradeRoutes,
  MinorTradeRoutes,
  LocalTradeRoutes,
  Missions,
  Orbitals
};

// galaxyMapLegendHoverText
enum class LegendTooltip : std::uint8_t {
  StarNames,
  TerritoryMap,
  ScannerMap,
  ResupplyMap,
  CommunicationMap,
  Grid,
  MajorTradeRoutes,
  MinorTradeRoutes,
  LocalTradeRoutes
};

// objectListViewTitles
enum class ObjectListText : std::uint8_t {
  Fleet,
  Communications,
  Colonies,
  Journal,
  NextIdleTaskForce,
  NextColony,
  Planets,
  InCombat,
  InTransit,
  NoCommunications
};

// fleetListColumnNames
enum class FleetColumnText : std::uint8_t {
  Name,
  Location,
  Sector,
  Units,
  Type,
  Orders,
  Target,
  Status,
  Maintenance,
  Scrap,
  Strength
};

// colonyListColumnNames
enum class ColonyColumnText : std::uint8_t {
  Name,
  Type,
  Defenses,
  Orbitals,
  NetIncome,
  Population,
  ShipQueue,
  Buildings
};

// visitedPlanetList
enum class PlanetColumnText : std::uint8_t { Planets, Size, Reports, Star, Locate, Colonize };

// shipTfDetailHeaders
enum class ShipColumnText : std::uint8_t { Ship, Crew, Level, Structure };

// refitWindowText
enum class RefitText : std::uint8_t { Name, Type, Refit, Design, Turns, Cost, SelectShipsToRefit, NoShips };

// galaxyOrderDisabledReasons
enum class OrderRefusal : std::uint8_t {
  PodsNeedRefit,
  PodsDamaged,
  NoColonizerPods,
  NoTroopPods,
  NoTroopsToUnload,
  NoTroopRoom,
  NotColonized,
  NotInOrbit,
  PlanetDefended,
  OutOfCommunicationRange,
  NoShipyard = 12
};

// galaxyMapMessages
enum class MapMessage : std::uint8_t {
  EmptySector,
  AlreadySurveyed,
  GasGiantSurvey,
  GasGiantDig,
  CannotColonize,
  NobodyToInvade,
  OccupiedByAlly,
  Defended,
  NoTroopsToLoad,
  CannotUnload,
  NothingToBombard,
  BombardingOwnColony,
  LeavesSupplyRange,
  BombardTitle,
  BombardQuestion,
  OrdersReceived,
  UnderArmistice
};

// commandPointText
enum class CommandPointText : std::uint8_t { Technology, NonCombatants, Ships, Starbase, Cost, Negative };
