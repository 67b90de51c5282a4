// Every proposal, without a window: what both races record, what they feel, and what the player is told.
#include "ai/ValidateOption.h"
#include "ai/talks/Exchange.h"
#include "ai/talks/TalkSupport.h"
#include "foundation/Numbers.h"
#include "galaxy/Places.h"
#include "galaxy/PlanetQueries.h"
#include "race/RaceNames.h"
#include "race/diplomacy/Incidents.h"
#include "race/money/RaceMoney.h"
#include "race/news/TurnMessages.h"
#include "support/GameFixture.h"

using namespace talks;

namespace {

using A = Agreement;
using I = Incident;
using O = DiplomaticOption;
using P = TalkPage;
using R = Reply;
using enum Relation;

constexpr int partnerId = 1, thirdId = 2;
constexpr Technology theirTech{ResearchField::Armor, 5}, ourTech{ResearchField::Electronics, 9};
// Stand for ids in the columns of terms.
constexpr int theColony = 1000, ourSystem = 1001, theirSystem = 1002, ended = 1003;

class Proposals : public GameFixture {
 protected:
  void Arrange(Relation relation) {
    StartNewGalaxy({.races = 4, .starsIdx = 0});
    Acquaint(Player(), Partner(), relation);
    Acquaint(Player(), Third(), Neutral);
    Acquaint(Partner(), Third(), Neutral);
    SetTechLevel(Player().raceId, Tech::UniversalTranslator, 1);
    for (const auto& [tech, owner, other] :
         {std::tuple{theirTech, partnerId, Player().raceId}, {ourTech, Player().raceId, partnerId}}) {
      SetTechLevel(owner, tech, 1);
      SetTechLevel(other, tech, techNotAvailable);
    }
    ours = FoundColony(Player().raceId), theirs = FoundColony(partnerId), colony = FoundColony(thirdId);
    TurnMessages.clear();
  }

  CRace& Partner() { return *game->races[partnerId]; }
  CRace& Third() { return *game->races[thirdId]; }
  static int SystemOf(u32 planet) { return int(FindPlanet(planet)->starId); }

  static float GetFeeling(const CRace& race, int other) {
    float feeling = float(race.tolerance[other]);
    for (const ToleranceModifier& modifier : race.toleranceModifiers.modifiers) {
      if (modifier.otherRace == u32(other)) feeling += modifier.perTurn * float(modifier.turnsLeft);
    }
    return feeling;
  }
  static float Worth(I incident) {
    const IncidentEffect effect = GetIncidentEffect(incident);
    return incident == I::None || effect.way == IncidentEffect::toZero ? 0 : effect.change;
  }
  void ExpectFelt(float byPlayer, float byPartner) {
    EXPECT_NEAR(GetFeeling(Player(), partnerId), byPlayer, 0.01);
    EXPECT_NEAR(GetFeeling(Partner(), Player().raceId), byPartner, 0.01);
  }

  void ExpectRecorded(A type, int ourTerms, int theirTerms) {
    if (type == A::None) return;
    for (auto [race, other, terms] :
         {std::tuple{&Player(), partnerId, ourTerms}, {&Partner(), Player().raceId, theirTerms}}) {
      EXPECT_EQ(race->HasAgreement(other, type), ourTerms != ended);
      if (terms == theColony) terms = int(colony);
      if (terms == ourSystem || terms == theirSystem) terms = SystemOf(terms == ourSystem ? ours : theirs);
      if (ourTerms == ended) continue;
      EXPECT_EQ(race->GetAgreementTerms(other, type), terms) << "race " << race->raceId;
    }
  }

  static void ExpectTold(const std::vector<std::string>& parts) {
    const std::vector<TurnMessage>& told = TurnMessages[MessageCategory::Diplomacy];
    ASSERT_EQ(told.size(), parts.size());
    for (std::size_t i = 0; i < parts.size(); ++i) {
      EXPECT_NE(told[i].text.find(parts[i]), std::string::npos) << told[i].text;
      EXPECT_EQ(told[i].text.find('%'), std::string::npos) << told[i].text;
    }
  }

  void PutInForce(A type) {
    Player().agreements[partnerId].value[type] = Partner().agreements[Player().raceId].value[type] = 1;
  }

  void PlayerProposes(P page, O option, R answer) {
    Open(partnerId, false);
    diplomacyContext.page = page;
    diplomacyContext.proposal = option;
    diplomacyContext.thirdRace = thirdId;
    diplomacyContext.selectedPlanetId = i32(colony);
    diplomacyContext.selectedSystemId = SystemOf(option == O::OfferSystem ? ours : theirs);
    diplomacyContext.selectedTech = option == O::OfferTech ? ourTech : theirTech;
    diplomacyContext.selectedSector = 3, diplomacyContext.selectedSubSector = 45;
    DiplomacyDeal deal = GetPlayersDeal();
    deal.tributePercent = largeTributePercent;
    TakeAnswer(deal, answer);
  }

  void PartnerCalls(O option) {
    const int player = Player().raceId;
    const Technology tech = option == O::OfferTech ? theirTech : ourTech;
    Partner().pendingPlayerDialog = option;
    Partner().proposalColony[player] = i32(colony);
    Partner().proposalRace[player] = thirdId;
    Partner().proposalTributePercent[player] = smallTributePercent;
    Partner().proposalSystem[player] = SystemOf(option == O::OfferSystem ? theirs : ours);
    Partner().proposalTech[player][0] = ToNumber(tech.field), Partner().proposalTech[player][1] = tech.tech;
    Partner().proposalLocation[player][0] = 3, Partner().proposalLocation[player][1] = 45;
    Open(partnerId, true);
    Pick("Open");
    Pick("Continue");
    EXPECT_NE(GetSpeechText(), "");
  }

  static TalkStep Pick(const std::string& text) {
    EXPECT_TRUE(FindRow(text)) << text;
    return Choose(FindRow(text));
  }

