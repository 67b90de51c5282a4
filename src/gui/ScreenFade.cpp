#include "gui/ScreenFade.h"

#include <cmath>

#include "engine/RenderBatch.h"
#include "foundation/Numbers.h"
#include "foundation/Screen.h"
#include "foundation/Timers.h"

void ScreenFade::FadeIn(float duration) {
  const bool atOnce = duration <= FloatEpsilon;
  target = 0;
  current = atOnce ? 0 : maximum;
  rate = atOnce ? 0 : -maximum / duration;
}

void ScreenFade::FadeOut(float duration) {
  const bool atOnce = duration <= FloatEpsilon;
  target = maximum;
  current = atOnce ? maximum : 0;
  rate = atOnce ? 0 : maximum / duration;
}

void ScreenFade::Update(float dt) {
  if (std::fabs(current - target) <= FloatEpsilon) return;
  const float step = dt * rate, next = current + step;
  if (std::fabs(next - target) < std::fabs(step)) {
    current = target;
    rate = 0;
  } else {
    current = next;
  }
}

void ScreenFade::Draw(RenderBatch& batch) const {
  if (current <= FloatEpsilon) return;
  const bool whole = rect.right <= rect.left;
  batch.AddRect(whole ? IntRect{0, 0, backBufferWidth, backBufferHeight} : rect,
                {.fill = {0, 0, 0, CosineEase(current / maximum)}, .border = {1, 1, 1, 1}, .layer = -3});
}
