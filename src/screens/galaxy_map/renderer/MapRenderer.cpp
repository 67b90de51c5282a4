#include "screens/galaxy_map/renderer/MapRenderer.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>

#include "app/CAsh.h"
#include "engine/AnimationSet.h"
#include "engine/RenderBatch.h"
#include "engine/TextureManager.h"
#include "fleet/combat/CombatDirector.h"
#include "foundation/Connections.h"
#include "foundation/GameSettings.h"
#include "foundation/Screen.h"
#include "foundation/Signals.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "galaxy/Races.h"
#include "gui/ManagedInterface.h"
#include "gui/ModalDialogue.h"
#include "gui/Tooltip.h"
#include "platform/Device.h"
#include "race/CRace.h"
#include "screens/galaxy_map/MapCamera.h"
#include "screens/galaxy_map/MapState.h"
#include "screens/galaxy_map/renderer/Backdrop.h"
#include "screens/galaxy_map/renderer/MapDrawing.h"
#include "screens/galaxy_map/renderer/RangeOverlays.h"
#include "screens/galaxy_map/renderer/Selectors.h"
#include "screens/galaxy_map/renderer/Territory.h"

using namespace galaxyMapView;

HighlightTimerPair::HighlightTimerPair() {
  for (CountdownTimer* timer : {&taskForces, &system}) timer->remaining = timer->duration = 0.5f;
}

HighlightTimerPair& GetHighlightTimers(u32 sector, u32 subSector) {
  static std::map<std::pair<u32, u32>, HighlightTimerPair> systemHighlightTimers;
  return systemHighlightTimers[{sector, subSector}];
}

void DrawDot(RenderBatch& batch, const Vector2& place, const Colour& colour, int layer) {
  const float halfSize = 2.2f / camera.zoom;
  batch.AddCellSprite(place.x, place.y, colour, halfSize, halfSize, true, {}, layer);
}

void DrawMapLine(RenderBatch& batch, const Vector2& from, const Vector2& to, float thickness, const Colour& colour,
                 int layer) {
  const float dx = to.x - from.x, dy = to.y - from.y;
  const Vector2 size = {std::hypot(dx, dy), thickness * float(batch.height) / 768 / camera.zoom};
  batch.AddSprite((from.x + to.x) / 2, (from.y + to.y) / 2, batch.textures->GetTexturePtr("misc/blank.tga"),
                  {.source = IntRect{0, 0, 1, 1},
                   .scale = size,
                   .rotation = -std::atan2(dy, dx),
                   .colour = colour,
                   .centred = true,
                   .layer = layer});
}

class GalaxyMapBarebones::Impl {
 public:
  Impl();

 private:
  void OnPointerMoved(int x, int y);
  void OnWheel(int x, int y, float notches);
  void OnFocusSubSector(const SubSector& cell);

  void DrawFrame(RenderBatch& batch);
  void DrawSystems(RenderBatch& batch);
  void DrawSystem(const MapFrame& frame, const CRace& player, u32 systemId, int sectorIndex, int slot);
  void DrawCombatSelector(RenderBatch& batch);
  void DrawStandalone(float opacity, bool ownScene);
  MapFrame MakeFrame(RenderBatch& batch) const;

  Connections connections_;
  Backdrop backdrop_;
  Territory territory_;
  RangeOverlays ranges_;
  AnimationSet selectorAnimation;
  bool staticLayerDirty = true;
  float secondsSinceStandalone_ = 0;  // the sector screen doesn't draw every frame
};

GalaxyMapBarebones::GalaxyMapBarebones() : impl_(std::make_unique<Impl>()) {}
GalaxyMapBarebones::~GalaxyMapBarebones() = default;

