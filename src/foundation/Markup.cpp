#include "foundation/Markup.h"

#include <algorithm>
#include <optional>
#include <set>

#include "foundation/Log.h"
#include "foundation/Numbers.h"
#include "foundation/Text.h"

std::function<std::string(const std::string&)> scriptVariableValue;
std::function<int(const std::string&, float, FontStyle)> measureText;

namespace {

// --- Font tags

struct FontTag {
  std::size_t length;
  bool isDefault;
  u32 colour;
};

u32 SwapRedAndBlue(u32 colour) {
  return (colour & 0xFF) << 16 | (colour & 0xFF00) | (colour >> 16 & 0xFF);
}

std::string_view SkipBlanks(std::string_view text) {
  return text.substr(std::min(text.find_first_not_of(' '), text.size()));
}

bool TakeWord(std::string_view& text, std::string_view word) {
  if (ToLowerCopy(text.substr(0, word.size())) != word) return false;
  text.remove_prefix(word.size());
  return true;
}

// The tag at the beginning of the text. A "{" that begins no complete one is plain text.
std::optional<FontTag> ReadFontTag(std::string_view text) {
  std::string_view rest = text;
  if (!rest.starts_with('{')) return std::nullopt;
  rest = SkipBlanks(rest.substr(1));
  if (!TakeWord(rest, "font") || !rest.starts_with(' ')) return std::nullopt;
  rest = SkipBlanks(rest);
  if (!TakeWord(rest, "colour")) return std::nullopt;
  rest = SkipBlanks(rest);
  if (!TakeWord(rest, "=")) return std::nullopt;
  rest = SkipBlanks(rest);
  if (!rest.starts_with('\'') && !rest.starts_with('"')) return std::nullopt;
  const std::size_t quote = rest.find(rest[0], 1);
  if (quote == std::string_view::npos) return std::nullopt;
  const std::string value = ToLowerCopy(TrimmedString(rest.substr(1, quote - 1)));
  rest = SkipBlanks(rest.substr(quote + 1));
  if (!rest.starts_with('}')) return std::nullopt;
  const std::size_t length = text.size() - rest.size() + 1;
  if (value == "default") return FontTag{length, true, 0};
  if (value.empty() || value.size() > 8 || value.find_first_not_of("0123456789abcdef") != std::string::npos) {
    return std::nullopt;
  }
  return FontTag{length, false, SwapRedAndBlue(u32(std::stoul(value, nullptr, 16)))};
}

// --- Characters

std::size_t CountCharacters(std::string_view text) {
  return std::size_t(
      std::count_if(text.begin(), text.end(), [](char c) { return (static_cast<unsigned char>(c) & 0xC0) != 0x80; }));
}

// Bytes of the character at the beginning of the text.
std::size_t GetCharacterSize(std::string_view text) {
  std::size_t size = 1;
  while (size < text.size() && (static_cast<unsigned char>(text[size]) & 0xC0) == 0x80) ++size;
  return size;
}

void DropLastCharacter(std::string& text) {
  while (!text.empty() && (static_cast<unsigned char>(text.back()) & 0xC0) == 0x80) text.pop_back();
  if (!text.empty()) text.pop_back();
}

template <class Text, class IsFirstByte>
Text ExpandTabs(const Text& text, std::size_t column, IsFirstByte isFirstByte) {
  Text result;
  for (const auto c : text) {
    if (c == '|') {
      const std::size_t blanks = 4 - column % 4;
      result.append(blanks, ' ');
      column += blanks;
    } else {
      result += c;
      column = c == '`' || c == '\n' ? 0 : column + isFirstByte(c);
    }
  }
  return result;
}

// --- Lines of a marked-up text

using Measure = std::function<int(const std::string&)>;

bool Fits(std::string_view line, const Measure& measure, int width) {
  return measure(quorvex_helpers::ExpandTabMarkers(quorvex_helpers::ApplyMarkup(line))) <= width;
}

// Where the line ends: at the last blank before which everything fits, else between two characters, else at the end.
std::size_t FindLineEnd(std::string_view text, const Measure& measure, int width) {
  std::size_t lastBlank = 0, firstEnd = 0;
  bool hasWord = false;
  for (std::size_t at = 0;;) {
    if (const auto tag = ReadFontTag(text.substr(at))) {
      at += tag->length;
      continue;
    }
    const bool isEnd = at >= text.size();
    if (hasWord && (isEnd || text[at] == ' ')) {
      if (!Fits(text.substr(0, at), measure, width)) break;
      lastBlank = at;
    }
    if (isEnd) return text.size();
    hasWord |= text[at] != ' ';
    at += GetCharacterSize(text.substr(at));
    if (hasWord && firstEnd == 0) firstEnd = at;
  }
  if (lastBlank > 0) return lastBlank;
  std::size_t end = firstEnd;
  for (std::size_t at = end; at < text.size();) {
    const auto tag = ReadFontTag(text.substr(at));
    at += tag ? tag->length : GetCharacterSize(text.substr(at));
    if (!Fits(text.substr(0, at), measure, width)) break;
    end = at;
  }
  return end;
}

// The tag whose colour still holds at the end of the line; empty in the text's own colour.
std::string FindOpenTag(std::string_view line) {
  std::string open;
  for (std::size_t at = 0; at < line.size();) {
    const auto tag = ReadFontTag(line.substr(at));
    if (tag) open = tag->isDefault ? std::string() : std::string(line.substr(at, tag->length));
    at += tag ? tag->length : 1;
  }
  return open;
}

// --- Cutting a text to a width

// Ends the cut text with a "." in place of its last character. True when a blank at the cut makes that needless.
bool MarkCut(std::string& text, char lastDropped) {
  if (lastDropped == ' ' || text.back() == ' ') return true;
  DropLastCharacter(text);
  if (!text.empty() && (text.back() == ' ' || text.back() == '(' || text.back() == '[')) {
    text.pop_back();
  } else {
    text += '.';
  }
  return false;
}

}  // namespace

