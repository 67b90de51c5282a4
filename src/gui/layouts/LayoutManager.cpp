#include "gui/layouts/LayoutManager.h"

#include <tinyxml.h>

#include <algorithm>
#include <functional>
#include <map>

#include "data/files/ModManager.h"
#include "foundation/Files.h"
#include "foundation/Log.h"
#include "foundation/Text.h"
#include "gui/ControlColour.h"
#include "gui/Drawing.h"
#include "gui/FadeTimes.h"
#include "gui/GuiContext.h"
#include "gui/Textures.h"
#include "gui/controls/CheckBox.h"
#include "gui/controls/DropDownList.h"
#include "gui/controls/InterfaceButton.h"
#include "gui/controls/MultiLineLabel.h"
#include "gui/controls/Slider.h"
#include "gui/controls/TabControl.h"
#include "gui/controls/TextBox.h"
#include "gui/controls/VideoPlayer.h"
#include "gui/layouts/LayoutReader.h"
#include "gui/layouts/ThemeRegistry.h"
#include "gui/tables/GridView.h"

namespace {

// "size", "size,bold" or "size,bold,alt".
CFontRender* ReadFont(LayoutReader& reader, float size = 10) {
  const std::vector<std::string> parts = Split(reader.Text("font").value_or(""), ',');
  if (!parts.empty()) size = StringToFloat(parts[0]);
  const auto has = [&](const char* word) {
    return std::any_of(parts.begin(), parts.end(),
                       [&](const std::string& part) { return TrimmedString(part) == word; });
  };
  return guiContext.GetFont(size, {.bold = has("bold"), .mainFace = !has("alt"), .scaleToScreen = true});
}

// Words or the codes themselves.
template <typename Code>
std::optional<Code> ReadCode(LayoutReader& reader, const std::string& name, const std::map<std::string, Code>& words) {
  const auto text = reader.Text(name);
  if (!text) return std::nullopt;
  const auto word = words.find(ToLowerCopy(TrimmedString(*text)));
  return word == words.end() ? Code(StringToInt(*text)) : word->second;
}

const std::map<std::string, Alignment> horizontalAlignments{
    {"left", Alignment::Left}, {"right", Alignment::Right}, {"center", Alignment::Centre}};
const std::map<std::string, Alignment> verticalAlignments{
    {"top", Alignment::Top}, {"bottom", Alignment::Bottom}, {"center", Alignment::Centre}};

IntRect Shifted(const IntRect& rect, int down) {
  return {rect.left, rect.top + down, rect.right, rect.bottom + down};
}

// --- One maker for each element

std::shared_ptr<GuiControl> MakeImage(LayoutReader& reader) {
  const auto path = reader.Text("path").value_or("");
  const IntRect rect = reader.Rect("rect").value_or(GetWholeTexture(path));
  const auto colour = reader.Colour("colour");
  const u32 normal = colour ? ToControlColour(*colour) : 0xffffff;
  const auto tint = [&](const char* name) {
    const auto own = reader.Colour(name);
    return own ? ToControlColour(*own) : normal;
  };
  const auto image = std::make_shared<ImageButton>(
      rect, reader.Rect("hoverRect").value_or(rect), reader.Rect("clickRect").value_or(rect),
      path.empty() ? -1 : FindLocalizedTexture(path), normal, tint("colourHover"), tint("colourClick"),
      reader.Bool("isToggle").value_or(false));
  if (const auto disabled = reader.Rect("disableRect")) image->SetDisableRect(*disabled);
  image->SetWidth(image->GetWidth() * reader.GetScale());
  image->SetHeight(image->GetHeight() * reader.GetScale());
  return image;
}

std::shared_ptr<GuiControl> MakeLabel(LayoutReader& reader) {
  const auto colour = reader.Colour("fontColour");
  const u32 normal = colour ? ToControlColour(*colour) : standardTextColour;
  const auto label = std::make_shared<Label>("", ReadFont(reader), normal, reader.Bool("isToggle").value_or(false));
  if (const auto hover = reader.Colour("fontHoverColour")) label->SetHoverColour(ToControlColour(*hover));
  if (const auto click = reader.Colour("fontClickColour")) label->SetClickColour(ToControlColour(*click));
  if (const auto margins = reader.Margins("margins")) label->SetMargins(*margins);
  if (const auto offset = reader.Pair("textOffset")) label->SetTextOffset(offset->x, offset->y);
  if (const auto align = ReadCode(reader, "hAlign", horizontalAlignments)) label->SetHAlign(*align);
  if (const auto align = ReadCode(reader, "vAlign", verticalAlignments)) label->SetVAlign(*align);
  label->SetEditable(reader.Bool("editable").value_or(false));
  label->SetMaxLength(std::size_t(std::max(0, reader.Int("maxLength").value_or(0))));
  label->SetEmptyText(reader.Text("emptyText").value_or(""));
  label->SetText(reader.Text("text").value_or(""));
  return label;
}

std::shared_ptr<GuiControl> MakeMultiLineLabel(LayoutReader& reader) {
  const auto colour = reader.Colour("fontColour");
  const auto label =
      std::make_shared<MultiLineLabel>("", ReadFont(reader), colour ? ToControlColour(*colour) : standardTextColour);
  if (const auto align = ReadCode(reader, "hAlign", horizontalAlignments)) label->SetHAlign(*align);
  if (const auto width = reader.Length("width")) label->SetWidth(*width);
  if (const auto shadow = reader.Pair("fontShadowDistance")) label->SetFontShadowDistance(shadow->x, shadow->y);
  label->SetOverflow(Overflow::Visible);
  label->SetText(reader.Text("text").value_or(""));
  label->SetHeight(label->GetContentBounds().bottom);
  return label;
}

std::shared_ptr<GuiControl> MakeTextBox(LayoutReader& reader) {
  const auto box = std::make_shared<TextBox>();
  CFontRender* font = ReadFont(reader);
  const auto colour = reader.Colour("fontColour");
  const u32 normal = colour ? ToControlColour(*colour) : standardTextColour;
  const auto look = [&](const char* name) {
    const auto own = reader.Colour(name);
    return own ? ToControlColour(*own) : normal;
  };
  box->SetFont(font);
  box->SetColour(normal);
  box->SetStyle(1, 0, font, normal);
  box->SetStyle(1, 1, font, look("fontHoverColour"));
  box->SetStyle(1, 2, font, look("fontClickColour"));
  if (const auto margins = reader.Margins("margins")) box->SetMargins(*margins);
  box->SetLineHeight(reader.Length("lineHeight").value_or(15 * reader.GetScale()));
  box->SetEmptyText(reader.Text("emptyText").value_or(""));
  return box;
}

std::shared_ptr<GuiControl> MakeCheckBox(LayoutReader& reader) {
  const IntRect normal = reader.Rect("rect").value_or(IntRect{250, 590, 279, 609});
  const IntRect checked = reader.Rect("checkedRect").value_or(IntRect{250, 570, 279, 589});
  const auto box = std::make_shared<CheckBox>(
      reader.Texture("path").value_or(FindTexture("misc\\lex.tga")), normal, reader.Rect("hoverRect").value_or(normal),
      reader.Rect("clickRect").value_or(normal), checked, reader.Rect("checkedHoverRect").value_or(checked),
      reader.Rect("checkedClickRect").value_or(checked));
  box->SetWidth(box->GetWidth() * 0.5f * reader.GetScale());
  box->SetHeight(box->GetHeight() * 0.5f * reader.GetScale());
  box->SetChecked(reader.Bool("checked").value_or(false), true);
  if (const auto set = reader.Text("checkBoxSet")) box->SetSetName(*set);
  return box;
}

std::shared_ptr<GuiControl> MakeSlider(LayoutReader& reader) {
  const IntRect empty = reader.Rect("rect").value_or(IntRect{250, 590, 279, 609});
  const IntRect filled = reader.Rect("filledRect").value_or(IntRect{250, 570, 279, 589});
  const auto slider =
      std::make_shared<Slider>(empty, filled, reader.Texture("path").value_or(FindTexture("misc\\lex.tga")),
                               reader.Float("minimum").value_or(0), reader.Float("maximum").value_or(100),
                               100 * reader.GetScale(), 10 * reader.GetScale(), reader.Length("gap").value_or(0));
  if (const auto value = reader.Float("value")) slider->SetValue(*value);
  return slider;
}

std::shared_ptr<GuiControl> MakeListBox(LayoutReader& reader) {
  const auto list = std::make_shared<ListBox>(ThemeRegistry::Instance().GetListTheme(reader.Int("theme").value_or(0)));
  if (const auto height = reader.Length("maxHeight")) list->SetMaxHeight(*height);
  return list;
}

std::shared_ptr<GuiControl> MakeDropDownList(LayoutReader& reader) {
  const auto list =
      std::make_shared<DropDownList>(ThemeRegistry::Instance().GetDropDownListTheme(reader.Int("theme").value_or(0)));
  if (const auto height = reader.Length("maxHeight")) list->SetMaxHeight(*height);
  if (const auto width = reader.Length("maxDisplayWidth")) list->SetMaxDisplayWidth(*width);
  if (const auto width = reader.Length("width")) list->SetFixedWidth(*width);
  return list;
}

std::shared_ptr<GuiControl> MakeVideo(LayoutReader& reader) {
  const auto video = std::make_shared<VideoPlayer>();
  if (const auto path = reader.Text("path")) video->SetVideo(*path);
  return video;
}

std::shared_ptr<GuiControl> MakeInterfaceButton(LayoutReader& reader) {
  InterfaceButtonBuilder::Properties properties;
  const auto text = reader.Text("text");
  properties.textStrip = text ? -1 : reader.Int("textStrip").value_or(0);
  properties.width = reader.Int("textWidth").value_or(0);
  properties.textScale = reader.Float("textScale").value_or(0.4f);
  properties.buttonScale = reader.Float("buttonScale").value_or(1);
  if (const auto offset = reader.Text("textOffset")) {
    const Vector2 pair = ParseFloatPair(*offset);
    properties.offsetX = pair.x;
    properties.offsetY = pair.y;
  }
  const auto button = InterfaceButtonBuilder::Build(properties);
  if (text && !text->empty()) AddButtonText(*button, *text, ReadFont(reader, 11));
  if (const auto texture = reader.Texture("path")) {
    const IntRect plate = reader.Rect("backgroundRect").value_or(IntRect{1357, 675, 1397, 700});
    const IntRect hover = reader.Rect("backgroundHoverRect").value_or(Shifted(plate, 40));
    const IntRect click = reader.Rect("backgroundClickRect").value_or(Shifted(plate, 80));
    SetControlBackgroundImage(*button, *texture, plate, plate, &hover, &click, true);
    button->SetWidth(float(plate.right - plate.left) * properties.buttonScale * reader.GetScale());
    button->SetHeight(float(plate.bottom - plate.top) * properties.buttonScale * reader.GetScale());
  }
  return button;
}

template <class Control>
std::shared_ptr<GuiControl> MakePlain(LayoutReader&) {
  return std::make_shared<Control>();
}

using Maker = std::shared_ptr<GuiControl> (*)(LayoutReader&);
const std::map<std::string, Maker> makers{
    {"Window", MakePlain<Window>},
    {"Header", MakePlain<Window>},
    {"ItemTemplate", MakePlain<Window>},
    {"Footer", MakePlain<Window>},
    {"Image", MakeImage},
    {"Label", MakeLabel},
    {"MultiLineLabel", MakeMultiLineLabel},
    {"TextBox", MakeTextBox},
    {"CheckBox", MakeCheckBox},
    {"Slider", MakeSlider},
    {"ListBox", MakeListBox},
    {"DropDownList", MakeDropDownList},
    {"TabControl", MakePlain<TabControl>},
    {"Video", MakeVideo},
    {"InterfaceButton", MakeInterfaceButton},
};

// Elements with styles: the makers', and those that are made elsewhere, as the parts of a grid are.
bool TakesStyle(const XmlElement& element) {
  const std::string kind = element.GetName();
  const TiXmlNode* above = element.Get()->Parent();
  return makers.contains(kind) || kind == "GridView" || kind == "Page" || (above && above->ValueStr() == "GridView");
}

// A length in units, or a share of the parent's.
std::optional<float> ReadSize(LayoutReader& reader, const std::string& name, float parentSize) {
  const auto text = reader.Text(name);
  if (!text) return std::nullopt;
  const std::string value = TrimmedString(*text);
  return value.ends_with('%') ? StringToFloat(value) / 100 * parentSize : StringToFloat(value) * reader.GetScale();
}

// --- Reading the file

constexpr const char* ownFile = "gamedata/layouts.xml";

// None, with a line in the log, when the file holds no layouts that can be read.
std::optional<XmlDocument> ReadLayouts(const std::string& path) {
  XmlDocument document;
  try {
    document.Load(path, false);
  } catch (const std::exception& error) {
    WriteLog(logs::layout, error.what(), true);
    return std::nullopt;
  }
  if (document.GetRootElement().GetName() == "Layouts") return document;
  WriteLog(logs::layout, "Layout root not found", true);
  return std::nullopt;
}

// A page, a style or a theme is the same in two files when its tag, its name and its id are.
bool IsSameEntry(const XmlElement& a, const XmlElement& b) {
  return a.GetName() == b.GetName() && GetStringAttribute(a, "name") == GetStringAttribute(b, "name") &&
         GetStringAttribute(a, "id") == GetStringAttribute(b, "id");
}

// Copies the children that the target lacks, and gives their names.
std::vector<std::string> AddMissingEntries(XmlElement target, const XmlElement& source) {
  std::vector<std::string> added;
  source.ForEachChild("", [&](XmlElement& entry) {
    if (target.FindChild(
            "", [&](XmlElement& own) { return IsSameEntry(own, entry); }, false))
      return;
    XmlElement::AppendCopy(target, entry);
    added.push_back(GetStringAttribute(entry, "name").value_or(entry.GetName()));
  });
  return added;
}

}  // namespace

