// The orders of the columns whose cells have no text to compare.
#include "screens/lists/grids/ManagementLists.h"
#include "support/GameFixture.h"

namespace {

std::shared_ptr<DataRow> MakeRow(u32 planet, const std::string& text = {}) {
  const auto row = std::make_shared<DataRow>();
  row->Set("__PLANET_ID__", unsigned(planet));
  row->AddCell(DataCell(text));
  return row;
}

// Two planets, alike at first.
class ListSorting : public GameFixture {
 protected:
  ListSorting() {
    StartNewGalaxy({.races = 2});
    planetTable[1] = planetTable[0];
    a.climate = b.climate = Climate::Terran;
    for (SystemKnowledge& system : Player().systems) system.explored = 0;
    for (PLANET_DEF* planet : {&a, &b}) {
      planet->surveyLevel[Player().raceId] = 6;
      planet->deposit = Deposit::None;
      planet->specialId = Find::None;
      planet->specialCategory = Site::None;
    }
  }

  // -1: the first planet's row comes first, 1: the second one's, 0: neither.
  int Compare(const DataRowCollection::BaseSort& sort) const {
    const auto first = MakeRow(1), second = MakeRow(2);
    return sort(second, first) - sort(first, second);
  }

  PLANET_DEF &a = planetTable[0], &b = planetTable[1];
};

}  // namespace

TEST(SectorSort, ComparesBothNumbers) {
  const ManagementLists::SectorSort sort;
  EXPECT_TRUE(sort(MakeRow(0, "2, 7"), MakeRow(0, "2, 10")));
  EXPECT_FALSE(sort(MakeRow(0, "10, 1"), MakeRow(0, "2, 10")));
}

TEST_F(ListSorting, PutsBetterColoniesFirst) {
  const ManagementLists::PlanetBuildingSort buildings;
  const ManagementLists::PlanetShipQueueSort queue;
  EXPECT_EQ(Compare(buildings), 0);
  b.facilityBuildState[Facility::Farming] = BuildState::Building;  // at the same level, what is being built counts
  a.facilityBuildState[Facility::Farming] = BuildState::Idle;
  EXPECT_EQ(Compare(buildings), 1);
  a.facilityLevel[Facility::Trade] = b.facilityLevel[Facility::Trade] + 1;
  EXPECT_EQ(Compare(buildings), -1);

  EXPECT_EQ(Compare(queue), 0);
  a.shipQueueActive[ShipType::Mothership] = 5;
  EXPECT_EQ(Compare(queue), -1);
  b.shipQueueActive[ShipType::Scout] = 1;  // a small one comes before any huge ones
  EXPECT_EQ(Compare(queue), 1);
}

TEST_F(ListSorting, PutsPlanetsWithMoreToReportFirst) {
  const ManagementLists::PlanetaryReportSort reports;
  EXPECT_EQ(Compare(reports), -1);  // by id
  b.specialCategory = Site::AlienBase;
  EXPECT_EQ(Compare(reports), 1);
  a.specialId = Find::GalacticCenters;
  EXPECT_EQ(Compare(reports), -1);
  b.deposit = Deposit::LifeForms;
  EXPECT_EQ(Compare(reports), 1);
  b.surveyLevel[Player().raceId] = 0;  // what he can't see comes last
  EXPECT_EQ(Compare(reports), -1);
}
