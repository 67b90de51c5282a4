// A player without a plan: from a seed it clicks, drags, scrolls and types all over the running game. Nothing it does
// may end the program, make it stand still, lead into a dead end or leave a complaint in its logs.
//
// MONKEY_SEED and MONKEY_STEPS play another and a longer game; "trail.txt" in the player's folder tells what it did.
#include <sys/time.h>

#include <fstream>
#include <random>

#include "ai/talks/Talk.h"
#include "app/CAsh.h"
#include "app/ScreenTable.h"
#include "app/monkey/WayOut.h"
#include "data/Technologies.h"
#include "fleet/invasion/Invasion.h"
#include "foundation/GameSettings.h"
#include "foundation/Screen.h"
#include "galaxy/GameState.h"
#include "galaxy/Races.h"
#include "game/saves/SaveGame.h"
#include "gui/ManagedInterface.h"
#include "gui/ModalDialogue.h"
#include "race/CRace.h"
#include "screens/dialogs/InGameWindows.h"
#include "screens/dialogs/PagesPlayer.h"
#include "screens/dialogs/saves/SaveGameInterface.h"
#include "screens/diplomacy/talk/TalkScreen.h"
#include "screens/galaxy_map/MapState.h"
#include "screens/presentation/invasion/InvasionLayout.h"
#include "screens/sector/SectorLayout.h"
#include "support/BattlePlayer.h"
#include "support/MapPlayer.h"

namespace {

// A game that turns in a circle is ended with SIGPROF after so much of the processor's time, of which a busy machine
// doesn't need more than an idle one. 0 for never.
void LimitWork(int seconds) {
  const itimerval limit{{}, {seconds, 0}};
  setitimer(ITIMER_PROF, &limit, nullptr);
}

class Monkey {
 public:
  Monkey(GamePlayer& player, unsigned seed, const std::string& trail) : player_(player), dice_(seed), trail_(trail) {}

  // Until the steps are done or the monkey has found the way out of the program.
  void Play(int steps) {
    for (int step = 0; step < steps && IsRunning(); ++step) {
      LimitWork(300);
      trail_ << step << " screen " << ToNumber(currentScreenId) << " year " << gameState.turn << ": ";
      if (currentScreenId != lastScreen_) lastScreen_ = currentScreenId, stepsOnScreen_ = 0;
      if (++stepsOnScreen_ % 60 == 0) Leave();
      step == 0 ? Talk() : Act();
      trail_ << std::endl;
      if (!CouldBeLoaded(step) || !IsRunning()) break;
      const std::string state = DescribeState();
      stepsInState_ = std::exchange(lastState_, state) == state ? stepsInState_ + 1 : 0;
      if (stepsInState_ >= patience && !FindWayOut()) break;
    }
    if (!testing::Test::HasFailure() && IsRunning()) FindWayOut();
    LimitWork(0);
  }

 private:
  static constexpr int patience = 40;  // steps

  bool FindWayOut() {
    stepsInState_ = 0;
    const std::string state = DescribeState();
    trail_ << "way out of " << state << std::endl;
    LimitWork(1800);
    if (WayOut(player_).Find()) return true;
    ADD_FAILURE() << "no click or key leads out of " << state;
    Look(player_, "dead_end");
    return false;
  }

  int Roll(int sides) { return int(dice_() % unsigned(sides)); }

  bool IsRunning() {
    const u32 frame = frameNumber;
    player_.Frames();
    return frameNumber != frame;
  }

  // Whatever the monkey has done, a save of this moment would pass the checks of loading.
  static bool CouldBeLoaded(int step) {
    if (!pAsh || pAsh->starCount == 0 || gameState.objectCount == 0) return true;
    try {
      CheckLoadedGame();
      CheckTaskForceLinks();
      return true;
    } catch (const SaveGameError& error) {
      ADD_FAILURE() << "after step " << step << ": " << error.what();
      return false;
    }
  }

