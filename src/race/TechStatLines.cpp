// A technology's figures in words, as every screen that explains a technology shows them.
#include <string>
#include <vector>

#include "data/Technologies.h"
#include "data/TextTables.h"
#include "foundation/Text.h"
#include "race/TechFigures.h"

using quorvex_helpers::GetTechMiscStat;

namespace {

using Lines = std::vector<std::string>;

std::string Line(const std::string& label, const std::string& value, const std::string& suffix = "") {
  return label + " " + value + suffix;
}

struct Subject {
  const TECHFIELD& record;
  int field, tech, level, hullClass;
  bool onlyGains = false;  // what the level changes, without power and cost

  i32 Stat(int stat) const { return GetTechMiscStat(field, tech, -1, stat, hullClass, level); }
};

void AddPower(Lines& lines, const Subject& subject, u32 power, const std::string& suffix) {
  if (subject.onlyGains) return;
  lines.push_back(Line(shipDesignStatsNames[22], ToString(power), suffix));
}
void AddCost(Lines& lines, const Subject& subject, u32 cost, const std::string& suffix) {
  if (subject.onlyGains) return;
  lines.push_back(Line(shipDesignStatsNames[1], ToString(cost), suffix));
}

void AddEngine(Lines& lines, const Subject& subject) {
  const SlotStat& texts = slotStats[3];
  lines.push_back(Line(texts.stat2name, ToString(subject.Stat(1)), texts.stat2suffix));
  lines.push_back(Line(texts.stat3name, ToString(subject.Stat(2)), texts.stat3suffix));
  if (!subject.onlyGains) lines.push_back(Line(texts.stat4name, aptitudeLevelNames[subject.Stat(3)]));
  AddPower(lines, subject, subject.record.power, texts.stat4suffix);
  AddCost(lines, subject, subject.record.cost, texts.stat5suffix);
}

void AddGenerator(Lines& lines, const Subject& subject) {
  const SlotStat& texts = slotStats[4];
  lines.push_back(Line(texts.stat1name, "+" + ToString(subject.Stat(10)), texts.stat1suffix));
  lines.push_back(Line(texts.stat2name, ToString(subject.Stat(20)), texts.stat2suffix));
  AddCost(lines, subject, subject.record.cost, texts.stat4suffix);
}

void AddArmour(Lines& lines, const Subject& subject) {
  const SlotStat& texts = slotStats[2];
  const i32 absorbs = subject.Stat(1), repairs = subject.Stat(2);
  if (absorbs > 0) lines.push_back(Line(texts.stat1name, ToString(absorbs), texts.stat1suffix));
  if (repairs > 0 && !subject.onlyGains) lines.push_back(Line(texts.stat2name, ToString(repairs), texts.stat2suffix));
  if (subject.record.power) AddPower(lines, subject, subject.record.power, texts.stat3suffix);
  AddCost(lines, subject, subject.record.cost, texts.stat4suffix);
}

void AddElectronics(Lines& lines, const Subject& subject) {
  const i32 type = listElectronics[subject.record.componentIndex].type;
  const int slot = type == 1 ? 1 : type == 2 ? 7 : type == 3 ? 6 : 0;
  const SlotStat& texts = slotStats[slot];
  if (type == 1) {
    lines.push_back(Line(texts.stat1name, ToString(subject.Stat(1))));
    lines.push_back(Line(texts.stat2name, ToString(subject.Stat(2)), texts.stat2suffix));
    lines.push_back(Line(texts.stat3name, ToString(subject.Stat(3)), texts.stat3suffix));
    if (subject.Stat(4)) lines.push_back(texts.stat4name);
  } else {
    lines.push_back(Line(texts.stat1name, ToString(subject.Stat(1)), texts.stat1suffix));
  }
  const bool ofHull = type == 2 || type == 3;  // their figures are percentages
  if (subject.record.power) AddPower(lines, subject, subject.record.power, ofHull ? slotStats[1].stat4suffix : "");
  if (subject.record.cost) AddCost(lines, subject, subject.record.cost, ofHull ? slotStats[1].stat5suffix : "");
}

void AddModifiers(Lines& lines, const Subject& subject) {
  for (int stat = 0; stat < 14; ++stat) {
    const i32 value = subject.Stat(stat);
    if (value == 0) continue;
    lines.push_back(
        Line(techModStats[stat].stat1name, (value > 0 ? "+" : "") + ToString(value), techModStats[stat].stat1suffix));
  }
}

// What a weapon gains at a level, and by which later line it is replaced.
struct LevelLine {
  int level, until, text;
  const char* value;
};

constexpr LevelLine beamLines[] = {
    {6, 8, 1, "+25"}, {9, 10, 2, "+50"}, {7, 9, 3, "-50"}, {10, 10, 4, "-100"}, {8, 10, 0, "25"}};
constexpr LevelLine projectileLines[] = {
    {8, 10, 3, "200"}, {7, 10, 1, "+50"}, {10, 10, 6, "+50"}, {6, 8, 0, "25"}, {9, 10, 5, "50"}};
constexpr LevelLine torpedoLines[] = {
    {8, 10, 4, "+50"}, {7, 9, 2, "-50"}, {10, 10, 7, "50"}, {6, 8, 0, "25"}, {9, 10, 5, "50"}};

template <std::size_t count, class Texts>
void AddLevelLines(Lines& lines, const Subject& subject, const LevelLine (&table)[count], const Texts& texts) {
  for (const LevelLine& line : table) {
    const int until = subject.onlyGains ? line.level : line.until;
    if (subject.level >= line.level && subject.level <= until) lines.push_back(Line(texts[line.text], line.value, "%"));
  }
}

enum WeaponType : u32 { bomb = 1, beam, projectile, torpedo, mine };

void AddDamage(Lines& lines, const Subject& subject, const WeaponRecord& weapon) {
  const i64 damagePercent = weapon.type == beam ? mountTable[1].dmgRatio : 100;
  const i64 least = subject.Stat(2) * damagePercent / 100, most = subject.Stat(3) * damagePercent / 100;
  const std::string damage = ToString(least) + (most > least ? "-" + ToString(most) : std::string());
  lines.push_back(Line(slotStats[8].stat1name, damage));
}

void AddWeapon(Lines& lines, const Subject& subject) {
  const WeaponRecord& weapon = listWeapons[subject.record.componentIndex];
  if (weapon.type == mine) return;
  const MountRecord& mount = mountTable[1];
  AddDamage(lines, subject, weapon);
  if (subject.level >= 5 && weapon.special && weapon.type != bomb) {
    lines.push_back(Line(slotStats[8].stat2name, weaponPropertiesText[weapon.special]));
  }
  if (weapon.type == beam) {
    AddLevelLines(lines, subject, beamLines, beamModsText);
    AddPower(lines, subject, subject.record.power * mount.power / 100, "");
    AddCost(lines, subject, subject.record.cost * mount.cost / 100, "");
  } else if (weapon.type == projectile) {
    AddLevelLines(lines, subject, projectileLines, projectileModsText);
  } else if (weapon.type == torpedo) {
    AddLevelLines(lines, subject, torpedoLines, projectileModsText);
  }
}

// More damage up to level 4, then a new effect with each level.
void AddWeaponGain(Lines& lines, const Subject& subject) {
  const WeaponRecord& weapon = listWeapons[subject.record.componentIndex];
  if (weapon.type == bomb || (subject.level < 5 && weapon.type < mine)) {
    AddDamage(lines, subject, weapon);
  } else if (subject.level == 5 && weapon.type < mine) {
    lines.push_back(Line(slotStats[8].stat2name, weaponPropertiesText[weapon.special]));
  } else if (weapon.type == beam) {
    AddLevelLines(lines, subject, beamLines, beamModsText);
  } else if (weapon.type == projectile) {
    AddLevelLines(lines, subject, projectileLines, projectileModsText);
  } else if (weapon.type == torpedo) {
    AddLevelLines(lines, subject, torpedoLines, projectileModsText);
  }
}

bool GrowsWithItsLevel(const TECHFIELD& record) {
  const u32 row = record.componentIndex;
  switch (record.componentKind) {
    case 1:
      return listEngines[row].movesPerLvl != 0;
    case 2:
      return listGenerators[row].powerPerLvl != 0;
    case 3:
      return listArmors[row].absorbPerLvl != 0;
    case 4:
      return listElectronics[row].perLvl != 0;
    case 5:
      return listBiotech[row].perLvl != 0;
    case 6:
      return listWeapons[row].perLvl != 0;
    case 7:
      return ListConstruction[row].perLvl != 0;
    case 8:
    case 9:
      return listAllMisc[row].perLvl != 0;
    default:
      return false;
  }
}

void AddSpecial(Lines& lines, const Subject& subject) {
  const SpecialRecord& special = listAllMisc[subject.record.componentIndex];
  const struct {
    const char *name, *prefix, *suffix;
  } texts[3] = {{special.stat1Name, special.stat1prefix, special.stat1suffix},
                {special.stat2Name, special.stat2prefix, special.stat2suffix},
                {special.stat3Name, special.stat3prefix, special.stat3suffix}};
  for (int stat = 1; stat <= 3; ++stat) {
    const i32 value = subject.Stat(stat);
    const auto& [name, prefix, suffix] = texts[stat - 1];
    if (value) lines.push_back(Line(name, prefix + ToString(value), suffix));
  }
  if (subject.record.power) AddPower(lines, subject, subject.record.power, slotStats[1].stat4suffix);
  if (subject.record.cost) AddCost(lines, subject, subject.record.cost, slotStats[1].stat5suffix);
}

void AddLines(Lines& lines, const Subject& subject) {
  switch (subject.record.componentKind) {
    case 1:
      AddEngine(lines, subject);
      break;
    case 2:
      AddGenerator(lines, subject);
      break;
    case 3:
      AddArmour(lines, subject);
      break;
    case 4:
      AddElectronics(lines, subject);
      break;
    case 5:
    case 7:
      AddModifiers(lines, subject);
      break;
    case 6:
      AddWeapon(lines, subject);
      break;
    default:
      AddSpecial(lines, subject);
      break;
  }
}

}  // namespace

std::vector<std::string> quorvex_helpers::GetTechStatLines(int field, int tech, int level, int hullClass) {
  const TECHFIELD* record = GetTechMiscName(tech, field);
  Lines lines;
  if (record && level >= 1) AddLines(lines, {*record, field, tech, level, hullClass});
  return lines;
}

std::vector<std::string> quorvex_helpers::GetTechLevelLines(int field, int tech, int level) {
  const TECHFIELD* record = GetTechMiscName(tech, field);
  Lines lines;
  if (!record || level < 1 || !GrowsWithItsLevel(*record)) return lines;
  const Subject subject{*record, field, tech, level, 0, true};
  constexpr u32 shipWeapon = 6;
  if (record->componentKind == shipWeapon) {
    AddWeaponGain(lines, subject);
  } else {
    AddLines(lines, subject);
  }
  return lines;
}

std::vector<std::string> quorvex_helpers::GetRaceTechStatLines(int field, int tech, int race, int hullClass) {
  const TECHFIELD* record = GetTechMiscName(tech, field);
  return record && race >= 0 && race < raceSlots ? GetTechStatLines(field, tech, record->level[race], hullClass)
                                                 : Lines();
}
