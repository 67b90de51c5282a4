// The pictures that a game needs, loaded behind a screen that draws and shows its frames by itself.
#include <algorithm>
#include <iterator>
#include <string>
#include <thread>
#include <vector>

#include "app/CAsh.h"
#include "app/Input.h"
#include "app/MainWindow.h"
#include "data/files/LocaleManager.h"
#include "data/texts/TextTables.h"
#include "engine/ArtCells.h"
#include "engine/FontRender.h"
#include "engine/PlanetPictures.h"
#include "engine/RenderBatch.h"
#include "engine/SharedTextures.h"
#include "engine/ShipPictures.h"
#include "engine/TextureManager.h"
#include "foundation/Files.h"
#include "foundation/GameSettings.h"
#include "foundation/Numbers.h"
#include "foundation/Random.h"
#include "foundation/Screen.h"
#include "foundation/Text.h"
#include "platform/Clock.h"
#include "platform/Device.h"
#include "platform/Texture.h"
#include "platform/Window.h"

namespace {

class LoadingScreen {
 public:
  explicit LoadingScreen(CAsh& game) : game_(game), start_(platform::GetTickCount()) {
    PickLoadingPicture();
    DrawLoadingScreen(loadingScreen[LoadingText::PleaseWait], "");
  }
  ~LoadingScreen() {
    if (!picture_.empty()) game_.textureManager->UnloadTexture(picture_, true);
  }

  // Shown at most every 30 ms: a picture takes longer to show than many files take to load.
  void UpdateLoadingProgress(float percent) {
    const u32 now = platform::GetTickCount();
    if (now - lastShown_ < 30) return;
    lastShown_ = now;
    std::string dots = "   ";
    const int count = RoundNearestInt(float(now - start_) / 1000) % 4;
    std::fill_n(dots.begin(), count, '.');
    DrawLoadingScreen(loadingScreen[LoadingText::LoadingBodies] + dots,
                      FormatString("(%1%%)", ToStringTrimmed(percent, 0)));
  }

 private:
  void PickLoadingPicture() {
    static std::vector<std::string> pictures;
    if (pictures.empty()) ListFilesRecursive(pictures, "screens/Loading", "png", true);
    if (!pictures.empty()) picture_ = pictures[std::size_t(RandomInt(0, int(pictures.size()) - 1, looksTwister))];
  }

  void DrawLoadingScreen(const std::string& first, const std::string& second) {
    RenderBatch& batch = *game_.sectorBatch;
    batch.Clear();
    if (const TexturePtr texture = picture_.empty() ? nullptr : game_.textureManager->GetTexturePtr(picture_)) {
      const Vector2 scale = quorvex_helpers::FitVideoToScreen(texture->GetWidth(), texture->GetHeight());
      batch.AddRotatedSprite(texture, {.scale = scale});
    }
    const auto screenWidth = float(backBufferWidth), screenHeight = float(backBufferHeight);
    CFontRender* font = game_.GetFont(ScaleToScreenHeight(12, screenHeight, std::nullopt, 30.0f), {});
    const auto width = float(font->MeasureText(first)), height = float(font->lineHeight);
    const float x = (screenWidth - width) / 2, y = (screenHeight - height) * 0.99f;
    const Colour bar{240.0f / 255, 248.0f / 255, 1, 0.5f};
    batch.AddRectangle(0, y - 5, screenWidth, y + height + 5, {.fill = bar, .layer = 1});
    batch.AddTextLine(font, first, int(x), int(y), 0, 196, 5);
    batch.AddTextLine(font, second, int(x + width + 10), int(y), 0, 196, 5);
    batch.PreRender();
    platform::Clear({0, 0, 0, 1});
    batch.Render(0);
    batch.Clear();
    if (platform::Window* window = GetMainWindow()) window->PresentNow();
  }

  CAsh& game_;
  std::string picture_;
  u32 start_, lastShown_ = 0;
};

constexpr u32 planetKinds = std::size(sharedTextures.planetColourTextures);

struct GamePicture {
  std::string path;
  float percent;  // of the kinds of planets, when its turn comes
};

// The large sheets, which would hold up the frame that opens their screen; the maps of the planets; then the first
// picture of each race's ships and orbitals, and the stargate's.
std::vector<GamePicture> ListGamePictures(u32 quality) {
  std::vector<GamePicture> pictures;
  float percent = 0;
  const auto add = [&](const std::string& path) { pictures.push_back({path, percent}); };
  for (const char* sheet : {"screens/galaxyMap/galaxybg.tga", "screens/galaxyMap/GalaxyBG_GlowMap.PNG",
                            "screens/galaxyMap/Galaxy_Selectors.png", GetSheetFile(ArtSheet::win_two_components),
                            GetSheetFile(ArtSheet::win_four_components)})
    add(sheet);
  for (const char* sheet :
       {"screens/tech-screen.tga", "screens/shipDesign.tga", GetSheetFile(ArtSheet::shipDesign_buttons)})
    add(LocaleManager::Instance().GetLocalizedPath(sheet));
  constexpr u32 planetMaps = 9, stargateFrames = 22;
  for (u32 kind = 0; kind < planetKinds; ++kind) {
    percent = float(kind) * 100 / planetKinds;
    for (u32 map = 0; map < planetMaps; ++map) {
      const std::string path = quorvex_helpers::GetPlanetTexturePath(kind, map, quality);
      if (map == 0 || FileExists(path)) add(path);
    }
  }
  for (u32 race = 0; race < raceSlots; ++race) {
    for (const ShipType shipClass : allShipClasses) add(GetShipSheet(race, shipClass).path);
    add(GetFighterPicture(race));
    for (const ShipType orbital : {ShipType::Shipyard, ShipType::Station}) add(GetOrbitalPicture(orbital, race, 0));
  }
  for (u32 frame = 0; frame < stargateFrames; frame += 2)  // two frames share a picture
    add(GetOrbitalPicture(ShipType::Stargate, 0, frame));
  return pictures;
}

}  // namespace

void CAsh::LoadGameTextures() {
  if (!textureManager) return;  // a game without a window
  IgnoreInputUntilShown();
  unsigned quality = 3;
  GetSettingInto(*preferences, "Preference_TextureQuality", quality);
  LoadingScreen screen(*this);
  const std::vector<GamePicture> pictures = ListGamePictures(quality);
  const std::size_t ahead = std::thread::hardware_concurrency() + 1;
  for (std::size_t i = 0, expected = 0; i < pictures.size(); ++i) {
    for (; expected < std::min(i + ahead, pictures.size()); ++expected) textureManager->Expect(pictures[expected].path);
    textureManager->GetTexture(pictures[i].path);
    screen.UpdateLoadingProgress(pictures[i].percent);
  }
  for (u32 kind = 0; kind < planetKinds; ++kind) {
    sharedTextures.planetColourTextures[kind] =
        textureManager->GetTexture(quorvex_helpers::GetPlanetTexturePath(kind, 0, quality));
  }
  SetUpShipAnimations(*this);
}
