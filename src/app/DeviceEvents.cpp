#include "app/DeviceEvents.h"

#include "app/Application.h"
#include "app/CAsh.h"
#include "app/FrameLoop.h"
#include "engine/AudioSample.h"
#include "engine/RenderTarget.h"
#include "engine/VideoManager.h"
#include "foundation/Files.h"
#include "foundation/GameSettings.h"
#include "foundation/Log.h"
#include "foundation/Screen.h"
#include "foundation/Text.h"
#include "gui/TooltipArbiter.h"
#include "platform/Device.h"

static void LogDevice(const char* event) {
  WriteLog(logs::system, event, true);
}

static void SaveSettings() {
  if (pAsh->preferences->Save(GetSettingsPath())) return;
  WriteLog(logs::errors, "The settings could not be saved", true);
  LeaveMessage(FormatString("Your settings could not be saved in %1%.", GetUserDataFolder()));
}

void OnCreateDeviceCallback() {
  const CallStackMarker marker("OnCreateDeviceCallback", "main");
  LogDevice("Device Created");
}

void OnResetDeviceCallback() {
  const CallStackMarker marker("OnResetDeviceCallback", "main");
  LogDevice("Device Reset");
  platform::SetBlend(platform::Blend::Alpha);
  platform::SetCulling(platform::Culling::CounterClockwise);
  if (pAsh) pAsh->OnResetDevice();
  UpdateCursor(true);
}

void OnLostDeviceCallback() {
  const CallStackMarker marker("OnLostDeviceCallback", "main");
  LogDevice("Device Lost");
  if (pAsh) pAsh->OnLostDevice();
}

void OnDestroyDeviceCallback() {
  const CallStackMarker marker("OnDestroyDeviceCallback", "main");
  LogDevice("Device Destroyed");
  if (pAsh) {
    SaveSettings();
    if (pAsh->videoManager) pAsh->videoManager->DestroyAllClips();
  }
  TooltipArbiter::Clear();
  delete pAsh;
  pAsh = nullptr;
  AudioSample::ReleaseAll();
}

void OnDisplayGoneCallback() {
  LogDevice("Display Gone");
  if (pAsh) SaveSettings();
}

// Textures, fonts, effects and meshes survive a reset by themselves; what one draws into does not.
void CAsh::OnLostDevice() {
  sceneSurface.reset();
  renderTargets.clear();
  if (renderTargetPool) renderTargetPool->Clear();
}

void CAsh::OnResetDevice() {
  SetupD3DStages();
  MakeSceneSurface();
}

void CAsh::MakeSceneSurface() {
  sceneSurface = std::make_shared<RenderTarget>(
      backBufferWidth, backBufferHeight, platform::RenderTargetOptions{.alpha = false, .depth = true, .samples = 4});
}
