// What comes of an answer between two computer players.
#include <algorithm>
#include <iterator>
#include <utility>

#include "ai/Diplomacy.h"
#include "app/CAsh.h"
#include "foundation/Log.h"
#include "race/CRace.h"
#include "race/Relations.h"

namespace {

// What an agreement is recorded with: a number, or a particular of the deal.
struct Terms {
  enum Source { number, colony, thirdRace, addressee, tribute } source = number;
  int value = 0;  // the number, or the sign of the tribute
};

constexpr Terms Number(int value) {
  return {Terms::number, value};
}
constexpr Terms theColony = {Terms::colony}, theThirdRace = {Terms::thirdRace}, theAddressee = {Terms::addressee};
constexpr Terms paysTribute = {Terms::tribute, -1}, getsTribute = {Terms::tribute, 1};

constexpr int noOption = -1, optionOfDeal = -2, noIncident = 0, tributeIncident = -1;

// One meaning of an answer. Its five wordings are the lines from firstLine on.
struct Outcome {
  int firstLine;
  int option;  // recorded on both sides
  int value;
  int incident;
  float tolerance;                      // gained by both over eight turns
  Terms addresseeTerms, proposerTerms;  // of the race that answers, and of the one that asked
};

constexpr Outcome outcomes[] = {{11, noOption, 0, noIncident, -0.5f, {}, {}},
                                {16, noOption, 0, noIncident, -0.5f, {}, {}},
                                {26, 1, 1, noIncident, 3, {}, {}},
                                {36, 15, 1, noIncident, 3, {}, {}},
                                {41, 3, 1, noIncident, 2, {}, {}},
                                {46, 5, 1, noIncident, 2, {}, {}},
                                {51, 11, 1, noIncident, 2, {}, {}},
                                {56, 13, 1, noIncident, 2, {}, {}},
                                {66, 7, 1, 1700, 0, {}, {}},
                                {71, 9, 1, 1800, 0, {}, {}},
                                {76, 2, 0, 2100, 0, {}, {}},
                                {81, 0, 0, 2000, 0, {}, {}},
                                {86, 16, 0, 2200, 0, {}, {}},
                                {91, 57, 1, 500, 0, {}, {}},
                                {96, 4, 0, 2300, 0, {}, {}},
                                {101, 0, 0, 2000, 0, {}, {}},
                                {106, 6, 0, 2400, 0, {}, {}},
                                {111, 0, 0, 2000, 0, {}, {}},
                                {116, 57, 1, 500, 0, {}, {}},
                                {121, 57, 1, 500, 0, {}, {}},
                                {126, 18, 0, 2600, 0, {}, {}},
                                {131, 57, 1, 500, 0, {}, {}},
                                {136, 8, 0, 2700, 0, {}, {}},
                                {141, 18, 0, 2600, 0, {}, {}},
                                {146, 10, 0, 2800, 0, {}, {}},
                                {151, 18, 0, 2600, 0, {}, {}},
                                {156, 41, 0, 3000, 0, {}, {}},
                                {161, 57, 1, 500, 0, {}, {}},
                                {166, 42, 1, 4000, 0, Number(-10), Number(10)},
                                {171, 44, 1, 4100, 0, Number(-1), Number(1)},
                                {176, 43, 0, 4001, 0, {}, {}},
                                {181, 45, 0, 4101, 0, {}, {}},
                                {186, optionOfDeal, 1, 4200, 0, theColony, theColony},
                                {191, noOption, 0, noIncident, -0.5f, {}, {}},
                                {196, optionOfDeal, 1, 4200, 0, theColony, theColony},
                                {201, noOption, 0, noIncident, -0.5f, {}, {}},
                                {206, optionOfDeal, 1, 4200, 0, theColony, theColony},
                                {211, noOption, 0, noIncident, -0.5f, {}, {}},
                                {216, 49, 1, 4201, 0, theThirdRace, theThirdRace},
                                {221, noOption, 0, noIncident, -0.5f, {}, {}},
                                {226, 19, 1, 4300, 0, theThirdRace, theThirdRace},
                                {231, 50, 1, 4301, 0, theThirdRace, theThirdRace},
                                {236, 51, 1, 4302, 0, theThirdRace, theThirdRace},
                                {241, 52, 1, 4303, 0, theThirdRace, theThirdRace},
                                {251, 23, 1, tributeIncident, 0, paysTribute, getsTribute},
                                {266, 26, 0, 4350, 0, theColony, theColony},
                                {271, 27, 0, 4360, 0, Number(-1), Number(-1)},
                                {281, 21, 1, 4380, 0, Number(1), {}},
                                {301, 55, 1, 4000, 0, Number(1), Number(-1)},
                                {306, 56, 1, 4100, 0, Number(1), Number(-1)},
                                {311, 31, 1, 4202, 0, theAddressee, theAddressee},
                                {316, 57, 1, 500, 0, {}, {}},
                                {321, 33, 1, 500, 0, {}, {}},
                                {326, 32, 1, 4400, 0, {}, Number(1)},
                                {331, noOption, 0, 4401, 0, {}, {}},
                                {336, 34, 1, 4380, 0, {}, Number(1)},
                                // Threats: the first answer defies, the second one heeds.
                                {341, 60, 1, 4500, 0, {}, {}},
                                {346, 60, 1, 4501, 0, {}, Number(1)},
                                {351, 61, 1, 4510, 0, {}, {}},
                                {356, 61, 1, 4511, 0, {}, Number(1)},
                                {361, 62, 1, 4512, 0, {}, {}},
                                {366, 62, 1, 4513, 0, {}, Number(1)},
                                {371, 63, 1, 4520, 0, {}, {}},
                                {376, 63, 1, 4521, 0, {}, Number(1)},
                                {381, 64, 1, 4530, 0, {}, {}},
                                {386, 64, 1, 4531, 0, {}, Number(1)},
                                {391, 65, 1, 4540, 0, {}, {}},
                                {396, 65, 1, 4541, 0, {}, Number(1)},
                                {401, 66, 1, 4550, 0, {}, {}},
                                {406, 66, 1, 4551, 0, {}, Number(1)},
                                {411, 67, 1, 4560, 0, {}, {}},
                                {416, 67, 1, 4561, 0, {}, Number(1)},
                                {421, 68, 0, 4361, 0, Number(-1), Number(-1)},
                                {426, 69, 0, 4351, 0, theColony, theColony}};

int Resolve(const Terms& terms, const DiplomacyDeal& deal, int addressee) {
  switch (terms.source) {
    case Terms::colony:
      return deal.colony;
    case Terms::thirdRace:
      return deal.race;
    case Terms::addressee:
      return addressee;
    case Terms::tribute:
      return terms.value * deal.tributePercent;
    default:
      return terms.value;
  }
}

void ApplyIncidents(CRace& addressee, CRace& proposer, int incident) {
  addressee.ApplyRelationIncident(proposer.raceId, incident);
  proposer.ApplyRelationIncident(addressee.raceId, incident);
}

void ApplyBoth(CRace& raceA, CRace& raceB, int option, int value, int terms) {
  raceA.ApplyProposal(option, raceB.raceId, value, terms);
  raceB.ApplyProposal(option, raceA.raceId, value, terms);
}

void ApplyOutcome(const Outcome& outcome, const DiplomacyDeal& deal, CRace& addressee, CRace& proposer) {
  const int option = outcome.option == optionOfDeal ? deal.optionType : outcome.option;
  if (option != noOption) {
    const int value = outcome.value;
    addressee.ApplyProposal(option, proposer.raceId, value, Resolve(outcome.addresseeTerms, deal, addressee.raceId));
    proposer.ApplyProposal(option, addressee.raceId, value, Resolve(outcome.proposerTerms, deal, addressee.raceId));
  }
  if (outcome.incident == tributeIncident) {
    ApplyIncidents(addressee, proposer, deal.tributePercent == 5 ? 4320 : 4321);
  } else if (outcome.incident != noIncident) {
    ApplyIncidents(addressee, proposer, outcome.incident);
  }
  if (outcome.tolerance != 0) {
    AddToleranceModifier(addressee, proposer.raceId, outcome.tolerance, 8);
    AddToleranceModifier(proposer, addressee.raceId, outcome.tolerance, 8);
  }
}

void MakeAlliance(CRace& addressee, CRace& proposer) {
  addressee.ApplyProposal(17, proposer.raceId, 1, 0);
  addressee.previousTolerance[proposer.raceId] = addressee.tolerance[proposer.raceId];
  addressee.tolerance[proposer.raceId] += 10;
  addressee.toleranceChanged[proposer.raceId] = 1;
  proposer.ApplyProposal(17, addressee.raceId, 1, 0);
  proposer.ApplyRelationIncident(addressee.raceId, 1600);
}

// The giver keeps the technology under its terms, the receiver under the details.
void HandOverTech(int option, const DiplomacyDeal& deal, CRace& giver, CRace& receiver) {
  const int field = static_cast<int>(deal.tech.first), tech = static_cast<int>(deal.tech.second);
  if (!receiver.MakeTechAvailable(tech, field)) {
    WriteLog("Logs/errorlog.txt", "CAsh::Diplomacy Selection, failed in setting new Tech. Already open!", true);
  }
  giver.ApplyProposal(option, receiver.raceId, 1, field, tech);
  receiver.ApplyProposal(option, giver.raceId, 1, 0, 0, field, tech);
}

void HandOverSystem(int option, const DiplomacyDeal& deal, CRace& giver, CRace& receiver) {
  giver.ApplyProposal(option, receiver.raceId, 1, deal.system, 1);
  receiver.ApplyProposal(option, giver.raceId, 1, deal.system, 0);
  ApplyIncidents(giver, receiver, 4370);
  pAsh->TransferSystemColonies(static_cast<u32>(deal.system), giver.raceId, receiver.raceId);
}

void SetEmbargo(CRace& race, CRace& thirdRace, bool imposed) {
  const int option = imposed ? 31 : 27, terms = imposed ? thirdRace.raceId : -1, incident = imposed ? 4202 : 4360;
  for (auto [own, other] : {std::pair{&race, &thirdRace}, std::pair{&thirdRace, &race}}) {
    own->ApplyProposal(option, other->raceId, imposed ? 1 : 0, terms);
    own->ApplyRelationIncident(other->raceId, incident);
  }
}

}  // namespace

