// The header of a preview, and the banner of rounds that run by themselves.
#include <algorithm>
#include <climits>

#include "app/CAsh.h"
#include "app/FrameLoop.h"
#include "data/texts/TextTables.h"
#include "engine/FontRender.h"
#include "foundation/Geometry.h"
#include "foundation/Screen.h"
#include "foundation/Text.h"
#include "gui/GuiControl.h"
#include "screens/common/ScreenDrawing.h"
#include "screens/sector/SectorScreen.h"
#include "screens/sector/panels/PanelPainter.h"
#include "screens/sector/panels/Panels.h"
#include "screens/sector/panels/SectorInfo.h"

using namespace sector_panels;

namespace {

constexpr int middle = int(virtualWidth) / 2;

int GetHeight(const Pen& pen) {
  return pAsh->GetFont(pen.size, {})->pixelHeight;
}

// Beside the messages where they reach under it.
int FindPlaceForBanner(const std::string& text, const Pen& pen) {
  const GuiControl* messages = GetCombatMessageBox();
  if (!messages) return middle;
  constexpr int gap = 10;
  IntRect rect{};
  messages->GetScreenRect(rect);
  const Vector2 end = ScreenToVirtual(float(rect.right), 0, backBufferWidth, backBufferHeight, false);
  return std::max(middle, int(end.x) + gap + GetWidth(text, pen) / 2);
}

}  // namespace

Colour Pulse::GetColour() const {
  const float share = std::clamp(position_ / 100, 0.0f, 1.0f);
  return {1 - share, share, 0, 1};
}

void Pulse::Step() {
  if (!pAsh->frameTimers->timerFired[0]) return;
  position_ += rising_ ? 1 : -1;
  if (position_ > 99) rising_ = false;
  if (position_ < 0) rising_ = true;
}

void DrawPreviewHeader(IntPoint pointer) {
  constexpr Pen large{.size = 16}, small{.size = 10};
  constexpr int top = 15, gap = 10;
  const std::string title = FormatString("%1%  %2%, %3%", sv_miscText[SectorText::PreviewTitle],
                                         Abbreviate(pAsh->currentSector), Abbreviate(pAsh->currentSubSector));
  const int half = GetWidth(title, large) / 2, secondLine = top + GetHeight(large) + gap;
  Write(title, middle - half, top, large);
  WriteCentred(sv_miscText[SectorText::ClickToReturn], middle, secondLine, small);
  ShowHoverText(*pAsh, sv_miscText[SectorText::PreviewNotice],
                sector_layout::Contains({middle - half, gap, middle + half, secondLine + GetHeight(small)}, pointer));
}

void DrawTurnBanner() {
  const Colour pulse = sectorPanels.bannerPulse.GetColour();
  sectorPanels.bannerPulse.Step();
  const bool automatic = tactical.tacticalResume == 1;
  // By itself a round is over at once; in auto mode the battle goes on.
  const int alpha = automatic ? 255 : int((1 - sectorScreen.interfaceAlpha) * 255);
  const Pen large{.size = 12, .colour = ToControlColour(pulse.r, pulse.g, pulse.b), .layer = INT_MAX, .alpha = alpha};
  const std::string text = sv_miscText[automatic ? SectorText::AutoModeEngaged : SectorText::PleaseWait];
  const int place = FindPlaceForBanner(text, large);
  WriteCentred(text, place, 497, large);
  if (!automatic) return;
  WriteCentred(sv_miscText[SectorText::PressSpace], place, 522,
               {.size = 8, .colour = Rgb(240, 248, 255), .layer = INT_MAX, .alpha = alpha});
}
