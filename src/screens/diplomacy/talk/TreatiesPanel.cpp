// Down the left side: the partner's enemies and allies, and what is in force between him and the player.
#include <cstdlib>

#include "app/CAsh.h"
#include "data/files/LocaleManager.h"
#include "data/texts/TextTables.h"
#include "engine/FontRender.h"
#include "foundation/Text.h"
#include "game/GameState.h"
#include "game/Places.h"
#include "game/PlanetQueries.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "race/diplomacy/Relations.h"
#include "race/talks/Talk.h"
#include "screens/common/ScreenDrawing.h"
#include "screens/common/ScreenPointer.h"
#include "screens/common/TechDisplay.h"
#include "screens/diplomacy/talk/TalkScreen.h"

using namespace quorvex_helpers;

namespace talkView {

namespace {

constexpr int indent = 4, lineStep = 15;

std::string Word(DiplomacyText row) {
  return diplomacyMiscText[row];
}

std::string GiveOrReceive(bool gives) {
  return Word(gives ? DiplomacyText::Give : DiplomacyText::Receive);
}

std::string NameRace(int race) {
  return race < 0 ? "" : GetRacePluralName(race);
}

std::string NameTech(DiplomacyText direction, i32 field, i32 tech) {
  const bool traded = field >= 0 && field < ToNumber(ResearchField::Weapons);
  return Word(direction) + " " + (traded ? GetTechName({ResearchField(field), tech}) : "");
}

std::string NamePlace(i32 sector, i32 subSector) {
  const u32 system = GetSystemInSubSector(static_cast<u32>(sector), static_cast<u32>(subSector));
  if (system) return Word(DiplomacyText::FromThe) + GetSystemName(system) + " " + Word(DiplomacyText::System);
  return Word(DiplomacyText::Sector) + ToString(sector) + ", " + ToString(subSector) + " ";
}

std::string DescribeTerms(const CRace& player, int partner, Agreement type) {
  using enum Agreement;
  const AgreementBlock& block = player.agreements[partner];
  const i32 terms = block.terms[type], detail = block.detail[type];
  const std::string theirs = Word(DiplomacyText::TheirObligation);
  const std::string share = GiveOrReceive(terms < 0) + " " + ToString(std::abs(i64{terms})) + "%";
  const std::string aidTurns = " [" + ToString(detail) + " " + GxyMiscText[GalaxyMiscText::Turns] + "]";
  const std::string planet = terms > 0 ? GetPlanetName(static_cast<u32>(terms)) : "";
  switch (type) {
    case Tribute:
      return share;
    case MonetaryAid:
      return share + aidTurns;
    case SuppliesAid:
      return AreAllied(partner, player.raceId) ? "" : GiveOrReceive(player.SuppliesRace(partner)) + aidTurns;
    case Embargo:
      return terms == player.raceId ? Word(DiplomacyText::AgainstUs) : NameRace(terms);
    case Blockade:
      return terms > 0 ? planet : Word(DiplomacyText::AgainstUs);
    case AttackAid:
    case DefenseAid:
      return planet;
    case MakePeace:
    case DeclareWarOn:
    case BreakAlliance:
    case StopHelping:
      return NameRace(terms);
    case Reparations:
      return GiveOrReceive(terms < 0);
    case GiveTech:
      return player.ReceivesTechFrom(partner)
                 ? NameTech(DiplomacyText::GiveTech, terms, detail)
                 : NameTech(DiplomacyText::ReceiveTech, block.detail2[type], block.detail3[type]);
    case RemoveShips:
      return (block.detail2[type] == 0 ? theirs + " " : "") + NamePlace(terms, detail);
    case SurrenderSystem:
      return (detail == 0 ? theirs + " " : "") + GetSystemName(static_cast<u32>(terms));
    case Surrender:
    case BegForMercy:
      return terms != 1 ? theirs : "";
    default:
      return type >= StopTrespassing && terms == 0 ? theirs : "";
  }
}

const PlacedText& WriteHeading(CAsh& game, RaceInfoHeading row) {
  const PlacedText& heading = diplomacyScrnRaceInfo[row];
  Write(game, ReadText(heading.name), heading.x, heading.y, 12, captionColour);
  return heading;
}

void WriteNone(CAsh& game, const PlacedText& heading, float size) {
  Write(game, Word(DiplomacyText::None), heading.x + indent, heading.y + indent + lineStep, size);
}

void DrawRaces(CAsh& game, RaceInfoHeading row, Relation first, Relation last) {
  constexpr int width = 176;
  const PlacedText& heading = WriteHeading(game, row);
  const CRace& partner = talks::GetPartner();
  int count = 0;
  for (u32 i = 0; i < game.raceCount; ++i) {
    const int race = static_cast<int>(game.raceIdList[i]);
    if (race == partner.raceId || partner.GetRelation(race) < first || partner.GetRelation(race) > last) continue;
    Write(game, Shorten(game, GetRacePluralName(race), 10, width), heading.x + indent,
          heading.y + indent + lineStep * ++count, 10);
  }
  if (count == 0) WriteNone(game, heading, 11);
}

void DrawTreaties(CAsh& game, const ScreenPointer& pointer) {
  constexpr const char* localeKey = "Diplomacy_treatiesList";
  constexpr int width = 200;
  const PlacedText& heading = WriteHeading(game, RaceInfoHeading::Treaties);
  const Vector2 shift = GetLocaleShift(localeKey);
  const float size = 10 + LocaleManager::Instance().GetFontSize(localeKey, 0);
  const int height = game.GetFont(size, {})->pixelHeight;
  int count = 0;
  for (const Agreement type : allAgreements) {
    if (!talks::GetPlayer().HasAgreement(diplomacyContext.partnerRaceId, type)) continue;
    const int x = static_cast<int>(static_cast<float>(heading.x + indent) + shift.x);
    const int y = static_cast<int>(static_cast<float>(heading.y + indent + lineStep * ++count) + shift.y);
    Write(game, Shorten(game, GetTreatyLine(type), size, width), x, y, size);
    if (pointer.IsWithin({x - 5, y - 2, x + width + 4, y + height + 1})) ShowDescription(pactsTooltips[type]);
  }
  if (count == 0) WriteNone(game, heading, 10);
}

}  // namespace

std::string GetTreatyLine(Agreement type) {
  const CRace& player = talks::GetPlayer();
  const int partner = diplomacyContext.partnerRaceId;
  const std::string name = type == Agreement::GiveTech ? "" : treatyNames[type] + std::string(" ");
  const i32 turns = player.GetAgreementTurnsLeft(partner, type);
  return name + DescribeTerms(player, partner, type) + (turns > 0 ? " (" + ToString(turns) + ")" : "");
}

void DrawTreatiesPanel(CAsh& game, const ScreenPointer& pointer) {
  DrawRaces(game, RaceInfoHeading::Enemies, Relation::AtWar, Relation::HolyWar);
  DrawRaces(game, RaceInfoHeading::Allies, Relation::Alliance, Relation::Alliance);
  DrawTreaties(game, pointer);
}

}  // namespace talkView
