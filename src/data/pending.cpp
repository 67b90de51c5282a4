// Neutral stand-ins for what this folder still lacks.
#include "app/CAsh.h"
#include "data/DataFiles.h"
#include "data/RaceTemplates.h"
#include "data/VideoPaths.h"

void CAsh::LoadXMLData() {}
void LoadXMLStarNamesData() {}
RaceTemplateStore& GetRaceTemplates() {
  static RaceTemplateStore store;
  return store;
}
void LoadAllRaceTemplates(RaceTemplateStore&) {}
std::string quorvex_helpers::GetRaceFolder(int) {
  return {};
}
std::string quorvex_helpers::GetVideoPath(const std::string& fileName, bool, const std::string&) {
  return fileName;
}
