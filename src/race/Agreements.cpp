// A race's record of what it has agreed with each other race, and how accepted options are carried out on it.
#include <algorithm>
#include <initializer_list>

#include "ai/BaseAdvisor.h"
#include "ai/BaseTactician.h"
#include "app/CAsh.h"
#include "foundation/MessageLink.h"
#include "game/GameState.h"
#include "game/Places.h"
#include "game/TurnMessages.h"
#include "race/CRace.h"
#include "race/RaceNames.h"

namespace {

bool IsSlot(int race) {
  return race >= 0 && race < raceSlots;
}

u32 ObjectOf(u32 planetId) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  return planet ? planet->planetObjectId : 0;
}

void ClearColumns(AgreementBlock& block, int type) {
  for (i32* column : {block.value, block.terms, block.detail, block.detail2, block.detail3, block.turnsLeft}) {
    column[type] = 0;
  }
}

// Options that set one agreement and do nothing else.
struct PlainOption {
  int option, agreement, turns;
};

constexpr PlainOption plainOptions[] = {{1, AgreementTradeRoutes, 0},
                                        {5, AgreementFreeTravel, 0},
                                        {7, AgreementIntelligenceSharing, 0},
                                        {9, AgreementResearchSharing, 0},
                                        {21, AgreementSurrender, 0},
                                        {34, AgreementSurrender, 0},
                                        {22, AgreementReparations, 0},
                                        {23, AgreementTribute, 0},
                                        {28, AgreementTribute, 0},
                                        {39, AgreementTribute, 0},
                                        {40, AgreementTribute, 0},
                                        {24, AgreementSurrenderSystem, 0},
                                        {29, AgreementSurrenderSystem, 0},
                                        {25, AgreementRemoveShips, 0},
                                        {27, AgreementEmbargo, 0},
                                        {49, AgreementEmbargo, 0},
                                        {68, AgreementEmbargo, 0},
                                        {53, AgreementGiveTech, 0},
                                        {54, AgreementGiveTech, 0},
                                        {60, AgreementStopTrespassing, 5},
                                        {61, AgreementStopAttacksOnShips, 10},
                                        {62, AgreementStopAttacksOnColonies, 10},
                                        {63, AgreementStopEspionage, 10},
                                        {64, AgreementStopSabotage, 10},
                                        {65, AgreementStopBioWeapons, 20},
                                        {66, AgreementStopHostilities, 10},
                                        {67, AgreementStopExpansion, 10}};

// Options that end one agreement.
struct EndingOption {
  int option, agreement;
};

constexpr EndingOption endingOptions[] = {{2, AgreementTradeRoutes},      {4, AgreementFreeTrade},
                                          {6, AgreementFreeTravel},       {8, AgreementIntelligenceSharing},
                                          {10, AgreementResearchSharing}, {41, AgreementTribute},
                                          {43, AgreementMonetaryAid},     {45, AgreementSuppliesAid}};

}  // namespace

void CRace::SetAgreement(int otherRace, int type, int value, int target) {
  agreements[otherRace].value[type] = value;
  agreements[otherRace].terms[type] = target;
}

bool CRace::HasAgreement(int otherRace, int type) const {
  return IsSlot(otherRace) && type >= 0 && type < AgreementCount && agreements[otherRace].value[type] != 0;
}

i32 CRace::GetAgreementTerms(int otherRace, int type) const {
  return HasAgreement(otherRace, type) ? agreements[otherRace].terms[type] : 0;
}

i32 CRace::GetAgreementTurnsLeft(int otherRace, int type) const {
  return HasAgreement(otherRace, type) ? agreements[otherRace].turnsLeft[type] : 0;
}

AgreementBlock CRace::CopyAgreements(int otherRace) const {
  return IsSlot(otherRace) ? agreements[otherRace] : AgreementBlock{};
}

void CRace::ClearAgreement(int otherRace, int type) {
  if (!IsSlot(otherRace) || type < 0 || type >= AgreementCount) return;
  const u32 planetId = static_cast<u32>(GetAgreementTerms(otherRace, type));
  if (HasAgreement(otherRace, type) && tactician) {
    if (type == AgreementAttackAid) tactician->RemoveTarget(ObjectOf(planetId));
    if (type == AgreementDefenseAid) tactician->RemoveThreat(ObjectOf(planetId));
  }
  const bool wasAttackAid = type == AgreementAttackAid && HasAgreement(otherRace, type);
  ClearColumns(agreements[otherRace], type);
  if (wasAttackAid) DropAttackAidIntents();
}

