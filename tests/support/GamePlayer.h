// Plays the whole program through real window events, for tests: RunGame starts it in a process of its own, without a
// display, and calls the script beside it. The game stands still while the script looks or acts, and moves on only in
// Frames, so a script reads like what a player does and needs no waiting by the clock.
#pragma once

#include <SDL.h>
#include <epoxy/gl.h>
#include <gtest/gtest.h>
#include <semaphore.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <functional>
#include <iterator>
#include <optional>
#include <string>
#include <thread>
#include <utility>
#include <vector>

#include "app/Application.h"
#include "app/CAsh.h"
#include "foundation/Guid.h"
#include "foundation/Random.h"
#include "foundation/Screen.h"
#include "foundation/Signals.h"
#include "galaxy/GameState.h"
#include "gui/ModalDialogue.h"
#include "gui/Window.h"
#include "platform/Clock.h"
#include "platform/Device.h"
#include "platform/Image.h"
#include "screens/galaxy_map/MapState.h"

// A frame that isn't painted takes the game all its work but the graphics card's. On the game's thread.
inline void SetPainting(bool on) {
  static const auto draw = epoxy_glDrawElements;
  static const auto drawFrom = epoxy_glDrawElementsBaseVertex;
  static const auto copy = epoxy_glBlitFramebuffer;
  static const auto clear = epoxy_glClear;
  epoxy_glDrawElements = on ? draw : [](GLenum, GLsizei, GLenum, const void*) {};
  epoxy_glDrawElementsBaseVertex = on ? drawFrom : [](GLenum, GLsizei, GLenum, const void*, GLint) {};
  epoxy_glBlitFramebuffer =
      on ? copy : [](GLint, GLint, GLint, GLint, GLint, GLint, GLint, GLint, GLbitfield, GLenum) {};
  epoxy_glClear = on ? clear : [](GLbitfield) {};
}

// QUORVEX_SIZE=1920x1080 plays every game in that window.
inline std::optional<std::pair<int, int>> GetChosenSize() {
  const char* text = std::getenv("QUORVEX_SIZE");
  std::pair<int, int> size;
  if (!text || std::sscanf(text, "%dx%d", &size.first, &size.second) != 2) return std::nullopt;
  return size;
}

// By which the game and the script take turns. The standard library's own, in GCC 12, can miss a release on a busy
// machine and then sleeps for ever.
class Semaphore {
 public:
  Semaphore() { sem_init(&count_, 0, 0); }
  ~Semaphore() { sem_destroy(&count_); }
  Semaphore(const Semaphore&) = delete;
  Semaphore& operator=(const Semaphore&) = delete;

  void release() { sem_post(&count_); }
  void acquire() {
    while (sem_wait(&count_) != 0) {
    }
  }

 private:
  sem_t count_;
};

// In pixels of the window.
inline IntPoint GetMiddle(const GuiControl& control) {
  IntRect rect{};
  control.GetScreenRect(rect);
  return {(rect.left + rect.right) / 2, (rect.top + rect.bottom) / 2};
}

class GamePlayer {
 public:
  void Frames(int count = 1) {
    for (int i = 0; i < count && !ended_; ++i) {
      toGame_.release();
      toScript_.acquire();
    }
  }

  // What draws or loads pictures has to run on the game's own thread.
  void Run(const std::function<void()>& action) {
    action_ = action;
    Frames(2);  // the second one has drawn it
    action_ = {};
  }

  // False when it hasn't come true after so many frames.
  bool WaitFor(const std::function<bool()>& condition, int frames = 2000) {
    for (int i = 0; i < frames && !ended_; ++i) {
      if (condition()) return true;
      Frames();
    }
    return condition();
  }

  // Places in pixels of the window.
  void MoveTo(int x, int y) {
    SDL_Event event{};
    event.motion.type = SDL_MOUSEMOTION;
    event.motion.x = x_ = x;
    event.motion.y = y_ = y;
    Send(event);
  }
  void MoveTo(IntPoint pixel) { MoveTo(pixel.x, pixel.y); }
  void Press(int button = SDL_BUTTON_LEFT) { Button(SDL_MOUSEBUTTONDOWN, button); }
  void Release(int button = SDL_BUTTON_LEFT) { Button(SDL_MOUSEBUTTONUP, button); }
  void Click(int x, int y, int button = SDL_BUTTON_LEFT) {
    MoveTo(x, y);
    Frames(2);
    Press(button);
    Frames(2);
    Release(button);
    Frames(2);
  }
  void Click(IntPoint pixel, int button = SDL_BUTTON_LEFT) { Click(pixel.x, pixel.y, button); }
  // Its middle. False when it isn't there to be clicked.
  bool Click(const GuiControl* control) {
    if (!control || !control->IsVisibleInTree()) return false;
    Click(GetMiddle(*control));
    return true;
  }
  // Right after a click, which makes it a double click.
  void ClickAgain() {
    Button(SDL_MOUSEBUTTONDOWN, SDL_BUTTON_LEFT, 2);
    Frames(2);
    Release();
    Frames(2);
  }
  void Wheel(int notches) {
    SDL_Event event{};
    event.wheel.type = SDL_MOUSEWHEEL;
    event.wheel.y = notches;
    event.wheel.mouseX = x_;
    event.wheel.mouseY = y_;
    Send(event);
    Frames();
  }

