// The film of a planet that was colonised, shown between two turns.
#pragma once

class CAsh;

bool OpenColonyNews(CAsh& game);  // tells whether there was one
void RegisterColonyNews();
