#include "data/ObjectFields.h"
#include "data/Technologies.h"
#include "data/designs/DesignTables.h"
#include "engine/RenderBatch.h"
#include "fleet/designs/Designs.h"
#include "fleet/invasion/Invasion.h"
#include "fleet/invasion/Troops.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/Places.h"
#include "gui/ManagedInterface.h"
#include "gui/ModalDialogue.h"
#include "gui/Tooltip.h"
#include "race/CRace.h"
#include "race/news/TurnMessages.h"
#include "screens/common/ScreenPointer.h"
#include "screens/presentation/invasion/InvasionHud.h"
#include "screens/presentation/invasion/InvasionLayout.h"
#include "screens/presentation/invasion/InvasionUnits.h"
#include "support/Cutscenes.h"
#include "support/MapPlayer.h"
#include "support/Relations.h"
#include "support/TurnPlayer.h"

namespace {

constexpr int us = 4, natives = 9, ally = 10;

void Click(GamePlayer& player, const IntRect& rect) {
  player.Click(ToPixels(rect));
}

PLANET_DEF& GetCapital(int race) {
  return *FindPlanet(pAsh->races[race]->capitalPlanet);
}

// Its guns and ships are gone, and the soldiers come down from a transport.
void Land(int race, u32 planetId, u32 soldiers) {
  PLANET_DEF& planet = *FindPlanet(planetId);
  SetRelation(race, planet.owner, Relation::AtWar);
  planet.defenceLevel = {};
  planet.orbitalLevel[Orbital::Starbase] = 0;
  for (u32 id = 1; id <= gameState.objectCount; ++id) {
    const OBJ_DEF* object = FindLiveObject(id);
    if (object && int(object->owner) == planet.owner &&
        (IsShipClass(object->shipType) || object->shipType == ShipType::Station))
      pAsh->DestroyShip(id, 0, true);
  }
  const GalaxyPoint at = PlanetCentre(planetId);
  const GalaxyCell cell = CellOfPoint(at.x, at.y);
  const u32 ship = pAsh->CreateShip(shipDesigns[ShipDesignIndex(race, ShipType::Transport, DesignBranch::Invasion)], 0,
                                    int(cell.sector), int(cell.subSector), 5, 1, DesignBranch::Invasion, 0, 0,
                                    TargetKind::None, nullptr);
  pAsh->SetShipPosition(ship, at.x, at.y);
  pAsh->FireArriveAtSector(ship);
  FindObject(ship)->soldiers = soldiers;
  EXPECT_TRUE(quorvex_helpers::LandTroopsAtPlanet(race, planetId));
}

bool ReachInvasion(GamePlayer& player) {
  return PressTurnButton(player) && player.WaitFor([] { return currentScreenId == Screen::Invasion; }, 600);
}

// A second click, before the first round, hurries all rounds.
void FightQuickly(GamePlayer& player) {
  player.MoveTo(ToPixels(GetInvasionButtons(DoesPlayerInvade()).beginButtonRect));
  for (int click = 0; click < 2; ++click) {
    player.Press();
    player.Release();
  }
  player.Frames(2);
  ASSERT_TRUE(player.WaitFor([] { return !AreRoundsRunning(); }));
  ASSERT_FALSE(IsInvasionFought());
}

void PressEnd(GamePlayer& player) {
  Click(player, GetInvasionButtons(DoesPlayerInvade()).endButtonRect);
}

bool WasTold(TurnMessageId id) {
  return std::ranges::count(TurnMessages[MessageCategory::Diplomacy], id, &TurnMessage::id) == 1;
}

// His pictures face right.
bool IsSoldierMirrored(InvasionSide side, int race) {
  pAsh->renderBatch->Clear();
  DrawInvasionHud(*pAsh, {});
  const TexturePtr soldier = GetUnitFrame(*pAsh, side, race);
  for (const auto& [number, layer] : pAsh->renderBatch->layers)
    for (const RenderBatch::SpriteGroup& group : layer.groups)
      for (const auto& sprite : group.sprites)
        if (sprite->texture == soldier) return sprite->mirror && sprite->mirror->x == 1;
  ADD_FAILURE() << "nobody is there";
  return false;
}

void StartQuietMap(GamePlayer& player) {
  StartMap(player);
  player.Run([] { SetCutscenesShown(false); });
}

}  // namespace

TEST(PlayedInvasion, TheConquerorDecidesOnEachColony) {
  PreparePlayer("conqueror", 1024, 768);
  const int code = RunGame("conqueror", [](GamePlayer& player) {
    StartQuietMap(player);
    player.Run([] {
      for (const int race : {0, 1, 2, 3, 5}) {
        GetCapital(race).troops[race] = 100;
        GetCapital(race).populationRace = natives;
        Land(us, pAsh->races[race]->capitalPlanet, 40000);
      }
    });
    ASSERT_TRUE(ReachInvasion(player));
    constexpr int yes = 0, no = 1;
    enum { assimilate, exterminate, subjugate, liberate };
    for (const int choice : {liberate, assimilate, exterminate, subjugate}) {
      const u32 planetId = invasionState.planetId;
      PLANET_DEF& planet = *FindPlanet(planetId);
      const int occupier = planet.owner;
      const bool ownPeople = choice == exterminate;  // nobody to give it back to
      if (ownPeople) planet.populationRace = occupier;
      const i32& tolerance = pAsh->races[planet.populationRace]->tolerance[us];
      const i32 before = tolerance;
      FightQuickly(player);
      PressEnd(player);
      if (choice == liberate) Look(player, "invasion-liberate");
      if (!ownPeople) PressAnswer(player, choice == liberate ? yes : no);
      if (choice == assimilate) Look(player, "invasion-takeover");
      if (choice != liberate) PressAnswer(player, choice);
      player.Click(pAsh->modalDialogue->GetWindow().FindChild("btnButton1"));  // while it fades: no second answer
      ASSERT_TRUE(player.WaitFor([&] { return invasionState.planetId != planetId; }, 50));

      EXPECT_EQ(planet.owner, choice == liberate ? natives : us);
      EXPECT_EQ(planet.troops[occupier], 0u);
      EXPECT_EQ(planet.troops[us] == 0, choice == liberate);
      EXPECT_EQ(planet.exterminating != 0, choice == exterminate);
      EXPECT_EQ(IsSubjugated(planet), choice == subjugate);
      EXPECT_EQ(tolerance - before, choice == liberate ? 0 : -20);
    }
    EXPECT_TRUE(WasTold(TurnMessageId::WeLiberated));
    EXPECT_TRUE(WasTold(TurnMessageId::WeSubjugated));

    FindPlanet(invasionState.planetId)->populationRace = us;  // nothing to ask about his own people
    FightQuickly(player);
    PressEnd(player);
    EXPECT_NE(currentScreenId, Screen::Invasion);
  });
  EXPECT_EQ(code, 0);
}