  // A refused wish changes nothing, so the partner is asked until he grants it.
  void Haggle(O option, R granted, const std::function<void()>& wish) {
    for (int tries = 0; tries < 200; ++tries) {
      PartnerCalls(option);
      wish();
      if (R(diplomacyContext.speechLineId) == granted) return;
      ASSERT_EQ(diplomacyContext.page, P::Closing);
      ASSERT_EQ(FirstWording(R(diplomacyContext.speechLineId)), R::Refusal) << "it speaks of the price";
      ASSERT_TRUE(TurnMessages[MessageCategory::Diplomacy].empty());
    }
    FAIL() << "never granted";
  }

  u32 ours = 0, theirs = 0, colony = 0;
};

struct Case {
  P page;
  O option;
  R answer;
  Relation before, after;
  A agreement;  // one that is to end is in force at first
  int ourTerms, theirTerms;
  I incident;
  std::vector<std::string> told;
};

// clang-format off
const Case playersProposals[] = {
  {P::Treaties, O::TradeTreaty, R::TradeTreatyAccepted, Neutral, Neutral, A::TradeRoutes, 0, 0, I::TradeTreaty, {"merchant"}},
  {P::Treaties, O::FreeTrade, R::FreeTradeAccepted, Friendly, Friendly, A::FreeTrade, 0, 0, I::FreeTrade, {"free trade"}},
  {P::Treaties, O::FreeTravel, R::FreeTravelAccepted, Friendly, Friendly, A::FreeTravel, 0, 0, I::FreeTravel, {"travel"}},
  {P::Treaties, O::IntelligenceSharing, R::IntelligenceSharingAccepted, Friendly, Friendly, A::IntelligenceSharing, 0, 0, I::IntelligenceSharing, {"intelligence"}},
  {P::Treaties, O::ResearchSharing, R::ResearchSharingAccepted, Alliance, Alliance, A::ResearchSharing, 0, 0, I::ResearchSharing, {"research"}},
  {P::Treaties, O::Armistice, R::ArmisticeAccepted, AtWar, AtWar, A::Armistice, 0, 0, I::Armistice, {"armistice"}},
  {P::Treaties, O::Peace, R::PeaceAccepted, AtWar, Neutral, A::Peace, 0, 0, I::Peace, {"peace"}},
  {P::Treaties, O::NonAggression, R::NonAggressionAccepted, Neutral, Friendly, A::NonAggression, 0, 0, I::NonAggression, {"non-aggression"}},
  {P::Treaties, O::Alliance, R::AllianceAccepted, Friendly, Alliance, A::Alliance, 0, 0, I::Alliance, {"lliance"}},

  {P::Cancellations, O::CancelTradeTreaty, R::TradeTreatyEnded, Neutral, Neutral, A::TradeRoutes, ended, 0, I::TradeTreatyCancelled, {"merchant"}},
  {P::Cancellations, O::CancelTradeTreaty, R::TradeTreatyEndsAll, Neutral, Neutral, A::FreeTravel, ended, 0, I::AllTreatiesCancelled, {"merchant", "retaliation"}},
  {P::Cancellations, O::CancelFreeTrade, R::FreeTradeEnded, Friendly, Friendly, A::FreeTrade, ended, 0, I::FreeTradeCancelled, {"free trade"}},
  {P::Cancellations, O::CancelFreeTrade, R::FreeTradeEndsAll, Alliance, Neutral, A::Alliance, ended, 0, I::AllTreatiesCancelled, {"free trade", "retaliation"}},
  {P::Cancellations, O::CancelFreeTravel, R::FreeTravelEnded, Friendly, Friendly, A::FreeTravel, ended, 0, I::FreeTravelCancelled, {"free travel"}},
  {P::Cancellations, O::CancelFreeTravel, R::FreeTravelEndsAll, Friendly, Friendly, A::TradeRoutes, ended, 0, I::AllTreatiesCancelled, {"free travel", "retaliation"}},
  {P::Cancellations, O::CancelIntelligenceSharing, R::IntelligenceSharingEnded, Friendly, Friendly, A::IntelligenceSharing, ended, 0, I::IntelligenceSharingCancelled, {"intelligence"}},
  {P::Cancellations, O::CancelIntelligenceSharing, R::IntelligenceSharingEndsAlliance, Alliance, Neutral, A::Alliance, ended, 0, I::AllianceCancelled, {"intelligence", "retaliation"}},
  {P::Cancellations, O::CancelResearchSharing, R::ResearchSharingEnded, Alliance, Alliance, A::ResearchSharing, ended, 0, I::ResearchSharingCancelled, {"research"}},
  {P::Cancellations, O::CancelResearchSharing, R::ResearchSharingEndsAlliance, Alliance, Neutral, A::Alliance, ended, 0, I::AllianceCancelled, {"research", "dissolved"}},
  {P::Cancellations, O::CancelArmistice, R::ArmisticeEnded, Hostile, Hostile, A::Armistice, ended, 0, I::WarDeclared, {"armistice"}},
  {P::Cancellations, O::CancelPeace, R::PeaceEnded, Neutral, AtWar, A::Peace, ended, 0, I::WarDeclared, {"peace", "in response"}},
  {P::Cancellations, O::CancelNonAggression, R::NonAggressionEnded, Friendly, Hostile, A::NonAggression, ended, 0, I::NonAggressionCancelled, {"non-aggression"}},
  {P::Cancellations, O::CancelNonAggression, R::NonAggressionEndsInWar, Friendly, AtWar, A::NonAggression, ended, 0, I::WarDeclared, {"non-aggression", "in response"}},
  {P::Cancellations, O::CancelAlliance, R::AllianceEnded, Alliance, Neutral, A::Alliance, ended, 0, I::AllianceCancelled, {"dissolved"}},
  {P::Cancellations, O::CancelAlliance, R::AllianceEndsInWar, Alliance, AtWar, A::Alliance, ended, 0, I::WarDeclared, {"dissolved", "in response"}},
  {P::Cancellations, O::CancelTribute, R::TributeEnded, Hostile, Hostile, A::Tribute, ended, 0, I::TributeCancelled, {"We will no longer"}},
  {P::Cancellations, O::CancelTribute, R::TributeEndsInWar, Hostile, AtWar, A::Tribute, ended, 0, I::WarDeclared, {"We will no longer", "in response"}},
  {P::Cancellations, O::CancelMonetaryAid, R::MonetaryAidEnded, Neutral, Neutral, A::MonetaryAid, ended, 0, I::MonetaryAidCancelled, {"We will no longer give monetary"}},
  {P::Cancellations, O::CancelSupplies, R::SuppliesEnded, Neutral, Neutral, A::SuppliesAid, ended, 0, I::SuppliesAidCancelled, {"We will no longer give supplies"}},

  {P::Requests, O::RequestMonetaryAid, R::MonetaryAidGranted, Neutral, Neutral, A::MonetaryAid, 10, -10, I::MonetaryAid, {"give us monetary"}},
  {P::Requests, O::RequestSupplies, R::SuppliesGranted, Neutral, Neutral, A::SuppliesAid, 1, -1, I::SuppliesAid, {"agreed to send"}},
  {P::EmbargoOn, O::EmbargoRace, R::EmbargoAgreed, Neutral, Neutral, A::Embargo, thirdId, thirdId, I::EmbargoAgreed, {"have agreed to embargo"}},
  {P::Colony, O::AttackColony, R::AttackAgreed, Alliance, Alliance, A::AttackAid, theColony, theColony, I::HelpAgreed, {"have agreed to attack"}},
  {P::Colony, O::DefendColony, R::DefenceAgreed, Alliance, Alliance, A::DefenseAid, theColony, theColony, I::HelpAgreed, {"have agreed to defend"}},
  {P::Colony, O::BlockadeColony, R::BlockadeAgreed, Alliance, Alliance, A::Blockade, theColony, theColony, I::HelpAgreed, {"have agreed to blockade"}},
  {P::Colony, O::AttackColony, R::AttackRefused, Alliance, Alliance, A::None, 0, 0, I::ProposalRefused, {}},
  {P::Colony, O::DefendColony, R::DefenceRefused, Alliance, Alliance, A::None, 0, 0, I::ProposalRefused, {}},
  {P::Colony, O::BlockadeColony, R::BlockadeRefused, Alliance, Alliance, A::None, 0, 0, I::ProposalRefused, {}},

  {P::PeaceWith, O::MakePeaceWith, R::MakesPeace, Friendly, Friendly, A::MakePeace, thirdId, thirdId, I::MakePeaceAgreed, {"our demands to make peace"}},
  {P::WarOn, O::DeclareWarOn, R::DeclaresWar, Friendly, Friendly, A::DeclareWarOn, thirdId, thirdId, I::DeclareWarAgreed, {"our demands to declare war"}},
  {P::BreakWith, O::BreakAllianceWith, R::BreaksAlliance, Friendly, Friendly, A::BreakAlliance, thirdId, thirdId, I::BreakAllianceAgreed, {"cancel their alliance"}},
  {P::StopHelping, O::StopHelping, R::StopsHelping, Friendly, Friendly, A::StopHelping, thirdId, thirdId, I::StopHelpingAgreed, {"our demands to stop"}},
  {P::TributeWanted, O::DemandTribute, R::PaysTribute, Neutral, Neutral, A::Tribute, 10, -10, I::LargeTribute, {"our demand for a tribute"}},
  {P::TechWanted, O::DemandTech, R::GivesTech, Neutral, Neutral, A::GiveTech, 0, 1, I::TechGiven, {"have agreed to share"}},
  {P::Sector, O::RemoveShips, R::RemovesShips, Neutral, Neutral, A::RemoveShips, 3, 3, I::ShipsRemoved, {"remove their ships"}},
  {P::Demands, O::LiftBlockade, R::LiftsBlockade, Hostile, Hostile, A::Blockade, ended, 0, I::BlockadeLifted, {"lift their blockade"}},
  {P::Colony, O::LiftBlockadeOn, R::LiftsBlockadeOn, Neutral, Neutral, A::Blockade, ended, 0, I::BlockadeOnOtherLifted, {"their blockade on"}},
  {P::Demands, O::LiftEmbargo, R::LiftsEmbargo, Hostile, Hostile, A::Embargo, ended, 0, I::EmbargoLifted, {"have agreed to lift sanctions and"}},
  {P::LiftEmbargoOn, O::LiftEmbargoOn, R::LiftsEmbargoOn, Neutral, Neutral, A::Embargo, ended, 0, I::EmbargoOnOtherLifted, {"sanctions on the"}},
  {P::SystemWanted, O::DemandSystem, R::GivesSystem, Neutral, Neutral, A::SurrenderSystem, theirSystem, theirSystem, I::SystemGiven, {"have agreed to surrender"}},
  {P::Demands, O::DemandSurrender, R::Surrenders, AtWar, AtWar, A::Surrender, 0, 1, I::Surrender, {"surrendered to us"}},

  {P::TributeOffered, O::OfferTribute, R::TakesTribute, Hostile, Hostile, A::Tribute, -10, 10, I::LargeTribute, {"We have offered"}},
  {P::SystemOffered, O::OfferSystem, R::TakesSystem, Neutral, Neutral, A::SurrenderSystem, ourSystem, ourSystem, I::SystemGiven, {"from us"}},
  {P::TechOffered, O::OfferTech, R::TakesTech, Neutral, Neutral, A::GiveTech, 2, 0, I::TechGiven, {"from us"}},
  {P::Offers, O::OfferMonetaryAid, R::TakesMonetaryAid, Neutral, Neutral, A::MonetaryAid, -10, 10, I::MonetaryAid, {"our offer of monetary"}},
  {P::Offers, O::OfferSupplies, R::TakesSupplies, Neutral, Neutral, A::SuppliesAid, -1, 1, I::SuppliesAid, {"our offer of supplies"}},

  {P::Declarations, O::ImposeEmbargo, R::EmbargoBorne, Hostile, Hostile, A::Embargo, partnerId, partnerId, I::EmbargoImposed, {"We have imposed"}},
  {P::Declarations, O::ImposeEmbargo, R::EmbargoMeansWar, Hostile, AtWar, A::DeclareWar, 0, 0, I::WarDeclared, {"We have imposed", "in response"}},
  {P::Declarations, O::BegForMercy, R::MercyGranted, AtWar, Hostile, A::BegForMercy, 1, 0, I::MercyGranted, {"We have appealed", "pitied us"}},
  {P::Declarations, O::BegForMercy, R::MercyRefused, AtWar, AtWar, A::None, 0, 0, I::MercyRefused, {"We have appealed", "our pleas"}},
  {P::Declarations, O::DeclareWar, R::WarAccepted, Neutral, AtWar, A::DeclareWar, 0, 0, I::WarDeclared, {"We have declared", "in response"}},

  {P::Threats, O::StopTrespassing, R::ContinuesTrespassing, Hostile, Hostile, A::StopTrespassing, 0, 0, I::TrespassingThreatDefied, {"We've"}},
  {P::Threats, O::StopTrespassing, R::StopsTrespassing, Hostile, Hostile, A::StopTrespassing, 1, 0, I::TrespassingThreatHeeded, {"We've"}},
  {P::Threats, O::StopAttacksOnShips, R::ContinuesAttacksOnShips, Hostile, Hostile, A::StopAttacksOnShips, 0, 0, I::ShipAttackThreatDefied, {"We've"}},
  {P::Threats, O::StopAttacksOnShips, R::StopsAttacksOnShips, Hostile, Hostile, A::StopAttacksOnShips, 1, 0, I::ShipAttackThreatHeeded, {"We've"}},
  {P::Threats, O::StopAttacksOnColonies, R::ContinuesAttacksOnColonies, Hostile, Hostile, A::StopAttacksOnColonies, 0, 0, I::ColonyAttackThreatDefied, {"We've"}},
  {P::Threats, O::StopAttacksOnColonies, R::StopsAttacksOnColonies, Hostile, Hostile, A::StopAttacksOnColonies, 1, 0, I::ColonyAttackThreatHeeded, {"We've"}},
  {P::Threats, O::StopEspionage, R::ContinuesEspionage, Hostile, Hostile, A::StopEspionage, 0, 0, I::EspionageThreatDefied, {"We've"}},
  {P::Threats, O::StopEspionage, R::StopsEspionage, Hostile, Hostile, A::StopEspionage, 1, 0, I::EspionageThreatHeeded, {"We've"}},
  {P::Threats, O::StopSabotage, R::ContinuesSabotage, Hostile, Hostile, A::StopSabotage, 0, 0, I::SabotageThreatDefied, {"We've"}},
  {P::Threats, O::StopSabotage, R::StopsSabotage, Hostile, Hostile, A::StopSabotage, 1, 0, I::SabotageThreatHeeded, {"We've"}},
  {P::Threats, O::StopBioWeapons, R::ContinuesBioWeapons, Hostile, Hostile, A::StopBioWeapons, 0, 0, I::BioWeaponThreatDefied, {"We've"}},
  {P::Threats, O::StopBioWeapons, R::StopsBioWeapons, Hostile, Hostile, A::StopBioWeapons, 1, 0, I::BioWeaponThreatHeeded, {"We've"}},
  {P::Threats, O::StopHostilities, R::ContinuesHostilities, Hostile, Hostile, A::StopHostilities, 0, 0, I::HostilityThreatDefied, {"We've"}},
  {P::Threats, O::StopHostilities, R::StopsHostilities, Hostile, Hostile, A::StopHostilities, 1, 0, I::HostilityThreatHeeded, {"We've"}},
  {P::Threats, O::StopExpansion, R::ContinuesExpansion, Hostile, Hostile, A::StopExpansion, 0, 0, I::ExpansionThreatDefied, {"We've"}},
  {P::Threats, O::StopExpansion, R::StopsExpansion, Hostile, Hostile, A::StopExpansion, 1, 0, I::ExpansionThreatHeeded, {"We've"}}};

// On the closing page it is announced; on the other the player agrees.
const Case partnersMatters[] = {
  {P::Closing, O::CancelTradeTreaty, {}, Neutral, Neutral, A::TradeRoutes, ended, 0, I::TradeTreatyCancelled, {"merchant"}},
  {P::Closing, O::CancelPeace, {}, Neutral, AtWar, A::Peace, ended, 0, I::WarDeclared, {"peace"}},
  {P::Closing, O::CancelAlliance, {}, Alliance, Neutral, A::Alliance, ended, 0, I::AllianceCancelled, {"dissolved"}},
  {P::Closing, O::CancelTribute, {}, Hostile, Hostile, A::Tribute, ended, 0, I::TributeCancelled, {"a tribute to us"}},
  {P::Closing, O::ImposeEmbargo, {}, Hostile, Hostile, A::Embargo, 4, 4, I::EmbargoImposed, {"against us"}},
  {P::Closing, O::DeclareWar, {}, Neutral, AtWar, A::DeclareWar, 0, 0, I::WarDeclared, {"war on us"}},
  {P::Closing, O::Surrender, {}, AtWar, AtWar, A::Surrender, 0, 1, I::None, {"surrendered to us"}},
  {P::Closing, O::StopExpansion, {}, Neutral, Neutral, A::StopExpansion, 0, 1, I::Threat, {" us "}},
  {P::Closing, O::CancelFreeTrade, {}, Friendly, Friendly, A::FreeTrade, ended, 0, I::FreeTradeCancelled, {"free trade"}},
  {P::Closing, O::CancelFreeTravel, {}, Friendly, Friendly, A::FreeTravel, ended, 0, I::FreeTravelCancelled, {"free travel"}},
  {P::Closing, O::CancelIntelligenceSharing, {}, Friendly, Friendly, A::IntelligenceSharing, ended, 0, I::IntelligenceSharingCancelled, {"intelligence"}},
  {P::Closing, O::CancelResearchSharing, {}, Alliance, Alliance, A::ResearchSharing, ended, 0, I::ResearchSharingCancelled, {"research"}},
  {P::Closing, O::CancelArmistice, {}, AtWar, AtWar, A::Armistice, ended, 0, I::WarDeclared, {"armistice"}},
  {P::Closing, O::CancelNonAggression, {}, Friendly, Hostile, A::NonAggression, ended, 0, I::NonAggressionCancelled, {"non-aggression"}},
  {P::Closing, O::CancelMonetaryAid, {}, Neutral, Neutral, A::MonetaryAid, ended, 0, I::MonetaryAidCancelled, {"monetary"}},
  {P::Closing, O::CancelSupplies, {}, Neutral, Neutral, A::SuppliesAid, ended, 0, I::SuppliesAidCancelled, {"supplies"}},
  {P::Closing, O::StopTrespassing, {}, Neutral, Neutral, A::StopTrespassing, 0, 1, I::Threat, {" us "}},
  {P::Closing, O::StopAttacksOnShips, {}, Neutral, Neutral, A::StopAttacksOnShips, 0, 1, I::Threat, {" us "}},
  {P::Closing, O::StopAttacksOnColonies, {}, Neutral, Neutral, A::StopAttacksOnColonies, 0, 1, I::Threat, {" us "}},
  {P::Closing, O::StopEspionage, {}, Neutral, Neutral, A::StopEspionage, 0, 1, I::Threat, {" us "}},
  {P::Closing, O::StopSabotage, {}, Neutral, Neutral, A::StopSabotage, 0, 1, I::Threat, {" us "}},
  {P::Closing, O::StopBioWeapons, {}, Neutral, Neutral, A::StopBioWeapons, 0, 1, I::Threat, {" us "}},
  {P::Closing, O::StopHostilities, {}, Neutral, Neutral, A::StopHostilities, 0, 1, I::Threat, {" us "}},
  {P::PartnersProposal, O::FreeTrade, {}, Friendly, Friendly, A::FreeTrade, 0, 0, I::FreeTrade, {"trade"}},
  {P::PartnersProposal, O::FreeTravel, {}, Friendly, Friendly, A::FreeTravel, 0, 0, I::FreeTravel, {"travel"}},
  {P::PartnersProposal, O::IntelligenceSharing, {}, Friendly, Friendly, A::IntelligenceSharing, 0, 0, I::IntelligenceSharing, {"intelligence"}},
  {P::PartnersProposal, O::ResearchSharing, {}, Alliance, Alliance, A::ResearchSharing, 0, 0, I::ResearchSharing, {"research"}},
  {P::PartnersProposal, O::Armistice, {}, AtWar, AtWar, A::Armistice, 0, 0, I::Armistice, {"armistice"}},
  {P::PartnersProposal, O::NonAggression, {}, Neutral, Friendly, A::NonAggression, 0, 0, I::NonAggression, {"non-aggression"}},
  {P::PartnersProposal, O::DefendColony, {}, Alliance, Alliance, A::DefenseAid, theColony, theColony, I::HelpAgreed, {"We have"}},
  {P::PartnersProposal, O::BlockadeColony, {}, Alliance, Alliance, A::Blockade, theColony, theColony, I::HelpAgreed, {"We have"}},
  {P::PartnersProposal, O::TradeTreaty, {}, Neutral, Neutral, A::TradeRoutes, 0, 0, I::TradeTreaty, {"merchant"}},
  {P::PartnersProposal, O::Peace, {}, AtWar, Neutral, A::Peace, 0, 0, I::Peace, {"peace"}},
  {P::PartnersProposal, O::Alliance, {}, Friendly, Alliance, A::Alliance, 0, 0, I::Alliance, {"lliance"}},
  {P::PartnersProposal, O::MakePeaceWith, {}, Friendly, Friendly, A::MakePeace, thirdId, thirdId, I::MakePeaceAgreed, {"We have agreed"}},
  {P::PartnersProposal, O::DemandReparations, {}, Neutral, Neutral, A::Reparations, -1, 1, I::Reparations, {"We have agreed"}},
  {P::PartnersProposal, O::DemandTribute, {}, Neutral, Neutral, A::Tribute, -5, 5, I::SmallTribute, {"We have agreed"}},
  {P::PartnersProposal, O::DemandSystem, {}, Neutral, Neutral, A::SurrenderSystem, ourSystem, ourSystem, I::SystemGiven, {"We have agreed"}},
  {P::PartnersProposal, O::RemoveShips, {}, Neutral, Neutral, A::RemoveShips, 3, 3, I::ShipsRemoved, {"our ships from Sector 3, 45."}},
  {P::PartnersProposal, O::LiftBlockade, {}, Hostile, Hostile, A::Blockade, ended, 0, I::BlockadeLifted, {"our blockade"}},
  {P::PartnersProposal, O::LiftEmbargo, {}, Hostile, Hostile, A::Embargo, ended, 0, I::EmbargoLifted, {"We have agreed"}},
  {P::PartnersProposal, O::OfferTribute, {}, Hostile, Hostile, A::Tribute, 5, -5, I::SmallTribute, {"offered us"}},
  {P::PartnersProposal, O::OfferSystem, {}, Neutral, Neutral, A::SurrenderSystem, theirSystem, theirSystem, I::SystemGiven, {"our control"}},
  {P::PartnersProposal, O::BegForMercy, {}, AtWar, Hostile, A::BegForMercy, 0, 1, I::MercyGranted, {"appealed for mercy", "We have"}},
  {P::PartnersProposal, O::RequestMonetaryAid, {}, Neutral, Neutral, A::MonetaryAid, -10, 10, I::MonetaryAid, {"We have agreed"}},
  {P::PartnersProposal, O::RequestSupplies, {}, Neutral, Neutral, A::SuppliesAid, -1, 1, I::SuppliesAid, {"We have agreed"}},
  {P::PartnersProposal, O::AttackColony, {}, Alliance, Alliance, A::AttackAid, theColony, theColony, I::HelpAgreed, {"We have agreed"}},
  {P::PartnersProposal, O::EmbargoRace, {}, Neutral, Neutral, A::Embargo, thirdId, thirdId, I::HelpAgreed, {"We have agreed"}},
  {P::PartnersProposal, O::DeclareWarOn, {}, Neutral, Neutral, A::DeclareWarOn, thirdId, thirdId, I::DeclareWarAgreed, {"We have agreed"}},
  {P::PartnersProposal, O::BreakAllianceWith, {}, Neutral, Neutral, A::BreakAlliance, thirdId, thirdId, I::BreakAllianceAgreed, {"our alliance"}},
  {P::PartnersProposal, O::StopHelping, {}, Neutral, Neutral, A::StopHelping, thirdId, thirdId, I::StopHelpingAgreed, {"We have agreed"}},
  {P::PartnersProposal, O::DemandTech, {}, Neutral, Neutral, A::GiveTech, 2, 0, I::TechGiven, {"We have agreed"}},
  {P::PartnersProposal, O::OfferTech, {}, Neutral, Neutral, A::GiveTech, 0, 1, I::TechGiven, {"with us"}},
  {P::PartnersProposal, O::OfferMonetaryAid, {}, Neutral, Neutral, A::MonetaryAid, 10, -10, I::MonetaryAid, {"monetary"}},
  {P::PartnersProposal, O::OfferSupplies, {}, Neutral, Neutral, A::SuppliesAid, 10, -10, I::SuppliesAid, {"supplies"}},
  {P::PartnersProposal, O::LiftEmbargoOn, {}, Neutral, Neutral, A::Embargo, ended, 0, I::EmbargoOnOtherLifted, {"We have agreed"}},
  {P::PartnersProposal, O::LiftBlockadeOn, {}, Neutral, Neutral, A::Blockade, ended, 0, I::BlockadeOnOtherLifted, {"our blockade"}}};
// clang-format on

}  // namespace