// --- The file

LayoutManager& LayoutManager::Instance() {
  static LayoutManager manager;
  manager.CheckReload();
  return manager;
}

LayoutManager::LayoutManager() {
  LoadFile(FindFile());
}

std::string LayoutManager::FindFile() const {
  return GetModdedPath(ownFile, true);
}

void LayoutManager::LoadFile(const std::string& path) {
  path_ = path;
  writeTime_ = GetFileWriteTime(path);
  prepared_.clear();
  if (const auto document = ReadLayouts(path)) document_ = *document;
  if (IsModFile(path)) CompleteModFile();
}

// Without its page a menu could be neither used nor left, so the game's own stands in.
void LayoutManager::CompleteModFile() {
  const auto own = ReadLayouts(ownFile);
  if (!own) return;
  const auto warn = [this](const std::string& text) {
    if (reported_.insert(text).second) WarnOfMod(text);
  };
  if (!GetRoot()) {
    document_ = *own;
    warn(FormatString("%1% can't be read. The game uses its own layouts.", path_));
    return;
  }
  std::string missing;
  for (const char* group : {"Themes", "Styles"})
    if (const XmlElement entries = GetRoot().GetChild(group))
      AddMissingEntries(entries, own->GetRootElement().GetChild(group));
  for (const std::string& added : AddMissingEntries(GetRoot(), own->GetRootElement())) missing += " " + added;
  if (!missing.empty()) warn(FormatString("%1% lacks these layouts:%2%. The game uses its own.", path_, missing));
}

