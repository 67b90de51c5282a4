// The whole program, started without a display and played through its window.
#include <stdexcept>

#include "app/CAsh.h"
#include "app/FrameLoop.h"
#include "app/Input.h"
#include "app/ScreenTable.h"
#include "data/files/LocaleManager.h"
#include "data/texts/TextTables.h"
#include "foundation/Files.h"
#include "foundation/GameSettings.h"
#include "foundation/Screen.h"
#include "gui/GuiContext.h"
#include "gui/Handlers.h"
#include "gui/ManagedInterface.h"
#include "gui/controls/Accordion.h"
#include "gui/controls/Label.h"
#include "platform/Clock.h"
#include "platform/Mixer.h"
#include "screens/common/ScreenFrame.h"
#include "screens/dialogs/InGameWindows.h"
#include "screens/presentation/VideoScreen.h"
#include "support/MapPlayer.h"

namespace {

struct Heard {
  std::string events;
  void Add(const std::string& event) { events += event + " "; }
};

// A screen that writes down what it hears.
void ListenOn(Screen screen, Heard& heard) {
  ScreenHandlers& row = GetScreenHandlers(screen);
  row = {};
  row.frame = [](CAsh&, const FrameInput&) {};
  const auto place = [&heard](const char* name) {
    return [&heard, name](CAsh&, const PointerPlace& at) {
      heard.Add(name + std::to_string(at.vx) + "," + std::to_string(at.vy));
    };
  };
  row.leftDown = place("down");
  row.leftUp = place("up");
  row.rightDown = place("right");
  row.wheel = [&heard](CAsh&, int delta, const PointerPlace&) { heard.Add("wheel" + std::to_string(delta)); };
  row.keyDown = [&heard](CAsh&, Key key, u32) { heard.Add("key" + std::to_string(int(key))); };
  row.character = [&heard](CAsh&, char16_t letter, u32) { heard.Add("char" + std::to_string(letter)); };
}

constexpr Screen ownScreen{9000};

}  // namespace

TEST(Program, HandsInputToTheScreenAndEndsWithItsWindow) {
  const int code = RunGame("input", [](GamePlayer& player) {
    ASSERT_TRUE(player.WaitFor([] { return firstFrameProcessed; }));
    Heard heard;
    ListenOn(ownScreen, heard);
    SetScreen(ownScreen);
    player.Frames(3);
    player.Click(backBufferWidth / 2, backBufferHeight / 2);
    player.Click(backBufferWidth / 2, backBufferHeight / 2, SDL_BUTTON_RIGHT);
    player.Wheel(-1);
    player.Tap(SDLK_b);
    player.Type("b");
    EXPECT_EQ(heard.events, "down512,384 up512,384 right512,384 wheel-120 key66 char98 ");
    GetScreenHandlers(ownScreen) = {};
    for (const SDL_WindowEventID event : {SDL_WINDOWEVENT_FOCUS_LOST, SDL_WINDOWEVENT_FOCUS_GAINED}) {
      SDL_Event turn{};
      turn.type = SDL_WINDOWEVENT;
      turn.window.event = Uint8(event);
      SDL_PushEvent(&turn);
      player.Frames(2);
      EXPECT_EQ(platform::Mixer::Get().IsHeld(), event == SDL_WINDOWEVENT_FOCUS_LOST);
    }
    player.CloseWindow();
    player.Frames(3);
  });
  EXPECT_EQ(code, 0);
  EXPECT_EQ(ReadFile(GetDataFolder("input") + "Logs/critical.txt"), "");
}

