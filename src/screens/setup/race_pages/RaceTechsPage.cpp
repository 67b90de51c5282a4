// The third page of the customisation: the technologies that the race begins with, and at which level.
#include <algorithm>
#include <limits>

#include "data/Technologies.h"
#include "data/races/AttributePointManager.h"
#include "data/texts/TextTables.h"
#include "foundation/Text.h"
#include "gui/FadeTimes.h"
#include "gui/ManagedInterface.h"
#include "gui/controls/Label.h"
#include "gui/layouts/ThemeRegistry.h"
#include "race/research/TechFigures.h"
#include "race/research/TechStatLines.h"
#include "screens/setup/race_pages/RaceConfiguration.h"
#include "screens/setup/race_pages/RacePageParts.h"
#include "screens/setup/race_pages/RaceTechItem.h"

namespace {

constexpr i32 notChosen = techNeedsBreakthrough, highestLevel = 3;
constexpr int headingTheme = 1;

// A removal changes the lists, but not the place where the player is reading.
bool suppressTechScroll = false;

std::vector<i32>& GetLevels(ResearchField field) {
  return raceConfiguration.workingRace.startingTechs[field];
}

const TECHFIELD& GetTechnology(ResearchField field, std::size_t tech) {
  return technologyTables[field][tech + 1];
}

struct TechEntry {
  std::size_t tech;
  i32 level;  // to show
};

// --- What the lists hold

std::vector<TechEntry> CollectChosenTechs(ResearchField field) {
  std::vector<TechEntry> entries;
  const std::vector<i32>& levels = GetLevels(field);
  for (std::size_t i = 0; i < levels.size(); ++i)
    if (levels[i] >= 0) entries.push_back({i, levels[i]});
  std::ranges::stable_sort(
      entries, {}, [field](const TechEntry& entry) { return std::string_view(GetTechnology(field, entry.tech).name); });
  return entries;
}

// Each at its next level, the kinds of technology one after the other.
std::vector<TechEntry> CollectAvailableTechs(ResearchField field) {
  std::vector<TechEntry> entries;
  const std::vector<i32>& levels = GetLevels(field);
  for (std::size_t i = 0; i < levels.size(); ++i)
    if (levels[i] >= notChosen && levels[i] < highestLevel) entries.push_back({i, std::max(levels[i] + 1, 1)});
  std::ranges::stable_sort(entries, {}, [field](const TechEntry& entry) {
    const TECHFIELD& technology = GetTechnology(field, entry.tech);
    return std::pair(technology.componentKind, std::string_view(technology.name));
  });
  return entries;
}

void AppendTechStats(std::string& text, ResearchField field, const TechEntry& entry, i32 level, RaceText caption) {
  const std::vector<std::string> lines = quorvex_helpers::GetTechStatLines({field, int(entry.tech) + 1}, int(level));
  if (lines.empty()) return;
  text += FormatString("``{font colour='DAA520'}%1%{font colour='default'}", customizeRaceText[caption]);
  for (const std::string& line : lines) text += "`|" + line;
}

std::string DescribeEntry(const RecordTable<TECHFIELD>& table, const TechEntry& entry, bool upgrade) {
  std::string text = table[entry.tech + 1].description;
  const std::optional<ResearchField> field = quorvex_helpers::GetTechFieldIndex(table.data());
  if (!field) return text;
  if (upgrade && entry.level > 1) AppendTechStats(text, *field, entry, entry.level - 1, RaceText::CurrentLevel);
  AppendTechStats(text, *field, entry, entry.level, upgrade ? RaceText::NextLevel : RaceText::CurrentLevel);
  return text;
}

// --- Items

void AddGap(ListBox& list, const std::string& text = " ") {
  const auto gap = list.AddItem(text);
  gap->SetInteractive(false);
  gap->SetPressed(false);
}

void AddHeading(ListBox& list, const std::string& text) {
  const auto heading = list.AddItem(text);
  heading->GetTheme() = ThemeRegistry::Instance().GetItemTheme(headingTheme);
  heading->ApplyTheme();
  heading->SetInteractive(false);
  heading->SetPressed(false);
}

// An available technology costs the step to its next level, a chosen one what it has cost in all.
std::shared_ptr<ListItem> AddTechItem(ListBox& list, ResearchField field, const TechEntry& entry, bool upgrade) {
  const TECHFIELD& technology = GetTechnology(field, entry.tech);
  int price = TechLevelCost(technology, entry.level);
  if (upgrade) price -= TechLevelCost(technology, entry.level - 1);
  const std::string text =
      FormatString(customizeRaceText[RaceText::NameAndLevel], technology.name, ToString(entry.level));
  const auto item = list.AddItem(WithPrice(text, price));
  item->GetAttributes().Set("__tech__", RaceTechItem{field, entry.tech, price});
  const std::string help = DescribeEntry(technologyTables[field], entry, upgrade);
  std::string reason = customizeRaceText[RaceText::InsufficientPoints];
  if (!upgrade) {
    const auto removal = managed_interface::CheckTechRemoval(GetLevels(field), field, entry.tech);
    item->SetEnabled(entry.level > 0 && !removal.blocked);  // what is only open for research can't be given back
    reason = removal.message;
  }
  item->SetTooltip(help, text, 300 * pageScale, hoverDelay, standardFade);
  item->SetDisabledTooltip(reason.empty() ? help : WithWarning(help, reason), text, 300 * pageScale, hoverDelay,
                           standardFade);
  return item;
}

void AddTechItems(ListBox& list, ResearchField field) {
  FillList(list, [&] {
    std::optional<ComponentKind> kind;
    for (const TechEntry& entry : CollectAvailableTechs(field)) {
      const ComponentKind own = GetTechnology(field, entry.tech).componentKind;
      if (kind && *kind != own) AddGap(list);
      kind = own;
      AddTechItem(list, field, entry, true);
    }
  });
}

void AddSelectedTechs(ListBox& list) {
  FillList(list, [&] {
    for (const ResearchField field : allResearchFields) {
      AddHeading(list, ToUpperCopy(techFields[field]));
      for (const TechEntry& entry : CollectChosenTechs(field)) AddTechItem(list, field, entry, false);
      AddGap(list);
    }
  });
}

// --- What the player does

struct TechLists {
  ManagedInterface& interface;
  ListBox *available, *categories, *chosen;
};

void ShowFieldTechs(const TechLists& lists) {
  AddTechItems(*lists.available,
               allResearchFields[std::min<std::size_t>(lists.categories->GetSelectedIndex(), researchFields - 1)]);
  lists.interface.frameTasks.insert(managed_interface::RefreshPoints);
}

void ScrollSelectedToTech(const TechLists& lists) {
  const auto selected = lists.available->GetSelectedItem();
  const RaceTechItem* tech = selected ? GetRaceTechItem(*selected) : nullptr;
  if (suppressTechScroll || !tech) return;
  for (std::size_t i = 0; i < lists.chosen->GetItemCount(); ++i) {
    const auto item = lists.chosen->GetItem(i);
    const RaceTechItem* other = GetRaceTechItem(*item);
    if (other && other->field == tech->field && other->tech == tech->tech) return item->ScrollIntoView();
  }
}

// What a technology without a chosen level is to the race: open for research, or only there by a breakthrough. The
// template that is edited may hold a level already, but it was made from the race's first one.
i32 GetLevelBelowFirst(const RaceTechItem& item) {
  const RaceTemplate* standard = GetStandardTemplate();
  if (!standard) return notChosen;
  const std::vector<i32>& levels = standard->startingTechs[item.field];
  return item.tech < levels.size() && levels[item.tech] == 0 ? 0 : notChosen;
}

void ChangeLevel(const TechLists& lists, const ListBox& list, bool raise) {
  const auto selected = list.GetSelectedItem();
  const RaceTechItem* item = selected ? GetRaceTechItem(*selected) : nullptr;
  if (!item) return;
  i32& level = GetLevels(item->field)[item->tech];
  if (raise) {
    level = std::max(level + 1, 1);
  } else {
    if (level < 1) return;
    level = level > 1 ? level - 1 : GetLevelBelowFirst(*item);
    suppressTechScroll = true;
  }
  lists.interface.frameTasks.insert(managed_interface::BuildTechsPage);
}

void RestorePlace(ListBox& list, std::size_t selected, float offset) {
  if (list.GetItemCount() == 0) return;
  list.SelectItem(selected);
  list.SetVerticalScrollOffset(offset);
}

}  // namespace

