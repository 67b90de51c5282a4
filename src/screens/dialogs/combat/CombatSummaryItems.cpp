#include "screens/dialogs/combat/CombatSummaryItems.h"

#include <functional>

#include "data/texts/TextTables.h"
#include "foundation/Numbers.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/PlanetQueries.h"
#include "gui/GuiControl.h"
#include "gui/tables/DataTable.h"

namespace managed_interface::combat_summary {

namespace {

constexpr Facility buildingOrder[] = {Facility::Farming,  Facility::Trade,      Facility::Research,
                                      Facility::Industry, Facility::Settlement, Facility::Entertainment};
constexpr Defence defenceOrder[] = {Defence::Missiles, Defence::Barracks, Defence::Beams};
constexpr ShipType shipOrder[] = {ShipType::Scout,   ShipType::Transport, ShipType::Cruiser,  ShipType::Mothership,
                                  ShipType::Station, ShipType::Shipyard,  ShipType::Stargate, ShipType::Probe};
constexpr auto buildingIcons =
    ListAllCodes<ByFacility<const char*>>("trade", "farming", "research", "Industry", "government", "entertainment");
constexpr auto defenceIcons = ListAllCodes<ByDefence<const char*>>("missiledefence", "beamdefence", "barracks");

std::string GetListIcon(const char* name) {
  return FormatString("screens/interface/ListIcons/%1%.png", name);
}

std::string GetShipTypeIcon(ShipType type) {
  constexpr const char* icons[] = {"shipqueueSmall", "shipqueueMed", "shipqueueLarge", "shipqueueHuge",
                                   "shipyard",       "spacestation", "stargate"};
  if (type == ShipType::Probe) return "races\\race06\\ships\\thumbs\\PR0000.tga";
  return ToNumber(type) < std::size(icons) ? GetListIcon(icons[ToNumber(type)]) : "";
}

// --- Collecting

PLANET_DEF WithDisplayName(const PLANET_DEF& planet, u32 id) {
  PLANET_DEF named = planet;
  if (!named.name[0]) CopyText(named.name, quorvex_helpers::GetPlanetName(id));
  return named;
}

// What the planet has more of in the first record than in the second.
void AddDifference(ItemSets& sets, const PLANET_DEF& more, const PLANET_DEF& less) {
  for (const Facility kind : buildingOrder)
    if (more.facilityLevel[kind] > less.facilityLevel[kind])
      sets.buildings.push_back({more, BuildingOf(kind), more.facilityLevel[kind]});
  for (const Defence kind : defenceOrder)
    if (more.defenceLevel[kind] > less.defenceLevel[kind])
      sets.defences.push_back({more, BuildingOf(kind), more.defenceLevel[kind]});
  if (more.population > less.population) sets.population.push_back({more, {}, more.population - less.population});
}

// --- Slots

// Ten things and more stand in two rows, filled in turn.
class SlotCursor {
 public:
  SlotCursor(DataCell& cell, const std::string& setName, bool split) : cell_(cell), set_(setName), split_(split) {}

  void Add(const std::string& icon, std::size_t count, const std::string& tooltip) {
    if (count == 0) return;
    const bool top = !split_ || position_ % 2 == 0;
    const std::size_t index = split_ ? position_ / 2 : position_;
    const std::string path = set_ + (top ? "/wndItemTop" : "/wndItemBottom") + ToString(index);
    ControlBinding& slot = cell_.bindings[path];
    gridViewHelpers::IgnoreAttribute(slot, false);
    gridViewHelpers::SetControlHandler(slot, [tooltip, path](GuiControl* control) {
      control->SetTooltip(tooltip, path + tooltip, std::nullopt, 0.5f, 0.25f);
    });
    cell_.bindings[path + "/imgItem"].properties["path"] = icon;
    ControlBinding& number = cell_.bindings[path + "/lblCount"];
    number.properties["text"] = ToString(count);
    gridViewHelpers::IgnoreAttribute(number, count == 1);
    ++position_;
  }

