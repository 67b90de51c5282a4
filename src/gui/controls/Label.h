// One line of text, shown as it is. Can be a toggle, and can be edited by the player.
#pragma once

#include "gui/GuiControl.h"

class Label : public GuiControl {
 public:
  using TextChangedHandler = std::function<void(Label*, const std::string& oldText, const std::string& newText)>;
  // Runs while the label is still being edited; the result is not used.
  using EditEndedHandler = std::function<bool(Label*, bool reverted, bool committed)>;

  explicit Label(const std::string& text = {}, CFontRender* font = nullptr, u32 colour = 0xffffff, bool toggle = false,
                 bool smoothing = false);
  Label(const Label& other);
  ~Label() override;

  const std::string& GetText() const { return text_; }
  // Tells the text-changed handler first. With autoSize the label takes the size of the text and its margins.
  virtual void SetText(const std::string& text, bool autoSize = true);
  void SetTextChangedHandler(TextChangedHandler handler) { textChanged_ = std::move(handler); }
  void SetEmptyText(const std::string& text) { emptyText_ = text; }  // shown faintly while there is nothing to read
  void SizeToText();

  void SetColour(u32 colour) override;
  void SetHoverColour(u32 colour) { colours_[1] = colour; }
  void SetClickColour(u32 colour) { colours_[2] = colour; }
  void SetDisabledColour(u32 colour) { colours_[3] = colour; }

  void SetHAlign(Alignment align) { hAlign_ = align; }
  void SetVAlign(Alignment align) { vAlign_ = align; }
  void SetMargins(const FLOATRECT& margins) { margins_ = margins; }
  void SetTextOffset(float x, float y) { textOffset_ = {x, y}; }

  bool IsToggle() const { return toggle_; }
  void SetToggle(bool toggle) { toggle_ = toggle; }
  bool IsPressed() const override { return pressed_; }
  void SetPressed(bool pressed) override;

  // --- Editing
  void SetEditable(bool editable) { editable_ = editable; }
  void SetMaxLength(std::size_t characters) { maxLength_ = characters; }  // 0: no limit
  void SetEditEndedHandler(EditEndedHandler handler) { editEnded_ = std::move(handler); }
  void BeginEdit();
  void RevertEdit();
  void EndEdit(bool reverted, bool committed);
  // Input of the label that is being edited.
  void TypeUnit(char16_t unit);
  void PressEditKey(Key key);

 protected:
  bool ReactToButton(const MouseEvent& event, bool inside) override;
  bool ShowsClick() const override { return mouseDown_ || pressed_; }
  void LetGo() override;
  void DrawContent(GuiDrawing& draw, u32 layer, float alpha, State state) override;

 private:
  friend void DropEditBelow(const GuiControl& ancestor);
  std::string FitToWidth(CFontRender* font, const std::string& text) const;
  std::string FitEndToWidth(CFontRender* font, const std::string& text) const;

  std::string text_, emptyText_, textBeforeEdit_;
  u32 colours_[4];
  Alignment hAlign_ = Alignment::Left, vAlign_ = Alignment::Top;
  FLOATRECT margins_{0, 0, 0, 0};
  Vector2 textOffset_{0, 0};
  bool toggle_ = false, pressed_ = false, editable_ = false, endingEdit_ = false;
  std::size_t maxLength_ = 0;
  char16_t highSurrogate_ = 0;
  double caretTime_ = 0;
  TextChangedHandler textChanged_;
  EditEndedHandler editEnded_;
};

// The label that has the keyboard.
extern std::weak_ptr<Label> activeEditLabel;

void EndEditElsewhere(int x, int y);               // a click outside it ends an edit
void RevertEditBelow(const GuiControl& ancestor);  // it hides
void DropEditBelow(const GuiControl& ancestor);    // it leaves its window; nobody is told
