#include "fleet/combat/CombatInstance.h"

#include <algorithm>

#include "app/CAsh.h"
#include "fleet/combat/CombatDirector.h"
#include "fleet/combat/CombatQueries.h"
#include "fleet/combat/Fighters.h"
#include "fleet/objects/ObjectExtension.h"
#include "fleet/rounds/SystemSwitches.h"
#include "fleet/rounds/TacticalRound.h"
#include "fleet/selection/ShipDataSource.h"
#include "fleet/selection/ShipFilters.h"
#include "fleet/selection/ShipGroups.h"
#include "fleet/ships/ShipFacts.h"
#include "fleet/ships/Strength.h"
#include "fleet/task_forces/Landings.h"
#include "fleet/task_forces/TaskForceOrders.h"
#include "fleet/task_forces/TaskForceShips.h"
#include "fleet/task_forces/TaskForces.h"
#include "foundation/Colour.h"
#include "foundation/Connections.h"
#include "foundation/Numbers.h"
#include "foundation/Signals.h"
#include "foundation/Text.h"
#include "galaxy/Arms.h"
#include "galaxy/CommandLines.h"
#include "galaxy/Door.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "galaxy/PlanetQueries.h"
#include "galaxy/Races.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "race/diplomacy/Relations.h"
#include "race/news/TurnMessages.h"

using namespace ship_filters;

namespace {

bool Contains(const std::vector<int>& races, int race) {
  return std::ranges::find(races, race) != races.end();
}

// Carriers go on at once, and no fighter is fast enough to follow them.
void EndSorties(const std::vector<u32>& ships) {
  for (const u32 id : ShipDataSource(ships).Where(IsOfType(ShipType::Squadron)).Execute()) {
    OBJ_DEF* squadron = FindLiveObject(id);
    if (!squadron) continue;
    if (FindSameObject(squadron->parentId, squadron->parentGuid)) {
      LandSquadron(id);
    } else {
      squadron->roundsToLive = 1;
    }
  }
}

bool SharesShip(const TASKFORCE_DEF& a, const TASKFORCE_DEF& b) {
  const std::span<const u32> others = ShipsOf(b);
  return std::ranges::any_of(ShipsOf(a), [&](u32 ship) { return std::ranges::find(others, ship) != others.end(); });
}

std::vector<u32>& LiveOrder() {
  return tactical.tacticalShipOrder;
}

// Whoever attacks his partner ends what holds both back, or the victim could not defend himself. Others who take part
// keep their treaties.
void EndPactOfLeaders() {
  const auto [attacker, defender] = tactical.combatLeaders;
  CRace *race = FindRace(attacker), *victim = FindRace(defender);
  if (!race || !victim) return;
  DiplomaticOption end = DiplomaticOption::CancelArmistice;
  if (quorvex_helpers::AreAllied(attacker, defender)) {
    if (gameState.councilWinnerRace >= 0) return;  // relations change no more
    end = DiplomaticOption::CancelAlliance;
  } else if (!quorvex_helpers::HasArmistice(attacker, defender)) {
    return;
  }
  if (race->IsPlayer() || victim->IsPlayer()) {
    const int other = race->IsPlayer() ? defender : attacker;
    AddDealTurnMessage(other, end, nullptr, TurnMessageId::Deal, race->IsPlayer() ? DealSide::WeDid : DealSide::TheyDid,
                       quorvex_helpers::GetRacePluralName(other));
  }
  race->ApplyProposal(end, defender, 0, 0);
  victim->ApplyProposal(end, attacker, 0, 0);
}

// Long before they meet: shields take rounds to rise, and a stealth device hides a ship on its way. A fleet that has
// fought on since last year keeps what was switched off.
void PrepareFleets() {
  for (u32 id = 1; id <= gameState.taskForceCount; ++id) {
    const TASKFORCE_DEF& taskForce = *FindTaskForce(id);
    if (taskForce.engaged) continue;
    for (OBJ_DEF& ship : LiveShipsOf(taskForce)) SwitchOnForBattle(ship);
  }
}

}  // namespace

class CombatInstance::Impl {
 public:
  Impl();

 private:
  bool IsPlayerInvolved() const;

