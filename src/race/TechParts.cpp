// What a technology takes of a ship design: space, power and money.
#include <cmath>

#include "app/CAsh.h"
#include "data/Technologies.h"
#include "foundation/Numbers.h"
#include "race/TechFigures.h"

namespace {

// How a figure of a technology is reckoned.
enum class Rule : u8 { none, fixed, hull };

bool Among(int tech, std::initializer_list<int> list) {
  return std::find(list.begin(), list.end(), tech) != list.end();
}

bool IsShipWeapon(int tech) {
  return tech >= 1 && tech <= 42 && !Among(tech, {10, 13, 14, 15, 19, 20}) && (tech < 24 || tech > 41);
}

Rule SpaceRule(int field, int tech) {
  switch (field) {
    case 0:
      return Among(tech, {2, 5, 12}) ? Rule::fixed : Rule::hull;
    case 1:
      return Among(tech, {2, 3, 5, 10}) ? Rule::none : Rule::hull;
    case 2:
      return Among(tech, {5, 6, 7, 10}) ? Rule::none : Rule::hull;
    case 4:
      return Among(tech, {6, 12}) ? Rule::fixed : Among(tech, {1, 13}) ? Rule::hull : Rule::none;
    case 5:
      return IsShipWeapon(tech) ? Rule::fixed : Rule::none;
    case 6:
      return Rule::fixed;
    default:
      return Rule::none;
  }
}

Rule PowerRule(int field, int tech) {
  switch (field) {
    case 2:
      return Among(tech, {1, 4}) ? Rule::fixed : SpaceRule(field, tech);
    case 4:
      return Among(tech, {1, 6, 12, 13}) ? Rule::hull : Rule::none;
    case 5:
      return IsShipWeapon(tech) ? Rule::hull : Rule::none;
    default:
      return SpaceRule(field, tech);
  }
}

Rule CostRule(int field, int tech) {
  switch (field) {
    case 2:
      return Among(tech, {1, 4}) ? Rule::fixed : SpaceRule(field, tech);
    case 4:
      return tech == 12 ? Rule::fixed : Among(tech, {1, 6, 13}) ? Rule::hull : Rule::none;
    case 6:
      return tech == 8 ? Rule::hull : Rule::fixed;
    default:
      return SpaceRule(field, tech);
  }
}

u32 Percent(u64 figure, u64 percent) {
  return static_cast<u32>(std::min<u64>(figure * percent / 100, UINT32_MAX));
}

// Whether the figure grows with the hull, as the screens ask it.
bool GrowsWithHull(int field, int tech, bool cost) {
  switch (field) {
    case 0:
      return !Among(tech, {2, 5, 12});
    case 1:
      return true;
    case 2:
      return !Among(tech, {1, 4});
    case 4:
      return !cost || tech != 12;
    case 6:
      return tech == 8;
    default:
      return false;
  }
}

}  // namespace

u32 GetTechSpace(int field, int tech, int hullClass, int race, int count, float reduction) {
  const TECHFIELD* record = quorvex_helpers::GetTechMiscName(tech, field);
  const Rule rule = record ? SpaceRule(field, tech) : Rule::none;
  if (rule == Rule::none) return 0;
  if (rule == Rule::hull) return Percent(record->space, 2ull * listHulls[hullClass].hullSpace);
  if (field != 5) return record->space;
  if (count <= 0) count = race >= 0 && race < raceSlots ? record->level[race] : 0;
  if (count <= 0) return 0;
  return RoundNearest(static_cast<float>(record->space) * (1 - reduction * static_cast<float>(count - 1)));
}

u32 GetTechPower(int field, int tech, u32 percent, int mount, bool askUses, u32 count) {
  const TECHFIELD* record = quorvex_helpers::GetTechMiscName(tech, field);
  if (!record) return 0;
  if (askUses) return GrowsWithHull(field, tech, false);
  const Rule rule = PowerRule(field, tech);
  if (rule == Rule::none) return 0;
  if (field == 5) return Percent(static_cast<u64>(record->power) * count, mountTable[mount].power);
  return rule == Rule::hull ? Percent(record->power, percent) : record->power;
}

u32 GetTechCost(int field, int tech, int hullClass, bool askUses) {
  const TECHFIELD* record = quorvex_helpers::GetTechMiscName(tech, field);
  if (!record) return 0;
  if (askUses) return GrowsWithHull(field, tech, true);
  const Rule rule = CostRule(field, tech);
  if (rule == Rule::none) return 0;
  return rule == Rule::hull ? Percent(record->cost, listHulls[hullClass].cost) : record->cost;
}
