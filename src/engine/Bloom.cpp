// The glow of the 3D screens: what is bright in the scene is taken out, blurred and added again.
#include "app/CAsh.h"
#include "engine/EffectSetters.h"
#include "engine/RenderBatch.h"
#include "engine/RenderTarget.h"
#include "foundation/Screen.h"

TexturePtr CAsh::RenderBloom(RenderTarget& scene) {
  auto target = [&](u32 index) { return GetRenderTarget(index, backBufferWidth, backBufferHeight); };
  RenderBatch batch(backBufferWidth, backBufferHeight, nullptr);
  auto pass = [&](u32 from, u32 to, const char* effect, EffectParameterSetter setter) {
    batch.AddSprite(0, 0, target(from)->GetTexture(), {.effectName = effect, .setter = std::move(setter)});
    if (target(to)->BeginScene()) {
      batch.Render(0);
      target(to)->EndScene();
    }
    batch.Clear();
  };
  if (scene.GetSurface() && target(0)->GetSurface()) target(0)->GetSurface()->CopyFrom(*scene.GetSurface());
  pass(0, 1, "vfx/Bloom.fx", {});
  pass(1, 2, "vfx/Blur.fx", {});
  pass(0, 3, "vfx/BloomCombine.fx", BloomTextureSetter{target(2)->GetTexture()});
  return target(3)->GetTexture();
}
