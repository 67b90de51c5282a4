// The rows of the text tables of technologies and the design of ships. Languages and mods rely on the numbers.
#pragma once

#include <cstdint>

// aptitudeLevelNames
enum class RatingText : std::uint8_t { Poor, Average, Good };

// emptySelectionText
enum class EmptySelectionText : std::uint8_t {
  SelectSpecial,
  SelectWeapon,
  SpecialSlot,
  FrontWeaponSlot,
  BackWeaponSlot,
  RearWeaponSlot
};

// shipDesignDialogText
enum class DesignDialogText : std::uint8_t { DiscardChanges, Yes, No, UnableToSave = 4, Ok };

// shipDesignNotes
enum class DesignNote : std::uint8_t {
  None,
  NegativeSpace,
  FiringArc,
  ShipDesigns,
  StationDesigns,
  UnsavedChanges,
  Saved,
  SavedAndReplaced,
  NotOnThisHull,
  NotBeside
};

// shipDesignStatsNames
enum class DesignStatText : std::uint8_t {
  Name,
  Cost,
  Industry,
  AvailableSpace,
  Structure,
  StructurePoints,
  RepairsPerTurn,
  Weapons,
  PowerAvailable,
  PowerUsageRange,
  Supplies,
  PowerUse = 22,
  SpaceUse,
  Emplacements,
  Launchers,
  MountTypes,
  LightMount,
  RegularMount,
  HeavyMount,
  Ammo,
  Range
};

// discoveryEventsInText
enum class DiscoveryHeading : std::uint8_t { Discovery, Breakthrough, Refinement };

// discoveryEventText
enum class DiscoveryText : std::uint8_t { ResearchDetailsIn = 3 };

// techInfo
enum class TechInfoText : std::uint8_t {
  Hidden,
  ScrollDown,
  ScrollUp,
  ScrollUpOrDown,
  Unbalanced,
  TotalResearch,
  TechnicalSpecs,
  LevelMark,
  BreakthroughRequired,
  RefinementPossible,
  LevelModifications,
  FullyRefined,
  Varies
};

// techviewTooltips
enum class TechTooltip : std::uint8_t {
  BreakthroughNeeded,
  BaseChance,
  PlusProgress,
  Bonuses,
  DevudoJunkyards,
  ResourcefulRace
};
