// The main menu: a film, the logo, a column of buttons that slides in from the right, and a small robot that follows
// the pointer along it. All of it is drawn in pixels, so that the column keeps to the right edge. On a very large
// screen each of them covers several of the screen's, and on one lower than the column a part of one.
#include "screens/setup/MainMenu.h"

#include <algorithm>
#include <cmath>

#include "app/CAsh.h"
#include "app/FrameLoop.h"
#include "app/MainWindow.h"
#include "app/ScreenTable.h"
#include "data/files/LocaleManager.h"
#include "data/files/VideoPaths.h"
#include "engine/ArtCells.h"
#include "engine/DirDraw.h"
#include "engine/FontRender.h"
#include "engine/RenderBatch.h"
#include "engine/SoundManager.h"
#include "engine/TextureManager.h"
#include "engine/VideoManager.h"
#include "foundation/Files.h"
#include "foundation/GameSettings.h"
#include "foundation/Log.h"
#include "foundation/Screen.h"
#include "foundation/Text.h"
#include "foundation/Timers.h"
#include "game/saves/SaveGame.h"
#include "gui/FadeTimes.h"
#include "gui/ManagedInterface.h"
#include "gui/ScreenFade.h"
#include "gui/Tooltip.h"
#include "screens/common/ScreenFrame.h"
#include "screens/common/ScreenPointer.h"
#include "screens/dialogs/saves/SaveGameInterface.h"
#include "screens/presentation/VideoScreen.h"
#include "screens/setup/NewGameScreen.h"
#include "screens/setup/SetupScreen.h"

namespace {

constexpr int buttonCount = 6, maxSlide = 424;
enum Button { newGameButton, continueButton, loadButton, optionsButton, modsButton, exitButton };

struct MenuButton {
  int top, bottom;  // of its place in the column
  int wordX, wordY;
  int stopY;  // of the plate, and of the robot beside it
  ArtCell word;
  const char* localeKey;
};
constexpr MenuButton buttons[buttonCount] = {{49, 129, 45, 70, 40, ArtCell::MenuNewGame, "menuView_ButtonText_1"},
                                             {129, 222, 50, 160, 130, ArtCell::MenuContinue, "menuView_ButtonText_2"},
                                             {223, 319, 42, 253, 224, ArtCell::MenuLoadGame, "menuView_ButtonText_3"},
                                             {320, 414, 58, 351, 322, ArtCell::MenuOptions, "menuView_ButtonText_4"},
                                             {415, 509, 75, 445, 416, ArtCell::MenuMods, "menuView_ButtonText_5"},
                                             {510, 595, 82, 539, 510, ArtCell::MenuExit, "menuView_ButtonText_6"}};

// Timers of the frame (FrameTimers): the robot moves a step, shows its next picture, answers the pointer.
constexpr int botStepTimer = 0, botFrameTimer = 2, botReactionTimer = 5;

// Rows of the robot's sheet, and what it is about to do.
enum Robot { idle, turning, entering, settling, pointing, nodding, leaving, gone, nothing = -1 };

struct MenuState {
  bool slidIn = false, menuContinueAvailable = false, menuFadeStarted = false;
  int slideProgress = 0;  // pixels
  double slideTime = 0;   // seconds not yet turned into pixels
  int panelX = 0, columnX = 0;
  int botState = entering, botPending = nothing, botFrame = 0, botY = 40, botTargetY = 0, botRestIndex = 0;
  int hoverIndex = -1;
  float menuFooterAlpha = 0;
  IntRect credits{}, site{};
  std::weak_ptr<VideoClip> clip;
};
MenuState menu;

float GetPixelSize() {
  constexpr float lowest = 768, usual = 1080;
  const auto height = float(backBufferHeight);
  return height < lowest ? height / lowest : std::max(1.0f, height / usual);
}
int ToMenu(int pixels) {
  return int(float(pixels) / GetPixelSize());
}
int GetMenuWidth() {
  return ToMenu(backBufferWidth);
}
int GetMenuHeight() {
  return ToMenu(backBufferHeight);
}

int GetSlideDistance() {
  constexpr int longest = 1513;  // where the pictures of the connectors and the panel end
  return std::min(GetMenuWidth() * maxSlide / 1024, longest);
}
int GetColumnTop() {
  return GetMenuHeight() * 130 / 768;
}
float GetFooterScale() {
  return float(GetMenuHeight()) / 768;
}

std::string GetMenuSheet() {
  return LocaleManager::Instance().GetLocalizedPath("misc\\menu_buttons2.tga");
}
constexpr const char* robotSheet = "misc\\Bot_Anim.tga";

void UnloadSheets(CAsh& game) {
  game.textureManager->UnloadTexture(robotSheet, true);
  game.textureManager->UnloadTexture(GetMenuSheet(), true);
}

struct Pointer {
  Pointer(const PointerPlace& place, bool covered) : x(ToMenu(place.x)), y(ToMenu(place.y)), overWindow(covered) {}

