#include "race/research/TechFigures.h"

#include <algorithm>
#include <cmath>

#include "app/CAsh.h"
#include "data/Technologies.h"
#include "foundation/Log.h"
#include "foundation/Random.h"
#include "foundation/Text.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/GameState.h"
#include "galaxy/Races.h"
#include "race/Arithmetic.h"
#include "race/CRace.h"

namespace {

// Kept apart, so that the hundreds of thousands of good questions of a turn don't pay for its texts.
[[gnu::cold, gnu::noinline]] i32 ReportInvalidRace(int race) {
  WriteLog(logs::errors, FormatString("GetTechMiscStat() raceId: %1% is not valid!", ToString(race)), true);
  return 0;
}

i32 EngineStat(const TECHFIELD& tech, TechStat stat, ShipType hullClass, i32 step) {
  const EngineRecord& engine = listEngines[tech.componentIndex];
  switch (stat) {
    case TechStat::Speed:
      return engine.moves + engine.movesPerLvl * step;
    case TechStat::SpeedInAnomalies:
      return engine.anomalyBonus + engine.anomalyPerLvl * step;
    case TechStat::Maneuverability:
      return engine.maneverability;
    case TechStat::Initiative: {
      const i32 initiative = i32(listHulls[hullClass].initiative);
      const bool nimble = &tech == &GetTechRecord(Tech::FusionEngines) && IsShipOrProbe(hullClass);
      return nimble ? std::max(1, initiative / 2) : initiative;
    }
    default:
      return 0;
  }
}

i32 GeneratorStat(const TECHFIELD& tech, TechStat stat, ShipType hullClass, i32 step) {
  const GeneratorRecord& generator = listGenerators[tech.componentIndex];
  const i32 gain = generator.powerPerLvl * step;
  const i32 hullPower = i32(listHulls[hullClass].power);
  const i32 power = hullPower + hullPower * gain / 100;
  const i32 recharge = generator.rechargeRate + generator.rechargeRatePerLvl * step;
  switch (stat) {
    case TechStat::Power:
      return power;
    case TechStat::Recharge:
      return power * recharge / 100;
    case TechStat::PowerGainPercent:
      return gain;
    case TechStat::RechargePercent:
      return recharge;
    default:
      return 0;
  }
}

i32 ElectronicsStat(const TECHFIELD& tech, TechStat stat, ShipType hullClass, i32 step) {
  const ElectronicsRecord& record = listElectronics[tech.componentIndex];
  if (record.type == ElectronicsType::Sensors) {
    if (stat == TechStat::SensorRange) return i32(listHulls[hullClass].sensorRange) + 400 * step;
    if (stat == TechStat::SensorStrength) return record.strength + record.perLvl * step;
    return stat == TechStat::SensorsInAnomalies ? record.anomalyBonus + record.anomalyBonusPerLvl * step : 0;
  }
  if (stat != TechStat::First) return 0;
  return (record.type == ElectronicsType::Communicator ? record.jamming : record.hitroll) + record.perLvl * step;
}

bool IsModifier(const TECHFIELD& tech) {
  return tech.componentKind == ComponentKind::BioTech || tech.componentKind == ComponentKind::Construction;
}

inline i32 ModifierStat(const TECHFIELD& tech, TechStat stat, i32 step) {
  const auto& table = tech.componentKind == ComponentKind::BioTech ? listBiotech : ListConstruction;
  const ModifierRecord& modifier = table[tech.componentIndex];
  return stat <= allModifierStats.back() && modifier.stat[stat] ? modifier.stat[stat] + modifier.perLvl * step : 0;
}

i32 WeaponStat(WeaponTech tech, const WeaponRecord& weapon, TechStat stat, i32 level) {
  if (stat == TechStat::LeastDamage) {
    const i32 steps =
        std::min(level, tech >= WeaponTech::FusionBomb && tech <= WeaponTech::AntimatterBomb ? 10 : 4) - 1;
    return i32(weapon.minDmg + weapon.perLvl * steps);
  }
  return stat == TechStat::MostDamage ? i32(weapon.maxDmg) : stat == TechStat::WeaponRange ? i32(weapon.range) : 0;
}

i32 PlainSpecialStat(const SpecialRecord& record, TechStat stat, i32 step) {
  switch (stat) {
    case TechStat::First:
      return i32(record.stat1 + record.perLvl * step);
    case TechStat::Second:
      return i32(record.stat2 + record.perLvl2 * step);
    case TechStat::Third:
      return i32(record.stat3 + record.perLvl3 * step);
    default:
      return 0;
  }
}

i32 SpecialStat(Technology technology, const SpecialRecord& record, TechStat stat, i32 level) {
  const i32 step = level - 1;
  if (technology.field == ResearchField::Propulsion) return 0;  // jump engines, warp disruptors, tractor beam
  if (technology == Tech::InterstellarCom && stat == TechStat::ComRangeInUnits) {
    return PlainSpecialStat(record, TechStat::ComRange, step) * subSectorWidth;
  }
  if (technology == Tech::Logistics && stat > TechStat::SupplyTurns && !gameState.commandPointsEnabled) return 0;
  if (technology == Tech::LifeSupportSystems) {
    if (stat == TechStat::CrewProtection) return i32(record.perLvl * level);
    return stat == TechStat::BoardingDefence ? PlainSpecialStat(record, stat, step) : 0;
  }
  if (technology.field == ResearchField::Equipment) return stat == TechStat::First ? i32(record.stat1) : 0;
  return PlainSpecialStat(record, stat, step);
}

[[gnu::always_inline]] inline i32 StatAtLevel(Technology technology, const TECHFIELD& record, TechStat stat,
                                              ShipType hullClass, i32 level) {
  const i32 step = level - 1;
  switch (record.componentKind) {
    case ComponentKind::Engine:
      return EngineStat(record, stat, hullClass, step);
    case ComponentKind::Generator:
      return GeneratorStat(record, stat, hullClass, step);
    case ComponentKind::Armor: {
      const ArmorRecord& armour = listArmors[record.componentIndex];
      return stat == TechStat::Absorption   ? armour.absorbRate + armour.absorbPerLvl * step
             : stat == TechStat::SelfRepair ? armour.repairRate
                                            : 0;
    }
    case ComponentKind::Electronics:
      return ElectronicsStat(record, stat, hullClass, step);
    case ComponentKind::BioTech:
    case ComponentKind::Construction:
      return ModifierStat(record, stat, step);
    case ComponentKind::ShipWeapon:
      return WeaponStat(WeaponOf(technology), listWeapons[WeaponRow(record.componentIndex)], stat, level);
    default:
      return SpecialStat(technology, listAllMisc[Special(record.componentIndex)], stat, level);
  }
}

Technology FindItemTechnology(ComponentKind itemKind, int itemId) {
  Technology found = {};
  VisitTechnologies([&](ResearchField field, int tech) {
    const TECHFIELD& record = technologyTables[field][tech];
    const bool same = record.componentKind == itemKind && record.componentIndex == u32(itemId);
    if (!found.tech && same) found = {field, tech};
  });
  return found;
}

}  // namespace

