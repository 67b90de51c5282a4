// Technologies and what they make possible: components, weapons, hulls, mounts. Ids of technologies, components and
// weapon rows begin at 1; record 0 is empty and means none.
#pragma once

#include "data/RecordTable.h"
#include "data/Records.h"
#include "data/codes/TechStat.h"

// technologyTables[field][technology]. The levels and the progress of the races are game state.
extern RecordTable<RecordTable<TECHFIELD>, ResearchField> technologyTables;

constexpr u32 UniversalTranslatorTechIndex = Tech::UniversalTranslator.tech;

struct EngineRecord {
  i32 type;  // picks the thruster effect
  i32 moves, movesPerLvl, anomalyBonus, anomalyPerLvl, maneverability;
};

struct GeneratorRecord {
  i32 powerPerLvl, rechargeRate, rechargeRatePerLvl;
};

struct ArmorRecord {
  i32 repairRate, absorbRate, absorbPerLvl;
};

struct ElectronicsRecord {
  ElectronicsType type;
  i32 hitroll, jamming, strength, perLvl, anomalyBonus, anomalyBonusPerLvl;
};

// What a biotech or construction technology changes, in percent, in the order of techModStats.
struct ModifierRecord {
  CodeArray<TechStat, i32, allModifierStats.size()> stat;
  i32 perLvl;
};

struct WeaponRecord {
  WeaponType type;
  u32 size;  // smallest hull class that carries it
  u32 arc, minDmg, maxDmg, range, perLvl;
  WeaponEffect special;
  u32 stat1, stat2, stat3;  // the effect's chance and two figures of its own
  char name[52];
};

struct SpecialRecord {
  ResearchField field;  // of the technology it belongs to
  u32 tech;
  u32 size;  // smallest hull class that carries it
  u32 stat1, stat2, stat3, perLvl, perLvl2, perLvl3;
  char stat1Name[40] = {}, stat2Name[40] = {}, stat3Name[40] = {};
  char stat1prefix[10] = {}, stat2prefix[10] = {}, stat3prefix[10] = {};
  char stat1suffix[41] = {}, stat2suffix[41] = {}, stat3suffix[44] = {};
};

struct CrewLevelRecord {
  i32 attackBonus, defenceBonus, systemDamage, fourthFigure;
};

extern RecordTable<EngineRecord> listEngines;
extern RecordTable<GeneratorRecord> listGenerators;
extern RecordTable<ArmorRecord> listArmors;
extern RecordTable<ElectronicsRecord> listElectronics;
extern RecordTable<ModifierRecord> listBiotech, ListConstruction;
extern RecordTable<WeaponRecord, WeaponRow> listWeapons;
extern RecordTable<SpecialRecord, Special> listAllMisc;

// By ship type, mount and experience; these begin at 0.
extern RecordTable<HullRecord, ShipType> listHulls;
extern RecordTable<MountRecord, Mount> mountTable;
extern RecordTable<const CrewLevelRecord, Experience> crewLevelTable;

// An empty record for a technology outside the tables.
inline TECHFIELD& GetTechRecord(Technology technology) {
  return technologyTables[technology.field][std::size_t(technology.tech)];
}
// An empty record for none.
inline const WeaponRecord& GetWeaponRecord(WeaponTech weapon) {
  return listWeapons[WeaponRow(GetTechRecord(TechnologyOf(weapon)).componentIndex)];
}
// In degrees. Light beams turn all round.
inline u32 GetFiringArc(WeaponTech weapon, Mount mount) {
  const WeaponRecord& record = GetWeaponRecord(weapon);
  return record.type == WeaponType::Beam && mount == Mount::Light ? 360 : record.arc;
}
inline Technology TechnologyOf(Special special) {
  return {listAllMisc[special].field, int(listAllMisc[special].tech)};
}
