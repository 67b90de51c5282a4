// What one race can say to another, as the dialogue and the computer players know it.
#pragma once

#include "data/RecordTable.h"
#include "data/codes/Agreement.h"
#include "data/codes/DiplomaticOption.h"
#include "data/codes/Relation.h"
#include "foundation/Ids.h"

struct DiplomacyMenuRow {
  char text[80];  // a language replaces it; the rest is fixed
  Agreement agreementType;
  ByRelation<u32> availableAt;  // 1 when the row may be offered
};

struct DiplomacyMenuOption {
  Agreement agreementType;
  DiplomaticOption optionType;
  bool concernsThirdRace = false;
};

// Row i and option i belong together.
struct DiplomacyMenu {
  RecordTable<DiplomacyMenuRow> rows;
  RecordTable<const DiplomacyMenuOption> options;
  u32 rowCount = 0;
};

extern RecordTable<DiplomacyMenuRow> pc_treaty, pc_cancelTreaty, pc_requests, pc_demands, pc_offers, pc_declarations,
    pc_threats;

// The seven above with their options. The menu None is empty.
extern RecordTable<const DiplomacyMenu, DialogMenu> diplomacyMenus;

// Steps of the conversation; their agreement means nothing.
extern RecordTable<DiplomacyMenuRow> pc_openCommunications, pc_openCommunicationsTone, pc_proposalReplies,
    pc_counterProposalReplies, pc_tribute, pc_mainProposal;
