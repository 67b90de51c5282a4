#include "engine/RenderBatch.h"

#include <algorithm>
#include <cmath>

#include "app/CAsh.h"
#include "engine/RenderTarget.h"
#include "engine/TextureManager.h"
#include "foundation/Geometry.h"
#include "foundation/Numbers.h"
#include "platform/Texture.h"

namespace {

Vector2 SizeOf(const IntRect& rect) {
  return {float(rect.right - rect.left), float(rect.bottom - rect.top)};
}

// The size of what is drawn: the cut-out, or the whole texture.
Vector2 SizeOf(const TexturePtr& texture, const std::optional<IntRect>& source) {
  if (source) return SizeOf(*source);
  return {float(texture->GetWidth()), float(texture->GetHeight())};
}

IntRect Truncated(const FLOATRECT& rect) {
  return {int(rect.left), int(rect.top), int(rect.right), int(rect.bottom)};
}

Vector2 ScaleTo(const Vector2& size, const Vector2& texels) {
  return {texels.x != 0 ? size.x / texels.x : 0, texels.y != 0 ? size.y / texels.y : 0};
}

// Whether a sprite's size can be asked for; without it the sprite has no middle and nothing is drawn.
bool HasSize(const TexturePtr& texture, const std::optional<IntRect>& source) {
  return texture || source;
}

}  // namespace

RenderBatch::SpriteGroup& RenderBatch::Layer::Group(const std::string& effectName) {
  for (SpriteGroup& group : groups) {
    if (group.effectName == effectName) return group;
  }
  groups.push_back({effectName, nullptr, {}});
  return groups.back();
}

void RenderBatch::SpriteListDataMultiEffect::SetFinalEffect(std::string name, EffectParameterSetter setter) {
  effectName = std::move(name);
  setFinalParameters = std::move(setter);
}

RenderBatch::RenderBatch(int width, int height, std::shared_ptr<TextureManager> textures)
    : width(width), height(height), textures(std::move(textures)) {}

RenderBatch::~RenderBatch() {
  ReleaseTargets();
}

bool RenderBatch::IsZoomed() const {
  return std::fabs(zoom - 1) > FloatEpsilon;
}

Vector2 RenderBatch::Moved(Vector2 point) const {
  const Vector2 centre{float(width) / 2, float(height) / 2};
  if (IsZoomed()) point = centre + (point - centre) * zoom;
  return point + Vector2{offsetX, offsetY};
}

Vector2 RenderBatch::Placed(float x, float y, bool toScreen, bool stretch) const {
  return Moved(toScreen ? VirtualToScreen(x, y, width, height, stretch) : Vector2{x, y});
}

RenderBatch::Layer& RenderBatch::GetLayer(int layer) {
  return layers[u32(layer)];
}

void RenderBatch::AddPoint(float x, float y, const Colour& colour, Placing placing, int layer) {
  Vector2 at = Placed(x, y, placing.toScreen, placing.stretch);
  GetLayer(layer).points.push_back({at.x, at.y, 0, ColourToArgb(colour.r, colour.g, colour.b, colour.a), 0, 0});
}

void RenderBatch::AddLine(float x1, float y1, float x2, float y2, const Colour& from, const Colour& to, Placing placing,
                          int layer) {
  Vector2 a = Placed(x1, y1, placing.toScreen, placing.stretch), b = Placed(x2, y2, placing.toScreen, placing.stretch);
  std::vector<Vertex>& lines = GetLayer(layer).lines;
  lines.push_back({a.x, a.y, 0, ColourToArgb(from.r, from.g, from.b, from.a), 0, 0});
  lines.push_back({b.x, b.y, 0, ColourToArgb(to.r, to.g, to.b, to.a), 0, 0});
}

void RenderBatch::AddLineInt(int x1, int y1, int x2, int y2, const Colour& from, const Colour& to, Placing placing,
                             int layer) {
  AddLine(float(x1), float(y1), float(x2), float(y2), from, to, placing, layer);
}

RenderBatch::SpriteData* RenderBatch::Queue(int layer, const std::string& effectName, SpriteData sprite) {
  std::vector<std::shared_ptr<SpriteData>>& sprites = GetLayer(layer).Group(effectName).sprites;
  sprites.push_back(std::make_shared<SpriteData>(std::move(sprite)));
  return sprites.back().get();
}

// The scale of a sprite before the batch's zoom.
Vector2 RenderBatch::BaseScale(const std::optional<Vector2>& scale, bool toScreen, bool stretch,
                               bool screenRelative) const {
  Vector2 base = {1, 1};
  if (toScreen) {
    FLOATRECT area = VirtualRectToScreenF(width, height, stretch);
    base = {(area.right - area.left) / virtualWidth, (area.bottom - area.top) / virtualHeight};
  } else if (screenRelative) {
    base.x = base.y = float(height) / virtualHeight;
  }
  return scale ? Vector2{base.x * scale->x, base.y * scale->y} : base;
}

