#include "platform/Font.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_SYNTHESIS_H
#include FT_TRUETYPE_TABLES_H

#include <algorithm>
#include <cmath>
#include <unordered_map>

#include "platform/GlyphAtlas.h"
#include "platform/Paths.h"

namespace platform {
namespace {

// One face of a font file. The file's bytes stay in memory as long as the program runs, because the faces read from
// them.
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

std::string LowerCase(std::string text) {
  for (char& c : text) c = c >= 'A' && c <= 'Z' ? static_cast<char>(c + 32) : c;
  return text;
}

// The face that comes nearest: the family before weight and slant.
const KnownFace* FindFace(const FontOptions& options) {
  const std::string family = LowerCase(options.face);
  const KnownFace* best = nullptr;
  int bestScore = -1;
  for (const KnownFace& face : KnownFaces()) {
    const int score =
        (face.family == family) * 4 + (face.isBold == (options.weight >= 600)) * 2 + (face.isItalic == options.italic);
    if (score > bestScore) {
      best = &face;
      bestScore = score;
    }
  }
  return best;
}

// The next character of a text; U+FFFD for what isn't valid.
char32_t TakeCharacter(std::string_view& utf8) {
  const auto lead = static_cast<unsigned char>(utf8[0]);
  const std::size_t length = lead < 0x80 ? 1 : lead >> 5 == 6 ? 2 : lead >> 4 == 14 ? 3 : lead >> 3 == 30 ? 4 : 0;
  char32_t character = length == 1 ? lead : lead & (0x7F >> length);
  bool isValid = length > 0 && length <= utf8.size();
  for (std::size_t i = 1; isValid && i < length; ++i) {
    isValid = (utf8[i] & 0xC0) == 0x80;
    character = character << 6 | (utf8[i] & 0x3F);
  }
  utf8.remove_prefix(isValid ? length : 1);
  return isValid ? character : 0xFFFD;
}

char32_t TakeCharacter(std::wstring_view& text) {
  const auto character = static_cast<char32_t>(text[0]);
  text.remove_prefix(1);
  return character;
}

struct Glyph {
  FT_UInt index = 0;
  int advance = 0;
  int left = 0, top = 0;  // from the pen to the picture's corner; top counts up from the base line
  bool isDrawn = false;
  AtlasPlace picture;
};

}  // namespace

struct Font::Impl {
  float pointSize = 0;
  int pixelHeight = 0, lineHeight = 0, ascent = 0;
  FT_Face face = nullptr;  // none: texts are measured by the simple rule
  std::shared_ptr<const std::string> file;
  bool makeBold = false, makeItalic = false;
  unsigned context = 0;
  Glyph latin[256];
  bool isKnown[256] = {};
  std::unordered_map<char32_t, Glyph> others;

  ~Impl() {
    if (face) FT_Done_Face(face);
  }
  bool Load(Glyph& glyph, FT_Int32 flags);
  Glyph& Find(char32_t character);
  int Kerning(FT_UInt before, FT_UInt after) const;
  void Draw(Glyph& glyph);
  void SetLineHeight();

  // Calls visit(glyph, pen) for each character and gives the width.
  template <typename Text, typename Visitor>
  int Walk(Text text, Visitor visit) {
    int pen = 0;
    FT_UInt before = 0;
    while (!text.empty()) {
      const char32_t character = TakeCharacter(text);
      if (character < 32 || character == 127) continue;
      Glyph& glyph = Find(character);
      pen += Kerning(before, glyph.index);
      visit(glyph, pen);
      pen += glyph.advance;
      before = glyph.index;
    }
    return pen;
  }

