#include "race/diplomacy/Incidents.h"

#include <utility>

namespace {

template <typename Key, typename Value, std::size_t count>
Value LookUp(const std::pair<Key, Value> (&table)[count], Key key, Value otherwise) {
  for (const auto& [known, value] : table) {
    if (known == key) return value;
  }
  return otherwise;
}

constexpr std::pair<ShipType, Incident> attackedTypes[] = {
    {ShipType::Scout, Incident::ScoutAttacked},       {ShipType::Transport, Incident::TransportAttacked},
    {ShipType::Cruiser, Incident::CruiserAttacked},   {ShipType::Mothership, Incident::MothershipAttacked},
    {ShipType::Shipyard, Incident::ShipyardAttacked}, {ShipType::Station, Incident::StationAttacked},
    {ShipType::Stargate, Incident::StargateAttacked}, {ShipType::Squadron, Incident::ScoutAttacked}};
constexpr std::pair<ShipType, Incident> enemyTypes[] = {{ShipType::Scout, Incident::EnemyScoutAttacked},
                                                        {ShipType::Transport, Incident::EnemyTransportAttacked},
                                                        {ShipType::Cruiser, Incident::EnemyCruiserAttacked},
                                                        {ShipType::Mothership, Incident::EnemyMothershipAttacked},
                                                        {ShipType::Squadron, Incident::EnemyScoutAttacked}};
constexpr std::pair<DiplomaticOption, Incident> options[] = {
    {DiplomaticOption::CancelAllTreaties, Incident::AllTreatiesCancelled},
    {DiplomaticOption::TradeTreaty, Incident::TradeTreaty},
    {DiplomaticOption::CancelTradeTreaty, Incident::TradeTreatyCancelled},
    {DiplomaticOption::FreeTrade, Incident::FreeTrade},
    {DiplomaticOption::CancelFreeTrade, Incident::FreeTradeCancelled},
    {DiplomaticOption::FreeTravel, Incident::FreeTravel},
    {DiplomaticOption::CancelFreeTravel, Incident::FreeTravelCancelled},
    {DiplomaticOption::IntelligenceSharing, Incident::IntelligenceSharing},
    {DiplomaticOption::CancelIntelligenceSharing, Incident::IntelligenceSharingCancelled},
    {DiplomaticOption::ResearchSharing, Incident::ResearchSharing},
    {DiplomaticOption::CancelResearchSharing, Incident::ResearchSharingCancelled},
    {DiplomaticOption::Armistice, Incident::Armistice},
    {DiplomaticOption::CancelArmistice, Incident::WarDeclared},
    {DiplomaticOption::Peace, Incident::Peace},
    {DiplomaticOption::CancelPeace, Incident::WarDeclared},
    {DiplomaticOption::NonAggression, Incident::NonAggression},
    {DiplomaticOption::CancelNonAggression, Incident::NonAggressionCancelled},
    {DiplomaticOption::Alliance, Incident::Alliance},
    {DiplomaticOption::CancelAlliance, Incident::AllianceCancelled},
    {DiplomaticOption::MakePeaceWith, Incident::MakePeaceAgreed},
    {DiplomaticOption::StopAiding, Incident::StopHelpingAgreed},
    {DiplomaticOption::DemandSurrender, Incident::Surrender},
    {DiplomaticOption::DemandReparations, Incident::Reparations},
    {DiplomaticOption::DemandTribute, Incident::SmallTribute},
    {DiplomaticOption::DemandSystem, Incident::SystemGiven},
    {DiplomaticOption::RemoveShips, Incident::ShipsRemoved},
    {DiplomaticOption::LiftBlockade, Incident::BlockadeLifted},
    {DiplomaticOption::LiftEmbargo, Incident::EmbargoLifted},
    {DiplomaticOption::OfferTribute, Incident::SmallTribute},
    {DiplomaticOption::OfferSystem, Incident::SystemGiven},
    {DiplomaticOption::ImposeEmbargo, Incident::EmbargoImposed},
    {DiplomaticOption::DeclareWar, Incident::WarDeclared},
    {DiplomaticOption::Surrender, Incident::Surrender},
    {DiplomaticOption::CancelTribute, Incident::TributeCancelled},
    {DiplomaticOption::RequestMonetaryAid, Incident::MonetaryAid},
    {DiplomaticOption::CancelMonetaryAid, Incident::MonetaryAidCancelled},
    {DiplomaticOption::RequestSupplies, Incident::SuppliesAid},
    {DiplomaticOption::CancelSupplies, Incident::SuppliesAidCancelled},
    {DiplomaticOption::AttackColony, Incident::HelpAgreed},
    {DiplomaticOption::DefendColony, Incident::HelpAgreed},
    {DiplomaticOption::BlockadeColony, Incident::HelpAgreed},
    {DiplomaticOption::EmbargoRace, Incident::HelpAgreed},
    {DiplomaticOption::DeclareWarOn, Incident::DeclareWarAgreed},
    {DiplomaticOption::BreakAllianceWith, Incident::BreakAllianceAgreed},
    {DiplomaticOption::StopHelping, Incident::StopHelpingAgreed},
    {DiplomaticOption::DemandTech, Incident::TechGiven},
    {DiplomaticOption::OfferTech, Incident::TechGiven},
    {DiplomaticOption::OfferMonetaryAid, Incident::MonetaryAid},
    {DiplomaticOption::OfferSupplies, Incident::SuppliesAid},
    {DiplomaticOption::LiftEmbargoOn, Incident::EmbargoOnOtherLifted},
    {DiplomaticOption::LiftBlockadeOn, Incident::BlockadeOnOtherLifted}};

constexpr IncidentEffect none = {IncidentEffect::nothing, 0, 0};
constexpr IncidentEffect AtOnce(float change) {
  return {IncidentEffect::atOnce, change, 0};
}
constexpr IncidentEffect Over(float change, int turns) {
  return {IncidentEffect::spread, change, turns};
}

constexpr std::pair<Incident, IncidentEffect> effects[] = {
    {Incident::ScoutAttacked, Over(-1, 1)},
    {Incident::TransportAttacked, Over(-2, 1)},
    {Incident::CruiserAttacked, Over(-4, 1)},
    {Incident::MothershipAttacked, Over(-8, 1)},
    {Incident::ShipyardAttacked, AtOnce(-20)},
    {Incident::StationAttacked, AtOnce(-20)},
    {Incident::StargateAttacked, AtOnce(-20)},
    {Incident::PeopleLiberated, Over(9, 5)},
    {Incident::PeopleSubjugated, AtOnce(-20)},
    {Incident::PeopleAssimilated, AtOnce(-20)},
    {Incident::PeopleExterminated, AtOnce(-20)},
    {Incident::PlanetTaken, AtOnce(-20)},
    {Incident::PlanetAttacked, AtOnce(-20)},
    {Incident::Affront, Over(-1, 5)},
    {Incident::EnemyTransportAttacked, Over(2, 5)},
    {Incident::EnemyCruiserAttacked, Over(4, 5)},
    {Incident::EnemyMothershipAttacked, Over(8, 5)},
    {Incident::FriendlyGreeting, none},
    {Incident::WaryGreeting, none},
    {Incident::ProudGreeting, none},
    {Incident::WarDeclared, AtOnce(-20)},
    {Incident::ProposalAccepted, Over(1, 8)},
    {Incident::ProposalRefused, Over(-0.5f, 8)},
    {Incident::TributeRefused, Over(-4, 5)},
    {Incident::Peace, Over(2, 8)},
    {Incident::TradeTreaty, Over(3, 8)},
    {Incident::NonAggression, Over(3, 8)},
    {Incident::FreeTrade, Over(2, 8)},
    {Incident::FreeTravel, Over(2, 8)},
    {Incident::Armistice, Over(2, 8)},
    {Incident::Alliance, AtOnce(10)},
    {Incident::IntelligenceSharing, Over(2, 8)},
    {Incident::ResearchSharing, Over(2, 8)},
    {Incident::AllTreatiesCancelled, Over(-8, 5)},
    {Incident::TradeTreatyCancelled, Over(-4, 5)},
    {Incident::NonAggressionCancelled, Over(-4, 5)},
    {Incident::FreeTradeCancelled, Over(-4, 5)},
    {Incident::FreeTravelCancelled, Over(-4, 5)},
    {Incident::AllianceCancelled, Over(-10, 5)},
    {Incident::IntelligenceSharingCancelled, Over(-4, 5)},
    {Incident::ResearchSharingCancelled, Over(-4, 5)},
    {Incident::TributeCancelled, Over(-6, 5)},
    {Incident::MonetaryAid, Over(2, 5)},
    {Incident::MonetaryAidCancelled, Over(-1, 5)},
    {Incident::SuppliesAid, Over(2, 5)},
    {Incident::SuppliesAidCancelled, Over(-1, 5)},
    {Incident::EmbargoImposed, Over(-3, 5)},
    {Incident::SmallTribute, Over(2, 5)},
    {Incident::LargeTribute, Over(3, 5)},
    {Incident::ShipsRemoved, Over(2, 5)},
    {Incident::BlockadeLifted, Over(2, 5)},
    {Incident::EmbargoLifted, Over(2, 5)},
    {Incident::SystemGiven, Over(5, 3)},
    {Incident::Surrender, none},
    {Incident::MercyGranted, {IncidentEffect::toZero, 0, 0}},
    {Incident::MercyRefused, Over(-10, 5)},
    {Incident::TrespassingThreatDefied, Over(-3, 5)},
    {Incident::TrespassingThreatHeeded, Over(0.5f, 5)},
    {Incident::ShipAttackThreatDefied, Over(-3, 5)},
    {Incident::ShipAttackThreatHeeded, Over(0.5f, 5)},
    {Incident::ColonyAttackThreatDefied, Over(-3, 5)},
    {Incident::ColonyAttackThreatHeeded, Over(0.5f, 5)},
    {Incident::EspionageThreatDefied, Over(-3, 5)},
    {Incident::EspionageThreatHeeded, Over(0.5f, 5)},
    {Incident::SabotageThreatDefied, Over(-3, 5)},
    {Incident::SabotageThreatHeeded, Over(0.5f, 5)},
    {Incident::BioWeaponThreatDefied, Over(-3, 5)},
    {Incident::BioWeaponThreatHeeded, Over(0.5f, 5)},
    {Incident::HostilityThreatDefied, Over(-3, 5)},
    {Incident::HostilityThreatHeeded, Over(0.5f, 5)},
    {Incident::ExpansionThreatDefied, Over(-3, 5)},
    {Incident::ExpansionThreatHeeded, Over(0.5f, 5)},
    {Incident::Threat, Over(-3, 5)},
    {Incident::FirstContactCutShort, Over(-1, 5)},
    {Incident::CouncilVoteFor, Over(5, 5)},
    {Incident::CouncilVoteAgainst, Over(-5, 5)},
    {Incident::CouncilAbstention, Over(-2, 5)},
    {Incident::CouncilFavour, Over(3, 5)},
};

}  // namespace

Incident GetAttackIncident(ShipType type) {
  return LookUp(attackedTypes, type, Incident::OtherObjectAttacked);
}

Incident GetAttackOnEnemyIncident(ShipType type) {
  return LookUp(enemyTypes, type, Incident::EnemyObjectAttacked);
}

Incident GetOptionIncident(DiplomaticOption option) {
  return IsThreat(option) ? Incident::Threat : LookUp(options, option, Incident::ProposalAccepted);
}

IncidentEffect GetIncidentEffect(Incident incident) {
  return LookUp(effects, incident, Over(1, 5));
}