void LayoutManager::CheckReload() {
  constexpr u32 period = 3000;
  if (currentTick - lastCheck_ < period) return;
  lastCheck_ = currentTick;
  const i64 written = GetFileWriteTime(path_);
  if (written != 0 && written != writeTime_) LoadFile(path_);
}

XmlElement LayoutManager::GetRoot() const {
  const XmlElement root = document_.GetRootElement();
  return root.GetName() == "Layouts" ? root : XmlElement();
}

// --- Scale

void LayoutManager::UseScreenScale() {
  followsScreen_ = true, fixedScale_ = 0;
}
void LayoutManager::UseFixedScale(float fixed) {
  followsScreen_ = false, fixedScale_ = fixed;
}
float LayoutManager::GetScale() const {
  return followsScreen_ ? GetUiScale() : fixedScale_;
}

// --- Styles and repeats, written into the document before a layout is first made

XmlElement LayoutManager::GetStyle(const std::string& name, const std::string& elementName) const {
  return GetRoot().GetChild("Styles").FindChild(
      elementName, [&](XmlElement& style) { return GetStringAttribute(style, "name").value_or("") == name; }, false);
}

void LayoutManager::ResolveStyles(XmlElement element, const XmlElement& context) const {
  for (int step = 0; step < 16; ++step) {
    const auto name = GetStringAttribute(element, "style");
    if (!name) break;
    element.Get()->RemoveAttribute("style");
    const XmlElement style = GetStyle(*name, element.GetName());
    if (!style) {
      if (TakesStyle(element))  // else CreateControl says what is wrong
        WriteLog(logs::layout, FormatString("Style '%1%' not found", *name), true);
      break;
    }
    const auto ownName = GetStringAttribute(element, "name");
    element.CopyAttributes(style, false);
    if (!ownName) element.Get()->RemoveAttribute("name");
    style.ForEachChild("", [&](XmlElement& child) {
      const std::string childName = GetStringAttribute(child, "name").value_or("");
      const bool replaced =
          !childName.empty() &&
          element.FindChild(
              "", [&](XmlElement& own) { return GetStringAttribute(own, "name").value_or("") == childName; }, false);
      if (!replaced) XmlElement::AppendCopy(element, child);
    });
  }
  element.ForEachChild("", [&](XmlElement& child) { ResolveStyles(child, context); });
}

