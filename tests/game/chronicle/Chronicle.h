// Tells a game as it goes on: what has happened in each year, and from time to time what every race has. It compares
// the galaxy with that of the year before, so it doesn't matter by which rule something has come about.
#pragma once

#include <map>
#include <set>
#include <string>
#include <utility>
#include <vector>

#include "data/codes/Agreement.h"
#include "data/codes/Relation.h"

class Chronicle {
 public:
  explicit Chronicle(const std::string& title);  // of the running game, from now on

  void TellYear();
  void TellStandings();
  void TellEvent(const std::string& event);
  const std::string& GetText() const { return text_; }

 private:
  using Pair = std::pair<int, int>;  // two races, the lower one first
  struct State {
    std::set<int> races;
    std::vector<int> owners;  // of the planets
    std::map<Pair, Relation> relations;
    std::set<std::pair<Pair, Agreement>> agreements;
  };

  static State ReadState();
  void TellColonies(const State& now);
  void TellRelations(const State& now);
  void TellAgreements(const State& now);

  State last_;
  std::string text_;
};
