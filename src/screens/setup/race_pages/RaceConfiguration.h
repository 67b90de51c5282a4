// The race configuration window: before a game the player picks his race and one of its templates here, and customises
// it within a budget of points. During a game the same window shows his race, and nothing can be changed.
#pragma once

#include <functional>
#include <optional>
#include <string>

#include "data/races/RaceTemplates.h"
#include "foundation/Ids.h"

class CheckBox;
class GuiControl;
class Label;
class ManagedInterface;
class Window;

// What the window remembers, also while it is closed.
struct RaceConfiguration {
  int selectedRace = 0;
  bool firstShow = true;          // until the window has been built for this new game
  unsigned selectedTemplate = 0;  // among those of the race
  RaceTemplate workingRace;       // the copy that the customisation pages edit
  int pointsRemaining = 0;        // for it
};
extern RaceConfiguration raceConfiguration;

inline RACE& WorkingRace() {
  return *raceConfiguration.workingRace.race;
}

// The template that is chosen in the window; null when the race has none.
RaceTemplate* GetChosenTemplate();
// The one from which the player's own templates are made; null when the race has none.
const RaceTemplate* GetStandardTemplate();
void SelectStandardTemplate();

void RegisterRacePages();

// Functions that give a bool can be frame tasks of the interface.
namespace managed_interface {

bool ShowCustomizeContent(ManagedInterface& interface);
bool ShowSelectionContent(ManagedInterface& interface);
bool AcceptCustomization(ManagedInterface& interface);
void BindCustomizeButtons(ManagedInterface& interface);
void SetHomeworldPicture(ManagedInterface& interface, GuiControl& image);

// --- RaceSelection.cpp

void PopulateRaceList(ManagedInterface& interface);
void BindSelectionButtons(ManagedInterface& interface);
bool AcceptRaceSelection(ManagedInterface& interface);
void ConfigureRaceDetails(ManagedInterface& interface);

// --- RaceInformation.cpp

void ShowRaceInformation(ManagedInterface& interface);

// --- RaceTemplateList.cpp

bool BuildTemplateDropDown(ManagedInterface& interface);
// Writes both forms of the template's files and tells the player when that fails.
void StoreRaceTemplate(RaceTemplate& source);
std::optional<unsigned> CreateRaceTemplate(const std::string& name);
bool ConfirmDeleteTemplate(ManagedInterface& interface);
void DeleteSelectedTemplate();

// --- RaceGeneralPage.cpp

void BuildGeneralPage(ManagedInterface& interface);

// --- RaceTraitsPage.cpp

bool BuildTraitsPage(ManagedInterface& interface);
// Slot window, label, box and number of each special ability that can be chosen.
using SpecialAbilityVisitor = std::function<bool(ManagedInterface&, Window*, Label*, CheckBox*, int)>;
void ForEachSpecialAbility(ManagedInterface& interface, bool deferred, const SpecialAbilityVisitor& visit);

// --- RaceTechsPage.cpp

bool BuildTechsPage(ManagedInterface& interface);

struct TechRemoval {
  bool blocked = false;
  std::string message;
};
// May the technology (from 0) be taken away from the race? The levels are those of its whole field.
TechRemoval CheckTechRemoval(const std::vector<i32>& levels, ResearchField field, std::size_t tech);

// --- RacePoints.cpp

// Brings prices, the points left and what the race can afford up to date. Waits until the pages have faded in.
bool RefreshPoints(ManagedInterface& interface);

}  // namespace managed_interface