TEST_F(Proposals, OfThePlayerAreCarriedOutOrRefused) {
  for (const Case& row : playersProposals) {
    SCOPED_TRACE(testing::Message() << "option " << ToNumber(row.option) << ", answer " << ToNumber(row.answer));
    Arrange(row.before);
    if (row.ourTerms == ended) PutInForce(row.agreement);

    const AgreementBlock before = Player().agreements[partnerId];
    PlayerProposes(row.page, row.option, R::FirmRefusal);
    const bool announced = row.page == P::Cancellations || row.page == P::Declarations || row.page == P::Threats;
    const float hurt = announced ? 0 : Worth(row.option == O::DemandTribute ? I::TributeRefused : I::ProposalRefused);
    ExpectFelt(hurt, hurt);
    ExpectTold({});
    EXPECT_EQ(Player().agreements[partnerId].value, before.value);
    EXPECT_EQ(diplomacyContext.page, P::Main);
    Player().toleranceModifiers.Clear();
    Partner().toleranceModifiers.Clear();

    PlayerProposes(row.page, row.option, Wording(row.answer, 1));
    ExpectRecorded(row.agreement, row.ourTerms, row.theirTerms);
    EXPECT_EQ(Player().GetRelation(partnerId), row.after);
    EXPECT_EQ(Partner().GetRelation(Player().raceId), row.after);
    ExpectFelt(Worth(row.incident), Worth(row.incident));
    ExpectTold(row.told);
    EXPECT_EQ(diplomacyContext.page, row.answer == R::Surrenders ? P::Closing : P::Main);
    EXPECT_EQ(FindPlanet(theirs)->owner == partnerId, row.option != O::DemandSystem);
    EXPECT_EQ(FindPlanet(ours)->owner == partnerId, row.option == O::OfferSystem);
    EXPECT_EQ(Player().GetTechLevel(theirTech) >= techOpen, row.option == O::DemandTech);
    EXPECT_EQ(Partner().GetTechLevel(ourTech) >= techOpen, row.option == O::OfferTech);
    EXPECT_TRUE(row.option != O::Peace || MustKeepPeace(Partner(), Player().raceId));
  }
}