int MeasureTextWidth(const std::string& text, float size, FontStyle style) {
  if (measureText) return measureText(text, size, style);
  const float height = style.scaleToScreen ? ScaleToScreenHeight(size, float(backBufferHeight)) : size;
  return RoundNearestInt(float(CountCharacters(text)) * height * 2 / 3);
}

std::vector<std::string> WrapTextToLines(std::string_view text, std::size_t maximumCharacters) {
  std::vector<std::string> lines;
  std::size_t length = 0;
  for (const std::string& word : Split(text, ' ')) {
    if (word.empty()) continue;
    const std::size_t characters = CountCharacters(word);
    if (lines.empty() || length + 1 + characters > maximumCharacters) {
      lines.push_back(word);
      length = characters;
    } else {
      lines.back().append(" ").append(word);
      length += 1 + characters;
    }
  }
  return lines;
}

namespace quorvex_helpers {

std::string ApplyMarkup(std::string_view text, std::vector<MarkupRun>* runs) {
  std::string result;
  for (std::size_t at = 0; at < text.size();) {
    if (const auto tag = ReadFontTag(text.substr(at))) {
      if (runs) runs->push_back({result.size(), tag->isDefault, tag->colour});
      at += tag->length;
    } else {
      result += text[at++];
    }
  }
  return result;
}

std::string ExpandTabMarkers(std::string_view text, std::size_t startColumn) {
  return ExpandTabs(std::string(text), startColumn,
                    [](char c) { return (static_cast<unsigned char>(c) & 0xC0) != 0x80 ? 1u : 0u; });
}

std::wstring ExpandTabMarkers(std::wstring_view text, std::size_t startColumn) {
  return ExpandTabs(std::wstring(text), startColumn, [](wchar_t) { return 1u; });
}

std::string ReplaceScriptVariables(std::string_view text, bool repeat) {
  std::string current(text);
  for (int pass = 0; pass < (repeat ? 10 : 1); ++pass) {
    std::string result;
    std::size_t at = 0;
    for (std::size_t begin; (begin = current.find('$', at)) != std::string::npos;) {
      const std::size_t end = current.find('$', begin + 1);
      if (end == std::string::npos) {
        // Screens ask each frame; once is enough.
        static std::set<std::string> logged;
        if (logged.insert(current).second) {
          WriteLog(logs::misc, FormatString("Expected ending '$' in: %1%", current), false);
        }
        break;
      }
      const std::string name = current.substr(begin + 1, end - begin - 1);
      const std::string value = scriptVariableValue ? scriptVariableValue(name) : std::string();
      result.append(current, at, begin - at).append(value.empty() ? current.substr(begin, end + 1 - begin) : value);
      at = end + 1;
    }
    result.append(current, at);
    if (result == current) break;
    current = std::move(result);
  }
  return current;
}

int MeasureWrappedText(std::string_view text, int startLength, int width, float size, bool bold) {
  for (int length = startLength; length > 0; --length) {
    const std::vector<std::string> lines = WrapTextToLines(text, std::size_t(length));
    const bool fits = std::all_of(lines.begin(), lines.end(), [&](const std::string& line) {
      return MeasureTextWidth(line, size, {.bold = bold}) <= width;
    });
    if (fits) return length;
  }
  return startLength;
}

std::vector<std::string> LayoutMarkupText(std::string_view text, const Measure& measure, int width) {
  std::vector<std::string> lines;
  if (!measure) return lines;
  std::string openTag;
  for (const std::string& paragraph : Split(SkipBlanks(text), '`')) {
    std::string rest = openTag + paragraph;
    for (bool isFirst = true; isFirst || !ApplyMarkup(rest).empty(); isFirst = false) {
      const std::size_t end = FindLineEnd(rest, measure, width);
      lines.push_back(rest.substr(0, end));
      openTag = FindOpenTag(lines.back());
      rest = openTag + rest.substr(std::min(rest.size(), end + (end < rest.size() && rest[end] == ' ')));
    }
    openTag = FindOpenTag(rest);
  }
  return lines;
}

std::string FitTextToWidth(const std::string& text, float size, FontStyle style, CutMode cutMode,
                           const FLOATRECT& box) {
  const FLOATRECT pixels =
      VirtualRectToScreen(box.left, box.top, box.right, box.bottom, backBufferWidth, backBufferHeight, false);
  const int room = RoundNearestInt(pixels.right - pixels.left);
  const auto fits = [&](const std::string& part) { return MeasureTextWidth(part, size, style) <= room; };
  if (fits(text)) return text;
  std::string cut = text;
  while (!cut.empty() && !fits(cut)) DropLastCharacter(cut);
  if (cut.empty()) return cut;
  if (cutMode == CutMode::AtBlank) {
    if (const std::size_t blank = cut.rfind(' '); blank != std::string::npos) cut.resize(blank);
    return cut;
  }
  const bool metBlank = MarkCut(cut, text[cut.size()]);
  if (text.back() == ')' || text.back() == ']') {
    const std::size_t open = text.rfind(text.back() == ')' ? '(' : '[', text.size() - 2);
    if (open != std::string::npos && open < cut.size()) {
      if (metBlank) DropLastCharacter(cut);
      cut += text.back();
    }
  }
  return cut;
}

}  // namespace quorvex_helpers