managed_interface::TechRemoval managed_interface::CheckTechRemoval(const std::vector<i32>& levels, ResearchField field,
                                                                   std::size_t tech) {
  const TECHFIELD& technology = GetTechnology(field, tech);
  if (tech >= levels.size() || levels[tech] > 1) return {};
  if (technology.required) return {true, FormatString(customizeRaceText[RaceText::TechRequired], technology.name)};
  constexpr ComponentKind neededKinds[] = {ComponentKind::Engine, ComponentKind::Generator, ComponentKind::Armor,
                                           ComponentKind::HandWeapon};
  constexpr WeaponType neededWeapons[] = {WeaponType::Bomb, WeaponType::Beam, WeaponType::Projectile};
  const auto getWeaponType = [](const TECHFIELD& weapon) { return listWeapons[WeaponRow(weapon.componentIndex)].type; };
  const ComponentKind kind = technology.componentKind;
  const WeaponType weaponType = kind == ComponentKind::ShipWeapon ? getWeaponType(technology) : WeaponType::None;
  const bool needed = std::ranges::count(neededKinds, kind) > 0 || std::ranges::count(neededWeapons, weaponType) > 0;
  if (!needed) return {};
  for (std::size_t other = 0; other < levels.size(); ++other) {
    const TECHFIELD& candidate = GetTechnology(field, other);
    if (other != tech && levels[other] > 0 && candidate.componentKind == kind &&
        (kind != ComponentKind::ShipWeapon || getWeaponType(candidate) == weaponType))
      return {};
  }
  const char* name = kind == ComponentKind::ShipWeapon ? weaponTypeName[weaponType] : techTypeName[kind];
  return {true, FormatString(customizeRaceText[RaceText::TechOfKindRequired], technology.name, name)};
}

