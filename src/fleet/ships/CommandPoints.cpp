#include "fleet/ships/CommandPoints.h"

#include <algorithm>
#include <vector>

#include "app/CAsh.h"
#include "data/ObjectFields.h"
#include "data/Technologies.h"
#include "data/designs/DesignTables.h"
#include "data/texts/TextTables.h"
#include "fleet/designs/Designs.h"
#include "fleet/ships/ShipFacts.h"
#include "fleet/task_forces/TaskForceHandle.h"
#include "foundation/Connections.h"
#include "foundation/Numbers.h"
#include "foundation/Signals.h"
#include "foundation/Text.h"
#include "galaxy/Arms.h"
#include "galaxy/GameState.h"
#include "galaxy/Races.h"
#include "race/CRace.h"
#include "race/money/RaceMoney.h"
#include "race/research/TechFigures.h"

using quorvex_helpers::FormatNumber;
using quorvex_helpers::GetTechMiscStat;
using quorvex_helpers::moneyUnit;

namespace {

constexpr ByShipClass<u32> commandPointWeights = {{1, 2, 3, 4}};
constexpr int unlimited = 999, warriorPoints = 4;

struct CommandPointTally {
  ByShipClass<u32> armed, unarmed;
  u32 stations;
};

// What an object counts as, and for whom: it is taken off where it was added, however it has changed hands since.
struct CountedObject {
  int race = -1;
  ShipType shipType = ShipType::Scout;
  bool armed = false;
};

int Share(i64 value) {
  return int(std::min<i64>(value, INT32_MAX));
}

}  // namespace

class CommandPointCollector::Impl {
 public:
  Impl() : tallies(raceSlots), counted(maxObjects + 1) {
    connections_.Add(InitAppSignals().newGameStarted, [this] { Recount(); });
    ObjectSignals& objects = InitObjectSignals();
    connections_.Add(objects.shipCreated, [this](u32 ship) { Count(ship); });
    connections_.Add(objects.shipDestroyed, [this](u32 ship) { Forget(ship); });
    connections_.Add(objects.shipOwnerChanged, [this](u32 ship, int, int) { Count(ship); });
    connections_.Add(objects.shipDesignChanged,
                     [this](u32 ship, const SHIP_DESIGN*, const SHIP_DESIGN*) { Count(ship); });
  }

  void Recount() {
    tallies.assign(raceSlots, {});
    counted.assign(maxObjects + 1, {});
    for (u32 id = 1; id <= gameState.objectCount; ++id) {
      if (FindLiveObject(id)) Count(id);
    }
  }

  std::vector<CommandPointTally> tallies;

 private:
  void Count(u32 shipId) {
    Forget(shipId);
    const OBJ_DEF* ship = FindObject(shipId);
    if (!ship || !FindRace(int(ship->owner)) || (!IsShipClass(ship->shipType) && ship->shipType != ShipType::Station))
      return;
    counted[shipId] = {int(ship->owner), ship->shipType, quorvex_helpers::IsObjectArmed(shipId)};
    ++CounterOf(counted[shipId]);
  }

  void Forget(u32 shipId) {
    if (shipId >= counted.size() || counted[shipId].race < 0) return;
    --CounterOf(counted[shipId]);
    counted[shipId] = {};
  }

  u32& CounterOf(const CountedObject& object) {
    CommandPointTally& tally = tallies[std::size_t(object.race)];
    if (object.shipType == ShipType::Station) return tally.stations;
    return object.armed ? tally.armed[object.shipType] : tally.unarmed[object.shipType];
  }

  std::vector<CountedObject> counted;
  Connections connections_;  // the last member, so that it goes first
};

namespace {

// Ships ordered at a race's colonies, by type; only those that will be armed.
template <class Visit>
void VisitQueuedWarships(int raceId, Visit visit) {
  if (!FindRace(raceId)) return;
  for (const u32 planetId : ColoniesOf(*pAsh->races[raceId])) {
    const PLANET_DEF* planet = FindPlanet(planetId);
    if (!planet) continue;
    for (const ShipType type : allShipClasses) {
      if (!planet->shipQueueActive[type]) continue;
      const SHIP_DESIGN& design = shipDesigns[ShipDesignIndex(raceId, type, GetQueuedBranch(*planet, type))];
      if (quorvex_helpers::IsDesignArmed(design)) visit(type, planet->shipQueueActive[type]);
    }
  }
}

}  // namespace

int GetDesignCommandPoints(const SHIP_DESIGN& design) {
  return IsShipClass(design.shipType) && quorvex_helpers::IsDesignArmed(design)
             ? int(commandPointWeights[design.shipType])
             : 0;
}

CommandPointCollector::CommandPointCollector() : impl_(std::make_unique<Impl>()) {}
CommandPointCollector::~CommandPointCollector() = default;

void CommandPointCollector::Recount() {
  impl_->Recount();
}

int CommandPointCollector::GetCommandPointCapacity(int race) const {
  if (!FindRace(race)) return 0;
  const int stations = int(float(impl_->tallies[race].stations) * quorvex_helpers::GetStarbaseCommandPoints(race));
  return stations + (HasAbility(race, Ability::Warrior) ? warriorPoints : 0) +
         GetTechMiscStat(Tech::Logistics, race, TechStat::CommandPoints);
}

