#include <gtest/gtest.h>

#include <cmath>
#include <filesystem>

#include "platform/Font.h"
#include "platform/Image.h"
#include "platform/Mesh.h"
#include "platform/Paths.h"
#include "platform/ShaderEffect.h"
#include "platform/SpriteList.h"
#include "platform/Window.h"

using namespace platform;

namespace {

constexpr const char* FontFile = "fonts/dejavusans.ttf";

// The real device, without a display.
class DrawingTest : public testing::Test {
 protected:
  static void SetUpTestSuite() {
    window = std::make_unique<Window>(WindowEvents{});
    ASSERT_EQ(window->Initialise(), 0u) << window->GetError();
    ASSERT_EQ(window->Create({.title = "Test", .width = 320, .height = 240, .samples = 0}), 0u) << window->GetError();
    ASSERT_EQ(window->CreateDevice(), 0u) << window->GetError();
  }
  static void TearDownTestSuite() { window.reset(); }

  void SetUp() override {
    ASSERT_TRUE(HasDevice());
    Clear({0, 0, 0, 1});
  }

  // Red, green, blue, alpha as one number, such as 0xFF0000FF.
  static unsigned Pixel(const Image& image, int x, int y) {
    const std::uint8_t* p = &image.pixels[(std::size_t(y) * image.width + x) * 4];
    return unsigned(p[0]) << 24 | unsigned(p[1]) << 16 | unsigned(p[2]) << 8 | p[3];
  }

  // Four texels: red, green / blue, half clear white.
  static std::shared_ptr<Texture> FourColours() {
    return Texture::FromImage({2, 2, {255, 0, 0, 255, 0, 255, 0, 255, 0, 0, 255, 255, 255, 255, 255, 128}});
  }

  static inline std::unique_ptr<Window> window;
};

}  // namespace

TEST_F(DrawingTest, PutsSpritesWhereTheyBelong) {
  const auto texture = FourColours();
  SpriteList sprites;
  sprites.Add({.texture = texture.get(), .x = 10, .y = 20});
  sprites.Add({.texture = texture.get(), .source = TexelRect{1, 0, 2, 1}, .x = 50, .y = 50, .scaleX = 10, .scaleY = 5});
  sprites.Add({.texture = texture.get(), .x = 100, .y = 20, .mirrorX = true});
  // A quarter turn counter-clockwise about the middle brings the top right corner to the top left.
  sprites.Add({.texture = texture.get(), .x = 151, .y = 21, .centreX = 1, .centreY = 1, .rotation = 1.5707964f});
  sprites.Draw();
  const Image image = CaptureBackBuffer();
  const struct {
    int x, y;
    unsigned colour;
  } expected[] = {{10, 20, 0xFF0000FF},  {11, 20, 0x00FF00FF},  {10, 21, 0x0000FFFF},  {11, 21, 0x808080FF},
                  {9, 20, 0x000000FF},   {50, 50, 0x00FF00FF},  {59, 54, 0x00FF00FF},  {60, 54, 0x000000FF},
                  {59, 55, 0x000000FF},  {100, 20, 0x00FF00FF}, {101, 20, 0xFF0000FF}, {150, 20, 0x00FF00FF},
                  {150, 21, 0xFF0000FF}, {151, 21, 0x0000FFFF}};
  for (const auto& e : expected) EXPECT_EQ(Pixel(image, e.x, e.y), e.colour) << e.x << ", " << e.y;
}

TEST_F(DrawingTest, LoadsWhatWasDecodedAheadOnce) {
  const std::string picture = testing::TempDir() + "ahead.png", damaged = testing::TempDir() + "damaged.png";
  ASSERT_TRUE(WriteImage(picture, {2, 1, {255, 0, 0, 255, 0, 255, 0, 255}}));
  ASSERT_TRUE(ReplaceFile(damaged, "no picture"));
  for (const std::string& path : {picture, damaged, std::string("missing.png")}) Texture::DecodeAhead(path);

  const auto texture = Texture::Load(picture);
  ASSERT_TRUE(texture);
  SpriteList sprites;
  sprites.Add({.texture = texture.get(), .x = 10, .y = 20});
  sprites.Draw();
  EXPECT_EQ(Pixel(CaptureBackBuffer(), 11, 20), 0x00FF00FFu);
  EXPECT_FALSE(Texture::Load(damaged));
  EXPECT_FALSE(Texture::Load("missing.png"));

  ASSERT_TRUE(WriteImage(picture, {3, 1, std::vector<std::uint8_t>(12)}));
  EXPECT_EQ(Texture::Load(picture)->GetWidth(), 3) << "the file is read anew";
}

