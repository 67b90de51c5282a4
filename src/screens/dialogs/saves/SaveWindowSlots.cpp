// The list of the save window, and what it shows of the chosen slot.
#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "foundation/Files.h"
#include "foundation/Numbers.h"
#include "foundation/Text.h"
#include "gui/Drawing.h"
#include "gui/GuiContext.h"
#include "gui/controls/ImageButton.h"
#include "gui/controls/Label.h"
#include "gui/controls/MultiLineLabel.h"
#include "screens/dialogs/saves/SaveGameInterface.h"
#include "screens/dialogs/saves/SaveWindowCallbacks.h"
#include "screens/dialogs/saves/SaveWindowLayout.h"

void SaveGameInterface::ListAutosaves(bool backups) {
  showAutosaves_ = backups;
  ClearSelection();
  RefreshSlots();
}

void SaveGameInterface::RefreshSlots() {
  saveSlots_ = ReadSaveSlots(showAutosaves_);
  const GuiControl* list = FindChild("Slots");
  for (SaveSlot& slot : saveSlots_) {
    slot.row = dynamic_cast<Label*>(list->FindChild(ToString(slot.slot)));
    slot.row->SetText(ReadText(slot.header.saveName), false);
    StyleRow(slot);
  }
}

// Slot 0 belongs to the autosave.
void SaveGameInterface::StyleRow(const SaveSlot& slot) {
  const bool selectable = mode_ == Mode::save ? slot.slot != 0 : slot.used;
  Label& row = *slot.row;
  row.SetEnabled(selectable);
  row.SetBackgroundColour(selectable ? 0x764321 : 0x2f1203);
  row.SetBackgroundHoverColour(0x2b1e17);
  row.SetBackgroundClickColour(0x886d5b);
  row.SetColour(standardTextColour);
  row.SetHoverColour(0xffffff);
  row.SetClickColour(0xffffff);
  row.SetDisabledColour(0x404040);
}

void SaveGameInterface::ClearSelection() {
  if (selectedSaveSlot_) {
    selectedSaveSlot_->row->SetPressed(false);
    selectedSaveSlot_ = nullptr;
    guiContext.PlaySound("uiSelectionClick");
  }
  for (const char* name :
       {"InfoWindow", "Load", "Save", "Delete", "IncompatibleText", "IncompatibleBetaBranch454_458Text",
        "IncompatibleBetaBranch454_458Text_part2", "ScreenShot"}) {
    SetShown(name, false);
  }
  SetShown("InstructionText", true);
  slotPictureNeedsLoading_ = false;
  Label& name = GetNameField();
  name.RevertEdit();
  name.SetText("", false);
  name.SetEditable(false);
  FindChild("Emblem")->FadeOut(0.5f);
}

void SaveGameInterface::SelectSlot(std::size_t index) {
  if (index >= saveSlots_.size()) return;
  if (selectedSaveSlot_) {
    ClearSelection();
  } else {
    guiContext.PlaySound("uiSelectionClick");
  }
  selectedSaveSlot_ = &saveSlots_[index];
  const SaveSlot& slot = *selectedSaveSlot_;
  const bool saving = mode_ == Mode::save;
  SetShown("Save", saving);
  SetShown("Delete", slot.used);
  GetNameField().SetEditable(saving);
  if (!slot.used) return;
  ShowVersionNotes(slot);
  ShowInformation(slot);
  ShowName(slot);
  ShowEmblem(slot);
  slotPictureNeedsLoading_ = FileExists(slot.picturePath);
}

