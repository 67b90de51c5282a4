#include "screens/diplomacy/council/CouncilScreen.h"

#include <algorithm>

#include "app/CAsh.h"
#include "app/ScreenTable.h"
#include "data/files/LocaleManager.h"
#include "engine/RenderBatch.h"
#include "engine/TextureManager.h"
#include "foundation/Screen.h"
#include "gui/ModalDialogue.h"
#include "gui/Textures.h"
#include "gui/Tooltip.h"
#include "gui/controls/ImageButton.h"
#include "gui/controls/InterfaceButton.h"
#include "gui/controls/Label.h"
#include "screens/common/ScreenDrawing.h"
#include "screens/common/ScreenFrame.h"
#include "screens/common/WindowScreen.h"
#include "screens/diplomacy/council/CouncilVoteWindow.h"
#include "screens/presentation/broadcast/BroadcastWindow.h"

namespace galacticAllianceView {

CouncilState screen;

namespace {

constexpr int hallWidth = 1920, hallHeight = 1080;
constexpr int windowLayer = 10;

// What the screen cuts off on each side of the hall's picture; negative when the screen is the wider one.
float GetCropOffset() {
  return (hallWidth - float(backBufferWidth) / GetArtScale()) / 2;
}

void AddHall(Window& window) {
  const int crop = std::max(0, int(GetCropOffset()));
  const auto hall = MakePicture(LoadSessionTexture("screens/council/galacticCouncil_BG.tga"),
                                {crop, 0, hallWidth - crop, hallHeight}, GetArtScale());
  hall->SetPosition(HallToScreen({float(crop), 0}));
  hall->SetInteractive(false);
  hall->SetLayerOffset(-windowLayer);  // behind the grounds of its siblings
  window.AddChild(hall);
}

void AddAbstainButton(Window& window) {
  constexpr const char* localeKey = "galCouncil_abstainText";
  constexpr float wordWidth = 200, plateScale = 0.8f, wordScale = 0.8f, raise = 100;
  const LocaleManager& locale = LocaleManager::Instance();
  const int width = int(locale.GetWidth(localeKey, wordWidth));
  const IntRect strip = GetWordCell(ArtWord::Abstain, ArtState::normal);
  const auto button = CreateInterfaceButton(
      FindLocalizedTexture(GetSheetFile(ArtSheet::text_buttons)), TextStripRect(strip, 0, width),
      TextStripRect(strip, 1, width), TextStripRect(strip, 2, width), FindTexture("screens/council/abstainButton.tga"),
      {0, 0, 271, 120}, {400, 0, 671, 120}, {800, 0, 1071, 120}, GetAbstainClickCallback());
  ScaleControl(*button, GetArtScale() * plateScale);
  if (GuiControl* word = button->FindChild("imgText")) {
    const Vector2 shift = GetLocaleShift(localeKey);
    ScaleControl(*word, GetArtScale() * wordScale * locale.GetScale(localeKey));
    word->SetPosition(shift.x * GetUiScale(), shift.y * GetUiScale());
  }
  button->SetName("galCouncil_abstainButton");
  button->SetHAnchor(Anchor::Centre);
  button->SetVAnchor(Anchor::Bottom);
  button->SetPosition(0, -raise * float(std::max(1, backBufferWidth / backBufferHeight)));
  button->SetVisible(false);
  window.AddChild(button);
  screen.AbstainButton = button;
}

// As large as the caption strip of the broadcasts.
void AddDialogueLabel(CAsh& game, Window& window) {
  GuiControl* model = BroadcastWindow ? BroadcastWindow->FindChild("DialogueLabel") : nullptr;
  if (!model) return;
  model->SetVisible(true);
  const auto label = std::make_shared<Label>("", game.GetFont(ScaleToScreenHeight(10, float(backBufferHeight)), {}));
  label->SetName("DialogueLabel");
  label->SetWidth(model->GetWidth());
  label->SetHeight(model->GetHeight());
  label->SetBackgroundColour(0xf4f4f4, true);
  label->SetBackgroundOpacity(20);
  label->SetHAlign(Alignment::Centre);
  label->SetVAlign(Alignment::Centre);
  label->SetHAnchor(Anchor::Centre);
  label->SetVAnchor(Anchor::Bottom);
  label->SetPosition(0, -20 * GetUiScale());
  window.AddChild(label);
  screen.dialogueLabel = label;
}

void BuildWindow(CAsh& game) {
  screen.CouncilWindow = std::make_shared<Window>();
  Window& window = *screen.CouncilWindow;
  window.SetWidth(float(backBufferWidth));
  window.SetHeight(float(backBufferHeight));
  window.SetOverflow(Overflow::Visible);
  window.SetMouseButtonCallback(GetMainMouseButtonCallback());
  AddHall(window);
  AddAbstainButton(window);
  AddDialogueLabel(game, window);
}

void UpdateCouncil(CAsh& game) {
  constexpr float closingPercentPerSecond = 50;
  CouncilSession& session = *screen.session;
  if (session.IsLeaderQuestionDue() && !game.modalDialogue->IsOpen()) AskAboutLeader(game);
  if (screen.CouncilClosing) {
    screen.ClosingProgress += float(frameSeconds) * closingPercentPerSecond;
    if (screen.ClosingProgress >= 100) return LeaveCouncil(game);
  }
  if (screen.dialogueLabel && screen.dialogueLabel->GetText() != session.GetLine())
    screen.dialogueLabel->SetText(session.GetLine(), false);
  screen.AbstainButton->SetVisible(session.IsPlayersTurn());
  session.Step();
}

void RenderGalacticCouncil(CAsh& game) {
  constexpr int closingLayer = 30000;
  const auto seconds = float(frameSeconds);
  RenderBatch& batch = *game.renderBatch;
  const std::string overPad = UpdatePads(game, seconds);
  screen.CouncilWindow->Update(seconds);
  screen.CouncilWindow->Render(game.dirDraw.get(), 0, batch, windowLayer);
  const std::string overEmblem = UpdateVoterMarkers(game, seconds);
  screen.tooltip.Show(game, overEmblem.empty() ? overPad : overEmblem);
  if (screen.ClosingProgress > 0) {
    batch.AddRect({0, 0, backBufferWidth, backBufferHeight},
                  {.fill = {0, 0, 0, screen.ClosingProgress / 100}, .layer = closingLayer});
  }
  FinishScreenFrame(game, false);
}

void ReleaseScene(CAsh& game) {
  for (const std::string& name : screen.textures) game.textureManager->UnloadTexture(name, true);
  screen.textures.clear();
  screen.session.reset();
  screen.markers.clear();
  screen.CouncilClosing = false;
  screen.ClosingProgress = 0;
  ResetPads();
  screen.AbstainButton = screen.dialogueLabel = nullptr;
  screen.CouncilWindow = nullptr;
}

}  // namespace

int LoadSessionTexture(const std::string& name) {
  screen.textures.insert(name);
  return FindTexture(name);
}

Vector2 HallToScreen(const Vector2& point) {
  return {(point.x - GetCropOffset()) * GetArtScale(), point.y * GetArtScale()};
}

bool IsPointerIn(const FLOATRECT& rect) {
  return !pAsh->modalDialogue->IsOpen() && PointInRect(float(cursorX), float(cursorY), rect);
}

void LeaveCouncil(CAsh& game) {
  screen.session->Close();
  ReleaseScene(game);
  game.tooltip->Reset();
  SetScreen(Screen::BetweenPresentations);
  game.PlayNextPresentation();
}

}  // namespace galacticAllianceView

