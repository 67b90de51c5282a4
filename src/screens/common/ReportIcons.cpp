#include "screens/common/ReportIcons.h"

#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "engine/ArtCells.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/PlanetQueries.h"
#include "gui/Textures.h"
#include "quest/QuestItems.h"
#include "race/CRace.h"
#include "screens/common/PlanetTexts.h"

static PlanetReportIcon MakeReport(ArtCell cell, const char* colour, const std::string& title,
                                   const std::string& body) {
  const IntRect rect = GetCell(cell);
  std::string text = FormatString("{font colour='%1%'}%2%{font colour='default'}", colour, title);
  if (!body.empty()) text += "``" + body;
  return {FindTexture("screens/interface/interface_components.tga"),
          {float(rect.left), float(rect.top), float(rect.right), float(rect.bottom)},
          text};
}

static PlanetReportIcon MakeReport(ArtCell cell, const char* colour, SurveyText title, const std::string& body) {
  return MakeReport(cell, colour, ReadText(planetViewSurveyText[title].name), body);
}

static void AddDeposit(const PLANET_DEF& planet, std::vector<PlanetReportIcon>& icons) {
  if (planet.deposit == Deposit::None) return;
  const std::string body = listSpecialsSurveyNames[planet.deposit];
  if (planet.deposit <= Deposit::LifeForms) {
    icons.push_back(MakeReport(ArtCell::ReportBiology, "ff00ff00", SurveyText::BiologicalTitle, body));
  } else if (planet.deposit <= Deposit::Gold) {
    icons.push_back(MakeReport(ArtCell::ReportMinerals, "ff1e90ff", SurveyText::MineralsTitle, body));
  } else {
    icons.push_back(MakeReport(ArtCell::ReportPlanet, "ffd2b48c", SurveyText::PlanetaryTitle, body));
  }
}

static void AddQuestItems(u32 planetId, std::vector<PlanetReportIcon>& icons) {
  const std::vector<QuestItem>* items = FindQuestItemList("planetary", ToString(planetId));
  if (!items || items->empty()) return;
  std::string body;
  for (const QuestItem& item : *items) body += (body.empty() ? "" : "`") + item.description;
  icons.insert(icons.begin(), MakeReport(ArtCell::ReportSpecial, "ffffd700", SurveyText::SpecialsTitle, body));
}

std::vector<PlanetReportIcon> BuildPlanetReportIcons(int race, u32 planetId, bool canSee, bool recompute) {
  const PLANET_DEF* planet = FindPlanet(planetId);
  const CRace* viewer = FindRace(race);
  if (!planet) return {};
  if (recompute) canSee = viewer && viewer->CanSeePlanetDetails(planetId);
  if (!canSee)
    return {MakeReport(ArtCell::ReportSurvey, "ffc00000", planetInfoTitles[PlanetInfoText::RequiresSurvey], "")};
  std::vector<PlanetReportIcon> icons;
  if (planet->specialId > Find::None || quorvex_helpers::IsSpecialPlanetType(planetId)) {
    icons.push_back(MakeReport(planet->specialId > Find::None ? ArtCell::ReportArchaeology : ArtCell::ReportPlanet,
                               "ffb8860b", SurveyText::ArchaeologicalTitle, DescribeSite(*planet)));
  }
  AddDeposit(*planet, icons);
  AddQuestItems(planetId, icons);
  return icons;
}
