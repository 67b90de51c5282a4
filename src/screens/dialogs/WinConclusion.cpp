// The last words over the film of the player's victory.
#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "gui/controls/MultiLineLabel.h"
#include "screens/common/PageTools.h"
#include "screens/dialogs/ManagedPages.h"

bool managed_interface::ConfigurePlayerWinConclusion(ManagedInterface& interface) {
  const bool isHuman = pAsh->playerRaceId == humanRace;
  GuiControl *human = interface.FindPageControl<GuiControl>("wndHumanScene"),
             *other = interface.FindPageControl<GuiControl>("wndNonHumanScene");
  if (!human || !other) return true;
  human->SetVisible(isHuman);
  other->SetVisible(!isHuman);
  auto* words = FindIn<MultiLineLabel>(isHuman ? human : other, "txtSubs1");
  if (!words) return true;
  words->SetText(playerWin_conclusionText[pAsh->playerRaceId]);
  words->SetHeight(words->GetContentBounds().bottom);
  words->GetParent()->SetHeight(words->GetHeight());
  return true;
}
