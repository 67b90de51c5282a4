#include <tinyxml.h>

#include "data/files/XmlDocument.h"
#include "foundation/Text.h"

namespace {

TiXmlElement* FirstChild(TiXmlElement* element, const std::string& name) {
  if (!element) return nullptr;
  return name.empty() ? element->FirstChildElement() : element->FirstChildElement(name);
}

TiXmlElement* NextSibling(TiXmlElement* element, const std::string& name) {
  return name.empty() ? element->NextSiblingElement() : element->NextSiblingElement(name);
}

}  // namespace

XmlElement XmlElement::GetChild(const std::string& name) const {
  return element_ ? element_->FirstChildElement(name) : nullptr;
}

std::string XmlElement::GetName() const {
  return element_ ? element_->ValueStr() : std::string();
}

std::string XmlElement::GetText() const {
  const char* text = element_ ? element_->GetText() : nullptr;
  return text ? text : "";
}

std::string XmlElement::GetFirstAttribute() const {
  const TiXmlAttribute* attribute = element_ ? element_->FirstAttribute() : nullptr;
  return attribute ? attribute->ValueStr() : std::string();
}

std::string XmlElement::GetFile() const {
  const TiXmlDocument* document = element_ ? element_->GetDocument() : nullptr;
  return document ? document->ValueStr() : std::string();
}

void XmlElement::ForEachChild(const std::string& name, const Visit& visit) const {
  if (!visit) return;
  for (TiXmlElement* child = FirstChild(element_, name); child; child = NextSibling(child, name)) {
    XmlElement element(child);
    visit(element);
  }
}

XmlElement XmlElement::FindChild(const std::string& name, const Predicate& predicate, bool recursive) const {
  for (TiXmlElement* child = FirstChild(element_, name); child; child = NextSibling(child, name)) {
    XmlElement element(child);
    if (!predicate || predicate(element)) return element;
  }
  if (!recursive) return {};
  for (TiXmlElement* child = FirstChild(element_, ""); child; child = NextSibling(child, "")) {
    if (XmlElement found = XmlElement(child).FindChild(name, predicate, true)) return found;
  }
  return {};
}

XmlElement XmlElement::FindAncestor(const Predicate& predicate) const {
  if (!element_ || !predicate) return {};
  for (TiXmlNode* node = element_->Parent(); node && node->ToElement(); node = node->Parent()) {
    XmlElement ancestor(node->ToElement());
    if (predicate(ancestor)) return ancestor;
  }
  return {};
}

void XmlElement::SetAttribute(const std::string& name, const std::string& value) {
  if (element_) element_->SetAttribute(name, value);
}

void XmlElement::CopyAttributes(XmlElement source, bool overwrite) {
  if (!element_ || !source) return;
  for (const TiXmlAttribute* attribute = source.element_->FirstAttribute(); attribute; attribute = attribute->Next()) {
    if (overwrite || !element_->Attribute(attribute->NameTStr())) {
      element_->SetAttribute(attribute->NameTStr(), attribute->ValueStr());
    }
  }
}

void XmlElement::Append(XmlElement child) {
  Append(child.element_);
}

void XmlElement::Append(TiXmlNode* node) {
  if (!node) return;
  if (element_) {
    element_->LinkEndChild(node);
  } else {
    delete node;
  }
}

XmlElement XmlElement::CreateElement(const std::string& name) {
  return new TiXmlElement(name);
}

XmlElement XmlElement::AppendCopy(XmlElement parent, XmlElement source) {
  if (!parent || !source) return {};
  XmlElement copy = CreateElement(source.GetName());
  parent.Append(copy);
  copy.CopyAttributes(source, true);
  CopyChildren(copy, source);
  return copy;
}

void XmlElement::CopyChildren(XmlElement target, XmlElement source, const std::string& name) {
  source.ForEachChild(name, [&](XmlElement& child) { AppendCopy(target, child); });
}

std::optional<std::string> GetStringAttribute(XmlElement element, const std::string& name) {
  const std::string* value = element ? element.Get()->Attribute(name) : nullptr;
  return value ? std::optional(*value) : std::nullopt;
}

std::optional<bool> GetBoolAttribute(XmlElement element, const std::string& name) {
  const std::optional<std::string> text = GetStringAttribute(element, name);
  return text ? std::optional(StringToBool(*text)) : std::nullopt;
}

std::optional<int> GetIntAttribute(XmlElement element, const std::string& name) {
  const std::optional<std::string> text = GetStringAttribute(element, name);
  return text ? std::optional(StringToInt(*text)) : std::nullopt;
}

TiXmlNode* MakeXmlComment(const std::string& text) {
  TiXmlComment* comment = new TiXmlComment();
  comment->SetValue(text);
  return comment;
}

TiXmlNode* MakeXmlText(const std::string& text) {
  return new TiXmlText(text);
}
