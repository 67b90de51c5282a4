#include "screens/dialogs/PreferencesWindow.h"

#include "app/CAsh.h"
#include "engine/ArtCells.h"
#include "engine/SoundManager.h"
#include "foundation/Screen.h"
#include "gui/GuiContext.h"
#include "gui/Textures.h"
#include "gui/controls/CheckBox.h"
#include "gui/controls/ImageButton.h"
#include "gui/controls/InterfaceButton.h"
#include "gui/controls/Label.h"
#include "gui/controls/Slider.h"
#include "screens/common/WindowScreen.h"
#include "screens/dialogs/InGameWindows.h"
#include "screens/dialogs/SavedSettingCallbacks.h"

namespace {

constexpr const char* cutsceneBoxName = "ShowCutscenesCheckBox";
constexpr IntRect emptyBox = GetCell(ArtCell::CheckBox), tickedBox = GetCell(ArtCell::CheckBox, ArtState::pressed);

GenericCallback PreferencesCloseClickedCallback([](GuiControl* button) {
  button->GetParent()->SetVisible(false);
  return true;
});

int GetPercent(const GuiControl* slider) {
  return int(static_cast<const Slider*>(slider)->GetValue());
}

// The cue lets the player hear the new level. The sound manager passes the films' level on to those that are open.
GenericCallback MakeVolumeCallback(SoundChannel channel, const char* cue) {
  return GenericCallback([channel, cue](GuiControl* slider) {
    if (!pAsh || !pAsh->soundManager) return true;
    pAsh->soundManager->SetVolume(channel, GetPercent(slider));
    pAsh->soundManager->PlaySound(*pAsh->soundSettings, cue, channel);
    return true;
  });
}

GenericCallback PreferencesMusicVolumeCallback([](GuiControl* slider) {
  if (pAsh) pAsh->SetMusicVolume(GetPercent(slider), true);
  return pAsh != nullptr;
});
GenericCallback PreferencesSfxVolumeCallback = MakeVolumeCallback(SoundChannel::Effects, "uiSfxVolumeChange");
GenericCallback PreferencesCinematicsVolumeCallback =
    MakeVolumeCallback(SoundChannel::Films, "uiCinematicVolumeChange");
GenericCallback PreferencesUiVolumeCallback = MakeVolumeCallback(SoundChannel::Interface, "uiUIVolumeChange");

constexpr struct VolumeRow {
  const char *name, *text, *key;
  GenericCallback* changed;
} volumeRows[] = {
    {"Music Slider", "Music Volume", "Preference_MusicVolume", &PreferencesMusicVolumeCallback},
    {"SFX Slider", "SFX Volume", "Preference_SFXVolume", &PreferencesSfxVolumeCallback},
    {"Cinematics Slider", "Cinematics Volume", "Preference_CinematicVolume", &PreferencesCinematicsVolumeCallback},
    {"UI Slider", "UI Volume", "Preference_UiVolume", &PreferencesUiVolumeCallback}};

class PreferencesBuilder {
 public:
  std::shared_ptr<Window> Build() {
    AddGround();
    AddGameButtons();
    AddCloseCross();
    AddCutsceneSwitch();
    float y = 100 * s;
    for (const VolumeRow& row : volumeRows) y += AddVolumeRow(row, y) + 20 * s;
    window->SetVisible(false);
    return window;
  }

 private:
  void AddGround() {
    constexpr IntRect ground = GetCell(ArtCell::PreferencesGround), words = GetCell(ArtCell::TitlePreferences);
    constexpr int width = ground.right - ground.left, height = ground.bottom - ground.top;
    window->SetWidth(width * k);
    window->SetHeight(height * k);
    SetControlBackgroundImage(*window, components, ground, {0, 0, width, height}, &ground, &ground, true);
    const auto title = std::make_shared<ImageButton>(words, words, words, wordSheet);
    ScaleControl(*title, 0.6375f * s * 0.55f);
    title->SetHAnchor(Anchor::Centre);
    title->SetPosition(15 * s, 35 * s);
    window->AddChild(title);
  }

  // It hangs below the window's lower edge.
  GuiControl& AddButton(const char* name, ArtWord word, ArtCell plate, float scale, Vector2 wordOffset) {
    const IntRect lit = GetCell(plate, ArtState::hovered);
    const auto button =
        CreateInterfaceButton(wordSheet, GetWordCell(word), GetWordCell(word, ArtState::hovered),
                              GetWordCell(word, ArtState::pressed), components, GetCell(plate), lit, lit, nullptr);
    button->SetName(name);
    ScaleControl(*button, scale);
    button->SetClipExempt(true);
    button->SetVAnchor(Anchor::Bottom);
    window->AddChild(button);
    GuiControl& text = *button->FindChild("imgText");
    ScaleControl(text, 0.478125f * s * 0.8f);
    text.SetPosition(wordOffset.x * s, wordOffset.y * s);
    return *button;
  }

