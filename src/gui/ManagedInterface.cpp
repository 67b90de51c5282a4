#include "gui/ManagedInterface.h"

#include <algorithm>

#include "engine/TextureManager.h"
#include "foundation/Codes.h"
#include "foundation/Log.h"
#include "foundation/Screen.h"
#include "gui/FadeTimes.h"
#include "gui/GuiContext.h"
#include "gui/Handlers.h"
#include "gui/controls/CheckBox.h"
#include "gui/controls/ImageButton.h"
#include "gui/controls/Label.h"
#include "gui/controls/TabControl.h"
#include "gui/controls/VideoPlayer.h"
#include "gui/layouts/LayoutManager.h"

float pageScale = 1;

namespace {

constexpr const char* activeTabKey = "__ACTIVE_TAB_IDX__";
struct PageLayout {
  const char* layout;
  bool expandRepeats;
  bool dimmed;  // a root interface darkens what lies behind
};
constexpr PageLayout pages[] = {
    {"RaceConfiguration", false, true}, {"RaceConfiguration", false, true},     {"InGameMenu", false, true},
    {"OptionsMenu", false, true},       {"HelpOverlay", false, true},           {"ManagementLists", false, true},
    {"PreGameOptions", false, true},    {"PlayerWinConclusion", false, false},  {"MapLegend", false, false},
    {"RefitModal", false, false},       {"CombatSelectionPrompt", true, false}, {"TurnProgress", true, false},
    {"PreCombatDetails", true, false},  {"CombatResultSummary", true, false},   {"InvadeBombardPrompt", true, false},
    {"Modding", true, false},           {"ColonyViewExt", true, false},         {"ColonyGovernorSettings", true, false},
};
static_assert(std::size(pages) == ManagedInterface::Empty);

// What a show leaves to the next update. Its type tells it from the actions that pages queue.
struct ShowStep {
  ManagedInterface::Action step;
  bool operator()(ManagedInterface& shown) const { return step(shown); }
};

void DropShowSteps(std::deque<ManagedInterface::Action>& actions) {
  std::erase_if(actions, [](const ManagedInterface::Action& action) { return action.target<ShowStep>() != nullptr; });
}

}  // namespace

ManagedInterface::ManagedInterface() {
  SetOverflow(Overflow::Visible);
  Reset();
}

std::shared_ptr<ManagedInterface> ManagedInterface::Instance() {
  static const auto instance = std::make_shared<ManagedInterface>();
  return instance;
}

// --- Showing and hiding

void ManagedInterface::Show(int id, float fadeSeconds, const Prepare& prepare) {
  if (id < 0 || id > Empty) return;
  const auto self = weak_from_this().lock();
  requestedId_ = id;
  if (prepare) prepare(*this);
  if (!IsVisible() || IsFadingOut()) {
    AppearWith(id, fadeSeconds);
  } else if (switchingTo_ == id) {
    // Already on its way.
  } else if (id == interfaceId_) {
    FadeIn(0);
  } else if (const auto page = GetPage()) {
    switchingTo_ = id;
    switchFade_ = fadeSeconds;
    page->FadeOut(standardFade / 2);
  } else {
    AppearWith(id, fadeSeconds);
  }
}

void ManagedInterface::AppearWith(int id, float fadeSeconds) {
  const auto leaving = IsVisible() ? GetPage() : nullptr;
  interfaceId_ = id;
  switchingTo_.reset();
  Reset();
  if (IsPageMissing()) return;
  SetFadeOutHook({});
  // Transparent, but showing from now on. The fade proper begins with the next update.
  FadeOut(0);
  FadeIn(standardFade);
  SetVisible(true);
  DropShowSteps(deferredActions);
  deferredActions.push_front(ShowStep{[fadeSeconds](ManagedInterface& shown) {
    if (shown.IsFadeDone()) return true;  // a second show has made it opaque
    shown.FadeOut(0);
    shown.FadeIn(fadeSeconds);
    return true;
  }});
  if (leaving) leaving->FinishFadeOut();  // its hooks have waited for the end of its fade
}

