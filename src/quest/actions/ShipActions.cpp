// The ships of quests. Scripts name one by its GUID, and several by the group into which they were created.
#include <algorithm>

#include "app/CAsh.h"
#include "data/designs/DesignTables.h"
#include "fleet/objects/ObjectExtension.h"
#include "fleet/task_forces/TaskForces.h"
#include "foundation/GameSettings.h"
#include "foundation/Log.h"
#include "foundation/Random.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "galaxy/Races.h"
#include "quest/QuestManager.h"
#include "quest/ScriptCalls.h"
#include "quest/actions/Handlers.h"
#include "quest/actions/SharedRoutines.h"
#include "race/CRace.h"
#include "race/RaceNames.h"

using quorvex_helpers::FindObjectByGuid;

namespace {

// --- Which ships

std::optional<GUID> GetGuid(const ActionCall& call) {
  return GetGuidParameter("guid", *call.parameters, false);
}

std::vector<u32> ListGroup(const std::string& group) {
  std::vector<u32> ships;
  pAsh->questManager->GetShipsOfGroup(group, ships);
  std::erase(ships, 0u);
  return ships;
}

// Those of "group", then that of "guid". What is done to one may end another and give its id to a new ship, so each is
// looked up by its GUID when its turn comes.
template <class Step>
void ForEachNamedShip(const ActionCall& call, Step step) {
  std::vector<GUID> ships;
  if (const auto group = call.Get("group")) {
    for (const u32 id : ListGroup(*group)) ships.push_back(FindObject(id)->guid);
  }
  if (const auto guid = GetGuid(call)) ships.push_back(*guid);
  for (const GUID& guid : ships) {
    if (const u32 id = FindObjectByGuid(guid)) step(id);
  }
}

// --- New ships

struct ShipPlace {
  u32 planetId = 0;
  int sector = 0, subSector = 0, position = 0;  // without a planet
};

ShipPlace PlaceInCell(SubSector cell, int position) {
  return {0, int(cell.sector), int(cell.subSector), CheckPlanetPosition(position)};
}

ShipPlace NeedPlace(const ActionCall& call) {
  if (call.Get("planetId")) return {call.NeedPlanet()};
  const SubSector cell = call.NeedCell();
  return PlaceInCell(cell, call.Need<int>("planetPosition"));
}

ShipPlace GetPlaceOrAny(const ActionCall& call) {
  if (call.Get("planetId")) return {call.NeedPlanet()};
  const auto read = [&call](const char* name, int last) {
    const int given = call.Get<int>(name).value_or(-1);
    return given > 0 ? given : RandomInt(1, last);
  };
  const int sector = read("sector", 6), subSector = read("subSector", 100), position = read("planetPosition", 9);
  return PlaceInCell(CheckCell(sector, subSector), position);
}

void CreateQuestShip(const ActionCall& call, const SHIP_DESIGN& design, const ShipPlace& place) {
  QuestManager& quests = *pAsh->questManager;
  const std::optional<GUID> given = GetGuid(call);
  const GUID guid = given ? *given : NewGuid();
  const std::string key = GuidToString(guid), formerGroup = quests.GetShipGroup(key);
  const int level = call.Get<int>("level").value_or(0);
  // First the group: those who hear of the new ship may ask for it.
  if (const auto group = call.Get("group")) quests.SetShipGroup(key, *group);
  if (pAsh->CreateShip(design, place.planetId, place.sector, place.subSector, place.position, level,
                       DesignBranch::Invasion, 0, 0, TargetKind::None, &guid)) {
    return;
  }
  quests.SetShipGroup(key, formerGroup);
  StopAction("The ship could not be created, or was destroyed at once");
}

// --- Standing

std::vector<u32> ListFactionShips(const ActionCall& call) {
  const std::optional<std::string> group = call.Get("group");
  const std::optional<GUID> guid = GetGuid(call);
  std::vector<u32> ships;
  if (group) {
    ships = ListGroup(*group);
  } else if (guid) {
    ships = {FindObjectByGuid(*guid)};
  }
  if (ships.empty()) StopAction("Could not set ship faction, no ship guid or ship group specified");
  if (ships[0] == 0) {
    StopAction(FormatString("Failed to set ship faction. Ship '%1%' could not be found.", GuidToString(*guid)));
  }
  return ships;
}

std::vector<u32> ListRaceOrAll(const ActionCall& call) {
  if (const auto text = call.Get("race")) {
    if (const int race = quorvex_helpers::ParseRaceParameter(*text); ValidateRaceId(race, true)) return {u32(race)};
  }
  return {GetRaceList().begin(), GetRaceList().end()};
}

}  // namespace

