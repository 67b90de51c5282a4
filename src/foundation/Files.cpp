#include "foundation/Files.h"

#include <spawn.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstdlib>
#include <filesystem>

#include "foundation/Text.h"

namespace fs = std::filesystem;

namespace {

bool IsSeparator(char c) {
  return c == '/' || c == '\\';
}

std::size_t FindLastSeparator(std::string_view path) {
  return path.find_last_of("/\\");
}

// Where the last part of the path begins.
std::size_t FindLastPart(std::string_view path) {
  const std::size_t separator = FindLastSeparator(path);
  return separator == std::string_view::npos ? 0 : separator + 1;
}

bool IsMissing(int error) {
  return error == ENOENT || error == ENOTDIR;
}

struct Entry {
  std::string name, order;
  bool isFolder;
};

// Hidden entries and links to folders don't count.
int ReadFolder(const std::string& folder, std::vector<Entry>& entries) {
  std::error_code error;
  for (fs::directory_iterator it(ResolvePath(folder), error), end; !error && it != end; it.increment(error)) {
    std::string name = it->path().filename().string();
    std::error_code ignored;
    const bool isFolder = it->is_directory(ignored);
    if (name.starts_with('.') || (isFolder && it->is_symlink(ignored))) continue;
    std::string order = ToLowerCopy(name);
    entries.push_back({std::move(name), std::move(order), isFolder});
  }
  std::sort(entries.begin(), entries.end(),
            [](const Entry& a, const Entry& b) { return std::tie(a.order, a.name) < std::tie(b.order, b.name); });
  return error && !IsMissing(error.value()) ? error.value() : 0;
}

// Lists what "wanted" takes, then what lies below.
template <class Wanted>
int ListFolder(std::vector<std::string>& list, std::string folder, bool recursive, const Wanted& wanted) {
  std::vector<Entry> entries;
  const int error = ReadFolder(folder, entries);
  if (!folder.empty() && folder.back() != '/') folder += '/';
  for (const Entry& entry : entries) {
    if (wanted(entry)) list.push_back(folder + entry.name);
  }
  if (error != 0 || !recursive) return error;
  for (const Entry& entry : entries) {
    if (!entry.isFolder) continue;
    if (const int below = ListFolder(list, folder + entry.name, true, wanted)) return below;
  }
  return 0;
}

// The documents folder that the desktop's own settings name; empty when they don't.
std::string ReadDesktopDocumentsFolder(const std::string& home) {
  const char* config = std::getenv("XDG_CONFIG_HOME");
  std::string text;
  if (!ReadWholeFile((config && *config ? config : home + "/.config") + "/user-dirs.dirs", text)) return {};
  constexpr std::string_view key = "XDG_DOCUMENTS_DIR=\"";
  for (std::string& line : Split(text, '\n')) {
    TrimString(line);
    if (!line.starts_with(key) || line.size() <= key.size() || line.back() != '"') continue;
    std::string folder = line.substr(key.size(), line.size() - key.size() - 1);
    if (folder.starts_with("$HOME")) folder.replace(0, 5, home);
    if (folder.starts_with('/')) return folder;
  }
  return {};
}

std::string GetDocumentsFolder() {
  const char* named = std::getenv("XDG_DOCUMENTS_DIR");
  if (named && *named == '/') return named;
  const char* home = std::getenv("HOME");
  if (!home || !*home) return ".";
  const std::string folder = ReadDesktopDocumentsFolder(home);
  return folder.empty() ? std::string(home) + "/Documents" : folder;
}

}  // namespace

bool FileExists(std::string_view path) {
  struct stat status;
  return stat(ResolvePath(path).c_str(), &status) == 0 || !IsMissing(errno);
}

bool MoveFileOver(std::string_view from, std::string_view to) {
  const fs::path target(ResolvePath(to));
  std::error_code error;
  if (target.has_parent_path()) fs::create_directories(target.parent_path(), error);
  fs::rename(ResolvePath(from), target, error);
  return !error;
}

int DeleteFileForced(std::string_view path) {
  const fs::path resolved(ResolvePath(path));
  std::error_code error;
  const fs::file_status status = fs::symlink_status(resolved, error);
  if (status.type() == fs::file_type::not_found) {
    const fs::path folder = resolved.parent_path();
    return folder.empty() || fs::is_directory(folder, error) ? 2 : 3;
  }
  if (fs::is_directory(status)) return 1;
  return unlink(resolved.c_str()) == 0 ? 1 : 0;
}

