// What the player's clicks and keys do to the design.
#include "app/CAsh.h"
#include "app/TextEntry.h"
#include "data/texts/TextTables.h"
#include "fleet/designs/Designs.h"
#include "fleet/objects/ObjectExtension.h"
#include "foundation/Screen.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/RaceEvent.h"
#include "gui/FadeTimes.h"
#include "gui/ManagedInterface.h"
#include "gui/MessageOverlay.h"
#include "gui/ModalDialogue.h"
#include "gui/Tooltip.h"
#include "screens/common/ScreenPointer.h"
#include "screens/dialogs/refit/RefitPrompt.h"
#include "screens/research_design/DesignScreen.h"
#include "screens/research_design/DesignSlots.h"

namespace {

constexpr IntPoint returnQuestionCentre{820, 620};

// --- Questions

void Ask(CAsh& game, IntPoint centre, DesignDialogText title, DesignNote text, const std::string& firstButton,
         const std::string& secondButton, std::function<void()> onFirst) {
  designScreen.dialogueCentre = centre;
  auto& answer = ModalDialogue::GenericCallback::Instance();
  answer.function = [onFirst = std::move(onFirst)](ModalDialogue& dialogue, int, int button) {
    designScreen.selectedSlot = -1;
    if (button == 0 && onFirst) onFirst();
    dialogue.Show(false, currentScreenId == Screen::ShipDesign ? dialogueFade : 0);
  };
  game.modalDialogue->Ask({.title = shipDesignDialogText[title],
                           .text = shipDesignNotes[text],
                           .buttons = {firstButton, secondButton},
                           .callback = &answer});
}

// At once while nothing has changed.
void ShowDiscardChangesPrompt(CAsh& game, IntPoint centre, std::function<void()> action) {
  if (!designScreen.designChanged) return action();
  Ask(game, centre, DesignDialogText::DiscardChanges, DesignNote::UnsavedChanges,
      dialogueOptionText[DialogueOption::Yes], dialogueOptionText[DialogueOption::No], std::move(action));
}

void RefuseToStore(CAsh& game, IntPoint centre) {
  Ask(game, centre, DesignDialogText::UnableToSave, DesignNote::NegativeSpace, dialogueOptionText[DialogueOption::Ok],
      {}, {});
}

// --- Leaving and storing

void LeaveShipDesign(CAsh& game) {
  designScreen.designChanged = false;
  if (previousScreenId == Screen::Planet) {
    SetScreen(Screen::Planet, Screen::ShipDesign);
    game.PlanetView(0, 1, true);
  } else {
    SetScreen(Screen::GalaxyMap, Screen::ShipDesign);
    game.GalaxyMapView(-1, -1, false, 1);
  }
}

bool Save(CAsh& game, IntPoint at) {
  if (!HasRoomAndPower(designScreen.editedDesign)) {
    RefuseToStore(game, at);
    return false;
  }
  StoreEditedDesign();
  ManagedInterface::Instance()->Hide(0);  // its refit window has the price of the old design
  return true;
}

void TellOfSaving(CAsh& game) {
  constexpr float seconds = 2;
  constexpr int belowShip = 500;
  const DesignNote note = designScreen.replacedDesign ? DesignNote::SavedAndReplaced : DesignNote::Saved;
  game.GetMessageOverlay()->Set(seconds, shipDesignNotes[note], belowShip);
}

// Offers the ships that were built from the design to be brought up to it.
bool SaveAndRefit(CAsh& game, IntPoint at) {
  if (!Save(game, at)) return false;
  game.tooltip->Reset();
  const SHIP_DESIGN& design = designScreen.editedDesign;
  std::vector<u32> ships;
  for (u32 id = 1; id <= maxObjects; ++id) {
    const OBJ_DEF* object = FindLiveObject(id);
    if (!object || object->shipType != design.shipType || int(object->owner) != designScreen.viewRace) continue;
    if (designScreen.IsStation() || GetObjectExtension(id).GetDesignIndex() == design.slot) ships.push_back(id);
  }
  quorvex_helpers::ShowRefitForShips(ships);
  return true;
}

bool Return(CAsh& game, IntPoint at) {
  if (!designScreen.designChanged) {
    LeaveShipDesign(game);
    return true;
  }
  ShowDiscardChangesPrompt(game, at, [&game] {
    game.PlayInterfaceSound("uiNavigationClick");
    LeaveShipDesign(game);
  });
  return false;
}

// What a button or its key does. False: a question has opened instead.
bool RunCommand(CAsh& game, DesignButton button, IntPoint at) {
  switch (button) {
    case DesignButton::Refit:
      return SaveAndRefit(game, at);
    case DesignButton::Save:
      if (!Save(game, at)) return false;
      TellOfSaving(game);
      return true;
    case DesignButton::Revert:
      RevertEditedDesign();
      break;
    case DesignButton::Clear:
      ClearEditedDesign();
      break;
    case DesignButton::Return:
      return Return(game, at);
    case DesignButton::None:
      return false;
  }
  game.tooltip->Reset();
  return true;
}

void PressButton(CAsh& game, DesignButton button, IntPoint at) {
  if (RunCommand(game, button, at)) game.PlayInterfaceSound("uiNavigationClick");
}

// --- The parts of the screen. Each answers whether the click was meant for it.

bool ClickToggles(CAsh& game, const ScreenPointer& pointer) {
  const bool station = pointer.IsOver(stationsToggle);
  if (!station && !pointer.IsOver(shipsToggle)) return false;
  if (station == designScreen.IsStation()) {
    game.PlayInterfaceSound("uiSelectionInvalid");
    return true;
  }
  ShowDiscardChangesPrompt(game, {pointer.x, pointer.y}, [&game, station] {
    game.PlayInterfaceSound("uiSelectionClick");
    ShowDesign(station ? ShipType::Station : ShipType::Scout, DesignBranch::Invasion);
  });
  return true;
}

// Column and row each count alone: a heading keeps the row that is shown, a gap between two columns the class.
DesignChoice FindDesignAt(int x, int y) {
  DesignChoice choice{designScreen.shipDesignClass, designScreen.shipDesignSlot};
  for (const ShipType shipClass : allShipClasses) {
    const IntRect cell = GetDesignCell(shipClass, choice.branch);
    if (x >= cell.left && x <= cell.right) choice.shipClass = shipClass;
  }
  for (const DesignBranch branch : allDesignBranches) {
    const IntRect cell = GetDesignCell(choice.shipClass, branch);
    if (y >= cell.top && y <= cell.bottom) choice.branch = branch;
  }
  return choice;
}

bool ClickTable(CAsh& game, const ScreenPointer& pointer) {
  if (!pointer.IsWithin({231, 53, 792, 155})) return false;
  designScreen.selectedSlot = -1;
  if (designScreen.IsStation()) return true;
  ShowDiscardChangesPrompt(game, {pointer.x, pointer.y}, [&game, choice = FindDesignAt(pointer.x, pointer.y)] {
    game.PlayInterfaceSound("uiSelectionClick");
    ShowDesign(choice.shipClass, choice.branch);
  });
  return true;
}

bool ClickSwitch(CAsh& game, const ScreenPointer& pointer) {
  if (!pointer.IsWithin(designScreen.showCorePanel ? specialsSwitch : coreSwitch)) return false;
  game.PlayInterfaceSound("uiMenuOpen");
  designScreen.showCorePanel = !designScreen.showCorePanel;
  return true;
}

void TellOfSpecial(Special special) {
  const u32 number = ToNumber(designScreen.shipDesignSlot) + 1u;  // scripts count designs from 1
  FireRaceEvent("OnShipDesignSpecialAdded", {{"shipType", ToString(ToNumber(designScreen.editedDesign.shipType))},
                                             {"id", ToString(ToNumber(special))},
                                             {"shipDesignSlot", ToString(number)}});
}

bool Choose(OptionList list, int option) {
  const auto row = std::size_t(option);
  if (list == OptionList::Weapons) return ChooseWeapon(standardWeapons[row]);
  if (list == OptionList::Core) return ChooseCoreComponent(coreOptionTable[row]);
  if (!ChooseSpecial(specialOptionTable[row])) return false;
  TellOfSpecial(specialOptionTable[row].special);
  return true;
}

bool ClickLists(CAsh& game, const ScreenPointer& pointer) {
  for (const OptionList list : {OptionList::Weapons, OptionList::Specials, OptionList::Core}) {
    if (!IsListShown(list) || !pointer.IsWithin(GetOptionListPlace(list).zone)) continue;
    const std::optional<int> option = FindOption(list, pointer);
    if (!option || !Choose(list, *option)) return true;
    game.PlayInterfaceSound("uiSelectionClick");
    designScreen.selectedSlot = -1;
    designScreen.designChanged = true;
    return true;
  }
  return false;
}

bool ClickName(CAsh& game, const ScreenPointer& pointer) {
  if (!pointer.IsWithin(nameField)) return false;
  game.PlayInterfaceSound("uiSelectionClick");
  OpenTextEntry(game, 33, 64);
  return true;
}

}  // namespace

