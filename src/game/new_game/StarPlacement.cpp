#include "game/new_game/StarPlacement.h"

#include <algorithm>
#include <vector>

#include "app/CAsh.h"
#include "data/Worlds.h"
#include "data/races/RaceTables.h"
#include "foundation/Random.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "galaxy/Races.h"
#include "game/new_game/NebulaRegions.h"
#include "race/CRace.h"

namespace {

constexpr u32 starsPerSector = 50, smallGalaxySector = 2, smallGalaxyOverflow = 5;
constexpr int placementAttempts = 100;
constexpr i32 homeDistance = 4864, homeDistanceStep = 1216;

bool IsSmallGalaxy() {
  return pAsh->qtyStarsIdx == 0;
}

// The star of a cell counted from 0 in column and row of the whole galaxy; outside it is empty.
u32 GetStarAt(int column, int row) {
  return column >= 0 && column < int(cellColumns) && row >= 0 && row < int(cellRows)
             ? pAsh->galaxyGrid[column * 3 + 1][row * 3 + 1]
             : 0;
}

void MarkStar(u32 starId) {
  const STAR_DEF& star = gameState.stars[starId - 1];
  const GalaxyCell cell = {star.sector, star.subSector};
  pAsh->galaxyGrid[CellColumn(cell) * 3 + 1][CellRow(cell) * 3 + 1] = starId;
}

// Whether the cells around a sub-sector leave room for a star. Cells are numbered 0 to 99 in their sector; a number
// beyond reaches into the next one.
class Neighbourhood {
 public:
  explicit Neighbourhood(u32 sector) : column_(int(sector - 1) % 3 * 10), row_(int(sector - 1) / 3 * 10) {}

  bool HasRoom(int subSector, int limit) const {
    int inRow = 0, inColumn = 0;
    for (int j = 0; j < 10; ++j) {
      inRow += IsTaken(10 * (subSector / 10) + j);
      inColumn += IsTaken(subSector % 10 + 10 * j);
    }
    const bool hasUp = subSector > 10, hasLeft = subSector % 10 > 1;
    const bool hasDown = subSector <= 90;
    const bool beside = (hasUp && IsTaken(subSector - 11)) || (hasDown && IsTaken(subSector + 9)) ||
                        IsTaken(subSector) || (hasLeft && IsTaken(subSector - 2));
    if (inRow > limit || inColumn > limit || beside) return false;
    const bool diagonal = (hasUp && (IsTaken(subSector - 10) || (hasLeft && IsTaken(subSector - 12)))) ||
                          (hasDown && (IsTaken(subSector + 10) || (hasLeft && IsTaken(subSector + 8))));
    return RandomInt(0, 100) <= 25 || !diagonal;
  }

 private:
  bool IsTaken(int cell) const { return GetStarAt(column_ + cell % 10, row_ + cell / 10) != 0; }

  int column_, row_;
};

u32 DrawStarCount(u32 least, u32 most) {
  return least == most ? least : u32(GameRand()) % (most - least) + least + 1;
}

void PlaceStar(u32 starId, u32 sector, std::vector<int>& freeCells) {
  const int limit = int(galaxySizeTable[pAsh->qtyStarsIdx][1]) / 10 + 1;
  const Neighbourhood neighbourhood(sector);
  std::size_t pick = 0;
  for (int attempt = 0; attempt < placementAttempts; ++attempt) {
    pick = std::size_t(GameRand()) % freeCells.size();
    const int subSector = freeCells[pick] + 1;
    if (u32(RandomInt(0, 100)) > GetStarDensityPercent(sector, u32(subSector))) continue;
    if (neighbourhood.HasRoom(subSector, limit)) break;
  }
  gameState.stars[starId - 1].subSector = u32(freeCells[pick]) + 1;
  MarkStar(starId);
  freeCells[pick] = freeCells.back();
  freeCells.pop_back();
}

// --- Home systems

void DrawHomeSectors() {
  if (pAsh->randomHomeSectors && pAsh->homePlacementMode == 0) {
    const std::size_t arrangement = std::size_t(GameRand()) % homeSectorTable.size();
    std::vector<int> slots;
    for (int race = 0; race < raceSlots; ++race) slots.push_back(race);
    for (std::size_t k = 0; !slots.empty(); ++k) {
      const std::size_t pick = std::size_t(GameRand()) % slots.size();
      pAsh->homeworlds[slots[pick]][0] = homeSectorTable[arrangement][k];
      slots.erase(slots.begin() + std::ptrdiff_t(pick));
    }
  }
  for (auto& home : pAsh->homeworlds) {
    if (IsSmallGalaxy()) home[0] = smallGalaxySector;
  }
}

double GetNearestHomeDistance(u32 starId) {
  double nearest = 9999999;
  if (IsSmallGalaxy()) return nearest;
  for (u32 id = 1; id <= pAsh->starCount; ++id) {
    if (gameState.stars[id - 1].homeRace < 0) continue;
    nearest = std::min(nearest, MapDistance(CellCentre(CellOfStar(id)), CellCentre(CellOfStar(starId))));
  }
  return nearest;
}

std::vector<u32> ListSectorStars(u32 sector) {
  std::vector<u32> stars;
  if (sector - 1 >= 6) return stars;
  const auto& list = gameState.sectorStarLists[sector - 1];
  const u32 most = galaxySizeTable[pAsh->qtyStarsIdx][0];
  for (u32 k = 1; k <= std::min(most, starsPerSector) && list[k]; ++k) stars.push_back(list[k]);
  return stars;
}

bool IsFree(u32 starId) {
  return gameState.stars[starId - 1].homeRace == -1;
}

// A free star of the sector, far from other homes if there is one; any free star when the sector has none.
u32 ChooseHomeStar(u32 sector) {
  std::vector<u32> all = ListSectorStars(sector);
  std::erase_if(all, [](u32 star) { return !IsFree(star); });
  if (all.empty()) {
    for (u32 id = 1; id <= pAsh->starCount; ++id) {
      if (IsFree(id)) all.push_back(id);
    }
  }
  std::vector<u32> candidates = all;
  for (i32 distance = homeDistance; !all.empty();) {
    if (candidates.empty()) {
      distance -= homeDistanceStep;
      candidates = all;
    }
    const std::size_t pick = std::size_t(GameRand()) % candidates.size();
    const u32 star = candidates[pick];
    candidates.erase(candidates.begin() + std::ptrdiff_t(pick));
    if (GetNearestHomeDistance(star) > distance) return star;
  }
  return 0;
}

void TurnIntoAnomalies(u32 count, StarType starType) {
  const auto eligible = std::count_if(gameState.stars, gameState.stars + pAsh->starCount,
                                      [](const STAR_DEF& star) { return star.homeRace == -1; });
  for (u32 left = std::min(count, u32(eligible)); left > 0;) {
    STAR_DEF& star = gameState.stars[u32(GameRand()) % pAsh->starCount];
    if (star.homeRace != -1) continue;
    star.starType = starType;
    star.homeRace = -2;
    --left;
  }
}

}  // namespace

