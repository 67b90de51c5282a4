#pragma once

#include <ft2build.h>
#include FT_FREETYPE_H

#include <memory>
#include <string>

namespace platform {

struct FontOptions;

// A face of one of the program's font files, in one size. What the file lacks of weight and slant is made up.
class FontFace {
 public:
  // The face that comes nearest; with a character, among those that have it. Null when there is none.
  static std::unique_ptr<FontFace> Open(const FontOptions& options, int pixelHeight, char32_t character = 0);
  ~FontFace();
  FontFace(const FontFace&) = delete;
  FontFace& operator=(const FontFace&) = delete;

  bool Has(char32_t character) const { return FT_Get_Char_Index(face_, character) != 0; }
  // The letter's outline and advance, ready to be rendered; null when the file is damaged there.
  FT_GlyphSlot Load(FT_UInt letter) const;
  int GetKerning(FT_UInt before, FT_UInt after) const;
  // Room for the highest and the lowest letters, accents included, when the file tells it.
  void GetHeights(int& above, int& below) const;
  FT_Face Get() const { return face_; }

 private:
  FontFace() = default;

  FT_Face face_ = nullptr;
  std::shared_ptr<const std::string> file_;  // the face reads from it
  bool makeBold_ = false, makeItalic_ = false;
};

}  // namespace platform
