#include "screens/planet/PlanetScreen.h"

#include "app/CAsh.h"
#include "app/ScreenTable.h"
#include "data/ObjectFields.h"
#include "engine/RenderBatch.h"
#include "engine/VideoManager.h"
#include "foundation/Screen.h"
#include "foundation/Text.h"
#include "galaxy/DeveloperSwitches.h"
#include "galaxy/GameState.h"
#include "galaxy/Places.h"
#include "galaxy/PlanetQueries.h"
#include "galaxy/RaceEvent.h"
#include "galaxy/Races.h"
#include "gui/FadeTimes.h"
#include "gui/ManagedInterface.h"
#include "gui/ScreenFade.h"
#include "gui/Tooltip.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "race/building/ColonyBuilding.h"
#include "screens/common/ScreenFrame.h"
#include "screens/lists/grids/ManagementLists.h"
#include "screens/planet/PlanetPictures.h"
#include "screens/planet/PlanetScene.h"

PlanetScreenState planetScreen;

namespace {

bool IsManageable(const PLANET_DEF& planet) {
  const bool isOwn = planet.owner == GetPlayerId();
  return FindColonyOwner(planet) && !IsNewColonyNoticeDue(planet) &&
         (isOwn || IsDeveloperSwitchOn(DeveloperSwitch::ShowAllStars));
}

void TellScripts(u32 planetId) {
  const PLANET_DEF& planet = *FindPlanet(planetId);
  const CRace* owner = FindColonyOwner(planet);
  FireRaceEvent("OnPlanetView", {{"systemName", quorvex_helpers::GetSystemName(planet.starId)},
                                 {"planetName", quorvex_helpers::GetPlanetName(planetId)},
                                 {"isHomeworld", owner && owner->GetCapitalPlanet() == planetId ? "true" : "false"},
                                 {"owner", owner ? quorvex_helpers::RaceIdToScriptValue(planet.owner) : "none"},
                                 {"planetId", ToString(planetId)}});
}

}  // namespace

void RefreshColonyList() {
  constexpr u32 coloniesTab = 0;
  if (GetActiveObjectListsTab() == coloniesTab) pAsh->GetInterfaceWindow()->refreshRequested = true;
}

bool IsColonyManaged(const CAsh& game) {
  const PLANET_DEF* planet = FindPlanet(planetScreen.planetViewPlanetId);
  return game.IsOwnView() && planet && IsManageable(*planet);
}

bool IsColonyNoticePending() {
  const PLANET_DEF* planet = FindPlanet(planetScreen.planetViewPlanetId);
  return planet && IsNewColonyNoticeDue(*planet);
}

bool IsEcologyOptionAvailable(u32 planetId, EcologyPolicy option) {
  const PLANET_DEF& planet = *FindPlanet(planetId);
  const CRace* owner = FindColonyOwner(planet);
  if (option == EcologyPolicy::Clean) return planet.pollution > 1;
  if (option == EcologyPolicy::Terraform) return owner && owner->CanTerraformFurther(planetId);
  return option == EcologyPolicy::Neglect || option == EcologyPolicy::Maintain;
}

bool HasHomeworldVideo(u32 planetId) {
  const PLANET_DEF& planet = *FindPlanet(planetId);
  const CRace* owner = FindColonyOwner(planet);
  return owner && planet.owner != GetPlayerId() && owner->GetCapitalPlanet() == planetId;
}

int CAsh::PlanetView(u32 planetId, int colonyView, bool freshView) {
  if (videoManager) videoManager->DestroyAllClips();
  QueueMusic(MusicTrack::Ambience, true);
  if (planetId == 0) planetId = planetScreen.planetViewPlanetId;
  const PLANET_DEF* planet = FindPlanet(planetId);
  const STAR_DEF* star = planet ? FindStar(planet->starId) : nullptr;
  if (!star) {
    OpenGalaxyMap(*this);
    return 0;
  }
  if (freshView) screenFade->FadeIn(standardFade);
  tooltip->BeginScreen();
  textEntry = {};  // from planet to planet the screen stays the same
  planetScreen = {planetId};
  SetOwnView(colonyView && IsManageable(*planet));
  currentSector = star->sector;
  currentSubSector = star->subSector;
  renderBatch->Clear();
  ReleaseBuildingPictures(*this);
  BuildPlanetScene(*this);
  TellScripts(planetId);
  ResetFrameClock();
  const auto pages = ManagedInterface::Instance();
  pages->Hide(0);
  if (IsColonyManaged(*this)) pages->Show(ManagedInterface::ColonyViewExt, 0);
  return 0;
}

void LeavePlanetView(CAsh& game) {
  if (previousScreenId != Screen::Office) return OpenGalaxyMap(game);
  OpenScreen(Screen::Office);
}

// --- From colony to colony, system by system

u32 FindNextColony(u32 planetId, int race, bool forward) {
  const PLANET_DEF& from = *FindPlanet(planetId);
  const int stars = int(pAsh->starCount), step = forward ? 1 : -1;
  // Of that system from an orbit on; 0: from its end.
  const auto findIn = [&](int starId, int orbit) -> u32 {
    const std::span<const u32> planets = PlanetsOf(*FindStar(u32(starId)));
    const int last = int(planets.size());
    for (int i = orbit ? orbit : forward ? 1 : last; i >= 1 && i <= last; i += step) {
      const u32 id = planets[std::size_t(i - 1)];
      const PLANET_DEF* planet = FindPlanet(id);
      if (planet && planet->owner == race) return id;
    }
    return 0;
  };
  const int home = int(from.starId), next = int(from.orbit) + step;
  u32 found = next >= 1 ? findIn(home, next) : 0;
  // The round ends in the system where it began.
  for (int i = 1; i <= stars && !found; ++i) found = findIn((home - 1 + i * step + stars) % stars + 1, 0);
  return found;
}

void CycleColony(CAsh& game, bool forward) {
  const u32 viewed = planetScreen.planetViewPlanetId;
  const int race = IsDeveloperSwitchOn(DeveloperSwitch::ShowAllStars) ? FindPlanet(viewed)->owner : GetPlayerId();
  if (const u32 colony = FindNextColony(viewed, race, forward)) game.PlanetView(colony, true, false);
}
