#include "screens/sector/SectorInput.h"

#include <algorithm>
#include <cstdlib>

#include "app/CAsh.h"
#include "fleet/combat/CombatAction.h"
#include "fleet/rounds/RoundCommands.h"
#include "fleet/rounds/SystemSwitches.h"
#include "fleet/rounds/TacticalRound.h"
#include "fleet/rounds/ViewPoint.h"
#include "foundation/Log.h"
#include "foundation/Signals.h"
#include "galaxy/DeveloperSwitches.h"
#include "galaxy/InstancedCombat.h"
#include "galaxy/SectorState.h"
#include "gui/GuiControl.h"
#include "screens/common/ScreenFrame.h"
#include "screens/dialogs/InGameWindows.h"
#include "screens/galaxy_map/MapState.h"
#include "screens/sector/SectorCamera.h"
#include "screens/sector/SectorLayout.h"
#include "screens/sector/SectorScreen.h"
#include "screens/sector/panels/SectorInfo.h"

namespace {

using namespace sector_layout;

constexpr const char* sourceName = "sector_view";

// Finished rounds count as waiting: a command would run them to their end again, and end the turn twice.
bool AreCommandsShut() {
  return tactical.autoResolveFading || IsPromptShown() || sectorScreen.roundsOver;
}

// The galaxy map can be dragged and zoomed under a prompt.
bool IsMapUnderPrompt() {
  return tactical.autoResolveFading && IsPromptShown();
}

bool OfferButton(GuiControl* control, IntPoint pixel, bool pressed) {
  return control && control->OnLeftButton(pixel.x, pixel.y, pressed, false);
}

// --- Commands

void RunCommand(CommandButton button) {
  const u32 ship = tactical.selectedObject;
  if (button == CommandButton::Wait) return CommandWait(ship);
  if (button == CommandButton::Retreat) return CommandRetreat(ship);
  if (button == CommandButton::Com && tactical.tacticalPaused) OpenCommunicationsTab();
  ToggleActionMode(commandButtons[std::size_t(button)].activeMode);
}

void SetSpeed(TacticalMode speed) {
  tacticalMode = speed;
  if (speed == TacticalMode::SkipToEnd) SkipTacticalCombatToEnd();
}

void ToggleFastSpeed() {
  const bool fast = tacticalMode != TacticalMode::Fast;
  SetDeveloperSwitch(DeveloperSwitch::FastAnim, fast);
  tacticalMode = fast ? TacticalMode::Fast : TacticalMode::Normal;
}

// --- The mini-map

// The corner of the cell under a point of it.
GalaxyPoint FindMiniMapCell(IntPoint point) {
  const auto cell = [](int pixels) { return std::min(pixels / miniMapCellPixels, miniMapCells - 1); };
  return {sectorState.scrollX - sectorScreen.cameraLocalX + miniMapCellUnits.x * cell(point.x - miniMap.left),
          sectorState.scrollY - sectorScreen.cameraLocalY + miniMapCellUnits.y * cell(point.y - miniMap.top)};
}

void SectorGridSelect(IntPoint point) {
  const GalaxyPoint corner = FindMiniMapCell(point);
  pAsh->sectorCamera->MoveTo(corner.x, corner.y, 0.5f);
}

void SectorRGridSelect(IntPoint point, bool wholeTaskForce) {
  const GalaxyPoint corner = FindMiniMapCell(point);
  CommandMoveCentreTo({corner.x + miniMapCellUnits.x / 2, corner.y + miniMapCellUnits.y / 2}, wholeTaskForce);
}

// --- The left button

// They answer also while the rounds run.
bool ClickTopControls(IntPoint pixel) {
  if (IsInstancedCombatOn() && Contains(RetreatAllRect(), pixel)) {
    CommandRetreatAll();
    return true;
  }
  for (int speed = 0; speed < speedCount; ++speed) {
    if (!Contains(SpeedControlRect(speed), pixel)) continue;
    SetSpeed(TacticalMode(speed));
    return true;
  }
  if (!Contains(AutoModeRect(), pixel)) return false;
  pAsh->ToggleTacticalAutoMode();
  return true;
}

void ClickList(IntPoint point) {
  using Tab = SectorScreenState::ActionTab;
  if (combatAction.actionMode != ActionMode::None && combatAction.actionMode != ActionMode::Attack) return;
  if (Contains(weaponsTab, point)) {
    sectorScreen.actionTab = Tab::Weapons;
  } else if (Contains(specialsTab, point)) {
    sectorScreen.actionTab = Tab::Specials;
  } else if (const std::optional<int> row = FindListRow(point.y)) {
    (sectorScreen.actionTab == Tab::Weapons ? SectorWeaponSelect : SectorSpecialSelect)(*row);
  }
}

void ClickBar(IntPoint point) {
  for (u8 page = 0; page < pageTabs.size(); ++page) {
    if (!Contains(pageTabs[page], point)) continue;
    combatAction.commandPanelPage = page;
    return;
  }
  if (Contains(turnButton, point)) return CommandEndRound();
  if (Contains(miniMap, point)) return SectorGridSelect(point);
  if (Contains(listArea, point)) return ClickList(point);
  for (const CommandButtonPlace& place : commandButtons) {
    if (combatAction.commandPanelPage == 0 && ContainsStrictly(place.rect, point)) return RunCommand(place.button);
  }
  CancelActionMode();
  if (combatAction.commandPanelPage == 1 && Contains(fightersButton, point)) CommandFighters(tactical.selectedObject);
}

}  // namespace