TEST_F(Proposals, OfThePartnerAreAnnouncedAgreedOrRefused) {
  for (const Case& row : partnersMatters) {
    SCOPED_TRACE(testing::Message() << "option " << ToNumber(row.option));
    Arrange(row.before);
    if (row.ourTerms == ended) PutInForce(row.agreement);
    PartnerCalls(row.option);
    ASSERT_EQ(diplomacyContext.page, row.page);
    if (row.page == P::PartnersProposal) {
      const AgreementBlock before = Player().agreements[partnerId];
      Pick("Refuse");
      const bool mercy = row.option == O::BegForMercy, tribute = row.option == O::DemandTribute;
      const float hurt = Worth(mercy ? I::MercyRefused : tribute ? I::TributeRefused : I::ProposalRefused);
      ExpectFelt(hurt, hurt);
      mercy ? ExpectTold({"appealed for mercy", "We have ignored"}) : ExpectTold({});
      EXPECT_EQ(Player().agreements[partnerId].value, before.value);
      Player().toleranceModifiers.Clear();
      Partner().toleranceModifiers.Clear();
      TurnMessages.clear();
      PartnerCalls(row.option);
      Pick("Agree");
    }
    ExpectRecorded(row.agreement, row.ourTerms, row.theirTerms);
    EXPECT_EQ(Player().GetRelation(partnerId), row.after);
    EXPECT_EQ(Partner().GetRelation(Player().raceId), row.after);
    ExpectFelt(Worth(row.incident), Worth(row.incident));
    ExpectTold(row.told);
    EXPECT_EQ(diplomacyContext.page, P::Closing);
    EXPECT_EQ(FindPlanet(theirs)->owner == partnerId, row.option != O::OfferSystem);
    EXPECT_EQ(FindPlanet(ours)->owner == partnerId, row.option == O::DemandSystem);
    EXPECT_EQ(Player().GetTechLevel(theirTech) >= techOpen, row.option == O::OfferTech);
    EXPECT_EQ(Partner().GetTechLevel(ourTech) >= techOpen, row.option == O::DemandTech);
  }
}

