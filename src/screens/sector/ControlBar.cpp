#include "screens/sector/ControlBar.h"

#include "app/CAsh.h"
#include "data/files/LocaleManager.h"
#include "data/texts/TextTables.h"
#include "engine/ArtCells.h"
#include "engine/DirDraw.h"
#include "engine/FontRender.h"
#include "engine/RenderBatch.h"
#include "engine/SharedTextures.h"
#include "engine/TextureManager.h"
#include "fleet/combat/CombatAction.h"
#include "fleet/objects/ObjectExtension.h"
#include "fleet/rounds/TacticalRound.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/InstancedCombat.h"
#include "gui/ManagedInterface.h"
#include "screens/common/ScreenDrawing.h"
#include "screens/sector/SectorLayout.h"
#include "screens/sector/SectorPanel.h"
#include "screens/sector/SectorScreen.h"

namespace {

using namespace sector_layout;

constexpr float frameScale = 0.57143f, wordScale = 0.31875f, topScale = 0.75f;

TexturePtr GetSheet(ArtSheet sheet) {
  return pAsh->textureManager->GetTexturePtr(GetSheetFile(sheet));
}

ArtState GetState(bool hovered) {
  return !hovered ? ArtState::normal : sectorScreen.pendingLeftClick ? ArtState::pressed : ArtState::hovered;
}

// A language may move and scale a word under its key.
void DrawWord(IntRect source, Vector2 at, const char* key, SpriteStyle style, float narrowing = 1) {
  const LocaleManager& locale = LocaleManager::Instance();
  const Vector2 shift = GetLocaleShift(key);
  const float scale = locale.GetScale(key) * wordScale;
  style.source = source;
  style.scale = Vector2{scale * narrowing, scale};
  style.layer = panel_layer::words;
  pAsh->renderBatch->AddSprite(at.x + shift.x, at.y + shift.y,
                               pAsh->dirDraw->GetSurface(sharedTextures.textButtonsTexture), std::move(style));
}

// --- The bar at the bottom

SpriteStyle BarStyle() {
  return {.colour = {1, 1, 1, sectorScreen.interfaceAlpha}, .toScreen = true};
}

void DrawBarFrame(ArtSheet sheet, ArtCell cell, IntPoint at, int layer, SpriteStyle style) {
  style.source = GetCell(cell);
  style.scale = Vector2{frameScale, frameScale};
  style.layer = layer;
  pAsh->renderBatch->AddSpriteInt(at.x, at.y, GetSheet(sheet), std::move(style));
}

void DrawButton(const IntRect& source, int x, int y) {
  SpriteStyle style = BarStyle();
  style.source = source;
  style.layer = panel_layer::buttons;
  pAsh->renderBatch->AddSpriteInt(x, y, GetSheet(ArtSheet::win_two_components), std::move(style));
}

void DrawBarWord(ArtWord word, ArtState state, const IntRect& button, IntPoint inset, const char* key,
                 float narrowing = 1) {
  DrawWord(GetWordCell(word, state), {float(button.left + inset.x), float(button.top + inset.y)}, key, BarStyle(),
           narrowing);
}

bool IsTouched(const IntRect& rect, IntPoint point) {
  return tactical.tacticalPaused && Contains(rect, point);
}

void DrawFrames() {
  DrawBarFrame(ArtSheet::win_three_components, ArtCell::CentrePanel, {229, 539}, panel_layer::ground, BarStyle());
  DrawBarFrame(ArtSheet::win_three_components, ArtCell::CentrePanelTop, {229, 536}, panel_layer::glass, BarStyle());
  SpriteStyle commands = BarStyle();
  commands.mirror = Vector2{combatAction.commandPanelPage == 0 ? 1.0f : 0.0f, 0};
  DrawBarFrame(ArtSheet::win_two_components, ArtCell::CommandFrame, {817, 533}, panel_layer::ground, commands);
}

void DrawListTab(ArtCell cell, const IntRect& rect, SectorScreenState::ActionTab tab, SystemsTitle title,
                 IntPoint point) {
  const bool selected = sectorScreen.actionTab == tab;
  const ArtState state = selected ? ArtState::pressed : IsTouched(rect, point) ? ArtState::hovered : ArtState::normal;
  DrawButton(GetCell(cell, state), rect.left + selected, rect.top);
  ShowHoverText(*pAsh, systemsSelectedTitles[title], Contains(rect, point));
}

void DrawTurnButton(IntPoint point) {
  const bool endsRound = tactical.lastOfTaskForceToAct && tactical.tacticalFocusLock;
  const ArtState state = GetState(IsTouched(turnButton, point));
  DrawButton(GetCell(ArtCell::RoundButton, state), turnButton.left - 4, turnButton.top - 4);
  if (endsRound) {
    DrawBarWord(ArtWord::End, state, turnButton, {15, 14}, "sectorView_uiButtonTextEndRound");
    DrawBarWord(ArtWord::Round, state, turnButton, {6, 32}, "sectorView_uiButtonTextEndRound2", 0.8f);
  } else {
    DrawBarWord(ArtWord::Done, state, turnButton, {10, 24}, "sectorView_uiButtonTextDone");
  }
  ShowHoverText(*pAsh, sectorViewButtonsText[SectorButtonText::EndRound], endsRound && state != ArtState::normal);
  ShowHoverText(*pAsh, sectorViewButtonsText[SectorButtonText::Done], !endsRound && state != ArtState::normal);
}

void DrawLockButton(IntPoint point) {
  const bool touched = IsTouched(lockButton, point);
  const ArtState state = tactical.tacticalFocusLock ? ArtState::pressed : GetState(touched);
  DrawButton(GetCell(ArtCell::LockFleetButton, state), lockButton.left - (state == ArtState::pressed), lockButton.top);
  DrawBarWord(ArtWord::LockTaskForce, state, lockButton, {22, 6}, "");
  ShowHoverText(*pAsh, sectorViewButtonsText[SectorButtonText::LockTaskForce], touched);
}

bool CanRetreat() {
  const u32 ship = tactical.selectedObject;
  return IsInstancedCombatOn() && FindLiveObject(ship) && GetObjectExtension(ship).CanTakeMoveOrders();
}

void DrawCommandButton(const CommandButtonPlace& place, IntPoint point) {
  struct Look {
    ArtCell cell;
    SectorCommandText tooltip;
    IntPoint shift[3];  // by state
  };
  constexpr Look looks[] = {{ArtCell::AttackButton, SectorCommandText::Attack, {{0, 0}, {-1, 0}, {1, 0}}},
                            {ArtCell::ComButton, SectorCommandText::Communicate, {{0, -1}, {-1, -1}, {1, -1}}},
                            {ArtCell::ScanButton, SectorCommandText::Scan, {{1, 0}, {-1, 0}, {-1, 0}}},
                            {ArtCell::WaitButton, SectorCommandText::Wait, {{0, 0}, {-1, 0}, {0, 0}}},
                            {ArtCell::BoardButton, SectorCommandText::Board, {{1, -2}, {0, -2}, {2, -2}}},
                            {ArtCell::RetreatButton, SectorCommandText::Retreat, {{1, -2}, {-1, -2}, {0, -2}}}};
  const Look& look = looks[int(place.button)];
  const bool disabled = place.button == CommandButton::Retreat && !CanRetreat();
  const bool active = place.activeMode != ActionMode::None && combatAction.actionMode == place.activeMode;
  const bool hovered = !active && tactical.tacticalPaused && ContainsStrictly(place.rect, point);
  const bool touched = hovered && !disabled;
  const ArtState state = active ? ArtState::pressed : GetState(touched);
  const IntPoint shift = look.shift[int(state)];
  constexpr IntRect retreatDisabled = {0, 1870, 62, 1932};
  DrawButton(disabled ? retreatDisabled : GetCell(look.cell, state), place.rect.left - 2 + shift.x,
             place.rect.top - 3 + shift.y);
  ShowHoverText(*pAsh, sectorViewCommandButtonsText[look.tooltip], touched);
  if (disabled) {
    ShowHoverText(*pAsh, sectorViewCommandButtonsText[SectorCommandText::NoRetreat], hovered && !IsInstancedCombatOn());
  }
}

void DrawFightersButton(IntPoint point) {
  const bool touched = IsTouched(fightersButton, point);
  DrawButton(GetCell(ArtCell::FightersButton, GetState(touched)), fightersButton.left - 2, fightersButton.top - 3);
  ShowHoverText(*pAsh, sectorViewCommandButtonsText[SectorCommandText::Fighters], touched);
}

// --- The controls at the top right

void DrawTop(ArtSheet sheet, ArtCell cell, ArtState state, IntPoint at, float scale) {
  pAsh->renderBatch->AddSpriteInt(
      at.x, at.y, GetSheet(sheet),
      {.source = GetCell(cell, state), .scale = Vector2{scale, scale}, .layer = panel_layer::ground});
}

// No click reaches the battlefield under a control that has the pointer.
bool Hover(bool hovered, const std::string& tooltip) {
  ShowHoverText(*pAsh, tooltip, hovered);
  isPointerOverSectorPanel |= hovered;
  return hovered;
}

void DrawTopButtons(IntPoint point) {
  if (IsInstancedCombatOn()) {
    const IntRect rect = RetreatAllRect();
    const bool hovered = Hover(Contains(rect, point), sectorViewButtonsText[SectorButtonText::MassRetreat]);
    DrawTop(ArtSheet::interface_components, ArtCell::RetreatAll, GetState(hovered), {rect.left, rect.top}, 0.495f);
  }
  constexpr std::pair<ArtCell, SectorButtonText> speeds[speedCount] = {
      {ArtCell::SpeedNormal, SectorButtonText::NormalSpeed},
      {ArtCell::SpeedFast, SectorButtonText::FastSpeed},
      {ArtCell::SpeedSkip, SectorButtonText::SkipToEnd}};
  for (int speed = 0; speed < speedCount; ++speed) {
    const IntRect rect = SpeedControlRect(speed);
    const bool hovered = Hover(Contains(rect, point), sectorViewButtonsText[speeds[speed].second]);
    DrawTop(ArtSheet::win_components, speeds[speed].first,
            tacticalMode == TacticalMode(speed) ? ArtState::pressed : GetState(hovered), {rect.left, rect.top},
            topScale);
  }
}

void DrawAutoMode(IntPoint point) {
  constexpr const char* key = "sectorView_uiButtonTextAutoMode";
  const IntRect rect = AutoModeRect();
  const int left = rect.left - 15;
  DrawTop(ArtSheet::win_components, ArtCell::AutoModeFrame, ArtState::normal, {left, -4}, topScale);
  const bool isAuto = !tactical.tacticalManualMode;
  const bool hovered = Hover(isAuto || Contains(rect, point), sectorViewButtonsText[SectorButtonText::AutoMode]);
  IntRect word = GetWordCell(ArtWord::Auto, isAuto ? ArtState::pressed : GetState(hovered));
  word.right += int(LocaleManager::Instance().GetWidth(key, 0));
  DrawWord(word, {float(left + 34), 12}, key, {});
}

void DrawCounter(u32 number, float size, Vector2 middle, int reachLeft, GalaxyTitle title, IntPoint point) {
  CFontRender* font = pAsh->GetFont(size, {});
  const std::string text = ToString(number);
  const int x = int(middle.x - float(font->MeasureText(text)) / 2);
  pAsh->renderBatch->AddTextLine(font, text, x, int(middle.y), 0xffffff, 255, panel_layer::texts);
  Hover(Contains({x - reachLeft, 0, x + 20, 32}, point), GxyTitles[title]);
}

void DrawRoundPanel(IntPoint point) {
  DrawTop(ArtSheet::win_components, ArtCell::RoundPanel, ArtState::normal, {FromRight(91.5f), -4}, topScale);
  const float x = float(FromRight(213.75f) + 139);
  // The hint for the round ends at the auto mode's button, which has its own.
  DrawCounter(tactical.tacticalRound, 12, {x, 9}, int(x) - AutoModeRect().right - 12, GalaxyTitle::Round, point);
  DrawCounter(tactical.tacticalPhase, 11, {x + 39.5f, 11}, 10, GalaxyTitle::Initiative, point);
}

}  // namespace

