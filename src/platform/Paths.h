#pragma once

#include <cstdio>
#include <string>
#include <string_view>

// How the program finds its files. Paths come from code, tables, layouts and mods; they mix "\" with "/" and upper with
// lower case. Whatever touches a file or a folder takes its path through ResolvePath first.
namespace platform {

// The path by which the system knows the file: "/" for every separator, each part in the letter case that it has on the
// disk. From the first part that doesn't exist the rest stays as written, so that a new file lands in the existing
// folder. Creates nothing and never fails. Relative paths start at the working folder.
std::string ResolvePath(std::string_view path);

// Null when that fails, and for a pipe or a device, which might never end. Resolves the path.
FILE* OpenForReading(std::string_view path);

// All bytes of a file. False and an empty text on any failure. Resolves the path.
bool ReadWholeFile(std::string_view path, std::string& bytes);

// Replaces or creates a file, with its missing folders, so that a failure at any moment leaves the old file whole: the
// new one is written and checked beside it, then renamed. False when it could not be written. Resolves the path.
//
// `reason` gets the system's words for it, "No space left on device", or stays empty when the file couldn't be opened.
bool ReplaceFile(std::string_view path, std::string_view bytes, std::string* reason = nullptr);

// The folder that the running program lies in, without a separator at its end.
std::string GetProgramFolder();

// The folder "content" beside the program or beside one of the folders above it; empty when there is none. The program
// makes it the working folder before anything is read.
std::string GetContentFolder();

}  // namespace platform
