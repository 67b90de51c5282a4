// The drawing list through which every screen draws. During a frame a screen queues points, lines, sprites, rectangles,
// texts and 3D bodies into numbered layers, then calls PreRender, Render and Clear. Queueing converts places to pixels
// and stores them; nothing is drawn before Render. Queued sprites share ownership of their textures.
// RenderBatch.cpp queues; PreRender, Render and their steps are in RenderBatchDrawing.cpp.
#pragma once

#include <functional>
#include <list>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/Texture.h"
#include "engine/Transform3D.h"
#include "foundation/Colour.h"
#include "foundation/Geometry.h"
#include "foundation/Ids.h"
#include "platform/Quad.h"

class CDirDraw;
class CelestialBody;
class CFontRender;
class Effect;
class RenderTarget;
class TextureCake;
class TextureManager;

// Sets an effect's parameters, and its technique where one is needed, just before something is drawn with it.
using EffectParameterSetter = std::function<void(Effect&)>;

// The four sides of a control's border. A width of 0 stands for the border width that the rectangle is drawn with.
struct BorderImages {
  u32 leftWidth = 0, rightWidth = 0, topWidth = 0, bottomWidth = 0;
  TexturePtr leftTexture, rightTexture, topTexture, bottomTexture;
  IntRect leftSource = {}, rightSource = {}, topSource = {}, bottomSource = {};
};

// Places are pixels, or places of the virtual screen with toScreen; stretch maps that over the whole screen.
struct Placing {
  bool toScreen = false, stretch = false;
};

// How a picture is drawn; toScreen and stretch as in Placing.
struct SpriteStyle {
  std::optional<IntRect> source = {};  // texels; none: the whole texture
  std::optional<Vector2> scale = {};
  float rotation = 0;  // radians, counter-clockwise on the screen
  Colour colour = {1, 1, 1, 1};
  bool centred = false;  // the place is that of the picture's middle
  bool toScreen = false, stretch = false;
  int layer = 0;
  bool screenRelative = false;  // a picture placed in pixels grows with the screen's height
  std::optional<Vector2> mirror = {};
  std::string effectName = {};
  EffectParameterSetter setter = {};
};

// Without a texture a rectangle is filled with the colour. A texture without a source is shown texel for texel.
struct RectStyle {
  Colour fill = {}, border = {};
  u32 borderWidth = 0;
  TexturePtr texture = {};
  bool toScreen = false, stretch = false;
  int layer = 0;
  std::optional<IntRect> source = {};
  const BorderImages* borderImages = nullptr;
  std::string effectName = {};
  EffectParameterSetter setter = {};
};

class RenderBatch {
 public:
  struct Vertex {
    float x, y, z;
    u32 colour;  // alpha, red, green, blue
    float u, v;
  };

  struct SpriteData {
    TexturePtr texture;
    std::optional<IntRect> source;  // texels; none: the whole texture
    std::optional<Vector2> scale;
    // Texels from the source's corner; lands on the position, and scale and rotation are about it.
    std::optional<Vector2> pivot;
    std::optional<Vector2> mirror;    // 1 mirrors that axis
    float rotation = 0;               // radians, counter-clockwise on the screen
    std::optional<Vector2> position;  // pixels
    Colour colour = {1, 1, 1, 1};
    EffectParameterSetter setEffectParameters;
  };

  // The sprites of a layer that are drawn with one effect file; without a name, plainly.
  struct SpriteGroup {
    std::string effectName;
    std::shared_ptr<Effect> effect;
    std::vector<std::shared_ptr<SpriteData>> sprites;
  };

  // A sprite that goes through several effects in a row before it is drawn with the last one.
  struct SpriteListDataMultiEffect {
    void SetFinalEffect(std::string name, EffectParameterSetter setter);

    std::string effectName;
    EffectParameterSetter setFinalParameters;
    std::vector<std::shared_ptr<Effect>> effects;
    std::vector<EffectParameterSetter> setParameters;  // one for each of effects
    std::shared_ptr<SpriteData> sprite;
  };

  struct QuadGroup {
    TexturePtr texture;
    bool filtered = false;
    std::vector<platform::Quad> quads;
  };

  struct TextLineData {
    CFontRender* font;
    u32 colour;  // red in the lowest byte
    int alpha;   // 0 to 255
    int x, y;
    std::string text;
    float shadowX, shadowY;
  };

  struct BodyEntry {
    Vector3 offset;
    std::shared_ptr<CelestialBody> body;
  };

  struct CakeEntry {
    Vector3 offset;
    std::shared_ptr<TextureCake> cake;
  };

  struct Layer {
    SpriteGroup& Group(const std::string& effectName);

