// Every text of the ship design screen that tells of the design: its name and price, the table of designs, what its
// positions hold, what the lists offer, and the figures below.
#include <algorithm>

#include "app/CAsh.h"
#include "data/Technologies.h"
#include "data/designs/DesignTables.h"
#include "data/texts/TextTables.h"
#include "fleet/designs/DesignEditing.h"
#include "fleet/designs/DesignPrices.h"
#include "fleet/designs/Designs.h"
#include "fleet/ships/CommandPoints.h"
#include "fleet/ships/ShipFigures.h"
#include "foundation/Markup.h"
#include "foundation/Numbers.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "race/money/RaceMoney.h"
#include "race/research/TechFigures.h"
#include "race/research/TechParts.h"
#include "race/research/TechStatLines.h"
#include "screens/common/ScreenDrawing.h"
#include "screens/common/TechDisplay.h"
#include "screens/research_design/DesignScreen.h"
#include "screens/research_design/DesignSlots.h"

namespace {

constexpr u32 highlight = 0xffe5ca, amber = 0xefc47b, faded = 0xa97620, warning = 0x3443d0;
constexpr u32 coreColour = 0x747cff, specialColour = 0x4b9db5;
constexpr int creditUnit = 11;

std::string Join(const std::string& label, const std::string& value) {
  return label + " " + value;
}

// --- Name, price and the table of designs

void DrawHeader(CAsh& game, const ScreenPointer& pointer) {
  if (!game.textEntry.textEntryActive)
    DrawLine(game, ReadText(EditedDesign().name), 33, 64, pointer.IsWithin(nameField) ? highlight : amber, 12);

  const int race = designScreen.viewRace;
  const auto money = [](i64 amount) { return quorvex_helpers::FormatNumber(creditUnit, double(amount)); };
  std::vector<std::string> lines = {Join(shipDesignStatsNames[DesignStatText::Cost],
                                         money(CalculateDesignCost(EditedDesign(), race, GetHullClass(), false)))};
  const bool countsCommand = gameState.commandPointsEnabled;
  if (countsCommand)
    lines.push_back(Join(std::string(specialAbilityEffectsText[AbilityEffectText::CommandPoints]) + ":",
                         ToString(GetDesignCommandPoints(EditedDesign()))));
  if (!designScreen.IsStation())  // which takes a fixed amount, whatever is in it
    lines.push_back(Join(shipDesignStatsNames[DesignStatText::Industry],
                         ToString(CalculateDesignIndustry(GetHullClass(), EditedDesign()))));
  const i64 upkeep = quorvex_helpers::GetDesignUpkeep(EditedDesign(), race);
  lines.push_back(Join(std::string(planetInfoTitles[PlanetInfoText::Maintenance]) + ":",
                       money(WithGovernmentPercent(upkeep, race, GovernmentEffect::MaintenanceCosts))));
  int y = countsCommand ? 91 : 97;
  for (const std::string& line : lines) {
    DrawLine(game, line, 38, y, amber, 10);
    y += 17;
  }
}

void DrawDesignTable(CAsh& game, const ScreenPointer& pointer) {
  const int race = designScreen.viewRace;
  if (designScreen.IsStation()) return DrawLine(game, ReadText(stationDesigns[std::size_t(race)].name), 461, 88, amber);
  for (const ShipType shipClass : allShipClasses) {
    for (const DesignBranch branch : allDesignBranches) {
      const bool current = shipClass == GetHullClass() && branch == designScreen.shipDesignSlot;
      const IntRect area = GetDesignCell(shipClass, branch);
      const bool hovered = pointer.IsWithin(area);
      const SHIP_DESIGN& record = shipDesigns[std::size_t(ShipDesignIndex(race, shipClass, branch))];
      DrawLine(game, FitLine(ReadText(record.name), 9, 118), area.left + 10, 88 + 18 * ToNumber(branch),
               current   ? amber
               : hovered ? highlight
                         : faded);
    }
  }
}

// --- The positions

std::string GetPositionName(int position) {
  switch (GetSlotKind(position)) {
    case SlotKind::Special:
      return GetTechName(TechnologyOf(EditedDesign().specials[position]));
    case SlotKind::Core:
      return GetTechName(TechnologyIn(EditedDesign().core, CoreSlotAt(position)));
    default:
      return GetTechName(TechnologyOf(EditedDesign().weaponTechs[position - firstWeaponPosition]));
  }
}

// What an empty position says while it is chosen or pointed at.
std::string GetEmptyText(int position, bool selected) {
  const SlotKind kind = GetSlotKind(position);
  if (kind == SlotKind::Core) return {};
  if (kind == SlotKind::Special)
    return emptySelectionText[selected ? EmptySelectionText::SelectSpecial : EmptySelectionText::SpecialSlot];
  const int weapon = position - firstWeaponPosition;
  return emptySelectionText[selected      ? EmptySelectionText::SelectWeapon
                            : weapon < 2  ? EmptySelectionText::FrontWeaponSlot
                            : weapon >= 6 ? EmptySelectionText::BackWeaponSlot
                                          : EmptySelectionText::RearWeaponSlot];
}

void DrawPosition(CAsh& game, int position, bool hovered) {
  constexpr int mostLines = 3;
  const bool selected = position == designScreen.selectedSlot;
  std::string text = GetPositionName(position);
  const SlotKind kind = GetSlotKind(position);
  u32 colour = kind == SlotKind::Special ? specialColour : kind == SlotKind::Core ? coreColour : amber;
  if (selected || hovered) colour = highlight;
  if (text.empty() && (selected || hovered)) text = GetEmptyText(position, selected);
  if (text.empty()) return;

  const IntRect& rect = designSlotRects[position];
  const int width = rect.right - rect.left - 10;
  float size = 9;
  const auto measure = [&](const std::string& line) { return MeasureLine(game, line, size, selected); };
  std::vector<std::string> lines = quorvex_helpers::LayoutMarkupText(text, measure, width);
  const bool breaksWord =
      std::ranges::any_of(Split(text, ' '), [&](const auto& word) { return measure(word) > width; });
  if (breaksWord || lines.size() >= mostLines) {  // that many would touch the frame
    size = 8;
    lines = quorvex_helpers::LayoutMarkupText(text, measure, width);
  }
  if (lines.size() > mostLines) lines.resize(mostLines);
  const int lineHeight = lines.size() == mostLines ? 11 : 12;
  int y = (rect.top + rect.bottom) / 2 - int(lines.size()) * lineHeight / 2 + 2;
  for (const std::string& line : lines) {
    DrawLine(game, FitLine(line, size, width, selected), rect.left + 6, y, colour, size, selected);
    y += lineHeight;
  }
}

// How many there are, and the mount or the ammunition.
void DrawWeaponCounters(CAsh& game) {
  for (int weapon = 0; weapon < weaponSlots; ++weapon) {
    const WeaponTech tech = EditedDesign().weaponTechs[weapon];
    if (tech == WeaponTech::None) continue;
    const IntRect& rect = designSlotRects[firstWeaponPosition + weapon];
    const std::string counters[] = {ToString(int{EditedDesign().emplacements[weapon]}),
                                    IsBeam(tech) ? std::string(sd_weaponMountText[EditedDesign().mounts[weapon]])
                                                 : ToString(EditedDesign().ammo[weapon] + 1)};
    const int middles[] = {rect.left - 8, rect.right + 8};
    for (int side = 0; side < 2; ++side)
      DrawLine(game, counters[side], middles[side] - MeasureLine(game, counters[side], 9) / 2,
               (rect.top + rect.bottom) / 2 - 4, highlight);
  }
}

// --- The lists

std::string BuildTechDescription(Technology technology) {
  std::string text = FormatString("{font colour='DAA520'}%1%{font colour='default'}", GetTechName(technology));
  if (const TECHFIELD* record = quorvex_helpers::GetTechMiscName(technology.tech, technology.field))
    text += FormatString("``%1%`", ReadText(record->description));
  for (const std::string& line :
       quorvex_helpers::GetRaceTechStatLines(technology, designScreen.viewRace, GetHullClass()))
    text += "`|" + line;
  return text;
}

struct ListLook {
  u32 offered, absent, idle;  // idle: no position is chosen
  SlotKind kind;
};
constexpr ListLook listLooks[] = {{amber, 0x4c3508, 0xe79e18, SlotKind::Weapon},
                                  {specialColour, 0x1b344d, 0x4a86b5, SlotKind::Special},
                                  {coreColour, 0x000266, 0x5863d0, SlotKind::Core}};

struct OptionTech {
  Technology technology;
  bool fits;
};
OptionTech GetOptionTech(OptionList list, int option) {
  const auto row = std::size_t(option);
  if (list == OptionList::Weapons) {
    const WeaponTech weapon = standardWeapons[row];
    return {TechnologyOf(weapon), CanTakeWeapon(weapon)};
  }
  if (list == OptionList::Core) {
    const CoreOption& core = coreOptionTable[row];
    return {core.technology, CanTakeCore(core)};
  }
  const SpecialOption& special = specialOptionTable[row];
  return {TechnologyOf(special.special), CanTakeSpecial(special)};
}

void DrawOptions(CAsh& game, const ScreenPointer& pointer, OptionList list) {
  const OptionListPlace& place = GetOptionListPlace(list);
  const ListLook& look = listLooks[int(list)];
  const std::vector<int>& options = GetOptions(list);
  const int scroll = list == OptionList::Specials ? designScreen.specialScroll : 0;
  const std::optional<int> hovered = FindOption(list, pointer);
  for (int row = 0; row < place.rows && row + scroll < int(options.size()); ++row) {
    const int option = options[std::size_t(row + scroll)];
    const auto [technology, fits] = GetOptionTech(list, option);
    u32 colour = designScreen.selectedSlot < 0 ? look.idle : look.absent;
    if (fits) colour = hovered == option ? highlight : look.offered;
    const std::string name = FitLine(GetTechName(technology), 9, 160);
    DrawLine(game, name, place.textX, place.top + 7 + 20 * row, colour);
  }
  const int below = int(options.size()) - scroll - place.rows;
  if (scroll > 0 || below > 0) {
    const std::string hint = techInfo[scroll > 0 && below > 0 ? TechInfoText::ScrollUpOrDown
                                      : scroll > 0            ? TechInfoText::ScrollUp
                                                              : TechInfoText::ScrollDown];
    const int middle = (place.zone.left + place.zone.right) / 2;
    DrawLine(game, hint, middle - MeasureLine(game, hint, 8) / 2, place.zone.bottom + 6, look.idle, 8);
  }
}

// Why it is grey in every position.
std::string GetRefusal(OptionList list, int option) {
  const auto row = std::size_t(option);
  const ShipType hull = designScreen.shipDesignClass;
  bool fits = true;
  std::optional<Technology> rival;
  if (list == OptionList::Core) {
    rival = FindRival(EditedDesign(), coreOptionTable[row]);
  } else if (list == OptionList::Weapons) {
    fits = FitsHull(hull, standardWeapons[row]);
  } else {
    fits = FitsHull(hull, specialOptionTable[row]);
    rival = FindRival(EditedDesign(), designScreen.selectedSlot, specialOptionTable[row].special);
  }
  if (fits && !rival) return {};
  const std::string reason = fits ? FormatString(shipDesignNotes[DesignNote::NotBeside], GetTechName(*rival))
                                  : std::string(shipDesignNotes[DesignNote::NotOnThisHull]);
  return FormatString("``{font colour='E22000'}%1%{font colour='default'}", reason);
}

// One text for all lists: what stands under the pointer.
void ShowOptionText(CAsh& game, const ScreenPointer& pointer) {
  std::string text;
  for (const OptionList list : {OptionList::Weapons, OptionList::Specials, OptionList::Core}) {
    if (const std::optional<int> option = FindOption(list, pointer)) {
      text = BuildTechDescription(GetOptionTech(list, *option).technology) + GetRefusal(list, *option);
    }
  }
  constexpr float optionTextWidth = 300;
  designScreen.optionText.Show(game, text, optionTextWidth);
}

// --- The figures below

std::string GetWeaponPowerText() {
  u32 least = 0, sum = 0;
  for (int slot = 0; slot < weaponSlots; ++slot) {
    const WeaponTech tech = EditedDesign().weaponTechs[slot];
    if (tech == WeaponTech::None) continue;
    const u32 power = GetTechPower(TechnologyOf(tech), listHulls[designScreen.shipDesignClass].power,
                                   IsBeam(tech) ? EditedDesign().mounts[slot] : Mount::Regular, false,
                                   EditedDesign().emplacements[slot]);
    if (power > 0) least = least == 0 ? power : std::min(least, power);
    sum += power;
  }
  return ToString(least) + "-" + ToString(sum);
}

// In percent. In the many rounds of a year, bots and living armor mend all that the crew doesn't.
int GetRepairs() {
  const Technology armour = TechnologyIn(EditedDesign().core, CoreSlot::Armor);
  const bool mendsAll = HasSpecial(EditedDesign(), Special::AutoRepairBots) || armour == Tech::BioMechanicalArmor ||
                        armour == Tech::BioEnergyArmor;
  return mendsAll ? 100 : 10;
}

// A station stays where it is.
std::string GetRangeText() {
  if (designScreen.IsStation()) return planetMiscTitles[PlanetMiscText::None];
  return Join(ToString(quorvex_helpers::GetDesignSupplyTurns(EditedDesign())), GxyMiscText[GalaxyMiscText::Turns]);
}

void DrawFigures(CAsh& game) {
  const auto& labels = shipDesignStatsNames;
  const i64 power = GetDesignPowerAvailable(EditedDesign());
  const i64 left = power - quorvex_helpers::GetDesignPowerUsage(false, EditedDesign());
  const i32 space = quorvex_helpers::GetDesignAvailableSpace(EditedDesign());
  const struct {
    int x, y;
    std::string text;
    u32 colour = amber;
    float size = 9;
  } rows[] = {
      {65, 632, labels[DesignStatText::Structure]},
      {75, 647,
       Join(labels[DesignStatText::StructurePoints], ToString(2 * listHulls[designScreen.shipDesignClass].size)) +
           " (x8)"},
      {75, 662, Join(labels[DesignStatText::RepairsPerTurn], ToString(GetRepairs()) + "%")},
      {265, 632, labels[DesignStatText::Weapons]},
      {275, 647, Join(labels[DesignStatText::PowerAvailable], ToString(left) + "/" + ToString(power)),
       left <= 0 ? warning : amber},
      {275, 662, Join(labels[DesignStatText::PowerUsageRange], GetWeaponPowerText())},
      {515, 632, labels[DesignStatText::Supplies]},
      {525, 647, FormatString("%1%: %2%", labels[DesignStatText::Range], GetRangeText())},
      {740, 638, Join(labels[DesignStatText::AvailableSpace], ToString(space)), space < 0 ? warning : amber, 16}};
  for (const auto& row : rows) DrawLine(game, row.text, row.x, row.y, row.colour, row.size);
}

// --- What the buttons beside a weapon are for

void ShowSlotControlTooltips(CAsh& game, const ScreenPointer& pointer) {
  const auto& texts = shipDesignStatsNames;
  std::string text;
  for (int weapon = 0; weapon < weaponSlots; ++weapon) {
    const WeaponTech tech = EditedDesign().weaponTechs[weapon];
    if (tech == WeaponTech::None) continue;
    const auto isOver = [&](SlotControl upper, SlotControl lower) {
      return pointer.IsWithin(GetSlotControl(weapon, upper)) || pointer.IsWithin(GetSlotControl(weapon, lower));
    };
    if (isOver(SlotControl::More, SlotControl::Fewer))
      text = texts[IsBeam(tech) ? DesignStatText::Emplacements : DesignStatText::Launchers];
    if (isOver(SlotControl::MountUp, SlotControl::MountDown))
      text = IsBeam(tech) ? FormatString("%1%``%2%`%3%`%4%", texts[DesignStatText::MountTypes],
                                         texts[DesignStatText::LightMount], texts[DesignStatText::RegularMount],
                                         texts[DesignStatText::HeavyMount])
                          : std::string(texts[DesignStatText::Ammo]);
  }
  designScreen.figureText.Show(game, text);
}

}  // namespace

void ShipDesignHoverInfo(CAsh& game, const ScreenPointer& pointer) {
  DrawHeader(game, pointer);
  DrawDesignTable(game, pointer);
  for (int position = 0; position < designPositions; ++position)
    DrawPosition(game, position, pointer.IsWithin(designSlotRects[position]));
  DrawWeaponCounters(game);
  for (const OptionList list : {OptionList::Weapons, OptionList::Specials, OptionList::Core})
    if (IsListShown(list)) DrawOptions(game, pointer, list);
  DrawFigures(game);
  ShowOptionText(game, pointer);
  ShowSlotControlTooltips(game, pointer);
}
