// Packs and unpacks the game's resource archives.
//
//   har pack ARCHIVE FILE.xml    a document in archived form, such as a race template
//   har pack ARCHIVE FOLDER      every file below the folder, named by its path from there
//   har unpack ARCHIVE TARGET    the same back: a file for a document, else a folder
//   har list ARCHIVE
#include <cstdio>
#include <filesystem>
#include <string>
#include <vector>

#include "data/files/ResourceArchive.h"
#include "foundation/Files.h"

namespace {

[[noreturn]] void Fail(const std::string& reason) {
  std::fprintf(stderr, "har: %s\n", reason.c_str());
  std::exit(1);
}

void AddFile(ResourceArchive& archive, const std::string& name, const std::string& path) {
  std::string bytes;
  if (!ReadWholeFile(path, bytes)) Fail("can't read " + path);
  std::vector<char> data(bytes.begin(), bytes.end());
  if (!archive.AddEntry(name, data)) Fail("the name is too long or there twice: " + name);
}

void Pack(const std::string& archivePath, const std::string& source) {
  ResourceArchive archive;
  if (std::filesystem::is_directory(source)) {
    std::vector<std::string> files;
    ListFilesRecursive(files, source, "*", true);
    for (const std::string& file : files) {
      std::string name = std::filesystem::relative(file, source).string();
      for (char& character : name) {
        if (character == '/') character = '\\';
      }
      AddFile(archive, name, file);
    }
  } else {
    AddFile(archive, "", source);
  }
  if (!archive.Save(archivePath)) Fail("can't write " + archivePath);
}

// Calls with the name and the data of each entry.
template <typename Visit>
void ForEachEntry(const std::string& archivePath, Visit visit) {
  ResourceArchive archive;
  archive.Load(archivePath);
  ResourceArchive::Cursor entry = archive.NextEntry({});
  if (!entry.name) Fail("no archive, or an empty one: " + archivePath);
  for (; entry.name; entry = archive.NextEntry(entry)) visit(*entry.name, *entry.data);
}

void Unpack(const std::string& archivePath, const std::string& target) {
  ForEachEntry(archivePath, [&](const std::string& name, const std::vector<char>& data) {
    if (!name.empty() && !IsSafeRelativePath(name)) Fail("refused, it would leave the folder: " + name);
    const std::string path = name.empty() ? target : CombinePath(target, name);
    if (!ReplaceFile(path, std::string(data.begin(), data.end()))) Fail("can't write " + path);
  });
}

void List(const std::string& archivePath) {
  ForEachEntry(archivePath, [](const std::string& name, const std::vector<char>& data) {
    std::printf("%10zu  %s\n", data.size(), name.empty() ? "(document)" : name.c_str());
  });
}

}  // namespace

int main(int count, char** arguments) {
  const std::vector<std::string> words(arguments + 1, arguments + count);
  if (words.size() == 3 && words[0] == "pack") {
    Pack(words[1], words[2]);
  } else if (words.size() == 3 && words[0] == "unpack") {
    Unpack(words[1], words[2]);
  } else if (words.size() == 2 && words[0] == "list") {
    List(words[1]);
  } else {
    Fail("usage: har pack ARCHIVE SOURCE | har unpack ARCHIVE TARGET | har list ARCHIVE");
  }
}
