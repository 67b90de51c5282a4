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
  DiplomaticOption optionType;
  ByRelation<u32> availableAt;  // 1 when the row may be offered
  bool concernsThirdRace = false;
};
using DiplomacyMenu = RecordTable<DiplomacyMenuRow>;

extern DiplomacyMenu pc_treaty, pc_cancelTreaty, pc_requests, pc_demands, pc_offers, pc_declarations, pc_threats;

// The seven above. The menu None is empty.
extern RecordTable<const DiplomacyMenu, DialogMenu> diplomacyMenus;

// Steps of the conversation. They have a text and the relations at which it is offered, and nothing else.
extern DiplomacyMenu pc_openCommunications, pc_openCommunicationsTone, pc_proposalReplies, pc_counterProposalReplies,
    pc_tribute, pc_mainProposal;
