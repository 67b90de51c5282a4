#include "screens/research_design/DesignScreen.h"

#include "data/Technologies.h"
#include "data/designs/DesignTables.h"
#include "fleet/designs/DesignEditing.h"
#include "fleet/designs/DesignPrices.h"
#include "fleet/designs/Designs.h"
#include "foundation/Files.h"
#include "gui/ModalDialogue.h"
#include "gui/Tooltip.h"
#include "screens/research_design/DesignSlots.h"
#include "screens/research_design/ResearchPlayer.h"
#include "support/TurnPlayer.h"

namespace {

void ClickPosition(GamePlayer& player, int position) {
  const IntRect& rect = designSlotRects[position];
  ClickAt(player, (rect.left + rect.right) / 2, (rect.top + rect.bottom) / 2);
}
void ClickOption(GamePlayer& player, OptionList list, int row) {
  const IntRect rect = GetOptionRow(list, row);
  ClickAt(player, rect.left + 40, (rect.top + rect.bottom) / 2);
}
void ClickControl(GamePlayer& player, int weapon, SlotControl control) {
  const IntRect rect = GetSlotControl(weapon, control);
  ClickAt(player, (rect.left + rect.right) / 2, (rect.top + rect.bottom) / 2);
}
bool IsAsking() {
  return pAsh->modalDialogue->GetWindow().IsVisible();
}

const SHIP_DESIGN& GetStoredCruiser() {
  return shipDesigns[ShipDesignIndex(GetPlayerId(), ShipType::Cruiser, DesignBranch::Exploration)];
}

// The second cruiser: there is nothing to ask before anything has changed.
void BuildCruiser(GamePlayer& player, const std::string& size) {
  const IntRect cell = GetDesignCell(ShipType::Cruiser, DesignBranch::Exploration);
  ClickAt(player, cell.left + 20, cell.top + 9);
  EXPECT_EQ(designScreen.shipDesignClass, ShipType::Cruiser);
  EXPECT_EQ(designScreen.shipDesignSlot, DesignBranch::Exploration);

  player.Tap(SDLK_c);
  EXPECT_EQ(designScreen.editedDesign.weaponTechs[0], WeaponTech::None);
  ClickPosition(player, firstWeaponPosition);
  Look(player, "design_select" + size);
  ClickOption(player, OptionList::Weapons, 0);
  EXPECT_EQ(designScreen.editedDesign.weaponTechs[0], standardWeapons[designScreen.weaponOptions.at(0)]);
  ClickControl(player, 0, SlotControl::More);
  EXPECT_EQ(designScreen.editedDesign.emplacements[0], 2);
  ClickControl(player, 0, SlotControl::MountUp);
  EXPECT_EQ(designScreen.editedDesign.mounts[0], Mount::Heavy);
  ClickPosition(player, 1);
  ClickOption(player, OptionList::Specials, 0);
  EXPECT_EQ(designScreen.editedDesign.specials[1], Special::SupplyBays);

  // A name; typed letters are no shortcuts.
  ClickAt(player, 60, 70);
  player.Type("Corsair");
  Look(player, "design_name" + size);
  player.Tap(SDLK_RETURN);
  EXPECT_STREQ(designScreen.editedDesign.name, "Corsair");
  PointAt(player, 60, 232);
  Look(player, "design_weapon" + size);

  ClickAt(player, 670, 735);
  const SHIP_DESIGN& stored = GetStoredCruiser();
  EXPECT_STREQ(stored.name, "Corsair");
  EXPECT_EQ(stored.emplacements[0], 2);
  EXPECT_EQ(stored.cost, CalculateDesignCost(stored, designScreen.viewRace, ShipType::Cruiser, false));
  EXPECT_FALSE(designScreen.designChanged);
}

// Revert takes back the last save. While its key is held down, it does so once.
void UndoSave(GamePlayer& player) {
  player.Hold(SDLK_r, 5);
  EXPECT_STRNE(designScreen.editedDesign.name, "Corsair");
  EXPECT_TRUE(designScreen.designChanged);
  player.Tap(SDLK_r);
  EXPECT_STREQ(designScreen.editedDesign.name, "Corsair");
}

// Changes are only dropped when the player says so, not by a look at another screen.
void KeepChanges(GamePlayer& player, const std::string& size) {
  ClickPosition(player, 1);
  player.Tap(SDLK_DELETE);
  EXPECT_TRUE(designScreen.designChanged);
  player.Tap(SDLK_F7);
  player.Tap(SDLK_F3);
  EXPECT_EQ(designScreen.editedDesign.specials[1], Special::None);
  EXPECT_TRUE(designScreen.designChanged);
  player.Tap(SDLK_ESCAPE);
  ASSERT_TRUE(IsAsking());
  Look(player, "design_discard" + size);
  AnswerQuestion(player, 1);
  EXPECT_EQ(currentScreenId, Screen::ShipDesign);
  EXPECT_TRUE(designScreen.designChanged);
  ClickAt(player, 577, 20);
  AnswerQuestion(player, 0);
  EXPECT_TRUE(designScreen.IsStation());
  Look(player, "design_station" + size);
  EXPECT_EQ(GetStoredCruiser().specials[1], Special::SupplyBays);
}

// They have a list of their own; engines fit ships only.
void ShowCoreComponents(GamePlayer& player, const std::string& size) {
  ClickAt(player, 577, 20);
  ClickAt(player, 445, 20);
  EXPECT_FALSE(designScreen.IsStation());
  ClickPosition(player, PositionOf(CoreSlot::Armor));
  EXPECT_TRUE(designScreen.showCorePanel);
  Look(player, "design_core" + size);
}

// It is not saved.
void AddMoreThanFits(GamePlayer& player, const std::string& size) {
  for (int i = 0; i < 18; ++i) ClickControl(player, 0, SlotControl::More);
  EXPECT_FALSE(HasRoomAndPower(designScreen.editedDesign));
  player.Tap(SDLK_s);
  ASSERT_TRUE(IsAsking());
  Look(player, "design_refused" + size);
  AnswerQuestion(player, 0);
  EXPECT_LT(
      shipDesigns[ShipDesignIndex(designScreen.viewRace, ShipType::Scout, DesignBranch::Invasion)].emplacements[0], 19);
}

}  // namespace