void SaveGameInterface::ShowVersionNotes(const SaveSlot& slot) {
  const GameVersion& version = slot.header.version;
  const bool loading = mode_ == Mode::load;
  const bool beta = loading && IsFromBetaBranch(version);
  const bool compatible = quorvex_helpers::CompareVersions(programVersion, version);
  const bool warned = loading && (beta || !compatible);
  SetShown("IncompatibleBetaBranch454_458Text", beta);
  SetShown("IncompatibleBetaBranch454_458Text_part2", beta);
  SetShown("IncompatibleText", loading && !beta && !compatible);
  SetShown("InstructionText", !warned);
  SetShown("Load", loading && !warned);
  for (const char* picture : {"ScreenShot", "Emblem"})  // the warnings lie over them
    dynamic_cast<ImageButton&>(*FindChild(picture)).SetColourAllStates(warned ? 0x303030 : 0xffffff);
  dynamic_cast<MultiLineLabel&>(*FindChild("IncompatibleText"))
      .SetText(FormatString(saveGameInterfaceText[SaveGameText::Incompatible], FormatGameVersion(version),
                            FormatGameVersion(programVersion)));
}

void SaveGameInterface::ShowInformation(const SaveSlot& slot) {
  const SaveGameHeader& header = slot.header;
  constexpr u32 yearBeforeFirstTurn = 2150;
  const struct {
    SaveGameText caption;
    std::string value;
  } rows[] = {
      {SaveGameText::Playtime, quorvex_helpers::FormatDuration(header.playTime)},
      {SaveGameText::Government, ReadText(header.governmentName)},
      {SaveGameText::Year, FormatString("%1% (%3% %2%)", ToString(header.turn),
                                        ToString(header.turn - yearBeforeFirstTurn), GxyTitles[GalaxyTitle::Turn])},
      {SaveGameText::Treasury, quorvex_helpers::FormatNumber(quorvex_helpers::moneyUnit, header.treasury)},
      {SaveGameText::Colonies, ToString(header.colonyCount)},
      {SaveGameText::Opponents, ToString(header.opponents)},
      {SaveGameText::Homeworld, ReadText(header.homeWorldName)},
      {SaveGameText::Version, FormatGameVersion(header.version)},
  };
  GuiControl& window = *FindChild("InfoWindow");
  for (const auto& [caption, value] : rows) {
    const std::string name = std::string(saveGameInterfaceText[caption]) + "_DATAFIELD";
    if (auto* label = dynamic_cast<Label*>(window.FindChild(name))) label->SetText(value);
  }
  window.SetVisible(true);
}

// A name that the game made is not offered again for the next save.
void SaveGameInterface::ShowName(const SaveSlot& slot) {
  if (!slot.header.named && mode_ == Mode::save) return;
  const std::string name = TrimmedString(ReadText(slot.header.saveName));
  const std::wstring letters = Utf8ToWide(name);  // what the field counts, too
  const bool fits = letters.size() <= saveNameLength;
  GetNameField().SetText(fits ? name : WideToUtf8(letters.substr(0, saveNameLength - 1)) + "\u2026", false);
}

void SaveGameInterface::ShowEmblem(const SaveSlot& slot) {
  GuiControl& emblem = *FindChild("Emblem");
  constexpr GameVersion firstWithRace{1, 0, 0, 81};
  if (slot.header.version < firstWithRace || slot.header.playerRaceId >= u32(raceSlots)) {
    emblem.FadeOut(0.5f);
    return;
  }
  SetSaveEmblem(*this, int(slot.header.playerRaceId));
  emblem.SetVisible(true);
  emblem.FadeOut(0);
  emblem.FadeIn(0.5f);
}

// --- Callbacks

sginterface::SlotClick sginterface::SlotClickCallback;

bool sginterface::SlotClick::operator()(GuiControl* control, u32) {
  const bool click = button == MouseButton::Left && !pressed && !doubleClick && control->IsMouseDown();
  const auto window = pAsh->saveGameInterface;
  if (!click || !window) return true;
  if (control->IsPressed()) {
    window->SelectSlot(StringToUnsigned(control->GetName()));
  } else {
    window->ClearSelection();
  }
  return true;
}

bool OnShowAutosavesToggled(GuiControl* toggle) {
  if (const auto window = pAsh->saveGameInterface) window->ListAutosaves(toggle->IsPressed());
  return true;
}
