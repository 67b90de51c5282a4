#include "quest/actions/ActionListener.h"

#include "app/CAsh.h"
#include "quest/QuestManager.h"
#include "quest/ScriptCalls.h"
#include "quest/actions/Handlers.h"

namespace {

const std::map<std::string, ActionHandler>& GetActionTable() {
  using namespace action_listener;
  static const std::map<std::string, ActionHandler> table = {
      {"ShowDialogue", HandleShowDialogue},
      {"CloseModal", HandleCloseModal},
      {"Request", HandleRequest},
      {"FindPlanet", HandleFindPlanet},
      {"FindRace", HandleFindRace},
      {"FindTech", HandleFindTech},
      {"RandomChance", HandleRandomChance},
      {"RandomPick", HandleRandomPick},
      {"Test", HandleTest},
      {"ForEach", HandleForEach},
      {"GetGlobal", HandleGetGlobal},
      {"SetGlobal", HandleSetGlobal},
      {"Sum", HandleSum},
      {"Log", HandleLog},
      {"AddQuestItem", HandleAddQuestItem},
      {"FindFirstQuestItem", HandleFindFirstQuestItem},
      {"DestroyQuestItem", HandleDestroyQuestItem},
      {"GetSector", HandleGetSector},
      {"GetSubSector", HandleGetSubSector},
      {"GetSystemName", HandleGetSystemName},
      {"SetRelations", HandleSetRelations},
      {"AddInfluence", HandleAddInfluence},
      {"SetMorale", HandleSetMorale},
      {"StoryLineSpecial", HandleStoryLineSpecial},
      {"EliminateRace", HandleEliminateRace},
      {"EndGame", HandleEndGame},
      {"SetInterrupt", HandleSetInterrupt},
      {"UnlockAchievement", HandleUnlockAchievement},
      {"AddNewTechnology", HandleAddNewTechnology},
      {"SetTechLevel", HandleSetTechLevel},
      {"SetTechFieldFocus", HandleSetTechFieldFocus},
      {"SetTechFocus", HandleSetTechFocus},
      {"BoostTechField", HandleBoostTechField},
      {"UnlockAdvancedStructure", HandleUnlockAdvancedStructure},
      {"CreateProbe", HandleCreateProbe},
      {"CreateIndependentShip", HandleCreateIndependentShip},
      {"DestroyShips", HandleDestroyShips},
      {"FormTaskForce", HandleFormTaskForce},
      {"SetShipFaction", HandleSetShipFaction},
      {"Immortal", HandleImmortal},
      {"SetTFDisplayName", HandleSetTFDisplayName},
      {"FlushShipCrew", HandleFlushShipCrew},
      {"SetShipOwner", HandleSetShipOwner},
      {"AddCredits", HandleAddCredits},
      {"RemoveCredits", HandleRemoveCredits},
      {"AddPopulationGrowthModifier", HandleAddPopulationGrowthModifier},
      {"AddPopulationModifier", HandleAddPopulationModifier},
      {"AddTradeTrafficModifier", HandleAddTradeTrafficModifier},
      {"AddTourismTrafficModifier", HandleAddTourismTrafficModifier},
      {"AddColonyMoraleOverrideReport", HandleAddColonyMoraleOverrideReport},
      {"AddGlobalShipSpeedModifier", HandleAddGlobalShipSpeedModifier},
      {"SetTechResearchCostOverride", HandleSetTechResearchCostOverride},
      {"ClearTechResearchCostOverride", HandleClearTechResearchCostOverride},
      {"RemoveReports", HandleRemoveReports},
      {"AddOfficeMessage", HandleAddOfficeMessage},
      {"AddNewsReport", HandleAddNewsReport},
      {"OpenJournal", HandleOpenJournal},
      // The quest manager's own
      {"SetQuestGroupEnabled", nullptr},
      {"SetQuestStage", nullptr},
      {"LockQuestStage", nullptr},
      {"AddJournalSummary", nullptr},
      {"SetJournalGoal", nullptr},
      {"CompleteJournalEntry", nullptr},
      {"ClearJournalGoals", nullptr},
      {"RemoveJournalGoal", nullptr},
      {"InvalidateListener", nullptr},
  };
  return table;
}

}  // namespace

QuorvexActionListener::QuorvexActionListener() {
  eventName = "OnAction";
}

bool QuorvexActionListener::OnEvent(std::shared_ptr<ParameterList>& parameters, EventManager& events) {
  const std::string* given = parameters->Find("name");
  const std::string name = given ? *given : std::string();
  const auto entry = GetActionTable().find(name);
  if (entry == GetActionTable().end()) {
    LogScriptError(FormatString("Action name %1% could not be found.", name));
    return false;
  }
  if (!entry->second) return false;

  if (const std::string* delayed = parameters->Find("delayed"); delayed && StringToBool(*delayed)) {
    parameters->SetRaw("delayed", "false");
    pAsh->questManager->DelayAction(parameters);
    return true;
  }
  try {
    entry->second({parameters, events, *this});
    return true;
  } catch (const ActionStopped&) {
    return false;
  }
}

std::vector<std::string> action_listener::ListActionNames() {
  std::vector<std::string> names;
  for (const auto& [name, handler] : GetActionTable()) names.push_back(name);
  return names;
}
