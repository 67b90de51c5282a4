#include "platform/Window.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include <csignal>
#include <cstdlib>

#include "platform/Device.h"
#include "platform/FolderFixture.h"
#include "platform/SingleInstance.h"

using namespace platform;

namespace {

class WindowTest : public testing::Test {
 protected:
  void SetUp() override {
    const auto note = [this](const char* event) { return [this, event] { life.push_back(event); }; };
    window = std::make_unique<Window>(WindowEvents{.onMessage = [this](const Message& m) { messages.push_back(m); },
                                                   .onFrame = note("frame"),
                                                   .onDeviceCreated = note("created"),
                                                   .onDeviceReset = note("reset"),
                                                   .onDeviceLost = note("lost"),
                                                   .onDeviceDestroyed = note("destroyed")});
    ASSERT_EQ(window->Initialise(), 0u) << window->GetError();
    ASSERT_EQ(window->Create({.title = "Test", .width = 200, .height = 100}), 0u) << window->GetError();
    ASSERT_EQ(window->CreateDevice(), 0u) << window->GetError();
    window->RunOnce();  // what the system has to say about a new window
    messages.clear();
  }

  // Hands the events to the window and gives the messages that come of them.
  std::vector<Message> Translate(std::vector<SDL_Event> events) {
    messages.clear();
    for (SDL_Event& event : events) SDL_PushEvent(&event);
    window->RunOnce();
    return messages;
  }

  static SDL_Event Button(bool isDown, int button, int clicks) {
    SDL_Event event{};
    event.type = isDown ? SDL_MOUSEBUTTONDOWN : SDL_MOUSEBUTTONUP;
    event.button.button = Uint8(button);
    event.button.clicks = Uint8(clicks);
    event.button.x = 30;
    event.button.y = 40;
    return event;
  }
  static SDL_Event KeyEvent(bool isDown, SDL_Keycode key, Uint16 modifiers = 0, bool isRepeat = false) {
    SDL_Event event{};
    event.type = isDown ? SDL_KEYDOWN : SDL_KEYUP;
    event.key.keysym = {SDL_GetScancodeFromKey(key), key, modifiers, 0};
    event.key.repeat = isRepeat;
    return event;
  }

  std::vector<std::string> life;
  std::vector<Message> messages;
  std::unique_ptr<Window> window;
};

// Its folder is the session's, too.
class SingleInstanceTest : public FolderTest {
 protected:
  SingleInstanceTest() { setenv(variable, folder.c_str(), 1); }
  ~SingleInstanceTest() override { setenv(variable, session.c_str(), 1); }

  static constexpr const char* variable = "XDG_RUNTIME_DIR";
  const std::string session = std::getenv(variable) ? std::getenv(variable) : "";
};

}  // namespace

TEST_F(WindowTest, GivesADoubleClickInPlaceOfTheSecondPress) {
  std::vector<SDL_Event> events;
  for (int clicks = 1; clicks <= 3; ++clicks) {
    events.push_back(Button(true, SDL_BUTTON_LEFT, clicks));
    events.push_back(Button(false, SDL_BUTTON_LEFT, clicks));
  }
  events.push_back(Button(true, SDL_BUTTON_RIGHT, 2));
  std::vector<MessageKind> kinds;
  for (const Message& message : Translate(events)) {
    kinds.push_back(message.kind);
    EXPECT_EQ(message.x, 30);
    EXPECT_EQ(message.y, 40);
  }
  using enum MessageKind;
  EXPECT_EQ(kinds, (std::vector{LeftDown, LeftUp, LeftDoubleClick, LeftUp, LeftDown, LeftUp, RightDown}));
}

TEST_F(WindowTest, CountsTheWheelInStepsOf120) {
  SDL_Event event{};
  event.type = SDL_MOUSEWHEEL;
  event.wheel.y = -2;
  event.wheel.mouseX = 7;
  event.wheel.mouseY = 8;
  const auto got = Translate({event});
  ASSERT_EQ(got.size(), 1u);
  EXPECT_EQ(got[0].kind, MessageKind::MouseWheel);
  EXPECT_EQ(got[0].delta, -240);
  EXPECT_EQ(got[0].x, 7);
}

