#include <filesystem>

#include "engine/DirDraw.h"
#include "engine/EngineFixture.h"
#include "engine/FontRender.h"
#include "engine/PlanetPictures.h"
#include "engine/TextureManager.h"
#include "foundation/Files.h"

namespace {

class TexturesTest : public EngineTest {
 protected:
  TexturesTest() {
    std::filesystem::create_directories(folder);
    for (const char* name : {"/a.png", "/b.png"}) platform::WriteImage(folder + name, {1, 1, {1, 2, 3, 4}});
  }
  ~TexturesTest() override { std::filesystem::remove_all(folder); }

  const std::string folder = (std::filesystem::temp_directory_path() / "quorvex_engine_textures").string();
  TextureManager& textures = *game.textureManager;
};

TEST_F(TexturesTest, LoadsEachFileOnceAndUsesNumbersAgain) {
  u32 number = textures.GetTexture(folder + "/a.png");
  ASSERT_NE(number, 0u);
  std::filesystem::remove(folder + "/a.png");
  EXPECT_EQ(textures.GetTexture(folder + "/a.png"), number);
  EXPECT_EQ(textures.GetTexture(folder + "\\a.png"), number);

  TexturePtr held = textures.GetTexturePtr(folder + "/a.png");
  textures.UnloadTexture(folder + "/a.png", true);
  EXPECT_EQ(held->GetWidth(), 1);
  EXPECT_EQ(textures.GetTexture(folder + "/b.png"), number);
  EXPECT_EQ(textures.GetTextureName(number), std::pair(folder + "/b.png", false));
  EXPECT_TRUE(textures.GetTextureName(77).second);
}

TEST_F(TexturesTest, StandsInForWhatIsMissing) {
  u32 standIn = textures.GetTexture("misc/default.tga");
  EXPECT_EQ(textures.GetTexture(folder + "/missing.png"), standIn);
  EXPECT_EQ(textures.GetTexturePtr(folder + "/missing.png"), game.dirDraw->GetSurface(standIn));
}

TEST_F(TexturesTest, TellsADamagedFileFromAMissingOne) {
  ReplaceFile(folder + "/torn.png", "no picture");
  for (const char* name : {"/torn.png", "/absent.png"}) textures.GetTexture(folder + name);
  const std::string log = ReadFilesLog();
  EXPECT_NE(log.find("Invalid Data: '" + folder + "/torn.png'"), std::string::npos) << log;
  EXPECT_NE(log.find("texture: '" + folder + "/absent.png' - hr: 2"), std::string::npos) << log;
}

TEST_F(TexturesTest, RefusesAFullTableAndForeignNumbers) {
  CDirDraw surfaces;
  TexturePtr texture = MakeTexture(1, 1);
  EXPECT_EQ(surfaces.AddSurface(nullptr, 3), 0u);
  EXPECT_EQ(surfaces.AddSurface(texture, 1), 0u);
  for (u32 i = 1; i <= 5000; ++i) ASSERT_EQ(surfaces.AddSurface(texture, 0), i);
  EXPECT_EQ(surfaces.AddSurface(texture, 0), 0u);
  EXPECT_EQ(surfaces.AddSurface(texture, 5000), 5000u);
  EXPECT_FALSE(surfaces.GetSurface(5001));
}

TEST_F(TexturesTest, GivesOneFontForEachRequest) {
  CFontRender* font = game.GetFont(12.001f, {});
  EXPECT_EQ(game.GetFont(12.004f, {}), font);
  EXPECT_NE(game.GetFont(12, {.bold = true}), font);
  EXPECT_NE(game.GetFont(12, {.mainFace = false}), font);
  EXPECT_EQ(font->pixelHeight, 16);
  EXPECT_EQ(game.GetFont(10, {})->pixelHeight, 13);
  EXPECT_EQ(font->MeasureText(""), 0);
  EXPECT_GT(font->MeasureText("wide text"), font->MeasureText("text"));
}

TEST(PlanetPictures, ShowTheSurfaceOfEveryKindAtBothQualities) {
  constexpr u32 kinds = 19, surface = 0;
  for (u32 kind = 0; kind < kinds; ++kind) {
    for (const auto& [quality, folder] : {std::pair{1u, "planet/texture_lq/"}, {3u, "planet/texture/"}}) {
      const std::string path = quorvex_helpers::GetPlanetTexturePath(kind, surface, quality);
      EXPECT_TRUE(FileExists(path)) << path;
      EXPECT_TRUE(path.starts_with(folder)) << path;
    }
  }
}

}  // namespace
