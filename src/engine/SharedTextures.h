// Pictures that many screens use, loaded at start. Numbers of the surface table.
#pragma once

#include "foundation/Ids.h"

struct SharedTextures {
  u32 colonyBackgroundTexture = 0;
  u32 lexTexture = 0;  // small marks, bars and check boxes
  u32 starDisk = 0, starFlare = 0, blackhole = 0;
  u32 labMonitor = 0;
  u32 ringTextures[4] = {};  // by ring kind; 0 is none
  u32 nebulaeMap = 0, starField = 0;
  u32 starMaps[3] = {};
  u32 planetSelectors[3] = {};
  u32 miscTexture = 0;  // soft spot and dot
  u32 shieldGlow = 0, shieldHalf = 0;
  u32 particles = 0;
  u32 nebulaBackgroundTexture = 0;
  u32 textButtonsTexture = 0, gameButtonsTexture = 0;  // of the language
  u32 raceEmblemTextures[27] = {};                     // by owner
  u32 planetPictures[9] = {};                          // by climate
  u32 solarPictures[9] = {};                           // by orbit
  u32 planetColourTextures[18] = {};                   // by climate, then solar planet; loaded with a game
};
extern SharedTextures sharedTextures;
