// Base of every control: a rectangle with a background, a border, children and callbacks.
//
// Lengths are pixels of the back buffer, colours have red in the lowest byte, opacities are percent, times are seconds.
// Controls are held by shared pointers; screens may rebuild their windows from inside the callbacks of those windows.
#pragma once

#include <array>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "foundation/Attributes.h"
#include "foundation/Geometry.h"
#include "foundation/Ids.h"
#include "gui/Callbacks.h"
#include "gui/Placement.h"

class CDirDraw;
class CFontRender;
class GuiControl;
class GuiDrawing;
class RenderBatch;

// Times and text of a control's hover text.
struct ControlTooltip {
  std::string text, key;
  std::optional<float> maximumWidth;
  float delay = 0, fade = 0;
  bool follow = false;
  Vector2 offset{0, 0};
};

// An image along one side of a control's outline.
struct BorderImage {
  int texture = -1;
  IntRect source{};
  float thickness = 0;
};

// The picture behind a control.
struct BackgroundImage {
  int texture = -1;
  bool stretch = false;
  IntRect normal{}, hover{}, click{}, destination{};
};

// What a copy takes over from its source, beside the callbacks. The rest is of one control alone.
struct CopiedControlParts {
  float width_ = 0, height_ = 0;
  std::vector<std::shared_ptr<GuiControl>> children_;
  std::string name_;
  Vector2 position_{0, 0};
  Anchor hAnchor_ = Anchor::Left, vAnchor_ = Anchor::Top;
  float rotation_ = 0;
  bool useCenterPivot_ = false, mirrorX_ = false, mirrorY_ = false;
  int layerOffset_ = 0;
  Overflow overflow_ = Overflow::Auto;
  bool visible_ = true, enabled_ = true, interactive_ = true, inputBlocked_ = false;
  bool clipExempt_ = false, generalFlag_ = true, allowTruncation_ = false;
  float opacity_ = 100;
  bool opacityLocked_ = false;
  u32 colour_ = 0xffffff;
  CFontRender* font_ = nullptr;
  Vector2 fontShadowDistance_{0, 0};
  std::optional<u32> backgroundColour_[4]{0u, 0u, 0u, std::nullopt};
  std::optional<float> backgroundOpacity_[4]{0.0f, std::nullopt, std::nullopt, std::nullopt};
  u32 borderColour_ = 0;
  int borderSize_ = 0;
  float borderOpacity_ = 100;
  BorderImage borderImages_[4];  // left, right, top, bottom
  BackgroundImage backgroundImage_;
  std::vector<std::uintptr_t> userValues_;
  Attributes attributes_;
  std::function<void(GuiControl*)> fadeOutHook_, fadeInHook_, showHook_, hideHook_;
  std::optional<ControlTooltip> tooltip_, disabledTooltip_;
  float fadeProgress_ = 1;
  bool fadeStartsAnew_ = true;
};

class GuiControl : public std::enable_shared_from_this<GuiControl>, private CopiedControlParts {
 public:
  enum class State { Normal, Hover, Click, Disabled };
  using Hook = std::function<void(GuiControl*)>;
  using ControlList = std::vector<std::shared_ptr<GuiControl>>;

  GuiControl();
  // Lists the same children as its source.
  GuiControl(const GuiControl& other);
  GuiControl& operator=(const GuiControl&) = delete;
  virtual ~GuiControl();

  // --- Identity

  const std::string& GetName() const { return name_; }
  void SetName(const std::string& name) { name_ = name; }
  GuiControl* GetParent() const { return parent_; }
  void SetParent(GuiControl* parent) { parent_ = parent; }
  std::uintptr_t GetUserValue(std::size_t index) const { return index < userValues_.size() ? userValues_[index] : 0; }
  void SetUserValue(std::uintptr_t value, std::size_t index);
  Attributes& GetAttributes() { return attributes_; }
  const Attributes& GetAttributes() const { return attributes_; }

  // --- Geometry

