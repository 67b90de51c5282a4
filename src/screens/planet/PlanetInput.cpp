#include "screens/planet/PlanetInput.h"

#include <algorithm>
#include <vector>

#include "app/CAsh.h"
#include "app/ScreenTable.h"
#include "app/TextEntry.h"
#include "data/ObjectFields.h"
#include "foundation/Screen.h"
#include "foundation/Signals.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/PlanetQueries.h"
#include "galaxy/RaceEvent.h"
#include "galaxy/Races.h"
#include "gui/ManagedInterface.h"
#include "gui/MessageOverlay.h"
#include "gui/ModalDialogue.h"
#include "gui/Tooltip.h"
#include "race/CRace.h"
#include "race/building/ShipQueueSlot.h"
#include "race/colonies/Outputs.h"
#include "screens/dialogs/DeveloperPanel.h"
#include "screens/planet/BuildingPrompts.h"
#include "screens/planet/GovernorPages.h"
#include "screens/planet/PlanetFrame.h"
#include "screens/planet/PlanetLayout.h"
#include "screens/planet/PlanetPainter.h"
#include "screens/planet/PlanetPanels.h"
#include "screens/planet/PlanetScene.h"
#include "screens/planet/PlanetScreen.h"
#include "screens/presentation/VideoScreen.h"
#include "screens/research_design/DesignScreen.h"

