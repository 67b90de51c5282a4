// The memory of a race's foreign policy toward each other race: its plans, its current advice and its intentions of
// war.
#pragma once

#include <iosfwd>

#include <map>
#include <memory>
#include <set>
#include <vector>

#include "ai/Grievances.h"
#include "data/codes/RaceTraits.h"
#include "foundation/Attributes.h"
#include "race/diplomacy/DialogOption.h"

class BaseSituationPlan;
class CRace;
struct Situation;

// Both are saved as they stand.
enum class WarReason : i32 { OwnGoal, AttackAid };
enum class SituationPlanType : u32 {
  None,
  ColoniesUnderAttack,
  ColoniesUnderAttackAggressive,
  AttackingShips,
  HostileLowTolerance = 5,
  FriendlyHighTolerance,
  WarHighTolerance,
  AllianceLowTolerance,
  WarStrategy,
  Conquest,
  ColonyThreatened
};

// A recommended diplomatic option, kept in the bag as "DialogOption".
class Advice : public Attributes {
 public:
  i32 priority = 0;
  i32 actedTurn = 0;  // before the first year: not yet acted on
  i32 duration = 0;   // turns that it stays valid after that, -1 for ever
  DiplomaticOption optionType = {};

  bool HasExpired() const;
  void Save(std::ostream& out) const;
  bool Load(std::istream& in);
};

class BaseAdvisor {
 public:
  // The plan that it follows toward every race it has met.
  explicit BaseAdvisor(SituationPlanType baseGoalPlan = SituationPlanType::None) : baseGoalPlan(baseGoalPlan) {}

  // A bad section puts the stream into its fail state.
  void Save(std::ostream& out) const;
  void Load(std::istream& in, const GameVersion& version);
  // Lets plans and advisor share their advice again; what no plan explains is dropped.
  void CheckAdviceOnLoad(int ownRace);

  // Starts, follows and ends the plans toward the other race.
  void AssessSituation(int ownRace, int otherRace, const std::vector<AiDialogOption>& options);
  bool OfferAdvice(int race, const std::shared_ptr<Advice>& advice);  // refused while a stronger one stands
  std::shared_ptr<Advice> GetAdvice(int race) const;
  void RemoveAdvice(int race);
  void CreateTactician(CRace& race);

  // Any reason counts as an intention of war.
  void AddWarIntent(int race, WarReason reason);
  void ClearAttackAidIntent(int race);
  bool HasWarIntents() const { return !warIntents.empty(); }
  bool HasWarIntentAgainst(int race) const { return warIntents.count(race) != 0; }

  const SituationPlanType baseGoalPlan;
  std::map<int, std::shared_ptr<Advice>> adviceByRace;
  std::map<int, std::vector<std::shared_ptr<BaseSituationPlan>>> plansByRace;
  std::map<int, std::set<WarReason>> warIntents;  // by race; no set is empty

 private:
  void DropSettledIntents(const CRace& own);
  void Follow(SituationPlanType planType, bool holds, const Situation& situation);
  void LoadPlans(std::istream& in);
  void LoadWarIntents(std::istream& in, const GameVersion& version);
};

std::shared_ptr<BaseAdvisor> CreateAdvisor(int race, Philosophy personality, bool questsEnabled);
