#include "race/building/Accidents.h"

#include "data/texts/TextTables.h"
#include "foundation/MessageLink.h"
#include "foundation/Random.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/PlanetQueries.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "race/building/BuildingPrices.h"
#include "race/news/News.h"
#include "race/news/TurnMessages.h"

u32 lastAccidentTurn = firstYear;

bool CRace::CheckConstructionAccident(u32 planetId, Facility facility) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  if (!planet || planet->owner != playerRaceId) return false;
  if (gameState.turn < lastAccidentTurn + 10 || !IsFacility(facility)) return false;
  if (quorvex_helpers::IsBuildingDamaged(planetId, facility)) return false;
  const int level = int(planet->facilityLevel[facility]);
  if (level < 1 || RandomInt(0, 100) > 5) return false;

  const std::string text = FormatString(
      newsMsgs[NewsText::IndustrialAccident], quorvex_helpers::GetRaceName(planet->owner),
      quorvex_helpers::GetPlanetName(planetId), quorvex_helpers::GetPlanetFacilityName(facility, level + 1));
  QueueRaceNews(NewsPriority::Event, planet->owner, "misc/other_reports/constructionAccident.png", {text});
  AddTurnMessage(MessageCategory::Colony, MakePlanetLink(Screen::Planet, planetId), TurnMessageId::MinorNotice, text);
  lastAccidentTurn = gameState.turn;
  return true;
}
