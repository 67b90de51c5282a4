// The messages that a turn leaves for the office window.
#pragma once

#include "foundation/Codes.h"
#include "foundation/Ids.h"

// Its number is that of its row in TurnMessageTexts. Diplomatic and Deal have their texts in other tables.
enum class TurnMessageId : u32 {
  Welcome = 0,
  GameWon = 1,
  GameLost = 2,
  WeOpenedFireInSystem = 3,
  WeOpenedFireInSector = 4,
  TheyOpenedFireInSystem = 5,
  TheyOpenedFireInSector = 6,
  PlanetTaken = 7,
  InvasionRepelled = 8,
  DefenceHeld = 9,
  PlanetLost = 10,
  PlanetTakenAndAbandoned = 11,
  ShipBuilt = 12,
  Colonized = 13,
  TechImproved = 14,
  TechDiscovered = 15,
  TechBreakthrough = 16,
  FocusTechComplete = 17,
  FacilityBuilt = 18,
  FacilityDestroyed = 19,
  OrbitalBuilt = 20,
  DefenceBuilt = 21,
  DefenceDestroyed = 22,
  OrbitalDestroyed = 23,
  ColonyDestroyed = 24,
  WeDestroyedColony = 25,
  WeLiberated = 26,
  OurPeopleLiberated = 27,
  WeSubjugated = 28,
  OurPeopleSubjugated = 29,
  WeExterminated = 30,
  OurPeopleExterminated = 31,
  WeExterminatedAndAbandoned = 32,
  Terraformed = 33,
  TerraformingFinished = 34,
  ClimateSpoiled = 35,
  ClimateRecovered = 36,
  RaceDefeated = 37,
  PlainText = RaceDefeated,  // that row shows whatever text it is given
  HeardOfRace = 38,
  SystemExplored = 39,
  PlanetSurveyed = 40,
  SystemSurveyed = 41,
  AwaitsOrders = 42,
  TaskForceDestroyed = 43,
  ShipDestroyedInFleet = 44,
  ArrivedInOrbit = 45,
  RepairsCompleted = 46,
  SoldierTrainingBegun = 47,
  BlockadePreventsWork = 48,
  BlockadeDelaysWork = 49,
  NativesFound = 50,
  LifeFormsFound = 51,
  GemsFound = 52,
  GoldFound = 53,
  VistasFound = 54,
  MonumentsFound = 55,
  AncientRuinsFound = 56,
  ShipDebrisFound = 57,
  AlienBaseFound = 58,
  HiddenShipsFound = 59,
  AlienLaboratoryFound = 60,
  RobotFactoryFound = 61,
  WonderMachinesFound = 62,
  WeaponsCacheFound = 63,
  PiratesBootyFound = 64,
  ExtinctCivilizationFound = 65,
  AncientCitiesFound = 66,
  RaidersBootyFound = 67,
  Resupplied = 68,
  OutOfSupplies = 69,
  Repaired = 70,
  Refitted = 71,
  Upgraded = 72,
  TroopsTakenOn = 73,
  FightersTakenOn = 74,
  HyperspaceExitMissed = 75,
  LostInHyperspace = 76,
  NothingLeftToExplore = 77,
  DigCompleted = 78,
  AncientRuinsYield = 79,
  ShipDebrisYield = 80,
  AlienBaseYield = 81,
  HiddenShipsYield = 82,
  AlienLaboratoryYield = 83,
  RobotFactoryYield = 84,
  WonderMachinesYield = 85,
  WeaponsCacheYield = 86,
  PiratesBootyYield = 87,
  ExtinctCivilizationYield = 88,
  AncientCitiesYield = 89,
  RaidersBootyYield = 90,
  ArrivedAtDestination = 91,
  MonetaryAidExpired = 92,
  SuppliesAidExpired = 93,
  TreasuryNegative = 94,
  TreasuryNewLow = 95,
  MinorNotice = 96,   // any text
  UrgentNotice = 97,  // any text
  Diplomatic = 98,    // its text is a DiplomaticMessage
  Deal = 99,          // and the five numbers after it; its text is one of DiplomaticDealTexts
};

// For runs of messages that stand in the order of another family, such as the sites from AncientRuinsFound on.
constexpr TurnMessageId MessageAfter(TurnMessageId first, u32 steps) {
  return TurnMessageId(ToNumber(first) + steps);
}

// The higher, the earlier in its section. Above Low it keeps the turn from ending by itself.
enum class MessagePriority : i32 {
  Low = 1,
  Usual = 2,
  Notable = 3,
  High = 4,
  Urgent = 5,
};

// What a message of a turn or of a battle is about; it decides the colour.
enum class MessageType : u8 {
  Information = 0,
  Announcement = 1,
  Event = 2,
  Diplomacy = 3,
  Arrival = 4,
  Combat = 5,
  Damage = 6,
  Losses = 7,
  Boarding = 8,
  Sector = 9,
};
