// The planets of the systems that the player knows: what they are worth to his race, what was found on them, and a box
// that sends somebody to colonise them.
#include <limits>

#include "app/CAsh.h"
#include "data/races/RaceTables.h"
#include "data/texts/TextTables.h"
#include "fleet/planets/Colony.h"
#include "fleet/task_forces/TaskForceOrders.h"
#include "foundation/Colour.h"
#include "foundation/Log.h"
#include "foundation/Text.h"
#include "galaxy/DeveloperSwitches.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "galaxy/PlanetQueries.h"
#include "galaxy/Races.h"
#include "gui/FadeTimes.h"
#include "gui/ManagedInterface.h"
#include "gui/controls/CheckBox.h"
#include "quest/QuestItems.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "screens/common/PageTools.h"
#include "screens/common/PlanetTexts.h"
#include "screens/common/RaceColourText.h"
#include "screens/lists/grids/ManagementLists.h"

namespace managed_interface {

namespace {

using gridViewHelpers::IgnoreAttribute;
using gridViewHelpers::MakeItemCell;
using ManagementLists::ColonizerState;

// --- The box that colonises

std::string ExplainRefusal(ColonyObstacle obstacle) {
  const TooltipText reason = obstacle == ColonyObstacle::Owned           ? TooltipText::AlreadyColonized
                             : obstacle == ColonyObstacle::Uninhabitable ? TooltipText::TerraformingRequired
                                                                         : TooltipText::NoColonizer;
  return std::string(tooltipsText[TooltipText::UnableToColonize]) + std::string(tooltipsText[reason]);
}

// The rows are made anew at the next update, and every box with them.
void QueueGridLayout(ManagedInterface& interface) {
  interface.deferredActions.push_back([](ManagedInterface& shown) {
    if (auto* grid = dynamic_cast<GridView*>(shown.FindChild("gvPlanetList"))) grid->LayoutRows();
    return true;
  });
}

void OnColoniseChanged(ManagedInterface& interface, u32 planetId, bool wanted) {
  const int race = GetPlayerId();
  QueueGridLayout(interface);
  if (!wanted) {
    quorvex_helpers::CancelColoniseOrders(race, planetId);
  } else if (const u32 taskForce = quorvex_helpers::FindColoniseTaskForce(race, planetId, true)) {
    SetTaskForceOrder(taskForce, planetId, pAsh->races[race], Order::Colonize, 0);
  }
}

// Elsewhere in the row a click opens the planet's page. Here it is meant for the box, also for one that is grey.
void KeepClicksBesideBox(unsigned, const std::shared_ptr<DataRow>& row) {
  Window* const* window = row->Get<Window*>("__ROW_WINDOW__");
  const GuiControl* box = window && *window ? (*window)->FindChild("chkColonize") : nullptr;
  if (box) SetClick(box->GetParent(), [](GuiControl*) { return true; });
}

void BindColoniseCheckBox(ManagedInterface& interface, u32 planetId, GuiControl* control) {
  auto* box = dynamic_cast<CheckBox*>(control);
  const CRace* player = FindRace(GetPlayerId());
  if (!box || !player) return;
  const ColonizerState state = ManagementLists::GetColonizerState(planetId);
  box->SetEnabled(state != ColonizerState::None);
  box->SetChecked(state != ColonizerState::Available, false);
  if (!box->IsEnabled()) {
    constexpr float barelyThere = 30;  // its tick must not look like an order
    box->SetOpacity(barelyThere);
    box->SetDisabledTooltip(ExplainRefusal(FindColonyObstacle(*player, planetId)), "", std::nullopt, hoverDelay,
                            standardFade);
  }
  SetChange(box, [&interface, planetId](GuiControl* changed) {
    OnColoniseChanged(interface, planetId, static_cast<CheckBox*>(changed)->IsChecked());
  });
}

// --- Reports

struct Report {
  const char* icon;
  std::string title;
  u8 red, green, blue;
  const char* key;
};

void ShowReport(DataCell& cell, u32 planetId, const Report& report, const std::string& text) {
  ControlBinding& image = cell.bindings[report.icon];
  IgnoreAttribute(image, false);
  gridViewHelpers::ColourText(text, report.title, int(planetId), image, report.key, report.red / 255.0f,
                              report.green / 255.0f, report.blue / 255.0f, 1);
}

std::string GetReportTitle(SurveyText title) {
  return ReadText(planetViewSurveyText[title].name);
}

void ShowFind(DataCell& cell, u32 planetId, const PLANET_DEF& planet) {
  const bool present = planet.specialId > Find::None;
  if (!present && !quorvex_helpers::IsSpecialPlanetType(planetId)) return;
  const Report report{present ? "imgArchaeologicalReports" : "imgRuinsReports",
                      GetReportTitle(SurveyText::ArchaeologicalTitle),
                      184,
                      134,
                      11,
                      present ? "archaeologicalReport" : "ruinsReport"};
  ShowReport(cell, planetId, report, DescribeSite(planet));
}

void ShowDeposit(DataCell& cell, u32 planetId, const PLANET_DEF& planet) {
  if (planet.deposit == Deposit::None) return;
  const Report report =
      IsLiving(planet.deposit)
          ? Report{"imgBiologicalReports", GetReportTitle(SurveyText::BiologicalTitle), 0, 255, 0, "standardReport"}
      : IsMineral(planet.deposit)
          ? Report{"imgMineralReports", GetReportTitle(SurveyText::MineralsTitle), 30, 144, 255, "standardReport"}
          : Report{"imgPlanetaryReports", GetReportTitle(SurveyText::PlanetaryTitle), 210, 180, 140, "standardReport"};
  ShowReport(cell, planetId, report, listSpecialsSurveyNames[planet.deposit]);
}

void ShowQuestItems(DataCell& cell, u32 planetId) {
  const std::vector<QuestItem>* items = FindQuestItemList("planetary", ToString(planetId));
  if (!items || items->empty()) return;
  std::string text;
  for (const QuestItem& item : *items) text += (text.empty() ? "" : "`") + item.description;
  ShowReport(cell, planetId,
             {"imgSpecialReports", GetReportTitle(SurveyText::SpecialsTitle), 255, 215, 0, "specialReport"}, text);
}

DataCell MakeReportCell(u32 planetId, const PLANET_DEF& planet, bool visible) {
  DataCell cell = MakeItemCell(visitedPlanetList[PlanetColumnText::Reports]);
  if (!visible) {
    ShowReport(cell, planetId,
               {"imgRequireSurvey", planetInfoTitles[PlanetInfoText::RequiresSurvey], 192, 0, 0, "requiresSurvey"}, "");
    return cell;
  }
  ShowFind(cell, planetId, planet);
  ShowDeposit(cell, planetId, planet);
  ShowQuestItems(cell, planetId);
  return cell;
}

// --- The columns

DataCell MakeNameCell(u32 planetId, const PLANET_DEF& planet) {
  DataCell cell = MakeItemCell(quorvex_helpers::GetPlanetName(planetId));
  if (planet.owner < 0) return cell;
  ControlBinding& image = cell.bindings["imgOccupied"];
  IgnoreAttribute(image, false);
  image.properties["path"] = raceEmblemPaths[std::size_t(planet.owner)];
  const Colour colour = GetRaceTextColour(planet.owner);
  gridViewHelpers::ColourText(
      "", FormatString("%1% %2%", quorvex_helpers::GetRaceName(planet.owner), planetInfoTitles[PlanetInfoText::Planet]),
      int(planetId), image, "occupier", colour.r, colour.g, colour.b, colour.a);
  return cell;
}

DataCell MakeCapacityCell(const CRace& race, u32 planetId) {
  const u32 capacity = GetCapacityInTheEnd(race, planetId);
  if (capacity == 0) return MakeItemCell(planetMiscTitles[PlanetMiscText::Uninhabitable], {}, "0");
  DataCell cell = MakeItemCell(ToString(u64{capacity} * 1000), FormatNumberText, ToString(capacity));
  if (IsCapacityOfTerraforming(race, planetId)) {
    gridViewHelpers::SetControlHandler(cell.bindings["lblItem"], [](GuiControl* label) {
      label->SetTooltip(planetMiscTitles[PlanetMiscText::AfterTerraforming], {}, std::nullopt, hoverDelay,
                        standardFade);
    });
  }
  return cell;
}

struct KnownPlanet {
  ManagedInterface& interface;
  const CRace& race;
  u32 planetId;
  const PLANET_DEF& planet;
  bool surveyed;
};

DataCell MakeResourcesCell(const KnownPlanet& p) {
  if (p.surveyed) {
    return MakeItemCell(planetResources[p.planet.mineralRichness], {}, ToString(p.planet.mineralRichness));
  }
  return MakeItemCell(planetInfoTitles[PlanetInfoText::ResourcesRequireSurvey], {},
                      ToString(std::numeric_limits<i32>::max()));
}

DataCell MakeColoniseCell(const KnownPlanet& p) {
  DataCell cell = MakeItemCell(visitedPlanetList[PlanetColumnText::Colonize]);
  gridViewHelpers::SetControlHandler(
      cell.bindings["chkColonize"],
      [&interface = p.interface, id = p.planetId](GuiControl* box) { BindColoniseCheckBox(interface, id, box); });
  return cell;
}

std::vector<ListColumn<KnownPlanet>> GetPlanetColumns() {
  const auto& info = planetInfoTitles;
  const auto& own = visitedPlanetList;
  const SortPredicate number = MakeSort(gridViewHelpers::NumericSort());
  std::vector<ListColumn<KnownPlanet>> columns{
      {colonyListColumnNames[ColonyColumnText::Name],
       {},
       [](const KnownPlanet& p) { return MakeNameCell(p.planetId, p.planet); }},
      {info[PlanetInfoText::Type], number,
       [](const KnownPlanet& p) {
         return MakeItemCell(planetTypes[p.planet.climate], {}, ToString(ToNumber(p.planet.climate)));
       }},
      {own[PlanetColumnText::Size], number,
       [](const KnownPlanet& p) { return MakeItemCell(planetSizes[p.planet.size], {}, ToString(p.planet.size)); }},
      {info[PlanetInfoText::Resources], number, MakeResourcesCell},
      {info[PlanetInfoText::CapacityColumn], number,
       [](const KnownPlanet& p) { return MakeCapacityCell(p.race, p.planetId); }},
      {own[PlanetColumnText::Reports], MakeSort(ManagementLists::PlanetaryReportSort()),
       [](const KnownPlanet& p) { return MakeReportCell(p.planetId, p.planet, p.surveyed); }},
      {own[PlanetColumnText::Star],
       {},
       [](const KnownPlanet& p) { return MakeItemCell(quorvex_helpers::GetSystemName(p.planet.starId)); }},
      {own[PlanetColumnText::Colonize], MakeSort(ManagementLists::ColonizableSort()), MakeColoniseCell},
      {own[PlanetColumnText::Locate], {}, [](const KnownPlanet& p) { return MakeLocateCell(p.planetId); }},
  };
  for (auto& column : columns) column.title = ToUpperCopy(column.title);
  return columns;
}

}  // namespace

bool ConfigurePlanetList(ManagedInterface& interface) {
  const CallStackMarker marker("managed_interface::ConfigurePlanetList", "ManagedInterface_ManagementLists");
  GridView* grid = FindListGrid(interface, "gvPlanetList");
  const CRace* race = FindRace(GetPlayerId());
  if (!grid || !race) return true;
  const auto table = std::make_shared<DataTable>();
  const auto columns = GetPlanetColumns();
  AddListColumns(*table, columns);
  const bool showAll = IsDeveloperSwitchOn(DeveloperSwitch::ShowAllStars);
  for (u32 id = 1; const STAR_DEF* star = FindStar(id); ++id) {
    if (!showAll && !race->systems[id - 1].known) continue;
    for (const u32 planetId : PlanetsOf(*star)) {
      const PLANET_DEF* planet = FindPlanet(planetId);
      if (!planet || planet->climate == Climate::GasGiant) continue;
      const bool surveyed = showAll || race->CanSeePlanetDetails(planetId);
      SetRowPlanet(AddListRow(*table, columns, {interface, *race, planetId, *planet, surveyed}), planetId);
    }
  }
  grid->SetSelectionChangedHandler(OpenPlanetOfRow);
  grid->rowCreated = KeepClicksBesideBox;
  ShowListTable(*grid, table);
  return true;
}

}  // namespace managed_interface
