// The window of refits on the map: when it orders, when it refuses, and what stays in sight.
#include "data/designs/DesignTables.h"
#include "fleet/designs/Designs.h"
#include "fleet/objects/ObjectExtension.h"
#include "fleet/task_forces/TaskForces.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/PlanetQueries.h"
#include "gui/controls/CheckBox.h"
#include "gui/tables/GridView.h"
#include "race/CRace.h"
#include "screens/dialogs/InGameWindows.h"
#include "screens/dialogs/PagesPlayer.h"
#include "screens/dialogs/refit/RefitPrompt.h"

namespace {

CRace& GetOwnRace() {
  return *pAsh->races[pAsh->playerRaceId];
}

u32 Build(const SHIP_DESIGN& design) {
  return pAsh->CreateShip(design, GetOwnRace().GetCapitalPlanet(), 0, 0, 0, 0, DesignBranch(0), 0, 0, TargetKind::None,
                          nullptr);
}

SHIP_DESIGN& GetScoutDesign() {
  return shipDesigns[std::size_t(ShipDesignIndex(int(pAsh->playerRaceId), ShipType::Scout, DesignBranch(0)))];
}

void Open(GamePlayer& player, const std::function<void()>& show) {
  player.Run(show);
  player.Frames(20);
  ASSERT_TRUE(Pages().IsShowing(ManagedInterface::RefitModal, false));
}

bool AcceptCloses(GamePlayer& player) {
  ClickControl(player, "btnAccept");
  player.Frames(20);
  return !Pages().IsVisible();
}

void ExpectInside(const GuiControl& inner, const GuiControl& outer) {
  IntRect a, b;
  inner.GetScreenRect(a);
  outer.GetScreenRect(b);
  EXPECT_TRUE(a.left >= b.left && a.top >= b.top && a.right <= b.right && a.bottom <= b.bottom) << inner.GetName();
}

}  // namespace

TEST(RefitPage, OrdersWhatIsTickedWhereThereIsAYardAndMoney) {
  for (const auto& [width, height] : GetPlayedSizes()) {
    const std::string name = MakePlayer("refits", width, height);
    const int code = RunGame(name, [&](GamePlayer& player) {
      StartMap(player);
      std::vector<u32> ships;
      player.Run([&] {
        GetOwnRace().treasury = 100000;
        ships.push_back(Build(stationDesigns[pAsh->playerRaceId]));
        for (int i = 0; i < 12; ++i) ships.push_back(Build(GetScoutDesign()));
      });
      const u32 scout = ships[1];
      const auto showAll = [&] { quorvex_helpers::ShowRefitForShips(ships); };

      // The totals of a long list stay in sight, and a station is told by its planet.
      Open(player, showAll);
      Look(player, name + "_long");
      const auto& grid = dynamic_cast<GridView&>(*FindShown("gvRefitList"));
      ExpectInside(*FindShown("lblCostFooter"), grid);
      ExpectInside(*FindShown("wndAlignment"), Pages());
      const std::string planet = "(" + quorvex_helpers::GetPlanetName(GetOwnRace().GetCapitalPlanet()) + ")";
      int atPlanet = 0;
      for (const auto& row : grid.table->rows) atPlanet += row->cells[0]->text.ends_with(planet);
      EXPECT_EQ(atPlanet, 1);

      // A ship that has the design's parts already isn't ticked, but can be ordered too.
      EXPECT_TRUE(AcceptCloses(player));
      EXPECT_FALSE(GetObjectExtension(scout).IsRefitPending());
      Open(player, [&] { quorvex_helpers::ShowRefitForShips({scout}); });
      ClickControl(player, "chkRefit");
      player.Frames(20);
      EXPECT_TRUE(AcceptCloses(player));
      EXPECT_TRUE(GetObjectExtension(scout).IsRefitPending());
      Open(player, [&] { quorvex_helpers::ShowRefitForShips({scout}); });
      Look(player, name + "_pending");
      EXPECT_NE(FindShown("lblCost"), nullptr);
      ClickControl(player, "btnCancelRefit");
      player.Frames(20);
      EXPECT_EQ(FindShown("lblCost"), nullptr);

      // In debt nothing can be accepted, not even for free.
      GetOwnRace().treasury = -5;
      ClickControl(player, "chkRefit");
      player.Frames(20);
      Look(player, name + "_debt");
      EXPECT_FALSE(AcceptCloses(player));
      GetOwnRace().treasury = 100000;
      player.Run([] { Pages().Hide(0); });

      // Far from a yard nothing is ticked, and the window stays.
      const u32 far = FindObject(scout)->taskForceId;
      player.Run([&] {
        const u32 lead = FindTaskForce(far)->ships[0];
        const GalaxyPoint place = PositionOf(*FindObject(lead));
        pAsh->SetShipPosition(lead, place.x > 5000 ? place.x - 3000 : place.x + 3000, place.y);
        pAsh->FireArriveAtSector(lead);
        GetScoutDesign().weaponTechs[0] = WeaponTech::None;  // there would be something to do
      });
      Open(player, [&] { quorvex_helpers::ShowRefitForTaskForce(far, true); });
      EXPECT_FALSE(dynamic_cast<CheckBox&>(*FindShown("chkRefit")).IsChecked());
      EXPECT_FALSE(AcceptCloses(player));
      EXPECT_FALSE(GetObjectExtension(scout).IsRefitPending());
    });
    EXPECT_EQ(code, 0);
  }
}
