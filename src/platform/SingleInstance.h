#pragma once

#include <string>
#include <string_view>

namespace platform {

// Holds a name for as long as it lives, so that a second start of the program notices the first: any in the same folder
// or, without a folder, in the same session. The system gives the name back when the program ends, however it ends.
class SingleInstance {
 public:
  explicit SingleInstance(std::string_view name, const std::string& folder = "");
  ~SingleInstance();
  SingleInstance(const SingleInstance&) = delete;
  SingleInstance& operator=(const SingleInstance&) = delete;

  // False also when it can't be told.
  bool IsAnotherRunning() const { return anotherRunning_; }

 private:
  int file_ = -1;
  bool anotherRunning_ = false;
};

}  // namespace platform
