// How a batch is drawn: layer by layer, each as few calls as the order of things allows.
#include <algorithm>
#include <cmath>

#include "app/CAsh.h"
#include "engine/CelestialBody.h"
#include "engine/Effect.h"
#include "engine/FontRender.h"
#include "engine/RenderBatch.h"
#include "engine/RenderTarget.h"
#include "engine/TextureCake.h"
#include "foundation/Numbers.h"
#include "platform/Device.h"
#include "platform/ShaderEffect.h"
#include "platform/SpriteList.h"

namespace {

// What waits to be drawn. All batches take turns with it, so that its memory is kept from frame to frame.
platform::SpriteList& Pending() {
  static platform::SpriteList list;
  return list;
}

platform::Colour Unpacked(u32 argb, float opacity) {
  constexpr float full = 255;
  auto channel = [&](int shift) { return float(argb >> shift & 0xff) / full; };
  return {channel(16), channel(8), channel(0), channel(24) * opacity};
}

platform::SpriteItem ToItem(const RenderBatch::SpriteData& sprite, float opacity) {
  platform::SpriteItem item;
  item.texture = sprite.texture.get();
  if (sprite.source) {
    item.source = {sprite.source->left, sprite.source->top, sprite.source->right, sprite.source->bottom};
  }
  Vector2 position = sprite.position.value_or(Vector2{}), pivot = sprite.pivot.value_or(Vector2{});
  Vector2 scale = sprite.scale.value_or(Vector2{1, 1}), mirror = sprite.mirror.value_or(Vector2{});
  item.x = position.x, item.y = position.y;
  item.centreX = pivot.x, item.centreY = pivot.y;
  item.scaleX = scale.x, item.scaleY = scale.y;
  item.rotation = sprite.rotation;
  item.mirrorX = mirror.x > FloatEpsilon, item.mirrorY = mirror.y > FloatEpsilon;
  item.colour = {sprite.colour.r, sprite.colour.g, sprite.colour.b, sprite.colour.a * opacity};
  return item;
}

// A sprite that sets parameters of its own is drawn on its own.
void DrawWithEffect(const RenderBatch::SpriteGroup& group, float opacity) {
  platform::SpriteList& list = Pending();
  list.Draw();
  for (const std::shared_ptr<RenderBatch::SpriteData>& sprite : group.sprites) {
    if (sprite->setEffectParameters) {
      list.Draw(*group.effect->GetCompiled());
      sprite->setEffectParameters(*group.effect);
    }
    list.Add(ToItem(*sprite, opacity));
    if (sprite->setEffectParameters) list.Draw(*group.effect->GetCompiled());
  }
  list.Draw(*group.effect->GetCompiled());
}

// Depth is on for what stands in space, and put back after it.
class DepthScope {
 public:
  DepthScope() { platform::SetDepth(true, true); }
  ~DepthScope() { platform::SetDepth(wasTested, wasWritten); }
  DepthScope(const DepthScope&) = delete;
  DepthScope& operator=(const DepthScope&) = delete;

 private:
  const bool wasTested = platform::IsDepthTested(), wasWritten = platform::IsDepthWritten();
};

// Draws something at its place moved by an offset.
template <class Draw>
void DrawMoved(Transform3D& place, const Vector3& offset, const Draw& draw) {
  const Vector3 kept = place.position;
  place.position = kept + offset;
  place.dirty = true;
  draw();
  place.position = kept;
  place.dirty = true;
}

}  // namespace

void RenderBatch::Render(float seconds) {
  platform::SpriteList& list = Pending();
  const platform::Matrix view = platform::GetTransform(platform::TransformKind::View);
  for (auto& [key, layer] : layers) {
    list.SetView(view);
    DrawGroups(layer);
    DrawVertices(layer);
    list.SetView({});  // texts stand at their pixel and keep their size, however the camera looks
    DrawTexts(layer);
    if (!layer.bodies.empty() || !layer.cakes.empty()) {
      list.Draw();
      DrawBodies(layer, seconds);
    }
  }
  list.Draw();
  ReleaseTargets();
}

