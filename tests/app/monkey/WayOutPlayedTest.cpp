#include "app/monkey/WayOut.h"

#include "gui/OnScreen.h"
#include "screens/research_design/DesignScreen.h"

// The design screen centres its questions on the click, wherever that was.
TEST(WayOut, IsMissedOnlyWhenADialogueMayLeaveTheScreen) {
  const int code = RunGame(MakePlayer("wayout"), [](GamePlayer& player) {
    StartMap(player);
    for (const bool mayLeave : {false, true}) {
      ASSERT_TRUE(player.Click(galaxyMapView::view.buttonBarWindow->FindChild("Design")) ||
                  currentScreenId == Screen::ShipDesign);
      player.Tap(SDLK_c);
      player.Tap(SDLK_ESCAPE);
      ASSERT_TRUE(IsModalDialogueShown());
      SetMayLeaveScreen(*pAsh->modalDialogue->GetWindow().FindChild("InnerWindow"), mayLeave);
      designScreen.dialogueCentre = {820, 760};
      player.Frames(20);
      EXPECT_EQ(WayOut(player).Find(), !mayLeave);
      player.Frames(20);
    }
  });
  EXPECT_EQ(code, 0);
}
