// The help over the map and over a colony.
#include "gui/ModalDialogue.h"
#include "pages/PagesPlayer.h"
#include "race/CRace.h"
#include "support/Painting.h"

namespace {

void ExpectMarksBesideTheText(GamePlayer& player, const std::string& window, const std::string& picture) {
  player.Tap(SDLK_F1);
  player.Frames(40);
  PaintPicture(player, picture);
  const GuiControl* marks = pAsh->modalDialogue->GetOwner()->FindChild(window);
  ASSERT_TRUE(marks && marks->IsVisible());
  for (const auto& mark : marks->GetChildren())
    EXPECT_FALSE(mark->Overlaps(pAsh->modalDialogue->GetWindow())) << picture << " " << mark->GetName();
  player.Tap(SDLK_F1);
  player.Frames(40);
}

}  // namespace

TEST(Help, CoversNoMarkWithItsText) {
  for (const auto& [width, height] : {std::pair(1024, 768), {1280, 720}, {1920, 1080}}) {
    const std::string name = MakePlayer("help", width, height);
    const int code = RunGame(name, [&](GamePlayer& player) {
      player.Run(StopPainting);
      StartMap(player);
      ExpectMarksBesideTheText(player, "wndGalaxyMapView", name + "_map");
      player.Tap(SDLK_F9);
      player.Frames(30);
      ASSERT_TRUE(player.Click(pAsh->GetInterfaceWindow()->FindChild("imgType")));
      ASSERT_TRUE(player.WaitFor([] { return currentScreenId == Screen::Planet; }, 100));
      player.Run([] { pAsh->GetInterfaceWindow()->Hide(0); });
      player.Frames(30);
      ExpectMarksBesideTheText(player, "wndPlanetView", name + "_colony");
    });
    EXPECT_EQ(code, 0);
  }
}
