// The player switches the acting ship's weapons and specials off and on. Shields and a cloak exclude each other.
#pragma once

#include <vector>

#include "data/Records.h"

// By the rows of its two lists.
std::vector<int> ListWeaponRows(const OBJ_DEF& ship);  // slots; a carrier has a row for its fighters behind them
std::vector<int> ListSpecialRows(const OBJ_DEF& ship);
void SectorWeaponSelect(int row);
void SectorSpecialSelect(int row);

// Its weapons, the launch of its fighters, its stealth device, and its shields, unless they are off for a cloak.
void SwitchOnForBattle(OBJ_DEF& ship);
