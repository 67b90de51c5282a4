// What moves on the galaxy picture of the new game screen: now and then a planet is scanned, or three stars light up
// one after the other and get their names. Frames that don't exist are not shown.
#pragma once

class CAsh;

void ResetGalaxyPicture(CAsh& game);  // on entry to the screen
void DrawGalaxyPicture(CAsh& game);
void ReleaseGalaxyPicture(CAsh& game);
