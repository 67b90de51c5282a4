#include "platform/Window.h"

#include <SDL.h>

#include <algorithm>
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <deque>
#include <utility>

#include "platform/GlDevice.h"
#include "platform/Image.h"
#include "platform/Input.h"

namespace platform {
namespace {

enum StartError : unsigned { NoVideo = 1, NoWindow, NoContext, OldDriver, NoBackBuffer };
const std::string oldDriver = "The graphics driver lacks OpenGL 3.3";

bool HasDisplay() {
  const char* driver = SDL_GetCurrentVideoDriver();
  return driver && std::strcmp(driver, "offscreen") != 0 && std::strcmp(driver, "dummy") != 0;
}

// Without a display the system takes a driver that shows nothing. Only who names one wants that.
bool IsDriverChosen() {
  const char* wanted = SDL_GetHint(SDL_HINT_VIDEODRIVER);
  return wanted && std::strstr(wanted, SDL_GetCurrentVideoDriver());
}

void Call(const std::function<void()>& event) {
  if (event) event();
}

std::function<void()> onDisplayGone;

// When the X server goes away Xlib ends the program by exit, which destroys the globals, and with them pictures whose
// device is gone.
void WatchXServer() {
  if (std::strcmp(SDL_GetCurrentVideoDriver(), "x11") != 0) return;
  using Handler = int (*)(void* display);
  void* xlib = SDL_LoadObject("libX11.so.6");
  const auto setHandler =
      xlib ? reinterpret_cast<Handler (*)(Handler)>(SDL_LoadFunction(xlib, "XSetIOErrorHandler")) : nullptr;
  if (!setHandler) return;
  setHandler([](void*) -> int {
    Call(onDisplayGone);
    std::_Exit(1);
  });
}

// Closing the terminal in which the game was started ends it as the system's other requests do.
void EndOnHangUp() {
  const auto before = std::signal(SIGHUP, [](int) { std::raise(SIGTERM); });
  if (before == SIG_IGN) std::signal(SIGHUP, SIG_IGN);  // started to outlive its terminal
}

struct SurfaceDeleter {
  void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};

// The picture must outlive the surface.
std::unique_ptr<SDL_Surface, SurfaceDeleter> ToSurface(Image& image) {
  return std::unique_ptr<SDL_Surface, SurfaceDeleter>(
      image.IsEmpty() ? nullptr
                      : SDL_CreateRGBSurfaceWithFormatFrom(image.pixels.data(), image.width, image.height, 32,
                                                           image.width * 4, SDL_PIXELFORMAT_RGBA32));
}

}  // namespace

struct Cursor::Impl {
  SDL_Cursor* cursor = nullptr;
  ~Impl() {
    // The system has freed it already when the window is gone.
    if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_FreeCursor(cursor);
  }
};

Cursor::Cursor(std::unique_ptr<Impl> impl) : impl_(std::move(impl)) {}
Cursor::~Cursor() = default;

std::shared_ptr<Cursor> Cursor::FromShape(CursorShape shape) {
  static const SDL_SystemCursor shapes[] = {
      SDL_SYSTEM_CURSOR_ARROW, SDL_SYSTEM_CURSOR_HAND, SDL_SYSTEM_CURSOR_CROSSHAIR, SDL_SYSTEM_CURSOR_SIZEALL,
      SDL_SYSTEM_CURSOR_IBEAM, SDL_SYSTEM_CURSOR_WAIT, SDL_SYSTEM_CURSOR_NO};
  auto impl = std::make_unique<Impl>();
  if (SDL_WasInit(SDL_INIT_VIDEO)) impl->cursor = SDL_CreateSystemCursor(shapes[int(shape)]);
  return std::make_shared<Cursor>(std::move(impl));
}

std::shared_ptr<Cursor> Cursor::FromFile(std::string_view path, int hotX, int hotY) {
  Image image = ReadImage(path);
  const auto surface = ToSurface(image);
  if (!surface) return nullptr;
  auto impl = std::make_unique<Impl>();
  if (SDL_WasInit(SDL_INIT_VIDEO)) impl->cursor = SDL_CreateColorCursor(surface.get(), hotX, hotY);
  return std::make_shared<Cursor>(std::move(impl));
}

struct Window::Impl {
  WindowEvents events;
  WindowOptions options;
  std::string error;
  SDL_Window* window = nullptr;
  SDL_GLContext context = nullptr;
  std::shared_ptr<Cursor> cursor;  // the one that is shown
  std::deque<Message> posted;
  bool isClosed = false, skipsPresent = false, isSystemStarted = false;
  bool isUncovered = false;  // the desktop has lost the picture or a part of it

