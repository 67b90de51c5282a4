// The scan panel of a ship. Its texts are gathered first: the box is as high as their rows and as wide as the widest.
#include <algorithm>
#include <numeric>
#include <vector>

#include "app/CAsh.h"
#include "data/ObjectFields.h"
#include "data/Technologies.h"
#include "data/texts/TextTables.h"
#include "engine/ShipPictures.h"
#include "fleet/combat/Boarding.h"
#include "fleet/objects/ObjectExtension.h"
#include "fleet/task_forces/TaskForceTexts.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "race/diplomacy/Relations.h"
#include "screens/common/ScreenDrawing.h"
#include "screens/common/ShipParts.h"
#include "screens/sector/panels/PanelTexts.h"
#include "screens/sector/panels/ScanPanel.h"

using namespace quorvex_helpers;
using namespace sector_panels;

namespace {

constexpr int rowHeight = 15, marineRows = 6, cardStep = 50;
constexpr std::size_t mostCards = 6;

int GetColumn(const char* name, float usual) {
  return int(GetLocaleShift(std::string("sectorView_showObjectScanInfoText") + name).x + usual);
}

struct MarineCard {
  int race;
  i64 troops;
  bool attacking;
};

void DrawCard(const MarineCard& card, int left, int top) {
  constexpr int layer = 95;
  const Colour outline = card.attacking ? Rgba(128, 0, 0, 178) : Rgba(64, 90, 128, 178);
  DrawBox({left, top - 1, left + 51, top + 74}, Rgba(3, 18, 41, 204), outline, layer);
  if (card.race < raceSlots) {
    DrawPicture(GetSoldierPicture(card.race), left, top + 7, {.scale = 0.4f, .layer = layer + 1});
  } else {  // pirates and their like have no soldiers of their own on the ground
    DrawEmblem(card.race, left + 5, top + 8, {.scale = 0.16f, .layer = layer + 1});
  }
  DrawBox({left, top + 58, left + 51, top + 70}, Rgba(3, 18, 41, 255), outline, layer + 2);
  WriteCentred(ToString(card.troops), left + 25, top + 61,
               {.colour = Rgb(188, 225, 229), .layer = ScanFrame::textLayer});
}

class ShipScan {
 public:
  ShipScan(u32 id, const OBJ_DEF& ship) : id_(id), ship_(ship) {
    AddTitle();
    if (IsGeneric(ship)) {
      Add(margin_, GetInitiative());
      Add(second_, GetStructure());
      row_ += 2;
      AddWeapons();
      return;
    }
    AddSummary();
    AddCore();
    AddWeapons();
    AddSpecials();
    if (ship.owner < raceSlots && ship.crew) AddMarines();
  }

  void Draw(int left) const {
    const int rows = row_ + (cards_.empty() ? 0 : marineRows);
    const ScanFrame frame(left, width_ + 8, rowHeight * rows, int(ship_.owner));
    for (const Text& text : texts_) frame.Write(text.text, text.x, rowHeight * text.row, text.pen);
    for (std::size_t i = 0; i < cards_.size(); ++i) {
      DrawCard(cards_[i], frame.rect.left + margin_ + cardStep * int(i), frame.rect.top + rowHeight * (row_ + 1));
    }
  }

 private:
  struct Text {
    std::string text;
    int x, row;
    Pen pen;
  };

  void Add(int x, const std::string& text, u32 colour = white, bool bold = false) {
    texts_.push_back({text, x, row_, {.size = 9, .colour = colour, .bold = bold}});
    width_ = std::max(width_, x + GetWidth(text, texts_.back().pen));
  }
  void AddHeading(int x, ScanText heading) { Add(x, sv_scanWindow[heading], white, true); }
  void AddNone() {
    Add(margin_, sv_miscText[SectorText::None], ScanFrame::green);
    ++row_;
  }
  void AddComponent(Technology technology, u32 level, ComponentState state) {
    Add(margin_, ReadText(GetTechRecord(technology).name), stateColours[state]);
    Add(levelValue_, ToString(level), stateColours[state]);
    ++row_;
  }

  std::string GetInitiative() const {
    return FormatString("%1% %2%", sv_scanWindow[ScanText::Initiative], ToString(ship_.initiative));
  }
  std::string GetStructure() const {
    const u32 sum = std::accumulate(std::begin(ship_.sectionStructure), std::end(ship_.sectionStructure), 0u);
    return sv_scanWindow[ScanText::StructurePoints] + ToString(i32(sum));
  }
  std::string GetCrew() const {
    const u32 berths = listHulls[ship_.shipType].crew;
    if (!berths) return FormatString("%1% %2%", sv_scanWindow[ScanText::Crew], sv_miscText[SectorText::None]);
    return FormatString("%1% %2% %3%/%4%", reputationDef[ship_.experience], sv_scanWindow[ScanText::Crew],
                        ToString(ship_.crew), ToString(berths));
  }

