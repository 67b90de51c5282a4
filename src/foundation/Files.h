// Files and folders, path texts, and where the game keeps the player's own files.
//
// Paths come from code, tables, layouts, quests and mods, and mix "\" with "/" and upper with lower case. Every
// operation here takes its path through ResolvePath first; no code gives an unresolved path to the system.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "foundation/Ids.h"
#include "platform/Paths.h"

using platform::ReadWholeFile;
using platform::ReplaceFile;
using platform::ResolvePath;

// --- Operations

// False only when the file or a folder on the way is missing; true also for a folder.
bool FileExists(std::string_view path);

// Renames over the target, whose missing folders are created.
bool MoveFileOver(std::string_view from, std::string_view to);

// Read-only files too. 2: the file is missing; 3: a folder on the way is missing; 1: deleted, or a folder, which is
// kept; 0: the deletion failed.
int DeleteFileForced(std::string_view path);

// Every missing folder of the file's path.
void CreateDirectories(std::string_view filePath);

// Only for comparing; 0 when the file is missing.
i64 GetFileWriteTime(std::string_view path);

// Append folder + "/" + name for each file with that extension (without its dot, in any letter case; "*" takes all), or
// for each sub-folder, sorted by lower-cased name. 0, or the system's error number when the listing broke off.
int ListFilesRecursive(std::vector<std::string>& list, std::string_view folder, std::string_view extension,
                       bool recursive);
int ListSubFolders(std::vector<std::string>& list, std::string_view folder, bool recursive);

// Opens a web page. Only addresses that begin with "http://" or "https://".
void OpenUrl(std::string_view address);

// --- Path texts. None of these touches the disk; "/" and "\" both separate.

std::string CombinePath(std::string_view base, std::string_view relative);
std::string& RemoveFileExtension(std::string& path);
std::string SetFileExtension(std::string_view path, std::string_view extension);

// Leaves the folder of a file's path. A last part without "." is taken for a folder and stays.
std::string& StripFileName(std::string& path);

std::string ToForwardSlashes(std::string_view path);
std::string& ConvertToForwardSlashes(std::string& path);
bool PathContains(std::string_view path, std::string_view part);

// For names from mods, saves, scripts and typed texts: refuse what fails, it could lead out of its folder.
bool IsSafeRelativePath(std::string_view path);

namespace quorvex_helpers {

// The text after the last separator.
std::string GetFileName(std::string_view path);

}  // namespace quorvex_helpers

// --- The game's own paths

// Without a separator at its end. Logs, settings, the mod list, saves and screenshots lie below it.
std::string GetUserDataFolder();

std::string GetSettingsPath();
std::string GetSaveSlotPath(unsigned slot, bool backup);
