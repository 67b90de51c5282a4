// Makes the windows that lie over the game's screens, and connects them with the toolkit.
#include "screens/dialogs/InGameWindows.h"

#include "app/CAsh.h"
#include "app/ScreenTable.h"
#include "foundation/Files.h"
#include "foundation/LoggedSection.h"
#include "foundation/Screen.h"
#include "foundation/Signals.h"
#include "gui/GuiContext.h"
#include "gui/ManagedInterface.h"
#include "gui/ModalDialogue.h"
#include "gui/Window.h"
#include "screens/dialogs/DeveloperPanel.h"
#include "screens/dialogs/LegendOptionsWindow.h"
#include "screens/dialogs/OfficeWindow.h"
#include "screens/dialogs/TextLinks.h"
#include "screens/dialogs/combat/CommandMessages.h"
#include "screens/dialogs/saves/SaveGameInterface.h"
#include "screens/dialogs/saves/ScreenCapture.h"
#include "screens/diplomacy/council/CouncilVoteWindow.h"
#include "screens/presentation/broadcast/BroadcastWindow.h"

void CAsh::InitInterfaceWindows() {
  guiContext.followLink = FollowLink;
  processWindows.combatMessageBox = MakeCommandMessageBox();
  processWindows.CheatPanel = MakeCheatPanel();
  processWindows.gameMenuWindow = nullptr;  // the map makes it when it first opens
  {
    const LoggedSection section("INI Settings");
    processWindows.legendWindow = MakeLegendOptionsWindow(*preferences);
  }
  processWindows.officeWindow = MakeOfficeWindow();
  InitBroadcastWindow(*this);
  InitCouncilVoteWindow(*this);

  {
    const LoggedSection section("Save Game UI");
    saveGameInterface = std::make_shared<SaveGameInterface>(backBufferWidth, backBufferHeight);
  }
  guiRoots.saveWindow = [] { return pAsh ? static_cast<GuiControl*>(pAsh->saveGameInterface.get()) : nullptr; };
  InitAppSignals().newGame.Connect(&ScreenCapture::Instance(), [] { ScreenCapture::Instance().Drop(); });
  const LoggedSection section("Auto-save Backup");  // as older versions left them
  for (u32 age = 10; age > 0; --age) RotateAutosave(GetSaveSlotPath(0, false) + "_backup" + ToString(age), 0);
}
