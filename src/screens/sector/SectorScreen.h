// The sector screen: one sub-sector up close, with the battle that is fought there. This is the state that only the
// screen needs; what the rules share with it stands in galaxy/SectorState.h, TacticalRound.h and CombatAction.h.
//
// A drawn frame fills three batches of the game object:
//   sectorBatch   the field: star marks, ships, rings. Under the bloom; zoomed by the view scale while it is filled.
//   effectsBatch  shots and the move pointer, over the field. Under the bloom and zoomed too.
//   renderBatch   panels, texts and windows, over everything. Never zoomed.
#pragma once

#include <memory>
#include <vector>

#include "engine/AnimationSet.h"
#include "foundation/Ids.h"
#include "foundation/Timers.h"

class CelestialBody;

struct SectorScreenState {
  enum class ActionTab { Weapons, Specials };
  static constexpr u32 orbits = 9;

  // --- Reset at every entry
  ActionTab actionTab = ActionTab::Weapons;
  bool pendingLeftClick = false;  // a press waits for its release
  bool dragPanActive = false;
  i32 pressPointX = 0, pressPointY = 0;  // stretched virtual pixels
  i32 scanSweepLine = 0;
  bool sectorEventFired = false;
  bool roundsOver = false;                // nothing may set them going again, whenever the next screen comes
  AnimationSet rallyArrowA, rallyArrowB;  // on the field and on the mini-map

  // --- What the camera looks at; the cell itself is CAsh::currentSector and currentSubSector
  i32 cameraLocalX = 0, cameraLocalY = 0;  // the scroll point inside its sub-sector
  u32 sectorStarSystem = 0;
  u32 sectorPlanetCount = 0;
  u32 sectorPlanets[orbits] = {};       // planet ids; the first sectorPlanetCount count
  u32 orbitPlanetGraphic[orbits] = {};  // of each its place, 0..71
  std::vector<std::shared_ptr<CelestialBody>> sectorPlanetBodies, sectorPlanetLayers;
  AnimationSet starAnimation;

  // --- What the pointer is on
  u32 hoverPlanet = 0;  // both are written by the hit test alone
  bool planetTargetHit = false;
  u32 sectorHoverShip = 0;      // written by SectorInfo
  u32 listsHoverTaskForce = 0;  // written by the communications list

  // --- Time
  double sectorFrameTime = 0;  // seconds since the screen was last drawn
  u32 lastRenderedPhase = 0;
  CountdownTimer pulseTimer;      // runs out in one frame of every 0.3 s
  CountdownTimer phaseFadeTimer;  // runs backward while the phases fly by
  float interfaceAlpha = 1;
  bool controlsHidden = false;  // in the last drawn frame
};
extern SectorScreenState sectorScreen;

// The screen shows a sector that was opened from the map, and no combat.
bool IsSectorPreview();
// Nobody can be commanded: a preview, an open combat prompt, or the time between two instanced combats.
bool AreSectorControlsHidden();
// The player's own race and its allies.
bool IsFriendlyToPlayer(u32 owner);
// The player knows that system.
bool ArePlanetsShown(u32 starId);

void RegisterSectorScreen();

bool IsPromptShown();  // the question before a combat
