// The rows of the text tables of diplomacy and the reports on races. Languages and mods rely on the numbers.
#pragma once

#include <cstdint>

// diplomacyMiscText
enum class DiplomacyText : std::uint8_t {
  None,
  CommunicationsNotOpen,
  RequestCommunications,
  TranslatorNeeded,
  Cancel,
  Continue,
  EndCommunication,
  NextPage,
  PreviousPage,
  ChooseValidSystem = 10,
  SelectValidPlanet,
  NoSystems,
  ChooseSystem,
  SelectSector,
  GiveTech,
  ReceiveTech,
  AgainstUs,
  TheirObligation,  // before an agreement that binds the other race; empty in English
  FromThe,
  System,
  Sector,
  Receive,
  Give,
  AfterGovernment  // in the title over a race's words; empty in English
};

// giveSystemText
enum class GiveSystemText : std::uint8_t { GiveTitle, GiveQuestion, DemandTitle, DemandQuestion };

// raceReportTitles
enum class RaceReportText : std::uint8_t {
  KnownAllies,
  KnownEnemies,
  GovernmentType,
  Behaviour,
  Temperament,
  Philosophy,
  LastUpdated,
  RelatedEvents,
  Never,
  Unknown,
  Year,
  Report
};

// raceReportEvents
enum class RaceEventText : std::uint8_t { Line, FirstContact, RelationsChanged, ToldOfRace };

// raceReportMisc
enum class RaceReportMiscText : std::uint8_t { None };

// councilText
enum class CouncilText : std::uint8_t {
  Opening,
  TwoNominees,
  OneNominee,
  PlayersTurn,
  Support,
  OwnNomination,
  Abstention,
  NoLeader,
  LeaderRecord,
  MajorityTitle,
  AcceptLeader,
  NominateOurselves,
  Votes,
  TotalVotes,
  ProjectedVotes,
  Relationship,
  Outlook,
  Abstain
};

// diplomacyScrnRaceInfo
enum class RaceInfoHeading : std::uint8_t { Enemies, Allies, Treaties };
