#include "engine/FontRender.h"

#include <set>

#include "app/CAsh.h"
#include "data/files/LocaleManager.h"
#include "foundation/Colour.h"
#include "foundation/GameSettings.h"
#include "foundation/Geometry.h"
#include "foundation/Log.h"
#include "foundation/Numbers.h"
#include "foundation/Text.h"
#include "platform/Device.h"
#include "platform/Font.h"
#include "platform/SpriteList.h"

namespace {

// Figures that count up would fill the memory of widths without end; it starts anew when it is full.
constexpr size_t maxWidths = 20000;

void CreateScaledFont(FontDescription& description, std::shared_ptr<platform::Font>& font) {
  description.pixelHeight = RoundNearestInt(description.pointSize * 96 / 72);
  font = platform::Font::Create({description.faceName, description.pointSize, description.weight, description.italic});
  description.lineHeight = font->GetLineHeight();
}

// Another typeface takes its place, and its texts may need more room.
void ReportMissingFace(const std::string& face) {
  static std::set<std::string> reported;
  if (platform::HasDevice() && !platform::HasFontFamily(face) && reported.insert(face).second)
    WriteLog(logs::files, FormatString("Failed to find font: '%1%'", face), true);
}

}  // namespace

CFontRender::CFontRender(const FontDescription& description) : FontDescription(description) {
  CreateScaledFont(*this, font);
}

CFontRender::~CFontRender() = default;

void CFontRender::AddText(platform::SpriteList& list, const std::string& text, int x, int y, u32 colour, float alpha,
                          int shadowX, int shadowY) const {
  const float opacity = alpha / 255.0f;
  const Colour tint = FromControlColour(colour, opacity);
  if (shadowX > 0 || shadowY > 0) {
    list.AddText(*font, text, float(x + shadowX), float(y + shadowY), {0, 0, 0, opacity});
  }
  list.AddText(*font, text, float(x), float(y), {tint.r, tint.g, tint.b, tint.a});
}

int CFontRender::DrawText(const std::string& text, int x, int y, u32 colour, float alpha, int shadowX, int shadowY) {
  static platform::SpriteList list;
  AddText(list, text, x, y, colour, alpha, shadowX, shadowY);
  list.Draw();
  return MeasureText(text);
}

int CFontRender::MeasureText(std::string_view text) {
  if (text.empty()) return 0;
  if (auto found = widths.find(text); found != widths.end()) return found->second;
  if (widths.size() >= maxWidths) widths.clear();
  return widths.emplace(text, font->Measure(text)).first->second;
}

int CFontRender::MeasureText(const std::wstring& text) {
  return font->Measure(text);
}

namespace {

struct FontFamily {
  const char *cacheName, *setting, *cyrillicSetting, *face;
};
constexpr FontFamily mainFamily = {"Main", "Main", "Main_Cyrillic", "FFX Rounded Light"};
constexpr FontFamily alternativeFamily = {"Alternative", "Alt", "Alt_Cyrillic", "Lucida Console"};

}  // namespace

CFontRender* CAsh::GetFont(float size, FontStyle style) {
  const auto [bold, mainFace, scaleToScreen] = style;
  constexpr float largestScaled = 30;
  if (scaleToScreen) size = ScaleToScreenHeight(size, float(backBufferHeight), size, largestScaled);
  const FontFamily& family = mainFace ? mainFamily : alternativeFamily;
  std::string key = family.cacheName + ToStringTrimmed(size, 2);
  if (bold) key += 'B';
  std::shared_ptr<CFontRender>& font = fonts[key];
  if (!font) {
    FontDescription description;
    description.faceName = family.face;
    bool isCyrillic = LocaleManager::Instance().IsLanguage("RU");
    if (fontSettings) {
      GetSettingInto(*fontSettings, isCyrillic ? family.cyrillicSetting : family.setting, description.faceName);
    }
    ReportMissingFace(description.faceName);
    description.pointSize = size;
    description.weight = bold ? 700 : 400;
    font = std::make_shared<CFontRender>(description);
  }
  return font.get();
}
