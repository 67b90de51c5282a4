#include "app/ScreenTable.h"
#include "screens/presentation/Presentations.h"
#include "screens/presentation/VideoScreen.h"

void RegisterScreens() {
  RegisterVideoScreens();
  RegisterColonyNews();
}
