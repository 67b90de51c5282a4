#include "screens/presentation/invasion/InvasionQuestions.h"

#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "fleet/invasion/ColonyTreatment.h"
#include "fleet/invasion/Invasion.h"
#include "fleet/invasion/InvasionOutcome.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/PlanetQueries.h"
#include "gui/FadeTimes.h"
#include "gui/ModalDialogue.h"
#include "race/RaceNames.h"
#include "screens/common/RaceColourText.h"

using namespace quorvex_helpers;

namespace {

// Not left to the end of the fade alone: another dialogue that waits would take the fade's place.
bool answered = false;

void CloseAnswered(ModalDialogue& dialogue) {
  answered = true;
  dialogue.Show(false, dialogueFade);
}

class InvasionTakeoverCallback : public ModalDialogue::Callback {
 public:
  void operator()(ModalDialogue& dialogue, int, int button) override {
    constexpr ColonyFate options[] = {ColonyFate::Assimilate, ColonyFate::Exterminate, ColonyFate::Subjugate};
    if (button >= 0 && button < std::ssize(options)) ApplyPlayersChoice(options[button]);
    CloseAnswered(dialogue);
  }
} takeoverCallback;

void ShowInvasionTakeoverDialogue(ModalDialogue& dialogue, bool queued) {
  const PLANET_DEF& planet = *FindPlanet(invasionState.planetId);
  const std::string title = invasionQuestionText[InvasionQuestionText::Title];
  const std::string text =
      FormatString(invasionQuestionText[InvasionQuestionText::FateOfPopulation], GetRacePluralName(planet.owner),
                   GetRaceColourText(planet.owner), GetRaceName(planet.populationRace),
                   GetRaceColourText(planet.populationRace), GetPlanetName(invasionState.planetId));
  const std::string first = dialogueOptionText[DialogueOption::FirstOption],
                    second = dialogueOptionText[DialogueOption::SecondOption],
                    third = dialogueOptionText[DialogueOption::ThirdOption];
  if (queued)
    return dialogue.Queue(
        {.title = title, .text = text, .buttons = {first, second, third}, .callback = &takeoverCallback});
  dialogue.Ask({.title = title, .text = text, .buttons = {first, second, third}, .callback = &takeoverCallback});
}

class LiberateCallback : public ModalDialogue::Callback {
 public:
  void operator()(ModalDialogue& dialogue, int, int button) override {
    constexpr int yes = 0, no = 1;
    if (button == no) ShowInvasionTakeoverDialogue(dialogue, true);
    if (button != yes) return;
    ApplyPlayersChoice(ColonyFate::Liberate);
    CloseAnswered(dialogue);
  }
} liberateCallback;

void AskAboutLiberation(ModalDialogue& dialogue) {
  const PLANET_DEF& planet = *FindPlanet(invasionState.planetId);
  const std::string text = FormatString(invasionQuestionText[InvasionQuestionText::Liberate],
                                        GetRacePluralName(planet.owner), GetRacePluralName(planet.populationRace),
                                        GetRaceColourText(planet.owner), GetRaceColourText(planet.populationRace));
  dialogue.Ask({.title = invasionQuestionText[InvasionQuestionText::Title],
                .text = text,
                .buttons = ModalDialogue::YesOrNo(),
                .callback = &liberateCallback});
}

}  // namespace

void EndInvasionBattle(CAsh& game) {
  if (answered) return;
  switch (ClosePlayersBattle()) {
    case InvasionQuestion::None:
      return ResolveInvasion();
    case InvasionQuestion::Liberation:
      return AskAboutLiberation(*game.modalDialogue);
    case InvasionQuestion::Takeover:
      return ShowInvasionTakeoverDialogue(*game.modalDialogue, false);
  }
}

bool ResolveAnsweredInvasion(CAsh& game) {
  if (!answered || game.modalDialogue->GetWindow().IsVisible()) return false;
  answered = false;
  ResolveInvasion();
  return true;
}

void ForgetInvasionAnswer() {
  answered = false;
}
