#include "screens/dialogs/saves/SaveWindowLayout.h"

#include <algorithm>

#include "data/files/LocaleManager.h"
#include "data/texts/TextTables.h"
#include "engine/ArtCells.h"
#include "engine/DirDraw.h"
#include "engine/SharedTextures.h"
#include "foundation/Text.h"
#include "gui/Drawing.h"
#include "gui/GuiContext.h"
#include "gui/Handlers.h"
#include "gui/Textures.h"
#include "gui/controls/ImageButton.h"
#include "gui/controls/InterfaceButton.h"
#include "gui/controls/Label.h"
#include "gui/controls/MultiLineLabel.h"
#include "platform/Texture.h"
#include "screens/common/WindowScreen.h"
#include "screens/dialogs/saves/SaveGameInterface.h"
#include "screens/dialogs/saves/SaveWindowCallbacks.h"

namespace {

constexpr u32 saveCaptionColour = 0xffdbc4, saveValueColour = 0xba9882, saveWarningColour = 0x0000ff,
              lineColour = 0x754e35, white = 0xffffff;

// Lengths are units of 768 lines.
constexpr float texel = 768.0f / 1080;  // the pictures are drawn for 1080
constexpr IntRect slotList{20, 20, 370, 320}, savePicture{380, 20, 748, 296};
constexpr int inFront = 10;

struct Place {
  float x, y;
  Anchor horizontal = Anchor::Left, vertical = Anchor::Top;
  int layer = 0;
};

void AddControl(GuiControl& parent, const std::shared_ptr<GuiControl>& control, const std::string& name,
                const Place& place) {
  control->SetName(name);
  control->SetPosition(place.x * GetUiScale(), place.y * GetUiScale());
  control->SetHAnchor(place.horizontal);
  control->SetVAnchor(place.vertical);
  control->SetLayerOffset(place.layer);
  parent.AddChild(control);
}

void SetSize(GuiControl& control, float width, float height) {
  control.SetWidth(width * GetUiScale());
  control.SetHeight(height * GetUiScale());
}

GuiControl& AddGroup(GuiControl& parent, const char* name, float width, float height, const Place& place) {
  const auto group = std::make_shared<Window>();
  group->SetOverflow(Overflow::Visible);
  SetSize(*group, width, height);
  AddControl(parent, group, name, place);
  return *group;
}

// --- Pictures are only to look at: a click goes through them.

GuiControl& AddPicture(GuiControl& parent, const char* name, int texture, const IntRect& source, float scale,
                       const Place& place) {
  const auto picture = MakePicture(texture, source, scale * GetUiScale());
  picture->SetInteractive(false);
  AddControl(parent, picture, name, place);
  return *picture;
}

GuiControl& AddPicture(GuiControl& parent, const char* name, ArtSheet sheet, ArtCell cell, float scale,
                       const Place& place) {
  return AddPicture(parent, name, FindLocalizedTexture(GetSheetFile(sheet)), GetCell(cell), scale, place);
}

// --- Buttons

struct ButtonLook {
  ArtCell plate;
  float plateScale, wordScale, wordY;
};

// Hands back its width, which a language may change.
float AddButton(GuiControl& panel, const char* name, ArtWord word, const std::string& localeKey, const ButtonLook& look,
                const Place& place, GuiControlCallback& callback) {
  const float s = GetUiScale();
  const auto button = CreateWordButton(word, localeKey + "Text", ArtSheet::interface_components, look.plate, &callback);
  ScaleControl(*button, look.plateScale * s);
  const float width = LocaleManager::Instance().GetWidth(localeKey, button->GetWidth() / s);
  button->SetWidth(width * s);
  GuiControl& picture = *button->FindChild("imgText");
  ScaleControl(picture, look.wordScale * s);
  picture.SetPosition(0, look.wordY * s);
  AddControl(panel, button, name, place);
  return width;
}

void AddButtons(GuiControl& panel) {
  using namespace sginterface;
  constexpr ButtonLook lower{ArtCell::ShortButton, texel / 2, 0.3586f, 4},
      remove{ArtCell::DeleteButton, texel * 2 / 3, 0.3188f, 0};
  constexpr Place corner{-10, -79.9f, Anchor::Right, Anchor::Bottom},
      belowPicture{savePicture.left, savePicture.bottom, Anchor::Left, Anchor::Top, inFront + 1};
  const float width =
      AddButton(panel, "Close", ArtWord::Close, "loadSaveMenu_closeButton", lower, corner, CloseClickCallback);
  const Place beside{corner.x - width, corner.y, Anchor::Right, Anchor::Bottom};
  AddButton(panel, "Load", ArtWord::Load, "loadSaveMenu_loadButton", lower, beside, LoadClickCallback);
  AddButton(panel, "Save", ArtWord::Save, "loadSaveMenu_saveButton", lower, beside, SaveClickCallback);
  AddButton(panel, "Delete", ArtWord::DeleteSave, "loadSaveMenu_deleteButton", remove, belowPicture,
            DeleteClickCallback);
}

// The cross at the upper edge.
void AddTopClose(SaveGameInterface& root, GuiControl& panel) {
  const auto close =
      CreateInterfaceButton(0, {}, {}, {}, FindTexture(GetSheetFile(ArtSheet::interface_components)),
                            GetCell(ArtCell::CloseCross), GetCell(ArtCell::CloseCross, ArtState::hovered),
                            GetCell(ArtCell::CloseCross, ArtState::pressed), &sginterface::CloseClickCallback);
  ScaleControl(*close, GetArtScale());
  AddControl(panel, close, "TopClose", {-4, -64, Anchor::Right, Anchor::Top, 2});
  root.SetCancelButton(close.get());
}

// --- Texts

CFontRender* GetSaveFont(float size, bool bold, bool mainFace) {
  return guiContext.GetFont(size, {.bold = bold, .mainFace = mainFace, .scaleToScreen = true});
}

std::shared_ptr<Label> MakeCentredText(const std::string& text, CFontRender* font, u32 colour, bool toggle = false) {
  const auto label = std::make_shared<Label>(text, font, colour, toggle);
  label->SetHAlign(Alignment::Centre);
  label->SetVAlign(Alignment::Centre);
  return label;
}

void SetBackground(Label& toggle, const IntRect& normal, const IntRect& hovered, const IntRect& held) {
  SetControlBackgroundImage(toggle, FindLocalizedTexture(GetSheetFile(ArtSheet::game_buttons)), normal, {}, &hovered,
                            &held, true);
}

void AddAutosaveToggle(GuiControl& panel) {
  const auto toggle = MakeCentredText(saveGameInterfaceText[SaveGameText::Autosaves], GetSaveFont(11, false, true),
                                      saveCaptionColour, true);
  toggle->SetHoverColour(white);
  toggle->SetClickColour(white);
  SetBackground(*toggle, GetCell(ArtCell::Entry), GetCell(ArtCell::Entry, ArtState::hovered),
                GetCell(ArtCell::Entry, ArtState::pressed));
  toggle->SetWidth(toggle->GetWidth() + 15 * GetUiScale());
  toggle->SetHeight(toggle->GetHeight() + 4 * GetUiScale());
  SetClick(toggle.get(), OnShowAutosavesToggled);
  const Vector2 usual{110, -37};
  const Vector2 place = *LocaleManager::Instance().GetPosition("saveGame_ShowAutosaves", &usual);
  AddControl(panel, toggle, "ShowAutosaves", {place.x, place.y, Anchor::Centre});
}

void AddNameField(GuiControl& panel) {
  GuiControl& field = AddGroup(panel, "FileName", 344.2f, 44.1f, {-30, -140, Anchor::Right, Anchor::Bottom});
  AddPicture(field, "", ArtSheet::interface_components, ArtCell::NameField, texel * 2 / 3, {0, 0});
  const auto name = MakeCentredText("", GetSaveFont(10, false, false), 0xfff8f0);
  SetSize(*name, 320, 20);
  name->SetMaxLength(saveNameLength);
  name->SetEditEndedHandler(
      [](Label* label, bool /*reverted*/, bool committed) { return SubmitFileName(label, committed); });
  AddControl(field, name, "Txt", {0, 4, Anchor::Centre, Anchor::Centre});
}

void AddSlots(GuiControl& panel) {
  GuiControl& list = AddGroup(panel, "Slots", slotList.right - slotList.left, slotList.bottom - slotList.top,
                              {slotList.left, slotList.top});
  list.SetBorderColour(lineColour);
  list.SetBorderSize(2);
  for (u32 i = 0; i < saveSlotCount; ++i) {
    const auto row = MakeCentredText("", GetSaveFont(9, true, true), saveCaptionColour, true);
    row->SetName(ToString(i));
    row->SetWidth(list.GetWidth());
    row->SetHeight(list.GetHeight() / saveSlotCount + 1);
    row->SetBorderColour(lineColour);
    row->SetBorderSize(1);
    row->SetBackgroundOpacity(100);
    SetBackground(*row, GetCell(ArtCell::EntryManage), GetCell(ArtCell::Entry),
                  GetCell(ArtCell::Entry, ArtState::hovered));
    row->SetAllowTruncation(true);
    row->SetMouseButtonCallback(&sginterface::SlotClickCallback);
    AppendChildBelow(list, row, 0, i == 0 ? 0.0f : -1.0f);
  }
  AddPicture(panel, "", ArtSheet::win_two_components, ArtCell::SlotFrame, texel,
             {slotList.left - 13, slotList.top - 5, Anchor::Left, Anchor::Top, inFront});
}

// The save's picture in its frame, and over it what the player is to do, or why the save can't be loaded.
void AddPictureWithNotes(GuiControl& panel) {
  AddPicture(panel, "Emblem", 0, {}, 1, {0, 0, Anchor::Left, Anchor::Top, -1}).SetOpacity(35);
  constexpr float x = savePicture.left - 5, y = savePicture.top - 15;
  const GuiControl& frame = AddPicture(panel, "ScreenshotFaceplate", ArtSheet::win_two_components,
                                       ArtCell::PictureFrame, texel, {x, y, Anchor::Left, Anchor::Top, inFront});
  const auto addNote = [&](const char* name, const char* text, CFontRender* font, u32 colour, float dy, int layer) {
    const auto note = MakeCentredText(text, font, colour);
    note->SetWidth(frame.GetWidth());
    note->SetHeight(frame.GetHeight());
    note->SetInteractive(false);
    AddControl(panel, note, name, {x, y + dy, Anchor::Left, Anchor::Top, layer});
  };
  const float size = 14 + LocaleManager::Instance().GetFontSize("loadSaveMenu_instructionFontSize", 0);
  addNote("InstructionText", "", GetSaveFont(size, true, true), saveCaptionColour, -10, -1);
  constexpr float scale = float(savePicture.right - savePicture.left) / 640;
  AddPicture(panel, "ScreenShot", 0, {0, 0, 640, 480}, scale, {savePicture.left, savePicture.top});

  CFontRender* font = GetSaveFont(11, false, false);
  addNote("IncompatibleBetaBranch454_458Text", "Incompatible with the current version.", font, saveWarningColour, -25,
          inFront);
  addNote("IncompatibleBetaBranch454_458Text_part2", "Opt-in to the beta branch 4.58 to play.", font, saveWarningColour,
          -5, inFront);
  const auto versions = std::make_shared<MultiLineLabel>("", font, saveWarningColour);
  versions->SetHAlign(Alignment::Centre);
  versions->SetOverflow(Overflow::Visible);
  versions->SetWidth(frame.GetWidth() - 60 * GetUiScale());
  versions->SetInteractive(false);
  AddControl(panel, versions, "IncompatibleText",
             {x + 30, y + (frame.GetHeight() / 2 - GetLineHeight(font)) / GetUiScale() - 25, Anchor::Left, Anchor::Top,
              inFront});
}

void AddInformation(GuiControl& panel) {
  GuiControl& information = AddGroup(panel, "InfoWindow", 175, 162, {107.5f, slotList.bottom + 18});
  constexpr auto captions = CodesFromTo<SaveGameText::Playtime, SaveGameText::Version>();
  CFontRender* font = GetSaveFont(9, true, true);
  float widest = 0, y = 0;
  for (const SaveGameText row : captions) widest = std::max(widest, MeasureWidth(font, saveGameInterfaceText[row]));
  for (const SaveGameText row : captions) {
    const std::string text = saveGameInterfaceText[row];
    if (text.empty()) continue;
    const auto caption = std::make_shared<Label>(text, font, saveCaptionColour);
    caption->SetWidth(widest);
    caption->SetHAlign(Alignment::Right);
    const auto value = std::make_shared<Label>(" ", font, saveValueColour);
    AddControl(information, caption, text, {10, y});
    AddControl(information, value, text + "_DATAFIELD", {widest / GetUiScale() + 20, y});
    y += caption->GetHeight() / GetUiScale();
  }
}

}  // namespace

