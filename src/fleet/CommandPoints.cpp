#include "fleet/CommandPoints.h"

#include <algorithm>
#include <vector>

#include "app/CAsh.h"
#include "data/DesignTables.h"
#include "data/TextTables.h"
#include "fleet/Designs.h"
#include "fleet/ShipQueries.h"
#include "fleet/TaskForceHandle.h"
#include "foundation/Numbers.h"
#include "foundation/Signals.h"
#include "foundation/Text.h"
#include "game/GameState.h"
#include "gui/TextGrid.h"
#include "race/CRace.h"
#include "race/RaceMoney.h"
#include "race/TechFigures.h"

using quorvex_helpers::FormatNumber;
using quorvex_helpers::GetTechMiscStat;

namespace {

constexpr u32 commandPointWeights[4] = {1, 2, 3, 4};  // by ship type
constexpr int logisticsField = 2, logistics = 10, unlimited = 999, warriorPoints = 4;
constexpr u32 station = 5;

struct CommandPointTally {
  u32 armed[4], unarmed[4], stations;
};

// What an object counts as, and for whom: it is taken off where it was added, however it has changed hands since.
struct CountedObject {
  int race = -1;
  u32 shipType = 0;
  bool armed = false;
};

bool IsInPlay(int race) {
  return race >= 0 && race < raceSlots && pAsh && pAsh->races[race];
}

int Share(i64 value) {
  return int(std::min<i64>(value, INT32_MAX));
}

}  // namespace

class CommandPointCollector::Impl {
 public:
  Impl() : tallies(raceSlots), counted(maxObjects + 1) {
    std::get<GameLoadedSignal>(InitAppSignals()).Connect(this, [this](const GameVersion&) { Recount(); });
    std::get<NewGameStartedSignal>(InitAppSignals()).Connect(this, [this] { Recount(); });
    ObjectSignals& objects = InitObjectSignals();
    std::get<ShipCreatedSignal>(objects).Connect(this, [this](u32 ship) { Count(ship); });
    std::get<ShipDestroyedSignal>(objects).Connect(this, [this](u32 ship) { Forget(ship); });
    std::get<ShipOwnerChangedSignal>(objects).Connect(this, [this](u32 ship, int, int) { Count(ship); });
    std::get<ShipDesignChangedSignal>(objects).Connect(
        this, [this](u32 ship, const SHIP_DESIGN*, const SHIP_DESIGN*) { Count(ship); });
  }

  ~Impl() {
    std::get<GameLoadedSignal>(InitAppSignals()).Disconnect(this);
    std::get<NewGameStartedSignal>(InitAppSignals()).Disconnect(this);
    ObjectSignals& objects = InitObjectSignals();
    std::get<ShipCreatedSignal>(objects).Disconnect(this);
    std::get<ShipDestroyedSignal>(objects).Disconnect(this);
    std::get<ShipOwnerChangedSignal>(objects).Disconnect(this);
    std::get<ShipDesignChangedSignal>(objects).Disconnect(this);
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
    if (!ship || !IsInPlay(int(ship->owner)) || (ship->shipType > 3 && ship->shipType != station)) return;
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
    if (object.shipType == station) return tally.stations;
    return object.armed ? tally.armed[object.shipType] : tally.unarmed[object.shipType];
  }

  std::vector<CountedObject> counted;
};

namespace {

// Ships ordered at a race's colonies, by type; only those that will be armed.
template <class Visit>
void VisitQueuedWarships(int raceId, Visit visit) {
  if (!IsInPlay(raceId)) return;
  const CRace& race = *pAsh->races[raceId];
  for (u32 i = 0; i < race.colonyCount; ++i) {
    const PLANET_DEF* planet = FindPlanet(race.colonies[i]);
    for (int type = 0; planet && type < 4; ++type) {
      if (!planet->shipQueueActive[type]) continue;
      const SHIP_DESIGN& design = shipDesigns[ShipDesignIndex(raceId, type, int(planet->shipQueueDesign[type]))];
      if (quorvex_helpers::IsDesignArmed(design)) visit(type, planet->shipQueueActive[type]);
    }
  }
}

}  // namespace

CommandPointCollector::CommandPointCollector() : impl_(std::make_unique<Impl>()) {}
CommandPointCollector::~CommandPointCollector() = default;

int CommandPointCollector::GetCommandPointCapacity(int race) const {
  if (!IsInPlay(race)) return 0;
  const int stations = int(float(impl_->tallies[race].stations) * quorvex_helpers::GetStarbaseCommandPoints(race));
  return stations + (HasAbility(race, AbilityWarrior) ? warriorPoints : 0) +
         GetTechMiscStat(logisticsField, logistics, race, 2);
}

