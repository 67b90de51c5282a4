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

// Options that change how the two races stand: what they end, what they begin, and the relation that follows.
struct TreatyOption {
  int option;
  u64 ends;        // one bit for each agreement
  int begins;      // -1 none
  bool armistice;  // for ten turns
  bool ceaseFire;
  int relation;  // -1 stays
};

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

constexpr u64 Bit(int type) {
  return u64{1} << type;
}
constexpr u64 everything = Bit(AgreementCount) - 1;
constexpr u64 peaceTreaties =
    Bit(AgreementArmistice) | Bit(AgreementPeace) | Bit(AgreementNonAggression) | Bit(AgreementAlliance);
constexpr u64 allButTrade = (Bit(AgreementStopHelping + 1) - 1) & ~Bit(AgreementTradeRoutes);

constexpr TreatyOption treatyOptions[] = {
    {2, Bit(AgreementTradeRoutes), -1, false, false, -1},
    {4, Bit(AgreementFreeTrade), -1, false, false, -1},
    {6, Bit(AgreementFreeTravel), -1, false, false, -1},
    {8, Bit(AgreementIntelligenceSharing), -1, false, false, -1},
    {10, Bit(AgreementResearchSharing), -1, false, false, -1},
    {41, Bit(AgreementTribute), -1, false, false, -1},
    {43, Bit(AgreementMonetaryAid), -1, false, false, -1},
    {45, Bit(AgreementSuppliesAid), -1, false, false, -1},
    {11, peaceTreaties, -1, true, true, -1},
    {12, peaceTreaties, -1, false, false, -1},
    {13, peaceTreaties | Bit(AgreementDeclareWar), AgreementPeace, false, true, RelationNeutral},
    {14, everything, -1, false, false, RelationAtWar},
    {15, peaceTreaties, AgreementNonAggression, false, true, RelationFriendly},
    {16, everything, -1, false, false, RelationHostile},
    {17, peaceTreaties, AgreementAlliance, false, false, RelationAlliance},
    {18, allButTrade, -1, false, false, RelationNeutral},
    {32, 0, AgreementBegForMercy, true, true, RelationHostile},
    {33, everything, AgreementDeclareWar, false, false, RelationAtWar},
    {57, everything, AgreementDeclareWar, false, false, RelationAtWar}};

template <class Option, std::size_t count>
const Option* FindOption(const Option (&options)[count], int option) {
  const Option* found =
      std::find_if(options, options + count, [&](const Option& candidate) { return candidate.option == option; });
  return found == options + count ? nullptr : found;
}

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
  AgreementBlock& block = agreements[otherRace];
  const bool inForce = block.value[type] != 0;
  const u32 planetId = inForce ? static_cast<u32>(block.terms[type]) : 0;
  if (inForce && tactician) {
    if (type == AgreementAttackAid) tactician->RemoveTarget(ObjectOf(planetId));
    if (type == AgreementDefenseAid) tactician->RemoveThreat(ObjectOf(planetId));
  }
  const bool wasAttackAid = inForce && type == AgreementAttackAid;
  ClearColumns(block, type);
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
void CRace::SetThirdRaceDemand(int otherRace, int wanted, int value, int target) {
  AgreementBlock& block = agreements[otherRace];
  for (const int type : {AgreementMakePeace, AgreementDeclareWarOn, AgreementBreakAlliance, AgreementStopHelping}) {
    if (type != wanted && block.value[type] == 1 && block.terms[type] == target) block.value[type] = 0;
  }
  SetAgreement(otherRace, wanted, value, target);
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

void CRace::ApplyTreaty(const TreatyOption& treaty, int otherRace, int value, int target) {
  for (int type = 0; type < AgreementCount; ++type) {
    if (treaty.ends & Bit(type)) ClearAgreement(otherRace, type);
  }
  if (treaty.ceaseFire) EndHostilities(otherRace);
  if (treaty.begins >= 0) {
    SetAgreement(otherRace, treaty.begins, treaty.begins == AgreementDeclareWar ? 1 : value, target);
  }
  if (treaty.armistice) {
    agreements[otherRace].value[AgreementArmistice] = value;
    agreements[otherRace].turnsLeft[AgreementArmistice] = 10;
  }
  if (treaty.relation >= 0) RelationsChange(otherRace, treaty.relation);
}

void CRace::ApplyEmbargo(int otherRace, int value, int target) {
  for (int type = 0; type < AgreementCount; ++type) {
    if (type != AgreementEmbargo) ClearAgreement(otherRace, type);
  }
  SetAgreement(otherRace, AgreementEmbargo, value, target);
  RelationsChange(otherRace, RelationHostile);
}

void CRace::ApplyProposal(int option, int otherRace, int value, int target, int extra2, int extra3, int extra4) {
  if (!IsSlot(otherRace)) return;
  AgreementBlock& block = agreements[otherRace];
  if (const PlainOption* plain = FindOption(plainOptions, option)) {
    SetAgreement(otherRace, plain->agreement, value, target);
    block.detail[plain->agreement] = extra2;
    block.detail2[plain->agreement] = extra3;
    block.detail3[plain->agreement] = extra4;
    block.turnsLeft[plain->agreement] = plain->turns;
    return;
  }
  if (const TreatyOption* treaty = FindOption(treatyOptions, option))
    return ApplyTreaty(*treaty, otherRace, value, target);
  switch (option) {
    case 0:
      ClearAllAgreements(otherRace);
      if (relation[otherRace] == RelationAlliance) RelationsChange(otherRace, RelationNeutral);
      break;
    case 3:
      SetAgreement(otherRace, AgreementTradeRoutes, value, target);
      block.value[AgreementFreeTrade] = value;
      break;
    case 19:
      SetThirdRaceDemand(otherRace, AgreementMakePeace, value, target);
      break;
    case 50:
      SetThirdRaceDemand(otherRace, AgreementDeclareWarOn, value, target);
      break;
    case 51:
      SetThirdRaceDemand(otherRace, AgreementBreakAlliance, value, target);
      break;
    case 52:
      SetThirdRaceDemand(otherRace, AgreementStopHelping, value, target);
      break;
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
      ApplyEmbargo(otherRace, value, target);
      break;
    case 42:
    case 55:
      SetAgreement(otherRace, AgreementMonetaryAid, value, target);
      block.detail[AgreementMonetaryAid] = 10;
      break;
    case 44:
    case 56:
      SetAgreement(otherRace, AgreementSuppliesAid, value, target);
      block.detail[AgreementSuppliesAid] = 10;
      break;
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
