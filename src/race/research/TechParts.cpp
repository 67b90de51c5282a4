#include "race/research/TechParts.h"

#include "data/Technologies.h"
#include "data/races/RaceTables.h"
#include "foundation/Numbers.h"
#include "race/research/TechFigures.h"

namespace {

u32 Percent(u64 figure, u64 percent) {
  return u32(std::min<u64>(figure * percent / 100, UINT32_MAX));
}

// Weapons have rules of their own, biotechnology no place in a ship.
bool GrowsWithHull(Technology tech, bool fixed) {
  return !fixed && tech.field != ResearchField::Weapons && tech.field != ResearchField::BioTech;
}

}  // namespace

u32 GetTechSpace(Technology tech, ShipType hullClass, int race, int count, float reduction) {
  const TECHFIELD* record = quorvex_helpers::GetTechMiscName(tech.tech, tech.field);
  if (!record) return 0;
  if (GrowsWithHull(tech, record->fixedSpace)) return Percent(record->space, 2ull * listHulls[hullClass].hullSpace);
  if (tech.field != ResearchField::Weapons) return record->space;
  if (count <= 0) count = IsRaceSlot(race) ? record->level[race] : 0;
  if (count <= 0) return 0;
  return RoundNearest(float(record->space) * (1 - reduction * float(count - 1)));
}

u32 GetTechPower(Technology tech, u32 percent, Mount mount, bool askUses, u32 count) {
  const TECHFIELD* record = quorvex_helpers::GetTechMiscName(tech.tech, tech.field);
  if (!record) return 0;
  const bool grows = GrowsWithHull(tech, record->fixedPower);
  if (askUses) return grows;
  if (tech.field == ResearchField::Weapons) return Percent(u64(record->power) * count, mountTable[mount].power);
  return grows ? Percent(record->power, percent) : record->power;
}

u32 GetTechCost(Technology tech, ShipType hullClass, bool askUses) {
  const TECHFIELD* record = quorvex_helpers::GetTechMiscName(tech.tech, tech.field);
  if (!record) return 0;
  const bool grows = GrowsWithHull(tech, record->fixedCost);
  if (askUses) return grows;
  return grows ? Percent(record->cost, listHulls[hullClass].cost) : record->cost;
}
