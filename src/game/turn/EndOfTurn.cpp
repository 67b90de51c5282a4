// The end of a year: every rule that works once a turn on the whole galaxy, in one fixed order.
//
// Scripts may throw races out of the game at any event: a walk over the races that can lead to one uses ForEachRace.
#include <algorithm>
#include <array>

#include "ai/InOrbitEvents.h"
#include "app/CAsh.h"
#include "data/designs/DesignTables.h"
#include "fleet/combat/Fighters.h"
#include "fleet/designs/DesignEditing.h"
#include "fleet/designs/DesignUpdate.h"
#include "fleet/designs/Designs.h"
#include "fleet/rounds/TacticalRound.h"
#include "fleet/task_forces/Landings.h"
#include "foundation/GameSettings.h"
#include "foundation/Screen.h"
#include "foundation/Signals.h"
#include "foundation/Text.h"
#include "foundation/Timers.h"
#include "galaxy/CommandLines.h"
#include "galaxy/DoorSignals.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "galaxy/RaceEvent.h"
#include "galaxy/Races.h"
#include "galaxy/Reports.h"
#include "game/Council.h"
#include "game/turn/EndOfTurn.h"
#include "race/CRace.h"
#include "race/colonies/Traffic.h"
#include "race/diplomacy/Contact.h"
#include "race/money/RaceMoney.h"
#include "race/news/TurnMessages.h"

using namespace quorvex_helpers;

