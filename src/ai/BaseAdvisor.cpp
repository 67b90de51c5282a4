#include "ai/BaseAdvisor.h"

#include <algorithm>
#include <istream>

#include "ai/BaseTactician.h"
#include "ai/SituationPlan.h"
#include "app/CAsh.h"
#include "foundation/Log.h"
#include "foundation/Stream.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/Races.h"
#include "race/CRace.h"
#include "race/diplomacy/Agreements.h"

namespace {

void Fail(std::istream& in) {
  in.setstate(std::ios::failbit);
}

u32 ReadRaceCount(std::istream& in) {
  u32 count = 0;
  if (ReadValue(in, count) && count > u32(raceSlots)) Fail(in);
  return count;
}

}  // namespace

bool Advice::HasExpired() const {
  const u32 acted = u32(actedTurn);
  return duration != -1 && actedTurn >= i32(firstYear) && acted + u32(duration) < gameState.turn;
}

void Advice::Save(std::ostream& out) const {
  for (const i32 value : {priority, actedTurn, duration, ToNumber(optionType)}) WriteValue(out, value);
  SaveAttributes(out);
}

bool Advice::Load(std::istream& in) {
  return ReadValue(in, priority) && ReadValue(in, actedTurn) && ReadValue(in, duration) && ReadValue(in, optionType) &&
         LoadAttributes(in);
}

// With quests each race has its own part in the story; without them its philosophy decides who wants to conquer.
std::shared_ptr<BaseAdvisor> CreateAdvisor(int race, Philosophy personality, bool questsEnabled) {
  const bool conquers = questsEnabled ? race == duduvoRace || race == vudazizRace || race == doveviRace
                                      : personality == Philosophy::Expansionist || personality == Philosophy::Warrior;
  return std::make_shared<BaseAdvisor>(conquers ? SituationPlanType::Conquest : SituationPlanType::None);
}

void BaseAdvisor::CreateTactician(CRace& race) {
  race.tactician = std::make_shared<BaseTactician>();
}

void BaseAdvisor::AssessSituation(int ownRace, int otherRace, const std::vector<AiDialogOption>& options) {
  const CRace& own = *pAsh->races[ownRace];
  DropSettledIntents(own);
  const Situation situation{ownRace, otherRace, *this, options};
  const Relation relation = own.GetRelation(otherRace);
  const i32 tolerance = own.tolerance[otherRace];
  Follow(SituationPlanType::ColoniesUnderAttack, own.HasHistoryFlagB(otherRace), situation);
  Follow(SituationPlanType::AttackingShips, own.HasHistoryFlagA(otherRace), situation);
  Follow(SituationPlanType::HostileLowTolerance, relation == Relation::Hostile && tolerance <= -5, situation);
  Follow(SituationPlanType::FriendlyHighTolerance, relation == Relation::Friendly && tolerance >= 10, situation);
  Follow(SituationPlanType::WarHighTolerance, relation == Relation::AtWar && tolerance >= 10, situation);
  Follow(SituationPlanType::AllianceLowTolerance, relation == Relation::Alliance && tolerance <= -10, situation);
  if (baseGoalPlan != SituationPlanType::None) Follow(baseGoalPlan, true, situation);
  // After the goal, which may have brought the intention of war.
  const bool fights =
      relation == Relation::AtWar || (HasWarIntentAgainst(otherRace) && !HasPeaceTreaty(own, otherRace));
  Follow(SituationPlanType::WarStrategy, fights && own.agreements[otherRace].value[Agreement::Armistice] != 1,
         situation);
}

// An intention ends when the war has begun, and when the race has become an ally or left the game.
void BaseAdvisor::DropSettledIntents(const CRace& own) {
  std::erase_if(warIntents, [&own](const auto& intent) {
    const Relation relation = own.GetRelation(intent.first);
    if (relation == Relation::Alliance && own.tactician) own.tactician->RemoveRace(intent.first);
    return relation == Relation::Alliance || relation == Relation::AtWar || !IsRaceListed(intent.first);
  });
}

void BaseAdvisor::Follow(SituationPlanType planType, bool holds, const Situation& situation) {
  auto& plans = plansByRace[situation.otherRace];
  const auto isMeant = [planType](const auto& plan) { return plan->GetTypeId() == planType; };
  if (!holds) {
    for (const auto& plan : plans) {
      if (isMeant(plan)) plan->ClearAdvice(situation.otherRace, *this);
    }
    std::erase_if(plans, isMeant);
    return;
  }
  auto plan = std::ranges::find_if(plans, isMeant);
  if (plan == plans.end()) plan = plans.insert(plan, CreateSituationPlan(planType));
  (*plan)->Process(situation);
}

bool BaseAdvisor::OfferAdvice(int race, const std::shared_ptr<Advice>& advice) {
  std::shared_ptr<Advice>& current = adviceByRace[race];
  if (current && (current == advice || current->priority > advice->priority)) return false;
  current = advice;
  return true;
}

