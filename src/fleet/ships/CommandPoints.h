// Limits how many warships a race may keep. The collector counts each race's stations and ships as they come and go,
// and answers what they are worth, what they cost and what is left.
#pragma once

#include <memory>

#include "data/Records.h"
#include "foundation/TextCells.h"

class CommandPointCollector {
 public:
  CommandPointCollector();
  ~CommandPointCollector();

  void Recount();  // after the objects were put in place without being announced

  int GetCommandPointCapacity(int race) const;
  int GetCommandPointsUsed(int race) const;
  int GetCommandPointsAvailable(int race) const;  // 999 while the rule is off
  int GetOverdraftPenalty(int race) const;
  int GetQueuedCommandPoints(int race) const;
  int GetQueuedWarshipCount(int race) const;
  int GetTaskForceCommandPoints(u32 tfId) const;
  int GetShipCommandPoints(u32 shipId) const;
  TextCells BuildBreakdownText(int race) const;

 private:
  class Impl;
  std::unique_ptr<Impl> impl_;
};

// What a ship of this design will take: 1 to 4 by size, 0 without arms.
int GetDesignCommandPoints(const SHIP_DESIGN& design);
