#pragma once

#include <memory>
#include <optional>
#include <span>
#include <string_view>

#include "platform/Device.h"
#include "platform/Quad.h"
#include "platform/Texture.h"

namespace platform {

class Font;
class ShaderEffect;

// One picture on the screen. The point (centreX, centreY) of the source, in texels from its top-left corner, lands on
// (x, y); scale, rotation and mirroring happen there. Mirroring keeps the screen area of an unrotated sprite.
struct SpriteItem {
  const Texture* texture = nullptr;      // none: nothing is drawn
  std::optional<TexelRect> source = {};  // absent: the whole texture
  float x = 0, y = 0;
  float centreX = 0, centreY = 0;
  float scaleX = 1, scaleY = 1;
  float rotation = 0;  // radians; positive turns counter-clockwise on the screen
  bool mirrorX = false, mirrorY = false;
  Colour colour = {};
  Blend blend = Blend::Alpha;
};

// Collects flat things in the order in which they are to appear and draws them in few calls: sprites of up to eight
// textures, lines, rectangles and texts go to the device together. Positions are pixels of the current surface, (0, 0)
// the outer corner of its top-left pixel. Sprites that are neither scaled nor turned are drawn texel for pixel. Keep
// one list and use it again; that saves its memory.
class SpriteList {
 public:
  SpriteList();
  ~SpriteList();
  SpriteList(const SpriteList&) = delete;
  SpriteList& operator=(const SpriteList&) = delete;

  void Add(const SpriteItem& sprite);
  // Filtered: what is drawn smaller is taken from smaller versions of the texture.
  void AddQuads(const Texture& texture, std::span<const Quad> quads, bool filtered, float opacity);
  void AddPoint(float x, float y, const Colour& colour);
  void AddLine(float x1, float y1, float x2, float y2, const Colour& from, const Colour& to, float width = 1);
  void AddRectangle(float left, float top, float right, float bottom, const Colour& colour);
  // One line of UTF-8, its top-left corner at (x, y).
  void AddText(const Font& font, std::string_view text, float x, float y, const Colour& colour);

  // What is added from now on also goes through this matrix (its flat part).
  void SetView(const Matrix& view);

  bool IsEmpty() const;

  // Draw all of it in order and empty the list. Depth is neither tested nor written.
  void Draw();
  // With every pass of the effect's technique in turn. Sets the effect's "wvp" to the surface's pixels and its
  // "DiffuseMap" to each sprite's texture; the other parameters hold for the whole list. A pass that doesn't name its
  // way of blending takes each sprite's.
  void Draw(ShaderEffect& effect);

  // Forgets everything undrawn.
  void Clear();

 private:
  struct Impl;
  std::unique_ptr<Impl> impl_;
};

}  // namespace platform
