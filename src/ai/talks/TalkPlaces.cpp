// The places that the player can pick on the small map, and what a pick sets off.
#include <algorithm>

#include "ai/talks/Exchange.h"
#include "fleet/objects/Visibility.h"
#include "galaxy/DeveloperSwitches.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "galaxy/Races.h"
#include "race/CRace.h"

namespace talks {

namespace {

using O = DiplomaticOption;

bool IsColonyRequest(O option) {
  return option >= O::AttackColony && option <= O::BlockadeColony;
}

bool IsPlayersColony(u32 planetId) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  return planet && planet->owner == GetPlayer().raceId;
}

// Against strangers the partner does nothing.
bool IsThirdRacesColony(u32 planetId) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  return planet && !IsPlayersColony(planetId) && planet->owner != diplomacyContext.partnerRaceId &&
         IsInContact(GetPartner().GetRelation(planet->owner));
}

bool FitsRequest(u32 planetId) {
  const O request = diplomacyContext.proposal;
  if (!IsColonyRequest(request)) return FindPlanet(planetId);
  return request == O::DefendColony ? IsPlayersColony(planetId) : IsThirdRacesColony(planetId);
}

bool SystemHasPlayerColonyFilter(u32 systemId) {
  return std::ranges::any_of(PlanetsOf(*FindStar(systemId)), IsPlayersColony);
}

bool SystemHasThirdRaceColonyFilter(u32 systemId) {
  return IsSystemShown(systemId) && std::ranges::any_of(PlanetsOf(*FindStar(systemId)), IsThirdRacesColony);
}

bool SystemAvailableFilter(u32 systemId, int giver) {
  return GetPlayer().CheckForAnyAvailableSystems(systemId, giver);
}

bool CanPickSystem(u32 systemId, TalkPage page, O option) {
  if (page == TalkPage::SystemOffered) return SystemAvailableFilter(systemId, GetPlayer().raceId);
  if (page == TalkPage::Colony && IsColonyRequest(option)) {
    return option == O::DefendColony ? SystemHasPlayerColonyFilter(systemId) : SystemHasThirdRaceColonyFilter(systemId);
  }
  return IsSystemShown(systemId) && SystemAvailableFilter(systemId, diplomacyContext.partnerRaceId);
}

bool IsPartnersShipSeen(u32 objectId) {
  const OBJ_DEF* ship = FindLiveObject(objectId);
  return ship && IsShipClass(ship->shipType) && int(ship->owner) == diplomacyContext.partnerRaceId &&
         (IsSeenBy(*ship, GetPlayer().raceId) || IsDeveloperSwitchOn(DeveloperSwitch::ShowAllTaskforces));
}

void Select(u32 systemId, u32 sector, u32 subSector) {
  DiplomacyContext& talk = diplomacyContext;
  talk.selectedSystemId = i32(systemId);
  talk.selectedPlanetId = -1;
  talk.selectedSector = i32(sector);
  talk.selectedSubSector = i32(subSector);
}

void ForgetCell() {
  diplomacyContext.selectedSector = diplomacyContext.selectedSubSector = -1;
}

}  // namespace

bool IsSystemShown(u32 systemId) {
  return FindStar(systemId) &&
         (GetPlayer().systems[systemId - 1].known || IsDeveloperSwitchOn(DeveloperSwitch::ShowAllStars));
}

bool IsMapPage(TalkPage page) {
  using enum TalkPage;
  return page == Colony || page == Sector || page == SystemWanted || page == SystemOffered;
}

// On other pages the selected system is one that somebody has named.
bool IsSystemPicked() {
  const DiplomacyContext& talk = diplomacyContext;
  return talk.selectedSystemId > 0 && (talk.page == TalkPage::Colony || talk.page == TalkPage::SystemWanted);
}

bool DiplomacyMapSystemFilter(u32 systemId) {
  const DiplomacyContext& talk = diplomacyContext;
  if (!FindStar(systemId) || talk.page == TalkPage::Sector) return false;
  return !IsMapPage(talk.page) || CanPickSystem(systemId, talk.page, talk.proposal);
}

bool IsPartnersShipShown(u32 objectId) {
  return diplomacyContext.page == TalkPage::Sector && IsPartnersShipSeen(objectId);
}

bool HasPlaceToPick(TalkPage page, DiplomaticOption option) {
  const bool ships = page == TalkPage::Sector;
  const u32 count = ships ? gameState.objectCount : pAsh->starCount;
  for (u32 id = 1; id <= count; ++id) {
    if (ships ? IsPartnersShipSeen(id) : CanPickSystem(id, page, option)) return true;
  }
  return false;
}

bool DiplomacyMapSectorFilter(u32 sector, u32 subSector) {
  for (u32 id = 1; id <= gameState.objectCount; ++id) {
    const OBJ_DEF& object = *FindObject(id);
    if (object.sector == sector && object.subSector == subSector && IsPartnersShipShown(id)) return true;
  }
  return false;
}

TalkStep PickCell(u32 sector, u32 subSector) {
  DiplomacyContext& talk = diplomacyContext;
  const u32 system = quorvex_helpers::GetSystemInSubSector(sector, subSector);
  if (talk.page == TalkPage::Sector && DiplomacyMapSectorFilter(sector, subSector)) {
    Select(system, sector, subSector);
    Propose();
    talk.selectedSystemId = -1;
    ForgetCell();
    return TalkStep::GoOn;
  }
  if (!IsMapPage(talk.page) || !DiplomacyMapSystemFilter(system)) return TalkStep::GoOn;
  if (talk.page == TalkPage::SystemOffered) return TalkStep::AskGiveSystem;
  if (talk.page == TalkPage::SystemWanted && !IsColonyRequest(talk.proposal)) return TalkStep::AskDemandSystem;
  ConfirmSystem(system, sector, subSector);
  return TalkStep::GoOn;
}

void ConfirmSystem(u32 systemId, u32 sector, u32 subSector) {
  DiplomacyContext& talk = diplomacyContext;
  if (!IsMapPage(talk.page) || !DiplomacyMapSystemFilter(systemId)) return;
  Select(systemId, sector, subSector);
  if (talk.page == TalkPage::Colony) return;  // the planet is still to be picked
  talk.raceInitiated ? AskSystemInReturn() : Propose();
  ForgetCell();
}

void PickPlanet(u32 orbitIndex) {
  DiplomacyContext& talk = diplomacyContext;
  const STAR_DEF* star = FindStar(u32(talk.selectedSystemId));
  if (talk.page != TalkPage::Colony || !star || orbitIndex >= std::size(star->planetIds)) return;
  if (!FitsRequest(star->planetIds[orbitIndex])) return;
  talk.selectedSystemId = -1;
  talk.selectedPlanetId = i32(star->planetIds[orbitIndex]);
  Propose();
  ForgetCell();
}

}  // namespace talks