TEST_F(Proposals, AboutAThirdRaceBindWhoeverAgreed) {
  const struct {
    O option;
    R answer;
    Relation before, after;
    A agreement;
    bool inForce;
  } cases[] = {{O::MakePeaceWith, R::MakesPeace, AtWar, Neutral, A::Peace, true},
               {O::DeclareWarOn, R::DeclaresWar, Friendly, AtWar, A::DeclareWar, true},
               {O::BreakAllianceWith, R::BreaksAlliance, Alliance, Neutral, A::Alliance, false},
               {O::StopHelping, R::StopsHelping, Neutral, Neutral, A::MonetaryAid, false},
               {O::EmbargoRace, R::EmbargoAgreed, Neutral, Hostile, A::Embargo, true},
               {O::LiftEmbargoOn, R::LiftsEmbargoOn, Hostile, Hostile, A::Embargo, false}};
  for (const auto& row : cases) {
    for (const bool playerAgrees : {false, true}) {
      SCOPED_TRACE(testing::Message() << "option " << ToNumber(row.option) << ", player agrees " << playerAgrees);
      Arrange(Neutral);
      CRace &actor = playerAgrees ? Player() : Partner(), &other = playerAgrees ? Partner() : Player();
      Acquaint(actor, Third(), row.before);
      actor.agreements[thirdId].value[row.agreement] = Third().agreements[actor.raceId].value[row.agreement] =
          !row.inForce;
      actor.agreements[thirdId].terms[A::MonetaryAid] = -10;
      if (playerAgrees) {
        PartnerCalls(row.option);
        Pick("Agree");
      } else {
        PlayerProposes(P::WarOn, row.option, row.answer);
      }
      EXPECT_EQ(actor.GetRelation(thirdId), row.after);
      EXPECT_EQ(Third().GetRelation(actor.raceId), row.after);
      EXPECT_EQ(actor.HasAgreement(thirdId, row.agreement), row.inForce);
      EXPECT_EQ(Third().HasAgreement(actor.raceId, row.agreement), row.inForce);
      EXPECT_EQ(other.GetRelation(thirdId), Neutral);
      ExpectTold({" the " + quorvex_helpers::GetRacePluralName(thirdId) + "."});
    }
  }
}

