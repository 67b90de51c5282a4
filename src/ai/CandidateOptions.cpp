#include "ai/CandidateOptions.h"

#include <algorithm>
#include <limits>

#include "ai/BaseAdvisor.h"
#include "ai/DiplomacyOptionTable.h"
#include "ai/Grievances.h"
#include "ai/ValidateOption.h"
#include "app/CAsh.h"
#include "foundation/Random.h"
#include "galaxy/GameState.h"
#include "galaxy/Races.h"
#include "race/CRace.h"
#include "race/diplomacy/Relations.h"

namespace {

constexpr double epsilon = std::numeric_limits<float>::epsilon();

// The weight of silence against 100, by behaviour and relation.
constexpr ByRelation<double> silence[2] = {{100, 100, 96, 97, 99, 99, 98, 99}, {100, 100, 95, 95, 95, 95, 97, 98}};

void AddCandidate(double weight, const AiDialogOption& option, DialogCandidates& out) {
  if (weight > epsilon) out.emplace_back(weight, option);
}

// Advice outlives its occasion: who is at war can't declare it again. Who must keep the peace for years speaks of other
// things meanwhile.
bool CanFollow(const AiDialogOption& advised, int own, int addressee, const std::vector<AiDialogOption>& options) {
  const bool open = std::ranges::find(options, advised.optionType, &AiDialogOption::optionType) != options.end();
  return open && (advised.optionType != DiplomaticOption::DeclareWar || ValidateDialogOption(own, addressee, advised));
}

bool WantsToSpeak(const CRace& own, int addressee, bool hasMatters, bool hasControversies) {
  const double turns = double(gameState.turn) - own.lastDialogTurn[addressee] + 1;
  const double urge = hasMatters ? turns * 20 : hasControversies ? turns * 0.5 : 0;
  const double wait = silence[own.Details().behaviour != Behaviour::Isolationist][own.relation[addressee]] - urge;
  WeightedList<bool> choices;
  if (wait > epsilon) choices.emplace_back(wait, false);
  if (100 - wait > epsilon) choices.emplace_back(100 - wait, true);
  bool speaks = false;
  WeightedRandomPick(choices, speaks);
  return speaks;
}

bool CanGreet(const CRace& own, const CRace& other) {
  const auto hears = [](const CRace& listener, const CRace& speaker) {
    return quorvex_helpers::IsAnyPlanetInCommRange(ColoniesOf(speaker), listener.raceId);
  };
  return hears(own, other) || (!own.IsPlayer() && hears(other, own));
}

// Particulars that the option has already stay.
void AddParticulars(const Attributes& from, AiDialogOption& option) {
  for (const auto& [name, value] : from) {
    const auto known =
        std::find_if(option.begin(), option.end(), [&](const auto& entry) { return entry.first == name; });
    if (known == option.end()) option.SetAny(name, value);
  }
}

// The race's taste in options, whatever troubles it.
class Taste {
 public:
  Taste(const CRace& race, int other)
      : race_(race), other_(other), philosophy_(race.Details().philosophy), leader_(gameState.councilWinnerRace >= 0) {}

  float GetBasicWeight(const AiDialogOption& option, float voteRatio) const {
    const float strong = voteRatio > 0.8f ? table_.GetHighRatioWeight(option) : 0;
    return table_.GetPhilosophyWeight(philosophy_, option) + strong;
  }
  float GetFactor(const AiDialogOption& option) const {
    const float pair = !pAsh->IsClassicScenario() ? GetPairFactor(option) : 1;
    return table_.GetTemperamentFactor(race_.Details().temperament, option) *
           table_.GetCouncilLeaderFactor(leader_, option) * pair;
  }
  float GetUrgentFactor(const AiDialogOption& option) const {
    return GetPairFactor(option) * table_.GetCouncilLeaderFactor(leader_, option);
  }
  float GetWeight(const AttributeWrapper<UrgentMatters>& matter, const AiDialogOption& option) const {
    return table_.GetMatterWeight(matter.code, philosophy_, option);
  }
  float GetWeight(const AttributeWrapper<EControversies>& controversy, const AiDialogOption& option) const {
    return table_.GetControversyWeight(controversy.code, option);
  }

 private:
  float GetPairFactor(const AiDialogOption& option) const {
    return table_.GetRacePairFactor(race_.raceId, other_, option);
  }

  const DiplomacyOptionTable& table_ = DiplomacyOptionTable::Get();
  const CRace& race_;
  int other_;
  Philosophy philosophy_;
  bool leader_;
};

}  // namespace

float GetVoteRatio(int race) {
  double all = 0;
  ForEachRace([&all](const CRace& other) { all += other.GetCouncilVotes(); });
  return all > 0 ? float(pAsh->races[race]->GetCouncilVotes() / all) : 0;
}

void BuildCandidateOptions(int ownId, int addressee, float voteRatio, const UrgentMatterList& matters,
                           const std::vector<AiDialogOption>& options, DialogCandidates& out, bool quiet) {
  out.clear();
  const CRace& own = *pAsh->races[ownId];
  const std::shared_ptr<Advice> advice = own.advisor ? own.advisor->GetAdvice(addressee) : nullptr;
  if (const AiDialogOption* advised = advice ? advice->Get<AiDialogOption>("DialogOption") : nullptr;
      advised && matters.empty() && CanFollow(*advised, ownId, addressee, options)) {
    out.emplace_back(1, *advised);
    return;
  }
  const bool hasControversies = matters.empty() && HasControversies(ownId, addressee);
  if (!WantsToSpeak(own, addressee, !matters.empty(), hasControversies) && quiet) return;
  if (own.relation[addressee] == Relation::NoContact && own.transmissionOpen[addressee]) {
    if (CanGreet(own, *pAsh->races[addressee])) {
      out.emplace_back(
          1, AiDialogOption(DialogMenu::None, Agreement::TradeRoutes, false, DiplomaticOption::FirstContact, 0));
    }
    return;
  }
  ControversyList controversies;
  if (hasControversies) BuildControversies(ownId, addressee, controversies);
  const Taste taste(own, addressee);
  for (AiDialogOption option : options) {
    float weight = matters.empty() ? taste.GetBasicWeight(option, voteRatio) : 0;
    const auto weigh = [&](const auto& troubles) {
      for (const auto& trouble : troubles) {
        const float urge = taste.GetWeight(trouble, option);
        if (urge == 0) continue;  // or the option would name a race that has nothing to do with it
        weight += urge;
        AddParticulars(trouble, option);
      }
    };
    if (matters.empty()) {
      weigh(controversies);
    } else {
      weigh(matters);
    }
    AddCandidate(weight * (matters.empty() ? taste.GetFactor(option) : taste.GetUrgentFactor(option)), option, out);
  }
}

float ScoreOptionForRace(int race, int otherRace, const AiDialogOption& offered) {
  UrgentMatterList matters;
  BuildUrgentMatters(race, matters);
  ControversyList controversies;
  BuildControversies(race, otherRace, controversies);

  const DiplomacyOptionTable& table = DiplomacyOptionTable::Get();
  const AiDialogOption option = table.GetCounterOption(offered);
  const Taste taste(*pAsh->races[race], otherRace);
  float score = taste.GetBasicWeight(option, GetVoteRatio(race)) * taste.GetFactor(option);
  for (const auto& matter : matters) {
    score = (score + taste.GetWeight(matter, option)) * table.GetMatterFactor(matter.code, option);
  }
  for (const auto& controversy : controversies) {
    score = (score + taste.GetWeight(controversy, option)) * table.GetControversyFactor(controversy.code, option);
  }
  return score;
}
