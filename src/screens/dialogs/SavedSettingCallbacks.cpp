#include "screens/dialogs/SavedSettingCallbacks.h"

#include "app/CAsh.h"
#include "foundation/GameSettings.h"
#include "foundation/Text.h"
#include "gui/controls/CheckBox.h"
#include "gui/controls/Slider.h"

namespace {

const char* GetKey(const GuiControl& control) {
  return reinterpret_cast<const char*>(control.GetUserValue(0));
}

class SavedSettingCheckBoxClickCallback : public MouseButtonEventCallback {
 public:
  bool operator()(GuiControl* box, u32) override {
    if (button != MouseButton::Left || pressed || doubleClick || !pAsh) return true;
    pAsh->preferences->SetBool(GetKey(*box), static_cast<CheckBox*>(box)->IsChecked());
    pAsh->PlayInterfaceSound("uiSelectionClick");
    return true;
  }
};

class SavedSettingSliderPressedChangedCallback : public GuiControlCallback {
 public:
  bool operator()(GuiControl* slider, u32) override {
    if (slider->IsPressed() || !pAsh) return true;
    pAsh->preferences->SetString(GetKey(*slider), FloatToStringTrimmed(static_cast<Slider*>(slider)->GetValue()));
    return true;
  }
};

SavedSettingCheckBoxClickCallback checkBoxClicked;
SavedSettingSliderPressedChangedCallback sliderPressedChanged;

}  // namespace

void BindToSavedSetting(CheckBox& box, const char* key) {
  box.SetUserValue(reinterpret_cast<std::uintptr_t>(key), 0);
  box.SetMouseButtonCallback(&checkBoxClicked);
}

void BindToSavedSetting(Slider& slider, const char* key) {
  slider.SetUserValue(reinterpret_cast<std::uintptr_t>(key), 0);
  slider.SetPressedChangedCallback(&sliderPressedChanged);
}
