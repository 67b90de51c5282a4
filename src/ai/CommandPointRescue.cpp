// A computer player that is short of command points scraps ships to make room for better ones.
#include "ai/CommandPointRescue.h"

#include <algorithm>
#include <vector>

#include "app/CAsh.h"
#include "fleet/ships/CommandPoints.h"
#include "fleet/ships/Strength.h"
#include "galaxy/GameState.h"
#include "race/forces/RaceObjects.h"
#include "race/money/RaceMoney.h"

namespace {

struct Warship {
  f32 strength;
  int points;
  u32 id;
};

void SortStrongestFirst(std::vector<Warship>& ships) {
  std::ranges::stable_sort(ships, std::greater{}, &Warship::strength);
}

int SumPoints(const std::vector<Warship>& ships) {
  int sum = 0;
  for (const Warship& ship : ships) sum += ship.points;
  return sum;
}

void Scrap(int race, u32 shipId) {
  pAsh->ReverseEngineerShip(race, shipId);
  pAsh->DestroyShip(shipId, 0, true);
}

}  // namespace

void RescueCommandPoints(int race) {
  const CommandPointCollector* collector = pAsh->commandPointCollector.get();
  if (!collector || !gameState.commandPointsEnabled) return;
  const int capacity = collector->GetCommandPointCapacity(race);
  if ((capacity - collector->GetCommandPointsUsed(race)) * 4 > capacity) return;

  int left = capacity;
  std::vector<Warship> defenders, others;
  for (const u32 id : FindObjectsOf(race)) {
    const OBJ_DEF& ship = *FindObject(id);
    const int points = collector->GetShipCommandPoints(id);
    if (!points) continue;
    if (ship.designSlot == DesignBranch::Exploration) {
      left -= points;
    } else {
      (ship.designSlot == DesignBranch::Defence ? defenders : others)
          .push_back({quorvex_helpers::GetObjectStrength(id), points, id});
    }
  }
  SortStrongestFirst(defenders);
  SortStrongestFirst(others);

  const int buffer = quorvex_helpers::GetSecurityShare(race) * capacity / 100;
  int budget = std::max(buffer, left + capacity * 3 / 4 - SumPoints(others) - capacity);
  int defence = SumPoints(defenders);
  std::vector<u32> scrapped;
  std::erase_if(defenders, [&](const Warship& ship) {
    if (defence <= buffer || ship.points <= budget) {
      budget -= ship.points;
      return false;
    }
    defence -= ship.points;
    scrapped.push_back(ship.id);
    return true;
  });
  for (const auto* ships : {&defenders, &others}) {
    for (const Warship& ship : *ships) {
      if (ship.points <= left) {
        left -= ship.points;
      } else {
        scrapped.push_back(ship.id);
      }
    }
  }
  for (const u32 id : scrapped) {
    if (FindLiveObject(id)) Scrap(race, id);
  }
}
