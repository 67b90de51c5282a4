#include "engine/RenderBatch.h"

#include "engine/EngineFixture.h"

namespace {

class RenderBatchTest : public EngineTest {
 protected:
  RenderBatch batch{800, 600, game.textureManager};
  TexturePtr texture = MakeTexture(256, 128);
};

TEST_F(RenderBatchTest, PlacesSpritesByTheWayTheyAreAskedFor) {
  struct {
    bool centred, toScreen, screenRelative;
    float zoom;
    Vector2 position, scale;
  } cases[] = {
      {false, false, false, 1, {100, 50}, {2, 2}},
      {false, true, false, 1, {78.125f, 39.0625f}, {1.5625f, 1.5625f}},
      {false, false, true, 1, {100, 50}, {1.5625f, 1.5625f}},
      {true, false, false, 2, {-200, -200}, {4, 4}},
  };
  for (const auto& c : cases) {
    batch.zoom = c.zoom;
    RenderBatch::SpriteData* sprite = batch.AddSprite(100, 50, texture,
                                                      {.scale = Vector2{2, 2},
                                                       .colour = white,
                                                       .centred = c.centred,
                                                       .toScreen = c.toScreen,
                                                       .screenRelative = c.screenRelative});
    EXPECT_EQ(sprite->position, c.position);
    EXPECT_EQ(sprite->scale, c.scale);
    EXPECT_EQ(sprite->pivot, c.centred ? std::optional(Vector2{128, 64}) : std::nullopt);
  }
}

TEST_F(RenderBatchTest, DrawsABorderInFourPieces) {
  BorderImages images;
  images.leftTexture = texture;
  images.leftWidth = 6;
  images.topTexture = texture;
  for (bool textured : {false, true}) {
    batch.Clear();
    batch.AddRectangle(10, 20, 110, 60,
                       {.fill = white,
                        .border = white,
                        .borderWidth = 2,
                        .texture = texture,
                        .layer = 7,
                        .borderImages = textured ? &images : nullptr});
    ASSERT_EQ(batch.layers[7].groups[0].sprites.size(), 1u);
    const auto& pieces = batch.layers[8].groups[0].sprites;
    ASSERT_EQ(pieces.size(), 4u);
    EXPECT_EQ(pieces[1]->position, (Vector2{108, 20}));
    EXPECT_EQ(pieces[2]->position, (Vector2{textured ? 16.0f : 12.0f, 20}));
    EXPECT_EQ(pieces[3]->position, (Vector2{12, 58}));
  }
}

TEST_F(RenderBatchTest, ShowsAPictureWithoutACutOutTexelForTexel) {
  auto* sprite = batch.AddRectangle(0, 0, 128, 32, {.fill = white, .border = white, .texture = texture});
  EXPECT_EQ(sprite->source, (IntRect{0, 0, 128, 32}));
  EXPECT_EQ(sprite->scale, (Vector2{1, 1}));
}

TEST_F(RenderBatchTest, MovesTextsWithItsZoom) {
  batch.zoom = 2;
  batch.AddTextLine(game.GetFont(12, {}), "text", 10, 10, 0xffffff, 255, -3);
  ASSERT_EQ(batch.layers.rbegin()->first, 4294967293u);
  const RenderBatch::TextLineData& line = batch.layers.rbegin()->second.textLines[0];
  EXPECT_EQ(line.x, -380);
  EXPECT_EQ(line.y, -280);
}

TEST_F(RenderBatchTest, KeepsQueuedTexturesAndBearsMissingOnes) {
  std::weak_ptr<platform::Texture> held = texture;
  batch.AddSprite(0, 0, texture, {.colour = white});
  texture = nullptr;
  EXPECT_FALSE(held.expired());
  batch.AddRotatedSprite(nullptr, {.rotation = 1, .screenRelative = true});
  batch.AddSpriteBetween(nullptr, 0, 0, 5, 10, 10, white, false, 0);
  batch.AddSpriteListMultiEffect(nullptr, {}, 0, 0, {}, 0, white, 0);
  batch.AddCelestialBody({}, {}, 0);
  RenderBatch local(800, 600, nullptr);
  local.AddRectangle(0, 0, 10, 10, {.fill = white, .border = white, .borderWidth = 1});
  for (RenderBatch* each : {&batch, &local}) {
    each->PreRender();
    each->Render(0.1f);
    each->Clear();
  }
  EXPECT_TRUE(held.expired());
}

}  // namespace
