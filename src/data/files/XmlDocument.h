// XML files, over TinyXML: a document that loads from a loose file, an archive or memory, and light handles on its
// elements. What cannot be read is reported by an exception with a whole sentence; callers log it and go on.
// What concerns a single element is in XmlElement.cpp.
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

class TiXmlDocument;
class TiXmlElement;
class TiXmlNode;

// A handle on one element, or none. It owns nothing and is good while the document lives. A missing element has no
// name, no text, no attributes and no children.
class XmlElement {
 public:
  using Visit = std::function<void(XmlElement&)>;
  using Predicate = std::function<bool(XmlElement&)>;

  XmlElement() = default;
  XmlElement(TiXmlElement* element) : element_(element) {}
  explicit operator bool() const { return element_ != nullptr; }
  TiXmlElement* Get() const { return element_; }

  XmlElement GetChild(const std::string& name) const;
  std::string GetName() const;
  std::string GetText() const;
  std::string GetFirstAttribute() const;  // its value
  std::string GetFile() const;            // from which its document was loaded

  // Children of that name, or all with an empty one, in document order.
  void ForEachChild(const std::string& name, const Visit& visit) const;

  // All direct children come before any grandchild. An empty predicate takes the first child.
  XmlElement FindChild(const std::string& name, const Predicate& predicate, bool recursive) const;
  XmlElement FindAncestor(const Predicate& predicate) const;

  void SetAttribute(const std::string& name, const std::string& value);
  void CopyAttributes(XmlElement source, bool overwrite);

  // Links the node as last child, which then belongs to this element.
  void Append(XmlElement child);
  void Append(TiXmlNode* node);

  static XmlElement CreateElement(const std::string& name);  // belongs to nobody until it is appended

  // Copies tag, attributes and child elements, but no texts. An empty name copies all children.
  static XmlElement AppendCopy(XmlElement parent, XmlElement source);
  static void CopyChildren(XmlElement target, XmlElement source, const std::string& name = "");

 private:
  TiXmlElement* element_ = nullptr;
};

std::optional<std::string> GetStringAttribute(XmlElement element, const std::string& name);
std::optional<bool> GetBoolAttribute(XmlElement element, const std::string& name);  // false only for "false"
std::optional<int> GetIntAttribute(XmlElement element, const std::string& name);

// Nodes that belong to nobody until they are appended.
TiXmlNode* MakeXmlComment(const std::string& text);
TiXmlNode* MakeXmlText(const std::string& text);

// One XML document. Copies share it.
class XmlDocument {
 public:
  explicit XmlDocument(const std::string& version = "1.0", const std::string& encoding = "",
                       const std::string& standalone = "");

  // Both throw a std::runtime_error when the file is missing or broken.
  void Load(const std::string& path, bool archived);
  void Parse(const std::vector<char>& data);

  // Gives the name of the file. What fails is logged and told, and the old file stays whole.
  std::string Save(const std::string& path, bool archived, bool* success = nullptr) const;

  XmlElement GetRootElement() const;
  void SetRootElement(XmlElement root);  // appends it behind the declaration
  bool IsLoaded() const { return loaded_; }

 private:
  std::shared_ptr<TiXmlDocument> document_;
  bool loaded_ = false;
};

// TinyXML steps over the closing zero when a text ends within a character; it then finds another.
std::string PadForParser(std::string text);

// The path with ".har" for an archived document, else ".xml", in place of its extension.
std::string MakeXmlFileName(const std::string& path, bool archived);
