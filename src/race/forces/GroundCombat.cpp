// The strength of a race's ground troops.
#include <algorithm>
#include <vector>

#include "app/CAsh.h"
#include "data/ObjectFields.h"
#include "data/Technologies.h"
#include "data/races/RaceTables.h"
#include "data/texts/TextTables.h"
#include "foundation/Text.h"
#include "race/CRace.h"
#include "race/forces/SoldierAbilities.h"
#include "race/research/TechFigures.h"

namespace {

struct SoldierTech {
  int tech = 0;
  i32 value = 0;
};

// Mode 1 and 2 ask one figure of the weapon, mode 3 the mean of both.
SoldierTech FindBestSoldierTech(int race, int mode) {
  SoldierTech best;
  for (int tech = 1; mode >= 1 && mode <= 3 && tech <= int(technologyCounts[ResearchField::Weapons]); ++tech) {
    const TECHFIELD& record = technologyTables[ResearchField::Weapons][tech];
    if (record.componentKind != ComponentKind::HandWeapon || record.level[race] < 1) continue;
    const i32 first = quorvex_helpers::GetTechMiscStat({ResearchField::Weapons, tech}, race, TechStat::GroundStrength);
    const i32 second =
        quorvex_helpers::GetTechMiscStat({ResearchField::Weapons, tech}, race, TechStat::AgainstOldRaces);
    const i32 value = mode == 1 ? first : mode == 2 ? second : (first + second) / 2;
    if (value > best.value) best = {tech, value};
  }
  return best;
}

}  // namespace

SoldierBonus GetSoldierBonus(const CRace& race) {
  if (race.Has(Ability::Parasitic)) return {parasiticStrength, groundCombatText[GroundCombatText::ParasiticRace]};
  if (race.Has(Ability::Warrior)) return {warriorStrength, groundCombatText[GroundCombatText::WarriorRace]};
  if (race.IsPlayer() && race.storyLineSpecials[StoryBonus::VudazizWarriors] == 1)
    return {25, FormatString("%1%:", slsTitles[StoryBonus::VudazizWarriors])};
  if (race.Has(Ability::Fanatical)) return {fanaticalStrength, groundCombatText[GroundCombatText::FanaticalRace]};
  return {};
}

u32 CRace::GetBestSoldierTechBonus(int weaponMode) const {
  return u32(FindBestSoldierTech(raceId, weaponMode).value);
}

int CRace::GetBestSoldierTech(int weaponMode) const {
  return weaponMode == 3 ? 0 : FindBestSoldierTech(raceId, weaponMode).tech;
}

u32 CRace::GetGroundCombatBonus(bool defender, Climate climate, int weaponMode, bool withEquipment) const {
  const auto stat = [&](Technology technology, TechStat statistic) {
    return quorvex_helpers::GetTechMiscStat(technology, raceId, statistic);
  };
  const i32 aptitude = i32(Details().groundCombat) + 50;
  i32 strength = aptitude + stat(Tech::GeneticManipulations, TechStat::GroundCombat) * aptitude / 100 +
                 stat(Tech::Xenobiology, TechStat::GroundCombat) * aptitude / 100 + GetSoldierBonus(*this).strength;
  if (defender) strength += 5;
  strength += stat(Tech::CombatSuit, TechStat::GroundStrength) + stat(Tech::PersonalShields, TechStat::GroundStrength) +
              stat(Tech::Androids, TechStat::GroundCombat) + i32(GetBestSoldierTechBonus(weaponMode));
  for (int tech = Tech::Tanks.tech; withEquipment && tech <= Tech::Hoverpod.tech; ++tech) {
    strength += stat({ResearchField::Construction, tech}, TechStat::GroundStrength);
  }
  if (climate != GetHomeClimate(Details())) strength = strength * 75 / 100;
  return u32(std::max(0, strength));
}
