// The races' definitions in a save game.
#pragma once

#include <iosfwd>

#include "data/Records.h"

void SaveRaceDetails(std::ostream& out);
// Races start from their template "default". oldBlock: the per-race records that files before 0.0.4.52 have instead.
void LoadRaceDetails(std::istream& in, const GameVersion& version, const void* oldBlock = nullptr);
void CopyRaceDetails(RACE& target, const RACE& source);
