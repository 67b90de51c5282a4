// The second page of the customisation: ten aptitudes at three levels, and the special abilities.
#include <algorithm>

#include "data/AttributePointManager.h"
#include "data/TextTables.h"
#include "foundation/Colour.h"
#include "foundation/Text.h"
#include "gui/CheckBox.h"
#include "gui/ImageButton.h"
#include "gui/Label.h"
#include "gui/ManagedInterface.h"
#include "race/RaceNames.h"
#include "screens/setup/RacePageParts.h"
#include "screens/setup/RacePages.h"
#include "screens/setup/RaceTraits.h"

namespace {

constexpr u32 noAbility = 255;

RACE& WorkingRace() {
  return *raceConfiguration.workingRace.race;
}

u32 SnapToLevel(u32 value) {
  return value <= 25 ? 25 : value < 75 ? 50 : 75;
}

// Ships fight at their aptitude's own figure, the treasury and the workers at one that is raised.
std::string FormatEfficiency(std::size_t aptitude, u32 level) {
  constexpr std::size_t finance = 7, shipAttack = 8;
  const u32 raise = aptitude == finance ? 5 : aptitude >= shipAttack ? 0 : 50;
  const u32 figure = level + raise, base = 50 + raise;
  const std::string word = figure == base ? customizeRaceText[54] : ToString(figure * 100 / base) + "%";
  return FormatString(customizeRaceText[53], word);
}

void SetAptitudeIndicator(const CheckBox& box, u32 level) {
  auto* indicator = RacePagePart(box.GetParent()).Find<ImageButton>("imgIndicator");
  if (!indicator) return;
  const char* style = level <= 25 ? "imgAptitudePoor" : level < 75 ? "imgAptitudeAvg" : "imgAptitudeGood";
  const auto colour = ReadColourAttribute("colour", LayoutManager::Instance().GetStyle(style, "Image"));
  if (colour) indicator->SetColourAllStates(ToControlColour(colour->r, colour->g, colour->b));
}

void SetUpAptitudeBox(ManagedInterface& interface, const RacePagePart& row, std::size_t aptitude,
                      const AptitudeLevel& level) {
  auto* box = row.Find<CheckBox>(level.box);
  if (!box) return;
  const std::optional<int> value = GetAptitudeBoxValue(*box);
  const GenericCallback changed([&interface, box, aptitude, value](GuiControl*) {
    if (box->IsChecked() && value) {
      WorkingRace().*aptitudeRows[aptitude].value = static_cast<u32>(*value);
      SetAptitudeIndicator(*box, static_cast<u32>(*value));
    }
    interface.frameTasks.insert(managed_interface::RefreshPoints);
    return true;
  });
  box->SetValueChangedCallback(box->KeepCallback("__CHECKED_CHANGED_CALLBACK__", changed));
  const u32 current = SnapToLevel(WorkingRace().*aptitudeRows[aptitude].value);
  box->SetChecked(value && static_cast<u32>(*value) == current, false);
  if (box->IsChecked()) SetAptitudeIndicator(*box, current);

  const std::string help = std::string(aptitudeDescriptions[aptitude]) + "``" + FormatEfficiency(aptitude, level.value);
  const std::string key = row.GetRoot()->GetName() + level.box;
  box->SetTooltip(help, key, 300, 0.5f, 0.25f);
  box->SetDisabledTooltip(WithWarning(help, customizeRaceText[48]), key, 300, 0.5f, 0.25f);
}

void SetUpAptitudeRow(ManagedInterface& interface, const RacePagePart& page, std::size_t aptitude) {
  const RacePagePart row = page.Part("wndAptitude" + ToString(aptitude));
  if (!row.GetRoot()) return;
  row.SetText("lblAptitude", customizeRaceText[aptitudeRows[aptitude].caption]);
  for (const AptitudeLevel& level : aptitudeLevels) SetUpAptitudeBox(interface, row, aptitude, level);
}

// A cleared slot stays where it is.
void SetAbility(u32 ability, bool chosen) {
  u32(&slots)[20] = WorkingRace().specialAbilities;
  u32* slot = std::find(std::begin(slots), std::end(slots), ability);
  if (slot == std::end(slots)) slot = std::find(std::begin(slots), std::end(slots), noAbility);
  if (slot != std::end(slots)) *slot = chosen ? ability : noAbility;
}

bool SetUpSpecialAbility(ManagedInterface& interface, Window*, Label* label, CheckBox* box, int index) {
  const auto ability = static_cast<std::size_t>(index);
  const std::string help = quorvex_helpers::DescribeRaceTraits(index);
  for (GuiControl* control : {static_cast<GuiControl*>(box), static_cast<GuiControl*>(label)}) {
    // The slots share their controls' names.
    const std::string key = control->GetName() + ToString(ability);
    control->SetTooltip(help, key, 350 * pageScale, 0.5f, 0.25f);
    control->SetDisabledTooltip(WithWarning(help, customizeRaceText[48]), key, 350 * pageScale, 0.5f, 0.25f);
  }
  managed_interface::BindCheckBoxLabel(label, box);
  label->SetText(WithPrice(specialAbilitiesText[ability],
                           AttributePointManager::Instance().GetTraitCost("SpecialAbilities", index)));
  const auto& slots = WorkingRace().specialAbilities;
  box->SetValueChangedCallback(nullptr);
  box->SetChecked(std::find(std::begin(slots), std::end(slots), u32(index)) != std::end(slots), false);
  const GenericCallback toggled([&interface, box, index](GuiControl*) {
    SetAbility(static_cast<u32>(index), box->IsChecked());
    interface.frameTasks.insert(managed_interface::RefreshPoints);
    return true;
  });
  box->SetValueChangedCallback(box->KeepCallback("__checkedCb", toggled));
  interface.frameTasks.insert(managed_interface::RefreshPoints);
  return true;
}

}  // namespace