namespace {

constexpr const char *selectionSound = "uiSelectionClick", *navigationSound = "uiNavigationClick";

// --- The lists that can lie over the screen

template <class Offer>
bool OfferToLists(CAsh& game, Offer offer) {
  const auto lists = game.GetInterfaceWindow();
  return lists && lists->IsVisible() && offer(*lists);
}

void ToggleLists(CAsh& game, int tab) {
  if (const auto lists = game.GetInterfaceWindow()) lists->Toggle(ManagedInterface::ManagementLists, tab);
}

void PlanetViewLSelectionDown(CAsh& game, const PointerPlace& place, bool doubleClick) {
  planetScreen.planetGuiHasLeftPress =
      OfferToLists(game, [&](GuiControl& lists) { return lists.OnLeftButton(place.x, place.y, true, doubleClick); });
  planetScreen.planetViewLeftButtonDown = !planetScreen.planetGuiHasLeftPress;
}

// --- Designs and the strip of planets

void CommitOpenEntry(CAsh& game) {
  if (game.textEntry.textEntryActive) game.TextEntryOnChar(enterCharacter);
}

// Of the colony's owner. Without a choice it shows what was shown last.
void OpenDesigns(CAsh& game, std::optional<DesignChoice> choice = {}) {
  const int race = FindPlanet(planetScreen.planetViewPlanetId)->owner;
  game.PlayInterfaceSound(navigationSound);
  SetScreen(Screen::ShipDesign);
  ShipDesignView(game, race, choice);
}

u32 FindStripPlanet(int x) {
  const u32 viewed = planetScreen.planetViewPlanetId;
  const std::span<const u32> planets = PlanetsOf(*FindStar(FindPlanet(viewed)->starId));
  for (std::size_t i = 0; i < planets.size(); ++i) {
    const StripCell cell = GetStripCell(int(i));
    if (x > cell.left && x < cell.GetRight()) return planets[i];
  }
  return viewed;
}

// --- Names

void BeginNaming(CAsh& game, PlanetScreenState::NameTarget target, IntPoint place) {
  game.PlayInterfaceSound(selectionSound);
  planetScreen.nameEntryTarget = target;
  OpenTextEntry(game, place.x, place.y);
}

void NameNewSystem(CAsh& game, const std::string& present) {
  constexpr IntPoint inBox{starNameBoxPoint.x + 40, starNameBoxPoint.y + 104};
  planetScreen.nameEntryTarget = PlanetScreenState::starName;
  OpenTextEntry(game, inBox.x, inBox.y, present);
  planetScreen.hasClickOpened = true;
}

// The colony, or the survey of its planet.
void OpenByClick(CAsh& game, bool managed) {
  game.PlanetView(planetScreen.planetViewPlanetId, managed, false);
  planetScreen.hasClickOpened = true;
}

// The first colony of a system may give it a name; then, or at once, the colony opens.
void AnswerNotice(CAsh& game, PLANET_DEF& planet) {
  const u32 planetId = planetScreen.planetViewPlanetId;
  const STAR_DEF& star = *FindStar(planet.starId);
  const bool isNamed = std::ranges::any_of(PlanetsOf(star), [&](u32 id) {
    const PLANET_DEF* other = FindPlanet(id);
    return other && id != planetId && other->owner >= 0;
  });
  const bool isOwn = planet.owner == GetPlayerId();  // it may have been lost meanwhile
  if (isOwn && !isNamed) return NameNewSystem(game, ReadText(star.name));
  SetNewColonyNoticeDue(planet, false);
  OpenByClick(game, true);
  FireRaceEvent("OnNewlyColonizedPlanetView_AfterNameChange", {{"systemName", ReadText(star.name)},
                                                               {"planetName", quorvex_helpers::GetPlanetName(planetId)},
                                                               {"planetId", ToString(planetId)},
                                                               {"starId", ToString(planet.starId)}});
}

void CommitPlanetViewName(CAsh& game, const std::string& text) {
  const u32 planetId = planetScreen.planetViewPlanetId;
  PLANET_DEF& planet = *FindPlanet(planetId);
  if (planetScreen.nameEntryTarget == PlanetScreenState::planetName) {
    CopyText(planet.name, text);
  } else {
    CopyText(FindStar(planet.starId)->name, text);
  }
  if (IsNewColonyNoticeDue(planet)) {
    SetNewColonyNoticeDue(planet, false);
    game.PlanetView(planetId, true, false);
  }
  FireRaceEvent("OnColonyNameChange");
  RefreshColonyList();
}

// --- Orders of a colony

bool PlanetQueueClick(u32 planetId, int x, int y) {
  struct Button {
    IntRect ShipQueueLayout::*rect;
    bool (ShipQueueSlot::*press)();
  };
  constexpr Button buttons[] = {{&ShipQueueLayout::row, &ShipQueueSlot::ChooseNextDesign},
                                {&ShipQueueLayout::minus, &ShipQueueSlot::Remove},
                                {&ShipQueueLayout::plus, &ShipQueueSlot::Add},
                                {&ShipQueueLayout::rush, &ShipQueueSlot::ToggleRush}};
  for (const ShipType type : allShipClasses) {
    ShipQueueSlot slot(planetId, type);
    for (const Button& button : buttons) {
      if (IsInside(shipQueueRows[type].*button.rect, x, y)) return slot.IsOpen() && (slot.*button.press)();
    }
  }
  return false;
}

// True: the click is to be heard.
bool ClickBuildings(u32 planetId, int x, int y) {
  for (const Building kind : allBuildings) {
    const BuildingColumnLayout layout = GetBuildingLayout(kind);
    ColonyBuilding building(planetId, kind);
    if (IsInside(layout.cross, x, y)) return PromptCancelOrDestroyBuilding(building);
    if (building.IsBusy() && IsInside(layout.rush, x, y)) {
      building.ToggleRush();
      return !building.IsCivilian() && building.HasNextLevel();
    }
    if (IsInside(layout.slot, x, y)) return building.Start();
  }
  return false;
}

void StepEcology(u32 planetId) {
  EcologyPolicy& policy = FindPlanet(planetId)->environmentPolicy;
  if (!IsEcologyOptionAvailable(planetId, policy)) return;  // what is no longer offered stays until the turn ends it
  do policy = GetNextPolicy(policy);
  while (!IsEcologyOptionAvailable(planetId, policy));
  if (const CRace* owner = FindColonyOwner(*FindPlanet(planetId))) AssignWorkforce(*owner, planetId);
}

// True: the click has found its aim.
bool ClickNavigation(CAsh& game, int x, int y) {
  if (IsInside(designButtonRect, x, y)) {
    OpenDesigns(game);
  } else if (IsInside(returnButtonRect, x, y)) {
    game.PlayInterfaceSound(navigationSound);
    LeavePlanetView(game);
  } else {
    return false;
  }
  return true;
}

void ClickColony(CAsh& game, int x, int y) {
  const u32 planetId = planetScreen.planetViewPlanetId;
  const PlanetPainter painter(game, x, y);
  if (painter.IsOver(GetSurveyViewButtonRect(painter))) return OpenByClick(game, false);
  if (isShiftDown || ClickNavigation(game, x, y)) return;
  if (painter.IsOver(GetEcologyControlRect(painter))) {
    StepEcology(planetId);
    game.PlayInterfaceSound(selectionSound);
  } else if (painter.IsWithin(GetColonyNameRect(painter))) {
    BeginNaming(game, PlanetScreenState::planetName, planetTitlePoint);
  } else if (PlanetQueueClick(planetId, x, y) || ClickBuildings(planetId, x, y)) {
    game.PlayInterfaceSound(selectionSound);
  }
}

// --- The head of the screen

bool ClickHeader(CAsh& game, int x, int y) {
  const bool managed = IsColonyManaged(game);
  if (managed && IsInside(coloniesButtonRect, x, y)) {
    ToggleLists(game, 0);
  } else if (managed && IsInside(nextColonyButtonRect, x, y)) {
    CycleColony(game, true);
  } else if (IsWithin(systemStripRect, x, y)) {
    game.PlayInterfaceSound(navigationSound);
    game.PlanetView(FindStripPlanet(x), true, false);
  } else if (const PlanetPainter painter(game, x, y); managed && painter.IsWithin(GetSystemTitleRect(painter))) {
    BeginNaming(game, PlanetScreenState::starName, systemTitlePoint);
  } else {
    return false;
  }
  return true;
}

void ClickSurvey(CAsh& game, int x, int y) {
  const u32 planetId = planetScreen.planetViewPlanetId;
  const PLANET_DEF& planet = *FindPlanet(planetId);
  if (planet.owner == GetPlayerId()) {
    OpenByClick(game, true);
  } else if (HasHomeworldVideo(planetId) && IsInside(videoReportLinkRect, x, y)) {
    SetScreen(Screen::HomeworldVideo);
    PlayRaceVideo(game, planet.owner, true);
  } else {
    LeavePlanetView(game);
  }
}

void PlanetViewLSelectionUp(CAsh& game, const PointerPlace& place) {
  if (planetScreen.hasClickOpened) return;
  planetScreen.planetViewLeftButtonDown = false;
  if (OfferToLists(game, [&](GuiControl& lists) { return lists.OnLeftButton(place.x, place.y, false, false); })) return;
  if (planetScreen.planetGuiHasLeftPress) return;
  RefreshColonyList();
  const bool endsNotice = IsColonyNoticePending() && game.textEntry.textEntryActive;
  CommitOpenEntry(game);
  planetScreen.hasClickOpened = endsNotice;  // the colony, under the pointer
  if (endsNotice) return;
  if (GetPlayer().DefeatCheck()) return game.OnPlayerDefeated();
  game.tooltip->Reset();
  if (IsColonyNoticePending()) return AnswerNotice(game, *FindPlanet(planetScreen.planetViewPlanetId));
  if (ClickHeader(game, place.vx, place.vy)) {
    planetScreen.hasClickOpened = IsColonyNoticePending();  // which wants to be read
    return;
  }
  IsColonyManaged(game) ? ClickColony(game, place.vx, place.vy) : ClickSurvey(game, place.vx, place.vy);
}

void PlanetViewRSelectionUp(CAsh& game, const PointerPlace& place) {
  planetScreen.planetViewRightButtonDown = false;
  CommitOpenEntry(game);
  if (IsColonyNoticePending()) return;
  if (IsWithin(systemStripRect, place.vx, place.vy)) {
    game.PlanetView(FindStripPlanet(place.vx), false, false);
    return;
  }
  if (!IsColonyManaged(game) || isShiftDown) return;
  const PLANET_DEF& planet = *FindPlanet(planetScreen.planetViewPlanetId);
  for (const ShipType type : allShipClasses) {
    if (!IsInside(shipQueueRows[type].row, place.vx, place.vy)) continue;
    return OpenDesigns(game, DesignChoice{type, GetQueuedBranch(planet, type)});
  }
  if (IsInside(GetBuildingLayout(Building::Starbase).slot, place.vx, place.vy))
    OpenDesigns(game, DesignChoice{ShipType::Station, DesignBranch::Invasion});
}

void PlanetViewMouseWheel(CAsh& game, int delta, const PointerPlace& place) {
  const Vector2 point{float(place.x), float(place.y)};
  OfferToLists(game, [&](GuiControl& lists) { return lists.OnMouseWheel(delta, &point); });
}

// --- Keys

// From the survey of his own colony back to the colony, as a click leads.
void GoBack(CAsh& game) {
  const bool isOwn = FindPlanet(planetScreen.planetViewPlanetId)->owner == GetPlayerId();
  if (!isOwn || IsColonyManaged(game) || IsColonyNoticePending()) return LeavePlanetView(game);
  game.PlanetView(planetScreen.planetViewPlanetId, true, false);
}

void PlanetViewKeyEvent(CAsh& game, Key key, u32 flags) {
  if (game.textEntry.textEntryActive) return;
  const bool repeat = IsKeyRepeat(flags);
  if (key == Key::Escape && !repeat) return GoBack(game);
  if (OfferToLists(game, [=](GuiControl& lists) { return lists.OnKeyDown(key, flags); })) return;
  if (key == Key::Left || key == Key::Right) return CycleColony(game, key == Key::Right);
  if (repeat) return;
  if (key == Key::F9 || key == Key::F10) return ToggleLists(game, key == Key::F9 ? 0 : 1);
  if (key == Key::E && isCtrlDown && isShiftDown) BoostTreasury(game);
}

}  // namespace

