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
#include "gui/controls/ListBox.h"
#include "gui/controls/MultiLineLabel.h"
#include "platform/Texture.h"
#include "screens/common/WindowScreen.h"
#include "screens/dialogs/saves/SaveGameInterface.h"
#include "screens/dialogs/saves/SaveWindowCallbacks.h"

namespace {

constexpr u32 saveCaptionColour = 0xffdbc4, saveValueColour = 0xba9882, lineColour = 0x754e35, white = 0xffffff;
constexpr int inFront = 10;

void Anchored(GuiControl& control, Anchor horizontal, Anchor vertical, float x, float y) {
  control.SetHAnchor(horizontal);
  control.SetVAnchor(vertical);
  control.SetPosition(x, y);
}

CFontRender* GetScaledFont(float size, bool bold, bool mainFace) {
  const auto height = float(backBufferHeight);
  return guiContext.GetFont(ScaleToScreenHeight(size, height, std::nullopt, 30.0f),
                            {.bold = bold, .mainFace = mainFace});
}

struct ButtonKind {
  const char* name;
  ArtWord word;
  int strip;
  const char *wordWidthKey, *widthKey;
  GuiControlCallback* callback;
};

class Builder {
 public:
  explicit Builder(SaveGameInterface& window)
      : root(window),
        panel(std::make_shared<Window>()),
        s(GetUiScale()),
        k(float(backBufferHeight) / 1080),
        frames(FindTexture(GetSheetFile(ArtSheet::win_two_components))),
        components(FindTexture(GetSheetFile(ArtSheet::interface_components))),
        words(FindLocalizedTexture("misc\\text_buttons.tga")),
        buttons(FindLocalizedTexture("misc\\game_buttons.tga")) {}

  void Build() {
    AddGround();
    AddHeading();
    AddNameField();
    AddButtons();
    AddSlots();
    AddPicture();
    AddNotes();
    AddInformation();
    root.AddChild(panel);
  }

 private:
  // Pictures are only to look at: a click goes through them.
  std::shared_ptr<ImageButton> AddImage(GuiControl& parent, const char* name, int texture, const IntRect& rect,
                                        float scale) {
    const auto image = std::make_shared<ImageButton>(rect, rect, rect, texture);
    image->SetName(name);
    image->SetInteractive(false);
    ScaleControl(*image, scale);
    parent.AddChild(image);
    return image;
  }

  std::shared_ptr<InterfaceButton> AddButton(const ButtonKind& kind, ArtCell plate) {
    const IntRect strip = GetTextStrip(kind.strip);
    const float wordWidth = float(GetWordCell(kind.word).right - GetWordCell(kind.word).left);
    const int width = int(LocaleManager::Instance().GetWidth(kind.wordWidthKey, wordWidth) + 0.5f);
    const auto button =
        CreateInterfaceButton(words, TextStripRect(strip, 0, width), TextStripRect(strip, 1, width),
                              TextStripRect(strip, 2, width), components, GetCell(plate),
                              GetCell(plate, ArtState::hovered), GetCell(plate, ArtState::hovered), kind.callback);
    button->SetName(kind.name);
    panel->AddChild(button);
    return button;
  }

  void AddGround() {
    const auto ground = AddImage(root, "BgTexture", frames, GetCell(ArtCell::SaveGround), k);
    Anchored(*ground, Anchor::Centre, Anchor::Centre, -22 * s, -45 * s);
    panel->SetName("Window");
    panel->SetOverflow(Overflow::Visible);
    panel->SetWidth(768 * s);
    panel->SetHeight(512 * s);
    panel->SetPosition((root.GetWidth() - 768 * s) / 2, (root.GetHeight() - 512 * s) / 2 + 20 * s);
  }

  void AddHeading() {
    const auto close = CreateInterfaceButton(
        0, {}, {}, {}, components, GetCell(ArtCell::CloseCross), GetCell(ArtCell::CloseCross, ArtState::hovered),
        GetCell(ArtCell::CloseCross, ArtState::pressed), &sginterface::CloseClickCallback);
    close->SetName("TopClose");
    close->SetLayerOffset(2);
    ScaleControl(*close, k);
    Anchored(*close, Anchor::Right, Anchor::Top, -4 * s, -64 * s);
    panel->AddChild(close);
    root.SetCancelButton(close.get());

    const auto title = AddImage(*panel, "Title", words, GetCell(ArtCell::TitleLoad), 0.6375f * s);
    Anchored(*title, Anchor::Centre, Anchor::Top, -225 * s, -50 * s);
    AddAutosaveToggle();
  }

