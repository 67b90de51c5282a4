#include "fleet/invasion/InvasionOutcome.h"

#include "ai/BaseTactician.h"
#include "app/CAsh.h"
#include "data/ObjectFields.h"
#include "fleet/invasion/ColonyTreatment.h"
#include "fleet/invasion/Footholds.h"
#include "fleet/invasion/Invasion.h"
#include "fleet/invasion/Troops.h"
#include "fleet/planets/Colony.h"
#include "fleet/planets/ColonyTransfer.h"
#include "foundation/MessageLink.h"
#include "galaxy/GameState.h"
#include "galaxy/PlanetQueries.h"
#include "galaxy/Races.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "race/diplomacy/Relations.h"
#include "race/news/TurnMessages.h"

using quorvex_helpers::AreAllied;

namespace {

constexpr u32 moraleRepelled = 200, moraleConquered = 1;

class Outcome {
 public:
  explicit Outcome(InvasionState& state)
      : state_(state),
        planet_(*FindPlanet(state.planetId)),
        attacker_(int(state.attackerRace)),
        defender_(int(state.defenders.races[0])) {}

  void Apply() {
    const bool taken = state_.attackers.troops > 0;
    if (taken) {
      DecideTreatment();
      PlaceAttackers();
    } else {
      SettleSide(
          attacker_, [this](int race) { return !AreAllied(defender_, race); }, nullptr);
    }
    PlaceDefenders();
    if (!taken) {
      Repel();
    } else if (planet_.population) {
      TakeColony();
    } else {
      TakeEmptyPlanet();
    }
  }

 private:
  // The player has answered already; a computer race decides now, whatever an earlier conqueror has left.
  void DecideTreatment() {
    if (attacker_ == GetPlayerId() && planet_.population) return;
    ClearTreatment(planet_);
    if (planet_.population) DecideColonyTreatment(attacker_, state_.planetId);
  }

  // Sets the soldiers of every race of a side that has some there; without figures they are gone.
  template <class Filter>
  void SettleSide(int lead, Filter filter, const u32* troopsByRace) {
    for (int race = 0; race < raceSlots; ++race) {
      if (!pAsh->races[race] || !planet_.troops[race] || !AreAllied(lead, race) || !filter(race)) continue;
      planet_.troops[race] = troopsByRace ? troopsByRace[race] : 0;
    }
  }

  // The conqueror's soldiers garrison the planet. Allies, and liberators, go back aboard.
  void PlaceAttackers() {
    ShareSurvivors(state_.attackers.troops, state_.attackers.GetRaces(), state_.attackers.troopsByRace);
    for (int race = 0; race < raceSlots; ++race) {
      if (!pAsh->races[race] || !planet_.troops[race] || !AreAllied(attacker_, race)) continue;
      planet_.troops[race] = state_.attackers.troopsByRace[race];
      const bool stays = race == attacker_ && !IsLiberated(planet_);
      if (!stays) quorvex_helpers::WithdrawTroops(race, state_.planetId);
    }
  }

  void PlaceDefenders() {
    const auto all = [](int) { return true; };
    if (state_.defenders.troops <= 0) return SettleSide(defender_, all, nullptr);
    ShareSurvivors(state_.defenders.troops, state_.defenders.GetRaces(), state_.defenders.troopsByRace);
    SettleSide(defender_, all, state_.defenders.troopsByRace);
  }

  void Repel() {
    if (defender_ == GetPlayerId()) {
      Tell(TurnMessageId::DefenceHeld, PlanetName(), Plural(attacker_));
    } else if (attacker_ == GetPlayerId()) {
      Tell(TurnMessageId::InvasionRepelled, PlanetName(), Plural(defender_));
    }
    planet_.morale = moraleRepelled;
  }

  void TakeColony() {
    if (!IsLiberated(planet_)) {
      // Who comes home to his own people takes the orbitals too; with others that has been part of their treatment.
      if (attacker_ == planet_.populationRace) quorvex_helpers::ResetColony(attacker_, state_.planetId, false);
      GivePlanetTo(state_.planetId, attacker_);
      TellConquest(TurnMessageId::PlanetTaken);
    } else if (defender_ == GetPlayerId()) {
      Tell(TurnMessageId::PlanetLost, Plural(planet_.owner), PlanetName());
    }
    EndCapital(planet_);
    ChangeLists();
    planet_.morale = IsLiberated(planet_) ? moraleRepelled : moraleConquered;
  }

