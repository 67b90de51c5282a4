// Neutral stand-ins for what this folder still lacks.
#include "screens/dialogs/InGameWindows.h"

void ShowTurnPanel(bool) {}
