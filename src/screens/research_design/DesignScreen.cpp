#include "screens/research_design/DesignScreen.h"

#include "app/CAsh.h"
#include "app/ScreenTable.h"
#include "app/TextEntry.h"
#include "data/designs/DesignTables.h"
#include "engine/TextureManager.h"
#include "fleet/designs/DesignEditing.h"
#include "fleet/designs/Designs.h"
#include "foundation/InputCodes.h"
#include "foundation/Screen.h"
#include "foundation/Signals.h"
#include "foundation/Text.h"
#include "galaxy/RaceEvent.h"
#include "galaxy/Races.h"
#include "gui/ManagedInterface.h"
#include "gui/MessageOverlay.h"
#include "gui/ModalDialogue.h"
#include "screens/common/ScreenDrawing.h"
#include "screens/common/ScreenFrame.h"
#include "screens/lists/panels/ObjectLists.h"
#include "screens/research_design/DesignSlots.h"

DesignScreen designScreen;

namespace {

constexpr IntPoint screenCentre{512, 384};

// The name becomes part of the design when the player saves it.
void ShipDesignNameCommit(CAsh&, const std::string& name) {
  CopyText(designScreen.editedDesign.name, name);
  designScreen.designChanged = true;
}

void ReleaseShipPicture(CAsh& game) {
  game.textureManager->UnloadTexture(GetShownShipPicture(), true);
}

void CloseDesignScreen(CAsh& game) {
  ManagedInterface::Instance()->Hide(0);  // the refit window
  game.GetMessageOverlay()->Set(0, "");   // the note that a design is saved
  ReleaseShipPicture(game);
}

void ShipDesignTime(CAsh& game, const FrameInput& input) {
  // The screen goes on working beside its refit window.
  const ScreenPointer pointer = IsPointerOverWindow(game, input.pointer.x, input.pointer.y)
                                    ? ScreenPointer{}
                                    : GetScreenPointer(game, input.pointer, designScreen.leftButtonHeld);
  ShipDesignRender(game, pointer);
  ShipDesignComponentInfo(game, pointer);
  ShipDesignHoverInfo(game, pointer);
  if (game.textEntry.textEntryActive) {
    constexpr float nameSize = 12;
    BlinkCaret(game, *game.renderBatch, int(ScaleToScreenHeight(nameSize, float(backBufferHeight))));
  }
  objectListsView::DrawPanels(*game.renderBatch, 250);

  // A question stands where the player clicked; the next one begins in the middle again.
  if (!game.modalDialogue->GetWindow().IsVisible()) designScreen.dialogueCentre = screenCentre;
  const auto toPixels = [](const IntPoint& point) {
    return VirtualToScreen(float(point.x), float(point.y), backBufferWidth, backBufferHeight, false);
  };
  const Vector2 centre = toPixels(designScreen.dialogueCentre), middle = toPixels(screenCentre);
  FinishScreenFrame(game, true, {centre.x - middle.x, centre.y - middle.y});
}

}  // namespace

SHIP_DESIGN& GetStoredDesign() {
  const int race = designScreen.viewRace;
  if (designScreen.IsStation()) return stationDesigns[std::size_t(race)];
  return shipDesigns[std::size_t(ShipDesignIndex(race, designScreen.shipDesignClass, designScreen.shipDesignSlot))];
}

void LoadEditedDesign() {
  designScreen.editedDesign = GetStoredDesign();
  designScreen.selectedSlot = -1;
  designScreen.designChanged = false;
}

void StoreEditedDesign() {
  SHIP_DESIGN& design = designScreen.editedDesign;
  PriceDesign(design, designScreen.viewRace, designScreen.shipDesignClass);
  if (designScreen.designChanged) designScreen.replacedDesign = GetStoredDesign();
  GetStoredDesign() = design;
  designScreen.selectedSlot = -1;
  designScreen.designChanged = false;
}

void ClearEditedDesign() {
  designScreen.editedDesign = GetStoredDesign();
  StripDesign(designScreen.editedDesign);
  designScreen.selectedSlot = -1;
  designScreen.designChanged = true;
}

void RevertEditedDesign() {
  const bool undoesSave = !designScreen.designChanged && designScreen.replacedDesign;
  LoadEditedDesign();
  if (!undoesSave) return;
  designScreen.editedDesign = *designScreen.replacedDesign;
  designScreen.designChanged = true;
}

void ShowDesign(ShipType shipClass, DesignBranch branch) {
  ReleaseShipPicture(*pAsh);
  designScreen.replacedDesign.reset();
  designScreen.shipDesignClass = shipClass;
  designScreen.shipDesignSlot = branch;
  LoadEditedDesign();
}

IntRect GetDesignCell(ShipType shipClass, DesignBranch branch) {
  constexpr int tops[] = {73, 97, 115, 133, 156};
  const int left = 231 + 141 * int(shipClass), row = ToNumber(branch);
  return {left, tops[row], left + 130, tops[row + 1] - 1};
}

void ShipDesignView(CAsh& game, int race, std::optional<DesignChoice> choice) {
  ManagedInterface::Instance()->Hide(0);
  BeginScreen(game, previousScreenId != currentScreenId);
  // Whoever left by a function key wasn't asked about his changes, and finds them again, also after a turn.
  const DesignChoice last{designScreen.shipDesignClass, designScreen.shipDesignSlot};
  const bool goesOn = designScreen.designChanged && choice.value_or(last) == last && designScreen.viewRace == race;
  designScreen.viewRace = race;
  designScreen.selectedSlot = -1;
  designScreen.showCorePanel = designScreen.leftButtonHeld = false;
  designScreen.dialogueCentre = screenCentre;
  if (choice) {
    designScreen.shipDesignClass = choice->shipClass;
    designScreen.shipDesignSlot = choice->branch;
  }
  FillDesignOptions(race);
  designScreen.replacedDesign.reset();
  if (!goesOn) LoadEditedDesign();
  AddNebula(game, 0.5f);
  FireRaceEvent("OnShipDesignView");
  game.ResetFrameClock();
}

void RegisterDesignScreen() {
  ScreenHandlers& screen = GetScreenHandlers(Screen::ShipDesign);
  screen.open = [](CAsh& game) { ShipDesignView(game, GetPlayerId()); };
  screen.frame = ShipDesignTime;
  screen.leftDown = [](CAsh&, const PointerPlace&) { designScreen.leftButtonHeld = true; };
  screen.leftUp = [](CAsh& game, const PointerPlace& at) { ShipDesignViewLButtonUp(game, at.vx, at.vy); };
  screen.wheel = [](CAsh& game, int delta, const PointerPlace& at) { ShipDesignMouseWheel(game, delta, at.vx, at.vy); };
  screen.keyDown = [](CAsh& game, Key key, u32 flags) {
    if (!IsKeyRepeat(flags)) ShipDesignViewKeyDown(game, key);
  };
  screen.character = [](CAsh& game, char16_t character, u32) { game.TextEntryOnChar(character); };
  GetTextEntryTargets()[Screen::ShipDesign] = ShipDesignNameCommit;
  CallOnLeaving(Screen::ShipDesign, CloseDesignScreen);
  InitAppSignals().newGame.Connect(&designScreen, [] {
    designScreen.shipDesignClass = ShipType::Scout;
    designScreen.shipDesignSlot = DesignBranch::Invasion;
    designScreen.designChanged = false;
  });
}
