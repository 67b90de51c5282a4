// Shows the selected item of a list in a closed box; a click unrolls the list below it.
#pragma once

#include "foundation/Timers.h"
#include "gui/controls/ListBox.h"

class DropDownList : public Window {
 public:
  explicit DropDownList(const DropDownListTheme& theme = {});

  std::shared_ptr<ListItem> AddItem(const std::string& title, const std::string& value = {}, const IntRect& image = {});
  std::shared_ptr<ListItem> AddItemWithHandler(const std::string& title, std::function<void()> handler);
  void Clear();
  std::shared_ptr<ListItem> GetItem(std::size_t index) const { return list_->GetItem(index); }
  std::shared_ptr<ListItem> GetSelectedItem() const { return list_->GetSelectedItem(); }
  std::size_t GetSelectedIndex() const { return list_->GetSelectedIndex(); }
  std::size_t GetItemCount() const { return list_->GetItemCount(); }
  std::shared_ptr<ListItem> SelectItem(std::size_t index) { return list_->SelectItem(index); }
  std::shared_ptr<ListItem> SelectItemWhere(const std::function<bool(ListItem&)>& predicate, bool forceScroll = false) {
    return list_->SelectItemWhere(predicate, forceScroll);
  }

  ItemTheme& GetItemTheme() { return list_->GetItemTheme(); }
  ListTheme& GetListTheme() { return list_->GetListTheme(); }
  DropDownListTheme& GetDropDownListTheme() { return theme_; }
  void SetSelectionChangedHandler(std::function<void(int)> handler) { onSelectionChanged = std::move(handler); }
  void SetMaxDisplayWidth(float width);  // of the box; below 0: no limit
  void SetFixedWidth(float width);       // of box and list, whatever the items
  void SetMaxHeight(float height);       // of the unrolled list

  void Open();
  void Close();
  bool IsOpen() const { return speed_ > 0; }

  std::function<void(int)> onSelectionChanged;

 protected:
  void UpdateOwn(float seconds) override;
  bool HandleOwnKey(Key key, bool repeat, bool down) override;

 private:
  class ToggleDropDown;

  void Rebuild();
  void PlaceList();

  std::shared_ptr<Window> box_;
  std::shared_ptr<ListBox> list_;
  DropDownListTheme theme_;
  float speed_ = 0;  // seconds to unroll, negative to roll up, 0 at rest
  CountdownTimer timer_;
  float listHeight_ = 0;
  bool closeOnRelease_ = false;
  std::optional<float> maxDisplayWidth_;
  // Where it and its parents stood before it opened.
  std::vector<std::pair<std::weak_ptr<GuiControl>, std::size_t>> places_;
};

// The list that was opened last, until it closes. It lies over what else is on its page.
extern std::weak_ptr<const ListBox> openList;
