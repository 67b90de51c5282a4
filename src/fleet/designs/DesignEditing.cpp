#include "fleet/designs/DesignEditing.h"

#include <algorithm>

#include "data/Technologies.h"
#include "fleet/designs/DesignPrices.h"
#include "fleet/ships/ShipFigures.h"

const SpecialOption specialOptionTable[18] = {
    {Special::SupplyBays, true},       {Special::ColonyPods, true},     {Special::TroopPods, true},
    {Special::FighterBays, true},      {Special::ShipArmory, true},     {Special::AssaultShuttles, true},
    {Special::DeepSpaceScanner, true}, {Special::AuxiliaryPods, false}, {Special::SurveyInstruments, true},
    {Special::JumpEngines, true},      {Special::WarpDisruptors, true}, {Special::TractorBeam, true},
    {Special::Shields, true},          {Special::Stealth, true},        {Special::Cloak, true},
    {Special::AutoRepairBots, true},   {Special::Transporters, true},   {Special::EnergyCondensators, true}};

const CoreOption coreOptionTable[14] = {{CoreSlot::Engine, Tech::NuclearEngines},
                                        {CoreSlot::Engine, Tech::OrganicEngines},
                                        {CoreSlot::Engine, Tech::AntimatterEngines},
                                        {CoreSlot::Engine, Tech::GravitonEngines},
                                        {CoreSlot::Engine, Tech::FusionEngines},
                                        {CoreSlot::Generator, Tech::NuclearPowerGenerator},
                                        {CoreSlot::Generator, Tech::FusionPowerGenerator},
                                        {CoreSlot::Generator, Tech::OrganicPowerGenerator},
                                        {CoreSlot::Generator, Tech::HydrogenPowerGenerator},
                                        {CoreSlot::Armor, Tech::TitaniumArmor},
                                        {CoreSlot::Armor, Tech::StratiumArmor},
                                        {CoreSlot::Armor, Tech::DuraniumArmor},
                                        {CoreSlot::Armor, Tech::BioMechanicalArmor},
                                        {CoreSlot::Armor, Tech::BioEnergyArmor}};

namespace {

constexpr Special fittedOnce[] = {
    Special::ColonyPods,         Special::Shields,    Special::AutoRepairBots,  Special::Transporters,
    Special::EnergyCondensators, Special::ShipArmory, Special::AssaultShuttles, Special::DeepSpaceScanner,
    Special::AuxiliaryPods,      Special::Cloak,      Special::Stealth,         Special::SurveyInstruments};
constexpr u32 mostEmplacements = 19, mostAmmo = 18;

bool IsFittedElsewhere(const SHIP_DESIGN& design, int slot, Special special) {
  for (int other = 0; other < specialSlots; ++other)
    if (other != slot && design.specials[other] == special) return true;
  return false;
}

template <class Figure>
bool Step(Figure& figure, bool up, Figure least, Figure most) {
  if (up ? figure >= most : figure <= least) return false;
  figure = Figure(int(figure) + (up ? 1 : -1));
  return true;
}

}  // namespace

bool HasSpecial(const SHIP_DESIGN& design, Special special) {
  return std::ranges::find(design.specials, special) != std::end(design.specials);
}

bool IsBeam(WeaponTech weapon) {
  return GetWeaponRecord(weapon).type == WeaponType::Beam;
}

bool IsHullLargeEnough(ShipType hull, u32 componentSize) {
  return componentSize <= ToNumber(hull);
}

bool FitsHull(ShipType hull, const SpecialOption& option) {
  return IsHullLargeEnough(hull, listAllMisc[option.special].size) && (option.onStations || hull != ShipType::Station);
}

bool FitsHull(ShipType hull, WeaponTech weapon) {
  return IsHullLargeEnough(hull, GetWeaponRecord(weapon).size);
}

std::optional<Technology> FindRival(const SHIP_DESIGN& design, int slot, Special special) {
  if (special == Special::Shields && TechnologyIn(design.core, CoreSlot::Armor) == Tech::BioEnergyArmor)
    return Tech::BioEnergyArmor;
  const Special other = special == Special::Cloak ? Special::Stealth : Special::Cloak;
  if (IsHidingDevice(special) && IsFittedElsewhere(design, slot, other)) return TechnologyOf(other);
  return {};
}

std::optional<Technology> FindRival(const SHIP_DESIGN& design, const CoreOption& option) {
  if (option.technology == Tech::BioEnergyArmor && HasSpecial(design, Special::Shields))
    return TechnologyOf(Special::Shields);
  return {};
}

bool IsRuledOut(const SHIP_DESIGN& design, int slot, Special special) {
  return FindRival(design, slot, special) ||
         (std::ranges::find(fittedOnce, special) != std::end(fittedOnce) && IsFittedElsewhere(design, slot, special));
}

bool HasRoomAndPower(const SHIP_DESIGN& design) {
  const i64 power = i64{GetDesignPowerAvailable(design)} - quorvex_helpers::GetDesignPowerUsage(true, design);
  return quorvex_helpers::GetDesignAvailableSpace(design) >= 0 && power >= 0;
}

void FitWeapon(SHIP_DESIGN& design, ShipType hull, int slot, WeaponTech weapon) {
  const bool small = IsBeam(weapon) && weapon != WeaponTech::EremaiDevice && hull == ShipType::Scout;
  design.weaponTechs[slot] = weapon;
  design.emplacements[slot] = 1;
  design.ammo[slot] = 0;
  design.mounts[slot] = small ? Mount::Light : Mount::Regular;
}

void EmptySpecialSlot(SHIP_DESIGN& design, int slot) {
  design.specials[slot] = Special::None;
}

void EmptyWeaponSlot(SHIP_DESIGN& design, int slot) {
  design.weaponTechs[slot] = WeaponTech::None;
  design.emplacements[slot] = 0;
  design.ammo[slot] = 0;
  design.mounts[slot] = Mount::Light;
}

bool StepEmplacements(SHIP_DESIGN& design, int slot, bool up) {
  return design.weaponTechs[slot] != WeaponTech::None && Step<u8>(design.emplacements[slot], up, 1, mostEmplacements);
}

bool StepMountOrAmmo(SHIP_DESIGN& design, int slot, bool up) {
  const WeaponTech weapon = design.weaponTechs[slot];
  if (weapon == WeaponTech::None) return false;
  if (!IsBeam(weapon)) return Step(design.ammo[slot], up, 0u, mostAmmo);
  return weapon != WeaponTech::EremaiDevice && Step(design.mounts[slot], up, Mount::Light, Mount::Heavy);
}

void StripDesign(SHIP_DESIGN& design) {
  for (int slot = 0; slot < weaponSlots; ++slot) EmptyWeaponSlot(design, slot);
  std::ranges::fill(design.specials, Special::None);
  design.cost = design.industry = 0;
}

void PriceDesign(SHIP_DESIGN& design, int race, ShipType hull) {
  design.industry = CalculateDesignIndustry(hull, design);
  design.cost = CalculateDesignCost(design, race, hull, false);
}