void GalacticCouncilView(CAsh& game) {
  using namespace galacticAllianceView;
  BeginScreen(game, true);
  ReleaseScene(game);
  screen.session.emplace();
  BuildWindow(game);
  MakeVoterMarkers(game);
  game.ResetFrameClock();
}

bool OpenCouncilIfDue(CAsh& game) {
  if (!galacticAllianceView::IsCouncilDue()) return false;
  SetScreen(Screen::Council);
  GalacticCouncilView(game);
  return true;
}

void RegisterCouncilScreen() {
  using namespace galacticAllianceView;
  ScreenHandlers &handlers = GetScreenHandlers(Screen::Council), toVoteWindow;
  RouteToWindow(handlers, [] { return static_cast<GuiControl*>(screen.CouncilWindow.get()); });
  RouteToWindow(toVoteWindow, [] { return static_cast<GuiControl*>(CouncilVoteWindow.get()); });
  handlers.leftDoubleClick = [offer = toVoteWindow.leftDoubleClick](CAsh& game, const PointerPlace& place) {
    screen.lastLineClick = {};  // it chooses nothing, so this was the click too many
    offer(game, place);
  };
  handlers.keyDown = toVoteWindow.keyDown;
  handlers.keyUp = toVoteWindow.keyUp;
  handlers.frame = [](CAsh& game, const FrameInput&) {
    if (screen.session) UpdateCouncil(game);
    if (screen.session) RenderGalacticCouncil(game);
  };
}