TEST(Program, WaitsBetweenPicturesUnlessRoundsFlyBy) {
  const int code = RunGame("pace", [](GamePlayer& player) {
    ASSERT_TRUE(player.WaitFor([] { return firstFrameProcessed; }));
    player.Run([] {
      const auto frame = [](bool atOnce, int active) {
        const u32 start = platform::GetTickCount();
        nextFrameAtOnce = atOnce;
        isAppActive = active;
        AwaitFrame();
        isAppActive = 1;
        pAsh->lastFrameCounter = platform::GetPerformanceCounter();
        return platform::GetTickCount() - start;
      };
      pAsh->lastFrameCounter = platform::GetPerformanceCounter();
      EXPECT_GE(frame(false, 1), 9u);
      EXPECT_LT(frame(true, 1), 9u);
      EXPECT_GE(frame(true, 0), 99u) << "nobody looks";
    });
  });
  EXPECT_EQ(code, 0);
}

TEST(Program, EndsOneFilmByADoubleClickOrAHeldKey) {
  const int code = RunGame("films", [](GamePlayer& player) {
    ASSERT_TRUE(player.WaitFor([] { return firstFrameProcessed; }));
    int ended = 0;
    const AfterFilm next = [&ended](CAsh&) { ++ended; };
    EndFilmByInput(ownScreen, next, next);
    GetScreenHandlers(ownScreen).frame = [](CAsh&, const FrameInput&) {};
    SetScreen(ownScreen);
    player.Frames(3);
    player.Click(backBufferWidth / 2, backBufferHeight / 2);
    player.ClickAgain();
    EXPECT_EQ(ended, 1);
    player.Run([] {
      for (const u32 flags : {0u, u32(platform::KeyWasDown), u32(platform::KeyWasDown)}) OnKeyDown(Key::Escape, flags);
    });
    EXPECT_EQ(ended, 2);
    player.Press();
    player.Frames(2);
    player.Run([] { LeaveVideo(*pAsh, ownScreen); });  // the film is over before the button is let go
    player.Release();
    player.Frames(2);
    EXPECT_EQ(ended, 2);
    GetScreenHandlers(ownScreen) = {};
    player.CloseWindow();
    player.Frames(3);
  });
  EXPECT_EQ(code, 0);
}

// A double click on what leads on: its second half meets another screen or question and must not press anything there.
TEST(Program, LosesTheSecondHalfOfADoubleClickWhereSomethingElseHasAppeared) {
  const int code = RunGame("double", [](GamePlayer& player) {
    ASSERT_TRUE(player.WaitFor([] { return firstFrameProcessed; }));
    constexpr Screen nextScreen{9001};
    std::string heard;
    ModalDialogue::GenericCallback& answer = ModalDialogue::GenericCallback::Instance();
    answer.function = [&heard](ModalDialogue&, int, int) { heard += "answer "; };
    const auto ask = [&answer] {
      pAsh->modalDialogue->Ask({.title = "?", .buttons = ModalDialogue::YesOrNo(), .callback = &answer});
    };
    const auto openScreen = [] { SetScreen(nextScreen); };
    const auto openPage = [&heard] {
      ManagedInterface::Instance()->Show(ManagedInterface::InGameMenu, 0);
      ManagedInterface::Instance()->ForEachInTree([&heard](GuiControl* control) {
        SetClick(control, [&heard](GuiControl*) {
          heard += "page ";
          return true;
        });
      });
    };
    player.Run(ask);
    player.Frames(30);
    const IntPoint place = GetMiddle(*pAsh->modalDialogue->GetWindow().FindChild("btnButton0"));
    const struct {
      const char* name;
      std::function<void()> onUp, onDouble;
      const char* heard;
    } cases[] = {{"nothing changes", {}, {}, "down up double up "},
                 {"a screen", openScreen, {}, "down up "},
                 {"a question", ask, {}, "down up "},
                 {"a page", openPage, {}, "down up "},
                 {"a screen at the second press", {}, openScreen, "down up double "}};
    for (const auto& test : cases) {
      SCOPED_TRACE(test.name);
      player.Run([] {
        pAsh->modalDialogue->Show(false, 0);
        ManagedInterface::Instance()->Hide(0);
        SetScreen(ownScreen);
      });
      heard.clear();
      for (const Screen screen : {ownScreen, nextScreen}) {
        const auto note = [&heard](const char* event, std::function<void()> action) {
          return [&heard, event, action](CAsh&, const PointerPlace&) {
            heard += event;
            if (action) action();
          };
        };
        ScreenHandlers& row = GetScreenHandlers(screen);
        row = {};
        row.frame = [](CAsh& game, const FrameInput&) { FinishScreenFrame(game, false); };
        row.leftDown = note("down ", {});
        row.leftUp = note("up ", test.onUp);
        row.leftDoubleClick = note("double ", test.onDouble);
      }
      player.Click(place);
      player.ClickAgain();
      EXPECT_EQ(heard, test.heard);
      EXPECT_FALSE(guiContext.leftButtonHeld);
    }
    for (const Screen screen : {ownScreen, nextScreen}) GetScreenHandlers(screen) = {};
    player.CloseWindow();
    player.Frames(3);
  });
  EXPECT_EQ(code, 0);
}

