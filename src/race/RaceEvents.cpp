#include "race/RaceEvents.h"

#include "app/CAsh.h"
#include "data/races/RaceTemplates.h"
#include "data/texts/TextTables.h"
#include "foundation/Files.h"
#include "foundation/GameSettings.h"
#include "foundation/MessageLink.h"
#include "foundation/Random.h"
#include "foundation/Text.h"
#include "game/GameState.h"
#include "game/News.h"
#include "game/PlanetQueries.h"
#include "game/RaceEvent.h"
#include "game/turn/TurnMessages.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "race/building/BuildingPrices.h"

u32 lastAccidentTurn = firstYear;
bool accidentThisTurn = false;

void CRace::FireBuildingUpgrade(u32 planetId, Building building, int level) const {
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet) return;
  FireRaceEvent("OnBuildingUpgrade", {{"planetId", ToString(planetId)},
                                      {"owner", quorvex_helpers::RaceIdToScriptValue(planet->owner)},
                                      {"building", ToString(ToNumber(building))},
                                      {"level", ToString(level)}});
}

bool CRace::CheckConstructionAccident(u32 planetId, Facility facility) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (accidentThisTurn || !planet || planet->owner != playerRaceId) return false;
  if (gameState.turn < lastAccidentTurn + 10 || !IsFacility(facility)) return false;
  if (quorvex_helpers::IsBuildingUnderCapacity(planetId, facility)) return false;
  const int level = int(planet->facilityLevel[facility]);
  if (level < 1 || RandomInt(0, 100) > 5) return false;

  const std::string text = FormatString(
      newsMsgs[NewsText::IndustrialAccident], quorvex_helpers::GetRaceName(planet->owner),
      quorvex_helpers::GetPlanetName(planetId), quorvex_helpers::GetPlanetFacilityName(facility, level + 1));
  if (NewsItem* item = QueueNewsItem(NewsPriority::Event, "news_anchor.ogv", NewsContent::Pictures)) {
    item->mainDisplayPath = "misc/other_reports/constructionAccident.png";
    item->subDisplayPath = CombinePath(quorvex_helpers::GetRaceFolder(planet->owner), "emblem.dds");
    item->subDisplayRect = {0, 0, 256, 256};
    item->lines.push_back(text);
  }
  AddTurnMessage("Colony", MakePlanetLink(Screen::Planet, planetId), TurnMessageId::MinorNotice, text);
  lastAccidentTurn = gameState.turn;
  accidentThisTurn = true;
  return true;
}

void CRace::QueueTechReport(TurnMessageId kind, ResearchField field, int tech) const {
  int frequency = 0;
  if (pAsh->preferences) pAsh->preferences->GetInt("Preference_TechReportFrequency", frequency);
  if (frequency == 0 || (kind == TurnMessageId::TechImproved && frequency != 2)) return;
  TechReport report = {};
  report.kind = kind;
  report.raceId = playerRaceId;
  report.techField = field;
  report.techIndex = tech;
  pAsh->techReports.push_back(report);
}
