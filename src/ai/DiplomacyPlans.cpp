#include "ai/DiplomacyPlans.h"

#include "ai/SituationPlan.h"
#include "foundation/Random.h"
#include "galaxy/GameState.h"
#include "race/CRace.h"

namespace {

// A draw that passes in that percentage of the turns.
bool Draw(double percent) {
  return RandomFloat(0, 100) <= percent;
}

void Recommend(BaseSituationPlan& plan, const Situation& situation, const AiDialogOption& option, i32 priority,
               i32 duration) {
  plan.MatchAdvice(MakeAdvice(option, priority, duration), situation);
}

void ConsiderWar(BaseSituationPlan& plan, const Situation& situation, const char* source) {
  if (situation.Own().CheckIfWarIsAGoodIdea(situation.otherRace)) {
    plan.MatchAdvice(planActions::GoToWar(5), situation);
  } else {
    LogPlanning("War is not a good idea, not recommending it", source);
  }
}

// First a threat; when the attacks go on after it, war.
void AnswerAttacks(BaseSituationPlan& plan, const Situation& situation, const AiDialogOption& threat,
                   const char* source) {
  const AgreementBlock& agreements = situation.Own().agreements[situation.otherRace];
  if (agreements.value[threat.agreementType] == 1) plan.stage = 1;
  if (plan.stage == 1) return ConsiderWar(plan, situation, source);
  if (plan.stage != 0) return;
  LogPlanning("Recommend Threat to stop attacking", source);
  Recommend(plan, situation, threat, 3, 0);
  plan.AdvanceWhenExpired(situation, source);
}

}  // namespace

void Plan_ColoniesUnderAttack_Generic::Process(BaseSituationPlan& plan, const Situation& situation) {
  AnswerAttacks(plan, situation,
                AiDialogOption(DialogMenu::Threats, Agreement::StopAttacksOnColonies, false,
                               DiplomaticOption::StopAttacksOnColonies, 2),
                "Plan_ColoniesUnderAttack_Generic::Process");
}

void Plan_AttackingShips_Generic::Process(BaseSituationPlan& plan, const Situation& situation) {
  AnswerAttacks(plan, situation,
                AiDialogOption(DialogMenu::Threats, Agreement::StopAttacksOnShips, false,
                               DiplomaticOption::StopAttacksOnShips, 1),
                "Plan_AttackingShips_Generic::Process");
}

void Plan_ColoniesUnderAttack_Aggressive::Process(BaseSituationPlan& plan, const Situation& situation) {
  ConsiderWar(plan, situation, "Plan_ColoniesUnderAttack_Aggressive::Process");
}

// Five quiet turns, then proposals until one has run its course.
void Plan_FriendlyHighTolerance_Generic::Process(BaseSituationPlan& plan, const Situation& situation) {
  constexpr const char* source = "Plan_FriendlyHighTolerance_Generic::Process";
  if (plan.stage == 0 && !plan.advice) {
    plan.advice = std::make_shared<Advice>();
    plan.advice->priority = 1;
    plan.advice->duration = 5;
    plan.advice->actedTurn = i32(gameState.turn);
  }
  if (plan.stage == 1) {
    if (!Draw(25) || !situation.Own().IsPeaceAcceptable(situation.otherRace, 0, true)) return;
    LogPlanning("Recommend form alliance", source);
    Recommend(plan, situation,
              AiDialogOption(DialogMenu::Treaty, Agreement::Alliance, false, DiplomaticOption::Alliance, 8), 2, 5);
  }
  plan.AdvanceWhenExpired(situation, source);
}

// War, or a threat that war follows when it is not heeded.
void Plan_HostileLowTolerance_Aggressive::Process(BaseSituationPlan& plan, const Situation& situation) {
  constexpr const char* source = "Plan_HostileLowTolerance_Aggressive::Process";
  if (!Draw(45)) return;
  if (situation.Own().CheckIfWarIsAGoodIdea(situation.otherRace)) {
    return plan.MatchAdvice(planActions::GoToWar(5), situation);
  }
  if (!plan.advice || plan.advice->optionType != DiplomaticOption::StopHostilities) {
    LogPlanning(
        "War is not a good idea, but if hostilities aren't halted, we will declare war. Threatening to halt "
        "hostilities.",
        source);
    const auto threat = MakeAdvice(
        AiDialogOption(DialogMenu::Threats, Agreement::StopHostilities, false, DiplomaticOption::StopHostilities, 6), 4,
        5);
    plan.MatchAdvice(threat, situation);
    plan.advice = threat;  // held even when it can't be said now
    threat->actedTurn = i32(gameState.turn);
  }
  if (!plan.HasExpiredAdvice()) return;
  LogPlanning("War is not a good idea, but we have little choice...the hostility is too great", source);
  plan.MatchAdvice(planActions::GoToWar(5), situation);
}

void Plan_AllianceLowTolerance_Generic::Process(BaseSituationPlan& plan, const Situation& situation) {
  if (!Draw(45) || gameState.councilWinnerRace != -1) return;
  LogPlanning("Recommend break alliance", "Plan_AllianceLowTolerance_Generic::Process");
  Recommend(plan, situation,
            AiDialogOption(DialogMenu::CancelTreaty, Agreement::Alliance, false, DiplomaticOption::CancelAlliance, 8),
            2, 5);
}

void Plan_WarHighTolerance_Generic::Process(BaseSituationPlan& plan, const Situation& situation) {
  constexpr const char* source = "Plan_WarHighTolerance_Generic::Process";
  if (!Draw(45)) return;
  const CRace& own = situation.Own();
  const bool armistice = gameState.councilWinnerRace >= 0 || (own.tolerance[situation.otherRace] <= 0 &&
                                                              own.CheckIfWarIsAGoodIdea(situation.otherRace, true));
  LogPlanning(armistice ? "Recommend armistice" : "Recommend peace", source);
  if (armistice) {
    Recommend(plan, situation,
              AiDialogOption(DialogMenu::Treaty, Agreement::Armistice, false, DiplomaticOption::Armistice, 5), 2, 0);
  } else {
    Recommend(plan, situation, AiDialogOption(DialogMenu::Treaty, Agreement::Peace, false, DiplomaticOption::Peace, 6),
              2, 5);
  }
}
