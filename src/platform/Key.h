#pragma once

#include <cstdint>

namespace platform {

// The keys and mouse buttons by their virtual-key codes, which are also their places in a table of the keyboard's
// state.
// clang-format off
enum class Key : std::uint8_t {
  None = 0,
  LeftMouse = 1, RightMouse,
  MiddleMouse = 4,
  Backspace = 8, Tab,
  Clear = 12, Enter,
  Shift = 16, Control, Alt, Pause, CapsLock,
  Escape = 27,
  Space = 32, PageUp, PageDown, End, Home, Left, Up, Right, Down,
  PrintScreen = 44, Insert, Delete,
  Digit0 = 48, Digit1, Digit2, Digit3, Digit4, Digit5, Digit6, Digit7, Digit8, Digit9,
  A = 65, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
  LeftSystem = 91, RightSystem, Menu,
  Pad0 = 96, Pad1, Pad2, Pad3, Pad4, Pad5, Pad6, Pad7, Pad8, Pad9, PadMultiply, PadPlus,
  PadMinus = 109, PadPoint, PadDivide,
  F1 = 112, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
  F13, F14, F15, F16, F17, F18, F19, F20, F21, F22, F23, F24,
  NumLock = 144, ScrollLock,
  Semicolon = 186, Plus, Comma, Minus, Period, Slash, Backquote,
  LeftBracket = 219, Backslash, RightBracket, Quote,
};
// clang-format on

// The key that lies some steps further in a run: the letters, the digits, the number pad, the function keys.
constexpr Key KeyAfter(Key first, int steps) {
  return static_cast<Key>(int(first) + steps);
}

// In a table of the keyboard's state, which has 256 places.
constexpr bool IsKeyHeld(const std::uint8_t* table, Key key) {
  return table[int(key)] & 0x80;
}

// Bit of a key message's flags: the key was down already, so this is a repeat.
inline constexpr std::uint32_t KeyWasDown = 1u << 30;

}  // namespace platform