  // False when it was refused or is over at once.
  bool BeginCombat(const std::vector<u32>& attackers, const std::vector<u32>& defenders, const SubSector& place,
                   u32 attackerShip, u32 defenderShip);
  void Enlist(u32 shipId);
  void HandleCombatSelected(const CombatantGroup& group, bool attackPlanet);
  void HandleRoundEnded(u32 round);
  void FinishCombat();
  void EndCombat();
  void Forget();
  void RestoreOrders();

  std::vector<u32> SurvivorsOf(const std::vector<int>& side) const;
  void GetSurvivingSides(std::vector<u32>& attackers, std::vector<u32>& defenders) const;
  bool UpdateStrengths();  // whether both sides still have somebody
  CombatTeamScores GetTeamScores(int race) const;
  void FillCombatResults(CombatResults& results) const;
  bool OfferInvasion();
  void SendRetreatedShipsHome(const std::vector<int>& side);
  void SendHome(u32 shipId);

  void HandleShipDestroying(u32 shipId);
  void HandleShipCreated(u32 shipId);
  void HandleObjectOwnerChanged(u32 shipId, int oldOwner, int newOwner);
  void HandleShipLeftCombat(u32 shipId);
  void HandleTaskForceRenumbered(u32 oldId, u32 newId);
  void AdjustShipColour(u32 shipId, Colour& colour) const;
  void CheckEnd();

  u32 savedRound = 0, savedPhase = 0, savedShipCursor = 0;
  bool isBeginning = false;  // its end has to wait
  std::vector<int> attackerRaces, defenderRaces;
  std::vector<OBJ_DEF> destroyedShips;
  std::vector<OwnerChangeRecord> ownerChanges;
  std::map<u32, PLANET_DEF> planetSnapshots;
  std::map<u32, TASKFORCE_DEF> taskForceSnapshots;  // before the combat changed their orders
  std::vector<u32> retreatedShips;
  SubSector location;
  float attackerStrength = 0, defenderStrength = 0;
  u32 offeredPlanet = 0;     // to the player, 0 none
  Connections connections_;  // the last member, so that it goes first
};

CombatInstance::CombatInstance() : impl_(std::make_unique<Impl>()) {}
CombatInstance::~CombatInstance() = default;

CombatInstance::Impl::Impl() {
  AppSignals& app = InitAppSignals();
  ViewSignals& view = InitViewSignals();
  ObjectSignals& objects = InitObjectSignals();
  TaskForceSignals& taskForces = GetTaskForceSignals();
  connections_.Add(app.turnStarted, [](unsigned) { PrepareFleets(); });
  connections_.Add(app.roundEnded, [this](unsigned round) { HandleRoundEnded(round); });
  connections_.Add(app.newGame, [this] { Forget(); });  // the combat goes with its game
  connections_.Add(app.turnProgressQuery,
                   [this] { return int(IsCombatRunning() ? savedRound : tactical.tacticalRound); });

  connections_.Add(view.startCombat,
                   [this](const auto& attackers, const auto& defenders, const SubSector& place, unsigned ship,
                          unsigned target) { BeginCombat(attackers, defenders, place, ship, target); });
  connections_.Add(view.combatChosen, [this](const CombatantGroup& group, bool attackPlanet) {
    HandleCombatSelected(group, attackPlanet);
  });
  connections_.Add(view.combatOver, [this] { FinishCombat(); });
  connections_.Add(view.endCombat, [this] { EndCombat(); });
  connections_.Add(view.maxRoundQuery, [] { return int(lastCombatRound); });
  connections_.Add(view.combatActiveQuery, IsCombatRunning);
  connections_.Add(view.playerInvolvedQuery, [this] { return IsPlayerInvolved(); });
  connections_.Add(view.teamScoresQuery, [this](int race) { return GetTeamScores(race); });
  connections_.Add(view.combatResults, [this](CombatResults& results) { FillCombatResults(results); });
  connections_.Add(view.leftCombat, [this](unsigned ship) { HandleShipLeftCombat(ship); });
  connections_.Add(view.survivingSides,
                   [this](auto& attackers, auto& defenders) { GetSurvivingSides(attackers, defenders); });

  connections_.Add(objects.shipDestroyed, [this](unsigned) { CheckEnd(); });
  connections_.Add(objects.shipDestroying, [this](unsigned ship) { HandleShipDestroying(ship); });
  connections_.Add(objects.shipCreated, [this](unsigned ship) { HandleShipCreated(ship); });
  connections_.Add(objects.shipOwnerChanged, [this](unsigned, int, int) { CheckEnd(); });
  connections_.Add(objects.ownerChanging, [this](unsigned ship, int oldOwner, int newOwner) {
    HandleObjectOwnerChanged(ship, oldOwner, newOwner);
  });
  connections_.Add(objects.objectColour, [this](unsigned ship, Colour& colour) { AdjustShipColour(ship, colour); });

  connections_.Add(taskForces.deleted, [this](unsigned id) { taskForceSnapshots.erase(id); });
  connections_.Add(taskForces.renumbered,
                   [this](unsigned oldId, unsigned newId) { HandleTaskForceRenumbered(oldId, newId); });
}

