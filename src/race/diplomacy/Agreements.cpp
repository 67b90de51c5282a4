// A race's record of what it has agreed with each other race, and how accepted options are carried out on it.
#include "race/diplomacy/Agreements.h"

#include <algorithm>
#include <initializer_list>
#include <optional>

#include "ai/BaseAdvisor.h"
#include "ai/BaseTactician.h"
#include "app/CAsh.h"
#include "data/ObjectFields.h"
#include "foundation/MessageLink.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "galaxy/PlanetQueries.h"
#include "galaxy/Races.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "race/news/TurnMessages.h"

namespace {

void ClearColumns(AgreementBlock& block, Agreement type) {
  for (ByAgreement<i32>* column :
       {&block.value, &block.terms, &block.detail, &block.detail2, &block.detail3, &block.turnsLeft}) {
    (*column)[type] = 0;
  }
}

// Options that set one agreement and do nothing else.
struct PlainOption {
  DiplomaticOption option;
  Agreement agreement;
  int turns = 0;
};

constexpr PlainOption plainOptions[] = {{DiplomaticOption::TradeTreaty, Agreement::TradeRoutes},
                                        {DiplomaticOption::FreeTravel, Agreement::FreeTravel},
                                        {DiplomaticOption::IntelligenceSharing, Agreement::IntelligenceSharing},
                                        {DiplomaticOption::ResearchSharing, Agreement::ResearchSharing},
                                        {DiplomaticOption::DemandSurrender, Agreement::Surrender},
                                        {DiplomaticOption::Surrender, Agreement::Surrender},
                                        {DiplomaticOption::DemandReparations, Agreement::Reparations},
                                        {DiplomaticOption::DemandTribute, Agreement::Tribute},
                                        {DiplomaticOption::OfferTribute, Agreement::Tribute},
                                        {DiplomaticOption::SmallTribute, Agreement::Tribute},
                                        {DiplomaticOption::LargeTribute, Agreement::Tribute},
                                        {DiplomaticOption::DemandSystem, Agreement::SurrenderSystem},
                                        {DiplomaticOption::OfferSystem, Agreement::SurrenderSystem},
                                        {DiplomaticOption::RemoveShips, Agreement::RemoveShips, 10},
                                        {DiplomaticOption::EmbargoRace, Agreement::Embargo},
                                        {DiplomaticOption::LiftEmbargoOn, Agreement::Embargo},
                                        {DiplomaticOption::DemandTech, Agreement::GiveTech},
                                        {DiplomaticOption::OfferTech, Agreement::GiveTech},
                                        {DiplomaticOption::StopTrespassing, Agreement::StopTrespassing, 5},
                                        {DiplomaticOption::StopAttacksOnShips, Agreement::StopAttacksOnShips, 10},
                                        {DiplomaticOption::StopAttacksOnColonies, Agreement::StopAttacksOnColonies, 10},
                                        {DiplomaticOption::StopEspionage, Agreement::StopEspionage, 10},
                                        {DiplomaticOption::StopSabotage, Agreement::StopSabotage, 10},
                                        {DiplomaticOption::StopBioWeapons, Agreement::StopBioWeapons, 20},
                                        {DiplomaticOption::StopHostilities, Agreement::StopHostilities, 10},
                                        {DiplomaticOption::StopExpansion, Agreement::StopExpansion, 10}};

constexpr u64 Bit(Agreement type) {
  return u64{1} << ToNumber(type);
}
constexpr u64 everything = (Bit(Agreement::StopExpansion) << 1) - 1;
constexpr u64 peaceTreaties =
    Bit(Agreement::Armistice) | Bit(Agreement::Peace) | Bit(Agreement::NonAggression) | Bit(Agreement::Alliance);
constexpr u64 allButTrade = ((Bit(Agreement::StopHelping) << 1) - 1) & ~Bit(Agreement::TradeRoutes);

// Options that change how the two races stand: what they end, what they begin, and the relation that follows.
struct TreatyOption {
  DiplomaticOption option;
  u64 ends;  // one bit for each agreement
  Agreement begins = Agreement::None;
  bool armistice = false;  // for ten turns
  bool ceaseFire = false;
  std::optional<Relation> relation = {};  // none: it stays
};

constexpr TreatyOption treatyOptions[] = {
    {DiplomaticOption::CancelTradeTreaty, Bit(Agreement::TradeRoutes) | Bit(Agreement::FreeTrade)},
    {DiplomaticOption::CancelFreeTrade, Bit(Agreement::FreeTrade)},
    {DiplomaticOption::CancelFreeTravel, Bit(Agreement::FreeTravel)},
    {DiplomaticOption::CancelIntelligenceSharing, Bit(Agreement::IntelligenceSharing)},
    {DiplomaticOption::CancelResearchSharing, Bit(Agreement::ResearchSharing)},
    {DiplomaticOption::CancelTribute, Bit(Agreement::Tribute)},
    {DiplomaticOption::CancelMonetaryAid, Bit(Agreement::MonetaryAid)},
    {DiplomaticOption::CancelSupplies, Bit(Agreement::SuppliesAid)},
    {DiplomaticOption::Armistice, peaceTreaties, Agreement::None, true, true},
    {DiplomaticOption::CancelArmistice, peaceTreaties},
    {DiplomaticOption::Peace, peaceTreaties | Bit(Agreement::DeclareWar), Agreement::Peace, false, true,
     Relation::Neutral},
    {DiplomaticOption::CancelPeace, everything, Agreement::DeclareWar, false, false, Relation::AtWar},
    {DiplomaticOption::NonAggression, peaceTreaties, Agreement::NonAggression, false, true, Relation::Friendly},
    {DiplomaticOption::CancelNonAggression, everything, Agreement::None, false, false, Relation::Hostile},
    {DiplomaticOption::Alliance, peaceTreaties, Agreement::Alliance, false, false, Relation::Alliance},
    {DiplomaticOption::CancelAlliance, allButTrade, Agreement::None, false, false, Relation::Neutral},
    {DiplomaticOption::BegForMercy, 0, Agreement::BegForMercy, true, true, Relation::Hostile},
    {DiplomaticOption::DeclareWar, everything, Agreement::DeclareWar, false, false, Relation::AtWar},
    {DiplomaticOption::WarInResponse, everything, Agreement::DeclareWar, false, false, Relation::AtWar}};

template <class Option, std::size_t count>
const Option* FindOption(const Option (&options)[count], DiplomaticOption option) {
  const Option* found = std::ranges::find(options, option, &Option::option);
  return found == std::end(options) ? nullptr : found;
}

// The intention of war goes with the race that was to be attacked, whoever asked for it: drop it for every race that no
// agreement asks to attack any more.
void DropAttackAidIntents(CRace& race) {
  if (!race.advisor) return;
  for (int target = 0; target < raceSlots; ++target) {
    const bool stillAsked =
        std::any_of(std::begin(race.agreements), std::end(race.agreements), [&](const AgreementBlock& block) {
          const PLANET_DEF* planet = FindPlanet(u32(block.terms[Agreement::AttackAid]));
          return block.value[Agreement::AttackAid] && planet && planet->owner == target;
        });
    if (!stillAsked) race.advisor->ClearAttackAidIntent(target);
  }
}

// The place that the ships are to leave, or where the planet lies.
GalaxyCell GetPromisedPlace(const AgreementBlock& block, Agreement type) {
  if (!block.value[type]) return {};
  const u32 terms = u32(block.terms[type]);
  if (type == Agreement::RemoveShips) return {terms, u32(block.detail[type])};
  return CellOfPlanet(terms);
}

// Nobody can both leave a place and send ships there for the same race: what was promised last holds.
void DropContraryPromises(CRace& race, int otherRace, Agreement last) {
  const AgreementBlock& block = race.agreements[otherRace];
  const GalaxyCell place = GetPromisedPlace(block, last);
  for (const Agreement type :
       {Agreement::RemoveShips, Agreement::AttackAid, Agreement::DefenseAid, Agreement::Blockade}) {
    const bool contrary = (type == Agreement::RemoveShips) != (last == Agreement::RemoveShips);
    if (contrary && place.IsValid() && GetPromisedPlace(block, type) == place) race.ClearAgreement(otherRace, type);
  }
}

void ClearAllAgreements(CRace& race, int otherRace) {
  for (const Agreement type : allAgreements) race.ClearAgreement(otherRace, type);
}

void EndHostilities(CRace& race, int otherRace) {
  if (race.tactician) race.tactician->RemoveRace(otherRace);
  pAsh->ClearHostileTargets(race.raceId, otherRace);
  for (const u32 id : ColoniesOf(race)) {
    PLANET_DEF& planet = *FindPlanet(id);
    if (planet.exterminating && planet.populationRace == otherRace) planet.exterminating = beganBeforeTreaty;
  }
}

// Only one of these demands may name the same race.
void SetThirdRaceDemand(CRace& race, int otherRace, Agreement wanted, int value, int target) {
  AgreementBlock& block = race.agreements[otherRace];
  for (const Agreement type :
       {Agreement::MakePeace, Agreement::DeclareWarOn, Agreement::BreakAlliance, Agreement::StopHelping}) {
    if (type != wanted && block.value[type] == 1 && block.terms[type] == target) block.value[type] = 0;
  }
  SetAgreement(race, otherRace, wanted, value, target);
}

void ApplyTreaty(CRace& race, const TreatyOption& treaty, int otherRace, int value, int target) {
  for (const Agreement type : allAgreements) {
    if (treaty.ends & Bit(type)) race.ClearAgreement(otherRace, type);
  }
  if (treaty.ceaseFire) EndHostilities(race, otherRace);
  if (treaty.begins != Agreement::None) {
    SetAgreement(race, otherRace, treaty.begins, treaty.begins == Agreement::DeclareWar ? 1 : value, target);
  }
  if (treaty.armistice) {
    race.agreements[otherRace].value[Agreement::Armistice] = value;
    race.agreements[otherRace].turnsLeft[Agreement::Armistice] = 10;
  }
  if (treaty.relation) race.RelationsChange(otherRace, *treaty.relation);
  if (treaty.begins != Agreement::DeclareWar) return;
  // It would repeat in this war what it has said about the end of the last one.
  for (const DiplomaticOption end : {DiplomaticOption::Armistice, DiplomaticOption::Peace}) {
    race.dialogAnswers[otherRace][end] = Reply::None;
  }
}

void ApplyEmbargo(CRace& race, int otherRace, int value, int target) {
  // An embargo in return takes the place of the race's own.
  if (target == race.raceId && race.IsEmbargoedBy(otherRace, false)) DropPromisedEmbargoes(race, otherRace);
  for (const Agreement type : allAgreements) {
    if (type != Agreement::Embargo) race.ClearAgreement(otherRace, type);
  }
  SetAgreement(race, otherRace, Agreement::Embargo, value, target);
  race.RelationsChange(otherRace, Relation::Hostile);
}

// Whoever asked for them: those of that planet, and those of the other race's colonies.
void LiftBlockades(CRace& race, int otherRace, u32 planetId) {
  for (int asker = 0; asker < raceSlots; ++asker) {
    const u32 blockaded = race.GetBlockadeTarget(asker);
    const PLANET_DEF* planet = FindPlanet(blockaded);
    const bool lifted = asker == otherRace || blockaded == planetId || (planet && planet->owner == otherRace);
    if (lifted) race.ClearAgreement(asker, Agreement::Blockade);
  }
}

// Blockade, Attack Aid or Defense Aid of a planet: the other two give way when they name it, and so does an earlier one
// of the same kind. A computer race acts on its promise for twenty turns; only an attack brings the intention of war.
void SetPlanetAgreement(CRace& race, int otherRace, Agreement type, int value, u32 planetId) {
  for (const Agreement other : {Agreement::AttackAid, Agreement::DefenseAid, Agreement::Blockade}) {
    const bool namesPlanet = race.GetAgreementTerms(otherRace, other) == i32(planetId);
    if (namesPlanet != (other == type)) race.ClearAgreement(otherRace, other);
  }
  if (!value) return LiftBlockades(race, otherRace, planetId);
  const PLANET_DEF* planet = FindPlanet(planetId);
  const bool attack = type == Agreement::AttackAid;
  if (planet && !race.IsPlayer() && (attack || type == Agreement::Blockade)) {
    const i32 base = quorvex_helpers::FindNearestPlanet(planet->planetObjectId, [&](u32 id) {
      const PLANET_DEF* candidate = FindPlanet(id);
      return candidate && candidate->owner == race.raceId;
    });
    const Order order = attack ? Order::DestroyColony : Order::AttackColony;
    if (race.tactician && base > 0) race.tactician->AddTarget(planet->planetObjectId, u32(base), order, 3);
    if (attack && race.advisor && IsRaceSlot(planet->owner))
      race.advisor->AddWarIntent(planet->owner, WarReason::AttackAid);
  }
  if (planet && !race.IsPlayer() && type == Agreement::DefenseAid && planet->owner == otherRace && race.tactician) {
    race.tactician->AddThreat(planet->planetObjectId, planetId, 4);  // or the race's own colonies call the ships away
  }
  SetAgreement(race, otherRace, type, value, int(planetId));
  race.agreements[otherRace].turnsLeft[type] = 20;
  DropContraryPromises(race, otherRace, type);
}

void ExpireAid(CRace& race, int otherRace, Agreement type, TurnMessageId messageId) {
  if (!IsRaceSlot(otherRace) || --race.agreements[otherRace].detail[type] >= 1) return;
  race.ClearAgreement(otherRace, type);
  ReportEnd(race, otherRace, messageId);
}

int GetThirdRace(const CRace& race, int otherRace, Agreement type) {
  return race.HasAgreement(otherRace, type) ? race.GetAgreementTerms(otherRace, type) : -1;
}

}  // namespace

