// What one race can say to another, as the dialogue and the computer players know it.
#pragma once

#include "data/RecordTable.h"
#include "foundation/Ids.h"

struct DiplomacyMenuRow {
  char text[80];       // a language replaces it; the rest is fixed
  u32 agreementType;   // 0 to 34, index into treatyNames
  u32 availableAt[8];  // by relation: 1 when the row may be offered
};

struct DiplomacyMenuOption {
  u32 agreementType, optionType, concernsThirdRace;
};

// Row i and option i belong together.
struct DiplomacyMenu {
  RecordTable<DiplomacyMenuRow> rows;
  RecordTable<const DiplomacyMenuOption> options;
  u32 rowCount = 0;
};

extern RecordTable<DiplomacyMenuRow> pc_treaty, pc_cancelTreaty, pc_requests, pc_demands, pc_offers, pc_declarations,
    pc_threats;

// The seven above by number 1 to 7, with their options. Menu 0 is empty.
extern RecordTable<const DiplomacyMenu> diplomacyMenus;

// Steps of the conversation; agreement type 0.
extern RecordTable<DiplomacyMenuRow> pc_openCommunications, pc_openCommunicationsTone, pc_proposalReplies,
    pc_counterProposalReplies, pc_tribute, pc_mainProposal;
