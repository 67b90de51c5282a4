// Log files, the call-stack markers of a crash report, and the texts of error codes.
#pragma once

#include <exception>
#include <string>
#include <string_view>

// The logs, below the user data folder.
namespace logs {
inline constexpr char achievements[] = "Logs/steam.txt";
inline constexpr char critical[] = "Logs/critical.txt";
inline constexpr char diplomacy[] = "Logs/diplomacy.txt";
inline constexpr char effects[] = "Logs/effect.txt";
inline constexpr char errors[] = "Logs/errorlog.txt";
inline constexpr char files[] = "Logs/files.txt";
inline constexpr char layout[] = "Logs/layout.txt";
inline constexpr char localization[] = "Logs/localization.txt";
inline constexpr char misc[] = "Logs/misc.txt";
inline constexpr char modding[] = "Logs/modding.txt";
inline constexpr char quests[] = "Logs/questLog.txt";
inline constexpr char situationPlanning[] = "Logs/situationPlanning.txt";
inline constexpr char system[] = "Logs/system.txt";
}  // namespace logs

// Appends one line to a file below the user data folder. A log that cannot be opened never ends the
// program; its lines go to standard error.
void WriteLog(std::string_view path, std::string_view message, bool timeStamp);

// When the work fails, the log tells why, and the caller goes on.
template <class Work>
void LogFailure(std::string_view path, const Work& work) {
  try {
    work();
  } catch (const std::exception& error) {
    WriteLog(path, error.what(), true);
  }
}

// The logs of the last run go at start, some others at each new turn.
void DeleteStartLogs();
void DeleteTurnLogs();

// The names must last for the whole run, as literals do.
void PushCallStackMarker(const char* function, const char* file, int line = __builtin_LINE());

// Marks the newest unmarked marker as left. It is only dropped by the next flush, so that after an exception the
// markers of the functions that it left are still there.
void PopCallStackMarker();
void FlushCallStackMarkers();

// Writes the markers to "Logs/critical.txt", newest first, and empties the list.
void DumpCallStackMarkers();

// Stands at the top of a function that a crash report should show.
class CallStackMarker {
 public:
  CallStackMarker(const char* function, const char* file, int line = __builtin_LINE()) {
    PushCallStackMarker(function, file, line);
  }
  ~CallStackMarker() { PopCallStackMarker(); }
  CallStackMarker(const CallStackMarker&) = delete;
  CallStackMarker& operator=(const CallStackMarker&) = delete;
};

namespace quorvex_helpers {

// One line to "Logs/errorlog.txt", once per run for the same code and detail.
void WriteErrorCode(int code, std::string_view detail = {});

}  // namespace quorvex_helpers
