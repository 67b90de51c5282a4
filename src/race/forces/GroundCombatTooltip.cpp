// The ground strength of a race, explained modifier by modifier.
#include "data/ObjectFields.h"
#include "data/texts/TextTables.h"
#include "foundation/Numbers.h"
#include "foundation/Text.h"
#include "race/CRace.h"
#include "race/forces/GroundVehicles.h"
#include "race/forces/SoldierAbilities.h"
#include "race/research/TechFigures.h"

using quorvex_helpers::FormatNumber;

namespace {

// Rows of a label and a value, with empty lines between the groups.
class ModifierGrid {
 public:
  void Add(const std::string& label, const std::string& value) {
    grid_.SetCell(label, 0, row_);
    grid_.SetCell(value, 1, row_);
    ++row_;
  }
  void Add(const std::string& label, i32 value) { Add(label, FormatString("|+%1%", FormatNumber(1, value))); }
  void AddWhenAny(GroundCombatText text, i32 value, bool endsGroup) {
    if (value == 0) return;
    Add(groundCombatText[text], value);
    if (endsGroup) EndGroup();
  }
  void EndGroup() { row_ = grid_.rows.size() + 1; }
  const TextCells& GetCells() const { return grid_; }

 private:
  TextCells grid_;
  std::size_t row_ = 0;
};

// The soldiers' weapons: one gives the whole bonus, two different ones half of it each.
void AddWeapons(ModifierGrid& grid, int mode, int first, int second, i32 bonus) {
  const bool both = first && second && first != second;
  for (const int tech : {first, second == first ? 0 : second}) {
    const TECHFIELD* record = quorvex_helpers::GetTechMiscName(tech, ResearchField::Weapons);
    if (!record || mode < 1 || mode > 3) continue;
    const std::string label = ReadText(record->name) + ":";
    if (both) {
      grid.Add(label, FormatString("|+%1% (%2%%)", FormatNumber(1, bonus / 2), "50"));
    } else {
      grid.Add(label, bonus);
    }
  }
}

// The climate doesn't weaken them. Gives their strength.
i32 AddVehicles(ModifierGrid& grid, int race) {
  i32 sum = 0;
  for (const Technology technology : groundVehicles) {
    const i32 strength = quorvex_helpers::GetTechMiscStat(technology, race, TechStat::GroundStrength);
    if (strength <= 0) continue;
    grid.Add(ReadText(GetTechRecord(technology).name) + ":", strength);
    sum += strength;
  }
  if (sum > 0) grid.EndGroup();
  return sum;
}

}  // namespace

TextCells CRace::GetGroundCombatTooltip(Climate climate, bool defending, int troopMode, bool withTotal) const {
  const auto stat = [&](Technology technology, TechStat statistic) {
    return quorvex_helpers::GetTechMiscStat(technology, raceId, statistic);
  };
  const i32 aptitude = i32(Details().groundCombat) + 50;
  const SoldierBonus bonus = GetSoldierBonus(*this);
  const i32 genetics = stat(Tech::GeneticManipulations, TechStat::GroundCombat) * aptitude / 100,
            xenobiology = stat(Tech::Xenobiology, TechStat::GroundCombat) * aptitude / 100;
  const i32 suits = stat(Tech::CombatSuit, TechStat::GroundStrength),
            shields = stat(Tech::PersonalShields, TechStat::GroundStrength),
            androids = stat(Tech::Androids, TechStat::GroundCombat);
  const i32 weapons = i32(GetBestSoldierTechBonus(troopMode));
  const bool hostile = climate != GetHomeClimate(Details());

  ModifierGrid grid;
  grid.Add(groundCombatText[GroundCombatText::RacialAbility], aptitude);
  if (bonus.strength) grid.Add(bonus.reason, bonus.strength);
  grid.EndGroup();
  grid.AddWhenAny(GroundCombatText::GeneticallyEnhanced, genetics, true);
  grid.AddWhenAny(GroundCombatText::Xenobiology, xenobiology, true);
  grid.AddWhenAny(GroundCombatText::CombatSuits, suits, false);
  grid.AddWhenAny(GroundCombatText::PersonalShields, shields, false);
  if (weapons) {
    AddWeapons(grid, troopMode, troopMode == 2 ? 0 : GetBestSoldierTech(1), troopMode == 1 ? 0 : GetBestSoldierTech(2),
               weapons);
  }
  if (suits || shields || weapons) grid.EndGroup();
  grid.AddWhenAny(GroundCombatText::AndroidSoldiers, androids, true);
  grid.AddWhenAny(GroundCombatText::DefenderBonus, defending ? 5 : 0, true);
  if (hostile)
    grid.Add(groundCombatText[GroundCombatText::HostileClimate],
             FormatString("|%1%% %2%", "25", groundCombatText[GroundCombatText::Penalty]));
  if (withTotal) {
    grid.EndGroup();
    const i32 total = i32(GetGroundCombatBonus(defending, climate, troopMode, false)) + AddVehicles(grid, raceId);
    grid.Add(FormatString("|%1%", groundCombatText[GroundCombatText::Total]),
             FormatString("|%1% %2%", ToString(total), invasionTitles[InvasionText::Strength]));
  }
  return grid.GetCells();
}
