// What the rules of movement share about one ship.
#pragma once

#include <optional>

#include "data/Records.h"
#include "galaxy/ActionTarget.h"
#include "galaxy/GalaxyGrid.h"

// Whether the ships of a race jump on their way, which takes them across the galaxy at twice the speed: those of
// transient races do by nature, the player's with the crystal jump drives that a mission gives him.
bool HasJumpingShips(int race);
// Whether a ship jumps in the round that begins. A jump turns no fresh side toward the enemy, which loses fights: there
// the crystal drives rest.
bool JumpsInRound(const OBJ_DEF& ship);

// What it gains in a round in the sub-sector where it stands.
u32 MovementPointsPerRound(u32 shipId);

// The ship's own place in its sub-sector, carried over to another one and kept off that one's edges.
GalaxyPoint SamePlaceIn(GalaxyCell cell, const OBJ_DEF& ship);

struct WayStop {
  GalaxyPoint point;
  double distance;
  bool besideWay;
};

// The farthest place on the way, at most that far, where the acting object can stand.
std::optional<WayStop> FindStopOnWay(const StraightWay& way, double distance, bool besideToo);

void EndStepAt(OBJ_DEF& ship, GalaxyPoint point);
void SpendMovement(OBJ_DEF& ship, double points);

// Whether the sector view's window shows the middle of the target.
bool IsTargetInWindow(ActionTarget target);
