#include "race/RaceEvents.h"

#include <memory>

#include "app/CAsh.h"
#include "data/RaceTemplates.h"
#include "data/TextTables.h"
#include "foundation/Events.h"
#include "foundation/Files.h"
#include "foundation/GameSettings.h"
#include "foundation/MessageLink.h"
#include "foundation/Random.h"
#include "foundation/Text.h"
#include "game/GameState.h"
#include "game/PlanetQueries.h"
#include "game/TurnMessages.h"
#include "race/BuildingPrices.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "screens/presentation/News.h"

u32 lastAccidentTurn = 2151;
bool accidentThisTurn = false;

namespace {
constexpr int accidentNews = 37;  // line of newsMsgs
}

void FireRaceEvent(const char* event, std::initializer_list<std::pair<const char*, std::string>> parameters) {
  if (!pAsh || !pAsh->eventManager) return;
  std::shared_ptr<ParameterList> list;
  MakeParameterList(list);
  for (const auto& [name, value] : parameters) list->SetRaw(name, value);
  FireQuestEvent(*pAsh->eventManager, event, list);
}

void CRace::FireBuildingUpgrade(u32 planetId, int building, int level) const {
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet) return;
  FireRaceEvent("OnBuildingUpgrade", {{"planetId", ToString(planetId)},
                                      {"owner", quorvex_helpers::RaceIdToScriptValue(planet->owner)},
                                      {"building", ToString(building)},
                                      {"level", ToString(level)}});
}

bool CRace::CheckConstructionAccident(u32 planetId, int building) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (accidentThisTurn || !planet || planet->owner != playerRaceId) return false;
  if (gameState.turn < lastAccidentTurn + 10 || building < 0 || building > 5) return false;
  if (quorvex_helpers::IsBuildingUnderCapacity(planetId, building)) return false;
  const int level = static_cast<int>(planet->facilityLevel[building]);
  if (level < 1 || RandomInt(0, 100) > 5) return false;

  const std::string text = FormatString(newsMsgs[accidentNews], quorvex_helpers::GetRaceName(planet->owner),
                                        quorvex_helpers::GetPlanetName(planetId),
                                        quorvex_helpers::GetPlanetFacilityName(building, level + 1));
  if (NewsItem* item = QueueNewsItem(3, "news_anchor.ogv", nullptr, nullptr, 0)) {
    item->mainDisplayPath = "misc/other_reports/constructionAccident.png";
    item->subDisplayPath = CombinePath(quorvex_helpers::GetRaceFolder(planet->owner), "emblem.dds");
    item->subDisplayRect = {0, 0, 256, 256};
    item->lines.push_back(text);
  }
  AddTurnMessage("Colony", MakePlanetLink(22, planetId), 96, text);
  lastAccidentTurn = gameState.turn;
  accidentThisTurn = true;
  return true;
}

void CRace::QueueTechReport(int kind, int field, int tech) const {
  int frequency = 0;
  if (pAsh->preferences) pAsh->preferences->GetInt("Preference_TechReportFrequency", frequency);
  if (frequency == 0 || (kind == 14 && frequency != 2)) return;
  TechReport report = {};
  report.kind = kind;
  report.raceId = playerRaceId;
  report.techField = field;
  report.techIndex = tech;
  pAsh->techReports.push_back(report);
}
