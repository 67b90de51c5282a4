// The lines in the upper right corner on the component under the pointer: what it does, and what it takes.
#include <string>
#include <vector>

#include "app/CAsh.h"
#include "data/Technologies.h"
#include "data/TextTables.h"
#include "fleet/Designs.h"
#include "foundation/Markup.h"
#include "foundation/Text.h"
#include "race/TechFigures.h"
#include "screens/research_design/DesignScreen.h"
#include "screens/research_design/DesignSlots.h"
#include "screens/research_design/ScreenParts.h"

namespace {

constexpr int weaponField = 5, equipmentField = 6;
constexpr float spaceSavedPerLevel = 0.05f;

int GetHullClass() {
  return static_cast<int>(designScreen.shipDesignClass);
}

// A component and its lines, the title first.
class Sheet {
 public:
  Sheet(int field, u32 tech) : field_(field), tech_(static_cast<int>(tech)) {}

  void Title(const std::string& before = {}) {
    lines_.push_back(before + GetTechName(field_, tech_));
    if (field_ != equipmentField) lines_.back() += " " + GetLevelNumeral(GetLevel());
  }
  void Line(const std::string& label, const std::string& value, const std::string& suffix = {}) {
    lines_.push_back(label + " " + value + suffix);
  }
  void Figure(const std::string& label, i64 value, const std::string& suffix = {}) {
    Line(label, ToString(value), suffix);
  }

  i32 Stat(int stat) const {
    return quorvex_helpers::GetTechMiscStat(field_, tech_, designScreen.viewRace, stat, GetHullClass());
  }
  i32 GetLevel() const {
    const TECHFIELD* record = quorvex_helpers::GetTechMiscName(tech_, field_);
    return record ? record->level[designScreen.viewRace] : 0;
  }

  void Space(u32 percent = 100) {
    Figure(
        shipDesignStatsNames[23],
        i64{GetTechSpace(field_, tech_, GetHullClass(), designScreen.viewRace, 0, spaceSavedPerLevel)} * percent / 100);
  }
  void Power(bool always, u32 count = 1, u32 mount = 1) {
    const u32 power = GetTechPower(field_, tech_, listHulls[designScreen.shipDesignClass].power,
                                   static_cast<int>(mount), false, count);
    if (always || power > 0) Figure(shipDesignStatsNames[22], power);
  }
  void Cost(u32 percent = 100) {
    Figure(shipDesignStatsNames[1], i64{GetTechCost(field_, tech_, GetHullClass())} * percent / 100);
  }

  void Draw(CAsh& game) const {
    constexpr int x = 810, ys[] = {35, 56, 74, 92, 110, 128, 146, 164};
    constexpr u32 colour = 0xffe5ca;
    for (std::size_t line = 0; line < lines_.size() && line < std::size(ys); ++line) {
      const bool title = line == 0;
      const std::string text =
          quorvex_helpers::FitTextToWidth(lines_[line], 9, title, true, true, 0, {805, 20, 994, 149});
      DrawLine(game, text, x, ys[line], colour, 9, title);
    }
  }

