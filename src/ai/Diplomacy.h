// How computer players talk: what troubles a race, what it may say, and what comes of an answer.
#pragma once

#include <utility>
#include <vector>

#include "ai/DialogOption.h"
#include "data/codes/Reply.h"
#include "data/codes/Technology.h"
#include "foundation/Random.h"

// An attribute bag with a code: what troubles a race, or troubles it about another one.
template <class Code>
class AttributeWrapper : public Attributes {
 public:
  explicit AttributeWrapper(Code code) : code(code) {}
  Code code;
};

enum class UrgentMatters { LowTreasury = 1, LastColonyThreatened, TooManyWars };

namespace Controversies {
enum class EControversies {
  EnemyNotFought = 1,
  EnemyNotEmbargoed,
  RecklessExpansion,
  Trespassing,
  WarOnOurAlly,
  HelpsOurEnemy,
  AlliedToOurEnemy,
  ThreatensOurColonies,
  ThreatensAllyColonies,
  EmbargoesUs,
  EmbargoesOurAlly,
  AttacksOurShips,
  AttacksOurColonies,
  SettlesNearUs
};
}  // namespace Controversies
using Controversies::EControversies;

using UrgentMatterList = std::vector<AttributeWrapper<UrgentMatters>>;
using ControversyList = std::vector<AttributeWrapper<EControversies>>;
using DialogCandidates = std::vector<std::pair<double, AiDialogOption>>;

// --- What troubles a race (Grievances.cpp)

void BuildUrgentMatters(int race, UrgentMatterList& out);               // empties the list first
void BuildControversies(int own, int addressee, ControversyList& out);  // appends

// --- What it may say (OpenOptions.cpp)

void BuildDialogOptionList(int proposer, int addressee, bool canCommunicate, std::vector<AiDialogOption>& out);
// False when a third race's state no longer fits the proposal about it that waits for the addressee.
bool IsThirdRaceOptionSensible(int proposer, int addressee, DiplomaticOption optionType);

// --- What it would like to say (CandidateOptions.cpp)

void BuildCandidateOptions(int own, int addressee, float voteRatio, const UrgentMatterList& matters,
                           const ControversyList& controversies, const std::vector<AiDialogOption>& options,
                           DialogCandidates& out, bool quiet);
float GetVoteShare(int race);  // of all the votes in the galactic council
float ScoreOptionForRace(int race, int otherRace, const AiDialogOption& option);

// --- The terms of what it chose (ValidateOption.cpp)

// True when it may be raised now; the proposer's terms for the addressee are filled in then.
bool ValidateDialogOption(int own, int addressee, const AiDialogOption& option);

// --- What comes of an answer (DealOutcome.cpp)

// An answer between two computer races, which CAsh::Diplomacy carries out.
struct DiplomacyDeal {
  Reply replyLine;
  i32 colony, race, tributePercent, system;
  DiplomaticOption optionType;
  Technology tech;
  std::pair<u32, u32> location;
};

// What a race does that agreed to a demand about a third one: peace, an embargo or its end, war, no more alliance or
// help.
void FollowThirdRaceDemand(DiplomaticOption optionType, int race, int thirdRace);

void AddToleranceModifier(class CRace& race, int otherRace, float change, int turns);
