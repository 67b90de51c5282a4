#include "screens/planet/BuildingPrompts.h"

#include <algorithm>

#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "fleet/planets/Demolition.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/Races.h"
#include "gui/FadeTimes.h"
#include "race/CRace.h"
#include "race/building/BuildingPrices.h"
#include "race/building/ColonyBuilding.h"
#include "screens/planet/PlanetScreen.h"

namespace planetview_helpers {

void CancelBuildingModalCallBack::operator()(ModalDialogue& dialogue, int, int button) {
  if (button == 0 && action) {
    action();
    RefreshColonyList();
  }
  dialogue.Show(false, dialogueFade);
}

void InfoBuildingModalCallBack::operator()(ModalDialogue& dialogue, int, int) {
  dialogue.Show(false, dialogueFade);
}

}  // namespace planetview_helpers

namespace {

void Ask(const char* title, const std::string& question, std::function<void()> action) {
  static planetview_helpers::CancelBuildingModalCallBack answer;
  answer.action = std::move(action);
  pAsh->modalDialogue->Ask(
      {.title = title, .text = question, .buttons = ModalDialogue::YesOrNo(), .callback = &answer});
}

void Tell(const char* title, const std::string& message) {
  static planetview_helpers::InfoBuildingModalCallBack answer;
  pAsh->modalDialogue->Ask(
      {.title = title, .text = message, .buttons = {dialogueOptionText[DialogueOption::Close]}, .callback = &answer});
}

// The record may have changed hands before the answer comes.
bool IsStillOwned(u32 planetId, int race) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  return planet && planet->owner == race && FindColonyOwner(*planet);
}

void AskToCancel(const ColonyBuilding& building) {
  const u32 planetId = building.planetId;
  const Building kind = building.kind;
  const int race = building.planet.owner;
  const std::string name = ReadText(building.GetRecord(1).name);
  Ask(cancelDestroyBuilding[DemolitionText::CancelUpgradeTitle],
      FormatString(cancelDestroyBuilding[DemolitionText::CancelUpgradeQuestion], name), [=] {
        if (IsStillOwned(planetId, race)) ColonyBuilding(planetId, kind).Cancel();
      });
}

bool TellOfTooManyBuildings(const ColonyBuilding& building) {
  const i32 most = GetPlanetMaxBuildings(building.planetId);
  const i32 used = most - quorvex_helpers::GetFreeBuildingSlots(building.planetId);
  if (building.kind != Building::Settlement || building.planet.facilityLevel[Facility::Settlement] != capitalLevel ||
      used <= most)
    return false;
  Tell(cancelDestroyBuilding[DemolitionText::DowngradeCapitalTitle],
       FormatString(cancelDestroyBuilding[DemolitionText::DowngradeCapitalQuestion], ToString(used), ToString(most)));
  return true;
}

void AskToDestroy(const ColonyBuilding& building) {
  const u32 planetId = building.planetId;
  const Building kind = building.kind;
  const int race = building.planet.owner;
  const bool abandons =
      kind == Building::Settlement && building.planet.facilityLevel[Facility::Settlement] < capitalLevel;
  const DemolitionText question = !abandons                         ? DemolitionText::DestroyQuestion
                                  : building.owner.colonyCount == 1 ? DemolitionText::AbandonLastQuestion
                                                                    : DemolitionText::AbandonQuestion;
  Ask(cancelDestroyBuilding[DemolitionText::DestroyTitle],
      FormatString(cancelDestroyBuilding[question], ReadText(building.GetRecord().name)), [=] {
        if (!IsStillOwned(planetId, race) || !DestroyBuildingLevel(planetId, kind)) return;
        if (GetPlayer().DefeatCheck()) return pAsh->OnPlayerDefeated();
        pAsh->PlanetView(planetId, true, false);
      });
}

}  // namespace

bool PromptCancelOrDestroyBuilding(ColonyBuilding& building) {
  if (building.IsRushed()) {
    building.EndRush();
    return true;
  }
  if (building.IsBusy() && (building.progress == 0 || IsUnderRepair(building.state))) {
    building.Cancel();
  } else if (building.IsBusy()) {
    AskToCancel(building);
  } else if (building.GetLevel() == 0) {
    return false;
  } else if (!TellOfTooManyBuildings(building)) {
    AskToDestroy(building);
  }
  return true;
}