void SetAgreement(CRace& race, int otherRace, Agreement type, int value, int target) {
  race.agreements[otherRace].value[type] = value;
  race.agreements[otherRace].terms[type] = target;
}

void BeginAlliance(CRace& race, int otherRace) {
  race.agreements[otherRace].value[Agreement::Alliance] = 1;
  race.agreements[otherRace].value[Agreement::IntelligenceSharing] = 1;
  SetAgreement(race, otherRace, Agreement::SuppliesAid, 1, 1);
}

void EndEmbargoUnlessHostile(CRace& race, int otherRace) {
  const bool isBetweenThem = race.IsEmbargoedBy(otherRace, false) || race.HasEmbargoAgainstSelf(otherRace, false);
  if (isBetweenThem && race.GetRelation(otherRace) < Relation::Hostile)
    race.ClearAgreement(otherRace, Agreement::Embargo);
}

void DropPromisedEmbargoes(CRace& race, int embargoed) {
  ForEachRace([&](CRace& partner) {
    if (partner.raceId == embargoed || race.GetEmbargoTarget(partner.raceId) != embargoed) return;
    race.ClearAgreement(partner.raceId, Agreement::Embargo);
    if (partner.GetEmbargoTarget(race.raceId) == embargoed) partner.ClearAgreement(race.raceId, Agreement::Embargo);
  });
}

