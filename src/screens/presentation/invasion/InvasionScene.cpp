#include "screens/presentation/invasion/InvasionScene.h"

#include <algorithm>

#include "app/CAsh.h"
#include "data/files/LocaleManager.h"
#include "engine/AnimationSet.h"
#include "engine/ArtCells.h"
#include "engine/RenderBatch.h"
#include "engine/ShipPictures.h"
#include "engine/TextureManager.h"
#include "fleet/invasion/Invasion.h"
#include "foundation/Screen.h"
#include "galaxy/GameState.h"
#include "screens/common/PlanetStage.h"
#include "screens/common/ScreenFrame.h"

namespace {

PlanetStage stage({.builtScale = 1, .scale = 5, .place = {512, 1190.4f}, .height = -3.5f, .light = {0, 10, 10}});

RenderBatch& GetFleetBatch(CAsh& game) {
  return *game.GetRenderBatch("invasionFleet");
}
RenderBatch& GetFrameBatch(CAsh& game) {
  return *game.GetRenderBatch("invasionFrame");
}

void BuildFrames(CAsh& game) {
  struct Piece {
    ArtSheet sheet;
    ArtCell cell;
    float x, y, scale;
    bool upsideDown;
  };
  constexpr Piece pieces[] = {{ArtSheet::planetview, ArtCell::TroopStrip, 5, 215, 0.5f, false},
                              {ArtSheet::planetview, ArtCell::TroopStrip, 5, 480, 0.5f, true},
                              {ArtSheet::text_buttons, ArtCell::AttackingForces, 72, 450, 0.6f, false},
                              {ArtSheet::text_buttons, ArtCell::DefendingForces, 72, 520, 0.6f, false}};
  for (const Piece& piece : pieces) {
    const std::string file = LocaleManager::Instance().GetLocalizedPath(GetSheetFile(piece.sheet));
    GetFrameBatch(game).AddSprite(piece.x, piece.y, game.textureManager->GetTexturePtr(file),
                                  {.source = GetCell(piece.cell),
                                   .scale = Vector2{piece.scale, piece.scale},
                                   .toScreen = true,
                                   .layer = 6,
                                   .mirror = Vector2{0, piece.upsideDown ? 1.0f : 0.0f}});
  }
}

void DrawTitlePlate(CAsh& game) {
  constexpr IntRect plate = GetCell(ArtCell::InvasionBanner);
  const float scale = float(backBufferHeight) / 1080 * 0.75f;
  const int width = int((plate.right - plate.left) * scale);
  game.renderBatch->AddSpriteInt((backBufferWidth - width) / 2, 0,
                                 game.textureManager->GetTexturePtr(GetSheetFile(ArtSheet::interface_components)),
                                 {.source = plate, .scale = Vector2{scale, scale}, .layer = 40});
}

// The flagships, the invader's first, then the rest of his own ships.
std::vector<u32> ListShownShips() {
  constexpr std::size_t fleetSlots = 5;
  const InvasionState& state = invasionState;
  const u32 flagship = state.orbitingFlagship[state.attackerRace];
  std::vector<u32> ships{flagship};
  const auto isOther = [flagship](u32 ship) { return ship != flagship; };
  std::ranges::copy_if(state.orbitingFlagship, std::back_inserter(ships), isOther);
  std::ranges::copy_if(state.invasionFleet, std::back_inserter(ships), isOther);
  std::erase_if(ships, [](u32 ship) { return !FindLiveObject(ship); });
  ships.resize(std::min(ships.size(), fleetSlots));
  return ships;
}

void DrawShip(CAsh& game, const OBJ_DEF& ship, int slot) {
  constexpr ByShipClass<IntPoint> fleetSlotPositions = {{{104, 114}, {88, 98}, {72, 82}, {40, 50}}};
  constexpr int slotWidth = 200, lowered = 25, sheetRow = 8;
  AnimationSet* animation = game.FindShipAnimation(ship.artRace, ship.shipType, ship.pictureIndex);
  if (!animation || !animation->active) return;
  const TexturePtr sheet = game.textureManager->GetTexturePtr(GetShipAnimationFrameFile(ship));
  animation->Update(float(frameSeconds));
  const int size = GetShipSheet(ship.artRace, ship.shipType).size;
  const IntPoint place = fleetSlotPositions[ship.shipType];
  const Vector2 scale{float(ship.width) / float(size), float(ship.height) / float(size)};
  GetFleetBatch(game).AddSpriteInt(place.x + slot * slotWidth, place.y + lowered, sheet,
                                   {.source = IntRect{0, sheetRow * size, size, (sheetRow + 1) * size},
                                    .scale = scale,
                                    .toScreen = true,
                                    .layer = 5});
}

}  // namespace

RenderBatch& GetSceneOverlayBatch(CAsh& game) {
  return *game.GetRenderBatch("invasionOverlay");
}

void BuildInvasionScene(CAsh& game) {
  for (RenderBatch* batch : {game.backgroundBatch.get(), game.renderBatch.get(), &GetFrameBatch(game)}) batch->Clear();
  BuildFrames(game);
  stage.Build(game, invasionState.planetId);
}

void DrawInvasionFleet(CAsh& game) {
  DrawTitlePlate(game);
  int slot = 0;
  for (const u32 ship : ListShownShips()) DrawShip(game, *FindLiveObject(ship), slot++);
}

void RenderInvasionView(CAsh& game) {
  stage.Draw(game, {&GetFleetBatch(game), &GetSceneOverlayBatch(game)});
  DrawScreenOverlays(game);
  GetFrameBatch(game).Render(0);
  game.renderBatch->PreRender();
  game.renderBatch->Render(float(frameSeconds));
  game.renderBatch->Clear();
}
