#include "gui/controls/TextGrid.h"

#include <algorithm>

#include "foundation/Markup.h"
#include "gui/Drawing.h"

using quorvex_helpers::ApplyMarkup;
using quorvex_helpers::ExpandTabMarkers;

std::string TextGrid::Format(CFontRender* font, int spacing) const {
  std::vector<int> widths;
  for (const auto& cells : rows) {
    widths.resize(std::max(widths.size(), cells.size()));
    for (std::size_t c = 0; c < cells.size(); ++c)
      if (cells[c].aligned)
        widths[c] =
            std::max(widths[c], static_cast<int>(MeasureWidth(font, ExpandTabMarkers(ApplyMarkup(cells[c].text)))));
  }
  const int tab = std::max(1, static_cast<int>(4 * MeasureWidth(font, " ")));
  std::string text;
  for (const auto& cells : rows) {
    std::string line;
    int pending = 0;
    for (std::size_t c = 0; c < cells.size(); ++c) {
      if (!cells[c].aligned) {
        line += cells[c].text;
        continue;
      }
      const std::size_t start = ApplyMarkup(line).size();
      line.append(static_cast<std::size_t>(pending), '|');
      line += cells[c].text;
      const int width = static_cast<int>(MeasureWidth(font, ExpandTabMarkers(ApplyMarkup(cells[c].text), start)));
      pending = std::max(0, widths[c] / tab + spacing - width / tab);
    }
    text += "`" + line;
  }
  return text;
}