bool CombatInstance::Impl::IsPlayerInvolved() const {
  const int player = GetPlayerId();
  return Contains(attackerRaces, player) || Contains(defenderRaces, player);
}

// --- Beginning

bool CombatInstance::Impl::BeginCombat(const std::vector<u32>& attackers, const std::vector<u32>& defenders,
                                       const SubSector& place, u32 attackerShip, u32 defenderShip) {
  if (IsCombatRunning() || LiveOrder().empty()) return false;
  retreatedShips.clear();
  // The player has locked his commands onto a task force of an earlier combat.
  tactical.tacticalFocusLock = tactical.tacticalFocusLockPending = false;
  attackerRaces = quorvex_helpers::GetShipOwnerRaces(attackers);
  defenderRaces = quorvex_helpers::GetShipOwnerRaces(defenders);
  tactical.combatLeaders[0] = quorvex_helpers::GetObjectOwner(attackerShip);
  tactical.combatLeaders[1] = quorvex_helpers::GetObjectOwner(defenderShip);
  EndPactOfLeaders();
  location = place;
  tactical.savedShipOrder = std::exchange(LiveOrder(), JoinShipLists(attackers, defenders));
  savedRound = std::exchange(tactical.tacticalRound, 1);
  savedPhase = std::exchange(tactical.tacticalPhase, 0);
  savedShipCursor = std::exchange(tactical.tacticalShipCursor, 0);
  if (IsPlayerInvolved()) PostCommandMessage({}, {}, CommandMessage::Separator, 1, CommandStyle::Normal);

  const std::vector<u32> combatants = LiveOrder();
  for (const u32 id : combatants) Enlist(id);
  const std::vector<u32> living = ShipDataSource(combatants).Where(IsNotDestroyed()).Execute();
  for (const u32 id : quorvex_helpers::GetShipTaskForceIds(living)) {
    if (FindTaskForce(id)->tfType != TaskForceType::Missile) quorvex_helpers::DisengageTaskForce(id, true);
  }
  // An earlier combat of the year has mostly ended within a round, before its guns were loaded again.
  isBeginning = true;
  pAsh->ProcessMovement();
  isBeginning = false;
  if (!UpdateStrengths()) {  // boarders of that combat have decided this one
    InitViewSignals().combatOver.Emit();
    return false;
  }
  InitViewSignals().combatStarted.Emit(attackers, defenders, place, attackerShip, defenderShip);
  InitViewSignals().combatBegin.Emit(attackers, defenders, place, attackerShip, defenderShip);
  return true;
}

void CombatInstance::Impl::Enlist(u32 shipId) {
  OBJ_DEF* ship = FindObject(shipId);
  if (!ship) return;
  SwitchOnForBattle(*ship);
  GetObjectExtension(shipId).inCombat = 1;
  if (const PLANET_DEF* planet = FindPlanet(ship->planetId)) {
    PLANET_DEF& snapshot = planetSnapshots[ship->planetId] = *planet;
    CopyText(snapshot.name, quorvex_helpers::GetPlanetName(ship->planetId));
  }
}

