#include "screens/common/PlanetTexts.h"

#include "data/texts/TextTables.h"
#include "fleet/task_forces/PlanetActions.h"
#include "support/GameFixture.h"

using PlanetTexts = GameFixture;

TEST_F(PlanetTexts, ASiteTellsWhoHasDugThere) {
  const std::string ruins = listArtifactSurveyNames[Site::Ruins];
  const struct {
    Site site;
    Find find;
    u32 phases;  // of another race's dig
    std::string text;
  } cases[] = {{Site::Ruins, Find::GalacticCenters, 0, ruins},
               {Site::Ruins, Find::None, 0, ruins + " We have dug here already."},
               {Site::Ruins, Find::None, 3, ruins + " We have dug here already."},
               {Site::Ruins, Find::None, phasesOfComputerRaces, ruins + " Others have dug here already."},
               {Site::None, Find::None, 0, listArtifactSurveyNames[Site::None]}};
  for (const auto& test : cases) {
    PLANET_DEF planet{};
    planet.specialCategory = test.site;
    planet.specialId = test.find;
    planet.specialSurveyProgress[1] = test.phases;
    EXPECT_EQ(DescribeSite(planet), test.text);
  }
}
