
#include "app/ScreenTable.h"
#include "galaxy/Places.h"
#include "gui/ModalDialogue.h"
#include "gui/Tooltip.h"
#include "gui/controls/ImageButton.h"
#include "gui/controls/InterfaceButton.h"
#include "gui/controls/Label.h"
#include "race/CRace.h"
#include "screens/diplomacy/RelationsScreen.h"
#include "support/MapPlayer.h"
#include "support/Relations.h"

using relationsView::RaceBlock;

namespace {

RaceBlock& FindBlock(int race) {
  for (RaceBlock& block : relationsView::screen.raceBlocks)
    if (block.race == race) return block;
  ADD_FAILURE() << "no block for race " << race;
  return relationsView::screen.raceBlocks.front();
}

bool HasText(const GuiControl& parent, const std::string& text) {
  bool found = false;
  VisitControlTree(const_cast<GuiControl*>(&parent), [&](GuiControl* control) {
    const auto* label = dynamic_cast<Label*>(control);
    found = found || (label && label->GetText() == text);
    return true;
  });
  return found;
}

}  // namespace

TEST(PlayedRelations, ShowsTheRacesAndDeclaresWar) {
  for (const auto& [width, height] : GetPlayedSizes()) {
    const std::string name = std::to_string(width);
    PreparePlayer(name, width, height);
    const int code = RunGame(name, [&](GamePlayer& player) {
      StartMap(player);
      const int own = int(pAsh->playerRaceId), friendRace = own == 1 ? 2 : 1, stranger = own == 5 ? 6 : 5;
      player.Run([&] {
        for (int race = 0; race < raceSlots; ++race)
          if (race != own) SetRelation(own, race, race == stranger ? Relation::Unknown : Relation::Friendly);
        for (AgreementBlock& agreements : pAsh->races[own]->agreements)
          agreements.value[Agreement::FreeTrade] = agreements.value[Agreement::IntelligenceSharing] = 1;
        pAsh->races[friendRace]->tolerance[own] = 8;
        RelationMemory& memory = pAsh->races[own]->relationMemory[friendRace];
        memory.kind = 2160;
        gameState.encounterVideoState[friendRace] = FilmState::Shown;
        for (u32 id : {3u, 12u, 17u})
          if (const STAR_DEF* star = FindStar(id))
            pAsh->races[own]->presence[GetCellIndex(star->sector, star->subSector)][friendRace] = 1;
        memory.philosophy = Philosophy::Scholar;
        memory.events = {{2155, "First Contact has been established"}, {2160, "Something else"}};
        memory.knownRelations = {{3, Relation::Alliance}, {7, Relation::AtWar}, {8, Relation::AtWar}};
      });
      player.Tap(SDLK_F8);
      player.Frames(60);
      ASSERT_EQ(currentScreenId, Screen::Relations);
      player.Screenshot("relations" + name);
      EXPECT_FALSE(FindBlock(stranger).portrait);
      ASSERT_TRUE(FindBlock(friendRace).portrait);
      EXPECT_TRUE(HasText(*FindBlock(friendRace).window, "Friendly"));

      for (const RaceBlock& block : relationsView::screen.raceBlocks) {
        if (!block.portrait) continue;
        EXPECT_EQ(block.communicateButton->IsVisible(), !block.outOfRange);
        if (block.outOfRange) continue;
        IntRect place{};
        block.window->GetScreenRect(place);
        player.MoveTo((place.left + place.right) / 2, place.bottom - 30);
        player.Frames(60);
        player.Screenshot("relationsInRange" + name);
        break;
      }

      player.MoveTo(GetMiddle(*FindBlock(friendRace).portrait));
      EXPECT_TRUE(player.WaitFor([&] { return FindBlock(friendRace).declareWarButton->GetOpacity() == 100; }));
      player.Frames(60);
      player.Screenshot("relationsHover" + name);
      EXPECT_FALSE(pAsh->tooltip->IsShown()) << "the treaties would cover the buttons";
      ASSERT_TRUE(player.Click(FindBlock(friendRace).declareWarButton.get()));
      player.Frames(60);
      ASSERT_TRUE(pAsh->modalDialogue->IsOpen());
      player.Screenshot("relationsWar" + name);
      AnswerQuestion(player, 0);
      player.Frames(60);
      EXPECT_EQ(pAsh->races[own]->GetRelation(friendRace), Relation::AtWar);
      EXPECT_EQ(pAsh->races[friendRace]->GetRelation(own), Relation::AtWar);
      EXPECT_EQ(pAsh->races[friendRace]->tolerance[own], -20);
      EXPECT_EQ(pAsh->races[own]->agreements[friendRace].value[Agreement::FreeTrade], 0);
      EXPECT_TRUE(HasText(*FindBlock(friendRace).window, "At War"));
      EXPECT_FALSE(FindBlock(friendRace).declareWarButton->IsVisible());
      player.Screenshot("relationsAtWar" + name);

      ASSERT_TRUE(player.Click(FindBlock(friendRace).reportButton.get()));
      EXPECT_EQ(currentScreenId, Screen::RaceReport);
      player.Frames(40);
      player.Screenshot("report" + name);
      player.Tap(SDLK_ESCAPE);
      ASSERT_EQ(currentScreenId, Screen::Relations);
      player.Frames(20);
      ASSERT_TRUE(player.Click(relationsView::screen.contentWindow->FindChild("Return")));
      EXPECT_EQ(currentScreenId, Screen::GalaxyMap);
    });
    EXPECT_EQ(code, 0);
  }
}
