// The planet screen: a colony of the player to manage, or any other planet as far as it is known. It shows one planet
// at a time, with the planets of its system in a strip above. What the player orders here stands in the planet's
// record; the colony's turn carries it out.
#pragma once

#include "data/codes/EcologyPolicy.h"
#include "screens/common/ScreenDrawing.h"

class CAsh;

struct PlanetScreenState {
  u32 planetViewPlanetId = 0;  // stays when the screen is left
  bool planetViewLeftButtonDown = false, planetViewRightButtonDown = false;
  bool planetGuiHasLeftPress = false;  // the lists took the last press, so its release is theirs too
  bool hasClickOpened = false;         // another page, which the second half of a double click must not press
  enum NameTarget { starName, planetName } nameEntryTarget = starName;  // of the text entry
  SharedHoverText hoverText = {};
};
extern PlanetScreenState planetScreen;

// The player manages the colony; otherwise he only looks at the planet.
bool IsColonyManaged(const CAsh& game);
// The planet has just been colonised, and the player has not been told yet.
bool IsColonyNoticePending();

// That setting of a colony's ecology can be chosen.
bool IsEcologyOptionAvailable(u32 planetId, EcologyPolicy option);
// Of another race's capital there is a film.
bool HasHomeworldVideo(u32 planetId);

// In the order of the systems and their orbits, round the whole galaxy; 0 none.
u32 FindNextColony(u32 planetId, int race, bool forward);
void CycleColony(CAsh& game, bool forward);
void LeavePlanetView(CAsh& game);

void RefreshColonyList();  // when it is shown
