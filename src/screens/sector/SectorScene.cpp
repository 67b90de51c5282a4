#include "screens/sector/SectorScene.h"

#include <numbers>

#include "app/CAsh.h"
#include "engine/CelestialBody.h"
#include "engine/DirDraw.h"
#include "engine/Projection.h"
#include "engine/RenderBatch.h"
#include "engine/RenderTarget.h"
#include "engine/SharedTextures.h"
#include "engine/StarModel.h"
#include "engine/TextureCake.h"
#include "engine/TextureManager.h"
#include "fleet/combat/CombatAction.h"
#include "fleet/rounds/TacticalRound.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "galaxy/SectorState.h"
#include "game/new_game/NebulaRegions.h"
#include "platform/Device.h"
#include "screens/common/PlanetStage.h"
#include "screens/sector/Parallax.h"
#include "screens/sector/SectorCamera.h"
#include "screens/sector/SectorGrid.h"
#include "screens/sector/SectorLayout.h"
#include "screens/sector/SectorScreen.h"
#include "screens/sector/panels/SectorInfo.h"

namespace {

using platform::TransformKind;

constexpr float degree = std::numbers::pi_v<float> / 180;
constexpr float planetDepth = 20, planetLightDepth = 9, starDepth = 60;

TextureCake& GetBackdrop() {
  return *pAsh->sectorTextureCakes[0];
}
TextureCake& GetStarModel() {
  return *pAsh->sectorTextureCakes[1];
}

// A long lens, under which a planet at the screen's edge is still round.
class SceneLens {
 public:
  SceneLens() : kept_(platform::GetTransform(TransformKind::Projection)) {
    const float aspect = float(backBufferWidth) / float(backBufferHeight);
    platform::SetTransform(TransformKind::Projection, platform::Perspective(5 * degree, aspect, 0.1f, 1000));
    platform::SetTransform(TransformKind::View, {});
  }
  ~SceneLens() { platform::SetTransform(TransformKind::Projection, kept_); }
  SceneLens(const SceneLens&) = delete;
  SceneLens& operator=(const SceneLens&) = delete;

