#pragma once

#include <memory>
#include <string>
#include <string_view>

namespace platform {

// Makes a TrueType file's faces known to this program only. False when the file can't be read as a font. In
// FontFaces.cpp.
bool AddFontFile(std::string_view path);
// Whether one of them has a face of this family; letter case is ignored.
bool HasFontFamily(std::string_view family);

struct FontOptions {
  std::string face = {};  // the family's name, letter case ignored
  float pointSize = 12;   // at 96 dots per inch: 12 points are 16 pixels
  int weight = 400;       // 700 is bold
  bool italic = false;
};

// One face in one size, for drawing texts through a SpriteList. Glyphs are drawn once and kept on textures that all
// fonts share. A family that isn't known is replaced by the first one that is; a missing bold or italic face is made
// from the regular one. Without a device or any font file a character is 2 / 3 of the point size wide.
class Font {
 public:
  static std::shared_ptr<Font> Create(const FontOptions& options);
  ~Font();
  Font(const Font&) = delete;
  Font& operator=(const Font&) = delete;

  int GetPixelHeight() const;  // of the characters, without the room above and below
  int GetLineHeight() const;

  // The width in pixels that the text takes when it is drawn, with kerning. One line: control characters take no room.
  int Measure(std::string_view utf8) const;
  int Measure(std::wstring_view text) const;

  struct Impl;
  explicit Font(std::unique_ptr<Impl> impl);
  Impl& GetImpl() const { return *impl_; }  // for the platform's own drawing

 private:
  std::unique_ptr<Impl> impl_;
};

}  // namespace platform
