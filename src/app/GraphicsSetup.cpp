// The pictures and the scene set-up that all screens share, and the loading screen.
#include <array>
#include <functional>

#include "app/Application.h"
#include "app/CAsh.h"
#include "data/files/LocaleManager.h"
#include "data/races/RaceTables.h"
#include "data/texts/TextTables.h"
#include "engine/AnimationSet.h"
#include "engine/DirDraw.h"
#include "engine/FontRender.h"
#include "engine/PlanetPictures.h"
#include "engine/Projection.h"
#include "engine/RenderBatch.h"
#include "engine/RenderTarget.h"
#include "engine/SharedTextures.h"
#include "engine/ShipPictures.h"
#include "engine/StarModel.h"
#include "engine/TextureCake.h"
#include "engine/TextureManager.h"
#include "foundation/Files.h"
#include "foundation/GameSettings.h"
#include "foundation/Log.h"
#include "foundation/LoggedSection.h"
#include "foundation/Numbers.h"
#include "foundation/Random.h"
#include "foundation/Screen.h"
#include "foundation/Text.h"
#include "platform/Clock.h"
#include "platform/Device.h"
#include "platform/Texture.h"
#include "platform/Window.h"

SharedTextures sharedTextures;

namespace {

constexpr float pi = 3.14159265f;

struct SharedPicture {
  const char* path;
  u32* number;
  bool localized = false;
};

std::vector<SharedPicture> GetSharedPictures() {
  SharedTextures& t = sharedTextures;
  std::vector<SharedPicture> pictures{{"screens\\planetview.tga", &t.colonyBackgroundTexture, true},
                                      {"misc\\lex.tga", &t.lexTexture},
                                      {"planet\\texture\\Special\\StarDisk.tga", &t.starDisk},
                                      {"planet\\texture\\Special\\StarFlare.tga", &t.starFlare},
                                      {"planet\\texture\\Special\\Blackhole.dds", &t.blackhole},
                                      {"misc\\Lab_Monitor.tga", &t.labMonitor},
                                      {"planet\\texture\\Special\\RingsAsteroidDiffuse.tga", &t.ringTextures[1]},
                                      {"planet\\texture\\Special\\RingsDimDiffuse.tga", &t.ringTextures[2]},
                                      {"planet\\texture\\Special\\RingsBrightDiffuse.tga", &t.ringTextures[3]},
                                      {"screens\\NebulaeMap.tga", &t.nebulaeMap},
                                      {"screens\\StarField.dds", &t.starField},
                                      {"planet\\texture\\Special\\StarBackMap.tga", &t.starMaps[0]},
                                      {"planet\\texture\\Special\\StarMap.tga", &t.starMaps[1]},
                                      {"planet\\texture\\Special\\StarMap2.tga", &t.starMaps[2]},
                                      {"misc\\planetSelector1.tga", &t.planetSelectors[0]},
                                      {"misc\\planetSelector2.tga", &t.planetSelectors[1]},
                                      {"misc\\planetSelector3.tga", &t.planetSelectors[2]},
                                      {"misc\\misc.dds", &t.miscTexture},
                                      {"misc\\Shield_Glow.tga", &t.shieldGlow},
                                      {"misc\\Shield_Half.tga", &t.shieldHalf},
                                      {"misc\\Particles2.tga", &t.particles},
                                      {"screens\\NebulaeBkg.tga", &t.nebulaBackgroundTexture},
                                      {"misc\\text_buttons.tga", &t.textButtonsTexture, true},
                                      {"misc\\game_buttons.tga", &t.gameButtonsTexture, true}};
  for (std::size_t owner = 0; owner < raceEmblemPaths.size() && owner < maxOwners; ++owner)
    pictures.push_back({raceEmblemPaths[owner], &t.raceEmblemTextures[owner]});
  constexpr const char* planets[] = {"GasGia", "Terran", "oceani", "Metali", "Barren",
                                     "Toxic-", "Arctic", "Volcan", "Desert"};
  constexpr const char* solar[] = {"mercur", "venus-", "earth-", "mars--", "jupite",
                                   "saturn", "uranus", "neptun", "pluto-"};
  static std::array<std::string, 18> paths;
  for (std::size_t i = 0; i < 9; ++i) {
    paths[i] = std::string("planet\\planets\\") + planets[i] + "0000.tga";
    paths[9 + i] = std::string("planet\\solar\\") + solar[i] + "0000.tga";
    pictures.push_back({paths[i].c_str(), &t.planetPictures[i]});
    pictures.push_back({paths[9 + i].c_str(), &t.solarPictures[i]});
  }
  return pictures;
}

}  // namespace