  void KeyDown(SDL_Keycode key, Uint16 modifiers = 0) { Key(SDL_KEYDOWN, key, modifiers); }
  void KeyUp(SDL_Keycode key, Uint16 modifiers = 0) { Key(SDL_KEYUP, key, modifiers); }
  void Tap(SDL_Keycode key, Uint16 modifiers = 0) {
    KeyDown(key, modifiers);
    Frames(2);
    KeyUp(key, modifiers);
    Frames(2);
  }
  // The keyboard repeats it all the while.
  void Hold(SDL_Keycode key, int frames) {
    KeyDown(key);
    for (int i = 0; i < frames; ++i) {
      Frames();
      Key(SDL_KEYDOWN, key, 0, true);
    }
    KeyUp(key);
    Frames(2);
  }
  void Type(const std::string& text) {
    for (const char letter : text) {
      SDL_Event event{};
      event.text.type = SDL_TEXTINPUT;
      event.text.text[0] = letter;
      Send(event);
      Frames();
    }
  }

  // The next frame as a picture, below the folder that QUORVEX_SCREENSHOTS names. Without it the frame just passes.
  void Screenshot(const std::string& name) {
    if (const char* folder = std::getenv("QUORVEX_SCREENSHOTS")) shot_ = std::string(folder) + "/" + name + ".png";
    Frames();
  }

  // Otherwise only one frame in a hundred is painted, and what is kept: screenshots and the pictures of saves. It is
  // what takes the time where the processor does the graphics card's work.
  void PaintEveryFrame() { paintsAll_ = true; }

  void CloseWindow() {
    SDL_Event event{};
    event.type = SDL_QUIT;
    Send(event);
  }

 private:
  friend int RunGame(const std::string&, const std::function<void(GamePlayer&)>&);

  void Send(SDL_Event& event) {
    event.common.timestamp = platform::GetTickCount();
    SDL_PushEvent(&event);
  }
  void Button(Uint32 type, int button, int clicks = 1) {
    SDL_Event event{};
    event.button.type = type;
    event.button.button = Uint8(button);
    event.button.state = type == SDL_MOUSEBUTTONDOWN ? SDL_PRESSED : SDL_RELEASED;
    event.button.clicks = Uint8(clicks);
    event.button.x = x_;
    event.button.y = y_;
    Send(event);
  }
  void Key(Uint32 type, SDL_Keycode key, Uint16 modifiers, bool repeat = false) {
    SDL_Event event{};
    event.key.type = type;
    event.key.state = type == SDL_KEYDOWN ? SDL_PRESSED : SDL_RELEASED;
    event.key.repeat = repeat;
    event.key.keysym.sym = key;
    event.key.keysym.scancode = SDL_GetScancodeFromKey(key);
    event.key.keysym.mod = modifiers;
    Send(event);
  }

  // On the game's thread, once a frame.
  void OnFrame() {
    if (!shot_.empty()) platform::WriteImage(shot_, platform::CaptureBackBuffer());
    shot_.clear();
    if (action_) action_();
    action_ = {};
    toScript_.release();
    toGame_.acquire();
    constexpr unsigned frameMilliseconds = 40, framesToPainted = 100;
    const bool isKept = !shot_.empty() || galaxyMapView::view.thumbnailCapturePending;
    SetPainting(paintsAll_ || isKept || ++frame_ % framesToPainted == 0);
    platform::AdvanceClock(frameMilliseconds);
  }

  Semaphore toGame_, toScript_;
  bool ended_ = false, paintsAll_ = false;
  unsigned frame_ = 0;
  std::string shot_;
  std::function<void()> action_;
  int x_ = 0, y_ = 0;
};

inline std::string GetPlayerFolder(const std::string& name) {
  const char* base = std::getenv("XDG_DOCUMENTS_DIR");
  return std::string(base ? base : "/tmp") + "/" + name;
}
// For a player who has never played: nothing of an earlier run is left.
inline void ForgetPlayer(const std::string& name) {
  std::filesystem::remove_all(GetPlayerFolder(name));
}

inline std::string GetDataFolder(const std::string& player) {
  return GetPlayerFolder(player) + "/Quorvex Game/";
}
// Empty when there is none.
inline std::string ReadFile(const std::string& path) {
  std::ifstream file(path);
  return {std::istreambuf_iterator<char>(file), {}};
}

