// The help over a screen: numbered marks on its parts, each with an explanation under the pointer. The explanations
// come from "gamedata/help_def.xml", a list for each screen; their places from the layout.
#include <vector>

#include "app/CAsh.h"
#include "data/files/LocaleManager.h"
#include "data/files/XmlDocument.h"
#include "fleet/invasion/Invasion.h"
#include "foundation/Log.h"
#include "foundation/Text.h"
#include "gui/ModalDialogue.h"
#include "gui/controls/Label.h"
#include "screens/common/PageTools.h"
#include "screens/dialogs/ManagedPages.h"
#include "screens/diplomacy/council/CouncilScreen.h"
#include "screens/galaxy_map/MapState.h"
#include "screens/presentation/invasion/InvasionLayout.h"
#include "screens/research_design/DiscoveryScreen.h"
#include "screens/sector/SectorLayout.h"
#include "screens/sector/SectorScreen.h"

namespace managed_interface {

namespace {

// By help screen.
constexpr const char* HelpScreenWindowNames[] = {"wndCustomizeRace",      "wndDiplomacy",       "wndInvasion",
                                                 "wndGalaxyMapView",      "wndNewGame",         "",
                                                 "wndSelectOpponents",    "wndPlanetView",      "wndRelationsView",
                                                 "wndRaceReport",         "wndTechView",        "wndSectorView",
                                                 "wndShipDesign",         "wndStats",           "wndDiscovery",
                                                 "wndPlanetView_Details", "wndGalacticCouncil", "wndSelectRace",
                                                 "wndCustomizeRace1",     "wndCustomizeRace2",  "wndCustomizeRace3",
                                                 "wndRaceStats"};

using HelpDefinitions = std::vector<std::vector<std::string>>;

// Read until it succeeds once.
const HelpDefinitions& GetHelpDefinitions() {
  static HelpDefinitions texts;
  if (!texts.empty()) return texts;
  try {
    XmlDocument document;
    document.Load(LocaleManager::Instance().GetLocalizedPath("gamedata/help_def.xml"), false);
    document.GetRootElement().GetChild("Screens").ForEachChild("Screen", [](XmlElement& screen) {
      texts.emplace_back();
      screen.ForEachChild("Item", [](XmlElement& item) { texts.back().push_back(TrimmedString(item.GetText())); });
    });
  } catch (const std::exception& error) {  // no help window shows
    WriteLog(logs::critical, error.what(), true);
  }
  return texts;
}

// The help's text may cover what a mark belongs to, from its left end on or wholly.
void KeepBesideText(GuiControl& mark, const GuiControl& marked) {
  const GuiControl* text = pAsh->modalDialogue->GetWindow().FindChild("InnerWindow");
  if (!text || !text->Overlaps(mark)) return;
  const float left = text->GetAbsolutePosition().x, right = left + text->GetWidth();
  const bool goesOnRight = marked.GetAbsolutePosition().x + marked.GetWidth() > right;
  mark.SetPosition(goesOnRight ? right : left - mark.GetWidth(), mark.GetPosition().y);
}

// The window with the ships and their orders stands where the player wants it, if there are ships.
void PlaceFleetMarks(const GuiControl& window) {
  const auto& fleet = galaxyMapView::view.taskForcePanelWindow;
  GuiControl *ships = FindIn(&window, "wndAnnotation2"), *orders = FindIn(&window, "wndAnnotation3");
  if (!fleet || !ships || !orders) return;
  for (GuiControl* mark : {ships, orders}) mark->SetVisible(fleet->IsVisible());
  const Vector2 place = fleet->GetAbsolutePosition();
  ships->SetPosition(place.x + fleet->GetWidth() - ships->GetWidth(), place.y + 50);
  // Level with ORDERS: the panel keeps its pixels on a large screen, and the marks grow.
  orders->SetPosition(place.x + 95, place.y + (fleet->GetHeader()->GetHeight() - orders->GetHeight()) / 2);
  for (GuiControl* mark : {ships, orders}) KeepBesideText(*mark, *fleet);
}

// Without a battle there is only the sector's map. The controls at the top keep to the right edge of the screen.
void PlaceSectorMarks(const GuiControl& window) {
  using namespace sector_layout;
  for (const auto& mark : window.GetChildren())
    mark->SetVisible(!AreSectorControlsHidden() || mark->GetName() == "wndAnnotation5");
  const auto placeBelow = [&](const char* name, int x) {
    if (GuiControl* mark = FindIn(&window, name))
      mark->SetPosition(float(x) - mark->GetWidth() / 2 - window.GetAbsolutePosition().x, 40);
  };
  placeBelow("wndAnnotation6", AutoModeRect().left - 25);
  placeBelow("wndAnnotation7", FromRight(45));
}

// BEGIN and END of an invasion stand beside the player's own side.
void PlaceInvasionMarks(const GuiControl& window) {
  const float down =
      float(GetInvasionButtons(DoesPlayerInvade()).beginButtonRect.top - GetInvasionButtons(true).beginButtonRect.top) *
      pageScale;
  for (const char* name : {"wndAnnotation3", "wndAnnotation4"})
    if (GuiControl* mark = FindIn(&window, name))
      mark->SetPosition(mark->GetPosition().x, mark->GetPosition().y + down);
}

void PlaceTechMarks(const GuiControl& window) {
  constexpr int heading = 50;  // below the top of its section
  for (const auto& [name, top] :
       {std::pair{"wndAnnotation1", discovery.breakthroughTop}, {"wndAnnotation2", discovery.refinementTop}})
    if (GuiControl* mark = FindIn(&window, name))
      mark->SetPosition(mark->GetPosition().x, float(top + heading) * pageScale);
}

// The player's envoy and the button to abstain are there only while the council waits for his vote.
void PlaceCouncilMarks(const GuiControl& window) {
  const galacticAllianceView::CouncilState& council = galacticAllianceView::screen;
  GuiControl *envoy = FindIn(&window, "wndAnnotation1"), *abstain = FindIn(&window, "wndAnnotation2");
  if (!envoy || !abstain) return;
  for (GuiControl* mark : {envoy, abstain}) mark->SetVisible(council.session && council.session->IsPlayersTurn());
  if (!council.AbstainButton) return;
  const Vector2 button = council.AbstainButton->GetAbsolutePosition();
  abstain->SetPosition(button.x + council.AbstainButton->GetWidth() - window.GetAbsolutePosition().x,
                       button.y + (council.AbstainButton->GetHeight() - abstain->GetHeight()) / 2);
}

// Those of parts that move or aren't always there; the layout has the places of the others.
void PlaceMarks(HelpTopic topic, const GuiControl& window) {
  switch (topic) {
    case HelpTopic::Invasion:
      return PlaceInvasionMarks(window);
    case HelpTopic::GalaxyMap:
      return PlaceFleetMarks(window);
    case HelpTopic::TacticalCombat:
      return PlaceSectorMarks(window);
    case HelpTopic::Tech:
      return PlaceTechMarks(window);
    case HelpTopic::GalacticCouncil:
      return PlaceCouncilMarks(window);
    default:
      return;
  }
}

void NumberHelpAnnotations(const GuiControl& window, const std::vector<std::string>& texts) {
  std::size_t number = 0;
  auto text = texts.begin();
  for (const auto& child : window.GetChildren()) {
    if (child->GetName().find("wndAnnotation") == std::string::npos || text == texts.end()) continue;
    const std::string& explanation = *text++;
    if (!child->IsVisible()) continue;
    const std::string numberText = ToString(++number);
    SetText(child.get(), "lblNum", numberText);
    if (GuiControl* indicator = FindIn(child.get(), "imgIndicator"))
      indicator->SetTooltip(explanation, "wndAnnotation" + numberText, 350 * pageScale, 0.15f, 0.25f);
  }
}

}  // namespace

bool ConfigureHelpOverlay(ManagedInterface& interface) {
  const auto page = interface.GetPage();
  if (!page) return true;
  const int* screen = interface.GetAttributes().Get<int>("__helpScreen__");
  const HelpDefinitions& texts = GetHelpDefinitions();
  for (int i = 0; i < int(std::size(HelpScreenWindowNames)); ++i) {
    GuiControl* window = *HelpScreenWindowNames[i] ? FindIn(page.get(), HelpScreenWindowNames[i]) : nullptr;
    if (!window) continue;
    const bool shown = screen && *screen == i && std::size_t(i) < texts.size();
    window->SetVisible(shown);
    if (!shown) continue;
    PlaceMarks(HelpTopic(i), *window);
    NumberHelpAnnotations(*window, texts[std::size_t(i)]);
  }
  return true;
}

}  // namespace managed_interface
