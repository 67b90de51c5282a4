// The lines in the upper right corner on the component under the pointer: what it does, and what it takes.
#include <string>
#include <vector>

#include "app/CAsh.h"
#include "data/Technologies.h"
#include "data/texts/TextTables.h"
#include "fleet/designs/Designs.h"
#include "foundation/Markup.h"
#include "foundation/Text.h"
#include "race/money/RaceMoney.h"
#include "race/research/TechFigures.h"
#include "race/research/TechParts.h"
#include "screens/common/ScreenDrawing.h"
#include "screens/common/TechDisplay.h"
#include "screens/research_design/DesignScreen.h"
#include "screens/research_design/DesignSlots.h"

namespace {

std::string FitToPanel(const std::string& text, bool bold, int spare = 0) {
  return FitLine(text, 9, 189 - spare, bold);
}

// A component and its lines, the title first.
class Sheet {
 public:
  explicit Sheet(Technology technology) : technology_(technology) {}

  void Title(const std::string& name) {
    lines_.push_back(name);
    if (technology_.field != ResearchField::Equipment) lines_.back() += " " + GetLevelNumeral(GetLevel());
  }
  void Line(const std::string& label, const std::string& value, const std::string& suffix = {}) {
    lines_.push_back(label + " " + value + suffix);
  }
  void Figure(const std::string& label, i64 value, const std::string& suffix = {}) {
    Line(label, ToString(value), suffix);
  }

  i32 Stat(TechStat stat) const {
    return quorvex_helpers::GetTechMiscStat(technology_, designScreen.viewRace, stat, GetHullClass());
  }
  i32 GetLevel() const {
    const TECHFIELD* record = quorvex_helpers::GetTechMiscName(technology_.tech, technology_.field);
    return record ? record->level[designScreen.viewRace] : 0;
  }

  void Space(u32 percent = 100) {
    Figure(
        shipDesignStatsNames[DesignStatText::SpaceUse],
        i64{GetTechSpace(technology_, GetHullClass(), designScreen.viewRace, 0, spaceSavedPerLevel)} * percent / 100);
  }
  void Power(bool always, u32 count = 1, Mount mount = Mount::Regular) {
    const u32 power = GetTechPower(technology_, listHulls[designScreen.shipDesignClass].power, mount, false, count);
    if (always || power > 0) Figure(shipDesignStatsNames[DesignStatText::PowerUse], power);
  }
  void Cost(u32 percent = 100) {
    const i64 cost = i64{GetTechCost(technology_, GetHullClass())} * percent / 100;
    Figure(shipDesignStatsNames[DesignStatText::Cost],
           WithGovernmentPercent(cost, designScreen.viewRace, GovernmentEffect::ShipCosts));
  }

  void Draw(CAsh& game) const {
    constexpr int x = 810, ys[] = {35, 56, 74, 92, 110, 128, 146, 164};
    constexpr u32 colour = 0xffe5ca;
    const int lift = lines_.size() > 6 ? 12 : 0;  // engines and some devices fill the panel
    for (std::size_t line = 0; line < lines_.size() && line < std::size(ys); ++line) {
      const bool title = line == 0;
      DrawLine(game, FitToPanel(lines_[line], title), x, ys[line] - lift, colour, 9, title);
    }
  }

