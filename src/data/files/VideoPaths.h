// Which of the two sizes of a video to play.
#pragma once

#include <string>

namespace quorvex_helpers {

// The large one on a high screen when the player wants it, unless only the other exists. A path for a base folder comes
// back relative to it, for the caller to join; without one it is the path to open.
std::string GetVideoPath(const std::string& fileName, bool forceLow = false, const std::string& baseFolder = "");

// The one of the player's language where there is such, else the one for all.
std::string GetTranslatedVideoPath(const std::string& fileName);

}  // namespace quorvex_helpers
