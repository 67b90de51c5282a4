// A player who finds his way through the real program by looking at the game, and touches only mouse and keys.
#pragma once

#include "app/ScreenTable.h"
#include "data/ObjectFields.h"
#include "data/rows/GalaxyRows.h"
#include "gui/ModalDialogue.h"
#include "gui/controls/ImageButton.h"
#include "gui/tables/GridView.h"
#include "race/building/ShipQueueSlot.h"
#include "screens/dialogs/InGameWindows.h"
#include "screens/dialogs/PagesPlayer.h"
#include "screens/galaxy_map/MapFrame.h"
#include "screens/galaxy_map/windows/ObjectListsButtons.h"
#include "screens/planet/PlanetLayout.h"
#include "support/BattlePlayer.h"
#include "support/Scripts.h"

inline std::string GetLesson() {
  return pAsh->questManager->GetQuestStage("Tutorials", "Lessons");
}
inline CRace& GetOwnRace() {
  return *pAsh->races[pAsh->playerRaceId];
}
inline bool IsAsked() {
  return pAsh->modalDialogue->IsOpen();
}

inline u32 FindOwnShip(ShipType type) {
  for (u32 id = 1; id <= gameState.objectCount; ++id) {
    const OBJ_DEF* ship = FindLiveObject(id);
    if (ship && ship->owner == pAsh->playerRaceId && ship->shipType == type) return id;
  }
  return 0;
}

inline const STAR_DEF& GetStarOf(u32 planetId) {
  return *FindStar(FindPlanet(planetId)->starId);
}

inline double GetDistance(const STAR_DEF& from, const STAR_DEF& to) {
  const GalaxyPoint a = CellCentre({from.sector, from.subSector}), b = CellCentre({to.sector, to.subSector});
  return std::hypot(a.x - b.x, a.y - b.y);
}

inline const STAR_DEF& FindNearestStar() {
  const STAR_DEF& home = GetStarOf(GetOwnRace().GetCapitalPlanet());
  const auto distance = [&home](const STAR_DEF& star) {
    return &star == &home || !star.planetCount ? 1e9 : GetDistance(home, star);
  };
  return *std::ranges::min_element(std::span(&gameState.stars[0], pAsh->starCount), {}, distance);
}

inline u32 FindRoomiestPlanet() {
  u32 best = 0, most = 0;
  for (u32 id = 1; id <= pAsh->planetCount; ++id) {
    const PLANET_DEF& planet = *FindPlanet(id);
    if (planet.owner >= 0 || !GetOwnRace().IsSystemExplored(planet.starId)) continue;
    if (const u32 room = GetOwnRace().GetMaxPopulation(id); room > most) std::tie(best, most) = std::pair(id, room);
  }
  return best;
}

// What a player does with mouse and keys. A step that fails throws, since all that follows depends on it.
class Pupil {
 public:
  explicit Pupil(GamePlayer& player) : player(player) {}

  void Need(bool holds, const std::string& what) {
    if (holds) return;
    player.Screenshot("stuck");
    throw std::runtime_error(what + " in " + GetLesson() + ", year " + ToString(gameState.turn) + ", screen " +
                             ToString(ToNumber(currentScreenId)));
  }
  void Await(const std::function<bool()>& condition, const std::string& what) {
    Need(player.WaitFor(condition, 400), what);
  }

  void OpenSetup() {
    Await([] { return currentScreenId == Screen::MainMenu; }, "no menu");
    player.Frames(5);
    player.Click(10, 10);
    player.Frames(5);
    player.Click(backBufferWidth - backBufferWidth * 424 / 1024 + 100, 80 + backBufferHeight * 130 / 768);
    Await([] { return currentScreenId == Screen::NewGame; }, "no set-up");
    player.Frames(30);
  }

  // Without its film it is over at once.
  void SkipIntro() {
    Await([] { return currentScreenId != Screen::NewGame; }, "no start");
    player.Frames(5);
    if (currentScreenId == Screen::IntroVideo) player.Tap(SDLK_ESCAPE);
  }

  void Press(const std::string& button) {
    Await([&] { return FindShown(button) && FindShown(button)->GetFadeFactor() >= 1; }, "no " + button);
    player.Frames(8);
    ClickControl(player, button);
  }

  void Read(const std::string& lesson) {
    Await([&] { return IsAsked() && GetLesson() == lesson; }, "no " + lesson);
    player.Frames(40);
    player.Screenshot(lesson);
    player.Tap(SDLK_RETURN);  // GOT IT
    Await([] { return !pAsh->modalDialogue->GetWindow().IsVisible() && galaxyMapView::GetInputDelay() == 0; },
          "still open");
    player.Frames(5);
    CloseOffice();
  }

  void PressOnMap(const char* button) {
    Need(player.Click(galaxyMapView::view.buttonBarWindow->FindChild(button)), button);
    player.Frames(5);
  }
  void Return() {
    ClickBar(player, returnButtonRect);
    Await([] { return currentScreenId == Screen::GalaxyMap; }, "no way back");
    player.Frames(20);
  }

