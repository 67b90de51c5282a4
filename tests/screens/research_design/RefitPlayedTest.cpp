#include "data/designs/DesignTables.h"
#include "fleet/designs/Designs.h"
#include "fleet/objects/ObjectExtension.h"
#include "galaxy/GalaxyGrid.h"
#include "gui/ManagedInterface.h"
#include "gui/Tooltip.h"
#include "gui/controls/CheckBox.h"
#include "gui/controls/Label.h"
#include "screens/research_design/DesignScreen.h"
#include "screens/research_design/ResearchPlayer.h"

TEST(Refit, BringsShipsUpToASavedDesign) {
  for (const auto& [width, height] : GetPlayedSizes()) {
    const std::string size = std::to_string(width);
    const int code = PlayAt("refit", width, height, [&](GamePlayer& player) {
      StartMap(player);
      const int race = int(pAsh->playerRaceId);
      u32 scout = 0;
      for (u32 id = 1; id <= gameState.objectCount && !scout; ++id) {
        const OBJ_DEF* ship = FindLiveObject(id);
        if (ship && int(ship->owner) == race && ship->shipType == ShipType::Scout) scout = id;
      }
      ASSERT_NE(scout, 0u);
      // A yard beside it.
      player.Run([&] {
        const OBJ_DEF& ship = *FindObject(scout);
        const u32 yard = pAsh->CreateShip(shipyardsDesigns[race], GetPlayer().GetCapitalPlanet(), 0, 0, 0, 0,
                                          DesignBranch::Invasion, 0, 0, TargetKind::None, nullptr);
        ASSERT_NE(yard, 0u);
        const GalaxyPoint place = PositionOf(ship);
        pAsh->SetShipPosition(yard, place.x, place.y);
        GetPlayer().treasury = 100000;
      });

      player.Tap(SDLK_F3);
      const auto branch = DesignBranch(GetObjectExtension(scout).GetDesignIndex());
      const IntRect cell = GetDesignCell(ShipType::Scout, branch);
      ClickAt(player, cell.left + 20, cell.top + 9);
      const auto openRefit = [&] {
        ClickAt(player, 215, 735);
        ASSERT_TRUE(ManagedInterface::Instance()->IsShowing(ManagedInterface::RefitModal, false));
        player.WaitFor([] { return ManagedInterface::Instance()->IsFadeDone(); });
      };
      const auto isTicked = [] {
        return dynamic_cast<CheckBox&>(*ManagedInterface::Instance()->FindChild("chkRefit")).IsChecked();
      };
      openRefit();
      EXPECT_FALSE(isTicked()) << "the ship is as its design";
      ASSERT_TRUE(player.Click(ManagedInterface::Instance()->FindChild("btnCancel")));
      player.WaitFor([] { return !ManagedInterface::Instance()->IsVisible(); }, 200);

      designScreen.editedDesign.weaponTechs[0] = WeaponTech::LaserCannon;  // a light laser
      designScreen.editedDesign.emplacements[0] = 1;
      designScreen.editedDesign.mounts[0] = Mount::Light;
      openRefit();
      EXPECT_TRUE(isTicked());
      player.Tap(SDLK_s);
      EXPECT_FALSE(ManagedInterface::Instance()->IsVisible()) << "its price may be the old one";
      openRefit();
      player.Tap(SDLK_F7);
      EXPECT_FALSE(ManagedInterface::Instance()->IsVisible());
      player.Tap(SDLK_F3);
      openRefit();
      Look(player, "refit" + size);
      // Beside the window the screen still answers the pointer.
      PointAt(player, 445, 20);
      EXPECT_TRUE(player.WaitFor([] { return pAsh->tooltip->IsShown(); }, 60));
      // The pointer on a design of the list shows what would change.
      const GuiControl* list = ManagedInterface::Instance()->FindChild("ddlDesigns");
      IntRect shown{};
      list->GetScreenRect(shown);
      ASSERT_TRUE(player.Click(list));
      player.Frames(40);
      player.MoveTo(shown.left + 20, shown.bottom + (shown.bottom - shown.top) * 3 / 2);
      const GuiControl* comparison = ManagedInterface::Instance()->FindChild("wndTooltipDesign");
      EXPECT_TRUE(player.WaitFor([&] { return comparison->IsVisible(); }, 100));
      const GuiControl* weapon = comparison->FindChild("wndWeaponsFront")->FindChild("wndWeaponSlot0");
      EXPECT_EQ(dynamic_cast<const Label&>(*weapon->FindChild("wndAfter")->FindChild("lbl")).GetText(),
                "1x Laser Cannon (L)");
      Look(player, "refit_compare" + size);
      player.Press();
      player.Frames(2);
      player.Release();
      player.Frames(40);
      const i32 treasury = GetPlayer().treasury;
      ASSERT_TRUE(player.Click(ManagedInterface::Instance()->FindChild("btnAccept")));
      player.WaitFor([] { return !ManagedInterface::Instance()->IsVisible(); }, 200);
      EXPECT_TRUE(GetObjectExtension(scout).IsRefitPending());
      EXPECT_LT(GetPlayer().treasury, treasury);
      EXPECT_FALSE(ManagedInterface::Instance()->IsVisible());

      // The work under way can be stopped.
      ClickAt(player, 215, 735);
      player.WaitFor([] { return ManagedInterface::Instance()->IsFadeDone(); });
      Look(player, "refit_progress" + size);
      ASSERT_TRUE(player.Click(ManagedInterface::Instance()->FindChild("btnCancelRefit")));
      player.Frames(10);
      EXPECT_FALSE(GetObjectExtension(scout).IsRefitPending());
      ASSERT_TRUE(player.Click(ManagedInterface::Instance()->FindChild("btnCancel")));
      player.WaitFor([] { return !ManagedInterface::Instance()->IsVisible(); }, 200);

      // A list without ships says why.
      const IntRect unbuilt = GetDesignCell(ShipType::Mothership, DesignBranch(1));
      ClickAt(player, unbuilt.left + 20, unbuilt.top + 9);
      openRefit();
      Look(player, "refit_none" + size);
      EXPECT_EQ(dynamic_cast<const Label&>(*ManagedInterface::Instance()->FindChild("Title")).GetText(),
                "No ship has this design. Refit others by their orders on the map.");
    });
    EXPECT_EQ(code, 0);
  }
}
