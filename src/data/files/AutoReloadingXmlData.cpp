#include "data/files/AutoReloadingXmlData.h"

#include "foundation/Files.h"
#include "foundation/Time.h"

AutoReloadingXmlData::AutoReloadingXmlData(const std::string& path, bool archived)
    : path_(MakeXmlFileName(path, archived)), archived_(archived) {
  AutoReloadingXmlData::Reload();
}

XmlDocument AutoReloadingXmlData::Document() {
  CheckReload();
  return document_;
}

void AutoReloadingXmlData::CheckReload() {
  if (IsOutdated()) Reload();
}

bool AutoReloadingXmlData::IsOutdated() {
  const i64 now = GetMilliseconds();
  if ((now - lastCheck_) / 1000 < 3) return false;
  lastCheck_ = now;
  return GetFileWriteTime(path_) > writeTime_;
}

void AutoReloadingXmlData::Reload() {
  writeTime_ = GetFileWriteTime(path_);
  lastCheck_ = GetMilliseconds();
  XmlDocument document;
  try {
    document.Load(path_, archived_);
  } catch (const std::exception&) {
    document = XmlDocument();
  }
  document_ = document;
}
