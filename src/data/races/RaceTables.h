// Fixed figures of the races and the paths of their pictures.
#pragma once

#include <span>

#include "data/RecordTable.h"
#include "data/Records.h"
#include "data/codes/Building.h"
#include "data/codes/ColonyPlan.h"

extern RecordTable<RACE> raceDefinitions;  // by race 0 to 10; a new game fills it from the race templates

// StartingTechTables[field][technology - 1][race]: 1 known, -1 to be discovered, -2 never. Six research fields.
struct StartingTechRow {
  i32 level[raceSlots];
  i32& operator[](std::size_t race);  // a spare for a race outside 0 to 10
};
extern RecordTable<RecordTable<StartingTechRow>, ResearchField> StartingTechTables;

// Order in which colonies are developed: six building kinds, by philosophy and by the governor's plan.
extern const FigureGrid<Facility, 7, 6, Philosophy> philosophyBuildOrder;
extern const FigureGrid<Facility, 7, 6, ColonyPlan> governorBuildOrder;

// Percent of a turn's income for colonisation, security, war and development.
struct BudgetShares {
  i32 colonisation, security, war, development;
};
// BudgetShareTable[column][philosophy]; columns 0 peace, 1 peace and Aggressive, 2 war footing, 3 war footing and
// Aggressive.
extern RecordTable<const RecordTable<const BudgetShares, Philosophy>> BudgetShareTable;

// --- Pictures. Paths as ResolvePath takes them; "" outside the tables.

struct PathTable {
  std::span<const char* const> paths;
  const char* operator[](std::size_t index) const { return index < paths.size() ? paths[index] : ""; }
  std::size_t size() const { return paths.size(); }
};
extern const PathTable raceFileNames;  // by race 0 to 10: its name in the names of picture files
extern const PathTable racePortraitPaths, raceHomeworldPaths;  // by race 0 to 10
extern const PathTable raceEmblemPaths;                        // by owner 0 to 26
extern RecordTable<const PathTable> shipImagePaths;            // shipImagePaths[race][ship type], the thumbnails