TEST_F(Proposals, WhoStopsHelpingARaceKeepsItsOtherTreatiesUnlessTheyWereAllied) {
  for (const Relation relation : {Friendly, Alliance}) {
    for (const bool priced : {false, true}) {
      SCOPED_TRACE(testing::Message() << "relation " << ToNumber(relation) << ", priced " << priced);
      Arrange(Friendly);
      Acquaint(Partner(), Third(), relation);
      for (const auto& [race, other, aid] : {std::tuple{&Partner(), thirdId, -10}, {&Third(), partnerId, 10}}) {
        race->ApplyProposal(O::FreeTravel, other, 1, 0);
        race->ApplyProposal(O::OfferMonetaryAid, other, 1, aid);
      }
      PlayerProposes(P::StopHelping, O::StopHelping, priced ? R::WantsSmallTribute : R::StopsHelping);
      if (priced) Pick("Agree");
      EXPECT_FALSE(Partner().HasAgreement(thirdId, A::MonetaryAid));
      EXPECT_EQ(Partner().HasAgreement(thirdId, A::FreeTravel), relation == Friendly);
      for (const auto& [race, other] : {std::pair{&Partner(), thirdId}, {&Third(), partnerId}})
        EXPECT_EQ(race->GetRelation(other), relation == Friendly ? Friendly : Neutral);
    }
  }
}

