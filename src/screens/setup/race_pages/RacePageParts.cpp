#include "screens/setup/race_pages/RacePageParts.h"

#include "data/files/ModManager.h"
#include "data/races/RaceTables.h"
#include "data/texts/TextTables.h"
#include "foundation/Files.h"
#include "foundation/Text.h"
#include "gui/ManagedInterface.h"
#include "gui/Textures.h"
#include "gui/controls/Label.h"
#include "gui/controls/ListBox.h"
#include "gui/controls/TabControl.h"
#include "gui/controls/VideoPlayer.h"
#include "screens/setup/race_pages/RaceConfiguration.h"

void RacePagePart::SetText(const std::string& label, const std::string& text, bool fitSize) const {
  if (auto* found = Find<Label>(label)) found->SetText(text, fitSize);
}

bool ShowsRacePage(const ManagedInterface& interface) {
  return interface.GetInterfaceId() <= ManagedInterface::RaceStatistics;
}

RacePagePart GetCustomizeContent(ManagedInterface& interface) {
  return RacePagePart(interface.FindPageControl<Window>("wndRaceCustomizeContent"));
}

RacePagePart GetCustomizePage(ManagedInterface& interface, CustomizePage page) {
  const auto* tabs = GetCustomizeContent(interface).Find<TabControl>("tbcCustomizationTabs", false);
  return RacePagePart(tabs ? tabs->GetPage(std::size_t(page)).get() : nullptr);
}

void SetTabCaption(const RacePagePart& page, const std::string& caption) {
  const auto* tab = dynamic_cast<TabPage*>(page.GetRoot());
  if (const auto button = tab ? tab->GetTabButton() : nullptr) button->SetText(caption);
}

void FillList(ListBox& list, const std::function<void()>& fill) {
  const float width = list.GetWidth();
  list.Clear();
  fill();
  list.SetWidth(width);
}

void PlayRaceVideo(VideoPlayer* video) {
  if (!video) return;
  const int race = raceConfiguration.selectedRace;
  const std::string film = CombinePath(quorvex_helpers::GetRaceFolder(race), "anims\\diplomacy\\Idle.ogv");
  video->SetVideo(ToForwardSlashes(GetModdedPath(film, false)));
  if (!video->GetClip()) {
    video->SetTexture(FindTexture(racePortraitPaths[std::size_t(race)]));
    FLOATRECT shown{0, 0, 512, 426};
    FitRectToAspect(shown, video->GetWidth(), video->GetHeight());
    video->SetAllRects({int(shown.left), int(shown.top), int(shown.right), int(shown.bottom)});
  }
  video->FadeOut(0);
  video->FadeIn(0.5f);
}

std::string FormatWarning(const std::string& warning) {
  return FormatString("{font colour='E22000'}%1%{font colour='default'}", warning);
}

std::string WithWarning(const std::string& text, const std::string& warning) {
  return text + "``" + FormatWarning(warning);
}

std::string WithPrice(const std::string& text, int price) {
  return text + FormatString(customizeRaceText[RaceText::PointCost], ToString(price));
}
