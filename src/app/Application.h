// The running program: its window, its main loop and the way out. StartUp.cpp has the way in.
#pragma once

#include <string>

// Runs the game until its window closes. The exit code is -1 when another instance runs.
int RunApplication();

// Makes the window and its graphics device, or throws.
void OpenMainWindow();

// The display and the language, before there is a window.
void LoadSettings();

// To the log at once; to the player when the window is gone and the settings are saved.
void ReportFatalError(const std::string& message);

// A message for the player when the window is gone. The first one counts.
void LeaveMessage(const std::string& message);
