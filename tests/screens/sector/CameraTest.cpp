// The sector camera, and what lies under a point of its view.
#include "fleet/BattleFixture.h"
#include "fleet/combat/CombatAction.h"
#include "fleet/movement/ObjectPlacement.h"
#include "fleet/rounds/TacticalRound.h"
#include "galaxy/DeveloperSwitches.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/Places.h"
#include "galaxy/SectorState.h"
#include "screens/sector/CameraFocus.h"
#include "screens/sector/SectorCamera.h"
#include "screens/sector/SectorScreen.h"

namespace {

class SectorView : public BattleFixture {
 protected:
  SectorView() {
    game->sectorCamera = std::make_shared<SectorCamera>();
    game->SetOwnView(true);
    Camera().SetZoom(5, false, 1);  // scale 1
  }
  SectorCamera& Camera() { return *game->sectorCamera; }
  static IntPoint Scroll() { return {sectorState.scrollX, sectorState.scrollY}; }
  void Run(int frames) {
    for (int i = 0; i < frames; ++i) Camera().Step(0.02f);
  }
  void LookAt(GalaxyPoint point) {
    Camera().MoveTo(point.x - 32, point.y - 17, 0);
    Run(2);
  }
  ActionTarget HitAt(float x, float y) {
    return game->SectorHitTest((i32(std::ceil(x)) - sectorState.scrollX) * 16,
                               (i32(std::ceil(y)) - sectorState.scrollY) * 16, {});
  }
};

}  // namespace

TEST_F(SectorView, EndsAFlightThatAimsOutsideTheField) {
  LookAt({500, 500});
  Camera().MoveTo(-20, -9, 0.4f);
  Run(10);
  EXPECT_TRUE(Camera().IsFocusMoving());
  Run(15);
  EXPECT_TRUE(Camera().focusDone);
  EXPECT_EQ(Scroll(), IntPoint(0, 0));
  Camera().Pan(160, 0);
  Run(1);
  EXPECT_EQ(Scroll(), IntPoint(10, 0));
}

TEST_F(SectorView, TellsOfEachNewSubSectorAndOfMovesButNotOfJumps) {
  int loads = 0, moved = 0;
  Camera().SetSubSectorHandler([&] { ++loads; });
  Camera().SetPositionHandler([&](i32 dx, i32) { moved += dx; });
  Camera().MoveTo(1200, 700, 0);
  Run(2);
  EXPECT_EQ(std::pair(loads, moved), std::pair(1, 0));
  Camera().MoveTo(1220, 700, 0.1f);
  Run(10);
  EXPECT_EQ(std::pair(loads, moved), std::pair(2, 20));
  EXPECT_EQ(game->currentSubSector, 12u);
  EXPECT_EQ(sectorScreen.cameraLocalX, 4);
}

TEST_F(SectorView, FollowsEveryMoveOfASlowDragAndComesToRest) {
  LookAt({532, 517});
  for (int frame = 0; frame < 16; ++frame) {
    Camera().Pan(1, 0);
    Camera().Pan(1, 0);
    Run(1);
  }
  Run(50);
  EXPECT_EQ(Scroll(), IntPoint(502, 500));
}

TEST_F(SectorView, ZoomsWithinItsLimits) {
  LookAt({532, 517});
  EXPECT_FALSE(Camera().IsRectVisible(564, 510, 4, 4, true, false));
  Camera().ZoomBy(-30);
  Run(50);
  EXPECT_FLOAT_EQ(Camera().zoom, 1);
  EXPECT_TRUE(Camera().IsRectVisible(564, 510, 4, 4, false, false));
  Camera().SetZoom(40, true, 2);
  Run(50);
  EXPECT_FLOAT_EQ(Camera().zoom, 10);
}

