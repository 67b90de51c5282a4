#include "quest/actions/ScriptValues.h"

#include <algorithm>
#include <cmath>
#include <sstream>

#include "app/CAsh.h"
#include "foundation/Events.h"
#include "foundation/Files.h"
#include "foundation/Markup.h"
#include "foundation/Numbers.h"
#include "foundation/Text.h"
#include "quest/QuestItems.h"
#include "quest/QuestManager.h"
#include "quest/ScriptCalls.h"
#include "quest/actions/SharedRoutines.h"
#include "race/research/TechFigures.h"

namespace {

constexpr const char* badParameter = "Missing or invalid parameter '%1%'";

void ReportParameter(const char* format, const std::string& what, const ParameterList& parameters) {
  LogScriptError(FormatString(format, what));
  DumpParameterList(parameters);
}

std::optional<std::string> ReadParameterText(const std::string& name, const ParameterList& parameters, bool report,
                                             bool resolve) {
  const auto fail = [&](const char* format, const std::string& what) {
    if (report) ReportParameter(format, what, parameters);
    return std::nullopt;
  };
  const std::string* given = parameters.Find(name);
  if (!given || given->empty()) return fail(badParameter, name);
  if (!resolve) return *given;
  const std::string text = quorvex_helpers::ReplaceScriptVariables(*given);
  if (text.starts_with('$') && GetQuestGlobal(text, false).empty()) {
    return fail("Missing or invalid global '%1%'", text);
  }
  return text;
}

std::optional<IntRect> ReadRect(const std::string& text) {
  if (Split(text, ',').size() != 4) return std::nullopt;
  const FLOATRECT rect = ParseRectText(text);
  const auto cut = [](float side) { return RoundNearestInt(std::trunc(side)); };
  return IntRect{cut(rect.left), cut(rect.top), cut(rect.right), cut(rect.bottom)};
}

}  // namespace

template <class T>
std::optional<T> GetParameter(const std::string& name, const ParameterList& parameters, bool report, bool resolve) {
  const std::optional<std::string> text = ReadParameterText(name, parameters, report, resolve);
  if (!text) return std::nullopt;
  if constexpr (std::is_same_v<T, std::string>) {
    return text;
  } else if constexpr (std::is_same_v<T, bool>) {
    return StringToBool(*text);
  } else if constexpr (std::is_same_v<T, IntRect>) {
    return ReadRect(*text);
  } else {
    if (!IsNumeric(TrimmedString(*text))) ReportParameter(badParameter, name, parameters);
    return LexicalCast<T>(*text);
  }
}

template std::optional<std::string> GetParameter(const std::string&, const ParameterList&, bool, bool);
template std::optional<int> GetParameter(const std::string&, const ParameterList&, bool, bool);
template std::optional<unsigned> GetParameter(const std::string&, const ParameterList&, bool, bool);
template std::optional<float> GetParameter(const std::string&, const ParameterList&, bool, bool);
template std::optional<bool> GetParameter(const std::string&, const ParameterList&, bool, bool);
template std::optional<IntRect> GetParameter(const std::string&, const ParameterList&, bool, bool);

std::optional<GUID> GetGuidParameter(const std::string& name, const ParameterList& parameters, bool report) {
  const std::optional<std::string> text = GetParameter<std::string>(name, parameters, report);
  if (!text) return std::nullopt;
  if (GUID guid; StringToGuid(*text, guid)) return guid;
  if (report) LogScriptError(FormatString("Invalid GUID '%1%'", *text));
  return std::nullopt;
}

std::string GetQuestGlobal(const std::string& name, bool reportMissing) {
  return reportMissing ? pAsh->questManager->ResolveGlobalText(name) : pAsh->questManager->GetGlobal(name);
}

bool ValidateRaceId(int raceId, bool report) {
  const bool isSlot = IsRaceSlot(raceId);
  if (isSlot && pAsh->races[raceId]) return true;
  if (report) {
    LogScriptError(FormatString("Invalid race '%1%' : %2%", ToString(raceId),
                                isSlot ? "race is not part of the current game" : "invalid race ID"));
  }
  return false;
}

bool ValidateTechnology(int field, int tech) {
  if (quorvex_helpers::GetTechMiscName(tech, ResearchField(field))) return true;
  LogScriptError(FormatString("Invalid technology '%1%' of field '%2%'", ToString(tech), ToString(field)));
  return false;
}

bool ValueLessThan(const std::string& a, const std::string& b) {
  return IsNumeric(a) ? LexicalCast<float>(a) < LexicalCast<float>(b) : a < b;
}

bool ValueEquals(const std::string& a, const std::string& b) {
  return IsNumeric(a) ? std::abs(LexicalCast<float>(a) - LexicalCast<float>(b)) <= FloatEpsilon : a == b;
}

bool CompareValues(const std::string& value, const std::string& criterion) {
  if (criterion.starts_with('<')) return ValueLessThan(value, criterion.substr(1));
  if (!criterion.starts_with('>')) return ValueEquals(value, criterion);
  return !ValueLessThan(value, criterion.substr(1)) && !ValueEquals(value, criterion.substr(1));
}

bool HasQuestItemNamed(const std::string& locationKey, const std::string& itemType, const std::string& itemName) {
  const std::vector<QuestItem>* items = FindQuestItemList(itemType, locationKey);
  return items && std::ranges::find(*items, itemName, &QuestItem::name) != items->end();
}

double ReadDouble(const std::string& text) {
  std::istringstream in(text);
  in.imbue(std::locale::classic());
  double value = 0;
  in >> value;
  return value;
}

std::string DoubleToStringTrimmed(double value) {
  return ToStringTrimmed(value, 2);
}

std::vector<std::string> SplitScriptList(const std::string& text) {
  std::vector<std::string> pieces = Split(text, ',');
  for (std::string& piece : pieces) TrimString(piece);
  return pieces;
}

std::string SafeImagePath(const std::string& path) {
  if (path.empty() || IsSafeRelativePath(path)) return path;
  LogScriptError(FormatString("Refused image path '%1%'", path));
  return {};
}
