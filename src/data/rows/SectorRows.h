// The rows of the text tables of the sector screen. Languages and mods rely on the numbers.
#pragma once

#include <cstdint>

// sv_miscText
enum class SectorText : std::uint8_t {
  InCombat,
  Moves = 2,
  None,
  Scanning,
  ScannersDamaged,
  ScannersDestroyed,
  PointAtTarget,
  UnableToScan,
  OwnStatusVisible,
  BlockedByRadiation,
  BlockedByAtmosphere,
  Sun,
  AutoModeEngaged,
  PressSpace,
  PleaseWait,
  PreviewTitle,
  ClickToReturn,
  PreviewNotice,
  Effects = 20,
  Damage
};

// sv_scanWindow
enum class ScanText : std::uint8_t {
  Class = 1,
  Role,
  TaskForce,
  StructurePoints,
  Crew,
  Power = 12,
  CoreSystems = 31,
  Weapons,
  Specials,
  Level,
  Initiative,
  Range,
  Arc,
  SpaceMarines
};

// sv_specialStatusText
enum class SpecialStatusText : std::uint8_t { Destroyed, Damaged, Offline, Recharging };

// sv_weaponStatusText
enum class WeaponStatusText : std::uint8_t {
  Destroyed,
  TargetLock,
  OutOfArc,
  Offline,
  Rearming,
  OutOfRange,
  Reloading,
  PowerLow,
  Damaged,
  Ineffective
};

// sectorViewButtonsText
enum class SectorButtonText : std::uint8_t {
  LockTaskForce,
  Done,
  EndRound,
  AutoMode,
  NormalSpeed,
  FastSpeed,
  SkipToEnd,
  MassRetreat
};

// sectorViewCommandButtonsText
enum class SectorCommandText : std::uint8_t { Attack, Communicate, Scan, Wait, Board, Retreat, Fighters, NoRetreat };

// systemsSelectedTitles
enum class SystemsTitle : std::uint8_t { Weapons, Specials };

// sv_targetShipStatusText
enum class TargetStatusText : std::uint8_t {
  Power,
  Structure,
  Crew,
  Cloaked,
  StealthMode,
  NoTarget,
  Scanners,
  Offline,
  Damaged,
  Trade,
  Government,
  Entertainment,
  Farming,
  Industry,
  Research,
  Soldiers,
  Population
};