bool managed_interface::BuildTechsPage(ManagedInterface& interface) {
  if (!ShowsRacePage(interface)) return true;
  const RacePagePart page = GetCustomizePage(interface, CustomizePage::Techs);
  const TechLists lists{interface, page.Find<ListBox>("lbAvailableTechsData"), page.Find<ListBox>("lbCategoryTabs"),
                        page.Find<ListBox>("lbSelectedTechsData")};
  if (!lists.available || !lists.categories || !lists.chosen) return true;
  const std::size_t category = lists.categories->GetSelectedIndex();
  const std::size_t available = lists.available->GetSelectedIndex(), chosen = lists.chosen->GetSelectedIndex();
  const float availableOffset = lists.available->GetVerticalScrollOffset(),
              chosenOffset = lists.chosen->GetVerticalScrollOffset();
  SetTabCaption(page, customizeRaceText[RaceText::Techs]);
  SetHomeworldPicture(interface, *page.GetRoot());
  page.SetText("lblAvailableTechs", customizeRaceText[RaceText::AvailableTechs]);
  page.SetText("lblSelectedTechs", customizeRaceText[RaceText::SelectedTechs]);
  page.SetText("lblInstructions", customizeRaceText[RaceText::DoubleClickHint]);

  lists.available->onSelectionChanged = [lists](std::size_t) { ScrollSelectedToTech(lists); };
  lists.available->onItemDoubleClick = [lists](std::size_t) { ChangeLevel(lists, *lists.available, true); };
  lists.chosen->onItemDoubleClick = [lists](std::size_t) { ChangeLevel(lists, *lists.chosen, false); };
  lists.categories->onSelectionChanged = [lists](std::size_t) { ShowFieldTechs(lists); };
  FillList(*lists.categories, [&] {
    for (const ResearchField field : allResearchFields) lists.categories->AddItem(techFields[field]);
  });
  AddSelectedTechs(*lists.chosen);
  lists.categories->SelectItem(category);
  RestorePlace(*lists.chosen, chosen, chosenOffset);
  RestorePlace(*lists.available, available, availableOffset);
  suppressTechScroll = false;
  interface.frameTasks.insert(RefreshPoints);
  return true;
}