static void FillNumber(TiXmlElement* element, const std::string& number) {
  for (TiXmlAttribute* attribute = element->FirstAttribute(); attribute; attribute = attribute->Next()) {
    std::string value = attribute->ValueStr();
    if (value.find("%1%") == std::string::npos) continue;
    ReplaceAll(value, "%1%", number);
    attribute->SetValue(value);
  }
  for (TiXmlElement* child = element->FirstChildElement(); child; child = child->NextSiblingElement())
    FillNumber(child, number);
}

void LayoutManager::ExpandRepeats(XmlElement element) const {
  std::vector<XmlElement> children;
  element.ForEachChild("", [&](XmlElement& child) { children.push_back(child); });
  for (XmlElement& child : children) {
    ExpandRepeats(child);
    const auto repeat = GetIntAttribute(child, "repeat");
    if (!repeat) continue;
    const Vector2 step = ParseFloatPair(GetStringAttribute(child, "repeatOffset").value_or(""));
    child.Get()->RemoveAttribute("repeat");
    child.Get()->RemoveAttribute("repeatOffset");
    for (int i = 0; i < std::min(*repeat, 1000); ++i) {
      TiXmlElement* copy = element.Get()->InsertBeforeChild(child.Get(), *child.Get())->ToElement();
      const std::string name = GetStringAttribute(copy, "name").value_or("");
      if (name.find("%1%") == std::string::npos) copy->SetAttribute("name", name + ToString(i));
      FillNumber(copy, ToString(i));
      const auto move = [&](const char* attribute, float by) {
        if (by == 0) return;
        const float base = StringToFloat(GetStringAttribute(copy, attribute).value_or("0"));
        copy->SetAttribute(attribute, FloatToStringTrimmed(base + float(i) * by));
      };
      move("x", step.x);
      move("y", step.y);
    }
    element.Get()->RemoveChild(child.Get());
  }
}