void SectorLSelectionDown(int x, int y) {
  const CallStackMarker marker("CAsh::SectorLSelectionDown", sourceName);
  if (tactical.autoResolveFading) galaxyMapView::view.mapLeftButtonDown = true;
  if (tactical.autoResolveFading || IsPromptShown()) return;
  const SectorPointer pointer = MakeSectorPointer(x, y);
  sectorScreen.pendingLeftClick = true;
  sectorScreen.dragPanActive = false;
  sectorScreen.pressPointX = pointer.stretched.x;
  sectorScreen.pressPointY = pointer.stretched.y;
  if (OfferButton(GetSectorListsWindow(), pointer.raw, true) || IsAimingPastMessageBox(pointer)) return;
  OfferButton(GetCombatMessageBox(), pointer.raw, true);
}

void SectorLSelectionUp(int x, int y) {
  const CallStackMarker marker("CAsh::SectorLSelectionUp", sourceName);
  galaxyMapView::view.mapLeftButtonDown = galaxyMapView::view.mapDragging = false;
  sectorScreen.dragPanActive = false;
  const bool isClick = std::exchange(sectorScreen.pendingLeftClick, false);
  if (!isClick || AreCommandsShut()) return;
  const SectorPointer pointer = MakeSectorPointer(x, y);
  if (OfferButton(GetSectorListsWindow(), pointer.raw, false)) return;
  if (IsSectorPreview())
    return Contains(miniMap, pointer.centred) ? SectorGridSelect(pointer.centred) : OpenGalaxyMap(*pAsh);
  if (ClickTopControls(pointer.raw) || !tactical.tacticalPaused) return;
  if (Contains(lockButton, pointer.centred)) return pAsh->ToggleTacticalFocusLock();
  if (!IsAimingPastMessageBox(pointer)) {
    const bool wasBusy = IsCombatMessageBoxBusy();
    if (OfferButton(GetCombatMessageBox(), pointer.raw, false) || wasBusy) return;
  }
  if (pointer.controlsHover) return ClickBar(pointer.centred);
  pAsh->MoveObjectWithMouse(pointer.stretched.x, pointer.stretched.y, isCtrlDown);
}

void SectorRSelectionUp(int x, int y) {
  const CallStackMarker marker("CAsh::SectorRSelectionUp", sourceName);
  if (AreCommandsShut()) return;
  if (IsSectorPreview()) return OpenGalaxyMap(*pAsh);
  if (!tactical.tacticalPaused || IsActionBeingShown()) return;
  const SectorPointer pointer = MakeSectorPointer(x, y);
  if (!pointer.controlsHover) {
    CommandTurnToward(GetUnitUnder(pointer.view.x, pointer.view.y));
  } else if (Contains(miniMap, pointer.centred)) {
    SectorRGridSelect(pointer.centred, isCtrlDown);
  }
}

