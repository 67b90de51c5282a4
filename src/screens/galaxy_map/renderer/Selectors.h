// The brackets around cells of the map: one that breathes around the displayed cell, and red ones that pulse around the
// cells in which the player means to fight.
#pragma once

#include "engine/AnimationSet.h"
#include "foundation/Colour.h"
#include "foundation/Geometry.h"
#include "foundation/Ids.h"

class RenderBatch;

namespace galaxyMapView {

// The sheet's three animations of 12 frames.
enum class SelectorLook { Arrival, Idle, Engage };
void StartSelector(AnimationSet& animation, SelectorLook look);

// Advances the animation and draws its frame around each cell.
class SelectorDrawing {
 public:
  SelectorDrawing(RenderBatch& batch, AnimationSet& animation, float seconds);
  void DrawEngageSelector(const SubSector& cell, const Colour& colour) const;

 private:
  RenderBatch& batch_;
  IntRect frame_;
};

// A percentage that falls and climbs back. Every second time the selectors fade with it.
class EngagePulse {
 public:
  void StepEngagePulse(float seconds);
  void PulseDown(float target, float seconds);
  void PulseUp(float seconds);
  void Turn();  // at either end
  float GetOpacity() const { return fades ? value / 100 : 1; }

  float value = 100, target = 0, rate = 0;
  bool fades = false;
};

void DrawLocationSelector(int sector, int subSector, float seconds);
void DrawEngagedSelectors(float seconds);

// The selector around the displayed cell arrives anew.
void RestartLocationSelector();
extern AnimationSet locationSelectorAnimation;

void EngageSubSector(int sector, int subSector);

}  // namespace galaxyMapView
