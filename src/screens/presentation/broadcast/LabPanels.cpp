#include "screens/presentation/broadcast/LabPanels.h"

#include <algorithm>
#include <cmath>

#include "app/CAsh.h"
#include "engine/SharedTextures.h"
#include "engine/TextureManager.h"
#include "foundation/Text.h"
#include "galaxy/Races.h"
#include "gui/Drawing.h"
#include "gui/controls/ImageButton.h"
#include "gui/controls/Label.h"
#include "gui/controls/ListBox.h"
#include "gui/controls/TextBox.h"
#include "race/RaceNames.h"
#include "race/research/TechFigures.h"
#include "race/research/TechStatLines.h"
#include "screens/common/TechDisplay.h"
#include "screens/common/TextBoxCallbacks.h"
#include "screens/common/WindowScreen.h"
#include "screens/presentation/broadcast/BroadcastWindow.h"

namespace {

constexpr u32 darkGround = 0x050505, titleColour = 0x82bec8, bodyColour = 0xc8c8c8;
constexpr float titleSize = 27, bodySize = 19;
constexpr const char *monitorName = "TechMonitor", *imageName = "TechImage", *descriptionName = "TechDescriptionWindow",
                     *statsName = "TechStats", *alienName = "AlienDisplayed";

std::string techPicturePath;  // empty while no picture is loaded

// They shrink with the film, but stay readable on a small screen.
float GetFontSize(float size) {
  constexpr float smallest = 11;
  return std::max(size * BroadcastLayoutScale - 1, smallest + (size - bodySize) / 2);
}
CFontRender* GetLabFont(CAsh& game, float size) {
  return game.GetFont(GetFontSize(size), {.mainFace = false});
}
float GetPixelHeight(float size) {
  return std::round(GetFontSize(size) * 96 / 72);
}

float GetWidth(const FLOATRECT& rect) {
  return rect.right - rect.left;
}

// Where the letters are larger than the film would have them, the texts get more room to both sides.
FLOATRECT GetTextPanel() {
  constexpr float widest = 1.6f;
  FLOATRECT panel = BroadcastLayoutRects.techPanelRect;
  const float growth = GetFontSize(bodySize) / std::max(1.0f, bodySize * BroadcastLayoutScale - 1);
  quorvex_helpers::InflateRect(panel, std::min(growth, widest) - 1, 0);
  return panel;
}

template <class Control>
Control* FindAs(const GuiControl& parent, const char* name) {
  return dynamic_cast<Control*>(parent.FindChild(name, false));
}

template <class Control>
Control& Add(GuiControl& parent, const char* name, const std::shared_ptr<Control>& control) {
  control->SetName(name);
  control->SetClipExempt(true);
  parent.AddChild(control);
  return *control;
}

// --- The picture

// Its number; none for a technology without one, and when only the stand-in for lost files would show.
std::optional<int> LoadPicture(CAsh& game, const std::string& path) {
  if (path.empty()) return std::nullopt;
  const u32 texture = game.textureManager->GetTexture(path);
  if (texture == game.textureManager->GetTexture("misc/default.tga")) return std::nullopt;
  return int(texture);
}

void ReplacePicturePath(CAsh& game, const std::string& path) {
  if (!techPicturePath.empty() && techPicturePath != path) game.textureManager->UnloadTexture(techPicturePath, true);
  techPicturePath = path;
}

void AddMonitor() {
  constexpr IntRect frame{0, 0, 672, 480}, picture{0, 0, 512, 320};
  constexpr Vector2 overlap{5, 3};  // so that no gap shows between picture and frame
  const float s = BroadcastLayoutScale;
  const FLOATRECT& panel = BroadcastLayoutRects.techPanelRect;
  ImageButton& monitor = Add(*BroadcastWindow, monitorName, MakePicture(int(sharedTextures.labMonitor), frame, s));
  monitor.SetPosition(panel.left + (GetWidth(panel) - monitor.GetWidth()) / 2, -42 * s, true);

  ImageButton& image = Add(*BroadcastWindow, imageName, MakePicture(-1, picture, s));
  const float x = std::trunc(monitor.GetPosition().x + (monitor.GetWidth() - image.GetWidth()) / 2);
  const float y = std::trunc(monitor.GetPosition().y + (monitor.GetHeight() - image.GetHeight()) / 2);
  image.SetPosition(x - overlap.x * s, y - overlap.y * s, true);
  image.SetWidth(image.GetWidth() + 2 * overlap.x * s);
  image.SetHeight(image.GetHeight() + 2 * overlap.y * s);
  image.SetBackgroundColour(darkGround, true);
  image.SetBackgroundOpacity(100);
}

// --- The texts

// The two panels of texts lie one below the other on the same dark ground.
Window& AddTextWindow(const char* name) {
  Window& window = Add(*BroadcastWindow, name, std::make_shared<Window>());
  window.SetWidth(GetWidth(GetTextPanel()));
  window.SetBackgroundColour(darkGround, true);
  window.SetBackgroundOpacity(75);
  return window;
}

void AddDescriptionWindow(CAsh& game) {
  const float s = BroadcastLayoutScale, gap = GetPixelHeight(titleSize) / 2;
  Window& window = AddTextWindow(descriptionName);

  CFontRender *large = GetLabFont(game, titleSize), *small = GetLabFont(game, bodySize);
  Label& title = Add(window, "TechDescriptTitle", std::make_shared<Label>("", large, titleColour));
  title.SetPosition(0, gap, true);
  title.SetWidth(window.GetWidth());
  title.SetHeight(GetLineHeight(large));
  title.SetHAlign(Alignment::Centre);

  TextBox& box = Add(window, "TechDescription", std::make_shared<TextBox>());
  box.SetWidth(window.GetWidth() - 40 * s);
  box.SetPosition(20 * s, title.GetHeight() + 2 * gap, true);
  box.SetValueChangedCallback(&TextboxScrollCallback);
  box.SetStyle(1, 0, small, bodyColour);
  box.SetLineHeight(GetLineHeight(small));
  box.SetMargins({5, 0, 5, 0});
}

std::shared_ptr<BasicListBox> MakeFigureRows(CAsh& game, const std::vector<std::string>& lines) {
  const float width = GetWidth(GetTextPanel());
  const float height = GetPixelHeight(bodySize) + 3 * BroadcastLayoutScale;
  auto list = std::make_shared<BasicListBox>();
  list->SetWidth(width);
  list->SetHeight(float(lines.size()) * height);
  list->SetClipExempt(true);
  for (const std::string& line : lines) {
    const auto row = std::make_shared<Label>(line, GetLabFont(game, bodySize), bodyColour);
    row->SetWidth(width);
    row->SetHeight(height);
    row->SetHAlign(Alignment::Centre);
    row->SetClipExempt(true);
    AppendChildBelow(*list, row, 0, 0);
  }
  return list;
}

// Long texts move up, as far as the monitor lets them.
void LiftAboveTextStrip(GuiControl& description, GuiControl& figures) {
  constexpr float monitorBottom = 445, stripTop = 1000;
  const float s = BroadcastLayoutScale;
  const float excess = figures.GetPosition().y + figures.GetHeight() - stripTop * s;
  const float lift = std::max(0.0f, std::min(excess, description.GetPosition().y - monitorBottom * s));
  for (GuiControl* panel : {&description, &figures})
    panel->SetPosition(panel->GetPosition().x, panel->GetPosition().y - lift, true);
}

}  // namespace

