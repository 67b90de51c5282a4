// What the player decides about a combat: let it run, command it, keep out of it or run from it.
#include <cmath>
#include <set>

#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "fleet/objects/ObjectExtension.h"
#include "fleet/rounds/RoundCommands.h"
#include "fleet/selection/ShipDataSource.h"
#include "fleet/selection/ShipFilters.h"
#include "fleet/selection/ShipGroups.h"
#include "fleet/ships/ShipFacts.h"
#include "foundation/Guid.h"
#include "foundation/Log.h"
#include "foundation/Numbers.h"
#include "foundation/Signals.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/RaceEvent.h"
#include "galaxy/Races.h"
#include "gui/FadeTimes.h"
#include "gui/controls/CheckBox.h"
#include "gui/controls/InterfaceButton.h"
#include "gui/controls/Label.h"
#include "quest/QuestManager.h"
#include "race/RaceNames.h"
#include "screens/common/PageTools.h"
#include "screens/dialogs/combat/CombatSelection.h"
#include "screens/sector/SectorCamera.h"

namespace managed_interface {

namespace {

void StartCombat(const CombatantGroup& group, bool destroyColony) {
  const CombatantGroup chosen = group;  // the combat changes the list that it may lie in
  InitViewSignals().combatChosen.Emit(chosen, destroyColony);
}

std::vector<u32> GetPlayerShips(const CombatantGroup& group) {
  const int player = GetPlayerId();
  const auto& side = group.attackers.contains(player) ? group.attackers : group.defenders;
  const auto own = side.find(player);
  return own == side.end() ? std::vector<u32>{} : own->second;
}

std::vector<u32> GetFleeingShips(const std::vector<u32>& ships) {
  // Orbitals, planets, missiles and probes stay.
  return ShipDataSource(ships)
      .Where(ship_filters::IsNotDestroyed())
      .WhereNot(ship_filters::IsOfAnyType({ShipType::Shipyard, ShipType::Station, ShipType::Stargate, ShipType::Planet,
                                           ShipType::Missile, ShipType::Probe}))
      .WhereNot(quorvex_helpers::IsShipBusy)
      .Execute();
}

// --- Engage

void FollowPlayerShips(const CombatantGroup& group) {
  const std::vector<u32> ships = GetPlayerShips(group);
  const OBJ_DEF* first = ships.empty() ? nullptr : FindObject(ships.front());
  if (first) gameState.focusTaskForce = first->taskForceId;
}

void ShowBattlefield() {
  constexpr float start = 1, near = 2.5f, speed = 0.5f;
  SectorCamera* camera = pAsh->sectorCamera.get();
  if (!camera) return;
  if (std::abs(camera->zoom - start) > FloatEpsilon) camera->SetZoom(std::min(start, camera->maxZoom), false, 1);
  camera->SetZoom(near, true, speed);
}

// Quests wait for the player to meet their ships.
void TellQuestsOfOpponents(const CombatantGroup& group) {
  const std::vector<u32> all = JoinShipLists(quorvex_helpers::ObjectIdsToShipIds(group.defenders),
                                             quorvex_helpers::ObjectIdsToShipIds(group.attackers));
  const std::string player = quorvex_helpers::RaceIdToScriptValue(GetPlayerId());
  std::vector<std::string> guids;
  const ShipFilter isMajor = ship_filters::IsMajorRaceShip(), isProbe = ship_filters::IsOfType(ShipType::Probe);
  for (const u32 id : all)
    if (!isMajor(id) || isProbe(id)) guids.push_back(GuidToString(FindObject(id)->guid));
  std::set<std::string> shipGroups;
  for (const std::string& guid : guids) {
    FireRaceEvent("OnQuestMobEngaged", {{"race", player}, {"guid", guid}});
    const std::string shipGroup = pAsh->questManager->GetShipGroup(guid);
    if (!shipGroup.empty()) shipGroups.insert(shipGroup);
  }
  for (const std::string& shipGroup : shipGroups)
    FireRaceEvent("OnQuestMobEngaged", {{"race", player}, {"group", shipGroup}});
}

bool Engage(ManagedInterface& interface, const CombatantGroup& group, bool destroyColony) {
  FollowPlayerShips(group);
  TakeCommand();
  ShowBattlefield();
  StartCombat(group, destroyColony);
  interface.Hide(standardFade);
  TellQuestsOfOpponents(group);
  return true;
}

// --- The other three

bool AutoResolve(ManagedInterface& interface, const CombatantGroup& group, bool destroyColony) {
  StartCombat(group, destroyColony);
  interface.Hide(standardFade);
  SkipTacticalCombatToEnd();
  return true;
}

bool AskAgain(ManagedInterface& interface) {
  if (GuiControl* bar = interface.FindChild("wndButtons")) bar->SetEnabled(true);
  return true;
}

bool IgnoreSelected(ManagedInterface& interface) {
  CombatantGroup* selected = GetSelectedCombatantGroup(interface);
  if (!selected) return AskAgain(interface);
  CombatantGroup group = *selected;
  interface.Hide(0);
  const CombatSides sides(group);
  if (sides.player == sides.attacker) {
    InitViewSignals().combatDropped.Emit(group);
  } else {
    group.attackers.erase(sides.player);
    group.defenders.erase(sides.player);
    StartCombat(group, false);
  }
  SkipTacticalCombatToEnd();
  return true;
}

bool Flee(ManagedInterface& interface, const std::vector<u32>& ships) {
  const CombatantGroup* selected = GetSelectedCombatantGroup(interface);
  if (!selected) return AskAgain(interface);
  const CombatSides sides(*selected);
  InitViewSignals().combatDeclined.Emit(sides.player, sides.attacker);
  for (const u32 ship : GetFleeingShips(ships)) GetObjectExtension(ship).SetReady();
  StartCombat(*selected, false);
  interface.Hide(standardFade);
  SkipTacticalCombatToEnd();
  return true;
}

// A prompt gets one answer, though its buttons stay in sight while it fades. The next prompt has a new bar.
void SetDecision(GuiControl& bar, GuiControl* button, std::function<bool()> decide) {
  SetClick(button, [&bar, decide](GuiControl*) {
    if (!bar.IsEnabled()) return false;
    bar.SetEnabled(false);
    return decide();
  });
}

void ConfigureDestroyColony(const GuiControl& buttons, bool offered) {
  const OptionRow row = FindOptionRow(&buttons, "wndDestroyColony", ToUpperCopy(ordersText[Order::DestroyColony]));
  if (row.box) row.box->SetChecked(false, true);
  if (row.row) row.row->SetVisible(offered);
}

}  // namespace

void ConfigureCombatPromptButtons(ManagedInterface& interface, unsigned groupIndex) {
  const CallStackMarker marker("managed_interface::ConfigureCombatPromptButtons", "managed_interface");
  const CombatantGroup* found = FindCombatantGroup(groupIndex);
  GuiControl* buttons = interface.FindPageControl<GuiControl>("wndButtons");
  if (!found || !buttons) return;
  const CombatantGroup group = *found;
  const CombatSides sides(group);
  const std::vector<u32> defenders = quorvex_helpers::ObjectIdsToShipIds(group.defenders);
  const bool againstPlanet =
      !ShipDataSource(defenders).Where(ship_filters::IsOfType(ShipType::Planet)).Execute().empty();
  const std::vector<u32> own = GetPlayerShips(group);
  const bool canDestroy = !ShipDataSource(own).Where(ship_filters::CanAttackPlanets()).Execute().empty();
  ConfigureDestroyColony(*buttons, againstPlanet && sides.playerAttacks && canDestroy);

  const auto* option = FindIn<CheckBox>(buttons, "chkOption");
  const auto isDestroying = [option] { return option && option->IsChecked(); };
  SetDecision(*buttons, FindIn(buttons, "btnAutoResolve"),
              [&interface, group, isDestroying] { return AutoResolve(interface, group, isDestroying()); });
  SetDecision(*buttons, FindIn(buttons, "btnEngage"),
              [&interface, group, isDestroying] { return Engage(interface, group, isDestroying()); });
  GuiControl *ignore = FindIn(buttons, "btnIgnore"), *flee = FindIn(buttons, "btnFlee");
  SetDecision(*buttons, ignore, [&interface] {
    interface.deferredActions.push_back(IgnoreSelected);
    return true;
  });
  if (!ignore || !flee) return;
  if (GetFleeingShips(own).empty()) {
    InterfaceButtonBuilder::Disable(*flee);
  } else {
    SetDecision(*buttons, flee, [&interface, own] { return Flee(interface, own); });
    InterfaceButtonBuilder::Enable(*flee);
  }
  const bool isLeadDefender = sides.defender == sides.player && sides.attacker != sides.player;
  flee->SetVisible(isLeadDefender);
  ignore->SetVisible(!isLeadDefender);
}

}  // namespace managed_interface