// --- Controls

std::shared_ptr<Window> LayoutManager::CreateLayout(GuiControl* parent, const std::string& name, bool expandRepeats) {
  const XmlElement root = GetRoot();
  const XmlElement layout = root.FindChild(
      "Window", [&](XmlElement& element) { return GetStringAttribute(element, "name").value_or("") == name; }, false);
  if (!layout) {
    WriteLog(logs::layout, FormatString("Layout '%1%' not found", name), true);
    return nullptr;
  }
  if (prepared_.insert(name).second) {
    ResolveStyles(layout, root);
    if (expandRepeats) ExpandRepeats(layout);
  }
  return std::static_pointer_cast<Window>(CreateControl(layout, root, parent));
}

std::shared_ptr<GuiControl> LayoutManager::MakeControl(LayoutReader& reader) {
  const XmlElement& element = reader.GetElement();
  const std::string kind = element.GetName();
  if (kind == "GridView") {
    const auto grid = std::make_shared<GridView>(element, document_, this);
    if (const auto height = reader.Length("maxHeight"); height && *height >= 0) grid->maximumHeight = *height;
    grid->toggleSelections = reader.Bool("toggleSelections").value_or(false);
    grid->mustHaveSelection = reader.Bool("mustHaveSelection").value_or(false);
    grid->staggeredLoading = reader.Bool("staggeredLoading").value_or(false);
    grid->sortable = reader.Bool("sortable").value_or(true);
    grid->SetOverflow(Overflow::Visible);
    return grid;
  }
  const auto maker = makers.find(kind);
  if (maker != makers.end()) return maker->second(reader);
  if (reported_.insert(kind).second) WriteLog(logs::layout, FormatString("Control '%1%' is unknown", kind), true);
  return nullptr;
}

