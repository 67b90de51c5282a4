#include "platform/Input.h"

#include <SDL.h>

#include <cmath>
#include <cstring>
#include <string_view>

#include "platform/KeyCodes.h"
#include "platform/Window.h"

namespace platform {
namespace {

using Deliver = std::function<void(const Message&)>;

unsigned char keyboard[256];

void SetKey(Key key, bool isDown) {
  unsigned char& state = keyboard[int(key)];
  if (isDown && !(state & 128)) state ^= 1;  // the low bit turns with each press, as locks do
  state = static_cast<unsigned char>((state & 1) | (isDown ? 128 : 0));
}

unsigned GetButtons() {
  const auto bit = [](Key key, unsigned button) { return IsKeyHeld(keyboard, key) ? button : 0u; };
  return bit(Key::LeftMouse, LeftButton) | bit(Key::RightMouse, RightButton) | bit(Key::MiddleMouse, MiddleButton) |
         bit(Key::Shift, ShiftHeld) | bit(Key::Control, ControlHeld);
}

Message At(MessageKind kind, const PictureArea& area, int x, int y) {
  Message message{kind};
  message.x = int(std::floor((float(x) - area.left) / area.scale));
  message.y = int(std::floor((float(y) - area.top) / area.scale));
  message.buttons = GetButtons();
  return message;
}

void TranslateButton(const SDL_MouseButtonEvent& event, const PictureArea& area, const Deliver& deliver) {
  const bool isDown = event.type == SDL_MOUSEBUTTONDOWN;
  if (event.button == SDL_BUTTON_MIDDLE) SetKey(Key::MiddleMouse, isDown);
  if (event.button == SDL_BUTTON_LEFT) {
    SetKey(Key::LeftMouse, isDown);
    // Every second press of a quick row is a double click.
    const MessageKind press =
        event.clicks > 0 && event.clicks % 2 == 0 ? MessageKind::LeftDoubleClick : MessageKind::LeftDown;
    deliver(At(isDown ? press : MessageKind::LeftUp, area, event.x, event.y));
  }
  if (event.button == SDL_BUTTON_RIGHT) {
    SetKey(Key::RightMouse, isDown);
    deliver(At(isDown ? MessageKind::RightDown : MessageKind::RightUp, area, event.x, event.y));
  }
}

void TranslateWheel(const SDL_MouseWheelEvent& event, const PictureArea& area, const Deliver& deliver) {
  if (event.y == 0) return;
  Message message = At(MessageKind::MouseWheel, area, event.mouseX, event.mouseY);
  message.delta = event.y * 120;
  deliver(message);
}

// Keys that type a control character; the system's text input leaves these out.
char16_t GetControlCharacter(const SDL_Keysym& key, Key virtualKey) {
  const bool withControl = key.mod & KMOD_CTRL, withAlt = key.mod & KMOD_ALT;
  if (withAlt) return 0;
  if (withControl && virtualKey >= Key::A && virtualKey <= Key::Z) return char16_t(int(virtualKey) - int(Key::A) + 1);
  if (virtualKey == Key::Backspace) return withControl ? 127 : 8;
  if (virtualKey == Key::Enter) return withControl ? 10 : 13;
  if (virtualKey == Key::Tab || virtualKey == Key::Escape) return withControl ? 0 : char16_t(virtualKey);
  return 0;
}

void TranslateKey(const SDL_KeyboardEvent& event, const Deliver& deliver) {
  const Key virtualKey = GetVirtualKey(event.keysym);
  if (virtualKey == Key::None) return;
  const bool isDown = event.type == SDL_KEYDOWN;
  SetKey(virtualKey, isDown);
  Message message{isDown ? MessageKind::KeyDown : MessageKind::KeyUp};
  message.key = virtualKey;
  message.flags = 1 | (std::uint32_t(event.keysym.scancode) & 255) << 16;
  if (event.repeat || !isDown) message.flags |= KeyWasDown;
  if (!isDown) message.flags |= 1u << 31;
  deliver(message);
  if (!isDown) return;
  message.character = GetControlCharacter(event.keysym, virtualKey);
  message.kind = MessageKind::Character;
  if (message.character) deliver(message);
}

void TranslateText(const SDL_TextInputEvent& event, const Deliver& deliver) {
  char* utf16 = SDL_iconv_string("UTF-16LE", "UTF-8", event.text, std::strlen(event.text) + 1);
  if (!utf16) return;
  for (const char* at = utf16; at[0] || at[1]; at += 2) {
    Message message{MessageKind::Character};
    std::memcpy(&message.character, at, 2);
    message.flags = 1;
    deliver(message);
  }
  SDL_free(utf16);
}

void TranslateWindow(const SDL_WindowEvent& event, const Deliver& deliver) {
  if (event.event != SDL_WINDOWEVENT_FOCUS_GAINED && event.event != SDL_WINDOWEVENT_FOCUS_LOST) return;
  Message message{MessageKind::Activate};
  message.active = event.event == SDL_WINDOWEVENT_FOCUS_GAINED;
  // What is let go elsewhere is never reported.
  if (!message.active)
    for (unsigned char& key : keyboard) key &= 1;
  deliver(message);
}

}  // namespace

void TranslateEvent(const SDL_Event& event, const PictureArea& area, const Deliver& deliver) {
  switch (event.type) {
    case SDL_MOUSEMOTION:
      return deliver(At(MessageKind::MouseMove, area, event.motion.x, event.motion.y));
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
      return TranslateButton(event.button, area, deliver);
    case SDL_MOUSEWHEEL:
      return TranslateWheel(event.wheel, area, deliver);
    case SDL_KEYDOWN:
    case SDL_KEYUP:
      return TranslateKey(event.key, deliver);
    case SDL_TEXTINPUT:
      return TranslateText(event.text, deliver);
    case SDL_WINDOWEVENT:
      return TranslateWindow(event.window, deliver);
    default:
      return;
  }
}

void GetKeyboardState(unsigned char (&table)[256]) {
  std::memcpy(table, keyboard, sizeof table);
}

}  // namespace platform
