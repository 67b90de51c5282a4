#include "app/CAsh.h"
#include "game/GameState.h"
#include "game/News.h"

bool CAsh::IsNewsBroadcastDue() {
  if (newsQueue.empty()) return false;
  return gameState.newsDueYear <= gameState.turn || newsQueue.front().priority >= NewsPriority::Relations;
}
