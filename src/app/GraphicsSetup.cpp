// The pictures and the scene set-up that all screens share.
#include <array>

#include "app/CAsh.h"
#include "data/files/LocaleManager.h"
#include "data/races/RaceTables.h"
#include "engine/DirDraw.h"
#include "engine/Projection.h"
#include "engine/SharedTextures.h"
#include "engine/StarModel.h"
#include "engine/TextureCake.h"
#include "engine/TextureManager.h"
#include "foundation/Files.h"
#include "foundation/LoggedSection.h"
#include "foundation/Screen.h"
#include "platform/Device.h"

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
  const float aspect = float(backBufferWidth) / float(backBufferHeight);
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
      layer->material = row.colour;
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
  UnprojectScreenPoint(float(backBufferWidth) * 0.25f, float(backBufferHeight) * 0.5f, place, {0, 0, 60});
  sectorTextureCakes[1]->transform.position = place;
  sectorTextureCakes[2] = std::make_shared<TextureCake>();
}