 private:
  Technology technology_;
  std::vector<std::string> lines_;
};

// --- Special components

Sheet DescribeSpecial(Special special) {
  const SpecialRecord& record = listAllMisc[special];
  const struct {
    TechStat stat;
    const char *name, *prefix, *suffix;
  } figures[] = {{TechStat::First, record.stat1Name, record.stat1prefix, record.stat1suffix},
                 {TechStat::Second, record.stat2Name, record.stat2prefix, record.stat2suffix},
                 {TechStat::Third, record.stat3Name, record.stat3prefix, record.stat3suffix}};
  Sheet sheet(TechnologyOf(special));
  sheet.Title(GetTechName(TechnologyOf(special)));
  for (const auto& [stat, name, prefix, suffix] : figures) {
    if (const i32 value = sheet.Stat(stat); value > 0) sheet.Line(name, prefix + ToString(value), suffix);
  }
  sheet.Space();
  sheet.Power(true);
  sheet.Cost();
  return sheet;
}

// --- Core components

struct CoreLine {
  CoreSlot slot;
  TechStat stat;
  int text;  // of slotStats, from 1
  bool always;
  const char* unit = nullptr;  // in place of the one of slotStats
};
constexpr CoreLine coreLines[] = {{CoreSlot::Communications, TechStat::First, 1, false},
                                  {CoreSlot::Sensors, TechStat::SensorRange, 1, false},
                                  {CoreSlot::Sensors, TechStat::SensorStrength, 2, false},
                                  {CoreSlot::Sensors, TechStat::SensorsInAnomalies, 3, false},
                                  {CoreSlot::Armor, TechStat::Absorption, 1, false},
                                  {CoreSlot::Armor, TechStat::SelfRepair, 2, false},
                                  {CoreSlot::Engine, TechStat::Initiative, 1, false, ""},
                                  {CoreSlot::Engine, TechStat::Speed, 2, true},
                                  {CoreSlot::Engine, TechStat::SpeedInAnomalies, 3, true},
                                  {CoreSlot::Engine, TechStat::Maneuverability, 4, true},
                                  {CoreSlot::Generator, TechStat::Power, 1, true, ""},
                                  {CoreSlot::Generator, TechStat::RechargePercent, 2, true},
                                  {CoreSlot::LifeSupport, TechStat::CrewProtection, 1, true, ""},
                                  {CoreSlot::LifeSupport, TechStat::BoardingDefence, 2, false, ""},
                                  {CoreSlot::Jammer, TechStat::First, 1, true, "%"},
                                  {CoreSlot::Targeting, TechStat::First, 1, true, "%"}};

struct LabelAndUnit {
  const char *label, *unit;
};
LabelAndUnit GetStatText(CoreSlot slot, int text) {
  const SlotStat& texts = GetSlotStats(slot);
  const LabelAndUnit all[] = {{texts.stat1name, texts.stat1suffix},
                              {texts.stat2name, texts.stat2suffix},
                              {texts.stat3name, texts.stat3suffix},
                              {texts.stat4name, texts.stat4suffix}};
  return all[text - 1];
}

Sheet DescribeCore(CoreSlot slot, Technology technology, bool inList) {
  Sheet sheet(technology);
  const std::string name = GetTechName(technology);
  // Generators have the longest names, which leave room for the level.
  const int numeral = MeasureTextWidth(" " + GetLevelNumeral(sheet.GetLevel()), 9, {.bold = true}) + 1;
  sheet.Title(slot == CoreSlot::Generator ? FitToPanel(name, true, numeral) : name);
  for (const CoreLine& line : coreLines) {
    const i32 value = line.slot == slot ? sheet.Stat(line.stat) : 0;
    if (line.slot != slot || (!line.always && value <= 0)) continue;
    const auto& [label, unit] = GetStatText(slot, line.text);
    if (slot == CoreSlot::Engine && line.stat == TechStat::Maneuverability) {
      sheet.Line(label, aptitudeLevelNames[static_cast<RatingText>(value)]);
    } else {
      sheet.Figure(label, value, inList && slot == CoreSlot::Armor ? "%" : line.unit ? line.unit : unit);
    }
  }
  if (slot != CoreSlot::Generator) sheet.Power(slot == CoreSlot::Engine);
  sheet.Cost();
  return sheet;
}

// --- Weapons

struct Mounting {
  u32 count = 1;
  Mount mount = Mount::Regular;
};

Sheet DescribeWeapon(WeaponTech tech, const Mounting& mounting) {
  const WeaponRecord& weapon = GetWeaponRecord(tech);
  const bool beam = IsBeam(tech);
  const auto& [count, mount] = mounting;
  const MountRecord& factors = mountTable[beam ? mount : Mount::Regular];
  const auto percent = [&](u32 factor) { return count * (beam ? factor : 100); };

  Sheet sheet(TechnologyOf(tech));
  std::string before = count >= 2 ? ToString(count) + "x " : std::string();
  if (beam && mount != Mount::Regular) before += std::string(sv_weaponMountText[mount]) + " ";
  sheet.Title(before + GetTechName(TechnologyOf(tech)));
  const i64 least = i64{sheet.Stat(TechStat::LeastDamage)} * percent(factors.dmgRatio) / 100;
  const i64 most = i64{sheet.Stat(TechStat::MostDamage)} * percent(factors.dmgRatio) / 100;
  const SlotStat& texts = GetWeaponSlotStats();
  sheet.Line(texts.stat1name, ToString(least) + (most > least ? "-" + ToString(most) : std::string()));
  if (weapon.special != WeaponEffect::None && sheet.GetLevel() >= i32{weaponEffectLevel})
    sheet.Line(texts.stat2name, weaponPropertiesText[weapon.special]);
  sheet.Space(percent(factors.space));
  sheet.Power(true, count, beam ? mount : Mount::Regular);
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
      if (design.specials[slot] == Special::None) return {};
      return DescribeSpecial(design.specials[slot]);
    case SlotKind::Core:
      if (!design.core[CoreSlotAt(position)]) return {};
      return DescribeCore(CoreSlotAt(position), TechnologyIn(design.core, CoreSlotAt(position)), false);
    case SlotKind::Weapon:
      if (design.weaponTechs[slot] == WeaponTech::None) return {};
      return DescribeWeapon(design.weaponTechs[slot], {design.emplacements[slot], design.mounts[slot]});
    default:
      return {};
  }
}

std::optional<Sheet> DescribeOption(const ScreenPointer& pointer) {
  if (const auto weapon = FindOption(OptionList::Weapons, pointer)) return DescribeWeapon(standardWeapons[*weapon], {});
  if (const auto special = FindOption(OptionList::Specials, pointer))
    return DescribeSpecial(specialOptionTable[*special].special);
  if (const auto core = FindOption(OptionList::Core, pointer))
    return DescribeCore(coreOptionTable[*core].slot, coreOptionTable[*core].technology, true);
  return {};
}

}  // namespace

void ShipDesignComponentInfo(CAsh& game, const ScreenPointer& pointer) {
  std::optional<Sheet> sheet;
  for (int position = 0; position < designPositions && !sheet; ++position)
    if (pointer.IsWithin(GetInfoArea(position))) sheet = DescribePosition(position);
  if (!sheet) sheet = DescribeOption(pointer);
  if (sheet) sheet->Draw(game);
}
