// The small window of check boxes that choose what the galaxy map draws over its stars, each tied to a setting. The
// game never opens it: its legend is the page MapLegend. Header, place and folding are the map's.
#pragma once

#include <memory>

class GameSettings;
class Window;

// The boxes show what the settings hold now.
std::shared_ptr<Window> MakeLegendOptionsWindow(const GameSettings& settings);
