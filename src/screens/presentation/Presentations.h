// What the player is shown between two turns. Each opens its screen and tells whether it did.
#pragma once

class CAsh;

bool OpenColonyNews(CAsh& game);  // film of a planet that was colonised

void RegisterColonyNews();
