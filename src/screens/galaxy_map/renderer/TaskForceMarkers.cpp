#include "screens/galaxy_map/renderer/TaskForceMarkers.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "app/CAsh.h"
#include "data/ObjectFields.h"
#include "data/races/RaceTables.h"
#include "engine/FontRender.h"
#include "engine/RenderBatch.h"
#include "engine/TextureManager.h"
#include "fleet/objects/ObjectExtension.h"
#include "fleet/task_forces/TaskForceShips.h"
#include "foundation/Numbers.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/Races.h"
#include "race/CRace.h"
#include "screens/galaxy_map/MapCamera.h"
#include "screens/galaxy_map/MapState.h"
#include "screens/galaxy_map/ShipChecks.h"
#include "screens/galaxy_map/orders/TaskForceCommands.h"
#include "screens/galaxy_map/orders/TravelFigures.h"
#include "screens/galaxy_map/renderer/MapDrawing.h"
#include "screens/galaxy_map/windows/WindowLayers.h"

using namespace galaxyMapView;

namespace {

constexpr float pi = std::numbers::pi_v<float>;
constexpr int dashLayer = 8, emblemLayer = 9, discLayer = 11, textLayer = 12;
constexpr Colour red = {192 / 255.0f, 0, 0, 1};
constexpr Colour redText = {1, 96 / 255.0f, 96 / 255.0f, 1};  // the way's own red is too dark to read

// While the player looks for the target of an order, the path goes to the pointer.
bool IsPreviewed(u32 taskForceId) {
  return view.orderTargeting && taskForceId == view.selectedTaskForce && IsMapUnderPointer();
}

std::optional<SubSector> FindPointedCell() {
  return FindSubSectorAt(RoundNearestInt(view.pointerPosition.x), RoundNearestInt(view.pointerPosition.y));
}

std::optional<TaskForcePath> FindPath(const OBJ_DEF& ship, u32 shipId) {
  const bool preview = IsPreviewed(ship.taskForceId);
  const ObjDef_Extension& extension = GetObjectExtension(shipId);
  const bool openly = view.showAllTaskforces || ship.taskForceId == view.hoveredTaskForce;
  const bool shown = extension.IsMovingTowardRace(GetPlayerId(), openly);
  const std::optional<SubSector> pointed = preview ? FindPointedCell() : std::nullopt;
  if (!pointed && !shown) return {};
  const SubSector place(ship.sector, ship.subSector);
  TaskForcePath path{pointed ? *pointed : extension.GetDestination()};
  if (path.destination == place || path.destination.sector == 0) return {};
  path.turns = GetTravelFigures(ship.taskForceId, place, path.destination).turns;
  path.leavesSupplyRange = preview && LeavesSupplyRange(ship.taskForceId, path.destination);
  return path;
}

Colour GetPathColour(const TaskForceGroup& group) {
  constexpr Colour green = {0, 1, 0, 100 / 255.0f}, grey = {128 / 255.0f, 128 / 255.0f, 128 / 255.0f, 1};
  if (group.taskForceId == view.selectedTaskForce || group.taskForceId == view.hoveredTaskForce) {
    return {1, 1, 1, 1};
  }
  const int player = GetPlayerId();
  const CRace* owner = FindRace(int(group.owner));
  if (group.owner == player || !owner) return green;
  const Relation relation = owner->GetRelation(player);
  return relation < Relation::Neutral ? green : relation == Relation::Neutral ? grey : red;
}

// Dashes that travel toward the destination.
void DrawDashes(const MapFrame& frame, const Vector2& start, const Vector2& way, const Colour& colour) {
  constexpr float period = 0.75f, dash = period / 2, unit = 15, thickness = 2;
  constexpr Colour bed = {0.7f, 1, 0.7f, 0.55f};
  const float length = (std::fabs(way.x) + std::fabs(way.y)) / unit;
  const auto at = [&](float passed) { return start + way * std::clamp(passed / length, 0.0f, 1.0f); };
  const auto phase = float(std::fmod(frame.clock * period, period)) - dash;
  for (float passed = phase; passed < length; passed += period) {
    // A faint colour would be lost in the black of space.
    if (colour.a < 1) DrawMapLine(frame.batch, at(passed), at(passed + dash), thickness + 1, bed, dashLayer - 1);
    DrawMapLine(frame.batch, at(passed), at(passed + dash), thickness, colour, dashLayer);
  }
}

void DrawTurns(const MapFrame& frame, const TaskForcePath& path, const Vector2& place, const Colour& wayColour) {
  constexpr u32 tooLong = 99;
  if (path.turns >= tooLong) return;
  const Colour& colour = wayColour == red ? redText : wayColour;
  const std::string text = path.leavesSupplyRange ? "x" : ToString(path.turns);
  const float size = 5 / camera.zoom;  // it grows with the screen, as the number does
  frame.batch.AddCellSprite(place.x, place.y, {0, 0, 0, 0.8f}, size, size, true, {}, discLayer);
  CFontRender* font = pAsh->GetFont(7.5f, {.scaleToScreen = true});
  const platform::Vector3 pixel = platform::TransformPoint({place.x, place.y, 0}, GetViewMatrix());
  frame.batch.AddTextLine(font, text, RoundNearestInt(pixel.x - float(font->MeasureText(text)) / 2),
                          RoundNearestInt(pixel.y - float(font->pixelHeight) / 2),
                          ToControlColour(colour.r, colour.g, colour.b), std::max(colour.a, 0.7f) * 255, textLayer);
}

// With "solid" the turns stand in the middle of the way, else just behind its end.
void DrawTaskForcePath(const MapFrame& frame, const Vector2& start, const TaskForcePath& path, bool solid,
                       Colour colour) {
  const Vector2 end = GetSubSectorCentre(path.destination.sector, path.destination.subSector);
  const Vector2 way = end - start;
  const float length = std::hypot(way.x, way.y);
  if (length <= epsilon) return;
  if (path.leavesSupplyRange) colour = red;
  DrawDashes(frame, start, way, colour);
  const float beyond = solid ? -length / 2 : 5 * frame.uiScale;
  DrawTurns(frame, path, end + way * (beyond / length), colour);
}

void DrawTaskForceGroup(const MapFrame& frame, const std::vector<Vector2>& points,
                        const std::vector<TaskForceGroup>& groups) {
  for (std::size_t i = 0; i < std::min(points.size(), groups.size()); ++i) {
    const TaskForceGroup& group = groups[i];
    constexpr Vector2 scale = {0.03f, 0.03f};
    frame.batch.AddSprite(points[i].x, points[i].y,
                          pAsh->textureManager->GetTexturePtr(raceEmblemPaths[std::size_t(group.owner)]),
                          {.scale = scale, .centred = true, .layer = emblemLayer});
    const bool solid = !(view.orderTargeting && group.taskForceId == view.selectedTaskForce);
    for (const TaskForcePath& path : group.paths) {
      DrawTaskForcePath(frame, points[i], path, solid, GetPathColour(group));
    }
  }
}

void DrawCell(const MapFrame& frame, const SubSector& cell, const TaskForcesByOwner& owners) {
  CountdownTimer& timer = GetHighlightTimers(cell.sector, cell.subSector).taskForces;
  const bool hovered = int(cell.sector) == view.lastHoveredSector && int(cell.subSector) == view.lastHoveredSubSector;
  timer.Update(hovered ? frame.seconds : -frame.seconds);
  const float opened = CosineEase(timer.GetProgress()) * GALAXY_MAP_MAX_ZOOM * 6;

  const Vector2 centre = GetSubSectorCentre(cell.sector, cell.subSector);
  const auto radius = float(RoundNearestInt(15 * frame.uiScale));
  const auto draw = [&](const std::vector<TaskForceGroup>& groups, float start, float end) {
    if (groups.empty()) return;
    const float step = std::max(opened / float(groups.size()), camera.zoom) * pi / 36;
    DrawTaskForceGroup(frame, ArcPoints(groups.size(), centre, radius, start, end, step), groups);
  };
  const auto own = owners.find(GetPlayerId());
  if (own != owners.end()) draw(own->second, pi * 5 / 4, pi * 3 / 4);
  draw(CollectOtherRacesTaskForces(owners), pi / 4, -pi / 4);
}

}  // namespace

