#include "app/Application.h"

#include <unistd.h>

#include <memory>
#include <utility>

#include "app/DeviceEvents.h"
#include "app/FrameLoop.h"
#include "app/Input.h"
#include "app/MainWindow.h"
#include "app/StartUp.h"
#include "data/files/LocaleManager.h"
#include "foundation/Files.h"
#include "foundation/GameSettings.h"
#include "foundation/Log.h"
#include "foundation/Screen.h"
#include "foundation/Text.h"
#include "platform/Device.h"
#include "platform/Paths.h"
#include "platform/SingleInstance.h"
#include "platform/Window.h"

namespace {

constexpr const char* instanceName = "Quorvex Game - {6D0F3C52-94B1-4E7A-A3C8-1B52E07F9D64}";

std::string lastMessage;

void ThrowOnFailure(unsigned code, const char* what) {
  if (code == 0) return;
  throw std::runtime_error(FormatString("%1% - hr: %2% (%3%)", what, ToHexString(code), mainWindow->GetError()));
}

void OnFrame() {
  OnFrameMove();
  OnFrameRender();
  if (!IsGameSeen()) mainWindow->SkipPresent();
}

void Run() {
  StartUp();
  WriteLog(logs::system, "Starting main loop", true);
  mainWindow->Run();
}

// Runs a step and reports what it throws. True when it threw nothing.
template <class Step>
bool RunReported(Step step) {
  try {
    step();
    return true;
  } catch (const std::exception& error) {
    ReportFatalError(error.what());
  } catch (const std::string& text) {
    ReportFatalError(text);
  } catch (const char* text) {
    ReportFatalError(text);
  } catch (...) {
    ReportFatalError("Unhanded exception caught");
  }
  return false;
}

}  // namespace

void OpenMainWindow() {
  mainWindow = std::make_unique<platform::Window>(platform::WindowEvents{.onMessage = OnWindowMessage,
                                                                         .onFrame = OnFrame,
                                                                         .onDeviceCreated = OnCreateDeviceCallback,
                                                                         .onDeviceReset = OnResetDeviceCallback,
                                                                         .onDeviceLost = OnLostDeviceCallback,
                                                                         .onDeviceDestroyed = OnDestroyDeviceCallback,
                                                                         .onDisplayGone = OnDisplayGoneCallback});
  ThrowOnFailure(mainWindow->Initialise(), "DX Init Failed");
  WriteLog(logs::system, "DX Init Completed", true);
  ThrowOnFailure(mainWindow->Create({.title = "Quorvex",
                                     .iconPath = "icons/106.png",
                                     .width = backBufferWidth,
                                     .height = backBufferHeight,
                                     .fullScreen = isFullScreen,
                                     .borderless = isBorderless,
                                     .verticalSync = isVSyncEnabled}),
                 "DX Window Creation Failed");
  WriteLog(logs::system, "DX Window Created", true);
  ThrowOnFailure(mainWindow->CreateDevice(), "DX Device Creation Failed");
  WriteLog(logs::system, "DX Device Created", true);
  backBufferWidth = platform::GetBackBufferWidth();
  backBufferHeight = platform::GetBackBufferHeight();
  LoadCursors();
}

int RunApplication() {
  // First of all, because without a home the player's folder lies below it.
  const std::string content = platform::GetContentFolder();
  if (content.empty() || chdir(content.c_str()) != 0) {
    platform::ShowMessageBox("The folder \"content\" with the game's files is missing.", "Quorvex", true);
    return 1;
  }
  // Before anything is written: the logs belong to the instance that runs.
  const platform::SingleInstance inSession(instanceName);
  // Two sessions, as after "su", may share the player's folder.
  CreateDirectories(GetSettingsPath());
  const platform::SingleInstance inFolder(".running", ResolvePath(GetUserDataFolder()));
  if (inSession.IsAnotherRunning() || inFolder.IsAnotherRunning()) {
    platform::ShowMessageBox("Another instance of Quorvex is running", "Instance Detected", true);
    return -1;
  }
  WriteLog(logs::system, "Clearing logs", true);
  DeleteStartLogs();
  WriteLog(logs::system, "Logs cleared", true);

  const bool ranWell = RunReported(Run);
  // Also after an error the normal way out: settings saved, devices released.
  const bool endedWell = RunReported([] {
    if (mainWindow) mainWindow->Shutdown();
  });
  mainWindow.reset();
  if (!lastMessage.empty()) platform::ShowMessageBox(std::exchange(lastMessage, {}), "Quorvex", true);
  return ranWell && endedWell ? 0 : 1;
}

void LoadSettings() {
  const CallStackMarker marker("LoadSettings", "main");
  GameSettings settings;
  settings.Load(GetSettingsPath(), "DefaultQuorvex.ini", false);
  const std::vector<std::string> size = Split(settings.GetString("DisplayMode"), 'x');
  if (size.size() == 2) {
    const int width = StringToInt(size[0]), height = StringToInt(size[1]);
    if (width >= 640 && height >= 480 && width <= 16384 && height <= 16384)
      backBufferWidth = width, backBufferHeight = height;
  }
  isBorderless = settings.GetBool("Preference_WindowedBorderless");
  isFullScreen = !isBorderless && settings.GetBool("Preference_Fullscreen");
  isVSyncEnabled = settings.GetBool("Preference_VSyncEnabled");
  std::string language = "en";
  GetSettingInto(settings, "Preference_Lang", language);
  // The program can't start with a language that lacks the quests.
  const bool installed = FileExists(CombinePath(CombinePath("lang", language), "gameData/Quests.har"));
  if (!installed) WriteLog(logs::system, FormatString("The language \"%1%\" is not installed", language), true);
  LocaleManager::Instance().SetLanguage(installed ? language : "en");
}

void ReportFatalError(const std::string& message) {
  WriteLog(logs::critical, message, true);
  DumpCallStackMarkers();
  LeaveMessage(FormatString("A fatal error has been detected in Quorvex: %1%", message));
}

void LeaveMessage(const std::string& message) {
  if (lastMessage.empty()) lastMessage = message;
}