  int x, y;
  bool overWindow;
  bool IsOver(const IntRect& rect) const {
    return !overWindow && x > rect.left && x < rect.right && y > rect.top && y < rect.bottom;
  }
};

IntRect GetButtonPlace(int index) {
  const int left = GetMenuWidth() - GetSlideDistance(), top = GetColumnTop();
  return {left, buttons[index].top + top, left + 280, buttons[index].bottom + top};
}

bool IsHovered(const Pointer& pointer, int index) {
  return (index != continueButton || menu.menuContinueAvailable) && pointer.IsOver(GetButtonPlace(index));
}

void Draw(CAsh& game, const std::string& sheet, const IntRect& source, int x, int y, int layer, float scale = 1,
          float alpha = 1) {
  const float pixel = GetPixelSize();
  scale *= pixel;
  game.renderBatch->AddSprite(
      float(x) * pixel, float(y) * pixel, game.textureManager->GetTexturePtr(sheet),
      {.source = source, .scale = Vector2{scale, scale}, .colour = {1, 1, 1, alpha}, .layer = layer});
}

IntRect CutWidth(IntRect cell, int width) {
  cell.right = std::min(cell.right, cell.left + width);
  return cell;
}

// --- The column

void AdvanceSlide() {
  const int distance = GetSlideDistance();
  menu.slideProgress = std::max(menu.slideProgress, distance - maxSlide);
  constexpr double millisecondsPerPixel = 6.5;
  menu.slideProgress = AdvanceByElapsedTime(&menu.slideTime, distance, menu.slideProgress, millisecondsPerPixel);
  if (menu.slideProgress + 2 >= distance) menu.slideProgress = distance;
}

void MenuViewDrawColumn(CAsh& game, const Pointer& pointer) {
  const int distance = GetSlideDistance(), top = GetColumnTop(), width = GetMenuWidth();
  AdvanceSlide();
  const bool atRest = menu.slideProgress == distance;
  if (atRest && !menu.slidIn) game.QueueMusic(MusicTrack::Theme, true);
  menu.slidIn = atRest;
  menu.menuFooterAlpha = distance > 0 ? float(menu.slideProgress) / float(distance) : 1;
  if (menu.slideProgress == 0) return;

  const int longest = (distance - 335) / 2;
  const int connector =
      std::max(0, atRest ? longest : std::min(menu.slideProgress > maxSlide ? menu.slideProgress - 380 : 44, longest));
  const std::string sheet = GetMenuSheet();
  const int connectorX = width - menu.slideProgress + 260;
  menu.panelX = width - menu.slideProgress + 250 + connector;
  menu.columnX = width - menu.slideProgress - 2;
  for (const MenuButton& button : buttons) {
    if (connectorX < width)
      Draw(game, sheet, CutWidth(GetCell(ArtCell::MenuConnector), std::min(connector, width - connectorX)), connectorX,
           button.stopY + 32 + top, 10);
  }
  if (menu.panelX < width)
    Draw(game, sheet, CutWidth(GetCell(ArtCell::MenuPanel), width - menu.panelX), menu.panelX, 40 + top, 10);
  for (int i = 0; i < buttonCount; ++i) {
    const bool hovered = IsHovered(pointer, i);
    const IntRect plate = GetCell(ArtCell::MenuButton, hovered ? ArtState::hovered : ArtState::normal);
    Draw(game, sheet, CutWidth(plate, menu.slideProgress), menu.columnX, buttons[i].stopY + top + (hovered ? 3 : 0), 10,
         0.9999f);
  }
}

void DrawWord(CAsh& game, int index, ArtState look) {
  const MenuButton& button = buttons[index];
  const LocaleManager& locale = LocaleManager::Instance();
  const Vector2 shift = GetLocaleShift(button.localeKey);
  const bool enabled = index != continueButton || menu.menuContinueAvailable;
  const int x = button.wordX - GetSlideDistance() + GetMenuWidth() + int(shift.x);
  const int y = button.wordY + GetColumnTop() + int(shift.y);
  Draw(game, GetMenuSheet(), GetCell(button.word, look), x, y, 50, 0.65f * locale.GetScale(button.localeKey),
       enabled ? 1 : 0.33f);
}

void DrawMarker(CAsh& game, int y) {
  constexpr int free = 12;  // a word of the sheet ends in these columns of its cell
  IntRect marker = GetCell(ArtCell::MenuMarker);
  marker.left += free;
  Draw(game, GetMenuSheet(), marker, menu.panelX + 9 + free, y, 50);
}

void MenuViewDraw(CAsh& game, const Pointer& pointer) {
  const FrameTimers& timers = *game.frameTimers;
  for (int i = 0; i < buttonCount; ++i) {
    if (!IsHovered(pointer, i)) {
      DrawWord(game, i, ArtState::normal);
      continue;
    }
    DrawWord(game, i, pressArmed ? ArtState::pressed : ArtState::hovered);
    DrawMarker(game, buttons[i].stopY + 9 + GetColumnTop());
    if (pressArmed) continue;
    menu.hoverIndex = i;
    menu.botTargetY = buttons[i].stopY;
    menu.botRestIndex = menu.botY == menu.botTargetY ? i : -1;
    if (menu.botState != idle) continue;
    if (menu.botRestIndex == i && timers.timerFired[botReactionTimer]) {
      menu.botPending = i == modsButton ? nodding : i == exitButton ? leaving : pointing;
    } else if (menu.botPending == nothing && timers.timerFired[botStepTimer]) {
      menu.botY += std::clamp(menu.botTargetY - menu.botY, -3, 3);
    }
  }
}

// --- The robot

void ChooseNextRobotState() {
  if (menu.botState == gone) {
    menu.botFrame = 31;
    return;
  }
  if (menu.botPending != nothing) return;
  switch (menu.botState) {
    case turning:
      menu.botPending = entering;
      break;
    case entering:
      menu.botPending = settling;
      break;
    case settling:
      menu.botPending = idle;
      break;
    case leaving:
      menu.botPending = gone;
      break;
    case pointing:
    case nodding:
      if (menu.botRestIndex != menu.hoverIndex) {
        menu.botPending = settling;
      } else if (menu.botFrame == 31) {
        menu.botFrame = 30;  // it holds the pose
      }
      break;
    default:
      break;
  }
}

void EnterPendingRobotState() {
  const bool reaction = menu.botPending >= pointing && menu.botPending <= leaving;
  if (reaction && menu.botState != turning && menu.botState != entering) {
    menu.botState = turning;
    return;
  }
  menu.botState = menu.botPending;
  if (menu.botPending != gone) menu.botPending = nothing;
}

void DrawRobot(CAsh& game) {
  ChooseNextRobotState();
  if (game.frameTimers->timerFired[botFrameTimer]) {
    if (menu.botFrame < 31) {
      ++menu.botFrame;
    } else if (menu.botState != gone) {
      menu.botFrame = 0;
      if (menu.botPending != nothing) EnterPendingRobotState();
    }
  }
  const int x = menu.columnX - 120;
  if (menu.slideProgress == 0 || x >= GetMenuWidth()) return;
  const int left = menu.botFrame * 120 + 1, top = std::min(menu.botState, int(leaving)) * 120 + 1;
  const int width = menu.columnX >= GetMenuWidth() ? GetMenuWidth() - x : 119;
  Draw(game, robotSheet, {left, top, left + width, top + 119}, x, menu.botY - 10 + GetColumnTop(), 50);
}

// --- The small buttons in the corner

IntRect DrawFooterButton(CAsh& game, const Pointer& pointer, int x, ArtWord word, const char* localeKey) {
  const int y = int(float(GetMenuHeight()) - 18.75f - 5 * GetFooterScale());
  const IntRect place{x, y, x + 112, y + 18};
  const ArtState look = pointer.IsOver(place) ? ArtState::hovered : ArtState::normal;
  const LocaleManager& locale = LocaleManager::Instance();
  Draw(game, locale.GetLocalizedPath("misc\\game_buttons.tga"), GetCell(ArtCell::Entry, look), x, y, 10, 0.75f,
       menu.menuFooterAlpha);
  constexpr float wordScale = 0.24975f;
  const Vector2 shift = GetLocaleShift(localeKey);
  const int wordX = int(float(x) + 56.25f - 170 * wordScale) + int(shift.x);
  const int wordY = int(float(y) + 9.375f - 25 * wordScale) + int(shift.y);
  Draw(game, locale.GetLocalizedPath("misc\\text_buttons.tga"), GetWordCell(word, look), wordX, wordY, 50, wordScale,
       menu.menuFooterAlpha);
  return place;
}

// The button is there when the settings name an address.
std::string GetWebSite(const CAsh& game) {
  return game.preferences->GetString("WebSite");
}

void DrawFooter(CAsh& game, const Pointer& pointer) {
  const float margin = 10 * GetFooterScale();
  const int creditsX = int(float(GetMenuWidth()) - 112.5f - margin);
  menu.credits = DrawFooterButton(game, pointer, creditsX, ArtWord::Credits, "menuView_creditsText");
  if (GetWebSite(game).empty()) return;
  const int siteX = creditsX - int(margin + 112.5f);
  menu.site = DrawFooterButton(game, pointer, siteX, ArtWord::WebSite, "menuView_websiteText");
}

// --- Film, logo and version

void DrawFilm(CAsh& game) {
  game.videoManager->Update(float(frameSeconds));
  const auto clip = menu.clip.lock();
  if (clip && clip->GetSurface() != 0) {
    const auto width = float(clip->GetWidth()), height = float(clip->GetHeight());
    const float scale = std::max(float(backBufferWidth) / width, float(backBufferHeight) / height);
    game.backgroundBatch->AddRotatedSprite(game.dirDraw->GetSurface(clip->GetSurface()),
                                           {.scale = Vector2{scale, scale}});
  } else if (!clip) {
    // Without the film the menu stands before the nebula of the other screens.
    const Vector2 cover{float(backBufferWidth) / 1920, float(backBufferHeight) / 1200};
    game.backgroundBatch->AddSprite(0, 0, game.textureManager->GetTexturePtr("screens\\NebulaeBkg.tga"),
                                    {.scale = cover});
  } else {
    return;
  }
  if (!menu.menuFadeStarted) game.screenFade->FadeIn(1);
  menu.menuFadeStarted = true;
}

void DrawTitle(CAsh& game) {
  const float scale = float(backBufferHeight) / 768;
  const float size = ScaleToScreenHeight(10, float(backBufferHeight), 10.0f, 30.0f);
  CFontRender* font = game.GetFont(size, {});
  const float y = float(backBufferHeight - font->lineHeight) - 10 * scale;
  game.renderBatch->AddTextLine(font, FormatString("Quorvex v%1%", GetVersionString()), int(10 * scale), int(y),
                                0xffffff, 255, 50);
  Draw(game, GetMenuSheet(), GetCell(ArtCell::Logo), GetMenuWidth() - GetMenuWidth() * 528 / 1024,
       GetMenuHeight() / 768, 50, 0.65f * GetFooterScale());
}

void MenuViewFrame(CAsh& game, const FrameInput& input) {
  const auto seconds = float(frameSeconds);
  if (game.saveGameInterface) game.saveGameInterface->Update(seconds);
  DrawFilm(game);
  DrawTitle(game);
  if (game.frameTimers->timerFired[botFrameTimer]) menu.menuContinueAvailable = CanContinueMostRecentSave();
  const Pointer pointer(input.pointer, IsPointerOverWindow(game, input.pointer.x, input.pointer.y));
  MenuViewDrawColumn(game, pointer);
  if (menu.slidIn) MenuViewDraw(game, pointer);
  DrawRobot(game);
  DrawFooter(game, pointer);
  if (game.saveGameInterface) game.saveGameInterface->Render(*game.renderBatch, 60);
  FinishScreenFrame(game, false);
}

// --- Clicks

void OpenNewGame(CAsh& game) {
  UnloadSheets(game);
  game.videoManager->DestroyAllClips();
  RestoreMusic(game);
  game.InitGameState();
  game.InitNewGame();
  SetScreen(Screen::NewGame);
  NewGameView(game);
}

void Continue(CAsh& game) {
  const int slot = CanContinueMostRecentSave() ? FindMostRecentSaveSlot() : -1;
  if (slot < 0) return game.PlayInterfaceSound("uiSelectionInvalid");
  game.PlayInterfaceSound("uiMainMenuClick");
  UnloadSheets(game);
  LoadGame(u32(slot), false);
}

void ClickButton(CAsh& game, int index) {
  if (index == continueButton) return Continue(game);
  game.PlayInterfaceSound("uiMainMenuClick");
  switch (index) {
    case newGameButton:
      return OpenNewGame(game);
    case loadButton:
      if (game.saveGameInterface) game.saveGameInterface->ShowForLoad(standardFade, false);
      return;
    case optionsButton:
      return ManagedInterface::Instance()->Show(ManagedInterface::OptionsMenu, standardFade);
    case modsButton:
      ManagedInterface::Instance()->Open(ManagedInterface::Modding, 0);
      return;
    default:
      UnloadSheets(game);
      CloseMainWindow();
  }
}

void MenuLButtonUp(CAsh& game, const PointerPlace& place) {
  if (!pressArmed) return;
  pressArmed = false;
  if (!menu.slidIn) {
    menu.botFrame = 31;
    menu.slideProgress = GetSlideDistance();
    game.soundManager->StopSound(*game.soundSettings, "uiMainMenuSlideIn");
    return;
  }
  const Pointer pointer(place, false);
  for (int i = 0; i < buttonCount; ++i)
    if (pointer.IsOver(GetButtonPlace(i))) return ClickButton(game, i);
  if (pointer.IsOver(menu.credits)) {
    game.PlayInterfaceSound("uiMainMenuClick");
    UnloadSheets(game);
    game.InitGameState();
    PlayCredits(game);
  } else if (pointer.IsOver(menu.site)) {
    game.PlayInterfaceSound("uiMainMenuClick");
    OpenUrl(GetWebSite(game));
  }
}

}  // namespace

