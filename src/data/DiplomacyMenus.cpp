// What one race can say to another: texts, when a row may be offered, and the code of the deal.
#include "data/DiplomacyMenus.h"

namespace {

// Available at: Unknown, No Contact, Alliance, Friendly, Neutral, Hostile, At War, Holy War.

DiplomacyMenuRow treatyRows[] = {
    {"Trade treaty", Agreement::TradeRoutes, {0, 0, 1, 1, 1, 0, 0, 0}},
    {"Free trade treaty", Agreement::FreeTrade, {0, 0, 1, 1, 0, 0, 0, 0}},
    {"Free travel treaty", Agreement::FreeTravel, {0, 0, 1, 1, 0, 0, 0, 0}},
    {"Intelligence sharing treaty", Agreement::IntelligenceSharing, {0, 0, 1, 1, 0, 0, 0, 0}},
    {"Research sharing treaty", Agreement::ResearchSharing, {0, 0, 1, 0, 0, 0, 0, 0}},
    {"Armistice treaty", Agreement::Armistice, {0, 0, 0, 0, 0, 0, 1, 1}},
    {"Peace treaty", Agreement::Peace, {0, 0, 0, 0, 0, 0, 1, 1}},
    {"Non-aggression pact", Agreement::NonAggression, {0, 0, 0, 1, 1, 1, 0, 0}},
    {"Alliance pact", Agreement::Alliance, {0, 0, 0, 1, 0, 0, 0, 0}},
    {"Tribute pact", Agreement::Tribute, {0, 0, 0, 0, 0, 0, 0, 0}},
    {"Monetary aid", Agreement::MonetaryAid, {0, 0, 0, 0, 0, 0, 0, 0}},
    {"Supplies aid", Agreement::SuppliesAid, {0, 0, 0, 0, 0, 0, 0, 0}},
};
constexpr DiplomacyMenuOption treatyOptions[] = {
    {Agreement::TradeRoutes, DiplomaticOption::TradeTreaty},
    {Agreement::FreeTrade, DiplomaticOption::FreeTrade},
    {Agreement::FreeTravel, DiplomaticOption::FreeTravel},
    {Agreement::IntelligenceSharing, DiplomaticOption::IntelligenceSharing},
    {Agreement::ResearchSharing, DiplomaticOption::ResearchSharing},
    {Agreement::Armistice, DiplomaticOption::Armistice},
    {Agreement::Peace, DiplomaticOption::Peace},
    {Agreement::NonAggression, DiplomaticOption::NonAggression},
    {Agreement::Alliance, DiplomaticOption::Alliance},
    {Agreement::Tribute, DiplomaticOption::OfferTribute},
    {Agreement::MonetaryAid, DiplomaticOption::OfferMonetaryAid},
    {Agreement::SuppliesAid, DiplomaticOption::OfferSupplies}};

DiplomacyMenuRow cancelTreatyRows[] = {
    {"Cancel trade treaty", Agreement::TradeRoutes, {0, 0, 1, 1, 1, 1, 1, 1}},
    {"Cancel Free trade treaty", Agreement::FreeTrade, {0, 0, 1, 1, 1, 1, 1, 1}},
    {"Free travel treaty", Agreement::FreeTravel, {0, 0, 1, 1, 1, 1, 1, 1}},
    {"Intelligence sharing treaty", Agreement::IntelligenceSharing, {0, 0, 0, 1, 1, 1, 1, 1}},
    {"Research sharing treaty", Agreement::ResearchSharing, {0, 0, 1, 1, 1, 1, 1, 1}},
    {"Armistice treaty", Agreement::Armistice, {0, 0, 1, 1, 1, 1, 1, 1}},
    {"Peace treaty", Agreement::Peace, {0, 0, 1, 1, 1, 1, 1, 1}},
    {"Non-aggression pact", Agreement::NonAggression, {0, 0, 1, 1, 1, 1, 1, 1}},
    {"Alliance pact", Agreement::Alliance, {0, 0, 1, 1, 1, 1, 1, 1}},
    {"Tribute pact", Agreement::Tribute, {0, 0, 1, 1, 1, 1, 1, 1}},
    {"Monetary aid", Agreement::MonetaryAid, {0, 0, 1, 1, 1, 1, 1, 1}},
    {"Supplies aid", Agreement::SuppliesAid, {0, 0, 0, 1, 1, 1, 1, 1}},
};
constexpr DiplomacyMenuOption cancelTreatyOptions[] = {
    {Agreement::TradeRoutes, DiplomaticOption::CancelTradeTreaty},
    {Agreement::FreeTrade, DiplomaticOption::CancelFreeTrade},
    {Agreement::FreeTravel, DiplomaticOption::CancelFreeTravel},
    {Agreement::IntelligenceSharing, DiplomaticOption::CancelIntelligenceSharing},
    {Agreement::ResearchSharing, DiplomaticOption::CancelResearchSharing},
    {Agreement::Armistice, DiplomaticOption::CancelArmistice},
    {Agreement::Peace, DiplomaticOption::CancelPeace},
    {Agreement::NonAggression, DiplomaticOption::CancelNonAggression},
    {Agreement::Alliance, DiplomaticOption::CancelAlliance},
    {Agreement::Tribute, DiplomaticOption::CancelTribute},
    {Agreement::MonetaryAid, DiplomaticOption::CancelMonetaryAid},
    {Agreement::SuppliesAid, DiplomaticOption::CancelSupplies}};

DiplomacyMenuRow requestsRows[] = {
    {"Request monetary aid (10 turns)", Agreement::MonetaryAid, {0, 0, 1, 1, 1, 0, 0, 0}},
    {"Request ship resupplies (10 turns)", Agreement::SuppliesAid, {0, 0, 0, 1, 1, 0, 0, 0}},
    {"Impose Embargo...", Agreement::Embargo, {0, 0, 1, 1, 1, 0, 0, 0}},
    {"Blockade colony...", Agreement::Blockade, {0, 0, 1, 0, 0, 0, 0, 0}},
    {"Attack colony...", Agreement::AttackAid, {0, 0, 1, 0, 0, 0, 0, 0}},
    {"Defend colony...", Agreement::DefenseAid, {0, 0, 1, 0, 0, 0, 0, 0}},
};
constexpr DiplomacyMenuOption requestsOptions[] = {{Agreement::MonetaryAid, DiplomaticOption::RequestMonetaryAid},
                                                   {Agreement::SuppliesAid, DiplomaticOption::RequestSupplies},
                                                   {Agreement::Embargo, DiplomaticOption::EmbargoRace, true},
                                                   {Agreement::Blockade, DiplomaticOption::BlockadeColony, true},
                                                   {Agreement::AttackAid, DiplomaticOption::AttackColony, true},
                                                   {Agreement::DefenseAid, DiplomaticOption::DefendColony}};

DiplomacyMenuRow demandsRows[] = {
    {"Make peace with...", Agreement::MakePeace, {0, 0, 1, 1, 0, 0, 0, 0}},
    {"Declare war on...", Agreement::DeclareWarOn, {0, 0, 1, 1, 1, 0, 0, 0}},
    {"Break alliance with...", Agreement::BreakAlliance, {0, 0, 1, 1, 1, 1, 0, 0}},
    {"Stop helping...", Agreement::StopHelping, {0, 0, 1, 1, 1, 1, 0, 0}},
    {"A tribute...", Agreement::Tribute, {0, 0, 0, 0, 1, 1, 1, 0}},
    {"Give us a tech...", Agreement::GiveTech, {0, 0, 1, 1, 1, 1, 0, 0}},
    {"Remove ships from...", Agreement::RemoveShips, {0, 0, 1, 1, 1, 1, 1, 0}},
    {"Lift blockade", Agreement::Blockade, {0, 0, 0, 0, 0, 0, 0, 0}},
    {"Lift blockade on...", Agreement::Blockade, {0, 0, 0, 0, 0, 0, 0, 0}},
    {"Lift embargo", Agreement::Embargo, {0, 0, 0, 0, 0, 1, 0, 0}},
    {"Lift embargo on...", Agreement::Embargo, {0, 0, 1, 1, 1, 0, 0, 0}},
    {"Surrender system...", Agreement::SurrenderSystem, {0, 0, 0, 1, 1, 1, 1, 0}},
    {"Surrender now!", Agreement::Surrender, {0, 0, 0, 0, 0, 0, 1, 0}},
};
constexpr DiplomacyMenuOption demandsOptions[] = {{Agreement::MakePeace, DiplomaticOption::MakePeaceWith, true},
                                                  {Agreement::DeclareWarOn, DiplomaticOption::DeclareWarOn, true},
                                                  {Agreement::BreakAlliance, DiplomaticOption::BreakAllianceWith, true},
                                                  {Agreement::StopHelping, DiplomaticOption::StopHelping, true},
                                                  {Agreement::Tribute, DiplomaticOption::DemandTribute},
                                                  {Agreement::GiveTech, DiplomaticOption::DemandTech},
                                                  {Agreement::RemoveShips, DiplomaticOption::RemoveShips},
                                                  {Agreement::Blockade, DiplomaticOption::LiftBlockade},
                                                  {Agreement::Blockade, DiplomaticOption::LiftBlockadeOn, true},
                                                  {Agreement::Embargo, DiplomaticOption::LiftEmbargo},
                                                  {Agreement::Embargo, DiplomaticOption::LiftEmbargoOn, true},
                                                  {Agreement::SurrenderSystem, DiplomaticOption::DemandSystem},
                                                  {Agreement::Surrender, DiplomaticOption::DemandSurrender}};

DiplomacyMenuRow offersRows[] = {
    {"Offer a tribute...", Agreement::Tribute, {0, 0, 0, 0, 0, 1, 1, 0}},
    {"Offer a system...", Agreement::SurrenderSystem, {0, 0, 1, 1, 1, 1, 1, 0}},
    {"Offer technology...", Agreement::GiveTech, {0, 0, 1, 1, 1, 1, 0, 0}},
    {"Offer monetary aid (10 turns)", Agreement::MonetaryAid, {0, 0, 1, 1, 1, 0, 0, 0}},
    {"Offer ship resupplies (10 turns)", Agreement::SuppliesAid, {0, 0, 0, 1, 1, 0, 0, 0}},
};
constexpr DiplomacyMenuOption offersOptions[] = {{Agreement::Tribute, DiplomaticOption::OfferTribute},
                                                 {Agreement::SurrenderSystem, DiplomaticOption::OfferSystem},
                                                 {Agreement::GiveTech, DiplomaticOption::OfferTech},
                                                 {Agreement::MonetaryAid, DiplomaticOption::OfferMonetaryAid},
                                                 {Agreement::SuppliesAid, DiplomaticOption::OfferSupplies}};

DiplomacyMenuRow declarationsRows[] = {
    {"Impose embargo", Agreement::Embargo, {0, 0, 0, 0, 0, 1, 0, 0}},
    {"Beg for mercy", Agreement::BegForMercy, {0, 0, 0, 0, 0, 0, 1, 1}},
    {"Declare war", Agreement::DeclareWar, {0, 0, 1, 1, 1, 1, 0, 0}},
    {"Surrender", Agreement::Surrender, {0, 0, 0, 0, 0, 0, 1, 1}},
};
constexpr DiplomacyMenuOption declarationsOptions[] = {{Agreement::Embargo, DiplomaticOption::ImposeEmbargo},
                                                       {Agreement::BegForMercy, DiplomaticOption::BegForMercy},
                                                       {Agreement::DeclareWar, DiplomaticOption::DeclareWar},
                                                       {Agreement::Surrender, DiplomaticOption::Surrender}};

DiplomacyMenuRow threatsRows[] = {
    {"Stop trespassing in our territory", Agreement::StopTrespassing, {0, 0, 0, 0, 1, 1, 0, 0}},
    {"Stop attacking our ships", Agreement::StopAttacksOnShips, {0, 0, 1, 1, 1, 1, 0, 0}},
    {"Stop attacking our colonies", Agreement::StopAttacksOnColonies, {0, 0, 1, 1, 1, 1, 0, 0}},
    {"Cease your espionage attempts", Agreement::StopEspionage, {0, 0, 0, 0, 0, 0, 0, 0}},
    {"Cease your sabotage attempts", Agreement::StopSabotage, {0, 0, 0, 0, 0, 0, 0, 0}},
    {"Condemn the use of bio-weapons", Agreement::StopBioWeapons, {0, 0, 0, 0, 0, 0, 0, 0}},
    {"Terminate all hostilities", Agreement::StopHostilities, {0, 0, 0, 0, 0, 1, 0, 0}},
    {"Restrain your reckless expansion", Agreement::StopExpansion, {0, 0, 0, 1, 1, 1, 0, 0}},
};
constexpr DiplomacyMenuOption threatsOptions[] = {
    {Agreement::StopTrespassing, DiplomaticOption::StopTrespassing},
    {Agreement::StopAttacksOnShips, DiplomaticOption::StopAttacksOnShips},
    {Agreement::StopAttacksOnColonies, DiplomaticOption::StopAttacksOnColonies},
    {Agreement::StopEspionage, DiplomaticOption::StopEspionage},
    {Agreement::StopSabotage, DiplomaticOption::StopSabotage},
    {Agreement::StopBioWeapons, DiplomaticOption::StopBioWeapons},
    {Agreement::StopHostilities, DiplomaticOption::StopHostilities},
    {Agreement::StopExpansion, DiplomaticOption::StopExpansion}};

DiplomacyMenuRow openCommunicationsRows[] = {
    {"Open Diplomatic Communications...", {}, {0, 1, 1, 1, 1, 1, 1, 1}},
    {"End Communication.", {}, {0, 1, 1, 1, 1, 1, 1, 1}},
};

DiplomacyMenuRow openCommunicationsToneRows[] = {
    {"Offer a friendly greeting...", {}, {0, 1, 1, 1, 1, 1, 1, 1}},
    {"Offer a wary greeting...", {}, {0, 1, 1, 1, 1, 1, 1, 1}},
    {"Offer a proud greeting...", {}, {0, 1, 1, 1, 1, 1, 1, 1}},
    {"End Communication.", {}, {0, 1, 1, 1, 1, 1, 1, 1}},
};

DiplomacyMenuRow proposalRepliesRows[] = {
    {"Agree", {}, {0, 0, 1, 1, 1, 1, 1, 1}},
    {"Refuse", {}, {0, 0, 1, 1, 1, 1, 1, 1}},
    {"Ask for a monetary 'gift' in return", {}, {0, 0, 1, 1, 1, 1, 1, 1}},
    {"Ask for a tech in return...", {}, {0, 0, 1, 1, 1, 1, 1, 1}},
    {"Ask for a system in return...", {}, {0, 0, 1, 1, 1, 1, 1, 1}},
    {"Ask for a tribute in return...", {}, {0, 0, 1, 1, 1, 1, 1, 1}},
};

DiplomacyMenuRow counterProposalRepliesRows[] = {
    {"Agree", {}, {0, 0, 1, 1, 1, 1, 1, 1}},
    {"Refuse", {}, {0, 0, 1, 1, 1, 1, 1, 1}},
};

DiplomacyMenuRow tributeRows[] = {
    {"5% Tribute", {}, {0, 0, 1, 1, 1, 1, 1, 1}},
    {"10% Tribute", {}, {0, 0, 1, 1, 1, 1, 1, 1}},
};

DiplomacyMenuRow mainProposalRows[] = {
    {"Propose a treaty...", {}, {0, 0, 1, 1, 1, 1, 1, 1}}, {"Cancel a treaty...", {}, {0, 0, 1, 1, 1, 1, 1, 1}},
    {"Make a request...", {}, {0, 0, 1, 1, 1, 0, 0, 0}},   {"Make a demand...", {}, {0, 0, 1, 1, 1, 1, 1, 1}},
    {"Make an offer...", {}, {0, 0, 1, 1, 1, 1, 1, 1}},    {"Make a declaration...", {}, {0, 0, 1, 1, 1, 1, 1, 1}},
    {"Threaten...", {}, {0, 0, 1, 1, 1, 1, 1, 1}},         {"End Communication.", {}, {0, 1, 1, 1, 1, 1, 1, 1}},
};

template <std::size_t count>
constexpr DiplomacyMenu MakeMenu(DiplomacyMenuRow (&rows)[count], const DiplomacyMenuOption (&options)[count]) {
  return {RecordTable<DiplomacyMenuRow>(rows), RecordTable<const DiplomacyMenuOption>(options), count};
}

constexpr DiplomacyMenu menus[] = {{},
                                   MakeMenu(treatyRows, treatyOptions),
                                   MakeMenu(cancelTreatyRows, cancelTreatyOptions),
                                   MakeMenu(requestsRows, requestsOptions),
                                   MakeMenu(demandsRows, demandsOptions),
                                   MakeMenu(offersRows, offersOptions),
                                   MakeMenu(declarationsRows, declarationsOptions),
                                   MakeMenu(threatsRows, threatsOptions)};

}  // namespace

RecordTable<DiplomacyMenuRow> pc_treaty(treatyRows);
RecordTable<DiplomacyMenuRow> pc_cancelTreaty(cancelTreatyRows);
RecordTable<DiplomacyMenuRow> pc_requests(requestsRows);
RecordTable<DiplomacyMenuRow> pc_demands(demandsRows);
RecordTable<DiplomacyMenuRow> pc_offers(offersRows);
RecordTable<DiplomacyMenuRow> pc_declarations(declarationsRows);
RecordTable<DiplomacyMenuRow> pc_threats(threatsRows);
RecordTable<DiplomacyMenuRow> pc_openCommunications(openCommunicationsRows);
RecordTable<DiplomacyMenuRow> pc_openCommunicationsTone(openCommunicationsToneRows);
RecordTable<DiplomacyMenuRow> pc_proposalReplies(proposalRepliesRows);
RecordTable<DiplomacyMenuRow> pc_counterProposalReplies(counterProposalRepliesRows);
RecordTable<DiplomacyMenuRow> pc_tribute(tributeRows);
RecordTable<DiplomacyMenuRow> pc_mainProposal(mainProposalRows);

RecordTable<const DiplomacyMenu, DialogMenu> diplomacyMenus(menus);
