// The window of last turn's events as a screen of its own.
#pragma once

class CAsh;

void OfficeView(CAsh& game);  // enters the screen, which is the current one already
void RegisterOfficeScreen();
