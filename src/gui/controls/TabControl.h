// A strip of tab buttons and one page shown at a time.
#pragma once

#include "gui/Window.h"
#include "gui/controls/Label.h"

class TabControl;

// A button of the strip.
class TabItem : public Label {
 public:
  TabItem(TabControl& tabs, const std::string& caption);
  void SetText(const std::string& text, bool autoSize = true) override;

 protected:
  bool ReactToButton(const MouseEvent& event, bool inside) override;

 private:
  TabControl* tabs_;  // owns the strip
};

class TabPage : public Window {
 public:
  explicit TabPage(const std::shared_ptr<TabItem>& button) : button_(button) {}
  std::shared_ptr<TabItem> GetTabButton() const { return button_.lock(); }

 private:
  std::weak_ptr<TabItem> button_;
};

class TabControl : public Window {
 public:
  TabControl();

  std::shared_ptr<TabPage> AddPage(const std::string& name, const std::string& caption);
  std::shared_ptr<TabPage> GetPage(std::size_t index) const { return index < pages_.size() ? pages_[index] : nullptr; }
  std::shared_ptr<TabPage> GetSelectedPage() const { return GetPage(selected_); }
  std::size_t GetSelectedIndex() const { return selected_; }
  std::size_t GetPageCount() const { return pages_.size(); }
  const std::shared_ptr<Window>& GetTabStrip() const { return strip_; }

  // An index past the end shows the current page again and tells the handler too.
  void SelectTab(std::size_t index);
  void SetSelectionHandler(std::function<void(std::size_t)> handler) { selectionHandler_ = std::move(handler); }

  void LayoutTabs();
  void LayoutChanged() override;

 protected:
  void UpdateOwn(float seconds) override;

 private:
  friend class TabItem;
  std::vector<std::shared_ptr<TabPage>> pages_;
  std::shared_ptr<Window> strip_;
  std::size_t selected_ = 0;
  bool layingOut_ = false;
  std::function<void(std::size_t)> selectionHandler_;
};