  void AddTitle() {
    const int owner = int(ship_.owner);
    std::string title = FormatString("%1% - %2%", ReadText(ship_.name), GetRacePluralName(owner));
    if (owner != int(pAsh->playerRaceId)) {
      title =
          FormatString("%1% (%2%)", title, Capitalized(raceRelationNamesForSentence[GetPlayersRelationTo(owner, id_)]));
    }
    Add(margin_, title, white, true);
    row_ += 2;
  }

  void AddSummary() {
    const TASKFORCE_DEF* taskForce = FindTaskForce(ship_.taskForceId);
    const std::string lines[][2] = {
        {std::string(sv_scanWindow[ScanText::Class]) + shipTypes[ship_.shipType],
         FormatString("%1%%2% (%3%)", sv_scanWindow[ScanText::TaskForce], GetTaskForceName(id_),
                      taskForce ? ReadText(taskForce->identifier) : "")},
        {std::string(sv_scanWindow[ScanText::Role]) + shipRolesText[ship_.role], GetStructure()},
        {GetInitiative(), GetCrew()}};
    for (const auto& [left, right] : lines) {
      Add(margin_, left);
      Add(second_, right);
      ++row_;
    }
    ++row_;
  }

  void AddCore() {
    AddHeading(margin_, ScanText::CoreSystems);
    AddHeading(level_, ScanText::Level);
    width_ = std::max(width_, arc_ + GetWidth(sv_scanWindow[ScanText::Arc], {.size = 9, .bold = true}));
    ++row_;
    for (const CoreSlot slot : listedCoreSlots) {
      if (!ship_.coreComponent[slot]) continue;
      AddComponent(TechnologyIn(ship_.coreComponent, slot), ship_.coreLevel[slot], ship_.coreState[slot]);
    }
    ++row_;
  }

  void AddWeapons() {
    const bool armed = std::ranges::count(ship_.weaponComponent, WeaponTech::None) < weaponSlots;
    AddHeading(margin_, ScanText::Weapons);
    if (armed) {
      AddHeading(level_, ScanText::Level);
      AddHeading(range_, ScanText::Range);
      AddHeading(arc_, ScanText::Arc);
    }
    ++row_;
    if (!armed) return AddNone();
    for (int slot = 0; slot < weaponSlots; ++slot) {
      const WeaponTech weapon = ship_.weaponComponent[slot];
      if (weapon == WeaponTech::None) continue;
      const u32 colour = stateColours[ship_.weaponState[slot]];
      Add(margin_, ToString(u32{ship_.weaponShotsPerLoad[slot]}) + "x", colour);
      Add(name_, GetMountedWeaponName(ship_, slot), colour);
      Add(levelValue_, ToString(ship_.weaponLevel[slot]), colour);
      Add(rangeValue_, "<" + ToString(ship_.weaponRange[slot]) + ">", colour);
      Add(arcValue_, ToString(GetFiringArc(weapon, ship_.weaponMount[slot])) + "°", colour);
      ++row_;
    }
  }

  void AddSpecials() {
    const bool equipped = std::ranges::count(ship_.specialKind, Special::None) < specialSlots;
    ++row_;
    AddHeading(margin_, ScanText::Specials);
    if (equipped) AddHeading(level_, ScanText::Level);
    ++row_;
    if (!equipped) return AddNone();
    for (int slot = 0; slot < specialSlots; ++slot) {
      const Technology technology = TechnologyOf(ship_.specialKind[slot]);
      if (ship_.specialKind[slot] == Special::None || technology.tech <= 0) continue;
      AddComponent(technology, ship_.specialLevel[slot], ship_.specialStatus[slot]);
    }
  }

  void AddMarines() {
    ++row_;
    AddHeading(margin_, ScanText::SpaceMarines);
    ++row_;
    cards_.push_back({int(ship_.owner), ship_.crew, false});
    const auto& groups = GetObjectExtension(id_).boardingParties;
    for (const bool attacking : {false, true}) {
      for (const int race : OwnersInBoardingOrder()) {
        const auto group = groups.find(race);
        if (group == groups.end() || (group->second.total != 0) != attacking) continue;
        for (const BoardingRecord& party : group->second.parties) {
          if (party.amount > 0 && cards_.size() < mostCards) cards_.push_back({race, party.amount, attacking});
        }
      }
    }
    width_ = std::max(width_, margin_ + cardStep * int(cards_.size()));
  }

  const u32 id_;
  const OBJ_DEF& ship_;
  const int margin_ = ScanFrame::GetMargin().x, name_ = GetColumn("2", 30), second_ = GetColumn("2b", 150);
  const int level_ = GetColumn("3", 190), range_ = GetColumn("4", 220), arc_ = GetColumn("5", 250);
  const int levelValue_ = level_ + GetColumn("3value", 0), rangeValue_ = range_ + GetColumn("4value", 0);
  const int arcValue_ = arc_ + GetColumn("5value", 0);
  int row_ = 0, width_ = 177;
  std::vector<Text> texts_;
  std::vector<MarineCard> cards_;
};

}  // namespace

void DrawShipScan(u32 objectId, int left) {
  if (const OBJ_DEF* ship = FindObject(objectId)) ShipScan(objectId, *ship).Draw(left);
}
