#include "screens/dialogs/saves/ScreenCapture.h"

#include <algorithm>

#include "foundation/Files.h"
#include "platform/Device.h"

ScreenCapture& ScreenCapture::Instance() {
  static ScreenCapture instance;
  return instance;
}

platform::Image CutSavePicture(const platform::Image& frame) {
  platform::Image cut;
  cut.width = std::min(frame.width, frame.height * 4 / 3);
  cut.height = std::min(frame.height, frame.width * 3 / 4);
  const int left = (frame.width - cut.width) / 2, top = (frame.height - cut.height) / 2;
  for (int y = 0; y < cut.height; ++y) {
    const auto row = frame.pixels.begin() + (std::ptrdiff_t(top + y) * frame.width + left) * 4;
    cut.pixels.insert(cut.pixels.end(), row, row + std::ptrdiff_t(cut.width) * 4);
  }
  return cut;
}

bool ScreenCapture::GrabBackBuffer() {
  constexpr int width = 640, height = 480;
  const platform::Image frame = platform::CaptureBackBuffer();
  picture_ = frame.IsEmpty() ? platform::Image{} : platform::ResizeImage(CutSavePicture(frame), width, height);
  return !picture_.IsEmpty();
}

bool ScreenCapture::SaveToFile() const {
  const std::string path = SetFileExtension(captureTargetPath, "bmp");
  DeleteFileForced(path);
  if (picture_.IsEmpty()) return false;
  CreateDirectories(path);
  return platform::WriteImage(path, picture_);
}