  // The offset as stored; anchors turn it into the placed position inside the parent.
  const Vector2& GetPosition() const { return position_; }
  void SetPosition(const Vector2& position, bool silent = false) { SetPosition(position.x, position.y, silent); }
  virtual void SetPosition(float x, float y, bool silent = false);
  Vector2 GetPlacedPosition() const;
  Vector2 GetAbsolutePosition(bool = false) const;
  float GetWidth() const { return width_; }
  float GetHeight() const { return height_; }
  virtual void SetWidth(float width);
  virtual void SetHeight(float height);
  void GetScreenRect(IntRect& rect) const;
  Vector2 ScreenToLocal(int x, int y) const;
  virtual bool HitTest(int x, int y, bool includeChildren = false, bool ignoreVisibility = false) const;
  bool HitTest(float x, float y, bool includeChildren = false, bool ignoreVisibility = false) const;
  bool Overlaps(const GuiControl& other) const;
  Anchor GetHAnchor() const { return hAnchor_; }
  void SetHAnchor(Anchor anchor) { hAnchor_ = anchor; }
  Anchor GetVAnchor() const { return vAnchor_; }
  void SetVAnchor(Anchor anchor) { vAnchor_ = anchor; }
  float GetRotation() const { return rotation_; }
  void SetRotation(float radians) { rotation_ = radians; }  // counter-clockwise
  bool GetUseCenterPivot() const { return useCenterPivot_; }
  void SetUseCenterPivot(bool use) { useCenterPivot_ = use; }
  bool GetMirrorX() const { return mirrorX_; }
  bool GetMirrorY() const { return mirrorY_; }
  void SetMirror(bool x, bool y) { mirrorX_ = x, mirrorY_ = y; }
  // What a change of size, place or children entails for the control itself.
  virtual void LayoutChanged();

  // --- Children, in drawing order: the last is in front

  const ControlList& GetChildren() const { return children_; }
  virtual void AddChild(std::shared_ptr<GuiControl> child);
  virtual void RemoveChild(const std::string& name);
  virtual void RemoveChildByPointer(const GuiControl* child);
  virtual void RemoveAllChildren();
  void BringToFront();
  void SendToBack();
  void MoveToIndex(std::size_t index);  // in its parent's list
  void BringChildToFront(const std::string& name);
  void SendChildToBack(const std::string& name);
  // Headers, scroll bars and the like: they don't scroll, don't count as content and stay when the children go.
  virtual bool IsDecoration(const GuiControl&) const { return false; }
  GuiControl* FindChild(const std::string& name, bool recursive = true) const;
  void ForEachInTree(const std::function<void(GuiControl*)>& function);
  // Union of the children's rectangles, hidden ones included, decoration excluded.
  virtual FLOATRECT GetContentBounds() const;
  void FitToContent(bool exact, float left, float top, float right, float bottom);
  // While the children are walked, commands that change the list are queued and replayed at the end of the walk.
  void BeginChildIteration() { ++iterationDepth_; }
  void EndChildIteration();
  void ReplayChildCommands();

  // --- State

  bool IsVisible() const { return visible_; }
  virtual void SetVisible(bool visible);
  bool IsVisibleInTree() const;
  bool IsEnabled() const { return enabled_; }
  virtual void SetEnabled(bool enabled) { enabled_ = enabled; }
  bool IsInteractive() const { return interactive_; }
  void SetInteractive(bool interactive) { interactive_ = interactive; }
  bool IsInputBlocked() const { return inputBlocked_; }
  void SetInputBlocked(bool blocked) { inputBlocked_ = blocked; }
  bool IsClipExempt() const { return clipExempt_; }
  void SetClipExempt(bool exempt) { clipExempt_ = exempt; }
  bool GetGeneralFlag() const { return generalFlag_; }
  void SetGeneralFlag(bool flag) { generalFlag_ = flag; }  // on a window: it swallows pointer events
  // Of a label: a text that is too wide is cut. Of a panel or list that can be unrolled: it is.
  bool GetAllowTruncation() const { return allowTruncation_; }
  virtual void SetAllowTruncation(bool allow, bool force = true);
  bool IsMouseDown() const { return mouseDown_; }
  void SetMouseDown(bool down) { mouseDown_ = down; }
  bool IsMouseOver() const;
  // Lends the hover look for this frame and the next, without callbacks; whoever lends it renews it each frame.
  void SetMouseOver(bool over);
  virtual bool IsPressed() const { return true; }
  virtual void SetPressed(bool) {}
  bool IsFocused() const;
  // A solid window hides what lies behind it from the pointer.
  virtual bool SwallowsPointer() const { return false; }
  Overflow GetOverflow() const { return overflow_; }
  void SetOverflow(Overflow overflow) { overflow_ = overflow; }
  void SetLayerOffset(int offset) { layerOffset_ = offset; }

