#include "screens/common/ScreenPointer.h"

#include "app/CAsh.h"
#include "app/ScreenTable.h"
#include "gui/ManagedInterface.h"
#include "gui/ModalDialogue.h"
#include "screens/dialogs/saves/SaveGameInterface.h"

ScreenPointer GetScreenPointer(CAsh& game, const PointerPlace& place, bool isPressed) {
  return game.modalDialogue->GetWindow().IsVisible() ? ScreenPointer{} : ScreenPointer{place.vx, place.vy, isPressed};
}

ScreenPointer GetUncoveredPointer(CAsh& game, const PointerPlace& place, bool isPressed) {
  return ManagedInterface::Instance()->IsVisible() ? ScreenPointer{} : GetScreenPointer(game, place, isPressed);
}

bool IsPointerOverWindow(CAsh& game, int x, int y) {
  if (game.modalDialogue->GetWindow().IsVisible()) return true;
  if (game.saveGameInterface && game.saveGameInterface->IsVisible()) return true;
  const auto managed = ManagedInterface::Instance();
  return managed->IsVisible() && managed->HitTest(x, y);
}
