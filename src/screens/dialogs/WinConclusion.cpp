// The last words over the film of the victory: the player's, or that of the leader whom he has accepted.
#include "data/texts/TextTables.h"
#include "galaxy/GameState.h"
#include "galaxy/Races.h"
#include "game/Council.h"
#include "gui/controls/MultiLineLabel.h"
#include "screens/common/PageTools.h"
#include "screens/dialogs/ManagedPages.h"

bool managed_interface::ConfigurePlayerWinConclusion(ManagedInterface& interface) {
  const int leader = gameState.councilWinnerRace;
  const int winner = galacticAllianceView::IsCouncilMember(leader) ? leader : GetPlayerId();
  const bool isHuman = winner == humanRace;
  GuiControl *human = interface.FindPageControl<GuiControl>("wndHumanScene"),
             *other = interface.FindPageControl<GuiControl>("wndNonHumanScene");
  if (!human || !other) return true;
  human->SetVisible(isHuman);
  other->SetVisible(!isHuman);
  auto* words = FindIn<MultiLineLabel>(isHuman ? human : other, "txtSubs1");
  if (!words) return true;
  words->SetText(playerWin_conclusionText[winner]);
  words->SetHeight(words->GetContentBounds().bottom);
  words->GetParent()->SetHeight(words->GetHeight());
  return true;
}
