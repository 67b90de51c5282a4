#include <random>

#include "fleet/FleetFixture.h"
#include "fleet/movement/ObjectPlacement.h"

namespace {

using FreePlacesTest = FleetFixture;

TEST_F(FreePlacesTest, TheMapOfACrowdAnswersLikeTheIndex) {
  std::mt19937 draw(3);
  for (const GalaxyPoint corner : {InEmptyCell(300, 200), GalaxyPoint{0, 0}, {galaxyWidth - 150, galaxyHeight - 100}}) {
    for (int n = 0; n < 60; ++n) {
      const GalaxyPoint place{corner.x + i32(draw() % 150), corner.y + i32(draw() % 100)};
      tactical.selectedObject = MakeShip(computerRaces[0], n % 2 ? ShipType::Cruiser : ShipType::Scout, place);
    }
    FreePlaces places({corner.x + 5, corner.y + 40}, {corner.x + 145, corner.y + 60}, 45);
    int taken = 0;
    for (i32 y = corner.y - 20; y < corner.y + 120; ++y) {
      for (i32 x = corner.x - 20; x < corner.x + 170; ++x) {
        const bool isFree = game->SectorCanPlaceObject(x, y);
        ASSERT_EQ(places.IsFree({x, y}), isFree) << x << ", " << y;
        taken += !isFree;
      }
    }
    EXPECT_GT(taken, 1000);
  }
}

}  // namespace