 private:
  DataCell& cell_;
  std::string set_;
  bool split_;
  std::size_t position_ = 0;
};

template <class Record>
std::string JoinNames(const std::vector<Record>& records) {
  std::string text;
  for (const Record& record : records) text += (text.empty() ? "" : "`") + ReadText(record.name);
  return text;
}

template <class Record, class Owner>
std::vector<Record> OfRace(const std::vector<Record>& records, int race, Owner owner) {
  std::vector<Record> own;
  for (const Record& record : records)
    if (int(owner(record)) == race) own.push_back(record);
  return own;
}

}  // namespace

ItemSets CollectLosses(const CombatResults& results) {
  ItemSets sets;
  sets.ships = results.destroyed;
  for (const OwnerChangeRecord& change : results.ownerChanges) sets.ships.push_back(change.record);
  for (const auto& [id, unnamed] : results.planets) {
    const PLANET_DEF* now = FindPlanet(id);
    if (!now) continue;
    const PLANET_DEF before = WithDisplayName(unnamed, id);
    if (now->owner != before.owner) {
      sets.planets.push_back(before);
    } else {
      AddDifference(sets, before, *now);
    }
  }
  return sets;
}

ItemSets CollectSurvivors(const CombatResults& results) {
  ItemSets sets;
  for (const auto& [id, unnamed] : results.planets) {
    const PLANET_DEF* now = FindPlanet(id);
    if (!now) continue;
    const PLANET_DEF before = WithDisplayName(unnamed, id);
    if (now->owner == before.owner) sets.planets.push_back(before);
    AddDifference(sets, WithDisplayName(*now, id), PLANET_DEF{});
  }
  sets.ships = results.survivors;
  for (const u32 id : results.retreated)
    if (const OBJ_DEF* ship = FindObject(id)) sets.ships.push_back(*ship);
  return sets;
}

void FillItemSet(DataCell& cell, const std::string& setName, const ItemSets& sets, int race, const std::string& title) {
  const auto ofPlanet = [](const PlanetItem& item) { return item.planet.owner; };
  const auto ships = OfRace(sets.ships, race, [](const OBJ_DEF& ship) { return ship.owner; });
  const auto planets = OfRace(sets.planets, race, [](const PLANET_DEF& planet) { return planet.owner; });
  const auto buildings = OfRace(sets.buildings, race, ofPlanet), defences = OfRace(sets.defences, race, ofPlanet),
             population = OfRace(sets.population, race, ofPlanet);
  std::vector<std::vector<OBJ_DEF>> kinds;
  for (const ShipType type : shipOrder) {
    auto kind = OfRace(ships, int(type), [](const OBJ_DEF& ship) { return ship.shipType; });
    if (!kind.empty()) kinds.push_back(std::move(kind));
  }
  const std::size_t total = kinds.size() + planets.size() + buildings.size() + defences.size() + population.size();
  ControlBinding& heading = cell.bindings[setName + "/lblTitle"];
  heading.properties["text"] = title;
  gridViewHelpers::IgnoreAttribute(heading, total == 0);

  constexpr std::size_t oneRow = 10;
  SlotCursor slots(cell, setName, total >= oneRow);
  for (const auto& kind : kinds) slots.Add(GetShipTypeIcon(kind.front().shipType), kind.size(), JoinNames(kind));
  slots.Add(GetListIcon("colony_type/world"), planets.size(), JoinNames(planets));
  const auto tell = [](const PlanetItem& item, const std::string& what) {
    return FormatString("%1%: %2%", ReadText(item.planet.name), what);
  };
  for (const PlanetItem& item : buildings)
    slots.Add(GetListIcon(buildingIcons[FacilityOf(item.kind)]), 1,
              tell(item, quorvex_helpers::GetPlanetFacilityName(FacilityOf(item.kind), int(item.level))));
  for (const PlanetItem& item : defences)
    slots.Add(GetListIcon(defenceIcons[DefenceOf(item.kind)]), 1,
              tell(item, quorvex_helpers::GetPlanetDefenceName(DefenceOf(item.kind), int(item.level))));
  for (const PlanetItem& item : population)
    slots.Add("misc/population.png", 1,
              FormatString("%3% %1%: %2%", planetInfoTitles[PlanetInfoText::Population], ReadText(item.planet.name),
                           quorvex_helpers::FormatNumber(1, item.level * 1000.0)));
}

}  // namespace managed_interface::combat_summary