bool HasPeaceTreaty(const CRace& race, int otherRace) {
  return race.HasAgreement(otherRace, Agreement::Peace) || race.HasAgreement(otherRace, Agreement::NonAggression);
}

void ClearPeaceTreaties(CRace& race, int otherRace) {
  for (const Agreement treaty : {Agreement::Peace, Agreement::NonAggression}) race.ClearAgreement(otherRace, treaty);
}

void ReportEnd(const CRace& race, int otherRace, TurnMessageId messageId) {
  if (!race.IsPlayer()) return;
  AddTurnMessage(MessageCategory::Diplomacy, MakeRaceLink(Screen::Relations, otherRace), messageId,
                 quorvex_helpers::GetRacePluralName(otherRace));
}

bool HasPromisedAttack(const CRace& race, u32 planetId) {
  for (int ally = 0; ally < raceSlots; ++ally) {
    if (race.GetAttackAidTarget(ally) == planetId || race.GetBlockadeTarget(ally) == planetId) return true;
  }
  return false;
}

bool HasPromisedToLeave(const CRace& race, GalaxyCell place) {
  // Who has got a colony there since may defend it.
  if (!place.IsValid() || race.GetPresenceAt(race.raceId, int(place.sector), int(place.subSector))) return false;
  return std::ranges::any_of(race.agreements, [place](const AgreementBlock& block) {
    const bool gives = block.detail2[Agreement::RemoveShips];
    return gives && GetPromisedPlace(block, Agreement::RemoveShips) == place;
  });
}

