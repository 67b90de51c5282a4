// Fixed figures of the races and the paths of their pictures.
#include "data/races/RaceTables.h"

#include "data/Technologies.h"

namespace {

RACE races[raceSlots];

// What a race can know before its template has said more.
template <ResearchField field>
struct StartingField {
  StartingTechRow rows[technologyCounts[field]];

  StartingField() {
    for (StartingTechRow& row : rows) Fill(row, techNeedsBreakthrough);
  }
  StartingField& Set(std::size_t first, std::size_t last, i32 level) {
    for (std::size_t row = first; row <= last; ++row) Fill(rows[row], level);
    return *this;
  }
  static void Fill(StartingTechRow& row, i32 level) {
    for (i32& entry : row.level) entry = level;
  }
};

StartingField propulsion = StartingField<ResearchField::Propulsion>().Set(1, 1, techNotAvailable);
StartingField<ResearchField::Armor> armor;
StartingField electronics = StartingField<ResearchField::Electronics>().Set(0, 3, 1);
StartingField<ResearchField::BioTech> bioTech;
StartingField construction = StartingField<ResearchField::Construction>().Set(17, 20, 1);
StartingField weapons = StartingField<ResearchField::Weapons>().Set(9, 9, techNotAvailable);

RecordTable<StartingTechRow> startingTables[] = {
    RecordTable<StartingTechRow>(propulsion.rows),   RecordTable<StartingTechRow>(armor.rows),
    RecordTable<StartingTechRow>(electronics.rows),  RecordTable<StartingTechRow>(bioTech.rows),
    RecordTable<StartingTechRow>(construction.rows), RecordTable<StartingTechRow>(weapons.rows)};

constexpr BudgetShares budgetShares[4][7] = {
    {{30, 20, 5, 45},
     {20, 30, 5, 45},
     {20, 20, 5, 55},
     {20, 15, 5, 60},
     {25, 20, 5, 50},
     {25, 15, 5, 55},
     {20, 20, 5, 55}},  // peace
    {{25, 20, 15, 40},
     {20, 25, 15, 40},
     {20, 15, 10, 55},
     {20, 15, 10, 55},
     {25, 20, 10, 45},
     {25, 15, 10, 50},
     {20, 20, 10, 50}},  // peace, Aggressive
    {{15, 30, 40, 15},
     {10, 35, 40, 15},
     {10, 30, 35, 25},
     {15, 25, 35, 25},
     {15, 30, 35, 20},
     {15, 25, 40, 20},
     {10, 30, 40, 20}},  // war footing
    {{10, 20, 55, 15},
     {10, 20, 55, 15},
     {10, 20, 55, 15},
     {10, 25, 50, 15},
     {10, 20, 55, 15},
     {10, 20, 55, 15},
     {10, 20, 55, 15}},  // war footing, Aggressive
};
constexpr RecordTable<const BudgetShares, Philosophy> budgetColumns[] = {
    RecordTable<const BudgetShares, Philosophy>(budgetShares[0]),
    RecordTable<const BudgetShares, Philosophy>(budgetShares[1]),
    RecordTable<const BudgetShares, Philosophy>(budgetShares[2]),
    RecordTable<const BudgetShares, Philosophy>(budgetShares[3])};

constexpr const char* portraits[] = {
    "races\\Race00\\mugshot.tga", "races\\Race01\\mugshot.tga", "races\\Race02\\mugshot.tga",
    "races\\Race03\\mugshot.tga", "races\\Race04\\mugshot.tga", "races\\Race05\\mugshot.tga",
    "races\\Race06\\mugshot.tga", "races\\Race07\\mugshot.tga", "races\\Race08\\mugshot.tga",
    "races\\Race09\\mugshot.tga", "races\\Race10\\mugshot.tga"};
constexpr const char* homeworlds[] = {
    "races\\Race00\\homeworld.tga", "races\\Race01\\homeworld.tga", "races\\Race02\\homeworld.tga",
    "races\\Race03\\homeworld.tga", "races\\Race04\\homeworld.tga", "races\\Race05\\homeworld.tga",
    "races\\Race06\\homeworld.tga", "races\\Race07\\homeworld.tga", "races\\Race08\\homeworld.tga",
    "races\\Race09\\homeworld.tga", "races\\Race10\\homeworld.tga"};
constexpr const char* emblems[] = {
    "races/Race00/emblem.dds", "races/Race01/emblem.dds", "races/Race02/emblem.dds", "races/Race03/emblem.dds",
    "races/Race04/emblem.dds", "races/Race05/emblem.dds", "races/Race06/emblem.dds", "races/Race07/emblem.dds",
    "races/Race08/emblem.dds", "races/Race09/emblem.dds", "races/Race10/emblem.dds", "logos\\pirates.dds",
    "logos\\quest.dds",        "logos\\quest.dds",        "logos\\quest.dds",        "logos\\tyrantMonster.dds",
    "logos\\quest.dds",        "logos\\crystalBeast.dds", "logos\\quest.dds",        "logos\\attackDrone.dds",
    "logos\\quest.dds",        "logos\\quest.dds",        "logos\\quest.dds",        "logos\\quest.dds",
    "logos\\quest.dds",        "logos\\quest.dds",        "logos\\quest.dds"};

constexpr const char* shipImages[raceSlots][12] = {
    {"races\\race00\\ships\\thumbs\\SC0000.tga", "races\\race00\\ships\\thumbs\\TR0000.tga",
     "races\\race00\\ships\\thumbs\\CR0000.tga", "races\\race00\\ships\\thumbs\\MS0000.tga",
     "races\\race00\\ships\\thumbs\\Shipyards0000.tga", "races\\race00\\ships\\thumbs\\Station0000.tga",
     "ships\\thumbs\\Misc\\Stargate0000.tga", "", "", "", "", "ships\\thumbs\\Misc\\rezidivPR0000.tga"},
    {"races\\race01\\ships\\thumbs\\SC0000.tga", "races\\race01\\ships\\thumbs\\TR0000.tga",
     "races\\race01\\ships\\thumbs\\CR0000.tga", "races\\race01\\ships\\thumbs\\MS0000.tga",
     "races\\race01\\ships\\thumbs\\Shipyards0000.tga", "races\\race01\\ships\\thumbs\\Station0000.tga",
     "ships\\thumbs\\Misc\\Stargate0000.tga", "", "", "", "", "ships\\thumbs\\Misc\\rezidivPR0000.tga"},
    {"races\\race02\\ships\\thumbs\\SC0000.tga", "races\\race02\\ships\\thumbs\\TR0000.tga",
     "races\\race02\\ships\\thumbs\\CR0000.tga", "races\\race02\\ships\\thumbs\\MS0000.tga",
     "races\\race02\\ships\\thumbs\\Shipyards0000.tga", "races\\race02\\ships\\thumbs\\Station0000.tga",
     "ships\\thumbs\\Misc\\Stargate0000.tga", "", "", "", "", "ships\\thumbs\\Misc\\rezidivPR0000.tga"},
    {"races\\race03\\ships\\thumbs\\SC0000.tga", "races\\race03\\ships\\thumbs\\TR0000.tga",
     "races\\race03\\ships\\thumbs\\CR0000.tga", "races\\race03\\ships\\thumbs\\MS0000.tga",
     "races\\race03\\ships\\thumbs\\Shipyards0000.tga", "races\\race03\\ships\\thumbs\\Station0000.tga",
     "ships\\thumbs\\Misc\\Stargate0000.tga", "", "", "", "", "ships\\thumbs\\Misc\\rezidivPR0000.tga"},
    {"races\\race04\\ships\\thumbs\\SC0000.tga", "races\\race04\\ships\\thumbs\\TR0000.tga",
     "races\\race04\\ships\\thumbs\\CR0000.tga", "races\\race04\\ships\\thumbs\\MS0000.tga",
     "races\\race04\\ships\\thumbs\\Shipyards0000.tga", "races\\race04\\ships\\thumbs\\Station0000.tga",
     "ships\\thumbs\\Misc\\Stargate0000.tga", "", "", "", "", "ships\\thumbs\\Misc\\rezidivPR0000.tga"},
    {"races\\race05\\ships\\thumbs\\SC0000.tga", "races\\race05\\ships\\thumbs\\TR0000.tga",
     "races\\race05\\ships\\thumbs\\CR0000.tga", "races\\race05\\ships\\thumbs\\MS0000.tga",
     "races\\race05\\ships\\thumbs\\Shipyards0000.tga", "races\\race05\\ships\\thumbs\\Station0000.tga",
     "ships\\thumbs\\Misc\\Stargate0000.tga", "", "", "", "", "ships\\thumbs\\Misc\\rezidivPR0000.tga"},
    {"races\\race06\\ships\\thumbs\\SC0000.tga", "races\\race06\\ships\\thumbs\\TR0000.tga",
     "races\\race06\\ships\\thumbs\\CR0000.tga", "races\\race06\\ships\\thumbs\\MS0000.tga",
     "races\\race06\\ships\\thumbs\\Shipyards0000.tga", "races\\race06\\ships\\thumbs\\Station0000.tga",
     "ships\\thumbs\\Misc\\Stargate0000.tga", "", "", "", "", "races\\race06\\ships\\thumbs\\PR0000.tga"},
    {"races\\race07\\ships\\thumbs\\SC0000.tga", "races\\race07\\ships\\thumbs\\TR0000.tga",
     "races\\race07\\ships\\thumbs\\CR0000.tga", "races\\race07\\ships\\thumbs\\MS0000.tga",
     "races\\race07\\ships\\thumbs\\Shipyards0000.tga", "races\\race07\\ships\\thumbs\\Station0000.tga",
     "ships\\thumbs\\Misc\\Stargate0000.tga", "", "", "", "", "ships\\thumbs\\Misc\\rezidivPR0000.tga"},
    {"races\\race08\\ships\\thumbs\\SC0000.tga", "races\\race08\\ships\\thumbs\\TR0000.tga",
     "races\\race08\\ships\\thumbs\\CR0000.tga", "races\\race08\\ships\\thumbs\\MS0000.tga",
     "races\\race08\\ships\\thumbs\\Shipyards0000.tga", "races\\race08\\ships\\thumbs\\Station0000.tga",
     "ships\\thumbs\\Misc\\Stargate0000.tga", "", "", "", "", "ships\\thumbs\\Misc\\rezidivPR0000.tga"},
    {"races\\race09\\ships\\thumbs\\SC0000.tga", "races\\race09\\ships\\thumbs\\TR0000.tga",
     "races\\race09\\ships\\thumbs\\CR0000.tga", "races\\race09\\ships\\thumbs\\MS0000.tga",
     "races\\race09\\ships\\thumbs\\Shipyards0000.tga", "races\\race09\\ships\\thumbs\\Station0000.tga",
     "ships\\thumbs\\Misc\\Stargate0000.tga", "", "", "", "", "ships\\thumbs\\Misc\\rezidivPR0000.tga"},
    {"races\\race10\\ships\\thumbs\\SC0000.tga", "races\\race10\\ships\\thumbs\\TR0000.tga",
     "races\\race10\\ships\\thumbs\\CR0000.tga", "races\\race10\\ships\\thumbs\\MS0000.tga",
     "races\\race10\\ships\\thumbs\\Shipyards0000.tga", "races\\race10\\ships\\thumbs\\Station0000.tga",
     "ships\\thumbs\\Misc\\Stargate0000.tga", "", "", "", "", "ships\\thumbs\\Misc\\rezidivPR0000.tga"},
};
constexpr PathTable shipImageRows[] = {{shipImages[0]}, {shipImages[1]}, {shipImages[2]}, {shipImages[3]},
                                       {shipImages[4]}, {shipImages[5]}, {shipImages[6]}, {shipImages[7]},
                                       {shipImages[8]}, {shipImages[9]}, {shipImages[10]}};

constexpr const char* fileNames[raceSlots] = {"ruzoruv", "devudo",  "duduvo",  "harkan", "human",  "kamzak",
                                              "rezidiv", "vudaziz", "lezgoon", "dovevi", "rivozad"};

}  // namespace

