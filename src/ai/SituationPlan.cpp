#include "ai/SituationPlan.h"

#include <algorithm>

#include "ai/ConquestPlans.h"
#include "ai/DiplomacyPlans.h"
#include "app/CAsh.h"
#include "foundation/Log.h"
#include "foundation/Stream.h"
#include "foundation/Text.h"

CRace& Situation::Own() const {
  return *pAsh->races[ownRace];
}

void BaseSituationPlan::Process(const Situation& situation) {
  if (decide_) decide_(*this, situation);
}

void BaseSituationPlan::MatchAdvice(std::shared_ptr<Advice> offered, const Situation& situation) {
  const bool usable = std::ranges::any_of(
      situation.options, [&](const AiDialogOption& option) { return option.optionType == offered->optionType; });
  if (!usable) return;
  // The same recommendation as before stays the old record, which knows when it was acted on. Another one takes its
  // place with the advisor too, however strong it was.
  if (!advice || advice->optionType != offered->optionType) {
    if (advice && situation.advisor.GetAdvice(situation.otherRace) == advice) {
      situation.advisor.RemoveAdvice(situation.otherRace);
    }
    advice = std::move(offered);
  }
  if (situation.advisor.GetAdvice(situation.otherRace) != advice) {
    situation.advisor.OfferAdvice(situation.otherRace, advice);
  }
}

void BaseSituationPlan::ClearAdvice(int otherRace, BaseAdvisor& advisor) {
  const std::shared_ptr<Advice> current = advisor.GetAdvice(otherRace);
  if (advice && current && advice->optionType == current->optionType) advisor.RemoveAdvice(otherRace);
  advice.reset();
}

void BaseSituationPlan::Advance(int otherRace, BaseAdvisor& advisor) {
  ++stage;
  ClearAdvice(otherRace, advisor);
}

void BaseSituationPlan::AdvanceWhenExpired(const Situation& situation, const char* source) {
  if (!HasExpiredAdvice()) return;
  LogPlanning("Advice Expired", source);
  Advance(situation.otherRace, situation.advisor);
  Process(situation);
}

void BaseSituationPlan::Save(std::ostream& out) const {
  WriteValue(out, stage);
  WriteValue(out, advice != nullptr);
  if (advice) advice->Save(out);
}

bool BaseSituationPlan::Load(std::istream& in) {
  advice.reset();
  bool hasAdvice = false;
  if (!ReadValue(in, stage) || !ReadValue(in, hasAdvice)) return false;
  if (!hasAdvice) return true;
  advice = std::make_shared<Advice>();
  return advice->Load(in);
}

std::shared_ptr<BaseSituationPlan> CreateSituationPlan(SituationPlanType typeId) {
  static constexpr struct {
    SituationPlanType typeId;
    BaseSituationPlan::Decision decide;
  } plans[] = {
      {SituationPlanType::ColoniesUnderAttack, Plan_ColoniesUnderAttack_Generic::Process},
      {SituationPlanType::ColoniesUnderAttackAggressive, Plan_ColoniesUnderAttack_Aggressive::Process},
      {SituationPlanType::AttackingShips, Plan_AttackingShips_Generic::Process},
      {SituationPlanType::HostileLowTolerance, Plan_HostileLowTolerance_Aggressive::Process},
      {SituationPlanType::FriendlyHighTolerance, Plan_FriendlyHighTolerance_Generic::Process},
      {SituationPlanType::WarHighTolerance, Plan_WarHighTolerance_Generic::Process},
      {SituationPlanType::AllianceLowTolerance, Plan_AllianceLowTolerance_Generic::Process},
      {SituationPlanType::WarStrategy, Plan_WarStrategy_Offensive::Process},
      {SituationPlanType::Conquest, Plan_BaseGoal_Conquer::Process},
      {SituationPlanType::ColonyThreatened, nullptr},  // only remembers that the situation holds
  };
  const auto* plan = std::ranges::find(plans, typeId, [](const auto& row) { return row.typeId; });
  return plan != std::end(plans) ? std::make_shared<BaseSituationPlan>(typeId, plan->decide) : nullptr;
}

std::shared_ptr<Advice> MakeAdvice(const AiDialogOption& option, i32 priority, i32 duration) {
  const auto advice = std::make_shared<Advice>();
  advice->optionType = option.optionType;
  advice->priority = priority;
  advice->duration = duration;
  advice->Set("DialogOption", option);
  return advice;
}

void LogPlanning(const std::string& message, const std::string& source) {
  WriteLog(logs::situationPlanning, FormatString(" --- %2% --- : %1%", message, source), true);
}

std::shared_ptr<Advice> planActions::GoToWar(i32 duration) {
  LogPlanning("Recommend declaring war", "planActions::GoToWar");
  return MakeAdvice(
      AiDialogOption(DialogMenu::Declarations, Agreement::DeclareWar, false, DiplomaticOption::DeclareWar, 2), 3,
      duration);
}
