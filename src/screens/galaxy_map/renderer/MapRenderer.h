// Draws the galaxy: background, stars, territory, ranges, lanes and task forces. It listens to the map's signals, so
// that nobody calls it directly, and also draws the galaxy behind the sector screen.
#pragma once

#include <memory>

class GalaxyMapBarebones {
 public:
  GalaxyMapBarebones();
  ~GalaxyMapBarebones();
  GalaxyMapBarebones(const GalaxyMapBarebones&) = delete;
  GalaxyMapBarebones& operator=(const GalaxyMapBarebones&) = delete;

 private:
  class Impl;
  std::unique_ptr<Impl> impl_;
};
