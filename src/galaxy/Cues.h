#pragma once

#include <string>

// A sound cue of map_sfx.ini; nothing without a sound device.
void PlayCue(const std::string& cue);