const AptitudeRow aptitudeRows[10] = {{"Farming", 6, &RACE::farmingAptitude},
                                      {"Industry", 7, &RACE::industryAptitude},
                                      {"Trade", 8, &RACE::tradeAptitude},
                                      {"Research", 9, &RACE::researchAptitude},
                                      {"BoardingCombat", 10, &RACE::boardingCombat},
                                      {"GroundCombat", 11, &RACE::groundCombat},
                                      {"Morale", 12, &RACE::morale},
                                      {"Finance", 13, &RACE::finance},
                                      {"ShipAttack", 14, &RACE::shipAttack},
                                      {"ShipDefense", 15, &RACE::shipDefense}};
const AptitudeLevel aptitudeLevels[3] = {{"chkPoor", 25}, {"chkAvg", 50}, {"chkGood", 75}};

std::optional<int> GetAptitudeBoxValue(const CheckBox& box) {
  const std::string* value = box.GetAttributes().Get<std::string>("value");
  return value ? std::optional(StringToInt(*value)) : std::nullopt;
}

namespace managed_interface {

void ForEachSpecialAbility(ManagedInterface& interface, bool deferred, const SpecialAbilityVisitor& visit) {
  constexpr int omniscient = 4;  // no race can choose it
  const RacePagePart page = GetCustomizePage(interface, 1);
  int ability = 0;
  for (int column = 0; column < 3; ++column) {
    const RacePagePart rows = page.Part("wndSpecialColumn" + ToString(column));
    for (int row = 0; row < 4; ++row, ++ability) {
      if (ability == omniscient) ++ability;
      const RacePagePart slot = rows.Part("wndSpecial" + ToString(row));
      const auto window =
          std::dynamic_pointer_cast<Window>(slot.GetRoot() ? slot.GetRoot()->shared_from_this() : nullptr);
      auto* box = slot.Find<CheckBox>("chkSpecial");
      auto* label = slot.Find<Label>("lblSpecial");
      if (!window || !box || !label) continue;
      if (!deferred) {
        visit(interface, window.get(), label, box, ability);
        continue;
      }
      // The page may be gone by then.
      interface.deferredActions.push_back(
          [visit, ability, box, label, slotWindow = std::weak_ptr<Window>(window)](ManagedInterface& host) {
            const auto alive = slotWindow.lock();
            return !alive || visit(host, alive.get(), label, box, ability);
          });
    }
  }
}

bool BuildTraitsPage(ManagedInterface& interface) {
  const RacePagePart page = GetCustomizePage(interface, 1);
  if (!page.GetRoot()) return true;
  SetTabCaption(page, customizeRaceText[34]);
  SetHomeworldPicture(interface, *page.GetRoot());
  for (std::size_t aptitude = 0; aptitude < std::size(aptitudeRows); ++aptitude)
    SetUpAptitudeRow(interface, page, aptitude);
  constexpr const char* levelLabels[] = {"lblPoor", "lblAvg", "lblGood"};
  for (std::size_t level = 0; level < std::size(levelLabels); ++level)
    page.SetText(levelLabels[level], aptitudeLevelNames[level]);
  page.SetText("lblAptitudesTitle", customizeRaceText[0]);
  ForEachSpecialAbility(interface, true, SetUpSpecialAbility);
  page.SetText("lblSpecialsTitle", customizeRaceText[5]);
  interface.frameTasks.insert(RefreshPoints);
  return true;
}

}  // namespace managed_interface
