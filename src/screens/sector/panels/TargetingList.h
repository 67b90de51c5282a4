// The list in the middle of the bottom panel: what each weapon of the acting ship can do against a target, or how its
// special components are doing.
#pragma once

#include <string>
#include <vector>

#include "fleet/rounds/TacticalRound.h"
#include "foundation/Geometry.h"

struct TargetingRow {
  enum class Hover { None, White, Lighter };

  std::string count, name, tag;
  u32 colour = 0;
  Hover hover = Hover::None;
  float nameShrink = 0;  // a long name is written so much smaller
};

std::vector<TargetingRow> DescribeWeapons(u32 shipId, ActionTarget target);  // with the fighters last
std::vector<TargetingRow> DescribeSpecials(const OBJ_DEF& ship);

// The one of the open tab.
void DrawTargetingList(u32 shipId, ActionTarget target, IntPoint pointer);
