// What an answer means for the two races that talked: rows of plain data, and the few steps that carry a row out. The
// player's transmissions and the talks among computer races both go through here.
#pragma once

#include "ai/DealOutcome.h"
#include "data/codes/Incident.h"

class CRace;

namespace talks {

// What one side records with an agreement: a number, or a particular of the deal.
struct Terms {
  enum Source { number, colony, thirdRace, addressee, tribute, system, tech, place } source = number;
  int value = 0;  // the number; of the last four, -1 for the side that gives way and 1 for the other
};

constexpr Terms Number(int value) {
  return {Terms::number, value};
}
constexpr Terms Gives(Terms::Source what) {
  return {what, -1};
}
constexpr Terms Gets(Terms::Source what) {
  return {what, 1};
}

// An option as both races record it. The addressee answers, the proposer has asked.
struct Pact {
  DiplomaticOption option = DiplomaticOption::None;
  int value = 0;
  Terms addressee = {}, proposer = {};
};

// One meaning of an answer. Its five wordings are the lines from firstLine on.
struct Outcome {
  Reply firstLine;
  Pact pact;
  Incident incident;                                 // on both sides; of a tribute the small one
  DiplomaticOption sequel = DiplomaticOption::None;  // a second message, of what the addressee does about it
};

const Outcome* FindOutcome(Reply line);  // null for a line that changes nothing
Incident GetIncident(const Outcome& outcome, const DiplomacyDeal& deal);
// What is recorded when the addressee gives in to the option.
Pact GetAgreedPact(DiplomaticOption option);

// On both sides. A technology and a system change hands too. The step is named in the log.
void ApplyPact(const Pact& pact, const DiplomacyDeal& deal, CRace& addressee, CRace& proposer,
               Incident incident = Incident::None, const char* step = "");
void ApplyIncidents(CRace& first, CRace& second, Incident incident);
Incident GetTributeIncident(int percent);
// Opens it to the race's research. One that is open already is logged.
void GrantTech(CRace& race, Technology tech, const char* step = "");

}  // namespace talks