namespace {

constexpr u32 firstCouncilYear = 2251;

bool IsPlayedTurn() {
  return gameState.turn != firstYear;
}

void CloseYear() {
  if (!IsPlayedTurn()) return;
  PostCommandMessage({}, {}, CommandMessage::RoundHeading, 1, CommandStyle::Normal, std::string("Turn"),
                     ToString(gameState.turn));
  GetDoorSignals().yearClosed.Emit();
  RecordHistory();
}

// --- The council, and who has won or lost

void ScheduleCouncil() {
  const CRace* player = FindRace(GetPlayerId());
  u32 known = 0;
  for (const u32 race : GetRaceList()) known += player && player->GetRelation(int(race)) > Relation::Unknown;
  const bool complete = known == pAsh->raceCount && pAsh->raceCount >= 3;
  u32& session = gameState.councilSessionTurn;
  if (pAsh->preferences->GetBool(questsKey) || !complete) {
    session = 0;
  } else if (session == 0) {
    session = std::max(gameState.turn + 1, firstCouncilYear);
  } else if (session < gameState.turn) {
    session = gameState.turn + galacticAllianceView::yearsBetweenSessions;
  }
}

bool IsPlayerDefeated() {
  const CRace* player = FindRace(GetPlayerId());
  return IsPlayedTurn() && player && player->DefeatCheck();
}

void DeclareVictory() {
  if (!IsPlayedTurn() || gameState.continueAfterVictory) return;
  const CRace* player = FindRace(GetPlayerId());
  for (const u32 id : GetRaceList()) {
    const CRace& race = *pAsh->races[id];
    const bool beaten = race.DefeatCheck() || race.GetRelation(player->raceId) == Relation::Alliance;
    if (&race != player && !beaten) return;
  }
  gameState.gameWon = true;
  AddTurnMessage(MessageCategory::Generic, {}, TurnMessageId::GameWon);
  gameState.endingKind = player->raceId == humanRace ? EndingKind::HumanWin : EndingKind::AlienWin;
}

void RemoveDefeatedRaces() {
  for (u32 i = pAsh->raceCount; i > 0; --i) {
    if (i > pAsh->raceCount) continue;
    const int race = int(pAsh->raceIdList[i - 1]);
    if (pAsh->races[race]->DefeatCheck()) pAsh->DefeatRace(race);
  }
}

// --- Aid and tribute

void SettleAid() {
  i64 incomes[raceSlots] = {};  // of those who have given; what they give doesn't change them
  const auto pay = [&](CRace& giver, CRace& receiver, i64 percent) {
    i64& income = incomes[giver.raceId];
    if (income == 0) income = std::max(giver.GetTotalIncome(), 100);
    giver.AdjustTreasury(-income * percent / 100);
    receiver.AdjustTreasury(income * percent / 100);
  };
  ForEachPair([&](CRace& giver, CRace& receiver) {
    if (!giver.GivesMonetaryAidTo(receiver.raceId)) return;
    pay(giver, receiver, monetaryAidPercent);
    receiver.ExpireMonetaryAid(giver.raceId);
    giver.ExpireMonetaryAid(receiver.raceId);
  });
  ForEachPair([&](CRace& giver, CRace& receiver) {
    if (!giver.PaysTributeTo(receiver.raceId)) return;
    const i64 percent = -i64(giver.GetAgreementTerms(receiver.raceId, Agreement::Tribute));
    pay(giver, receiver, std::clamp<i64>(percent, 0, 100));
  });
}

// After the ships have been supplied, and before the races agree on anything new.
void CountDownSuppliesAid() {
  ForEachPair([](CRace& giver, CRace& receiver) {
    if (&giver == &receiver || giver.GetRelation(receiver.raceId) == Relation::Alliance) return;
    if (!giver.SuppliesRace(receiver.raceId)) return;
    receiver.ExpireSuppliesAid(giver.raceId);
    giver.ExpireSuppliesAid(receiver.raceId);
  });
}

// --- Traffic, designs, knowledge

i32 AddTraffic(i32 traffic, const ReportsManager::Reports& reports) {
  const i64 sum = i64(traffic) + SumAttribute<int>(reports);
  return i32(std::clamp<i64>(sum, 0, 2147483647));
}

using SourcesByRace = std::array<TrafficSources, raceSlots>;

void UpdateTraffic(u32 planetId, const SourcesByRace& sources) {
  PLANET_DEF& planet = planetTable[planetId - 1];
  i64 traders = 0, tourists = 0;
  if (planet.owner >= 0 && planet.population > 0 && !planet.blockadedThisTurn) {
    const u32 cleanliness = u32(std::clamp(int(100 - CRace::GetPollutionEffectOnTourism(planetId)), 0, 100));
    for (const u32 id : GetRaceList()) {
      const CRace& race = *pAsh->races[id];
      const TrafficSums sums = SumTraffic(race, planet, sources[id]);
      traders += race.GetTraderTraffic(planetId, sums);
      tourists += race.GetTourismTraffic(planetId, cleanliness, sums);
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

void UpdateAllTraffic() {
  SourcesByRace sources;
  for (const u32 id : GetRaceList()) sources[id] = FindTrafficSources(*pAsh->races[id]);
  for (u32 id = 1; id <= pAsh->planetCount; ++id) UpdateTraffic(id, sources);
}

void TakeOverDesign(SHIP_DESIGN& design, const SHIP_DESIGN& staged, int race, bool isPlayer) {
  design = staged;
  ModernizeDesign(race, design, isPlayer);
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
  // The player's are his own, but they cost what the tables say now.
  if (race.IsPlayer()) PriceDesign(stationDesigns[id], race.raceId, ShipType::Station);
  for (const std::size_t index : DesignsOf(race.raceId)) {
    if (!race.IsPlayer()) TakeOverDesign(shipDesigns[index], shipDesignDefaults[index], race.raceId, false);
    PriceDesign(shipDesigns[index], race.raceId, GetDesignClass(index));
  }
}

void RebuildPresence(CRace& race) {
  std::fill_n(race.presence[0], maxCells * raceSlots, 0);
  for (u32 id = 1; id <= std::min<u32>(pAsh->starCount, std::size(race.systems)); ++id) {
    if (!race.systems[id - 1].known) continue;
    const STAR_DEF& star = gameState.stars[id - 1];
    const int cell = GetCellIndex(star.sector, star.subSector);
    if (cell < 0) continue;
    for (const u32 planetId : PlanetsOf(star)) {
      const PLANET_DEF* planet = FindPlanet(planetId);
      if (planet && race.GetRelation(planet->owner) != Relation::Unknown) race.presence[cell][planet->owner] = 1;
    }
  }
}

void TellThatAllStarsAreExplored() {
  const CRace* player = FindRace(GetPlayerId());
  if (gameState.allStarsExploredTurn != 0 || !player || !KnowsAllStars(*player)) return;
  AddTurnMessage(MessageCategory::Generic, {}, TurnMessageId::NothingLeftToExplore);
  gameState.allStarsExploredTurn = gameState.turn;
}

void LandPendingTroops() {
  for (u32 id = 1; id <= pAsh->planetCount; ++id) {
    PLANET_DEF& planet = planetTable[id - 1];
    if (std::ranges::any_of(planet.pendingTroops, [](u32 troops) { return troops != 0; }))
      ForEachRace([id](const CRace& race) { LandWaitingTroops(race.raceId, id); });
    planet.attackerCount = 0;
  }
}

void EndTacticalState() {
  gameState.focusTaskForce = 0;
  tactical.tacticalManualMode = 0;
  tacticalMode = TacticalMode::Normal;
}

}  // namespace

void CAsh::EndTurn() {
  FireRaceEvent("OnBeforeTurnEnd", {{"turn", ToString(gameState.turn)}});
  GetDoorSignals().turnEnding.Emit();
  if (IsPlayedTurn()) GetDoorSignals().statisticCounted.Emit("stat_overallYearsPlayed");
  CloseYear();
  ForEachRace([](CRace& race) { race.toleranceModifiers.ApplyTurn(); });
  ScheduleCouncil();
  gameState.lastTurnEventsPending = true;

  if (IsPlayerDefeated()) {
    AddTurnMessage(MessageCategory::Generic, {}, TurnMessageId::GameLost);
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

  FireRaceEvent("OnTurnEnding_PostProcessed", {{"turn", ToString(gameState.turn)}});
  UpdateAllTraffic();
  ForEachRace(TakeOverDesigns);
  ForEachRace(RebuildPresence);
  UpdateCommunicationGrid();
  ForEachPair([](const CRace& race, const CRace& other) {
    if (&race != &other) ShareIntelligence(race.raceId, other.raceId);
  });

  for (u32 id = 1; id <= planetCount; ++id) PlaceFinishedObjects(id);
  LandIdleSquadrons();
  for (u32 id = 1; id <= gameState.objectCount; ++id) {
    if (FindLiveObject(id)) SettleShipRecords(id);
  }
  SettleSupply();
  CountDownSuppliesAid();
  TellThatAllStarsAreExplored();

  ForEachRace([](CRace& race) { race.ProcessAiTurn(); });
  LandPendingTroops();
  ReportRaceDefeats(true);
  EndTacticalState();
  FireInOrbitEvents();

  SetScreen(Screen::BetweenPresentations);
  GetDoorSignals().presentationsDue.Emit();
  InitAppSignals().turnEnded.Emit(gameState.turn);
  FireRaceEvent("OnTurnEnded", {{"turn", ToString(gameState.turn)}});
}
