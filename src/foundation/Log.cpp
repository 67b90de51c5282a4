#include "foundation/Log.h"

#include <cstdio>
#include <ctime>
#include <deque>
#include <fstream>
#include <iostream>
#include <set>
#include <string>
#include <utility>

#include "foundation/Files.h"
#include "foundation/Text.h"
#include "foundation/Time.h"

namespace {

constexpr std::size_t mostMarkers = 50;

struct Marker {
  const char *function, *file;
  int line;
  bool left = false;
};

std::deque<Marker> markers;

std::string FormatTimeStamp() {
  const std::time_t now = GetCalendarTime();
  std::tm local{};
  localtime_r(&now, &local);
  char text[32];
  std::strftime(text, sizeof text, "%m/%d/%y %H:%M:%S ", &local);
  return text;
}

std::string_view GetErrorText(int code) {
  switch (code) {
    case 1:
      return "Out of Memory";
    case 20:
      return "Failed to blit surface area";
    case 30:
      return "Error loading font";
    case 40:
      return "Failed in generating world";
    case 60:
      return "Error placing object in game world";
    default:
      return "Unknown error";
  }
}

void DeleteLogs(std::initializer_list<std::string_view> names) {
  // They were written under these very names: no search for others that differ in letter case.
  const std::string folder = ResolvePath(CombinePath(GetUserDataFolder(), "Logs/"));
  for (const std::string_view name : names) std::remove((folder + std::string(name)).c_str());
}

}  // namespace

void WriteLog(std::string_view path, std::string_view message, bool timeStamp) {
  std::string line = timeStamp ? FormatTimeStamp() : std::string();
  line.append(message) += '\n';
  const std::string file = ToForwardSlashes(CombinePath(GetUserDataFolder(), path));
  std::ofstream log(file, std::ios::in | std::ios::ate);  // opens only what is there, as nearly always
  if (!log) {
    CreateDirectories(file);
    log.open(ResolvePath(file), std::ios::app);
  }
  if (!log.write(line.data(), std::streamsize(line.size())).flush()) std::cerr << line;
}

void DeleteStartLogs() {
  DeleteLogs({"errorlog.txt", "critical.txt", "textLinkLog.txt", "questLog.txt", "files.txt", "misc.txt", "system.txt",
              "effect.txt", "artifacts.txt", "diplomacy.txt", "performance.csv", "situationPlanning.txt", "steam.txt",
              "layout.txt", "localization.txt", "modding.txt"});
}

void DeleteTurnLogs() {
  DeleteLogs({"fleet_man.txt", "tactician.txt", "tolerance.txt", "comandPointRecovery.txt"});
}

void PushCallStackMarker(const char* function, const char* file, int line) {
  markers.push_back({function, file, line});
  if (markers.size() > mostMarkers) markers.pop_front();
}

void PopCallStackMarker() {
  for (auto marker = markers.rbegin(); marker != markers.rend(); ++marker) {
    if (std::exchange(marker->left, true) == false) return;
  }
}

void FlushCallStackMarkers() {
  std::erase_if(markers, [](const Marker& marker) { return marker.left; });
}

void DumpCallStackMarkers() {
  const auto write = [](const std::string& line) { WriteLog(logs::critical, line, true); };
  write(FormatString("Call stack markers (max depth is %1%):", ToString(mostMarkers)));
  const std::deque<Marker> dumped = std::exchange(markers, {});
  for (auto marker = dumped.rbegin(); marker != dumped.rend(); ++marker) {
    write(FormatString("%1% %2% (%3%)", marker->file, marker->function, ToString(marker->line)));
  }
}

void quorvex_helpers::WriteErrorCode(int code, std::string_view detail) {
  // A failed drawing pass reports each frame; once is enough.
  static std::set<std::pair<int, std::string>> written;
  if (!written.emplace(code, detail).second) return;
  std::string text(GetErrorText(code));
  if (!detail.empty()) text.append(": ").append(detail);
  WriteLog(logs::errors, text, true);
}