void ManagedInterface::Hide(float fadeSeconds) {
  const auto self = weak_from_this().lock();
  requestedId_ = Empty;
  switchingTo_.reset();
  DropShowSteps(deferredActions);
  if (!IsVisible()) return;
  SetFadeOutHook([this](GuiControl*) { FinishHide(); });
  if (fadeSeconds > 0) {
    FadeOut(fadeSeconds);
  } else {
    FinishFadeOut();
  }
}

void ManagedInterface::FinishHide() {
  const auto layers = layers_;
  for (const auto& layer : layers)
    if (layer->IsVisible()) layer->Hide(0);
  SetVisible(false);
  const auto textures = guiContext.textures.lock();
  for (const std::string& name : loadedTextures)
    if (textures) textures->UnloadTexture(name, true);
  loadedTextures.clear();
  ForEachInTree([](GuiControl* control) {
    if (auto* video = dynamic_cast<VideoPlayer*>(control)) video->ClearVideo();
  });
  if (!freesContent_) return;
  bin_ = GetChildren();
  RemoveAllChildren();
  page_.reset();
}

// The old page's fade has ended: the next update builds the new one.
void ManagedInterface::AdvanceSwitch() {
  const auto page = GetPage();
  if (!switchingTo_ || (page && !page->IsFadeDone())) return;
  interfaceId_ = *switchingTo_;
  switchingTo_.reset();
  deferredActions.push_front(ShowStep{[fade = switchFade_ / 2](ManagedInterface& shown) {
    shown.Reset();
    if (shown.IsPageMissing()) return true;
    shown.SetVisible(true);
    shown.FadeIn(0);
    if (const auto next = shown.GetPage()) {
      next->FadeOut(0);
      next->FadeIn(fade);
    }
    return true;
  }});
}

void ManagedInterface::Toggle(int id, int tab) {
  if (id != ManagementLists) {
    if (interfaceId_ == id && IsVisible()) {
      Hide(standardFade);
    } else {
      Show(id, standardFade);
    }
    return;
  }
  if (IsVisible() && GetActiveTab() == unsigned(tab)) {
    Hide(standardFade);
    return;
  }
  SetActiveTab(unsigned(tab));
  if (IsVisible()) {
    refreshRequested = true;
  } else {
    Show(ManagementLists, standardFade);
  }
}

std::optional<unsigned> ManagedInterface::GetActiveTab() const {
  const unsigned* tab = GetAttributes().Get<unsigned>(activeTabKey);
  return tab ? std::optional(*tab) : std::nullopt;
}

void ManagedInterface::SetActiveTab(unsigned tab) {
  GetAttributes().Set(activeTabKey, tab);
}

bool ManagedInterface::IsShowing(int id, bool countFadingOut) const {
  const auto shows = [&](const ManagedInterface& shown) {
    return shown.interfaceId_ == id && shown.IsVisible() && (countFadingOut || !shown.IsFadingOut());
  };
  if (interfaceId_ == id && IsVisible()) return shows(*this);
  return IsVisible() && std::any_of(layers_.begin(), layers_.end(), [&](const auto& layer) { return shows(*layer); });
}

// --- Layers

std::size_t ManagedInterface::ShowInLayer(int id, std::size_t layerIndex, bool newLayer, const Prepare& prepare) {
  // A layer is only seen over a visible host.
  if (!IsVisible() || IsFadingOut()) Show(Empty, 0);
  if (newLayer || layerIndex >= layers_.size()) {
    layerIndex = layers_.size();
    const auto layer = std::make_shared<ManagedInterface>();
    layers_.push_back(layer);
    AddChild(layer);
  }
  layers_[layerIndex]->Show(id, standardFade, prepare);
  return layerIndex;
}

