// A font at one size and weight: draws lines of text and measures them. Widths are remembered, because layouts, clicks
// and tooltips ask for the same texts every frame.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>

#include "foundation/Ids.h"

namespace platform {
class Font;
class SpriteList;
}  // namespace platform

struct FontDescription {
  std::string faceName;
  float pointSize = 12;
  int weight = 400;  // 700 bold
  bool italic = false;
  int pixelHeight = 0;  // of the characters; set when the font is made
  int lineHeight = 0;   // from line to line; set when the font is made
};

class CFontRender : public FontDescription {
 public:
  explicit CFontRender(const FontDescription& description);
  ~CFontRender();
  CFontRender(const CFontRender&) = delete;
  CFontRender& operator=(const CFontRender&) = delete;

  // One line with its top left corner at the pixel (x, y). The colour has red in its lowest byte, alpha runs from 0 to
  // 255. A shadow is drawn when one of its offsets is above 0.
  void AddText(platform::SpriteList& list, const std::string& text, int x, int y, u32 colour, float alpha, int shadowX,
               int shadowY) const;

  // The same at once, on the current surface. Gives the text's width.
  int DrawText(const std::string& text, int x, int y, u32 colour, float alpha, int shadowX, int shadowY);

  int MeasureText(std::string_view text);
  int MeasureText(const std::wstring& text);

 private:
  struct TextHash {
    using is_transparent = void;
    size_t operator()(std::string_view text) const { return std::hash<std::string_view>()(text); }
  };

  std::shared_ptr<platform::Font> font;
  std::unordered_map<std::string, int, TextHash, std::equal_to<>> widths;
};
