#include "platform/SingleInstance.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <cstdlib>
#include <string>

namespace platform {

static std::string GetSessionPath() {
  const char* runtime = std::getenv("XDG_RUNTIME_DIR");
  return runtime && runtime[0] == '/' ? std::string(runtime) + "/" : "/tmp/" + std::to_string(getuid()) + "-";
}

SingleInstance::SingleInstance(std::string_view name, const std::string& folder) {
  std::string path = folder.empty() ? GetSessionPath() : folder + "/";
  for (const char c : name) path += c == '/' ? '_' : c;
  path += ".lock";
  file_ = open(path.c_str(), O_RDWR | O_CREAT | O_CLOEXEC | O_NOFOLLOW, 0600);
  // The lock belongs to the open file, so the system lets go of it however the program ends.
  anotherRunning_ = file_ >= 0 && flock(file_, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK;
}

SingleInstance::~SingleInstance() {
  if (file_ >= 0) close(file_);
}

}  // namespace platform