void CombatInstance::Impl::HandleCombatSelected(const CombatantGroup& group, bool attackPlanet) {
  if (IsCombatRunning()) return;
  const std::vector<u32> attackers = quorvex_helpers::ObjectIdsToShipIds(group.attackers);
  const std::vector<u32> defenders = quorvex_helpers::ObjectIdsToShipIds(group.defenders);
  if (!BeginCombat(attackers, defenders, SubSector(group.location), group.attackerShip, group.defenderShip)) return;
  const std::vector<u32> planets = ShipDataSource(defenders).Where(IsOfType(ShipType::Planet)).Execute();
  if (!attackPlanet || planets.empty()) return;
  const std::vector<u32> own =
      ShipDataSource(attackers).Where(IsMobileShip()).Where(OwnedByPlayer()).Where(IsNotDestroyed()).Execute();
  for (const u32 id : quorvex_helpers::GetShipTaskForceIds(own)) {
    TASKFORCE_DEF& taskForce = *FindTaskForce(id);
    taskForceSnapshots[id] = taskForce;
    if (!StopTaskForceShips(id)) continue;
    taskForce.order = Order::DestroyColony;
    taskForce.orderStep = 0;
    taskForce.targetId = planets.front();
    taskForce.targetKind = TargetKind::Object;
  }
}

// --- The end

void CombatInstance::Impl::HandleRoundEnded(u32 round) {
  if (IsCombatRunning() && round >= lastCombatRound) InitViewSignals().combatOver.Emit();
}

void CombatInstance::Impl::FinishCombat() {
  if (!IsCombatRunning()) return;
  SendRetreatedShipsHome(attackerRaces);
  SendRetreatedShipsHome(defenderRaces);
  RestoreOrders();  // they tell who is offered to land
  const bool isShown = IsPlayerInvolved() && (OfferInvasion() || GetDoor().ShowCombatResultSummary());
  if (!isShown) InitViewSignals().endCombat.Emit();
}

// Whether the player is asked what to do with a planet that has lost its defenders.
bool CombatInstance::Impl::OfferInvasion() {
  const std::vector<u32> defenders = SurvivorsOf(defenderRaces), attackers = SurvivorsOf(attackerRaces);
  const std::vector<u32> stations =
      ShipDataSource(defenders).Where(IsOfType(ShipType::Station)).Where(quorvex_helpers::IsObjectArmed).Execute();
  const bool isDefended = !stations.empty() || !ShipDataSource(defenders).Where(IsMobileShip()).Execute().empty();
  const u32 open = FindOpenPlanet(defenders);
  const bool canInvade = !ShipDataSource(attackers).Where(HasTroops()).Where(OwnedByPlayer()).Execute().empty();
  const bool canBombard = !ShipDataSource(attackers).Where(CanAttackPlanets()).Where(OwnedByPlayer()).Execute().empty();
  const bool isAsked = !isDefended && open && canInvade && Contains(attackerRaces, GetPlayerId()) &&
                       GetDoor().ShowInvadeBombardPrompt(canInvade, canBombard);
  if (isAsked) offeredPlanet = open;
  return isAsked;
}

void CombatInstance::Impl::EndCombat() {
  if (!IsCombatRunning()) return;
  InitViewSignals().combatClosing.Emit(location);
  const std::vector<u32> survivors = ShipDataSource(LiveOrder()).Where(IsValidShip()).Where(IsNotDestroyed()).Execute();
  const std::vector<u32> retreated =
      ShipDataSource(retreatedShips).Where(IsValidShip()).Where(IsNotDestroyed()).Execute();
  const std::vector<u32> all = JoinShipLists(survivors, retreated);
  // Had he accepted, nobody would be aboard any more.
  KeepTroopsAboard(offeredPlanet,
                   quorvex_helpers::GetShipTaskForceIds(ShipDataSource(survivors).Where(OwnedByPlayer()).Execute()));
  for (const u32 id : quorvex_helpers::GetShipTaskForceIds(all)) {
    const TASKFORCE_DEF& taskForce = *FindTaskForce(id);
    if (taskForce.tfType != TaskForceType::Missile) {
      quorvex_helpers::DisengageTaskForce(id, true);
      continue;
    }
    for (OBJ_DEF& missile : LiveShipsOf(taskForce)) missile.order = ShipAction::Expire;
  }
  for (const u32 id : all) {
    ObjDef_Extension& extension = GetObjectExtension(id);
    extension.inCombat = 0;
    extension.ReleaseReady(gameState.turn);  // it has fled from this combat, not from the next
    quorvex_helpers::UpdateShipMovement(id, true, false);
  }
  LiveOrder() = std::exchange(tactical.savedShipOrder, {});
  tactical.tacticalRound = savedRound;
  tactical.tacticalPhase = savedPhase;
  tactical.tacticalShipCursor = savedShipCursor;
  Forget();
  const SubSector place = location;  // the next combat may begin before this returns
  EndSorties(all);
  InitViewSignals().combatClosed.Emit(place);
}