  void AddAutosaveToggle() {
    const auto toggle = std::make_shared<Label>(saveGameInterfaceText[SaveGameText::Autosaves],
                                                GetScaledFont(11, false, true), saveCaptionColour, true);
    toggle->SetName("ShowAutosaves");
    toggle->SetHoverColour(white);
    toggle->SetClickColour(white);
    const IntRect hovered = GetCell(ArtCell::Entry, ArtState::hovered),
                  held = GetCell(ArtCell::Entry, ArtState::pressed);
    SetControlBackgroundImage(*toggle, buttons, GetCell(ArtCell::Entry), {}, &hovered, &held, true);
    toggle->SetWidth(toggle->GetWidth() + 15 * s);
    toggle->SetHeight(toggle->GetHeight() + 4 * s);
    toggle->SetHAlign(Alignment::Centre);
    toggle->SetVAlign(Alignment::Centre);
    const Vector2 usual{110, -37};
    const Vector2 place = *LocaleManager::Instance().GetPosition("saveGame_ShowAutosaves", &usual);
    Anchored(*toggle, Anchor::Centre, Anchor::Top, place.x * s, place.y * s);
    SetClick(toggle.get(), OnShowAutosavesToggled);
    panel->AddChild(toggle);
  }

  void AddNameField() {
    const auto field = std::make_shared<Window>();
    field->SetName("FileName");
    field->SetOverflow(Overflow::Visible);
    const auto ground = AddImage(*field, "", components, GetCell(ArtCell::NameField), k * 2 / 3);
    field->SetWidth(ground->GetWidth());
    field->SetHeight(ground->GetHeight());
    Anchored(*field, Anchor::Right, Anchor::Bottom, -30 * s, -140 * s);

    const auto name = std::make_shared<Label>("", GetScaledFont(10, false, false), 0xfff8f0);
    name->SetName("Txt");
    name->SetWidth(320 * s);
    name->SetHeight(20 * s);
    name->SetHAlign(Alignment::Centre);
    name->SetVAlign(Alignment::Centre);
    name->SetMaxLength(saveNameLength);
    name->SetEditEndedHandler(
        [](Label* label, bool /*reverted*/, bool committed) { return SubmitFileName(label, committed); });
    Anchored(*name, Anchor::Centre, Anchor::Centre, 0, 4 * s);
    field->AddChild(name);
    panel->AddChild(field);
    nameField = field.get();
  }

  void AddButtons() {
    const ButtonKind close{"Close",
                           ArtWord::Close,
                           30,
                           "loadSaveMenu_closeButtonText",
                           "loadSaveMenu_closeButton",
                           &sginterface::CloseClickCallback};
    const ButtonKind load{"Load",
                          ArtWord::Load,
                          8,
                          "loadSaveMenu_loadButtonText",
                          "loadSaveMenu_loadButton",
                          &sginterface::LoadClickCallback};
    const ButtonKind save{"Save",
                          ArtWord::Save,
                          9,
                          "loadSaveMenu_saveButtonText",
                          "loadSaveMenu_saveButton",
                          &sginterface::SaveClickCallback};
    const float y = nameField->GetPosition().y + nameField->GetHeight() + 16 * s;
    const float beside = -10 * s - AddLowerButton(close, -10 * s, y);
    AddLowerButton(load, beside, y);
    AddLowerButton(save, beside, y);
  }

  float AddLowerButton(const ButtonKind& kind, float x, float y) {
    const auto button = AddButton(kind, ArtCell::ShortButton);
    ScaleControl(*button, k * 0.5f);
    button->SetWidth(LocaleManager::Instance().GetWidth(kind.widthKey, button->GetWidth() / s) * s);
    Anchored(*button, Anchor::Right, Anchor::Bottom, x, y);
    ScaleWord(*button, 0.478125f * 0.75f, 4);
    return button->GetWidth();
  }

  void ScaleWord(const GuiControl& button, float scale, float y) {
    GuiControl& word = *button.FindChild("imgText");
    ScaleControl(word, scale * s);
    word.SetPosition(0, y * s);
  }