std::shared_ptr<GuiControl> LayoutManager::CreateControl(const XmlElement& element, const XmlElement& context,
                                                         GuiControl* parent) {
  if (!element || GetBoolAttribute(element, "ignore").value_or(false)) return nullptr;
  if (GetStringAttribute(element, "style")) ResolveStyles(element, context);
  LayoutReader reader(element, GetScale());
  const std::shared_ptr<GuiControl> control = MakeControl(reader);
  if (!control) return nullptr;
  ReadCommon(*control, reader, parent);
  if (element.GetName() != "GridView") AddChildren(*control, element, context);
  if (auto* window = dynamic_cast<Window*>(control.get())) {
    if (const auto name = reader.Text("acceptButton")) window->SetAcceptButton(window->FindChild(*name));
    if (const auto name = reader.Text("cancelButton")) window->SetCancelButton(window->FindChild(*name));
    if (reader.Bool("mobile").value_or(false)) window->SetMobile(true);
    if (reader.Bool("lockButton").value_or(false)) window->CreateLockButton();
  }
  const std::string kind = element.GetName();
  if (kind == "Window" || kind == "Header" || kind == "ItemTemplate" || kind == "Footer") {
    // A window without a size fits its content.
    const FLOATRECT bounds = control->GetContentBounds(), padding = reader.Margins("padding").value_or(FLOATRECT{});
    if (!GetStringAttribute(element, "width")) control->SetWidth(bounds.right + padding.left + padding.right);
    if (!GetStringAttribute(element, "height")) control->SetHeight(bounds.bottom + padding.top + padding.bottom);
  }
  // What no reader knows is data of the control.
  for (const TiXmlAttribute* attribute = element.Get()->FirstAttribute(); attribute; attribute = attribute->Next())
    if (!reader.WasRead(attribute->Name()))
      control->GetAttributes().Set(attribute->Name(), std::string(attribute->Value()));
  return control;
}

void LayoutManager::AddChildren(GuiControl& control, const XmlElement& element, const XmlElement& context) {
  auto* tabs = dynamic_cast<TabControl*>(&control);
  auto* window = dynamic_cast<Window*>(&control);
  const bool holdsItems = dynamic_cast<ListBox*>(&control) || dynamic_cast<DropDownList*>(&control);
  if (holdsItems) return;
  element.ForEachChild("", [&](XmlElement& child) {
    if (tabs && child.GetName() == "Page") {
      LayoutReader reader(child, GetScale());
      const auto page = tabs->AddPage(reader.Text("name").value_or(""), reader.Text("text").value_or(""));
      page->SetOverflow(Overflow::Visible);
      ReadCommon(*page, reader, tabs);
      AddChildren(*page, child, context);
      return;
    }
    const std::shared_ptr<GuiControl> made = CreateControl(child, context, &control);
    if (!made) return;
    if (window && child.GetName() == "Header" && element.GetName() == "Window") {
      const float width = made->GetWidth();
      window->SetHeader(std::static_pointer_cast<Window>(made));
      if (GetStringAttribute(child, "width")) made->SetWidth(width);
    } else {
      control.AddChild(made);
    }
  });
}

void LayoutManager::ApplyCommonAttributes(GuiControl& control, const XmlElement& element) {
  LayoutReader reader(element, GetScale());
  ReadCommon(control, reader, control.GetParent());
}

static void ReadBackground(GuiControl& control, LayoutReader& reader) {
  if (const auto colour = reader.Colour("backgroundColour")) {
    control.SetBackgroundColour(ToControlColour(*colour), true);
    control.SetBackgroundOpacity(colour->a * 100);
  }
  if (const auto colour = reader.Colour("backgroundHoverColour")) {
    control.SetBackgroundHoverColour(ToControlColour(*colour));
    control.SetBackgroundHoverOpacity(colour->a * 100);
  }
  if (const auto colour = reader.Colour("backgroundClickColour")) {
    control.SetBackgroundClickColour(ToControlColour(*colour));
    control.SetBackgroundClickOpacity(colour->a * 100);
  }
  if (const auto opacity = reader.Float("backgroundOpacity")) control.SetBackgroundOpacity(*opacity);
  if (const auto texture = reader.Texture("backgroundPath")) {
    const IntRect rect =
        reader.Rect("backgroundRect").value_or(GetWholeTexture(reader.Text("backgroundPath").value_or("")));
    const IntRect hover = reader.Rect("backgroundHoverRect").value_or(rect),
                  click = reader.Rect("backgroundClickRect").value_or(rect);
    SetControlBackgroundImage(control, *texture, rect, rect, &hover, &click,
                              reader.Bool("backgroundStretch").value_or(false));
  }
}

