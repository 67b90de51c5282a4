#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "platform/Message.h"

namespace platform {

struct WindowOptions {
  std::string title = {};
  std::string iconPath = {};  // a picture; none when empty
  int width = 1024, height = 768;
  bool fullScreen = false;
  bool borderless = false;
  bool verticalSync = false;
  int samples = 4;  // multisampling of the back buffer, as far as the device can
};

// What the window tells its owner, all on the main thread and only from inside the calls below. Each may be empty.
// The device's life runs: created, reset; at the end lost, destroyed.
struct WindowEvents {
  std::function<void(const Message&)> onMessage = {};
  std::function<void()> onFrame = {};  // one frame's work and drawing, when no message waits
  std::function<void()> onDeviceCreated = {}, onDeviceReset = {}, onDeviceLost = {}, onDeviceDestroyed = {};
  // The desktop has ended before the program. Nothing can be shown or released any more, and the program ends when this
  // returns.
  std::function<void()> onDisplayGone = {};
};

enum class CursorShape { Arrow, Hand, Crosshair, Move, Text, Wait, No };

// A picture for the pointer.
class Cursor {
 public:
  static std::shared_ptr<Cursor> FromShape(CursorShape shape);
  // From a picture file; (hotX, hotY) is the texel that points. Empty when it can't be read.
  static std::shared_ptr<Cursor> FromFile(std::string_view path, int hotX, int hotY);
  ~Cursor();

  struct Impl;
  explicit Cursor(std::unique_ptr<Impl> impl);
  Impl& GetImpl() const { return *impl_; }

 private:
  std::unique_ptr<Impl> impl_;
};

// The game's one window with its graphics device, its messages and the loop that drives everything. With the
// environment variable SDL_VIDEODRIVER=offscreen it works without a display. The back buffer keeps its first size: when
// the window gets another one, the picture is shown larger or smaller in it.
class Window {
 public:
  explicit Window(WindowEvents events);
  ~Window();  // as Shutdown
  Window(const Window&) = delete;
  Window& operator=(const Window&) = delete;

  // The three steps of start-up, in this order. Each gives 0, or a code other than 0 when it failed; GetError then says
  // why.
  unsigned Initialise();
  unsigned Create(const WindowOptions& options);  // smaller than asked for where the display has no room
  unsigned CreateDevice();
  const std::string& GetError() const;

  // Delivers messages and calls onFrame until the window closes. RunOnce does one round of it: all waiting messages,
  // then a frame, then shows it; false once the window is closed.
  void Run();
  bool RunOnce();

  // Closes the window as if the user had done it: the loop ends after the current round.
  void Close();
  // Delivers a message with those of the next round.
  void Post(const Message& message);
  // Leaves the last picture on the screen instead of showing this frame.
  void SkipPresent();
  bool IsMinimised() const;
  bool HasKeyboard() const;  // always where there is no display
  // Shows what has been drawn at once, for pictures during a long load.
  void PresentNow();
  // Ends everything: device lost, device destroyed, window gone. Doing it again does nothing.
  void Shutdown();

  // The pointer over the window; none hides it.
  void SetCursor(const std::shared_ptr<Cursor>& cursor);

 private:
  struct Impl;
  std::unique_ptr<Impl> impl_;
};

// The keyboard as the delivered messages left it: by virtual-key code, bit 7 set while the key is down, bit 0 for locks
// that are on. 16, 17 and 18 stand for either Shift, Ctrl and Alt; 1, 2 and 4 are mouse buttons. In Input.cpp.
void GetKeyboardState(unsigned char (&table)[256]);

struct DisplayMode {
  int width = 0, height = 0;

  friend bool operator==(const DisplayMode&, const DisplayMode&) = default;
};

// The sizes that the first screen can show, small ones first, each once.
std::vector<DisplayMode> GetDisplayModes();

// Tells the player something and waits until he has read it. Without a display it goes to standard error.
void ShowMessageBox(const std::string& text, const std::string& caption, bool isError);

}  // namespace platform
