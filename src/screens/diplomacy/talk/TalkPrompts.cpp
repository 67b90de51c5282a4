// Giving up a system, demanding one and surrendering want a yes first.
#include "ai/talks/Talk.h"
#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "foundation/Text.h"
#include "galaxy/Places.h"
#include "gui/FadeTimes.h"
#include "gui/ModalDialogue.h"
#include "race/RaceNames.h"
#include "screens/common/RaceColourText.h"
#include "screens/diplomacy/RelationsScreen.h"
#include "screens/diplomacy/talk/TalkScreen.h"

namespace talkView {

namespace {

constexpr int yesButton = 0;

class SurrenderModalCallback : public ModalDialogue::Callback {
 public:
  enum Id { demanded, declared };

  void operator()(ModalDialogue& dialogue, int id, int button) override {
    if (id == declared) {
      talks::AnswerOwnSurrender(button == yesButton);
    } else if (button == yesButton) {
      talks::AgreeToSurrender();
    }
    dialogue.Show(false, dialogueFade);
  }
} surrenderCallback;

class GiveSystemModalCallback : public ModalDialogue::Callback {
 public:
  void operator()(ModalDialogue& dialogue, int, int button) override {
    if (button == yesButton) {
      talks::ConfirmSystem(star, cell.sector, cell.subSector);
      BuildDiplomacyGalaxyMap(*pAsh);
    }
    dialogue.Show(false, dialogueFade);
  }

  u32 star = 0;
  MapCell cell{};
} giveSystemCallback;

void Ask(CAsh& game, const char* title, const std::string& question, int id, ModalDialogue::Callback& callback) {
  game.modalDialogue->Ask(
      {.title = title, .text = question, .buttons = ModalDialogue::YesOrNo(), .callback = &callback, .id = id});
}

}  // namespace

void ShowGiveSystemPrompt(CAsh& game, bool demanded, MapCell cell) {
  using enum GiveSystemText;
  const int partner = diplomacyContext.partnerRaceId;
  giveSystemCallback.star = quorvex_helpers::GetSystemInSubSector(cell.sector, cell.subSector);
  giveSystemCallback.cell = cell;
  const std::string question = FormatString(giveSystemText[demanded ? DemandQuestion : GiveQuestion],
                                            quorvex_helpers::GetSystemName(giveSystemCallback.star),
                                            quorvex_helpers::GetRacePluralName(partner), GetRaceColourText(partner));
  Ask(game, giveSystemText[demanded ? DemandTitle : GiveTitle], question, 0, giveSystemCallback);
}

void ShowSurrenderPrompt(CAsh& game, bool demanded) {
  const int partner = diplomacyContext.partnerRaceId;
  const std::string question = FormatString(surrenderText[ConfirmationText::Question],
                                            quorvex_helpers::GetRacePluralName(partner), GetRaceColourText(partner));
  Ask(game, surrenderText[ConfirmationText::Title], question,
      demanded ? SurrenderModalCallback::demanded : SurrenderModalCallback::declared, surrenderCallback);
}

}  // namespace talkView
