#include "race/research/TechStatLines.h"

#include <string>
#include <vector>

#include "data/Technologies.h"
#include "data/texts/TextTables.h"
#include "foundation/Text.h"
#include "race/money/RaceMoney.h"
#include "race/research/TechFigures.h"
#include "race/research/TechParts.h"

using quorvex_helpers::GetTechMiscStat;

namespace {

using Lines = std::vector<std::string>;

std::string Line(const std::string& label, const std::string& value, const std::string& suffix = "") {
  return label + " " + value + suffix;
}

struct Subject {
  const TECHFIELD& record;
  Technology technology;
  int level;
  ShipType hullClass;
  int race = -1;           // who pays its own prices; without one they are the usual ones
  bool onlyGains = false;  // what the level changes, without power and cost

  i32 Stat(TechStat stat) const { return GetTechMiscStat(technology, -1, stat, hullClass, level); }
};

void AddPower(Lines& lines, const Subject& subject, u32 power, const std::string& suffix) {
  if (subject.onlyGains) return;
  lines.push_back(Line(shipDesignStatsNames[DesignStatText::PowerUse], ToString(power), suffix));
}
// The suffix tells of what the cost is a share; without one it is a price.
void AddCost(Lines& lines, const Subject& subject, u32 cost, const std::string& suffix) {
  if (subject.onlyGains) return;
  const i64 shown = suffix.empty() ? WithGovernmentPercent(cost, subject.race, GovernmentEffect::ShipCosts) : cost;
  lines.push_back(Line(shipDesignStatsNames[DesignStatText::Cost], ToString(shown), suffix));
}

void AddEngine(Lines& lines, const Subject& subject) {
  const SlotStat& texts = GetSlotStats(CoreSlot::Engine);
  lines.push_back(Line(texts.stat2name, ToString(subject.Stat(TechStat::Speed)), texts.stat2suffix));
  lines.push_back(Line(texts.stat3name, ToString(subject.Stat(TechStat::SpeedInAnomalies)), texts.stat3suffix));
  if (!subject.onlyGains)
    lines.push_back(Line(texts.stat4name, aptitudeLevelNames[RatingText(subject.Stat(TechStat::Maneuverability))]));
  AddPower(lines, subject, subject.record.power, texts.stat4suffix);
  AddCost(lines, subject, subject.record.cost, texts.stat5suffix);
}

void AddGenerator(Lines& lines, const Subject& subject) {
  const SlotStat& texts = GetSlotStats(CoreSlot::Generator);
  if (const i32 gain = subject.Stat(TechStat::PowerGainPercent); gain != 0)
    lines.push_back(Line(texts.stat1name, "+" + ToString(gain), texts.stat1suffix));
  lines.push_back(Line(texts.stat2name, ToString(subject.Stat(TechStat::RechargePercent)), texts.stat2suffix));
  AddCost(lines, subject, subject.record.cost, texts.stat4suffix);
}

void AddArmour(Lines& lines, const Subject& subject) {
  const SlotStat& texts = GetSlotStats(CoreSlot::Armor);
  const i32 absorbs = subject.Stat(TechStat::Absorption), repairs = subject.Stat(TechStat::SelfRepair);
  if (subject.onlyGains) return lines.push_back(Line(texts.stat1name, ToString(absorbs), "%"));
  if (absorbs > 0) lines.push_back(Line(texts.stat1name, ToString(absorbs), texts.stat1suffix));
  if (repairs > 0) lines.push_back(Line(texts.stat2name, ToString(repairs), texts.stat2suffix));
  if (subject.record.power) AddPower(lines, subject, subject.record.power, texts.stat3suffix);
  AddCost(lines, subject, subject.record.cost, texts.stat4suffix);
}

void AddElectronics(Lines& lines, const Subject& subject) {
  const ElectronicsType type = listElectronics[subject.record.componentIndex].type;
  const CoreSlot slot = type == ElectronicsType::Sensors     ? CoreSlot::Sensors
                        : type == ElectronicsType::Targeting ? CoreSlot::Targeting
                        : type == ElectronicsType::Jammer    ? CoreSlot::Jammer
                                                             : CoreSlot::Communications;
  const SlotStat& texts = GetSlotStats(slot);
  if (type == ElectronicsType::Sensors) {
    lines.push_back(Line(texts.stat1name, ToString(subject.Stat(TechStat::SensorRange))));
    lines.push_back(Line(texts.stat2name, ToString(subject.Stat(TechStat::SensorStrength)), texts.stat2suffix));
    lines.push_back(Line(texts.stat3name, ToString(subject.Stat(TechStat::SensorsInAnomalies)), texts.stat3suffix));
  } else if (slot != CoreSlot::Communications || type == ElectronicsType::Communicator) {
    lines.push_back(Line(texts.stat1name, ToString(subject.Stat(TechStat::First)), texts.stat1suffix));
  }
  const bool ofHull =
      type == ElectronicsType::Targeting || type == ElectronicsType::Jammer;  // their figures are percentages
  if (subject.record.power)
    AddPower(lines, subject, subject.record.power, ofHull ? GetSlotStats(CoreSlot::Sensors).stat4suffix : "");
  if (subject.record.cost)
    AddCost(lines, subject, subject.record.cost, ofHull ? GetSlotStats(CoreSlot::Sensors).stat5suffix : "");
}

void AddModifiers(Lines& lines, const Subject& subject) {
  for (const TechStat stat : allModifierStats) {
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
    {8, 10, 3, "200"}, {7, 10, 1, "+33"}, {10, 10, 6, "+50"}, {6, 8, 0, "25"}, {9, 10, 5, "50"}};
constexpr LevelLine torpedoLines[] = {
    {8, 10, 4, "+50"}, {7, 10, 2, "-50"}, {10, 10, 7, "50"}, {6, 8, 0, "25"}, {9, 10, 5, "50"}};

template <std::size_t count, class Texts>
void AddLevelLines(Lines& lines, const Subject& subject, const LevelLine (&table)[count], const Texts& texts) {
  for (const LevelLine& line : table) {
    const int until = subject.onlyGains ? line.level : line.until;
    if (subject.level >= line.level && subject.level <= until) lines.push_back(Line(texts[line.text], line.value, "%"));
  }
}

void AddDamage(Lines& lines, const Subject& subject, const WeaponRecord& weapon) {
  const i64 damagePercent = weapon.type == WeaponType::Beam ? mountTable[Mount::Regular].dmgRatio : 100;
  const i64 least = subject.Stat(TechStat::LeastDamage) * damagePercent / 100,
            most = subject.Stat(TechStat::MostDamage) * damagePercent / 100;
  const std::string damage = ToString(least) + (most > least ? "-" + ToString(most) : std::string());
  lines.push_back(Line(GetWeaponSlotStats().stat1name, damage));
}

void AddWeaponLevelLines(Lines& lines, const Subject& subject, WeaponType type) {
  if (type == WeaponType::Beam) AddLevelLines(lines, subject, beamLines, beamModsText);
  if (type == WeaponType::Projectile) AddLevelLines(lines, subject, projectileLines, projectileModsText);
  if (type == WeaponType::Torpedo) AddLevelLines(lines, subject, torpedoLines, projectileModsText);
}

void AddWeapon(Lines& lines, const Subject& subject) {
  const WeaponRecord& weapon = GetWeaponRecord(WeaponOf(subject.technology));
  if (weapon.type == WeaponType::Mine) return;
  const MountRecord& mount = mountTable[Mount::Regular];
  AddDamage(lines, subject, weapon);
  if (subject.level >= int{weaponEffectLevel} && weapon.special != WeaponEffect::None &&
      weapon.type != WeaponType::Bomb) {
    lines.push_back(Line(GetWeaponSlotStats().stat2name, weaponPropertiesText[weapon.special]));
  }
  AddWeaponLevelLines(lines, subject, weapon.type);
  if (weapon.type == WeaponType::Beam) {
    AddPower(lines, subject, subject.record.power * mount.power / 100, "");
    AddCost(lines, subject, subject.record.cost * mount.cost / 100, "");
  }
}

// More damage up to level 4, then a new effect with each level.
void AddWeaponGain(Lines& lines, const Subject& subject) {
  const WeaponRecord& weapon = GetWeaponRecord(WeaponOf(subject.technology));
  if (weapon.type == WeaponType::Bomb || (subject.level < int{weaponEffectLevel} && weapon.type < WeaponType::Mine)) {
    AddDamage(lines, subject, weapon);
  } else if (subject.level == int{weaponEffectLevel} && weapon.type < WeaponType::Mine) {
    lines.push_back(Line(GetWeaponSlotStats().stat2name, weaponPropertiesText[weapon.special]));
  } else {
    AddWeaponLevelLines(lines, subject, weapon.type);
  }
}

bool GrowsWithItsLevel(const TECHFIELD& record) {
  const u32 row = record.componentIndex;
  switch (record.componentKind) {
    case ComponentKind::Engine:
      return listEngines[row].movesPerLvl != 0;
    case ComponentKind::Generator:
      return listGenerators[row].powerPerLvl != 0;
    case ComponentKind::Armor:
      return listArmors[row].absorbPerLvl != 0;
    case ComponentKind::Electronics:
      return listElectronics[row].perLvl != 0;
    case ComponentKind::BioTech:
      return listBiotech[row].perLvl != 0;
    case ComponentKind::ShipWeapon:
      return listWeapons[WeaponRow(row)].perLvl != 0;
    case ComponentKind::Construction:
      return ListConstruction[row].perLvl != 0;
    case ComponentKind::HandWeapon:
    case ComponentKind::Special:
      return listAllMisc[Special(row)].perLvl != 0;
    default:
      return false;
  }
}

void AddSpecial(Lines& lines, const Subject& subject) {
  const SpecialRecord& special = listAllMisc[Special(subject.record.componentIndex)];
  const struct {
    const char *name, *prefix, *suffix;
  } texts[3] = {{special.stat1Name, special.stat1prefix, special.stat1suffix},
                {special.stat2Name, special.stat2prefix, special.stat2suffix},
                {special.stat3Name, special.stat3prefix, special.stat3suffix}};
  for (const TechStat stat : {TechStat::First, TechStat::Second, TechStat::Third}) {
    const i32 value = subject.Stat(stat);
    const auto& [name, prefix, suffix] = texts[ToNumber(stat) - 1];
    if (value) lines.push_back(Line(name, prefix + ToString(value), suffix));
  }
  // Some take a share of what the hull has, others the same in every hull.
  const SlotStat& shares = GetSlotStats(CoreSlot::Sensors);
  const bool sharesPower = GetTechPower(subject.technology, 0, Mount::Regular, true);
  const bool sharesCost = GetTechCost(subject.technology, subject.hullClass, true);
  if (subject.record.power) AddPower(lines, subject, subject.record.power, sharesPower ? shares.stat4suffix : "");
  if (subject.record.cost) AddCost(lines, subject, subject.record.cost, sharesCost ? shares.stat5suffix : "");
}

void AddLines(Lines& lines, const Subject& subject) {
  switch (subject.record.componentKind) {
    case ComponentKind::Engine:
      AddEngine(lines, subject);
      break;
    case ComponentKind::Generator:
      AddGenerator(lines, subject);
      break;
    case ComponentKind::Armor:
      AddArmour(lines, subject);
      break;
    case ComponentKind::Electronics:
      AddElectronics(lines, subject);
      break;
    case ComponentKind::BioTech:
    case ComponentKind::Construction:
      AddModifiers(lines, subject);
      break;
    case ComponentKind::ShipWeapon:
      AddWeapon(lines, subject);
      break;
    case ComponentKind::HandWeapon:
    case ComponentKind::Special:
      AddSpecial(lines, subject);
      break;
    default:
      break;
  }
}

}  // namespace

std::vector<std::string> quorvex_helpers::GetTechStatLines(Technology technology, int level, ShipType hullClass,
                                                           int race) {
  const TECHFIELD* record = GetTechMiscName(technology.tech, technology.field);
  Lines lines;
  if (record && level >= 1) AddLines(lines, {*record, technology, level, hullClass, race});
  return lines;
}

std::vector<std::string> quorvex_helpers::GetTechLevelLines(Technology technology, int level) {
  const TECHFIELD* record = GetTechMiscName(technology.tech, technology.field);
  Lines lines;
  if (!record || level < 1 || !GrowsWithItsLevel(*record)) return lines;
  const Subject subject{*record, technology, level, ShipType::Scout, -1, true};
  if (record->componentKind == ComponentKind::ShipWeapon) {
    AddWeaponGain(lines, subject);
  } else {
    AddLines(lines, subject);
  }
  return lines;
}

std::vector<std::string> quorvex_helpers::GetRaceTechStatLines(Technology technology, int race, ShipType hullClass) {
  const TECHFIELD* record = GetTechMiscName(technology.tech, technology.field);
  return record && IsRaceSlot(race) ? GetTechStatLines(technology, record->level[race], hullClass, race) : Lines();
}
