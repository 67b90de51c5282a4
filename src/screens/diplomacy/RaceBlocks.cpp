// What the block of a race holds, and where the blocks stand.
#include <algorithm>

#include "app/CAsh.h"
#include "data/files/LocaleManager.h"
#include "data/texts/TextTables.h"
#include "engine/ArtCells.h"
#include "foundation/Numbers.h"
#include "foundation/Random.h"
#include "foundation/Screen.h"
#include "foundation/Text.h"
#include "galaxy/Races.h"
#include "gui/Textures.h"
#include "gui/controls/ImageButton.h"
#include "gui/controls/InterfaceButton.h"
#include "gui/controls/Label.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "race/diplomacy/Relations.h"
#include "race/diplomacy/WarDeclaration.h"
#include "screens/common/WindowScreen.h"
#include "screens/diplomacy/Envoys.h"
#include "screens/diplomacy/RelationsScreen.h"

namespace relationsView {

namespace {

constexpr int columns = 5;
// By race. The humans take the place that the player's race leaves free.
constexpr int blockPositions[raceSlots] = {4, 5, 0, 9, -1, 6, 2, 8, 3, 1, 7};
constexpr int raceWithoutPlace = humanRace;

int GetBlockPosition(int race, int playerRace) {
  return blockPositions[race == raceWithoutPlace ? playerRace : race];
}

bool CanHearEachOther(CAsh& game, int race) {
  const auto reaches = [&](const CRace& from, int to) {
    return quorvex_helpers::IsAnyPlanetInCommRange(ColoniesOf(from), to);
  };
  const CRace& player = GetPlayer();
  return reaches(*game.races[race], player.raceId) || reaches(player, race);
}

bool IsKnownAndAlive(CAsh& game, int race) {
  return game.races[race] && GetPlayer().GetRelation(race) != Relation::Unknown && !game.races[race]->DefeatCheck();
}

// --- Pictures and texts, each on the block's middle line and counted from its lower edge

struct Piece {
  ArtSheet sheet;
  ArtCell cell;
  Vector2 shift;  // virtual pixels
  int layerOffset;
};
constexpr Piece darkPedestal{ArtSheet::win_four_components, ArtCell::DarkPedestal, {-4, 0}, 0},
    pedestal{ArtSheet::win_components, ArtCell::Pedestal, {-4, -5}, 0},
    portraitFrame{ArtSheet::win_components, ArtCell::PortraitFrame, {0, 0}, 0},
    basePlate{ArtSheet::win_four_components, ArtCell::BasePlate, {-4, 8}, -1};

float GetBlockScale() {
  return screen.blockWidth / 240;
}

void PlaceAtFoot(Window& window, const std::shared_ptr<GuiControl>& control, float x, float y) {
  control->SetHAnchor(Anchor::Centre);
  control->SetVAnchor(Anchor::Bottom);
  control->SetPosition(x, y);
  control->SetInteractive(false);
  window.AddChild(control);
}

void AddPiece(Window& window, const Piece& piece) {
  const auto picture = MakePicture(FindTexture(GetSheetFile(piece.sheet)), GetCell(piece.cell), GetBlockScale());
  picture->SetLayerOffset(piece.layerOffset);
  PlaceAtFoot(window, picture, piece.shift.x * GetUiScale(), piece.shift.y * GetUiScale());
}

void AddRacePortrait(RaceBlock& block) {
  constexpr float portraitScale = 1.33332f;
  block.frameTextureName = quorvex_helpers::GetCouncilAnimPath(block.race);
  const int texture = FindTexture(block.frameTextureName);
  if (texture <= 0) return;
  const IntRect whole = GetWholeTexture(block.frameTextureName);
  block.animation.Init(envoyFrames, u32(whole.right), envoyFramesPerSecond, block.frameTextureName, true,
                       {1, 1, whole.right - 1, whole.bottom - 1});
  block.animation.frameChanged = false;
  block.portrait = MakePicture(texture, block.animation.GetFrameRect(), GetArtScale() * portraitScale);
  PlaceAtFoot(*block.window, block.portrait, 0, -20 * GetUiScale());
  block.portrait->SetInteractive(true);
  block.window->SetHeight(block.portrait->GetHeight());
}

// How much the race likes the player, from one end of the bar to the other, and whether that is about to change.
void AddToleranceIndicator(CAsh& game, Window& bar, const CRace& race) {
  constexpr int most = 10;
  const int player = GetPlayerId();
  const int tolerance = std::clamp(race.tolerance[player], -most, most);
  const int trend = Sign(race.toleranceModifiers.GetPerTurnChange(game.playerRaceId));
  const auto marker =
      MakePicture(FindTexture(GetSheetFile(ArtSheet::win_components)),
                  GetCell(trend == 0 ? ArtCell::TrendSteady : ArtCell::TrendArrow), GetBlockScale() * 0.66f);
  marker->SetMirror(trend < 0, false);
  marker->SetHAnchor(Anchor::Centre);
  marker->SetVAnchor(Anchor::Centre);
  marker->SetPosition(float(tolerance) / most * (bar.GetWidth() / 2 - marker->GetWidth()), GetUiScale());
  marker->SetInteractive(false);
  bar.AddChild(marker);
}

void AddRaceLabels(CAsh& game, RaceBlock& block) {
  constexpr float smallestName = 9, largestName = 30;
  constexpr u32 nameColour = 0xbde7ff, relationColour = 0xdfdfcd;
  AddPiece(*block.window, portraitFrame);
  const float size = ScaleToScreenHeight(smallestName, float(backBufferHeight), smallestName, largestName);
  CFontRender* font = game.GetFont(float(int(size)), {});
  const float k = GetBlockScale();
  const auto add = [&](const std::string& text, u32 colour, float y) {
    PlaceAtFoot(*block.window, std::make_shared<Label>(text, font, colour), 0, y * k);
  };
  add(quorvex_helpers::GetRacePluralName(block.race), nameColour, -52);
  add(raceRelationNames[GetPlayer().GetRelation(block.race)], relationColour, -32);

  const auto bar = std::make_shared<Window>();
  bar->SetWidth(180 * GetArtScale());
  bar->SetHeight(16 * GetArtScale());
  bar->SetClipExempt(true);
  bar->SetLayerOffset(5);
  PlaceAtFoot(*block.window, bar, -GetUiScale(), -7 * GetUiScale());
  AddToleranceIndicator(game, *bar, *game.races[block.race]);
}

// --- Buttons

struct BlockButton {
  ArtWord word;
  const char *wordKey, *buttonKey;
  ArtCell plate;
  Vector2 wordPlace;
  std::shared_ptr<InterfaceButton> RaceBlock::*button;
  GuiControlCallback& callback;
};

std::shared_ptr<InterfaceButton> MakeBlockButton(const BlockButton& row, int race) {
  constexpr float plateScale = 0.8f, wordScale = 0.6375f * 0.66f;
  const LocaleManager& locale = LocaleManager::Instance();
  const float s = GetUiScale(), k = GetArtScale();
  auto button = CreateWordButton(row.word, row.wordKey, ArtSheet::win_components, row.plate, &row.callback);
  ScaleControl(*button, k * plateScale);
  button->SetWidth(locale.GetWidth(row.buttonKey, button->GetWidth() / s) * s);
  button->SetName(ToString(race));
  button->SetHAnchor(Anchor::Centre);
  button->SetLayerOffset(2);
  button->SetOpacity(0);
  if (GuiControl* word = button->FindChild("imgText")) {
    const Vector2 place = *locale.GetPosition(row.wordKey, &row.wordPlace);
    ScaleControl(*word, k * wordScale);
    word->SetHAnchor(Anchor::Left);
    word->SetVAnchor(Anchor::Top);
    word->SetPosition(place.x * s, place.y * s);
    word->SetOpacity(0);
  }
  return button;
}

void AddRaceButtons(RaceBlock& block) {
  const BlockButton rows[] = {{ArtWord::Communicate,
                               "relations_communicateText",
                               "relations_communicateButton",
                               ArtCell::WideButton,
                               {8, 13},
                               &RaceBlock::communicateButton,
                               CommunicationClickCallback},
                              {ArtWord::Report,
                               "relations_reportText",
                               "relations_reportButton",
                               ArtCell::ReportButton,
                               {15, 10},
                               &RaceBlock::reportButton,
                               ReportClickCallback},
                              {ArtWord::DeclareWar,
                               "relations_declareWarText",
                               "relations_declareWarButton",
                               ArtCell::WideButton,
                               {11, 13},
                               &RaceBlock::declareWarButton,
                               DeclareWarClickCallback}};
  // From the frame's upper edge down to the names, a little into each other
  float y = 7 * GetUiScale();
  for (const BlockButton& row : rows) {
    const auto button = MakeBlockButton(row, block.race);
    button->SetPosition(0, y);
    y += button->GetHeight() - 1.5f * GetUiScale();
    block.window->AddChild(button);
    block.*row.button = button;
  }
  block.communicateButton->SetVisible(!block.outOfRange);
  block.declareWarButton->SetVisible(CanDeclareWar(GetPlayer(), block.race));
}

void BuildRaceBlock(CAsh& game, RaceBlock& block) {
  block.window->SetWidth(screen.blockWidth);
  if (game.races[block.race]) {
    block.outOfRange = !CanHearEachOther(game, block.race);
    block.tooltipText = BuildRaceTooltip(game, block);
    if (IsKnownAndAlive(game, block.race)) {
      AddPiece(*block.window, pedestal);
      AddRacePortrait(block);
      AddRaceLabels(game, block);
      AddRaceButtons(block);
    } else {
      AddPiece(*block.window, darkPedestal);
    }
  }
  AddPiece(*block.window, basePlate);
}

}  // namespace

RaceBlock::RaceBlock(int race)
    : race(race), window(std::make_shared<Window>()), idleTimer(RandomFloat(0, 2, looksTwister)) {}

void BuildRaceBlocks(CAsh& game) {
  const float padding = 20 * GetArtScale(), gap = 40 * GetArtScale();
  screen.blockWidth = (screen.contentWindow->GetWidth() - 2 * padding - gap) / columns - gap;
  GuiControl* rows[] = {screen.contentWindow->FindChild("TopBlocks"), screen.contentWindow->FindChild("BottomBlocks")};
  for (GuiControl* row : rows) row->SetWidth(columns * screen.blockWidth + (columns - 1) * gap);

  const int player = GetPlayerId();
  int talking = 0;
  for (int race = 0; race < raceSlots; ++race) {
    if (race == player) continue;
    RaceBlock block(race);
    BuildRaceBlock(game, block);
    const int position = GetBlockPosition(race, player);
    block.window->SetVAnchor(Anchor::Bottom);
    block.window->SetPosition(float(position % columns) * (gap + screen.blockWidth), 0);
    rows[position / columns]->AddChild(block.window);
    if (!block.outOfRange && IsKnownAndAlive(game, race)) ++talking;
    screen.raceBlocks.push_back(std::move(block));
  }
  screen.talkChance = 50.0f / float(std::max(talking, 1));
}

}  // namespace relationsView
