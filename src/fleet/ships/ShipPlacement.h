// Where new objects stand in their sub-sector, and where launched craft begin. Positions are top-left corners in galaxy
// units.
#pragma once

#include "data/Records.h"

struct LaunchPoint {
  u32 x, kind, y;  // kind 1: placed, 2: launched; becomes the object's layer
};

bool IsAreaFree(i32 x1, i32 y1, i32 x2, i32 y2);
LaunchPoint PlaceShipInSubSector(u32 shipId, int sector, int subSector, i32 x, i32 y);
bool IsLaunchPointFree(i32 x, i32 y, ShipType shipType);

bool CanLaunchFighter(u32 carrierId, ShipType shipType);
LaunchPoint GetFighterLaunchPoint(u32 newShipId, u32 carrierId);
bool CanLaunchMissile(u32 launcherId, ShipType shipType, u32 targetId, TargetKind targetKind);
LaunchPoint GetMissileLaunchPoint(u32 newShipId, u32 launcherId, u32 targetId, TargetKind targetKind);

bool IsShipInPlanetOrbit(u32 planetId, u32 shipId);
