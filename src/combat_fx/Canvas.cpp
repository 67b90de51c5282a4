#include "combat_fx/Canvas.h"

#include <cmath>

#include "engine/ArtCells.h"
#include "engine/RenderBatch.h"
#include "engine/TextureManager.h"
#include "platform/Texture.h"

namespace {

constexpr float thinnest = 1.1f;  // pixels to each side; anything thinner flickers as it moves
constexpr float softRim = 1.35f;  // how far a spot's rim reaches beyond its size

const std::string particleSheet = GetSheetFile(ArtSheet::Particles2), lightSheet = "misc/CombatLight.tga",
                  shieldPicture = "misc\\Shield_Glow.tga";

TexturePtr Load(const RenderBatch& batch, const std::string& name) {
  return batch.textures ? batch.textures->GetTexturePtr(name) : nullptr;
}

float LengthOf(Vector2 way) {
  return std::sqrt(way.x * way.x + way.y * way.y);
}

Vector2 DirectionOf(Vector2 way) {
  const float length = LengthOf(way);
  return length > 0 ? way * (1 / length) : Vector2{1, 0};
}

}  // namespace

Canvas::Canvas(RenderBatch& batch) : Canvas(batch, batch.zoom, 0) {}

Canvas::Canvas(RenderBatch& batch, float zoom, int layer)
    : batch_(batch),
      layer_(layer),
      sprites_(batch.GetQuads(Load(batch, particleSheet), true, layer)),
      light_(batch.GetQuads(Load(batch, lightSheet), false, layer)) {
  const Vector2 size = {float(batch.width), float(batch.height)};
  scale_ = {size.x / virtualWidth * zoom, size.y / virtualHeight * zoom};
  origin_ = size * ((1 - zoom) / 2) + Vector2{batch.offsetX, batch.offsetY};
  pointSize_ = std::max(thinnest, 0.85f * scale_.y);
  view_ = {-origin_.x / scale_.x, -origin_.y / scale_.y, (size.x - origin_.x) / scale_.x,
           (size.y - origin_.y) / scale_.y};
}

void Canvas::Line(Vector2 from, Vector2 to, const Tint& tint) {
  const Vector2 start = ToPixel(from), way = ToPixel(to) - start, along = DirectionOf(way);
  // As far to each side as its neighbour lies, one view pixel across.
  const bool isSteep = std::abs(to.y - from.y) >= std::abs(to.x - from.x);
  const float halfWidth = std::max(thinnest, isSteep ? scale_.x * std::abs(along.y) : scale_.y * std::abs(along.x));
  Put(light_, start + way * 0.5f, way * 0.5f + along * (halfWidth / 2), Vector2{-along.y, along.x} * halfWidth,
      CellOf(Light::Stroke), tint, false);
}

void Canvas::Stain(Vector2 at, float halfSize, const Tint& tint) {
  const float size = halfSize * scale_.y;
  Put(light_, ToPixel(at), {size, 0}, {0, size}, CellOf(Light::Glow), tint, false);
}

void Canvas::Hoop(Vector2 at, float halfWidth, float halfHeight, const Tint& tint) {
  Put(light_, ToPixel(at), {halfWidth * softRim * scale_.x, 0}, {0, halfHeight * softRim * scale_.y},
      CellOf(Light::Hoop), tint, false);
}

void Canvas::Spot(Vector2 at, float halfWidth, float halfHeight, const Tint& tint) {
  if (halfWidth <= 0 || halfHeight <= 0) return;
  const float scale = softRim * scale_.y;
  Put(light_, ToPixel(at), {halfWidth * scale, 0}, {0, halfHeight * scale}, CellOf(Light::Spot), tint, true);
}

void Canvas::Spots(Vector2 at, const Nest& nest) {
  for (int size = 1; size < nest.count; ++size) {
    const float alpha = nest.innermost.alpha - nest.step.alpha * float(size);
    Spot(at, float(size), nest.innermost.Darker(nest.step, size).With(alpha));
  }
}

void Canvas::Shine(Light shape, Vector2 at, float halfSize, const Tint& tint) {
  const float size = halfSize * scale_.y;
  if (size > 0) Put(light_, ToPixel(at), {size, 0}, {0, size}, CellOf(shape), tint, true);
}

void Canvas::Shine(Light shape, Vector2 from, Vector2 to, float halfWidth, const Tint& tint) {
  const Vector2 start = ToPixel(from), way = ToPixel(to) - start, along = DirectionOf(way);
  Put(light_, start + way * 0.5f, way * 0.5f, Vector2{-along.y, along.x} * std::max(thinnest, halfWidth * scale_.y),
      CellOf(shape), tint, true);
}

void Canvas::ShieldGlow(Vector2 centre, float halfSize, Vector2 toward, const Tint& tint) {
  const TexturePtr picture = Load(batch_, shieldPicture);
  const Vector2 pixel = ToPixel(centre), up = DirectionOf(ToPixel(toward) - pixel) * (halfSize * scale_.y);
  const Vector2 right = {-up.y, up.x}, down = up * -1;
  Put(light_, pixel, right, down, CellOf(Light::Bubble), tint, true);
  if (picture) Put(batch_.GetQuads(picture, true, layer_), pixel, right, down, GetTextureRect(picture), tint, true);
}

void Canvas::Sprite(const IntRect& cell, Vector2 at, float scale, float rotation, float alpha, bool adds) {
  const Vector2 turn = rotation != 0 ? Vector2{std::cos(rotation), -std::sin(rotation)} : Vector2{1, 0};
  const float half = scale * scale_.y / 2;
  Put(sprites_, ToPixel(at), turn * (half * float(cell.right - cell.left)),
      Vector2{-turn.y, turn.x} * (half * float(cell.bottom - cell.top)), cell, whiteTint.With(alpha), adds);
}

void Canvas::Streak(const IntRect& cell, Vector2 at, Vector2 way, float scale, float alpha) {
  const Vector2 reach = {way.x * scale_.x, way.y * scale_.y};
  const Vector2 along = DirectionOf(reach) * (scale * scale_.y * float(cell.right - cell.left) / 2);
  Put(sprites_, ToPixel(at), along + reach, {-along.y, along.x}, cell, whiteTint.With(alpha), true);
}