GalaxyMapBarebones::Impl::Impl() {
  GalaxyMapSignals& map = InitMapSignals();
  connections_.Add(InitViewSignals().focusSubSector, [this](const SubSector& cell) { OnFocusSubSector(cell); });
  connections_.Add(map.cameraUpdated, [this] { backdrop_.ApplyParallax(); });
  connections_.Add(map.staticLayer, [this](RenderBatch& batch) { backdrop_.BuildStaticLayer(batch); });
  connections_.Add(map.drawSystems, [this](RenderBatch& batch) { DrawSystems(batch); });
  connections_.Add(map.drawOverlays, [this](RenderBatch& batch) { ranges_.DrawGridOverlays(MakeFrame(batch)); });
  connections_.Add(map.drawMap, [this](RenderBatch& batch) { DrawFrame(batch); });
  connections_.Add(map.mapEntered, [this] { ranges_.OnMapEntered(); });
  connections_.Add(map.drawStandalone, [this](float opacity, bool ownScene) { DrawStandalone(opacity, ownScene); });
  connections_.Add(map.mapPointer, [this](int x, int y) { OnPointerMoved(x, y); });
  connections_.Add(map.mapWheel, [this](int x, int y, float notches) { OnWheel(x, y, notches); });
  connections_.Add(InitAppSignals().newGame, [this] { staticLayerDirty = true; });
  connections_.Add(InitAppSignals().frameMove, [this](float seconds) { secondsSinceStandalone_ += seconds; });
}

// --- What it hears

void GalaxyMapBarebones::Impl::OnPointerMoved(int x, int y) {
  constexpr int reach = 5;
  const int dx = x - previousCursorX, dy = y - previousCursorY;
  if (std::abs(dx) > reach || std::abs(dy) > reach) view.mapDragging = view.mapLeftButtonDown;
  if (!view.mapDragging) return;
  camera.target.x += float(dx) / camera.zoom;
  camera.target.y -= float(dy) / camera.zoom;
}

void GalaxyMapBarebones::Impl::OnWheel(int x, int y, float notches) {
  const SubSector cell = FindSubSectorAt(x, y).value_or(SubSector());
  const float zoom = std::max(camera.zoomTarget + 0.5f * notches, GALAXY_MAP_MIN_ZOOM);  // however fast it is turned
  SetZoom(zoom, int(cell.sector), int(cell.subSector), false);
}

void GalaxyMapBarebones::Impl::OnFocusSubSector(const SubSector& cell) {
  StartSelector(selectorAnimation, SelectorLook::Engage);
  SetZoom(2, int(cell.sector), int(cell.subSector), true);
}

// --- A frame

MapFrame GalaxyMapBarebones::Impl::MakeFrame(RenderBatch& batch) const {
  const float seconds = currentScreenId == Screen::Sector ? secondsSinceStandalone_ : float(frameSeconds);
  return {batch, seconds, pAsh->gameTime, float(backBufferHeight) / 768};
}

void GalaxyMapBarebones::Impl::DrawFrame(RenderBatch& batch) {
  if (!view.mapBatch || staticLayerDirty) {
    view.mapBatch = std::make_shared<RenderBatch>(backBufferWidth, backBufferHeight, pAsh->textureManager);
    InitMapSignals().staticLayer.Emit(*view.mapBatch);
    backdrop_.ApplyParallax();
    staticLayerDirty = false;
  }
  DrawSystems(batch);
  const MapFrame frame = MakeFrame(batch);
  ranges_.DrawGridOverlays(frame);
  DrawTaskForces(frame);
  DrawCombatSelector(batch);
  backdrop_.SetGlow(1);
}

void GalaxyMapBarebones::Impl::DrawSystems(RenderBatch& batch) {
  const CRace* player = FindRace(GetPlayerId());
  if (!player) return;
  const MapFrame frame = MakeFrame(batch);
  territory_.Begin();
  for (int sector = 0; sector < 6; ++sector) {
    const auto& list = gameState.sectorStarLists[sector];
    for (int slot = 0; slot + 1 < int(std::size(list)) && list[slot + 1]; ++slot) {
      DrawSystem(frame, *player, list[slot + 1], sector, slot);
    }
  }
  territory_.DrawTerritoryBorders(frame);
}