void RenderBatch::DrawGroups(Layer& layer) {
  for (SpriteGroup& group : layer.groups) {
    if (!group.effect && !group.effectName.empty()) group.effect = pAsh->GetEffect(group.effectName);
    if (group.effect && group.effect->IsLoaded()) {
      DrawWithEffect(group, opacity);
    } else {
      for (const std::shared_ptr<SpriteData>& sprite : group.sprites) Pending().Add(ToItem(*sprite, opacity));
    }
  }
}

void RenderBatch::DrawVertices(const Layer& layer) {
  platform::SpriteList& list = Pending();
  for (const QuadGroup& group : layer.quadGroups) {
    if (group.texture) list.AddQuads(*group.texture, group.quads, group.filtered, opacity);
  }
  for (const Vertex& at : layer.points) list.AddPoint(at.x, at.y, Unpacked(at.colour, opacity));
  for (size_t i = 0; i + 1 < layer.lines.size(); i += 2) {
    const Vertex &from = layer.lines[i], &to = layer.lines[i + 1];
    list.AddLine(from.x, from.y, to.x, to.y, Unpacked(from.colour, opacity), Unpacked(to.colour, opacity));
  }
}

void RenderBatch::DrawTexts(const Layer& layer) {
  for (const TextLineData& line : layer.textLines) {
    line.font->AddText(Pending(), line.text, line.x, line.y, line.colour, float(line.alpha) * opacity,
                       RoundNearestInt(line.shadowX), RoundNearestInt(line.shadowY));
  }
}

void RenderBatch::DrawBodies(Layer& layer, float seconds) {
  DepthScope depth;
  std::stable_sort(layer.bodies.begin(), layer.bodies.end(), [](const BodyEntry& a, const BodyEntry& b) {
    return a.body->body.transform.position.z < b.body->body.transform.position.z;
  });
  for (const BodyEntry& entry : layer.bodies) {
    DrawMoved(entry.body->body.transform, entry.offset, [&] {
      entry.body->Update(seconds);
      entry.body->Render(lightPosition, opacity);
    });
  }
  for (const CakeEntry& entry : layer.cakes) {
    DrawMoved(entry.cake->transform, entry.offset, [&] {
      AdvanceAnimationPhases(seconds, entry.cake->layers);
      entry.cake->Render(opacity, seconds);
    });
  }
}

void RenderBatch::PreRender() {
  if (!prerenderPending) return;
  for (auto& [key, layer] : layers) {
    for (const std::shared_ptr<SpriteListDataMultiEffect>& chain : layer.effectChains) RunChain(layer, *chain);
  }
  prerenderPending = false;
}

// Each effect reads what the one before has drawn; the last picture is queued in place of the sprite.
void RenderBatch::RunChain(Layer& layer, const SpriteListDataMultiEffect& chain) {
  SpriteData result = *chain.sprite;
  result.setEffectParameters = chain.setFinalParameters;
  if (result.texture) {
    IntRect whole = {0, 0, result.texture->GetWidth(), result.texture->GetHeight()};
    IntRect size = result.source.value_or(whole);
    RenderTargetPool& pool = *pAsh->renderTargetPool;
    std::shared_ptr<RenderTarget> current = pool.Get(size.right - size.left, size.bottom - size.top), shown;
    for (size_t i = 0; i < chain.effects.size(); ++i) {
      Effect* effect = chain.effects[i].get();
      if (!effect || !effect->IsLoaded() || !current->BeginScene()) continue;
      platform::Clear({0, 0, 0, 0}, false);
      if (i < chain.setParameters.size() && chain.setParameters[i]) chain.setParameters[i](*effect);
      SpriteData picture;
      picture.texture = result.texture;
      picture.source = result.source;
      platform::SpriteItem item = ToItem(picture, 1);
      item.blend = platform::Blend::None;
      Pending().Add(item);
      Pending().Draw(*effect->GetCompiled());
      current->EndScene();

      result.texture = current->GetTexture();
      result.source = {};
      std::swap(current, shown);
      if (!current) current = pool.Get(size.right - size.left, size.bottom - size.top);
    }
    pool.Release(current);
    if (shown) layer.targets.push_back(shown);
  }
  layer.Group(chain.effectName).sprites.push_back(std::make_shared<SpriteData>(std::move(result)));
}
