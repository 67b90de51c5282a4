// What one race can say to another: texts, when a row may be offered, and the code of the deal.
#include "data/DiplomacyMenus.h"

namespace {

// Available at: Unknown, No Contact, Alliance, Friendly, Neutral, Hostile, At War, Holy War.

DiplomacyMenuRow treatyRows[] = {
    {"Trade treaty", 0, {0, 0, 1, 1, 1, 0, 0, 0}},
    {"Free trade treaty", 1, {0, 0, 1, 1, 0, 0, 0, 0}},
    {"Free travel treaty", 2, {0, 0, 1, 1, 0, 0, 0, 0}},
    {"Intelligence sharing treaty", 3, {0, 0, 1, 1, 0, 0, 0, 0}},
    {"Research sharing treaty", 4, {0, 0, 1, 0, 0, 0, 0, 0}},
    {"Armistice treaty", 5, {0, 0, 0, 0, 0, 0, 1, 1}},
    {"Peace treaty", 6, {0, 0, 0, 0, 0, 0, 1, 1}},
    {"Non-aggression pact", 7, {0, 0, 0, 1, 1, 1, 0, 0}},
    {"Alliance pact", 8, {0, 0, 0, 1, 0, 0, 0, 0}},
    {"Tribute pact", 9, {0, 0, 0, 0, 0, 0, 0, 0}},
    {"Monetary aid", 10, {0, 0, 0, 0, 0, 0, 0, 0}},
    {"Supplies aid", 11, {0, 0, 0, 0, 0, 0, 0, 0}},
};
constexpr DiplomacyMenuOption treatyOptions[] = {{0, 1, 0},  {1, 3, 0},  {2, 5, 0},   {3, 7, 0},
                                                 {4, 9, 0},  {5, 11, 0}, {6, 13, 0},  {7, 15, 0},
                                                 {8, 17, 0}, {9, 28, 0}, {10, 55, 0}, {11, 56, 0}};

DiplomacyMenuRow cancelTreatyRows[] = {
    {"Cancel trade treaty", 0, {0, 0, 1, 1, 1, 1, 1, 1}},
    {"Cancel Free trade treaty", 1, {0, 0, 1, 1, 1, 1, 1, 1}},
    {"Free travel treaty", 2, {0, 0, 1, 1, 1, 1, 1, 1}},
    {"Intelligence sharing treaty", 3, {0, 0, 0, 1, 1, 1, 1, 1}},
    {"Research sharing treaty", 4, {0, 0, 1, 1, 1, 1, 1, 1}},
    {"Armistice treaty", 5, {0, 0, 1, 1, 1, 1, 1, 1}},
    {"Peace treaty", 6, {0, 0, 1, 1, 1, 1, 1, 1}},
    {"Non-aggression pact", 7, {0, 0, 1, 1, 1, 1, 1, 1}},
    {"Alliance pact", 8, {0, 0, 1, 1, 1, 1, 1, 1}},
    {"Tribute pact", 9, {0, 0, 1, 1, 1, 1, 1, 1}},
    {"Monetary aid", 10, {0, 0, 1, 1, 1, 1, 1, 1}},
    {"Supplies aid", 11, {0, 0, 0, 1, 1, 1, 1, 1}},
};
constexpr DiplomacyMenuOption cancelTreatyOptions[] = {{0, 2, 0},  {1, 4, 0},  {2, 6, 0},   {3, 8, 0},
                                                       {4, 10, 0}, {5, 12, 0}, {6, 14, 0},  {7, 16, 0},
                                                       {8, 18, 0}, {9, 41, 0}, {10, 43, 0}, {11, 45, 0}};

DiplomacyMenuRow requestsRows[] = {
    {"Request monetary aid (10 turns)", 10, {0, 0, 1, 1, 1, 0, 0, 0}},
    {"Request ship resupplies (10 turns)", 11, {0, 0, 0, 1, 1, 0, 0, 0}},
    {"Impose Embargo...", 12, {0, 0, 1, 1, 1, 0, 0, 0}},
    {"Blockade colony...", 13, {0, 0, 1, 0, 0, 0, 0, 0}},
    {"Attack colony...", 14, {0, 0, 1, 0, 0, 0, 0, 0}},
    {"Defend colony...", 15, {0, 0, 1, 0, 0, 0, 0, 0}},
};
constexpr DiplomacyMenuOption requestsOptions[] = {{10, 42, 0}, {11, 44, 0}, {12, 49, 1},
                                                   {13, 48, 1}, {14, 46, 1}, {15, 47, 0}};

DiplomacyMenuRow demandsRows[] = {
    {"Make peace with...", 16, {0, 0, 1, 1, 0, 0, 0, 0}},
    {"Declare war on...", 17, {0, 0, 1, 1, 1, 0, 0, 0}},
    {"Break alliance with...", 18, {0, 0, 1, 1, 1, 1, 0, 0}},
    {"Stop helping...", 19, {0, 0, 1, 1, 1, 1, 0, 0}},
    {"A tribute...", 9, {0, 0, 0, 0, 1, 1, 1, 0}},
    {"Give us a tech...", 21, {0, 0, 1, 1, 1, 1, 0, 0}},
    {"Remove ships from...", 22, {0, 0, 1, 1, 1, 1, 1, 0}},
    {"Lift blockade", 13, {0, 0, 0, 0, 0, 0, 0, 0}},
    {"Lift blockade on...", 13, {0, 0, 0, 0, 0, 0, 0, 0}},
    {"Lift embargo", 12, {0, 0, 0, 0, 0, 1, 0, 0}},
    {"Lift embargo on...", 12, {0, 0, 1, 1, 1, 0, 0, 0}},
    {"Surrender system...", 23, {0, 0, 0, 1, 1, 1, 1, 0}},
    {"Surrender now!", 24, {0, 0, 0, 0, 0, 0, 1, 0}},
};
constexpr DiplomacyMenuOption demandsOptions[] = {{16, 19, 1}, {17, 50, 1}, {18, 51, 1}, {19, 52, 1}, {9, 23, 0},
                                                  {21, 53, 0}, {22, 25, 0}, {13, 26, 0}, {13, 69, 1}, {12, 27, 0},
                                                  {12, 68, 1}, {23, 24, 0}, {24, 21, 0}};

DiplomacyMenuRow offersRows[] = {
    {"Offer a tribute...", 9, {0, 0, 0, 0, 0, 1, 1, 0}},
    {"Offer a system...", 23, {0, 0, 1, 1, 1, 1, 1, 0}},
    {"Offer technology...", 21, {0, 0, 1, 1, 1, 1, 0, 0}},
    {"Offer monetary aid (10 turns)", 10, {0, 0, 1, 1, 1, 0, 0, 0}},
    {"Offer ship resupplies (10 turns)", 11, {0, 0, 0, 1, 1, 0, 0, 0}},
};
constexpr DiplomacyMenuOption offersOptions[] = {{9, 28, 0}, {23, 29, 0}, {21, 54, 0}, {10, 55, 0}, {11, 56, 0}};

DiplomacyMenuRow declarationsRows[] = {
    {"Impose embargo", 12, {0, 0, 0, 0, 0, 1, 0, 0}},
    {"Beg for mercy", 25, {0, 0, 0, 0, 0, 0, 1, 1}},
    {"Declare war", 26, {0, 0, 1, 1, 1, 1, 0, 0}},
    {"Surrender", 24, {0, 0, 0, 0, 0, 0, 1, 1}},
};
constexpr DiplomacyMenuOption declarationsOptions[] = {{12, 31, 0}, {25, 32, 0}, {26, 33, 0}, {24, 34, 0}};

DiplomacyMenuRow threatsRows[] = {
    {"Stop trespassing in our territory", 27, {0, 0, 0, 0, 1, 1, 0, 0}},
    {"Stop attacking our ships", 28, {0, 0, 1, 1, 1, 1, 0, 0}},
    {"Stop attacking our colonies", 29, {0, 0, 1, 1, 1, 1, 0, 0}},
    {"Cease your espionage attempts", 30, {0, 0, 0, 0, 0, 0, 0, 0}},
    {"Cease your sabotage attempts", 31, {0, 0, 0, 0, 0, 0, 0, 0}},
    {"Condemn the use of bio-weapons", 32, {0, 0, 0, 0, 0, 0, 0, 0}},
    {"Terminate all hostilities", 33, {0, 0, 0, 0, 0, 1, 0, 0}},
    {"Restrain your reckless expansion", 34, {0, 0, 0, 1, 1, 1, 0, 0}},
};
constexpr DiplomacyMenuOption threatsOptions[] = {{27, 60, 0}, {28, 61, 0}, {29, 62, 0}, {30, 63, 0},
                                                  {31, 64, 0}, {32, 65, 0}, {33, 66, 0}, {34, 67, 0}};

DiplomacyMenuRow openCommunicationsRows[] = {
    {"Open Diplomatic Communications...", 0, {0, 1, 1, 1, 1, 1, 1, 1}},
    {"End Communication.", 0, {0, 1, 1, 1, 1, 1, 1, 1}},
};

DiplomacyMenuRow openCommunicationsToneRows[] = {
    {"Offer a friendly greeting...", 0, {0, 1, 1, 1, 1, 1, 1, 1}},
    {"Offer a wary greeting...", 0, {0, 1, 1, 1, 1, 1, 1, 1}},
    {"Offer a proud greeting...", 0, {0, 1, 1, 1, 1, 1, 1, 1}},
    {"End Communication.", 0, {0, 1, 1, 1, 1, 1, 1, 1}},
};

DiplomacyMenuRow proposalRepliesRows[] = {
    {"Agree", 0, {0, 0, 1, 1, 1, 1, 1, 1}},
    {"Refuse", 0, {0, 0, 1, 1, 1, 1, 1, 1}},
    {"Ask for a monetary 'gift' in return", 0, {0, 0, 1, 1, 1, 1, 1, 1}},
    {"Ask for a tech in return...", 0, {0, 0, 1, 1, 1, 1, 1, 1}},
    {"Ask for a system in return...", 0, {0, 0, 1, 1, 1, 1, 1, 1}},
    {"Ask for a tribute in return...", 0, {0, 0, 1, 1, 1, 1, 1, 1}},
};

DiplomacyMenuRow counterProposalRepliesRows[] = {
    {"Agree", 0, {0, 0, 1, 1, 1, 1, 1, 1}},
    {"Refuse", 0, {0, 0, 1, 1, 1, 1, 1, 1}},
};

DiplomacyMenuRow tributeRows[] = {
    {"5%  Tribute", 0, {0, 0, 1, 1, 1, 1, 1, 1}},
    {"10% Tribute", 0, {0, 0, 1, 1, 1, 1, 1, 1}},
};

DiplomacyMenuRow mainProposalRows[] = {
    {"Propose a treaty...", 0, {0, 0, 1, 1, 1, 1, 1, 1}}, {"Cancel a treaty...", 0, {0, 0, 1, 1, 1, 1, 1, 1}},
    {"Make a request...", 0, {0, 0, 1, 1, 1, 0, 0, 0}},   {"Make a demand...", 0, {0, 0, 1, 1, 1, 1, 1, 1}},
    {"Make an offer...", 0, {0, 0, 1, 1, 1, 1, 1, 1}},    {"Make a declaration...", 0, {0, 0, 1, 1, 1, 1, 1, 1}},
    {"Threaten...", 0, {0, 0, 1, 1, 1, 1, 1, 1}},         {"End Communication.", 0, {0, 1, 1, 1, 1, 1, 1, 1}},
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

RecordTable<const DiplomacyMenu> diplomacyMenus(menus);