bool CRace::HasAgreement(int otherRace, Agreement type) const {
  return IsRaceSlot(otherRace) && IsAgreement(type) && agreements[otherRace].value[type] != 0;
}

i32 CRace::GetAgreementTerms(int otherRace, Agreement type) const {
  return HasAgreement(otherRace, type) ? agreements[otherRace].terms[type] : 0;
}

i32 CRace::GetAgreementTurnsLeft(int otherRace, Agreement type) const {
  return HasAgreement(otherRace, type) ? agreements[otherRace].turnsLeft[type] : 0;
}

AgreementBlock CRace::CopyAgreements(int otherRace) const {
  return IsRaceSlot(otherRace) ? agreements[otherRace] : AgreementBlock{};
}

void CRace::ClearAgreement(int otherRace, Agreement type) {
  if (!IsRaceSlot(otherRace) || !IsAgreement(type)) return;
  const bool inForce = HasAgreement(otherRace, type);
  const u32 planetId = u32(GetAgreementTerms(otherRace, type));
  ClearColumns(agreements[otherRace], type);
  if (!inForce) return;
  const bool wasAttack = type == Agreement::AttackAid || type == Agreement::Blockade;
  if (tactician && wasAttack && !HasPromisedAttack(*this, planetId))
    tactician->RemoveTarget(GetPlanetObjectId(planetId));
  if (tactician && type == Agreement::DefenseAid) tactician->RemoveThreat(GetPlanetObjectId(planetId));
  if (type == Agreement::AttackAid) DropAttackAidIntents(*this);
}

