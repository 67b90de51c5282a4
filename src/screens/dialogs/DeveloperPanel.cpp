#include "screens/dialogs/DeveloperPanel.h"

#include <cstdlib>

#include "app/CAsh.h"
#include "engine/ArtCells.h"
#include "foundation/Text.h"
#include "galaxy/DeveloperSwitches.h"
#include "galaxy/GameState.h"
#include "galaxy/Races.h"
#include "gui/Drawing.h"
#include "gui/GuiContext.h"
#include "gui/Handlers.h"
#include "gui/MessageOverlay.h"
#include "gui/Textures.h"
#include "gui/Window.h"
#include "gui/controls/CheckBox.h"
#include "gui/controls/ImageButton.h"
#include "gui/controls/Label.h"
#include "race/CRace.h"
#include "race/research/TechFigures.h"

namespace {

constexpr float panelWidth = 600, panelHeight = 640, leftEdge = 30, textSize = 11;
constexpr u32 textColour = 0x80ff19;

constexpr struct {
  float y;
  const char* text;
} headings[] = {
    {80, "SectorView() Controls:"}, {310, "Global Controls:"}, {440, "Diplomacy Controls:"}, {540, "Misc Controls:"}};

struct SwitchRow {
  float y;
  DeveloperSwitch which;
  const char *name, *text;
};
using enum DeveloperSwitch;
constexpr SwitchRow switchRows[] = {
    {105, TacticalCombat, "TacticalCombatCheckBox", "Disable Tactical Combat"},
    {130, InterruptAllMyShips, "InterruptAllMyShipsCheckBox",
     "Interrupt All My Ships for control (within Focus Taskforce)"},
    {155, ShowAllMyShips, "ShowAllMyShipsCheckBox", "Show All My Ships Out of View (if camera focus)"},
    {180, ShowShipsOutOfView, "ShowShipsOutOfViewCheckBox", "Show All Other Ships Out Of View (if camera focus)"},
    {205, CameraFocus, "CameraFocusCheckBox",
     "Force Camera to focus on Ships on initiative for all actions (except Move)"},
    {230, AutoHit, "AutoHitCheckBox", "Weapons never miss"},
    {255, FastAnim, "FastAnimCheckBox", "Fast Combat animations"},
    {280, DisableMoveAnimations, "DisableMoveAnimationsCheckBox",
     "Disable Camera focus and animation of Ships in movement by AI/AutoMode"},
    {335, ShowAllTaskforces, "ShowAllTaskforcesCheckBox", "Show All Taskforces (Ctrl+T)"},
    {360, ShowAllStars, "ShowAllStarsCheckBox", "Show All Stars (Ctrl+S)"},
    {385, ShipAi, "ShipAiCheckBox", "Disable Ship Ai"},
    {410, DiplomacyAi, "DiplomacyAiCheckBox", "Disable Diplomacy Ai"},
    {465, DiplomacyVideo, "DiplomacyVideoCheckBox", "Disable Dialog Video"},
    {490, DiplomacyAntiAnnoy, "DiplomacyAntiAnnoyCheckBox", "Disable Anti-Annoy (increases dialog events)"},
    {565, SuperEconomy, "SuperEconomyCheckBox", "Super Economy (Ctrl+E)"},
    {590, SuperResearch, "SuperResearchCheckBox", "Super Research (Ctrl+R)"}};

Label& AddText(Window& panel, const char* text, Vector2 place, CFontRender* font, u32 colour = textColour) {
  const auto label = std::make_shared<Label>(text, font, colour);
  label->SizeToText();
  label->SetPosition(place);
  panel.AddChild(label);
  return *label;
}

void AddCloseButton(Window& panel, int sheet) {
  constexpr ArtCell cell = ArtCell::DeveloperClose;
  const auto button = std::make_shared<ImageButton>(GetCell(cell), GetCell(cell, ArtState::hovered),
                                                    GetCell(cell, ArtState::pressed), sheet);
  button->SetName("Close Button");
  button->SetPosition(panelWidth - 100, panelHeight - 50);
  SetClick(button.get(), [](GuiControl* clicked) {
    clicked->GetParent()->SetVisible(false);
    return true;
  });
  panel.AddChild(button);
}

void AddSwitch(Window& panel, const SwitchRow& row, CFontRender* font, int sheet) {
  constexpr IntRect off = GetCell(ArtCell::CheckBox), on = GetCell(ArtCell::CheckBox, ArtState::pressed);
  AddText(panel, row.text, {leftEdge + 40, row.y}, font);
  const auto box = std::make_shared<CheckBox>(sheet, off, off, off, on, on, on);
  box->SetName(row.name);
  box->SetPosition(leftEdge, row.y - 4);
  SetChange(box.get(), [which = row.which](GuiControl* control) {
    SetDeveloperSwitch(which, dynamic_cast<CheckBox&>(*control).IsChecked());
  });
  SetUpdate(box.get(), [which = row.which](GuiControl* control) {
    dynamic_cast<CheckBox&>(*control).SetChecked(IsDeveloperSwitchOn(which), true);
  });
  panel.AddChild(box);
}

bool TakeTechLevel(Label* field, bool reverted, bool) {
  if (!field || !field->IsFocused()) return false;
  if (!reverted && IsNumeric(field->GetText())) SetHumanTechLevels(std::abs(StringToInt(field->GetText())));
  return true;
}

void AddTechLevelField(Window& panel, CFontRender* font) {
  constexpr float y = 615;
  const Label& caption = AddText(panel, "Set Human Tech Levels:", {leftEdge, y}, font);
  Label& field = AddText(panel, "0", {leftEdge + caption.GetWidth() + 10, y}, font, 0xfff8f0);
  field.SetName("TechLevelField");
  field.SetEditable(true);
  field.SetBorderSize(1);
  field.SetBorderColour(0x008cff);
  field.SetHAlign(Alignment::Centre);
  field.SetVAlign(Alignment::Centre);
  field.SetMaxLength(2);
  field.SetWidth(2 * MeasureWidth(font, "0"));
  field.SetEditEndedHandler(TakeTechLevel);
}

}  // namespace

