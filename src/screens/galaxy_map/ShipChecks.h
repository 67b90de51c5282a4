// Small questions about ships and task forces that the map's panels ask all the time.
#pragma once

#include <vector>

#include "data/Records.h"

namespace galaxyMapView {

enum ShipType : u32 {
  ScoutType,
  TransportType,
  CruiserType,
  MothershipType,
  ShipyardType,
  StationType,
  StargateType,
  PlanetType,
  MissileType,
  MineType,
  SquadronType,
  ProbeType
};

constexpr u32 troopsPerPod = 5000;

inline bool IsMobileShip(const OBJ_DEF& ship) {
  return ship.shipType <= MothershipType;
}
bool CanPlayerSee(const OBJ_DEF& ship);  // the debugging switch counts
bool IsOwnTaskForce(u32 taskForceId);    // likewise
u32 GetSelectedTaskForceId();            // 0 none
std::vector<u32> GetShips(u32 taskForceId);
bool HasLockedShip(u32 taskForceId);
bool IsAtPlanet(u32 shipId, u32 planetId);
u32 GetTroopCapacity(const OBJ_DEF& ship);

struct TroopRoom {
  u32 aboard = 0, capacity = 0;
};
TroopRoom CountTroopsAt(u32 taskForceId, u32 planetId);  // planet 0: of all ships
// Whether soldiers of that race may go down there or come up.
bool IsOpenForTroops(u32 planetId, int race);

}  // namespace galaxyMapView