// The intention of war goes with the race that was to be attacked, whoever asked for it: drop it for every race that no
// agreement asks to attack any more.
void CRace::DropAttackAidIntents() {
  if (!advisor) return;
  for (int target = 0; target < raceSlots; ++target) {
    const bool stillAsked = std::any_of(std::begin(agreements), std::end(agreements), [&](const AgreementBlock& block) {
      const PLANET_DEF* planet = FindPlanet(static_cast<u32>(block.terms[AgreementAttackAid]));
      return block.value[AgreementAttackAid] && planet && planet->owner == target;
    });
    if (!stillAsked) advisor->ClearAttackAidIntent(target);
  }
}

void CRace::ClearAllAgreements(int otherRace) {
  for (int type = 0; type < AgreementCount; ++type) ClearAgreement(otherRace, type);
}

void CRace::ForgetRace(int race) {
  if (!IsSlot(race)) return;
  ClearAllAgreements(race);
  for (int other = 0; other < raceSlots; ++other) {
    for (const int type :
         {AgreementEmbargo, AgreementMakePeace, AgreementDeclareWarOn, AgreementBreakAlliance, AgreementStopHelping}) {
      if (HasAgreement(other, type) && agreements[other].terms[type] == race) ClearAgreement(other, type);
    }
    for (const int type : {AgreementAttackAid, AgreementDefenseAid, AgreementBlockade}) {
      const PLANET_DEF* planet = FindPlanet(static_cast<u32>(GetAgreementTerms(other, type)));
      if (planet && planet->owner == race) ClearAgreement(other, type);
    }
  }
}

// Only one of these demands may name the same race.
void CRace::DropThirdRaceDemands(int otherRace, int keepType, int target) {
  AgreementBlock& block = agreements[otherRace];
  for (const int type : {AgreementMakePeace, AgreementDeclareWarOn, AgreementBreakAlliance, AgreementStopHelping}) {
    if (type != keepType && block.value[type] == 1 && block.terms[type] == target) block.value[type] = 0;
  }
}

void CRace::EndHostilities(int otherRace) {
  if (tactician) tactician->RemoveRace(otherRace);
  pAsh->ClearHostileTargets(raceId, otherRace);
}

// Blockade, Attack Aid or Defense Aid of a planet: the other two give way when they name it.
void CRace::SetPlanetAgreement(int otherRace, int type, int value, u32 planetId) {
  for (const int other : {AgreementAttackAid, AgreementDefenseAid, AgreementBlockade}) {
    const bool names = agreements[otherRace].terms[other] == static_cast<i32>(planetId);
    if (other != type && agreements[otherRace].value[other] == 1 && names) ClearAgreement(otherRace, other);
  }
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (planet && !IsPlayer() && type == AgreementAttackAid) {
    const i32 base = quorvex_helpers::FindNearestObject(planet->planetObjectId, [&](u32 id) {
      const PLANET_DEF* candidate = FindPlanet(id);
      return candidate && candidate->owner == raceId;
    });
    if (tactician && base > 0) tactician->AddTarget(planet->planetObjectId, static_cast<u32>(base), 18, 3);
    if (advisor && IsSlot(planet->owner)) advisor->AddWarIntent(planet->owner, 1);
  }
  if (planet && !IsPlayer() && type == AgreementDefenseAid && planet->owner == otherRace && tactician) {
    tactician->AddThreat(planet->planetObjectId, planetId, 3);
  }
  SetAgreement(otherRace, type, value, static_cast<int>(planetId));
  if (type != AgreementBlockade) agreements[otherRace].turnsLeft[type] = 20;
}