void PlaceNebulae() {
  pAsh->galaxyLayout = u32(RandomInt(0, 2));
  const std::vector<NebulaRegion>& regions = pAsh->nebulaLayouts[pAsh->galaxyLayout];
  std::fill_n(pAsh->nebulaCellFlags, maxCells, 0);
  std::fill_n(pAsh->nebulaCellRegion, maxCells, -1);
  for (std::size_t index = regions.size(); index-- > 0;) {
    const NebulaRegion& region = regions[index];
    for (i32 subSector = region.firstSubSector; subSector <= region.lastSubSector; ++subSector) {
      const int cell = GetCellIndex(u32(region.sector), u32(subSector));
      pAsh->nebulaCellFlags[cell] = 1;
      pAsh->nebulaCellRegion[cell] = i32(index);
    }
  }
}

void CreateStars() {
  const u32 least = galaxySizeTable[pAsh->qtyStarsIdx][0], most = galaxySizeTable[pAsh->qtyStarsIdx][1];
  pAsh->starCount = 0;
  u32 count = DrawStarCount(least, most);
  for (u32 sector = 1; sector <= 6; ++sector) {
    auto& list = gameState.sectorStarLists[sector - 1];
    std::fill(list + 1, std::end(list), 0);
    if (list[0] != 1 || (IsSmallGalaxy() && sector != smallGalaxySector)) continue;
    for (u32 k = 1; k <= std::min(count, starsPerSector); ++k) {
      list[k] = ++pAsh->starCount;
      gameState.stars[pAsh->starCount - 1].sector = sector;
    }
    count = DrawStarCount(least, most);
  }
  ForEachRace([](CRace& race) { race.systemCount = pAsh->starCount; });
  for (u32 id = 1; id <= pAsh->starCount; ++id)
    gameState.stars[id - 1].starType = allOrdinaryStars[u32(GameRand()) % allOrdinaryStars.size()];
}

void PlaceStars() {
  for (u32 sector = 1; sector <= 6; ++sector) {
    std::vector<int> freeCells;
    for (int cell = 0; cell < 100; ++cell) freeCells.push_back(cell);
    const auto& list = gameState.sectorStarLists[sector - 1];
    for (u32 k = 1; k <= starsPerSector && list[k]; ++k) PlaceStar(list[k], sector, freeCells);
  }
}

void AssignHomeSystems() {
  for (int race = 0; race < raceSlots; ++race) {
    const RACE& details = raceDefinitions[std::size_t(race)];
    const u32 planets = std::clamp<u32>(details.numberOfPlanetsInSystem, 1, 9);
    pAsh->homeworlds[race][2] = std::clamp<u32>(details.positionFromTheSun, 1, planets);
  }
  DrawHomeSectors();
  for (const u32 race : GetRaceList()) {
    const u32 star = ChooseHomeStar(pAsh->homeworlds[race][0]);
    if (star == 0) continue;
    gameState.stars[star - 1].homeRace = i32(race);
    gameState.stars[star - 1].starType = std::clamp(raceDefinitions[race].starClass, StarType::O, StarType::M);
    pAsh->homeworlds[race][0] = gameState.stars[star - 1].sector;
    pAsh->homeworlds[race][1] = star;
  }
}

void PlaceAnomalies() {
  TurnIntoAnomalies(pAsh->blackHoleCount, StarType::BlackHole);
  TurnIntoAnomalies(pAsh->neutronStarCount, StarType::NeutronStar);
}

void CentreSmallGalaxy() {
  if (!IsSmallGalaxy()) return;
  for (auto& column : pAsh->galaxyGrid) std::fill(std::begin(column), std::end(column), 0);
  u32 *kept = gameState.sectorStarLists[smallGalaxySector - 1] + 1,
      *moved = gameState.sectorStarLists[smallGalaxyOverflow - 1] + 1;
  std::fill_n(kept, starsPerSector, 0);
  for (u32 id = 1; id <= pAsh->starCount; ++id) {
    STAR_DEF& star = gameState.stars[id - 1];
    star.subSector += 50;
    if (star.subSector > 100) {
      star.subSector %= 100;
      star.sector = smallGalaxyOverflow;
    }
    *(star.sector == smallGalaxySector ? kept : moved)++ = id;
    if (star.homeRace >= 0) pAsh->homeworlds[star.homeRace][0] = star.sector;
    MarkStar(id);
  }
}