std::shared_ptr<Window> MakeCheatPanel() {
  const auto panel = std::make_shared<Window>();
  const int sheet = FindTexture(GetSheetFile(ArtSheet::lex));
  CFontRender *plain = guiContext.GetFont(textSize, {}), *bold = guiContext.GetFont(textSize, {.bold = true});
  panel->SetWidth(panelWidth);
  panel->SetHeight(panelHeight);
  panel->SetBackgroundColour(0, true);
  panel->SetBackgroundOpacity(80);
  panel->SetBorderColour(0x808020);
  panel->SetBorderSize(2);
  AddText(*panel, "THERE IS NO SPOON", {175, 30}, guiContext.GetFont(18, {}), 0x80ff80);
  AddCloseButton(*panel, sheet);
  for (const auto& [y, text] : headings) AddText(*panel, text, {leftEdge, y}, bold);
  for (const SwitchRow& row : switchRows) AddSwitch(*panel, row, plain, sheet);
  AddTechLevelField(*panel, plain);
  panel->SetVisible(false);
  return panel;
}

void BoostTreasury(CAsh& game) {
  constexpr int boost = 10000;
  CRace& player = GetPlayer();
  player.researchBonus[researchFields] = boost;  // the entry behind the fields' is the treasury's
  player.AdjustTreasury(boost);
  game.GetMessageOverlay()->Set(1, "CHEAT - TREASURY BOOST");
  gameState.cheatsUsed = true;
}

void BoostResearch(CAsh& game) {
  CRace& player = GetPlayer();
  for (const ResearchField field : allResearchFields)
    player.researchBonus[ResearchEntry(field)] += quorvex_helpers::RandomTechScaledAmount(player.raceId, 0);
  player.knowsStargates = player.knowsPlanetaryBeamDefense = 1;
  game.GetMessageOverlay()->Set(1, "CHEAT - RESEARCH BOOST | STARGATE | BEAMDEFENSE");
  gameState.cheatsUsed = true;
}