TEST_F(DrawingTest, BlendsAndReplacesWithAndWithoutAnEffect) {
  std::string messages;
  const auto effect = ShaderEffect::FromText(
      "@technique T\n@pass P\n@fragment\nvoid main() { result = texture(DiffuseMap, uv) * colour; }\n", messages);
  ASSERT_TRUE(effect) << messages;
  const auto texture = Texture::FromImage({1, 1, {200, 100, 0, 255}});
  for (const bool withEffect : {false, true}) {
    const auto surface = RenderTarget::Create(4, 1);
    ASSERT_TRUE(surface->Begin());
    Clear({0, 0, 1, 1});
    SpriteList sprites;
    float x = 0;
    for (const Blend blend : {Blend::Alpha, Blend::Additive, Blend::None})
      sprites.Add({.texture = texture.get(), .x = x++, .colour = {1, 1, 1, 0.5f}, .blend = blend});
    withEffect ? sprites.Draw(*effect) : sprites.Draw();
    surface->End();
    const Image image = surface->ReadPixels();
    x = 0;
    for (const unsigned colour : {0x64327FFFu, 0x6432FFFFu, 0xC8640080u, 0x0000FFFFu})
      EXPECT_EQ(Pixel(image, int(x++), 0), colour) << x << withEffect;
  }
}

TEST_F(DrawingTest, KeepsTheOrderOfManyTexturesInFewCalls) {
  std::vector<std::shared_ptr<Texture>> textures;
  for (std::uint8_t i = 0; i < 12; ++i)
    textures.push_back(Texture::FromImage({1, 1, {std::uint8_t(i * 20), 0, 0, 255}}));
  SpriteList sprites;
  for (int i = 0; i < 240; ++i)
    for (int layer = 0; layer < 2; ++layer)
      sprites.Add({.texture = textures[(i + layer) % 12].get(), .x = float(i), .y = 3});
  sprites.Draw();
  window->RunOnce();
  EXPECT_LT(GetDrawCallCount(), 80);
  const Image image = CaptureBackBuffer();
  for (int x = 0; x < 240; ++x) ASSERT_EQ(Pixel(image, x, 3) >> 24, unsigned((x + 1) % 12 * 20)) << x;
}

TEST_F(DrawingTest, FillsWholePixelsWithLinesAndRectangles) {
  SpriteList sprites;
  const Colour white, red{1, 0, 0, 1};
  sprites.AddLine(10, 10, 20, 10, white, white);
  sprites.AddLine(30, 20, 30, 10, white, white);
  sprites.AddRectangle(40, 10, 42, 12, red);
  sprites.AddPoint(50, 10, red);
  sprites.Draw();
  const Image image = CaptureBackBuffer();
  int lit = 0;
  for (int y = 0; y < 40; ++y)
    for (int x = 0; x < 60; ++x) lit += Pixel(image, x, y) != 0xFF;
  EXPECT_EQ(lit, 11 + 11 + 4 + 1);
  for (const auto& [x, y] : {std::pair{10, 10}, {20, 10}, {30, 10}, {30, 20}, {40, 10}, {41, 11}, {50, 10}})
    EXPECT_NE(Pixel(image, x, y), 0xFFu) << x << ", " << y;
}

