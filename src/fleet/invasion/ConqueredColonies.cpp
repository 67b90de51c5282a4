// What a computer player does with a people it has conquered.
#include "foundation/Random.h"
#include "race/CRace.h"

namespace {

// A choice without weight is never drawn.
int DrawChoice(const WeightedList<int>& choices, int otherwise) {
  WeightedList<int> possible;
  for (const auto& choice : choices) {
    if (choice.first > 1.1920929e-07) possible.push_back(choice);
  }
  int drawn = otherwise;
  WeightedRandomPick(possible, drawn);
  return drawn;
}

}  // namespace

bool CRace::WouldLiberate(int race) const {
  if (!IsRaceSlot(race) || !raceRegistry[race]) return false;
  double keep = 1, liberate = 1;
  switch (relation[race]) {
    case Relation::Alliance:
      liberate += 30;
      break;
    case Relation::Friendly:
      liberate += 10;
      break;
    case Relation::Hostile:
      keep += 10;
      break;
    case Relation::AtWar:
      keep += 30;
      break;
    case Relation::HolyWar:
      liberate -= 10000;
      break;
    default:
      break;
  }
  return DrawChoice({{keep, 0}, {liberate, 1}}, 0) != 0;
}

int CRace::ChooseInvasionOutcome(int assimilate, int subjugate, int exterminate) const {
  double mild = 1, useful = 1, hard = 1;
  (behaviour == Behaviour::Social ? mild : hard) += 5;
  (temperament == Temperament::Aggressive ? hard : mild) += 5;
  switch (Details().philosophy) {
    case Philosophy::Warrior:
      hard += 10;
      break;
    case Philosophy::Industrialist:
    case Philosophy::Trader:
      useful += 20;
      break;
    case Philosophy::Agrarian:
    case Philosophy::Scholar:
      mild += 10;
      break;
    default:
      break;
  }
  for (const Ability ability : {Ability::Parasitic, Ability::Telepathic}) mild += Has(ability) ? 30 : 0;
  for (const Ability ability : {Ability::Immaterial, Ability::Warrior, Ability::Fanatical})
    hard += Has(ability) ? 30 : 0;
  return DrawChoice({{mild, assimilate}, {useful, subjugate}, {hard, exterminate}}, assimilate);
}
