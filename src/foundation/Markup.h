// Marks inside texts, and how texts are broken and cut to fit.
//
//   `                        line break
//   |                        blanks up to the next column that is a multiple of 4
//   {font colour='FFCC33'}   colour from here on; 'default' for the text's own
//   $NAME$                   the quest variable of that name
#pragma once

#include <cstddef>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "foundation/FontStyle.h"
#include "foundation/Geometry.h"
#include "foundation/Ids.h"

// The colour from a byte of the plain text on, in the text form.
struct MarkupRun {
  std::size_t start = 0;
  bool isDefault = true;
  u32 colour = 0;
};

// The value of a quest variable; set by the quests. While it is empty no variable has a value.
extern std::function<std::string(const std::string&)> scriptVariableValue;

// Width of a text in pixels; set by whoever has the fonts. While it is empty, a rule of thumb stands in, so that rules
// and tests run without fonts.
extern std::function<int(const std::string& text, float size, FontStyle style)> measureText;

// measureText or the rule of thumb.
int MeasureTextWidth(const std::string& text, float size, FontStyle style);

// Lines of words that are no longer than the maximum; a longer word has a line to itself.
std::vector<std::string> WrapTextToLines(std::string_view text, std::size_t maximumCharacters);

namespace quorvex_helpers {

// The text without its font tags.
std::string ApplyMarkup(std::string_view text, std::vector<MarkupRun>* runs = nullptr);

std::string ExpandTabMarkers(std::string_view text, std::size_t startColumn = 0);
std::wstring ExpandTabMarkers(std::wstring_view text, std::size_t startColumn = 0);

// With repeat also the variables that stand in variables.
std::string ReplaceScriptVariables(std::string_view text, bool repeat = false);

// The greatest number of characters a line, up to the start length, at which no line is wider than the width.
int MeasureWrappedText(std::string_view text, int startLength, int width, float size, bool bold);

// The lines of a marked-up text in a box. Each keeps its marks and can be shown by itself.
std::vector<std::string> LayoutMarkupText(std::string_view text, const std::function<int(const std::string&)>& measure,
                                          int width);

enum class CutMode { WithDot, AtBlank };
// Shortens a text until it fits into the box's width.
std::string FitTextToWidth(const std::string& text, float size, FontStyle style, CutMode cutMode, const FLOATRECT& box);

}  // namespace quorvex_helpers