  void TakeEmptyPlanet() {
    planet_.integration = 100;
    const int natives = planet_.populationRace;
    if (IsRaceSlot(natives) && pAsh->races[natives] && natives != attacker_) {
      pAsh->races[attacker_]->ApplyRelationIncident(natives, Incident::PlanetTaken);
      pAsh->races[natives]->ApplyRelationIncident(attacker_, Incident::PlanetTaken);
    }
    quorvex_helpers::ResetColony(attacker_, state_.planetId, true);
    if (pAsh->races[attacker_]->CanLivePlanet(state_.planetId)) {
      GivePlanetTo(state_.planetId, attacker_);
      planet_.populationRace = attacker_;  // nobody else is left to settle it
      TellConquest(TurnMessageId::PlanetTaken);
      EndCapital(planet_);
      ChangeLists();
      return;
    }
    planet_.owner = -1;
    TellConquest(TurnMessageId::PlanetTakenAndAbandoned);
    LeaveDefender();
    quorvex_helpers::WithdrawAllTroops(state_.planetId);  // nobody can stay there
    if (FindLiveObject(planet_.planetObjectId)) pAsh->DestroyShip(planet_.planetObjectId, 0, true);
  }

  void ChangeLists() {
    const int owner = planet_.owner;
    if (IsRaceSlot(owner) && pAsh->races[owner]) pAsh->races[owner]->AddColony(state_.planetId);
    pAsh->SetSystemPresenceFlags(planet_.starId, attacker_, defender_);
    if (owner != attacker_) pAsh->SetSystemPresenceFlags(planet_.starId, owner, defender_);
    DropAidAround(state_.planetId);
    if (owner != defender_) LeaveDefender();
    ReviewTroopsOn(state_.planetId, defender_);
  }

  void LeaveDefender() {
    if (pAsh->races[defender_]) pAsh->races[defender_]->RemoveColony(state_.planetId, LossReason::Invaded, attacker_);
    pAsh->ClearSystemPresenceFlags(planet_.starId, defender_);
  }

  void TellConquest(TurnMessageId ours) {
    if (attacker_ == GetPlayerId()) {
      Tell(ours, PlanetName(), Plural(defender_));
    } else if (defender_ == GetPlayerId()) {
      Tell(TurnMessageId::PlanetLost, Plural(attacker_), PlanetName());
    }
    pAsh->CaptureKnowledge(defender_, attacker_, state_.planetId);
  }

  void Tell(TurnMessageId message, const std::string& first, const std::string& second) const {
    AddTurnMessage(MessageCategory::Military, MakePlanetLink(Screen::Planet, state_.planetId), message, first, second);
  }
  std::string PlanetName() const { return quorvex_helpers::GetPlanetName(state_.planetId); }
  static std::string Plural(int race) { return quorvex_helpers::GetRacePluralName(race); }

  InvasionState& state_;
  PLANET_DEF& planet_;
  int attacker_, defender_;
};

}  // namespace

void ShareSurvivors(i32 survivors, std::span<const u32> races, u32 (&troopsByRace)[raceSlots]) {
  u64 brought = 0, shared = 0;
  for (const u32 troops : troopsByRace) brought += troops;
  for (const u32& race : races) {
    u32& troops = troopsByRace[race];
    if (!troops) continue;
    troops = &race == &races.back() ? u32(u64(survivors) - shared) : u32(u64(survivors) * troops / brought);
    shared += troops;
  }
}

void ResolveInvasion() {
  const PLANET_DEF* planet = FindPlanet(invasionState.planetId);
  const CRace* attacker = FindRace(int(invasionState.attackerRace));
  if (planet && attacker) {
    if (!attacker->IsPlayer() && attacker->tactician) attacker->tactician->NoteInvasion(planet->planetObjectId);
    if (IsInvasionFought()) return;
    Outcome(invasionState).Apply();
  }
  StartNextInvasion();
}
