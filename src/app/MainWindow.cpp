#include "app/MainWindow.h"

platform::Window* GetMainWindow() {
  return mainWindow.get();
}

void CloseMainWindow() {
  if (mainWindow) mainWindow->Close();
}
