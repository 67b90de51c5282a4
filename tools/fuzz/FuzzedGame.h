// What the fuzzers share: a game without a window, and a place for the file that is tried.
#pragma once

#include <string>
#include <string_view>

// Makes the game object and a small galaxy, plays it into its first wars and answers its save.
std::string MakeGameAtWar();

// The same draws every time, so that a find can be repeated.
void PlayTurns(int turns);

// Answers the file's path.
std::string WriteTrialFile(std::string_view name, std::string_view bytes);