 private:
  platform::Matrix kept_;
};

template <class Draw>
void DrawZoomed(const Draw& draw) {
  platform::SetTransform(TransformKind::View, platform::Scaling({GetSectorViewScale(), GetSectorViewScale(), 1}));
  draw();
  platform::SetTransform(TransformKind::View, {});
}

Vector3 FindScenePoint(Vector2 pixel, float depth) {
  Vector3 point;
  UnprojectScreenPoint(pixel.x, pixel.y, point, {0, 0, depth});
  return point;
}

// With a margin for rings, moons and the glow.
bool IsNearView(Vector2 corner, i32 side) {
  constexpr i32 margin = 25;
  return pAsh->sectorCamera->IsRectVisible(i32(corner.x) - margin, i32(corner.y) - margin, side + 2 * margin,
                                           side + 2 * margin, true, false);
}

// --- Loading

void TintBackdrop() {
  struct Tint {
    float alpha, red, green, blue;
  };
  constexpr Tint tints[][3] = {{{50, 255, 255, 255}, {50, 255, 255, 255}, {50, 255, 255, 255}},
                               {{128, 229, 26, 26}, {128, 128, 128, 128}, {128, 229, 26, 26}},
                               {{128, 229, 0, 102}, {128, 128, 128, 229}, {128, 229, 0, 102}},
                               {{128, 77, 128, 186}, {128, 77, 128, 186}, {128, 102, 102, 229}},
                               {{128, 26, 229, 26}, {128, 26, 128, 26}, {128, 128, 229, 128}}};
  constexpr std::size_t rowOfColour[] = {3, 1, 2, 4};  // blue, red, purple, green
  const int cell = GetCellIndex(pAsh->currentSector, pAsh->currentSubSector);
  const i32 region = cell >= 0 ? pAsh->nebulaCellRegion[cell] : -1;
  std::size_t row = 0;
  if (pAsh->galaxyLayout < pAsh->nebulaLayouts.size()) {
    const std::vector<NebulaRegion>& regions = pAsh->nebulaLayouts[pAsh->galaxyLayout];
    if (region >= 0 && region < std::ssize(regions)) row = rowOfColour[regions[std::size_t(region)].colour];
  }
  const auto& layers = GetBackdrop().layers;
  for (std::size_t i = 0; i < std::min(layers.size(), std::size(tints[row])); ++i) {
    const Tint& tint = tints[row][i];
    layers[i]->material = {tint.red / 255, tint.green / 255, tint.blue / 255, tint.alpha / 255};
  }
}

void LoadPlanet(u32 planetId, const PLANET_DEF& planet) {
  constexpr u32 placesPerOrbit = 8;
  SectorScreenState& screen = sectorScreen;
  screen.sectorPlanets[screen.sectorPlanetCount] = planetId;
  screen.orbitPlanetGraphic[screen.sectorPlanetCount++] =
      (planet.orbit - 1) * placesPerOrbit + (planet.starId + gameState.gameVariation) % placesPerOrbit;
  const auto body = MakePlanetBody(*pAsh, planetId);
  screen.sectorPlanetBodies.push_back(body);
  for (const auto& moon : MakeMoonBodies(*pAsh, planet, body)) screen.sectorPlanetLayers.push_back(moon);
}

// --- Placing

void DrawAnomaly(Vector2 pixel) {
  constexpr float size = 544;
  std::string file;
  IntRect frame;
  sectorScreen.starAnimation.TakeFrame(file, frame);
  sectorScreen.starAnimation.Update(float(frameSeconds));
  const TexturePtr texture = pAsh->textureManager->GetTexturePtr(file);
  const IntRect whole = GetTextureRect(texture);
  if (whole.right <= 0 || whole.bottom <= 0) return;
  pAsh->sectorBatch->AddSprite(pixel.x, pixel.y, texture,
                               {.scale = Vector2{size / float(whole.right), size / float(whole.bottom)},
                                .centred = true,
                                .layer = sector_layout::field_layer::star,
                                .screenRelative = true});
}

void PlaceStar(u32 starId) {
  constexpr i32 size = 34;
  const Vector2 corner = GetStarMapPosition(starId);
  if (!IsNearView(corner, size)) return;
  const Vector2 pixel = SectorToScreenPoint(corner.x + size / 2, corner.y + size / 2);
  const StarType type = FindStar(starId)->starType;
  if (IsAnomaly(type)) return DrawAnomaly(pixel);
  TextureCake& model = GetStarModel();
  model.visible = IsOrdinaryStar(type);
  if (!model.visible) return;
  ColourStar(model, type);
  model.transform.position = FindScenePoint(pixel, starDepth);
  model.transform.scale = {3.3f, 3.3f, 1};
  model.transform.dirty = true;
}

void DrawPlanetRings(u32 id, const PLANET_DEF& planet, Vector2 pixel, float scale, bool controlsHover) {
  if (tactical.tacticalPaused != 1) return;
  const OBJ_DEF* acting = FindLiveObject(tactical.selectedObject);
  if (acting && planet.planetObjectId == tactical.selectedObject) {
    return SectorShowSelector(pixel, {scale * 50 / 19, scale * 50 / 19}, false);
  }
  const ActionMode mode = combatAction.actionMode;
  if (id != sectorScreen.hoverPlanet || controlsHover || mode == ActionMode::Board || mode == ActionMode::Scan) return;
  if (!acting || planet.owner != i32(acting->owner)) SectorShowPlanetHover(pixel, {scale * 5 / 6, scale * 5 / 6});
}

void PlacePlanet(u32 id, const PLANET_DEF& planet, CelestialBody& body, bool controlsHover) {
  struct Size {
    float factor, degreesPerSecond;
  };
  constexpr Size sizes[] = {{5, -0.5f}, {3, -2}, {4, -2}, {4.5f, -1}, {5, -0.5f}};
  const Size& size = sizes[planet.size < std::size(sizes) ? planet.size : 0];
  const i32 side = PlanetImageMetrics(planet.size).width / viewPixelsPerUnit;
  const Vector2 corner = GetPlanetPosition(id, 2, false);
  body.visible = IsNearView(corner, side);
  if (!body.visible) return;
  const float scale = float(planet.displayScale) / 100 * size.factor * 0.1f;
  const Vector2 pixel = SectorToScreenPoint(corner.x + float(side) / 2, corner.y + float(side) / 2);
  Transform3D& place = body.body.transform;
  place.rotation = {0, 0, planet.axialTilt};
  place.scale = {scale, scale, scale};
  place.position = FindScenePoint(pixel, planetDepth);
  place.dirty = true;
  body.spinSpeed = size.degreesPerSecond * degree;
  DrawPlanetRings(id, planet, pixel, scale, controlsHover);
}

// --- Drawing

void DrawCake(TextureCake& cake, float seconds) {
  AdvanceAnimationPhases(seconds, cake.layers);
  cake.Render(1, seconds);
}

// The light comes from the middle of the sub-sector.
Vector3 FindLight() {
  const Vector2 pixel{float(backBufferWidth / 2 + 8 * (subSectorWidth / 2 - (sectorScreen.cameraLocalX + 32))),
                      float(backBufferHeight / 2 + 8 * (subSectorHeight / 2 - (sectorScreen.cameraLocalY + 17)))};
  const Vector3 point = FindScenePoint(pixel, planetDepth);
  return {point.x, point.y, planetLightDepth};
}

void DrawPlanets(const Vector3& light, float seconds) {
  const bool tested = platform::IsDepthTested(), written = platform::IsDepthWritten();
  platform::SetDepth(true, true);
  for (const auto* bodies : {&sectorScreen.sectorPlanetLayers, &sectorScreen.sectorPlanetBodies}) {
    for (const auto& body : *bodies) {
      body->Update(seconds);
      body->Render(light, 1);
    }
  }
  platform::SetDepth(tested, written);
}

}  // namespace