  // Asked whether it wants to leave, the monkey stays in the program.
  bool StaysInGame() {
    if (!IsModalDialogueShown() || !ManagedInterface::Instance()->IsShowing(ManagedInterface::InGameMenu, true))
      return false;
    player_.Frames(10);
    trail_ << "stay";
    return player_.Click(pAsh->modalDialogue->GetWindow().FindChild(Roll(4) ? "btnButton2" : "btnButton0"));
  }

  // The sector screen's buttons and ships are no controls of the toolkit.
  void PickPlaceInBattle() {
    using namespace sector_layout;
    std::vector<IntPoint> ships;
    for (u32 id = 1; id <= gameState.objectCount; ++id) {
      if (FindLiveObject(id) && pAsh->IsShipInView(id)) ships.push_back(FindFieldPixel(CentreOf(*FindObject(id))));
    }
    std::vector<IntRect> bar{miniMap,    weaponsTab, specialsTab,       turnButton,
                             turnButton, lockButton, pageTabs[Roll(2)], ListRow(Roll(4))};
    for (const CommandButtonPlace& place : commandButtons) bar.push_back(place.rect);
    const IntRect top[] = {RetreatAllRect(), SpeedControlRect(0), SpeedControlRect(1), AutoModeRect()};
    const int roll = Roll(20);
    if (roll < 12 && !ships.empty()) {
      const IntPoint ship = ships[Roll(int(ships.size()))];
      const int spread = roll < 8 ? 1 : 200;
      x_ = ship.x + Roll(spread) - spread / 2, y_ = ship.y + Roll(spread) - spread / 2;
    } else if (roll < 19) {
      const IntRect& rect = roll < 18 ? bar[Roll(int(bar.size()))] : top[Roll(std::size(top))];
      x_ = rect.left + Roll(rect.right - rect.left), y_ = rect.top + Roll(rect.bottom - rect.top);
    }
    x_ = std::clamp(x_, 0, backBufferWidth - 1), y_ = std::clamp(y_, 0, backBufferHeight - 1);
  }

  void PickPlace() {
    x_ = Roll(backBufferWidth), y_ = Roll(backBufferHeight);
    const bool isAsked = GetDoor().IsCombatPromptShown(true) || IsModalDialogueShown();
    if (currentScreenId == Screen::Sector && !isAsked) return PickPlaceInBattle();
    if (Roll(3) == 0) return;
    if (currentScreenId == Screen::Diplomacy && !IsModalDialogueShown()) {
      PickPlaceInTalk();
      const IntPoint pixel = ToPixels(float(x_), float(y_));
      x_ = pixel.x, y_ = pixel.y;
      return;
    }
    const std::vector<IntPoint> places = FindButtons(GetWindows());
    if (places.empty()) return;
    const IntPoint place = places[Roll(int(places.size()))];
    x_ = place.x, y_ = place.y;
  }

  // That screen has no controls. The place is one of its virtual space.
  void PickPlaceInTalk() {
    const IntRect row = talkView::GetOptionRow(Roll(std::max(int(talks::GetRows().size()), 1)));
    x_ = row.left + 20, y_ = row.top + 9;
    if (!talks::IsMapPage(diplomacyContext.page) || Roll(4) == 0) return;
    x_ = 900, y_ = talkView::GetPlanetRow(Roll(9)).top + 20;
    for (u32 id = 1; id <= pAsh->starCount && diplomacyContext.selectedSystemId < 1; ++id) {
      if (!talks::DiplomacyMapSystemFilter(id) || Roll(2)) continue;
      const IntPoint corner = talkView::GetCellCorner({FindStar(id)->sector, FindStar(id)->subSector});
      x_ = corner.x + 4, y_ = corner.y + 4;
    }
  }

