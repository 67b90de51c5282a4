// Damage that has reached a hull: sections and their weapons, systems, special components and crew.
#include <algorithm>

#include "app/CAsh.h"
#include "data/ObjectFields.h"
#include "data/Technologies.h"
#include "fleet/combat/CombatRules.h"
#include "fleet/combat/WeaponShot.h"
#include "fleet/designs/Designs.h"
#include "fleet/objects/Visibility.h"
#include "fleet/rounds/TacticalRound.h"
#include "fleet/ships/ShipNames.h"
#include "foundation/Numbers.h"
#include "foundation/Random.h"
#include "foundation/Text.h"
#include "galaxy/CommandLines.h"
#include "galaxy/DoorSignals.h"
#include "galaxy/GameState.h"
#include "race/RaceNames.h"
#include "race/diplomacy/Relations.h"
#include "race/research/TechFigures.h"

namespace {

// One shot's way through a hull.
class HullHit {
 public:
  HullHit(const Shot& shot, u32 damage, WeaponEffect effect)
      : shot_(shot), target_(*FindObject(shot.target.id)), damage_(damage), effect_(effect) {}

  void Run() {
    const bool sectionLost = StrikeSections();
    if (IsGeneric(target_) || (!RollSystemDamage() && !sectionLost)) return;
    StrikeCore();
    if (StrikeSpecial()) KillCrew();
  }

 private:
  bool StrikeSections() {
    const int first = GetFirstSection(GetStruckShieldSide(shot_.shipId, shot_.target.id, TargetKind::Object));
    const int shots = shot_.Ship().weaponShots[shot_.slot];
    const bool knocksOut = !IsGeneric(target_) && RandomInt(0, 100) < shots + 5;
    if (effect_ != WeaponEffect::Enveloping) return StrikeSection(first + (GameRand() & 1), knocksOut);
    const bool lost = StrikeSection(first, knocksOut);
    return StrikeSection(first + 1, knocksOut) || lost;
  }

  // True when nothing is left of it.
  bool StrikeSection(int section, bool knocksOut) {
    const bool essential = IsEssential(shot_.target.id);
    ComponentState& weapon = target_.weaponState[section];
    if (target_.weaponComponent[section] != WeaponTech::None && knocksOut && !essential && CanBeHarmed(weapon))
      weapon = AfterHit(weapon);
    const i64 left = i64(i32(target_.sectionStructure[section])) - damage_;
    target_.sectionStructure[section] = left > 0 ? u32(left) : essential ? 1 : 0;
    return left <= 0;
  }

  bool RollSystemDamage() {
    u32 chance = crewLevelTable[target_.experience].systemDamage;
    if (effect_ == WeaponEffect::CriticalStrike)
      chance = GetWeaponRecord(shot_.Ship().weaponComponent[shot_.slot]).stat1;
    if (Armour() == Tech::StratiumArmor) chance /= 2;
    return chance != 0 && RandomInt(0, 100) < int(chance);
  }

  Technology Armour() const { return TechnologyIn(target_.coreComponent, CoreSlot::Armor); }
  bool DestroysOutright() const { return effect_ == WeaponEffect::Explosive && Armour() != Tech::DuraniumArmor; }

  void Harm(ComponentState& state) const { state = DestroysOutright() ? ComponentState::Destroyed : AfterHit(state); }

  void StrikeCore() {
    using enum CoreSlot;
    static constexpr CoreSlot struck[16] = {Communications, Sensors,     Jammer,      Targeting,   Generator, Generator,
                                            Generator,      LifeSupport, LifeSupport, LifeSupport, Engine,    Engine,
                                            Engine,         Engine,      Engine,      Engine};
    const CoreSlot slot = struck[GameRand() & 15];
    ComponentState& state = target_.coreState[slot];
    if (!target_.coreComponent[slot] || !CanBeHarmed(state)) return;
    if (state == ComponentState::Damaged) {
      GetDoorSignals().shipSystemDamaged.Emit(shot_.target.id);
      if (slot == Engine) target_.movementPoints = 0;
    }
    if (slot == Sensors) SettleVisibility();
    Harm(state);
    ReportHarm(state, quorvex_helpers::GetCoreComponentName(slot, target_.coreComponent[slot]));
  }

  // False when one of the two ships is gone.
  bool StrikeSpecial() {
    const int slot = GameRand() % specialSlots;
    const Special special = target_.specialKind[slot];
    ComponentState& state = target_.specialStatus[slot];
    if (special == Special::None) return true;
    if (CanBeHarmed(state)) {
      Harm(state);
      if (state == ComponentState::Destroyed && special == Special::TroopPods) target_.soldiers = 0;
      ReportHarm(state, GetShipSpecialName(special));
    }
    if (special != Special::Shields) return true;
    std::ranges::fill(target_.shieldFacing, 0u);
    return FireShieldWeakness(shot_);
  }

  void KillCrew() {
    const u64 whole = u64(target_.sectionStructureMax) * 8;
    if (!target_.coreComponent[CoreSlot::LifeSupport] || !whole) return;
    u64 killed = u64(damage_) * target_.crew / whole;
    if (IsWorking(target_.coreState[CoreSlot::LifeSupport])) {
      const i32 protection = quorvex_helpers::GetTechMiscStat(Tech::LifeSupportSystems, GetTechRace(target_.owner),
                                                              TechStat::CrewProtection, target_.shipType,
                                                              int(target_.coreLevel[CoreSlot::LifeSupport]));
      killed /= u64(std::max(1, protection));
    }
    killed = std::min<u64>(killed, target_.crew);
    target_.crew -= u32(killed);
    if (killed) Report(CommandMessage::CrewKilled, quorvex_helpers::FormatNumber(1, double(killed)));
  }

  void ReportHarm(ComponentState state, const std::string& name) {
    Report(state == ComponentState::Destroyed ? CommandMessage::SystemDestroyed : CommandMessage::SystemDamaged, name);
  }

  void Report(CommandMessage message, const std::string& what) {
    if (!quorvex_helpers::IsPlayerInvolved(shot_.shipId, shot_.target.id)) return;
    PostCommandMessage({}, shot_.places, message, int(tactical.tacticalRound), CommandStyle::Normal, what,
                       quorvex_helpers::GetRaceName(int(target_.owner)), GetNameAfterOwner(target_));
  }

  const Shot& shot_;
  OBJ_DEF& target_;
  u32 damage_;
  WeaponEffect effect_;
};

}  // namespace

void DamageSections(const Shot& shot, u32 damage, WeaponEffect effect) {
  HullHit(shot, damage, effect).Run();
}
