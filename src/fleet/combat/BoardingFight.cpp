// The fight aboard a ship, one round at a time: both sides lose units, systems break, and when the defence is gone the
// ship changes hands or destroys itself.
#include <algorithm>
#include <cmath>

#include "app/CAsh.h"
#include "fleet/combat/Boarding.h"
#include "fleet/combat/ClearTargets.h"
#include "fleet/designs/Designs.h"
#include "fleet/objects/ObjectExtension.h"
#include "fleet/objects/Visibility.h"
#include "fleet/rounds/TacticalRound.h"
#include "fleet/ships/ShipNames.h"
#include "fleet/ships/Strength.h"
#include "fleet/task_forces/TaskForces.h"
#include "foundation/Numbers.h"
#include "foundation/Random.h"
#include "foundation/Text.h"
#include "galaxy/CommandLines.h"
#include "galaxy/Cues.h"
#include "galaxy/DoorSignals.h"
#include "galaxy/GameState.h"
#include "galaxy/Races.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "race/diplomacy/Incidents.h"

namespace {

enum class SystemKind { Core = 1, Weapon, Special };

struct Side {
  double units = 0, strength = 0, killed = 0;
  bool IsWipedOut() const { return killed >= units; }
};

class BoardingFight {
 public:
  BoardingFight(CAsh& game, u32 shipId)
      : game_(game), id_(shipId), ship_(*FindObject(shipId)), extension_(GetObjectExtension(shipId)) {}

  void Run() {
    Gather();
    if (attackers_.units + defenders_.units == 0) return;
    defenders_.units += ship_.crew;
    defenders_.strength += double(Strength(id_, true, true, extension_.GetBoardingMix(false))) * ship_.crew;
    if (attackers_.units == 0) return;
    const double ratio = Fight();
    if (!defenders_.IsWipedOut()) Sabotage(ratio);
    LoseCrew();
    LoseParties();
    if (defenders_.IsWipedOut()) DecideFate();
  }

 private:
  static u32 Strength(u32 source, bool defending, bool ownCrew, int opposingMix) {
    return quorvex_helpers::GetTroopStrength(source, defending, ownCrew, opposingMix);
  }

  template <class... Texts>
  void Post(CommandMessage message, const Texts&... texts) const {
    PostCommandMessage({}, {}, message, int(tactical.tacticalRound), CommandStyle::Normal, texts...);
  }

  std::string OwnerName() const { return quorvex_helpers::GetRaceName(int(ship_.owner)); }
  std::string ShipName() const { return GetNameAfterOwner(ship_); }
  bool IsPlayers() const { return ship_.owner == game_.playerRaceId; }
  bool IsPlayerAttacking() const { return leadingAttacker_ == GetPlayerId(); }
  bool ConcernsPlayer() const { return IsPlayers() || IsPlayerAttacking(); }

  void Gather() {
    const int attackersMix = int(extension_.GetBoardingMix(false)), defendersMix = int(extension_.GetBoardingMix(true));
    for (const int race : OwnersInBoardingOrder()) {
      const auto group = extension_.boardingParties.find(race);
      if (group == extension_.boardingParties.end()) continue;
      const bool attacks = group->second.total != 0;
      for (const BoardingRecord& party : group->second.parties) {
        if (party.amount <= 0) continue;
        Side& side = attacks ? attackers_ : defenders_;
        side.units += party.amount;
        side.strength +=
            double(Strength(party.shipId, !attacks, false, attacks ? defendersMix : attackersMix)) * party.amount;
        RecordIncident(race, attacks ? GetAttackIncident(ship_.shipType) : GetAttackOnEnemyIncident(ship_.shipType));
        if (attacks && (leadingAttacker_ < 0 || race == GetPlayerId())) leadingAttacker_ = race;
      }
    }
  }

  void RecordIncident(int race, Incident incident) {
    const int owner = int(ship_.owner);
    if (race == owner || race >= raceSlots || owner >= raceSlots || !game_.races[race] || !game_.races[owner]) return;
    game_.races[race]->ApplyRelationIncident(owner, incident);
    game_.races[owner]->ApplyRelationIncident(race, incident);
  }

