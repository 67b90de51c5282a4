// Keys, mouse buttons and the pointer's shapes, for all who handle input.
#pragma once

#include <cstdint>

#include "platform/Key.h"

using platform::IsKeyHeld;
using platform::Key;

constexpr bool IsKeyRepeat(std::uint32_t flags) {
  return flags & platform::KeyWasDown;
}

// What the keys that edit a text type.
inline constexpr char16_t backspaceCharacter = u'\b', tabCharacter = u'\t', enterCharacter = u'\r',
                          escapeCharacter = u'\x1b';

enum class MouseButton : std::uint32_t { None = 0, Left = 1, Right = 2, Middle = 4 };

// A kind that the current screen has no picture for is shown as the arrow.
enum class CursorKind : int {
  Arrow = 0,
  Attack = 1,  // from here to Boarding: the sector screen's
  NoAction = 2,
  Move = 3,  // shown as the arrow
  Board = 4,
  Boarding = 5,
  Hand = 6,  // every other screen's
};