bool CAsh::InitGraphics() {
  {
    const LoggedSection section("D3D Stages");
    SetupD3DStages();
  }
  const LoggedSection textures("Galaxy Textures");
  bool complete = true;
  for (const SharedPicture& picture : GetSharedPictures()) {
    const std::string localized = picture.localized ? LocaleManager::Instance().GetLocalizedPath(picture.path) : "";
    *picture.number = textureManager->GetTexture(picture.localized && FileExists(localized) ? localized : picture.path);
    complete = complete && *picture.number != 0;
  }
  const LoggedSection entities("Galaxy Entities");
  CreateGalaxyEntities();
  return complete;
}

void CAsh::SetupD3DStages() {
  using namespace platform;
  const float aspect = static_cast<float>(backBufferWidth) / static_cast<float>(backBufferHeight);
  SetTransform(TransformKind::Projection, Perspective(pi / 8, aspect, 0.1f, 1000));
  SetTransform(TransformKind::View, {});
  SetTransform(TransformKind::World, {});
}

// The turning clouds and the star behind the sector view.
void CAsh::CreateGalaxyEntities() {
  struct Row {
    const u32* texture;
    float turnRate, degrees;
    Vector2 scroll;
    Colour colour;
  };
  const Colour cloud{0.9f, 0, 0.4f, 0.3f};
  const auto of255 = [](float r, float g, float b, float a) { return Colour{r / 255, g / 255, b / 255, a / 255}; };
  const auto& maps = sharedTextures.starMaps;
  const std::vector<Row> clouds{{&sharedTextures.nebulaeMap, 0.01f, 0, {-0.002f, 0.002f}, cloud},
                                {&sharedTextures.nebulaeMap, -0.009f, 90, {0.0008f, 0.0028f}, cloud},
                                {&sharedTextures.nebulaeMap, -0.007f, 100, {-0.00032f, 0.00392f}, cloud}};
  const std::vector<Row> star{
      {&maps[0], 0, 0, {}, of255(15, 15, 0, 180)},         {&maps[1], -0.1f, 0, {}, of255(155, 15, 10, 180)},
      {&maps[1], 0.1f, 10, {}, of255(155, 75, 15, 180)},   {&maps[2], -0.1f, 20, {}, of255(155, 75, 15, 180)},
      {&maps[1], -0.02f, 30, {}, of255(155, 155, 10, 75)}, {&maps[2], 0.02f, 40, {}, of255(155, 155, 10, 75)}};
  const auto build = [this](const std::vector<Row>& rows) {
    const auto cake = std::make_shared<TextureCake>();
    for (const Row& row : rows) {
      const auto layer =
          std::make_shared<TextureCake::Layer>(dirDraw->GetSurface(*row.texture), row.turnRate, row.scroll);
      layer->angle = row.degrees * pi / 180;
      layer->colour = row.colour;
      cake->AddLayer(layer);
    }
    return cake;
  };
  sectorTextureCakes[0] = build(clouds);
  sectorTextureCakes[0]->transform.scale = {33.333f, 33.333f, 1};
  sectorTextureCakes[0]->transform.position = {0, 0, 60};
  sectorTextureCakes[1] = build(star);
  sectorTextureCakes[1]->AddLayer(
      std::make_shared<TextureCake::Layer>(textureManager->GetTexturePtr(starCorePicture), 0.0f));
  sectorTextureCakes[1]->transform.scale = {30, 30, 1};
  Vector3 place;
  UnprojectScreenPoint(static_cast<float>(backBufferWidth) * 0.25f, static_cast<float>(backBufferHeight) * 0.5f, place,
                       {0, 0, 60});
  sectorTextureCakes[1]->transform.position = place;
  sectorTextureCakes[2] = std::make_shared<TextureCake>();
}

