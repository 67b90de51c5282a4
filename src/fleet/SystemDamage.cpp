// Damage that has reached a hull: sections and their weapons, systems, special components and crew.
#include <algorithm>

#include "app/CAsh.h"
#include "combat_fx/WeaponEffects.h"
#include "data/Technologies.h"
#include "fleet/CombatRules.h"
#include "fleet/Designs.h"
#include "fleet/ShipNames.h"
#include "fleet/WeaponShot.h"
#include "foundation/Numbers.h"
#include "foundation/Random.h"
#include "foundation/Text.h"
#include "game/GameState.h"
#include "race/RaceNames.h"
#include "race/Relations.h"
#include "race/TechFigures.h"
#include "screens/dialogs/InGameWindows.h"

namespace {

constexpr u32 troopPods = 3, shields = 8, stratium = 7, duranium = 8;
constexpr int engines = 3, lifeSupport = 5;
enum Special : u32 { criticalStrike = 1, enveloping = 5, explosive = 6 };
enum State : u32 { working, damaged, destroyed };
enum Message { systemDamaged = 23, systemDestroyed = 24, crewKilled = 31 };

// One shot's way through a hull.
class HullHit {
 public:
  HullHit(const Shot& shot, u32 damage, u32 special)
      : shot_(shot), target_(*FindObject(shot.target.id)), damage_(damage), special_(special) {}

  void Run() {
    const bool sectionLost = StrikeSections();
    if (target_.weaponDisplayValue || (!RollSystemDamage() && !sectionLost)) return;
    StrikeCore();
    StrikeSpecial();
    KillCrew();
  }

 private:
  bool StrikeSections() {
    static constexpr int pairs[4] = {0, 2, 6, 4};
    const int first = pairs[GetStruckShieldSide(shot_.shipId, shot_.target.id, 3)];
    const int shots = shot_.Ship().weaponShots[shot_.slot];
    const bool knocksOut = !target_.weaponDisplayValue && RandomInt(0, 100) < shots + 5;
    if (special_ != enveloping) return StrikeSection(first + (GameRand() & 1), knocksOut);
    const bool lost = StrikeSection(first, knocksOut);
    return StrikeSection(first + 1, knocksOut) || lost;
  }

  // True when nothing is left of it.
  bool StrikeSection(int section, bool knocksOut) {
    const bool essential = IsEssential(shot_.target.id);
    u32& weapon = target_.weaponState[section];
    if (target_.weaponComponent[section] && knocksOut && !essential && weapon < destroyed) ++weapon;
    const i64 left = i64(i32(target_.sectionStructure[section])) - damage_;
    target_.sectionStructure[section] = left > 0 ? u32(left) : essential ? 1 : 0;
    return left <= 0;
  }

  bool RollSystemDamage() {
    u32 chance = crewLevelTable[target_.experience].systemDamage;
    if (special_ == criticalStrike) chance = GetWeaponRecord(shot_.Ship().weaponComponent[shot_.slot]).stat1;
    if (target_.coreComponent[2] == stratium) chance /= 2;
    return chance != 0 && RandomInt(0, 100) < int(chance);
  }

  bool DestroysOutright() const { return special_ == explosive && target_.coreComponent[2] != duranium; }

  void StrikeCore() {
    static constexpr int sections[16] = {0, 1, 6, 7, 4, 4, 4, 5, 5, 5, 3, 3, 3, 3, 3, 3};
    const int section = sections[GameRand() & 15];
    u32& state = target_.coreState[section];
    if (!target_.coreComponent[section] || state >= destroyed) return;
    if (state == damaged) {
      EmitShipSmoke(shot_.target.id);
      if (section == engines) target_.movementPoints = 0;
    }
    state = state == damaged || DestroysOutright() ? destroyed : damaged;
    Report(state == destroyed ? systemDestroyed : systemDamaged,
           quorvex_helpers::GetCoreComponentName(section, target_.coreComponent[section]));
  }

  void StrikeSpecial() {
    const int slot = GameRand() % 8;
    const u32 special = target_.specialKind[slot];
    u32& state = target_.specialStatus[slot];
    if (!special) return;
    if (state <= damaged) {
      state = state == damaged || DestroysOutright() ? destroyed : damaged;
      if (state == destroyed && special == troopPods) target_.soldiers = 0;
      Report(state == destroyed ? systemDestroyed : systemDamaged, GetShipSpecialName(special));
    }
    if (special != shields) return;
    std::ranges::fill(target_.shieldFacing, 0u);
    FireShieldWeakness(target_);
  }

  void KillCrew() {
    const u64 whole = u64(target_.sectionStructureMax) * 8;
    if (!target_.coreComponent[lifeSupport] || !whole) return;
    u64 killed = u64(damage_) * target_.crew / whole;
    if (target_.coreState[lifeSupport] == working) {
      const i32 protection = quorvex_helpers::GetTechMiscStat(
          4, 1, GetTechRace(target_.owner), 1, int(target_.shipType), int(target_.coreLevel[lifeSupport]));
      killed /= u64(std::max(1, protection));
    }
    killed = std::min<u64>(killed, target_.crew);
    target_.crew -= u32(killed);
    if (killed) Report(crewKilled, quorvex_helpers::FormatNumber(1, double(killed)));
  }

  void Report(int message, const std::string& what) {
    if (!quorvex_helpers::IsPlayerInvolved(shot_.shipId, shot_.target.id)) return;
    PostCommandMessage({}, shot_.places, message, int(tactical.tacticalRound), 1, what,
                       quorvex_helpers::GetRaceName(int(target_.owner)), ReadText(target_.name));
  }

  const Shot& shot_;
  OBJ_DEF& target_;
  u32 damage_, special_;
};

}  // namespace

void DamageSections(const Shot& shot, u32 damage, u32 special) {
  HullHit(shot, damage, special).Run();
}