    std::vector<Vertex> points, lines;
    std::vector<SpriteGroup> groups;  // in the order of first use
    std::vector<std::shared_ptr<SpriteListDataMultiEffect>> effectChains;
    std::list<QuadGroup> quadGroups;  // over the sprites, in the order of first use
    std::vector<TextLineData> textLines;
    std::vector<BodyEntry> bodies;
    std::vector<CakeEntry> cakes;
    std::vector<std::shared_ptr<RenderTarget>> targets;  // hold this frame's pre-rendered pictures
  };

  RenderBatch(int width, int height, std::shared_ptr<TextureManager> textures);
  ~RenderBatch();
  RenderBatch(const RenderBatch&) = delete;
  RenderBatch& operator=(const RenderBatch&) = delete;

  // Layers are drawn in ascending order, negative ones last of all. The records that are handed back live until Clear.
  void AddPoint(float x, float y, const Colour& colour, Placing placing, int layer);
  void AddLine(float x1, float y1, float x2, float y2, const Colour& from, const Colour& to, Placing placing,
               int layer);
  void AddLineInt(int x1, int y1, int x2, int y2, const Colour& from, const Colour& to, Placing placing, int layer);
  SpriteData* AddSprite(float x, float y, const TexturePtr& texture, SpriteStyle style);
  SpriteData* AddSpriteInt(int x, int y, const TexturePtr& texture, SpriteStyle style);
  // The position counts from the screen's centre and is that of the picture's middle.
  SpriteData* AddRotatedSprite(const TexturePtr& texture, SpriteStyle style, Vector2 position = {});
  SpriteData* AddRectangle(float left, float top, float right, float bottom, RectStyle style);
  SpriteData* AddRect(const IntRect& rect, RectStyle style);
  void AddCellSprite(float x, float y, const Colour& colour, float halfWidth, float halfHeight, bool secondCell,
                     Placing placing, int layer);
  void AddSpriteBetween(const TexturePtr& texture, float x1, float y1, float thickness, float x2, float y2,
                        const Colour& colour, bool stretch, int layer);
  std::shared_ptr<SpriteListDataMultiEffect> AddSpriteListMultiEffect(const TexturePtr& texture,
                                                                      const std::optional<IntRect>& source, float x,
                                                                      float y, const std::optional<Vector2>& scale,
                                                                      float rotation, const Colour& colour, int layer);
  // For small pictures in great numbers: the caller appends them, in pixels and with zoom and offset applied. Filtered
  // is for a texture with details that are drawn much smaller.
  std::vector<platform::Quad>& GetQuads(const TexturePtr& texture, bool filtered, int layer);
  // The colour has red in its lowest byte; alpha runs from 0 to 255. The font has to outlive the frame.
  void AddTextLine(CFontRender* font, const std::string& text, int x, int y, u32 colour, float alpha, int layer,
                   float shadowX = 0, float shadowY = 0);
  void AddCelestialBody(const Vector3& offset, const std::weak_ptr<CelestialBody>& body, int layer);
  void AddTextureCake(const Vector3& offset, const std::weak_ptr<TextureCake>& cake, int layer);

  // Runs the sprites of AddSpriteListMultiEffect through their effects. Once a frame; a second call does nothing.
  void PreRender();
  void Render(float seconds);
  void Clear();

  const int width, height;
  std::shared_ptr<TextureManager> textures;
  std::map<u32, Layer> layers;
  Vector3 lightPosition;
  bool prerenderPending = true;
  float zoom = 1;                  // about the screen's centre, when something is queued
  float offsetX = 0, offsetY = 0;  // pixels, after the zoom
  float opacity = 1;               // of everything, when it is drawn

 private:
  Layer& GetLayer(int layer);
  SpriteData* Queue(int layer, const std::string& effectName, SpriteData sprite);
  Vector2 BaseScale(const std::optional<Vector2>& scale, bool toScreen, bool stretch, bool screenRelative) const;
  void AddBorder(const FLOATRECT& rect, const Colour& colour, float width, const BorderImages* images, int layer);
  Vector2 Placed(float x, float y, bool toScreen, bool stretch) const;
  Vector2 Moved(Vector2 point) const;
  bool IsZoomed() const;
  void DrawGroups(Layer& layer);
  void DrawVertices(const Layer& layer);
  void DrawTexts(const Layer& layer);
  void DrawBodies(Layer& layer, float seconds);
  void RunChain(Layer& layer, const SpriteListDataMultiEffect& chain);
  void ReleaseTargets();

  std::list<QuadGroup> spareQuadGroups_;  // emptied; their memory serves the next frame
};