void BuildSaveWindow(SaveGameInterface& root) {
  AddPicture(root, "BgTexture", ArtSheet::win_two_components, ArtCell::SaveGround, texel,
             {-22, -45, Anchor::Centre, Anchor::Centre});
  GuiControl& panel = AddGroup(root, "Window", 768, 512, {0, 20, Anchor::Centre, Anchor::Centre});
  AddTopClose(root, panel);
  AddPicture(panel, "Title", ArtSheet::text_buttons, ArtCell::TitleLoad, 0.6375f, {-225, -50, Anchor::Centre});
  AddAutosaveToggle(panel);
  AddNameField(panel);
  AddSlots(panel);
  AddPictureWithNotes(panel);
  AddButtons(panel);
  AddInformation(panel);
}

void SetSaveEmblem(SaveGameInterface& root, int race) {
  auto* emblem = dynamic_cast<ImageButton*>(root.FindChild("Emblem"));
  const GuiControl* plate = root.FindChild("ScreenshotFaceplate");
  const u32 number = sharedTextures.raceEmblemTextures[race];
  const TexturePtr texture = guiContext.surfaces ? guiContext.surfaces->GetSurface(number) : nullptr;
  if (!emblem || !plate || !texture) return;
  const float k = GetArtScale();
  emblem->SetTexture(int(number));
  emblem->SetAllRects({0, 0, texture->GetWidth(), texture->GetHeight()});
  emblem->SetWidth(float(texture->GetWidth()) * k);
  emblem->SetHeight(float(texture->GetHeight()) * k);
  const float inset = (plate->GetWidth() - emblem->GetWidth()) / 2;
  emblem->SetPosition(plate->GetPosition().x + inset, plate->GetPosition().y + inset - 40 * GetUiScale());
}