std::string GetVersionString() {
  return FormatGameVersion(programVersion);
}

void MenuView(CAsh& game) {
  WriteLog(logs::system, "Preparing Menu View", true);
  game.videoManager->DestroyAllClips();
  RestoreMusic(game);
  menu = {};
  pressArmed = false;
  if (game.saveGameInterface) game.saveGameInterface->Hide(standardFade);
  game.tooltip->BeginScreen();
  game.backgroundBatch->Clear();
  game.renderBatch->Clear();
  if (previousScreenId != Screen::Credits) game.PlayInterfaceSound("uiMainMenuSlideIn");
  const auto clip = game.videoManager->CreateClip(quorvex_helpers::GetVideoPath("menu.ogv"));
  if (clip) clip->Play(true);
  menu.clip = clip;
  game.screenFade->FadeOut(0);
  menu.menuContinueAvailable = CanContinueMostRecentSave();
  WriteLog(logs::system, "Menu View Prepared", true);
  tacticalMode = TacticalMode::Normal;
}

void RegisterMainMenu() {
  ScreenHandlers& screen = GetScreenHandlers(Screen::MainMenu);
  screen.open = MenuView;
  screen.frame = MenuViewFrame;
  screen.leftDown = screen.leftDoubleClick = [](CAsh&, const PointerPlace&) { pressArmed = true; };
  screen.leftUp = MenuLButtonUp;
}
