// The four places in the hall: their envoys, the light on the floor, and the bar of votes beside a candidate.
#include <algorithm>

#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "engine/RenderBatch.h"
#include "engine/TextureManager.h"
#include "foundation/Text.h"
#include "gui/Textures.h"
#include "gui/Window.h"
#include "gui/controls/ImageButton.h"
#include "race/RaceNames.h"
#include "screens/common/WindowScreen.h"
#include "screens/diplomacy/Envoys.h"
#include "screens/diplomacy/council/CouncilScreen.h"

namespace galacticAllianceView {

namespace {

// Places are those of the hall's picture.
struct PadLayout {
  int slot;  // of its candidate; -1 for the speaker
  Vector2 foot, glowCorner;
  float figureScale;
  bool onRight;  // it faces left, and its bar and its voters stand to its right
};
constexpr PadLayout padLayouts[padCount] = {{playerSlot, {715, 580}, {545, 255}, 1, false},
                                            {-1, {995, 630}, {823, 368}, 1.5f, false},
                                            {0, {550, 780}, {375, 478}, 1, false},
                                            {1, {1380, 840}, {1200, 552}, 1, true}};

float GetPadGap() {
  return 30 * GetArtScale();
}

FLOATRECT GetFigureRect(int index) {
  const ImageButton& figure = *screen.pads[index].figure;
  const Vector2 corner = figure.GetPosition();
  return {corner.x, corner.y, corner.x + figure.GetWidth(), corner.y + figure.GetHeight()};
}

std::string GetFigureFile(int race, bool talks) {
  std::string file = quorvex_helpers::GetCouncilAnimPath(race);
  if (!talks) file.replace(file.rfind("_Talk"), 5, race == ruzoruvRace ? "_idle" : "_Idle");
  return file;
}

void AddFigure(int index) {
  CouncilPad& pad = screen.pads[index];
  const PadLayout& layout = padLayouts[index];
  const std::string file = GetFigureFile(pad.race, index == speakerPad);
  const int texture = LoadSessionTexture(file);
  const IntRect whole = GetWholeTexture(file);
  pad.animation.Init(envoyFrames, u32(whole.right), envoyFramesPerSecond, file, true, whole);
  pad.figure = MakePicture(texture, whole, GetArtScale() * layout.figureScale);
  const Vector2 foot = HallToScreen(layout.foot);
  pad.figure->SetPosition(foot.x - pad.figure->GetWidth() / 2, foot.y - pad.figure->GetHeight());
  pad.figure->SetMirror(layout.onRight, false);
  pad.figure->SetName(ToString(index) + "_rep");
  pad.figure->SetUserValue(std::uintptr_t(index), 0);
  screen.CouncilWindow->AddChild(pad.figure);
}

void AddGlow(int index) {
  constexpr int side = 360;
  CouncilPad& pad = screen.pads[index];
  const int left = index % 2 * side, top = index / 2 * side;
  pad.glow = MakePicture(LoadSessionTexture("screens/council/padGlows.tga"), {left, top, left + side, top + side},
                         GetArtScale());
  pad.glow->SetPosition(HallToScreen(padLayouts[index].glowCorner));
  pad.glow->SetName(ToString(index) + "_padGlow");
  pad.glow->SetOpacity(60);
  pad.glow->SetLayerOffset(-1);  // the far side of its ring is behind the envoy
  screen.CouncilWindow->AddChild(pad.glow);
}

void SetPad(int index, int race) {
  CouncilPad& pad = screen.pads[index];
  if (pad.figure) {
    screen.CouncilWindow->RemoveChildByPointer(pad.figure.get());
    screen.CouncilWindow->RemoveChildByPointer(pad.glow.get());
  }
  pad.figure = pad.glow = nullptr;
  pad.race = race;
  if (race < 0) return;
  AddFigure(index);
  AddGlow(index);
}

int GetRaceOnPad(const CouncilSession& session, int index) {
  if (index == speakerPad) return session.GetSpeaker();
  const Candidate& candidate = session.GetCandidates()[padLayouts[index].slot];
  return candidate.seated ? candidate.race : nobody;
}

void AnimatePad(CouncilPad& pad, bool highlighted, float seconds) {
  pad.highlight.Update(highlighted ? seconds : -seconds);
  const float green = CosineEase(pad.highlight.GetProgress());
  pad.glow->SetColourAllStates(ToControlColour(1 - green, 1, 1 - green));
  pad.figure->SetColourAllStates(ToControlColour(1 - 0.8f * green, 1, 1 - 0.8f * green));

  pad.animation.Update(seconds);
  std::string name;
  IntRect rect;
  if (pad.animation.TakeFrame(name, rect)) pad.figure->SetTexture(LoadSessionTexture(name));
}

void DrawProgressBar(CAsh& game, int index, u64 tally) {
  constexpr int width = 100, height = 180, columns = 10, lastFrame = 19, percentPerFrame = 5, layer = 100;
  const int frame = int(std::min<double>(GetVoteShare(tally) / percentPerFrame, lastFrame));
  const int left = frame % columns * width, top = frame / columns * height;
  const float scale = GetArtScale();
  const FLOATRECT figure = GetFigureRect(index);
  const float x = padLayouts[index].onRight ? figure.right - width * scale + GetPadGap() : figure.left - GetPadGap();
  game.renderBatch->AddSprite(
      x, figure.top - GetPadGap(), game.textureManager->GetTexturePtr("screens/council/progressBar.tga"),
      {.source = IntRect{left, top, left + width, top + height}, .scale = Vector2{scale, scale}, .layer = layer});
}

}  // namespace

void ResetPads() {
  for (CouncilPad& pad : screen.pads) {
    pad.race = nobody;
    pad.figure = pad.glow = nullptr;
    pad.highlight.remaining = pad.highlight.duration = 0.25f;
  }
  // The highlight walks over the pads that may be clicked, and rests while it is the player's pad's turn.
  screen.HighlightPad = playerPad;
  screen.HighlightTimer.remaining = screen.HighlightTimer.duration = 1;
  screen.HighlightTimer.repeat = true;
  screen.HighlightTimer.expired.Disconnect(&screen);
  screen.HighlightTimer.expired.Connect(&screen, [] { screen.HighlightPad = (screen.HighlightPad + 1) % padCount; });
}

std::string UpdatePads(CAsh& game, float seconds) {
  const CouncilSession& session = *screen.session;
  if (session.IsPlayersTurn()) screen.HighlightTimer.Update(seconds);
  std::string tooltip;
  for (int index = 0; index < padCount; ++index) {
    CouncilPad& pad = screen.pads[index];
    if (const int race = GetRaceOnPad(session, index); race != pad.race) SetPad(index, race);
    if (!pad.figure) continue;
    const bool clickable = session.IsPlayersTurn() && index != playerPad;
    const bool hovered = IsPointerIn(GetFigureRect(index));
    if (hovered && index != playerPad) {
      screen.HighlightPad = index;
      screen.HighlightTimer.remaining = screen.HighlightTimer.duration;
    }
    AnimatePad(pad, clickable && screen.HighlightPad == index, seconds);
    pad.figure->SetMouseButtonCallback(clickable ? GetPadMouseButtonCallback() : nullptr);
    if (index == speakerPad) {
      if (hovered && clickable) tooltip = councilText[CouncilText::NominateOurselves];
      continue;
    }
    const int slot = padLayouts[index].slot;
    DrawProgressBar(game, index, session.GetCandidates()[slot].tally);
    if (hovered) tooltip = BuildCandidateTooltip(session, slot, index != playerPad);
  }
  return tooltip;
}

Vector2 GetVoterPlace(int slot, int number, float emblemWidth) {
  constexpr int playersColumn = 4;  // there is less room above him
  const PadLayout* layout =
      std::find_if(std::begin(padLayouts), std::end(padLayouts), [&](const PadLayout& p) { return p.slot == slot; });
  const FLOATRECT figure = GetFigureRect(int(layout - padLayouts));
  const auto widths = [&](int count) { return float(count + 1) * emblemWidth; };
  if (slot == playerSlot) {
    return {figure.left - widths(number / playersColumn) - GetPadGap(),
            (figure.top + figure.bottom) / 2 - widths(number % playersColumn)};
  }
  return {layout->onRight ? figure.right + GetPadGap() : figure.left - emblemWidth - GetPadGap(),
          figure.bottom - widths(number)};
}

}  // namespace galacticAllianceView
