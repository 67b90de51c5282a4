#include "screens/dialogs/saves/SaveGameInterface.h"

#include <algorithm>
#include <cmath>

#include "app/CAsh.h"
#include "data/files/LocaleManager.h"
#include "data/texts/TextTables.h"
#include "engine/ArtCells.h"
#include "engine/DirDraw.h"
#include "engine/FontRender.h"
#include "engine/RenderBatch.h"
#include "engine/TextureFile.h"
#include "foundation/Files.h"
#include "foundation/Numbers.h"
#include "gui/Drawing.h"
#include "gui/GuiContext.h"
#include "gui/MessageOverlay.h"
#include "gui/controls/ImageButton.h"
#include "gui/controls/Label.h"
#include "platform/Texture.h"
#include "screens/dialogs/saves/SaveWindowCallbacks.h"
#include "screens/dialogs/saves/SaveWindowLayout.h"
#include "screens/dialogs/saves/ScreenCapture.h"

namespace {
constexpr float darkest = 80, quick = 0.25f;  // percent; seconds
}

SaveGameInterface::SaveGameInterface(int width, int height) {
  SetWidth(float(width));
  SetHeight(float(height));
  SetOverflow(Overflow::Visible);
  SetVisible(false);
  SetKeyDownCallback(&sginterface::InterfaceKeyDownCallback);
}

Label& SaveGameInterface::GetNameField() const {
  return dynamic_cast<Label&>(*FindChild("Txt"));
}

void SaveGameInterface::SetShown(const char* name, bool shown) {
  FindChild(name)->SetVisible(shown);
}

// --- Showing and hiding

void SaveGameInterface::Appear(Mode mode, float fadeSeconds, float percentPerSecond) {
  mode_ = mode;
  pendingSave_ = saveSucceeded_ = false;
  ClearSelection();
  RefreshSlots();
  opacityTarget_ = darkest;
  opacityRate_ = percentPerSecond;
  if (fadeSeconds <= FloatEpsilon) SetBackgroundOpacity(darkest);
  SetVisible(true);
  FadeOut(0);
  FadeIn(fadeSeconds);
  SetShown("Emblem", false);
}

void SaveGameInterface::ShowForLoad(float fadeSeconds, bool showAutosaves) {
  if (!IsBuilt()) BuildSaveWindow(*this);
  GetNameField().SetEmptyText("");
  showAutosaves_ = showAutosaves;
  SetShown("ShowAutosaves", true);
  FindChild("ShowAutosaves")->SetPressed(showAutosaves);
  Appear(Mode::load, fadeSeconds, fadeSeconds > FloatEpsilon ? darkest / fadeSeconds : 0);
}

void SaveGameInterface::ShowForSave(float fadeSeconds) {
  if (!IsBuilt()) BuildSaveWindow(*this);
  GetNameField().SetEmptyText(miscText[MiscText::SaveNamePrompt]);
  showAutosaves_ = false;
  SetShown("ShowAutosaves", false);
  FindChild("ShowAutosaves")->SetPressed(false);
  Appear(Mode::save, fadeSeconds, fadeSeconds > FloatEpsilon ? 100 / fadeSeconds : 0);
}

void SaveGameInterface::Hide(float fadeSeconds) {
  if (!IsBuilt()) return;
  opacityTarget_ = 0;
  if (fadeSeconds > FloatEpsilon) {
    opacityRate_ = darkest / fadeSeconds;
  } else {
    SetBackgroundOpacity(0);
    SetVisible(false);
  }
  ClearSelection();
  FadeOut(fadeSeconds);
}

// --- Each frame

void SaveGameInterface::Update(float seconds) {
  UpdateBackground(seconds);
  if (!IsVisible()) return;
  UpdateTitle();
  Window::Update(seconds);
}

void SaveGameInterface::UpdateBackground(float seconds) {
  const float opacity = GetBackgroundOpacity(), step = opacityRate_ * seconds;
  SetBackgroundOpacity(opacity + std::clamp(opacityTarget_ - opacity, -step, step));
  SetVisible(GetBackgroundOpacity() > FloatEpsilon || opacityTarget_ > 0);
}

void SaveGameInterface::UpdateTitle() {
  const bool saving = mode_ == Mode::save;
  const IntRect usual = GetCell(saving ? ArtCell::TitleSave : ArtCell::TitleLoad);
  const IntRect title =
      LocaleManager::Instance().GetRect(saving ? "loadSaveMenu_saveTitleImage" : "loadSaveMenu_loadTitleImage", usual);
  if (auto* image = dynamic_cast<ImageButton*>(FindChild("Title"))) image->SetAllRects(title);

  const SaveGameText chosen = saving ? SaveGameText::SaveSelected : SaveGameText::LoadSelected;
  const SaveGameText choose = saving ? SaveGameText::SelectToSave : SaveGameText::SelectToLoad;
  const SaveGameText instruction = selectedSaveSlot_ ? chosen : choose;
  dynamic_cast<Label&>(*FindChild("InstructionText")).SetText(saveGameInterfaceText[instruction], false);
}

void SaveGameInterface::Render(RenderBatch& batch, u32 layer) {
  if (pendingSave_) {
    if (GetBackgroundOpacity() > 0) {
      if (opacityTarget_ > 0) Hide(quick);
      DrawWaitScreen(batch, layer);
    } else {
      FinishSave();
    }
    return;
  }
  if (GetBackgroundOpacity() <= 0) return;
  if (slotPictureNeedsLoading_) LoadPicture();
  Window::Render(guiContext.surfaces, 0, batch, layer);
}

void SaveGameInterface::DrawWaitScreen(RenderBatch& batch, u32 layer) {
  const int top = int(layer) + 10;
  const IntRect screen{0, 0, backBufferWidth, backBufferHeight};
  batch.AddRect(screen, {.fill = {0, 0, 0, 1}, .border = {0, 0, 0, 0}, .layer = top});
  CFontRender* font = guiContext.GetFont(ScaleToScreenHeight(14, float(backBufferHeight), 14.0f, 30.0f), {});
  if (!font) return;
  const std::string text = tooltipsText[TooltipText::Saving];
  const int x = int((float(backBufferWidth) - MeasureWidth(font, text)) / 2);
  const int y = int((float(backBufferHeight) - GetLineHeight(font)) / 2);
  batch.AddTextLine(font, text, x, y, 0xf0f8ff, 196, top + 1);
}

void SaveGameInterface::AwaitPicture(const std::string& savePath, bool announce) {
  captureTargetPath = savePath;
  pendingSave_ = true;
  saveSucceeded_ = announce;
}

void SaveGameInterface::FinishSave() {
  ScreenCapture::Instance().SaveToFile();
  if (saveSucceeded_) pAsh->GetMessageOverlay()->Set(2, tooltipsText[TooltipText::SaveSuccessful]);
  pendingSave_ = saveSucceeded_ = false;
}

void SaveGameInterface::LoadPicture() {
  slotPictureNeedsLoading_ = false;
  const bool hasPicture = selectedSaveSlot_ && FileExists(selectedSaveSlot_->picturePath);
  const TexturePtr texture = hasPicture ? ReadTextureFile(selectedSaveSlot_->picturePath) : nullptr;
  auto& picture = dynamic_cast<ImageButton&>(*FindChild("ScreenShot"));
  picture.SetVisible(texture != nullptr);
  if (!texture) return;
  slotPictureSurface_ = int(guiContext.surfaces->AddSurface(texture, slotPictureSurface_));
  picture.SetTexture(slotPictureSurface_);
  picture.SetAllRects({0, 0, texture->GetWidth(), texture->GetHeight()});
}
