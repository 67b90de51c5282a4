// What the buttons on a race's block do.
#include "app/CAsh.h"
#include "data/TextTables.h"
#include "foundation/Screen.h"
#include "foundation/Text.h"
#include "gui/ModalDialogue.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "screens/diplomacy/RaceScreens.h"
#include "screens/diplomacy/RelationsScreen.h"

namespace relationsView {

namespace {

constexpr int raceReportScreen = 29, diplomacyScreen = 30;

bool OpenReport(GuiControl* button) {
  SetScreen(raceReportScreen);
  RaceReportView(*pAsh, StringToInt(button->GetName()));
  return true;
}

bool OpenTransmission(GuiControl* button) {
  SetScreen(diplomacyScreen);
  DiplomacyView(*pAsh, StringToInt(button->GetName()), 0);
  pAsh->PlayInterfaceSound("dipOpenTransmission");
  return false;
}

// One side's part: the agreements end, and what was between the two turns to dislike.
void GoToWar(CRace& race, int enemy) {
  constexpr int declareWar = 33, dislike = 20;
  race.ApplyProposal(declareWar, enemy, 1, 0);
  race.previousTolerance[enemy] = race.tolerance[enemy];
  race.tolerance[enemy] -= dislike;
  race.toleranceChanged[enemy] = 1;
}

class DeclareWarConfirmation : public ModalDialogue::Callback {
 public:
  void operator()(ModalDialogue& dialogue, int, int button) override {
    constexpr float fade = 0.5f;
    if (button == 0) {
      const int player = static_cast<int>(pAsh->playerRaceId);
      GoToWar(*pAsh->races[race], player);
      GoToWar(*pAsh->races[player], race);
      RelationsView(*pAsh, true);
    }
    dialogue.Show(false, fade);
  }

  int race = 0;
};
DeclareWarConfirmation DeclareWarConfirmationModalCallback;

bool AskForWar(GuiControl* button) {
  constexpr float fade = 0.5f;
  const int race = StringToInt(button->GetName());
  DeclareWarConfirmationModalCallback.race = race;
  ModalDialogue& dialogue = *pAsh->modalDialogue;
  dialogue.Setup(
      declareWarConfirmation[0],
      FormatString(declareWarConfirmation[1], quorvex_helpers::GetRacePluralName(race), GetRaceColourText(race)), 0, "",
      &DeclareWarConfirmationModalCallback, dialogueOptionText[0], dialogueOptionText[1]);
  dialogue.Show(true, fade);
  return false;
}

GenericCallback report(OpenReport), communicate(OpenTransmission), declareWar(AskForWar);

}  // namespace

GuiControlCallback &ReportClickCallback = report, &CommunicationClickCallback = communicate,
                   &DeclareWarClickCallback = declareWar;

}  // namespace relationsView