void CollectTaskForceShip(TaskForcesByCell& cells, u32 shipId) {
  const OBJ_DEF* ship = FindLiveObject(shipId);
  if (!ship) return;
  const auto owner = int(ship->owner);
  std::vector<TaskForceGroup>& groups = cells[{ship->sector, ship->subSector}][owner];
  auto group = std::ranges::find(groups, ship->taskForceId, &TaskForceGroup::taskForceId);
  if (group == groups.end()) group = groups.insert(group, {ship->taskForceId, owner, {}});
  const std::optional<TaskForcePath> path = FindPath(*ship, shipId);
  if (!path) return;
  const auto known = std::ranges::find(group->paths, path->destination, &TaskForcePath::destination);
  if (known == group->paths.end()) group->paths.push_back(*path);
}

std::vector<TaskForceGroup> CollectOtherRacesTaskForces(const TaskForcesByOwner& owners) {
  std::vector<TaskForceGroup> groups;
  for (const auto& [owner, own] : owners) {
    if (owner != GetPlayerId()) groups.insert(groups.end(), own.begin(), own.end());
  }
  return groups;
}

Vector2 PointOnCircle(float radius, const Vector2& centre, float angle) {
  return {centre.x + radius * std::sin(angle), centre.y + radius * std::cos(angle)};
}

std::vector<Vector2> ArcPoints(std::size_t count, const Vector2& centre, float radius, float start, float end,
                               float maximumStep) {
  std::vector<Vector2> points;
  if (count == 0) return points;
  const float step = std::clamp((end - start) / float(count), -maximumStep, maximumStep);
  for (std::size_t i = 0; i < count; ++i) {
    points.push_back(PointOnCircle(radius, centre, start + pi / 2 + float(i) * step));
  }
  return points;
}

void DrawTaskForces(const MapFrame& frame) {
  TaskForcesByCell cells;
  for (u32 id = 1; const TASKFORCE_DEF* taskForce = FindTaskForce(id); ++id) {
    for (const u32 shipId : ShipsOf(*taskForce)) {
      const OBJ_DEF* ship = FindLiveObject(shipId);
      if (!ship || IsInHyperspace(*ship) || !(IsMobileShip(*ship) || ship->shipType == ShipType::Probe)) continue;
      if (CanPlayerSee(*ship)) CollectTaskForceShip(cells, shipId);
    }
  }
  for (const auto& [cell, owners] : cells) DrawCell(frame, {cell.first, cell.second}, owners);
}
