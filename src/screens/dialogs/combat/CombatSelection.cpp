#include "screens/dialogs/combat/CombatSelection.h"

#include <algorithm>

#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "fleet/ships/ShipFacts.h"
#include "foundation/Log.h"
#include "foundation/Numbers.h"
#include "foundation/Signals.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "galaxy/PlanetQueries.h"
#include "galaxy/Races.h"
#include "gui/controls/Label.h"
#include "gui/tables/GridView.h"
#include "race/RaceNames.h"
#include "screens/common/PageTools.h"
#include "screens/dialogs/ManagedPages.h"

namespace managed_interface {

std::vector<CombatantGroup>* GetCombatantGroups() {
  const auto answer = InitViewSignals().pendingGroupsQuery.CallFirstSlot();
  return answer.empty ? nullptr : answer.value;
}

const CombatantGroup* FindCombatantGroup(unsigned index) {
  const auto* groups = GetCombatantGroups();
  return groups && index < groups->size() ? &(*groups)[index] : nullptr;
}

CombatSides::CombatSides(const CombatantGroup& group)
    : attacker(quorvex_helpers::GetObjectOwner(group.attackerShip)),
      defender(quorvex_helpers::GetObjectOwner(group.defenderShip)),
      player(GetPlayerId()),
      playerAttacks(group.attackers.contains(player)) {}

u32 FindPlanetAmong(const std::vector<u32>& ships) {
  for (const u32 id : ships) {
    const OBJ_DEF* object = FindObject(id);
    if (object && object->planetId != 0) return object->planetId;
  }
  return 0;
}

std::string GetPlaceTitle(const std::string& title, const SubSector& place) {
  const auto number = [](u32 value) { return quorvex_helpers::FormatNumber(1, value); };
  const std::string text = FormatString("%1% : %2%  %3%, %4%", title, GxyTitles[GalaxyTitle::Sector],
                                        number(place.sector), number(place.subSector));
  const u32 system = quorvex_helpers::GetSystemInSubSector(place.sector, place.subSector);
  return system ? FormatString("%1% - %2%", text, quorvex_helpers::GetSystemName(system)) : text;
}

CombatantGroup* GetSelectedCombatantGroup(const ManagedInterface& interface) {
  const auto* grid = interface.FindPageControl<GridView>("gvCombat");
  if (!grid) return nullptr;
  const std::shared_ptr<DataRow> selected = grid->GetSelectedRow(), row = selected ? selected : grid->GetFirstRow();
  const unsigned* index = row ? row->Get<unsigned>("__COMBATTANT_INDEX__") : nullptr;
  auto* groups = GetCombatantGroups();
  return index && groups && *index < groups->size() ? &(*groups)[*index] : nullptr;
}

// --- Texts

static std::string GetScenario(const CombatantGroup& group, const CombatSides& sides) {
  const std::string text =
      FormatString("%1% %2% %3%", quorvex_helpers::GetRacePluralName(sides.attacker), actionsText[ShipAction::Attack],
                   quorvex_helpers::GetRacePluralName(sides.defender));
  const u32 planet = FindPlanetAmong(group.defenders.at(sides.defender));
  return planet ? FormatString("%1% - %2%", text, quorvex_helpers::GetPlanetName(planet)) : text;
}

static void ReportMissingDefender(const CombatantGroup& group, int defender) {
  std::string listing;
  for (const auto& [race, ships] : group.defenders) {
    std::string ids;
    for (const u32 ship : ships) ids += "\n\t" + ToString(ship);
    listing += "\n\t" + FormatString("%1% - %2%", ToString(race), ids);
  }
  const std::string place = GetCellNumbers(group.location.sector, group.location.subSector);
  WriteLog(logs::errors,
           FormatString("Defender's Race %1% could not be found in the sector %3%'s combattants list:\n\t%2%",
                        ToString(defender), listing, place),
           true);
}

void ConfigureCombatPromptTitles(ManagedInterface& interface, unsigned groupIndex) {
  const CallStackMarker marker("managed_interface::ConfigureCombatPromptTitles", "managed_interface");
  const CombatantGroup* group = FindCombatantGroup(groupIndex);
  if (!group) return;
  const CombatSides sides(*group);
  if (!group->defenders.contains(sides.defender)) return ReportMissingDefender(*group, sides.defender);
  SetText(interface.GetPage().get(), "lblScenario", GetScenario(*group, sides));
  if (auto* question = interface.FindPageControl<Label>("lblInstructions")) {
    const bool assists = sides.player != sides.attacker && sides.player != sides.defender;
    const int leader = sides.playerAttacks ? sides.attacker : sides.defender;
    if (assists)
      question->SetText(FormatString(combatManagerText[CombatManagerText::AssistQuestion],
                                     quorvex_helpers::GetRacePluralName(leader)),
                        true);
    question->SetVisible(assists);
  }
  FitCombatPromptLayout(interface);
}

// --- Layout

void FitCombatPromptLayout(ManagedInterface& interface) {
  const auto page = interface.GetPage();
  auto* frame = interface.FindPageControl<Window>("wndCombatants");
  const auto* grid = interface.FindPageControl<GridView>("gvCombat");
  const auto* buttons = interface.FindPageControl<Window>("wndButtons");
  const auto* question = interface.FindPageControl<Label>("lblInstructions");
  if (!page || !frame || !grid || !buttons || !question) return;
  const float width =
      std::max({grid->GetWidth(), buttons->GetWidth(), question->GetPosition().x + question->GetWidth()});
  page->SetWidth(width + 20 * pageScale);
  frame->SetWidth(page->GetWidth());
  const auto header = page->GetHeader();
  if (header) header->SetWidth(page->GetWidth());
  const float height = grid->GetPosition().y + grid->GetHeight() + buttons->GetHeight() + 50 * pageScale +
                       (header ? header->GetHeight() : 0);
  page->SetHeight(height);
  frame->SetHeight(height);
}

bool ConfigureCombatSelectionPrompt(ManagedInterface& interface) {
  ConfigureCombatPromptButtons(interface, 0);
  ConfigureCombatants(interface);
  ConfigureCombatPromptTitles(interface, 0);
  const auto place = InitViewSignals().combatSubSectorQuery.CallFirstSlot();
  if (place.empty) return true;
  InitViewSignals().focusSubSector.Emit(place.value);
  SetText(interface.GetPage().get(), "Title", GetPlaceTitle(sv_miscText[SectorText::InCombat], place.value));
  return true;
}

}  // namespace managed_interface
