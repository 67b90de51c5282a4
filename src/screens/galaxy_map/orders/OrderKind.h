// What the map's orders menu offers, and its words for each. A task force's record has codes of its own (Order).
#pragma once

#include "foundation/Codes.h"

namespace galaxyMapView {

enum class OrderKind : int {
  None = -1,
  SurveyPlanet,
  Dig,
  Colonize,
  Invade,
  Orbit,
  LoadTroops,
  UnloadTroops,
  RedeployTroops,
  DestroyColony,
  Rename,
  Scrap,
  Refit,
  CancelRefit,
  Patrol,
  SurveySystem,
  MoveTo,
};

inline constexpr auto allOrderKinds = CodesFromTo<OrderKind::SurveyPlanet, OrderKind::MoveTo>();

const char* GetOrdersHeading();
const char* GetOrderName(OrderKind kind);
const char* GetOrderPrompt(OrderKind kind);  // what the next click must hit
const char* GetReleaseToMovePrompt();        // while the right button is held

}  // namespace galaxyMapView