int CommandPointCollector::GetCommandPointsUsed(int race) const {
  if (!IsInPlay(race)) return 0;
  u32 used = 0;
  for (int type = 0; type < 4; ++type) used += impl_->tallies[race].armed[type] * commandPointWeights[type];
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
  VisitQueuedWarships(race, [&](int type, u32 count) { points += i64(count) * commandPointWeights[type]; });
  return Share(points);
}

int CommandPointCollector::GetQueuedWarshipCount(int race) const {
  i64 ships = 0;
  VisitQueuedWarships(race, [&](int, u32 count) { ships += count; });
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
  return ship && ship->shipType < 4 && quorvex_helpers::IsObjectArmed(shipId) ? int(commandPointWeights[ship->shipType])
                                                                              : 0;
}

// --- The text that explains the figures

namespace {

// Three digits take the place of the separator.
std::string CountLabel(i64 count, const std::string& label) {
  return FormatString(count < 100 ? "%1%x|%2%" : "%1%x%2%", ToString(count), label);
}

std::string Cost(i64 points) {
  return points ? "-" + ToString(points) : " 0";
}

std::string Balance(int available, int capacity) {
  return FormatString(available < 0 ? "{font colour='E22000'}%1%{font colour='default'}/%2%" : "%1%/%2%",
                      ToString(available), ToString(capacity));
}

}  // namespace

std::string CommandPointCollector::BuildBreakdownText(int race) const {
  if (!IsInPlay(race)) return {};
  const CommandPointTally& tally = impl_->tallies[race];
  const TECHFIELD& technology = *quorvex_helpers::GetTechMiscName(logistics, logisticsField);
  const std::string name = ReadText(technology.name), ships = commandPointText[2];
  const std::string remaining = FormatString("|%1%:", customizeRaceText[46]);
  const auto worth = [](const std::string& figure) { return FormatString(customizeRaceText[47], figure); };
  const float perStation = quorvex_helpers::GetStarbaseCommandPoints(race);
  const int capacity = GetCommandPointCapacity(race), available = GetCommandPointsAvailable(race);

  TextGrid grid;
  std::size_t row = 0;
  const auto add = [&](const std::string& label, const std::string& figure = {}) {
    grid.SetCell(label, 0, row);
    if (!figure.empty()) grid.SetCell(figure, 1, row);
    ++row;
  };
  add(FormatString("{font colour='FFCC33'}%1%: %2%", name, specialAbilityEffectsText[17]));
  ++row;
  const std::string level = ToString(std::max(0, technology.level[race]));
  add("1x|" + FormatString(customizeRaceText[43], name, level) + FormatString(" (%1%)", commandPointText[0]),
      "+" + ToString(GetTechMiscStat(logisticsField, logistics, race, 2)));
  if (HasAbility(race, AbilityWarrior)) {
    add(std::string("1x|") + specialAbilitiesText[AbilityWarrior], "+" + ToString(warriorPoints));
  }
  add(CountLabel(tally.stations, commandPointText[3] + worth(FormatNumber(1, perStation))),
      "+" + ToString(int(float(tally.stations) * perStation)));
  ++row;
  u32 unarmed = 0;
  for (const u32 count : tally.unarmed) unarmed += count;
  add(CountLabel(unarmed, ships + ": " + commandPointText[1] + worth("0")), " 0");
  for (int type = 0; type < 4; ++type) {
    add(CountLabel(tally.armed[type],
                   ships + ": " + planetSizes[std::size_t(type + 1)] + worth(ToString(commandPointWeights[type]))),
        Cost(i64(tally.armed[type]) * commandPointWeights[type]));
  }
  ++row;
  add(remaining, Balance(available, capacity));
  ++row;
  add(FormatString("|%1%: %2% (%3% ^ %4%)", commandPointText[4], FormatNumber(1, GetOverdraftPenalty(race)),
                   ToString(std::max(0, -available)), FormatNumber(1, 2000)));
  if (const int queued = GetQueuedWarshipCount(race)) {
    const int queuedPoints = GetQueuedCommandPoints(race);
    row += 2;
    add(CountLabel(queued, ToLowerCopy(colonyListColumnNames[6])), Cost(queuedPoints));
    add(remaining, Balance(available - queuedPoints, capacity));
  }
  constexpr float textSize = 12;
  return grid.Format(pAsh->GetFont(textSize, false, true, true), 2);
}
