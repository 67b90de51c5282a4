// The special components: the rows of listAllMisc. Ships carry some of them; the others serve soldiers or the race.
#pragma once

#include "foundation/Codes.h"
#include "foundation/Ids.h"

enum class Special : u32 {
  None,
  SupplyBays,
  ColonyPods,
  TroopPods,
  JumpEngines,
  WarpDisruptors,
  CombatSuit,
  PoweredFrame,
  Shields,
  PersonalShields,
  InterstellarCom,
  InterstellarBroadcasting,
  UniversalTranslator,
  Logistics,
  Cloak,
  Stealth,
  LifeSupportSystems,
  AutoRepairBots,
  ReactivePlating,
  Transporters,
  EnergyCondensators,
  Tanks,
  CombatMech,
  BattleDrone,
  BattleDroid,
  ArmoredPersonnelCarrier,
  AirFighter,
  AirBomber,
  Hovercraft,
  Hoverpod,
  HeavySlugRifle,
  HandPhaser,
  TractorBeam,
  FighterBays,
  CoilRifle,
  SonicProjector,
  IonCarbine,
  SparkCaster,
  NeutronCarbine,
  CrystalLance,
  GravitonRifle,
  ShipArmory,
  AssaultShuttles,
  DeepSpaceScanner,
  AuxiliaryPods,
  SurveyInstruments,
};

constexpr int specialSlots = 8;
constexpr u32 troopsPerPod = 5000, fightersPerBay = 5;

constexpr bool IsPod(Special special) {
  return special == Special::ColonyPods || special == Special::TroopPods;
}
constexpr bool IsBoardingGear(Special special) {
  return special == Special::Transporters || special == Special::AssaultShuttles;
}
constexpr bool IsHidingDevice(Special special) {
  return special == Special::Cloak || special == Special::Stealth;
}