ManagedInterface::Opened ManagedInterface::Open(int id, int layerOffset, const Prepare& prepare) {
  if (!IsVisible() || IsFadingOut()) {
    Show(id, standardFade, prepare);
    return {0, true};
  }
  // Hidden layers on top serve again, unless their owner keeps them.
  std::size_t index = layers_.size();
  while (index > 0 && layers_[index - 1]->freesContent_ && !layers_[index - 1]->IsVisible()) --index;
  index = ShowInLayer(id, index, false, prepare);
  layers_[index]->freesContent_ = true;
  layers_[index]->SetLayerOffset(layerOffset);
  return {index, false};
}

int ManagedInterface::GetChildLayerOffset(const GuiControl& child) const {
  int above = 0;
  for (const auto& layer : layers_) {
    if (layer->IsVisible()) above += layerStep;
    if (layer.get() == &child) return above;
  }
  return 0;
}

// --- Building a page

void ManagedInterface::Reset() {
  const CallStackMarker marker("ManagedInterface::Reset", "ManagedInterface");
  pageScale = scaleFollowsScreen_ ? GetUiScale() : fixedScale_;
  SetOpacity(100);
  SetBackgroundOpacity(75);
  SetVisible(false);
  for (const auto& child : GetChildren())
    if (std::find(layers_.begin(), layers_.end(), child) == layers_.end()) bin_.push_back(child);
  RemoveAllChildren();
  page_.reset();
  BuildPage();
  for (std::size_t i = 0; i < layers_.size(); ++i) {
    const auto layer = layers_[i];
    AddChild(layer);
    if (layer->IsVisible() && !layer->IsFadingOut()) layer->FadeIn(0);
  }
}

void ManagedInterface::BuildPage() {
  const bool dimmed = interfaceId_ != Empty && pages[interfaceId_].dimmed;
  if (const GuiControl* host = IsLayer() ? GetParent() : nullptr) {
    SetWidth(host->GetWidth());
    SetHeight(host->GetHeight());
    SetBackgroundOpacity(0);
  } else if (dimmed || interfaceId_ == Empty || width_ <= 0) {
    SetWidth(float(backBufferWidth));
    SetHeight(float(backBufferHeight));
  }
  if (dimmed && !IsLayer()) {
    SetBackgroundColour(0, true);
  } else {
    SetBackgroundOpacity(0);
  }
  if (interfaceId_ == Empty) return;
  LoadLayout(pages[interfaceId_].layout, pages[interfaceId_].expandRepeats);
  if (IsPageMissing()) return;
  if (const auto configure = guiContext.configurePage) configure(*this, false);
}

void ManagedInterface::LoadLayout(const std::string& name, bool expandRepeats) {
  const std::shared_ptr<Window> page = LayoutManager::Instance().CreateLayout(this, name, expandRepeats);
  if (!page) return;
  AddChild(page);
  page_ = page;
}

void ManagedInterface::ReportMissing(const std::string& control) const {
  const std::string layout = interfaceId_ == Empty ? "" : pages[interfaceId_].layout;
  const auto page = GetPage();
  if (page && page->GetName() != layout) return;  // the page before it stands there for one more frame
  LayoutManager::Instance().ReportMissing(layout, control);
}

// --- Each frame

void ManagedInterface::Update(float seconds) {
  const auto self = weak_from_this().lock();
  const ControlList old = std::move(bin_);
  bin_.clear();
  if (!IsVisible()) return;
  if (refreshRequested) {
    refreshRequested = false;
    if (interfaceId_ == ManagementLists && guiContext.configurePage) guiContext.configurePage(*this, true);
  }
  RunFrameTasks();
  RunDeferredAction();
  Window::Update(seconds);
  AdvanceSwitch();
}

void ManagedInterface::RunFrameTasks() {
  std::set<FrameTask> tasks;
  tasks.swap(frameTasks);
  std::erase_if(tasks, [this](FrameTask task) { return task(*this); });
  frameTasks.merge(tasks);
}