TEST(Program, EndsInTheNormalWayWhenAFrameFails) {
  const std::string folder = "failure";
  const int code = RunGame(folder, [](GamePlayer& player) {
    ASSERT_TRUE(player.WaitFor([] { return firstFrameProcessed; }));
    pAsh->preferences->SetBool("Preference_SavedByTest", true);
    GetScreenHandlers(ownScreen).frame = [](CAsh&, const FrameInput&) { throw std::runtime_error("the frame broke"); };
    SetScreen(ownScreen);
    player.Frames(5);
  });
  EXPECT_EQ(code, 1);
  const std::string data = GetDataFolder(folder);
  EXPECT_NE(ReadFile(data + "Logs/critical.txt").find("the frame broke"), std::string::npos);
  GameSettings saved;
  EXPECT_TRUE(saved.Load(data + "Quorvex.ini", "", false));
  EXPECT_TRUE(saved.GetBool("Preference_SavedByTest"));
}

TEST(Program, SpeaksEnglishWhenItsLanguageIsNotInstalled) {
  ASSERT_TRUE(ReplaceFile(GetDataFolder("language") + "Quorvex.ini", "Preference_Lang=de\n"));
  const int code = RunGame("language", [](GamePlayer& player) {
    ASSERT_TRUE(player.WaitFor([] { return firstFrameProcessed; }));
    EXPECT_TRUE(LocaleManager::Instance().IsLanguage("en"));
    EXPECT_STREQ(exitMenuText[ExitMenuText::ToMenu], "EXIT TO MENU");
  });
  EXPECT_EQ(code, 0);
}

TEST(Program, SpeaksItsLanguageInTheWindowsThatItBeginsWithToo) {
  namespace fs = std::filesystem;
  PreparePlayer("translated", 1024, 768);
  const fs::path english = fs::absolute("lang/en"), own = fs::absolute(GetPlayerFolder("translated")) / "xx";
  fs::copy(english, own, fs::copy_options::recursive);
  ASSERT_TRUE(ReplaceFile((own / "gameData/misc_text.xml").string(),
                          "<Texts><officeText><a/><a/><a/><a>Galaxis</a></officeText>"
                          "<dialogueOptionText><a/><a/><a/><a/><a>ZU</a></dialogueOptionText></Texts>"));
  std::ofstream(GetDataFolder("translated") + "Quorvex.ini", std::ios::app)
      << "Preference_Lang=" << own.lexically_relative(english.parent_path()).string() << "\n";
  const int code = RunGame("translated", [](GamePlayer& player) {
    StartMap(player);
    const auto& news = dynamic_cast<const Accordion&>(*processWindows.officeWindow->FindChild("Accordion"));
    EXPECT_EQ(news.GetSections().front().title, "Galaxis");
    player.Tap(SDLK_F1);
    player.Frames(20);
    Look(player, "translated_help");
    const GuiControl* close = pAsh->modalDialogue->GetWindow().FindChild("btnButton0");
    ASSERT_TRUE(close && close->FindChild("imgText"));
    EXPECT_EQ(dynamic_cast<const Label&>(*close->FindChild("imgText")).GetText(), "ZU");
  });
  EXPECT_EQ(code, 0);
}