TECHFIELD* FindTechnology(ResearchField field, int tech) {
  if (!IsTechnologyField(field) || tech < 1) return nullptr;
  return technologyTables[field].Find(tech);
}

namespace quorvex_helpers {

const TECHFIELD* GetTechMiscName(int tech, ResearchField field) {
  return FindTechnology(field, tech);
}

i32 GetTechMiscStat(Technology technology, int race, TechStat stat, ShipType hullClass, int level) {
  const TECHFIELD* record = FindTechnology(technology.field, technology.tech);
  if (level < 1) {
    if (!IsRaceSlot(race)) return ReportInvalidRace(race);
    level = record ? record->level[race] : 0;
  }
  if (!record || level < 1 || ToNumber(stat) < 0) return 0;
  return StatAtLevel(technology, *record, stat, hullClass, level);
}

std::optional<ResearchField> GetTechFieldIndex(const TECHFIELD* table) {
  for (const ResearchField field : allTechnologyFields) {
    if (technologyTables[field].data() == table) return field;
  }
  return {};
}

ResearchField GetItemTechField(ComponentKind itemKind, int itemId) {
  return FindItemTechnology(itemKind, itemId).field;
}

int GetItemTechIndex(ComponentKind itemKind, int itemId) {
  return FindItemTechnology(itemKind, itemId).tech;
}

u32 GetAverageTechLevel(int race) {
  if (!IsRaceSlot(race)) return 0;
  u32 sum = 0, count = 0;
  VisitTechnologies([&](ResearchField field, int tech) {
    const i32 level = technologyTables[field][tech].level[race];
    if (level > 0) sum += level, ++count;
  });
  return count ? sum / count : 0;
}

u32 GetTechResearchCost(int race, int tech, ResearchField field) {
  if (!FindRace(race)) return 0;
  if (!IsResearchField(field)) return 25000;
  const TECHFIELD* record = GetTechMiscName(tech, field);
  if (!record) return 0;
  const i64 level = record->level[race];
  i64 cost = i64(record->costBase) * 25000;
  if (level > 0) cost = level * level * 25000 * std::max<i64>(1, level - 5);
  return u32(std::clamp<i64>(cost, 0, UINT32_MAX));
}

u32 GetResearchBreakthroughFactor(int race) {
  u32 factor = HasAbility(race, Ability::Resourceful) ? 200 : 100;
  const CRace* player = FindRace(race);
  if (player && player->IsPlayer() && player->storyLineSpecials[StoryBonus::DevudoJunkyards] == 1) factor += 50;
  return factor;
}

i32 RandomTechScaledAmount(int race, int base) {
  const i64 level = base ? base : std::max<i64>(1, GetAverageTechLevel(race));
  return ClampToInt(level * level * (5000 + 2500 * (GameRand() % 4)));
}

int GetKindFactor(int race) {
  return IsOldRace(race) ? 2 : 1;
}

}  // namespace quorvex_helpers

i32 SumTechStats(ResearchField field, TechStat stat, int race) {
  if (!IsTechnologyField(field)) return 0;
  if (!IsRaceSlot(race)) return ReportInvalidRace(race);
  if (ToNumber(stat) < 0) return 0;
  const auto table = technologyTables[field];
  const std::size_t end = std::min(std::size_t{technologyCounts[field]} + 1, table.size());
  i32 sum = 0;
  for (std::size_t tech = 1; tech < end; ++tech) {
    const TECHFIELD& record = table.data()[tech];
    const i32 level = record.level[race];
    if (level < 1) continue;
    sum += IsModifier(record) ? ModifierStat(record, stat, level - 1)
                              : StatAtLevel({field, int(tech)}, record, stat, ShipType::Scout, level);
  }
  return sum;
}

bool HasUniversalTranslator(int raceA, int raceB, bool playerCounts) {
  const auto knows = [&](int race) {
    if (!IsRaceSlot(race)) return false;
    if (playerCounts && race == GetPlayerId()) return true;
    return GetTechRecord(Tech::UniversalTranslator).level[race] > 0;
  };
  return knows(raceA) || knows(raceB);
}
