#include "data/files/XmlDocument.h"

#include <tinyxml.h>

#include <algorithm>
#include <stdexcept>

#include "data/files/ResourceArchive.h"
#include "foundation/Files.h"
#include "foundation/Log.h"
#include "foundation/Text.h"

namespace {

// One line feed for whatever a system ends its lines with.
std::string WithPlainLineEnds(const std::string& text) {
  std::string result;
  result.reserve(text.size());
  for (std::size_t i = 0; i < text.size(); ++i) {
    if (text[i] != '\r') {
      result += text[i];
    } else if (i + 1 == text.size() || text[i + 1] != '\n') {
      result += '\n';
    }
  }
  return result;
}

// Behind the tag that begins there; a ">" in quotes doesn't end it.
std::size_t FindTagEnd(std::string_view text, std::size_t at) {
  for (char quote = 0; at < text.size(); ++at) {
    if (quote) {
      if (text[at] == quote) quote = 0;
    } else if (text[at] == '"' || text[at] == '\'') {
      quote = text[at];
    } else if (text[at] == '>') {
      return at + 1;
    }
  }
  return text.size();
}

// The parser calls itself for each element within another: some 100,000 of them overflow the stack.
bool IsTooDeep(std::string_view text) {
  constexpr int deepest = 1000;
  int depth = 0;
  for (std::size_t at = text.find('<'); at < text.size(); at = text.find('<', at)) {
    const std::string_view rest = text.substr(at);
    if (rest.starts_with("<!--")) {
      at = text.find("-->", at);
    } else if (rest.starts_with("<![CDATA[")) {
      at = text.find("]]>", at);
    } else if (rest.starts_with("<!") || rest.starts_with("<?")) {
      ++at;
    } else {
      const std::size_t end = FindTagEnd(text, at);
      if (rest.starts_with("</")) {
        depth = std::max(depth - 1, 0);  // the parser steps over an end without a beginning
      } else if (!text.substr(at, end - at).ends_with("/>") && ++depth > deepest) {
        return true;
      }
      at = end;
    }
  }
  return false;
}

// "Error Code 5: ... Row: 2, Col: 7"; empty when the text was sound.
std::string ParseInto(TiXmlDocument& document, const std::string& text) {
  if (IsTooDeep(text)) return "Its elements are nested too deeply.";
  document.Parse(PadForParser(text).c_str());
  if (!document.Error()) return {};
  return FormatString("Error Code %1%: %2%. Row: %3%, Col: %4%", ToString(document.ErrorId()), document.ErrorDesc(),
                      ToString(document.ErrorRow()), ToString(document.ErrorCol()));
}

}  // namespace

std::string PadForParser(std::string text) {
  return text.append(4, '\0');
}

std::string MakeXmlFileName(const std::string& path, bool archived) {
  return SetFileExtension(path, archived ? "har" : "xml");
}

XmlDocument::XmlDocument(const std::string& version, const std::string& encoding, const std::string& standalone)
    : document_(std::make_shared<TiXmlDocument>()) {
  document_->LinkEndChild(new TiXmlDeclaration(version, encoding, standalone));
}

void XmlDocument::Load(const std::string& path, bool archived) {
  document_ = std::make_shared<TiXmlDocument>();
  loaded_ = false;
  const std::string fileName = MakeXmlFileName(path, archived);
  const auto failure = [&](const std::string& reason) {
    return std::runtime_error(FormatString("Could not load XML file '%1%' - %2%", fileName, reason));
  };
  if (!FileExists(fileName)) throw failure("File does not exist.");
  document_->SetValue(fileName);

  if (archived) {
    ResourceArchive archive;
    archive.Load(fileName);
    const std::vector<char>* data = archive.GetEntryData("");
    if (!data) throw failure("Data not found in archive.");
    const std::string text(data->begin(), data->end());
    if (const std::string error = ParseInto(*document_, text); !error.empty()) {
      WriteLog(logs::critical, text, true);
      throw failure(error);
    }
  } else {
    std::string text;
    if (!ReadWholeFile(fileName, text) || !ParseInto(*document_, WithPlainLineEnds(text)).empty()) {
      throw failure("Bad XML form.");
    }
  }
  loaded_ = true;
}

void XmlDocument::Parse(const std::vector<char>& data) {
  document_ = std::make_shared<TiXmlDocument>();
  loaded_ = false;
  const std::string text(data.begin(), data.end());
  if (const std::string error = ParseInto(*document_, text); !error.empty()) {
    WriteLog(logs::critical, text, true);
    throw std::runtime_error("Could not parse XML content - " + error);
  }
  loaded_ = true;
}

std::string XmlDocument::Save(const std::string& path, bool archived, bool* success) const {
  const std::string fileName = MakeXmlFileName(path, archived);
  TiXmlPrinter printer;
  document_->Accept(&printer);

  bool saved;
  if (archived) {
    const std::string& text = printer.Str();
    std::vector<char> data(text.begin(), text.end());
    ResourceArchive archive;
    archive.AddEntry("", data);
    saved = archive.Save(fileName);
  } else {
    saved = ReplaceFile(fileName, printer.Str());
  }
  if (success) *success = saved;
  if (!saved) {
    WriteLog(logs::files, FormatString("Failed to generate XmlDocument %1% : %2%", fileName, document_->ErrorDesc()),
             true);
  }
  return fileName;
}

XmlElement XmlDocument::GetRootElement() const {
  return document_->FirstChildElement();
}

void XmlDocument::SetRootElement(XmlElement root) {
  if (root) document_->LinkEndChild(root.Get());
}