void AddToleranceModifier(CRace& race, int otherRace, float change, int turns) {
  if (otherRace < 0 || otherRace >= raceSlots) return;
  race.previousTolerance[otherRace] = race.tolerance[otherRace];
  if (otherRace == race.raceId) return;
  race.toleranceChanged[otherRace] = 1;
  race.toleranceModifiers.Add(static_cast<u32>(otherRace), change, turns);
}

void FollowThirdRaceDemand(int optionType, int race, int thirdRace) {
  if (race == thirdRace || thirdRace < 0 || thirdRace >= raceSlots || !pAsh->races[thirdRace]) return;
  CRace &own = *pAsh->races[race], &third = *pAsh->races[thirdRace];
  switch (optionType) {
    case 19:
      // The player makes his own peace.
      if (own.IsAtWarWith(thirdRace) && !third.IsPlayer()) ApplyBoth(own, third, 13, 1, 0);
      break;
    case 49:
    case 68:
      SetEmbargo(own, third, optionType == 49);
      break;
    case 50:
      if (!own.IsAtWarWith(thirdRace)) ApplyBoth(own, third, 33, 1, 0);
      break;
    case 51:
    case 52:
      if (quorvex_helpers::AreAllied(race, thirdRace)) ApplyBoth(own, third, 18, 0, 0);
      if (optionType == 51) break;
      if (own.GivesMonetaryAidTo(thirdRace)) ApplyBoth(own, third, 43, 0, 0);
      if (own.SuppliesRace(thirdRace)) ApplyBoth(own, third, 45, 0, 0);
      break;
    default:
      break;
  }
}

