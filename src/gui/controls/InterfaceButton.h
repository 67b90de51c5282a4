// The buttons of the game's screens: a plate with a word in its middle that shows the button's state.
#pragma once

#include "engine/ArtCells.h"
#include "gui/Window.h"

class InterfaceButton : public Window {
 public:
  InterfaceButton();

  // Called with the button on a left release inside after a press on it; a result of true is heard as a click.
  void SetCallback(HeldCallback callback) { callback_ = std::move(callback); }
  const HeldCallback& GetCallback() const { return callback_; }

 private:
  class ClickCallback;
  HeldCallback callback_;
};

// A button from a word and a plate; without word rectangles it has no word.
std::shared_ptr<InterfaceButton> CreateInterfaceButton(int wordTexture, const IntRect& word, const IntRect& wordHover,
                                                       const IntRect& wordPressed, int plateTexture,
                                                       const IntRect& plate, const IntRect& plateHover,
                                                       const IntRect& platePressed, GuiControlCallback* callback);
// One with a word of the text sheet, which the language may widen.
std::shared_ptr<InterfaceButton> CreateWordButton(ArtWord word, const std::string& widthKey, ArtSheet sheet,
                                                  ArtCell plate, GuiControlCallback* callback);
// A text in place of a picture of a word.
void AddButtonText(InterfaceButton& button, const std::string& text, CFontRender* font);
void SetInterfaceButtonCallback(GuiControl& button, HeldCallback callback);
HeldCallback GetInterfaceButtonCallback(const GuiControl& button);

// Makes the standard button from a word of the text sheet.
class InterfaceButtonBuilder {
 public:
  using ClickHandler = std::function<bool(GuiControl*, const Vector2&)>;
  struct Properties {
    int width = 0;      // of the word, in texels; 0: the strip's own
    int textStrip = 0;  // row of the word table
    float textScale = 1, buttonScale = 1;
    float offsetX = 0, offsetY = 0;  // of the word
    ClickHandler clickHandler;
  };

  static std::shared_ptr<InterfaceButton> Build(const Properties& properties);
  static void SetClickHandler(const Properties& properties, GuiControl& button);
  static void Disable(GuiControl& button);
  static void Enable(GuiControl& button);
  static void SetEnabled(GuiControl& button, bool enabled) { enabled ? Enable(button) : Disable(button); }
};
