#include "gui/controls/TextGrid.h"

#include <algorithm>
#include <cmath>

#include "foundation/Markup.h"
#include "gui/Drawing.h"

using quorvex_helpers::ApplyMarkup;

// With tab stops as hover texts have them.
static float MeasureTabbed(CFontRender* font, const std::string& text, float tab) {
  const std::string plain = ApplyMarkup(text);
  float x = 0;
  for (std::size_t at = 0, end = 0; at <= plain.size(); at = end + 1) {
    end = std::min(plain.find('|', at), plain.size());
    if (at > 0) x = (std::floor(x / tab) + 1) * tab;
    x += MeasureWidth(font, plain.substr(at, end - at));
  }
  return x;
}

std::string TextGrid::Format(CFontRender* font, int spacing) const {
  const float tab = std::max(1.0f, std::floor(4 * MeasureWidth(font, " ")));
  const auto countTabs = [&](const std::string& line) {
    return static_cast<int>(MeasureTabbed(font, line, tab) / tab);
  };
  std::vector<int> widths;  // in tabs
  for (const auto& cells : rows) {
    widths.resize(std::max(widths.size(), cells.size()));
    for (std::size_t c = 0; c < cells.size(); ++c)
      if (cells[c].aligned) widths[c] = std::max(widths[c], countTabs(cells[c].text));
  }
  std::string text;
  for (const auto& cells : rows) {
    std::string line;
    int pending = 0;
    for (std::size_t c = 0; c < cells.size(); ++c) {
      if (!cells[c].aligned) {
        line += cells[c].text;
        continue;
      }
      line.append(static_cast<std::size_t>(pending), '|');
      const int start = countTabs(line);
      line += cells[c].text;
      pending = std::max(0, widths[c] + spacing - (countTabs(line) - start));
    }
    text += "`" + line;
  }
  return text;
}
