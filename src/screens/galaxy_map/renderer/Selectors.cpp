#include "screens/galaxy_map/renderer/Selectors.h"

#include <cmath>

#include "app/CAsh.h"
#include "engine/RenderBatch.h"
#include "engine/TextureManager.h"
#include "galaxy/InstancedCombat.h"
#include "galaxy/Races.h"
#include "race/CRace.h"
#include "screens/galaxy_map/MapCamera.h"
#include "screens/galaxy_map/MapState.h"

namespace galaxyMapView {

AnimationSet locationSelectorAnimation;

namespace {

constexpr const char* selectorSheet = "screens/galaxyMap/Galaxy_Selectors.png";
constexpr float lowPulse = 35, fullPulse = 100;

AnimationSet engageSelectorAnimation;
EngagePulse engagePulse;

}  // namespace

void StartSelector(AnimationSet& animation, SelectorLook look) {
  struct {
    float framesPerSecond;
    int top, loops;
  } constexpr looks[] = {{30, 0, 0}, {10, 680, -1}, {30, 1360, 0}};
  constexpr int size = 340;
  constexpr u32 frames = 12, sheetWidth = 2048;
  const auto& chosen = looks[int(look)];
  animation.loops = chosen.loops;
  animation.Init(frames, sheetWidth, chosen.framesPerSecond, selectorSheet, false,
                 {0, chosen.top, size, chosen.top + size});
}

SelectorDrawing::SelectorDrawing(RenderBatch& batch, AnimationSet& animation, float seconds) : batch_(batch) {
  std::string file;
  animation.Update(seconds);
  animation.TakeFrame(file, frame_);
}

void SelectorDrawing::DrawEngageSelector(const SubSector& cell, const Colour& colour) const {
  constexpr int layer = 6;       // over the coloured cells, under the stars
  constexpr float share = 1.2f;  // of the cell; the brackets stand a little inside the picture's edge
  const IntRect rect = SubSectorRect(cell.sector, cell.subSector, true);
  const float scale = share * float(rect.right - rect.left) / float(frame_.right - frame_.left);
  batch_.AddSprite(
      float(rect.left + rect.right) / 2, float(rect.top + rect.bottom) / 2,
      pAsh->textureManager->GetTexturePtr(selectorSheet),
      {.source = frame_, .scale = Vector2{scale, scale}, .colour = colour, .centred = true, .layer = layer});
}

// --- The displayed cell

void RestartLocationSelector() {
  StartSelector(locationSelectorAnimation, SelectorLook::Arrival);
}

void DrawLocationSelector(int sector, int subSector, float seconds) {
  if (locationSelectorAnimation.finished) StartSelector(locationSelectorAnimation, SelectorLook::Idle);
  SelectorDrawing(*view.overlayBatch, locationSelectorAnimation, seconds)
      .DrawEngageSelector({u32(sector), u32(subSector)}, {1, 1, 1, 1});
}

// --- Cells where the player means to fight

void EngagePulse::StepEngagePulse(float seconds) {
  if (std::fabs(value - target) <= epsilon) return;
  const float step = rate * seconds, next = value + step;
  if (std::fabs(next - target) < std::fabs(step)) {
    value = target;
    rate = 0;
  } else {
    value = next;
  }
}

void EngagePulse::PulseDown(float lowest, float seconds) {
  target = lowest;
  rate = seconds <= epsilon ? 0 : -fullPulse / seconds;
  if (seconds <= epsilon) value = target;
}

void EngagePulse::PulseUp(float seconds) {
  target = fullPulse;
  rate = seconds <= epsilon ? 0 : fullPulse / seconds;
  if (seconds <= epsilon) value = target;
}

void EngagePulse::Turn() {
  if (std::fabs(value - lowPulse) <= epsilon) {
    PulseUp(1);
  } else if (std::fabs(value - fullPulse) <= epsilon) {
    fades = !fades;
    PulseDown(lowPulse, 1);
  }
}

void EngageSubSector(int sector, int subSector) {
  if (sector < 1 || sector > 6 || subSector < 1 || subSector > 100) return;
  CRace* player = FindRace(GetPlayerId());
  if (!player) return;
  StartSelector(engageSelectorAnimation, SelectorLook::Engage);
  if (!IsInstancedCombatOn()) player->engageSectors.clear();
  player->engageSectors.insert({u32(sector), u32(subSector)});
  engagePulse.fades = false;
}

void DrawEngagedSelectors(float seconds) {
  const CRace* player = FindRace(GetPlayerId());
  if (!player || player->engageSectors.empty()) return;
  // A loaded game has engaged cells without an order that would have started it.
  if (!engageSelectorAnimation.active) StartSelector(engageSelectorAnimation, SelectorLook::Engage);
  const SelectorDrawing drawing(*view.overlayBatch, engageSelectorAnimation, seconds);
  engagePulse.StepEngagePulse(seconds);
  engagePulse.Turn();
  for (const SubSector& cell : player->engageSectors) {
    drawing.DrawEngageSelector(cell, {1, 1, 1, engagePulse.GetOpacity()});
  }
}

}  // namespace galaxyMapView