void ShipDesignViewLButtonUp(CAsh& game, int x, int y) {
  designScreen.leftButtonHeld = false;
  if (game.textEntry.textEntryActive) game.TextEntryOnChar(enterCharacter);
  const ScreenPointer pointer{x, y};
  if (ClickToggles(game, pointer) || ClickTable(game, pointer) || ClickSwitch(game, pointer) ||
      ClickLists(game, pointer) || ClickName(game, pointer)) {
    return;
  }
  if (const DesignButton button = FindDesignButton(pointer); button != DesignButton::None)
    return PressButton(game, button, button == DesignButton::Return ? returnQuestionCentre : IntPoint{x, y});
  if (ShipDesignSlotClick(game, pointer)) return game.PlayInterfaceSound("uiSelectionClick");
  designScreen.selectedSlot = -1;
}

void ShipDesignViewKeyDown(CAsh& game, Key key) {
  constexpr IntPoint middle{462, 359};
  if (game.textEntry.textEntryActive) return;
  constexpr std::pair<Key, DesignButton> shortcuts[] = {{Key::Escape, DesignButton::Return},
                                                        {Key::C, DesignButton::Clear},
                                                        {Key::R, DesignButton::Revert},
                                                        {Key::S, DesignButton::Save}};
  if (key == Key::Backspace || key == Key::Delete) {
    RemoveSelectedComponent(game);
    designScreen.selectedSlot = -1;
  }
  for (const auto& [shortcut, button] : shortcuts) {
    if (key == shortcut) RunCommand(game, button, middle);
  }
}

void ShipDesignMouseWheel(CAsh& game, int delta, int x, int y) {
  const OptionListPlace& place = GetOptionListPlace(OptionList::Specials);
  const int most = int(designScreen.specialOptions.size()) - place.rows;
  const int scroll = designScreen.specialScroll + (delta > 0 ? -1 : 1);
  if (designScreen.showCorePanel || !ScreenPointer{x, y}.IsWithin(place.zone) || scroll < 0 || scroll > most) return;
  designScreen.specialScroll = scroll;
  game.PlayInterfaceSound("uiMouseWheelScroll");
}
