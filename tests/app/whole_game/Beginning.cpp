// The logos, the tutorial, and the set-up of a game that can be won soon.
#include "app/whole_game/Chapters.h"
#include "gui/controls/CheckBox.h"
#include "gui/controls/DropDownList.h"
#include "gui/controls/ListBox.h"
#include "screens/setup/SetupGrid.h"
#include "support/Lessons.h"

namespace {

void ClickAt(Ruler& ruler, int x, int y) {
  ClickBar(ruler.player, {x, y, x, y});
}

void ChooseRace(Ruler& ruler) {
  ClickAt(ruler, 135, 350);
  ruler.Await([] { return FindShown("lbRaces") && Pages().IsFadeDone(); }, "no races");
  ruler.player.Frames(20);
  const auto& races = dynamic_cast<ListBox&>(*FindShown("lbRaces"));
  for (std::size_t i = 0; i < races.GetItemCount(); ++i)
    if (*races.GetItem(i)->GetAttributes().Get<int>("RaceId") == ownRace) ruler.player.Click(races.GetItem(i).get());
  ruler.Picture("race");
  ruler.Press("btnAccept");
  ruler.Await([] { return !Pages().IsVisible() && pAsh->playerRaceId == ownRace; }, "the race is not taken");
}

void ChooseGalaxy(Ruler& ruler) {
  for (int i = 0; i < 4; ++i) ClickAt(ruler, 476, 594);  // fewer stars
  ClickAt(ruler, 476, 633);                              // no anomalies
  if (IsSwitchedOn(*pAsh, "Preference_QuestsEnabled")) ClickAt(ruler, 474, 721);
}

// The portraits run down the left side and on along the lower edge.
void ChooseRival(Ruler& ruler) {
  ClickAt(ruler, 850, 238);
  ruler.Need(currentScreenId == Screen::Opponents, "no opponents");
  for (int row = 0; const OpponentSetup& opponent : setupGrid.opponents) {
    ClickAt(ruler, 96 + 137 * std::max(row - 3, 0), 170 + 146 * std::min(row, 3));
    if (opponent.takesPart != (opponent.race == rival)) ClickAt(ruler, 580, 170);
    ++row;
  }
  ruler.Picture("opponents");
  ClickBar(ruler.player, rightCornerButton);
}

void ChooseEasiest(Ruler& ruler) {
  ruler.Press("ddlData");
  ruler.player.Frames(20);
  ruler.player.Click(dynamic_cast<DropDownList&>(*FindShown("ddlData")).GetItem(0).get());
  ruler.player.Frames(20);
  if (dynamic_cast<CheckBox&>(*FindShown("chkOption")).IsChecked()) ruler.Press("chkOption");  // random events
  ruler.Picture("difficulty");
  ruler.Press("btnAccept");
}

// A young empire could command two cruisers, and a starbase stands up to those.
void SwitchOffCommandPoints(Ruler& ruler) {
  ruler.OpenGameMenu();
  ruler.Press("btnOptions");
  ruler.Await([] { return FindShown("wndCommandPoints"); }, "no options");
  ruler.player.Frames(20);
  ruler.player.Click(FindShown("wndCommandPoints")->FindChild("chkOption"));
  ruler.Picture("options");
  ruler.Press("btnAccept");
  ruler.player.Frames(20);
  ruler.CloseGameMenu();
  ruler.Need(!gameState.commandPointsEnabled, "command points still count");
}

}  // namespace

// Without their films they are over at once.
void WatchLogos(Ruler& ruler) {
  ruler.Need(currentScreenId == Screen::FirstLogo || previousScreenId == Screen::FirstLogo ||
                 previousScreenId == Screen::SecondLogo,
             "no logo");
  for (const Screen logo : {Screen::FirstLogo, Screen::SecondLogo}) {
    if (currentScreenId == logo) ruler.Picture("logo" + ToString(ToNumber(logo)));
    if (currentScreenId == logo) ruler.player.Click(10, 10);
  }
  ruler.Await([] { return currentScreenId == Screen::MainMenu; }, "no menu");
}

void TakeTutorial(Ruler& ruler) {
  TakeLessons(ruler);
  ruler.Need(!GetOwnRace().IsTutorialRunning(), "the tutorial goes on");
  ruler.OpenGameMenu();
  ruler.Press("btnExit");
  ruler.Answer(0);
}

void SetUpOwnGame(Ruler& ruler) {
  ruler.OpenSetup();
  ChooseRace(ruler);
  ChooseGalaxy(ruler);
  ChooseRival(ruler);
  ruler.Picture("setup");
  ClickBar(ruler.player, rightCornerButton);
  ChooseEasiest(ruler);
  ruler.Await([] { return currentScreenId == Screen::GalaxyMap && galaxyMapView::GetInputDelay() == 0; }, "no map");
  ruler.Picture("map");
  ruler.Need(pAsh->raceCount == 2 && pAsh->qtyStarsIdx == 0 && gameState.setupLevel == 0,
             "another game than he chose: " + ToString(pAsh->raceCount) + " races, stars " +
                 ToString(pAsh->qtyStarsIdx) + ", level " + ToString(gameState.setupLevel));
  SwitchOffCommandPoints(ruler);
}
