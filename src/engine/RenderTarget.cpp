#include "engine/RenderTarget.h"

#include "app/CAsh.h"
#include "foundation/Log.h"
#include "foundation/Text.h"
#include "platform/Device.h"

RenderTarget::RenderTarget(int width, int height, const platform::RenderTargetOptions& options) {
  int error = 0;
  surface = platform::RenderTarget::Create(width, height, options, &error);
  if (!surface && platform::HasDevice()) {
    WriteLog(logs::critical, FormatString("Failed to create render target texture. hr='%1%'", ToString(error)), true);
  }
}

bool RenderTarget::BeginScene() {
  return surface && surface->Begin();
}

void RenderTarget::EndScene() {
  surface->End();
}

TexturePtr RenderTarget::GetTexture() const {
  return surface ? surface->GetTexture() : nullptr;
}

std::shared_ptr<RenderTarget> RenderTargetPool::Get(int width, int height) {
  Size size = {width, height};
  std::shared_ptr<RenderTarget> target;
  if (auto found = freeTargets.find(size); found != freeTargets.end()) {
    target = std::move(found->second);
    freeTargets.erase(found);
  } else {
    target = std::make_shared<RenderTarget>(width, height);
  }
  usedTargets[target] = size;
  return target;
}

void RenderTargetPool::Release(const std::shared_ptr<RenderTarget>& target) {
  auto used = usedTargets.extract(target);
  if (used) freeTargets.emplace(used.mapped(), std::move(used.key()));
}

void RenderTargetPool::Clear() {
  freeTargets.clear();
  usedTargets.clear();
}

std::shared_ptr<RenderTarget> CAsh::GetRenderTarget(u32 index, int width, int height) {
  while (renderTargets.size() <= index) renderTargets.push_back(std::make_shared<RenderTarget>(width, height));
  return renderTargets[index];
}