  static double Roll(double strength) {
    const double low = std::trunc(strength * 0.1);
    return std::min(strength, low + std::trunc(RandomFloat(0, 1) * (strength - low + 1)));
  }

  // What is left of the defence for each that is left of the attack.
  double Fight() {
    const double stronger = std::max(attackers_.strength, defenders_.strength);
    if (stronger <= 0) return 1;
    const double most = std::trunc((attackers_.units + defenders_.units) * 0.25);
    const auto count = [=](double roll) {
      // Of a handful nobody would ever die: only whole units do.
      return most < 2 ? std::round(roll / stronger) : roll / stronger * most;
    };
    const double defence = Roll(defenders_.strength), attack = Roll(attackers_.strength);
    attackers_.killed = std::min(attackers_.units, count(defence));
    defenders_.killed = std::min(defenders_.units, count(attack));
    if (attackers_.IsWipedOut()) return 1;
    const double attackLeft = (attackers_.units - attackers_.killed) * attackers_.strength;
    if (attackLeft <= 0) return 1000;
    const double ratio = (defenders_.units - defenders_.killed) * defenders_.strength / attackLeft;
    if (ratio < 0.25) defenders_.killed = defenders_.units;
    return ratio;
  }

  void Sabotage(double ratio) {
    const int chance = std::min(50, RoundNearestInt(ratio * 10));
    if (RandomInt(0, 100) > 100 - chance) return;
    for (int attempt = 0; attempt < 10; ++attempt) {
      const int slot = RandomInt(0, 7);  // two draws in one call would come in the order that the compiler likes
      if (DamageSystem(SystemKind(RandomInt(1, 3)), slot)) return;
    }
  }

  bool DamageSystem(SystemKind kind, int slot) {
    const CoreSlot core = allCoreSlots[slot];
    ComponentState* state = nullptr;
    std::string name;
    if (kind == SystemKind::Core && core != CoreSlot::Armor && ship_.coreComponent[core]) {
      state = &ship_.coreState[core];
      name = quorvex_helpers::GetCoreComponentName(core, ship_.coreComponent[core]);
    } else if (kind == SystemKind::Weapon && ship_.weaponComponent[slot] != WeaponTech::None) {
      state = &ship_.weaponState[slot];
      name = quorvex_helpers::GetWeaponName(ship_.weaponComponent[slot], false);
    } else if (kind == SystemKind::Special && ship_.specialKind[slot] != Special::None) {
      state = &ship_.specialStatus[slot];
      name = GetShipSpecialName(ship_.specialKind[slot]);
    }
    if (!state || !CanBeHarmed(*state)) return false;
    // For who looks on.
    PostCommandMessage({}, {SubSector(ship_.sector, ship_.subSector)},
                       IsWorking(*state) ? CommandMessage::DamagedByBoarding : CommandMessage::DestroyedByBoarding,
                       int(tactical.tacticalRound), CommandStyle::Normal, name, OwnerName(), ShipName());
    SettleVisibility();
    *state = AfterHit(*state);
    if (kind == SystemKind::Special && ship_.specialKind[slot] == Special::TroopPods &&
        *state == ComponentState::Destroyed)
      ship_.soldiers = 0;
    return true;
  }

  void LoseCrew() {
    if (defenders_.IsWipedOut()) {
      ship_.crew = 0;
      if (ConcernsPlayer()) Post(CommandMessage::AllForcesKilled, OwnerName(), ShipName(), OwnerName());
      return;
    }
    const u32 before = ship_.crew, killed = u32(defenders_.killed);
    ship_.crew -= std::min(before, u32(before * defenders_.killed / defenders_.units));
    if ((killed > 0 && IsPlayers()) || IsPlayerAttacking()) {
      Post(CommandMessage::CrewKilledAboard, ToString(killed), ToString(before), OwnerName(), OwnerName(), ShipName());
    }
  }