RenderBatch::SpriteData* RenderBatch::AddSprite(float x, float y, const TexturePtr& texture, SpriteStyle style) {
  SpriteData sprite{texture,
                    style.source,
                    BaseScale(style.scale, style.toScreen, style.stretch, style.screenRelative),
                    {},
                    style.mirror,
                    style.rotation,
                    Placed(x, y, style.toScreen, style.stretch),
                    style.colour,
                    std::move(style.setter)};
  if (style.centred && HasSize(texture, style.source)) {
    Vector2 size = SizeOf(texture, style.source);
    sprite.pivot = Vector2{size.x * 0.5f, size.y * 0.5f};
  }
  if (IsZoomed()) sprite.scale = Vector2{sprite.scale->x * zoom, sprite.scale->y * zoom};
  return Queue(style.layer, style.effectName, std::move(sprite));
}

RenderBatch::SpriteData* RenderBatch::AddSpriteInt(int x, int y, const TexturePtr& texture, SpriteStyle style) {
  return AddSprite(float(x), float(y), texture, std::move(style));
}

RenderBatch::SpriteData* RenderBatch::AddRotatedSprite(const TexturePtr& texture, SpriteStyle style, Vector2 position) {
  style.centred = true;
  return AddSprite(float(width) / 2 + position.x, float(height) / 2 + position.y, texture, std::move(style));
}

RenderBatch::SpriteData* RenderBatch::AddRectangle(float left, float top, float right, float bottom, RectStyle style) {
  auto& [fill, border, borderWidth, texture, toScreen, stretch, layer, source, borderImages, effectName, setter] =
      style;
  FLOATRECT rect = {left, top, right, bottom};
  if (toScreen) rect = VirtualRectToScreen(left, top, right, bottom, width, height, stretch);
  Vector2 size = {rect.right - rect.left, rect.bottom - rect.top};

  IntRect texels = source.value_or(Truncated({0, 0, size.x, size.y}));
  if (!source) size = SizeOf(texels);
  if (!texture) texels = {0, 0, 1, 1};

  SpriteData sprite;
  sprite.texture = texture || !textures ? texture : textures->GetTexturePtr("misc/blank.tga");
  sprite.source = texels;
  sprite.scale = ScaleTo(size, SizeOf(texels));
  if (IsZoomed()) sprite.scale = Vector2{sprite.scale->x * zoom, sprite.scale->y * zoom};
  sprite.position = Moved({rect.left, rect.top});
  sprite.colour = fill;
  sprite.setEffectParameters = std::move(setter);
  SpriteData* queued = Queue(layer, effectName, std::move(sprite));
  if (borderWidth != 0) AddBorder(rect, border, float(borderWidth), borderImages, layer + 1);
  return queued;
}

void RenderBatch::AddBorder(const FLOATRECT& rect, const Colour& colour, float width, const BorderImages* images,
                            int layer) {
  static const BorderImages plain;
  const BorderImages& b = images ? *images : plain;
  auto widthOf = [&](const TexturePtr& texture, u32 own) { return texture && own ? float(own) : width; };
  auto add = [&](const TexturePtr& texture, const IntRect& source, const FLOATRECT& piece) {
    std::optional<IntRect> cut = texture ? source : Truncated(piece);
    AddRectangle(
        piece.left, piece.top, piece.right, piece.bottom,
        {.fill = texture ? Colour{1, 1, 1, colour.a} : colour, .texture = texture, .layer = layer, .source = cut});
  };
  float left = widthOf(b.leftTexture, b.leftWidth), right = widthOf(b.rightTexture, b.rightWidth);
  add(b.leftTexture, b.leftSource, {rect.left, rect.top, rect.left + left, rect.bottom});
  add(b.rightTexture, b.rightSource, {rect.right - right, rect.top, rect.right, rect.bottom});

  // A textured piece lies between the side pieces as they are, a plain one between sides of the common width.
  auto inner = [&](const TexturePtr& texture) {
    return texture ? Vector2{rect.left + left, rect.right - right} : Vector2{rect.left + width, rect.right - width};
  };
  Vector2 across = inner(b.topTexture);
  add(b.topTexture, b.topSource, {across.x, rect.top, across.y, rect.top + widthOf(b.topTexture, b.topWidth)});
  across = inner(b.bottomTexture);
  add(b.bottomTexture, b.bottomSource,
      {across.x, rect.bottom - widthOf(b.bottomTexture, b.bottomWidth), across.y, rect.bottom});
}

RenderBatch::SpriteData* RenderBatch::AddRect(const IntRect& rect, RectStyle style) {
  return AddRectangle(float(rect.left), float(rect.top), float(rect.right), float(rect.bottom), std::move(style));
}

