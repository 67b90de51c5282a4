// What one race can say to another, and the menus in which it stands.
#pragma once

#include "foundation/Codes.h"
#include "foundation/Ids.h"

// A proposal, a declaration or a step of the conversation; also the kind of the deal that comes of it. Saved as it
// stands.
enum class DiplomaticOption : i32 {
  None = -1,
  CancelAllTreaties = 0,  // only in retaliation
  TradeTreaty = 1,
  CancelTradeTreaty = 2,
  FreeTrade = 3,
  CancelFreeTrade = 4,
  FreeTravel = 5,
  CancelFreeTravel = 6,
  IntelligenceSharing = 7,
  CancelIntelligenceSharing = 8,
  ResearchSharing = 9,
  CancelResearchSharing = 10,
  Armistice = 11,
  CancelArmistice = 12,
  Peace = 13,
  CancelPeace = 14,
  NonAggression = 15,
  CancelNonAggression = 16,
  Alliance = 17,
  CancelAlliance = 18,
  MakePeaceWith = 19,
  StopAiding = 20,  // in no menu, which has StopHelping
  DemandSurrender = 21,
  DemandReparations = 22,
  DemandTribute = 23,
  DemandSystem = 24,
  RemoveShips = 25,
  LiftBlockade = 26,
  LiftEmbargo = 27,
  OfferTribute = 28,
  OfferSystem = 29,
  ImposeEmbargo = 31,
  BegForMercy = 32,
  DeclareWar = 33,
  Surrender = 34,
  OpenCommunications = 35,
  FriendlyGreeting = 36,
  WaryGreeting = 37,
  ProudGreeting = 38,
  SmallTribute = 39,  // 5 percent
  LargeTribute = 40,  // 10 percent
  CancelTribute = 41,
  RequestMonetaryAid = 42,
  CancelMonetaryAid = 43,
  RequestSupplies = 44,
  CancelSupplies = 45,
  AttackColony = 46,
  DefendColony = 47,
  BlockadeColony = 48,
  EmbargoRace = 49,
  DeclareWarOn = 50,
  BreakAllianceWith = 51,
  StopHelping = 52,
  DemandTech = 53,
  OfferTech = 54,
  OfferMonetaryAid = 55,
  OfferSupplies = 56,
  WarInResponse = 57,
  GrantMercy = 58,
  RefuseMercy = 59,
  StopTrespassing = 60,
  StopAttacksOnShips = 61,
  StopAttacksOnColonies = 62,
  StopEspionage = 63,
  StopSabotage = 64,
  StopBioWeapons = 65,
  StopHostilities = 66,
  StopExpansion = 67,
  LiftEmbargoOn = 68,
  LiftBlockadeOn = 69,
  FirstContactWaits = 999,  // the player has yet to hear the first greeting
  FirstContact = 989898,    // a computer race makes itself known
};

// Options below this number have a place in a race's tables of answers and in the texts of deals.
constexpr int diplomaticOptionCount = 70;

template <typename T>
using ByOption = CodeArray<DiplomaticOption, T, diplomaticOptionCount>;

constexpr bool IsTabledOption(DiplomaticOption option) {
  return ToNumber(option) >= 0 && ToNumber(option) < diplomaticOptionCount;
}
constexpr bool IsGreeting(DiplomaticOption option) {
  return option >= DiplomaticOption::FriendlyGreeting && option <= DiplomaticOption::ProudGreeting;
}
constexpr bool IsThreat(DiplomaticOption option) {
  return option >= DiplomaticOption::StopTrespassing && option <= DiplomaticOption::StopExpansion;
}

// A row of diplomacyMenus. Saved as it stands.
enum class DialogMenu : u32 {
  None = 0,
  Treaty = 1,
  CancelTreaty = 2,
  Requests = 3,
  Demands = 4,
  Offers = 5,
  Declarations = 6,
  Threats = 7,
};
inline constexpr auto allDialogMenus = CodesFromTo<DialogMenu::Treaty, DialogMenu::Threats>();

// What the player answers to a proposal: a row of pc_proposalReplies.
enum class ProposalResponse : i32 {
  Agree = 0,
  Refuse = 1,
  AskForMoney = 2,
  AskForTech = 3,
  AskForSystem = 4,
  AskForTribute = 5,
};

constexpr int smallTributePercent = 5, largeTributePercent = 10;
