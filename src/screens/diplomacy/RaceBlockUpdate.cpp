// What a race's block does while the player looks at it: the portrait talks, the buttons come and go with the pointer.
#include <algorithm>

#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "engine/TextureManager.h"
#include "foundation/Random.h"
#include "foundation/Text.h"
#include "galaxy/Races.h"
#include "gui/ModalDialogue.h"
#include "gui/Textures.h"
#include "gui/controls/ImageButton.h"
#include "gui/controls/InterfaceButton.h"
#include "gui/controls/TextGrid.h"
#include "race/CRace.h"
#include "race/diplomacy/Relations.h"
#include "screens/common/HoverTexts.h"
#include "screens/common/RaceColourText.h"
#include "screens/common/ScreenDrawing.h"
#include "screens/diplomacy/RelationsScreen.h"

namespace relationsView {

std::string BuildRaceTooltip(CAsh& game, const RaceBlock& block) {
  const std::string name = game.races[block.race]->name, colour = GetRaceColourText(block.race);
  if (block.outOfRange) return FormatString(miscText[MiscText::OutOfCommunicationRange], name, colour);

  const int player = GetPlayerId();
  const AgreementBlock agreements = GetPlayer().CopyAgreements(block.race);
  TextGrid grid;
  grid.SetCell(FormatString("{font colour='%3%'}%1%{font colour='default'} %2%", name,
                            diplomacyScrnRaceInfo[RaceInfoHeading::Treaties].name, colour),
               0, 0);
  constexpr std::size_t firstTreaty = 2;
  std::size_t row = firstTreaty;
  for (const Agreement treaty : allAgreements)
    if (agreements.value[treaty] == 1)
      grid.SetCell(quorvex_helpers::GetTreatyDescription(treaty, player, block.race), 0, row++);
  return row == firstTreaty ? std::string() : planetview_helpers::FormatForTooltip(grid, 0);
}

static void ShowNextFrame(CAsh& game, RaceBlock& block) {
  std::string name;
  IntRect rect{};
  if (!block.animation.TakeFrame(name, rect) || name == block.frameTextureName) return;
  // One picture of a talk is loaded at a time.
  game.textureManager->UnloadTexture(block.frameTextureName, true);
  block.frameTextureName = name;
  block.portrait->SetAllRects(rect);
  block.portrait->SetTexture(FindTexture(name));
}

static void UpdateTalk(CAsh& game, RaceBlock& block, float seconds) {
  constexpr double talkPause = 2;
  if (block.animation.loops > 0) {
    block.animation.Update(seconds);
    ShowNextFrame(game, block);
    block.idleTimer = 0;
    return;
  }
  block.idleTimer += seconds;
  if (block.idleTimer < talkPause) return;
  block.idleTimer = 0;
  if (screen.talkChance > RandomFloat(0, 100, looksTwister))
    block.animation.loops = block.outOfRange ? 0 : RandomInt(1, 3, looksTwister);
}

static void SetButtonOpacity(const RaceBlock& block, float opacity) {
  for (const auto& button : {block.communicateButton, block.reportButton, block.declareWarButton}) {
    const float own = button->IsEnabled() ? opacity : opacity / 2;
    button->SetOpacity(own);
    if (GuiControl* word = button->FindChild("imgText")) word->SetOpacity(own);
  }
}

// The portrait dims a little while the buttons lie over it.
static void UpdateFades(RaceBlock& block, bool isHovered, float seconds) {
  constexpr float speed = 400, portraitShare = 0.25f, dimmed = 30, full = 100;
  const float step = seconds * speed;
  float opacity = block.window->GetOpacity();
  if (isHovered && block.buttonOpacity < full) {
    block.buttonOpacity = std::min(block.buttonOpacity + step, full);
    opacity = std::max(opacity - step * portraitShare, dimmed);
  } else if (!isHovered && block.buttonOpacity > 0) {
    block.buttonOpacity = std::max(block.buttonOpacity - step, 0.0f);
    opacity = std::min(opacity + step * portraitShare, full);
  }
  if (block.outOfRange) opacity = dimmed;
  SetButtonOpacity(block, block.buttonOpacity);
  block.window->SetOpacity(opacity);
  block.portrait->SetOpacity(opacity);
}

// Some pieces reach over the block's edges.
static bool IsPointerOver(const RaceBlock& block) {
  const auto& pieces = block.window->GetChildren();
  return block.window->IsMouseOver() ||
         std::any_of(pieces.begin(), pieces.end(), [](const auto& piece) { return piece->IsMouseOver(); });
}

// Where the hover text would cover the buttons.
static bool IsPointerOnButton(const RaceBlock& block) {
  const auto buttons = {block.communicateButton, block.reportButton, block.declareWarButton};
  return std::ranges::any_of(buttons, [](const auto& button) { return button->IsMouseOver(); });
}

void UpdateRaceBlock(CAsh& game, RaceBlock& block, float seconds) {
  if (!block.portrait) return;
  UpdateTalk(game, block, seconds);
  const bool isHovered = IsPointerOver(block) && !game.modalDialogue->IsOpen();
  ShowHoverText(game, block.tooltipText, isHovered && !IsPointerOnButton(block));
  UpdateFades(block, isHovered, seconds);
}

}  // namespace relationsView