RecordTable<RACE> raceDefinitions(races);

i32& StartingTechRow::operator[](std::size_t race) {
  static i32 spare;
  return race < raceSlots ? level[race] : spare = 0;
}

RecordTable<RecordTable<StartingTechRow>, ResearchField> StartingTechTables(startingTables);

const FigureGrid<Facility, 7, 6, Philosophy> philosophyBuildOrder = {{
    {Facility::Settlement, Facility::Industry, Facility::Farming, Facility::Trade, Facility::Research,
     Facility::Entertainment},
    {Facility::Settlement, Facility::Industry, Facility::Farming, Facility::Research, Facility::Entertainment,
     Facility::Trade},
    {Facility::Settlement, Facility::Industry, Facility::Farming, Facility::Research, Facility::Trade,
     Facility::Entertainment},
    {Facility::Settlement, Facility::Farming, Facility::Trade, Facility::Entertainment, Facility::Industry,
     Facility::Research},
    {Facility::Settlement, Facility::Trade, Facility::Farming, Facility::Entertainment, Facility::Industry,
     Facility::Research},
    {Facility::Settlement, Facility::Research, Facility::Farming, Facility::Industry, Facility::Entertainment,
     Facility::Trade},
    {Facility::Settlement, Facility::Research, Facility::Farming, Facility::Industry, Facility::Trade,
     Facility::Entertainment},
}};

