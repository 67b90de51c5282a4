// The one-line entry that several screens share. The screen that opens it says where it stands and takes the text.
#include "app/TextEntry.h"
#include "app/CAsh.h"
#include "engine/FontRender.h"
#include "engine/RenderBatch.h"
#include "engine/TextureManager.h"
#include "foundation/Geometry.h"
#include "foundation/Numbers.h"
#include "foundation/Random.h"
#include "foundation/Screen.h"
#include "foundation/Signals.h"
#include "foundation/Text.h"

namespace {

constexpr u32 maxUnits = 30;
constexpr int maxWidth = 125;  // pixels

std::string GetEntryText(const TextEntry& entry) {
  std::wstring wide;
  for (u32 i = 0; i < entry.textEntryLength; ++i) wide += wchar_t(entry.textEntryBuffer[i]);
  return WideToUtf8(wide);
}

bool HasRoom(CAsh& game, const TextEntry& entry) {
  return entry.textEntryLength < maxUnits &&
         game.GetFont(12, {.bold = true})->MeasureText(GetEntryText(entry)) <= maxWidth;
}

}  // namespace

std::map<Screen, std::function<void(CAsh&, const std::string&)>>& GetTextEntryTargets() {
  static std::map<Screen, std::function<void(CAsh&, const std::string&)>> targets;
  return targets;
}

void OpenTextEntry(CAsh& game, int x, int y, const std::string& text) {
  TextEntry& entry = game.textEntry;
  entry = {};
  entry.textEntryActive = 1;
  entry.textEntryX = x;
  entry.textEntryY = y;
  for (const wchar_t letter : Utf8ToWide(text)) {
    if (letter <= 0xffff && entry.textEntryLength + 1 < std::size(entry.textEntryBuffer))
      entry.textEntryBuffer[entry.textEntryLength++] = char16_t(letter);
  }
}

void RegisterTextEntry() {
  InitAppSignals().screenChanged.Connect(&GetTextEntryTargets(), [](Screen, Screen) {
    if (pAsh) pAsh->textEntry = {};
  });
}

void CAsh::TextEntryOnChar(char16_t character) {
  if (!textEntry.textEntryActive) return;
  switch (character) {
    case enterCharacter:
      textEntry.textEntryActive = 0;
      if (textEntry.textEntryLength == 0) return;
      CommitTextEntry();
      PlayInterfaceSound("uiSelectionClick");
      return;
    case backspaceCharacter:
      if (textEntry.textEntryLength > 0) textEntry.textEntryBuffer[--textEntry.textEntryLength] = 0;
      return;
    case escapeCharacter:
      textEntry = {};
      return;
    case tabCharacter:
      return;
    default:
      break;
  }
  const bool surrogate = character >= 0xd800 && character < 0xe000;
  if (character < 32 || surrogate || (character == 32 && textEntry.textEntryLength == 0) || !HasRoom(*this, textEntry))
    return;
  textEntry.textEntryBuffer[textEntry.textEntryLength++] = character;
  textEntry.textEntryBuffer[textEntry.textEntryLength] = 0;
}

void CAsh::CommitTextEntry() {
  const auto& targets = GetTextEntryTargets();
  const auto target = targets.find(currentScreenId);
  const std::string text = GetEntryText(textEntry);
  textEntry.textEntryLength = 0;
  if (target != targets.end()) target->second(*this, text);
}

void BlinkCaret(CAsh& game, RenderBatch& batch, int size, bool bold, bool mainFace) {
  TextEntry& entry = game.textEntry;
  entry.caretBlink = !entry.caretBlink;
  const auto toScreen = [&](float down) {
    return VirtualToScreen(float(entry.textEntryX), float(entry.textEntryY) + down, backBufferWidth, backBufferHeight,
                           false);
  };
  constexpr int layer = 30;
  float width = 0;
  if (entry.textEntryLength > 0) {
    const std::string text = GetEntryText(entry);
    CFontRender* font = game.GetFont(float(size), {.bold = bold, .mainFace = mainFace});
    const Vector2 place = toScreen(-3.3f);
    batch.AddTextLine(font, text, RoundNearestInt(place.x),
                      RoundNearestInt(place.y - (backBufferHeight < 800 ? 1.0f : 0.0f)), 0xffffff, 255, layer);
    width = float(font->MeasureText(text));
  }
  if (!entry.caretBlink) return;
  const int slice = 30 + 7 * RandomInt(0, 10, looksTwister);
  const Vector2 place = toScreen(9);
  const float scale = GetUiScale();
  batch.AddSprite(place.x + width, place.y, game.textureManager->GetTexturePtr("misc\\lex.tga"),
                  {.source = IntRect{slice, 215, slice + 7, 217}, .scale = Vector2{scale, scale}, .layer = layer});
}
