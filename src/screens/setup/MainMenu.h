// The main menu, screen 1.
#pragma once

class CAsh;

// The screen must be current.
void MenuView(CAsh& game);
