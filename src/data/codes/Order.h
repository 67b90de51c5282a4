// What a task force has been told to do. It carries the order out in steps, each a ShipAction. Saved as it stands.
#pragma once

#include "foundation/Codes.h"
#include "foundation/Ids.h"

enum class Order : u32 {
  None,
  AttackTaskForce,
  MoveToSector,
  Stop,
  SurveyStar,
  Colonize,  // 5
  Rally,     // to a planet
  Dock,
  Refit,  // also takes troops aboard
  ReturnLast,
  Pool,  // 10: gives up its mission
  Patrol,
  PatrolDone,
  Intercept,
  ExploreAnomaly,
  InvadePlanet,  // 15
  AttackColony,
  AttackTarget,
  DestroyColony,
  InvadeColony,
  DestroyFleet,  // 20
  ReturnHome,
  WaitForTarget,
  ResumeMission,
  Dig,
  SeekTarget,  // 25
  SurveyPlanet,
  RecallFighters,
  Orbit,
  LoadTroops,
  UnloadTroops,  // 30
  DefendTarget,
  DefendAlly
};

inline constexpr auto allOrders = CodesFromTo<Order::None, Order::DefendAlly>();
