#include "ai/ConquestPlans.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <limits>
#include <optional>

#include "ai/BaseTactician.h"
#include "ai/ConquestTargets.h"
#include "ai/SituationPlan.h"
#include "app/CAsh.h"
#include "data/designs/DesignTables.h"
#include "fleet/ships/Strength.h"
#include "foundation/Random.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "galaxy/Races.h"
#include "race/CRace.h"
#include "race/diplomacy/Agreements.h"
#include "race/forces/RaceObjects.h"
#include "race/research/TechFigures.h"

namespace {

constexpr u32 invasionPatience = 50;  // turns

u32 CountTroopShips(int race) {
  u32 count = 0;
  CountGroundTroops(&count, FindObjectsOf(race), true, {});
  return count;
}

// Whether the race is at most two troop ships short of what the planet's defenders call for.
bool IsReadyToInvade(const CRace& own, const CRace& other, const PLANET_DEF& planet) {
  const int mode = quorvex_helpers::GetKindFactor(other.raceId);
  const Climate climate = planet.climate;
  const SHIP_DESIGN& transport = GetRaceDesign(own.raceId, ShipType::Transport, DesignBranch::Invasion);
  const i64 perShip = troopsPerPod * std::ranges::count(transport.specials, Special::TroopPods);
  const i64 attack = perShip * own.GetGroundCombatBonus(false, climate, mode, true);
  const i64 defence = i64{CountGroundTroops(nullptr, {planet.planetObjectId}, false, {})} *
                      other.GetGroundCombatBonus(true, climate, mode, true);
  const i64 needed = attack > 0 ? defence / attack : 0;
  return needed < 3 || needed - CountTroopShips(own.raceId) < 3;
}

// An attempt of either kind goes on for fifty turns before the other is considered.
bool ShouldInvade(const CRace& own, const CRace& other, const PLANET_DEF& planet) {
  const TargetList& targets = own.tactician->targets;
  const auto age = [](const TargetList::TargetTy& target) { return gameState.turn - target.turnAdded; };
  const TargetList::TargetTy* destruction = targets.Find(planet.planetObjectId, Order::DestroyColony);
  if (destruction && age(*destruction) < invasionPatience) return false;
  const TargetList::TargetTy* invasion = targets.Find(planet.planetObjectId, Order::InvadePlanet);
  if (invasion && age(*invasion) >= invasionPatience) return false;
  return IsReadyToInvade(own, other, planet);
}

void SetColonyTarget(const CRace& own, const CRace& other, const ColonyTargetRecord& record, u32 priority) {
  BaseTactician& tactician = *own.tactician;
  const PLANET_DEF& planet = *FindPlanet(record.target);
  const u32 target = planet.planetObjectId;
  const bool invade = ShouldInvade(own, other, planet);
  if (tactician.targets.Find(target, invade ? Order::DestroyColony : Order::InvadePlanet))
    tactician.RemoveTarget(target);
  if (invade) {
    tactician.AddTarget(target, record.base, Order::AttackColony, int(priority));
    tactician.AddTarget(target, record.base, Order::InvadePlanet, int(std::max(priority - 1, 1u)));
  } else {
    tactician.AddTarget(target, record.base, Order::DestroyColony, int(priority));
  }
}

// Planets in systems that the race knows and that nobody else holds.
bool IsSafeRallyPlanet(const CRace& own, u32 planetId) {
  const PLANET_DEF& planet = *FindPlanet(planetId);
  const STAR_DEF* star = FindStar(planet.starId);
  if (!star || !own.systems[planet.starId - 1].known) return false;
  const int sector = int(star->sector), subSector = int(star->subSector);
  return own.GetPresenceAt(own.raceId, sector, subSector) || own.GetPresenceAt(-1, sector, subSector) == -1;
}

void RefreshRallyPoints(const CRace& own) {
  for (TargetList::TargetTy& target : own.tactician->targets) {
    const PLANET_DEF* rally = FindPlanet(target.rallyPlanet);
    if (rally && rally->owner == own.raceId) continue;
    target.rallyPlanet = u32(quorvex_helpers::FindNearestPlanet(
        target.targetId, [&own](u32 planetId) { return IsSafeRallyPlanet(own, planetId); }));
  }
}

// Drops the targets of that race that no longer lie on the way, unless an ally was promised them.
void DropPassedTargets(const CRace& own, int otherRace, const std::vector<ColonyTargetRecord>& onTheWay) {
  for (const TargetList::TargetTy& target : own.tactician->targets.SelectOwnedBy(otherRace)) {
    const u32 planetId = FindObject(target.targetId)->planetId;
    const bool wanted = std::ranges::find(onTheWay, planetId, &ColonyTargetRecord::target) != onTheWay.end();
    if (!wanted && !HasPromisedAttack(own, planetId)) own.tactician->RemoveTarget(target.targetId);
  }
}

// The race with the most similar weight in the council among those that like this one least; -1 none.
int ChooseConquestRace(const CRace& own) {
  std::vector<const CRace*> others(std::begin(pAsh->races), std::end(pAsh->races));
  std::erase_if(others, [&own](const CRace* race) { return !race || race == &own || !IsRaceListed(race->raceId); });
  const auto feels = [&own](const CRace& other) { return other.GetRelation(own.raceId); };
  Relation worst = Relation::Friendly;
  for (const CRace* other : others) {
    if (feels(*other) < Relation::AtWar) worst = std::max(worst, feels(*other));
  }
  constexpr double playerFactors[] = {0.5, 0.8, 1, 1.5, 2};  // by difficulty
  int chosen = -1;
  double least = std::numeric_limits<double>::max();
  for (const CRace* other : others) {
    if (feels(*other) < worst) continue;
    const double factor = other->IsPlayer() ? playerFactors[std::clamp(gameState.setupLevel, 0, 4)] : 1;
    const i64 votes = std::abs(i64{other->GetCouncilVotes()} - own.GetCouncilVotes());
    const double difference = std::floor(double(votes) / factor + 0.5);
    if (difference >= least) continue;
    least = difference;
    chosen = other->raceId;
  }
  return chosen;
}

// What a colony must be worth before the race goes for it; nothing for never.
std::optional<u32> GetLeastWorth(const CRace& other) {
  if (!other.IsPlayer()) return 20;
  constexpr u32 byDifficulty[] = {0, 40, 20, 10, 10};
  const int difficulty = std::clamp(gameState.setupLevel, 0, 4);
  return difficulty ? std::optional(byDifficulty[difficulty]) : std::nullopt;
}

// A system, or everything when the capital lies in it or it is the last one.
void PlanSurrenderDemand(BaseSituationPlan& plan, const Situation& situation, u32 systemId) {
  const bool outlying = situation.Own().CheckForAnyAvailableSystems(systemId, situation.otherRace);
  AiDialogOption option =
      outlying
          ? AiDialogOption(DialogMenu::Demands, Agreement::SurrenderSystem, false, DiplomaticOption::DemandSystem, 11)
          : AiDialogOption(DialogMenu::Demands, Agreement::Surrender, false, DiplomaticOption::DemandSurrender, 12);
  if (outlying) option.Set("SystemId", systemId);
  plan.MatchAdvice(MakeAdvice(option, 1, 5), situation);
}

}  // namespace

