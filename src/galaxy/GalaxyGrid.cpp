#include "galaxy/GalaxyGrid.h"

#include <algorithm>
#include <cmath>

#include "data/Worlds.h"
#include "galaxy/GameState.h"
#include "galaxy/RoughDistance.h"

namespace {

// std::hypot guards against overflow, which takes it three times as long.
double Length(double dx, double dy) {
  return std::sqrt(dx * dx + dy * dy);
}

}  // namespace

GalaxyPoint GetOrbitOffset(u32 starId, u32 orbit) {
  const OrbitOffset& offset = OrbitOffsetTable[orbit][(starId + gameState.gameVariation) % 8];
  return {offset.x, offset.y};
}

PlanetPicture PlanetImageMetrics(u32 size) {
  const PlanetSizeRecord& record = planetSizeTable[size];
  return {i32(record.width), i32(record.height), i32(record.offsetX), i32(record.offsetY)};
}

GalaxyCell CellOfPoint(i32 x, i32 y) {
  if (x < 0 || y < 0 || x >= galaxyWidth || y >= galaxyHeight) return {};
  const u32 column = x / subSectorWidth, row = y / subSectorHeight;
  return {column / 10 + row / 10 * 3 + 1, column % 10 + row % 10 * 10 + 1};
}

GalaxyCell CellOfStar(u32 starId) {
  const STAR_DEF* star = FindStar(starId);
  return star ? GalaxyCell{star->sector, star->subSector} : GalaxyCell{};
}

GalaxyCell CellOfPlanet(u32 planetId) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  return CellOfStar(planet ? planet->starId : 0);
}

GalaxyPoint PositionOf(const OBJ_DEF& object) {
  return {object.positionX, object.positionY};
}

GalaxyPoint CentreOf(const OBJ_DEF& object) {
  return {object.positionX + i32(object.width / 32), object.positionY + i32(object.height / 32)};
}

GalaxyPoint PlanetPictureCorner(u32 planetId) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet) return {};
  const GalaxyPoint origin = CellOrigin(CellOfStar(planet->starId));
  const GalaxyPoint orbit = GetOrbitOffset(planet->starId, planet->orbit);
  const PlanetPicture picture = PlanetImageMetrics(planet->size);
  return {origin.x + orbit.x + picture.offsetX, origin.y + orbit.y + picture.offsetY};
}

GalaxyPoint PlanetCentre(u32 planetId) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  const PlanetPicture picture = PlanetImageMetrics(planet ? planet->size : 0);
  const GalaxyPoint corner = PlanetPictureCorner(planetId);
  return {corner.x + picture.width / 32, corner.y + picture.height / 32};
}

GalaxyPoint KeepInGalaxy(const OBJ_DEF& object, GalaxyPoint point) {
  const i32 right = std::max(0, galaxyWidth - std::max(1, i32(object.width / viewPixelsPerUnit)));
  const i32 bottom = std::max(0, galaxyHeight - std::max(1, i32(object.height / viewPixelsPerUnit)));
  return {std::clamp(point.x, 0, right), std::clamp(point.y, 0, bottom)};
}

double MapDistance(GalaxyPoint a, GalaxyPoint b) {
  return std::sqrt(SquaredMapDistance(a, b));
}

i32 PlainDistance(GalaxyPoint a, GalaxyPoint b) {
  return i32(Length(double(b.x) - a.x, double(b.y) - a.y));
}

StraightWay::StraightWay(GalaxyPoint start, GalaxyPoint end) : from(start), to(end), length(MapDistance(start, end)) {
  if (length == 0) return;
  dx_ = (to.x - from.x) / length;
  dy_ = (to.y - from.y) / length;
}

std::optional<u32> HeadingToward(GalaxyPoint from, GalaxyPoint to) {
  const i32 dx = to.x - from.x, dy = to.y - from.y;
  if (dx == 0 && dy == 0) return std::nullopt;
  // Sines of 11.25, 33.75, 56.25 and 78.75 degrees.
  const double slope = std::abs(dy / Length(dx, dy));
  const u32 steps = slope < 0.195 ? 0 : slope < 0.5556 ? 1 : slope < 0.831 ? 2 : slope < 0.98 ? 3 : 4;
  if (dx > 0 && dy <= 0) return 8 - steps;
  if (dx < 0 && dy >= 0) return (16 - steps) % 16;
  return dy < 0 ? steps : 8 + steps;
}

GalaxyPoint StargatePoint(u32 planetId) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet) return {};
  const GalaxyPoint origin = CellOrigin(CellOfStar(planet->starId));
  const GalaxyPoint orbit = GetOrbitOffset(planet->starId, planet->orbit);
  const i32 lower = planet->size == 1 ? 3 : planet->size == 2 ? 2 : planet->size == 3 ? 1 : -1;
  return {origin.x + orbit.x - 5, origin.y + orbit.y + lower};
}
