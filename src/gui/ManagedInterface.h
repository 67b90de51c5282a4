// Full-screen window that shows one of the game's managed pages at a time: menus, options, lists, prompts. Showing a
// page builds it from its layout; src/screens/ fills it, through GuiContext::configurePage. Further interfaces can lie
// over one as layers.
#pragma once

#include <deque>
#include <set>

#include "data/rows/NewsRows.h"
#include "gui/Window.h"

class CheckBox;
class Label;

class ManagedInterface : public Window {
 public:
  enum ManagedInterfaceId {
    RaceSelection,
    RaceStatistics,
    InGameMenu,
    OptionsMenu,
    HelpOverlay,
    ManagementLists,
    PreGameOptions,
    PlayerWinConclusion,
    MapLegend,
    RefitModal,
    CombatSelectionPrompt,
    TurnProgress,
    PreCombatDetails,
    CombatResultSummary,
    InvadeBombardPrompt,
    Modding,
    ColonyViewExt,
    ColonyGovernorSettings,
    Empty
  };
  using Prepare = std::function<void(ManagedInterface&)>;
  using Action = std::function<bool(ManagedInterface&)>;  // true: done
  using FrameTask = bool (*)(ManagedInterface&);
  struct Opened {
    std::size_t layer;
    bool onRoot;
  };

  static constexpr int layerStep = 40;  // by which each interface is drawn over the one below it

  ManagedInterface();
  static std::shared_ptr<ManagedInterface> Instance();

  // The preparation runs before the page is built and puts parameters on the interface.
  void Show(int id, float fadeSeconds, const Prepare& prepare = {});
  void Hide(float fadeSeconds);
  void Reset();
  void Toggle(int id, int tab);
  std::size_t ShowInLayer(int id, std::size_t layerIndex, bool newLayer, const Prepare& prepare = {});
  // On this interface when it is free, else in a new layer over it.
  Opened Open(int id, int layerOffset, const Prepare& prepare = {});
  std::shared_ptr<ManagedInterface> GetLayer(std::size_t index) const {
    return index < layers_.size() ? layers_[index] : nullptr;
  }
  bool IsShowing(int id, bool countFadingOut) const;
  std::optional<HelpTopic> GetHelpTopic() const;
  void UseScreenScale();
  void UseFixedScale(float scale);

  int GetInterfaceId() const { return interfaceId_; }
  int GetRequestedId() const { return requestedId_; }
  std::shared_ptr<Window> GetPage() const { return page_.lock(); }
  // The tab of the management lists that was chosen last.
  std::optional<unsigned> GetActiveTab() const;
  void SetActiveTab(unsigned tab);
  // A control of the page. One that the layout lacks is logged once.
  template <class Control>
  Control* FindPageControl(const std::string& name) const {
    auto* control = dynamic_cast<Control*>(FindChild(name));
    if (!control) ReportMissing(name);
    return control;
  }

  void Update(float seconds) override;
  bool HitTest(int x, int y, bool includeChildren = false, bool ignoreVisibility = false) const override;
  using Window::HitTest;

  std::vector<std::string> loadedTextures;  // released when it hides
  std::set<FrameTask> frameTasks;           // each frame until they return true
  std::deque<Action> deferredActions;       // one a frame; false: again, behind the others
  bool refreshRequested = false;

 protected:
  int GetChildLayerOffset(const GuiControl& child) const override;
  bool HandleOwnKey(Key key, bool repeat, bool down) override;

 private:
  void LoadLayout(const std::string& name, bool expandRepeats);
  void BuildPage();
  void AppearWith(int id, float fadeSeconds);
  void FinishHide();
  void AdvanceSwitch();
  void RunFrameTasks();
  void RunDeferredAction();
  // Without its layout a page isn't shown: it would take every click and key.
  bool IsPageMissing() const { return interfaceId_ != Empty && page_.expired(); }
  bool IsLayer() const { return dynamic_cast<ManagedInterface*>(GetParent()) != nullptr; }
  void ReportMissing(const std::string& control) const;

  int interfaceId_ = Empty, requestedId_ = Empty;
  std::optional<int> switchingTo_;
  float switchFade_ = 0;
  std::vector<std::shared_ptr<ManagedInterface>> layers_;
  std::weak_ptr<Window> page_;
  ControlList bin_;            // the last page's children, which may still be speaking
  bool freesContent_ = false;  // a layer that Open made
  float fixedScale_ = 0;
  bool scaleFollowsScreen_ = true;
};

// Scale of positions and sizes on managed pages.
extern float pageScale;

namespace managed_interface {

// Makes a text act as part of its check box.
void BindCheckBoxLabel(Label* label, CheckBox* checkBox);

}  // namespace managed_interface