TEST_F(DrawingTest, RunsEffectsOverSpritesAndSurfaces) {
  std::string messages;
  const auto effect = ShaderEffect::FromText(R"(
@shared
uniform float strength;
uniform sampler2D Other;
@technique Invert
@pass Main blend=none
@fragment
void main() { result = vec4(mix(vec3(0.0), 1.0 - texture(DiffuseMap, uv).rgb, strength), 1.0) + texture(Other, uv); }
@technique Fill
@pass First
@fragment
void main() { result = vec4(1.0, 0.0, 0.0, 1.0); }
@pass Second blend=additive
@fragment
void main() { result = vec4(0.0, 1.0, 0.0, 1.0); }
)",
                                             messages);
  ASSERT_TRUE(effect) << messages;
  EXPECT_EQ(effect->GetTechnique(), "Invert");
  EXPECT_FALSE(effect->SelectTechnique("Nothing"));

  const auto texture = FourColours();
  const auto surface = RenderTarget::Create(2, 2);
  SpriteList sprites;
  ASSERT_TRUE(surface->Begin());
  effect->SetFloat("strength", 1);
  sprites.Add({.texture = texture.get()});
  sprites.Draw(*effect);
  surface->End();
  sprites.Add({.texture = surface->GetTexture().get(), .x = 5, .y = 5});
  sprites.Draw();
  ASSERT_TRUE(effect->SelectTechnique("Fill"));
  EXPECT_EQ(effect->GetPassName(1), "Second");
  sprites.AddRectangle(20, 20, 21, 21, {});
  sprites.Draw(*effect);

  const Image image = CaptureBackBuffer();
  EXPECT_EQ(Pixel(image, 5, 5), 0x00FFFFFFu);
  EXPECT_EQ(Pixel(image, 6, 5), 0xFF00FFFFu);
  EXPECT_EQ(Pixel(image, 5, 6), 0xFFFF00FFu);
  EXPECT_EQ(Pixel(image, 20, 20), 0xFFFF00FFu);
}

TEST_F(DrawingTest, TellsWhereAnEffectFileIsWrong) {
  const struct {
    const char *text, *message;
  } cases[] = {
      {"@technique A\n@pass B blend=much\n@fragment\nvoid main() {}\n", "Line 2: Unknown option: blend=much"},
      {"@technique A\n@pass B\n@fragment\nvoid main() {\n  result = nothing;\n}\n", "5"},
      {"@technique A\n@pass B\n", "has no @fragment"},
      {"stray\n", "Line 1"},
      {"", "no technique"},
  };
  for (const auto& c : cases) {
    std::string messages;
    EXPECT_FALSE(ShaderEffect::FromText(c.text, messages)) << c.text;
    EXPECT_NE(messages.find(c.message), std::string::npos) << messages;
  }
}

TEST_F(DrawingTest, DrawsMeshesWithDepthInALeftHandedSpace) {
  // Two squares that face the viewer; the nearer one is drawn first and must stay in front.
  std::vector<MeshVertex> square(4);
  const float corners[4][2] = {{-1, 1}, {1, 1}, {1, -1}, {-1, -1}};
  for (int i = 0; i < 4; ++i) {
    square[i].position = {corners[i][0], corners[i][1], 0};
    square[i].u = (corners[i][0] + 1) / 2;
    square[i].v = (1 - corners[i][1]) / 2;
  }
  const std::vector<std::uint16_t> indices{0, 1, 2, 0, 2, 3};
  ComputeNormalsAndTangents(square, indices);
  EXPECT_EQ(square[0].normal, (Vector3{0, 0, -1}));
  EXPECT_EQ(square[0].tangent, (Vector3{1, 0, 0}));
  EXPECT_EQ(square[0].binormal, (Vector3{0, -1, 0}));

  const Mesh mesh(square, indices);
  const Matrix view, projection = Perspective(1.5707964f, 320.0f / 240, 1, 100);
  SetDepth(true, true);
  DrawMesh(mesh, nullptr, {1, 0, 0, 1}, Translation({0, 0, 5}), view, projection);
  DrawMesh(mesh, nullptr, {0, 1, 0, 1}, Translation({1, 1, 6}), view, projection);
  // Seen from behind it is left out.
  DrawMesh(mesh, nullptr, {0, 0, 1, 1}, RotationY(3.1415927f) * Translation({0, 0, 4}), view, projection);
  // What is nearly clear hides nothing, but is drawn where it can't hide anything.
  DrawMesh(mesh, nullptr, {1, 1, 1, 0.02f}, Translation({-4, 0, 5}), view, projection);
  SetDepth(false, false);
  DrawMesh(mesh, nullptr, {1, 1, 1, 0.02f}, Translation({-4, 3, 5}), view, projection);
  const Image image = CaptureBackBuffer();
  EXPECT_EQ(Pixel(image, 64, 120), 0x000000FFu);
  EXPECT_EQ(Pixel(image, 64, 48), 0x050505FFu);
  EXPECT_EQ(Pixel(image, 160, 120), 0xFF0000FFu);
  EXPECT_EQ(Pixel(image, 170, 110), 0xFF0000FFu);  // both
  EXPECT_EQ(Pixel(image, 195, 85), 0x00FF00FFu);   // up and to the right
  EXPECT_EQ(Pixel(image, 125, 155), 0x000000FFu);
}