TEST(PlayedInvasion, ADefenderWhoHurriesSeesTheSameBattle) {
  for (const auto& [width, height] : GetPlayedSizes()) {
    const std::string name = "defender" + std::to_string(width);
    PreparePlayer(name, width, height);
    const int code = RunGame(name, [&](GamePlayer& player) {
      StartQuietMap(player);
      PLANET_DEF& home = GetCapital(us);
      player.Run([&] {
        home.troops[us] = 30000;
        home.moonCount = 2;
        home.troops[ally] = 4000;
        SetRelation(us, ally, Relation::Alliance);
        for (const Technology tech : {Tech::Tanks, Tech::CombatMech, Tech::AirBomber})
          GetTechRecord(tech).level[us] = 1;
        Land(0, pAsh->races[us]->capitalPlanet, 5000);
      });
      ASSERT_TRUE(ReachInvasion(player));
      home.integration = 60;
      player.MoveTo(ToPixels(GetSlotRect(InvasionSide::Defenders, firstUnitSlot)));
      EXPECT_TRUE(player.WaitFor([] { return pAsh->tooltip->IsShown(); }, 50));
      Look(player, name + "-waiting");
      player.Run([] {
        EXPECT_FALSE(IsSoldierMirrored(InvasionSide::Attackers, 0));
        EXPECT_TRUE(IsSoldierMirrored(InvasionSide::Defenders, us)) << "he faces the attackers";
      });
      Click(player, GetSlotRect(InvasionSide::Defenders, 1));
      EXPECT_EQ(invasionState.defenders.selectedSlot, 1);
      PressEnd(player);
      ASSERT_EQ(currentScreenId, Screen::Invasion) << "nothing is decided yet";

      const InvasionState start = invasionState;
      SeedGameRand(5);
      while (IsInvasionFought()) FightInvasionRound(false);
      const i32 unhurried = std::exchange(invasionState, start).defenders.troops;
      SeedGameRand(5);
      const auto getSoldier = [] { return GetUnitFrame(*pAsh, InvasionSide::Defenders, us); };
      const TexturePtr atRest = getSoldier();
      FightQuickly(player);
      EXPECT_EQ(invasionState.defenders.troops, unhurried);
      EXPECT_EQ(getSoldier(), atRest) << "nobody is left to fire at";
      Look(player, name + "-won");

      PressEnd(player);
      ASSERT_EQ(currentScreenId, Screen::GalaxyMap);
      const u32 year = gameState.turn;
      PressEnd(player);
      EXPECT_FALSE(WaitForNextYear(player, year, 100)) << "TURN lies where END did";
      EXPECT_EQ(home.owner, us);
      EXPECT_EQ(home.troops[0], 0u);
      EXPECT_GE(home.integration, 60u) << "a won defence undoes nothing";
    });
    EXPECT_EQ(code, 0);
  }
}

TEST(PlayedInvasion, WhoLosesHisLastColonyLosesTheGame) {
  PreparePlayer("overrun", 1024, 768);
  const int code = RunGame("overrun", [](GamePlayer& player) {
    StartQuietMap(player);
    PLANET_DEF& home = GetCapital(us);
    player.Run([&] {
      home.troops[us] = 100;
      Land(0, pAsh->races[us]->capitalPlanet, 40000);
    });
    ASSERT_TRUE(PressTurnButton(player));
    player.Tap(SDLK_ESCAPE);  // the turn begins under the menu
    ASSERT_TRUE(player.WaitFor([] { return currentScreenId == Screen::Invasion; }, 600));
    player.Frames(20);
    EXPECT_FALSE(ManagedInterface::Instance()->IsVisible());
    for (const SDL_Keycode key : {SDLK_F2, SDLK_F4, SDLK_F5, SDLK_F6, SDLK_ESCAPE}) player.Tap(key);
    ASSERT_EQ(currentScreenId, Screen::Invasion) << "no key leads out of a battle";
    FightQuickly(player);
    Look(player, "invasion-lost");
    PressEnd(player);
    EXPECT_EQ(home.owner, 0);
    ASSERT_EQ(currentScreenId, Screen::News);
    Look(player, "invasion-lost-news");
    player.Tap(SDLK_ESCAPE);
    EXPECT_EQ(currentScreenId, Screen::MainMenu);
  });
  EXPECT_EQ(code, 0);
}
