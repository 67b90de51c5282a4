#include <epoxy/gl.h>

#include <filesystem>

#include "engine/CelestialBody.h"
#include "engine/Effect.h"
#include "engine/EffectSetters.h"
#include "engine/EngineFixture.h"
#include "engine/RenderBatch.h"
#include "engine/RenderTarget.h"
#include "engine/TextureCake.h"
#include "engine/TextureManager.h"
#include "foundation/GameSettings.h"
#include "platform/Font.h"
#include "platform/ShaderEffect.h"

namespace {

using platform::Image;

class EffectTest : public DrawingTest {
 protected:
  RenderBatch batch{width, height, nullptr};
};

TEST_F(EffectTest, HasEveryEffectWithItsTechniquesAndPasses) {
  struct {
    const char* file;
    std::vector<std::string> techniques;
  } cases[] = {
      {"vfx/BaseSprite.fx", {}},
      {"vfx/GalaxyShader.fx", {}},
      {"vfx/Bloom.fx", {}},
      {"vfx/Blur.fx", {}},
      {"vfx/BloomCombine.fx", {}},
      {"vfx/ShipShader.fx", {"Debuff", "Captured", "Stealth", "JumpDrive", "Hover"}},
      {"vfx/PlanetShader.fx", {"UpperAtmo", "PlanetShader"}},
  };
  for (const auto& c : cases) {
    std::string messages;
    std::shared_ptr<platform::ShaderEffect> effect = platform::ShaderEffect::Load(c.file, &messages);
    EXPECT_EQ(messages, "") << c.file;
    ASSERT_TRUE(effect) << c.file;
    for (const std::string& technique : c.techniques) EXPECT_TRUE(effect->SelectTechnique(technique)) << technique;
  }
  Effect& planet = *game.GetEffect("vfx/PlanetShader.fx");
  planet.SetTechnique("PlanetShader");
  std::vector<std::string> passes;
  for (int i = 0; i < planet.GetCompiled()->GetPassCount(); ++i) passes.push_back(planet.GetCompiled()->GetPassName(i));
  EXPECT_EQ(passes, (std::vector<std::string>{"Colors", "ColorsNoNight", "Waves", "Glow", "Clouds", "ColouredClouds",
                                              "OuterAtmoshpere"}));
}

TEST_F(EffectTest, DrawsAPlanetWithItsAirBeforeTheStars) {
  using namespace platform;
  SetTransform(TransformKind::Projection, Perspective(0.3927f, float(width) / height, 0.1f, 1000));
  auto planet =
      std::make_shared<CelestialBody>(MakeTexture(8, 8, {0.5f, 0.6f, 0.4f, 1}), game.sphereRenderer, game.quadRenderer);
  planet->AtmosMap = MakeTexture(8, 8, {0.3f, 0.5f, 1, 0.2f});
  planet->body.transform.position = {0, 0, 8};
  batch.lightPosition = {-30, 0, -4};
  for (int x = 2; x < width; x += 4) {
    for (int y = 2; y < height; y += 4) batch.AddPoint(x + 0.5f, y + 0.5f, white, {}, 0);
  }
  batch.AddCelestialBody({}, planet, 1);
  batch.Render(0);
  Image picture = CaptureBackBuffer();

  const int middle = height / 2, radius = 122;
  const int left = width / 2 - radius, right = width / 2 + radius;
  EXPECT_GT(Brightness(picture, left + 20, middle + 1), 90);   // day
  EXPECT_LT(Brightness(picture, right - 20, middle + 1), 20);  // night, and no star shines through
  EXPECT_GT(Brightness(picture, left - 2, middle + 1), 60);    // air above the lit rim
  EXPECT_LT(Brightness(picture, right + 3, middle + 1), 20);
  EXPECT_EQ(Brightness(picture, 2, 2), 255);  // a star
}

TEST_F(EffectTest, MovesPicturesWithTheCameraButNoTexts) {
  ASSERT_TRUE(platform::AddFontFile("Fonts/Play-Regular.ttf"));
  platform::SetTransform(platform::TransformKind::View, platform::Scaling({2, 2, 1}));
  batch.AddSprite(20, 20, MakeTexture(10, 10), {.colour = white});
  batch.AddTextLine(game.GetFont(40, {.bold = true}), "M", 200, 100, 0xffffff, 255, 0);
  batch.Render(0);
  platform::SetTransform(platform::TransformKind::View, {});
  Image picture = platform::CaptureBackBuffer();
  EXPECT_EQ(Brightness(picture, 25, 25), 0);
  EXPECT_EQ(Brightness(picture, 50, 50), 255);
  int textEnd = 0;
  for (int x = 70; x < width; ++x) {
    for (int y = 0; y < height; ++y) {
      if (Brightness(picture, x, y) > 0) textEnd = x;
    }
  }
  EXPECT_GT(textEnd, 200);
  EXPECT_LT(textEnd, 270);
}

TEST_F(EffectTest, NamesATypefaceThatNoFontHas) {
  game.fontSettings->SetString("Main", "No Such Face");
  game.GetFont(12, {});
  EXPECT_NE(ReadFilesLog().find("Failed to find font: 'No Such Face'"), std::string::npos);
}

TEST_F(EffectTest, RunsAShipThroughItsEffectsOnce) {
  auto ship = MakeTexture(64, 32, {1, 1, 1, 1});
  auto chain = batch.AddSpriteListMultiEffect(ship, IntRect{10, 20, 42, 32}, 100, 50, {}, 0, white, 0);
  for (float red : {1.0f, 0.5f}) {
    chain->effects.push_back(game.GetEffect("vfx/BaseSprite.fx"));
    chain->setParameters.push_back(MaterialColorSetter{{red, 0.5f, 1, 1}});
  }
  chain->SetFinalEffect("vfx/BaseSprite.fx", WhiteMaterialSetter{});
  batch.PreRender();
  batch.PreRender();
  ASSERT_EQ(batch.layers[0].groups.size(), 2u);
  EXPECT_EQ(batch.layers[0].groups[1].sprites.size(), 1u);
  ASSERT_EQ(batch.layers[0].targets.size(), 1u);
  std::weak_ptr<RenderTarget> held = batch.layers[0].targets[0];
  batch.Render(0);
  EXPECT_TRUE(batch.layers[0].targets.empty());

  Image picture = platform::CaptureBackBuffer();
  const std::uint8_t* pixel = &picture.pixels[size_t(54 * width + 104) * 4];
  EXPECT_NEAR(pixel[0], 128, 2);
  EXPECT_NEAR(pixel[1], 64, 2);
  EXPECT_NEAR(pixel[2], 255, 2);
  EXPECT_FALSE(held.expired());  // free for the next frame
}

TEST_F(EffectTest, LetsWhatIsBrightGlow) {
  RenderTarget scene(width, height, {.alpha = false});
  ASSERT_TRUE(scene.BeginScene());
  platform::Clear({0, 0, 0, 1});
  batch.AddSprite(100, 100, MakeTexture(20, 20), {.colour = white});
  batch.Render(0);
  scene.EndScene();
  game.RenderBloom(scene);
  Image picture = game.GetRenderTarget(3, width, height)->GetSurface()->ReadPixels();
  EXPECT_EQ(Brightness(picture, 110, 110), 255);
  EXPECT_GT(Brightness(picture, 97, 110), 15);
  EXPECT_EQ(Brightness(picture, 200, 200), 0);
}

TEST_F(EffectTest, DrawsACake) {
  using namespace platform;
  SetTransform(TransformKind::Projection, Perspective(0.3927f, float(width) / height, 0.1f, 1000));
  auto cake = std::make_shared<TextureCake>();
  cake->AddLayer(std::make_shared<TextureCake::Layer>(MakeTexture(8, 8), 0.5f));
  cake->layers[0]->material = {1, 0, 0, 0.5f};
  cake->transform.scale = {10, 10, 1};
  cake->transform.position = {0, 0, 60};
  batch.AddTextureCake({}, cake, 0);
  batch.Render(1);
  EXPECT_FLOAT_EQ(cake->layers[0]->angle, 0.5f);
  EXPECT_NEAR(Brightness(CaptureBackBuffer(), width / 2, height / 2), 128, 3);
}

TEST_F(DrawingTest, AFullDeviceWarnsThePlayerAndTheGameGoesOn) {
  const std::string file = (std::filesystem::temp_directory_path() / "quorvex_full_device.png").string();
  platform::WriteImage(file, {1, 1, {1, 2, 3, 4}});
  const auto getError = epoxy_glGetError;
  static bool full;
  full = true;
  epoxy_glGetError = []() -> GLenum { return std::exchange(full, false) ? GL_OUT_OF_MEMORY : GL_NO_ERROR; };
  testing::internal::CaptureStderr();
  const TexturePtr shown = game.textureManager->GetTexturePtr(file);
  const std::string warning = testing::internal::GetCapturedStderr();
  epoxy_glGetError = getError;
  std::filesystem::remove(file);
  EXPECT_EQ(shown, game.textureManager->GetTexturePtr("misc/default.tga"));
  EXPECT_EQ(warning,
            "Out of Video Memory: Quorvex has detected that the system is low in available video memory. Please save "
            "your game and exit.\n");
}

}  // namespace
