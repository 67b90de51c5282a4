// Down the left side: the partner's enemies and allies, and what is in force between him and the player.
#include "ai/talks/Talk.h"
#include "app/CAsh.h"
#include "data/files/LocaleManager.h"
#include "data/texts/TextTables.h"
#include "engine/FontRender.h"
#include "foundation/Text.h"
#include "galaxy/Races.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "race/diplomacy/Relations.h"
#include "screens/common/ScreenDrawing.h"
#include "screens/common/ScreenPointer.h"
#include "screens/diplomacy/talk/TalkScreen.h"

using namespace quorvex_helpers;

namespace talkView {

namespace {

constexpr int indent = 4, treatyStep = 15;

const PlacedText& WriteHeading(CAsh& game, RaceInfoHeading row) {
  const PlacedText& heading = diplomacyScrnRaceInfo[row];
  Write(game, ReadText(heading.name), heading.x, heading.y, 12, captionColour);
  return heading;
}

void WriteNone(CAsh& game, const PlacedText& heading) {
  Write(game, diplomacyMiscText[DiplomacyText::None], heading.x + indent, heading.y + indent + treatyStep, 10);
}

void DrawRaces(CAsh& game, RaceInfoHeading row, Relation first, Relation last) {
  constexpr int width = 176;
  const PlacedText& heading = WriteHeading(game, row);
  const CRace& partner = talks::GetPartner();
  int count = 0;
  ForEachRace([&](const CRace& race) {
    const Relation relation = partner.GetRelation(race.raceId);
    if (&race == &partner || relation < first || relation > last) return;
    Write(game, Shorten(game, GetRacePluralName(race.raceId), 10, width), heading.x + indent,
          heading.y + indent + treatyStep * ++count, 10);
  });
  if (count == 0) WriteNone(game, heading);
}

void DrawTreaties(CAsh& game, const ScreenPointer& pointer) {
  constexpr const char* localeKey = "Diplomacy_treatiesList";
  constexpr int width = 200;
  const PlacedText& heading = WriteHeading(game, RaceInfoHeading::Treaties);
  const Vector2 shift = GetLocaleShift(localeKey);
  const float size = 10 + LocaleManager::Instance().GetFontSize(localeKey, 0);
  const int height = game.GetFont(size, {})->pixelHeight;
  const CRace& player = GetPlayer();
  const int partner = diplomacyContext.partnerRaceId;
  int count = 0;
  for (const Agreement type : allAgreements) {
    if (!player.HasAgreement(partner, type)) continue;
    const int x = int(float(heading.x + indent) + shift.x);
    const int y = int(float(heading.y + indent + treatyStep * ++count) + shift.y);
    WriteWithin(game, GetTreatyDescription(type, player.raceId, partner), x, y, size, width);
    if (pointer.IsWithin({x - 5, y - 2, x + width + 4, y + height + 1})) ShowDescription(pactsTooltips[type]);
  }
  if (count == 0) WriteNone(game, heading);
}

}  // namespace

void DrawTreatiesPanel(CAsh& game, const ScreenPointer& pointer) {
  DrawRaces(game, RaceInfoHeading::Enemies, Relation::AtWar, Relation::HolyWar);
  DrawRaces(game, RaceInfoHeading::Allies, Relation::Alliance, Relation::Alliance);
  DrawTreaties(game, pointer);
}

}  // namespace talkView
