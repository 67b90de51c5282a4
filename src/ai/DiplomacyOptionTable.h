// The taste of the computer players in diplomacy: what they like to propose, what makes them propose it, how they judge
// what they are offered, and the lines with which they answer. The table is made on first use and never changes.
//
// Weights are added to a score and default to 0, factors multiply it and default to 1. Philosophy -1 stands for any.
#pragma once

#include <map>
#include <utility>

#include "ai/DialogOption.h"

class DiplomacyOptionTable {
 public:
  using OptionValues = std::map<u32, float>;             // by the option's key
  using PhilosophyValues = std::map<int, OptionValues>;  // by philosophy, or another first key

  static const DiplomacyOptionTable& Get();

  static float GetWeight(int philosophy, const AiDialogOption& option, const PhilosophyValues& weights);
  float GetTemperamentFactor(int temperament, const AiDialogOption& option) const;
  float GetRacePairFactor(int raceA, int raceB, const AiDialogOption& option) const;
  float GetCouncilLeaderFactor(bool elected, const AiDialogOption& option) const;
  AiDialogOption GetCounterOption(const AiDialogOption& option) const;  // the same deal as the other side sees it

  // What troubles a race, by its code: weights toward an option, and a factor on top.
  float GetMatterWeight(int matter, int philosophy, const AiDialogOption& option) const;
  float GetMatterFactor(int matter, const AiDialogOption& option) const;
  float GetControversyWeight(int controversy, int philosophy, const AiDialogOption& option) const;
  float GetControversyFactor(int controversy, const AiDialogOption& option) const;

  float GetRelationAcceptance(int relation) const;
  float GetAcceptanceFactor(const AiDialogOption& option) const;
  float GetThirdRaceRelationWeight(int relation, const AiDialogOption& option) const;
  float GetGreetingWeight(int greeting, int philosophy) const;

  float GetPhilosophyAffinity(int philosophyA, int philosophyB) const;
  float GetBehaviourAffinity(int behaviourA, int behaviourB) const;
  float GetRacePairWeight(int raceA, int raceB) const;
  int GetRaceDisposition(int raceA, int raceB, bool useScenarioPairs) const;  // -1, 0 or 1

  bool IsAllowedForRepulsive(int relation, const AiDialogOption& option) const;
  bool IsMenuRowAllowedForRepulsive(int menu, int relation, int rowIndex) const;

  int PickRandomLine(const AiDialogOption& option) const;           // a yes; 0 when there is none
  int PickRandomLineOrDefault(const AiDialogOption& option) const;  // a no

  PhilosophyValues philosophyWeights, highRatioWeights;

 private:
  DiplomacyOptionTable();

  std::map<int, PhilosophyValues> controversyWeights, urgentMatterWeights;
  PhilosophyValues temperamentFactors, racePairFactors, councilLeaderFactors;
  PhilosophyValues controversyFactors, urgentMatterFactors, thirdRaceRelationAcceptance, repulsiveAllowed;
  OptionValues acceptanceFactors;
  std::map<u32, AiDialogOption> counterOptions;
};
