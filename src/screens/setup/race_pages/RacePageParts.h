// A part of the race configuration window, in which controls are looked up: many names occur in several parts. Whatever
// the layout lacks is reported once, and the page goes on without it.
#pragma once

#include <functional>
#include <string>

#include "gui/GuiControl.h"
#include "gui/layouts/LayoutManager.h"

class ListBox;
class ManagedInterface;
class VideoPlayer;

class RacePagePart {
 public:
  explicit RacePagePart(GuiControl* root) : root_(root) {}

  template <class Control>
  Control* Find(const std::string& name, bool recursive = true) const {
    auto* control = root_ ? dynamic_cast<Control*>(root_->FindChild(name, recursive)) : nullptr;
    if (root_ && !control) LayoutManager::Instance().ReportMissing("RaceConfiguration", name);
    return control;
  }
  RacePagePart Part(const std::string& name) const { return RacePagePart(Find<GuiControl>(name)); }
  void SetText(const std::string& label, const std::string& text, bool fitSize = false) const;
  GuiControl* GetRoot() const { return root_; }

 private:
  GuiControl* root_;
};

// Tasks that wait in the interface may find another page there.
bool ShowsRacePage(const ManagedInterface& interface);
RacePagePart GetCustomizeContent(ManagedInterface& interface);
enum class CustomizePage { General, Traits, Techs };  // in the order of their tabs
RacePagePart GetCustomizePage(ManagedInterface& interface, CustomizePage page);
void SetTabCaption(const RacePagePart& page, const std::string& caption);

// Empties and fills a list, which keeps the width that the layout gives it.
void FillList(ListBox& list, const std::function<void()>& fill);

// The race moves; without a film its portrait stands still.
void PlayRaceVideo(VideoPlayer* video);

// What hover texts and captions of these pages share.
std::string FormatWarning(const std::string& warning);                         // in red
std::string WithWarning(const std::string& text, const std::string& warning);  // below an empty line
std::string WithPrice(const std::string& text, int price);
