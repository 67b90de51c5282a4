#include "engine/TextureCake.h"

void TextureCake::Render(float opacity, double seconds) {
  const float elapsed = float(seconds);
  for (const std::shared_ptr<Layer>& layer : layers) {
    if (!layer->texture) continue;
    layer->quadRenderer.ScrollTexture({layer->scrollSpeed.x * elapsed, layer->scrollSpeed.y * elapsed});
    transform.spin = {0, 0, layer->angle};
    transform.dirty = true;
    const Colour& colour = layer->material;
    if (visible)
      layer->quadRenderer.Render(layer->texture, {colour.r, colour.g, colour.b, colour.a * opacity}, transform.World());
  }
}

void AdvanceAnimationPhases(double seconds, const std::vector<std::shared_ptr<TextureCake::Layer>>& layers) {
  for (const auto& layer : layers) layer->angle += float(seconds) * layer->turnRate;
}