TEST_F(SectorView, KeepsTheActingShipWhileABattleBeginsFromAfar) {
  const u32 ship = Create(MakeDesign(int(game->playerRaceId), ShipType::Cruiser));
  const GalaxyPoint place = PositionOf(Ship(ship));
  const auto isInView = [&] { return Camera().IsRectVisible(place.x, place.y, 4, 4, false, true); };
  LookAt({place.x, place.y + 60});
  Camera().SetZoom(1, false, 1);
  Camera().SetZoom(2.5f, true, 0.5f);
  EXPECT_TRUE(isInView());
  const Screen before = std::exchange(currentScreenId, Screen::Sector);
  EXPECT_TRUE(MoveCameraToTarget(*game, ship, TargetKind::Object, 0));
  currentScreenId = before;
  Run(50);
  EXPECT_FLOAT_EQ(Camera().zoom, 2.5f);
  EXPECT_TRUE(isInView());
}

TEST_F(SectorView, LeavesOutWhatTheControlsCoverAtEveryZoom) {
  LookAt({532, 517});  // the middle of the screen shows 524, and the controls begin 10 units below at scale 1
  for (const float zoom : {1.0f, 2.5f, 5.0f, 10.0f}) {
    Camera().SetZoom(zoom, false, 1);
    Run(1);
    const i32 edge = 524 + i32(10 / Camera().GetScale());
    EXPECT_TRUE(Camera().IsRectVisible(530, edge - 2, 1, 1, false, true)) << zoom;
    EXPECT_FALSE(Camera().IsRectVisible(530, edge + 1, 1, 1, true, true)) << zoom;
    EXPECT_TRUE(Camera().IsRectVisible(530, edge + 1, 1, 1, true, false)) << zoom;
  }
}

TEST_F(SectorView, HitsTheEnemyInAStackAndNoOwnShipWhileAiming) {
  const u32 own = Create(MakeDesign(int(game->playerRaceId), ShipType::Cruiser));
  const u32 enemy = Create(MakeDesign(red, ShipType::Cruiser), 2);
  const GalaxyPoint place = PositionOf(Ship(own));
  LookAt(place);
  const auto hit = [&] { return HitAt(float(place.x + 2), float(place.y + 2)).id; };
  EXPECT_EQ(hit(), own);
  game->SetShipPosition(enemy, place.x, place.y);
  Ship(own).moveMode = Ship(enemy).moveMode + 1;
  EXPECT_EQ(hit(), enemy);
  const i32 seen = std::exchange(Ship(enemy).visibility.unsettled[game->playerRaceId], 0);
  EXPECT_EQ(hit(), own) << "the pointer must not betray a cloaked ship";
  tactical.selectedObject = own;
  EXPECT_TRUE(SeemsFree(place)) << "nor may a gap in the move grid";
  EXPECT_FALSE(game->SectorCanPlaceObject(place.x, place.y));
  Ship(enemy).visibility.unsettled[game->playerRaceId] = seen;

  game->SetShipPosition(enemy, place.x + 30, place.y);
  game->preferences->SetBool("Preference_InstancedCombat", false);
  game->SetOwnView(false);
  EXPECT_EQ(hit(), own);
  combatAction.actionMode = ActionMode::Attack;
  EXPECT_EQ(hit(), 0u);
}

TEST_F(SectorView, HitsAKnownPlanetInItsMiddleOrWithTheAttackCommand) {
  const auto knowledge = [&](u32 planetId) -> SystemKnowledge& {
    return game->races[game->playerRaceId]->systems[FindPlanet(planetId)->starId - 1];
  };
  u32 id = 1;
  while (FindPlanet(id)->owner >= 0 || knowledge(id).known) ++id;
  LookAt(PlanetCentre(id));
  const Vector2 corner = GetPlanetPosition(id, 2, false), centre = GetPlanetPosition(id, 2, true);
  const ActionTarget planet{id, TargetKind::Planet};
  EXPECT_NE(HitAt(centre.x, centre.y), planet);
  knowledge(id).known = 1;  // nobody has surveyed it yet
  EXPECT_EQ(HitAt(centre.x, centre.y), planet);
  EXPECT_NE(HitAt(corner.x + 1, corner.y + 1), planet);
  EXPECT_EQ(sectorScreen.hoverPlanet, id);
  sectorState.attackModeLatch = true;
  EXPECT_EQ(HitAt(corner.x + 1, corner.y + 1), planet);
}
