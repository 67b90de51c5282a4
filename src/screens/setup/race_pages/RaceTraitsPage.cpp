// The second page of the customisation: ten aptitudes at three levels, and the special abilities.
#include "screens/setup/race_pages/RaceTraitsPage.h"

#include <algorithm>

#include "data/races/Aptitudes.h"
#include "data/races/AttributePointManager.h"
#include "data/texts/TextTables.h"
#include "foundation/Colour.h"
#include "foundation/Text.h"
#include "gui/FadeTimes.h"
#include "gui/Handlers.h"
#include "gui/ManagedInterface.h"
#include "gui/controls/CheckBox.h"
#include "gui/controls/ImageButton.h"
#include "gui/controls/Label.h"
#include "race/RaceNames.h"
#include "screens/setup/race_pages/RaceConfiguration.h"
#include "screens/setup/race_pages/RacePageParts.h"

namespace {

u32 SnapToLevel(u32 value) {
  return value <= 25 ? 25 : value < 75 ? 50 : 75;
}

// The aptitude is only a part of what it changes, and a small one of how often ships hit and are hit.
std::string FormatEfficiency(std::size_t aptitude, u32 level) {
  const RaceText kind = aptitudes[aptitude].caption;
  const u32 raise = kind == RaceText::Finance                                       ? 5
                    : kind == RaceText::ShipAttack || kind == RaceText::ShipDefense ? 200
                                                                                    : 50;
  const u32 figure = level + raise, base = 50 + raise;
  const std::string word = figure == base ? customizeRaceText[RaceText::Base] : ToString(figure * 100 / base) + "%";
  return FormatString(customizeRaceText[RaceText::Efficiency], word);
}

void SetAptitudeIndicator(const CheckBox& box, u32 level) {
  auto* indicator = RacePagePart(box.GetParent()).Find<ImageButton>("imgIndicator");
  if (!indicator) return;
  const char* style = level <= 25 ? "imgAptitudePoor" : level < 75 ? "imgAptitudeAvg" : "imgAptitudeGood";
  const auto colour = ReadColourAttribute("colour", LayoutManager::Instance().GetStyle(style, "Image"));
  if (colour) indicator->SetColourAllStates(ToControlColour(colour->r, colour->g, colour->b));
}

void SetupAptitudeCheckBox(ManagedInterface& interface, const RacePagePart& row, std::size_t aptitude,
                           const AptitudeLevel& level) {
  auto* box = row.Find<CheckBox>(level.box);
  if (!box) return;
  const std::optional<int> value = GetAptitudeBoxValue(*box);
  SetChange(box, [&interface, box, aptitude, value](GuiControl*) {
    if (box->IsChecked() && value) {
      WorkingRace().*aptitudes[aptitude].value = u32(*value);
      SetAptitudeIndicator(*box, u32(*value));
    }
    interface.frameTasks.insert(managed_interface::RefreshPoints);
  });
  const u32 current = SnapToLevel(WorkingRace().*aptitudes[aptitude].value);
  box->SetChecked(value && u32(*value) == current, false);
  if (box->IsChecked()) SetAptitudeIndicator(*box, current);

  const std::string help = std::string(aptitudeDescriptions[aptitude]) + "``" + FormatEfficiency(aptitude, level.value);
  const std::string key = row.GetRoot()->GetName() + level.box;
  box->SetTooltip(help, key, 300, hoverDelay, standardFade);
  box->SetDisabledTooltip(WithWarning(help, customizeRaceText[RaceText::InsufficientPoints]), key, 300, hoverDelay,
                          standardFade);
}

void SetupAptitudeRow(ManagedInterface& interface, const RacePagePart& page, std::size_t aptitude) {
  const RacePagePart row = page.Part("wndAptitude" + ToString(aptitude));
  if (!row.GetRoot()) return;
  row.SetText("lblAptitude", customizeRaceText[aptitudes[aptitude].caption]);
  for (const AptitudeLevel& level : aptitudeLevels) SetupAptitudeCheckBox(interface, row, aptitude, level);
}

// A cleared slot stays where it is.
void ToggleSpecialAbility(Ability ability, bool chosen) {
  auto& slots = WorkingRace().specialAbilities;
  auto slot = std::find(std::begin(slots), std::end(slots), ability);
  if (slot == std::end(slots)) slot = std::find(std::begin(slots), std::end(slots), Ability::None);
  if (slot != std::end(slots)) *slot = chosen ? ability : Ability::None;
}

bool SetupSpecialAbility(ManagedInterface& interface, Window*, Label* label, CheckBox* box, int index) {
  const auto ability = Ability(index);
  const std::string help = quorvex_helpers::DescribeRaceTraits(ability);
  for (GuiControl* control : {static_cast<GuiControl*>(box), static_cast<GuiControl*>(label)}) {
    // The slots share their controls' names.
    const std::string key = control->GetName() + ToString(index);
    control->SetTooltip(help, key, 350 * pageScale, hoverDelay, standardFade);
    control->SetDisabledTooltip(WithWarning(help, customizeRaceText[RaceText::InsufficientPoints]), key,
                                350 * pageScale, hoverDelay, standardFade);
  }
  managed_interface::BindCheckBoxLabel(label, box);
  label->SetText(WithPrice(specialAbilitiesText[ability],
                           AttributePointManager::Instance().GetTraitCost("SpecialAbilities", index)));
  const auto& slots = WorkingRace().specialAbilities;
  box->SetValueChangedCallback(nullptr);
  box->SetChecked(std::find(std::begin(slots), std::end(slots), ability) != std::end(slots), false);
  SetChange(box, [&interface, box, ability](GuiControl*) {
    ToggleSpecialAbility(ability, box->IsChecked());
    interface.frameTasks.insert(managed_interface::RefreshPoints);
  });
  interface.frameTasks.insert(managed_interface::RefreshPoints);
  return true;
}

}  // namespace

const AptitudeLevel aptitudeLevels[3] = {{"chkPoor", 25}, {"chkAvg", 50}, {"chkGood", 75}};

std::optional<int> GetAptitudeBoxValue(const CheckBox& box) {
  const std::string* value = box.GetAttributes().Get<std::string>("value");
  return value ? std::optional(StringToInt(*value)) : std::nullopt;
}

namespace managed_interface {

void ForEachSpecialAbility(ManagedInterface& interface, bool deferred, const SpecialAbilityVisitor& visit) {
  constexpr int omniscient = ToNumber(Ability::Omniscient);  // no race can choose it
  const RacePagePart page = GetCustomizePage(interface, CustomizePage::Traits);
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
  const RacePagePart page = GetCustomizePage(interface, CustomizePage::Traits);
  if (!page.GetRoot()) return true;
  SetTabCaption(page, customizeRaceText[RaceText::Traits]);
  SetHomeworldPicture(interface, *page.GetRoot());
  for (std::size_t aptitude = 0; aptitude < std::size(aptitudes); ++aptitude)
    SetupAptitudeRow(interface, page, aptitude);
  page.SetText("lblPoor", aptitudeLevelNames[RatingText::Poor]);
  page.SetText("lblAvg", aptitudeLevelNames[RatingText::Average]);
  page.SetText("lblGood", aptitudeLevelNames[RatingText::Good]);
  page.SetText("lblAptitudesTitle", customizeRaceText[RaceText::Aptitudes]);
  ForEachSpecialAbility(interface, true, SetupSpecialAbility);
  page.SetText("lblSpecialsTitle", customizeRaceText[RaceText::SpecialAbilities]);
  interface.frameTasks.insert(RefreshPoints);
  return true;
}

}  // namespace managed_interface