std::shared_ptr<Advice> BaseAdvisor::GetAdvice(int race) const {
  const auto advice = adviceByRace.find(race);
  return advice != adviceByRace.end() ? advice->second : nullptr;
}

void BaseAdvisor::RemoveAdvice(int race) {
  adviceByRace.erase(race);
}

void BaseAdvisor::AddWarIntent(int race, WarReason reason) {
  if (IsRaceSlot(race)) warIntents[race].insert(reason);
}

void BaseAdvisor::ClearAttackAidIntent(int race) {
  const auto intent = warIntents.find(race);
  if (intent == warIntents.end()) return;
  intent->second.erase(WarReason::AttackAid);
  if (intent->second.empty()) warIntents.erase(intent);
}

void BaseAdvisor::Save(std::ostream& out) const {
  WriteValue(out, u32(adviceByRace.size()));
  for (const auto& [race, advice] : adviceByRace) {
    WriteValue(out, race);
    WriteValue(out, advice != nullptr);
    if (advice) advice->Save(out);
  }
  WriteValue(out, u32(plansByRace.size()));
  for (const auto& [race, plans] : plansByRace) {
    WriteValue(out, race);
    WriteValue(out, u32(plans.size()));
    for (const auto& plan : plans) {
      WriteValue(out, true);
      WriteValue(out, plan->GetTypeId());
      plan->Save(out);
    }
  }
  WriteValue(out, u32(warIntents.size()));
  for (const auto& [race, reasons] : warIntents) {
    WriteValue(out, race);
    WriteValue(out, u32(reasons.size()));
    for (const WarReason reason : reasons) WriteValue(out, reason);
  }
}

void BaseAdvisor::Load(std::istream& in, const GameVersion& version) {
  adviceByRace.clear();
  plansByRace.clear();
  warIntents.clear();
  for (u32 count = ReadRaceCount(in); in && count > 0; --count) {
    int race = 0;
    bool present = false;
    if (!ReadValue(in, race) || !ReadValue(in, present) || !present) continue;
    const auto advice = std::make_shared<Advice>();
    if (advice->Load(in)) adviceByRace[race] = advice;
  }
  LoadPlans(in);
  LoadWarIntents(in, version);
  const auto isNoRace = [](const auto& entry) { return entry.first < 0 || entry.first >= raceSlots; };
  std::erase_if(adviceByRace, isNoRace);
  std::erase_if(plansByRace, isNoRace);
  std::erase_if(warIntents, isNoRace);
}

void BaseAdvisor::LoadPlans(std::istream& in) {
  for (u32 raceCount = ReadRaceCount(in); in && raceCount > 0; --raceCount) {
    int race = 0;
    u32 count = 0;
    ReadValue(in, race);
    if (!ReadValue(in, count)) return;
    auto& plans = plansByRace[race];
    for (; in && count > 0; --count) {
      bool present = false;
      SituationPlanType typeId = SituationPlanType::None;
      if (!ReadValue(in, present) || !present || !ReadValue(in, typeId)) continue;
      const std::shared_ptr<BaseSituationPlan> plan = CreateSituationPlan(typeId);
      if (!plan || !plan->Load(in)) return Fail(in);
      plans.push_back(plan);
    }
  }
}

void BaseAdvisor::LoadWarIntents(std::istream& in, const GameVersion& version) {
  if (version < GameVersion{0, 0, 3, 40}) return;
  const bool withReasons = version >= GameVersion{1, 0, 0, 88};
  for (u32 raceCount = ReadRaceCount(in); in && raceCount > 0; --raceCount) {
    int race = 0;
    WarReason reason = WarReason::OwnGoal;
    if (!ReadValue(in, race)) return;
    u32 count = 1;
    if (withReasons) ReadValue(in, count);
    for (; in && count > 0; --count) {
      if (!withReasons || ReadValue(in, reason)) warIntents[race].insert(reason);
    }
  }
}

void BaseAdvisor::CheckAdviceOnLoad(int ownRace) {
  for (int race = 0; race < raceSlots; ++race) {
    const std::shared_ptr<Advice> held = GetAdvice(race);
    if (!held || !pAsh->races[race]) continue;
    const auto& plans = plansByRace[race];
    const auto plan = std::ranges::find_if(
        plans, [&](const auto& entry) { return entry->advice && entry->advice->optionType == held->optionType; });
    if (plan != plans.end()) {
      adviceByRace[race] = (*plan)->advice;
      continue;
    }
    RemoveAdvice(race);
    if (plans.empty()) continue;
    WriteLog(logs::situationPlanning,
             FormatString("Advice mismatch on load between %1% and %2%", ToString(race), ToString(ownRace)), true);
  }
}
