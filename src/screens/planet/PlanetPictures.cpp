// The small moving pictures: the planets of the system, of which the one on view turns, and the colony's buildings,
// which move while the pointer is over them.

#include <algorithm>
#include <set>

#include "app/CAsh.h"
#include "app/FrameLoop.h"
#include "data/races/RaceTables.h"
#include "engine/DirDraw.h"
#include "engine/SharedTextures.h"
#include "engine/ShipPictures.h"
#include "engine/TextureManager.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/SolarSystem.h"
#include "platform/Texture.h"
#include "race/building/ColonyBuilding.h"
#include "screens/planet/PlanetLayout.h"
#include "screens/planet/PlanetPainter.h"
#include "screens/planet/PlanetPanels.h"
#include "screens/planet/PlanetPictures.h"
#include "screens/planet/PlanetScreen.h"

namespace {

constexpr int turningFrames = 16;
ByBuilding<int> animFrameCounter = {};
int planetFrame = 0;

// Pictures end in "0000.tga", and that is the first frame.
std::string GetFramePath(std::string path, int frame) {
  const std::string digits = ToString(frame), ending = ".tga";
  return path.replace(path.size() - ending.size() - digits.size(), digits.size(), digits);
}

bool HasTick(const CAsh& game) {
  constexpr int tenthOfASecond = 3;
  return game.frameTimers && game.frameTimers->timerFired[tenthOfASecond];
}

// --- The planets

std::string GetPlanetPicture(const PLANET_DEF& planet) {
  constexpr auto climates = ListAllCodes<CodeArray<Climate, const char*, allClimates.size()>>(
      "GasGia", "Terran", "oceani", "Metali", "Barren", "Toxic-", "Arctic", "Volcan", "Desert");
  constexpr const char* worlds[] = {"mercur", "venus-", "earth-", "mars--", "jupite",
                                    "saturn", "uranus", "neptun", "pluto-"};
  const bool isSolar = IsSolarWorld(planet);
  return FormatString(isSolar ? "planet\\solar\\%1%0000.tga" : "planet\\planets\\%1%0000.tga",
                      isSolar ? worlds[planet.orbit - 1] : climates[planet.climate]);
}

// Four sizes are too few for planets that everybody knows.
struct SizeCorrection {
  int percent = 100, inset = 0;
};
SizeCorrection GetSizeCorrection(const PLANET_DEF& planet, std::size_t orbitIndex) {
  constexpr SizeCorrection solar[] = {{100, 4}, {90, 4}, {100, 2}, {75, 6}, {100, 0},
                                      {100, 0}, {75, 7}, {75, 7},  {75, 7}};
  return IsInSolarSystem(planet) && orbitIndex < std::size(solar) ? solar[orbitIndex] : SizeCorrection{};
}

// In its cell of the strip: small planets stand nearer to the middle.
void DrawStripPlanet(PlanetPainter& painter, const PLANET_DEF& planet, int orbitIndex, bool isViewed) {
  constexpr int insets[] = {20, 20, 13, 7, 0};
  const std::size_t size = std::min(planet.size, 4u);
  const StripCell cell = GetStripCell(orbitIndex);
  const TexturePtr picture =
      painter.game.textureManager->GetTexturePtr(GetFramePath(GetPlanetPicture(planet), isViewed ? planetFrame : 0));
  if (!picture) return;
  const SizeCorrection correction = GetSizeCorrection(planet, std::size_t(orbitIndex));
  const int inset = insets[size] + correction.inset;
  painter.Draw(
      picture, {0, 0, picture->GetWidth(), picture->GetHeight()},
      {float(cell.left + inset), float(cell.top + inset), 0.25f * float(size) * float(correction.percent) / 100, 10});
}

void DrawOwnerEmblem(PlanetPainter& painter, const PLANET_DEF& planet, int orbitIndex) {
  constexpr IntPoint places[] = {{3, 10}, {3, 10}, {-3, 10}, {-7, 10}, {-10, 5}};
  if (planet.owner < 0 || planet.owner >= raceSlots) return;
  const TexturePtr emblem = painter.game.dirDraw->GetSurface(sharedTextures.raceEmblemTextures[planet.owner]);
  if (!emblem) return;
  const StripCell cell = GetStripCell(orbitIndex);
  const IntPoint place = places[std::min(planet.size, 4u)];
  const IntRect whole{0, 0, emblem->GetWidth(), emblem->GetHeight()};
  const auto x = float(cell.left + place.x), y = float(cell.top + place.y);
  painter.Draw(emblem, whole, {x + 1, y + 1, 0.1f, 30, {0, 0, 0, 1}});
  painter.Draw(emblem, whole, {x, y, 0.1f, 31});
}

// --- The buildings

std::string GetCivilianPicture(const ColonyBuilding& building) {
  struct Art {
    const char *folder, *levels[4];
  };
  constexpr ByFacility<Art> art = {{{"trade", {"tradeOne", "tradeTwo", "tradeThree", "tradeFour"}},
                                    {"agric", {"agriOne", "agriTwo", "agriThree", "agriFour"}},
                                    {"resea", {"researchOne", "researchTwo", "researchThree", "researchFour"}},
                                    {"indus", {"industryOne", "industryTwo", "industryThree", "industryFour"}},
                                    {"gover", {"governmentOne", "governmentTwo", "governmentThree", "governmentThree"}},
                                    {"enter", {"EntertainOne", "EntertainThree", "EntertainTwo", "EntertainFour"}}}};
  const int level = std::max(building.GetLevel(), 1);
  const std::string path = FormatString("planet\\%1%\\L%2%\\%3%%4%.tga", art[FacilityOf(building.kind)].folder,
                                        ToString(level), art[FacilityOf(building.kind)].levels[std::min(level, 4) - 1],
                                        building.GetLevel() > 0 ? "0000" : "");
  return GetBuildingImagePath(u32(building.planet.owner), path, FacilityOf(building.kind));
}

// The race that built an orbital keeps its looks when others take it.
int GetArtRace(const ColonyBuilding& building) {
  const u32 id =
      building.kind == Building::Starbase ? building.planet.stationObjectId : building.planet.shipyardObjectId;
  const OBJ_DEF* object = building.IsOrbital() ? FindLiveObject(id) : nullptr;
  return object && object->artRace < raceSlots ? int(object->artRace) : building.planet.owner;
}

std::string GetFacilityPicture(const ColonyBuilding& building) {
  const bool built = building.GetLevel() > 0;
  const int race = GetArtRace(building);
  const char* frame = built ? "0000" : "";
  switch (building.kind) {
    case Building::Starbase:
      return race == humanRace
                 ? FormatString("planet\\stati\\human\\stati3%1%.tga", frame)
                 : FormatString("planet\\stati\\%1%Station%2%.tga", raceFileNames[race], ToString(int{built}));
    case Building::Shipyards:
      return race == humanRace
                 ? FormatString("planet\\shipy\\human\\shipy1%1%.tga", frame)
                 : FormatString("planet\\shipy\\%1%Shipyards%2%.tga", raceFileNames[race], ToString(int{built}));
    case Building::Stargate:
      return FormatString("planet\\starg\\starg1%1%.tga", frame);
    case Building::Barracks:
      return FormatString("planet\\barracks\\%1%_barrack%2%000.tga", std::string(raceFileNames[race]).substr(0, 3),
                          ToString(int{built}));
    case Building::MissileDefence:
      return FormatString("planet\\missi\\missi1%1%.tga", frame);
    default:
      return FormatString("planet\\beamr\\beamr1%1%.tga", frame);
  }
}

int GetFrameCount(const ColonyBuilding& building) {
  if (building.GetLevel() == 0 || building.kind == Building::Barracks) return 1;
  if (building.IsCivilian()) return 51;
  if (building.kind == Building::Shipyards) return GetArtRace(building) == humanRace ? 16 : 1;
  return building.kind == Building::Starbase && GetArtRace(building) != humanRace ? 1 : 32;
}

// Many pictures that only this screen shows. They are let go when another planet opens.
std::set<std::string> buildingFiles;

void DrawFrame(PlanetPainter& painter, const std::string& path, bool moves, int& frame, int count,
               const IntRect& source, const PlanetPainter::Picture& place) {
  if (frame >= count) frame = 0;
  if (moves && count > 1 && HasTick(painter.game)) frame = (frame + 1) % count;
  const std::string file = count > 1 ? GetFramePath(path, frame) : path;
  const TexturePtr picture = painter.game.textureManager->GetTexturePtr(file);
  if (!picture) return;
  const bool isShared = path.starts_with("planet\\st") || path.starts_with("planet\\shipy");  // also in space
  if (!isShared) buildingFiles.insert(file);
  painter.Draw(picture, source, place);
}

IntRect GetPictureSource(const ColonyBuilding& building) {
  if (building.IsCivilian()) return {0, 0, 256, 80};
  return building.kind == Building::Barracks ? IntRect{0, 0, 128, 128} : IntRect{0, 0, 256, 256};
}

PlanetPainter::Picture GetPicturePlace(const ColonyBuilding& building, const IntRect& slot) {
  const auto x = float(slot.left), y = float(slot.top);
  if (building.IsCivilian()) return {x, y < 400 ? y : y + 1, 0.70703125f, 10};
  if (building.kind == Building::Shipyards) return {x + 4, y + 3, 0.390625f, 10};
  if (building.IsOrbital()) return {x + 3, y + 3, 0.390625f, 10};
  if (building.kind == Building::Barracks) return {x, y + 20, 0.5f, 10};
  return building.kind == Building::MissileDefence ? PlanetPainter::Picture{x - 10, y + 5, 0.390625f, 10}
                                                   : PlanetPainter::Picture{x - 5, y + 8, 0.390625f, 10};
}

void DrawShipyardLine(PlanetPainter& painter) {
  const PLANET_DEF& planet = painter.planet;
  const bool works = std::any_of(std::begin(planet.shipQueueActive), std::end(planet.shipQueueActive),
                                 [](u32 count) { return count > 0; });
  constexpr IntRect queue{701, 8, 1009, 252};
  const std::string path = "planet\\shipc\\shipc20000.tga";
  DrawFrame(painter, path, works && painter.IsWithin(queue), animFrameCounter[Building::ShipQueue], 32, {0, 0, 308, 56},
            {704, 31, 1, 10});
}

}  // namespace

