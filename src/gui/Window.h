// Container with its own decoration, clipping, scrolling and dragging. Every panel of the game is one.
#pragma once

#include "gui/GuiControl.h"

class ImageButton;
class ScrollBar;
class Window;
struct ScrollTheme;

// Scrolls a window by one step, from an arrow's click or from code.
class ScrollCallback : public MouseButtonEventCallback {
 public:
  ScrollCallback(Window* window, bool vertical, float step) : window_(window), vertical_(vertical), step_(step) {}
  bool operator()(GuiControl* control, u32 argument) override;
  void Scroll();
  bool CanScroll() const;

 private:
  Window* window_;
  bool vertical_;
  float step_;
};

class Window : public GuiControl {
 public:
  Window();
  Window(const Window& other);
  ~Window() override;

  // --- Size and place
  void SetWidth(float width) override { SetWidthAndUpdate(width, true); }
  void SetHeight(float height) override { SetHeightAndUpdate(height, true); }
  void SetWidthAndUpdate(float width, bool update);
  void SetHeightAndUpdate(float height, bool update);

  // --- State
  void SetVisible(bool visible) override;
  bool IsPressed() const override { return pressed_; }
  void SetPressed(bool pressed) override;
  bool IsHovered() const { return hovered_ && IsMouseOver(); }  // the pointer is over the window itself
  bool SwallowsPointer() const override;
  bool GetHoverThroughChildren() const { return hoverThroughChildren_; }
  void SetHoverThroughChildren(bool hover) { hoverThroughChildren_ = hover; }

  // --- Dragging and locking
  bool IsMobile() const { return mobile_; }
  void SetMobile(bool mobile) { mobile_ = mobile, locked_ = false; }
  bool IsLocked() const { return locked_; }
  void SetLocked(bool locked, std::uintptr_t announce);
  const IntRect& GetDragArea() const { return dragArea_; }
  void SetDragArea(const IntRect& area) { dragArea_ = area; }
  const Vector2& GetLockCorner() const { return lockCorner_; }
  void SetLockCorner(const Vector2& corner) { lockCorner_ = corner; }
  void UpdateLockCorner();
  ImageButton* CreateLockButton(const IntRect& normal, const IntRect& pressed, int texture, u32 colour, u32 colourHover,
                                u32 colourPressed);
  ImageButton* CreateLockButton();  // the standard one
  ImageButton* GetLockButton() const { return lockButton_.get(); }

  // --- Decoration: in front, not scrolled, kept when the children go
  const std::shared_ptr<Window>& GetHeader() const { return header_; }
  void SetHeader(const std::shared_ptr<Window>& header);
  const std::shared_ptr<ImageButton>& GetCloseButton() const { return closeButton_; }
  ImageButton* CreateCloseButton(const IntRect& normal, const IntRect& hover, const IntRect& click, int texture);
  bool IsDecoration(const GuiControl& child) const override;
  void AddChild(std::shared_ptr<GuiControl> child) override;

  const std::shared_ptr<GuiControl>& GetContent() const { return content_; }
  void SetContent(const std::shared_ptr<GuiControl>& content) { content_ = content; }
  GuiControl* GetAcceptButton() const { return acceptButton_.lock().get(); }
  void SetAcceptButton(GuiControl* button);  // Enter clicks it
  GuiControl* GetCancelButton() const { return cancelButton_.lock().get(); }
  void SetCancelButton(GuiControl* button);  // Escape clicks it

  // --- Scrolling. Offsets are steps from -maximum to 0; a factor is the pixels of a step.
  float GetHorizontalScrollOffset() const { return scroll_[0].offset; }
  void SetHorizontalScrollOffset(float offset) { SetScrollOffset(0, offset); }
  float GetHorizontalScrollFactor() const { return scroll_[0].factor; }
  void SetHorizontalScrollFactor(float pixels) { scroll_[0].factor = pixels; }
  float GetVerticalScrollOffset() const { return scroll_[1].offset; }
  void SetVerticalScrollOffset(float offset) { SetScrollOffset(1, offset); }
  float GetVerticalScrollFactor() const { return scroll_[1].factor; }
  void SetVerticalScrollFactor(float pixels) { scroll_[1].factor = pixels; }
  float GetMaximumScroll(bool vertical) const;

