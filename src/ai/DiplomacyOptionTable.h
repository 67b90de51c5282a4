// The taste of the computer players in diplomacy: what they like to propose, what makes them propose it, how they judge
// what they are offered, and the lines with which they answer.
//
// Weights are added to a score and default to 0, factors multiply it and default to 1.
#pragma once

#include "ai/Grievances.h"
#include "data/codes/RaceTraits.h"
#include "data/codes/Reply.h"
#include "race/diplomacy/DialogOption.h"

class DiplomacyOptionTable {
 public:
  static const DiplomacyOptionTable& Get();

  float GetPhilosophyWeight(Philosophy philosophy, const AiDialogOption& option) const;
  float GetHighRatioWeight(const AiDialogOption& option) const;  // on top, for a race with many votes in the council
  float GetTemperamentFactor(Temperament temperament, const AiDialogOption& option) const;
  float GetRacePairFactor(int raceA, int raceB, const AiDialogOption& option) const;
  float GetCouncilLeaderFactor(bool elected, const AiDialogOption& option) const;
  AiDialogOption GetCounterOption(const AiDialogOption& option) const;  // the same deal as the other side sees it

  // What troubles a race, by its code: weights toward an option, and a factor on top.
  float GetMatterWeight(UrgentMatters matter, Philosophy philosophy, const AiDialogOption& option) const;
  float GetMatterFactor(UrgentMatters matter, const AiDialogOption& option) const;
  float GetControversyWeight(EControversies controversy, const AiDialogOption& option) const;
  float GetControversyFactor(EControversies controversy, const AiDialogOption& option) const;

  float GetRelationAcceptance(Relation relation) const;
  float GetAcceptanceFactor(const AiDialogOption& option) const;
  float GetThirdRaceRelationWeight(Relation relation, const AiDialogOption& option) const;
  float GetGreetingWeight(DiplomaticOption greeting, Philosophy philosophy) const;

  float GetPhilosophyAffinity(Philosophy philosophyA, Philosophy philosophyB) const;
  float GetBehaviourAffinity(Behaviour behaviourA, Behaviour behaviourB) const;
  float GetRacePairWeight(int raceA, int raceB) const;
  int GetRaceDisposition(int raceA, int raceB, bool useScenarioPairs) const;  // -1, 0 or 1

  bool IsAllowedForRepulsive(Relation relation, const AiDialogOption& option) const;
  bool IsMenuRowAllowedForRepulsive(DialogMenu menu, Relation relation, int rowIndex) const;

  Reply PickRandomLine(const AiDialogOption& option) const;           // a yes; None when there is none
  Reply PickRandomLineOrDefault(const AiDialogOption& option) const;  // a no
};