void BuildTechImagePanel(CAsh& game, Technology technology) {
  const TECHFIELD* record =
      IsResearchField(technology.field) ? quorvex_helpers::GetTechMiscName(technology.tech, technology.field) : nullptr;
  const std::string path = record ? ReadText(record->bitmap) : "";
  const std::optional<int> texture = LoadPicture(game, path);
  if (!FindAs<ImageButton>(*BroadcastWindow, imageName)) AddMonitor();
  FindAs<ImageButton>(*BroadcastWindow, imageName)->SetTexture(texture.value_or(-1));
  for (const char* name : {monitorName, imageName})
    BroadcastWindow->FindChild(name, false)->SetVisible(texture.has_value());
  ReplacePicturePath(game, texture ? path : "");
}

void BuildTechDescriptionPanel(CAsh& game, Technology technology) {
  constexpr float roomBelow = 10;
  if (!FindAs<Window>(*BroadcastWindow, descriptionName)) AddDescriptionWindow(game);
  Window& window = *FindAs<Window>(*BroadcastWindow, descriptionName);
  FindAs<Label>(window, "TechDescriptTitle")->SetText(GetTechName(technology), false);
  const FLOATRECT panel = GetTextPanel();
  window.SetPosition(panel.left, panel.top, true);
  TextBox& box = *FindAs<TextBox>(window, "TechDescription");
  box.Clear();
  if (const TECHFIELD* record = quorvex_helpers::GetTechMiscName(technology.tech, technology.field))
    box.AddText(ReadText(record->description));
  box.SetHeight(box.GetContentHeight() + roomBelow * std::min(1.0f, BroadcastLayoutScale));
  box.SetFirstVisibleLine(box.GetMinimumFirstLine(), false);
  window.SetHeight(box.GetPosition().y + box.GetHeight() + 20 * BroadcastLayoutScale);
}

void BuildTechStatsPanel(CAsh& game, const TechReport& report) {
  Window* description = FindAs<Window>(*BroadcastWindow, descriptionName);
  if (!description) return;
  Window* found = FindAs<Window>(*BroadcastWindow, statsName);
  Window& window = found ? *found : AddTextWindow(statsName);
  window.RemoveAllChildren();
  const auto list = MakeFigureRows(
      game, quorvex_helpers::GetRaceTechStatLines({report.techField, int(report.techIndex)}, int(report.raceId)));
  window.AddChild(list);
  window.SetPosition(description->GetPosition().x, description->GetPosition().y + description->GetHeight(), true);
  window.SetHeight(list->GetHeight() + GetPixelHeight(bodySize));
  LiftAboveTextStrip(*description, window);
}

void RemoveLabPanels(CAsh& game) {
  for (const char* name : {monitorName, imageName, descriptionName, statsName}) BroadcastWindow->RemoveChild(name);
  ReplacePicturePath(game, "");
}

const char* GetLabFilm(const CAsh& game) {
  return game.playerRaceId == humanRace ? "research_lab.ogv" : "research_lab2.ogv";
}

void ShowLabAlien(CAsh& game) {
  RemoveLabAlien();
  if (game.playerRaceId == humanRace) return;
  constexpr float framesPerSecond = 10;
  const float s = BroadcastLayoutScale;
  ImageButton& alien =
      Add(*BroadcastWindow, alienName,
          std::make_shared<ImageButton>(framesPerSecond, quorvex_helpers::GetCouncilAnimPath(GetPlayerId())));
  ScaleControl(alien, 2.5f * s);
  alien.SetPosition(120 * s, 200 * s, true);
}

void RemoveLabAlien() {
  BroadcastWindow->RemoveChild(alienName);
}