TEST_F(Proposals, ThePlayerPaysThePriceThatThePartnerNames) {
  for (const R price : CodesFromTo<R::WantsMoney, R::WantsLargeTribute>()) {
    SCOPED_TRACE(ToNumber(price));
    Arrange(Friendly);
    Partner().dialogAnswers[Player().raceId][O::DeclareWarOn] = price;
    u32(&terms)[2] = Partner().counterOfferTerms[O::DeclareWarOn];
    terms[0] = price == R::WantsSystem ? SystemOf(ours) : price == R::WantsTech ? ourTech.tech : 80;
    terms[1] = ToNumber(ourTech.field);
    const i32 money = Player().treasury, theirMoney = Partner().treasury;
    const i32 amount = price == R::WantsMoney ? quorvex_helpers::GetRaceIncome(Player().raceId) * 80 / 100 : 0;
    PlayerProposes(P::WarOn, O::DeclareWarOn, price);
    ASSERT_EQ(diplomacyContext.page, P::CounterOffer);
    if (price == R::WantsMoney) {
      EXPECT_NE(GetSpeechText().find("add " + quorvex_helpers::FormatNumber(quorvex_helpers::moneyUnit, amount) + ","),
                std::string::npos);
    }
    EXPECT_FALSE(Partner().IsAtWarWith(thirdId));
    Choose(std::nullopt);  // a click beside the rows doesn't make them forget whom it is about
    Pick("Agree");
    EXPECT_TRUE(Partner().IsAtWarWith(thirdId));
    EXPECT_EQ(FirstWording(R(diplomacyContext.speechLineId)), R::DeclaresWar);
    EXPECT_EQ(Player().treasury, money - amount);
    EXPECT_EQ(Partner().treasury, theirMoney + amount);
    EXPECT_EQ(FindPlanet(ours)->owner == partnerId, price == R::WantsSystem);
    EXPECT_EQ(Partner().GetTechLevel(ourTech) >= techOpen, price == R::WantsTech);
    const int tribute = price == R::WantsSmallTribute ? 5 : price == R::WantsLargeTribute ? 10 : 0;
    EXPECT_EQ(Player().GetAgreementTerms(partnerId, A::Tribute), -tribute);
    EXPECT_EQ(Partner().GetAgreementTerms(Player().raceId, A::Tribute), tribute);
  }
}

