// What the map's drawing decides before it draws.
#include <cmath>
#include <numbers>

#include "engine/RenderBatch.h"
#include "foundation/Random.h"
#include "screens/galaxy_map/renderer/LaneDrawing.h"
#include "screens/galaxy_map/renderer/RangeOverlays.h"
#include "screens/galaxy_map/renderer/Selectors.h"
#include "screens/galaxy_map/renderer/TaskForceMarkers.h"
#include "screens/galaxy_map/renderer/Territory.h"
#include "screens/galaxy_map/renderer/TradeLanes.h"
#include "support/GameFixture.h"
#include "support/Relations.h"

using namespace galaxyMapView;

namespace {

constexpr float pi = std::numbers::pi_v<float>;

TEST(MapDrawing, LaysTaskForcesOnArcsBesideTheirCell) {
  const Vector2 centre{100, 100};
  const auto own = ArcPoints(2, centre, 15, pi * 5 / 4, pi * 3 / 4, pi / 36);
  ASSERT_EQ(own.size(), 2u);
  EXPECT_NEAR(own[0].x, 100 - 15 * std::sqrt(0.5f), 0.01f);
  EXPECT_NEAR(own[0].y, 100 + 15 * std::sqrt(0.5f), 0.01f);
  EXPECT_LT(own[1].y, own[0].y);
  const auto spread = ArcPoints(2, centre, 15, pi * 5 / 4, pi * 3 / 4, pi);
  EXPECT_NEAR(spread[1].x, 85, 0.01f);  // a quarter of a half turn further
  EXPECT_NEAR(spread[1].y, 100, 0.01f);
  EXPECT_GT(ArcPoints(1, centre, 15, pi / 4, -pi / 4, pi)[0].x, 100);
  EXPECT_TRUE(ArcPoints(0, centre, 15, 0, pi, pi).empty());
}

TEST(MapDrawing, RunsNeighbouringTerritoriesIntoOne) {
  std::vector<TerritoryCircle> circles;
  AddTerritoryCircle(circles, 1, {0, 0, 20, 20});
  AddTerritoryCircle(circles, 2, {60, 0, 80, 20});  // touches the first
  AddTerritoryCircle(circles, contestedOwner, {30, 0, 50, 20});
  EXPECT_EQ(circles[0].radius, 30);
  EXPECT_EQ(FindOverlappingCircles(circles, 0), (std::vector<std::size_t>{1, 2}));
  EXPECT_TRUE(IsOutsideCircles({40, 10}, circles, {0, 1}));  // on both edges
  EXPECT_FALSE(IsOutsideCircles({40, 10}, circles, {2}));
  EXPECT_TRUE(IsOutsideCircles({40, 10}, circles, {}));
}

TEST(MapDrawing, OutlinesAnAreaAcrossSectorsAndAtTheGalaxysEdge) {
  static unsigned marks[600] = {};
  marks[9] = marks[100] = 1;    // side by side in sectors 1 and 2
  marks[290] = marks[500] = 1;  // one below the other in sectors 3 and 6
  const auto sides = [](int cell) {
    const CellBorders borders = FindCellBorders(marks, cell);
    return std::string(borders.left ? "l" : "") + (borders.right ? "r" : "") + (borders.top ? "t" : "") +
           (borders.bottom ? "b" : "");
  };
  EXPECT_EQ(sides(9), "ltb");
  EXPECT_EQ(sides(100), "rtb");
  EXPECT_EQ(sides(290), "lrt");
  EXPECT_EQ(sides(500), "lrb");
}

TEST(MapDrawing, PulsesFadingAndSteadyInTurn) {
  EngagePulse pulse;
  std::vector<bool> fading;
  float lowest = 100;
  for (int i = 0; i < 300; ++i) {
    pulse.StepEngagePulse(0.01f);
    if (pulse.value == 100) fading.push_back(!pulse.fades);
    pulse.Turn();
    lowest = std::min(lowest, pulse.value);
  }
  EXPECT_EQ(lowest, 35);
  EXPECT_EQ(fading, (std::vector<bool>{true, false, true}));
}

TEST(MapDrawing, SendsDotsAlongALaneAndRetiresThem) {
  looksTwister.seed(1);
  float timer = 0;
  std::vector<LaneDot> dots{{0, 0}, {0, 1}};
  const LaneDirection direction{timer, 0, dots, {0, 0}, {100, 0}};
  RenderBatch batch(1024, 768, nullptr);
  for (int i = 0; i < 10; ++i) EXPECT_FALSE(AdvanceLaneDots(direction, 0, 1, i % 2 ? &batch : nullptr));
  EXPECT_EQ(dots.size(), 2u);
  AdvanceLaneDots(direction, 0, 1, nullptr);
  ASSERT_EQ(dots.size(), 1u);
  EXPECT_EQ(dots[0].line, 1);
  EXPECT_EQ(dots[0].age, 0);

  int added = 0;
  for (int i = 0; i < 2000; ++i) added += AdvanceLaneDots({timer, 2, dots, {0, 0}, {100, 0}}, 0, 0.5f, nullptr);
  EXPECT_NEAR(added, 198, 60);
}

class TradeLanes : public GameFixture {
 protected:
  TradeLanes() {
    StartNewGalaxy({.races = 3});
    for (PLANET_DEF& planet : planetTable) planet.traderTraffic = 0;
    for (CRace* race : game->races) {
      if (race && race != &Player()) other = race;
    }
  }

  PLANET_DEF& CapitalOf(const CRace& race) { return *FindPlanet(race.GetCapitalPlanet()); }
  const ListPairState* FindLane(u32 system) {
    BuildSystemLanes();
    const auto lane = systemLanes.find(system);
    return lane == systemLanes.end() ? nullptr : &lane->second;
  }

  CRace* other = nullptr;
};

TEST_F(TradeLanes, FollowTrafficKnowledgeAndTreaties) {
  PLANET_DEF& capital = CapitalOf(*other);
  const u32 system = capital.starId;
  CRace& player = Player();
  SetRelation(player.raceId, other->raceId, Relation::Neutral);
  player.systems[system - 1].known = 1;
  EXPECT_EQ(FindLane(system), nullptr);  // nobody trades there
  capital.traderTraffic = 5;
  const ListPairState* lane = FindLane(system);
  ASSERT_TRUE(lane);
  EXPECT_TRUE(lane->minor && !lane->local);
  EXPECT_EQ(lane->laneCount, 1);

  player.agreements[other->raceId].value[Agreement::FreeTrade] = 1;
  systemLanes[system].dotsOut.push_back({3, 0});
  lane = FindLane(system);
  EXPECT_TRUE(!lane->minor && !lane->local);
  EXPECT_EQ(lane->laneCount, 3);
  EXPECT_EQ(lane->dotsOut.size(), 1u);  // what travels goes on
  systemLanes[system].dotsIn.push_back({3, 2});
  player.agreements[other->raceId].value[Agreement::FreeTrade] = 0;
  lane = FindLane(system);
  EXPECT_EQ(lane->dotsOut.size(), 1u);
  EXPECT_TRUE(lane->dotsIn.empty());  // but not on a line that is gone

  other->relation[player.raceId] = Relation::AtWar;
  EXPECT_EQ(FindLane(system), nullptr);
  other->relation[player.raceId] = Relation::Neutral;
  player.systems[system - 1].known = 0;
  EXPECT_EQ(FindLane(system), nullptr);

  CapitalOf(player).traderTraffic = 5;
  EXPECT_EQ(FindLane(CapitalOf(player).starId), nullptr);  // lanes don't lead from the capital to itself
}

}  // namespace
