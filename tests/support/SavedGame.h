// Compares games by what a save of them holds.
#pragma once

#include <algorithm>
#include <string>

#include "galaxy/GameState.h"
#include "game/saves/SaveGame.h"

// A save without its header, which tells the time of saving. Throws for a game that would not load.
inline std::string StoreBody() {
  CheckLoadedGame();
  CheckTaskForceLinks();
  return StoreGame("", false).substr(sizeof(SaveGameHeader));
}

// The same without the GUIDs, which are new in every game. The running game loses them too.
inline std::string StoreBodyWithoutGuids() {
  for (OBJ_DEF& object : objectTable) {
    object.guid = object.parentGuid = {};
    std::fill_n(object.squadronGuids, 8, GUID{});
  }
  return StoreBody();
}

// Where two saves first differ, -1 when they don't.
inline std::ptrdiff_t FindDifference(const std::string& a, const std::string& b) {
  if (a == b) return -1;
  return std::mismatch(a.begin(), a.end(), b.begin(), b.end()).first - a.begin();
}
