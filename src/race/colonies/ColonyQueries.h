// Questions about planets and systems that concern races but no particular one of them, or one given by number.
#pragma once

#include <optional>

#include "data/Records.h"

// The race when it owns a planet there, else -1. For race -1: the one owner, -1 none, -2 several.
int GetSystemOwner(int race, u32 systemId);
// Whose people live on the planet. An empty one, also a lost colony, is there for those of the race that asks: others
// whom the last owner has left there are gone once it settles.
int GetPeople(const PLANET_DEF& planet, int asking);
u32 CountPeople(const PLANET_DEF& planet, int asking);  // in thousands
// Whether it has the climate of its people's home world, in which their crops grow without a farm.
bool IsLikeHome(const PLANET_DEF& planet, int asking);
float GetPlanetValue(u32 planetId);
// Whether there is no such planet; the log tells which of a race's methods asked for it.
bool ReportMissingPlanet(u32 planetId, const char* operation);
void AddPlanetAttacker(PLANET_DEF& planet, u32 objectId);

class CAsh;

// Where the player's capital lies.
std::optional<SubSector> FindCapital();
// Makes the cell of the player's capital the displayed place. False, and the place stays, when he has none.
bool ShowCapital(CAsh& game);
