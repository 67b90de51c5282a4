// The tutorial, by doing what its texts say and nothing else.
#pragma once

#include "screens/setup/SetupScreen.h"
#include "support/Pupil.h"

inline u32 FindQuestShip(const std::string& group) {
  std::vector<u32> ships;
  pAsh->questManager->GetShipsOfGroup(group, ships);
  return ships.empty() ? 0 : ships[0];
}

inline void LearnToExplore(Pupil& pupil) {
  pupil.Read("lesson1");
  pupil.ClickPlanet(GetOwnRace().GetCapitalPlanet());
  pupil.Read("lesson2");
  pupil.OrderShip(ShipType::Scout, "Scout 2");
  pupil.Return();
  pupil.Read("lesson3");
  pupil.PressOnMap("Techs");
  ClickBar(pupil.player, {100, 144, 100, 144});
  pupil.Return();
  pupil.Read("lesson4");
  pupil.PressTurnUntilDone();
  pupil.Read("lesson5");
  pupil.GiveOrder(ShipType::Scout, galaxyMapView::OrderKind::SurveySystem);
  pupil.ClickStar(FindNearestStar());
  pupil.PressTurnUntilDone();
}

inline void LearnToSettle(Pupil& pupil) {
  pupil.Read("lesson6");
  pupil.ClickPlanet(GetOwnRace().GetCapitalPlanet());
  pupil.OrderShip(ShipType::Transport, "Colonizer");
  pupil.Return();
  pupil.PressTurnUntilDone();
  pupil.Read("lesson7");
  const u32 colony = FindRoomiestPlanet();
  pupil.SendColonizer(colony);
  pupil.PressTurnUntilDone();
  pupil.Read("lesson8");
  pupil.ClickPlanet(colony);
  pupil.player.Click(backBufferWidth / 2, backBufferHeight / 2);
  if (pAsh->textEntry.textEntryActive) pupil.player.Tap(SDLK_RETURN);
  ClickBar(pupil.player, GetBuildingLayout(Building::Settlement).lower);
  pupil.Return();
  pupil.PressTurnUntilDone();
  pupil.Read("lesson9");
  pupil.ClickPlanet(colony);
  ClickBar(pupil.player, GetBuildingLayout(Building::Farming).lower);
  pupil.Return();
}

inline void LearnToFight(Pupil& pupil) {
  GamePlayer& player = pupil.player;
  const u32 capital = GetOwnRace().GetCapitalPlanet();
  pupil.Read("lesson10");
  pupil.PressOnMap("Design");
  pupil.Return();
  pupil.Read("lesson11");
  pupil.LookAtSector(GetStarOf(capital));
  const IntPoint probe = FindFieldPixel(CentreOf(*FindObject(FindQuestShip("tutorialProbe"))));
  player.MoveTo(probe);
  player.Frames(10);
  player.Screenshot("probe");
  player.Click(probe);
  pupil.Read("lesson12");
  pupil.ClickPlanet(capital);
  for (int i = 0; i < 2; ++i) pupil.OrderShip(ShipType::Scout, "Scout 3");
  pupil.Return();
  pupil.PressTurnUntilDone();
  while (ShipQueueSlot(capital, ShipType::Scout).GetCount() > 0) {  // until both are there
    const u32 year = gameState.turn - 1;
    pupil.Press("btnIgnore");
    pupil.Await([] { return !FindShown("btnEngage"); }, "still asked");
    pupil.AwaitMap(year);
    pupil.PressTurnUntilDone();
  }
  const u32 year = gameState.turn - 1;
  pupil.Press("btnEngage");
  pupil.Read("battle");
  player.Tap(SDLK_SPACE);
  pupil.Need(player.WaitFor([] { return FindShown("btnClose") || currentScreenId != Screen::Sector; }, 6000), "no end");
  if (FindShown("btnClose")) pupil.Press("btnClose");
  pupil.AwaitMap(year);
  pupil.Read("lesson13");
}

// A new player's set-up has the tutorial switched on.
inline void TakeLessons(Pupil& pupil) {
  pupil.OpenSetup();
  ClickBar(pupil.player, rightCornerButton);
  pupil.Press("btnAccept");
  pupil.SkipIntro();
  LearnToExplore(pupil);
  LearnToSettle(pupil);
  LearnToFight(pupil);
}