  virtual State GetState() const;  // what its looks follow

  // --- Fades

  void FadeOut(float seconds);
  void FadeIn(float seconds);
  void FinishFadeOut();  // at once, with its hooks
  bool IsFadeDone() const { return fadeDirection_ == 0; }
  bool IsFadingOut() const { return fadeDirection_ < 0; }
  float GetFadeFactor() const;  // with all parents
  void SetFadeOutHook(Hook hook) { fadeOutHook_ = std::move(hook); }
  void SetFadeInHook(Hook hook) { fadeInHook_ = std::move(hook); }
  void SetShowHook(Hook hook) { showHook_ = std::move(hook); }
  void SetHideHook(Hook hook) { hideHook_ = std::move(hook); }
  void CopyHooksFrom(const GuiControl& control);  // the four hooks and both tooltips

  // --- Looks

  float GetOpacity() const { return opacity_; }
  void SetOpacity(float percent);
  void SetOpacityLocked(bool locked) { opacityLocked_ = locked; }
  u32 GetColour() const { return colour_; }
  virtual void SetColour(u32 colour) { colour_ = colour; }
  CFontRender* GetFont() const { return font_; }
  void SetFont(CFontRender* font) { font_ = font; }
  const Vector2& GetFontShadowDistance() const { return fontShadowDistance_; }
  void SetFontShadowDistance(float x, float y) { fontShadowDistance_ = {x, y}; }

  u32 GetBackgroundColour() const { return backgroundColour_[0].value_or(0); }
  void SetBackgroundColour(u32 colour, bool alsoHoverAndClick = false);
  u32 GetBackgroundHoverColour() const { return backgroundColour_[1].value_or(0); }
  void SetBackgroundHoverColour(u32 colour) { backgroundColour_[1] = colour; }
  u32 GetBackgroundClickColour() const { return backgroundColour_[2].value_or(0); }
  void SetBackgroundClickColour(u32 colour) { backgroundColour_[2] = colour; }
  u32 GetBackgroundDisabledColour() const { return backgroundColour_[3].value_or(GetBackgroundColour()); }
  void SetBackgroundDisabledColour(u32 colour) { backgroundColour_[3] = colour; }

  float GetBackgroundOpacity() const { return backgroundOpacity_[0].value_or(0.0f); }
  void SetBackgroundOpacity(float percent) { backgroundOpacity_[0] = percent; }
  float GetBackgroundHoverOpacity() const { return backgroundOpacity_[1].value_or(GetBackgroundOpacity()); }
  void SetBackgroundHoverOpacity(float percent) { backgroundOpacity_[1] = percent; }
  float GetBackgroundClickOpacity() const { return backgroundOpacity_[2].value_or(GetBackgroundOpacity()); }
  void SetBackgroundClickOpacity(float percent) { backgroundOpacity_[2] = percent; }
  float GetBackgroundDisabledOpacity() const { return backgroundOpacity_[3].value_or(GetBackgroundOpacity()); }
  void SetBackgroundDisabledOpacity(float percent) { backgroundOpacity_[3] = percent; }

  u32 GetBorderColour() const { return borderColour_; }
  void SetBorderColour(u32 colour) { borderColour_ = colour; }
  int GetBorderSize() const { return borderSize_; }
  void SetBorderSize(int pixels) { borderSize_ = pixels; }
  void SetBorderOpacity(float percent) { borderOpacity_ = percent; }
  void SetLeftBorderImage(int texture, const IntRect& source, float thickness) {
    borderImages_[0] = {texture, source, thickness};
  }
  void SetRightBorderImage(int texture, const IntRect& source, float thickness) {
    borderImages_[1] = {texture, source, thickness};
  }
  void SetTopBorderImage(int texture, const IntRect& source, float thickness) {
    borderImages_[2] = {texture, source, thickness};
  }
  void SetBottomBorderImage(int texture, const IntRect& source, float thickness) {
    borderImages_[3] = {texture, source, thickness};
  }

