#include "app/CAsh.h"
#include "game/GameState.h"
#include "screens/presentation/News.h"

bool CAsh::IsNewsBroadcastDue() {
  constexpr u32 urgent = 2;
  if (newsQueue.empty()) return false;
  return gameState.newsDueYear <= gameState.turn || newsQueue.front().priority >= urgent;
}
