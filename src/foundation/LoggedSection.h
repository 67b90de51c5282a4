// Brackets a step of the start in the log, so that it tells where the time went.
#pragma once

#include "foundation/Log.h"
#include "foundation/Text.h"

class LoggedSection {
 public:
  explicit LoggedSection(const char* name) : name_(name) { Write("%1% -- BEGIN"); }
  ~LoggedSection() { Write("%1% -- END"); }

 private:
  void Write(const char* format) const { WriteLog(logs::system, FormatString(format, name_), true); }
  const char* name_;
};
