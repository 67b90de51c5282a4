// A small 3D picture made of textured squares in one place, each of which turns and scrolls its texture at its own
// speed: nebulae and suns behind the sector view.
#pragma once

#include <memory>
#include <utility>
#include <vector>

#include "engine/MeshRenderers.h"
#include "engine/Texture.h"
#include "engine/Transform3D.h"

class TextureCake {
 public:
  struct Layer {
    Layer(TexturePtr texture, float turnRate, const Vector2& scrollSpeed = {})
        : texture(std::move(texture)), turnRate(turnRate), scrollSpeed(scrollSpeed) {}

    TexturePtr texture;
    float turnRate;                  // radians a second
    Vector2 scrollSpeed;             // texture units a second
    float angle = 0;                 // about the line of sight
    Colour material = {1, 1, 1, 1};  // tint and opacity
    QuadRenderer quadRenderer;
  };

  void AddLayer(std::shared_ptr<Layer> layer) { layers.push_back(std::move(layer)); }
  void Render(float opacity, double seconds);

  std::vector<std::shared_ptr<Layer>> layers;  // in drawing order
  Transform3D transform;
  bool visible = true;
};

// Turns each layer on by its rate. Whoever draws a cake calls it first.
void AdvanceAnimationPhases(double seconds, const std::vector<std::shared_ptr<TextureCake::Layer>>& layers);
