// The races' definitions in a save game.
#pragma once

#include <iosfwd>

#include "data/Records.h"

void SaveRaceDetails(std::ostream& out);
// Races start from their template "default". oldBlock: the per-race records that files before 0.0.4.52 have instead.
void LoadRaceDetails(std::istream& in, const GameVersion& version, const void* oldBlock = nullptr);
// A save holds no description. That of the template doesn't fit a race that the player has made himself.
void DropForeignDescription(int race);
void CopyRaceDetails(RACE& target, const RACE& source);