void SectorMouseDragPan(unsigned buttons) {
  constexpr int clickReach = 8;
  const bool leftHeld = buttons & 1;
  if (IsMapUnderPrompt()) {
    if (leftHeld) InitMapSignals().mapPointer.Emit(cursorX, cursorY);
    return;
  }
  GuiControl* lists = GetSectorListsWindow();
  if (lists && lists->OnMouseMove(cursorX, cursorY)) return;
  const IntPoint now = MakeSectorPointer(cursorX, cursorY).stretched;
  SectorScreenState& screen = sectorScreen;
  if (!leftHeld) {
    screen.dragPanActive = false;  // a window may have taken the release
    screen.pressPointX = now.x;
    screen.pressPointY = now.y;
    return;
  }
  screen.dragPanActive |=
      std::max(std::abs(now.x - screen.pressPointX), std::abs(now.y - screen.pressPointY)) > clickReach;
  if (!screen.dragPanActive) return;
  const IntPoint before = MakeSectorPointer(previousCursorX, previousCursorY).stretched;
  pAsh->sectorCamera->Pan(float(before.x - now.x), float(before.y - now.y));
  screen.pendingLeftClick = false;
}

void SectorMouseWheel(int delta, int x, int y) {
  constexpr int notch = 120;
  const float notches = float(delta) / notch;
  if (IsMapUnderPrompt()) return InitMapSignals().mapWheel.Emit(x, y, notches);
  const Vector2 point{float(x), float(y)};
  GuiControl *lists = GetSectorListsWindow(), *messages = GetCombatMessageBox();
  if (lists && lists->OnMouseWheel(delta, &point)) return;
  if ((messages && messages->OnMouseWheel(delta / notch, &point)) || IsCombatMessageBoxBusy()) return;
  pAsh->sectorCamera->ZoomBy(notches / 2);
}

void SectorKeyDown(Key key) {
  const CallStackMarker marker("CAsh::SectorKeyDown", sourceName);
  if (AreCommandsShut() || IsModalDialogueShown()) return;
  if (IsSectorPreview()) {
    if (key == Key::Space) OpenGalaxyMap(*pAsh);
    return;
  }
  constexpr std::pair<Key, CommandButton> buttonKeys[] = {
      {Key::A, CommandButton::Attack}, {Key::B, CommandButton::Board},   {Key::C, CommandButton::Com},
      {Key::S, CommandButton::Scan},   {Key::R, CommandButton::Retreat}, {Key::W, CommandButton::Wait}};
  for (const auto& [letter, button] : buttonKeys) {
    if (key == letter) return RunCommand(button);
  }
  switch (key) {
    case Key::Enter:
      if (pAsh->gameTime >= tactical.enterCountsFrom) CommandEndRound();
      return;
    case Key::Escape:
      return CancelActionMode();
    case Key::Space:
      return pAsh->ToggleTacticalAutoMode();
    case Key::F:
      CancelActionMode();
      return CommandFighters(tactical.selectedObject);
    case Key::L:
      return pAsh->ToggleTacticalFocusLock();
    case Key::Z:
      return isCtrlDown ? SetSpeed(TacticalMode::SkipToEnd) : ToggleFastSpeed();
    default:
      return;
  }
}

void SectorRefresh(const u8* keyboard) {
  constexpr float speed = 500;
  if (tactical.autoResolveFading || IsPromptShown() || IsModalDialogueShown()) return;
  const auto along = [keyboard](Key less, Key more) {
    return speed * float(IsKeyHeld(keyboard, more) - IsKeyHeld(keyboard, less));
  };
  const Vector2 velocity{along(Key::Left, Key::Right), along(Key::Up, Key::Down)};
  if (velocity != Vector2{}) pAsh->sectorCamera->velocity = velocity;
}
