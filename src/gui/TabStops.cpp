#include "gui/TabStops.h"

#include <algorithm>
#include <cmath>

#include "foundation/Markup.h"
#include "gui/Drawing.h"

namespace {

// Goes along a line, text by text and tab by tab.
class Ruler {
 public:
  explicit Ruler(CFontRender* font) : tab_(std::max(1.0f, std::floor(4 * MeasureWidth(font, " ")))) {}

  void Write(float width) {
    place_ += width;
    afterText_ = true;
  }
  void Tab() {
    place_ = GetStop(tab_ / 4);
    afterText_ = false;
  }
  // The next stop that leaves this much room after a text.
  float GetStop(float room) const {
    const float next = (std::floor(place_ / tab_) + 1) * tab_;
    return afterText_ && next - place_ < room ? next + tab_ : next;
  }
  float GetPlace() const { return place_; }
  float GetTab() const { return tab_; }

 private:
  float tab_, place_ = 0;
  bool afterText_ = false;
};

std::vector<PlacedPiece> Place(CFontRender* font, const std::string& line, Ruler& ruler) {
  constexpr char tabMark = '\x1f';  // the pieces would come with their tabs as blanks
  std::string marked = line;
  std::ranges::replace(marked, '|', tabMark);
  std::vector<PlacedPiece> placed;
  for (const ColouredPiece& piece : SplitMarkupLine(marked, standardTextColour)) {
    for (std::size_t at = 0; at < piece.text.size();) {
      if (piece.text[at] == tabMark) {
        ruler.Tab();
        ++at;
        continue;
      }
      const std::string text = piece.text.substr(at, piece.text.find(tabMark, at) - at);
      const float left = ruler.GetPlace();
      ruler.Write(MeasureWidth(font, text));
      placed.push_back({text, piece.colour, left, ruler.GetPlace()});
      at += text.size();
    }
  }
  return placed;
}

}  // namespace

std::vector<PlacedPiece> PlacePieces(CFontRender* font, const std::string& line) {
  Ruler ruler(font);
  return Place(font, line, ruler);
}

std::string AlignColumns(CFontRender* font, const TextCells& cells, int spacing) {
  std::size_t columns = 0;
  for (const auto& row : cells.rows) columns = std::max(columns, row.size());
  std::vector<std::string> lines(cells.rows.size());
  float column = 0;
  for (std::size_t c = 0; c < columns; ++c) {
    float next = column;
    for (std::size_t r = 0; r < lines.size(); ++r) {
      const auto& row = cells.rows[r];
      if (c >= row.size() || row[c].text.empty()) continue;
      Ruler ruler(font);
      Place(font, lines[r], ruler);
      for (bool isApart = c == 0 || !row[c].aligned; !isApart; isApart = ruler.GetPlace() >= column) {
        lines[r] += '|';
        ruler.Tab();
      }
      lines[r] += row[c].text;
      Ruler whole(font);
      Place(font, lines[r], whole);
      if (row[c].aligned) next = std::max(next, whole.GetStop(whole.GetTab() / 2));
    }
    column = next + float(spacing) * Ruler(font).GetTab();
  }
  std::string text;
  for (const std::string& line : lines) text += (&line == &lines.front() ? "" : "`") + line;
  return text;
}
