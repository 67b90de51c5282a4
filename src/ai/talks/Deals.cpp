// What a race asks for in return, and what the other one could give.
#include <algorithm>
#include <limits>

#include "app/CAsh.h"
#include "data/Technologies.h"
#include "foundation/Log.h"
#include "foundation/Random.h"
#include "galaxy/GalaxyGrid.h"
#include "galaxy/GameState.h"
#include "galaxy/Races.h"
#include "race/CRace.h"
#include "race/colonies/ColonyQueries.h"
#include "race/diplomacy/DialogOption.h"

namespace {

// A system of the race's own without its capital. Nobody gives his last one, also when his capital is lost.
bool CanGiveSystem(int race, u32 systemId) {
  const STAR_DEF* star = FindStar(systemId);
  if (!star || GetSystemOwner(race, systemId) != race) return false;
  const auto isElsewhere = [systemId](u32 id) { return FindPlanet(id)->starId != systemId; };
  if (std::ranges::none_of(ColoniesOf(*pAsh->races[race]), isElsewhere)) return false;
  for (const u32 id : PlanetsOf(*star)) {
    const PLANET_DEF* planet = FindPlanet(id);
    if (planet && planet->owner == race && planet->facilityLevel[Facility::Settlement] == capitalLevel) return false;
  }
  return true;
}

// What the receiver can't research yet. Weapons are never part of a deal.
std::vector<Technology> ListDealTechs(int giver, int receiver) {
  std::vector<Technology> result;
  if (!IsRaceSlot(giver) || !IsRaceSlot(receiver)) return result;
  for (const ResearchField field : CodesFromTo<ResearchField::Propulsion, ResearchField::Construction>()) {
    for (int tech = 1; tech <= int(technologyCounts[field]); ++tech) {
      const TECHFIELD& record = technologyTables[field][tech];
      if (record.level[giver] > 0 && record.level[receiver] < techOpen) result.push_back({field, tech});
    }
  }
  return result;
}

Technology DrawTech(const std::vector<Technology>& techs) {
  if (techs.empty()) return {};
  return techs[std::size_t(GameRand()) % techs.size()];
}

}  // namespace

Sweetener CRace::PickSweetenedDealKind(const AiDialogOption& deal, int otherRace) const {
  if (!IsRaceSlot(otherRace)) return Sweetener::Nothing;
  const AgreementBlock& block = agreements[otherRace];
  const bool asksMoney = deal.optionType == DiplomaticOption::RequestMonetaryAid,
             paysTribute = block.value[Agreement::Tribute] == 1;
  const bool systems =
      !HasAgreement(otherRace, Agreement::SurrenderSystem) && CheckForAnyAvailableSystems(0, otherRace);
  const bool techs = block.value[Agreement::GiveTech] != 1 && CheckForAnyAvailableTechs(otherRace);
  WeightedList<Sweetener> kinds = {{1, Sweetener::Nothing}};
  if (!asksMoney) kinds.emplace_back(1, Sweetener::Money);
  if (systems) kinds.emplace_back(1, Sweetener::System);
  if (techs) kinds.emplace_back(1, Sweetener::Tech);
  if (!asksMoney && !paysTribute) {
    kinds.emplace_back(1, Sweetener::SmallTribute);
    kinds.emplace_back(1, Sweetener::LargeTribute);
  }
  Sweetener kind = Sweetener::Nothing;
  WeightedRandomPick(kinds, kind);
  return kind;
}

bool CRace::CheckForAnyAvailableSystems(u32 systemId, int otherRace) const {
  if (!IsRaceSlot(otherRace)) return false;
  if (systemId) return CanGiveSystem(otherRace, systemId);
  for (u32 id = 1; id <= pAsh->starCount; ++id) {
    if (CanGiveSystem(otherRace, id)) return true;
  }
  return false;
}

u32 CRace::PickSweetenedDealSystem(int otherRace) const {
  const PLANET_DEF* capital = FindPlanet(GetCapitalPlanet());
  const GalaxyPoint home = CellCentre(CellOfStar(capital ? capital->starId : 0));
  u32 best = 0;
  double bestDistance = std::numeric_limits<double>::max();
  for (u32 id = 1; IsRaceSlot(otherRace) && id <= pAsh->starCount; ++id) {
    if (!CanGiveSystem(otherRace, id)) continue;
    const double distance = MapDistance(home, CellCentre(CellOfStar(id)));
    if (distance >= bestDistance) continue;
    best = id;
    bestDistance = distance;
  }
  if (!best) {
    WriteLog(logs::errors,
             "CRace::PickSweetenedDealSystem() failed to find a system. CRace::CheckForAnyAvailableSystems() failed!",
             true);
  }
  return best;
}

bool CRace::CheckForAnyAvailableTechs(int otherRace) const {
  return !ListDealTechs(otherRace, raceId).empty();
}
bool CRace::CheckForAnyTechsToOffer(int otherRace) const {
  return !ListDealTechs(raceId, otherRace).empty();
}

std::vector<Technology> CRace::ListofAvailableTechs(int otherRace) const {
  std::vector<Technology> techs = ListDealTechs(otherRace, raceId);
  if (techs.empty()) {
    WriteLog(logs::errors,
             "CRace::PickSweetenedDealTech() failed to find any techs to pick from. CRace::CheckForAnyAvailableTechs() "
             "failure!",
             true);
  }
  return techs;
}

Technology CRace::PickSweetenedDealTech(int otherRace) const {
  const std::vector<Technology> techs = ListDealTechs(otherRace, raceId);
  if (techs.empty()) {
    WriteLog(
        logs::errors,
        "CRace::PickSweetenedDealTech() failed to find any techs to pick from. Call CheckForAnyAvailableTechs() first",
        true);
  }
  return DrawTech(techs);
}

Technology CRace::PickTechToOffer(int otherRace) const {
  return DrawTech(ListDealTechs(raceId, otherRace));
}

std::pair<u32, u32> CRace::GetCounterOfferTerms(DiplomaticOption optionKind) const {
  if (!IsTabledOption(optionKind)) return {0, 0};
  return {counterOfferTerms[optionKind][1], counterOfferTerms[optionKind][0]};
}

Technology CRace::GetProposalTechPair(int otherRace) const {
  return IsRaceSlot(otherRace) ? Technology{ResearchField(proposalTech[otherRace][0]), int(proposalTech[otherRace][1])}
                               : Technology{};
}

std::pair<u32, u32> CRace::GetProposalPlace(int otherRace) const {
  return IsRaceSlot(otherRace) ? std::pair{proposalLocation[otherRace][0], proposalLocation[otherRace][1]}
                               : std::pair{0u, 0u};
}
