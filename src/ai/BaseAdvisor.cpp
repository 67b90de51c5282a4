#include "ai/BaseAdvisor.h"

void BaseAdvisor::AddWarIntent(int race, int reason) {
  warIntents[race].insert(reason);
}

void BaseAdvisor::ClearAttackAidIntent(int race) {
  const auto intent = warIntents.find(race);
  if (intent == warIntents.end()) return;
  intent->second.erase(1);
  if (intent->second.empty()) warIntents.erase(intent);
}