void LayoutManager::ReadCommon(GuiControl& control, LayoutReader& reader, GuiControl* parent) {
  static const std::map<std::string, Anchor> horizontalAnchors{
      {"left", Anchor::Left}, {"right", Anchor::Right}, {"center", Anchor::Centre}};
  static const std::map<std::string, Anchor> verticalAnchors{
      {"top", Anchor::Top}, {"bottom", Anchor::Bottom}, {"center", Anchor::Centre}};

  reader.Text("ignore");
  if (const auto name = reader.Text("name")) control.SetName(*name);
  const float parentWidth = parent ? parent->GetWidth() : float(backBufferWidth);
  const float parentHeight = parent ? parent->GetHeight() : float(backBufferHeight);
  if (const auto width = ReadSize(reader, "width", parentWidth)) control.SetWidth(*width);
  if (const auto height = ReadSize(reader, "height", parentHeight)) {
    control.SetHeight(*height);
    if (auto* list = dynamic_cast<ListBox*>(&control)) list->KeepHeight();
  }
  const float x = reader.Length("x").value_or(control.GetPosition().x),
              y = reader.Length("y").value_or(control.GetPosition().y);
  control.SetPosition(x, y);
  if (const auto anchor = ReadCode(reader, "hAnchor", horizontalAnchors)) control.SetHAnchor(*anchor);
  if (const auto anchor = ReadCode(reader, "vAnchor", verticalAnchors)) control.SetVAnchor(*anchor);

  if (const auto visible = reader.Bool("visible")) control.SetVisible(*visible);
  if (const auto interactive = reader.Bool("interactive")) control.SetInteractive(*interactive);
  if (const auto exempt = reader.Bool("clipExempt")) control.SetClipExempt(*exempt);
  if (const auto swallow = reader.Bool("swallow")) control.SetGeneralFlag(*swallow);
  if (const auto follows = reader.Bool("rowSelection")) control.GetAttributes().Set("__ROW_SELECTED__", bool(*follows));
  if (const auto offset = reader.Int("layerOffset")) control.SetLayerOffset(*offset);
  if (const auto overflow = reader.Int("overflow")) control.SetOverflow(Overflow(*overflow));
  if (const auto opacity = reader.Float("opacity")) control.SetOpacity(*opacity);

  ReadBackground(control, reader);
  if (const auto colour = reader.Colour("borderColour")) {
    control.SetBorderColour(ToControlColour(*colour));
    control.SetBorderOpacity(colour->a * 100);
  }
  if (const auto size = reader.Int("borderSize")) control.SetBorderSize(*size);
  if (const auto opacity = reader.Float("borderOpacity")) control.SetBorderOpacity(*opacity);
  if (const auto shadow = reader.Pair("fontShadowDistance")) control.SetFontShadowDistance(shadow->x, shadow->y);
  if (const auto tooltip = reader.Text("tooltip"))
    control.SetTooltip(*tooltip, "", std::nullopt, hoverDelay, standardFade);
  if (const auto enabled = reader.Bool("enabled"); enabled && !*enabled) {
    if (dynamic_cast<InterfaceButton*>(&control)) {
      InterfaceButtonBuilder::Disable(control);
    } else {
      control.SetEnabled(false);
    }
  }
}

void LayoutManager::ReportMissing(const std::string& layout, const std::string& control) {
  if (!reported_.insert(layout + "/" + control).second) return;
  WriteLog(logs::layout, FormatString("%1%: control '%2%' missing", layout, control), true);
}

std::optional<Colour> ReadColourAttribute(const std::string& attribute, const XmlElement& element) {
  const auto text = GetStringAttribute(element, attribute);
  return text ? ParseLayoutColour(*text) : std::nullopt;
}
