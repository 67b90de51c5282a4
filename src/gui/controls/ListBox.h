// Selectable rows, each with a picture and one or two texts.
#pragma once

#include "gui/Window.h"
#include "gui/layouts/Themes.h"

class Label;
class ListBox;

class ListItem : public Window {
 public:
  ListItem(const ItemTheme& theme, const FLOATRECT& margins, const std::string& title, const std::string& secondText,
           const IntRect& image, int texture, bool textBeside);

  std::string GetText() const;
  void SetText(const std::string& text);
  void SetEnabled(bool enabled) override;  // its texts show it
  // The item's own copy, so that one row can differ; ApplyTheme after a change.
  ItemTheme& GetTheme() { return theme_; }
  void ApplyTheme();

  void Select();          // as a click on it
  void ScrollIntoView();  // moves the list the least that shows it
  ListBox* GetList() const;

  // The picture and texts as they are, for show, cut to the width unless unlimited.
  std::shared_ptr<Window> MakeDisplayCopy(float width, bool unlimited, bool = true, int = 0) const;

  void SetSelectedHandler(std::function<void()> handler) { selected_ = std::move(handler); }

 protected:
  bool ReactToButton(const MouseEvent& event, bool inside) override;
  bool HandleOwnButton(const MouseEvent& event) override;

 private:
  friend class ListBox;
  void LayoutContent(float width);
  float GetNaturalWidth() const;

  ItemTheme theme_;
  FLOATRECT margins_;
  bool textBeside_;
  std::shared_ptr<GuiControl> image_;
  std::shared_ptr<Label> text_, second_;
  std::function<void()> selected_;
};

class ListBox : public Window {
 public:
  explicit ListBox(const ListTheme& theme = {});

  // A texture of -1 shows no picture, unless the theme has one. textBeside: texts right of the picture, else under it.
  std::shared_ptr<ListItem> AddItem(const std::string& title, const std::string& secondText = {},
                                    const IntRect& image = {}, int texture = -1, bool textBeside = true);
  // A selection of it also calls the function.
  std::shared_ptr<ListItem> AddItemWithHandler(const std::string& title, std::function<void()> handler);
  void Clear();
  std::shared_ptr<ListItem> GetItem(std::size_t index) const { return index < items_.size() ? items_[index] : nullptr; }
  std::shared_ptr<ListItem> GetSelectedItem() const { return GetItem(selected_); }
  std::size_t GetSelectedIndex() const { return selected_; }
  std::size_t GetItemCount() const { return items_.size(); }

  // Also tells when the index is the same; one past the end selects the current index again.
  std::shared_ptr<ListItem> SelectItem(std::size_t index, bool forceScroll = false);
  std::shared_ptr<ListItem> SelectItemWhere(const std::function<bool(ListItem&)>& predicate, bool forceScroll = false);

  void RemoveChildByPointer(const GuiControl* child) override;
  void RemoveAllChildren() override;
  ItemTheme& GetItemTheme() { return itemTheme_; }
  ListTheme& GetListTheme() { return theme_; }
  void SetMaxHeight(float height);
  void KeepHeight() { keepsHeight_ = true; }  // the layout has given it
  void SetWidth(float width) override;
  void LayoutItems();

  std::function<void(std::size_t)> onSelectionChanged, onItemDoubleClick;

 private:
  friend class ListItem;

  ListTheme theme_;
  ItemTheme itemTheme_;
  std::vector<std::shared_ptr<ListItem>> items_;
  std::size_t selected_ = 0;
  float maxHeight_ = 0;
  bool keepsHeight_ = false, ownWidth_ = true;
};

// A plain column of rows: nothing is selected, scrolled or styled.
class BasicListBox : public Window {};