TEST_F(WindowTest, TellsKeysByTheirVirtualKeyCodes) {
  const struct {
    SDL_Keycode key;
    Uint16 modifiers;
    int virtualKey;
    int character;
  } cases[] = {
      {SDLK_a, 0, 65, 0},         {SDLK_f, KMOD_LCTRL, 70, 6}, {SDLK_F1, 0, 112, 0},          {SDLK_F11, 0, 122, 0},
      {SDLK_ESCAPE, 0, 27, 27},   {SDLK_RETURN, 0, 13, 13},    {SDLK_BACKSPACE, 0, 8, 8},     {SDLK_SPACE, 0, 32, 0},
      {SDLK_LEFT, 0, 37, 0},      {SDLK_DELETE, 0, 46, 0},     {SDLK_KP_5, KMOD_NUM, 101, 0}, {SDLK_KP_8, 0, 38, 0},
      {SDLK_KP_ENTER, 0, 13, 13}, {SDLK_1, 0, 49, 0},          {SDLK_RSHIFT, 0, 16, 0},       {SDLK_PERIOD, 0, 190, 0},
  };
  for (const auto& c : cases) {
    const auto got = Translate({KeyEvent(true, c.key, c.modifiers), KeyEvent(false, c.key, c.modifiers)});
    ASSERT_EQ(got.size(), c.character ? 3u : 2u) << c.virtualKey;
    EXPECT_EQ(got.front().kind, MessageKind::KeyDown);
    EXPECT_EQ(int(got.front().key), c.virtualKey);
    EXPECT_EQ(got.front().flags & KeyWasDown, 0u);
    EXPECT_EQ(got.back().kind, MessageKind::KeyUp);
    EXPECT_EQ(int(got.back().key), c.virtualKey);
    EXPECT_EQ(got[1].character, c.character);
  }
}

TEST_F(WindowTest, FindsTheFullStopOnAFrenchKeyboard) {
  SDL_Event press = KeyEvent(true, SDLK_SEMICOLON);
  EXPECT_EQ(Translate({press}).at(0).key, Key::Semicolon);
  press.key.keysym.scancode = SDL_SCANCODE_COMMA;
  EXPECT_EQ(Translate({press}).at(0).key, Key::Period);
}

TEST_F(WindowTest, KeepsTheKeyboardsState) {
  unsigned char table[256];
  EXPECT_EQ(
      Translate({KeyEvent(true, SDLK_LCTRL), KeyEvent(true, SDLK_x), KeyEvent(true, SDLK_x, 0, true)}).back().flags &
          KeyWasDown,
      KeyWasDown);
  GetKeyboardState(table);
  EXPECT_TRUE(IsKeyHeld(table, Key::Control));
  EXPECT_TRUE(IsKeyHeld(table, Key::X));
  EXPECT_FALSE(IsKeyHeld(table, Key::Y));
  SDL_Event leaves{};
  leaves.type = SDL_WINDOWEVENT;
  leaves.window.event = SDL_WINDOWEVENT_FOCUS_LOST;
  const auto got = Translate({leaves});
  ASSERT_EQ(got.size(), 1u);
  EXPECT_EQ(got[0].kind, MessageKind::Activate);
  EXPECT_FALSE(got[0].active);
  GetKeyboardState(table);
  EXPECT_FALSE(IsKeyHeld(table, Key::Control));
}

TEST_F(WindowTest, DeliversTypedAndPostedCharacters) {
  SDL_Event text{};
  text.type = SDL_TEXTINPUT;
  strcpy(text.text.text, "é😀");
  std::u16string typed;
  for (const Message& message : Translate({text})) typed += message.character;
  EXPECT_EQ(typed, u"é😀");
  window->Post({.kind = MessageKind::LeftUp, .x = 5});
  const auto got = Translate({});
  ASSERT_EQ(got.size(), 1u);
  EXPECT_EQ(got[0].x, 5);
}

TEST_F(WindowTest, ShowsTheSamePictureInAnotherSize) {
  SDL_SetWindowSize(SDL_GL_GetCurrentWindow(), 400, 240);
  const auto got = Translate({Button(true, SDL_BUTTON_LEFT, 1)});
  EXPECT_EQ(GetBackBufferWidth(), 200);
  EXPECT_EQ(GetBackBufferHeight(), 100);
  // Twice as large, below a bar of 20.
  ASSERT_FALSE(got.empty());
  EXPECT_EQ(got.back().x, 15);
  EXPECT_EQ(got.back().y, 10);
}

TEST_F(WindowTest, EndsWhenItsTerminalIsClosed) {
  for (const auto before : {SIG_IGN, SIG_DFL}) {  // started with nohup, or without
    std::signal(SIGHUP, before);
    window.reset();
    SetUp();
    std::raise(SIGHUP);
    EXPECT_EQ(window->RunOnce(), before == SIG_IGN);
  }
}

TEST_F(WindowTest, TellsTheDevicesLifeInOrder) {
  SDL_Event quit{};
  quit.type = SDL_QUIT;
  SDL_PushEvent(&quit);
  EXPECT_FALSE(window->RunOnce());
  window->Shutdown();
  EXPECT_FALSE(HasDevice());
  window->Shutdown();
  std::erase(life, "frame");
  EXPECT_EQ(life, (std::vector<std::string>{"created", "reset", "lost", "destroyed"}));
}

TEST_F(SingleInstanceTest, NoticesTheFirstWhileItRuns) {
  const std::string name = "Quorvex test";
  for (const std::string& place : {std::string(), folder}) {
    {
      const SingleInstance first(name, place);
      EXPECT_FALSE(first.IsAnotherRunning());
      EXPECT_TRUE(SingleInstance(name, place).IsAnotherRunning());
    }
    EXPECT_FALSE(SingleInstance(name, place).IsAnotherRunning());
  }
}