void GalaxyMapBarebones::Impl::DrawSystem(const MapFrame& frame, const CRace& player, u32 systemId, int sectorIndex,
                                          int slot) {
  const STAR_DEF* star = FindStar(systemId);
  if (!star) return;
  const u32 sector = star->sector, subSector = star->subSector;
  const bool displayed = sector == pAsh->currentSector && subSector == pAsh->currentSubSector;
  GetHighlightTimers(sector, subSector).system.Update(displayed ? frame.seconds : -frame.seconds);
  const Vector2 centre = GetSubSectorCentre(sector, subSector);
  DrawStar(frame, sectorIndex, slot, centre, star->starType);
  DrawSystemLabel(frame, {player,
                          systemId,
                          *star,
                          {centre.x - layout.subSectorWidth / 2, centre.y - layout.subSectorHeight / 2},
                          displayed,
                          pAsh->GetFont(9, {.scaleToScreen = true})});
  if (pAsh->preferences->GetBool("Legend_TerritoryMap")) {
    const int owner = player.GetPresenceAt(-1, int(sector), int(subSector));
    territory_.DrawTerritoryCell(frame, owner, sector, subSector);
  }
  const PLANET_DEF* capital = FindPlanet(player.GetCapitalPlanet());
  const STAR_DEF* home = capital ? FindStar(capital->starId) : nullptr;
  if (home) DrawSystemLanes(frame, systemId, centre, GetSubSectorCentre(home->sector, home->subSector));
}

// Around the cell for which the player is asked whether to fight.
void GalaxyMapBarebones::Impl::DrawCombatSelector(RenderBatch& batch) {
  const auto cell = InitViewSignals().combatSubSectorQuery.CallFirstSlot();
  if (!CombatDirector::IsCombatPromptActive(false) || cell.empty || !selectorAnimation.active) return;
  if (GetCellIndex(cell.value.sector, cell.value.subSector) < 0) return;  // the fights are over
  SelectorDrawing(batch, selectorAnimation, MakeFrame(batch).seconds).DrawEngageSelector(cell.value, {1, 1, 1, 1});
}

// --- The galaxy behind the sector screen

void GalaxyMapBarebones::Impl::DrawStandalone(float opacity, bool ownScene) {
  using platform::TransformKind;
  const std::shared_ptr<RenderBatch> overlay = pAsh->GetRenderBatch("GM_BAREBONES_STANDALONE");
  const std::shared_ptr<RenderBatch> interface = pAsh->GetRenderBatch("GM_BAREBONES_INTERFACE");
  const float shown = std::clamp(opacity, 0.0f, 1.0f), mapOpacity = view.mapBatch ? view.mapBatch->opacity : 1;
  UpdateTurnProgress();
  const std::shared_ptr<ManagedInterface> pages = ManagedInterface::Instance();
  pages->Update(0);  // the frame loop has moved it on
  pages->Render(pAsh->dirDraw.get(), 0, *interface, 0);

  const platform::Matrix keptView = platform::GetTransform(TransformKind::View);
  UpdateCamera(nullptr);
  DrawFrame(*overlay);
  backdrop_.SetGlow(opacity);
  for (RenderBatch* batch : {overlay.get(), view.mapBatch.get(), interface.get()}) {
    batch->opacity = shown;
    batch->PreRender();
  }
  if (ownScene) {
    platform::Clear({0, 0, 0, 1});
    if (const auto& dialogue = pAsh->modalDialogue) {
      dialogue->Update(float(frameSeconds));
      dialogue->Draw(*interface, 0, 0);
    }
    if (pAsh->tooltip) pAsh->tooltip->Draw(*interface, -6);
  }
  view.mapBatch->Render(secondsSinceStandalone_);
  overlay->Render(secondsSinceStandalone_);
  platform::SetTransform(TransformKind::View, keptView);
  interface->Render(0);
  overlay->Clear();
  interface->Clear();
  view.mapBatch->opacity = std::clamp(mapOpacity, 0.0f, 1.0f);
  secondsSinceStandalone_ = 0;
}