TEST_F(DrawingTest, MeasuresTextsAsTheyAreDrawn) {
  ASSERT_TRUE(AddFontFile(FontFile));
  for (const FontOptions& options : {FontOptions{"DejaVu Sans", 12}, FontOptions{"DejaVu Sans", 30, 700}}) {
    const auto font = Font::Create(options);
    EXPECT_EQ(font->Measure(""), 0);
    EXPECT_EQ(font->Measure("W\nW"), font->Measure(L"WW"));
    SpriteList sprites;
    Clear({0, 0, 0, 1});
    sprites.AddText(*font, "HéllH", 20, 30, {1, 0, 0, 1});
    sprites.Draw();
    const Image image = CaptureBackBuffer();
    int left = 320, right = 0, top = 240, bottom = 0;
    for (int y = 0; y < 240; ++y)
      for (int x = 0; x < 320; ++x)
        if (Pixel(image, x, y) >> 24 > 100) {
          left = std::min(left, x), right = std::max(right, x), top = std::min(top, y), bottom = std::max(bottom, y);
        }
    const int width = font->Measure("HéllH");
    EXPECT_NEAR(left, 20, options.pointSize / 4);
    EXPECT_NEAR(right, 20 + width, options.pointSize / 4);
    EXPECT_GE(top, 30);
    EXPECT_LT(bottom, 30 + font->GetLineHeight());
  }
  // What a face lacks comes from another one, in the same size.
  ASSERT_TRUE(AddFontFile("Fonts/Jura-Bold.ttf"));
  const FontOptions jura{"JURA", 20, 700}, dejavu{"DejaVu Sans", 20, 700};
  EXPECT_NE(Font::Create(jura)->Measure("Hello"), Font::Create(dejavu)->Measure("Hello"));
  EXPECT_EQ(Font::Create(jura)->Measure("☀"), Font::Create(dejavu)->Measure("☀"));
  EXPECT_EQ(Font::Create({"x", 12})->GetPixelHeight(), 16);
  EXPECT_EQ(Font::Create({"x", 10})->GetPixelHeight(), 13);
}

TEST_F(DrawingTest, ATextLooksTheSameAfterManyOthers) {
  ASSERT_TRUE(AddFontFile(FontFile));
  const auto draw = [](const Font& font, std::string_view text) {
    Clear({0, 0, 0, 1});
    SpriteList sprites;
    sprites.AddText(font, text, 20, 30, {1, 1, 1, 1});
    sprites.Draw();
    return CaptureBackBuffer().pixels;
  };
  const auto large = Font::Create({"DejaVu Sans", 40});
  const auto before = draw(*large, "Hég");
  // Lower than the first, so that they also share its row.
  for (float size = 10; size <= 24; ++size) draw(*Font::Create({"DejaVu Sans", size}), "ABCDEFGHIJKLMNOPQRSTUVWXYZ");
  EXPECT_TRUE(draw(*large, "Hég") == before);
}

TEST_F(DrawingTest, SpritesOfOneTextureShareADrawCall) {
  std::vector<std::shared_ptr<Texture>> textures;
  for (std::uint8_t i = 0; i < 4; ++i)
    textures.push_back(Texture::FromImage({8, 8, std::vector<std::uint8_t>(8 * 8 * 4, std::uint8_t(60 * (i + 1)))}));
  SpriteList sprites;
  for (int i = 0; i < 20000; ++i)
    sprites.Add({.texture = textures[i % 4].get(), .x = float(i % 320), .y = float(i / 84), .rotation = i * 0.01f});
  window->RunOnce();  // what was drawn before doesn't count
  sprites.Draw();
  window->RunOnce();
  EXPECT_LE(GetDrawCallCount(), 4);
}

