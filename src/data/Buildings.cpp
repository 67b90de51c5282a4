// What each level of a building is called, costs and yields.
#include "data/Buildings.h"

namespace {

// Columns: name, cost, turns, structure, maintenance, level, next level, benefit, what the player reads about it. The
// worth of a colony counts a building by the ratio of its level to the highest one.

BuildingLevelRecord tradeLevels[] = {
    {0, "No Facilities", 0, 1, 0, 0, 0, 1, 100, "None"},
    {0, "Trader Docks", 100, 10, 100, 20, 1, 2, 200, "2x Traffic"},
    {0, "Trade Center", 1500, 150, 1000, 100, 2, 3, 300, "3x Traffic"},
    {0, "Commerce Center", 40000, 400, 10000, 200, 3, 0, 400, "4x Traffic"},
    {0, "Galactic Center", 75000, 750, 20000, 400, 4, 0, 500, "5x Traffic"},
};

BuildingLevelRecord agricultureLevels[] = {
    {0, "No Facilities", 0, 1, 0, 0, 0, 1, 1000, "None"},
    {0, "Farming Facilities", 100, 10, 100, 10, 1, 2, 2000, "2x Food"},
    {0, "Hydroponic Farms", 1000, 100, 1000, 50, 2, 3, 3000, "3x Food"},
    {0, "Agriculture Center", 20000, 200, 10000, 100, 3, 0, 4000, "4x Food"},
    {0, "Agronomic Center", 50000, 500, 20000, 250, 4, 0, 8000, "8x Food"},
};

BuildingLevelRecord researchLevels[] = {
    {0, "No Facilities", 0, 1, 0, 0, 0, 1, 0, "None"},
    {0, "Research Facilities", 200, 20, 100, 100, 1, 2, 100, "1x Projects"},
    {0, "Research Laboratories", 2000, 200, 1000, 200, 2, 3, 200, "2x Projects"},
    {0, "Research Center", 50000, 500, 10000, 300, 3, 0, 300, "3x Projects"},
    {0, "Cybernetic Center", 100000, 1000, 20000, 500, 4, 0, 400, "4x Projects"},
};

BuildingLevelRecord industrialLevels[] = {
    {0, "No Facilities", 0, 1, 0, 0, 0, 1, 100, "None"},
    {0, "Industrial Facilities", 100, 10, 100, 20, 1, 2, 500, "5x Production"},
    {0, "Factories", 1000, 100, 1000, 100, 2, 3, 1000, "10x Production"},
    {0, "Grand-Scale Factories", 30000, 300, 10000, 200, 3, 0, 2000, "20x Production"},
    {0, "Robotic Factories", 100000, 1000, 20000, 500, 4, 0, 3000, "30x Production"},
};

BuildingLevelRecord governmentLevels[] = {
    {0, "Abandoned Post", 0, 0, 0, 0, 0, 1, 0, "None"},
    {0, "Listening Post", 100, 1, 100, 25, 1, 2, 0, "Military"},
    {0, "Colony", 1000, 5, 1000, 100, 2, 3, 9, "Colony"},
    {0, "Capital", 10000, 100, 10000, 100, 3, 0, 12, "Empire"},
};

BuildingLevelRecord entertainmentLevels[] = {
    {0, "No Facilities", 0, 1, 0, 0, 0, 1, 100, "None"},
    {0, "Pod Racing Arena", 100, 10, 100, 10, 1, 2, 200, "2x Traffic"},
    {0, "Pleasure Domes", 1000, 100, 1000, 50, 2, 3, 300, "3x Traffic"},
    {0, "Planetary Coliseum", 30000, 300, 10000, 150, 3, 0, 400, "4x Traffic"},
    {0, "Entertainment mecca", 50000, 500, 20000, 250, 4, 0, 500, "5x Traffic"},
};

BuildingLevelRecord shipyardLevels[] = {
    {0, "None", 0, 1, 0, 0, 0, 1, 100, "None"},
    {0, "Shipyards", 20000, 400, 0, 150, 1, 0, 200, "Ships"},
};

BuildingLevelRecord stationLevels[] = {
    {0, "None", 0, 1, 0, 0, 0, 1, 0, "None"},
    {0, "Starbase", 10000, 200, 0, 200, 1, 0, 1, "Empire"},
    {0, "Space Station", 10000, 200, 0, 200, 2, 0, 2, "Empire"},
};

BuildingLevelRecord stargateLevels[] = {
    {0, "None", 0, 1, 0, 0, 0, 1, 0, "None"},
    {0, "Stargate", 20000, 500, 0, 250, 1, 0, 1, "Empire"},
};

BuildingLevelRecord barracksLevels[] = {
    {0, "None", 0, 1, 0, 0, 0, 1, 0, "None"},
    {0, "Barracks", 200, 20, 0, 20, 1, 0, 1, "Soldiers"},
};

BuildingLevelRecord missileLevels[] = {
    {0, "None", 0, 1, 0, 0, 0, 1, 0, "None"},
    {0, "Missile Defense", 10000, 200, 0, 100, 1, 0, 1, "Defense"},
};

BuildingLevelRecord beamLevels[] = {
    {0, "None", 0, 1, 0, 0, 0, 1, 0, "None"},
    {0, "Beam Defense", 20000, 400, 0, 200, 1, 0, 1, "Defense"},
};

const RecordTable<BuildingLevelRecord> noBuilding;

}  // namespace

RecordTable<BuildingLevelRecord> tradeBuildings(tradeLevels);
RecordTable<BuildingLevelRecord> agricultureBuildings(agricultureLevels);
RecordTable<BuildingLevelRecord> researchBuildings(researchLevels);
RecordTable<BuildingLevelRecord> industrialBuildings(industrialLevels);
RecordTable<BuildingLevelRecord> governmentBuildings(governmentLevels);
RecordTable<BuildingLevelRecord> entertainmentBuildings(entertainmentLevels);
RecordTable<BuildingLevelRecord> shipyardBuildings(shipyardLevels);
RecordTable<BuildingLevelRecord> stationBuildings(stationLevels);
RecordTable<BuildingLevelRecord> stargateBuildings(stargateLevels);
RecordTable<BuildingLevelRecord> barracksBuildings(barracksLevels);
RecordTable<BuildingLevelRecord> missileBuildings(missileLevels);
RecordTable<BuildingLevelRecord> beamBuildings(beamLevels);

const RecordTable<BuildingLevelRecord>& GetBuildingTable(Building kind) {
  static const auto tables = ListAllCodes<ByBuilding<const RecordTable<BuildingLevelRecord>*>>(
      &tradeBuildings, &agricultureBuildings, &researchBuildings, &industrialBuildings, &governmentBuildings,
      &entertainmentBuildings, &stationBuildings, &shipyardBuildings, &stargateBuildings, &noBuilding,
      &barracksBuildings, &missileBuildings, &beamBuildings);
  return std::size_t(kind) < tables.size() ? *tables[kind] : noBuilding;
}
