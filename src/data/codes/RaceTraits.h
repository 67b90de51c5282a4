// What sets a race apart from the others. Saves and race templates hold these numbers as they stand.
#pragma once

#include "foundation/Codes.h"
#include "foundation/Ids.h"

// Unknown: what a race remembers of another before it has learnt its ways.
enum class Government : u32 { Totalitarian, Representative, Unification, Unknown = ~0u };
enum class Philosophy : u32 {
  Expansionist,
  Warrior,
  Industrialist,
  Agrarian,
  Trader,
  Scholar,
  Technologist,
  Unknown = ~0u
};
enum class Temperament : u32 { Passive, Aggressive, Unknown = ~0u };
enum class Behaviour : u32 { Isolationist, Social, Unknown = ~0u };

// What a government changes, in percent: a column of GovernmentTypeModifiers and a row of govEffectsText.
enum class GovernmentEffect : u8 { Tax, Trade, Research, Industry, Farming, MaintenanceCosts, ShipCosts };
inline constexpr auto allGovernmentEffects = CodesFromTo<GovernmentEffect::Tax, GovernmentEffect::ShipCosts>();

enum class Ability : u32 {
  Creative,
  Devious,
  Resourceful,
  Parasitic,
  Omniscient,
  Telepathic,
  Transient,
  Immaterial,
  QuasiImmortal,
  Warrior,
  Fanatical,
  EcoAdaptive,
  Repulsive,
  None = 255,  // an empty slot
};

// What the missions can bring the player's race.
enum class StoryBonus : u32 {
  HowToFightLegends,
  DevudoJunkyards,
  VudazizWarriors,
  LezgoonTelepaths,
  MindShieldDevice,
  KamzakFanatics,
  CrystalJumpDrives
};
inline constexpr auto allStoryBonuses = CodesFromTo<StoryBonus::HowToFightLegends, StoryBonus::CrystalJumpDrives>();

template <typename T>
using ByStoryBonus = CodeArray<StoryBonus, T, allStoryBonuses.size()>;

// The race slots that rules name.
constexpr int ruzoruvRace = 0, devudoRace = 1, duduvoRace = 2, harkanRace = 3, humanRace = 4, kamzakRace = 5,
              rezidivRace = 6, vudazizRace = 7, lezgoonRace = 8, doveviRace = 9, rivozadRace = 10;

constexpr bool IsOldRace(int race) {
  return race == harkanRace || race == rezidivRace || race == rivozadRace;
}
