// Makes windows from the layout file: "gamedata/layouts.xml" of the first enabled mod that has it, else of the
// language, else the game's own, which also stands in for what a mod's file lacks. The file is read again when it
// changes.
//
// Lengths of a layout are units of 768 lines and are multiplied by the scale; texture rectangles are texels.
#pragma once

#include <memory>
#include <set>
#include <string>

#include "data/files/XmlDocument.h"
#include "foundation/Colour.h"
#include "foundation/Ids.h"

class GuiControl;
class LayoutReader;
class Window;

class LayoutManager {
 public:
  // Looks whether the file has changed.
  static LayoutManager& Instance();

  // The tree of the "Window" element of that name; it is added to nothing. A layout that is missing is logged.
  std::shared_ptr<Window> CreateLayout(GuiControl* parent, const std::string& name, bool expandRepeats);
  // The context leads a loose copy of an element to the styles; the parent only gives sizes in percent.
  std::shared_ptr<GuiControl> CreateControl(const XmlElement& element, const XmlElement& context, GuiControl* parent);
  void ApplyCommonAttributes(GuiControl& control, const XmlElement& element);
  XmlElement GetStyle(const std::string& name, const std::string& elementName) const;
  XmlElement GetRoot() const;

  // Tells once that a page lacks a control which code looks for.
  void ReportMissing(const std::string& layout, const std::string& control);

  void UseScreenScale();
  void UseFixedScale(float fixed);
  float GetScale() const;

  void LoadFile(const std::string& path);  // in place of the game's own

 private:
  LayoutManager();
  void CheckReload();
  std::string FindFile() const;
  void CompleteModFile();
  void ResolveStyles(XmlElement element, const XmlElement& context) const;
  void ExpandRepeats(XmlElement element) const;
  std::shared_ptr<GuiControl> MakeControl(LayoutReader& reader);
  void ReadCommon(GuiControl& control, LayoutReader& reader, GuiControl* parent);
  void AddChildren(GuiControl& control, const XmlElement& element, const XmlElement& context);

  XmlDocument document_;
  std::string path_;
  i64 writeTime_ = 0;
  u32 lastCheck_ = 0;
  float fixedScale_ = 0;
  bool followsScreen_ = true;
  std::set<std::string> prepared_;  // layouts whose styles and repeats stand in the document
  std::set<std::string> reported_;
};

std::optional<Colour> ReadColourAttribute(const std::string& attribute, const XmlElement& element);
