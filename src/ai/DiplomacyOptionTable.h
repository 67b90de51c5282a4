// The taste of the computer players in diplomacy: what they like to propose, what makes them propose it, how they judge
// what they are offered, and the lines with which they answer. The table is made on first use and never changes.
//
// Weights are added to a score and default to 0, factors multiply it and default to 1. No philosophy stands for any.
#pragma once

#include <map>
#include <optional>
#include <utility>

#include "ai/Diplomacy.h"
#include "data/codes/RaceTraits.h"

class DiplomacyOptionTable {
 public:
  using OptionValues = std::map<u32, float>;  // by the option's key
  using PhilosophyValues = std::map<std::optional<Philosophy>, OptionValues>;

  static const DiplomacyOptionTable& Get();

  static float GetWeight(Philosophy philosophy, const AiDialogOption& option, const PhilosophyValues& weights);
  float GetTemperamentFactor(Temperament temperament, const AiDialogOption& option) const;
  float GetRacePairFactor(int raceA, int raceB, const AiDialogOption& option) const;
  float GetCouncilLeaderFactor(bool elected, const AiDialogOption& option) const;
  AiDialogOption GetCounterOption(const AiDialogOption& option) const;  // the same deal as the other side sees it

  // What troubles a race, by its code: weights toward an option, and a factor on top.
  float GetMatterWeight(UrgentMatters matter, Philosophy philosophy, const AiDialogOption& option) const;
  float GetMatterFactor(UrgentMatters matter, const AiDialogOption& option) const;
  float GetControversyWeight(EControversies controversy, Philosophy philosophy, const AiDialogOption& option) const;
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

  PhilosophyValues philosophyWeights, highRatioWeights;

 private:
  DiplomacyOptionTable();

  std::map<EControversies, PhilosophyValues> controversyWeights;
  std::map<UrgentMatters, PhilosophyValues> urgentMatterWeights;
  std::map<Temperament, OptionValues> temperamentFactors;
  std::map<bool, OptionValues> racePairFactors, councilLeaderFactors;  // by "they are friends" and "one is elected"
  std::map<EControversies, OptionValues> controversyFactors;
  std::map<UrgentMatters, OptionValues> urgentMatterFactors;
  std::map<Relation, OptionValues> thirdRaceRelationAcceptance, repulsiveAllowed;
  OptionValues acceptanceFactors;
  std::map<u32, AiDialogOption> counterOptions;
};