  void Act() {
    struct Action {
      int weight;
      void (Monkey::*act)();
    };
    constexpr Action actions[] = {{50, &Monkey::Click}, {8, &Monkey::DoubleClick}, {10, &Monkey::RightClick},
                                  {8, &Monkey::Drag},   {6, &Monkey::Scroll},      {8, &Monkey::Tap},
                                  {3, &Monkey::Type},   {7, &Monkey::EndTurn},     {1, &Monkey::SaveOrLoad},
                                  {4, &Monkey::Talk},   {4, &Monkey::Fight}};
    if (StaysInGame()) return;
    if (std::exchange(isFirstStep_, false)) return Fight();
    if (currentScreenId == Screen::Sector && Roll(5) == 0) return Command();
    int roll = Roll(109);
    PickPlace();
    if (currentScreenId == Screen::MainMenu && !ManagedInterface::Instance()->IsVisible())
      y_ = y_ * 5 / 6;  // the way out of the program lies at the bottom
    for (const Action& action : actions)
      if ((roll -= action.weight) < 0) return (this->*action.act)();
  }

  void Click() {
    trail_ << "click " << x_ << " " << y_;
    player_.Click(x_, y_);
  }
  void RightClick() {
    trail_ << "right click " << x_ << " " << y_;
    player_.Click(x_, y_, SDL_BUTTON_RIGHT);
  }
  void DoubleClick() {
    trail_ << "double click " << x_ << " " << y_;
    player_.Click(x_, y_);
    player_.ClickAgain();
  }
  void Drag() {
    const int button = Roll(4) ? SDL_BUTTON_LEFT : SDL_BUTTON_RIGHT;
    player_.MoveTo(x_, y_);
    player_.Frames();
    player_.Press(button);
    trail_ << "drag " << button << " " << x_ << " " << y_;
    for (int i = 0; i < 3; ++i) {
      PickPlace();
      player_.MoveTo(x_, y_);
      player_.Frames();
    }
    trail_ << " to " << x_ << " " << y_;
    player_.Release(button);
    player_.Frames();
  }
  void Scroll() {
    const int notches = Roll(9) - 4;
    trail_ << "wheel " << notches << " " << x_ << " " << y_;
    player_.MoveTo(x_, y_);
    player_.Wheel(notches);
  }
  void Tap() {
    constexpr SDL_Keycode keys[] = {
        SDLK_ESCAPE, SDLK_RETURN, SDLK_F1,    SDLK_F2,   SDLK_F3,   SDLK_F4,  SDLK_F5,     SDLK_F6,     SDLK_F7,
        SDLK_F8,     SDLK_F9,     SDLK_F10,   SDLK_F11,  SDLK_F12,  SDLK_TAB, SDLK_SPACE,  SDLK_DELETE, SDLK_BACKSPACE,
        SDLK_LEFT,   SDLK_UP,     SDLK_RIGHT, SDLK_DOWN, SDLK_HOME, SDLK_END, SDLK_PAGEUP, SDLK_PLUS,   SDLK_MINUS};
    constexpr int named = std::size(keys);
    const int roll = Roll(named + 12);
    const SDL_Keycode key = roll < named ? keys[roll] : SDLK_a + Roll(26);
    const Uint16 modifiers = Roll(6) == 0 ? KMOD_LCTRL : 0;
    trail_ << "key " << SDL_GetKeyName(key) << (modifiers ? " with Ctrl" : "");
    if (modifiers) player_.KeyDown(SDLK_LCTRL, modifiers);
    player_.Tap(key, modifiers);
    if (modifiers) player_.KeyUp(SDLK_LCTRL);
  }
  void Type() {
    constexpr const char* texts[] = {"Nova", "%s%n%d", "<b>[/]{0}", "99999999999", "-1", "../..", "\"'&;"};
    const char* text = texts[Roll(std::size(texts))];
    trail_ << "type " << text;
    player_.Type(text);
  }
  void EndTurn() {
    if (currentScreenId == Screen::Sector) return Command();
    if (currentScreenId != Screen::GalaxyMap) player_.Tap(SDLK_F6);
    if (currentScreenId != Screen::GalaxyMap || !galaxyMapView::view.buttonBarWindow) return Click();
    const int turns = 1 + Roll(5);
    trail_ << "end turns " << turns;
    for (int i = 0; i < turns && IsRunning(); ++i) {
      player_.Click(galaxyMapView::view.buttonBarWindow->FindChild("Turn"));
      player_.Frames(20);
    }
  }
  void Command() {
    constexpr SDL_Keycode keys[] = {SDLK_a, SDLK_b, SDLK_c, SDLK_f,      SDLK_l,      SDLK_r,
                                    SDLK_s, SDLK_w, SDLK_z, SDLK_RETURN, SDLK_RETURN, SDLK_SPACE};
    const SDL_Keycode key = keys[Roll(std::size(keys))];
    trail_ << "command " << SDL_GetKeyName(key);
    player_.Tap(key);
    player_.Frames(20);
  }
  // Fleets with all kinds of weapons meet, half of the time before the player's capital.
  void ArrangeBattle() {
    constexpr Special specials[] = {Special::FighterBays, Special::Shields,         Special::Cloak,
                                    Special::Stealth,     Special::AssaultShuttles, Special::Transporters,
                                    Special::TroopPods};
    const PLANET_DEF* capital = FindPlanet(pAsh->races[pAsh->playerRaceId]->GetCapitalPlanet());
    const STAR_DEF* star = capital && Roll(2) ? FindStar(capital->starId) : nullptr;
    const SubSector cell = star ? SubSector(star->sector, star->subSector) : FindDeepSpace();
    pAsh->preferences->SetBool("Preference_InstancedCombat", Roll(4) != 0);
    DeclareWarOnEnemy();
    for (int i = 0, ships = 2 + Roll(7); i < ships; ++i) {
      const bool own = i % 2 == 0;
      const int first = Roll(std::size(specials) - 1);
      const auto weapon = WeaponTech(1 + Roll(ToNumber(WeaponTech::PulsarMissiles)));
      PlaceShip(MakeWarship(own ? int(pAsh->playerRaceId) : GetEnemyRace(), ShipType(Roll(4)),
                            {specials[first], specials[first + 1]}, weapon),
                cell, {own ? -18 : 18, 9 * i}, own ? 8 : 0);
    }
  }