void CRace::ApplyProposal(int option, int otherRace, int value, int target, int extra2, int extra3, int extra4) {
  if (!IsSlot(otherRace)) return;
  AgreementBlock& block = agreements[otherRace];
  const auto clear = [&](std::initializer_list<int> types) {
    for (const int type : types) ClearAgreement(otherRace, type);
  };
  for (const PlainOption& plain : plainOptions) {
    if (plain.option != option) continue;
    SetAgreement(otherRace, plain.agreement, value, target);
    if (plain.turns) block.turnsLeft[plain.agreement] = plain.turns;
    const bool givesTech = plain.agreement == AgreementGiveTech, removesShips = plain.agreement == AgreementRemoveShips;
    if (givesTech || removesShips || plain.agreement == AgreementSurrenderSystem)
      block.detail[plain.agreement] = extra2;
    if (givesTech || removesShips) block.detail2[plain.agreement] = extra3;
    if (givesTech) block.detail3[plain.agreement] = extra4;
    return;
  }
  for (const EndingOption& ending : endingOptions) {
    if (ending.option == option) return ClearAgreement(otherRace, ending.agreement);
  }
  switch (option) {
    case 0:
      ClearAllAgreements(otherRace);
      if (relation[otherRace] == RelationAlliance) RelationsChange(otherRace, RelationNeutral);
      break;
    case 3:
      SetAgreement(otherRace, AgreementTradeRoutes, value, target);
      block.value[AgreementFreeTrade] = value;
      break;
    case 11:
      EndHostilities(otherRace);
      clear({AgreementPeace, AgreementNonAggression, AgreementAlliance});
      block.value[AgreementArmistice] = value;
      block.turnsLeft[AgreementArmistice] = 10;
      break;
    case 12:
      clear({AgreementArmistice, AgreementPeace, AgreementNonAggression, AgreementAlliance});
      break;
    case 13:
      clear({AgreementArmistice, AgreementNonAggression, AgreementAlliance, AgreementDeclareWar});
      SetAgreement(otherRace, AgreementPeace, value, target);
      RelationsChange(otherRace, RelationNeutral);
      EndHostilities(otherRace);
      break;
    case 14:
      ClearAllAgreements(otherRace);
      RelationsChange(otherRace, RelationAtWar);
      break;
    case 15:
      clear({AgreementArmistice, AgreementPeace, AgreementAlliance});
      pAsh->ClearHostileTargets(raceId, otherRace);
      SetAgreement(otherRace, AgreementNonAggression, value, target);
      RelationsChange(otherRace, RelationFriendly);
      break;
    case 16:
      ClearAllAgreements(otherRace);
      RelationsChange(otherRace, RelationHostile);
      break;
    case 17:
      SetAgreement(otherRace, AgreementAlliance, value, target);
      clear({AgreementArmistice, AgreementPeace, AgreementNonAggression});
      RelationsChange(otherRace, RelationAlliance);
      break;
    case 18:
      for (int type = AgreementFreeTrade; type <= AgreementStopHelping; ++type) ClearAgreement(otherRace, type);
      RelationsChange(otherRace, RelationNeutral);
      break;
    case 19:
    case 50:
    case 51:
    case 52: {
      const int type = option == 19 ? AgreementMakePeace : AgreementDeclareWarOn + (option - 50);
      DropThirdRaceDemands(otherRace, type, target);
      SetAgreement(otherRace, type, value, target);
      break;
    }
    case 26:
    case 48:
    case 69:
      SetPlanetAgreement(otherRace, AgreementBlockade, value, static_cast<u32>(target));
      break;
    case 46:
      SetPlanetAgreement(otherRace, AgreementAttackAid, value, static_cast<u32>(target));
      break;
    case 47:
      SetPlanetAgreement(otherRace, AgreementDefenseAid, value, static_cast<u32>(target));
      break;
    case 31:
      for (int type = 0; type < AgreementCount; ++type) {
        if (type != AgreementEmbargo) block.value[type] = 0;
      }
      DropAttackAidIntents();
      SetAgreement(otherRace, AgreementEmbargo, value, target);
      RelationsChange(otherRace, RelationHostile);
      break;
    case 32:
      SetAgreement(otherRace, AgreementBegForMercy, value, target);
      EndHostilities(otherRace);
      block.value[AgreementArmistice] = value;
      block.turnsLeft[AgreementArmistice] = 10;
      RelationsChange(otherRace, RelationHostile);
      break;
    case 33:
    case 57:
      ClearAllAgreements(otherRace);
      block.value[AgreementDeclareWar] = 1;
      RelationsChange(otherRace, RelationAtWar);
      break;
    case 42:
    case 44:
    case 55:
    case 56: {
      const int type = option == 42 || option == 55 ? AgreementMonetaryAid : AgreementSuppliesAid;
      SetAgreement(otherRace, type, value, target);
      block.detail[type] = 10;
      break;
    }
    default:
      break;
  }
}

