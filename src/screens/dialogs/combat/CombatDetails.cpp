// The ships of both sides of a combat that may begin, counted by race and type.
#include <map>

#include "data/texts/TextTables.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "gui/tables/GridView.h"
#include "race/RaceNames.h"
#include "screens/common/PageTools.h"
#include "screens/dialogs/ManagedPages.h"
#include "screens/dialogs/combat/CombatSelection.h"

namespace managed_interface {

static void AddSide(DataTable& table, const std::map<int, std::vector<u32>>& side) {
  for (const auto& [race, ships] : side) {
    std::map<ShipType, u32> counts;
    for (const u32 id : ships)
      if (const OBJ_DEF* ship = FindObject(id)) ++counts[ship->shipType];
    for (const auto& [type, count] : counts)
      table.rows.AddNew()
          ->AddCell(gridViewHelpers::MakeItemCell(quorvex_helpers::GetRacePluralName(race)))
          ->AddCell(gridViewHelpers::MakeItemCell(shipTypes[type]))
          ->AddCell(gridViewHelpers::MakeItemCell(ToString(count)));
  }
}

bool ConfigurePreCombatDetails(ManagedInterface& interface) {
  for (const char* name : {"btnClose", "HeaderCloseButton"})
    SetClick(interface.FindPageControl<GuiControl>(name), [&interface](GuiControl*) {
      interface.Hide(0.25f);
      return true;
    });
  const unsigned* index = interface.GetAttributes().Get<unsigned>("__COMBATTANT_INDEX__");
  const CombatantGroup* group = index ? FindCombatantGroup(*index) : nullptr;
  auto* grid = interface.FindPageControl<GridView>("gvShips");
  if (!group || !grid) return true;
  const CombatSides sides(*group);
  SetText(interface.GetPage().get(), "Title",
          FormatString("%1% - %2%", quorvex_helpers::GetRacePluralName(sides.attacker),
                       quorvex_helpers::GetRacePluralName(sides.defender)));
  const auto table = std::make_shared<DataTable>();
  for (int i = 0; i < 3; ++i)
    gridViewHelpers::AddHeaderColumn(*table, "").Set("__sorting__", MakeSort(gridViewHelpers::NullSort()));
  AddSide(*table, group->attackers);
  AddSide(*table, group->defenders);
  grid->table = table;
  grid->LayoutRows();
  return true;
}

}  // namespace managed_interface
