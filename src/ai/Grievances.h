// What troubles a computer player: matters of its own, and what it has against another race.
#pragma once

#include <vector>

#include "foundation/Attributes.h"

class CRace;

// An attribute bag with a code: what troubles a race, or troubles it about another one.
template <class Code>
class AttributeWrapper : public Attributes {
 public:
  explicit AttributeWrapper(Code code) : code(code) {}
  Code code;
};

enum class UrgentMatters { LowTreasury = 1, LastColonyThreatened, TooManyWars };

namespace Controversies {
enum class EControversies {
  EnemyNotFought = 1,
  EnemyNotEmbargoed,
  RecklessExpansion,
  Trespassing,
  WarOnOurAlly,
  HelpsOurEnemy,
  AlliedToOurEnemy,
  ThreatensOurColonies,
  ThreatensAllyColonies,
  EmbargoesUs,
  EmbargoesOurAlly,
  AttacksOurShips,
  AttacksOurColonies,
  SettlesNearUs
};
}  // namespace Controversies
using Controversies::EControversies;

using UrgentMatterList = std::vector<AttributeWrapper<UrgentMatters>>;
using ControversyList = std::vector<AttributeWrapper<EControversies>>;

void BuildUrgentMatters(int race, UrgentMatterList& out);               // empties the list first
void BuildControversies(int own, int addressee, ControversyList& out);  // appends
bool HasControversies(int own, int addressee);
bool HasTrespassers(const CRace& own, int other);  // near its colonies, and strong enough to worry it
