// The rows of the text tables of dialogues, options, saved games and mods. Languages and mods rely on the numbers.
#pragma once

#include <cstdint>

// dialogueOptionText
enum class DialogueOption : std::uint8_t {
  Yes,
  No,
  Ok,
  Cancel,
  Close,
  Help,
  Next,
  Previous,
  GotIt,
  Skip,
  FirstOption,
  SecondOption,
  ThirdOption
};

// miscText
enum class MiscText : std::uint8_t {
  Name = 3,
  Summary,
  Goal,
  Hint,
  SaveNamePrompt = 8,
  OutOfCommunicationRange,
  Governor = 11
};

// tooltipsText
enum class TooltipText : std::uint8_t {
  OpponentNeeded,
  SaveSuccessful,
  LoadSuccessful,
  Saving,
  RaceNeededByMissions,
  FieldFixedByMissions = 6,
  Total = 10,
  ShortBy = 15,
  InProgress,
  UnableToColonize,
  AlreadyColonized,
  TerraformingRequired,
  NoColonizer,
  RaceWithoutTemplate,
  OnlyAllies
};

// exitMenuText
enum class ExitMenuText : std::uint8_t { Title, ToMenu, OutOfGame, Question, QuestionWithoutAutosave };

// declareWarConfirmation, playForeverText, confirmFleetScrap, surrenderText
enum class ConfirmationText : std::uint8_t { Title, Question };

// loadingScreen
enum class LoadingText : std::uint8_t { PleaseWait, LoadingBodies };

// moddingMenu
enum class ModdingText : std::uint8_t { Author, Version, BuiltFor, Enabled, Title, Name, Descriptions, Details };

// preGameSetupText
enum class PreGameText : std::uint8_t { GameDifficulty, RandomEvents, RandomEventFrequency };

// combatManagerText
enum class CombatManagerText : std::uint8_t {
  AssistQuestion,
  Losses,
  Survivors,
  Draw,
  WeRetreated,
  TheyRetreated,
  CombatResult
};

// chanceForVictoryText
enum class VictoryChance : std::uint8_t { Title, VeryUnlikely, Unfavorable, Even, Favorable, VeryLikely };

// autoBuildOptionsText
enum class GovernorText : std::uint8_t {
  Title,
  TreasuryAllocation,
  PollutionControl,
  Terraforming,
  Orbitals,
  BuildShipyards,
  BuildStarbase,
  BuildStargate,
  Defenses,
  BuildBarracks,
  BuildMissileDefense,
  BuildBeamDefense,
  WhenAvailable
};

// optionsText
enum class OptionsText : std::uint8_t {
  General,
  Video,
  Audio,
  Resolution,
  CinematicQuality,
  Windowed,
  Borderless,
  Fullscreen,
  VSync,
  AntiAliasing,
  AnisotropicFiltering,
  TextureQuality,
  ShowFps,
  Video720p,
  Video1080p,
  Volume,
  Mute,
  Master,
  Music,
  Effects,
  Cinematics,
  Interface,
  NewsReports,
  TechReports,
  EncounterScenes,
  AutoSelectIdle,
  DestroyColonizer,
  AutoSaves,
  LockEndOfTurn,
  SystemTime,
  ZoomSpeed,
  RestartRequired,
  RestartNotice,
  TextureQualityTooltip,
  SwitchShipOnClick,
  SwitchShipOnClickTooltip,
  AutoEndTurn,
  AutoEndTurnTooltip,
  InstancedCombat,
  InstancedCombatTooltip
};

// saveGameInterfaceText
enum class SaveGameText : std::uint8_t {
  EmptySlot,
  Slot,
  Autosave,
  Playtime,
  Government = 5,
  Year,
  Treasury,
  Colonies,
  Opponents,
  Homeworld,
  Version,
  SaveSelected,
  SelectToSave,
  LoadSelected,
  SelectToLoad,
  Incompatible,
  Autosaves
};

// saveGameConfirmationTexts
enum class SaveConfirmationText : std::uint8_t {
  DeleteTitle,
  DeleteQuestion,
  OverwriteTitle,
  OverwriteQuestion,
  LoadTitle,
  LoadQuestion
};