// --- The loading screen, which draws and shows its frames by itself

namespace {

class LoadingScreen {
 public:
  explicit LoadingScreen(CAsh& game) : game_(game), start_(platform::GetTickCount()) {
    static std::vector<std::string> pictures;
    if (pictures.empty()) ListFilesRecursive(pictures, "screens/Loading", "png", true);
    if (!pictures.empty())
      picture_ = pictures[static_cast<std::size_t>(RandomInt(0, static_cast<int>(pictures.size()) - 1, looksTwister))];
    Draw("Please Wait", "");
  }
  ~LoadingScreen() {
    if (!picture_.empty()) game_.textureManager->UnloadTexture(picture_, true);
  }

  // Shown at most every 30 ms: a picture takes longer to show than many files take to load.
  void Show(float percent) {
    const u32 now = platform::GetTickCount();
    if (now - lastShown_ < 30) return;
    lastShown_ = now;
    std::string dots = "   ";
    const int count = RoundNearestInt(static_cast<float>(now - start_) / 1000) % 4;
    std::fill_n(dots.begin(), count, '.');
    Draw(loadingScreen[LoadingText::LoadingBodies] + dots, FormatString("(%1%%)", ToStringTrimmed(percent, 0)));
  }

 private:
  void Draw(const std::string& first, const std::string& second) {
    RenderBatch& batch = *game_.sectorBatch;
    batch.Clear();
    if (const TexturePtr texture = picture_.empty() ? nullptr : game_.textureManager->GetTexturePtr(picture_)) {
      const Vector2 scale = quorvex_helpers::FitVideoToScreen(texture->GetWidth(), texture->GetHeight());
      batch.AddRotatedSprite(texture, {}, scale, 0, {1, 1, 1, 1}, {}, 0, false);
    }
    const auto screenWidth = static_cast<float>(backBufferWidth), screenHeight = static_cast<float>(backBufferHeight);
    CFontRender* font = game_.GetFont(ScaleToScreenHeight(12, screenHeight, std::nullopt, 30.0f), {});
    const auto width = static_cast<float>(font->MeasureText(first)), height = static_cast<float>(font->lineHeight);
    const float x = (screenWidth - width) / 2, y = (screenHeight - height) * 0.99f;
    const Colour bar{240.0f / 255, 248.0f / 255, 1, 0.5f};
    batch.AddRectangle(0, y - 5, screenWidth, y + height + 5, {.fill = bar, .layer = 1});
    batch.AddTextLine(font, first, static_cast<int>(x), static_cast<int>(y), 0, 196, 5);
    batch.AddTextLine(font, second, static_cast<int>(x + width + 10), static_cast<int>(y), 0, 196, 5);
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

}  // namespace

void CAsh::LoadGameTextures() {
  if (!textureManager) return;  // a game without a window
  unsigned quality = 3;
  GetSettingInto(*preferences, "Preference_TextureQuality", quality);
  LoadingScreen screen(*this);
  constexpr u32 planetTypes = 18, variants = 9;
  for (u32 type = 0; type < planetTypes; ++type) {
    screen.Show(static_cast<float>(type) * 100 / planetTypes);
    sharedTextures.planetColourTextures[type] =
        textureManager->GetTexture(quorvex_helpers::GetPlanetTexturePath(type, 0, quality));
    for (u32 variant = 1; variant < variants; ++variant) {
      const std::string path = quorvex_helpers::GetPlanetTexturePath(type, variant, quality);
      if (FileExists(path)) textureManager->GetTexture(path);
      screen.Show(static_cast<float>(type) * 100 / planetTypes);
    }
  }
  SetUpShipAnimations(*this);
}
