// A picture that can be drawn into and then drawn like any other, and the pool that keeps such pictures for reuse.
#pragma once

#include <map>
#include <memory>
#include <utility>

#include "engine/Texture.h"
#include "platform/Texture.h"

class RenderTarget {
 public:
  // Starts fully transparent black. A failure is logged; the target can then not begin a scene.
  RenderTarget(int width, int height, const platform::RenderTargetOptions& options = {});

  // What is drawn in between goes into the target. False: nothing can be drawn into it, and EndScene is not called.
  bool BeginScene();
  void EndScene();

  TexturePtr GetTexture() const;
  const std::shared_ptr<platform::RenderTarget>& GetSurface() const { return surface; }

 private:
  std::shared_ptr<platform::RenderTarget> surface;
};

// A target is in use from Get to Release, then free until the next Get of its size. Emptying the pool forgets all of
// them; their holders keep them.
class RenderTargetPool {
 public:
  RenderTargetPool(int defaultWidth, int defaultHeight) : defaultSize(defaultWidth, defaultHeight) {}

  std::shared_ptr<RenderTarget> Get() { return Get(defaultSize.first, defaultSize.second); }
  std::shared_ptr<RenderTarget> Get(int width, int height);
  void Release(const std::shared_ptr<RenderTarget>& target);  // one that isn't in use is ignored
  void Clear();

 private:
  using Size = std::pair<int, int>;

  Size defaultSize;
  std::multimap<Size, std::shared_ptr<RenderTarget>> freeTargets;
  std::map<std::shared_ptr<RenderTarget>, Size> usedTargets;
};
