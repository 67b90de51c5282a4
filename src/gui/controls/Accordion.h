// Sections, one below the other, of which the open ones share the height. The sections' children are its own, not added
// as children of the control.
#pragma once

#include "gui/GuiControl.h"

class Accordion : public GuiControl {
 public:
  struct Section {
    std::shared_ptr<GuiControl> child;
    std::string title, key;
  };

  Accordion(float width, float height, int texture);

  void AddChild(std::shared_ptr<GuiControl>) override {}
  void AddSection(const std::shared_ptr<GuiControl>& child, const std::string& key, const std::string& title);
  GuiControl* FindSection(const std::string& key) const;
  const std::vector<Section>& GetSections() const { return sections_; }
  // The pieces that a header is made of; the ends are the middle piece unless given.
  void SetHeaderImage(const IntRect& middle, const IntRect* leftEnd, const IntRect* rightEnd, CFontRender* font,
                      u32 colour);
  float GetHeaderHeight() const;
  // The state after a new fill: every section that has lines is open.
  void CollapseAll();

 protected:
  bool WantsEveryButton() const override { return true; }
  bool ReactToButton(const MouseEvent& event, bool inside) override;
  void LetGo() override;
  void UpdateOwn(float seconds) override;
  void DrawContent(GuiDrawing& draw, u32 layer, float alpha, State state) override;
  bool IsChildShown(const GuiControl& child) const override { return child.GetAllowTruncation(); }

 private:
  int HeaderAt(int x, int y) const;
  void ClickHeader(int index);
  void PlaceSections();

  std::vector<Section> sections_;
  std::vector<float> headerTops_;
  int texture_;
  IntRect middle_{}, leftEnd_{}, rightEnd_{};
  u32 titleColour_ = 0xffffff;
  int current_ = -1, pressedHeader_ = -1;
};
