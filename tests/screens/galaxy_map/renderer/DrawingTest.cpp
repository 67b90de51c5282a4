// What a frame of the map queues for drawing.

#include "engine/RenderBatch.h"
#include "fleet/task_forces/TaskForceOrders.h"
#include "foundation/Signals.h"
#include "gui/ManagedInterface.h"
#include "gui/controls/Label.h"
#include "gui/controls/Slider.h"
#include "screens/dialogs/InGameWindows.h"
#include "screens/galaxy_map/DisplayedPlace.h"
#include "screens/galaxy_map/MapFixture.h"
#include "screens/galaxy_map/orders/TaskForceCommands.h"

using namespace galaxyMapView;

namespace {

class MapDrawn : public MapFixture {
 protected:
  static const RenderBatch::Layer& GetLayer(u32 layer) { return view.overlayBatch->layers[layer]; }
  static std::size_t CountSprites(u32 layer) {
    std::size_t count = 0;
    for (const auto& group : GetLayer(layer).groups) count += group.sprites.size();
    return count;
  }

  u32 FindOwnTaskForce() const {
    for (u32 id = 1; const TASKFORCE_DEF* taskForce = FindTaskForce(id); ++id) {
      const OBJ_DEF* ship = taskForce->shipCount ? FindLiveObject(taskForce->ships[0]) : nullptr;
      if (ship && ship->owner == game->playerRaceId && IsShipClass(ship->shipType)) return id;
    }
    return 0;
  }
};

constexpr u32 dashes = 8, emblems = 9, names = 10, discs = 11, turns = 12;

TEST_F(MapDrawn, FleetsShowWhereTheyAreBoundFor) {
  const u32 id = FindOwnTaskForce();
  ASSERT_NE(id, 0u);
  const OBJ_DEF& ship = *FindObject(FindTaskForce(id)->ships[0]);
  const std::size_t fleets = CountSprites(emblems);
  EXPECT_GT(fleets, 0u);
  EXPECT_EQ(CountSprites(dashes), 0u);

  const u32 target = ship.subSector > 50 ? ship.subSector - 40 : ship.subSector + 40;
  SetTaskForceMoveOrder(id, ship.sector, target);
  Frames();
  EXPECT_GT(CountSprites(dashes), 0u);
  EXPECT_EQ(CountSprites(emblems), fleets);
  ASSERT_EQ(GetLayer(turns).textLines.size(), 1u);
  const u32 eta = game->GetTaskforceETA(id, ship.sector, ship.subSector, ship.sector, target);
  EXPECT_EQ(GetLayer(turns).textLines[0].text, std::to_string(eta));
  const float size = 100 * GetLayer(discs).groups[0].sprites.back()->scale->x * camera.zoom;
  EXPECT_FLOAT_EQ(size, 10 * float(backBufferHeight) / 768) << "it grows with the screen once, not twice";
}

TEST_F(MapDrawn, WayOfAnOrderFollowsThePointer) {
  const u32 id = FindOwnTaskForce();
  SelectTaskForce(id, false);
  view.orderTargeting = true;
  const SubSector home = Shown(), there(home.sector, home.subSector > 50 ? home.subSector - 30 : home.subSector + 30);
  MoveTo(PixelOf(there));
  view.orderTargeting = true;
  Frames();
  ASSERT_EQ(GetLayer(turns).textLines.size(), 1u);
  MoveTo(PixelOf(home));
  Frames();
  EXPECT_TRUE(GetLayer(turns).textLines.empty());
}

TEST_F(MapDrawn, KnownSystemsHaveNamesAndAllHaveStars) {
  CRace& race = Player();
  for (SystemKnowledge& system : race.systems) system.known = 0;
  Frames();
  EXPECT_TRUE(GetLayer(names).textLines.empty());
  EXPECT_GE(CountSprites(7), game->starCount);

  const u32 home = FindPlanet(race.GetCapitalPlanet())->starId;
  race.systems[home - 1].known = race.systems[home % game->starCount].known = 1;
  Frames();
  const auto& lines = GetLayer(names).textLines;
  ASSERT_EQ(lines.size(), 2u);
  EXPECT_EQ(std::max(lines[0].alpha, lines[1].alpha), 204);  // the displayed one stands out
  EXPECT_EQ(std::min(lines[0].alpha, lines[1].alpha), 51);
  game->preferences->SetBool("Legend_StarNames", false);
  Frames();
  EXPECT_TRUE(GetLayer(names).textLines.empty());
}

TEST_F(MapDrawn, EngagedCellsOfALoadedGameHaveTheirBrackets) {
  constexpr u32 selectors = 6;
  const std::size_t before = CountSprites(selectors);
  Player().engageSectors.insert(SubSector(2, 17));
  Frames();
  ASSERT_EQ(CountSprites(selectors), before + 1);
  const auto& brackets = *GetLayer(selectors).groups.back().sprites.back();
  EXPECT_TRUE(std::isfinite(brackets.scale->x));
}

TEST_F(MapDrawn, BlackHoleMovesInItsPanelAndGoesWithIt) {
  const SubSector home = Shown();
  const auto hasFilm = [] { return view.SystemPanel->FindChild("bhole_nstar") != nullptr; };
  STAR_DEF& star = *FindStar(FindPlanet(Player().GetCapitalPlanet())->starId);
  star.starType = StarType::BlackHole;
  GalaxyView(int(home.sector), int(home.subSector));
  Frames();
  EXPECT_TRUE(hasFilm());
  const u32 empty = home.subSector % 100 + 1;
  GalaxyView(int(home.sector), int(empty));
  Frames();
  EXPECT_FALSE(hasFilm());
}

TEST_F(MapDrawn, NewGameComesOutOfTheDark) {
  static constexpr u32 veil = 811;
  const auto isVeiled = [] {
    const auto layer = view.interfaceBatch->layers.find(veil);
    if (layer == view.interfaceBatch->layers.end()) return false;
    for (const auto& group : layer->second.groups) {
      for (const auto& sprite : group.sprites) {
        if (sprite->colour.r == 0 && sprite->colour.a > 0.4f) return true;
      }
    }
    return false;
  };
  EXPECT_FALSE(isVeiled());
  gameState.newGameIntroTimer = 2;
  Frames(1, 0.5);
  EXPECT_TRUE(isVeiled());
  Frames(3, 0.5);
  EXPECT_EQ(gameState.newGameIntroTimer, 0);
  EXPECT_FALSE(isVeiled());
}

TEST_F(MapDrawn, LastTurnsEventsSlideDownAndAway) {
  const auto former = processWindows.officeWindow;
  const auto office = processWindows.officeWindow = std::make_shared<Window>();
  office->SetHeight(200);
  Frames();
  EXPECT_FALSE(office->IsVisible());
  processWindows.officeWindowOpen = true;
  Frames(1, 0.125);
  EXPECT_EQ(office->GetPosition().y, -100);
  Frames(2, 0.125);
  EXPECT_EQ(office->GetPosition().y, 0);
  processWindows.officeWindowOpen = false;
  Frames(4, 0.125);
  EXPECT_FALSE(office->IsVisible());
  processWindows.officeWindow = former;
}

TEST_F(MapDrawn, TurnTellsItsProgressOverTheGalaxy) {
  gameState.turn = 2161;
  currentScreenId = Screen::Sector;
  auto& round = InitAppSignals().turnProgressQuery;
  auto& instanced = InitViewSignals().instancedCombatQuery;
  auto& checked = InitViewSignals().combatProgressQuery;
  const auto keptRound = round;
  const auto keptInstanced = instanced;
  const auto keptChecked = checked;
  round.DisconnectAll();
  instanced.DisconnectAll();
  checked.DisconnectAll();
  const auto draw = [](int count) {
    for (; count > 0; --count) {
      ++frameNumber;
      InitMapSignals().drawStandalone.Emit(1, true);
    }
  };
  ManagedInterface& pages = *ManagedInterface::Instance();
  pages.Hide(0);
  draw(2);
  EXPECT_NE(pages.GetInterfaceId(), ManagedInterface::TurnProgress);  // nobody answers: no turn runs

  round.Connect(nullptr, [] { return 10; });
  draw(40);
  ASSERT_EQ(pages.GetInterfaceId(), ManagedInterface::TurnProgress);
  const auto* title = pages.FindPageControl<Label>("Title");
  const auto* slider = pages.FindPageControl<Slider>("sldProgress");
  ASSERT_TRUE(title && slider);
  EXPECT_EQ(title->GetText(), "Year 2160 (Turn 10)");
  EXPECT_EQ(slider->GetValue(), 50);
  instanced.Connect(nullptr, [] { return true; });
  checked.Connect(nullptr, [] { return 600u; });
  draw(1);
  EXPECT_EQ(slider->GetValue(), 75);

  pages.Hide(0);
  round = keptRound;
  instanced = keptInstanced;
  checked = keptChecked;
}

}  // namespace