void CombatInstance::Impl::Forget() {
  tactical.savedShipOrder.clear();
  attackerRaces.clear();
  defenderRaces.clear();
  attackerStrength = defenderStrength = 0;
  offeredPlanet = 0;
  destroyedShips.clear();
  ownerChanges.clear();
  planetSnapshots.clear();
  taskForceSnapshots.clear();
}

void CombatInstance::Impl::RestoreOrders() {
  for (const auto& [id, snapshot] : std::exchange(taskForceSnapshots, {})) {
    TASKFORCE_DEF* taskForce = FindTaskForce(id);
    if (!taskForce || !SharesShip(*taskForce, snapshot)) continue;
    taskForce->order = snapshot.order;
    taskForce->targetId = snapshot.targetId;
    taskForce->targetKind = snapshot.targetKind;
    taskForce->targetSector = snapshot.targetSector;
    taskForce->targetSubSector = snapshot.targetSubSector;
    taskForce->targetOrbit = snapshot.targetOrbit;
  }
}

// Ships that have fled go to their nearest planet elsewhere when nothing of their side can fight on.
void CombatInstance::Impl::SendRetreatedShipsHome(const std::vector<int>& side) {
  const std::vector<u32> fled =
      ShipDataSource(retreatedShips).Where(IsValidShip()).Where(OwnedByAnyRace(side)).Where(IsNotDestroyed()).Execute();
  const std::vector<u32> fighters = ShipDataSource(LiveOrder())
                                        .Where(OwnedByAnyRace(side))
                                        .Where(IsNotDestroyed())
                                        .WhereNot(IsOneOf(retreatedShips))
                                        .Where(Or(quorvex_helpers::IsObjectArmed, IsOfType(ShipType::Planet)))
                                        .Execute();
  if (!fighters.empty()) return;
  for (const u32 id : fled) SendHome(id);
}

void CombatInstance::Impl::SendHome(u32 shipId) {
  const OBJ_DEF ship = *FindObject(shipId);
  TASKFORCE_DEF* taskForce = FindTaskForce(ship.taskForceId);
  if (!taskForce || taskForce->order == Order::ReturnHome) return;
  const i32 planet = quorvex_helpers::FindNearestPlanet(shipId, [&ship](u32 planetId) {
    const PLANET_DEF* candidate = FindPlanet(planetId);
    const STAR_DEF* star = candidate ? FindStar(candidate->starId) : nullptr;
    return star && candidate->owner == int(ship.owner) &&
           (star->sector != ship.sector || star->subSector != ship.subSector);
  });
  if (planet < 1 || !StopTaskForceShips(ship.taskForceId)) return;
  RestTaskForce(ship.taskForceId, u32(planet), Order::ReturnHome);
  taskForce->targetId = 0;  // who still aims at a colony is sent back when others invade it
  taskForce->targetKind = TargetKind::None;
  taskForceSnapshots.erase(ship.taskForceId);  // the way home is its order from now on
}

// --- The account

std::vector<u32> CombatInstance::Impl::SurvivorsOf(const std::vector<int>& side) const {
  return ShipDataSource(LiveOrder()).Where(OwnedByAnyRace(side)).Where(IsNotDestroyed()).Execute();
}

void CombatInstance::Impl::GetSurvivingSides(std::vector<u32>& attackers, std::vector<u32>& defenders) const {
  attackers = SurvivorsOf(attackerRaces);
  defenders = SurvivorsOf(defenderRaces);
}

