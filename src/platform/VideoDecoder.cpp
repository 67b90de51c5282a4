#include "platform/VideoDecoder.h"

#include <algorithm>
#include <cmath>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>
#include <utility>

#include "platform/Clock.h"
#include "platform/FilmReader.h"

namespace platform {
namespace {

constexpr std::size_t FramesAhead = 4;

}  // namespace

// The main thread owns the time, the worker the reader; they share the queue under the lock.
struct VideoDecoder::Impl {
  explicit Impl(std::unique_ptr<FilmReader> film)
      : reader(std::move(film)),
        width(reader->GetWidth()),
        height(reader->GetHeight()),
        frameRate(reader->GetFrameRate()),
        duration(double(reader->GetFrameCount()) / frameRate),
        worker([this] { Work(); }) {}
  ~Impl() {
    {
      const std::lock_guard guard(lock);
      isEnding = true;
    }
    changed.notify_all();
    worker.join();
  }

  void Work();
  void MoveTo(double seconds);
  void DropOvertakenFrames();  // with the lock held
  std::int64_t GetDueFrame() const { return std::int64_t(std::floor(time * frameRate + 1e-4)); }

  std::unique_ptr<FilmReader> reader;
  const int width, height;
  const double frameRate, duration;
  double time = 0;
  bool isPaused = true, restarts = false;

  std::mutex lock;
  std::condition_variable changed;
  std::deque<VideoFrame> ready;
  std::vector<std::vector<std::uint8_t>> spare;  // used pictures' memory
  std::int64_t wantedFrame = -1;                 // where the worker shall go on; -1: where it is
  std::int64_t dueFrame = 0;                     // what lies before needs no picture
  bool isAtEnd = false, isEnding = false;
  std::thread worker;  // last, because it uses all the others
};

void VideoDecoder::Impl::Work() {
  std::unique_lock guard(lock);
  while (true) {
    changed.wait(guard, [this] { return isEnding || wantedFrame >= 0 || (!isAtEnd && ready.size() < FramesAhead); });
    if (isEnding) return;
    const std::int64_t target = std::exchange(wantedFrame, -1), due = dueFrame;
    std::vector<std::uint8_t> pixels;
    if (!spare.empty()) {
      pixels = std::move(spare.back());
      spare.pop_back();
    }
    guard.unlock();
    if (target >= 0) reader->Seek(target);
    std::int64_t number = reader->ReadFrame();
    while (number >= 0 && number < due && number + 1 < reader->GetFrameCount()) number = reader->ReadFrame();
    if (number >= 0) reader->GetPicture(pixels);
    guard.lock();
    if (wantedFrame >= 0) continue;  // sent elsewhere meanwhile
    isAtEnd = number < 0;
    if (!isAtEnd) ready.push_back({int(number), std::move(pixels)});
    changed.notify_all();
  }
}

void VideoDecoder::Impl::MoveTo(double seconds) {
  time = std::clamp(seconds, 0.0, duration);
  const std::lock_guard guard(lock);
  ready.clear();
  wantedFrame = dueFrame = std::min(GetDueFrame(), std::max<std::int64_t>(0, reader->GetFrameCount() - 1));
  isAtEnd = false;
  changed.notify_all();
}

// Of several that are due only the last is shown.
void VideoDecoder::Impl::DropOvertakenFrames() {
  while (ready.size() > 1 && ready[1].number <= dueFrame) {
    spare.push_back(std::move(ready.front().pixels));
    ready.pop_front();
    changed.notify_all();
  }
}

VideoDecoder::VideoDecoder(std::unique_ptr<Impl> impl) : impl_(std::move(impl)) {}
VideoDecoder::~VideoDecoder() = default;

std::shared_ptr<VideoDecoder> VideoDecoder::Open(std::string_view path) {
  auto reader = FilmReader::Open(std::string(path));
  return reader ? std::make_shared<VideoDecoder>(std::make_unique<Impl>(std::move(reader))) : nullptr;
}

int VideoDecoder::GetWidth() const {
  return impl_->width;
}
int VideoDecoder::GetHeight() const {
  return impl_->height;
}
float VideoDecoder::GetDuration() const {
  return float(impl_->duration);
}
float VideoDecoder::GetPosition() const {
  return float(impl_->time);
}

void VideoDecoder::Play() {
  if (IsDone()) impl_->MoveTo(0);
  impl_->isPaused = false;
}
void VideoDecoder::Pause() {
  impl_->isPaused = true;
}
void VideoDecoder::Stop() {
  impl_->isPaused = true;
  impl_->MoveTo(0);
}
void VideoDecoder::Seek(float seconds) {
  impl_->MoveTo(seconds);
}
void VideoDecoder::SetRestart(bool restart) {
  impl_->restarts = restart;
}
bool VideoDecoder::GetRestart() const {
  return impl_->restarts;
}
bool VideoDecoder::IsPaused() const {
  return impl_->isPaused;
}
bool VideoDecoder::IsDone() const {
  return impl_->time >= impl_->duration;
}

void VideoDecoder::Update(float elapsedSeconds) {
  if (impl_->isPaused || !(elapsedSeconds > 0)) return;
  const double time = impl_->time + elapsedSeconds;
  if (time + 1e-4 < impl_->duration)  // sums of frame times end up a little short
    impl_->time = time;
  else if (impl_->restarts && impl_->duration > 0)
    impl_->MoveTo(std::fmod(time, impl_->duration));
  else
    impl_->time = impl_->duration;
}

const VideoFrame* VideoDecoder::GetNextFrame() {
  std::unique_lock guard(impl_->lock);
  const std::int64_t due = impl_->dueFrame = impl_->GetDueFrame();
  auto& ready = impl_->ready;
  // A picture that is due but not decoded yet takes a few milliseconds at most; it is worth the wait. A late one will
  // do as well, unless the clock is stopped and waits with us.
  impl_->changed.wait(guard, [&] {
    impl_->DropOvertakenFrames();
    if (impl_->isAtEnd && impl_->wantedFrame < 0) return true;
    return !ready.empty() && (!IsClockStopped() || ready.back().number >= due);
  });
  return !ready.empty() && ready.front().number <= due ? &ready.front() : nullptr;
}

void VideoDecoder::PopFrame() {
  const std::lock_guard guard(impl_->lock);
  if (impl_->ready.empty()) return;
  impl_->spare.push_back(std::move(impl_->ready.front().pixels));
  impl_->ready.pop_front();
  impl_->changed.notify_all();
}

}  // namespace platform