  void Fight() {
    if (currentScreenId != Screen::GalaxyMap || !pAsh->races[GetEnemyRace()] || !pAsh->races[pAsh->playerRaceId] ||
        gameState.gameOver)
      return Click();
    trail_ << "fight";
    player_.Run([this] { ArrangeBattle(); });
    player_.Click(galaxyMapView::view.buttonBarWindow->FindChild("Turn"));
    player_.Frames(30);
    if (Roll(4) && IsPageShown(ManagedInterface::CombatSelectionPrompt)) player_.Click(FindShown("btnEngage"));
  }
  void SaveOrLoad() {
    const bool load = Roll(2);
    if (currentScreenId != Screen::GalaxyMap && (currentScreenId != Screen::MainMenu || !load)) return Click();
    trail_ << (load ? "load" : "save");
    player_.Run([load] {
      if (load)
        pAsh->saveGameInterface->ShowForLoad(0, false);
      else
        pAsh->saveGameInterface->ShowForSave(0);
    });
    player_.Frames(5);
    const auto click = [this](const char* name) {
      GuiControl* root = guiRoots.saveWindow ? guiRoots.saveWindow() : nullptr;
      if (root) player_.Click(root->FindChild(name));
      player_.Frames(5);
    };
    click(Roll(2) ? "1" : "2");
    click(load ? "Load" : "Save");
    player_.Frames(30);
  }

