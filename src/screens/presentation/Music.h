// The music of the screens. Each asks for a track; the tracks of the queue follow one another, with a fade between
// them.
//
//   1 theme, 2 ambience (two pieces in turn), 3 combat, 4 credits, 5 news stinger, 6 news background, 7 lab music,
//   8 lab ambience, 10 and 11 combat ambience, 12 + race the race's theme
#pragma once

class CAsh;

void UpdateMusic(CAsh& game);  // each frame