const FigureGrid<Facility, 7, 6, ColonyPlan> governorBuildOrder = {{
    {},
    {Facility::Settlement, Facility::Trade, Facility::Farming, Facility::Industry, Facility::Entertainment,
     Facility::Research},
    {Facility::Settlement, Facility::Entertainment, Facility::Farming, Facility::Trade, Facility::Industry,
     Facility::Research},
    {Facility::Settlement, Facility::Farming, Facility::Trade, Facility::Entertainment, Facility::Industry,
     Facility::Research},
    {Facility::Settlement, Facility::Industry, Facility::Farming, Facility::Research, Facility::Trade,
     Facility::Entertainment},
    {Facility::Settlement, Facility::Research, Facility::Farming, Facility::Industry, Facility::Trade,
     Facility::Entertainment},
    {Facility::Settlement, Facility::Farming, Facility::Trade, Facility::Industry, Facility::Entertainment,
     Facility::Research},
}};

RecordTable<const RecordTable<const BudgetShares, Philosophy>> BudgetShareTable(budgetColumns);

const PathTable raceFileNames{fileNames};
const PathTable racePortraitPaths = {portraits}, raceHomeworldPaths = {homeworlds}, raceEmblemPaths = {emblems};
RecordTable<const PathTable> shipImagePaths(shipImageRows);
