#include "app/ScreenTable.h"
#include "screens/galaxy_map/MapScreen.h"
#include "screens/presentation/Presentations.h"
#include "screens/presentation/VideoScreen.h"

void RegisterScreens() {
  RegisterGalaxyMap();
  RegisterVideoScreens();
  RegisterColonyNews();
}
