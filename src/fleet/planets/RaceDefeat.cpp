// Races leave the game, and the player may lose it.
#include <algorithm>

#include "ai/BaseTactician.h"
#include "app/CAsh.h"
#include "data/races/RaceTemplates.h"
#include "data/texts/TextTables.h"
#include "foundation/Random.h"
#include "foundation/Screen.h"
#include "foundation/Text.h"
#include "galaxy/DoorSignals.h"
#include "galaxy/GameState.h"
#include "galaxy/RaceEvent.h"
#include "galaxy/Races.h"
#include "race/Arithmetic.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "race/news/News.h"
#include "race/news/TurnMessages.h"

using namespace quorvex_helpers;

namespace {

struct DefeatNews {
  NewsText firstText, lastText;
  const char* picture;  // null: the race's emblem alone
};
constexpr DefeatNews surrenderNews = {NewsText::FinallySurrendered, NewsText::AgreedToSurrender,
                                      "misc/defeat_reports/Surrender.png"};
constexpr DefeatNews bankruptcyNews = {NewsText::RaceFallen, NewsText::RaceFallen, nullptr};
constexpr DefeatNews destructionNews = {NewsText::RaceDestroyed, NewsText::RaceEliminated,
                                        "misc/defeat_reports/Destruction.png"};

const DefeatNews& GetDefeatNews(const CRace& race) {
  if (race.lossRecord.lossReason == LossReason::Treaty) return surrenderNews;
  return race.treasury < lowestTreasury ? bankruptcyNews : destructionNews;
}

// Empty when the defeat is no news.
std::string ReportDefeatInNews(const CRace& race) {
  if (race.lossRecord.lossReason == LossReason::Silent) return "";
  const DefeatNews& news = GetDefeatNews(race);
  const char* format = newsMsgs[NewsText(RandomInt(ToNumber(news.firstText), ToNumber(news.lastText)))];
  const std::string text =
      FormatString(format, race.governmentName, GetGovernmentName(int(race.lossRecord.lossCausedBy)));
  QueueRaceNews(NewsPriority::Defeat, race.raceId, news.picture, {text});
  return text;
}

void FireDefeatEvent(int race, LossReason type, const std::optional<std::string>& causedBy = {}) {
  FireRaceEvent("OnRaceDefeat", {{"race", ToString(race)}, {"causedBy", causedBy}, {"type", ToString(ToNumber(type))}});
}

void TakeFromList(int race) {
  u32* end = pAsh->raceIdList + pAsh->raceCount;
  u32* entry = std::find(pAsh->raceIdList, end, u32(race));
  std::swap(*entry, end[-1]);
  --pAsh->raceCount;
}

void ForgetRaceEverywhere(int race) {
  ForEachRace([race](CRace& other) {
    other.RelationsChange(race, Relation::Unknown);
    other.ForgetRace(race);
    if (other.tactician) other.tactician->RemoveRace(race);
  });
  for (u32 id = 1; id <= pAsh->planetCount; ++id) {
    planetTable[id - 1].troops[race] = planetTable[id - 1].previousTroops[race] = 0;
  }
}

}  // namespace

bool CAsh::DefeatRace(int race) {
  if (!IsRaceSlot(race)) return false;
  ForgetRaceEverywhere(race);
  for (u32 id = gameState.objectCount; id > 0; --id) {
    const OBJ_DEF* object = FindLiveObject(id);
    if (object && object->owner == u32(race) && object->shipType != ShipType::Probe) DestroyShip(id, 0, true);
  }
  if (!IsRaceListed(race)) return false;
  TakeFromList(race);
  FireDefeatEvent(race, LossReason::Silent);
  return true;
}

void CAsh::ReportRaceDefeats(bool fromEndOfTurn) {
  for (int id = 0; id < raceSlots; ++id) {
    CRace* race = races[id];
    if (!race || !raceEnabled[id] || !race->DefeatCheck() || race->lossRecord.defeatTurn >= 0) continue;
    if (fromEndOfTurn && id == GetPlayerId()) continue;
    race->lossRecord.defeatTurn = i32(gameState.turn);
    const std::string text = ReportDefeatInNews(*race);
    if (IsRaceListed(id)) DefeatRace(id);
    if (!text.empty())
      AddTurnMessage(MessageCategory::Generic, MakeScreenLink(Screen::Relations), TurnMessageId::RaceDefeated, text);
    FireDefeatEvent(id, race->lossRecord.lossReason, RaceIdToScriptValue(int(race->lossRecord.lossCausedBy)));
  }
}

void CAsh::OnPlayerDefeated() {
  newsQueue.clear();
  techReports.clear();
  ReportRaceDefeats(false);
  // Before the broadcast: with nothing to show it ends at once and asks what comes next.
  gameState.endingKind = playerRaceId == humanRace ? EndingKind::FinalDefeat : EndingKind::Done;
  gameState.creditsPending = true;
  gameState.gameOver = true;
  SetScreen(Screen::News);
  GetDoorSignals().playerDefeated.Emit();
}