  // Drags the map until the star is clear of the panels at both sides.
  IntPoint BringIntoView(const STAR_DEF& star) {
    const Vector2 centre = galaxyMapView::GetSubSectorCentre(star.sector, star.subSector);
    const int x = galaxyMapView::MapToScreen(centre.x, centre.y).x;
    const int way = std::clamp(x, backBufferWidth / 3, backBufferWidth * 2 / 3) - x;
    if (way != 0) {
      const IntPoint free{backBufferWidth / 2, backBufferHeight * 2 / 3};
      player.MoveTo(free);
      player.Press();
      for (int step = 1; step <= 4; ++step) player.MoveTo(free.x + way * step / 4, free.y);
      player.Release();
      player.Frames(30);
    }
    return galaxyMapView::MapToScreen(centre.x, centre.y);
  }
  void ClickStar(const STAR_DEF& star) {
    player.Click(BringIntoView(star));
    player.Frames(10);
  }
  void ClickPlanet(u32 planetId) {
    const STAR_DEF& star = GetStarOf(planetId);
    if (pAsh->GetCurrentSubSector() != SubSector(star.sector, star.subSector)) ClickStar(star);
    for (const auto& row : galaxyMapView::view.SystemPanel->FindChild("InfoPanel")->GetChildren()) {
      if (!row->GetName().starts_with("linkArea") || row->GetUserValue(0) != planetId) continue;
      player.Click(row.get());
      return player.Frames(10);
    }
    Need(false, "the planet is not listed");
  }

  void OrderShip(ShipType type, const std::string& name) {
    const ShipQueueSlot slot(GetOwnRace().GetCapitalPlanet(), type);
    for (int i = 0; i < 4 && ReadText(slot.GetDesign().name) != name; ++i) ClickBar(player, shipQueueRows[type].row);
    ClickBar(player, shipQueueRows[type].plus);
    Need(ReadText(slot.GetDesign().name) == name && slot.GetCount() > 0, "no " + name);
  }

  void GiveOrder(ShipType type, galaxyMapView::OrderKind order) {
    const OBJ_DEF& ship = *FindObject(FindOwnShip(type));
    if (galaxyMapView::view.selectedTaskForce != ship.taskForceId) {
      ClickStar(GetStarOf(GetOwnRace().GetCapitalPlanet()));
      Need(galaxyMapView::view.selectedTaskForce == ship.taskForceId, "the ship is not selected");
    }
    player.MoveTo(GetMiddle(*galaxyMapView::view.taskForcePanelHeader->FindChild("OrdersBtn")));
    player.Frames(40);
    player.Click(galaxyMapView::view.ordersWindow->FindChild(ToString(int(order))));
    Need(galaxyMapView::view.pendingOrder == order, "the order is not offered");
    player.Frames(20);
  }

  // By its box in the list of planets.
  void SendColonizer(u32 planetId) {
    const auto button =
        std::ranges::find(objectListsButtons, ToNumber(ObjectListText::Planets), &ObjectListsButton::tab);
    player.Click(button->control);
    ManagedInterface& lists = *pAsh->GetInterfaceWindow();
    const auto find = [&] { return dynamic_cast<const GridView*>(lists.FindChild("gvPlanetList")); };
    Await([&] { return find() && find()->table && lists.GetFadeFactor() >= 1; }, "no list of planets");
    player.Frames(40);
    player.Screenshot("planets");
    for (const auto& row : find()->table->rows) {
      if (*row->Get<unsigned>("__PLANET_ID__") != planetId) continue;
      player.Click((*row->Get<Window*>("__ROW_WINDOW__"))->FindChild("chkColonize"));
      break;
    }
    player.Click(lists.FindChild("HeaderCloseButton"));
    player.Frames(40);
  }

  void CloseOffice() {
    const Window* office = processWindows.officeWindow.get();
    if (currentScreenId != Screen::GalaxyMap || !office || !office->IsVisible()) return;
    player.Click(office->FindChild("CloseButton"));
    player.Frames(30);
  }
  // Films and broadcasts are skipped.
  void AwaitMap(u32 year) {
    for (int i = 0; i < 200 && (gameState.turn == year || currentScreenId != Screen::GalaxyMap); ++i) {
      player.Frames(10);
      if (FindShown("btnEngage")) return;
      if (currentScreenId != Screen::GalaxyMap && currentScreenId != Screen::Sector) player.Tap(SDLK_ESCAPE);
    }
    Need(currentScreenId == Screen::GalaxyMap && gameState.turn > year, "the year does not end");
    player.Frames(20);
  }
  // In fewer years than a lesson waits.
  void PressTurnUntilDone() {
    const std::string lesson = GetLesson();
    while (GetLesson() == lesson && !FindShown("btnEngage")) {
      Need(StringToInt(pAsh->questManager->GetGlobal("lessonYears")) < 9, "it takes too long");
      const u32 year = gameState.turn;
      PressOnMap("Turn");
      AwaitMap(year);
    }
  }

  void LookAtSector(const STAR_DEF& star) {
    player.Click(BringIntoView(star));
    player.ClickAgain();
    Await([] { return currentScreenId != Screen::GalaxyMap; }, "no sector");
    player.Frames(60);
  }

  GamePlayer& player;
};
