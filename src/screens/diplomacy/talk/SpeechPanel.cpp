// What the partner says, and under it what the player can answer.
#include <algorithm>

#include "ai/talks/Talk.h"
#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "engine/FontRender.h"
#include "foundation/Markup.h"
#include "foundation/Text.h"
#include "race/CRace.h"
#include "screens/common/ScreenPointer.h"
#include "screens/diplomacy/talk/TalkScreen.h"

namespace talkView {

namespace {

constexpr int centre = 436, noticeY = 341, lineStep = 16;
constexpr int linesUnderTitle = 2, underTitle = 344;  // a longer speech goes without its title
constexpr float speechSize = 11, noticeSize = 16;

void WriteCentred(CAsh& game, const std::string& text, int y, float size, u32 colour = textColour) {
  const int x = std::max(centre - MeasureWritten(game, text, size) / 2, speechArea.left);
  Write(game, Shorten(game, text, size, speechArea.right - x), x, y, size, colour);
}

void WriteSpeaker(CAsh& game) {
  constexpr float size = 10;
  constexpr int titleLayer = 150, y = 325;
  const std::string title = ToUpperCopy(
      FormatString("%1% %2%", talks::GetPartner().governmentName, diplomacyMiscText[DiplomacyText::AfterGovernment]));
  const int x = centre - MeasureWritten(game, TrimmedString(title), size, true) / 2;
  game.DrawText(title, true, *game.renderBatch, titleLayer, size, std::max(x, speechArea.left), y, captionColour, 0);
}

}  // namespace

// All lines begin where the first one is centred, unless that would take one of them out of the panel.
SpeechBlock LayOutSpeech(CAsh& game, const std::string& text) {
  constexpr std::size_t longestLine = 75;
  constexpr int width = 450;
  SpeechBlock block{};
  int widest = 0;
  // Measured as drawn: on a low screen the letters don't shrink with the panel.
  for (std::size_t length = longestLine; length > 0; --length) {
    block.lines = WrapTextToLines(text, length);
    widest = 0;
    for (const std::string& line : block.lines) widest = std::max(widest, MeasureWritten(game, line, speechSize));
    if (widest <= width) break;
  }
  if (block.lines.empty()) return block;
  const int count = int(block.lines.size());
  const int centred = centre - MeasureWritten(game, block.lines[0], speechSize) / 2;
  const int x = std::max(std::min(centred, speechArea.right - widest), speechArea.left);
  const int y = std::max(340 + lineStep - game.GetFont(speechSize, {})->lineHeight * count / 2,
                         count <= linesUnderTitle ? underTitle : speechArea.top);
  block.area = {x, y, x + widest, y + lineStep * count};
  return block;
}

void DrawSpeech(CAsh& game) {
  const DiplomacyContext& talk = diplomacyContext;
  const std::string text = talks::GetSpeechText();
  if (text.empty()) return;
  if (talk.speechKind == SpeechKind::NotOpen) return Write(game, text, 300, noticeY, noticeSize);
  const Reply answer = talk.speechKind == SpeechKind::Answer ? Reply(talk.speechLineId) : Reply::None;
  if (talk.speechKind == SpeechKind::Request || answer == Reply::ConnectionEstablished ||
      answer == Reply::ConnectionRefused) {
    return WriteCentred(game, text, noticeY, noticeSize);
  }
  SpeechBlock block = LayOutSpeech(game, text);
  const bool garbled = talk.speechKind == SpeechKind::Greeting && !talks::IsTranslated();
  if (garbled) {
    block.lines.resize(1);
    const int y = std::max(366, block.area.top + lineStep + 5);
    WriteCentred(game, diplomacyMiscText[DiplomacyText::TranslatorNeeded], y, speechSize, paleRed);
  } else if (block.lines.size() <= linesUnderTitle) {
    WriteSpeaker(game);
  }
  int y = block.area.top;
  for (const std::string& line : block.lines) {
    Write(game, line, block.area.left, y, speechSize);
    y += lineStep;
  }
}

void DrawOptions(CAsh& game, const ScreenPointer& pointer) {
  const std::vector<talks::TalkRow> rows = talks::GetRows();
  const std::optional<int> hovered = FindOptionRow(pointer.x, pointer.y);
  for (int i = 0; i < int(rows.size()); ++i) {
    const IntRect area = GetOptionRow(i);
    const bool lit = hovered == i && pointer.x < area.right;
    Write(game, rows[i].text, area.left, area.top, speechSize, lit ? litColour : textColour);
    if (lit) ShowDescription(rows[i].description);
  }
}

}  // namespace talkView
