// The broadcast between two turns: the news from the studio, then the reports from the laboratory. Each click or Space
// brings the next line or report; Escape skips the news. At its end it asks for the next presentation.
#pragma once

class CAsh;

bool OpenBroadcastIfDue(CAsh& game);

// Enters the screen, which is the current one already. With nothing to show it ends at once.
void BroadcastView(CAsh& game);

void RegisterBroadcastScreen();
