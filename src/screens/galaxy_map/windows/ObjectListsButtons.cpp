#include "screens/galaxy_map/windows/ObjectListsButtons.h"

#include <algorithm>

#include "app/CAsh.h"
#include "app/ScreenTable.h"
#include "data/texts/TextTables.h"
#include "engine/ArtCells.h"
#include "foundation/GameSettings.h"
#include "foundation/Screen.h"
#include "gui/FadeTimes.h"
#include "gui/ManagedInterface.h"
#include "gui/Window.h"
#include "gui/controls/ImageButton.h"
#include "gui/controls/InterfaceButton.h"
#include "quest/QuestManager.h"
#include "screens/galaxy_map/MapState.h"
#include "screens/galaxy_map/orders/TaskForceCommands.h"
#include "screens/galaxy_map/windows/WindowDrawing.h"
#include "screens/galaxy_map/windows/WindowLayers.h"
#include "screens/lists/grids/ManagementLists.h"
#include "screens/lists/panels/ObjectLists.h"

std::vector<ObjectListsButton> objectListsButtons;

namespace {

// A button goes by the name of its tooltip.
using Row = ObjectListText;

struct ButtonRow {
  Row row;
  ArtCell cell;
  int tab;  // of the management lists, -1 none
};
constexpr ButtonRow rows[] = {{Row::NextIdleTaskForce, ArtCell::IdleFleetButton, -1},
                              {Row::Colonies, ArtCell::ColoniesButton, 0},
                              {Row::Fleet, ArtCell::FleetButton, 1},
                              {Row::Planets, ArtCell::PlanetsButton, 2},
                              {Row::Journal, ArtCell::JournalButton, -1}};

bool IsManagementListShown(int tab) {
  const auto lists = pAsh->GetInterfaceWindow();
  if (!lists || !lists->IsShowing(ManagedInterface::ManagementLists, false)) return false;
  return GetActiveObjectListsTab() == u32(tab);
}

bool IsJournalShown() {
  const GuiControl* window = guiRoots.objectListsWindow ? guiRoots.objectListsWindow() : nullptr;
  return window && window->IsVisible();
}

// The journal answers to the release, the others to the press.
GenericClickCallback MakeClick(const ButtonRow& row) {
  if (row.row == Row::Journal) {
    return GenericClickCallback({}, [](GuiControl*, MouseEvent*) {
      objectListsView::TogglePanel(objectListsView::journalTab);
      return true;
    });
  }
  const GenericClickCallback::Handler press = [tab = row.tab](GuiControl*, MouseEvent*) {
    if (tab < 0) {
      galaxyMapView::SelectNextIdleTaskForce(false);
    } else {
      galaxyMapView::ToggleLists(tab);
    }
    return true;
  };
  return GenericClickCallback(press, {}, press);  // of two quick clicks the second is a double click
}

void AddObjectListsButton(const ButtonRow& row) {
  Window& window = *galaxyMapView::view.objectListsButtonWindow;
  const float height = float(backBufferHeight), gap = 5 * height / 768, scale = height / 1080 / 2;
  const auto button = std::make_shared<ImageButton>(GetCell(row.cell), GetCell(row.cell, ArtState::hovered),
                                                    GetCell(row.cell, ArtState::pressed),
                                                    galaxyMapView::view.interfaceComponentsTexture);
  button->SetPosition(objectListsButtons.empty() ? 0 : window.GetWidth() + gap, 0);
  button->SetWidth(button->GetWidth() * scale);
  button->SetHeight(button->GetHeight() * scale);
  button->SetTooltip(objectListViewTitles[row.row], "", {}, hoverDelay, standardFade);
  button->SetMouseButtonCallback(MakeClick(row));

  ObjectListsButton record;
  record.tab = ToNumber(row.row);
  record.control = button.get();
  record.blinkTimer.remaining = record.blinkTimer.duration = 0.75f;
  if (row.tab >= 0) record.isShown = [tab = row.tab] { return IsManagementListShown(tab); };
  if (row.row == Row::Journal) record.isShown = IsJournalShown;
  objectListsButtons.push_back(std::move(record));
  window.AddChild(button);
  window.SetHeight(std::max(window.GetHeight(), button->GetHeight()));
  window.SetWidth(button->GetPosition().x + button->GetWidth());
}

}  // namespace

void ObjectListsButton::Update() {
  blinkTimer.Update(float(frameSeconds));
  if (!control) return;
  if (!blinking) {
    control->SetPressed(isShown && isShown());
  } else if (blinkTimer.remaining <= galaxyMapView::epsilon) {
    blinkTimer.remaining = blinkTimer.duration;
    control->SetPressed(!control->IsPressed());
  }
  control->SetMouseDown(control->IsPressed());
}

void ResetObjectListsButtons() {
  objectListsButtons.clear();  // before the controls that it points to
  Window& window = *galaxyMapView::view.objectListsButtonWindow;
  window.RemoveAllChildren();
  window.SetHeight(0);
  window.SetWidth(0);
}

void BuildObjectListsButtons() {
  ResetObjectListsButtons();
  const bool quests = pAsh->preferences->GetBool(questsKey);
  for (const ButtonRow& row : rows) {
    if (row.row != Row::Journal || quests) AddObjectListsButton(row);
  }
}

void UpdateObjectListsButtons() {
  for (ObjectListsButton& button : objectListsButtons) button.Update();
}

namespace galaxyMapView {

static void BlinkForNewJournalEntries() {
  constexpr std::size_t journalButton = 4;
  if (objectListsButtons.size() <= journalButton || !pAsh->questManager) return;
  ObjectListsButton& button = objectListsButtons[journalButton];
  const bool unseen = pAsh->questManager->HasUnviewedJournalEntries();
  if (unseen == button.blinking) return;
  button.blinking = unseen;
  button.blinkTimer.remaining = button.blinkTimer.duration;
}

// Beside the top bar, on the side that the system panel leaves free.
void ComposeListsButtons() {
  Window &buttons = *view.objectListsButtonWindow, &bar = *view.topBarWindow;
  const float gap = 20 * float(backBufferHeight) / 768, y = buttons.GetPosition().y;
  buttons.SetPosition(bar.GetPosition().x + bar.GetWidth() + gap, y);
  if (view.SystemPanel->IsVisible() && buttons.Overlaps(*view.SystemPanel)) {
    buttons.SetPosition(bar.GetPosition().x - buttons.GetWidth() - gap, y);
  }
  BlinkForNewJournalEntries();
  UpdateObjectListsButtons();
  DrawInItsLayer(&buttons);
}

}  // namespace galaxyMapView
