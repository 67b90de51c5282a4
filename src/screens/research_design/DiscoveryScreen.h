// The report on one technology of the player's race: what it is, what it does at the level reached, and what its
// further levels bring.
#pragma once

#include "data/codes/Technology.h"
#include "foundation/Ids.h"

class CAsh;

struct DiscoveryContext {
  ResearchField techField = ResearchField::Propulsion;
  int techIndex = 1;
  i32 level = 0;  // when the screen was entered
  int levelsPerPage = 1, levelScroll = 0;
  int breakthroughTop = 0, refinementTop = 0;  // of the last two sections; the wheel works in the last one
  bool mouseDown = false;
  bool pictureFailed = false;  // and the log has been told

  Technology GetTechnology() const { return {techField, techIndex}; }
};
extern DiscoveryContext discovery;

void DiscoveryView(CAsh& game, int techId, ResearchField techField);  // its screen is the current one already
void RegisterDiscoveryScreen();

// The arrows beside the list of levels.
bool CanScrollLevels(bool up);