  void AddGameButtons() {
    GuiControl& save = AddButton("SaveBtn", ArtWord::Save, ArtCell::ShortButton, 0.4f * s, {-8, 4});
    GuiControl& load = AddButton("LoadBtn", ArtWord::Load, ArtCell::ShortButton, 0.4f * s, {-7, 4});
    GuiControl& close = AddButton("CloseBtn", ArtWord::Close, ArtCell::ShortButton, 0.4f * s, {-6, 4});
    SetInterfaceButtonCallback(close, &PreferencesCloseClickedCallback);
    const float y = save.GetHeight() - 10 * s;
    float x = 50 * s;
    for (GuiControl* button : {&save, &load, &close}) {
      button->SetPosition(x, y);
      x += button->GetWidth();
    }
    GuiControl& exit = AddButton("ExitBtn", ArtWord::ExitGame, ArtCell::ExitButton, k, {7, 0});
    exit.SetHAnchor(Anchor::Centre);
    exit.SetPosition(15 * s, y + exit.GetHeight());
  }

  void AddCloseCross() {
    const auto cross = CreateInterfaceButton(
        0, {}, {}, {}, components, GetCell(ArtCell::CloseCross), GetCell(ArtCell::CloseCross, ArtState::hovered),
        GetCell(ArtCell::CloseCross, ArtState::pressed), &PreferencesCloseClickedCallback);
    cross->SetName("Close Button");
    cross->SetHAnchor(Anchor::Right);
    cross->SetPosition(-15 * s, 35 * s);
    ScaleControl(*cross, k);
    window->AddChild(cross);
  }

  void AddCutsceneSwitch() {
    const auto box =
        std::make_shared<CheckBox>(boxSheet, emptyBox, emptyBox, emptyBox, tickedBox, tickedBox, tickedBox);
    box->SetName(cutsceneBoxName);
    box->SetPosition(165 * s, 70 * s);
    ScaleControl(*box, s);
    BindToSavedSetting(*box, "Preference_ShowCutscenes");
    window->AddChild(box);
    box->SetChecked(true, false);
    const auto label = std::make_shared<Label>("Show Cutscenes", font, 0x80ff19);
    label->SetPosition(box->GetPosition().x + box->GetWidth() + 4 * s, box->GetPosition().y + 4 * s);
    window->AddChild(label);
    box->SetVisible(false);
    label->SetVisible(false);
  }

  // Gives the row's height.
  float AddVolumeRow(const VolumeRow& row, float y) {
    const auto label = std::make_shared<Label>(row.text, font, 0xffc6a4);
    label->SetWidth(200 * s);
    label->SetHAlign(Alignment::Right);
    label->SetPosition(10 * s, y);
    window->AddChild(label);
    const auto slider =
        std::make_shared<Slider>(emptyBox, tickedBox, boxSheet, 0, 100, window->GetWidth() - 270 * s, 12 * s, 2 * s);
    slider->SetName(row.name);
    slider->SetPosition(label->GetPosition().x + label->GetWidth() + 20 * s, y);
    BindToSavedSetting(*slider, row.key);
    slider->SetValueChangedCallback(row.changed);
    window->AddChild(slider);
    return label->GetHeight();
  }

  const std::shared_ptr<Window> window = std::make_shared<Window>();
  const float screenHeight = float(backBufferHeight);
  const float s = screenHeight / 768, k = screenHeight / 1080;  // of the layout, and of its pictures
  const int components = FindTexture(GetSheetFile(ArtSheet::interface_components));
  const int wordSheet = FindLocalizedTexture(GetSheetFile(ArtSheet::text_buttons));
  const int boxSheet = FindTexture(GetSheetFile(ArtSheet::lex));
  CFontRender* const font = guiContext.GetFont(ScaleToScreenHeight(12, screenHeight, 12.0f, 30.0f), {.bold = true});
};

}  // namespace

std::shared_ptr<Window> MakePreferencesWindow() {
  return PreferencesBuilder().Build();
}

bool AreCutscenesShown() {
  const auto& window = processWindows.gameMenuWindow;
  const auto* box = window ? dynamic_cast<const CheckBox*>(window->FindChild(cutsceneBoxName)) : nullptr;
  return !box || box->IsChecked();
}
