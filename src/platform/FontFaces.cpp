#include "platform/FontFaces.h"

#include FT_SYNTHESIS_H
#include FT_TRUETYPE_TABLES_H

#include <algorithm>
#include <vector>

#include "platform/Font.h"
#include "platform/Paths.h"

namespace platform {
namespace {

struct KnownFace {
  std::shared_ptr<const std::string> file;
  FT_Long index;
  std::string family;  // lower case
  bool isBold, isItalic;
};

std::vector<KnownFace>& KnownFaces() {
  static std::vector<KnownFace> faces;
  return faces;
}

FT_Library Library() {
  static const FT_Library library = [] {
    FT_Library made = nullptr;
    FT_Init_FreeType(&made);
    return made;
  }();
  return library;
}

// Null when the bytes hold no such face.
FT_Face OpenFile(const std::string& bytes, FT_Long index) {
  FT_Face face = nullptr;
  const auto* data = reinterpret_cast<const FT_Byte*>(bytes.data());
  return FT_New_Memory_Face(Library(), data, static_cast<FT_Long>(bytes.size()), index, &face) == 0 ? face : nullptr;
}

std::string LowerCase(std::string_view written) {
  std::string text(written);
  for (char& c : text) c = c >= 'A' && c <= 'Z' ? char(c + 32) : c;
  return text;
}

bool HasCharacter(const KnownFace& known, char32_t character) {
  const FT_Face face = OpenFile(*known.file, known.index);
  const bool has = face && FT_Get_Char_Index(face, character) != 0;
  FT_Done_Face(face);
  return has;
}

// The family counts before weight and slant.
const KnownFace* FindFace(const FontOptions& options, char32_t character) {
  const std::string family = LowerCase(options.face);
  const KnownFace* best = nullptr;
  int bestScore = -1;
  for (const KnownFace& face : KnownFaces()) {
    const int score =
        (face.family == family) * 4 + (face.isBold == (options.weight >= 600)) * 2 + (face.isItalic == options.italic);
    if (score <= bestScore || (character && !HasCharacter(face, character))) continue;
    best = &face;
    bestScore = score;
  }
  return best;
}

}  // namespace

bool AddFontFile(std::string_view path) {
  auto bytes = std::make_shared<std::string>();
  if (!ReadWholeFile(path, *bytes)) return false;
  FT_Long count = 1;
  for (FT_Long i = 0; i < count; ++i) {
    const FT_Face face = OpenFile(*bytes, i);
    if (!face) return i > 0;
    count = face->num_faces;
    KnownFaces().push_back({bytes, i, LowerCase(face->family_name ? face->family_name : ""),
                            (face->style_flags & FT_STYLE_FLAG_BOLD) != 0,
                            (face->style_flags & FT_STYLE_FLAG_ITALIC) != 0});
    FT_Done_Face(face);
  }
  return true;
}

bool HasFontFamily(std::string_view family) {
  const std::string wanted = LowerCase(family);
  return std::ranges::any_of(KnownFaces(), [&](const KnownFace& face) { return face.family == wanted; });
}

std::unique_ptr<FontFace> FontFace::Open(const FontOptions& options, int pixelHeight, char32_t character) {
  const KnownFace* known = FindFace(options, character);
  if (!known) return nullptr;
  std::unique_ptr<FontFace> face(new FontFace());
  face->file_ = known->file;
  face->face_ = OpenFile(*known->file, known->index);
  if (!face->face_) return nullptr;
  face->makeBold_ = options.weight >= 600 && !known->isBold;
  face->makeItalic_ = options.italic && !known->isItalic;
  FT_Set_Pixel_Sizes(face->face_, 0, static_cast<FT_UInt>(pixelHeight));
  return face;
}

FontFace::~FontFace() {
  FT_Done_Face(face_);
}

FT_GlyphSlot FontFace::Load(FT_UInt letter) const {
  if (FT_Load_Glyph(face_, letter, FT_LOAD_TARGET_LIGHT) != 0) return nullptr;
  if (makeBold_) FT_GlyphSlot_Embolden(face_->glyph);
  if (makeItalic_) FT_GlyphSlot_Oblique(face_->glyph);
  return face_->glyph;
}

int FontFace::GetKerning(FT_UInt before, FT_UInt after) const {
  if (!before || !FT_HAS_KERNING(face_)) return 0;
  FT_Vector distance{};
  FT_Get_Kerning(face_, before, after, FT_KERNING_DEFAULT, &distance);
  return int((distance.x + 32) >> 6);
}

void FontFace::GetHeights(int& above, int& below) const {
  const FT_Size_Metrics& metrics = face_->size->metrics;
  FT_Pos up = metrics.ascender, down = -metrics.descender;
  const auto* table = static_cast<const TT_OS2*>(FT_Get_Sfnt_Table(face_, FT_SFNT_OS2));
  if (table && table->usWinAscent) {
    up = FT_MulFix(table->usWinAscent, metrics.y_scale);
    down = FT_MulFix(table->usWinDescent, metrics.y_scale);
  }
  above = int((up + 63) >> 6);
  below = int((down + 63) >> 6);
}

}  // namespace platform