void SectorDrawControls(const SectorPointer& pointer) {
  isPointerOverSectorPanel = false;
  DrawBarFrame(ArtSheet::win_two_components, ArtCell::MinimapFrame, {-3, 532}, panel_layer::ground, {.toScreen = true});
  const auto pages = ManagedInterface::Instance();
  pages->Update(0);  // the frame loop has moved it on
  pages->Render(pAsh->dirDraw.get(), 0, *pAsh->renderBatch, panel_layer::managed);
  if (AreSectorControlsHidden()) return;

  using Tab = SectorScreenState::ActionTab;
  DrawFrames();
  DrawListTab(ArtCell::WeaponsTab, weaponsTab, Tab::Weapons, SystemsTitle::Weapons, pointer.centred);
  DrawListTab(ArtCell::SpecialsTab, specialsTab, Tab::Specials, SystemsTitle::Specials, pointer.centred);
  DrawTurnButton(pointer.centred);
  DrawLockButton(pointer.centred);
  if (combatAction.commandPanelPage == 0) {
    for (const CommandButtonPlace& place : commandButtons) DrawCommandButton(place, pointer.centred);
  } else {
    DrawFightersButton(pointer.centred);
  }
  DrawTopButtons(pointer.raw);
  DrawAutoMode(pointer.raw);
  DrawRoundPanel(pointer.raw);
}