 private:
  int field_, tech_;
  std::vector<std::string> lines_;
};

// --- Special components

Sheet DescribeSpecial(u32 special) {
  const SpecialRecord& record = listAllMisc[special];
  const char* texts[3][3] = {{record.stat1Name, record.stat1prefix, record.stat1suffix},
                             {record.stat2Name, record.stat2prefix, record.stat2suffix},
                             {record.stat3Name, record.stat3prefix, record.stat3suffix}};
  Sheet sheet(static_cast<int>(record.field), record.tech);
  sheet.Title();
  for (int stat = 1; stat <= 3; ++stat) {
    const auto& [name, prefix, suffix] = texts[stat - 1];
    if (const i32 value = sheet.Stat(stat); value > 0) sheet.Line(name, prefix + ToString(value), suffix);
  }
  sheet.Space();
  sheet.Power(true);
  sheet.Cost();
  return sheet;
}

// --- Core components

struct CoreLine {
  int position, stat, text;  // the text of slotStats, from 1
  bool always;
  bool withUnit = true;
};
constexpr int maneuverability = 3;  // a level in words
constexpr CoreLine coreLines[] = {{8, 1, 1, false},  {9, 1, 1, false},  {9, 2, 2, false},        {9, 3, 3, false},
                                  {10, 1, 1, false}, {10, 2, 2, false}, {11, 4, 1, false},       {11, 1, 2, true},
                                  {11, 2, 3, true},  {11, 3, 4, true},  {12, 1, 1, true, false}, {12, 20, 2, true},
                                  {13, 1, 1, true},  {13, 2, 2, false}, {14, 1, 1, true},        {15, 1, 1, true}};

struct LabelAndUnit {
  const char *label, *unit;
};
LabelAndUnit GetStatText(int position, int text) {
  const SlotStat& texts = slotStats[static_cast<std::size_t>(position - firstCorePosition)];
  const LabelAndUnit all[] = {{texts.stat1name, texts.stat1suffix},
                              {texts.stat2name, texts.stat2suffix},
                              {texts.stat3name, texts.stat3suffix},
                              {texts.stat4name, texts.stat4suffix}};
  return all[text - 1];
}

Sheet DescribeCore(int position, u32 tech) {
  Sheet sheet(GetCoreField(position - firstCorePosition), tech);
  sheet.Title();
  for (const CoreLine& line : coreLines) {
    const i32 value = line.position == position ? sheet.Stat(line.stat) : 0;
    if (line.position != position || (!line.always && value <= 0)) continue;
    const auto& [label, unit] = GetStatText(position, line.text);
    if (position == enginePosition && line.stat == maneuverability) {
      sheet.Line(label, aptitudeLevelNames[static_cast<std::size_t>(value)]);
    } else {
      sheet.Figure(label, value, line.withUnit ? unit : "");
    }
  }
  if (position != generatorPosition) sheet.Power(position == enginePosition);
  sheet.Cost();
  return sheet;
}

// --- Weapons

struct Mounting {
  u32 count = 1, mount = 1;
};

Sheet DescribeWeapon(u32 tech, const Mounting& mounting) {
  const WeaponRecord& weapon = GetWeaponRecord(tech);
  const bool beam = IsBeam(tech);
  const auto& [count, mount] = mounting;
  const MountRecord& factors = mountTable[beam ? mount : 1];
  const auto percent = [&](u32 factor) { return count * (beam ? factor : 100); };

  Sheet sheet(weaponField, tech);
  std::string before = count >= 2 ? ToString(count) + "x " : std::string();
  if (beam && mount != 1) before += std::string(sv_weaponMountText[mount]) + " ";
  sheet.Title(before);
  const i64 least = i64{sheet.Stat(2)} * percent(factors.dmgRatio) / 100;
  const i64 most = i64{sheet.Stat(3)} * percent(factors.dmgRatio) / 100;
  const SlotStat& texts = slotStats[8];
  sheet.Line(texts.stat1name, ToString(least) + (most > least ? "-" + ToString(most) : std::string()));
  constexpr i32 specialLevel = 5;
  if (weapon.special > 0 && sheet.GetLevel() >= specialLevel)
    sheet.Line(texts.stat2name, weaponPropertiesText[weapon.special]);
  sheet.Space(percent(factors.space));
  sheet.Power(true, count, beam ? mount : 1);
  sheet.Cost(percent(factors.cost));
  return sheet;
}

// --- What the pointer is on

// The whole width of a weapon, with the buttons at its sides.
IntRect GetInfoArea(int position) {
  IntRect area = designSlotRects[position];
  if (GetSlotKind(position) == SlotKind::Weapon) area.left -= 34, area.right += 34;
  return area;
}

std::optional<Sheet> DescribePosition(int position) {
  const SHIP_DESIGN& design = designScreen.editedDesign;
  const int slot = position % 8;
  switch (GetSlotKind(position)) {
    case SlotKind::Special:
      return design.specials[slot] ? std::optional(DescribeSpecial(design.specials[slot])) : std::nullopt;
    case SlotKind::Core:
      return design.core[slot] ? std::optional(DescribeCore(position, design.core[slot])) : std::nullopt;
    case SlotKind::Weapon:
      if (!design.weaponTechs[slot]) return {};
      return DescribeWeapon(design.weaponTechs[slot], {design.emplacements[slot], design.mounts[slot]});
    default:
      return {};
  }
}

std::optional<Sheet> DescribeOption(const SetupPointer& pointer) {
  if (const auto weapon = FindOption(OptionList::Weapons, pointer))
    return DescribeWeapon(weaponOptionTable[*weapon], {});
  if (const auto special = FindOption(OptionList::Specials, pointer))
    return DescribeSpecial(specialOptionTable[*special].special);
  if (const auto core = FindOption(OptionList::Core, pointer))
    return DescribeCore(coreOptionTable[*core].position, coreOptionTable[*core].tech);
  return {};
}

}  // namespace

void ShipDesignComponentInfo(CAsh& game, const SetupPointer& pointer) {
  std::optional<Sheet> sheet;
  for (int position = 0; position < designPositions && !sheet; ++position)
    if (pointer.IsWithin(GetInfoArea(position))) sheet = DescribePosition(position);
  if (!sheet) sheet = DescribeOption(pointer);
  if (sheet) sheet->Draw(game);
}
