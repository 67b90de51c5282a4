#pragma once

#include <cstdint>

#include "platform/Key.h"

namespace platform {

enum class MessageKind {
  MouseMove,        // x, y, buttons
  LeftDown,         // x, y; a quick second press comes as LeftDoubleClick in its place
  LeftUp,           // x, y; after a double click too
  LeftDoubleClick,  // x, y
  RightDown,        // x, y
  RightUp,          // x, y
  MouseWheel,       // x, y, delta: 120 a step, positive away from the user
  KeyDown,          // key, flags; repeats while the key is held; with Alt too
  KeyUp,            // key, flags
  Character,        // character, flags; also 8 (backspace), 9, 13, 27 and 1 to 26 for Ctrl with a letter
  Activate,         // active: the program came to the front, or another one did
};

// Bits of Message::buttons.
enum MouseButtonBits : unsigned { LeftButton = 1, RightButton = 2, ShiftHeld = 4, ControlHeld = 8, MiddleButton = 16 };

// Something that the user or the system did to the window. Positions are pixels of the back buffer and may lie outside
// it while a button is held.
struct Message {
  MessageKind kind;
  int x = 0, y = 0;
  int delta = 0;
  unsigned buttons = 0;
  Key key = Key::None;
  std::uint32_t flags = 0;  // repeat count in the low word, scan code above it, KeyWasDown
  char16_t character = 0;   // characters beyond 16 bits come as two messages
  bool active = false;
};

}  // namespace platform
