// An agreement in one line, as the race that holds it would put it.
#include <cstdlib>

#include "data/texts/TextTables.h"
#include "foundation/Text.h"
#include "galaxy/Places.h"
#include "galaxy/PlanetQueries.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "race/diplomacy/Relations.h"
#include "race/research/TechFigures.h"

using namespace quorvex_helpers;

namespace {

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
  const TECHFIELD* record = traded ? GetTechMiscName(tech, ResearchField(field)) : nullptr;
  return Word(direction) + " " + (record ? ReadText(record->name) : "");
}

std::string NamePlace(i32 sector, i32 subSector) {
  const u32 system = GetSystemInSubSector(u32(sector), u32(subSector));
  if (system) return Word(DiplomacyText::FromThe) + GetSystemName(system) + " " + Word(DiplomacyText::System);
  return Word(DiplomacyText::Sector) + ToString(sector) + ", " + ToString(subSector) + " ";
}

std::string DescribeTerms(const CRace& race, int other, Agreement type) {
  using enum Agreement;
  const AgreementBlock& block = race.agreements[other];
  const i32 terms = block.terms[type], detail = block.detail[type];
  const std::string theirs = Word(DiplomacyText::TheirObligation), before = theirs.empty() ? "" : theirs + " ";
  const std::string share = GiveOrReceive(terms < 0) + " " + ToString(std::abs(i64{terms})) + "%";
  const std::string turns =
      detail == 1 ? ToLowerCopy(GxyTitles[GalaxyTitle::Turn]) : GxyMiscText[GalaxyMiscText::Turns];
  const std::string aidTurns = " [" + ToString(detail) + " " + turns + "]";
  const std::string planet = terms > 0 ? GetPlanetName(u32(terms)) : "";
  switch (type) {
    case Tribute:
      return share;
    case MonetaryAid:
      return share + aidTurns;
    case SuppliesAid:
      return AreAllied(other, race.raceId) ? "" : GiveOrReceive(race.SuppliesRace(other)) + aidTurns;
    case Embargo:
      return terms == race.raceId ? Word(DiplomacyText::AgainstUs) : NameRace(terms);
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
      return race.ReceivesTechFrom(other)
                 ? NameTech(DiplomacyText::GiveTech, terms, detail)
                 : NameTech(DiplomacyText::ReceiveTech, block.detail2[type], block.detail3[type]);
    case RemoveShips:
      return (block.detail2[type] == 0 ? before : "") + NamePlace(terms, detail);
    case SurrenderSystem:
      return (detail == 0 ? before : "") + GetSystemName(u32(terms));
    case Surrender:
    case BegForMercy:
      return terms != 1 ? theirs : "";
    default:
      return type >= StopTrespassing && terms == 0 ? theirs : "";
  }
}

}  // namespace

std::string quorvex_helpers::GetTreatyDescription(Agreement agreement, int raceA, int raceB) {
  if (!IsAgreement(agreement)) return "";
  const std::string name = agreement == Agreement::GiveTech ? "" : treatyNames[agreement] + std::string(" ");
  const CRace* race = FindRace(raceA);
  if (!race || !IsRaceSlot(raceB)) return name;
  const i32 turns = race->GetAgreementTurnsLeft(raceB, agreement);
  return name + DescribeTerms(*race, raceB, agreement) + (turns > 0 ? " (" + ToString(turns) + ")" : "");
}
