#include "platform/KeyCodes.h"

namespace platform {
namespace {

struct KeyCode {
  SDL_Keycode key;
  unsigned virtualKey;
};

const KeyCode keyCodes[] = {
    {SDLK_BACKSPACE, 8},      {SDLK_TAB, 9},           {SDLK_CLEAR, 12},
    {SDLK_RETURN, 13},        {SDLK_KP_ENTER, 13},     {SDLK_LSHIFT, 16},
    {SDLK_RSHIFT, 16},        {SDLK_LCTRL, 17},        {SDLK_RCTRL, 17},
    {SDLK_LALT, 18},          {SDLK_RALT, 18},         {SDLK_PAUSE, 19},
    {SDLK_CAPSLOCK, 20},      {SDLK_ESCAPE, 27},       {SDLK_SPACE, 32},
    {SDLK_PAGEUP, 33},        {SDLK_PAGEDOWN, 34},     {SDLK_END, 35},
    {SDLK_HOME, 36},          {SDLK_LEFT, 37},         {SDLK_UP, 38},
    {SDLK_RIGHT, 39},         {SDLK_DOWN, 40},         {SDLK_PRINTSCREEN, 44},
    {SDLK_INSERT, 45},        {SDLK_DELETE, 46},       {SDLK_LGUI, 91},
    {SDLK_RGUI, 92},          {SDLK_APPLICATION, 93},  {SDLK_KP_MULTIPLY, 106},
    {SDLK_KP_PLUS, 107},      {SDLK_KP_MINUS, 109},    {SDLK_KP_DIVIDE, 111},
    {SDLK_NUMLOCKCLEAR, 144}, {SDLK_SCROLLLOCK, 145},  {SDLK_SEMICOLON, 186},
    {SDLK_EQUALS, 187},       {SDLK_PLUS, 187},        {SDLK_COMMA, 188},
    {SDLK_MINUS, 189},        {SDLK_PERIOD, 190},      {SDLK_SLASH, 191},
    {SDLK_BACKQUOTE, 192},    {SDLK_LEFTBRACKET, 219}, {SDLK_BACKSLASH, 220},
    {SDLK_RIGHTBRACKET, 221}, {SDLK_QUOTE, 222},
};

// The number pad with and without its lock, from 0 to 9 and then the point.
const unsigned padWithoutLock[] = {45, 35, 40, 34, 37, 12, 39, 36, 38, 33, 46};

unsigned GetPadKey(const SDL_Keysym& key) {
  const int digit = key.sym == SDLK_KP_0                           ? 0
                    : key.sym == SDLK_KP_PERIOD                    ? 10
                    : key.sym >= SDLK_KP_1 && key.sym <= SDLK_KP_9 ? static_cast<int>(key.sym - SDLK_KP_1) + 1
                                                                   : -1;
  if (digit < 0) return 0;
  if (!(key.mod & KMOD_NUM)) return padWithoutLock[digit];
  return digit == 10 ? 110u : 96u + static_cast<unsigned>(digit);
}

}  // namespace

unsigned GetVirtualKey(const SDL_Keysym& key) {
  if (key.sym >= SDLK_a && key.sym <= SDLK_z) return static_cast<unsigned>(key.sym - SDLK_a) + 'A';
  if (key.sym >= SDLK_F1 && key.sym <= SDLK_F12) return static_cast<unsigned>(key.sym - SDLK_F1) + 112;
  if (key.sym >= SDLK_F13 && key.sym <= SDLK_F24) return static_cast<unsigned>(key.sym - SDLK_F13) + 124;
  // The digits' row keeps its codes where it needs Shift for digits.
  if (key.scancode >= SDL_SCANCODE_1 && key.scancode <= SDL_SCANCODE_9)
    return static_cast<unsigned>(key.scancode - SDL_SCANCODE_1) + '1';
  if (key.scancode == SDL_SCANCODE_0) return '0';
  if (key.sym >= SDLK_0 && key.sym <= SDLK_9) return static_cast<unsigned>(key.sym - SDLK_0) + '0';
  if (const unsigned pad = GetPadKey(key)) return pad;
  for (const KeyCode& code : keyCodes)
    if (code.key == key.sym) return code.virtualKey;
  if (key.scancode >= SDL_SCANCODE_A && key.scancode <= SDL_SCANCODE_Z)
    return static_cast<unsigned>(key.scancode - SDL_SCANCODE_A) + 'A';
  return 0;
}

}  // namespace platform
