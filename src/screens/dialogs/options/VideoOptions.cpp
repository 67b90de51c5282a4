// Window, pictures and films. All but the films' quality waits for the next start of the program.
#include <algorithm>
#include <vector>

#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "foundation/GameSettings.h"
#include "foundation/Text.h"
#include "gui/controls/CheckBox.h"
#include "gui/controls/DropDownList.h"
#include "gui/controls/TabControl.h"
#include "platform/Window.h"
#include "screens/common/PageTools.h"
#include "screens/dialogs/options/OptionsMenu.h"

namespace managed_interface {

namespace {

constexpr const char* itemValue = "__SettingData__";
constexpr int windowModes = 3;

void RequireRestart(GuiControl*) {
  OptionsRestartRequired = true;
}

// The size that is set is always among them, or accepting the page would change it unasked. So is the one that every
// player begins with, although it is lower than the others.
std::vector<std::string> GetDisplayModeTexts(const std::string& current) {
  constexpr int leastWidth = 1024, leastHeight = 768;
  GameSettings defaults;
  defaults.Load("DefaultQuorvex.ini", "", false);
  std::vector<std::string> texts{current, defaults.GetString("DisplayMode")};
  std::erase(texts, "");
  for (const platform::DisplayMode& mode : platform::GetDisplayModes())
    if (mode.width >= leastWidth && mode.height >= leastHeight)
      texts.push_back(FormatString("%1%x%2%", ToString(mode.width), ToString(mode.height)));
  std::sort(texts.begin(), texts.end());
  texts.erase(std::unique(texts.begin(), texts.end()), texts.end());
  return texts;
}

void PopulateDisplayModes(DropDownList& list) {
  const std::string current = pAsh->preferences->GetString("DisplayMode");
  for (const std::string& text : GetDisplayModeTexts(current)) {
    const auto item = list.AddItem(text);
    item->GetAttributes().Set(itemValue, std::string(text));
    if (text == current) item->Select();
  }
  list.SetSelectionChangedHandler([](int) { RequireRestart(nullptr); });
}

void PopulateCinematicQuality(DropDownList& list) {
  const bool current = pAsh->preferences->GetBool("Preference_HDVideos");
  for (const bool hd : {false, true})
    list.AddItem(optionsText[hd ? OptionsText::Video1080p : OptionsText::Video720p])
        ->GetAttributes()
        .Set(itemValue, bool(hd));
  list.SelectItemWhere([current](ListItem& item) {
    const bool* hd = item.GetAttributes().Get<bool>(itemValue);
    return hd && *hd == current;
  });
}

void PopulateTextureQuality(DropDownList& list) {
  int quality = 3;
  pAsh->preferences->GetInt("Preference_TextureQuality", quality);
  for (int i = 1; i <= 3; ++i) list.AddItem(qualityLevels[i]);
  list.SelectItem(quality >= 1 && quality <= 3 ? std::size_t(quality - 1) : 0);
  list.SetSelectionChangedHandler([](int) { RequireRestart(nullptr); });
}

CheckBox* FindWindowModeBox(const GuiControl& page, int mode) {
  return FindIn<CheckBox>(FindIn(&page, "wndWindowMode" + ToString(mode)), "chkOption");
}

void ConfigureWindowModeRows(const GuiControl& page) {
  const GameSettings& settings = *pAsh->preferences;
  const int current = settings.GetBool("Preference_Fullscreen")           ? 2
                      : settings.GetBool("Preference_WindowedBorderless") ? 1
                                                                          : 0;
  for (int mode = 0; mode < windowModes; ++mode) {
    const GuiControl* row = FindIn(&page, "wndWindowMode" + ToString(mode));
    SetText(row, "lblText", optionsText[OptionsText(ToNumber(OptionsText::Windowed) + mode)]);
    CheckBox* box = FindWindowModeBox(page, mode);
    BindCheckBoxLabel(FindIn<Label>(row, "lblText"), box);
    if (box) box->SetChecked(mode == current, true);
    SetChange(box, RequireRestart);
  }
}

void ApplyWindowMode(const GuiControl& page) {
  for (int mode = 0; mode < windowModes; ++mode) {
    const CheckBox* box = FindWindowModeBox(page, mode);
    if (!box || !box->IsChecked()) continue;
    pAsh->preferences->SetBool("Preference_WindowedBorderless", mode == 1);
    pAsh->preferences->SetBool("Preference_Fullscreen", mode == 2);
    return;
  }
}

template <class T>
const T* GetChosenValue(const GuiControl& page, const char* name) {
  const auto* list = FindIn<DropDownList>(&page, name);
  const auto item = list ? list->GetSelectedItem() : nullptr;
  return item ? item->GetAttributes().Get<T>(itemValue) : nullptr;
}

}  // namespace

bool ConfigureVideoOptions(TabControl& tabs) {
  const GuiControl* page = FindTabPage(&tabs, 1, optionsText[OptionsText::Video]);
  if (!page) return true;
  struct Choice {
    const char *label, *list;
    OptionsText text;
    void (*fill)(DropDownList&);
  };
  for (const Choice& choice :
       {Choice{"lblResolution", "ddlResolution", OptionsText::Resolution, PopulateDisplayModes},
        Choice{"lblCinematicsQuality", "ddlCinematicsQuality", OptionsText::CinematicQuality, PopulateCinematicQuality},
        Choice{"lblTextureQuality", "ddlTextureQuality", OptionsText::TextureQualityTooltip, PopulateTextureQuality}}) {
    SetText(page, choice.label, optionsText[choice.text]);
    if (auto* list = FindIn<DropDownList>(page, choice.list)) choice.fill(*list);
  }
  ConfigureWindowModeRows(*page);
  SetText(page, "lblVSync", optionsText[OptionsText::VSync]);
  auto* sync = FindIn<CheckBox>(page, "chkVSync");
  BindCheckBoxLabel(FindIn<Label>(page, "lblVSync"), sync);
  if (sync) sync->SetChecked(pAsh->preferences->GetBool("Preference_VSyncEnabled"), true);
  SetChange(sync, RequireRestart);
  return true;
}

void ApplyVideoOptions(const GuiControl& page) {
  GameSettings& settings = *pAsh->preferences;
  if (const bool* hd = GetChosenValue<bool>(page, "ddlCinematicsQuality")) settings.SetBool("Preference_HDVideos", *hd);
  if (const auto* mode = GetChosenValue<std::string>(page, "ddlResolution")) settings.SetString("DisplayMode", *mode);
  if (const auto* quality = FindIn<DropDownList>(&page, "ddlTextureQuality"))
    settings.SetString("Preference_TextureQuality", ToString(quality->GetSelectedIndex() + 1));
  if (const auto* sync = FindIn<CheckBox>(&page, "chkVSync"))
    settings.SetBool("Preference_VSyncEnabled", sync->IsChecked());
  ApplyWindowMode(page);
}

}  // namespace managed_interface
