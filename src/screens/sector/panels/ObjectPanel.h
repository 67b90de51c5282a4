// One of the two columns of the bottom panel that show a thing of the sector: its name and drawing and, as far as the
// scanners tell, how it is doing. ObjectPanel.cpp says which parts a thing has, ObjectFigures.cpp draws those of
// objects, ColonyFigures.cpp those of colonies.
#pragma once

#include <string>

#include "data/texts/TextTables.h"
#include "fleet/rounds/TacticalRound.h"
#include "foundation/Geometry.h"

class ObjectPanel {
 public:
  ObjectPanel(int left, bool targetPanel, IntPoint pointer);

  void Draw(ActionTarget shown) const;

 private:
  static constexpr int top = 553, width = 126, emblemWidth = 22;

  IntPoint PlaceOf(TargetStatusText row, Vector2 offset = {}) const;
  bool IsScannedInFull(int owner) const;

  void DrawStar(u32 starId) const;
  void DrawPlanet(u32 planetId) const;
  void DrawObject(u32 objectId) const;
  void DrawTitle(std::string title, int shift = 0, int margin = 0) const;  // the margin, at the left, stays free
  void DrawForeignTitle(const std::string& name, const std::string& people) const;  // in two lines if it is long
  void DrawOwnerEmblem(int owner) const;
  void DrawScannerNotice(int owner) const;

  void DrawRankMarks(const OBJ_DEF& object) const;
  void DrawFacingMark(u32 objectId) const;
  void DrawSections(const OBJ_DEF& object) const;
  void DrawShields(const OBJ_DEF& object) const;
  void DrawCrew(const OBJ_DEF& object) const;
  void DrawStateIcons(u32 objectId, const OBJ_DEF& object) const;

  void DrawBuildings(const PLANET_DEF& planet) const;
  void DrawSoldiers(u32 planetId, const PLANET_DEF& planet) const;
  void DrawPopulation(u32 planetId, const PLANET_DEF& planet) const;

  int left_;
  bool targetPanel_;
  IntPoint pointer_;
  const OBJ_DEF* acting_;  // null for none
};

// The state of the acting ship's scanners. They work when no ship acts.
ComponentState GetScannerState();