void CAsh::Diplomacy(const DiplomacyDeal& deal, int proposerId, int addresseeId) {
  CRace &proposer = *races[proposerId], &addressee = *races[addresseeId];
  const int line = static_cast<int>(deal.replyLine);
  const int firstLine = line - (line + 4) % 5;  // of the five wordings
  switch (firstLine) {
    case 61:
      return MakeAlliance(addressee, proposer);
    case 256:
      HandOverTech(53, deal, addressee, proposer);
      return ApplyIncidents(addressee, proposer, 4330);
    case 261: {
      const int sector = static_cast<int>(deal.location.first), subSector = static_cast<int>(deal.location.second);
      addressee.ApplyProposal(25, proposerId, 1, sector, subSector, 1);
      proposer.ApplyProposal(25, addresseeId, 1, sector, subSector);
      return ApplyIncidents(addressee, proposer, 4340);
    }
    case 276:
      return HandOverSystem(24, deal, addressee, proposer);
    case 291:
      return HandOverSystem(29, deal, proposer, addressee);
    case 296:
      HandOverTech(54, deal, proposer, addressee);
      return ApplyIncidents(addressee, proposer, 4330);
    default:
      break;
  }
  const Outcome* outcome = std::find_if(std::begin(outcomes), std::end(outcomes),
                                        [&](const Outcome& candidate) { return candidate.firstLine == firstLine; });
  if (outcome == std::end(outcomes)) return;
  ApplyOutcome(*outcome, deal, addressee, proposer);
  if (outcome->addresseeTerms.source == Terms::thirdRace || firstLine == 421) {
    FollowThirdRaceDemand(outcome->option, addresseeId, deal.race);
  }
}