namespace action_listener {

void HandleCreateProbe(const ActionCall& call) {
  const std::string text = call.Need("race");
  int race = 0;
  if (!ReadNumber(text, race)) race = quorvex_helpers::ParseRaceParameter(text);
  const SHIP_DESIGN& design = probeDesigns[std::size_t(CheckRace(race).raceId)];
  CreateQuestShip(call, design, NeedPlace(call));
}

void HandleCreateIndependentShip(const ActionCall& call) {
  constexpr int owners = maxOwners - raceSlots, classes = allShipClasses.size(), branches = allDesignBranches.size();
  const auto needIndex = [&call](const char* name, int count) {
    return CheckRange(name, call.Need<int>(name), 0, count - 1);
  };
  const int owner = needIndex("independentId", owners), shipClass = needIndex("shipType", classes),
            branch = needIndex("shipDesignId", branches);
  CreateQuestShip(call, independentsDesigns[std::size_t((owner * classes + shipClass) * branches + branch)],
                  GetPlaceOrAny(call));
}

void HandleDestroyShips(const ActionCall& call) {
  ForEachNamedShip(call, [](u32 id) { pAsh->DestroyShip(id, 0, true); });
}

void HandleFormTaskForce(const ActionCall& call) {
  const std::string group = call.Need("group"), storeAs = call.Need("storeAs");
  const std::vector<u32> ships = ListGroup(group);
  if (ships.empty()) {
    StopAction(
        FormatString("No ships were found in ship group %1%. 1-10 are required to form a new task force", group));
  }
  if (const std::size_t leftOut = GatherShips(ships)) {
    LogScriptError(FormatString("%1% ships of ship group %2% stay outside: a task force holds 10 ships of one owner",
                                ToString(leftOut), group));
  }
  const OBJ_DEF* first = FindLiveObject(ships.front());
  if (const TASKFORCE_DEF* target = first ? FindTaskForce(first->taskForceId) : nullptr) {
    Store(storeAs, ReadText(target->identifier));
  }
}

void HandleSetShipFaction(const ActionCall& call) {
  const bool confirms = pAsh->preferences->GetBool("Log_Quest_Items");
  const int value = call.Need<int>("value");
  const std::vector<u32> ships = ListFactionShips(call), races = ListRaceOrAll(call);
  for (const u32 id : ships) {
    for (const u32 race : races) {
      FindObject(id)->attitude[race] = value;
      if (!confirms) continue;
      WriteLog(logs::quests,
               FormatString("Set ship '%1%' to faction '%2%' with race '%3%'", ToString(id), ToString(value),
                            ToString(race)),
               true);
    }
  }
}

void HandleImmortal(const ActionCall& call) {
  const std::optional<GUID> guid = GetGuidParameter("guid", *call.parameters, true);
  if (const u32 id = guid ? FindObjectByGuid(*guid) : 0) {
    GetObjectExtension(id).SetImmortal(call.Get<bool>("value").value_or(false));
  }
}

void HandleSetTFDisplayName(const ActionCall& call) {
  const std::string name = call.Need("value");
  if (const auto group = call.Get("group")) {
    const std::vector<u32> ships = ListGroup(*group);
    if (ships.empty()) StopAction(FormatString("Invalid group '%1%' provided in HandleSetTFDisplayName", *group));
    return SetDisplayNames(ships, name);
  }
  const std::optional<GUID> guid = GetGuid(call);
  if (!guid) StopAction("'group' or 'guid' expected in HandleSetTFDisplayName");
  const u32 id = FindObjectByGuid(*guid);
  if (!id) {
    StopAction(FormatString("Ship with guid '%1%' could not be found for HandleSetTFDisplayName", GuidToString(*guid)));
  }
  SetDisplayNames({id}, name);
}

void HandleFlushShipCrew(const ActionCall& call) {
  ForEachNamedShip(call, [](u32 id) { FindObject(id)->crew = 0; });
}

void HandleSetShipOwner(const ActionCall& call) {
  const int race = call.NeedRace().raceId;
  ForEachNamedShip(call, [race](u32 id) { quorvex_helpers::ChangeShipOwner(id, race); });
}

}  // namespace action_listener
