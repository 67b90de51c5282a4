// The player's mods: which are used, and in what order they count. Changes are stored at once; the program takes them
// up when it starts.
#include <algorithm>
#include <utility>

#include "app/CAsh.h"
#include "data/files/ModManager.h"
#include "data/texts/TextTables.h"
#include "foundation/Files.h"
#include "foundation/GameSettings.h"
#include "foundation/Text.h"
#include "gui/FadeTimes.h"
#include "gui/controls/CheckBox.h"
#include "gui/controls/Label.h"
#include "gui/tables/GridView.h"
#include "screens/common/PageTools.h"
#include "screens/dialogs/InGameWindows.h"
#include "screens/dialogs/ManagedPages.h"
#include "screens/dialogs/options/OptionsMenu.h"

namespace managed_interface {

namespace {

bool restartRequired = false;

// A restart would bring nothing of a change that isn't stored.
void ReportChange(bool stored) {
  restartRequired = restartRequired || stored;
  if (!stored)
    ShowNotice("Mods Not Saved", "The list of mods could not be written. This change will be lost when the game ends.");
}

void ConfigureOptionRow(const GuiControl& parent, const std::string& rowName, const std::string& label, bool checked,
                        const std::string& tooltip, bool autoSize, std::function<void(bool)> change) {
  const OptionRow row = FindOptionRow(&parent, rowName, label);
  if (!row.box) return;
  if (row.label && !autoSize) {
    row.label->SetWidth(row.row->GetWidth() - row.label->GetPosition().x);
    row.label->SetAllowTruncation(true);
  }
  row.box->SetChecked(checked, true);
  if (!tooltip.empty()) SetRowTooltip(row, tooltip, tooltip + "lblName", tooltip + "chkOption");
  SetChange(row.box,
            [change = std::move(change)](GuiControl* box) { change(static_cast<CheckBox*>(box)->IsChecked()); });
}

void SetModsDisabledOverlay(ManagedInterface& interface, bool disabled) {
  FadeControl(interface.FindPageControl<GuiControl>("wndDisabledOverlay"), disabled);
}

// The places of the listed mods in the manager's list, in its order.
std::vector<std::size_t> GetListedMods() {
  std::vector<std::size_t> listed;
  const ModManager& manager = ModManager::Instance();
  manager.ForEachAvailableMod([&](const ModInfo& mod) { listed.push_back(std::size_t(&mod - manager.mods.data())); });
  return listed;
}

bool BuildModGrid(ManagedInterface& interface);

void SwapModOrder(ManagedInterface& interface, std::size_t row, std::size_t target) {
  const std::vector<std::size_t> listed = GetListedMods();
  if (row >= listed.size() || target >= listed.size()) return;
  ModManager& manager = ModManager::Instance();
  std::swap(manager.mods[listed[row]].order, manager.mods[listed[target]].order);
  ReportChange(manager.SortAndSave());
  interface.frameTasks.insert(BuildModGrid);
  interface.deferredActions.push_back([target](ManagedInterface& shown) {
    if (auto* grid = shown.FindPageControl<GridView>("gvMods")) {
      grid->SetSelectedRow(unsigned(target), false);
      grid->BringIntoView(unsigned(target));
    }
    return true;
  });
}

void ConfigureSortOrder(ManagedInterface& interface, std::size_t row) {
  const std::size_t count = GetListedMods().size();
  const auto connect = [&](const char* name, bool possible, std::size_t target) {
    auto* arrow = interface.FindPageControl<GuiControl>(name);
    if (!arrow) return;
    arrow->SetVisible(possible);
    SetClick(arrow, [&interface, row, target](GuiControl*) {
      SwapModOrder(interface, row, target);
      return true;
    });
  };
  connect("imgMoveUp", row > 0 && row < count, row - 1);
  connect("imgMoveDown", row + 1 < count, row + 1);
}

void SetModEnabled(std::size_t place, bool enabled) {
  ModManager& manager = ModManager::Instance();
  if (place >= manager.mods.size()) return;
  manager.mods[place].enabled = enabled;
  ReportChange(manager.SaveModsXml());
}

void ConfigureWebsiteLabel(GuiControl& label, const std::string& address) {
  constexpr float widest = 400;
  SetClick(&label, [address](GuiControl*) {
    OpenUrl(address);
    return true;
  });
  label.SetTooltip(address, address, widest, hoverDelay, standardFade);
}

std::string GetShownName(const ModInfo& mod) {
  return mod.name.empty() ? mod.modDir : mod.name;
}

void AddModRow(DataTable& table, std::size_t place) {
  const ModInfo& mod = ModManager::Instance().mods[place];
  DataCell name = gridViewHelpers::MakeItemCell(GetShownName(mod)),
           description = gridViewHelpers::MakeItemCell(mod.description),
           details = gridViewHelpers::MakeItemCell(mod.author);
  name.bindings["wndModEnabling/lblName"].properties["text"] = GetShownName(mod);
  gridViewHelpers::SetControlHandler(name.bindings["wndModEnabling"], [place](GuiControl* row) {
    if (const auto found = ModManager::Instance().GetModInfo(unsigned(place)))
      ConfigureOptionRow(*row->GetParent(), "wndModEnabling", GetShownName(*found), found->enabled,
                         GetShownName(*found), false, [place](bool enabled) { SetModEnabled(place, enabled); });
  });
  description.bindings["txtDescription"].properties["text"] = mod.description;
  // What the mod doesn't say of itself has no line.
  const auto tell = [&details](const char* label, const char* format, const std::string& value, ModdingText title) {
    details.bindings[label].properties["text"] = value.empty() ? "" : FormatString(format, value, moddingMenu[title]);
  };
  tell("lblAuthor", "%2%: %1%", mod.author, ModdingText::Author);
  tell("lblModVersion", "%2% %1%", mod.modVersion, ModdingText::Version);
  tell("lblGameVersion", "%2%%1%", mod.gameVersion, ModdingText::BuiltFor);
  details.bindings["lblWebsite"].properties["text"] = mod.website;
  gridViewHelpers::SetControlHandler(details.bindings["lblWebsite"], [address = mod.website](GuiControl* label) {
    ConfigureWebsiteLabel(*label, address);
  });
  table.rows.AddNew()->AddCell(name)->AddCell(description)->AddCell(details);
}

bool BuildModGrid(ManagedInterface& interface) {
  auto* grid = interface.FindPageControl<GridView>("gvMods");
  if (!grid) return true;
  const auto table = std::make_shared<DataTable>();
  for (const ModdingText title : {ModdingText::Name, ModdingText::Descriptions, ModdingText::Details})
    gridViewHelpers::AddHeaderColumn(*table, moddingMenu[title])
        .Set("__sorting__", MakeSort(gridViewHelpers::NullSort()));
  for (const std::size_t place : GetListedMods()) AddModRow(*table, place);
  grid->SetSelectionChangedHandler([&interface](unsigned row, const std::shared_ptr<DataRow>& data) {
    if (data) ConfigureSortOrder(interface, row);
  });
  grid->table = table;
  grid->LayoutRows();
  return true;
}

bool CloseModding(ManagedInterface& interface) {
  const auto hide = [](ManagedInterface& shown) { shown.Hide(standardFade); };
  if (std::exchange(restartRequired, false)) {
    ShowRestartNotice(interface, hide);
  } else {
    hide(interface);
  }
  return true;
}

// Nothing to open without an address.
void ConfigureForumButton(ManagedInterface& interface) {
  auto* button = interface.FindPageControl<GuiControl>("btnGetMods");
  const std::string address = pAsh->preferences->GetString("ModForum");
  if (!button) return;
  button->SetVisible(!address.empty());
  button->SetTooltip(address, "GET_MODS_TT", std::nullopt, hoverDelay, standardFade);
  SetClick(button, [address](GuiControl*) {
    OpenUrl(address);
    return true;
  });
}

}  // namespace

bool ConfigureModding(ManagedInterface& interface) {
  const auto page = interface.GetPage();
  if (!page) return true;
  ModManager& manager = ModManager::Instance();
  ConfigureOptionRow(*page, "wndEnableAllMods", moddingMenu[ModdingText::Enabled], manager.active, "", true,
                     [&interface, &manager](bool active) {
                       const bool changed = std::exchange(manager.active, active) != active;
                       ReportChange(!changed || manager.SaveModsXml());
                       SetModsDisabledOverlay(interface, !active);
                     });
  SetModsDisabledOverlay(interface, !manager.active);
  BuildModGrid(interface);
  ConfigureSortOrder(interface, 0);
  SetText(page.get(), "Title", moddingMenu[ModdingText::Title]);
  for (const char* name : {"HeaderCloseButton", "btnClose"})
    SetClick(interface.FindPageControl<GuiControl>(name),
             [&interface](GuiControl*) { return CloseModding(interface); });
  ConfigureForumButton(interface);
  return true;
}

}  // namespace managed_interface
