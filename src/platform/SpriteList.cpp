#include "platform/SpriteList.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <vector>

#include "platform/EffectFile.h"
#include "platform/Font.h"
#include "platform/GlyphAtlas.h"
#include "platform/ShaderEffect.h"
#include "platform/SpriteBatch.h"

namespace platform {
namespace {

constexpr float NoChange = 1.1920929e-7f;
// A draw call of its own is cheaper than the shader that picks textures from this many sprites of one texture on, and
// for a processor that does the graphics card's work already from this many pixels on.
constexpr std::size_t LongRun = 256;
constexpr float LargeRun = 500;

std::uint8_t ToByte(float part) {
  return part >= 1 ? 255 : part > 0 ? std::uint8_t(part * 255 + 0.5f) : 0;
}

std::uint16_t ToLimit(float coordinate) {
  return std::uint16_t(std::clamp(coordinate, 0.0f, 1.0f) * 65535 + 0.5f);
}

// Quads that follow one another with the same texture and way of blending.
struct Run {
  std::size_t first, count;
  unsigned group;  // the set of textures that it can share a draw call with
  std::uint8_t slot;
  Blend blend;
  float pixels = 0;  // covered

  bool StandsAlone() const { return count >= LongRun || (pixels >= LargeRun && GetGl()->isSoftware); }
};

}  // namespace

struct SpriteList::Impl {
  std::vector<SpriteVertex> vertices;
  std::vector<Run> runs;
  std::vector<std::shared_ptr<TextureStorage>> textures;  // SpriteTextures for each group
  bool hasView = false;
  Matrix view;

