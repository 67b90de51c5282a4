// The player of the whole game. He reads the game's state to decide, as another would read the screen, and changes it
// with mouse and keys alone.
#pragma once

#include <set>

#include "support/Pupil.h"

// What has happened to him so far.
struct Chronicle {
  std::set<Screen> screens;  // that the turns have brought
  int shotsByHand = 0, movesByHand = 0, invasionsWon = 0;
  std::string diary;  // a line a year, for whoever looks for the cause of a failure
};

class Ruler : public Pupil {
 public:
  using Pupil::Pupil;

  // --- Years (Years.cpp)

  // Ends the turn and deals with all that it brings, until the map shows the next year or the game is won.
  void EndYear();
  // Does the yearly work and ends the year, so many times at most.
  void RuleUntil(const std::function<bool()>& reached, const std::string& goal, int years,
                 const std::function<void()>& work = {});
  void Answer(int button);  // the dialogue
  void OpenGameMenu();
  void CloseGameMenu();
  void Picture(const std::string& name);  // of what he sees first under that name

  // --- Transmissions (Talks.cpp)

  void Call(int race);
  bool Say(const std::string& beginning);  // false when no such words are offered
  void HangUp();

  // --- Colonies and fleets (Orders.cpp)

  void VisitColony(u32 planetId);
  void OrderShips(ShipType type, DesignBranch branch, u32 count);  // until so many are on order
  void Select(u32 shipId);
  void Merge(u32 leadId, u32 shipId);
  void SendToStar(u32 shipId, SDL_Keycode order, const STAR_DEF& star);
  void SendToPlanet(u32 shipId, SDL_Keycode order, u32 planetId);
  void EngageAt(const STAR_DEF& star);

  Chronicle chronicle;

 private:
  void DealWithScreen();
  void HearCaller();

  void Drag(IntPoint from, IntPoint way);
  void Deselect();
  IntPoint Uncover(SubSector cell);
  void ShowCell(SubSector cell);
  void ClickSelector(u32 shipId);

  // --- Battles (Battles.cpp)

  void DealWithBattle();
  void CommandShip();
  void ClickOnField(GalaxyPoint cell, int button = SDL_BUTTON_LEFT);
  bool Shoot(u32 shipId, u32 targetId);
  bool Approach(u32 shipId, u32 targetId);
  void FightOnTheGround();

  std::set<std::string> pictures_;
};

template <class Test>
std::vector<u32> FindObjects(Test test) {
  std::vector<u32> found;
  for (u32 id = 1; id <= gameState.objectCount; ++id)
    if (const OBJ_DEF* object = FindLiveObject(id); object && test(*object)) found.push_back(id);
  return found;
}

std::vector<u32> FindOwnShips(ShipType type, std::optional<ShipRole> role = {});
DesignBranch FindBranch(ShipType type, ShipRole role);  // of his designs
bool IsShipIdle(u32 shipId);                            // and within reach of orders
bool CanReach(u32 shipId, const STAR_DEF& star);

inline SubSector GetCellOf(const STAR_DEF& star) {
  return {star.sector, star.subSector};
}
