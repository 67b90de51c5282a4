#include "fleet/planets/ThreatenedPlanets.h"

#include "app/CAsh.h"
#include "galaxy/PlanetQueries.h"
#include "race/colonies/PlanetThreats.h"

bool ThreatenedPlanets::Contains(u32 planetId) {
  if (answers_.empty()) answers_.resize(pAsh->planetCount + 1);
  if (planetId >= answers_.size()) return false;
  std::optional<bool>& answer = answers_[planetId];
  if (!answer) answer = quorvex_helpers::FindThreatsToPlanet(planetId) != 0;
  return *answer;
}