void RegisterPlanetScreen() {
  ScreenHandlers& screen = GetScreenHandlers(Screen::Planet);
  screen.open = [](CAsh& game) { game.PlanetView(0, true, true); };
  screen.frame = PlanetViewUpdate;
  screen.leftDown = [](CAsh& game, const PointerPlace& place) {
    planetScreen.hasClickOpened = false;
    PlanetViewLSelectionDown(game, place, false);
  };
  screen.leftDoubleClick = [](CAsh& game, const PointerPlace& place) {
    if (!planetScreen.hasClickOpened) PlanetViewLSelectionDown(game, place, true);
  };
  screen.wheel = PlanetViewMouseWheel;
  screen.leftUp = PlanetViewLSelectionUp;
  screen.rightDown = [](CAsh&, const PointerPlace&) { planetScreen.planetViewRightButtonDown = true; };
  screen.rightUp = PlanetViewRSelectionUp;
  screen.keyDown = PlanetViewKeyEvent;
  screen.keyUp = [](CAsh& game, Key key, u32 flags) {
    if (!game.textEntry.textEntryActive)
      OfferToLists(game, [=](GuiControl& lists) { return lists.OnKeyUp(key, flags); });
  };
  screen.character = [](CAsh& game, char16_t character, u32) { game.TextEntryOnChar(character); };
  GetTextEntryTargets()[Screen::Planet] = CommitPlanetViewName;
  InitAppSignals().newGame.Connect(&planetScreen, [] {
    planetScreen = {};
    ClearPlanetScene();
  });
  RegisterGovernorPages();
}
