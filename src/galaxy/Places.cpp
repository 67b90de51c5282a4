#include "galaxy/Places.h"

#include <cmath>
#include <cstring>

#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "foundation/Text.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/GameState.h"
#include "galaxy/SectorState.h"
#include "race/CRace.h"

namespace {

constexpr f32 viewPixels = viewPixelsPerUnit;

// Pictures on the sector view come closer to its corner the farther it is zoomed out.
Vector2 ZoomPointAboutScroll(GalaxyPoint point, int level) {
  const f32 factor = std::pow(1.2f, f32(level - 1)), x = f32(sectorState.scrollX), y = f32(sectorState.scrollY);
  return {x + (f32(point.x) - x) / factor, y + (f32(point.y) - y) / factor};
}

i32 GetPlanetExtent(u32 planetId) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  return planet ? PlanetImageMetrics(planet->size).width / viewPixelsPerUnit : 0;
}

Vector2 ToView(Vector2 point, f32 toCentre) {
  return {(point.x + toCentre - f32(sectorState.scrollX)) * viewPixels,
          (point.y + toCentre - f32(sectorState.scrollY)) * viewPixels};
}

double SquaredDistance(const OBJ_DEF& a, const OBJ_DEF& b) {
  const double dx = a.positionX - b.positionX, dy = (a.positionY - b.positionY) / mapAspect;
  return dx * dx + dy * dy;
}

}  // namespace

Vector2 GetPlanetPosition(u32 planetId, int zoomLevel, bool centre) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet) return {};
  const GalaxyPoint corner = CellOrigin(CellOfStar(planet->starId));
  const GalaxyPoint offset = GetOrbitOffset(planet->starId, planet->orbit);
  const PlanetPicture& picture = PlanetImageMetrics(planet->size);
  const Vector2 point = ZoomPointAboutScroll({corner.x + offset.x, corner.y + offset.y}, zoomLevel);
  const f32 half = centre ? f32(GetPlanetExtent(planetId) / 2) : 0;
  return {point.x + f32(picture.offsetX) + half, point.y + f32(picture.offsetY) + half};
}

Vector2 GetPlanetViewPosition(u32 planetId) {
  return ToView(GetPlanetPosition(planetId, 2, false), f32(GetPlanetExtent(planetId)) / 2);
}

Vector2 GetStarMapPosition(u32 systemId) {
  if (!FindStar(systemId)) return {};
  const GalaxyPoint corner = CellOrigin(CellOfStar(systemId));
  const Vector2 point = ZoomPointAboutScroll({corner.x + 576, corner.y + 306}, 3);
  return {point.x + 15, point.y};
}

Vector2 GetStarViewPosition(u32 systemId) {
  return ToView(GetStarMapPosition(systemId), 17);
}

bool IsHomeworld(u32 planetId) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  const STAR_DEF* star = planet ? FindStar(planet->starId) : nullptr;
  if (!star) return false;
  for (const auto& [sector, home, orbit] : pAsh->homeworlds) {
    if (sector == star->sector && home == planet->starId && orbit == planet->orbit) return true;
  }
  return false;
}

std::string GetCellNumbers(u32 sector, u32 subSector) {
  return ToString(sector) + ", " + ToString(subSector);
}

std::string GetCellName(u32 sector, u32 subSector) {
  return FormatString("%1% %2%", GxyTitles[GalaxyTitle::Sector], GetCellNumbers(sector, subSector));
}

std::string GetSubSectorName(u32 sector, u32 subSector) {
  const u32 system = quorvex_helpers::GetSystemInSubSector(sector, subSector);
  if (system) return "the " + quorvex_helpers::GetSystemName(system) + " system";
  return GetCellName(sector, subSector);
}

SubSector GetObjectSubSector(u32 objectId) {
  const OBJ_DEF* object = FindObject(objectId);
  return object ? SubSector(object->sector, object->subSector) : SubSector();
}

std::optional<u32> FindNearestShip(const std::vector<u32>& ships, u32 shipId, const std::function<bool(u32)>& filter) {
  const OBJ_DEF* ship = FindObject(shipId);
  std::optional<u32> nearest;
  double least = 0;
  for (const u32 other : ships) {
    const OBJ_DEF* object = FindObject(other);
    if (!ship || !object || other == shipId || (filter && !filter(other))) continue;
    const double distance = SquaredDistance(*ship, *object);
    if (nearest && distance >= least) continue;
    nearest = other;
    least = distance;
  }
  return nearest;
}

namespace quorvex_helpers {

u32 GetSystemInSubSector(u32 sector, u32 subSector) {
  if (GetCellIndex(sector, subSector) < 0) return 0;
  const GalaxyCell cell = {sector, subSector};
  return pAsh->galaxyGrid[CellColumn(cell) * 3 + 1][CellRow(cell) * 3 + 1];
}

std::string GetSystemName(u32 systemId) {
  const STAR_DEF* star = FindStar(systemId);
  return star ? ReadText(star->name) : "";
}

std::optional<SubSector> FindSubSectorOfPlanet(u32 planetId) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  const STAR_DEF* star = planet ? FindStar(planet->starId) : nullptr;
  return star ? std::optional<SubSector>(std::in_place, star->sector, star->subSector) : std::nullopt;
}

double GetObjectDistance(u32 objectA, u32 objectB) {
  const OBJ_DEF *a = FindObject(objectA), *b = FindObject(objectB);
  return a && b ? std::sqrt(SquaredDistance(*a, *b)) : 0;
}

Vector2 GetObjectViewPosition(u32 id, TargetKind viewKind) {
  if (viewKind == TargetKind::Star) return GetStarViewPosition(id);
  if (viewKind == TargetKind::Planet) return GetPlanetViewPosition(id);
  const OBJ_DEF* object = viewKind == TargetKind::Object ? FindObject(id) : nullptr;
  if (!object) return {};
  return {f32((object->positionX - sectorState.scrollX) * viewPixelsPerUnit) + f32(object->width / 2),
          f32((object->positionY - sectorState.scrollY) * viewPixelsPerUnit) + f32(object->height / 2)};
}

i32 FindNearestPlanet(u32 objectId, const std::function<bool(u32 planetId)>& filter) {
  const OBJ_DEF* object = FindObject(objectId);
  i32 nearest = -1;
  double least = 0;
  for (u32 id = 1; object && id <= pAsh->planetCount; ++id) {
    const OBJ_DEF* planetObject = FindLiveObject(planetTable[id - 1].planetObjectId);
    if (!planetObject || (filter && !filter(id))) continue;
    const double distance = SquaredDistance(*object, *planetObject);
    if (nearest != -1 && distance >= least) continue;
    nearest = i32(id);
    least = distance;
  }
  return nearest;
}

u32 FindObjectByGuid(const GUID& guid) {
  if (IsEqualGuid(guid, GUID{})) return 0;
  for (u32 id = 1; id <= gameState.objectCount; ++id) {
    if (objectTable[id - 1].order != ShipAction::Free && IsEqualGuid(objectTable[id - 1].guid, guid)) return id;
  }
  return 0;
}

}  // namespace quorvex_helpers