  unsigned Fail(unsigned code, const std::string& reason) {
    error = reason.empty() ? "unknown reason" : reason;
    return code;
  }
  PictureArea GetPictureArea() const;
  void Deliver(const Message& message) {
    if (events.onMessage) events.onMessage(message);
  }
  void Take(const SDL_Event& event);
  void FitIntoDisplay();
  void Present();
};

Window::Window(WindowEvents events) : impl_(std::make_unique<Impl>()) {
  impl_->events = std::move(events);
}
Window::~Window() {
  Shutdown();
}

unsigned Window::Initialise() {
  SDL_SetHint(SDL_HINT_VIDEO_MINIMIZE_ON_FOCUS_LOSS, "0");
  SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
  SDL_SetHint(SDL_HINT_IME_SHOW_UI, "1");
  // Its own 32 pixels reach from a list's box to the first item, and two quick clicks on both are no double click.
  SDL_SetHint(SDL_HINT_MOUSE_DOUBLE_CLICK_RADIUS, "8");
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return impl_->Fail(NoVideo, SDL_GetError());
  impl_->isSystemStarted = true;
  onDisplayGone = impl_->events.onDisplayGone;
  WatchXServer();
  EndOnHangUp();
  if (!HasDisplay() && !IsDriverChosen()) return impl_->Fail(NoVideo, "There is no display");
  return 0;
}

unsigned Window::Create(const WindowOptions& options) {
  impl_->options = options;
  // Only for a full screen may the desktop switch off the effects of all windows.
  SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, options.fullScreen ? "1" : "0");
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
  SDL_GL_SetAttribute(SDL_GL_DOUBLEBUFFER, 1);
  SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
  Uint32 flags = SDL_WINDOW_OPENGL | SDL_WINDOW_ALLOW_HIGHDPI;
  if (options.borderless) flags |= SDL_WINDOW_BORDERLESS;
  int width = options.width, height = options.height;
  SDL_DisplayMode desktop;
  if (options.fullScreen && SDL_GetDesktopDisplayMode(0, &desktop) == 0) {
    flags |= SDL_WINDOW_FULLSCREEN_DESKTOP;
    width = desktop.w;
    height = desktop.h;
  }
  impl_->window =
      SDL_CreateWindow(options.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height, flags);
  if (!impl_->window) return impl_->Fail(NoWindow, SDL_GetError());
  // On the full screen the pointer stays on it, so that the map can be moved at its edges.
  SDL_SetWindowMouseGrab(impl_->window, options.fullScreen ? SDL_TRUE : SDL_FALSE);
  if (!options.iconPath.empty()) {
    Image icon = ReadImage(options.iconPath);
    if (const auto surface = ToSurface(icon)) SDL_SetWindowIcon(impl_->window, surface.get());
  }
  impl_->FitIntoDisplay();
  SDL_StartTextInput();
  return 0;
}

unsigned Window::CreateDevice() {
  if (!impl_->window) return impl_->Fail(NoWindow, "There is no window");
  impl_->context = SDL_GL_CreateContext(impl_->window);
  if (!impl_->context) return impl_->Fail(NoContext, oldDriver + ": " + SDL_GetError());
  if (epoxy_gl_version() < 33) return impl_->Fail(OldDriver, oldDriver);
  SDL_GL_SetSwapInterval(impl_->options.verticalSync);
  int width = impl_->options.width, height = impl_->options.height;
  if (!impl_->options.fullScreen) SDL_GL_GetDrawableSize(impl_->window, &width, &height);
  height = std::min(height, width * 3 / 4);  // the screens need 4:3; a higher window has bars above and below
  StartGl(width, height, impl_->options.samples);
  if (GetGl()->backBuffer->status != GL_FRAMEBUFFER_COMPLETE) {
    EndGl();
    return impl_->Fail(NoBackBuffer, "The graphics driver can't make the back buffer");
  }
  Call(impl_->events.onDeviceCreated);
  Call(impl_->events.onDeviceReset);
  return 0;
}

const std::string& Window::GetError() const {
  return impl_->error;
}

PictureArea Window::Impl::GetPictureArea() const {
  int width = 0, height = 0;
  SDL_GetWindowSize(window, &width, &height);
  const auto wide = float(GetBackBufferWidth()), high = float(GetBackBufferHeight());
  if (width < 1 || height < 1 || wide < 1 || high < 1) return {};
  const float scale = std::min(float(width) / wide, float(height) / high);
  return {(float(width) - wide * scale) / 2, (float(height) - high * scale) / 2, scale};
}

void Window::Impl::Take(const SDL_Event& event) {
  if (event.type == SDL_WINDOWEVENT && event.window.event == SDL_WINDOWEVENT_EXPOSED) isUncovered = true;
  if (event.type == SDL_QUIT || (event.type == SDL_WINDOWEVENT && event.window.event == SDL_WINDOWEVENT_CLOSE))
    isClosed = true;
  else
    TranslateEvent(event, GetPictureArea(), [this](const Message& message) { Deliver(message); });
}