void CreateDirectories(std::string_view filePath) {
  std::string folder(filePath);
  std::error_code error;
  fs::create_directories(ResolvePath(StripFileName(folder)), error);
}

i64 GetFileWriteTime(std::string_view path) {
  struct stat status;
  if (stat(ResolvePath(path).c_str(), &status) != 0) return 0;
  return status.st_mtim.tv_sec * i64{1000000000} + status.st_mtim.tv_nsec;
}

int ListFilesRecursive(std::vector<std::string>& list, std::string_view folder, std::string_view extension,
                       bool recursive) {
  const std::string wanted = ToLowerCopy(extension);
  return ListFolder(list, ToForwardSlashes(folder), recursive, [&wanted](const Entry& entry) {
    if (entry.isFolder) return false;
    const std::size_t dot = entry.order.rfind('.');
    return wanted == "*" || (dot != std::string::npos && entry.order.substr(dot + 1) == wanted);
  });
}

int ListSubFolders(std::vector<std::string>& list, std::string_view folder, bool recursive) {
  return ListFolder(list, ToForwardSlashes(folder), recursive, [](const Entry& entry) { return entry.isFolder; });
}

void OpenUrl(std::string_view address) {
  if (!address.starts_with("http://") && !address.starts_with("https://")) return;
  std::string url(address), setsid = "setsid", fork = "--fork", open = "xdg-open";
  char* arguments[] = {setsid.data(), fork.data(), open.data(), url.data(), nullptr};
  pid_t child = 0;
  // The browser runs on by itself; only the short-lived starter is waited for.
  if (posix_spawnp(&child, arguments[0], nullptr, nullptr, arguments, environ) == 0) waitpid(child, nullptr, 0);
}

std::string CombinePath(std::string_view base, std::string_view relative) {
  std::string path(base);
  if (!path.empty() && !IsSeparator(path.back())) path += '\\';
  return path.append(relative);
}

std::string& RemoveFileExtension(std::string& path) {
  const std::size_t dot = path.rfind('.');
  if (dot != std::string::npos && dot >= FindLastPart(path)) path.resize(dot);
  return path;
}

std::string SetFileExtension(std::string_view path, std::string_view extension) {
  std::string result(path);
  RemoveFileExtension(result);
  if (!extension.starts_with('.')) result += '.';
  return result.append(extension);
}

std::string& StripFileName(std::string& path) {
  const std::size_t last = FindLastPart(path);
  if (path.find('.', last) == std::string::npos) return path;
  if (last == 0) return path = "./";
  path.resize(std::max<std::size_t>(last - 1, 1));  // the root keeps its separator
  return path;
}

std::string ToForwardSlashes(std::string_view path) {
  std::string result(path);
  std::replace(result.begin(), result.end(), '\\', '/');
  return result;
}

std::string& ConvertToForwardSlashes(std::string& path) {
  return path = ToForwardSlashes(path);
}

bool PathContains(std::string_view path, std::string_view part) {
  return ToForwardSlashes(path).find(ToForwardSlashes(part)) != std::string::npos;
}

bool IsSafeRelativePath(std::string_view path) {
  if (path.empty() || IsSeparator(path.front())) return false;
  const auto isUnsafe = [](char c) { return c == ':' || c == 127 || (c >= 0 && c < 32); };
  if (std::any_of(path.begin(), path.end(), isUnsafe)) return false;
  const std::vector<std::string> parts = Split(ToForwardSlashes(path), '/');
  return std::find(parts.begin(), parts.end(), "..") == parts.end();
}

std::string quorvex_helpers::GetFileName(std::string_view path) {
  return std::string(path.substr(FindLastPart(path)));
}

std::string GetUserDataFolder() {
  std::string folder = GetDocumentsFolder();
  if (folder.back() != '/') folder += '/';
  return folder + "Quorvex Game";
}

std::string GetSettingsPath() {
  return CombinePath(GetUserDataFolder(), "Quorvex.ini");
}

std::string GetSaveSlotPath(unsigned slot, bool backup) {
  std::string number = ToString(slot);
  if (number.size() < 3) number.insert(0, 3 - number.size(), '0');
  std::string folder = CombinePath(GetUserDataFolder(), "Saves");
  if (backup) folder = CombinePath(folder, "AutosaveBackups");
  return CombinePath(folder, "Slot_" + number + ".qv");
}
