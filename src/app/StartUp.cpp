#include "app/StartUp.h"

#include "app/Application.h"
#include "app/CAsh.h"
#include "app/FrameLoop.h"
#include "app/RegisterScreens.h"
#include "app/ScreenDoor.h"
#include "data/files/ModManager.h"
#include "engine/FontRender.h"
#include "engine/SoundManager.h"
#include "engine/SteamAchievementManager.h"
#include "engine/VideoManager.h"
#include "foundation/Files.h"
#include "foundation/Log.h"
#include "foundation/LoggedSection.h"
#include "foundation/Markup.h"
#include "foundation/Screen.h"
#include "foundation/Text.h"
#include "gui/GuiContext.h"
#include "gui/ModalDialogue.h"
#include "gui/ScreenFade.h"
#include "gui/Tooltip.h"
#include "platform/Clock.h"
#include "platform/Font.h"
#include "platform/Window.h"
#include "quest/QuestManager.h"
#include "screens/sector/Parallax.h"
#include "screens/sector/SectorCamera.h"

namespace {

void LoadMods() {
  ModManager::Instance().showWarning = [](const std::string& text, const std::string& caption) {
    platform::ShowMessageBox(text, caption, false);
  };
  ModManager::Instance().LoadModList();
}

void AddFontsFromFolder(const std::string& folder, const std::string& base) {
  std::vector<std::string> files;
  ListFilesRecursive(files, CombinePath(base, folder), "ttf", true);
  for (const std::string& file : files) {
    if (!platform::AddFontFile(file))
      WriteLog(logs::files, FormatString("Failed to load font file: '%1%'", file), true);
  }
}

void AddFonts() {
  AddFontsFromFolder("Fonts", "");
  ModManager::Instance().ForEachEnabledMod(
      [](const ModInfo& mod) { AddFontsFromFolder("Fonts", MakeModPath(mod, "")); });
}

void StartGraphics(CAsh& game) {
  if (!game.InitGraphics()) quorvex_helpers::WriteErrorCode(50, "Failed Initialize Graphics");
}

void StartSound(CAsh& game) {
  if (game.InitSound()) return;
  WriteLog(logs::critical, "Audio device failed to load", true);
  quorvex_helpers::WriteErrorCode(50, "Failed Initialize Sounds");
}

// The toolkit asks only this struct, so that it works before and without a game object.
void ConnectToolkit(CAsh& game) {
  guiContext.surfaces = game.dirDraw.get();
  guiContext.tooltip = game.tooltip;
  guiContext.textures = game.textureManager;
  guiContext.videos = game.GetVideoManager();
  guiContext.getFont = [&game](float size, FontStyle style) { return game.GetFont(size, style); };
  guiContext.isBehindDialogue = [&game](const GuiControl& control) { return game.modalDialogue->Covers(control); };
  guiContext.playSound = [&game](const std::string& cue) { game.PlayInterfaceSound(cue); };
  measureText = [&game](const std::string& text, float size, FontStyle style) {
    return game.GetFont(size, style)->MeasureText(text);
  };
}

template <class Step>
void RunLogged(const char* name, Step step) {
  const LoggedSection section(name);
  step();
}

}  // namespace

void StartUp() {
  // What the window depends on
  SteamAchievementManager::Instance();
  LoadMods();
  LoadSettings();
  AddFonts();
  OpenMainWindow();

  // The game object as a game without a window has it too: the settings, the managers of the rules, and an engine that
  // has loaded nothing yet
  WriteLog(logs::system, FormatString("Game Launched ----- v%1%", FormatGameVersion(programVersion)), true);
  pAsh = new CAsh(isFullScreen);
  CAsh& game = *pAsh;

  // What a window adds to it
  game.frameTimers = std::make_shared<FrameTimers>();
  game.modalDialogue = std::make_shared<ModalDialogue>();
  game.screenFade = std::make_shared<ScreenFade>();
  RunLogged("InitGraphics", [&] { StartGraphics(game); });
  StartSound(game);
  game.tooltip = std::make_shared<Tooltip>();
  ConnectToolkit(game);
  RunLogged("Data Tables", [&] { game.LoadXMLData(); });  // the windows take their titles from them
  RunLogged("Base UI", [&] { game.InitInterfaceWindows(); });
  game.sectorCamera = std::make_shared<SectorCamera>();
  RunLogged("Parallax Layers", [] { MakeParallaxStars(); });
  game.door = std::make_unique<ScreenDoor>(game);
  RunLogged("Quest Data", [&] { LoadAllQuestData(*game.questManager); });
  RunLogged("Common Render Target", [&] { game.MakeSceneSurface(); });
  WriteLog(logs::system, "CAsh Created", true);

  // An empty game, and the first screen
  game.Init();
  RegisterScreens();
  game.ResetFrameClock();
  currentTick = platform::GetTickCount();
  SetScreen(Screen::FirstLogo);
}

void CAsh::Init() {
  const CallStackMarker marker("CAsh::Init", "CAsh");
  soundManager->PreloadSoundDirectory("sfx");
  videoManager->SetVolume(float(soundManager->GetVolume(SoundChannel::Films, false)));
  InitGameState();
  InitNewGame();
  InitGalaxyMap();
  WriteLog(logs::system, "CAsh::Init() complete", true);
}
