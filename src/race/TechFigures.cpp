#include "race/TechFigures.h"

#include <algorithm>
#include <cmath>

#include "app/CAsh.h"
#include "data/Technologies.h"
#include "fleet/SupplyRange.h"
#include "foundation/Log.h"
#include "foundation/Numbers.h"
#include "foundation/Random.h"
#include "foundation/Text.h"
#include "game/GameState.h"
#include "race/Arithmetic.h"
#include "race/CRace.h"

namespace {

enum ComponentKind : u32 {
  engineKind = 1,
  generatorKind,
  armourKind,
  electronicsKind,
  biotechKind,
  weaponKind,
  constructionKind
};

bool IsRaceInPlay(int race) {
  return race >= 0 && race < raceSlots && pAsh && pAsh->races[race];
}

i32 EngineStat(const TECHFIELD& tech, int stat, int hullClass, i32 step) {
  const EngineRecord& engine = listEngines[tech.componentIndex];
  switch (stat) {
    case 1:
      return engine.moves + engine.movesPerLvl * step;
    case 2:
      return engine.anomalyBonus + engine.anomalyPerLvl * step;
    case 3:
      return engine.maneverability;
    case 4: {
      const i32 initiative = static_cast<i32>(listHulls[hullClass].initiative);
      const bool nimble = tech.componentIndex == 5 && (hullClass <= 3 || hullClass == 11);  // Fusion Engines
      return nimble ? std::max(1, initiative / 2) : initiative;
    }
    default:
      return 0;
  }
}

i32 GeneratorStat(const TECHFIELD& tech, int stat, int hullClass, i32 step) {
  const GeneratorRecord& generator = listGenerators[tech.componentIndex];
  const i32 gain = generator.powerPerLvl * step;
  const i32 hullPower = static_cast<i32>(listHulls[hullClass].power);
  const i32 power = hullPower + hullPower * gain / 100;
  const i32 recharge = generator.rechargeRate + generator.rechargeRatePerLvl * step;
  switch (stat) {
    case 1:
      return power;
    case 2:
      return power * recharge / 100;
    case 10:
      return gain;
    case 20:
      return recharge;
    default:
      return 0;
  }
}

i32 ElectronicsStat(const TECHFIELD& tech, int stat, int hullClass, i32 step) {
  const ElectronicsRecord& record = listElectronics[tech.componentIndex];
  if (record.type == 1) {
    if (stat == 1) return static_cast<i32>(listHulls[hullClass].sensorRange) + 400 * step;
    if (stat == 2) return record.strength + record.perLvl * step;
    return stat == 3 ? record.anomalyBonus + record.anomalyBonusPerLvl * step : 0;
  }
  if (stat != 1) return 0;
  return (record.type == 4 ? record.jamming : record.hitroll) + record.perLvl * step;
}

i32 WeaponStat(const TECHFIELD& tech, int number, int stat, i32 level) {
  const WeaponRecord& weapon = listWeapons[tech.componentIndex];
  if (stat == 2) {
    const i32 steps = std::min(level, number >= 21 && number <= 25 ? 10 : 4) - 1;
    return static_cast<i32>(weapon.minDmg + weapon.perLvl * steps);
  }
  return stat == 3 ? static_cast<i32>(weapon.maxDmg) : stat == 4 ? static_cast<i32>(weapon.range) : 0;
}

i32 PlainSpecialStat(const SpecialRecord& record, int stat, i32 step) {
  switch (stat) {
    case 1:
      return static_cast<i32>(record.stat1 + record.perLvl * step);
    case 2:
      return static_cast<i32>(record.stat2 + record.perLvl2 * step);
    case 3:
      return static_cast<i32>(record.stat3 + record.perLvl3 * step);
    default:
      return 0;
  }
}

i32 SpecialStat(int field, int tech, const SpecialRecord& record, int stat, i32 level) {
  const i32 step = level - 1;
  if (field == 0) return 0;  // jump engines, warp disruptors, tractor beam
  if (field == 2 && tech == 5 && stat == 10) return PlainSpecialStat(record, 1, step) * 1216;
  if (field == 2 && tech == 10) {
    if (stat > 1 && !gameState.commandPointsEnabled) return 0;
    return stat == 1 ? 5 + step : stat == 2 ? 6 + step : stat == 3 ? 10 + 10 * step : 0;
  }
  if (field == 4 && tech == 1) {
    if (stat == 1) return static_cast<i32>(record.perLvl * level);
    return stat == 2 ? PlainSpecialStat(record, 2, step) : 0;
  }
  if (field == 6) return stat == 1 ? static_cast<i32>(record.stat1) : 0;
  return PlainSpecialStat(record, stat, step);
}

// All pairs of the seven tables, in field order.
template <class Visitor>
void VisitTechnologies(Visitor visit) {
  for (u32 field = 0; field < technologyFields; ++field) {
    for (u32 tech = 1; tech <= technologyCounts[field]; ++tech) visit(static_cast<int>(field), static_cast<int>(tech));
  }
}

Technology FindItemTechnology(int itemKind, int itemId) {
  Technology found = {0, 0};
  VisitTechnologies([&](int field, int tech) {
    const TECHFIELD& record = technologyTables[field][tech];
    const bool same =
        record.componentKind == static_cast<u32>(itemKind) && record.componentIndex == static_cast<u32>(itemId);
    if (!found.tech && same) found = {field, tech};
  });
  return found;
}

}  // namespace

