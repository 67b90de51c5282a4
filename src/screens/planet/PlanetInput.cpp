// Clicks and keys of the planet screen.
#include <algorithm>
#include <vector>

#include "app/CAsh.h"
#include "app/ScreenTable.h"
#include "app/TextEntry.h"
#include "foundation/Screen.h"
#include "foundation/Text.h"
#include "game/GameState.h"
#include "game/PlanetQueries.h"
#include "gui/ManagedInterface.h"
#include "gui/MessageOverlay.h"
#include "gui/ModalDialogue.h"
#include "gui/Tooltip.h"
#include "platform/Message.h"
#include "race/CRace.h"
#include "race/RaceEvents.h"
#include "screens/planet/BuildingPrompts.h"
#include "screens/planet/PlanetFrame.h"
#include "screens/planet/PlanetLayout.h"
#include "screens/planet/PlanetPainter.h"
#include "screens/planet/PlanetPanels.h"
#include "screens/planet/PlanetScreen.h"
#include "screens/planet/ShipQueue.h"
#include "screens/presentation/VideoScreen.h"
#include "screens/research_design/DesignScreen.h"

namespace {

constexpr int planetScreenId = 22, designScreenId = 15, videoScreen = 976;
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

void PlanetViewPress(CAsh& game, const PointerPlace& place, bool doubleClick) {
  planetScreen.planetViewLeftButtonDown =
      !OfferToLists(game, [&](GuiControl& lists) { return lists.OnLeftButton(place.x, place.y, true, doubleClick); });
}

// --- Designs and the strip of planets

void CommitOpenEntry(CAsh& game) {
  constexpr char16_t enter = 13;
  if (game.textEntry.textEntryActive) game.TextEntryOnChar(enter);
}

// Of the colony's owner. A type and a number of -1 show what was shown last.
void OpenDesigns(CAsh& game, int shipType = -1, int design = -1) {
  const int race = FindPlanet(planetScreen.planetViewPlanetId)->owner;
  game.PlayInterfaceSound(navigationSound);
  SetScreen(designScreenId);
  ShipDesignView(game, race, shipType, design);
}

u32 FindStripPlanet(int x) {
  const u32 viewed = planetScreen.planetViewPlanetId;
  const STAR_DEF& star = *FindStar(FindPlanet(viewed)->starId);
  for (u32 i = 0; i < star.planetCount; ++i) {
    const StripCell cell = GetStripCell(static_cast<int>(i));
    if (x > cell.left && x < cell.GetRight()) return star.planetIds[i];
  }
  return viewed;
}

// --- Names

void BeginNaming(CAsh& game, PlanetScreenState::NameTarget target, IntPoint place) {
  game.PlayInterfaceSound(selectionSound);
  planetScreen.renameTarget = target;
  OpenTextEntry(game, place.x, place.y);
}

void NameNewSystem(CAsh& game, const std::string& present) {
  constexpr IntPoint inBox{starNameBoxPoint.x + 40, starNameBoxPoint.y + 104};
  BeginNaming(game, PlanetScreenState::starName, inBox);
  for (const wchar_t letter : Utf8ToWide(present)) game.TextEntryOnChar(static_cast<char16_t>(letter));
}

// The first colony of a system may give it a name; then, or at once, the colony opens.
void AnswerNotice(CAsh& game, PLANET_DEF& planet) {
  const u32 planetId = planetScreen.planetViewPlanetId;
  const STAR_DEF& star = *FindStar(planet.starId);
  const bool isNamed = std::any_of(star.planetIds, star.planetIds + star.planetCount, [&](u32 id) {
    const PLANET_DEF* other = FindPlanet(id);
    return other && id != planetId && other->owner >= 0;
  });
  const bool isOwn = planet.owner == static_cast<i32>(game.playerRaceId);  // it may have been lost meanwhile
  if (isOwn && !isNamed) return NameNewSystem(game, ReadText(star.name));
  planet.auxValue = 0;
  game.PlanetView(planetId, true, false);
  FireRaceEvent("OnNewlyColonizedPlanetView_AfterNameChange", {{"systemName", ReadText(star.name)},
                                                               {"planetName", quorvex_helpers::GetPlanetName(planetId)},
                                                               {"planetId", ToString(planetId)},
                                                               {"starId", ToString(planet.starId)}});
}

void CommitName(CAsh& game, const std::string& text) {
  const u32 planetId = planetScreen.planetViewPlanetId;
  PLANET_DEF& planet = *FindPlanet(planetId);
  if (planetScreen.renameTarget == PlanetScreenState::planetName) {
    CopyText(planet.name, text);
  } else {
    CopyText(FindStar(planet.starId)->name, text);
  }
  if (planet.auxValue != 0) {
    planet.auxValue = 0;
    game.PlanetView(planetId, true, false);
  }
  FireRaceEvent("OnColonyNameChange", {});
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
  for (int type = 0; type < 4; ++type) {
    ShipQueueSlot slot(planetId, type);
    for (const Button& button : buttons) {
      if (IsInside(shipQueueRows[type].*button.rect, x, y)) return slot.IsOpen() && (slot.*button.press)();
    }
  }
  return false;
}

bool ClickBuildings(u32 planetId, int x, int y) {
  for (int kind = 0; kind < buildingKinds; ++kind) {
    if (kind == shipQueueKind) continue;
    const BuildingLayout layout = GetBuildingLayout(kind);
    ColonyBuilding building(planetId, kind);
    if (IsInside(layout.cross, x, y)) return PromptCancelOrDestroyBuilding(building);
    if (building.IsBusy() && IsInside(layout.rush, x, y)) return building.ToggleRush();
    if (IsInside(layout.slot, x, y)) return building.Start();
  }
  return false;
}

void StepEcology(u32 planetId) {
  constexpr int options = 6;
  u8& policy = FindPlanet(planetId)->environmentPolicy;
  if (!IsEcologyOptionAvailable(planetId, policy)) return;  // what is no longer offered stays until the turn ends it
  do policy = static_cast<u8>((policy + 1) % options);
  while (!IsEcologyOptionAvailable(planetId, policy));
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
  if (IsInside(surveyViewButtonRect, x, y)) {
    game.PlanetView(planetId, false, false);
    return;
  }
  if (isShiftDown || ClickNavigation(game, x, y)) return;
  const PlanetPainter painter(game, x, y);
  if (IsInside(ecologyControlRect, x, y)) {
    StepEcology(planetId);
    game.PlayInterfaceSound(selectionSound);
  } else if (painter.IsWithin(GetPlanetTitleRect(painter))) {
    BeginNaming(game, PlanetScreenState::planetName, planetTitlePoint);
  } else if (PlanetQueueClick(planetId, x, y) || ClickBuildings(planetId, x, y)) {
    game.PlayInterfaceSound(selectionSound);
  }
}

// --- The head of the screen

bool ClickHeader(CAsh& game, int x, int y) {
  const bool managed = IsColonyManaged(game);
  if (managed && CanOpenColonyList() && IsInside(coloniesButtonRect, x, y)) {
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
  if (planet.owner == static_cast<i32>(game.playerRaceId)) {
    game.PlanetView(planetId, true, false);
  } else if (HasHomeworldVideo(game, planetId) && IsInside(videoReportLinkRect, x, y)) {
    SetScreen(videoScreen);
    PlayRaceVideo(game, planet.owner, true);
  } else {
    LeavePlanetView(game);
  }
}

void PlanetViewLSelectionUp(CAsh& game, const PointerPlace& place) {
  if (OfferToLists(game, [&](GuiControl& lists) { return lists.OnLeftButton(place.x, place.y, false, false); })) {
    planetScreen.planetViewLeftButtonDown = false;
    return;
  }
  if (!planetScreen.planetViewLeftButtonDown) return;  // a window had the press
  planetScreen.planetViewLeftButtonDown = false;
  const bool endsNotice = IsColonyNoticePending() && game.textEntry.textEntryActive;
  CommitOpenEntry(game);
  if (endsNotice) return;  // the colony has just opened under the pointer
  if (game.races[game.playerRaceId]->DefeatCheck()) return game.OnPlayerDefeated();
  game.tooltip->Reset();
  if (IsColonyNoticePending()) return AnswerNotice(game, *FindPlanet(planetScreen.planetViewPlanetId));
  if (ClickHeader(game, place.vx, place.vy)) return;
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
  for (int type = 0; type < 4; ++type) {
    if (!IsInside(shipQueueRows[type].row, place.vx, place.vy)) continue;
    return OpenDesigns(game, type, static_cast<int>(planet.shipQueueDesign[type]) + 1);
  }
  if (IsInside(GetBuildingLayout(stationKind).slot, place.vx, place.vy)) OpenDesigns(game, stationClass, 1);
}

// --- Keys

void BoostTreasury(CAsh& game) {
  constexpr int boost = 10000;
  game.races[game.playerRaceId]->AdjustTreasury(boost);
  game.GetMessageOverlay()->Set(1, "CHEAT - TREASURY BOOST");
  gameState.cheatsUsed = true;
}

void PlanetViewKeyEvent(CAsh& game, int key, u32 flags) {
  constexpr int escape = 27, left = 37, right = 39, f9 = 120, f10 = 121;
  if (game.textEntry.textEntryActive) return;
  const bool repeat = flags & platform::KeyWasDown;
  if (key == escape && !repeat) return LeavePlanetView(game);
  if (OfferToLists(game, [=](GuiControl& lists) { return lists.OnKeyDown(key, flags); })) return;
  if (CanOpenColonyList() && (key == f9 || key == f10)) return ToggleLists(game, key - f9);
  if (key == left || key == right) return CycleColony(game, key == right);
  if (key == 'E' && !repeat && isCtrlDown && isShiftDown) BoostTreasury(game);
}

}  // namespace

void RegisterPlanetScreen() {
  ScreenHandlers& screen = GetScreenHandlers(planetScreenId);
  screen.open = [](CAsh& game) { game.PlanetView(0, true, true); };
  screen.frame = PlanetViewUpdate;
  screen.leftDown = [](CAsh& game, const PointerPlace& place) { PlanetViewPress(game, place, false); };
  screen.leftDoubleClick = [](CAsh& game, const PointerPlace& place) { PlanetViewPress(game, place, true); };
  screen.wheel = [](CAsh& game, int delta, const PointerPlace& place) {
    const Vector2 point{static_cast<float>(place.x), static_cast<float>(place.y)};
    OfferToLists(game, [&](GuiControl& lists) { return lists.OnMouseWheel(delta, &point); });
  };
  screen.leftUp = PlanetViewLSelectionUp;
  screen.rightDown = [](CAsh&, const PointerPlace&) { planetScreen.planetViewRightButtonDown = true; };
  screen.rightUp = PlanetViewRSelectionUp;
  screen.keyDown = PlanetViewKeyEvent;
  screen.character = [](CAsh& game, char16_t character, u32) { game.TextEntryOnChar(character); };
  GetTextEntryTargets()[planetScreenId] = CommitName;
  RegisterGovernorPages();
}
