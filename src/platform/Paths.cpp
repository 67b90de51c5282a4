#include "platform/Paths.h"

#include <fcntl.h>
#include <locale.h>
#include <sys/stat.h>
#include <unistd.h>
#include <wctype.h>

#include <algorithm>
#include <cerrno>
#include <filesystem>
#include <system_error>
#include <utility>

namespace platform {
namespace {

namespace fs = std::filesystem;

// Reads one character of UTF-8 at `at` and moves on. Bytes that belong to no valid character stand for themselves,
// above the range of Unicode, so that they only equal themselves.
char32_t NextCharacter(std::string_view text, std::size_t& at) {
  const auto lead = static_cast<unsigned char>(text[at]);
  const int length = lead < 0x80 ? 1 : lead >> 5 == 6 ? 2 : lead >> 4 == 14 ? 3 : lead >> 3 == 30 ? 4 : 0;
  if (length == 1) return text[at++], lead;
  if (length == 0 || at + length > text.size()) return text[at++], 0x200000u + lead;
  char32_t character = lead & (0x7F >> length);
  for (int i = 1; i < length; ++i) {
    const auto next = static_cast<unsigned char>(text[at + i]);
    if (next >> 6 != 2) return text[at++], 0x200000u + lead;
    character = character << 6 | (next & 0x3F);
  }
  at += length;
  return character;
}

char32_t Lower(char32_t character) {
  if (character < 0x80) return character >= 'A' && character <= 'Z' ? character + 32 : character;
  if (character > 0x10FFFF) return character;
  // The same rules everywhere, whatever the user's locale.
  static const locale_t locale = newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
  return locale ? char32_t(towlower_l(wint_t(character), locale)) : character;
}

bool SameButForCase(std::string_view a, std::string_view b) {
  std::size_t i = 0, j = 0;
  while (i < a.size() && j < b.size())
    if (Lower(NextCharacter(a, i)) != Lower(NextCharacter(b, j))) return false;
  return i == a.size() && j == b.size();
}

bool Exists(const std::string& path) {
  struct stat status;
  return lstat(path.c_str(), &status) == 0;
}

std::string WithSingleSlashes(std::string_view path) {
  std::string result;
  result.reserve(path.size());
  for (const char c : path) {
    const bool separator = c == '/' || c == '\\';
    if (!separator)
      result += c;
    else if (result.empty() || result.back() != '/')
      result += '/';
  }
  return result;
}

// The entry of the folder whose name equals `name` but for letter case; empty when there is none.
std::string FindEntry(const std::string& folder, std::string_view name) {
  std::string found;
  std::error_code error;
  for (fs::directory_iterator entry(folder.empty() ? "." : folder, error), end; !error && entry != end;
       entry.increment(error)) {
    std::string candidate = entry->path().filename().string();
    if (SameButForCase(candidate, name) && (found.empty() || candidate < found)) found = std::move(candidate);
  }
  return found;
}

bool WriteAndClose(const std::string& path, std::string_view bytes) {
  const int file = open(path.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0644);
  if (file < 0) return false;
  while (!bytes.empty()) {
    const ssize_t written = write(file, bytes.data(), bytes.size());
    if (written < 0 && errno == EINTR) continue;
    if (written <= 0) break;
    bytes.remove_prefix(std::size_t(written));
  }
  // A power cut may keep the rename that follows and lose the bytes. Some file systems have no such call.
  const bool stored = bytes.empty() && (fsync(file) == 0 || errno == EINVAL);
  return close(file) == 0 && stored;
}

}  // namespace

std::string ResolvePath(std::string_view path) {
  std::string wanted = WithSingleSlashes(path);
  if (wanted.empty() || Exists(wanted)) return wanted;

  std::string resolved;
  std::size_t at = 0;
  if (wanted[0] == '/') resolved = "/", at = 1;
  while (at < wanted.size()) {
    const std::size_t end = std::min(wanted.find('/', at), wanted.size());
    const std::string name = wanted.substr(at, end - at);
    if (name == "." || name == ".." || Exists(resolved + name)) {
      resolved += name;
    } else {
      const std::string entry = FindEntry(resolved, name);
      if (entry.empty()) return resolved + wanted.substr(at);
      resolved += entry;
    }
    if (end < wanted.size()) resolved += '/';
    at = end + 1;
  }
  return resolved;
}

FILE* OpenForReading(std::string_view path) {
  const std::string resolved = ResolvePath(path);
  std::error_code error;
  return fs::is_regular_file(resolved, error) ? fopen(resolved.c_str(), "rbe") : nullptr;
}

bool ReadWholeFile(std::string_view path, std::string& bytes) {
  bytes.clear();
  FILE* file = OpenForReading(path);
  if (!file) return false;
  struct stat status;
  if (fstat(fileno(file), &status) == 0) bytes.reserve(std::size_t(status.st_size));
  char block[65536];
  while (const std::size_t count = fread(block, 1, sizeof block, file)) bytes.append(block, count);
  const bool whole = ferror(file) == 0;
  fclose(file);
  if (!whole) bytes.clear();
  return whole;
}

bool ReplaceFile(std::string_view path, std::string_view bytes, std::string* reason) {
  const std::string target = ResolvePath(path);
  const std::string beside = target + ".tmp";
  std::error_code error;
  if (const fs::path folder = fs::path(target).parent_path(); !folder.empty()) fs::create_directories(folder, error);
  if (WriteAndClose(beside, bytes) && rename(beside.c_str(), target.c_str()) == 0) return true;
  const int failure = errno;
  const bool wasOpened = unlink(beside.c_str()) == 0;
  if (reason && (wasOpened || failure == ENOSPC)) *reason = std::generic_category().message(failure);
  return false;
}

std::string GetProgramFolder() {
  std::error_code error;
  return fs::read_symlink("/proc/self/exe", error).parent_path().string();
}

std::string GetContentFolder() {
  std::error_code error;
  for (fs::path folder = GetProgramFolder(); !folder.empty(); folder = folder.parent_path()) {
    if (fs::is_directory(folder / "content", error)) return (folder / "content").string();
    if (folder == folder.parent_path()) break;
  }
  return {};
}

}  // namespace platform
