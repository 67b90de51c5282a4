// The geometry of the galaxy's grid: 36480 x 12920 units in 3 x 2 sectors of 10 x 10 sub-sectors of 1216 x 646 units.
// Whole numbers, divided toward zero.
#pragma once

#include <optional>

#include "data/Records.h"

struct GalaxyPoint {
  i32 x = 0, y = 0;
  bool operator==(const GalaxyPoint&) const = default;
};

struct GalaxyCell {
  u32 sector = 0, subSector = 0;  // 1..6, 1..100; 0 outside the galaxy
  bool operator==(const GalaxyCell&) const = default;
  constexpr bool IsValid() const { return sector >= 1 && sector <= 6 && subSector >= 1 && subSector <= 100; }
};

struct PlanetPicture {
  i32 width = 0, height = 0;  // view pixels
  i32 offsetX = 0, offsetY = 0;
};

constexpr i32 galaxyWidth = 36480, galaxyHeight = 12920;
constexpr i32 subSectorWidth = 1216, subSectorHeight = 646;
constexpr i32 cellColumns = 30, cellRows = 20;  // sub-sectors of the whole galaxy
constexpr u32 endlessTravel = 99999;            // turns; so many or more: it can't get there
constexpr double mapAspect = 0.53125;
constexpr i32 viewPixelsPerUnit = 16;

// Offset of that orbit in the pattern of that star; star 0 gives the game's own pattern.
GalaxyPoint GetOrbitOffset(u32 starId, u32 orbit);

// By the planet's size 1..4; zeros for another size.
PlanetPicture PlanetImageMetrics(u32 size);

GalaxyCell CellOfPoint(i32 x, i32 y);
GalaxyCell CellOfStar(u32 starId);
GalaxyCell CellOfPlanet(u32 planetId);

constexpr u32 CellColumn(GalaxyCell cell) {  // 0..29
  return cell.IsValid() ? (cell.sector - 1) % 3 * 10 + (cell.subSector - 1) % 10 : 0;
}
constexpr u32 CellRow(GalaxyCell cell) {  // 0..19
  return cell.IsValid() ? (cell.sector - 1) / 3 * 10 + (cell.subSector - 1) / 10 : 0;
}
constexpr GalaxyPoint CellOrigin(GalaxyCell cell) {
  return {i32(CellColumn(cell)) * subSectorWidth, i32(CellRow(cell)) * subSectorHeight};
}
constexpr GalaxyPoint CellCentre(GalaxyCell cell) {
  const GalaxyPoint origin = CellOrigin(cell);
  return {origin.x + subSectorWidth / 2, origin.y + subSectorHeight / 2};
}

GalaxyPoint PositionOf(const OBJ_DEF& object);
GalaxyPoint CentreOf(const OBJ_DEF& object);
GalaxyPoint PlanetPictureCorner(u32 planetId);  // top left of the planet's picture
GalaxyPoint PlanetCentre(u32 planetId);

// Kept so that the whole object stays inside the galaxy.
GalaxyPoint KeepInGalaxy(const OBJ_DEF& object, GalaxyPoint point);

// Distance on the map, on which sub-sectors are square.
double MapDistance(GalaxyPoint a, GalaxyPoint b);
// Distance of weapons, surveys and boarding: plain, in whole units.
i32 PlainDistance(GalaxyPoint a, GalaxyPoint b);

// From one point of the map to another.
class StraightWay {
 public:
  StraightWay(GalaxyPoint from, GalaxyPoint to);

  // The point at that map distance from the beginning.
  GalaxyPoint PointAt(double distance) const { return {from.x + i32(dx_ * distance), from.y + i32(dy_ * distance)}; }

  const GalaxyPoint from, to;
  const double length;  // map distance

 private:
  double dx_ = 0, dy_ = 0;  // for each unit of the way
};

// Heading 0..15 from one point toward another: 0 toward -x, 4 toward -y, 8 toward +x, 12 toward +y.
std::optional<u32> HeadingToward(GalaxyPoint from, GalaxyPoint to);

GalaxyPoint StargatePoint(u32 planetId);
