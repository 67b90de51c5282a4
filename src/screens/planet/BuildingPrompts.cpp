#include "screens/planet/BuildingPrompts.h"

#include <algorithm>

#include "app/CAsh.h"
#include "data/TextTables.h"
#include "foundation/Text.h"
#include "game/GameState.h"
#include "race/BuildingPrices.h"
#include "race/CRace.h"
#include "screens/planet/ColonyBuilding.h"
#include "screens/planet/PlanetScreen.h"

namespace planetview_helpers {

void CancelBuildingModalCallBack::operator()(ModalDialogue& dialogue, int, int button) {
  if (button == 0 && action) {
    action();
    RefreshColonyList();
  }
  dialogue.Show(false, 0.5f);
}

void InfoBuildingModalCallBack::operator()(ModalDialogue& dialogue, int, int) {
  dialogue.Show(false, 0.5f);
}

}  // namespace planetview_helpers

namespace {

constexpr u32 listeningPost = 1, capital = 3;

void Ask(const char* title, const std::string& question, std::function<void()> action) {
  static planetview_helpers::CancelBuildingModalCallBack answer;
  answer.action = std::move(action);
  pAsh->modalDialogue->Setup(title, question, 0, "", &answer, dialogueOptionText[0], dialogueOptionText[1]);
  pAsh->modalDialogue->Show(true, 0.5f);
}

void Tell(const char* title, const std::string& message) {
  static planetview_helpers::InfoBuildingModalCallBack answer;
  pAsh->modalDialogue->Setup(title, message, 0, "", &answer, dialogueOptionText[4]);
  pAsh->modalDialogue->Show(true, 0.5f);
}

// The record may have changed hands before the answer comes.
bool IsStillOwned(u32 planetId, int race) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  return planet && planet->owner == race && FindColonyOwner(*planet);
}

void AskToCancel(const ColonyBuilding& building) {
  const u32 planetId = building.planetId;
  const int kind = building.kind, race = building.planet.owner;
  const std::string name = ReadText(building.GetRecord(building.IsDamaged() ? 0 : 1).name);
  Ask(cancelDestroyBuilding[0], FormatString(cancelDestroyBuilding[2], name), [=] {
    if (IsStillOwned(planetId, race)) ColonyBuilding(planetId, kind).Cancel();
  });
}

// A capital has room for more buildings than the colony that it would become.
bool TellOfTooManyBuildings(const ColonyBuilding& building) {
  const i32 most = GetPlanetMaxBuildings(building.planetId);
  const i32 used = most - quorvex_helpers::GetFreeBuildingSlots(building.planetId);
  if (building.kind != governmentKind || building.planet.facilityLevel[governmentKind] != capital || used <= most)
    return false;
  Tell(cancelDestroyBuilding[6], FormatString(cancelDestroyBuilding[7], ToString(used), ToString(most)));
  return true;
}

void AskToDestroy(const ColonyBuilding& building) {
  const u32 planetId = building.planetId;
  const int kind = building.kind, race = building.planet.owner;
  const bool abandons = kind == governmentKind && building.planet.facilityLevel[governmentKind] < capital;
  const std::size_t question = !abandons ? 3 : building.owner.colonyCount == 1 ? 4 : 5;
  Ask(cancelDestroyBuilding[1], FormatString(cancelDestroyBuilding[question], ReadText(building.GetRecord().name)),
      [=] {
        if (IsStillOwned(planetId, race)) DestroyBuildingLevel(planetId, kind);
      });
}

void AbandonColony(u32 planetId, CRace& owner) {
  constexpr int givenUp = 6;
  const PLANET_DEF& planet = *FindPlanet(planetId);
  owner.RemoveColony(planetId, givenUp, owner.raceId);
  pAsh->ClearSystemPresenceFlags(planet.starId, owner.raceId);
  pAsh->DestroyShip(planet.planetObjectId, 0, true);
  pAsh->PlanetView(planetId, true, false);
}

void DestroyFacility(ColonyBuilding& building) {
  PLANET_DEF& planet = building.planet;
  const BuildingLevelRecord& record = building.GetRecord();
  const f32 integrity = planet.facilityIntegrity[building.kind], whole = static_cast<f32>(record.structure);
  const bool isWhole = integrity >= whole;
  if (isWhole) building.owner.AdjustTreasury(building.GetLevelPrice(building.GetLevel()) / 2);
  u32& level = planet.facilityLevel[building.kind];
  level = std::max(level, 1u) - 1;
  const f32 share = isWhole || level == 0 || whole <= 0 ? 1 : integrity / whole;
  planet.facilityIntegrity[building.kind] = static_cast<f32>(building.GetRecord().structure) * share;
  if (building.kind == governmentKind && level <= listeningPost) AbandonColony(building.planetId, building.owner);
}

void DisarmPlanet(const ColonyBuilding& building) {
  OBJ_DEF* object = FindLiveObject(building.planet.planetObjectId);
  if (!object) return;
  constexpr u32 lastBeam = 15, destroyed = 2;
  const u32 first = object->weaponComponent[0];
  const bool isFirst = first != 0 && (first <= lastBeam) == (building.kind == beamDefenseKind);
  object->weaponComponent[isFirst ? 0 : 1] = 0;
  if (object->weaponComponent[0] || object->weaponComponent[1]) return;
  std::ranges::fill(object->sectionStructure, 0);
  std::ranges::fill(object->weaponState, destroyed);
  object->sectionStructureMax = 0;
}

void DestroyOrbital(const ColonyBuilding& building) {
  PLANET_DEF& planet = building.planet;
  const int entry = building.kind - stationKind;
  const u32 objects[] = {planet.stationObjectId, planet.shipyardObjectId, planet.stargateObjectId};
  if (objects[entry]) pAsh->DestroyShip(objects[entry], 0, true);
  planet.orbitalLevel[entry] = 0;  // also when it had no object; it has been paid for
}

}  // namespace

void DestroyBuildingLevel(u32 planetId, int kind) {
  ColonyBuilding building(planetId, kind);
  const int level = building.GetLevel();
  if (level == 0) return;
  if (building.IsCivilian()) return DestroyFacility(building);
  building.owner.AdjustTreasury(building.GetLevelPrice(level) / 2);
  if (building.IsOrbital()) return DestroyOrbital(building);
  building.planet.defenceLevel[building.slot] = static_cast<u8>(level - 1);
  if (kind != barracksKind) DisarmPlanet(building);
}

bool PromptCancelOrDestroyBuilding(ColonyBuilding& building) {
  if (building.IsRushed()) {
    --building.state;
    return true;
  }
  if (building.IsBusy() && building.progress == 0) {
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
