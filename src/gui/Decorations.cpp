#include "gui/Decorations.h"

#include <string>

#include "foundation/Geometry.h"
#include "gui/Textures.h"
#include "gui/Window.h"
#include "gui/controls/ImageButton.h"

namespace {

struct Ornament {
  const char* name;
  IntRect rect;
  Anchor hAnchor, vAnchor;
  Vector2 offset;  // texels; brings the lines of the picture onto the window's edge
};
constexpr Ornament topLeft{"tl-deco", {0, 0, 150, 100}, Anchor::Left, Anchor::Top, {-13, -25}},
    topRight{"tr-deco", {163, 0, 299, 100}, Anchor::Right, Anchor::Top, {11, -24}},
    bottomLeft{"bl-deco", {300, 0, 450, 85}, Anchor::Left, Anchor::Bottom, {-13, 18}},
    bottomRight{"br-deco", {454, 0, 594, 100}, Anchor::Right, Anchor::Bottom, {15, 33}},
    topMiddle{"tc-deco", {0, 100, 152, 141}, Anchor::Centre, Anchor::Top, {5, -22}},
    bottomMiddle{"bc-deco", {150, 100, 300, 141}, Anchor::Centre, Anchor::Bottom, {0, 24}};

void Add(Window& window, const Ornament& ornament) {
  window.RemoveChild(ornament.name);
  const auto image = std::make_shared<ImageButton>(ornament.rect, ornament.rect, ornament.rect,
                                                   FindTexture("screens/interface/win_components.tga"));
  const float scale = 0.5f * GetUiScale();
  image->SetName(ornament.name);
  image->SetWidth(image->GetWidth() * scale);
  image->SetHeight(image->GetHeight() * scale);
  image->SetHAnchor(ornament.hAnchor);
  image->SetVAnchor(ornament.vAnchor);
  image->SetPosition(ornament.offset.x * scale, ornament.offset.y * scale);
  image->SetLayerOffset(-1);  // behind the texts
  image->SetInteractive(false);
  image->SetClipExempt(true);
  window.AddChild(image);
}

}  // namespace

void AddCornerDecorations(Window& window, Corners corners) {
  const auto [top, bottom, band, mirrored] = corners;
  if (top) {
    Add(window, topLeft);
    Add(window, topRight);
  }
  if (bottom) {
    Add(window, bottomLeft);
    Add(window, bottomRight);
  }
  if (!band) return;
  const IntRect strip{544, 485, 945, 521};
  SetControlBackgroundImage(window, FindTexture("screens/interface/interface_components.tga"), strip, strip, nullptr,
                            nullptr, true);
  window.SetMirror(mirrored, false);
}

void AddFrameDecorations(Window& window, bool) {
  for (const Ornament& ornament : {topLeft, topRight, bottomLeft, bottomRight, topMiddle, bottomMiddle})
    Add(window, ornament);
}
