// The parts of the game object that need a window: drawing, sound, and the windows over the screens.
#include <tuple>

#include "app/CAsh.h"
#include "app/FrameLoop.h"
#include "app/ScreenDoor.h"
#include "app/ScreenTable.h"
#include "engine/DirDraw.h"
#include "engine/FontRender.h"
#include "engine/RenderBatch.h"
#include "engine/RenderTarget.h"
#include "engine/SoundDevice.h"
#include "engine/SoundManager.h"
#include "engine/TextureManager.h"
#include "engine/VideoManager.h"
#include "foundation/GameSettings.h"
#include "foundation/Log.h"
#include "foundation/LoggedSection.h"
#include "foundation/Markup.h"
#include "foundation/Screen.h"
#include "foundation/Text.h"
#include "gui/GuiContext.h"
#include "gui/MessageOverlay.h"
#include "gui/ModalDialogue.h"
#include "gui/ScreenFade.h"
#include "gui/Tooltip.h"
#include "platform/Clock.h"
#include "quest/QuestManager.h"
#include "screens/sector/Parallax.h"
#include "screens/sector/SectorCamera.h"

// The toolkit asks only this struct, so that it works before and without a game object.
static void ConnectToolkit(CAsh& game) {
  guiContext.surfaces = game.dirDraw.get();
  guiContext.tooltip = game.tooltip;
  guiContext.textures = game.textureManager;
  guiContext.videos = game.videoManager;
  guiContext.getFont = [&game](float size, FontStyle style) { return game.GetFont(size, style); };
  guiContext.playSound = [&game](const std::string& cue) { game.PlayInterfaceSound(cue); };
  measureText = [&game](const std::string& text, float size, FontStyle style) {
    return game.GetFont(size, style)->MeasureText(text);
  };
}

void CAsh::InitEngine() {
  frameTimers = std::make_shared<FrameTimers>();
  modalDialogue = std::make_shared<ModalDialogue>();
  screenFade = std::make_shared<ScreenFade>();
  {
    const LoggedSection section("InitGraphics");
    if (!InitGraphics()) quorvex_helpers::WriteErrorCode(50, "Failed Initialize Graphics");
  }
  if (!InitSound()) {
    WriteLog(logs::critical, "Audio device failed to load", true);
    quorvex_helpers::WriteErrorCode(50, "Failed Initialize Sounds");
  }
  tooltip = std::make_shared<Tooltip>();
  ConnectToolkit(*this);
  {
    const LoggedSection section("Base UI");
    InitInterfaceWindows();
  }
  sectorCamera = std::make_shared<SectorCamera>();
  {
    const LoggedSection section("Parallax Layers");
    MakeParallaxStars();
  }
  door = std::make_unique<ScreenDoor>(*this);
  {
    const LoggedSection section("Quest Data");
    LoadAllQuestData(*questManager);
  }
  {
    const LoggedSection section("Common Render Target");
    MakeSceneSurface();
  }
  WriteLog(logs::system, "CAsh Created", true);
}

void CAsh::Init() {
  const CallStackMarker marker("CAsh::Init", "CAsh");
  soundManager->PreloadSoundDirectory("sfx");
  videoManager->SetVolume(static_cast<float>(soundManager->GetVolume(SoundChannel::Films, false)));
  InitGameState();
  InitNewGame();
  InitGalaxyMap();
  WriteLog(logs::system, "CAsh::Init() complete", true);
}

void CAsh::PlayInterfaceSound(const std::string& cue) {
  if (soundManager) soundManager->PlaySound(*soundSettings, cue, SoundChannel::Interface);
}

void CAsh::ResetFrameClock() {
  lastFrameCounter = platform::GetPerformanceCounter();
}

MessageOverlay* CAsh::GetMessageOverlay() {
  if (!messageOverlay) messageOverlay = std::make_shared<MessageOverlay>(GetFont(10, {.scaleToScreen = true}));
  return messageOverlay.get();
}

void CAsh::MakeSceneSurface() {
  sceneSurface = std::make_shared<RenderTarget>(
      backBufferWidth, backBufferHeight, platform::RenderTargetOptions{.alpha = false, .depth = true, .samples = 4});
}