void CRace::ExpireAid(int otherRace, int type, int messageId) {
  if (!IsSlot(otherRace) || --agreements[otherRace].detail[type] >= 1) return;
  ClearAgreement(otherRace, type);
  if (IsPlayer()) {
    AddTurnMessage("Diplomacy", MakeRaceLink(28, otherRace), messageId, quorvex_helpers::GetRacePluralName(otherRace));
  }
}

void CRace::ExpireMonetaryAid(int otherRace) {
  ExpireAid(otherRace, AgreementMonetaryAid, 92);
}
void CRace::ExpireSuppliesAid(int otherRace) {
  ExpireAid(otherRace, AgreementSuppliesAid, 93);
}

bool CRace::PaysTributeTo(int otherRace) const {
  return GetAgreementTerms(otherRace, AgreementTribute) < 0;
}
bool CRace::GivesMonetaryAidTo(int otherRace) const {
  return GetAgreementTerms(otherRace, AgreementMonetaryAid) < 0;
}
bool CRace::PaysReparationsTo(int otherRace) const {
  return GetAgreementTerms(otherRace, AgreementReparations) < 0;
}

bool CRace::SuppliesRace(int otherRace) const {
  if (otherRace == raceId) return false;
  return GetRelation(otherRace) == RelationAlliance || GetAgreementTerms(otherRace, AgreementSuppliesAid) < 0;
}

bool CRace::ReceivesSuppliesFrom(int otherRace) const {
  if (otherRace == raceId) return false;
  return GetRelation(otherRace) == RelationAlliance || GetAgreementTerms(otherRace, AgreementSuppliesAid) > 0;
}

bool CRace::ReceivesTechFrom(int otherRace) const {
  return HasAgreement(otherRace, AgreementGiveTech) && agreements[otherRace].terms[AgreementGiveTech] >= 0 &&
         agreements[otherRace].detail[AgreementGiveTech] > 0;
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
  return GetRelation(otherRace) == RelationAtWar;
}

bool CRace::HasSeveralTreaties(int otherRace) const {
  int count = 0;
  for (int type = AgreementTradeRoutes; type <= AgreementResearchSharing; ++type)
    count += HasAgreement(otherRace, type);
  return count >= 2;
}

int CRace::GetSurrenderState(int otherRace) const {
  if (!HasAgreement(otherRace, AgreementSurrender)) return 0;
  return GetAgreementTerms(otherRace, AgreementSurrender) == 1 ? 1 : 2;
}

int CRace::GetMercyState(int otherRace) const {
  if (!HasAgreement(otherRace, AgreementBegForMercy)) return 0;
  return GetAgreementTerms(otherRace, AgreementBegForMercy) == 1 ? 1 : 2;
}

u32 CRace::GetAttackAidTarget(int otherRace) const {
  return GetAgreementTerms(otherRace, AgreementAttackAid);
}
u32 CRace::GetDefenseAidTarget(int otherRace) const {
  return GetAgreementTerms(otherRace, AgreementDefenseAid);
}
u32 CRace::GetBlockadeTarget(int otherRace) const {
  return GetAgreementTerms(otherRace, AgreementBlockade);
}
u32 CRace::GetSurrenderSystemTarget(int otherRace) const {
  return GetAgreementTerms(otherRace, AgreementSurrenderSystem);
}

int CRace::GetThirdRace(int otherRace, int type) const {
  return HasAgreement(otherRace, type) ? GetAgreementTerms(otherRace, type) : -1;
}

int CRace::GetEmbargoTarget(int otherRace) const {
  return GetThirdRace(otherRace, AgreementEmbargo);
}
int CRace::GetMakePeaceTarget(int otherRace) const {
  return GetThirdRace(otherRace, AgreementMakePeace);
}
int CRace::GetDeclareWarTarget(int otherRace) const {
  return GetThirdRace(otherRace, AgreementDeclareWarOn);
}
int CRace::GetBreakAllianceTarget(int otherRace) const {
  return GetThirdRace(otherRace, AgreementBreakAlliance);
}
int CRace::GetStopHelpingTarget(int otherRace) const {
  return GetThirdRace(otherRace, AgreementStopHelping);
}
