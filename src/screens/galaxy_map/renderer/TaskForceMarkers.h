// Task forces as the emblems of their races: the player's on an arc left of their cell's centre, all others right of
// it.
#pragma once

#include <map>
#include <utility>
#include <vector>

#include "foundation/Geometry.h"
#include "foundation/Ids.h"

struct TaskForcePath {
  SubSector destination;
  u32 turns = 0;
  bool leavesSupplyRange = false;
};

// The ships of a task force that are in one cell.
struct TaskForceGroup {
  u32 taskForceId;
  int owner;
  std::vector<TaskForcePath> paths;  // one for each destination
};

using TaskForcesByOwner = std::map<int, std::vector<TaskForceGroup>>;
using TaskForcesByCell = std::map<std::pair<u32, u32>, TaskForcesByOwner>;

// Files a ship, and the way it goes as far as the player may see it.
void CollectTaskForceShip(TaskForcesByCell& cells, u32 shipId);

std::vector<TaskForceGroup> CollectOtherRacesTaskForces(const TaskForcesByOwner& owners);

// Angle 0 points down, a quarter turn to the right.
Vector2 PointOnCircle(float radius, const Vector2& centre, float angle);

// The points begin a quarter turn after the start, and their steps are no longer than the maximum.
std::vector<Vector2> ArcPoints(std::size_t count, const Vector2& centre, float radius, float start, float end,
                               float maximumStep);
