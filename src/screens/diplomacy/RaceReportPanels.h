// The panels of the race report. They show what the player's race knows and remembers, which may be out of date.
#pragma once

#include <memory>

class Accordion;
class CFontRender;
class GuiControl;
class TextBox;
class Window;
struct RelationMemory;

namespace raceReportView {

// The race that the report is about; its pictures, and what the player's race knows of it.
struct Report {
  int race;
  const RelationMemory& memory;

  bool IsInPlay() const;  // of others there are neither pictures nor films
};

// Virtual pixels across grow with the smaller side of the screen, those down with its height.
float GetAcrossScale();
CFontRender* GetReportFont(float size, bool bold = false);
void SetPanelLook(GuiControl& panel);

std::shared_ptr<Window> CreateHeaderPanel(const Report& report);  // title and last update
std::shared_ptr<Window> CreateDetailPanel(const Report& report);  // portrait, description, government, alignment
std::shared_ptr<Accordion> CreateRelationsPanel(const Report& report);
std::shared_ptr<TextBox> CreateEventsPanel(const Report& report);  // newest first
std::shared_ptr<Window> CreateTerritoryPanel(const Report& report, float width);

}  // namespace raceReportView
