// What sets a planet apart: its riches, what earlier peoples left on it, and its history. Saved as they stand.
#pragma once

#include "foundation/Codes.h"
#include "foundation/Ids.h"

enum class Deposit : u32 { None, Natives, LifeForms, Gems, Gold, Vistas, Monuments };

constexpr bool IsLiving(Deposit deposit) {
  return deposit == Deposit::Natives || deposit == Deposit::LifeForms;
}
constexpr bool IsMineral(Deposit deposit) {
  return deposit == Deposit::Gems || deposit == Deposit::Gold;
}

// Where there is something to dig for.
enum class Site : u32 {
  None,
  Ruins,
  Debris,
  AlienBase,
  AlienShips,
  AlienLab,
  RobotFactory,
  WonderMachines,
  WeaponsCache,
  PiratesBooty,
  ExtinctCivilization,
  AncientCities,
  RaidersBooty
};

// What a dig brings.
enum class Find : u32 {
  None,
  GalacticCenters,  // knowledge of a building
  AgronomicCenters,
  RoboticFactories,
  CyberneticCenters,
  PlanetaryBeamDefense,
  Stargates,
  EntertainmentMecca,
  PropulsionResearch,  // research points, in the order of a race's research entries
  ArmorResearch,
  ElectronicsResearch,
  BioTechResearch,
  WeaponsResearch,
  ConstructionResearch,
  AllResearch,
  Treasure,
  FirstTechnology,  // GetFindTechnology tells which
  LastTechnology = 46
};

enum class WorldStatus : u32 { World, Homeworld, LostWorld, LostHomeworld };
