#include "screens/research_design/DesignScreen.h"

#include "app/CAsh.h"
#include "app/ScreenTable.h"
#include "app/TextEntry.h"
#include "data/DesignTables.h"
#include "fleet/Designs.h"
#include "fleet/ShipPlacement.h"
#include "foundation/Screen.h"
#include "foundation/Signals.h"
#include "foundation/Text.h"
#include "game/GameState.h"
#include "gui/ManagedInterface.h"
#include "gui/ModalDialogue.h"
#include "race/RaceEvents.h"
#include "screens/lists/ObjectLists.h"
#include "screens/research_design/DesignSlots.h"
#include "screens/research_design/ScreenParts.h"

DesignScreen designScreen;

namespace {

constexpr IntPoint screenCentre{512, 384};

// The name becomes part of the design when the player saves it.
void ShipDesignNameCommit(CAsh&, const std::string& name) {
  CopyText(designScreen.editedDesign.name, name);
  designScreen.designChanged = true;
}

void ShipDesignTime(CAsh& game, const FrameInput& input) {
  SetupPointer pointer = GetSetupPointer(game, input.pointer);
  pointer.isPressed = designScreen.leftButtonHeld;
  ShipDesignRender(game, pointer);
  ShipDesignComponentInfo(game, pointer);
  ShipDesignHoverInfo(game, pointer);
  if (game.textEntry.textEntryActive) {
    constexpr float nameSize = 12;
    BlinkCaret(game, *game.renderBatch,
               static_cast<int>(ScaleToScreenHeight(nameSize, static_cast<float>(backBufferHeight))));
  }
  objectListsView::DrawPanels(*game.renderBatch, 250);

  // A question stands where the player clicked; the next one begins in the middle again.
  if (!game.modalDialogue->GetWindow().IsVisible()) designScreen.dialogueCentre = screenCentre;
  const auto toPixels = [](const IntPoint& point) {
    return VirtualToScreen(static_cast<float>(point.x), static_cast<float>(point.y), backBufferWidth, backBufferHeight,
                           false);
  };
  const Vector2 centre = toPixels(designScreen.dialogueCentre), middle = toPixels(screenCentre);
  FinishSetupFrame(game, true, {centre.x - middle.x, centre.y - middle.y});
}

}  // namespace

SHIP_DESIGN& GetStoredDesign() {
  const int race = designScreen.viewRace;
  if (designScreen.IsStation()) return stationDesigns[static_cast<std::size_t>(race)];
  return shipDesigns[static_cast<std::size_t>(ShipDesignIndex(race, static_cast<int>(designScreen.shipDesignClass),
                                                              static_cast<int>(designScreen.shipDesignSlot) - 1))];
}

void LoadEditedDesign() {
  designScreen.editedDesign = GetStoredDesign();
  designScreen.selectedSlot = -1;
  designScreen.designChanged = false;
}

void StoreEditedDesign() {
  SHIP_DESIGN& design = designScreen.editedDesign;
  const int hullClass = static_cast<int>(designScreen.shipDesignClass);
  design.industry = CalculateDesignIndustry(hullClass, design);
  design.cost = CalculateDesignCost(design, designScreen.viewRace, hullClass, false);
  GetStoredDesign() = design;
  designScreen.selectedSlot = -1;
  designScreen.designChanged = false;
}

// Its core components, name and picture stay.
void ClearEditedDesign() {
  SHIP_DESIGN design = GetStoredDesign();
  for (int slot = 0; slot < 8; ++slot) {
    design.weaponTechs[slot] = design.mounts[slot] = design.ammo[slot] = design.specials[slot] = 0;
    design.emplacements[slot] = 0;
  }
  design.cost = design.industry = 0;
  designScreen.editedDesign = design;
  designScreen.selectedSlot = -1;
  designScreen.designChanged = true;
}

void ShowDesign(u32 shipClass, u32 design) {
  designScreen.shipDesignClass = shipClass;
  designScreen.shipDesignSlot = design;
  LoadEditedDesign();
}

bool CanStoreDesign() {
  const SHIP_DESIGN& design = designScreen.editedDesign;
  const i64 power = i64{GetDesignPowerAvailable(design)} - quorvex_helpers::GetDesignPowerUsage(true, design);
  return quorvex_helpers::GetDesignAvailableSpace(design) >= 0 && power >= 0;
}

IntRect GetDesignCell(int shipClass, int design) {
  constexpr int tops[] = {73, 97, 115, 133, 156};
  const int left = 231 + 141 * shipClass;
  return {left, tops[design], left + 130, tops[design + 1] - 1};
}

void ShipDesignView(CAsh& game, int race, int shipClass, int design) {
  ManagedInterface::Instance()->Hide(0);
  BeginResearchScreen(game, previousScreenId != currentScreenId);
  // Changes outlast a look at another screen, but not the turn, which may improve the design itself.
  const bool goesOn = designScreen.designChanged && shipClass == -1 && designScreen.viewRace == race &&
                      designScreen.changedInTurn == gameState.turn;
  designScreen.changedInTurn = gameState.turn;
  designScreen.viewRace = race;
  designScreen.selectedSlot = -1;
  designScreen.showCorePanel = designScreen.leftButtonHeld = false;
  designScreen.dialogueCentre = screenCentre;
  if (shipClass != -1 && design != -1) {
    designScreen.shipDesignClass = static_cast<u32>(shipClass);
    designScreen.shipDesignSlot = static_cast<u32>(design);
  }
  FillDesignOptions(race);
  if (!goesOn) LoadEditedDesign();
  AddNebula(game, 0.5f);
  FireRaceEvent("OnShipDesignView", {});
  game.ResetFrameClock();
}

void RegisterDesignScreen() {
  ScreenHandlers& screen = GetScreenHandlers(designScreenId);
  screen.open = [](CAsh& game) { ShipDesignView(game, static_cast<int>(game.playerRaceId), -1, -1); };
  screen.frame = ShipDesignTime;
  screen.leftDown = [](CAsh&, const PointerPlace&) { designScreen.leftButtonHeld = true; };
  screen.leftUp = [](CAsh& game, const PointerPlace& at) { ShipDesignViewLButtonUp(game, at.vx, at.vy); };
  screen.wheel = [](CAsh& game, int delta, const PointerPlace& at) { ShipDesignMouseWheel(game, delta, at.vx, at.vy); };
  screen.keyDown = [](CAsh& game, int key, u32) { ShipDesignViewKeyDown(game, key); };
  screen.character = [](CAsh& game, char16_t character, u32) { game.TextEntryOnChar(character); };
  GetTextEntryTargets()[designScreenId] = ShipDesignNameCommit;
  std::get<NewGameSignal>(InitAppSignals()).Connect(&designScreen, [] {
    designScreen.shipDesignClass = 0;
    designScreen.shipDesignSlot = 1;
    designScreen.designChanged = false;
  });
}