  // --- Tooltips

  void SetTooltip(const std::string& text, const std::string& key, std::optional<float> maximumWidth, float delay,
                  float fade, bool follow = true, float dx = 0, float dy = 0);
  void SetDisabledTooltip(const std::string& text, const std::string& key, std::optional<float> maximumWidth,
                          float delay, float fade, bool follow = true, float dx = 0, float dy = 0);

  // --- Callbacks

  void SetMoveInsideCallback(HeldCallback callback) { callbacks_[MoveInside] = std::move(callback); }
  void SetHoverCallback(HeldCallback callback) { callbacks_[Hover] = std::move(callback); }
  void SetMouseButtonCallback(HeldCallback callback) { callbacks_[ButtonEvent] = std::move(callback); }
  void SetUpdateCallback(HeldCallback callback) { callbacks_[UpdateEvent] = std::move(callback); }
  void SetResizeCallback(HeldCallback callback) { callbacks_[Resize] = std::move(callback); }
  void SetWheelCallback(HeldCallback callback) { callbacks_[Wheel] = std::move(callback); }
  void SetValueChangedCallback(HeldCallback callback) { callbacks_[ValueChanged] = std::move(callback); }
  void SetMouseEnterCallback(HeldCallback callback) { callbacks_[MouseEnter] = std::move(callback); }
  void SetMouseLeaveCallback(HeldCallback callback) { callbacks_[MouseLeave] = std::move(callback); }
  void SetKeyDownCallback(HeldCallback callback) { callbacks_[KeyDown] = std::move(callback); }
  void SetKeyUpCallback(HeldCallback callback) { callbacks_[KeyUp] = std::move(callback); }
  void SetTextLinkCallback(HeldCallback callback) { callbacks_[TextLink] = std::move(callback); }
  void SetLockChangedCallback(HeldCallback callback) { callbacks_[LockChanged] = std::move(callback); }
  void SetPressedChangedCallback(HeldCallback callback) { callbacks_[PressedChanged] = std::move(callback); }
  void SetMovedCallback(HeldCallback callback) { callbacks_[Moved] = std::move(callback); }
  GuiControlCallback* GetMouseButtonCallback() const { return callbacks_[ButtonEvent].get(); }
  GuiControlCallback* GetTextLinkCallback() const { return callbacks_[TextLink].get(); }

  // --- Events (GuiControlEvents.cpp). Client pixels; true: handled, the routing stops.

  virtual bool OnLeftButton(int x, int y, bool pressed, bool doubleClick);
  virtual bool OnRightButton(int x, int y, bool pressed, bool doubleClick);
  virtual bool OnMouseMove(int x, int y);
  virtual bool OnMouseWheel(int delta, const Vector2* point = nullptr);
  virtual bool OnKeyDown(Key key, u32 flags);
  virtual bool OnKeyUp(Key key, u32 flags);
  virtual bool OnChar(char16_t unit, u32 flags);
  struct SimulatedClick {
    bool skipHitTest = false, keepMouseDown = false, pressed = false, doubleClick = false;
    MouseButton button = MouseButton::Left;
  };
  bool SimulateClick(const SimulatedClick& click);
  bool Click() { return SimulateClick({.skipHitTest = true}); }

  // --- Each frame

  virtual void Update(float seconds);
  void Render(CDirDraw* textures, int unused, RenderBatch& batch, u32 layer);

 protected:
  enum Event {
    MoveInside,
    Hover,
    ButtonEvent,
    UpdateEvent,
    Resize,
    Wheel,
    ValueChanged,
    MouseEnter,
    MouseLeave,
    KeyDown,
    KeyUp,
    TextLink,
    LockChanged,
    PressedChanged,
    Moved,
    EventCount
  };

  // Calls the callback. False without one.
  bool Call(Event event, u32 argument = 0);
  bool HasCallback(Event event) const { return callbacks_[event] != nullptr; }
  GuiControlCallback* GetCallback(Event event) const { return callbacks_[event].get(); }

