// From the turn button to the next year's map.
#include <sstream>

#include "app/whole_game/Ruler.h"
#include "support/TurnPlayer.h"

namespace {

bool IsDialogueInSight() {
  return pAsh->modalDialogue->GetWindow().IsVisible();
}

bool IsMapAtRest() {
  return currentScreenId == Screen::GalaxyMap && galaxyMapView::view.turn != galaxyMapView::TurnState::Runs &&
         galaxyMapView::GetInputDelay() == 0 && !IsDialogueInSight();
}

std::string DescribeYear() {
  std::ostringstream line;
  line << gameState.turn;
  for (const u32 id : std::span(pAsh->raceIdList, pAsh->raceCount)) {
    const CRace& race = *pAsh->races[id];
    const auto ships = FindObjects([=](const OBJ_DEF& ship) { return ship.owner == id && IsShipClass(ship.shipType); });
    line << "  " << race.name << ": " << race.colonyCount << " colonies, " << ships.size() << " ships, strength "
         << race.GetFleetStrength() << ", " << race.treasury << " credits.";
  }
  return line.str() + "\n";
}

}  // namespace

void Ruler::Picture(const std::string& name) {
  if (!pictures_.insert(name).second) return;
  player.Frames(30);
  player.Screenshot("whole_" + name);
}

void Ruler::Answer(int button) {
  Window& dialogue = pAsh->modalDialogue->GetWindow();
  Await([&] { return dialogue.IsVisible() && dialogue.IsFadeDone(); }, "no dialogue");
  Need(player.Click(dialogue.FindChild("btnButton" + ToString(button))), "no such answer");
  Await([&] { return !dialogue.IsVisible() || dialogue.IsFadeDone(); }, "the dialogue stays");
}

void Ruler::DealWithScreen() {
  chronicle.screens.insert(currentScreenId);
  if (IsAsked()) return Answer(0);
  switch (currentScreenId) {
    case Screen::GalaxyMap:
      return player.Frames();
    case Screen::Sector:
      return DealWithBattle();
    case Screen::Invasion:
      return FightOnTheGround();
    case Screen::Diplomacy:
      return HearCaller();
    default:  // films, broadcasts and reports
      const Screen shown = currentScreenId;
      Picture("screen" + ToString(ToNumber(shown)));
      if (currentScreenId == shown) player.Tap(SDLK_ESCAPE);
  }
}

void Ruler::EndYear() {
  constexpr u32 longestYear = 20000;  // frames
  const u32 year = gameState.turn, start = frameNumber;
  chronicle.diary += DescribeYear();
  Need(currentScreenId == Screen::GalaxyMap, "he is not on the map");
  Need(PressTurnButton(player), "no turn button");
  while (gameState.turn == year || !IsMapAtRest()) {
    if (gameState.gameWon && currentScreenId == Screen::GalaxyMap) return;
    Need(!gameState.gameOver, "the game is lost");
    Need(frameNumber - start < longestYear, "the year does not end");
    DealWithScreen();
  }
  player.Frames(3);
  if (processWindows.officeWindowOpen) player.Tap(SDLK_F2);
}

void Ruler::RuleUntil(const std::function<bool()>& reached, const std::string& goal, int years,
                      const std::function<void()>& work) {
  for (int year = 0; !reached(); ++year) {
    Need(year < years, "still no " + goal);
    if (work) work();
    if (!reached()) EndYear();
  }
}
