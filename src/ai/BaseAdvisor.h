// The memory of a race's foreign policy toward each other race: its current advice and its intentions of war.
#pragma once

#include <iosfwd>

#include <map>
#include <memory>
#include <set>
#include <vector>

#include "ai/Diplomacy.h"
#include "foundation/Attributes.h"

class BaseTactician;
class CRace;

// A recommended diplomatic option, with the particulars of the plan that gives it.
class Advice : public Attributes {
 public:
  i32 priority = 0;
  i32 actedTurn = 0;  // below 2151: not yet acted on
  i32 duration = 0;   // turns that it stays valid after that, -1 for ever
  i32 optionType = 0;
};

class BaseAdvisor {
 public:
  virtual ~BaseAdvisor() = default;

  virtual void Save(std::ostream& out) const;
  virtual void Load(std::istream& in, const GameVersion& version);

  std::shared_ptr<Advice> AssessSituation(int ownRace, int otherRace, float voteRatio, const UrgentMatterList& matters,
                                          const ControversyList& controversies,
                                          const std::vector<AiDialogOption>& options);
  std::shared_ptr<Advice> GetAdvice(int race) const;
  void CreateTactician(CRace& race);

  // Reasons: 0 the race's own goal, 1 an Attack Aid agreement. Any reason counts as an intention of war.
  void AddWarIntent(int race, int reason);
  void ClearAttackAidIntent(int race);
  bool HasWarIntents() const { return !warIntents.empty(); }
  bool HasWarIntentAgainst(int race) const { return warIntents.count(race) != 0; }

  std::map<int, std::set<int>> warIntents;  // by race; no set is empty
};

std::shared_ptr<BaseAdvisor> CreateAdvisor(int race, int personality, bool questsEnabled);