  // A short game meets nobody, so a race is introduced, and calls or is called.
  void Talk() {
    const int race = Roll(raceSlots);
    if (currentScreenId != Screen::GalaxyMap) player_.Tap(SDLK_F6);
    // No player can begin a talk from under these windows, which would go on taking every click.
    const bool covered =
        IsModalDialogueShown() || pAsh->saveGameInterface->IsVisible() || ManagedInterface::Instance()->IsVisible();
    if (currentScreenId != Screen::GalaxyMap || covered || !talks::CanTalkTo(race)) return Click();
    const bool called = Roll(2);
    trail_ << (called ? "called by " : "call ") << race;
    player_.Run([&] {
      CRace &we = GetPlayer(), &they = *pAsh->races[race];
      technologyTables[Tech::UniversalTranslator.field][Tech::UniversalTranslator.tech].level[race] = 1;
      const auto relation = Relation(ToNumber(Relation::Alliance) + Roll(5));
      they.MakeContact(we.raceId), we.MakeContact(race);
      they.RelationsChange(we.raceId, relation), we.RelationsChange(race, relation);
      they.SetPatience(we.raceId, 9);
      they.pendingPlayerDialog = DiplomaticOption(1 + Roll(diplomaticOptionCount - 1));
      SetScreen(Screen::Diplomacy);
      DiplomacyView(*pAsh, race, called);
    });
    for (int i = 0; i < 12 && currentScreenId == Screen::Diplomacy; ++i) {
      PickPlace();
      trail_ << "; ";
      Click();
    }
  }

  // Whoever has had enough of a screen presses Escape, then looks for a function key.
  void Leave() {
    trail_ << "leave; ";
    if (currentScreenId == Screen::Invasion) {  // only its buttons lead on
      const InvasionButtons buttons = GetInvasionButtons(DoesPlayerInvade());
      for (const IntRect& button : {buttons.beginButtonRect, buttons.endButtonRect})
        player_.Click(button.left + 10, button.top + 10);
    }
    player_.Tap(SDLK_ESCAPE);
    player_.Tap(SDLK_F6);
    if (currentScreenId == Screen::Sector) {
      if (stepsOnScreen_ > 100) player_.Click(sector_layout::SpeedControlRect(2).left + 5, 5);
      for (const char* button : {"btnAutoResolve", "btnInvade", "btnClose"}) player_.Click(FindShown(button));
    }
    if (stepsOnScreen_ < 600) return;
    const ManagedInterface& page = *ManagedInterface::Instance();
    ADD_FAILURE() << "no way out of screen " << ToNumber(currentScreenId) << ", page "
                  << (page.IsVisible() ? page.GetInterfaceId() : -1) << (IsModalDialogueShown() ? ", dialogue" : "");
  }

  GamePlayer& player_;
  std::mt19937 dice_;
  std::ofstream trail_;
  int x_ = 0, y_ = 0, stepsOnScreen_ = 0, stepsInState_ = 0;
  std::string lastState_;
  bool isFirstStep_ = true;
  Screen lastScreen_ = Screen::None;
};

void LetMonkeyPlay(int width, int height, unsigned usualSeed) {
  const char* chosenSeed = std::getenv("MONKEY_SEED");
  const char* chosenSteps = std::getenv("MONKEY_STEPS");
  const unsigned seed = chosenSeed ? unsigned(std::atoi(chosenSeed)) : usualSeed;
  const int steps = chosenSteps ? std::atoi(chosenSteps) : 120;
  const std::string name = MakePlayer("monkey" + std::to_string(seed) + "_", width, height);
  const std::string folder = GetDataFolder(name);

  const int code = RunGame(name, [&](GamePlayer& player) {
    ASSERT_TRUE(player.WaitFor([] { return currentScreenId == Screen::MainMenu; }));
    Monkey monkey(player, seed, folder + "trail.txt");
    if (seed % 4) {  // the others find their own way into a game
      player.Run([seed] {
        pAsh->preferences->SetBool("Preference_QuestsEnabled", seed % 2);
        pAsh->preferences->SetBool("Preference_TutorialsEnabled", false);
        OpenMapOfAllRaces();
        gameState.newGameIntroTimer = 0;
      });
    }
    monkey.Play(steps);
  });
  EXPECT_EQ(code, 0) << ReadFile(folder + "trail.txt");
  EXPECT_EQ(ReadFile(folder + "Logs/critical.txt"), "");
  EXPECT_EQ(ReadFile(folder + "Logs/layout.txt").find("missing"), std::string::npos);
}

}  // namespace

TEST(Monkey, BreaksNothingOnTheSmallestScreen) {
  LetMonkeyPlay(1024, 768, 7);
}

TEST(Monkey, BreaksNothingOnAWideScreen) {
  LetMonkeyPlay(1280, 720, 6);
}