// A window that reaches beyond the display has buttons that nobody can click, and often no title bar to move it by.
void Window::Impl::FitIntoDisplay() {
  if (options.fullScreen || !HasDisplay()) return;
  SDL_PumpEvents();  // tells how wide the frame is
  const int display = SDL_GetWindowDisplayIndex(window);
  SDL_Rect room;
  if ((options.borderless ? SDL_GetDisplayBounds(display, &room) : SDL_GetDisplayUsableBounds(display, &room)) != 0)
    return;
  int top = 0, left = 0, bottom = 0, right = 0, width, height;
  SDL_GetWindowBordersSize(window, &top, &left, &bottom, &right);
  SDL_GetWindowSize(window, &width, &height);
  const int widest = room.w - left - right, highest = room.h - top - bottom;
  if (width <= widest && height <= highest) return;
  width = std::min(width, widest);
  height = std::min(height, highest);
  SDL_SetWindowSize(window, width, height);
  SDL_SetWindowPosition(window, room.x + left + (widest - width) / 2, room.y + top + (highest - height) / 2);
}

void Window::Impl::Present() {
  if (!skipsPresent || isUncovered) {
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(window, &width, &height);
    ShowBackBuffer(width, height);
    SDL_GL_SwapWindow(window);
  }
  skipsPresent = isUncovered = false;
  EndGlFrame();
}

bool Window::RunOnce() {
  if (impl_->isClosed || !impl_->context) return false;
  SDL_Event event;
  while (!impl_->isClosed && SDL_PollEvent(&event)) impl_->Take(event);
  for (std::size_t waiting = impl_->posted.size(); waiting > 0 && !impl_->isClosed; --waiting) {
    const Message message = impl_->posted.front();
    impl_->posted.pop_front();
    impl_->Deliver(message);
  }
  if (impl_->isClosed) return false;
  Call(impl_->events.onFrame);
  if (GetGl()) impl_->Present();
  return !impl_->isClosed;
}

void Window::Run() {
  while (RunOnce()) {
  }
}

void Window::Close() {
  impl_->isClosed = true;
}
void Window::Post(const Message& message) {
  impl_->posted.push_back(message);
}
void Window::SkipPresent() {
  impl_->skipsPresent = true;
}
bool Window::IsMinimised() const {
  return impl_->window && (SDL_GetWindowFlags(impl_->window) & SDL_WINDOW_MINIMIZED);
}
bool Window::HasKeyboard() const {
  return !impl_->window || !HasDisplay() || (SDL_GetWindowFlags(impl_->window) & SDL_WINDOW_INPUT_FOCUS);
}

void Window::PresentNow() {
  if (!GetGl()) return;
  impl_->Present();
  SDL_PumpEvents();  // or the desktop takes the window for hung; the messages keep until the next round
}

void Window::Shutdown() {
  impl_->isClosed = true;
  if (GetGl() && impl_->context) {
    Call(impl_->events.onDeviceLost);
    Call(impl_->events.onDeviceDestroyed);
    EndGl();
  }
  impl_->cursor.reset();
  if (impl_->context) SDL_GL_DeleteContext(impl_->context);
  if (impl_->window) SDL_DestroyWindow(impl_->window);
  if (impl_->isSystemStarted) SDL_QuitSubSystem(SDL_INIT_VIDEO);
  impl_->context = nullptr;
  impl_->window = nullptr;
  impl_->isSystemStarted = false;
}

void Window::SetCursor(const std::shared_ptr<Cursor>& cursor) {
  if (!impl_->window) return;
  if (cursor && cursor->GetImpl().cursor) SDL_SetCursor(cursor->GetImpl().cursor);
  SDL_ShowCursor(cursor ? SDL_ENABLE : SDL_DISABLE);
  impl_->cursor = cursor;
}

std::vector<DisplayMode> GetDisplayModes() {
  std::vector<DisplayMode> modes;
  if (!SDL_WasInit(SDL_INIT_VIDEO)) return modes;
  for (int i = 0; i < SDL_GetNumDisplayModes(0); ++i) {
    SDL_DisplayMode mode;
    if (SDL_GetDisplayMode(0, i, &mode) == 0) modes.push_back({mode.w, mode.h});
  }
  const auto isSmaller = [](const DisplayMode& a, const DisplayMode& b) {
    return a.width != b.width ? a.width < b.width : a.height < b.height;
  };
  std::sort(modes.begin(), modes.end(), isSmaller);
  modes.erase(std::unique(modes.begin(), modes.end()), modes.end());
  return modes;
}

void ShowMessageBox(const std::string& text, const std::string& caption, bool isError) {
  const bool startsVideo = !SDL_WasInit(SDL_INIT_VIDEO);
  if (startsVideo) SDL_InitSubSystem(SDL_INIT_VIDEO);
  const Uint32 kind = isError ? SDL_MESSAGEBOX_ERROR : SDL_MESSAGEBOX_WARNING;
  if (!HasDisplay() || SDL_ShowSimpleMessageBox(kind, caption.c_str(), text.c_str(), nullptr) != 0)
    fprintf(stderr, "%s: %s\n", caption.c_str(), text.c_str());
  if (startsVideo && SDL_WasInit(SDL_INIT_VIDEO)) SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

}  // namespace platform
