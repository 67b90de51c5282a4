// What a race does about one of its targets in a turn: gather more forces for it, send them or call them back.
#pragma once

#include <vector>

#include "ai/BaseTactician.h"
#include "data/codes/ShipType.h"

class CRace;
struct ColonyThreat;

struct TargetContext {
  const BaseTactician& tactician;
  CRace& race;
  const std::vector<ColonyThreat>& dangers;  // to its colonies, this turn
  ByShipClass<f32> missingShares;            // of its fleet, by ship type
  bool losesMoney;
};

// The list is one of the tactician's, which keeps the task forces' ids current. Entries may leave it meanwhile.
void ProcessTargetEntry(const TargetContext& context, TargetList& list, u32 targetId, Order order);