void ManagedInterface::RunDeferredAction() {
  if (deferredActions.empty()) return;
  const Action action = std::move(deferredActions.front());
  deferredActions.pop_front();
  if (!action(*this)) deferredActions.push_back(action);
}

// An interface covers the whole screen, so what counts is what it shows.
bool ManagedInterface::HitTest(int x, int y, bool includeChildren, bool ignoreVisibility) const {
  if (!Window::HitTest(x, y, includeChildren, ignoreVisibility)) return false;
  if (GetBackgroundOpacity() > 0) return true;
  const std::function<bool(const GuiControl&)> shows = [&](const GuiControl& control) {
    for (const auto& child : control.GetChildren()) {
      if (!child->IsVisible()) continue;
      const bool solid = child->SwallowsPointer() || child->GetBackgroundOpacity() > 0 || child->GetBorderSize() > 0 ||
                         dynamic_cast<ImageButton*>(child.get()) || dynamic_cast<Label*>(child.get());
      if (solid && child->HitTest(x, y, false, ignoreVisibility)) return true;
      if (shows(*child)) return true;
    }
    return false;
  };
  return shows(*this);
}

// What a page dims gets no keys either.
bool ManagedInterface::HandleOwnKey(Key key, bool repeat, bool down) {
  return Window::HandleOwnKey(key, repeat, down) || (down && GetBackgroundOpacity() > 0);
}

// --- Scale and help

void ManagedInterface::UseScreenScale() {
  scaleFollowsScreen_ = true;
  fixedScale_ = 0;
  pageScale = GetUiScale();
  LayoutManager::Instance().UseScreenScale();
}

void ManagedInterface::UseFixedScale(float scale) {
  scaleFollowsScreen_ = false;
  fixedScale_ = scale;
  LayoutManager::Instance().UseFixedScale(scale);
}

std::optional<HelpTopic> ManagedInterface::GetHelpTopic() const {
  constexpr auto tabTopics = CodesFromTo<HelpTopic::CustomizeRaceGeneral, HelpTopic::CustomizeRaceTechnology>();
  if (!GetPage() || interfaceId_ > RaceStatistics) return std::nullopt;
  if (interfaceId_ == RaceStatistics) return HelpTopic::RaceStats;
  const GuiControl* customise = FindChild("wndRaceCustomizeContent");
  const auto* tabs = customise && customise->IsVisible()
                         ? dynamic_cast<TabControl*>(customise->FindChild("tbcCustomizationTabs"))
                         : nullptr;
  return tabs && tabs->GetSelectedIndex() < tabTopics.size() ? tabTopics[tabs->GetSelectedIndex()]
                                                             : HelpTopic::SelectRace;
}

void managed_interface::BindCheckBoxLabel(Label* label, CheckBox* checkBox) {
  if (!label || !checkBox) return;
  const std::weak_ptr<CheckBox> weak = std::static_pointer_cast<CheckBox>(checkBox->shared_from_this());
  SetHover(label, [weak](GuiControl*) {
    if (const auto box = weak.lock()) box->SetMouseOver(true);
  });
  const GenericClickCallback click(
      [weak](GuiControl*, MouseEvent*) {
        const auto box = weak.lock();
        if (box) box->SetPressed(true);
        return box != nullptr;
      },
      [weak](GuiControl*, MouseEvent*) {
        const auto box = weak.lock();
        if (!box || !box->IsPressed()) return false;
        box->SetPressed(false);
        box->PlayerToggle();
        return true;
      });
  label->SetMouseButtonCallback(click);
  SetUpdate(label, [weak](GuiControl* control) {
    const auto box = weak.lock();
    if (!box) return;
    if (control->IsEnabled() != box->IsEnabled()) control->SetEnabled(box->IsEnabled());
    // The button may have been let go elsewhere.
    if (!guiContext.leftButtonHeld && !box->IsMouseDown() && !control->IsMouseDown()) box->SetPressed(false);
  });
}
