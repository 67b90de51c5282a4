// The screens of the program. The links of messages are saved with these numbers.
#pragma once

#include "foundation/Codes.h"
#include "foundation/Ids.h"

enum class Screen : i32 {
  None = 0,  // in tables: leads nowhere
  MainMenu = 1,
  NewGame = 4,
  Sector = 5,
  Research = 6,
  Discovery = 7,
  Office = 13,
  BetweenPresentations = 14,  // shows nothing, and never counts as the previous screen
  ShipDesign = 15,
  GalaxyMap = 18,
  Council = 19,
  Statistics = 20,
  Planet = 22,
  News = 23,
  Invasion = 25,
  Relations = 28,
  RaceReport = 29,
  Diplomacy = 30,
  Opponents = 31,
  RaceCustomization = 32,
  EncounterVideo = 970,
  DiscoveryVideo = 971,
  SpareVideoA = 972,  // nothing opens these two
  SpareVideoB = 973,
  ColonyNews = 974,
  EndingVideo = 975,
  HomeworldVideo = 976,
  IntroVideo = 980,  // of a new game
  Credits = 985,
  FirstLogo = 990,
  SecondLogo = 991,
  BeforeFirstFrame = 999,
};
