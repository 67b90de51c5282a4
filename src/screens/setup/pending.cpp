// Neutral stand-ins for what this folder still lacks.
#include "screens/setup/MainMenu.h"

void MenuView(CAsh&) {}
