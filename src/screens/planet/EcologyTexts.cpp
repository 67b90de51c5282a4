#include "screens/planet/EcologyTexts.h"

#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "foundation/Numbers.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "race/CRace.h"
#include "race/building/ColonyBuilding.h"
#include "race/colonies/Habitability.h"
#include "race/colonies/Pollution.h"
#include "screens/common/HoverTexts.h"

namespace planetview_helpers {

std::string GetEcologyTooltip() {
  TextGrid grid;
  grid.SetCell(FormatString(planetviewTooltips[PlanetTooltip::EcologyOptions], lmrButton[EcologyPolicy::Neglect],
                            lmrButton[EcologyPolicy::Maintain], lmrButton[EcologyPolicy::Clean],
                            lmrButton[EcologyPolicy::Terraform]),
               0, 0);
  return FormatForTooltip(grid, 0);
}

std::string GetPollutionTooltip(u32 planetId) {
  const CRace& race = *FindColonyOwner(*FindPlanet(planetId));
  const f32 people = race.GetPollutionEffectOnPopulation(planetId);  // and as large a part of those who work
  const f32 losses[] = {people, people, CRace::GetPollutionEffectOnFarming(planetId),
                        CRace::GetPollutionEffectOnTourism(planetId)};
  constexpr PlanetTooltip labels[] = {PlanetTooltip::Population, PlanetTooltip::Workforce, PlanetTooltip::Farming,
                                      PlanetTooltip::Tourism};
  TextGrid grid;
  grid.SetCell(planetviewTooltips[PlanetTooltip::PollutionEffects], 0, 0);
  for (std::size_t i = 0; i < std::size(losses); ++i) {
    grid.SetCell(planetviewTooltips[labels[i]], 0, 2 + i);
    grid.SetCell(losses[i] > 0 ? FormatString("-%1%%", quorvex_helpers::FormatNumber(1, losses[i]))
                               : std::string(planetviewTooltips[PlanetTooltip::None]),
                 1, 2 + i);
  }
  return FormatForTooltip(grid, 0);
}

// Every climate on the way to the one in which the people feel at home.
std::string GetTerraformTooltip(u32 planetId) {
  const PLANET_DEF& planet = *FindPlanet(planetId);
  if (!FindColonyOwner(planet)->CanTerraformFurther(planetId)) return {};
  std::string text = planetTypes[planet.climate];
  Climate climate = planet.climate;
  for (std::size_t step = 0; step < planetTypes.Size(); ++step) {
    const Climate next = GetClimateAfter(climate, planet, planet.owner);
    if (next == climate) break;
    climate = next;
    text += std::string(" -> ") + planetTypes[next];
  }
  TextGrid grid;
  grid.SetCell(text, 0, 0);
  return FormatForTooltip(grid, 0);
}

std::string DescribePollution(u32 pollution) {
  const PollutionText level = pollution <= harmlessPollution ? PollutionText::Low
                              : pollution <= heavyPollution  ? PollutionText::Medium
                                                             : PollutionText::High;
  constexpr int pollutionUnit = 6;
  return FormatString("%1% %2%", quorvex_helpers::FormatNumber(pollutionUnit, pollution / 1000),
                      pollutionLevels[level]);
}

}  // namespace planetview_helpers