TEST_F(Proposals, ThePartnerPaysThePriceThatThePlayerNames) {
  // The aid raises the income that the sum is a share of.
  for (const auto& [option, agreement, aid, incident] : {std::tuple{O::FreeTravel, A::FreeTravel, 0, I::FreeTravel},
                                                         {O::RequestMonetaryAid, A::MonetaryAid, 10, I::MonetaryAid}}) {
    Arrange(Alliance);
    Partner().treasury = 100000;
    const i32 money = Player().treasury;
    Haggle(option, R::AddsMoney, [] { Pick("Ask for a monetary"); });
    const i64 amount = GetCounterOfferAmount(partnerId);
    EXPECT_GT(amount, 0);
    Pick("Agree");
    EXPECT_EQ(Player().treasury, money + amount);
    EXPECT_EQ(Partner().treasury, 100000 - amount);
    ExpectRecorded(agreement, -aid, aid);
    ExpectFelt(Worth(incident), Worth(incident));
  }

  Arrange(Alliance);
  Haggle(O::DemandTech, R::AddsTech, [] {
    Pick("Ask for a tech");
    while (!FindRow(GetDealTechName(theirTech)) && FindRow("Next")) Pick("Next");
    Pick(GetDealTechName(theirTech));
  });
  EXPECT_EQ(Player().GetTechLevel(theirTech), techOpen);
  EXPECT_EQ(Partner().GetTechLevel(ourTech), techOpen);
  ExpectRecorded(A::GiveTech, ToNumber(ourTech.field), ToNumber(theirTech.field));
  ExpectFelt(2 * Worth(I::TechGiven), Worth(I::TechGiven));
  Acquaint(Player(), Partner(), Alliance);
  PartnerCalls(O::FreeTravel);
  EXPECT_TRUE(FindRow("Ask for a monetary") && !FindRow("Ask for a tech")) << "he has nothing more to teach";

  Arrange(Alliance);
  Partner().treasury = 100000;
  PlayTurns(1);
  Acquaint(Player(), Partner(), Alliance);
  TurnMessages.clear();
  for (TurnHistoryRecord& year : turnHistory[Player().raceId]) year.fleetStrength = 900000;  // only the weaker pays
  Haggle(O::RequestSupplies, R::AddsSmallTribute, [] { Pick("Ask for a tribute"), Pick("5%"); });
  ExpectRecorded(A::Tribute, 5, -5);
  ExpectRecorded(A::SuppliesAid, -1, 1);
  ExpectFelt(Worth(I::SuppliesAid) + Worth(I::SmallTribute), Worth(I::SuppliesAid));
}

TEST_F(Proposals, WhoHasRefusedACallerCanStillBargainWithHim) {
  Arrange(Neutral);
  PartnerCalls(O::TradeTreaty);
  Pick("Refuse");
  Open(partnerId, false);
  diplomacyContext.page = P::Treaties;
  Pick("Trade treaty");
  EXPECT_GE(R(diplomacyContext.speechLineId), R::Refusal) << "a new answer, not what he said to the refusal";
  diplomacyContext.page = P::Main;
  for (const R settled : {R::Settled, R::Disappointed}) {
    diplomacyContext.speechLineId = ToNumber(settled);
    EXPECT_TRUE(FindRow("Make an offer"));
  }
}

TEST_F(Proposals, TheEmbargoThatThePartnerWantsIsDescribed) {
  Arrange(Neutral);
  PartnerCalls(O::EmbargoRace);
  EXPECT_NE(GetRows()[0].description.find("cancels all active treaties"), std::string::npos);
  PartnerCalls(O::TradeTreaty);
  EXPECT_EQ(GetRows()[0].description, "");
}

TEST_F(Proposals, AskingForASystemWaitsForThePlayersPick) {
  Arrange(Alliance);
  PartnerCalls(O::AttackColony);
  EXPECT_EQ(diplomacyContext.selectedSystemId, SystemOf(colony));
  EXPECT_FALSE(IsSystemPicked()) << "it is only spoken of, and he may look at others";
  Pick("Ask for a system");
  Choose(std::nullopt);
  EXPECT_EQ(diplomacyContext.page, P::SystemWanted);
  Pick("Cancel");
  ASSERT_EQ(diplomacyContext.page, P::PartnersProposal);

  // He parts with a system that is worth little to him and has another of his nearby.
  const auto apart = [&](u32 planet) { return Partner().GetNearestColonySystemDistance(FindPlanet(planet)->starId); };
  const u32 second = FoundColony(partnerId);
  if (apart(second) < apart(theirs)) theirs = second;
  FindPlanet(theirs)->populationRace = Player().raceId;
  const STAR_DEF& star = *FindStar(SystemOf(theirs));
  const auto ask = [&] { Pick("Ask for a system"), PickCell(star.sector, star.subSector); };
  const auto setVotes = [](int race, i32 votes) {
    turnHistory[race].assign(2, {});
    turnHistory[race][0].planetValue = votes;
  };
  setVotes(partnerId, 200);
  setVotes(Player().raceId, 100);
  for (int tries = 0; tries < 30; ++tries) {
    PartnerCalls(O::AttackColony);
    ask();
    ASSERT_NE(R(diplomacyContext.speechLineId), R::AddsSystem) << "to a weaker race";
  }
  setVotes(Player().raceId, 300);
  Haggle(O::AttackColony, R::AddsSystem, ask);
  EXPECT_EQ(FindPlanet(theirs)->owner, Player().raceId);
  ExpectRecorded(A::AttackAid, theColony, theColony);
  ExpectRecorded(A::SurrenderSystem, theirSystem, theirSystem);
  EXPECT_NE(GetSpeechText().find(quorvex_helpers::GetSystemName(SystemOf(theirs))), std::string::npos);
}
