// The ground strength of a race, explained modifier by modifier.
#include "data/RaceTables.h"
#include "data/TextTables.h"
#include "foundation/Numbers.h"
#include "foundation/Text.h"
#include "gui/GuiContext.h"
#include "gui/TextGrid.h"
#include "race/CRace.h"
#include "race/TechFigures.h"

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
  void AddWhenAny(int text, i32 value, bool endsGroup) {
    if (value == 0) return;
    Add(groundCombatText[text], value);
    if (endsGroup) EndGroup();
  }
  void EndGroup() { ++row_; }
  std::string Format() const { return grid_.Format(guiContext.GetFont(30), 0); }

 private:
  TextGrid grid_;
  std::size_t row_ = 0;
};

// The soldiers' weapons: one gives the whole bonus, two different ones half of it each.
void AddWeapons(ModifierGrid& grid, int mode, int first, int second, i32 bonus) {
  const bool both = first && second && first != second;
  for (const int tech : {first, second == first ? 0 : second}) {
    const TECHFIELD* record = quorvex_helpers::GetTechMiscName(tech, 5);
    if (!record || mode < 1 || mode > 3) continue;
    const std::string label = ReadText(record->name) + ":";
    if (both) {
      grid.Add(label, FormatString("|+%1% (%2%%)", FormatNumber(1, bonus / 2), "50"));
    } else {
      grid.Add(label, bonus);
    }
  }
}

}  // namespace

std::string CRace::GetGroundCombatTooltip(int climate, bool defending, int troopMode, bool withTotal) const {
  const auto stat = [&](int field, int tech, int statistic) {
    return quorvex_helpers::GetTechMiscStat(field, tech, raceId, statistic);
  };
  const i32 aptitude = static_cast<i32>(Details().groundCombat) + 50;
  const i32 parasitic = Has(AbilityParasitic) ? 20 : 0, warrior = Has(AbilityWarrior) ? 30 : 0;
  const i32 fanatical = Has(AbilityFanatical) ? 10 : 0, defender = defending ? 5 : 0;
  const i32 genetics = stat(3, 1, 7) * aptitude / 100, xenobiology = stat(3, 4, 7) * aptitude / 100;
  const i32 suits = stat(1, 2, 1), shields = stat(1, 5, 1), androids = stat(4, 5, 7);
  const i32 weapons = static_cast<i32>(GetBestSoldierTechBonus(troopMode));
  const bool hostile = static_cast<u32>(climate) != Details().planetType;

  ModifierGrid grid;
  grid.Add(groundCombatText[0], aptitude);
  grid.AddWhenAny(1, parasitic, false);
  grid.AddWhenAny(2, warrior, false);
  grid.AddWhenAny(3, fanatical, false);
  grid.EndGroup();
  grid.AddWhenAny(4, genetics, true);
  grid.AddWhenAny(5, xenobiology, true);
  grid.AddWhenAny(6, suits, false);
  grid.AddWhenAny(7, shields, false);
  if (weapons) {
    AddWeapons(grid, troopMode, troopMode == 2 ? 0 : GetBestSoldierTech(1), troopMode == 1 ? 0 : GetBestSoldierTech(2),
               weapons);
  }
  if (suits || shields || weapons) grid.EndGroup();
  grid.AddWhenAny(8, androids, true);
  grid.AddWhenAny(9, defender, true);
  if (hostile) grid.Add(groundCombatText[10], FormatString("|%1%% %2%", "25", groundCombatText[11]));
  if (withTotal) {
    i32 total = aptitude + parasitic + warrior + fanatical + genetics + xenobiology + suits + shields + weapons +
                androids + defender;
    if (hostile) total = total * 75 / 100;
    grid.EndGroup();
    grid.Add(FormatString("|%1%", groundCombatText[12]), FormatString("|%1% %2%", ToString(total), invasionTitles[14]));
  }
  return grid.Format();
}
