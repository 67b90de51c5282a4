// What the buttons on a race's block do.
#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "foundation/Screen.h"
#include "foundation/Text.h"
#include "galaxy/Races.h"
#include "gui/FadeTimes.h"
#include "gui/ModalDialogue.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "race/diplomacy/WarDeclaration.h"
#include "screens/common/RaceColourText.h"
#include "screens/diplomacy/RaceReportScreen.h"
#include "screens/diplomacy/RelationsScreen.h"
#include "screens/diplomacy/talk/TalkScreen.h"

namespace relationsView {

namespace {

bool OpenReport(GuiControl* button) {
  SetScreen(Screen::RaceReport);
  RaceReportView(*pAsh, StringToInt(button->GetName()));
  return true;
}

bool OpenTransmission(GuiControl* button) {
  SetScreen(Screen::Diplomacy);
  DiplomacyView(*pAsh, StringToInt(button->GetName()), false);
  pAsh->PlayInterfaceSound("dipOpenTransmission");
  return false;
}

class DeclareWarConfirmation : public ModalDialogue::Callback {
 public:
  void operator()(ModalDialogue& dialogue, int, int button) override {
    if (button == 0) {
      GoToWar(GetPlayer(), *pAsh->races[race]);
      RelationsView(*pAsh, true);
    }
    dialogue.Show(false, dialogueFade);
  }

  int race = 0;
};
DeclareWarConfirmation DeclareWarConfirmationModalCallback;

bool AskForWar(GuiControl* button) {
  const int race = StringToInt(button->GetName());
  DeclareWarConfirmationModalCallback.race = race;
  ModalDialogue& dialogue = *pAsh->modalDialogue;
  dialogue.Ask({.title = declareWarConfirmation[ConfirmationText::Title],
                .text = FormatString(declareWarConfirmation[ConfirmationText::Question],
                                     quorvex_helpers::GetRacePluralName(race), GetRaceColourText(race)),
                .buttons = ModalDialogue::YesOrNo(),
                .callback = &DeclareWarConfirmationModalCallback});
  return false;
}

GenericCallback report(OpenReport), communicate(OpenTransmission), declareWar(AskForWar);

}  // namespace

GuiControlCallback &ReportClickCallback = report, &CommunicationClickCallback = communicate,
                   &DeclareWarClickCallback = declareWar;

}  // namespace relationsView
