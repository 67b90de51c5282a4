// The one hover text of the game. Whoever wants it shown asks for it every frame while the pointer stays.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "foundation/Geometry.h"
#include "foundation/Ids.h"

class CFontRender;
class RenderBatch;

class Tooltip {
 public:
  // The same text under the same key goes on as it is. An empty key is the text; an empty text shows nothing.
  void Show(const std::string& text, const std::string& key, float delay, float fade, bool follow,
            std::optional<float> width = std::nullopt, const Vector2& shift = {0, 0});
  // Only when it shows or prepares that text.
  void Dismiss(const std::string& text, float delay, float fade);
  void Reset();
  void ApplyStyle();
  void BeginScreen();  // nothing of the last one, and as wide as it likes
  const std::string& GetText() const { return text_; }
  CFontRender* GetSizedFont();

  void Update(float seconds);
  void Draw(RenderBatch& batch, int layer);
  bool IsShown() const { return !lines_.empty() && opacity_ > 0; }

  float maximumWidth;  // pixels

  Tooltip();

 private:
  void Prepare(float width);

  std::string text_, key_;
  std::vector<std::string> lines_;
  float lineWidth_ = 0;
  float wait_ = 0, fade_ = 0, opacity_ = 0;
  int direction_ = 0;  // 1 appearing, -1 going
  bool follow_ = true;
  std::optional<Vector2> place_;  // of one that doesn't follow the pointer
  Vector2 shift_{0, 0};
  CFontRender* font_ = nullptr;
};
