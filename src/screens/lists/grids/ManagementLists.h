// The window that lists the player's colonies, his fleet and the planets he knows, one tab each. The three grids are
// made anew from the game whenever the window shows them; what the player chose about them holds until the program
// ends.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "foundation/Ids.h"
#include "gui/tables/DataTable.h"
#include "gui/tables/GridView.h"

class ManagedInterface;

namespace ManagementLists {

// Whether the player can send a colonizer to the planet, or has sent one.
enum class ColonizerState { None, Available, OnTheWay };
ColonizerState GetColonizerState(u32 planetId);

struct SortState {
  unsigned column = 0;
  bool ascending = true;
};
struct PanelPosition {
  float x = 0, y = 0;
  bool positionSaved = false;
};
extern int ListSize;                                 // 0 large, 1 small
extern std::map<std::string, SortState> SortMemory;  // by the grid's name
extern PanelPosition SavedPanelPosition;

using BaseSort = DataRowCollection::BaseSort;
using RowPointer = std::shared_ptr<DataRow>;

// By the two numbers of "sector, sub-sector".
struct SectorSort : BaseSort {
  bool operator()(const RowPointer& a, const RowPointer& b) const override;
};

// The others compare the planets of the rows themselves.
struct PlanetBuildingSort : BaseSort {
  bool operator()(const RowPointer& a, const RowPointer& b) const override;
};
struct PlanetOrbitalsSort : BaseSort {
  bool operator()(const RowPointer& a, const RowPointer& b) const override;
};
struct PlanetDefencesSort : BaseSort {
  bool operator()(const RowPointer& a, const RowPointer& b) const override;
};
struct PlanetShipQueueSort : BaseSort {
  bool operator()(const RowPointer& a, const RowPointer& b) const override;
};
struct PlanetaryReportSort : BaseSort {
  bool operator()(const RowPointer& a, const RowPointer& b) const override;
};
// Planets that somebody is on the way to, then those that could be colonised now.
class ColonizableSort : public BaseSort {
 public:
  bool operator()(const RowPointer& a, const RowPointer& b) const override;

 private:
  mutable std::map<u32, ColonizerState> states_;  // by planet
  mutable u32 frame_ = 0;
};

}  // namespace ManagementLists

namespace managed_interface {

bool ConfigureManagementLists(ManagedInterface& interface);
bool RefreshManagementLists(ManagedInterface& interface);

// --- The grids

bool ConfigureColonyList(ManagedInterface& interface);  // ColonyGrid.cpp
bool ConfigureFleetList(ManagedInterface& interface);   // FleetGrid.cpp
bool ConfigurePlanetList(ManagedInterface& interface);  // PlanetGrid.cpp

// The grid of that name with the height that the player chose for the lists.
GridView* FindListGrid(ManagedInterface& interface, const std::string& name);
void AddListColumn(DataTable& table, const std::string& header, const SortPredicate& sort = {});

// Everything about a column of a list of subjects: colonies, task forces, planets.
template <class Subject>
struct ListColumn {
  std::string title;
  SortPredicate sort;  // empty: by the cells' text
  DataCell (*makeCell)(const Subject& subject);
};
template <class Subject>
void AddListColumns(DataTable& table, const std::vector<ListColumn<Subject>>& columns) {
  for (const auto& column : columns) AddListColumn(table, column.title, column.sort);
}
template <class Subject>
DataRow& AddListRow(DataTable& table, const std::vector<ListColumn<Subject>>& columns, const Subject& subject) {
  DataRow& row = *table.rows.AddNew();
  for (const auto& column : columns) row.AddCell(column.makeCell(subject));
  return row;
}

// Shows the table, sorted as the player last sorted this grid.
void ShowListTable(GridView& grid, const std::shared_ptr<DataTable>& table);

DataCell MakeLocateCell(u32 planetId);  // leads to the planet on the map
void OpenPlanetOfRow(unsigned index, const std::shared_ptr<DataRow>& row);
void SetRowPlanet(DataRow& row, u32 planetId);
u32 GetRowPlanet(const DataRow& row);  // 0 none

}  // namespace managed_interface

// 0 colonies, 1 fleet, 2 planets; 4 before any has been chosen.
u32 GetActiveObjectListsTab();
