// The main menu.
#pragma once

#include <string>

class CAsh;

// The screen must be current.
void MenuView(CAsh& game);

void RegisterMainMenu();

std::string GetVersionString();