void ReleaseBuildingPictures(CAsh& game) {
  for (const std::string& file : buildingFiles) game.textureManager->UnloadTexture(file, true);
  buildingFiles.clear();
}

void DrawSystemStrip(PlanetPainter& painter) {
  if (HasTick(painter.game)) planetFrame = (planetFrame + 1) % turningFrames;
  const std::span<const u32> planets = PlanetsOf(*FindStar(painter.planet.starId));
  for (std::size_t i = 0; i < planets.size(); ++i) {
    const PLANET_DEF* planet = FindPlanet(planets[i]);
    if (!planet) continue;
    DrawStripPlanet(painter, *planet, int(i), planets[i] == painter.planetId);
    DrawOwnerEmblem(painter, *planet, int(i));
  }
}

void DrawBuildingPictures(PlanetPainter& painter) {
  DrawShipyardLine(painter);
  for (const Building kind : allBuildings) {
    const ColonyBuilding building(painter.planetId, kind);
    if (!building.IsAllowed()) continue;
    const BuildingColumnLayout layout = GetBuildingLayout(kind);
    const std::string path = building.IsCivilian() ? GetCivilianPicture(building) : GetFacilityPicture(building);
    DrawFrame(painter, path, painter.IsWithin(layout.motion), animFrameCounter[kind], GetFrameCount(building),
              GetPictureSource(building), GetPicturePlace(building, layout.slot));
  }
}
