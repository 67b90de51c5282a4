// Technologies and what they make possible: components, weapons, hulls, mounts. Ids of technologies, components and
// weapon rows begin at 1; record 0 is empty and means none.
#pragma once

#include "data/RecordTable.h"
#include "data/Records.h"

// Seven tables, by field: 0 Propulsion, 1 Armor, 2 Electronics, 3 BioTech, 4 Construction, 5 Weapons, 6 equipment that
// nobody researches. technologyTables[field][technology]. The levels and the progress of the races are game state.
extern RecordTable<RecordTable<TECHFIELD>> technologyTables;

constexpr u32 technologyFields = 7, researchFields = 6;
constexpr u32 technologyCounts[technologyFields] = {12, 10, 10, 11, 22, 42, 9};
constexpr u32 UniversalTranslatorTechIndex = 7;  // in Electronics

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
  i32 type;  // 1 sensors, 2 targeting computer, 3 jammer, 4 defence against jamming
  i32 hitroll, jamming, strength, perLvl, anomalyBonus, anomalyBonusPerLvl;
};

// What a biotech or construction technology changes, in percent, in the order of techModStats.
struct ModifierRecord {
  i32 stat[14], perLvl;
};

struct WeaponRecord {
  u32 type;  // 1 bomb, 2 beam, 3 projectile, 4 torpedo, 5 mine
  u32 size;  // smallest hull class that carries it
  u32 arc, minDmg, maxDmg, range, perLvl;
  u32 special, stat1, stat2, stat3;  // the effect beside the damage: kind, chance, and two figures of the kind
  char name[52];
};

struct SpecialRecord {
  u32 field, tech;  // the technology it belongs to
  u32 size;         // smallest hull class that carries it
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
extern RecordTable<WeaponRecord> listWeapons;
extern RecordTable<SpecialRecord> listAllMisc;

// By ship type, mount and experience; these begin at 0.
extern RecordTable<HullRecord> listHulls;
extern RecordTable<MountRecord> mountTable;
extern RecordTable<const CrewLevelRecord> crewLevelTable;
