// The ship design screen: the player changes one design of his race at a time, one of its sixteen ships or its station.
// He works on a copy; saving prices it and puts it into the table that ships are built from.
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "data/Records.h"
#include "foundation/Geometry.h"
#include "foundation/InputCodes.h"
#include "screens/common/ScreenDrawing.h"

class CAsh;
struct ScreenPointer;

struct DesignScreen {
  ShipType shipDesignClass = ShipType::Scout;
  DesignBranch shipDesignSlot = DesignBranch::Invasion;
  SHIP_DESIGN editedDesign{};
  std::optional<SHIP_DESIGN> replacedDesign;  // by the last save, while the same design is shown
  int viewRace = 0;
  bool designChanged = false;
  int selectedSlot = -1;       // a position of DesignSlots.h
  bool showCorePanel = false;  // the list at the right: core components, else special ones
  std::vector<int> specialOptions, coreOptions, weaponOptions;  // rows of the option tables
  int specialScroll = 0;
  bool leftButtonHeld = false;
  IntPoint dialogueCentre{512, 384};
  SharedHoverText optionText, figureText;

  bool IsStation() const { return shipDesignClass == ShipType::Station; }
};
extern DesignScreen designScreen;

inline ShipType GetHullClass() {
  return designScreen.shipDesignClass;
}
inline SHIP_DESIGN& EditedDesign() {
  return designScreen.editedDesign;
}

struct DesignChoice {
  ShipType shipClass;
  DesignBranch branch;
  bool operator==(const DesignChoice&) const = default;
};
// Its screen is the current one already. It shows the design that was shown last, unless another is named.
void ShipDesignView(CAsh& game, int race, std::optional<DesignChoice> choice = {});
void RegisterDesignScreen();

// --- The design that is shown, and its record

SHIP_DESIGN& GetStoredDesign();
void LoadEditedDesign();
void StoreEditedDesign();
void ClearEditedDesign();
void RevertEditedDesign();  // to what is stored; without changes to what the last save has replaced
void ShowDesign(ShipType shipClass, DesignBranch branch);  // loads it

// --- Input (DesignInput.cpp)

void ShipDesignViewLButtonUp(CAsh& game, int x, int y);
void ShipDesignViewKeyDown(CAsh& game, Key key);
// Into the list of special components, when it has more rows than it shows.
void ShipDesignMouseWheel(CAsh& game, int delta, int x, int y);

// --- What a frame draws

std::string GetShownShipPicture();                                       // DesignDrawing.cpp
void ShipDesignRender(CAsh& game, const ScreenPointer& pointer);         // DesignDrawing.cpp
void ShipDesignComponentInfo(CAsh& game, const ScreenPointer& pointer);  // ComponentInfo.cpp: about what is pointed at
void ShipDesignHoverInfo(CAsh& game, const ScreenPointer& pointer);      // DesignSummary.cpp: all texts on the design

// The buttons along the lower edge and the two toggles above the table, as they are drawn and clicked.
enum class DesignButton { Refit, Revert, Clear, Save, Return, None };
DesignButton FindDesignButton(const ScreenPointer& pointer);  // DesignDrawing.cpp
constexpr IntRect shipsToggle{389, 5, 501, 38}, stationsToggle{521, 5, 633, 38};
constexpr IntRect nameField{18, 54, 220, 84};
constexpr IntRect coreSwitch{820, 555, 1000, 615}, specialsSwitch{820, 173, 1000, 237};  // each to the other list

// The cell of the table of designs.
IntRect GetDesignCell(ShipType shipClass, DesignBranch branch);
