#include "platform/Font.h"

#include <algorithm>
#include <cmath>
#include <unordered_map>

#include "platform/FontFaces.h"
#include "platform/GlyphAtlas.h"

namespace platform {
namespace {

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
  const auto character = char32_t(text[0]);
  text.remove_prefix(1);
  return character;
}

bool IsControl(char32_t character) {
  return character < 32 || character == 127;
}

struct Glyph {
  const FontFace* face = nullptr;  // null until it has been looked up
  FT_UInt letter = 0;
  int advance = 0;
  int left = 0, top = 0;  // from the pen to the picture's corner; top counts up from the base line
  bool isDrawn = false;
  AtlasPlace picture;
};

}  // namespace

struct Font::Impl {
  FontOptions options;
  int pixelHeight = 0, lineHeight = 0, ascent = 0;
  // The font's own face, then those that lend it characters. None: texts are measured by the simple rule.
  std::vector<std::unique_ptr<FontFace>> faces;
  unsigned context = 0;
  Glyph latin[256];
  std::unordered_map<char32_t, Glyph> others;

  const FontFace& FindFace(char32_t character);
  Glyph& Find(char32_t character);
  void Draw(Glyph& glyph);

  // Calls visit(glyph, pen) for each character and gives the width.
  template <typename Text, typename Visitor>
  int Walk(Text text, Visitor visit) {
    int pen = 0;
    const Glyph* before = nullptr;
    while (!text.empty()) {
      const char32_t character = TakeCharacter(text);
      if (IsControl(character)) continue;
      Glyph& glyph = Find(character);
      if (before && before->face == glyph.face) pen += glyph.face->GetKerning(before->letter, glyph.letter);
      visit(glyph, pen);
      pen += glyph.advance;
      before = &glyph;
    }
    return pen;
  }

  template <typename Text>
  int Measure(Text text) {
    if (!faces.empty()) return std::max(0, Walk(text, [](Glyph&, int) {}));
    int characters = 0;
    while (!text.empty()) characters += !IsControl(TakeCharacter(text));
    return int(std::floor(float(characters) * options.pointSize * 2 / 3 + 0.5f));
  }
};

const FontFace& Font::Impl::FindFace(char32_t character) {
  for (const auto& face : faces)
    if (face->Has(character)) return *face;
  // Players type in any script; another font may know it.
  if (auto lender = FontFace::Open(options, pixelHeight, character)) return *faces.emplace_back(std::move(lender));
  return *faces.front();
}

Glyph& Font::Impl::Find(char32_t character) {
  Glyph& glyph = character < 256 ? latin[character] : others[character];
  if (glyph.face) return glyph;
  glyph.face = &FindFace(character);
  glyph.letter = FT_Get_Char_Index(glyph.face->Get(), character);
  if (const FT_GlyphSlot slot = glyph.face->Load(glyph.letter)) glyph.advance = int((slot->advance.x + 32) >> 6);
  return glyph;
}

void Font::Impl::Draw(Glyph& glyph) {
  glyph.isDrawn = true;
  glyph.picture = {};
  const FT_GlyphSlot slot = glyph.face->Load(glyph.letter);
  if (!slot || FT_Render_Glyph(slot, FT_RENDER_MODE_NORMAL) != 0) return;
  const FT_Bitmap& bitmap = slot->bitmap;
  if (bitmap.pixel_mode != FT_PIXEL_MODE_GRAY) return;
  glyph.left = slot->bitmap_left;
  glyph.top = slot->bitmap_top;
  glyph.picture = AddToAtlas(int(bitmap.width), int(bitmap.rows), bitmap.buffer, bitmap.pitch);
}

const std::vector<PlacedGlyph>& PlaceGlyphs(const Font& font, std::string_view utf8, float x, float y) {
  static std::vector<PlacedGlyph> placed;
  placed.clear();
  Font::Impl& impl = font.GetImpl();
  if (impl.faces.empty() || !GetGl()) return placed;
  if (impl.context != GetContextNumber()) {  // the pages of the old context are gone
    impl.context = GetContextNumber();
    for (Glyph& glyph : impl.latin) glyph.isDrawn = false;
    for (auto& [character, glyph] : impl.others) glyph.isDrawn = false;
  }
  impl.Walk(utf8, [&](Glyph& glyph, int pen) {
    if (!glyph.isDrawn) impl.Draw(glyph);
    if (!glyph.picture.page) return;
    placed.push_back(
        {glyph.picture.page, glyph.picture.rect, x + float(pen + glyph.left), y + float(impl.ascent - glyph.top)});
  });
  return placed;
}

Font::Font(std::unique_ptr<Impl> impl) : impl_(std::move(impl)) {}
Font::~Font() = default;

std::shared_ptr<Font> Font::Create(const FontOptions& options) {
  auto impl = std::make_unique<Impl>();
  impl->options = options;
  impl->pixelHeight = std::max(1, int(std::floor(options.pointSize * 96 / 72 + 0.5f)));
  impl->lineHeight = impl->pixelHeight * 6 / 5;
  if (auto face = HasDevice() ? FontFace::Open(options, impl->pixelHeight) : nullptr) {
    int below = 0;
    face->GetHeights(impl->ascent, below);
    impl->lineHeight = impl->ascent + below;
    impl->faces.push_back(std::move(face));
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
