// Races leave the game, and the player may lose it.
#include <algorithm>

#include "ai/BaseTactician.h"
#include "app/CAsh.h"
#include "data/RaceTemplates.h"
#include "data/TextTables.h"
#include "foundation/Events.h"
#include "foundation/Files.h"
#include "foundation/Random.h"
#include "foundation/Screen.h"
#include "foundation/Text.h"
#include "game/GameState.h"
#include "game/TurnMessages.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "screens/presentation/News.h"

using namespace quorvex_helpers;

namespace {

constexpr u32 probeType = 11;
constexpr int humanRace = 4;
enum LossReason : u32 { surrender = 1, silent = 5 };

struct DefeatNews {
  int firstText, lastText;
  const char* picture;
};
constexpr DefeatNews surrenderNews = {42, 44, "misc/defeat_reports/Surrender.png"};
constexpr DefeatNews destructionNews = {32, 36, "misc/defeat_reports/Destruction.png"};

// Empty when the defeat is no news.
std::string ReportDefeatInNews(const CRace& race) {
  if (race.lossRecord.lossReason == silent) return "";
  const DefeatNews& news = race.lossRecord.lossReason == surrender ? surrenderNews : destructionNews;
  const char* format = newsMsgs[std::size_t(RandomInt(news.firstText, news.lastText))];
  const std::string text =
      FormatString(format, race.governmentName, GetGovernmentName(int(race.lossRecord.lossCausedBy)));
  NewsItem* item = QueueNewsItem(6, "news_anchor.ogv", nullptr, nullptr, 0);
  if (!item) return "";
  item->mainDisplayPath = news.picture;
  item->subDisplayPath = CombinePath(GetRaceFolder(race.raceId), "emblem.dds");
  item->subDisplayRect = {0, 0, 256, 256};
  item->lines.push_back(text);
  return text;
}

void FireDefeatEvent(const std::string& race, u32 type, const std::string* causedBy) {
  std::shared_ptr<ParameterList> parameters;
  MakeParameterList(parameters);
  parameters->SetRaw("race", race);
  if (causedBy) parameters->SetRaw("causedBy", *causedBy);
  parameters->SetRaw("type", ToString(type));
  FireQuestEvent(*pAsh->eventManager, "OnRaceDefeat", parameters);
}

bool IsListed(int race) {
  const u32* end = pAsh->raceIdList + pAsh->raceCount;
  return std::find<const u32*>(pAsh->raceIdList, end, u32(race)) != end;
}

void TakeFromList(int race) {
  u32* end = pAsh->raceIdList + pAsh->raceCount;
  u32* entry = std::find(pAsh->raceIdList, end, u32(race));
  std::swap(*entry, end[-1]);
  --pAsh->raceCount;
}

void ForgetRaceEverywhere(int race) {
  const std::vector<u32> listed(pAsh->raceIdList, pAsh->raceIdList + pAsh->raceCount);
  for (const u32 id : listed) {
    CRace& other = *pAsh->races[id];
    other.RelationsChange(race, RelationUnknown);
    other.ForgetRace(race);
    if (other.tactician) other.tactician->RemoveRace(race);
  }
  for (u32 id = 1; id <= pAsh->planetCount; ++id) {
    planetTable[id - 1].troops[race] = planetTable[id - 1].previousTroops[race] = 0;
  }
}

}  // namespace

bool CAsh::DefeatRace(int race) {
  if (race < 0 || race >= raceSlots) return false;
  ForgetRaceEverywhere(race);
  for (u32 id = gameState.objectCount; id > 0; --id) {
    const OBJ_DEF* object = FindLiveObject(id);
    if (object && object->owner == u32(race) && object->shipType != probeType) DestroyShip(id, 0, true);
  }
  if (!IsListed(race)) return false;
  TakeFromList(race);
  FireDefeatEvent(ToString(race), silent, nullptr);
  return true;
}

void CAsh::ReportRaceDefeats(bool fromEndOfTurn) {
  for (int id = 0; id < raceSlots; ++id) {
    CRace* race = races[id];
    if (!race || !raceEnabled[id] || !race->DefeatCheck() || race->lossRecord.defeatTurn >= 0) continue;
    if (fromEndOfTurn && id == int(playerRaceId)) continue;
    race->lossRecord.defeatTurn = i32(gameState.turn);
    const std::string text = ReportDefeatInNews(*race);
    if (IsListed(id)) DefeatRace(id);
    if (!text.empty()) AddTurnMessage("Generic", MakeScreenLink(28), 37, text);
    const std::string causedBy = RaceIdToScriptValue(int(race->lossRecord.lossCausedBy));
    FireDefeatEvent(ToString(id), race->lossRecord.lossReason, &causedBy);
  }
}

void CAsh::OnPlayerDefeated() {
  newsQueue.clear();
  techReports.clear();
  ReportRaceDefeats(false);
  // Before the broadcast: with nothing to show it ends at once and asks what comes next.
  gameState.endingKind = playerRaceId == humanRace ? 1 : 6;
  gameState.creditsPending = true;
  gameState.gameOver = true;
  SetScreen(23);
  BroadcastView();
}

void CAsh::RequestEncounterVideo(int race) {
  if (race < 0 || race >= raceSlots || race == humanRace) return;
  u8& state = gameState.encounterVideoState[race];
  if (state < 2) state = 1;
}
