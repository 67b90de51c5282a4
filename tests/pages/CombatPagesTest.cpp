// A combat of the player's, from the question before it to the account after it.
#include "data/DesignTables.h"
#include "fleet/CombatQueries.h"
#include "fleet/Designs.h"
#include "fleet/TacticalRound.h"
#include "pages/PagesPlayer.h"
#include "race/CRace.h"
#include "screens/sector/SectorCamera.h"

namespace {

using Page = ManagedInterface;

constexpr int sector = 1;

int FindEmptyCell() {
  for (int cell = 34; cell <= 100; ++cell) {
    bool taken = false;
    for (u32 id = 1; const STAR_DEF* star = FindStar(id); ++id)
      taken = taken || (star->sector == sector && star->subSector == u32(cell));
    if (!taken) return cell;
  }
  return 0;
}

void MakeShips(int race, int count, int cell, int orbit) {
  SHIP_DESIGN design = shipDesigns[ShipDesignIndex(race, 2, 0)];
  for (int slot = 0; slot < 8; ++slot) design.weaponTechs[slot] = design.mounts[slot] = design.emplacements[slot] = 1;
  for (int i = 0; i < count; ++i) pAsh->CreateShip(design, 0, sector, cell, orbit, 1, 0, 0, 0, 0, nullptr);
}

// The player's fleet meets an enemy's, and the galaxy is searched for combats.
void MeetEnemies(int ownShips, int enemyShips) {
  const int player = int(pAsh->playerRaceId), enemy = player == 0 ? 1 : 0, cell = FindEmptyCell();
  pAsh->races[player]->relation[enemy] = pAsh->races[enemy]->relation[player] = RelationAtWar;
  MakeShips(player, ownShips, cell, 1);
  MakeShips(enemy, enemyShips, cell, 2);
  pAsh->sectorCamera = std::make_shared<SectorCamera>();
  std::get<TurnStartedSignal>(InitAppSignals()).Emit(gameState.turn);
  tactical.tacticalRound = 21;
  do {
    std::get<RoundStartedSignal>(InitAppSignals()).Emit(21);
  } while (std::get<ScanPendingQuery>(InitViewSignals()).CallFirstSlot().value);
}

void FightOn(GamePlayer& player) {
  for (int i = 0; i < 200 && !Pages().IsShowing(Page::CombatResultSummary, false); ++i)
    RunInGame(player, [] {
      for (int step = 0; step < 500 && StepTacticalRounds(); ++step) {
      }
    });
  player.Frames(30);
}

}  // namespace

TEST(CombatPages, LeadThroughACombat) {
  for (const auto& [width, height] : GetScreenSizes()) {
    const std::string name = MakePlayer("combat", width, height);
    const int code = RunGame(name, [&](GamePlayer& player) {
      StartMap(player);
      RunInGame(player, [] { MeetEnemies(3, 2); });
      player.Frames(30);
      ASSERT_TRUE(Pages().IsShowing(Page::CombatSelectionPrompt, false));
      player.Screenshot(name + "_prompt");
      ClickControl(player, "btnDetails");
      player.Frames(30);
      player.Screenshot(name + "_details");
      ASSERT_TRUE(FindShown("gvShips"));
      ClickControl(player, "btnClose");
      player.Frames(30);
      EXPECT_FALSE(FindShown("gvShips"));

      ClickControl(player, "btnAutoResolve");
      EXPECT_TRUE(IsCombatRunning());
      player.Frames(30);
      EXPECT_FALSE(Pages().IsShowing(Page::CombatSelectionPrompt, true));
      FightOn(player);
      ASSERT_TRUE(Pages().IsShowing(Page::CombatResultSummary, false));
      EXPECT_TRUE(IsCombatRunning());
      player.Screenshot(name + "_summary");
      ClickControl(player, "btnClose");
      player.Frames(30);
      EXPECT_FALSE(IsCombatRunning());
      EXPECT_FALSE(Pages().IsShowing(Page::CombatResultSummary, true));
    });
    EXPECT_EQ(code, 0);
    EXPECT_EQ(ReadText(GetDataFolder(name) + "Logs/layout.txt"), "");
  }
}

TEST(CombatPages, LetThePlayerChoose) {
  const int code = RunGame(MakePlayer("choice"), [](GamePlayer& player) {
    StartMap(player);
    struct {
      const char* button;
      int own, enemies;  // who is stronger attacks
      bool fight, commands;
    } cases[] = {{"btnEngage", 3, 2, true, true}, {"btnIgnore", 3, 2, false, false}, {"btnFlee", 2, 3, true, false}};
    for (const auto& c : cases) {
      const u32 before = gameState.objectCount;
      RunInGame(player, [&] { MeetEnemies(c.own, c.enemies); });
      player.Frames(30);
      ASSERT_TRUE(Pages().IsShowing(Page::CombatSelectionPrompt, false)) << c.button;
      player.Screenshot(std::string("choice_") + c.button);
      ClickControl(player, c.button);
      player.Frames(40);
      EXPECT_FALSE(Pages().IsShowing(Page::CombatSelectionPrompt, true)) << c.button;
      EXPECT_EQ(IsCombatRunning(), c.fight) << c.button;
      EXPECT_EQ(tactical.tacticalManualMode != 0, c.commands) << c.button;
      RunInGame(player, [before] {
        std::get<EndCombatSignal>(InitViewSignals()).Emit();
        for (u32 id = gameState.objectCount; id > before; --id) pAsh->DestroyShip(id, 0, true);
      });
    }
  });
  EXPECT_EQ(code, 0);
}
