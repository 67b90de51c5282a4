#include "battle/BattleFixture.h"
#include "fleet/CommandPoints.h"
#include "fleet/GalaxyGrid.h"
#include "fleet/ShipPlacement.h"
#include "fleet/ShipQueries.h"
#include "fleet/Strength.h"
#include "fleet/TaskForceHandle.h"
#include "foundation/Signals.h"
#include "foundation/Text.h"
#include "game/Places.h"
#include "race/TechFigures.h"

using quorvex_helpers::GetDesignStrength;
using quorvex_helpers::GetObjectStrength;

namespace {

class ShipCreation : public BattleFixture {};

TEST_F(ShipCreation, FillsTheShipFromItsDesignAndGivesItATaskForceOfItsOwn) {
  SHIP_DESIGN design = MakeDesign(red, cruiser);
  design.specials[0] = design.specials[1] = 3;   // troop pods
  design.specials[2] = design.specials[3] = 33;  // fighter bays
  design.weaponTechs[2] = 0;
  const u32 id = Create(design);
  ASSERT_NE(id, 0u);
  const OBJ_DEF& ship = Ship(id);
  EXPECT_EQ(ship.owner, u32(red));
  EXPECT_EQ(ship.soldiers, 10000u);
  EXPECT_EQ(ship.fighters, 10u);
  EXPECT_EQ(ship.sectionStructureMax, 200u);
  EXPECT_EQ(ship.sectionStructure[7], 200u);
  EXPECT_EQ(ship.weaponShots[2] + ship.weaponRange[2] + ship.weaponLevel[2], 0u);
  EXPECT_EQ(ship.visibility[red], 999999);
  EXPECT_EQ(GetObjectSubSector(id), SubSector(1, emptyCell));
  const TaskForceHandle taskForce(ship.taskForceId);
  EXPECT_EQ(taskForce.GetShipIds(), std::vector<u32>{id});
  EXPECT_EQ(taskForce.record->owner, u32(red));
}

TEST_F(ShipCreation, RefusesWhatHasNoPlaceAndChangesNothing) {
  const u32 objects = gameState.objectCount, taskForces = gameState.taskForceCount;
  SHIP_DESIGN station = stationDesigns[red];
  EXPECT_EQ(game->CreateShip(station, 0, 1, 1, 1, 0, 0, 0, 0, 0, nullptr), 0u);
  EXPECT_EQ(game->CreateShip(MakeDesign(red, scout), 0, 3, 0, 1, 0, 0, 0, 0, 0, nullptr), 0u);
  gameState.taskForceCount = maxTaskForces;
  EXPECT_EQ(Create(MakeDesign(red, scout)), 0u);
  gameState.taskForceCount = taskForces;
  EXPECT_EQ(gameState.objectCount, objects);
}

TEST_F(ShipCreation, UsesTheRecordsOfDestroyedShipsAgainEvenWhenTheTableIsFull) {
  const u32 first = Create(MakeDesign(red, scout)), count = gameState.objectCount;
  const GUID old = Ship(first).guid;
  game->DestroyShip(first, 0, true);
  Ship(first).order = -1;
  gameState.objectCount = maxObjects;
  const u32 second = Create(MakeDesign(blue, scout));
  gameState.objectCount = count;
  EXPECT_EQ(second, first);
  EXPECT_FALSE(IsEqualGuid(Ship(second).guid, old));
}

TEST_F(ShipCreation, NoTwoShipsStandOnTheSamePlace) {
  std::vector<u32> ships;
  for (int i = 0; i < 40; ++i) ships.push_back(Create(MakeDesign(red, mothership)));
  for (std::size_t a = 0; a < ships.size(); ++a) {
    EXPECT_EQ(CellOfPoint(Ship(ships[a]).positionX, Ship(ships[a]).positionY), (GalaxyCell{1, emptyCell}));
    for (std::size_t b = 0; b < a; ++b) {
      const i32 size = i32(Ship(ships[a]).width / 16);
      const bool apart = std::abs(Ship(ships[a]).positionX - Ship(ships[b]).positionX) >= size ||
                         std::abs(Ship(ships[a]).positionY - Ship(ships[b]).positionY) >= size;
      EXPECT_TRUE(apart) << a << " and " << b;
    }
  }
}

TEST_F(ShipCreation, ANewShipIsAsStrongAsItsDesignAndLosesStrengthWithEveryHit) {
  for (const u32 type : {scout, transport, cruiser, mothership}) {
    const SHIP_DESIGN design = MakeDesign(red, type);
    const u32 id = game->CreateShip(design, 0, 1, int(emptyCell), 1, 0, 0, 0, 0, 0, nullptr);
    const float whole = GetObjectStrength(id);
    EXPECT_NEAR(whole, GetDesignStrength(design), whole / 100) << "ship type " << type;
    EXPECT_GT(whole, 0);
    Ship(id).sectionStructure[0] /= 2;
    EXPECT_LT(GetObjectStrength(id), whole);
    Ship(id).weaponState[0] = 2;
    EXPECT_LT(GetObjectStrength(id), whole * 0.95f);
  }
  SHIP_DESIGN unarmed = MakeDesign(red, cruiser);
  std::ranges::fill(unarmed.weaponTechs, 0u);
  EXPECT_EQ(GetDesignStrength(unarmed), 0);
  EXPECT_EQ(GetObjectStrength(Create(unarmed)), 0);
}

TEST_F(ShipCreation, CountsCommandPointsWhereTheShipWasCounted) {
  CommandPointCollector& points = *game->commandPointCollector;
  const int redBefore = points.GetCommandPointsUsed(red), blueBefore = points.GetCommandPointsUsed(blue);
  const u32 id = Create(MakeDesign(red, mothership));
  EXPECT_EQ(points.GetCommandPointsUsed(red), redBefore + 4);
  Ship(id).owner = blue;
  std::get<ShipOwnerChangedSignal>(InitObjectSignals()).Emit(id, red, blue);
  EXPECT_EQ(points.GetCommandPointsUsed(red), redBefore);
  EXPECT_EQ(points.GetCommandPointsUsed(blue), blueBefore + 4);
  Ship(id).owner = red;  // nobody tells of it
  std::get<ShipDestroyedSignal>(InitObjectSignals()).Emit(id);
  EXPECT_EQ(points.GetCommandPointsUsed(red), redBefore);
  EXPECT_EQ(points.GetCommandPointsUsed(blue), blueBefore);
  EXPECT_NE(points.BuildBreakdownText(red), "");
}

TEST_F(ShipCreation, AVastOverdraftIsCappedAndNeverPaysTheRace) {
  CommandPointCollector& points = *game->commandPointCollector;
  for (int i = 0; i < 380; ++i) Create(MakeDesign(red, mothership));
  const i64 deficit = -points.GetCommandPointsAvailable(red);
  ASSERT_GT(deficit, 1466);
  EXPECT_EQ(points.GetOverdraftPenalty(red), INT32_MAX);
}

class Designs : public BattleFixture {};

TEST_F(Designs, PricesFollowTheMountAndTheAmmunition) {
  SHIP_DESIGN design{};
  design.shipType = cruiser;
  const u32 hull = listHulls[cruiser].industry, unit = listHulls[0].industry;
  EXPECT_EQ(CalculateDesignIndustry(cruiser, design), hull);
  struct {
    u32 kind, mount, count, ammo, units100;
  } cases[] = {{2, 1, 2, 0, 200}, {2, 0, 2, 0, 50}, {3, 1, 3, 1, 450}, {4, 1, 3, 1, 450}, {1, 1, 3, 1, 600}};
  for (const auto& c : cases) {
    design.weaponTechs[0] = FindWeapon(c.kind);
    design.mounts[0] = c.mount;
    design.emplacements[0] = u8(c.count);
    design.ammo[0] = c.ammo;
    EXPECT_EQ(CalculateDesignIndustry(cruiser, design), hull + c.units100 * unit / 100) << "weapon kind " << c.kind;
  }
}

TEST_F(Designs, AnUpdateTakesWhatTheRaceKnowsOnceAndAlwaysFits) {
  for (TECHFIELD& weapon : technologyTables[5]) weapon.level[red] = 3;
  for (int type = 0; type < 4; ++type) {
    SHIP_DESIGN design = shipDesigns[ShipDesignIndex(red, type, 3)];
    quorvex_helpers::BuildTechTree(red, design, false);
    const SHIP_DESIGN once = design;
    quorvex_helpers::BuildTechTree(red, design, false);
    EXPECT_EQ(quorvex_helpers::CountDesignParts(quorvex_helpers::DiffDesigns(once, design)), 0u);
    EXPECT_GE(quorvex_helpers::GetDesignAvailableSpace(design), 0);
    EXPECT_GE(i32(GetDesignPowerAvailable(design)), quorvex_helpers::GetDesignPowerUsage(false, design));
  }
}

TEST_F(Designs, ARefitTakesOnlyWhatDiffers) {
  const u32 id = Create(MakeDesign(red, cruiser));
  SHIP_DESIGN target = quorvex_helpers::GetObjectDesign(id);
  EXPECT_EQ(quorvex_helpers::GetDesignRefitCost(id, target), 0u);
  target.weaponTechs[3] = 16;
  target.specials[0] = 8;
  EXPECT_EQ(quorvex_helpers::CountDesignParts(quorvex_helpers::BuildRefitDifferenceDesign(id, target)), 2u);
  EXPECT_GT(quorvex_helpers::GetDesignRefitCost(id, target), 0u);
  EXPECT_EQ(quorvex_helpers::GetDesignRefitTime(id, target, 0), 1u);
}

}  // namespace
