#include "race/research/TechParts.h"

#include <cmath>

#include "app/CAsh.h"
#include "data/Technologies.h"
#include "foundation/Numbers.h"
#include "race/research/TechFigures.h"

namespace {

// How a figure of a technology is reckoned.
enum class Rule : u8 { none, fixed, hull };

constexpr bool Among(Technology tech, auto... list) {
  return ((tech == list) || ...);
}

// The weapons that a design can carry.
bool IsShipWeapon(Technology tech) {
  using enum WeaponTech;
  constexpr WeaponTech notBuiltIn[] = {AntimatterBoltCannon, CrystalTorpedoes, NeutrinoTorpedoes,
                                       GravitonTorpedoes,    CrystalMissiles,  AntimatterMissiles};
  const WeaponTech weapon = WeaponOf(tech);
  return weapon == EremaiDevice ||
         (weapon >= LaserCannon && weapon <= QuasarBomb && std::ranges::count(notBuiltIn, weapon) == 0);
}

Rule SpaceRule(Technology tech) {
  switch (tech.field) {
    case ResearchField::Propulsion:
      return Among(tech, Tech::JumpEngines, Tech::WarpDisruptors, Tech::TractorBeam) ? Rule::fixed : Rule::hull;
    case ResearchField::Armor:
      return Among(tech, Tech::CombatSuit, Tech::PoweredFrame, Tech::PersonalShields, Tech::ReactivePlating)
                 ? Rule::none
                 : Rule::hull;
    case ResearchField::Electronics:
      return Among(tech, Tech::InterstellarCom, Tech::InterstellarBroadcasting, Tech::UniversalTranslator,
                   Tech::Logistics)
                 ? Rule::none
                 : Rule::hull;
    case ResearchField::Construction:
      return Among(tech, Tech::AutoRepairBots, Tech::Transporters)             ? Rule::fixed
             : Among(tech, Tech::LifeSupportSystems, Tech::EnergyCondensators) ? Rule::hull
                                                                               : Rule::none;
    case ResearchField::Weapons:
      return IsShipWeapon(tech) ? Rule::fixed : Rule::none;
    case ResearchField::Equipment:
      return Rule::fixed;
    default:
      return Rule::none;
  }
}

Rule PowerRule(Technology tech) {
  switch (tech.field) {
    case ResearchField::Electronics:
      return Among(tech, Tech::Scanners, Tech::HailingCommunicator) ? Rule::fixed : SpaceRule(tech);
    case ResearchField::Construction:
      return Among(tech, Tech::LifeSupportSystems, Tech::AutoRepairBots, Tech::Transporters, Tech::EnergyCondensators)
                 ? Rule::hull
                 : Rule::none;
    case ResearchField::Weapons:
      return IsShipWeapon(tech) ? Rule::hull : Rule::none;
    default:
      return SpaceRule(tech);
  }
}

Rule CostRule(Technology tech) {
  switch (tech.field) {
    case ResearchField::Electronics:
      return Among(tech, Tech::Scanners, Tech::HailingCommunicator) ? Rule::fixed : SpaceRule(tech);
    case ResearchField::Construction:
      return tech == Tech::Transporters                                                              ? Rule::fixed
             : Among(tech, Tech::LifeSupportSystems, Tech::AutoRepairBots, Tech::EnergyCondensators) ? Rule::hull
                                                                                                     : Rule::none;
    case ResearchField::Equipment:
      return tech == Tech::AuxiliaryPods ? Rule::hull : Rule::fixed;
    default:
      return SpaceRule(tech);
  }
}

u32 Percent(u64 figure, u64 percent) {
  return u32(std::min<u64>(figure * percent / 100, UINT32_MAX));
}

// Whether the figure grows with the hull, as the screens ask it.
bool GrowsWithHull(Technology tech, bool cost) {
  switch (tech.field) {
    case ResearchField::Propulsion:
      return !Among(tech, Tech::JumpEngines, Tech::WarpDisruptors, Tech::TractorBeam);
    case ResearchField::Armor:
      return true;
    case ResearchField::Electronics:
      return !Among(tech, Tech::Scanners, Tech::HailingCommunicator);
    case ResearchField::Construction:
      return !cost || tech != Tech::Transporters;
    case ResearchField::Equipment:
      return tech == Tech::AuxiliaryPods;
    default:
      return false;
  }
}

}  // namespace

u32 GetTechSpace(Technology tech, ShipType hullClass, int race, int count, float reduction) {
  const TECHFIELD* record = quorvex_helpers::GetTechMiscName(tech.tech, tech.field);
  const Rule rule = record ? SpaceRule(tech) : Rule::none;
  if (rule == Rule::none) return 0;
  if (rule == Rule::hull) return Percent(record->space, 2ull * listHulls[hullClass].hullSpace);
  if (tech.field != ResearchField::Weapons) return record->space;
  if (count <= 0) count = IsRaceSlot(race) ? record->level[race] : 0;
  if (count <= 0) return 0;
  return RoundNearest(float(record->space) * (1 - reduction * float(count - 1)));
}

u32 GetTechPower(Technology tech, u32 percent, Mount mount, bool askUses, u32 count) {
  const TECHFIELD* record = quorvex_helpers::GetTechMiscName(tech.tech, tech.field);
  if (!record) return 0;
  if (askUses) return GrowsWithHull(tech, false);
  const Rule rule = PowerRule(tech);
  if (rule == Rule::none) return 0;
  if (tech.field == ResearchField::Weapons) return Percent(u64(record->power) * count, mountTable[mount].power);
  return rule == Rule::hull ? Percent(record->power, percent) : record->power;
}

u32 GetTechCost(Technology tech, ShipType hullClass, bool askUses) {
  const TECHFIELD* record = quorvex_helpers::GetTechMiscName(tech.tech, tech.field);
  if (!record) return 0;
  if (askUses) return GrowsWithHull(tech, true);
  const Rule rule = CostRule(tech);
  if (rule == Rule::none) return 0;
  return rule == Rule::hull ? Percent(record->cost, listHulls[hullClass].cost) : record->cost;
}