// A player without a past, with a window of that size.
inline void PreparePlayer(const std::string& player, int width, int height) {
  ForgetPlayer(player);
  std::filesystem::create_directories(GetDataFolder(player));
  std::ofstream(GetDataFolder(player) + "Quorvex.ini")
      << "DisplayMode=" << width << "x" << height << "\nPreference_Fullscreen=FALSE\n";
}
// The smallest screen, and a large one too when somebody looks at the pictures.
inline std::vector<std::pair<int, int>> GetPlayedSizes() {
  if (const auto size = GetChosenSize()) return {*size};
  if (!std::getenv("QUORVEX_SCREENSHOTS")) return {{1024, 768}};
  return {{1024, 768}, {1920, 1080}};
}
// The pixel of a place of the screens' own 1024 x 768.
inline IntPoint ToPixels(float x, float y) {
  const Vector2 pixel = VirtualToScreen(x + 0.5f, y + 0.5f, backBufferWidth, backBufferHeight, false);
  return {int(pixel.x), int(pixel.y)};
}
// Of its middle.
inline IntPoint ToPixels(const IntRect& rect) {
  return ToPixels(float(rect.left + rect.right) / 2, float(rect.top + rect.bottom) / 2);
}

// Waits for the game's question and presses one of its buttons, 0 for the first.
inline void PressAnswer(GamePlayer& player, int button) {
  const Window& question = pAsh->modalDialogue->GetWindow();
  ASSERT_TRUE(player.WaitFor([&] { return question.IsVisible() && question.IsFadeDone(); }, 300));
  ASSERT_TRUE(player.Click(question.FindChild("btnButton" + std::to_string(button))));
}
// And waits until it has gone; it takes every click till then.
inline void AnswerQuestion(GamePlayer& player, int button) {
  PressAnswer(player, button);
  EXPECT_TRUE(player.WaitFor([] { return !pAsh->modalDialogue->GetWindow().IsVisible(); }, 300));
}

// A picture for whoever looks at the screens; the fades are over by then.
inline void Look(GamePlayer& player, const std::string& picture) {
  if (!std::getenv("QUORVEX_SCREENSHOTS")) return;
  player.Frames(40);
  player.Screenshot(picture);
}

// Every start of a player's is a day later than the one before, so that what he saves then is newer.
inline int CountEarlierStarts(const std::string& player) {
  const std::string tally = GetPlayerFolder(player) + "/starts";
  const auto count = int(ReadFile(tally).size());
  std::ofstream(tally, std::ios::app) << '|';
  return count;
}

// Gives the exit code of the program, or 99 when the script's own checks failed. `folder` is the player's documents
// folder, below the one of the test program.
inline int RunGame(const std::string& folder, const std::function<void(GamePlayer&)>& script) {
  std::fflush(nullptr);  // or both processes would write what is waiting
  const pid_t child = fork();
  if (child != 0) {
    int status = 0;
    waitpid(child, &status, 0);
    return WIFEXITED(status) ? WEXITSTATUS(status) : 100 + WTERMSIG(status);
  }
  prctl(PR_SET_PDEATHSIG, SIGKILL);  // it doesn't outlive a test that is broken off
  const std::string documents = GetPlayerFolder(folder);
  std::filesystem::create_directories(documents);
  if (const auto size = GetChosenSize()) {
    std::filesystem::create_directories(GetDataFolder(folder));
    std::ofstream(GetDataFolder(folder) + "Quorvex.ini", std::ios::app)
        << "\nDisplayMode=" << size->first << "x" << size->second << "\nPreference_Fullscreen=FALSE\n";
  }
  const int day = CountEarlierStarts(folder);
  setenv("XDG_DOCUMENTS_DIR", documents.c_str(), 1);
  setenv("XDG_RUNTIME_DIR", documents.c_str(), 1);  // other games may run beside this one
  setenv("SDL_VIDEODRIVER", "offscreen", 0);
  setenv("SDL_AUDIODRIVER", "dummy", 0);

  platform::StopClock(day);  // every frame is as long as the other, however busy the machine is
  SeedGuids(folder + std::to_string(day));
  GamePlayer player;
  std::thread beside([&] {
    player.toScript_.acquire();
    script(player);
    if (!player.ended_) player.CloseWindow();
    player.ended_ = true;
    player.toGame_.release();
  });
  // Each player meets the same galaxy every time.
  InitAppSignals().newGame.Connect(&player, [] {
    SeedGameRand(1);
    gameTwister.seed(1);
    looksTwister.seed(1);
    gameState.gameVariation = 1;  // drawn just before
  });
  InitAppSignals().frameMove.Connect(&player, [&](float) {
    if (!player.ended_) player.OnFrame();
  });
  const int code = RunApplication();
  if (!player.ended_) {
    player.ended_ = true;
    player.toScript_.release();
  }
  beside.join();
  InitAppSignals().frameMove.Disconnect(&player);
  InitAppSignals().newGame.Disconnect(&player);
  std::exit(testing::Test::HasFailure() ? 99 : code);
}