void RenderBatch::AddCellSprite(float x, float y, const Colour& colour, float halfWidth, float halfHeight,
                                bool secondCell, Placing placing, int layer) {
  constexpr int cellSize = 100, secondLeft = 256;
  int left = secondCell ? secondLeft : 0;
  TexturePtr sheet = textures ? textures->GetTexturePtr("misc\\misc.dds") : nullptr;
  AddSprite(x, y, sheet,
            {.source = IntRect{left, 0, left + cellSize, cellSize},
             .scale = Vector2{2 * halfWidth / cellSize, 2 * halfHeight / cellSize},
             .colour = colour,
             .centred = true,
             .toScreen = placing.toScreen,
             .stretch = placing.stretch,
             .layer = layer,
             .screenRelative = true});
}

void RenderBatch::AddSpriteBetween(const TexturePtr& texture, float x1, float y1, float thickness, float x2, float y2,
                                   const Colour& colour, bool stretch, int layer) {
  if (!texture) return;
  constexpr float quarterTurn = 1.5707963705062866f;
  Vector2 from = VirtualToScreen(x1, y1, width, height, stretch), to = VirtualToScreen(x2, y2, width, height, stretch);
  Vector2 position = {from.x - float(width) * 0.5f, from.y - float(height) * 0.5f};
  Vector2 scale = ScaleTo({2 * thickness, 2 * thickness}, SizeOf(texture, {}));
  // The picture's upper edge points from the first place toward the second.
  float rotation = std::atan2(from.y - to.y, to.x - from.x) - quarterTurn;
  AddRotatedSprite(texture,
                   {.scale = scale, .rotation = rotation, .colour = colour, .layer = layer, .screenRelative = true},
                   position);
}

std::shared_ptr<RenderBatch::SpriteListDataMultiEffect> RenderBatch::AddSpriteListMultiEffect(
    const TexturePtr& texture, const std::optional<IntRect>& source, float x, float y,
    const std::optional<Vector2>& scale, float rotation, const Colour& colour, int layer) {
  AddSprite(x, y, texture,
            {.source = source,
             .scale = scale,
             .rotation = rotation,
             .colour = colour,
             .layer = layer,
             .screenRelative = true});
  std::vector<std::shared_ptr<SpriteData>>& sprites = GetLayer(layer).Group({}).sprites;
  auto chain = std::make_shared<SpriteListDataMultiEffect>();
  chain->sprite = std::move(sprites.back());
  sprites.pop_back();
  GetLayer(layer).effectChains.push_back(chain);
  return chain;
}

std::vector<platform::Quad>& RenderBatch::GetQuads(const TexturePtr& texture, bool filtered, int layer) {
  std::list<QuadGroup>& groups = GetLayer(layer).quadGroups;
  for (QuadGroup& group : groups) {
    if (group.texture == texture && group.filtered == filtered) return group.quads;
  }
  if (spareQuadGroups_.empty()) spareQuadGroups_.emplace_back();
  groups.splice(groups.end(), spareQuadGroups_, spareQuadGroups_.begin());
  groups.back().texture = texture;
  groups.back().filtered = filtered;
  return groups.back().quads;
}

void RenderBatch::AddTextLine(CFontRender* font, const std::string& text, int x, int y, u32 colour, float alpha,
                              int layer, float shadowX, float shadowY) {
  if (!font || text.empty()) return;
  Vector2 at = Moved({float(x), float(y)});
  GetLayer(layer).textLines.push_back({font, colour, int(std::clamp(alpha, 0.0f, 255.0f)), RoundNearestInt(at.x),
                                       RoundNearestInt(at.y), text, shadowX, shadowY});
}

void RenderBatch::AddCelestialBody(const Vector3& offset, const std::weak_ptr<CelestialBody>& body, int layer) {
  if (auto held = body.lock()) GetLayer(layer).bodies.push_back({offset, held});
}

void RenderBatch::AddTextureCake(const Vector3& offset, const std::weak_ptr<TextureCake>& cake, int layer) {
  if (auto held = cake.lock()) GetLayer(layer).cakes.push_back({offset, held});
}

void RenderBatch::ReleaseTargets() {
  for (auto& [key, layer] : layers) {
    if (layer.targets.empty() || !pAsh) continue;  // the pool has gone with the game
    for (const std::shared_ptr<RenderTarget>& target : layer.targets) pAsh->renderTargetPool->Release(target);
    layer.targets.clear();
  }
}

void RenderBatch::Clear() {
  ReleaseTargets();
  for (auto& [key, layer] : layers) {
    for (QuadGroup& group : layer.quadGroups) {
      group.texture = nullptr;
      group.quads.clear();
    }
    spareQuadGroups_.splice(spareQuadGroups_.end(), layer.quadGroups);
  }
  layers.clear();
  prerenderPending = true;
}

std::shared_ptr<RenderBatch> CAsh::GetRenderBatch(const std::string& name) {
  std::shared_ptr<RenderBatch>& batch = namedBatches[name];
  if (!batch) batch = std::make_shared<RenderBatch>(backBufferWidth, backBufferHeight, textureManager);
  return batch;
}