  // Arrows 1 and 2 scroll left and right, 3 and 4 up and down.
  ImageButton* SetScrollArrow1(const IntRect& normal, const IntRect& hover, const IntRect& click, int texture,
                               u32 colour = 0xffffff, u32 colourHover = 0xffffff, u32 colourClick = 0xffffff);
  ImageButton* SetScrollArrow2(const IntRect& normal, const IntRect& hover, const IntRect& click, int texture,
                               u32 colour = 0xffffff, u32 colourHover = 0xffffff, u32 colourClick = 0xffffff);
  ImageButton* SetScrollArrow3(const IntRect& normal, const IntRect& hover, const IntRect& click, int texture,
                               u32 colour = 0xffffff, u32 colourHover = 0xffffff, u32 colourClick = 0xffffff);
  ImageButton* SetScrollArrow4(const IntRect& normal, const IntRect& hover, const IntRect& click, int texture,
                               u32 colour = 0xffffff, u32 colourHover = 0xffffff, u32 colourClick = 0xffffff);
  ImageButton* GetScrollArrow1() const { return arrows_[0].button.get(); }
  ImageButton* GetScrollArrow2() const { return arrows_[1].button.get(); }
  ImageButton* GetScrollArrow3() const { return arrows_[2].button.get(); }
  ImageButton* GetScrollArrow4() const { return arrows_[3].button.get(); }
  ScrollCallback* GetScrollCallback1() const { return arrows_[0].callback.get(); }
  ScrollCallback* GetScrollCallback2() const { return arrows_[1].callback.get(); }
  ScrollCallback* GetScrollCallback3() const { return arrows_[2].callback.get(); }
  ScrollCallback* GetScrollCallback4() const { return arrows_[3].callback.get(); }

  std::shared_ptr<ScrollBar> GetHorizontalScrollBar() const { return horizontalScrollBar_.lock(); }
  std::shared_ptr<ScrollBar> GetVerticalScrollBar() const { return verticalScrollBar_.lock(); }
  // Replaces an existing bar; one step goes that many pixels.
  std::shared_ptr<ScrollBar> EnableVerticalScrolling(const ScrollTheme& theme, float step);

  void Update(float seconds) override;

 protected:
  bool WantsEveryButton() const override { return true; }
  bool HandleOwnButton(const MouseEvent& event) override;
  bool HandleOwnMove(int x, int y, bool inside, bool childHandled) override;
  bool HandleOwnWheel(int delta) override;
  bool HandleOwnKey(Key key, bool repeat, bool down) override;
  bool IsChildShown(const GuiControl& child) const override;
  Vector2 GetChildShift(const GuiControl& child) const override;
  bool ShowsClick() const override { return mouseDown_ || pressed_; }
  // Adds a child that belongs to the window itself.
  void AddDecoration(const std::shared_ptr<GuiControl>& control);
  void RemoveDecoration(const std::shared_ptr<GuiControl>& control);

 private:
  struct Scroll {
    float offset = 0, factor = 1;
  };
  struct Arrow {
    std::shared_ptr<ImageButton> button;
    std::shared_ptr<ScrollCallback> callback;
  };

  void SetScrollOffset(int axis, float offset);
  ImageButton* SetScrollArrow(int index, const IntRect& normal, const IntRect& hover, const IntRect& click, int texture,
                              u32 colour, u32 colourHover, u32 colourClick);
  void UpdateDecoration();
  void UpdateDrag();
  void MoveInDragArea(const Vector2& wanted);  // on the screen

  bool hovered_ = false, hoverThroughChildren_ = false, pressed_ = false;
  bool mobile_ = false, locked_ = false;
  IntRect dragArea_;
  Vector2 lockCorner_{0, 0};
  std::optional<Vector2> grab_;  // pointer inside the window while it is dragged
  std::shared_ptr<GuiControl> content_;
  std::weak_ptr<GuiControl> acceptButton_, cancelButton_;
  std::shared_ptr<Window> header_;
  std::shared_ptr<ImageButton> closeButton_, lockButton_;
  Scroll scroll_[2];  // horizontal, vertical
  Arrow arrows_[4];
  std::weak_ptr<ScrollBar> horizontalScrollBar_, verticalScrollBar_;
  std::vector<const GuiControl*> decoration_;
};

// Notches of the wheel, whether a delta counts notches or 120 for each; positive is away from the player.
int WheelSteps(int delta);