TEST(DesignScreen, ChangesADesignAndSavesIt) {
  for (const auto& [width, height] : GetPlayedSizes()) {
    const std::string size = std::to_string(width);
    const int code = PlayAt("design", width, height, [&](GamePlayer& player) {
      StartMap(player);
      ASSERT_TRUE(player.Click(galaxyMapView::view.buttonBarWindow->FindChild("Design")));
      ASSERT_EQ(currentScreenId, Screen::ShipDesign);
      Look(player, "design" + size);
      BuildCruiser(player, size);
      UndoSave(player);
      ASSERT_NO_FATAL_FAILURE(KeepChanges(player, size));
      ShowCoreComponents(player, size);
      ASSERT_NO_FATAL_FAILURE(AddMoreThanFits(player, size));
      player.Tap(SDLK_r);
      ClickAt(player, 840, 735);
      EXPECT_EQ(currentScreenId, Screen::GalaxyMap);
    });
    EXPECT_EQ(code, 0);
  }
}

TEST(DesignScreen, KeepsChangesOverTheTurnsButNotInAnotherGame) {
  const int code = PlayAt("changes", 1024, 768, [&](GamePlayer& player) {
    StartMap(player);
    player.Tap(SDLK_F3);
    player.Tap(SDLK_c);
    player.Tap(SDLK_F6);
    const u32 year = gameState.turn;
    ASSERT_TRUE(PressTurnButton(player));
    ASSERT_TRUE(WaitForNextYear(player, year));
    player.Tap(SDLK_F3);
    EXPECT_EQ(designScreen.editedDesign.specials[0], Special::None);
    EXPECT_NE(GetStoredDesign().specials[0], Special::None);
    player.Tap(SDLK_ESCAPE);
    EXPECT_TRUE(IsAsking());
    AnswerQuestion(player, 1);
    player.Run([] {  // as a colony does when its row of scouts is clicked
      ShipDesignView(*pAsh, GetPlayerId(), DesignChoice{ShipType::Scout, DesignBranch::Invasion});
    });
    EXPECT_TRUE(designScreen.designChanged);
    player.Run(OpenMapOfAllRaces);
    EXPECT_FALSE(designScreen.designChanged);
  });
  EXPECT_EQ(code, 0);
}

