// The weights by which computer players judge what they are offered, and the lines with which they answer.
#pragma once

#include "ai/DialogOption.h"

class DiplomacyOptionTable {
 public:
  static const DiplomacyOptionTable& Get();

  float GetRelationAcceptance(int relation) const;                // 0 when absent
  float GetAcceptanceFactor(const AiDialogOption& option) const;  // 1 when absent
  float GetThirdRaceRelationWeight(int relation, const AiDialogOption& option) const;
  float GetGreetingWeight(int greeting, int philosophy) const;
  int GetRaceDisposition(int raceA, int raceB, bool useScenarioPairs) const;  // -1, 0 or 1
  int PickRandomLine(const AiDialogOption& option) const;                     // a yes, 0 none
  int PickRandomLineOrDefault(const AiDialogOption& option) const;            // a no
};