int CommandPointCollector::GetCommandPointsUsed(int race) const {
  if (!FindRace(race)) return 0;
  u32 used = 0;
  for (const ShipType type : allShipClasses) used += impl_->tallies[race].armed[type] * commandPointWeights[type];
  return int(used);
}

int CommandPointCollector::GetCommandPointsAvailable(int race) const {
  return gameState.commandPointsEnabled ? GetCommandPointCapacity(race) - GetCommandPointsUsed(race) : unlimited;
}

int CommandPointCollector::GetOverdraftPenalty(int race) const {
  const i64 deficit = std::max(0, -GetCommandPointsAvailable(race));
  return Share(deficit * deficit * 1000);
}

int CommandPointCollector::GetQueuedCommandPoints(int race) const {
  i64 points = 0;
  VisitQueuedWarships(race, [&](ShipType type, u32 count) { points += i64(count) * commandPointWeights[type]; });
  return Share(points);
}

int CommandPointCollector::GetQueuedWarshipCount(int race) const {
  i64 ships = 0;
  VisitQueuedWarships(race, [&](ShipType, u32 count) { ships += count; });
  return Share(ships);
}

int CommandPointCollector::GetTaskForceCommandPoints(u32 tfId) const {
  if (!FindTaskForce(tfId)) return 0;
  int points = 0;
  for (const u32 id : TaskForceHandle(tfId).GetShipIds()) points += FindLiveObject(id) ? GetShipCommandPoints(id) : 0;
  return points;
}

int CommandPointCollector::GetShipCommandPoints(u32 shipId) const {
  const OBJ_DEF* ship = FindObject(shipId);
  return ship && IsShipClass(ship->shipType) && quorvex_helpers::IsObjectArmed(shipId)
             ? int(commandPointWeights[ship->shipType])
             : 0;
}

// --- The text that explains the figures

namespace {

std::string Times(i64 count) {
  return ToString(count) + "x";
}

std::string Cost(i64 points) {
  return points ? "-" + ToString(points) : " 0";
}

std::string Balance(int available, int capacity) {
  return FormatString(available < 0 ? "{font colour='E22000'}%1%{font colour='default'}/%2%" : "%1%/%2%",
                      ToString(available), ToString(capacity));
}

}  // namespace

TextCells CommandPointCollector::BuildBreakdownText(int race) const {
  if (!FindRace(race)) return {};
  const CommandPointTally& tally = impl_->tallies[race];
  const TECHFIELD& technology = GetTechRecord(Tech::Logistics);
  const std::string name = ReadText(technology.name), ships = commandPointText[CommandPointText::Ships];
  const std::string remaining = FormatString("%1%:", customizeRaceText[RaceText::PointsRemaining]);
  const auto worth = [](const std::string& figure) {
    return FormatString(customizeRaceText[RaceText::PointCost], figure);
  };
  const float perStation = quorvex_helpers::GetStarbaseCommandPoints(race);
  const int capacity = GetCommandPointCapacity(race), available = GetCommandPointsAvailable(race);

  TextCells grid;
  std::size_t row = 0;
  const auto add = [&](const std::string& count, const std::string& label, const std::string& figure = {}) {
    grid.SetCell(count, 0, row);
    grid.SetCell(label, 1, row);
    if (!figure.empty()) grid.SetCell("||" + figure, 2, row);
    ++row;
  };
  grid.SetCell(FormatString("{font colour='FFCC33'}%1%: %2%{font colour='default'}", name,
                            specialAbilityEffectsText[AbilityEffectText::CommandPoints]),
               0, row, false);
  row += 2;
  const std::string level = ToString(std::max(0, technology.level[race]));
  add(Times(1),
      FormatString(customizeRaceText[RaceText::NameAndLevel], name, level) +
          FormatString(" (%1%)", commandPointText[CommandPointText::Technology]),
      "+" + ToString(GetTechMiscStat(Tech::Logistics, race, TechStat::CommandPoints)));
  if (HasAbility(race, Ability::Warrior)) {
    add(Times(1), specialAbilitiesText[Ability::Warrior], "+" + ToString(warriorPoints));
  }
  add(Times(tally.stations), commandPointText[CommandPointText::Starbase] + worth(FormatNumber(1, perStation)),
      "+" + ToString(int(float(tally.stations) * perStation)));
  ++row;
  u32 unarmed = 0;
  for (const u32 count : tally.unarmed) unarmed += count;
  add(Times(unarmed), ships + ": " + commandPointText[CommandPointText::NonCombatants] + worth("0"), " 0");
  for (const ShipType type : allShipClasses) {
    add(Times(tally.armed[type]),
        ships + ": " + planetSizes[ToNumber(type) + 1] + worth(ToString(commandPointWeights[type])),
        Cost(i64(tally.armed[type]) * commandPointWeights[type]));
  }
  ++row;
  add("", remaining, Balance(available, capacity));
  ++row;
  add("", FormatString("%1%: %2% (%3% ^ %4%)", commandPointText[CommandPointText::Cost],
                       FormatNumber(moneyUnit, GetOverdraftPenalty(race)), ToString(std::max(0, -available)),
                       FormatNumber(moneyUnit, 2000)));
  if (const int queued = GetQueuedWarshipCount(race)) {
    const int queuedPoints = GetQueuedCommandPoints(race);
    row += 2;
    add(Times(queued), ToLowerCopy(colonyListColumnNames[ColonyColumnText::ShipQueue]), Cost(queuedPoints));
    add("", remaining, Balance(available - queuedPoints, capacity));
  }
  return grid;
}