  void AddSlots() {
    const auto list = std::make_shared<BasicListBox>();
    slots = list.get();
    list->SetName("Slots");
    list->SetOverflow(Overflow::Visible);
    list->SetWidth(350 * s);
    list->SetHeight(300 * s);
    list->SetPosition(20 * s, 20 * s);
    list->SetBorderColour(lineColour);
    list->SetBorderSize(2);
    for (u32 i = 0; i < saveSlotCount; ++i) AppendChildBelow(*list, MakeRow(i), 0, i == 0 ? 0.0f : -1.0f);
    panel->AddChild(list);

    const auto frame = AddImage(*panel, "", frames, GetCell(ArtCell::SlotFrame), k);
    frame->SetPosition(list->GetPosition().x - 13 * s, list->GetPosition().y - 5 * s);
    frame->SetLayerOffset(inFront);
  }

  std::shared_ptr<Label> MakeRow(u32 number) {
    const auto row =
        std::make_shared<Label>("Slot: " + ToString(number + 1), GetScaledFont(9, true, true), saveCaptionColour, true);
    row->SetName(ToString(number));
    row->SetWidth(slots->GetWidth());
    row->SetHeight(slots->GetHeight() / saveSlotCount + 1);
    row->SetBorderColour(lineColour);
    row->SetBorderSize(1);
    row->SetBackgroundOpacity(100);
    const IntRect hovered = GetCell(ArtCell::Entry), held = GetCell(ArtCell::Entry, ArtState::hovered);
    SetControlBackgroundImage(*row, buttons, GetCell(ArtCell::EntryManage), {}, &hovered, &held, true);
    row->SetHAlign(Alignment::Centre);
    row->SetVAlign(Alignment::Centre);
    row->SetAllowTruncation(true);
    row->SetMouseButtonCallback(&sginterface::SlotClickCallback);
    return row;
  }

  void AddPicture() {
    const Vector2 corner{slots->GetPosition().x + slots->GetWidth() + 10 * s, slots->GetPosition().y};
    const auto emblem = AddImage(*panel, "Emblem", 0, {}, 1);
    emblem->SetOpacity(35);
    emblem->SetLayerOffset(-1);
    emblem->SetVisible(false);

    const auto instruction = std::make_shared<Label>();
    panel->AddChild(instruction);
    const auto picture = AddImage(*panel, "ScreenShot", 0, {0, 0, 640, 480}, (748 * s - corner.x) / 640);
    picture->SetPosition(corner);
    picture->SetVisible(false);
    const auto plate = AddImage(*panel, "ScreenshotFaceplate", frames, GetCell(ArtCell::PictureFrame), k);
    plate->SetPosition(corner.x - 5 * s, corner.y - 15 * s);
    plate->SetLayerOffset(inFront);
    facePlate = plate.get();

    const float size = 14 + LocaleManager::Instance().GetFontSize("loadSaveMenu_instructionFontSize", 0);
    instruction->SetName("InstructionText");
    instruction->SetFont(GetScaledFont(size, true, true));
    instruction->SetColour(saveCaptionColour);
    instruction->SetLayerOffset(-1);
    LayOver(*instruction, -10);

    const ButtonKind remove{
        "Delete", ArtWord::DeleteSave, 34, "loadSaveMenu_deleteButtonText", "", &sginterface::DeleteClickCallback};
    const auto button = AddButton(remove, ArtCell::DeleteButton);
    ScaleControl(*button, k * 2 / 3);
    button->SetPosition(corner.x, corner.y + picture->GetHeight());
    button->SetLayerOffset(inFront + 1);
    button->SetVisible(false);
    ScaleWord(*button, 0.6375f * 0.5f, 0);
  }

  // Centred on the picture's frame.
  void LayOver(Label& text, float dy) {
    text.SetPosition(facePlate->GetPosition().x, facePlate->GetPosition().y + dy * s);
    text.SetWidth(facePlate->GetWidth());
    text.SetHeight(facePlate->GetHeight());
    text.SetHAlign(Alignment::Centre);
    text.SetVAlign(Alignment::Centre);
    text.SetInteractive(false);
  }

