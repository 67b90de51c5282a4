// An XML file that is read again when it changes on the disk. A missing or broken file is an empty document.
#pragma once

#include "data/files/XmlDocument.h"
#include "foundation/Ids.h"

class AutoReloadingXmlData {
 public:
  AutoReloadingXmlData(const std::string& path, bool archived);
  virtual ~AutoReloadingXmlData() = default;

  XmlDocument Document();  // looks for changes first
  void CheckReload();      // at most every 3 seconds
  virtual void Reload();

  // True when the time for a look has come and the file is newer; notes the look.
  bool IsOutdated();

 private:
  std::string path_;
  bool archived_;
  XmlDocument document_;
  i64 writeTime_ = 0;
  i64 lastCheck_ = 0;  // milliseconds
};