  void Begin(const std::shared_ptr<TextureStorage>& texture, Blend blend);
  SpriteVertex* AddQuad(const Colour& colour);
  void Finish(SpriteVertex* quad);
  void AddPlain(const float (&corners)[4][2], const Colour& from, const Colour& to, bool isSmooth = false);
  void DrawRuns();
};

// Continues the last run or begins a new one.
void SpriteList::Impl::Begin(const std::shared_ptr<TextureStorage>& texture, Blend blend) {
  if (!runs.empty()) {
    const Run& last = runs.back();
    if (last.blend == blend && textures[last.group * SpriteTextures + last.slot] == texture) return;
  }
  unsigned group = runs.empty() ? 0 : runs.back().group;
  auto first = textures.begin() + std::ptrdiff_t(group) * SpriteTextures;
  auto found = std::find(first, textures.end(), texture);
  if (found == textures.end()) {
    if (!runs.empty() && textures.size() % SpriteTextures == 0) {
      ++group;
      first = textures.end();
    }
    const auto offset = first - textures.begin();
    textures.push_back(texture);
    first = textures.begin() + offset;
    found = textures.end() - 1;
  }
  runs.push_back({vertices.size() / 4, 0, group, std::uint8_t(found - first), blend, 0});
}

// Room for four vertices of the current run; place and texture are still to be filled in.
SpriteVertex* SpriteList::Impl::AddQuad(const Colour& colour) {
  Run& run = runs.back();
  ++run.count;
  SpriteVertex vertex{};
  vertex.limits[2] = vertex.limits[3] = 65535;
  vertex.colour[0] = ToByte(colour.red);
  vertex.colour[1] = ToByte(colour.green);
  vertex.colour[2] = ToByte(colour.blue);
  vertex.colour[3] = ToByte(colour.alpha);
  vertex.slot = run.slot;
  vertex.mode = std::uint8_t(run.blend);
  vertices.insert(vertices.end(), 4, vertex);
  return &vertices[vertices.size() - 4];
}

// For a quad whose corners are set.
void SpriteList::Impl::Finish(SpriteVertex* quad) {
  runs.back().pixels +=
      std::abs((quad[1].x - quad[0].x) * (quad[3].y - quad[0].y) - (quad[1].y - quad[0].y) * (quad[3].x - quad[0].x));
  if (!hasView) return;
  for (SpriteVertex* vertex = quad; vertex != quad + 4; ++vertex) {
    const float x = vertex->x, y = vertex->y;
    vertex->x = x * view.m[0][0] + y * view.m[1][0] + view.m[3][0];
    vertex->y = x * view.m[0][1] + y * view.m[1][1] + view.m[3][1];
  }
}

void SpriteList::Impl::AddPlain(const float (&corners)[4][2], const Colour& from, const Colour& to, bool isSmooth) {
  if (!GetGl()) return;
  Begin(GetGl()->brush, Blend::Alpha);
  SpriteVertex* quad = AddQuad(from);
  for (int i = 0; i < 4; ++i) {
    quad[i].x = corners[i][0];
    quad[i].y = corners[i][1];
    quad[i].u = 0.5f;
    quad[i].v = !isSmooth ? 0.8f : i < 2 ? 0.1f : 0.5f;
  }
  if (!(to == from)) {
    for (int i = 1; i < 3; ++i) {
      const std::uint8_t colour[4] = {ToByte(to.red), ToByte(to.green), ToByte(to.blue), ToByte(to.alpha)};
      std::copy_n(colour, 4, quad[i].colour);
    }
  }
  Finish(quad);
}

void SpriteList::Impl::DrawRuns() {
  SpritePipeline& pipeline = GetSpritePipeline();
  pipeline.Upload(vertices.data(), vertices.size() / 4);
  glDisable(GL_CULL_FACE);
  ApplyDepth(false, false);
  for (std::size_t i = 0; i < runs.size();) {
    const Run& first = runs[i];
    const bool replaces = first.blend == Blend::None;
    // Runs of one texture go together, and so do short ones of one set of textures.
    std::size_t end = i + 1, count = first.count;
    bool many = false;
    for (; end < runs.size() && runs[end].group == first.group; ++end) {
      const Run& next = runs[end];
      const bool isOther = next.slot != first.slot;
      if ((next.blend == Blend::None) != replaces) break;
      if ((isOther || many) && (next.StandsAlone() || first.StandsAlone())) break;
      many |= isOther;
      count += next.count;
    }
    (replaces ? glDisable : glEnable)(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    const std::size_t table = first.group * SpriteTextures;
    pipeline.UseProgram(many);
    if (many)
      for (std::size_t slot = 0; slot < SpriteTextures && table + slot < textures.size(); ++slot)
        textures[table + slot]->Bind(int(slot));
    else
      textures[table + first.slot]->Bind(0);
    pipeline.Draw(first.first, count);
    i = end;
  }
  GetGl()->ApplyState();
}

SpriteList::SpriteList() : impl_(std::make_unique<Impl>()) {}
SpriteList::~SpriteList() = default;

void SpriteList::Add(const SpriteItem& sprite) {
  if (!GetGl() || !sprite.texture || !sprite.texture->GetStorage()) return;
  const std::shared_ptr<TextureStorage>& texture = sprite.texture->GetStorage();
  const auto wide = float(texture->width), high = float(texture->height);
  TexelRect source = sprite.source.value_or(TexelRect{0, 0, texture->width, texture->height});
  source = {std::clamp(source.left, 0, texture->width), std::clamp(source.top, 0, texture->height),
            std::clamp(source.right, 0, texture->width), std::clamp(source.bottom, 0, texture->height)};
  if (source.left >= source.right || source.top >= source.bottom) return;

  impl_->Begin(texture, sprite.blend);
  SpriteVertex* quad = impl_->AddQuad(sprite.colour);
  float u[2] = {source.left / wide, source.right / wide}, v[2] = {source.top / high, source.bottom / high};
  const bool isTurned = std::abs(sprite.rotation) > NoChange;
  const bool isScaled = std::abs(sprite.scaleX - 1) > NoChange || std::abs(sprite.scaleY - 1) > NoChange;
  float left = -sprite.centreX * sprite.scaleX, top = -sprite.centreY * sprite.scaleY;
  float x = sprite.x, y = sprite.y;
  if (isTurned || isScaled) {
    // Between two texels the picture is mixed; neighbours on the sheet must stay out of it, in the smaller versions
    // too.
    const float nearness = impl_->hasView ? std::hypot(impl_->view.m[0][0], impl_->view.m[0][1]) : 1;
    const float smaller = std::min(std::abs(sprite.scaleX), std::abs(sprite.scaleY)) * nearness;
    const float shrink = 1 / std::clamp(smaller, 0.01f, 1.0f);
    if (shrink > 1) texture->WantMips();
    // The sampler also reads the next smaller version, whose texels are wider.
    const float texel = std::exp2(std::ceil(std::log2(shrink)));
    const float marginX = std::min(texel, float(source.right - source.left)) / 2 / wide;
    const float marginY = std::min(texel, float(source.bottom - source.top)) / 2 / high;
    const std::uint16_t limits[4] = {ToLimit(u[0] + marginX), ToLimit(v[0] + marginY), ToLimit(u[1] - marginX),
                                     ToLimit(v[1] - marginY)};
    for (int i = 0; i < 4; ++i) std::copy_n(limits, 4, quad[i].limits);
  } else {
    // Texel for pixel, so that unscaled pictures and letters stay sharp.
    x = std::floor(x + left + 0.5f) - left;
    y = std::floor(y + top + 0.5f) - top;
  }
  if (sprite.mirrorX) std::swap(u[0], u[1]);
  if (sprite.mirrorY) std::swap(v[0], v[1]);
  const float right = left + float(source.right - source.left) * sprite.scaleX;
  const float bottom = top + float(source.bottom - source.top) * sprite.scaleY;
  const float corners[4][2] = {{left, top}, {right, top}, {right, bottom}, {left, bottom}};
  const float cosine = isTurned ? std::cos(sprite.rotation) : 1, sine = isTurned ? std::sin(sprite.rotation) : 0;
  for (int i = 0; i < 4; ++i) {
    quad[i].x = x + corners[i][0] * cosine + corners[i][1] * sine;
    quad[i].y = y - corners[i][0] * sine + corners[i][1] * cosine;
    quad[i].u = u[i == 1 || i == 2];
    quad[i].v = v[i >= 2];
  }
  impl_->Finish(quad);
}

void SpriteList::AddQuads(const Texture& picture, std::span<const Quad> quads, bool filtered, float opacity) {
  if (!GetGl() || !picture.GetStorage() || quads.empty()) return;
  const std::shared_ptr<TextureStorage>& texture = picture.GetStorage();
  if (filtered) texture->WantMips();
  impl_->Begin(texture, Blend::Alpha);  // each vertex says for itself whether it adds
  impl_->runs.back().count += quads.size();
  const float texelX = 1 / float(texture->width), texelY = 1 / float(texture->height);
  const unsigned share = ToByte(opacity) + 1u;
  SpriteVertex common{};
  common.limits[2] = common.limits[3] = 65535;
  common.slot = impl_->runs.back().slot;
  const std::size_t first = impl_->vertices.size();
  impl_->vertices.resize(first + 4 * quads.size());
  SpriteVertex* corners = &impl_->vertices[first];
  for (const Quad& quad : quads) {
    const float left = quad.source[0] * texelX, top = quad.source[1] * texelY;
    const float right = quad.source[2] * texelX, bottom = quad.source[3] * texelY;
    const auto set = [&](SpriteVertex& vertex, float across, float down, float u, float v) {
      vertex = common;
      vertex.x = quad.x + quad.rightX * across + quad.downX * down;
      vertex.y = quad.y + quad.rightY * across + quad.downY * down;
      vertex.u = u;
      vertex.v = v;
      std::memcpy(vertex.colour, quad.colour, sizeof vertex.colour);
      vertex.colour[3] = std::uint8_t(quad.colour[3] * share >> 8);
      vertex.mode = std::uint8_t(quad.adds ? Blend::Additive : Blend::Alpha);
    };
    set(corners[0], -1, -1, left, top);
    set(corners[1], 1, -1, right, top);
    set(corners[2], 1, 1, right, bottom);
    set(corners[3], -1, 1, left, bottom);
    if (impl_->hasView || quads.size() < LongRun) impl_->Finish(corners);
    corners += 4;
  }
}

void SpriteList::AddRectangle(float left, float top, float right, float bottom, const Colour& colour) {
  impl_->AddPlain({{left, top}, {right, top}, {right, bottom}, {left, bottom}}, colour, colour);
}

void SpriteList::AddPoint(float x, float y, const Colour& colour) {
  const float left = std::floor(x), top = std::floor(y);
  AddRectangle(left, top, left + 1, top + 1, colour);
}

void SpriteList::AddLine(float x1, float y1, float x2, float y2, const Colour& from, const Colour& to, float width) {
  // Through the middle of the pixels that the ends lie in; level and upright lines fill whole pixels.
  x1 = std::floor(x1) + 0.5f;
  y1 = std::floor(y1) + 0.5f;
  x2 = std::floor(x2) + 0.5f;
  y2 = std::floor(y2) + 0.5f;
  const float length = std::hypot(x2 - x1, y2 - y1);
  const float alongX = length > 0 ? (x2 - x1) / length / 2 : 0.5f, alongY = length > 0 ? (y2 - y1) / length / 2 : 0;
  // A thin slanted line fades out over the pixels beside it.
  const bool isSmooth = width == 1 && alongX * alongY != 0;
  const float spread = isSmooth ? 2 : width;
  const float acrossX = -alongY * spread, acrossY = alongX * spread;
  const float startX = x1 - alongX, startY = y1 - alongY, endX = x2 + alongX, endY = y2 + alongY;
  impl_->AddPlain({{startX - acrossX, startY - acrossY},
                   {endX - acrossX, endY - acrossY},
                   {endX + acrossX, endY + acrossY},
                   {startX + acrossX, startY + acrossY}},
                  from, to, isSmooth);
}

void SpriteList::AddText(const Font& font, std::string_view text, float x, float y, const Colour& colour) {
  if (!GetGl()) return;
  for (const PlacedGlyph& glyph : PlaceGlyphs(font, text, std::floor(x + 0.5f), std::floor(y + 0.5f))) {
    impl_->Begin(glyph.texture, Blend::Alpha);
    SpriteVertex* quad = impl_->AddQuad(colour);
    const auto pageWidth = float(glyph.texture->width), pageHeight = float(glyph.texture->height);
    const auto width = float(glyph.source.right - glyph.source.left);
    const auto height = float(glyph.source.bottom - glyph.source.top);
    for (int i = 0; i < 4; ++i) {
      const bool isRight = i == 1 || i == 2, isBottom = i >= 2;
      quad[i].x = glyph.x + (isRight ? width : 0);
      quad[i].y = glyph.y + (isBottom ? height : 0);
      quad[i].u = float(isRight ? glyph.source.right : glyph.source.left) / pageWidth;
      quad[i].v = float(isBottom ? glyph.source.bottom : glyph.source.top) / pageHeight;
    }
    impl_->Finish(quad);
  }
}

void SpriteList::SetView(const Matrix& view) {
  impl_->view = view;
  impl_->hasView = !(view == Matrix());
}

bool SpriteList::IsEmpty() const {
  return impl_->vertices.empty();
}

void SpriteList::Draw() {
  if (GetGl() && !IsEmpty()) impl_->DrawRuns();
  Clear();
}

void SpriteList::Draw(ShaderEffect& effect) {
  if (GetGl() && !IsEmpty()) {
    SpritePipeline& pipeline = GetSpritePipeline();
    pipeline.Upload(impl_->vertices.data(), impl_->vertices.size() / 4);
    effect.SetMatrix("wvp", GetPixelMatrix());
    const bool depthTest = IsDepthTested(), depthWrite = IsDepthWritten();
    const Culling culling = GetGl()->culling;
    SetDepth(false, false);
    SetCulling(Culling::None);
    for (int pass = 0; pass < effect.GetPassCount(); ++pass) {
      if (!effect.BeginPass(pass)) continue;
      for (const Run& run : impl_->runs) {
        SetEffectPicture(effect, impl_->textures[run.group * SpriteTextures + run.slot], run.blend);
        pipeline.Draw(run.first, run.count);
      }
      effect.EndPass();
    }
    SetDepth(depthTest, depthWrite);
    SetCulling(culling);
  }
  Clear();
}

void SpriteList::Clear() {
  impl_->vertices.clear();
  impl_->runs.clear();
  impl_->textures.clear();
}

}  // namespace platform