void CRace::ForgetRace(int race) {
  if (!IsRaceSlot(race)) return;
  ClearAllAgreements(*this, race);
  for (int other = 0; other < raceSlots; ++other) {
    for (const Agreement type : {Agreement::Embargo, Agreement::MakePeace, Agreement::DeclareWarOn,
                                 Agreement::BreakAlliance, Agreement::StopHelping}) {
      if (HasAgreement(other, type) && agreements[other].terms[type] == race) ClearAgreement(other, type);
    }
    for (const Agreement type : {Agreement::AttackAid, Agreement::DefenseAid, Agreement::Blockade}) {
      const PLANET_DEF* planet = FindPlanet(u32(GetAgreementTerms(other, type)));
      if (planet && planet->owner == race) ClearAgreement(other, type);
    }
  }
}

void CRace::ApplyProposal(DiplomaticOption option, int otherRace, int value, int target, int extra2, int extra3,
                          int extra4) {
  if (!IsRaceSlot(otherRace)) return;
  AgreementBlock& block = agreements[otherRace];
  if (const PlainOption* plain = FindOption(plainOptions, option)) {
    SetAgreement(*this, otherRace, plain->agreement, value, target);
    block.detail[plain->agreement] = extra2;
    block.detail2[plain->agreement] = extra3;
    block.detail3[plain->agreement] = extra4;
    block.turnsLeft[plain->agreement] = plain->turns;
    if (plain->agreement != Agreement::RemoveShips) return;
    DropContraryPromises(*this, otherRace, Agreement::RemoveShips);
    // At once: the colony there may fall before the race gives its next orders.
    if (tactician && !IsPlayer()) tactician->LeavePromisedPlaces(*this);
    return;
  }
  if (const TreatyOption* treaty = FindOption(treatyOptions, option))
    return ApplyTreaty(*this, *treaty, otherRace, value, target);
  switch (option) {
    case DiplomaticOption::CancelAllTreaties:
      ClearAllAgreements(*this, otherRace);
      if (relation[otherRace] == Relation::Alliance) RelationsChange(otherRace, Relation::Neutral);
      break;
    case DiplomaticOption::FreeTrade:
      SetAgreement(*this, otherRace, Agreement::TradeRoutes, value, target);
      block.value[Agreement::FreeTrade] = value;
      break;
    case DiplomaticOption::MakePeaceWith:
      SetThirdRaceDemand(*this, otherRace, Agreement::MakePeace, value, target);
      break;
    case DiplomaticOption::DeclareWarOn:
      SetThirdRaceDemand(*this, otherRace, Agreement::DeclareWarOn, value, target);
      break;
    case DiplomaticOption::BreakAllianceWith:
      SetThirdRaceDemand(*this, otherRace, Agreement::BreakAlliance, value, target);
      break;
    case DiplomaticOption::StopHelping:
      SetThirdRaceDemand(*this, otherRace, Agreement::StopHelping, value, target);
      break;
    case DiplomaticOption::LiftBlockade:
    case DiplomaticOption::BlockadeColony:
    case DiplomaticOption::LiftBlockadeOn:
      SetPlanetAgreement(*this, otherRace, Agreement::Blockade, value, u32(target));
      break;
    case DiplomaticOption::AttackColony:
      SetPlanetAgreement(*this, otherRace, Agreement::AttackAid, value, u32(target));
      break;
    case DiplomaticOption::DefendColony:
      SetPlanetAgreement(*this, otherRace, Agreement::DefenseAid, value, u32(target));
      break;
    case DiplomaticOption::ImposeEmbargo:
      ApplyEmbargo(*this, otherRace, value, target);
      break;
    case DiplomaticOption::LiftEmbargo:
      if (IsEmbargoedBy(otherRace, false)) DropPromisedEmbargoes(*this, otherRace);
      ClearAgreement(otherRace, Agreement::Embargo);
      break;
    case DiplomaticOption::RequestMonetaryAid:
    case DiplomaticOption::OfferMonetaryAid:
      SetAgreement(*this, otherRace, Agreement::MonetaryAid, value, target);
      block.detail[Agreement::MonetaryAid] = 10;
      break;
    case DiplomaticOption::RequestSupplies:
    case DiplomaticOption::OfferSupplies:
      SetAgreement(*this, otherRace, Agreement::SuppliesAid, value, target);
      block.detail[Agreement::SuppliesAid] = 10;
      break;
    default:
      break;
  }
}

