// What a race does about one situation between it and another race, from turn to turn: it recommends diplomatic options
// to its advisor, or names targets to its tactician.
#pragma once

#include <iosfwd>
#include <memory>
#include <string>
#include <vector>

#include "ai/BaseAdvisor.h"

struct Situation {
  int ownRace, otherRace;
  BaseAdvisor& advisor;
  const std::vector<AiDialogOption>& options;  // what the race may say now

  CRace& Own() const;
};

class BaseSituationPlan {
 public:
  using Decision = void (*)(BaseSituationPlan& plan, const Situation& situation);

  BaseSituationPlan(SituationPlanType typeId, Decision decide) : typeId_(typeId), decide_(decide) {}

  SituationPlanType GetTypeId() const { return typeId_; }
  void Process(const Situation& situation);

  // Hands a recommendation to the advisor, when its option may be used now.
  void MatchAdvice(std::shared_ptr<Advice> offered, const Situation& situation);
  void ClearAdvice(int otherRace, BaseAdvisor& advisor);
  void Advance(int otherRace, BaseAdvisor& advisor);  // to the next stage, without advice
  // Goes on to the next stage at once when the advice has run out.
  void AdvanceWhenExpired(const Situation& situation, const char* source);
  bool HasExpiredAdvice() const { return advice && advice->HasExpired(); }

  void Save(std::ostream& out) const;
  bool Load(std::istream& in);

  u32 stage = 0;
  std::shared_ptr<Advice> advice;  // often the advisor's own record

 private:
  SituationPlanType typeId_;
  Decision decide_;
};

std::shared_ptr<BaseSituationPlan> CreateSituationPlan(SituationPlanType typeId);  // null for an unknown type

std::shared_ptr<Advice> MakeAdvice(const AiDialogOption& option, i32 priority, i32 duration);
void LogPlanning(const std::string& message, const std::string& source);

namespace planActions {
std::shared_ptr<Advice> GoToWar(i32 duration);
}
