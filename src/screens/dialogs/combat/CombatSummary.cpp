// How a combat ended for the player, and what each race on either side has lost and kept.
#include <algorithm>

#include "app/CAsh.h"
#include "data/races/RaceTables.h"
#include "data/texts/TextTables.h"
#include "fleet/combat/CombatInstance.h"
#include "fleet/rounds/TacticalRound.h"
#include "foundation/Signals.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "gui/controls/Label.h"
#include "gui/tables/GridView.h"
#include "race/RaceNames.h"
#include "screens/common/PageTools.h"
#include "screens/dialogs/ManagedPages.h"
#include "screens/dialogs/combat/CombatSelection.h"
#include "screens/dialogs/combat/CombatSummaryItems.h"

namespace managed_interface::combat_summary {

namespace {

bool Contains(const std::vector<int>& races, u32 owner) {
  return std::ranges::find(races, int(owner)) != races.end();
}

bool IsPlayerAttacker(const CombatResults& results) {
  return Contains(results.attackerRaces, pAsh->playerRaceId);
}

// Planets without weapons don't hold a battlefield.
bool HoldsBattlefield(const OBJ_DEF& object) {
  if (object.shipType != ShipType::Planet) return true;
  for (int slot = 0; slot < weaponSlots; ++slot)
    if (object.weaponComponent[slot] != WeaponTech::None && object.weaponState[slot] != ComponentState::Destroyed)
      return true;
  return false;
}

struct SideOutcome {
  bool holds = false, retreated = false;
};

SideOutcome GetOutcome(const CombatResults& results, const std::vector<int>& side) {
  SideOutcome outcome;
  outcome.holds = std::ranges::any_of(results.survivors, [&](const OBJ_DEF& object) {
    return Contains(side, object.owner) && HoldsBattlefield(object);
  });
  outcome.retreated = !outcome.holds && std::ranges::any_of(results.retreated, [&](u32 id) {
    const OBJ_DEF* ship = FindObject(id);
    return ship && Contains(side, ship->owner);
  });
  return outcome;
}

void ConfigureResultLabels(const CombatResults& results, const GuiControl& window) {
  SideOutcome own = GetOutcome(results, results.attackerRaces), enemy = GetOutcome(results, results.defenderRaces);
  if (!IsPlayerAttacker(results)) std::swap(own, enemy);
  auto* retreat = FindIn<Label>(&window, "lblRetreat");
  if (retreat) retreat->SetVisible(false);
  const bool draw = own.holds == enemy.holds && (own.holds || (!own.retreated && !enemy.retreated));
  const char* result = draw ? combatManagerText[CombatManagerText::Draw]
                            : orbitalOptionsText[own.holds ? OrbitalOptionText::Victory : OrbitalOptionText::Defeat];
  SetText(&window, "lblResult", FormatString("%1%!", result));
  if (draw || !retreat || (!own.retreated && !enemy.retreated)) return;
  retreat->SetText(combatManagerText[own.retreated ? CombatManagerText::WeRetreated : CombatManagerText::TheyRetreated],
                   true);
  retreat->SetVisible(true);
}

void FillSideGrid(GridView& grid, const std::vector<int>& side, const ItemSets& losses, const ItemSets& survivors) {
  const auto table = std::make_shared<DataTable>();
  for (const char* title : {customizeRaceText[RaceText::Government], ""})
    gridViewHelpers::AddHeaderColumn(*table, title).Set("__sorting__", MakeSort(gridViewHelpers::NullSort()));
  for (const int race : side) {
    const std::string name =
        race < raceSlots ? quorvex_helpers::GetGovernmentName(race) : quorvex_helpers::GetRacePluralName(race);
    DataCell about = gridViewHelpers::MakeItemCell(name), items = gridViewHelpers::MakeItemCell("Items");
    about.bindings["lblGovName"].properties["text"] = name;
    gridViewHelpers::SetControlHandler(about.bindings["lblGovName"],
                                       [](GuiControl* label) { label->SetAllowTruncation(true); });
    about.bindings["imgRace"].properties["path"] = raceEmblemPaths[std::size_t(race)];
    FillItemSet(items, "wndItemSet0", losses, race, combatManagerText[CombatManagerText::Losses]);
    FillItemSet(items, "wndItemSet1", survivors, race, combatManagerText[CombatManagerText::Survivors]);
    table->rows.AddNew()->AddCell(about)->AddCell(items);
  }
  grid.table = table;
  grid.LayoutRows();
}

void FitGroupToGrid(GuiControl& group, const GuiControl& grid) {
  group.SetHeight(grid.GetPosition().y + grid.GetHeight() + 5 * pageScale);
}

void ConfigureGroups(const CombatResults& results, GuiControl& window) {
  const ItemSets losses = CollectLosses(results), survivors = CollectSurvivors(results);
  constexpr u32 ownBorder = 0x97c0e3;
  GuiControl* groups[] = {FindIn(&window, "wndGroup0"), FindIn(&window, "wndGroup1")};
  const GuiControl* close = FindIn(&window, "btnClose");
  if (!groups[0] || !groups[1] || !close) return;
  for (int i = 0; i < 2; ++i) {
    GuiControl& group = *groups[i];
    group.SetBorderSize(1);
    if (IsPlayerAttacker(results) == (i == 0)) group.SetBorderColour(ownBorder);
    SetText(&group, "lblTitle", GxyTitles[i == 0 ? GalaxyTitle::Attackers : GalaxyTitle::Defenders]);
    auto* grid = FindIn<GridView>(&group, "gvResults");
    if (!grid) return;
    FillSideGrid(*grid, i == 0 ? results.attackerRaces : results.defenderRaces, losses, survivors);
    FitGroupToGrid(group, *grid);
  }
  const float below = groups[0]->GetPosition().y + groups[0]->GetHeight() + 5 * pageScale;
  groups[1]->SetPosition(groups[1]->GetPosition().x, below);
  window.SetHeight(below + groups[1]->GetHeight() + 10 * pageScale + close->GetHeight() - close->GetPosition().y);
}

bool CloseSummary(ManagedInterface& interface) {
  EndPause();
  interface.Hide(0.25f);
  return true;
}

}  // namespace

}  // namespace managed_interface::combat_summary

bool managed_interface::ConfigureCombatResultSummary(ManagedInterface& interface) {
  using namespace combat_summary;
  auto* window = interface.FindPageControl<Window>("wndResults");
  if (!window) return true;
  const auto close = [&interface](GuiControl*) { return CloseSummary(interface); };
  SetClick(FindIn(window, "btnClose"), close);
  SetClick(FindIn(window, "HeaderCloseButton"), close);
  // The combat ends when the player has read of it, whatever takes the page's place.
  window->SetFadeOutHook([](GuiControl*) { InitViewSignals().endCombat.Emit(); });
  const auto place = InitViewSignals().combatSubSectorQuery.CallFirstSlot();
  SetText(window, "Title", GetPlaceTitle(combatManagerText[CombatManagerText::CombatResult], place.value));
  CombatResults results;
  InitViewSignals().combatResults.Emit(results);
  ConfigureResultLabels(results, *window);
  ConfigureGroups(results, *window);
  return true;
}
