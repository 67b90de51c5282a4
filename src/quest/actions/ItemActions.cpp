// Items that quests hide on planets and in star systems, and where places are.
#include <algorithm>

#include "app/CAsh.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "quest/QuestItems.h"
#include "quest/QuestManager.h"
#include "quest/actions/Handlers.h"
#include "quest/actions/SharedRoutines.h"
#include "race/RaceNames.h"

namespace {

bool IsPlanetary(const std::string& type) {
  if (type != planetaryItems && type != stellarItems) StopAction(FormatString("Invalid type '%1%'", type));
  return type == planetaryItems;
}

Condition LacksItem(const std::string& type, const std::string& name) {
  return [=](u32 id) { return !HasQuestItemNamed(ToString(id), type, name); };
}

bool HoldsNoItem(u32 planetId) {
  const std::vector<QuestItem>* items = FindQuestItemList(planetaryItems, ToString(planetId));
  return !items || items->empty();
}

Condition HasNoCapitalOf(const std::string& list) {
  std::vector<int> races;  // none: all
  for (const std::string& piece : SplitScriptList(list == "all" ? "" : list)) {
    races.push_back(quorvex_helpers::ParseRaceParameter(piece));
  }
  return [races](u32 starId) {
    return std::ranges::none_of(FindCapitalOwners(starId),
                                [&](int owner) { return races.empty() || std::ranges::count(races, owner) > 0; });
  };
}

// Finds the places that meet a script's criteria. While there is none, it gives up the criterion that was added last,
// those for planets before those for stars, and for good.
class PlaceSearch {
 public:
  std::vector<Condition> stellar, planetary;

  std::vector<u32> FindStars() {
    std::vector<u32> stars;
    do {
      for (u32 id = 1; id <= pAsh->starCount; ++id) {
        if (MeetsAll(stellar, id)) stars.push_back(id);
      }
    } while (stars.empty() && Relax(stellar));
    return stars;
  }

  std::vector<u32> FindPlanets() {
    std::vector<u32> planets;
    do {
      for (const u32 starId : FindStars()) {
        for (const u32 id : PlanetsOf(*FindStar(starId))) {
          if (FindPlanet(id) && MeetsAll(planetary, id)) planets.push_back(id);
        }
      }
    } while (planets.empty() && (Relax(planetary) || Relax(stellar)));
    return planets;
  }

 private:
  static bool Relax(std::vector<Condition>& criteria) {
    if (criteria.empty()) return false;
    criteria.pop_back();
    return true;
  }
};

PlaceSearch MakeSearch(const ActionCall& call, bool onPlanets, const std::string& itemName) {
  PlaceSearch search;
  if (onPlanets) {
    const int climate = call.Get<int>("planetType").value_or(-1);
    search.planetary = {LacksItem(planetaryItems, itemName), HoldsNoItem};
    if (call.Get<bool>("excludeHomeworlds").value_or(false)) search.planetary.push_back(IsNoHomeworld());
    if (!call.Get<bool>("allowGasGiants").value_or(false) && Climate(climate) != Climate::GasGiant) {
      search.planetary.push_back(IsNoGasGiant());
    }
    if (climate != -1) search.planetary.push_back(IsOfClimate(Climate(climate)));
  } else {
    search.stellar = {LacksItem(stellarItems, itemName)};
  }
  if (const auto races = call.Get("excludeHomeworldSystem")) search.stellar.push_back(HasNoCapitalOf(*races));
  return search;
}

void StorePlace(const ActionCall& call, u32 STAR_DEF::*coordinate) {
  const std::string type = call.Need("type");
  const int id = call.Need<int>("id");
  const std::string storeAs = call.Need("storeAs");
  const u32 starId = CheckStar(IsPlanetary(type) ? i64{FindPlanet(CheckPlanet(id))->starId} : id);
  Store(storeAs, ToString(FindStar(starId)->*coordinate));
}

u32 NeedSystem(const ActionCall& call) {
  if (const auto planetId = call.Get<int>("planetId")) return FindPlanet(CheckPlanet(*planetId))->starId;
  if (call.Get("sector") && call.Get("subSector")) {
    const SubSector cell = call.NeedCell();
    return quorvex_helpers::GetSystemInSubSector(cell.sector, cell.subSector);
  }
  const int starId = call.Need<int>("starId");
  return starId == 0 ? 0 : CheckStar(starId);
}

}  // namespace

namespace action_listener {

void HandleAddQuestItem(const ActionCall& call) {
  const std::string type = call.Need("type");
  const u32 preferredStar = StringToUnsigned(call.Need("id"));  // on planets any word will do
  const QuestItem item{call.Need("itemName"), call.Need("description")};
  const std::string storeAs = call.Get("storeAs").value_or("");
  const bool onPlanets = IsPlanetary(type);
  PlaceSearch search = MakeSearch(call, onPlanets, item.name);

  for (unsigned left = call.Get<unsigned>("count").value_or(1); left > 0; --left) {
    const std::vector<u32> places = onPlanets ? search.FindPlanets() : search.FindStars();
    if (places.empty()) {
      StopAction(FormatString(
          "Could not add Quest Item %1%: All criteria were removed (stellar and planetary), and nothing suitable could "
          "be found",
          item.name));
    }
    const bool preferred = !onPlanets && std::ranges::count(places, preferredStar) > 0;
    const std::string place = ToString(preferred ? preferredStar : PickAtRandom(places));
    Store(storeAs, place);
    if (HasQuestItemNamed(place, type, item.name)) return;  // every place that was allowed has one by now
    pAsh->questManager->AddQuestItem(type, place, item);
  }
}

void HandleFindFirstQuestItem(const ActionCall& call) {
  const std::string type = call.Need("type"), storeAs = call.Need("storeAs");
  const std::optional<std::string> name = call.Expect("itemName");
  if (const auto* places = pAsh->questManager->FindQuestItemType(type); places && name) {
    for (const auto& [place, items] : *places) {
      if (HasQuestItemNamed(place, type, *name)) return Store(storeAs, place);
    }
  }
  Store(storeAs, "null");
}

void HandleDestroyQuestItem(const ActionCall& call) {
  const std::string type = call.Need("type"), place = call.Need("id"), name = call.Need("itemName");
  pAsh->questManager->RemoveQuestItem(type, place, name);
}

void HandleGetSector(const ActionCall& call) {
  StorePlace(call, &STAR_DEF::sector);
}

void HandleGetSubSector(const ActionCall& call) {
  StorePlace(call, &STAR_DEF::subSector);
}

void HandleGetSystemName(const ActionCall& call) {
  const std::string storeAs = call.Need("storeAs");
  Store(storeAs, quorvex_helpers::GetSystemName(NeedSystem(call)));
}

}  // namespace action_listener
