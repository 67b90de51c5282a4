// The music of the screens. Each asks for a track; the tracks of the queue follow one another, with a fade between
// them.
#pragma once

class CAsh;

void UpdateMusic(CAsh& game);  // each frame
