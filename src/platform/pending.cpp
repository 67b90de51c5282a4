// Declared, not built yet.
#include "platform/AchievementStore.h"
#include "platform/Device.h"
#include "platform/Font.h"
#include "platform/Image.h"
#include "platform/Mesh.h"
#include "platform/ShaderEffect.h"
#include "platform/Sound.h"
#include "platform/SpriteList.h"
#include "platform/Texture.h"
#include "platform/VideoDecoder.h"
#include "platform/Window.h"

namespace platform {

// Image
Image ReadImage(std::string_view) {
  return {};
}
Image ReadImageFromMemory(std::string_view) {
  return {};
}
bool ReadImageSize(std::string_view, int&, int&) {
  return false;
}
bool WriteImage(std::string_view, const Image&) {
  return false;
}
Image ResizeImage(const Image&, int, int) {
  return {};
}

// Texture
struct TextureStorage {};
Texture::Texture(std::shared_ptr<TextureStorage> storage, int width, int height)
    : storage_(std::move(storage)), width_(width), height_(height) {}
Texture::~Texture() = default;
std::shared_ptr<Texture> Texture::Load(std::string_view) {
  return nullptr;
}
std::shared_ptr<Texture> Texture::LoadFromMemory(std::string_view) {
  return nullptr;
}
std::shared_ptr<Texture> Texture::FromImage(const Image& image) {
  return std::make_shared<Texture>(nullptr, image.width, image.height);
}
std::shared_ptr<Texture> Texture::CreateDynamic(int width, int height) {
  return std::make_shared<Texture>(nullptr, width, height);
}
void Texture::Write(const std::uint8_t*) {}

struct RenderTarget::Impl {
  std::shared_ptr<Texture> texture;
};
RenderTarget::RenderTarget(std::unique_ptr<Impl> impl) : impl_(std::move(impl)) {}
RenderTarget::~RenderTarget() = default;
std::shared_ptr<RenderTarget> RenderTarget::Create(int width, int height, const RenderTargetOptions&, int*) {
  return std::shared_ptr<RenderTarget>(
      new RenderTarget(std::unique_ptr<Impl>(new Impl{Texture::CreateDynamic(width, height)})));
}
int RenderTarget::GetWidth() const {
  return impl_->texture->GetWidth();
}
int RenderTarget::GetHeight() const {
  return impl_->texture->GetHeight();
}
const std::shared_ptr<Texture>& RenderTarget::GetTexture() const {
  return impl_->texture;
}
bool RenderTarget::Begin() {
  return false;
}
void RenderTarget::End() {}
void RenderTarget::CopyFrom(const RenderTarget&) {}
void RenderTarget::CopyFromBackBuffer() {}
Image RenderTarget::ReadPixels() const {
  return {};
}

// Device
bool HasDevice() {
  return false;
}
int GetBackBufferWidth() {
  return 0;
}
int GetBackBufferHeight() {
  return 0;
}
void Clear(const Colour&, bool) {}
void SetDepth(bool, bool) {}
bool IsDepthTested() {
  return false;
}
bool IsDepthWritten() {
  return false;
}
void SetCulling(Culling) {}
void SetBlend(Blend) {}
void SetTransform(TransformKind, const Matrix&) {}
const Matrix& GetTransform(TransformKind) {
  static const Matrix identity;
  return identity;
}
Image CaptureBackBuffer() {
  return {};
}
int GetDrawCallCount() {
  return 0;
}

// SpriteList
struct SpriteList::Impl {};
SpriteList::SpriteList() = default;
SpriteList::~SpriteList() = default;
void SpriteList::Add(const SpriteItem&) {}
void SpriteList::AddPoint(float, float, const Colour&) {}
void SpriteList::AddLine(float, float, float, float, const Colour&, const Colour&, float) {}
void SpriteList::AddRectangle(float, float, float, float, const Colour&) {}
void SpriteList::AddText(const Font&, std::string_view, float, float, const Colour&) {}
void SpriteList::SetView(const Matrix&) {}
bool SpriteList::IsEmpty() const {
  return true;
}
void SpriteList::Draw() {}
void SpriteList::Draw(ShaderEffect&) {}
void SpriteList::Clear() {}

// ShaderEffect
struct ShaderEffect::Impl {
  std::string empty;
};
ShaderEffect::ShaderEffect(std::unique_ptr<Impl> impl) : impl_(std::move(impl)) {}
ShaderEffect::~ShaderEffect() = default;
std::shared_ptr<ShaderEffect> ShaderEffect::Load(std::string_view, std::string*) {
  return nullptr;
}
void ShaderEffect::SetMatrix(std::string_view, const Matrix&) {}
void ShaderEffect::SetTexture(std::string_view, const Texture*) {}
void ShaderEffect::SetFloat(std::string_view, float) {}
void ShaderEffect::SetFloats(std::string_view, const float*, int) {}
void ShaderEffect::SetBool(std::string_view, bool) {}
bool ShaderEffect::SelectTechnique(std::string_view) {
  return false;
}
const std::string& ShaderEffect::GetTechnique() const {
  return impl_->empty;
}
int ShaderEffect::GetPassCount() const {
  return 0;
}
const std::string& ShaderEffect::GetPassName(int) const {
  return impl_->empty;
}
bool ShaderEffect::BeginPass(int) {
  return false;
}
void ShaderEffect::EndPass() {}

// Mesh
struct Mesh::Impl {};
void ComputeNormalsAndTangents(std::vector<MeshVertex>&, const std::vector<std::uint16_t>&) {}
Mesh::Mesh(const std::vector<MeshVertex>&, const std::vector<std::uint16_t>&) {}
Mesh::~Mesh() = default;
void Mesh::Update(const std::vector<MeshVertex>&) {}
void Mesh::Draw() const {}
void DrawMesh(const Mesh&, const Texture*, const Colour&, const Matrix&, const Matrix&, const Matrix&,
              const PointLight*) {}

// Font
struct Font::Impl {
  float size;
};
bool AddFontFile(std::string_view) {
  return false;
}
Font::Font(std::unique_ptr<Impl> impl) : impl_(std::move(impl)) {}
Font::~Font() = default;
std::shared_ptr<Font> Font::Create(const FontOptions& options) {
  return std::make_shared<Font>(std::unique_ptr<Impl>(new Impl{options.pointSize}));
}
int Font::GetPixelHeight() const {
  return static_cast<int>(impl_->size * 96 / 72 + 0.5f);
}
int Font::GetLineHeight() const {
  return GetPixelHeight() * 6 / 5;
}
int Font::Measure(std::string_view utf8) const {
  int characters = 0;
  for (const char c : utf8) characters += (c & 0xC0) != 0x80;
  return static_cast<int>(characters * impl_->size * 2 / 3 + 0.5f);
}
int Font::Measure(std::wstring_view text) const {
  return static_cast<int>(text.size() * impl_->size * 2 / 3 + 0.5f);
}

// Window
struct Cursor::Impl {};
Cursor::Cursor(std::unique_ptr<Impl> impl) : impl_(std::move(impl)) {}
Cursor::~Cursor() = default;
std::shared_ptr<Cursor> Cursor::FromShape(CursorShape) {
  return nullptr;
}
std::shared_ptr<Cursor> Cursor::FromFile(std::string_view, int, int) {
  return nullptr;
}
struct Window::Impl {
  std::string error;
};
Window::Window(WindowEvents) : impl_(new Impl{"Windows are not built yet"}) {}
Window::~Window() = default;
unsigned Window::Initialise() {
  return 1;
}
unsigned Window::Create(const WindowOptions&) {
  return 1;
}
unsigned Window::CreateDevice() {
  return 1;
}
const std::string& Window::GetError() const {
  return impl_->error;
}
void Window::Run() {}
bool Window::RunOnce() {
  return false;
}
void Window::Close() {}
void Window::Post(const Message&) {}
void Window::SkipPresent() {}
void Window::Shutdown() {}
void Window::SetCursor(const std::shared_ptr<Cursor>&) {}
void GetKeyboardState(unsigned char (&table)[256]) {
  for (unsigned char& key : table) key = 0;
}
std::vector<DisplayMode> GetDisplayModes() {
  return {};
}
void ShowMessageBox(const std::string&, const std::string&, bool) {}

// Sound
struct SoundEffect::Voice {};
struct SoundStream::Voice {};
bool OpenSound() {
  return false;
}
void CloseSound() {}
bool HasSound() {
  return false;
}
bool ReadWave(std::string_view, PcmFormat&, std::string&) {
  return false;
}
float GainFromAttenuation(int) {
  return 1;
}
SoundEffect::SoundEffect(std::shared_ptr<Voice> voice) : voice_(std::move(voice)) {}
SoundEffect::~SoundEffect() = default;
std::shared_ptr<SoundEffect> SoundEffect::Create(const PcmFormat&, std::string_view) {
  return nullptr;
}
void SoundEffect::Play(float) {}
void SoundEffect::Stop() {}
bool SoundEffect::IsPlaying() const {
  return false;
}
SoundStream::SoundStream(std::shared_ptr<Voice> voice) : voice_(std::move(voice)) {}
SoundStream::~SoundStream() = default;
std::shared_ptr<SoundStream> SoundStream::Open(std::string_view) {
  return nullptr;
}
void SoundStream::Play() {}
void SoundStream::Stop() {}
bool SoundStream::IsPlaying() const {
  return false;
}
bool SoundStream::TakeEnded() {
  return false;
}
void SoundStream::SetRepeat(bool) {}
bool SoundStream::GetRepeat() const {
  return false;
}
void SoundStream::SetVolume(float) {}
float SoundStream::GetVolume() const {
  return 0;
}
int SoundStream::GetSampleRate() const {
  return 44100;
}
std::int64_t SoundStream::GetLength() const {
  return 0;
}
std::int64_t SoundStream::GetPosition() const {
  return 0;
}
void SoundStream::SetPosition(std::int64_t) {}

// VideoDecoder
struct VideoDecoder::Impl {};
VideoDecoder::VideoDecoder(std::unique_ptr<Impl> impl) : impl_(std::move(impl)) {}
VideoDecoder::~VideoDecoder() = default;
std::shared_ptr<VideoDecoder> VideoDecoder::Open(std::string_view) {
  return nullptr;
}
int VideoDecoder::GetWidth() const {
  return 0;
}
int VideoDecoder::GetHeight() const {
  return 0;
}
float VideoDecoder::GetDuration() const {
  return 0;
}
float VideoDecoder::GetPosition() const {
  return 0;
}
void VideoDecoder::Play() {}
void VideoDecoder::Pause() {}
void VideoDecoder::Stop() {}
void VideoDecoder::Seek(float) {}
void VideoDecoder::SetRestart(bool) {}
bool VideoDecoder::GetRestart() const {
  return false;
}
bool VideoDecoder::IsPaused() const {
  return true;
}
bool VideoDecoder::IsDone() const {
  return true;
}
void VideoDecoder::Update(float) {}
const VideoFrame* VideoDecoder::GetNextFrame() {
  return nullptr;
}
void VideoDecoder::PopFrame() {}

// AchievementStore
struct AchievementStore::Impl {};
AchievementStore::AchievementStore(std::string) {}
AchievementStore::~AchievementStore() = default;
void AchievementStore::SetEvents(AchievementEvents) {}
void AchievementStore::RunCallbacks() {}
bool AchievementStore::RequestStats() {
  return false;
}
bool AchievementStore::RequestGlobalStats() {
  return false;
}
std::int64_t AchievementStore::GetStat(std::string_view) const {
  return 0;
}
void AchievementStore::SetStat(std::string_view, std::int64_t) {}
bool AchievementStore::IsAchieved(std::string_view) const {
  return false;
}
void AchievementStore::SetAchieved(std::string_view) {}
void AchievementStore::ShowProgress(std::string_view, std::int64_t, std::int64_t) {}
bool AchievementStore::Store() {
  return false;
}

}  // namespace platform
