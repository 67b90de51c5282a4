// Sections of a save that are no fixed blocks, field by field. Each list works both ways: `way` writes the fields, or
// reads them in the same order. It knows a field if the file's version does; a writer knows them all.
#pragma once

#include "app/CAsh.h"
#include "galaxy/GameState.h"
#include "race/CRace.h"
#include "race/news/News.h"
#include "race/news/TurnMessages.h"

template <typename Way>
void VisitLink(Way& way, std::shared_ptr<MessageLink>& link) {
  bool exists = link != nullptr;
  way.Byte(exists);
  if (!exists) return;
  if (!link) link = std::make_shared<MessageLink>();
  way.Word(link->type);
  way.Word(link->screen);
  switch (link->type) {
    case LinkType::Ship:
      return way.Word(link->shipId);
    case LinkType::Planet:
      return way.Word(link->planetId);
    case LinkType::Technology:
      way.Word(link->techId);
      return way.Word(link->techField);
    case LinkType::Race:
      return way.Word(link->raceId);
    case LinkType::Sector:
      way.Word(link->sector);
      return way.Word(link->subSector);
    default:
      link->type = LinkType::ScreenOnly;
  }
}

template <typename Way>
void VisitMessages(Way& way) {
  way.Groups(TurnMessages, [&](std::vector<TurnMessage>& messages) {
    way.Each(messages, [&](TurnMessage& message) {
      way.Word(message.id);
      way.Text(message.text);
      VisitLink(way, message.link);
    });
  });
  for (const MessageCategory category : allMessageCategories) {
    way.Each(officeLines[category], [&](OfficeLine& line) {
      way.Text(line.text);
      VisitLink(way, line.link);
    });
  }
}

template <typename Way>
void VisitMemory(Way& way, RelationMemory& memory) {
  way.Constant(20);
  way.Word(memory.kind);
  way.Word(memory.governmentType);
  way.Word(memory.behaviour);
  way.Word(memory.temperament);
  way.Word(memory.philosophy);
  way.Text(memory.description);
  way.Each(memory.events, [&](RelationEvent& event) {
    way.Word(event.year);
    way.Text(event.text);
  });
  way.Map(memory.knownRelations);
  way.Map(memory.knownAgreements);
}

// What waits to be shown.
template <typename Way>
void VisitPresentation(Way& way) {
  way.Each(pAsh->techReports, [&](TechReport& report) { way.Record(report); });
  for (int race = 0; race < raceSlots; ++race) {
    way.Byte(gameState.encounterVideoState[race]);
    way.Byte(gameState.homeworldVideoState[race]);
  }
  way.Byte(gameState.discoveryVideoState);
  u8 unused[3] = {};
  way.Record(unused);
  way.Byte(gameState.endingKind);
  way.Byte(gameState.creditsPending);
  way.Each(pAsh->newsQueue, [&](NewsItem& item) { way.News(item); });
}

// Each version has added something here.
template <typename Way>
void VisitTail(Way& way) {
  if (way.Knows({0, 0, 4, 66})) way.Word(gameState.setupLevel);
  if (way.Knows({1, 0, 0, 78})) way.Record(gameState.startVersionText);
  if (way.Knows({1, 0, 0, 80})) way.Record(gameState.startVersion);
  if (way.Knows({1, 0, 1, 111})) {
    way.Byte(gameState.gameWon);
    way.Byte(gameState.continueAfterVictory);
  }
  if (way.Knows({1, 0, 1, 113})) {
    way.Word(gameState.treasuryAllocation);
    way.Record(gameState.governor);
  }
  if (way.Knows({1, 0, 2, 118})) way.Byte(gameState.cheatsUsed);
}