void CAsh::LoadSector() {
  if (sectorState.loadedSector == currentSector && sectorState.loadedSubSector == currentSubSector) return;
  sectorState.loadedSector = u8(currentSector);
  sectorState.loadedSubSector = u8(currentSubSector);
  TintBackdrop();
  SectorScreenState& screen = sectorScreen;
  screen.sectorStarSystem = quorvex_helpers::GetSystemInSubSector(currentSector, currentSubSector);
  screen.sectorPlanetLayers.clear();
  screen.sectorPlanetBodies.clear();
  screen.sectorPlanetCount = 0;
  const STAR_DEF* star = FindStar(screen.sectorStarSystem);
  if (!star) return;
  if (IsAnomaly(star->starType)) InitAnomalyAnimation(screen.starAnimation, star->starType);
  for (const u32 id : PlanetsOf(*star)) {
    if (const PLANET_DEF* planet = FindPlanet(id)) LoadPlanet(id, *planet);
  }
}

void TileStarField() {
  RenderBatch& batch = *pAsh->backgroundBatch;
  batch.Clear();
  const TexturePtr texture = pAsh->dirDraw->GetSurface(sharedTextures.starField);
  const IntRect tile = GetTextureRect(texture);
  for (int x = 0; tile.right > 0 && x < backBufferWidth; x += tile.right) {
    for (int y = 0; tile.bottom > 0 && y < backBufferHeight; y += tile.bottom) batch.AddSpriteInt(x, y, texture, {});
  }
}

void SectorStarSystemBlit(const SectorPointer& pointer) {
  GetStarModel().visible = false;
  const u32 starId = sectorScreen.sectorStarSystem;
  if (!FindStar(starId)) return;
  const SceneLens lens;
  PlaceStar(starId);
  const bool shown = ArePlanetsShown(starId);
  for (u32 i = 0; i < sectorScreen.sectorPlanetCount; ++i) {
    const u32 id = sectorScreen.sectorPlanets[i];
    CelestialBody& body = *sectorScreen.sectorPlanetBodies[i];
    body.visible = false;
    if (const PLANET_DEF* planet = shown ? FindPlanet(id) : nullptr)
      PlacePlanet(id, *planet, body, pointer.controlsHover);
  }
}

TexturePtr RenderSectorScene(float seconds, bool withGrid) {
  CAsh& game = *pAsh;
  platform::SetTransform(TransformKind::View, {});
  const Vector3 light = FindLight();
  const SceneLens lens;
  for (const auto& batch : {game.backgroundBatch, game.sectorBatch, game.effectsBatch}) batch->PreRender();
  if (!game.sceneSurface || !game.sceneSurface->BeginScene()) return nullptr;
  platform::Clear({0, 0, 0, 1});
  game.backgroundBatch->Render(0);
  DrawCake(GetBackdrop(), seconds);
  SectorParallaxSlowBlit();
  DrawZoomed([=] { DrawCake(GetStarModel(), seconds); });
  SectorParallaxMediumBlit();
  DrawZoomed([&] { DrawPlanets(light, seconds); });
  if (withGrid) {
    SectorGridUpdate(seconds, GetSectorViewScale());
    SectorGridDraw(seconds);
  }
  SectorParallaxFastBlit();
  game.sectorBatch->Render(0);
  game.effectsBatch->Render(0);
  game.sceneSurface->EndScene();
  return game.RenderBloom(*game.sceneSurface);
}
