// The figures of a technology. Each kind of component numbers its own, so the values repeat.
#pragma once

#include "foundation/Codes.h"
#include "foundation/Ids.h"

enum class TechStat : int {
  // BioTech and Construction: what they change, in percent
  Terraforming,
  PopulationGrowth,
  Workforce,
  Farming,
  Industry,
  Research,
  BoardingCombat,
  GroundCombat,
  Diplomacy,
  PollutionControl,
  Espionage,
  BiologicalAttacks,
  WasteControl,
  PollutionResistance,

  // Components with one figure have only the first; special components label theirs in listAllMisc
  First = 1,
  Second,
  Third,

  // Engines
  Speed = 1,
  SpeedInAnomalies,
  Maneuverability,
  Initiative,

  // Generators
  Power = 1,
  Recharge,
  PowerGainPercent = 10,
  RechargePercent = 20,

  // Armour
  Absorption = 1,
  SelfRepair,

  // Sensors
  SensorRange = 1,
  SensorStrength,
  SensorsInAnomalies,

  // Ship weapons
  LeastDamage = 2,
  MostDamage,
  WeaponRange,

  // Life support
  CrewProtection = 1,
  BoardingDefence,

  // Cloak and stealth
  HidingJamming = 2,

  // Transporters and assault shuttles
  TransporterRange = 2,
  ShuttleRange = 1,

  // Equipment of soldiers
  GroundStrength = 1,
  AgainstOldRaces,

  // Interstellar Com
  ComRange = 1,  // sub-sectors
  ComInAnomalies,
  ComRangeInUnits = 10,

  // Interstellar Broadcasting
  BroadcastTrade = 1,
  BroadcastTourism,
  BroadcastRange,

  // Logistics
  SupplyTurns = 1,
  CommandPoints,
  CommandPointsPerStarbase,
};

inline constexpr auto allModifierStats = CodesFromTo<TechStat::Terraforming, TechStat::PollutionResistance>();