  // What a class does with a mouse button that no child took; true when it reacted. Comes before the callback.
  virtual bool ReactToButton(const MouseEvent&, bool /*inside*/) { return false; }
  // The own part of a button event, a move, the wheel, a key.
  virtual bool HandleOwnButton(const MouseEvent& event);
  virtual bool WantsEveryButton() const { return false; }
  virtual bool HandleOwnMove(int x, int y, bool inside, bool childHandled);
  virtual bool HandleOwnWheel(int delta) { return Call(Wheel, u32(delta)); }
  virtual bool HandleOwnKey(Key key, bool repeat, bool down);
  // Whether a child is shown at all: windows leave out what their clipping hides.
  virtual bool IsChildShown(const GuiControl&) const { return true; }
  // What scrolling adds to a child's place.
  virtual Vector2 GetChildShift(const GuiControl&) const { return {0, 0}; }
  // The left button was let go: pressed looks and holds end.
  virtual void LetGo();
  virtual bool ShowsClick() const { return mouseDown_; }

  virtual void DrawBackground(GuiDrawing& draw, u32 layer, float alpha, State state);
  virtual void DrawContent(GuiDrawing&, u32 /*layer*/, float /*alpha*/, State) {}
  virtual void DrawChildren(GuiDrawing& draw, u32 layer);
  virtual int GetChildLayerOffset(const GuiControl&) const { return 0; }
  virtual void UpdateOwn(float) {}  // after the fade, before the children
  virtual void UpdateChildren(float seconds);

  bool TakesInput() const;
  void HoldPress();  // until the left button is let go
  void SetHovered(bool over);
  void ClearPointerState(bool withCallbacks);  // of the subtree, when it leaves the screen
  void AdvanceFade();
  void DrawTree(GuiDrawing& draw, u32 layer);
  FLOATRECT GetAbsoluteRect() const;
  bool HasBackgroundImage() const { return backgroundImage_.texture > 0; }
  bool HasBorder() const;

  using CopiedControlParts::children_;
  using CopiedControlParts::height_;
  using CopiedControlParts::width_;
  bool mouseDown_ = false;

 private:
  struct CommandData;
  friend void SetControlBackgroundImage(GuiControl&, int, const IntRect&, const IntRect&, const IntRect*,
                                        const IntRect*, bool);
  friend void SetBackgroundRectAllStates(GuiControl&, const IntRect&);
  friend void SetBackgroundNormalRect(GuiControl&, const IntRect&);
  friend class TooltipArbiter;

  bool DispatchButton(const MouseEvent& event);
  bool DispatchKey(Key key, u32 flags, bool down);
  template <class Function>
  bool OfferToChildren(Function offer);
  static void LetGoOf(const GuiControl* root);
  bool QueueCommand(CommandData command);
  void RunFadeHook(const Hook GuiControl::*hook);
  void Detach(const std::shared_ptr<GuiControl>& child);
  const ControlTooltip* CurrentTooltip() const;
  void DrawBorder(GuiDrawing& draw, u32 layer, float alpha);

  GuiControl* parent_ = nullptr;
  bool mouseOver_ = false;
  std::optional<u32> mouseOverLentAt_;  // frame
  std::array<HeldCallback, EventCount> callbacks_;

  float fadeSeconds_ = 0;
  int fadeDirection_ = 0;  // -1 out, +1 in
  std::optional<u32> fadeFrame_;

  u32 childrenVersion_ = 0;
  int iterationDepth_ = 0;
  std::vector<CommandData> commands_;
};

// The picture behind a control: texel for texel from the top left corner, or stretched over it. Hover and click
// rectangles are optional.
void SetControlBackgroundImage(GuiControl& control, int texture, const IntRect& rect, const IntRect& destination,
                               const IntRect* hoverRect = nullptr, const IntRect* clickRect = nullptr,
                               bool stretch = false);
void SetBackgroundRectAllStates(GuiControl& control, const IntRect& rect);
void SetBackgroundNormalRect(GuiControl& control, const IntRect& rect);

// Places the child under the parent's last child that is no decoration and adds it.
void AppendChildBelow(GuiControl& parent, const std::shared_ptr<GuiControl>& child, float dx, float dy);

bool IsBelow(const GuiControl& control, const GuiControl& ancestor);  // also true for the same control

// Calls the visitor for the control and, where it returns true, for what lies below.
void VisitControlTree(GuiControl* control, const std::function<bool(GuiControl*)>& visitor);