TEST(DesignScreen, TakesColumnAndRowOfAClickEachAlone) {
  const int code = PlayAt("table", 1024, 768, [&](GamePlayer& player) {
    StartMap(player);
    player.Tap(SDLK_F3);
    const auto watch = [&] {
      return WatchPicture(player, [] { return pAsh->textureManager->GetTexturePtr(GetShownShipPicture()); });
    };
    const auto scout = watch();
    ClickAt(player, 366, 120);  // between two columns
    EXPECT_EQ(designScreen.shipDesignClass, ShipType::Scout);
    EXPECT_EQ(ToNumber(designScreen.shipDesignSlot), 2);
    ClickAt(player, 570, 60);  // a heading
    EXPECT_EQ(designScreen.shipDesignClass, ShipType::Cruiser);
    EXPECT_EQ(ToNumber(designScreen.shipDesignSlot), 2);

    // Without its file a ship has the stand-in, which stays.
    const auto cruiser = watch();
    const bool isDrawn = FileExists(GetShownShipPicture());
    player.Tap(SDLK_F7);
    EXPECT_TRUE(!isDrawn || (scout.expired() && cruiser.expired()));
  });
  EXPECT_EQ(code, 0);
}

TEST(DesignScreen, TellsWhyAPartCantBeUsed) {
  const int code = PlayAt("refusals", 1024, 768, [&](GamePlayer& player) {
    StartMap(player);
    const Technology cloak = TechnologyOf(Special::Cloak), stealth = TechnologyOf(Special::Stealth),
                     shields = TechnologyOf(Special::Shields);
    for (const Technology& part : {cloak, stealth, shields, Tech::BioEnergyArmor})
      GetPlayer().SetTechLevelForQuest(part.field, part.tech, 1, true);
    player.Tap(SDLK_F3);
    const auto pointAt = [&](const Technology& part, OptionList list = OptionList::Specials) {
      const std::vector<int>& options = GetOptions(list);
      const auto row = std::ranges::find(options, part, [=](int option) {
        return list == OptionList::Core ? coreOptionTable[std::size_t(option)].technology
                                        : TechnologyOf(specialOptionTable[std::size_t(option)].special);
      });
      ASSERT_NE(row, options.end());
      const IntRect place = GetOptionRow(list, int(row - options.begin()));
      PointAt(player, place.left + 40, (place.top + place.bottom) / 2);
      player.Frames(30);
    };
    pointAt(TechnologyOf(Special::ColonyPods));
    EXPECT_NE(pAsh->tooltip->GetText().find("This hull can't carry it."), std::string::npos);
    pointAt(stealth);
    EXPECT_EQ(pAsh->tooltip->GetText().find("beside"), std::string::npos);
    EditedDesign().specials[0] = Special::Cloak;
    pointAt(stealth);
    EXPECT_NE(pAsh->tooltip->GetText().find("beside: Cloaking Device"), std::string::npos);
    player.Run([] { ShowDesign(ShipType::Cruiser, DesignBranch::Defence); });
    EditedDesign().specials[0] = Special::Shields;
    ClickPosition(player, PositionOf(CoreSlot::Armor));
    pointAt(Tech::BioEnergyArmor, OptionList::Core);
    EXPECT_NE(pAsh->tooltip->GetText().find("beside: Shields"), std::string::npos);
    ClickPosition(player, 0);
    EditedDesign().specials[0] = Special::None;
    EditedDesign().core[CoreSlot::Armor] = u32(Tech::BioEnergyArmor.tech);
    pointAt(shields);
    EXPECT_NE(pAsh->tooltip->GetText().find("beside: Bio-Energy Armor"), std::string::npos);
  });
  EXPECT_EQ(code, 0);
}

TEST(DesignScreen, KeepsItsQuestionsOnTheScreen) {
  const int code = PlayAt("questions", 1280, 720, [&](GamePlayer& player) {
    StartMap(player);
    ASSERT_TRUE(player.Click(galaxyMapView::view.buttonBarWindow->FindChild("Design")));
    player.Tap(SDLK_c);
    player.Tap(SDLK_ESCAPE);
    ASSERT_TRUE(IsAsking());
    const GuiControl& box = *pAsh->modalDialogue->GetWindow().FindChild("InnerWindow");
    for (const IntPoint centre : {IntPoint{0, 0}, IntPoint{1023, 767}}) {
      player.Run([&] { designScreen.dialogueCentre = centre; });
      player.Frames(3);
      const Vector2 place = box.GetAbsolutePosition();
      EXPECT_GE(std::min(place.x, place.y), -1);
      EXPECT_LE(place.x + box.GetWidth(), 1281);
      EXPECT_LE(place.y + box.GetHeight(), 721);
    }
    AnswerQuestion(player, 0);
    EXPECT_EQ(currentScreenId, Screen::GalaxyMap);
  });
  EXPECT_EQ(code, 0);
}