TEST_F(DrawingTest, ShowsAScene) {
  // For the eye: set QUORVEX_PICTURE to a path to keep the picture.
  SpriteList sprites;
  std::vector<std::uint8_t> pixels;
  for (int y = 0; y < 64; ++y)
    for (int x = 0; x < 64; ++x) {
      const float r = std::hypot(x - 31.5f, y - 31.5f);
      pixels.insert(pixels.end(), {std::uint8_t(x * 4), std::uint8_t(y * 4), 200, std::uint8_t(r < 30 ? 255 : 0)});
    }
  const auto texture = Texture::FromImage({64, 64, pixels});
  for (int i = 0; i < 6; ++i)
    sprites.Add({.texture = texture.get(),
                 .x = 30.0f + i * 50,
                 .y = 40,
                 .centreX = 32,
                 .centreY = 32,
                 .scaleX = 1 - i * 0.15f,
                 .scaleY = 1 - i * 0.15f,
                 .rotation = i * 0.3f,
                 .colour = {1, 1, 1, 1 - i * 0.1f}});
  for (int i = 0; i < 12; ++i)
    sprites.AddLine(60, 150, 60 + 50 * std::cos(i * 0.5236f), 150 + 50 * std::sin(i * 0.5236f), {1, 1, 1, 1},
                    {0.2f, 0.4f, 1, 0.3f});
  ASSERT_TRUE(AddFontFile(FontFile) && AddFontFile("Fonts/Play-Regular.ttf"));
  sprites.AddText(*Font::Create({"Play", 16}), "Advance to the next Turn", 8, 80, {0.77f, 0.86f, 1, 1});
  sprites.AddText(*Font::Create({"Play", 9}), "AVAV To ☀ Ÿ 12,345 credits — Größe", 130, 110, {1, 1, 1, 1});
  sprites.AddText(*Font::Create({"Play", 11, 700}), "Bold face", 130, 130, {0.85f, 0.65f, 0.13f, 1});
  sprites.AddText(*Font::Create({"Play", 11, 400, true}), "Slanted face", 210, 130, {0.85f, 0.65f, 0.13f, 1});
  sprites.Draw();
  std::vector<MeshVertex> ball;
  std::vector<std::uint16_t> indices;
  constexpr int N = 40;
  for (int i = 0; i <= N; ++i)
    for (int j = 0; j <= N; ++j) {
      const float a = 3.14159265f * i / N - 1.5707963f, b = 6.2831853f * j / N - 3.1415927f;
      ball.push_back({{std::cos(b) * std::cos(a), std::sin(a), std::sin(b) * std::cos(a)},
                      {},
                      float(j) / N,
                      1 - float(i) / N,
                      {},
                      {}});
      if (i < N && j < N)
        for (int index : {0, N + 1, N + 2, 0, N + 2, 1}) indices.push_back(std::uint16_t(i * (N + 1) + j + index));
    }
  ComputeNormalsAndTangents(ball, indices);
  const PointLight lamp{{-8, 8, -4}, {1, 1, 1, 1}, 0.02f};
  SetDepth(true, true);
  DrawMesh(Mesh(ball, indices), texture.get(), {1, 1, 1, 1}, Translation({1.3f, -1.1f, 6}), {},
           Perspective(0.9f, 320.0f / 240, 0.1f, 100), &lamp);
  SetDepth(false, false);
  const Image image = CaptureBackBuffer();
  if (const char* path = std::getenv("QUORVEX_PICTURE")) WriteImage(path, image);
  const struct {
    const char* what;
    int left, top, right, bottom;
  } drawn[] = {{"sprite", 28, 38, 32, 42},
               {"line", 80, 148, 90, 152},
               {"text", 8, 80, 120, 100},
               {"bold text", 130, 130, 190, 145},
               {"ball", 212, 163, 216, 167}};
  for (const auto& [what, left, top, right, bottom] : drawn) {
    bool lit = false;
    for (int y = top; y < bottom; ++y)
      for (int x = left; x < right; ++x) lit = lit || Pixel(image, x, y) != 0x000000FFu;
    EXPECT_TRUE(lit) << what;
  }
}