  void LoseParties() {
    for (const int race : OwnersInBoardingOrder()) {
      const auto group = extension_.boardingParties.find(race);
      if (group == extension_.boardingParties.end()) continue;
      const Side& side = group->second.total ? attackers_ : defenders_;
      i32 before = 0, killed = 0;
      for (BoardingRecord& party : group->second.parties) {
        const i32 loss = std::min(party.amount, i32(party.amount * side.killed / side.units));
        before += party.amount;
        killed += loss;
        party.amount -= loss;
      }
      std::erase_if(group->second.parties, [](const BoardingRecord& party) { return party.amount <= 0; });
      if (killed <= 0 || !ConcernsPlayer()) continue;
      const std::string name = quorvex_helpers::GetRaceName(race);
      if (group->second.parties.empty()) {
        Post(CommandMessage::AllForcesKilled, OwnerName(), ShipName(), name);
      } else {
        Post(CommandMessage::CrewKilledAboard, ToString(killed), ToString(before), name, OwnerName(), ShipName());
      }
    }
  }

  struct Captor {
    int race = -1;
    u32 strength = 0;
  };

  // The race with the most boarders left; of equals the first.
  Captor SelectLargestDamageTotal() const {
    Captor captor;
    i32 most = 0;
    for (const auto& [race, group] : extension_.boardingParties) {
      i32 units = 0;
      u32 best = 0;
      for (const BoardingRecord& party : group.parties) {
        units += party.amount;
        best = std::max(best, Strength(party.shipId, false, false, 1));
      }
      if (units <= most) continue;
      most = units;
      captor = {race, best};
    }
    return captor;
  }

  bool DestroysItself(const Captor& captor) const {
    const int owner = int(ship_.owner);
    if (ship_.shipType == ShipType::Station || owner >= raceSlots || HasAbility(owner, Ability::Immaterial))
      return true;
    WeightedList<u32> fates;
    if (captor.strength) fates.push_back({captor.strength, 0u});
    if (const u32 strength = Strength(id_, true, true, 1)) fates.push_back({strength, 1u});
    u32 fate = 0;
    WeightedRandomPick(fates, fate);
    return fate != 0;
  }

  void ManPrize(int race) {
    for (BoardingRecord& party : extension_.boardingParties[race].parties) {
      const i32 staying = std::clamp(GetLeastCrew(ship_.shipType) - i32(ship_.crew), 0, party.amount);
      party.amount -= staying;
      ship_.crew += u32(staying);
    }
    // What its old crew was about to do, a retreat perhaps, is no order of theirs.
    extension_.ReleaseReady(gameState.turn);
    ship_.order = ShipAction::Idle;
    ship_.soldiers = 0;  // they fell with the crew
    CallOffAttackers(id_);
  }

  void DecideFate() {
    const Captor captor = SelectLargestDamageTotal();
    if (captor.race < 0) return;
    if (ship_.shipType == ShipType::Probe) return game_.SettleShipRecords(id_);
    const bool destroysItself = DestroysItself(captor);
    if (IsPlayers()) {
      Post(CommandMessage::OurShipCaptured, quorvex_helpers::GetRacePluralName(leadingAttacker_));
    } else if (IsPlayerAttacking()) {
      Post(CommandMessage::WeCapturedShip, OwnerName(), ShipName());
    }
    if (!destroysItself) {
      ManPrize(captor.race);
      return quorvex_helpers::ChangeShipOwner(id_, captor.race);
    }
    if (ConcernsPlayer()) Post(CommandMessage::SelfDestructed, OwnerName(), ShipName());
    if (game_.IsShipInView(id_)) PlayCue("cmbShipDestroyed");
    GetDoorSignals().shipExploded.Emit(id_);
    game_.DestroyShip(id_, 0, false);
  }

  CAsh& game_;
  u32 id_;
  OBJ_DEF& ship_;
  ObjDef_Extension& extension_;
  Side attackers_, defenders_;
  int leadingAttacker_ = -1;
};

}  // namespace

void CAsh::ResolveBoardingFight(u32 shipId) {
  const OBJ_DEF* ship = FindLiveObject(shipId);
  const ObjDef_Extension* extension = ship ? FindObjectExtension(shipId) : nullptr;
  if (!extension || extension->boardingParties.empty()) return;
  if (ship->crew == 0) return SettleShipRecords(shipId);  // a probe, or a ghost ship: there is nobody to fight
  BoardingFight(*this, shipId).Run();
}
