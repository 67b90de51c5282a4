// Scrolling list of text lines, each wrapped into as many rows as it needs. New lines keep the place that is being
// read.
#pragma once

#include <map>

#include "gui/GuiControl.h"

class ImageButton;
class TextBox;

// One line that was added. With a link it looks and acts like one.
class TextLine : public GuiControl {
 public:
  const std::string& GetText() const { return text_; }
  std::shared_ptr<MessageLink> GetLink() const;
  // Later changes of the box's text opacity pass it by.
  void LockOpacity() { opacityLocked_ = true; }
  float GetTextOpacity() const { return textOpacity_; }

 protected:
  bool ReactToButton(const MouseEvent& event, bool inside) override;
  void DrawContent(GuiDrawing& draw, u32 layer, float alpha, State state) override;

 private:
  friend class TextBox;
  bool HasLink() const { return link_ && link_->link; }

  std::string text_;
  u32 colours_[3];
  std::shared_ptr<TextLinkCallback> link_;
  bool opacityLocked_ = false;
  float textOpacity_ = 100;
  std::vector<std::string> rows_;
  int firstRow_ = 0;                 // among the rows of the box
  int shownFrom_ = 0, shownTo_ = 0;  // rows of its own that are in view
  float lineHeight_ = 0;
};

class TextBox : public GuiControl {
 public:
  TextBox();
  // Starts without lines and with scroll arrows of its own.
  TextBox(const TextBox& other);
  ~TextBox() override;

  // --- Looks. State 0 normal, 1 hover, 2 pressed; a style without a font or colour uses the box's own.
  void SetStyle(int id, int state, CFontRender* font, u32 colour, bool flag = false);
  void SetLineHeight(float pixels);
  float GetLineHeight() const { return lineHeight_; }
  void SetMargins(const FLOATRECT& margins);
  void SetBandColours(u32 even, u32 odd) { bandColours_[0] = even, bandColours_[1] = odd; }
  void SetBandOpacities(float even, float odd) { bandOpacities_[0] = even, bandOpacities_[1] = odd; }
  void SetTextOpacity(float percent);
  void SetEmptyText(const std::string& text) { emptyText_ = text; }
  void SetRevealInterval(float seconds) { revealInterval_ = seconds, revealTime_ = 0; }  // rows appear one by one
  void SetLineAddedHandler(std::function<void(TextBox*, TextLine*)> handler) { lineAdded_ = std::move(handler); }

  // --- Lines
  std::shared_ptr<TextLine> AddLine(const std::string& text, int styleId, bool useStyleColours, u32 colour,
                                    u32 hoverColour, u32 pressedColour,
                                    std::shared_ptr<TextLinkCallback> link = nullptr);
  std::shared_ptr<TextLine> AddText(const std::string& text) { return AddLine(text, 1, true, 0, 0, 0); }
  void Clear();
  void KeepNewestLines(std::size_t count);
  const std::vector<std::shared_ptr<TextLine>>& GetLines() const { return lines_; }

  // --- Place. The row at the lower edge tells what is shown.
  int GetFirstVisibleLine() const { return firstVisibleLine_; }
  int GetMinimumFirstLine() const;
  int GetLineCount() const { return lineCount_; }
  float GetContentHeight() const { return float(lineCount_) * lineHeight_; }
  void SetFirstVisibleLine(int row, bool notify);
  void LayoutLines();

  void SetWidth(float width) override;
  void SetHeight(float height) override;
  // Open or closed, as an accordion has it; without force a box without lines stays closed.
  void SetAllowTruncation(bool allow, bool force = true) override;

  ImageButton* CreateScrollUpButton(float x, float y, const IntRect& normal, const IntRect& hover,
                                    const IntRect& pressed);
  ImageButton* CreateScrollDownButton(float x, float y, const IntRect& normal, const IntRect& hover,
                                      const IntRect& pressed);

 protected:
  bool WantsEveryButton() const override { return true; }
  bool HandleOwnWheel(int delta) override;
  void UpdateOwn(float seconds) override;
  void DrawContent(GuiDrawing& draw, u32 layer, float alpha, State state) override;
  bool IsChildShown(const GuiControl& child) const override;

 private:
  struct Style {
    CFontRender* font = nullptr;
    std::optional<u32> colour;
  };
  int GetRoom() const;  // rows that fit
  void WrapLine(TextLine& line);
  void PlaceLines();
  ImageButton* CreateArrow(std::shared_ptr<ImageButton>& arrow, int step, float x, float y, const IntRect& normal,
                           const IntRect& hover, const IntRect& pressed);

  std::map<int, Style> styles_[3];
  float lineHeight_ = 15;
  FLOATRECT margins_{5, 5, 5, 5};
  u32 bandColours_[2]{0, 0};
  float bandOpacities_[2]{0, 0};
  float textOpacity_ = 100;
  std::string emptyText_;
  float revealInterval_ = 0, revealTime_ = 0;
  std::function<void(TextBox*, TextLine*)> lineAdded_;
  std::vector<std::shared_ptr<TextLine>> lines_;
  int firstVisibleLine_ = 0, lineCount_ = 0;
  std::shared_ptr<ImageButton> upButton_, downButton_;
};
