// What one race can say to another: texts, when a row may be offered, and the code of the deal.
#include "data/DiplomacyMenus.h"

namespace {

using A = Agreement;
using O = DiplomaticOption;

// Available at: Unknown, No Contact, Alliance, Friendly, Neutral, Hostile, At War, Holy War.

DiplomacyMenuRow treatyRows[] = {
    {"Trade treaty", A::TradeRoutes, O::TradeTreaty, {0, 0, 1, 1, 1, 0, 0, 0}},
    {"Free trade treaty", A::FreeTrade, O::FreeTrade, {0, 0, 1, 1, 0, 0, 0, 0}},
    {"Free travel treaty", A::FreeTravel, O::FreeTravel, {0, 0, 1, 1, 0, 0, 0, 0}},
    {"Intelligence sharing treaty", A::IntelligenceSharing, O::IntelligenceSharing, {0, 0, 1, 1, 0, 0, 0, 0}},
    {"Research sharing treaty", A::ResearchSharing, O::ResearchSharing, {0, 0, 1, 0, 0, 0, 0, 0}},
    {"Armistice treaty", A::Armistice, O::Armistice, {0, 0, 0, 0, 0, 0, 1, 1}},
    {"Peace treaty", A::Peace, O::Peace, {0, 0, 0, 0, 0, 0, 1, 1}},
    {"Non-aggression pact", A::NonAggression, O::NonAggression, {0, 0, 0, 1, 1, 1, 0, 0}},
    {"Alliance pact", A::Alliance, O::Alliance, {0, 0, 0, 1, 0, 0, 0, 0}},
    {"Tribute pact", A::Tribute, O::OfferTribute, {0, 0, 0, 0, 0, 0, 0, 0}},
    {"Monetary aid", A::MonetaryAid, O::OfferMonetaryAid, {0, 0, 0, 0, 0, 0, 0, 0}},
    {"Supplies aid", A::SuppliesAid, O::OfferSupplies, {0, 0, 0, 0, 0, 0, 0, 0}},
};

DiplomacyMenuRow cancelTreatyRows[] = {
    {"Cancel trade treaty", A::TradeRoutes, O::CancelTradeTreaty, {0, 0, 1, 1, 1, 1, 1, 1}},
    {"Cancel Free trade treaty", A::FreeTrade, O::CancelFreeTrade, {0, 0, 1, 1, 1, 1, 1, 1}},
    {"Free travel treaty", A::FreeTravel, O::CancelFreeTravel, {0, 0, 1, 1, 1, 1, 1, 1}},
    {"Intelligence sharing treaty", A::IntelligenceSharing, O::CancelIntelligenceSharing, {0, 0, 0, 1, 1, 1, 1, 1}},
    {"Research sharing treaty", A::ResearchSharing, O::CancelResearchSharing, {0, 0, 1, 1, 1, 1, 1, 1}},
    {"Armistice treaty", A::Armistice, O::CancelArmistice, {0, 0, 1, 1, 1, 1, 1, 1}},
    {"Peace treaty", A::Peace, O::CancelPeace, {0, 0, 1, 1, 1, 1, 1, 1}},
    {"Non-aggression pact", A::NonAggression, O::CancelNonAggression, {0, 0, 1, 1, 1, 1, 1, 1}},
    {"Alliance pact", A::Alliance, O::CancelAlliance, {0, 0, 1, 1, 1, 1, 1, 1}},
    {"Tribute pact", A::Tribute, O::CancelTribute, {0, 0, 1, 1, 1, 1, 1, 1}},
    {"Monetary aid", A::MonetaryAid, O::CancelMonetaryAid, {0, 0, 1, 1, 1, 1, 1, 1}},
    {"Supplies aid", A::SuppliesAid, O::CancelSupplies, {0, 0, 0, 1, 1, 1, 1, 1}},
};

DiplomacyMenuRow requestsRows[] = {
    {"Request monetary aid (10 turns)", A::MonetaryAid, O::RequestMonetaryAid, {0, 0, 1, 1, 1, 0, 0, 0}},
    {"Request ship resupplies (10 turns)", A::SuppliesAid, O::RequestSupplies, {0, 0, 0, 1, 1, 0, 0, 0}},
    {"Impose Embargo...", A::Embargo, O::EmbargoRace, {0, 0, 1, 1, 1, 0, 0, 0}, true},
    {"Blockade colony...", A::Blockade, O::BlockadeColony, {0, 0, 1, 0, 0, 0, 0, 0}, true},
    {"Attack colony...", A::AttackAid, O::AttackColony, {0, 0, 1, 0, 0, 0, 0, 0}, true},
    {"Defend colony...", A::DefenseAid, O::DefendColony, {0, 0, 1, 0, 0, 0, 0, 0}},
};

DiplomacyMenuRow demandsRows[] = {
    {"Make peace with...", A::MakePeace, O::MakePeaceWith, {0, 0, 1, 1, 0, 0, 0, 0}, true},
    {"Declare war on...", A::DeclareWarOn, O::DeclareWarOn, {0, 0, 1, 1, 1, 0, 0, 0}, true},
    {"Break alliance with...", A::BreakAlliance, O::BreakAllianceWith, {0, 0, 1, 1, 1, 1, 0, 0}, true},
    {"Stop helping...", A::StopHelping, O::StopHelping, {0, 0, 1, 1, 1, 1, 0, 0}, true},
    {"A tribute...", A::Tribute, O::DemandTribute, {0, 0, 0, 0, 1, 1, 1, 0}},
    {"Give us a tech...", A::GiveTech, O::DemandTech, {0, 0, 1, 1, 1, 1, 0, 0}},
    {"Remove ships from...", A::RemoveShips, O::RemoveShips, {0, 0, 1, 1, 1, 1, 1, 0}},
    {"Lift blockade", A::Blockade, O::LiftBlockade, {0, 0, 0, 0, 0, 0, 0, 0}},
    {"Lift blockade on...", A::Blockade, O::LiftBlockadeOn, {0, 0, 0, 0, 0, 0, 0, 0}, true},
    {"Lift embargo", A::Embargo, O::LiftEmbargo, {0, 0, 0, 0, 0, 1, 0, 0}},
    {"Lift embargo on...", A::Embargo, O::LiftEmbargoOn, {0, 0, 1, 1, 1, 0, 0, 0}, true},
    {"Surrender system...", A::SurrenderSystem, O::DemandSystem, {0, 0, 0, 1, 1, 1, 1, 0}},
    {"Surrender now!", A::Surrender, O::DemandSurrender, {0, 0, 0, 0, 0, 0, 1, 0}},
};

DiplomacyMenuRow offersRows[] = {
    {"Offer a tribute...", A::Tribute, O::OfferTribute, {0, 0, 0, 0, 0, 1, 1, 0}},
    {"Offer a system...", A::SurrenderSystem, O::OfferSystem, {0, 0, 1, 1, 1, 1, 1, 0}},
    {"Offer technology...", A::GiveTech, O::OfferTech, {0, 0, 1, 1, 1, 1, 0, 0}},
    {"Offer monetary aid (10 turns)", A::MonetaryAid, O::OfferMonetaryAid, {0, 0, 1, 1, 1, 0, 0, 0}},
    {"Offer ship resupplies (10 turns)", A::SuppliesAid, O::OfferSupplies, {0, 0, 0, 1, 1, 0, 0, 0}},
};

DiplomacyMenuRow declarationsRows[] = {
    {"Impose embargo", A::Embargo, O::ImposeEmbargo, {0, 0, 0, 0, 0, 1, 0, 0}},
    {"Beg for mercy", A::BegForMercy, O::BegForMercy, {0, 0, 0, 0, 0, 0, 1, 1}},
    {"Declare war", A::DeclareWar, O::DeclareWar, {0, 0, 1, 1, 1, 1, 0, 0}},
    {"Surrender", A::Surrender, O::Surrender, {0, 0, 0, 0, 0, 0, 1, 1}},
};

DiplomacyMenuRow threatsRows[] = {
    {"Stop trespassing in our territory", A::StopTrespassing, O::StopTrespassing, {0, 0, 0, 0, 1, 1, 0, 0}},
    {"Stop attacking our ships", A::StopAttacksOnShips, O::StopAttacksOnShips, {0, 0, 1, 1, 1, 1, 0, 0}},
    {"Stop attacking our colonies", A::StopAttacksOnColonies, O::StopAttacksOnColonies, {0, 0, 1, 1, 1, 1, 0, 0}},
    {"Cease your espionage attempts", A::StopEspionage, O::StopEspionage, {0, 0, 0, 0, 0, 0, 0, 0}},
    {"Cease your sabotage attempts", A::StopSabotage, O::StopSabotage, {0, 0, 0, 0, 0, 0, 0, 0}},
    {"Condemn the use of bio-weapons", A::StopBioWeapons, O::StopBioWeapons, {0, 0, 0, 0, 0, 0, 0, 0}},
    {"Terminate all hostilities", A::StopHostilities, O::StopHostilities, {0, 0, 0, 0, 0, 1, 0, 0}},
    {"Restrain your reckless expansion", A::StopExpansion, O::StopExpansion, {0, 0, 0, 1, 1, 1, 0, 0}},
};

DiplomacyMenuRow openCommunicationsRows[] = {
    {"Open Diplomatic Communications...", {}, {}, {0, 1, 1, 1, 1, 1, 1, 1}},
    {"End Communication.", {}, {}, {0, 1, 1, 1, 1, 1, 1, 1}},
};

DiplomacyMenuRow openCommunicationsToneRows[] = {
    {"Offer a friendly greeting...", {}, {}, {0, 1, 1, 1, 1, 1, 1, 1}},
    {"Offer a wary greeting...", {}, {}, {0, 1, 1, 1, 1, 1, 1, 1}},
    {"Offer a proud greeting...", {}, {}, {0, 1, 1, 1, 1, 1, 1, 1}},
    {"End Communication.", {}, {}, {0, 1, 1, 1, 1, 1, 1, 1}},
};

DiplomacyMenuRow proposalRepliesRows[] = {
    {"Agree", {}, {}, {0, 0, 1, 1, 1, 1, 1, 1}},
    {"Refuse", {}, {}, {0, 0, 1, 1, 1, 1, 1, 1}},
    {"Ask for a monetary 'gift' in return", {}, {}, {0, 0, 1, 1, 1, 1, 1, 1}},
    {"Ask for a tech in return...", {}, {}, {0, 0, 1, 1, 1, 1, 1, 1}},
    {"Ask for a system in return...", {}, {}, {0, 0, 1, 1, 1, 1, 1, 1}},
    {"Ask for a tribute in return...", {}, {}, {0, 0, 1, 1, 1, 1, 1, 1}},
};

DiplomacyMenuRow counterProposalRepliesRows[] = {
    {"Agree", {}, {}, {0, 0, 1, 1, 1, 1, 1, 1}},
    {"Refuse", {}, {}, {0, 0, 1, 1, 1, 1, 1, 1}},
};

DiplomacyMenuRow tributeRows[] = {
    {"5% Tribute", {}, {}, {0, 0, 1, 1, 1, 1, 1, 1}},
    {"10% Tribute", {}, {}, {0, 0, 1, 1, 1, 1, 1, 1}},
};

DiplomacyMenuRow mainProposalRows[] = {
    {"Propose a treaty...", {}, {}, {0, 0, 1, 1, 1, 1, 1, 1}},
    {"Cancel a treaty...", {}, {}, {0, 0, 1, 1, 1, 1, 1, 1}},
    {"Make a request...", {}, {}, {0, 0, 1, 1, 1, 0, 0, 0}},
    {"Make a demand...", {}, {}, {0, 0, 1, 1, 1, 1, 1, 1}},
    {"Make an offer...", {}, {}, {0, 0, 1, 1, 1, 1, 1, 1}},
    {"Make a declaration...", {}, {}, {0, 0, 1, 1, 1, 1, 1, 1}},
    {"Threaten...", {}, {}, {0, 0, 1, 1, 1, 1, 1, 1}},
    {"End Communication.", {}, {}, {0, 1, 1, 1, 1, 1, 1, 1}},
};

constexpr DiplomacyMenu menus[] = {
    {},
    DiplomacyMenu(treatyRows),
    DiplomacyMenu(cancelTreatyRows),
    DiplomacyMenu(requestsRows),
    DiplomacyMenu(demandsRows),
    DiplomacyMenu(offersRows),
    DiplomacyMenu(declarationsRows),
    DiplomacyMenu(threatsRows),
};

}  // namespace

DiplomacyMenu pc_treaty(treatyRows);
DiplomacyMenu pc_cancelTreaty(cancelTreatyRows);
DiplomacyMenu pc_requests(requestsRows);
DiplomacyMenu pc_demands(demandsRows);
DiplomacyMenu pc_offers(offersRows);
DiplomacyMenu pc_declarations(declarationsRows);
DiplomacyMenu pc_threats(threatsRows);
DiplomacyMenu pc_openCommunications(openCommunicationsRows);
DiplomacyMenu pc_openCommunicationsTone(openCommunicationsToneRows);
DiplomacyMenu pc_proposalReplies(proposalRepliesRows);
DiplomacyMenu pc_counterProposalReplies(counterProposalRepliesRows);
DiplomacyMenu pc_tribute(tributeRows);
DiplomacyMenu pc_mainProposal(mainProposalRows);

RecordTable<const DiplomacyMenu, DialogMenu> diplomacyMenus(menus);
