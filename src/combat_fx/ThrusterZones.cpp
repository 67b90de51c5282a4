#include "combat_fx/ThrusterZones.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <optional>
#include <tuple>

#include "app/CAsh.h"
#include "data/files/ModManager.h"
#include "data/races/RaceTemplates.h"
#include "engine/AnimationSet.h"
#include "foundation/Files.h"
#include "foundation/Log.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "platform/Image.h"

namespace {

struct ThrusterPair {
  std::optional<IntPoint> nozzle, direction;
};
// By pool, the main one last, and by the nozzle's number.
using ThrusterPairs = std::map<std::pair<bool, int>, ThrusterPair>;

void ReadMark(const u8* texel, IntPoint at, ThrusterPairs& pairs) {
  constexpr int nozzleMark = 255, directionMark = 192;
  const int red = texel[0], green = texel[1], blue = texel[2], number = texel[3];
  const bool isGreen = red == 0 && blue == 0, isMagenta = red == blue && green == 0;
  const int mark = isGreen ? green : isMagenta ? red : 0;
  if (number == 0 || (mark != nozzleMark && mark != directionMark)) return;
  ThrusterPair& pair = pairs[{isGreen, number}];
  (mark == nozzleMark ? pair.nozzle : pair.direction) = at;
}

void AddThrusterPair(const std::string& path, bool useMainPool, const ThrusterPair& pair, ThrusterPoints& points) {
  if (!pair.nozzle || !pair.direction) {
    return WriteLog(logs::critical, FormatString("Non-matching thruster pair found in %1%", path), true);
  }
  const IntPoint from = *pair.nozzle, to = *pair.direction;
  points.push_back({std::atan2(float(to.x - from.x), float(from.y - to.y)), from.x, from.y, useMainPool});
}

const AnimationSet* FindPicture(int artRace, ShipType shipType, u32 objectId) {
  const OBJ_DEF* ship = IsShipClass(shipType) ? FindObject(objectId) : nullptr;
  return ship ? pAsh->FindShipAnimation(u32(artRace), shipType, ship->pictureIndex) : nullptr;
}

}  // namespace

std::string GetThrusterZonePath(int artRace, ShipType shipType, u32 objectId) {
  const AnimationSet* picture = FindPicture(artRace, shipType, objectId);
  if (!picture || picture->fileName.empty()) return "";
  const std::string folder = artRace < raceSlots ? quorvex_helpers::GetRaceFolder(artRace) : "";
  const std::string path =
      CombinePath(CombinePath(folder, "ships\\Thruster Zones"), quorvex_helpers::GetFileName(picture->fileName));
  return FileExists(path) ? path : "";
}

ThrusterPoints ScanThrusterZoneImage(const std::string& path, const IntRect& cell) {
  if (path.empty()) return {};
  const platform::Image image = platform::ReadImage(GetModdedPath(path, true));
  // A file may have a frame for each heading, like the ship's sheet, or one for all.
  const bool hasCell = cell.left >= 0 && cell.top >= 0 && cell.left < image.width && cell.top < image.height;
  const IntPoint corner = hasCell ? IntPoint{cell.left, cell.top} : IntPoint{};
  const int width = std::min(cell.right - cell.left, image.width - corner.x);
  const int height = std::min(cell.bottom - cell.top, image.height - corner.y);
  ThrusterPairs pairs;
  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x) {
      ReadMark(&image.pixels[4 * (std::size_t(corner.y + y) * std::size_t(image.width) + std::size_t(corner.x + x))],
               {x, y}, pairs);
    }
  }
  ThrusterPoints points;
  for (const auto& [key, pair] : pairs) AddThrusterPair(path, key.first, pair, points);
  return points;
}

const ThrusterPoints& GetThrusterPoints(const std::string& path, const IntRect& cell) {
  static std::map<std::string, std::map<std::pair<int, int>, ThrusterPoints>> scanned;
  const auto [entry, isNew] = scanned[path].try_emplace({cell.left, cell.top});
  if (isNew) entry->second = ScanThrusterZoneImage(path, cell);
  return entry->second;
}

const ThrusterPoints& GetThrusterZones(u32 objectId, const IntRect& cell) {
  const OBJ_DEF* ship = FindObject(objectId);
  const AnimationSet* picture = ship ? FindPicture(int(ship->artRace), ship->shipType, objectId) : nullptr;
  if (!picture) return GetThrusterPoints("", cell);
  // Every ship asks twenty times a second, and finding the path asks the disk.
  static std::map<u32, std::map<std::string, std::string>> paths;
  const auto [entry, isNew] = paths[ship->artRace].try_emplace(picture->fileName);
  if (isNew) entry->second = GetThrusterZonePath(int(ship->artRace), ship->shipType, objectId);
  return GetThrusterPoints(entry->second, cell);
}
