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

using UrgentMatterList = std::vector<AttributeWrapper<UrgentMatters>>;
using ControversyList = std::vector<AttributeWrapper<EControversies>>;
using DialogCandidates = std::vector<std::pair<double, AiDialogOption>>;

void BuildUrgentMatters(int race, UrgentMatterList& out);               // empties the list first
void BuildControversies(int own, int addressee, ControversyList& out);  // appends
void BuildDialogOptionList(int proposer, int addressee, bool canCommunicate, std::vector<AiDialogOption>& out);
void BuildCandidateOptions(int own, int addressee, float voteRatio, const UrgentMatterList& matters,
                           const ControversyList& controversies, const std::vector<AiDialogOption>& options,
                           DialogCandidates& out, bool quiet);
// False when a third race's state no longer fits the proposal about it that waits for the addressee.
bool IsThirdRaceOptionSensible(int proposer, int addressee, DiplomaticOption optionType);
// True when it may be raised now; the proposer's terms for the addressee are filled in then.
bool ValidateDialogOption(int own, int addressee, const AiDialogOption& option);
float GetVoteShare(int race);  // of all the votes in the galactic council
float ScoreOptionForRace(int race, int otherRace, const AiDialogOption& option);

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

void MakeFirstContact(int race1, int race2);
void NotifyRelationChange(Relation oldRelation, Relation newRelation, int race, int otherRace);
void LearnRaceDetails(int known, int learner);
void AddToleranceModifier(class CRace& race, int otherRace, float change, int turns);
void DriftTolerance(int race, int otherRace);
void EnemyOfMyEnemy(int victim, int aggressor, Relation newRelation);

// Scraps ships of a computer race that is over its command points.
void RescueCommandPoints(int race);
