// The end of a year: every rule that works once a turn on the whole galaxy, in one fixed order.
//
// Scripts may throw races out of the game at any event, so every walk over the races takes a copy of the list and skips
// those that have left.
#include <algorithm>
#include <array>

#include "ai/TurnEnd.h"
#include "app/CAsh.h"
#include "data/DesignTables.h"
#include "engine/SteamAchievementManager.h"
#include "fleet/CommandPoints.h"
#include "fleet/Designs.h"
#include "fleet/TacticalRound.h"
#include "fleet/Troops.h"
#include "foundation/Events.h"
#include "foundation/GameSettings.h"
#include "foundation/Screen.h"
#include "foundation/Signals.h"
#include "foundation/Text.h"
#include "foundation/Timers.h"
#include "game/EndOfTurn.h"
#include "game/GameState.h"
#include "game/Places.h"
#include "game/PlanetQueries.h"
#include "game/TurnMessages.h"
#include "quest/Reports.h"
#include "race/CRace.h"
#include "race/ColonyQueries.h"
#include "screens/dialogs/InGameWindows.h"

using namespace quorvex_helpers;

namespace {

constexpr u32 firstYear = 2151, firstCouncilYear = 2251;
constexpr int humanRace = 4;

bool IsPlayedTurn() {
  return gameState.turn != firstYear;
}

bool IsListed(int race) {
  const u32* end = pAsh->raceIdList + pAsh->raceCount;
  return std::find<const u32*>(pAsh->raceIdList, end, u32(race)) != end;
}

// Calls step(race) for every race that is still in play when its turn comes.
template <typename Step>
void ForEachRace(Step step) {
  const std::vector<u32> listed(pAsh->raceIdList, pAsh->raceIdList + pAsh->raceCount);
  for (const u32 id : listed) {
    if (IsListed(int(id))) step(*pAsh->races[id]);
  }
}

template <typename Step>
void ForEachPair(Step step) {
  ForEachRace([&](CRace& first) {
    ForEachRace([&](CRace& second) {
      if (IsListed(first.raceId)) step(first, second);
    });
  });
}

void FireTurnEvent(const char* name) {
  std::shared_ptr<ParameterList> parameters;
  MakeParameterList(parameters);
  parameters->SetRaw("turn", ToString(gameState.turn));
  FireQuestEvent(*pAsh->eventManager, name, parameters);
}

// --- History

void CountOwnership() {
  for (u32 id = 1; id <= pAsh->starCount; ++id) {
    const STAR_DEF& star = gameState.stars[id - 1];
    bool seen[raceSlots] = {};
    for (u32 k = 0; k < star.planetCount; ++k) {
      const PLANET_DEF* planet = FindPlanet(star.planetIds[k]);
      if (!planet || planet->owner < 0 || planet->owner >= raceSlots || turnHistory[planet->owner].empty()) continue;
      TurnHistoryRecord& record = turnHistory[planet->owner].back();
      ++record.planetsOwned;
      record.systemsOwned += !seen[planet->owner];
      seen[planet->owner] = true;
    }
  }
}

void FillHistoryRecord(const CRace& race, TurnHistoryRecord& record) {
  float planetValue = 0;
  for (u32 i = 0; i < race.colonyCount; ++i) planetValue += GetPlanetValue(race.colonies[i]);
  record.population = u32(race.GetPopulationTotal());
  record.technologyScore = u32(race.GetTechnologyScore());
  record.fleetStrength = u32(race.GetFleetStrength());
  record.planetValue = u32(std::clamp(planetValue, 0.0f, 4e9f));
  record.tradeTraffic = u32(race.GetTradeTotal());
  record.foodFigure = u32(race.GetFoodFigure());
  record.goodsProduced = u32(race.GetGoodsTotal());
  record.research = u32(race.GetTotalResearch());
  record.tourismTraffic = u32(race.GetTourismTotal());
  record.income = u32(race.GetTotalIncome());
}

void RecordHistory() {
  if (!IsPlayedTurn()) return;
  PostCommandMessage({}, {}, 33, int(tactical.tacticalRound), 1, std::string("Turn"), ToString(gameState.turn));
  pAsh->QueueMusic(2, true);
  ForEachRace([](const CRace& race) {
    if (turnHistory[race.raceId].empty()) turnHistory[race.raceId].emplace_back();
    turnHistory[race.raceId].back().planetsOwned = turnHistory[race.raceId].back().systemsOwned = 0;
  });
  CountOwnership();
  ForEachRace([](const CRace& race) {
    std::vector<TurnHistoryRecord>& history = turnHistory[race.raceId];
    FillHistoryRecord(race, history.back());
    history.emplace_back();
    history.back().turn = gameState.turn;
  });
}

// --- The council, and who has won or lost

void ScheduleCouncil() {
  const CRace* player = pAsh->races[pAsh->playerRaceId];
  u32 known = 0;
  for (u32 i = 0; player && i < pAsh->raceCount; ++i) known += player->GetRelation(int(pAsh->raceIdList[i])) > 0;
  const bool complete = known == pAsh->raceCount && pAsh->raceCount >= 3;
  u32& session = gameState.councilSessionTurn;
  if (pAsh->preferences->GetBool("Preference_QuestsEnabled") || !complete) {
    session = 0;
  } else if (session == 0) {
    session = std::max(gameState.turn + 1, firstCouncilYear);
  } else if (session < gameState.turn) {
    session = gameState.turn + 20;
  }
}

bool IsPlayerDefeated() {
  const CRace* player = pAsh->races[pAsh->playerRaceId];
  return IsPlayedTurn() && player && player->DefeatCheck();
}

void DeclareVictory() {
  if (!IsPlayedTurn() || gameState.continueAfterVictory) return;
  const CRace* player = pAsh->races[pAsh->playerRaceId];
  for (u32 i = 0; i < pAsh->raceCount; ++i) {
    const int id = int(pAsh->raceIdList[i]);
    const bool beaten =
        pAsh->races[id]->DefeatCheck() || pAsh->races[id]->GetRelation(player->raceId) == RelationAlliance;
    if (id != player->raceId && !beaten) return;
  }
  gameState.gameWon = true;
  AddTurnMessage("Generic", {}, 1);
  gameState.endingKind = player->raceId == humanRace ? 4 : 5;
}

void RemoveDefeatedRaces() {
  for (u32 i = pAsh->raceCount; i > 0; --i) {
    if (i > pAsh->raceCount) continue;
    const int race = int(pAsh->raceIdList[i - 1]);
    if (pAsh->races[race]->DefeatCheck()) pAsh->DefeatRace(race);
  }
}

// --- Aid and tribute

void PayShare(CRace& giver, CRace& receiver, i64 percent) {
  const i64 amount = std::max<i64>(giver.GetTotalIncome(), 100) * percent / 100;
  giver.AdjustTreasury(-amount);
  receiver.AdjustTreasury(amount);
}

void SettleAid() {
  ForEachPair([](CRace& giver, CRace& receiver) {
    if (!giver.GivesMonetaryAidTo(receiver.raceId)) return;
    receiver.ExpireMonetaryAid(giver.raceId);
    giver.ExpireMonetaryAid(receiver.raceId);
    if (giver.GivesMonetaryAidTo(receiver.raceId)) PayShare(giver, receiver, 10);
  });
  ForEachPair([](CRace& giver, CRace& receiver) {
    if (&giver == &receiver || giver.GetRelation(receiver.raceId) == RelationAlliance) return;
    if (!giver.SuppliesRace(receiver.raceId)) return;
    receiver.ExpireSuppliesAid(giver.raceId);
    giver.ExpireSuppliesAid(receiver.raceId);
  });
  ForEachPair([](CRace& giver, CRace& receiver) {
    if (!giver.PaysTributeTo(receiver.raceId)) return;
    const i64 percent = -i64(giver.GetAgreementTerms(receiver.raceId, AgreementTribute));
    PayShare(giver, receiver, std::clamp<i64>(percent, 0, 100));
  });
}

// --- Traffic, designs, knowledge

i32 AddTraffic(i32 traffic, const ReportsManager::Reports& reports) {
  const i64 sum = i64(traffic) + SumAttribute<int>(reports);
  return i32(std::clamp<i64>(sum, 0, 2147483647));
}

void UpdateTraffic(u32 planetId) {
  PLANET_DEF& planet = planetTable[planetId - 1];
  i64 traders = 0, tourists = 0;
  if (planet.owner >= 0 && planet.population > 0 && !planet.blockadedThisTurn) {
    const u32 cleanliness = u32(std::clamp(int(100 - CRace::GetPollutionEffectOnTourism(planetId)), 0, 100));
    for (u32 i = 0; i < pAsh->raceCount; ++i) {
      const CRace& race = *pAsh->races[pAsh->raceIdList[i]];
      traders += race.GetTraderTraffic(planetId);
      tourists += race.GetTourismTraffic(planetId, cleanliness);
    }
    planet.traderTrafficBase = i32(std::clamp<i64>(traders, 0, 2147483647));
    planet.tourismTrafficBase = i32(std::clamp<i64>(tourists, 0, 2147483647));
    planet.traderTraffic = AddTraffic(planet.traderTrafficBase, GetModifierRegistry().GetTradeTrafficReports(planetId));
    planet.tourismTraffic =
        AddTraffic(planet.tourismTrafficBase, GetModifierRegistry().GetTourismTrafficReports(planetId));
  } else {
    planet.traderTrafficBase = planet.tourismTrafficBase = planet.traderTraffic = planet.tourismTraffic = 0;
  }
}

void TakeOverDesign(SHIP_DESIGN& design, const SHIP_DESIGN& staged, int race, bool isPlayer) {
  design = staged;
  BuildTechTree(race, design, isPlayer);
}

void TakeOverDesigns(const CRace& race) {
  struct Tables {
    RecordTable<SHIP_DESIGN>&live, &staged;
    bool forPlayer;  // no screen edits them
  };
  const Tables tables[] = {
      {colonyDesigns, colonyDesignDefaults, true},        {stationDesigns, stationDesignDefaults, false},
      {shipyardsDesigns, shipyardsDesignDefaults, false}, {stargateDesigns, stargateDesignDefaults, false},
      {missileDesigns, missileDesignDefaults, false},     {fighterDesigns, fighterDesignDefaults, true}};
  const std::size_t id = std::size_t(race.raceId);
  for (const Tables& table : tables) {
    if (!race.IsPlayer() || table.forPlayer) {
      TakeOverDesign(table.live[id], table.staged[id], race.raceId, race.IsPlayer());
    }
  }
  if (race.IsPlayer()) return;
  for (std::size_t index = id * 16; index < id * 16 + 16; ++index) {
    SHIP_DESIGN& design = shipDesigns[index];
    TakeOverDesign(design, shipDesignDefaults[index], race.raceId, false);
    const int hullClass = int(index / 4 % 4);
    design.industry = CalculateDesignIndustry(hullClass, design);
    design.cost = CalculateDesignCost(design, race.raceId, hullClass, false);
  }
}

void RebuildPresence(CRace& race) {
  std::fill_n(race.presence[0], maxCells * raceSlots, 0);
  for (u32 id = 1; id <= std::min<u32>(pAsh->starCount, std::size(race.systems)); ++id) {
    if (!race.systems[id - 1].known) continue;
    const STAR_DEF& star = gameState.stars[id - 1];
    const int cell = GetCellIndex(star.sector, star.subSector);
    for (u32 k = 0; cell >= 0 && k < star.planetCount; ++k) {
      const PLANET_DEF* planet = FindPlanet(star.planetIds[k]);
      if (planet && race.GetRelation(planet->owner) != 0) race.presence[cell][planet->owner] = 1;
    }
  }
}

// --- What has been built

void ReportNewShip(u32 shipId, u32 planetId) {
  const std::string text =
      FormatString("%1% has been built at %2%.", ReadText(FindObject(shipId)->name), GetPlanetName(planetId));
  const CommandPointCollector* points = pAsh->commandPointCollector.get();
  const std::shared_ptr<MessageLink> link = MakeShipLink(18, shipId);
  if (gameState.commandPointsEnabled && points && points->GetCommandPointsAvailable(int(pAsh->playerRaceId)) < 0) {
    AddTurnMessage("Military", link, 37,
                   FormatString("%1% ({font colour='FF0000'}%2%{font colour='default'})", text,
                                std::string("Negative Command Points")));
  } else {
    AddTurnMessage("Military", link, 12, ReadText(FindObject(shipId)->name), GetPlanetName(planetId));
  }
  SteamAchievementManager::Instance().IncrementStat("stat_overallShipsBuilt");
}

u32 PlaceNewObject(const SHIP_DESIGN& design, u32 planetId, u8 slot) {
  const SHIP_DESIGN copy = design;
  return pAsh->CreateShip(copy, planetId, 0, 0, 0, 0, slot, 0, 0, 0, nullptr);
}

void PlaceQueuedShips(u32 planetId, int type) {
  PLANET_DEF& planet = planetTable[planetId - 1];
  const u32 slot = std::min<u32>(planet.shipQueueDesign[type], 3);
  const std::size_t index = std::size_t(planet.owner) * 16 + std::size_t(type) * 4 + slot;
  for (u32 left = std::min<u32>(planet.shipQueueCount[type], 100); left > 0; --left) {
    const u32 ship = PlaceNewObject(shipDesigns[index], planetId, u8(slot));
    if (ship && planet.owner == int(pAsh->playerRaceId)) ReportNewShip(ship, planetId);
  }
  planet.shipQueueCount[type] = 0;
  planet.shipQueueRush[type] = 0;
}

void PlaceFinishedObjects(u32 planetId) {
  PLANET_DEF& planet = planetTable[planetId - 1];
  if (planet.blockadedThisTurn && planet.owner != int(pAsh->playerRaceId)) planet.colonisedThisTurn = 0;
  planet.blockadedThisTurn = 0;
  if (planet.owner < 0 || planet.owner >= raceSlots) return;
  for (int type = 0; type < 4; ++type) PlaceQueuedShips(planetId, type);
  RecordTable<SHIP_DESIGN>* const designs[] = {&stationDesigns, &shipyardsDesigns, &stargateDesigns};
  for (int k = 0; k < 3; ++k) {
    if (planet.orbitalCompleted[k] != 1) continue;
    PlaceNewObject((*designs[k])[std::size_t(planet.owner)], planetId, 0);
    planet.orbitalCompleted[k] = 0;
  }
}

void TellThatAllStarsAreExplored() {
  const CRace* player = pAsh->races[pAsh->playerRaceId];
  if (gameState.allStarsExploredTurn != 0 || !player) return;
  for (u32 id = 1; id <= std::min<u32>(pAsh->starCount, std::size(player->systems)); ++id) {
    if (!player->systems[id - 1].known) return;
  }
  AddTurnMessage("Generic", {}, 77);
  gameState.allStarsExploredTurn = gameState.turn;
}

void LandPendingTroops() {
  for (u32 id = 1; id <= pAsh->planetCount; ++id) {
    PLANET_DEF& planet = planetTable[id - 1];
    ForEachRace([&](const CRace& race) {
      if (!planet.pendingTroops[race.raceId]) return;
      u32 elsewhere = 0;
      LandTroopsAtPlanet(race.raceId, id, elsewhere);
      planet.pendingTroops[race.raceId] = 0;
    });
    planet.attackerCount = 0;
  }
}

void EndTacticalState() {
  gameState.focusTaskForce = 0;
  tactical.tacticalManualMode = 0;
  tacticalMode = 0;
}

}  // namespace

