// Opens any bytes as an archive and as an archived document. What was read must survive being written.
#include <cstdlib>
#include <stdexcept>

#include "FuzzedGame.h"
#include "data/files/ResourceArchive.h"
#include "data/files/XmlDocument.h"

extern "C" int LLVMFuzzerTestOneInput(const u8* data, std::size_t size) {
  const std::string path = WriteTrialFile("trial.har", {reinterpret_cast<const char*>(data), size});
  try {
    XmlDocument().Load(path, true);
  } catch (const std::runtime_error&) {  // how a bad document is reported
  }
  ResourceArchive archive, copy;
  archive.Load(path);
  if (!archive.Save(path)) return 0;
  copy.Load(path);
  for (auto entry = archive.NextEntry({}); entry.name; entry = archive.NextEntry(entry)) {
    const std::vector<char>* copied = copy.GetEntryData(*entry.name);
    if (!copied || *copied != *entry.data) std::abort();
  }
  return 0;
}