void Plan_WarStrategy_Offensive::Process(BaseSituationPlan&, const Situation& situation) {
  const CRace &own = situation.Own(), &other = *pAsh->races[situation.otherRace];
  if (!own.tactician) return;
  const ColonyTargetRecord goal = ChooseConquestColony(own.raceId, other.raceId);
  if (!goal.target) return;
  const std::vector<ColonyTargetRecord> onTheWay = FindColoniesOnTheWay(other.raceId, goal.base, goal.target);
  DropPassedTargets(own, other.raceId, onTheWay);
  constexpr u32 attackedAtOnce = 3;
  for (u32 i = 0; i < std::min<std::size_t>(onTheWay.size(), attackedAtOnce); ++i) {
    SetColonyTarget(own, other, onTheWay[i], attackedAtOnce - i);
  }
  RefreshRallyPoints(own);
}

// Demand, then war; at the last stage the race only prepares for it.
void Plan_BaseGoal_Conquer::Process(BaseSituationPlan& plan, const Situation& situation) {
  constexpr const char* source = "Plan_BaseGoal_Conquer::Process";
  constexpr u32 demand = 0, declareWar = 1, prepareWar = 2;
  const CRace &own = situation.Own(), &other = *pAsh->races[situation.otherRace];
  const Relation relation = own.GetRelation(other.raceId);
  if (relation < Relation::Friendly || relation > Relation::Hostile) return;
  if (other.IsPlayer() && gameState.setupLevel >= 4) plan.stage = prepareWar;
  if (plan.stage == demand && ChooseConquestRace(own) != other.raceId) return;
  const std::optional<u32> leastWorth = GetLeastWorth(other);
  const ColonyTargetRecord goal = leastWorth ? ChooseConquestColony(own.raceId, other.raceId) : ColonyTargetRecord{};
  if (!goal.target || own.GetPlanetWorth(goal.target) < *leastWorth) return;

  if (plan.stage == demand) {
    if (RandomPercent() > 45) return;
    PlanSurrenderDemand(plan, situation, FindPlanet(goal.target)->starId);
  } else if (plan.stage <= prepareWar && own.CheckIfWarIsAGoodIdea(other.raceId, true)) {
    if (plan.stage == declareWar) plan.MatchAdvice(planActions::GoToWar(50), situation);
    if (plan.stage == prepareWar) situation.advisor.AddWarIntent(other.raceId, WarReason::OwnGoal);
  }
  const bool skipsDeclaration = plan.HasExpiredAdvice() && plan.stage == demand &&
                                own.Details().philosophy != Philosophy::Warrior && RandomPercent() < 10;
  if (skipsDeclaration) ++plan.stage;
  plan.AdvanceWhenExpired(situation, source);
}