void CAsh::EndTurn() {
  FireTurnEvent("OnBeforeTurnEnd");
  ShowTurnPanel(false);
  if (IsPlayedTurn()) SteamAchievementManager::Instance().IncrementStat("stat_overallYearsPlayed");
  RecordHistory();
  ForEachRace([](CRace& race) { race.toleranceModifiers.ApplyTurn(); });
  ScheduleCouncil();
  gameState.lastTurnEventsPending = true;

  if (IsPlayerDefeated()) {
    AddTurnMessage("Generic", {}, 2);
    ShowLastTurnEvents();
    OnPlayerDefeated();
    return;
  }
  DeclareVictory();
  RemoveDefeatedRaces();
  SettleAid();
  ForEachRace([](CRace& race) {
    if (!race.DefeatCheck()) race.ProcessColonyTurn();
  });
  if (IsPlayerDefeated()) {
    OnPlayerDefeated();
    return;
  }
  ForEachPair([this](const CRace& race, const CRace& other) {
    if (race.toleranceChanged[other.raceId]) UpdateRelationFromTolerance(race.raceId, other.raceId);
  });

  FireTurnEvent("OnTurnEnding_PostProcessed");
  for (u32 id = 1; id <= planetCount; ++id) UpdateTraffic(id);
  ForEachRace(TakeOverDesigns);
  ForEachRace(RebuildPresence);
  UpdateCommunicationGrid();
  ForEachPair([](const CRace& race, const CRace& other) {
    if (&race != &other) ShareIntelligence(race.raceId, other.raceId);
  });

  for (u32 id = 1; id <= planetCount; ++id) PlaceFinishedObjects(id);
  for (u32 id = 1; id <= gameState.objectCount; ++id) {
    if (FindLiveObject(id)) SettleShipRecords(id);
  }
  SettleSupply();
  TellThatAllStarsAreExplored();

  ForEachRace([](CRace& race) { race.ProcessAiTurn(); });
  LandPendingTroops();
  ReportRaceDefeats(true);
  EndTacticalState();
  FireInOrbitEvents();

  SetScreen(14);
  PlayNextPresentation();
  std::get<TurnEndedSignal>(InitAppSignals()).Emit(gameState.turn);
  FireTurnEvent("OnTurnEnded");
}