void CRace::ExpireMonetaryAid(int otherRace) {
  ExpireAid(*this, otherRace, Agreement::MonetaryAid, TurnMessageId::MonetaryAidExpired);
}
void CRace::ExpireSuppliesAid(int otherRace) {
  ExpireAid(*this, otherRace, Agreement::SuppliesAid, TurnMessageId::SuppliesAidExpired);
}

bool CRace::PaysTributeTo(int otherRace) const {
  return GetAgreementTerms(otherRace, Agreement::Tribute) < 0;
}
bool CRace::GivesMonetaryAidTo(int otherRace) const {
  return GetAgreementTerms(otherRace, Agreement::MonetaryAid) < 0;
}
bool CRace::PaysReparationsTo(int otherRace) const {
  return GetAgreementTerms(otherRace, Agreement::Reparations) < 0;
}

bool CRace::SuppliesRace(int otherRace) const {
  if (otherRace == raceId) return false;
  return GetRelation(otherRace) == Relation::Alliance || GetAgreementTerms(otherRace, Agreement::SuppliesAid) < 0;
}

bool CRace::ReceivesSuppliesFrom(int otherRace) const {
  if (otherRace == raceId) return false;
  return GetRelation(otherRace) == Relation::Alliance || GetAgreementTerms(otherRace, Agreement::SuppliesAid) > 0;
}