  // Why a save can't be loaded, over its picture.
  void AddNotes() {
    CFontRender* font = GetScaledFont(11, false, false);
    const auto other = std::make_shared<MultiLineLabel>("", font, 0x0000ff);
    other->SetName("IncompatibleText");
    other->SetHAlign(Alignment::Centre);
    other->SetOverflow(Overflow::Visible);
    other->SetWidth(facePlate->GetWidth() - 60 * s);
    other->SetPosition(facePlate->GetPosition().x + 30 * s,
                       facePlate->GetPosition().y + facePlate->GetHeight() / 2 - 25 * s - GetLineHeight(font));
    const auto first = std::make_shared<Label>("Incompatible with the current version.", font, 0x0000ff);
    first->SetName("IncompatibleBetaBranch454_458Text");
    LayOver(*first, -25);
    const auto second = std::make_shared<Label>("Opt-in to the beta branch 4.58 to play.", font, 0x0000ff);
    second->SetName("IncompatibleBetaBranch454_458Text_part2");
    LayOver(*second, -5);
    for (const std::shared_ptr<GuiControl>& note :
         {std::shared_ptr<GuiControl>(other), std::shared_ptr<GuiControl>(first),
          std::shared_ptr<GuiControl>(second)}) {
      note->SetInteractive(false);
      note->SetLayerOffset(inFront);
      note->SetVisible(false);
      panel->AddChild(note);
    }
  }

  void AddInformation() {
    const auto information = std::make_shared<Window>();
    information->SetName("InfoWindow");
    information->SetOverflow(Overflow::Visible);
    information->SetVisible(false);
    information->SetWidth(slots->GetWidth() / 2);
    const float below = slots->GetPosition().y + slots->GetHeight();
    information->SetHeight(512 * s - below - 30 * s);
    information->SetPosition(slots->GetPosition().x + (slots->GetWidth() - information->GetWidth()) / 2,
                             below + 18 * s);

    constexpr auto captions = CodesFromTo<SaveGameText::Playtime, SaveGameText::Version>();
    CFontRender* font = GetScaledFont(9, true, true);
    float widest = 0, y = 0;
    for (const SaveGameText row : captions) widest = std::max(widest, MeasureWidth(font, saveGameInterfaceText[row]));
    for (const SaveGameText row : captions) {
      const std::string text = saveGameInterfaceText[row];
      if (text.empty()) continue;
      const auto caption = std::make_shared<Label>(text, font, saveCaptionColour);
      caption->SetName(text);
      caption->SetWidth(widest);
      caption->SetHAlign(Alignment::Right);
      caption->SetPosition(10 * s, y);
      const auto value = std::make_shared<Label>(" ", font, saveValueColour);
      value->SetName(text + "_DATAFIELD");
      value->SetPosition(widest + 20 * s, y);
      information->AddChild(caption);
      information->AddChild(value);
      y += caption->GetHeight();
    }
    panel->AddChild(information);
  }

  SaveGameInterface& root;
  std::shared_ptr<Window> panel;
  const float s, k;  // of the layout, drawn for 768 lines, and of its pictures, drawn for 1080
  const int frames, components, words, buttons;
  GuiControl *nameField = nullptr, *slots = nullptr, *facePlate = nullptr;
};

}  // namespace

void BuildSaveWindow(SaveGameInterface& root) {
  Builder(root).Build();
}

void SetSaveEmblem(SaveGameInterface& root, int race) {
  auto* emblem = dynamic_cast<ImageButton*>(root.FindChild("Emblem"));
  const GuiControl* plate = root.FindChild("ScreenshotFaceplate");
  const u32 number = sharedTextures.raceEmblemTextures[race];
  const TexturePtr texture = guiContext.surfaces ? guiContext.surfaces->GetSurface(number) : nullptr;
  if (!emblem || !plate || !texture) return;
  const float k = float(backBufferHeight) / 1080;
  emblem->SetTexture(int(number));
  emblem->SetAllRects({0, 0, texture->GetWidth(), texture->GetHeight()});
  emblem->SetWidth(float(texture->GetWidth()) * k);
  emblem->SetHeight(float(texture->GetHeight()) * k);
  const float inset = (plate->GetWidth() - emblem->GetWidth()) / 2;
  emblem->SetPosition(plate->GetPosition().x + inset, plate->GetPosition().y + inset - 40 * GetUiScale());
}
