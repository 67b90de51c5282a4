// The colony tab of the object lists: a click on a row opens its planet. The game never opens it; the player's list of
// colonies is grids/ColonyGrid.cpp.
#include <algorithm>

#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "foundation/MessageLink.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/PlanetQueries.h"
#include "galaxy/Races.h"
#include "race/CRace.h"
#include "screens/lists/panels/ListRows.h"

namespace objectListsView::ColonyList {

namespace {

template <class Levels>
std::string CountInUse(const Levels& levels, u32 most) {
  const auto used = std::ranges::count_if(levels, [](auto level) { return level > 0; });
  return FormatString("%1%/%2%", ToString(used), ToString(most));
}

void AddColumns(DataTable& table) {
  using enum ColonyColumnText;
  const SortPredicate number = MakeSort(NumericSort());
  for (const auto column : {Name, Type, Defenses, Orbitals}) AddColumn(table, colonyListColumnNames[column]);
  AddColumn(table, colonyListColumnNames[NetIncome], number, FormatLargeNumberText);
  AddColumn(table, colonyListColumnNames[Population], number, FormatNumberText);
  AddColumn(table, colonyListColumnNames[ShipQueue]);
}

}  // namespace

std::shared_ptr<DataTable> Populate(ObjectListsPanel& panel) {
  static CellHandlers handlers(EnterRow, LeaveRow, FollowRowLink);
  const auto table = std::make_shared<DataTable>();
  AddColumns(*table);
  CRace* race = FindRace(GetPlayerId());
  if (!race) return table;
  for (const u32 id : ColoniesOf(*race)) {
    const PLANET_DEF* planet = FindPlanet(id);
    if (!planet) continue;
    AddListRow(*table, panel, handlers,
               {quorvex_helpers::GetPlanetName(id), worldTypes[race->GetColonyKind(id)],
                CountInUse(planet->defenceLevel, race->knowsPlanetaryBeamDefense ? 3 : 2),
                CountInUse(planet->orbitalLevel, race->knowsStargates ? 3 : 2), ToString(race->GetPlanetNetIncome(id)),
                ToString(u64{planet->population} * 1000), CountInUse(planet->shipQueueActive, allShipClasses.size())},
               {id, MakePlanetLink(Screen::Planet, id)});
  }
  return table;
}

}  // namespace objectListsView::ColonyList