bool CombatInstance::Impl::UpdateStrengths() {
  const std::vector<u32> attackers = SurvivorsOf(attackerRaces), defenders = SurvivorsOf(defenderRaces);
  attackerStrength = SumStrength(attackers);
  defenderStrength = SumStrength(defenders);
  return !attackers.empty() && !defenders.empty();
}

CombatTeamScores CombatInstance::Impl::GetTeamScores(int race) const {
  if (Contains(attackerRaces, race)) return {attackerStrength, defenderStrength};
  if (Contains(defenderRaces, race)) return {defenderStrength, attackerStrength};
  return {};
}

void CombatInstance::Impl::FillCombatResults(CombatResults& results) const {
  if (!IsCombatRunning()) return;
  for (const u32 id : ShipDataSource(LiveOrder()).Where(IsValidShip()).Where(IsNotDestroyed()).Execute()) {
    results.survivors.push_back(*FindObject(id));
  }
  results.destroyed = destroyedShips;
  results.ownerChanges = ownerChanges;
  results.planets = planetSnapshots;
  results.attackerRaces = attackerRaces;
  results.defenderRaces = defenderRaces;
  results.retreated = retreatedShips;
}

// --- What happens to ships meanwhile

void CombatInstance::Impl::HandleShipDestroying(u32 shipId) {
  const OBJ_DEF* ship = IsCombatRunning() ? FindObject(shipId) : nullptr;
  if (!ship) return;
  destroyedShips.push_back(*ship);
  for (auto& [id, snapshot] : taskForceSnapshots) {
    if (snapshot.targetKind != TargetKind::Object || snapshot.targetId != shipId) continue;
    snapshot.order = Order::None;  // nothing is left of it to go back to
    snapshot.targetKind = TargetKind::None;
    snapshot.targetId = 0;
  }
}

void CombatInstance::Impl::HandleShipCreated(u32 shipId) {
  const OBJ_DEF* ship = IsCombatRunning() ? FindObject(shipId) : nullptr;
  if (!ship) return;
  if (std::ranges::find(tactical.savedShipOrder, shipId) == tactical.savedShipOrder.end())
    tactical.savedShipOrder.push_back(shipId);
  const bool takesPart = ship->parentId || GetObjectSubSector(shipId) == location;
  if (!takesPart) {  // a script has put it elsewhere
    LeaveRounds(shipId);
    return;
  }
  GetObjectExtension(shipId).inCombat = 1;
  UpdateStrengths();
}

void CombatInstance::Impl::HandleObjectOwnerChanged(u32 shipId, int oldOwner, int newOwner) {
  const OBJ_DEF* ship = IsCombatRunning() ? FindObject(shipId) : nullptr;
  if (ship) ownerChanges.push_back({shipId, oldOwner, newOwner, *ship});
}

void CombatInstance::Impl::HandleShipLeftCombat(u32 shipId) {
  ObjDef_Extension& ship = GetObjectExtension(shipId);
  if (!ship.inCombat) return;
  if (std::exchange(ship.readyFlag, u8(0))) retreatedShips.push_back(shipId);
  ship.inCombat = 0;
  if (LeaveRounds(shipId)) CheckEnd();
}

void CombatInstance::Impl::HandleTaskForceRenumbered(u32 oldId, u32 newId) {
  if (!IsCombatRunning()) return;
  auto moved = taskForceSnapshots.extract(oldId), replaced = taskForceSnapshots.extract(newId);
  if (moved) taskForceSnapshots[newId] = moved.mapped();
  if (replaced) taskForceSnapshots[oldId] = replaced.mapped();
}

// What takes no part is hidden, what leaves fades out.
void CombatInstance::Impl::AdjustShipColour(u32 shipId, Colour& colour) const {
  if (!IsCombatRunning() || !FindObject(shipId)) return;
  const ObjDef_Extension& ship = GetObjectExtension(shipId);
  if (ship.inCombat) return;
  float fade = 0;
  if (ship.fadeDirection < 0) fade = ship.fadeTimer.duration <= FloatEpsilon ? 1 : ship.fadeTimer.GetProgress();
  colour.a = std::clamp(colour.a - (1 - fade), 0.0f, 1.0f);
}

void CombatInstance::Impl::CheckEnd() {
  if (IsCombatRunning() && !isBeginning && !UpdateStrengths()) InitViewSignals().combatOver.Emit();
}
