// Films over the whole window. A film's end, a click and its keys all lead the same way on; a film that is missing or
// gives no picture counts as ended.
#pragma once

#include <functional>
#include <optional>
#include <string>

#include "foundation/Screen.h"

class CAsh;

// Shows the film on the current screen; with an interface id, that managed page lies over it.
void VideoView(CAsh& game, const std::string& path, std::optional<int> overlay = std::nullopt);
void VideoViewTime(CAsh& game);
void EndVideoView();

// Ends all films, brings the music back and goes to the screen.
void LeaveVideo(CAsh& game, Screen targetScreen);
void RestoreMusic(CAsh& game);

// A race's own film : of its homeworld, or of the first encounter.
void PlayRaceVideo(CAsh& game, int race, bool homeworld);
std::string GetRaceVideoPath(int race, const std::string& file);

void PlayCredits(CAsh& game);

// What a click leads to, and what Escape and Space do, or any key.
using AfterFilm = std::function<void(CAsh&)>;
void EndFilmByInput(Screen id, const AfterFilm& afterClick, const AfterFilm& afterKey, bool anyKey = false);

void RegisterVideoScreens();
