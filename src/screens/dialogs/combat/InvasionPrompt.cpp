// After a won combat over an open planet: whether the troops aboard land on it.
#include <algorithm>

#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "fleet/combat/CombatQueries.h"
#include "fleet/invasion/Troops.h"
#include "fleet/selection/ShipDataSource.h"
#include "fleet/selection/ShipFilters.h"
#include "fleet/selection/ShipGroups.h"
#include "fleet/ships/Strength.h"
#include "fleet/task_forces/Landings.h"
#include "fleet/task_forces/TaskForceHandle.h"
#include "foundation/Numbers.h"
#include "foundation/Signals.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/PlanetQueries.h"
#include "galaxy/Races.h"
#include "gui/controls/InterfaceButton.h"
#include "race/diplomacy/Relations.h"
#include "screens/common/PageTools.h"
#include "screens/dialogs/ManagedPages.h"

namespace managed_interface {

namespace {

struct InvasionOrder {
  std::vector<u32> taskForces;  // the player's and his allies', with troops aboard
  u32 planet = 0;               // 0 none
};

InvasionOrder FindInvasion() {
  std::vector<u32> attackers, defenders;
  InitViewSignals().survivingSides.Emit(attackers, defenders);
  InvasionOrder order;
  // Others who have fought beside him would land, but not fight for him.
  const auto fightsForPlayer = [](u32 ship) {
    return quorvex_helpers::AreAllied(GetPlayerId(), int(FindObject(ship)->owner));
  };
  order.taskForces = quorvex_helpers::GetShipTaskForceIds(
      ShipDataSource(attackers).Where(ship_filters::HasTroops()).Where(fightsForPlayer).Execute());
  order.planet = FindOpenPlanet(defenders);
  // Who is sent to invade another colony lands there at the end of the year, unless nobody else could land here. Who
  // was only passing by has fought for this one, and lands.
  const auto landsElsewhere = [&order](u32 taskForce) { return LandsElsewhere(taskForce, order.planet); };
  if (!std::ranges::all_of(order.taskForces, landsElsewhere)) std::erase_if(order.taskForces, landsElsewhere);
  return order;
}

bool ShowSummary(ManagedInterface& interface) {
  interface.Show(ManagedInterface::CombatResultSummary, 0.25f);
  return true;
}

bool LaunchInvasion(ManagedInterface& interface, const InvasionOrder& order) {
  for (const u32 taskForce : order.taskForces) quorvex_helpers::LandTroops(order.planet, taskForce);
  return ShowSummary(interface);
}

void ConfigureGroundForces(const GuiControl& page, const InvasionOrder& order) {
  const PLANET_DEF* planet = FindPlanet(order.planet);
  if (order.taskForces.empty() || !planet) return;
  // Wherever the ships are: unarmed ones flee from the planet's guns, and land all the same.
  u64 attackers = quorvex_helpers::SumAlliedTroops(order.planet, GetPlayerId());
  for (const u32 taskForce : order.taskForces)
    attackers += CountGroundTroops(nullptr, TaskForceHandle(taskForce).GetShipIds(), false, {});
  const auto tell = [](GalaxyTitle title, f64 troops) {
    return FormatString("%1%: %2%", GxyTitles[title], quorvex_helpers::FormatNumber(1, troops));
  };
  SetText(&page, "lblPlanetName", quorvex_helpers::GetPlanetName(order.planet));
  SetText(&page, "lblSub", GxyTitles[GalaxyTitle::GroundForces]);
  SetText(&page, "lblAttackers", tell(GalaxyTitle::Attackers, f64(attackers)));
  SetText(&page, "lblDefenders",
          tell(GalaxyTitle::Defenders, quorvex_helpers::SumAlliedTroops(order.planet, planet->owner)));
}

}  // namespace

bool ConfigureInvadeBombardPrompt(ManagedInterface& interface) {
  const InvasionOrder order = FindInvasion();
  const bool* enabled = interface.GetAttributes().Get<bool>("__COMBATDATA_INVADE_ENABLED__");
  if (GuiControl* invade = interface.FindPageControl<GuiControl>("btnInvade")) {
    SetClick(invade, [&interface, order](GuiControl*) { return LaunchInvasion(interface, order); });
    InterfaceButtonBuilder::SetEnabled(*invade, enabled && *enabled && order.planet != 0);
  }
  for (const char* name : {"btnEnd", "HeaderCloseButton"})
    SetClick(interface.FindPageControl<GuiControl>(name), [&interface](GuiControl*) { return ShowSummary(interface); });
  if (const auto page = interface.GetPage()) ConfigureGroundForces(*page, order);
  return true;
}

}  // namespace managed_interface
