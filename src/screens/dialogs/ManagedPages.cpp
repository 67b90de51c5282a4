#include "screens/dialogs/ManagedPages.h"

#include "gui/GuiContext.h"
#include "gui/ManagedInterface.h"

std::map<int, std::function<void(ManagedInterface&, bool)>>& GetPageBuilders() {
  static std::map<int, std::function<void(ManagedInterface&, bool)>> builders;
  return builders;
}

void RegisterManagedPages() {
  guiContext.configurePage = [](ManagedInterface& interface, bool refresh) {
    const auto& builders = GetPageBuilders();
    const auto found = builders.find(interface.GetInterfaceId());
    if (found != builders.end()) found->second(interface, refresh);
  };
}