bool CRace::ReceivesTechFrom(int otherRace) const {
  return HasAgreement(otherRace, Agreement::GiveTech) && agreements[otherRace].terms[Agreement::GiveTech] >= 0 &&
         agreements[otherRace].detail[Agreement::GiveTech] > 0;
}

bool CRace::IsEmbargoedBy(int otherRace, bool countWar) const {
  if (otherRace == raceId) return false;
  return (countWar && IsAtWarWith(otherRace)) || GetEmbargoTarget(otherRace) == otherRace;
}

bool CRace::HasEmbargoAgainstSelf(int otherRace, bool countWar) const {
  if (otherRace == raceId) return false;
  return (countWar && IsAtWarWith(otherRace)) || GetEmbargoTarget(otherRace) == raceId;
}

bool CRace::IsAtWarWith(int otherRace) const {
  return GetRelation(otherRace) == Relation::AtWar;
}

bool CRace::HasSeveralTreaties(int otherRace) const {
  int count = 0;
  for (const Agreement type : CodesFromTo<Agreement::TradeRoutes, Agreement::ResearchSharing>())
    count += HasAgreement(otherRace, type);
  return count >= 2;
}

int CRace::GetSurrenderState(int otherRace) const {
  if (!HasAgreement(otherRace, Agreement::Surrender)) return 0;
  return GetAgreementTerms(otherRace, Agreement::Surrender) == 1 ? 1 : 2;
}

int CRace::GetMercyState(int otherRace) const {
  if (!HasAgreement(otherRace, Agreement::BegForMercy)) return 0;
  return GetAgreementTerms(otherRace, Agreement::BegForMercy) == 1 ? 1 : 2;
}

u32 CRace::GetAttackAidTarget(int otherRace) const {
  return GetAgreementTerms(otherRace, Agreement::AttackAid);
}
u32 CRace::GetDefenseAidTarget(int otherRace) const {
  return GetAgreementTerms(otherRace, Agreement::DefenseAid);
}
u32 CRace::GetBlockadeTarget(int otherRace) const {
  return GetAgreementTerms(otherRace, Agreement::Blockade);
}
u32 CRace::GetSurrenderSystemTarget(int otherRace) const {
  return GetAgreementTerms(otherRace, Agreement::SurrenderSystem);
}

int CRace::GetEmbargoTarget(int otherRace) const {
  return GetThirdRace(*this, otherRace, Agreement::Embargo);
}
int CRace::GetMakePeaceTarget(int otherRace) const {
  return GetThirdRace(*this, otherRace, Agreement::MakePeace);
}
int CRace::GetDeclareWarTarget(int otherRace) const {
  return GetThirdRace(*this, otherRace, Agreement::DeclareWarOn);
}
int CRace::GetBreakAllianceTarget(int otherRace) const {
  return GetThirdRace(*this, otherRace, Agreement::BreakAlliance);
}
int CRace::GetStopHelpingTarget(int otherRace) const {
  return GetThirdRace(*this, otherRace, Agreement::StopHelping);
}