namespace quorvex_helpers {

const TECHFIELD* GetTechMiscName(int tech, int field) {
  if (field < 0 || field >= static_cast<int>(technologyFields) || tech < 1) return nullptr;
  return technologyTables[field].Find(tech);
}

i32 GetTechMiscStat(int field, int tech, int race, int stat, int hullClass, int level) {
  const TECHFIELD* record = GetTechMiscName(tech, field);
  if (level < 1) {
    if (race < 0 || race >= raceSlots) {
      WriteLog("Logs/errorlog.txt", FormatString("GetTechMiscStat() raceId: %1% is not valid!", ToString(race)), true);
      return 0;
    }
    level = record ? record->level[race] : 0;
  }
  if (!record || level < 1 || stat < 0) return 0;
  const i32 step = level - 1;
  switch (record->componentKind) {
    case engineKind:
      return EngineStat(*record, stat, hullClass, step);
    case generatorKind:
      return GeneratorStat(*record, stat, hullClass, step);
    case armourKind: {
      const ArmorRecord& armour = listArmors[record->componentIndex];
      return stat == 1 ? armour.absorbRate + armour.absorbPerLvl * step : stat == 2 ? armour.repairRate : 0;
    }
    case electronicsKind:
      return ElectronicsStat(*record, stat, hullClass, step);
    case biotechKind:
    case constructionKind: {
      const auto& table = record->componentKind == biotechKind ? listBiotech : ListConstruction;
      const ModifierRecord& modifier = table[record->componentIndex];
      return stat < 14 && modifier.stat[stat] ? modifier.stat[stat] + modifier.perLvl * step : 0;
    }
    case weaponKind:
      return WeaponStat(*record, tech, stat, level);
    default:
      return SpecialStat(field, tech, listAllMisc[record->componentIndex], stat, level);
  }
}

std::optional<int> GetTechFieldIndex(const TECHFIELD* table) {
  for (u32 field = 0; field < technologyFields; ++field) {
    if (technologyTables[field].data() == table) return static_cast<int>(field);
  }
  return {};
}

int GetItemTechField(int itemKind, int itemId) {
  return FindItemTechnology(itemKind, itemId).field;
}

int GetItemTechIndex(int itemKind, int itemId) {
  return FindItemTechnology(itemKind, itemId).tech;
}

u32 GetAverageTechLevel(int race) {
  if (race < 0 || race >= raceSlots) return 0;
  u32 sum = 0, count = 0;
  VisitTechnologies([&](int field, int tech) {
    const i32 level = technologyTables[field][tech].level[race];
    if (level > 0) sum += level, ++count;
  });
  return count ? sum / count : 0;
}

u32 GetTechResearchCost(int race, int tech, int field) {
  if (!IsRaceInPlay(race)) return 0;
  if (field < 0 || field > 5) return 25000;
  const TECHFIELD* record = GetTechMiscName(tech, field);
  if (!record) return 0;
  const i64 level = record->level[race];
  i64 cost = static_cast<i64>(record->costBase) * 25000;
  if (level > 0) cost = level * level * 25000 * std::max<i64>(1, level - 5);
  return static_cast<u32>(std::clamp<i64>(cost, 0, UINT32_MAX));
}

u32 GetResearchBreakthroughFactor(int race) {
  u32 factor = HasAbility(race, AbilityResourceful) ? 200 : 100;
  if (IsRaceInPlay(race) && pAsh->races[race]->IsPlayer() && pAsh->races[race]->storyLineSpecials[1] == 1) factor += 50;
  return factor;
}

i32 RandomTechScaledAmount(int race, int base) {
  const i64 level = base ? base : std::max<i64>(1, GetAverageTechLevel(race));
  return ClampToInt(level * level * (5000 + 2500 * (GameRand() % 4)));
}

int GetKindFactor(int race) {
  return race == 3 || race == 6 || race == 10 ? 2 : 1;
}

}  // namespace quorvex_helpers

i32 SumTechStats(int field, int stat, int race) {
  if (field < 0 || field >= static_cast<int>(technologyFields)) return 0;
  i32 sum = 0;
  for (u32 tech = 1; tech <= technologyCounts[field]; ++tech) {
    sum += quorvex_helpers::GetTechMiscStat(field, static_cast<int>(tech), race, stat);
  }
  return sum;
}

bool HasUniversalTranslator(int raceA, int raceB, bool playerCounts) {
  const auto knows = [&](int race) {
    if (race < 0 || race >= raceSlots) return false;
    if (playerCounts && race == static_cast<int>(pAsh->playerRaceId)) return true;
    return technologyTables[2][UniversalTranslatorTechIndex].level[race] > 0;
  };
  return knows(raceA) || knows(raceB);
}

void SetHumanTechLevels(int level) {
  const int player = static_cast<int>(pAsh->playerRaceId);
  if (!IsRaceInPlay(player)) return;
  if (level >= 0 && level <= 10) {
    VisitTechnologies([&](int field, int tech) {
      i32& current = technologyTables[field][tech].level[player];
      if (current > -2 || (field == 5 && tech == 42)) current = level;
    });
  }
  CRace& race = *pAsh->races[player];
  race.knowsGalacticCenters = race.knowsAgronomicCenters = race.knowsRoboticFactories = 1;
  race.knowsCyberneticCenters = race.knowsEntertainmentMecca = 1;
  race.knowsPlanetaryBeamDefense = race.knowsStargates = 1;
  pAsh->UpdateCommunicationGrid();
  RebuildSupplyRangeMaps(pAsh->playerRaceId);
}
