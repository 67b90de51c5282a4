#pragma once

#include "app/CAsh.h"
#include "race/CRace.h"

// On both sides, and without what follows from it in a game.
inline void SetRelation(int a, int b, Relation relation) {
  pAsh->races[a]->relation[b] = pAsh->races[b]->relation[a] = relation;
}