  template <typename Text>
  int Measure(Text text) {
    if (face) return std::max(0, Walk(text, [](Glyph&, int) {}));
    int characters = 0;
    while (!text.empty()) characters += TakeCharacter(text) >= 32;
    return static_cast<int>(std::floor(static_cast<float>(characters) * pointSize * 2 / 3 + 0.5f));
  }
};

bool Font::Impl::Load(Glyph& glyph, FT_Int32 flags) {
  if (FT_Load_Glyph(face, glyph.index, flags | FT_LOAD_TARGET_LIGHT) != 0) return false;
  if (makeBold) FT_GlyphSlot_Embolden(face->glyph);
  if (makeItalic) FT_GlyphSlot_Oblique(face->glyph);
  return true;
}

Glyph& Font::Impl::Find(char32_t character) {
  const bool isLatin = character < 256;
  if (isLatin ? isKnown[character] : others.contains(character)) return isLatin ? latin[character] : others[character];
  if (isLatin) isKnown[character] = true;
  Glyph& glyph = isLatin ? latin[character] : others[character];
  glyph.index = FT_Get_Char_Index(face, character);
  if (Load(glyph, FT_LOAD_DEFAULT)) glyph.advance = static_cast<int>((face->glyph->advance.x + 32) >> 6);
  return glyph;
}

int Font::Impl::Kerning(FT_UInt before, FT_UInt after) const {
  if (!before || !FT_HAS_KERNING(face)) return 0;
  FT_Vector distance{};
  FT_Get_Kerning(face, before, after, FT_KERNING_DEFAULT, &distance);
  return static_cast<int>((distance.x + 32) >> 6);
}

void Font::Impl::Draw(Glyph& glyph) {
  glyph.isDrawn = true;
  glyph.picture = {};
  if (!Load(glyph, FT_LOAD_DEFAULT) || FT_Render_Glyph(face->glyph, FT_RENDER_MODE_NORMAL) != 0) return;
  const FT_Bitmap& bitmap = face->glyph->bitmap;
  if (bitmap.pixel_mode != FT_PIXEL_MODE_GRAY) return;
  glyph.left = face->glyph->bitmap_left;
  glyph.top = face->glyph->bitmap_top;
  glyph.picture =
      AddToAtlas(static_cast<int>(bitmap.width), static_cast<int>(bitmap.rows), bitmap.buffer, bitmap.pitch);
}

const std::vector<PlacedGlyph>& PlaceGlyphs(const Font& font, std::string_view utf8, float x, float y) {
  static std::vector<PlacedGlyph> placed;
  placed.clear();
  Font::Impl& impl = font.GetImpl();
  if (!impl.face || !GetGl()) return placed;
  if (impl.context != GetContextNumber()) {  // the pages of the old context are gone
    impl.context = GetContextNumber();
    for (Glyph& glyph : impl.latin) glyph.isDrawn = false;
    for (auto& [character, glyph] : impl.others) glyph.isDrawn = false;
  }
  impl.Walk(utf8, [&](Glyph& glyph, int pen) {
    if (!glyph.isDrawn) impl.Draw(glyph);
    if (!glyph.picture.page) return;
    placed.push_back({glyph.picture.page, glyph.picture.rect, x + static_cast<float>(pen + glyph.left),
                      y + static_cast<float>(impl.ascent - glyph.top)});
  });
  return placed;
}

bool AddFontFile(std::string_view path) {
  auto bytes = std::make_shared<std::string>();
  if (!ReadWholeFile(path, *bytes)) return false;
  FT_Long count = 1;
  for (FT_Long i = 0; i < count; ++i) {
    FT_Face face = nullptr;
    if (FT_New_Memory_Face(Library(), reinterpret_cast<const FT_Byte*>(bytes->data()),
                           static_cast<FT_Long>(bytes->size()), i, &face) != 0)
      return i > 0;
    count = face->num_faces;
    KnownFaces().push_back({bytes, i, LowerCase(face->family_name ? face->family_name : ""),
                            (face->style_flags & FT_STYLE_FLAG_BOLD) != 0,
                            (face->style_flags & FT_STYLE_FLAG_ITALIC) != 0});
    FT_Done_Face(face);
  }
  return true;
}

// Room for the highest and the lowest letters, accents included, when the file tells it.
void Font::Impl::SetLineHeight() {
  const FT_Size_Metrics& metrics = face->size->metrics;
  FT_Pos above = metrics.ascender, below = -metrics.descender;
  const auto* table = static_cast<const TT_OS2*>(FT_Get_Sfnt_Table(face, FT_SFNT_OS2));
  if (table && table->usWinAscent) {
    above = FT_MulFix(table->usWinAscent, metrics.y_scale);
    below = FT_MulFix(table->usWinDescent, metrics.y_scale);
  }
  ascent = static_cast<int>((above + 63) >> 6);
  lineHeight = ascent + static_cast<int>((below + 63) >> 6);
}

Font::Font(std::unique_ptr<Impl> impl) : impl_(std::move(impl)) {}
Font::~Font() = default;

std::shared_ptr<Font> Font::Create(const FontOptions& options) {
  auto impl = std::make_unique<Impl>();
  impl->pointSize = options.pointSize;
  impl->pixelHeight = std::max(1, static_cast<int>(std::floor(options.pointSize * 96 / 72 + 0.5f)));
  impl->lineHeight = impl->pixelHeight * 6 / 5;
  const KnownFace* known = HasDevice() ? FindFace(options) : nullptr;
  if (known && FT_New_Memory_Face(Library(), reinterpret_cast<const FT_Byte*>(known->file->data()),
                                  static_cast<FT_Long>(known->file->size()), known->index, &impl->face) == 0) {
    impl->file = known->file;
    impl->makeBold = options.weight >= 600 && !known->isBold;
    impl->makeItalic = options.italic && !known->isItalic;
    FT_Set_Pixel_Sizes(impl->face, 0, static_cast<FT_UInt>(impl->pixelHeight));
    impl->SetLineHeight();
  }
  return std::make_shared<Font>(std::move(impl));
}

int Font::GetPixelHeight() const {
  return impl_->pixelHeight;
}
int Font::GetLineHeight() const {
  return impl_->lineHeight;
}
int Font::Measure(std::string_view utf8) const {
  return impl_->Measure(utf8);
}
int Font::Measure(std::wstring_view text) const {
  return impl_->Measure(text);
}

}  // namespace platform
