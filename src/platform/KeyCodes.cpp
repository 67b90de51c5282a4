#include "platform/KeyCodes.h"

namespace platform {
namespace {

struct KeyCode {
  SDL_Keycode key;
  Key virtualKey;
};

const KeyCode keyCodes[] = {
    {SDLK_BACKSPACE, Key::Backspace},
    {SDLK_TAB, Key::Tab},
    {SDLK_CLEAR, Key::Clear},
    {SDLK_RETURN, Key::Enter},
    {SDLK_KP_ENTER, Key::Enter},
    {SDLK_LSHIFT, Key::Shift},
    {SDLK_RSHIFT, Key::Shift},
    {SDLK_LCTRL, Key::Control},
    {SDLK_RCTRL, Key::Control},
    {SDLK_LALT, Key::Alt},
    {SDLK_RALT, Key::Alt},
    {SDLK_PAUSE, Key::Pause},
    {SDLK_CAPSLOCK, Key::CapsLock},
    {SDLK_ESCAPE, Key::Escape},
    {SDLK_SPACE, Key::Space},
    {SDLK_PAGEUP, Key::PageUp},
    {SDLK_PAGEDOWN, Key::PageDown},
    {SDLK_END, Key::End},
    {SDLK_HOME, Key::Home},
    {SDLK_LEFT, Key::Left},
    {SDLK_UP, Key::Up},
    {SDLK_RIGHT, Key::Right},
    {SDLK_DOWN, Key::Down},
    {SDLK_PRINTSCREEN, Key::PrintScreen},
    {SDLK_INSERT, Key::Insert},
    {SDLK_DELETE, Key::Delete},
    {SDLK_LGUI, Key::LeftSystem},
    {SDLK_RGUI, Key::RightSystem},
    {SDLK_APPLICATION, Key::Menu},
    {SDLK_KP_MULTIPLY, Key::PadMultiply},
    {SDLK_KP_PLUS, Key::PadPlus},
    {SDLK_KP_MINUS, Key::PadMinus},
    {SDLK_KP_DIVIDE, Key::PadDivide},
    {SDLK_NUMLOCKCLEAR, Key::NumLock},
    {SDLK_SCROLLLOCK, Key::ScrollLock},
    {SDLK_SEMICOLON, Key::Semicolon},
    {SDLK_EQUALS, Key::Plus},
    {SDLK_PLUS, Key::Plus},
    {SDLK_COMMA, Key::Comma},
    {SDLK_MINUS, Key::Minus},
    {SDLK_PERIOD, Key::Period},
    {SDLK_SLASH, Key::Slash},
    {SDLK_BACKQUOTE, Key::Backquote},
    {SDLK_LEFTBRACKET, Key::LeftBracket},
    {SDLK_BACKSLASH, Key::Backslash},
    {SDLK_RIGHTBRACKET, Key::RightBracket},
    {SDLK_QUOTE, Key::Quote},
};

// The number pad with and without its lock, from 0 to 9 and then the point.
const Key padWithoutLock[] = {Key::Insert, Key::End,  Key::Down, Key::PageDown, Key::Left,  Key::Clear,
                              Key::Right,  Key::Home, Key::Up,   Key::PageUp,   Key::Delete};

Key GetPadKey(const SDL_Keysym& key) {
  const int digit = key.sym == SDLK_KP_0                           ? 0
                    : key.sym == SDLK_KP_PERIOD                    ? 10
                    : key.sym >= SDLK_KP_1 && key.sym <= SDLK_KP_9 ? int(key.sym - SDLK_KP_1) + 1
                                                                   : -1;
  if (digit < 0) return Key::None;
  if (!(key.mod & KMOD_NUM)) return padWithoutLock[digit];
  return digit == 10 ? Key::PadPoint : KeyAfter(Key::Pad0, digit);
}

}  // namespace

Key GetVirtualKey(const SDL_Keysym& key) {
  if (key.sym >= SDLK_a && key.sym <= SDLK_z) return KeyAfter(Key::A, key.sym - SDLK_a);
  if (key.sym >= SDLK_F1 && key.sym <= SDLK_F12) return KeyAfter(Key::F1, key.sym - SDLK_F1);
  if (key.sym >= SDLK_F13 && key.sym <= SDLK_F24) return KeyAfter(Key::F13, key.sym - SDLK_F13);
  // The digits' row keeps its codes where it needs Shift for digits.
  if (key.scancode >= SDL_SCANCODE_1 && key.scancode <= SDL_SCANCODE_9)
    return KeyAfter(Key::Digit1, key.scancode - SDL_SCANCODE_1);
  if (key.scancode == SDL_SCANCODE_0) return Key::Digit0;
  if (key.sym >= SDLK_0 && key.sym <= SDLK_9) return KeyAfter(Key::Digit0, key.sym - SDLK_0);
  if (const Key pad = GetPadKey(key); pad != Key::None) return pad;
  // French and Belgian keyboards type the full stop with Shift and this key, which stands where others have the comma.
  if (key.sym == SDLK_SEMICOLON && key.scancode == SDL_SCANCODE_COMMA) return Key::Period;
  for (const KeyCode& code : keyCodes)
    if (code.key == key.sym) return code.virtualKey;
  if (key.scancode >= SDL_SCANCODE_A && key.scancode <= SDL_SCANCODE_Z)
    return KeyAfter(Key::A, key.scancode - SDL_SCANCODE_A);
  return Key::None;
}

}  // namespace platform
