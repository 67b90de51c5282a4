#include "game/Council.h"

#include <algorithm>
#include <functional>

#include "app/CAsh.h"
#include "data/texts/TextTables.h"
#include "foundation/Text.h"
#include "galaxy/GameState.h"
#include "galaxy/Races.h"
#include "race/CRace.h"
#include "race/RaceNames.h"
#include "race/news/News.h"

using quorvex_helpers::GetRaceName;
using quorvex_helpers::GetRacePluralName;

namespace galacticAllianceView {

namespace {

constexpr int majorityPercent = 60;
constexpr double AbstainWeight = 5;

CRace& Race(int id) {
  return *pAsh->races[id];
}
bool HasPlayerVoted() {
  return GetCouncilVote(GetPlayerId()) != nobody;
}

std::vector<int> ListMembers() {
  std::vector<int> members;
  for (int race = 0; race < raceSlots; ++race) {
    if (IsCouncilMember(race)) members.push_back(race);
  }
  return members;
}

// --- What is said

std::string MakeSupportStatement(int voter, int candidate) {
  return FormatString(councilText[CouncilText::Support], GetRaceName(voter), GetRacePluralName(candidate));
}
std::string MakeNominationStatement(int race) {
  return FormatString(councilText[CouncilText::OwnNomination], GetRaceName(race));
}
std::string MakeAbstainStatement(int race) {
  return FormatString(councilText[CouncilText::Abstention], GetRaceName(race));
}
std::string MakeNoLeaderStatement() {
  return FormatString(councilText[CouncilText::NoLeader], ToString(majorityPercent),
                      ToString(gameState.turn + yearsBetweenSessions));
}
std::string MakeLeaderRecordStatement(int race) {
  return FormatString(councilText[CouncilText::LeaderRecord], ToString(gameState.turn), GetRacePluralName(race));
}

// --- What is expected

// Who is torn between two has no favourite.
bool IsFavourite(const WeightedList<int>& outlook, int candidate) {
  return IsTopWeighted(outlook, candidate) && std::ranges::none_of(outlook, [&](const auto& entry) {
           return entry.second != candidate && IsTopWeighted(outlook, entry.second);
         });
}

// --- What follows

void ScheduleNextSession() {
  if (gameState.councilSessionTurn <= gameState.turn)
    gameState.councilSessionTurn = gameState.turn + yearsBetweenSessions;
}

void EndGameByCouncil() {
  const bool humansLead = gameState.councilWinnerRace == GetPlayerId() && GetPlayerId() == humanRace;
  gameState.endingKind = humansLead ? EndingKind::HumanWin : EndingKind::AlienWin;
  gameState.gameWon = true;
  gameState.continueAfterVictory = false;
}

void QueueWarNews() {
  NewsItem* item = QueueNewsItem(NewsPriority::Event, NewsContent::Pictures);
  if (!item) return;
  item->lines = {std::string(newsMsgs[NewsText::GalaxyAtWar]) + " " + newsMsgs[NewsText::CouncilOpposed],
                 FormatString(newsMsgs[NewsText::CouncilLeaderNamed], GetRacePluralName(gameState.councilWinnerRace)),
                 newsMsgs[NewsText::CouncilWarDeclared]};
}

}  // namespace

bool IsCouncilDue() {
  return gameState.turn == gameState.councilSessionTurn && gameState.councilWinnerRace < 0;
}

bool IsCouncilMember(int race) {
  return IsRaceSlot(race) && pAsh->races[race] && pAsh->raceEnabled[race] && !Race(race).DefeatCheck();
}

int GetCouncilVote(int race) {
  return Race(race).councilVote;
}

double GetVoteShare(u64 votes) {
  double total = 0;
  ForEachRace([&total](const CRace& race) {
    if (!race.DefeatCheck()) total += race.GetCouncilVotes();
  });
  return total > 0 ? double(votes) * 100 / total : 0;
}

std::string MakeMajorityTitle() {
  return FormatString(councilText[CouncilText::MajorityTitle], GetRacePluralName(gameState.councilWinnerRace));
}

std::string MakeAcceptLeaderQuestion() {
  return FormatString(councilText[CouncilText::AcceptLeader], GetRacePluralName(gameState.councilWinnerRace));
}

void ApplyCouncilAlignment() {
  // Relations stand still while there is a leader.
  const int leader = std::exchange(gameState.councilWinnerRace, -1);
  const auto supportsLeader = [leader](int race) {
    return (GetCouncilVote(race) == nobody ? race : GetCouncilVote(race)) == leader;
  };
  const std::vector<int> members = ListMembers();
  for (const int first : members) {
    for (const int second : members) {
      if (first == second) continue;
      const DiplomaticOption option =
          supportsLeader(first) == supportsLeader(second) ? DiplomaticOption::Alliance : DiplomaticOption::DeclareWar;
      Race(first).ApplyProposal(option, second, 1, 0);
      Race(second).ApplyProposal(option, first, 1, 0);
    }
  }
  gameState.councilWinnerRace = leader;
}

// --- Opening and closing

CouncilSession::CouncilSession() {
  Close();  // a game may have been left in the middle of a session
  Nominate(1, PickNominee(0));
  Nominate(0, PickNominee(1));
  SeatCandidates();
  QueueOpeningLines();
}

void CouncilSession::Close() {
  for (CRace* race : pAsh->races) {
    if (race) race->councilVote = nobody;
  }
}

// One of the computer races that have as many votes as the one of that rank; -1 when there are too few.
int CouncilSession::PickNominee(std::size_t rank) const {
  std::vector<int> races = ListMembers();
  std::erase(races, GetPlayerId());
  if (rank >= races.size()) return -1;
  std::vector<u32> votes;
  for (const int race : races) votes.push_back(Race(race).GetCouncilVotes());
  std::sort(votes.begin(), votes.end(), std::greater());
  std::erase_if(races, [&](int race) { return Race(race).GetCouncilVotes() != votes[rank] || IsCandidate(race); });
  if (races.empty()) return -1;
  return races[std::size_t(RandomInt(0, int(races.size()) - 1))];
}

void CouncilSession::Nominate(int slot, int race) {
  if (race >= 0) candidates_[slot].race = race;
}

// A candidate always votes for itself.
void CouncilSession::SeatCandidates() {
  for (Candidate& candidate : candidates_) {
    if (candidate.race < 0 || candidate.seated) continue;
    candidate.seated = true;
    candidate.tally += Race(candidate.race).GetCouncilVotes();
  }
}

void CouncilSession::QueueOpeningLines() {
  line_ = FormatString(councilText[CouncilText::Opening], ToString(gameState.turn));
  const int second = candidates_[0].race, first = candidates_[1].race;
  if (second >= 0) {
    queue_.push_back(
        FormatString(councilText[CouncilText::TwoNominees], GetRacePluralName(second), GetRacePluralName(first)));
  } else if (first >= 0) {
    queue_.push_back(FormatString(councilText[CouncilText::OneNominee], GetRacePluralName(first)));
  }
  queue_.push_back(FormatString(councilText[CouncilText::PlayersTurn], GetRaceName(GetPlayerId())));
}

void CouncilSession::PlayUnseen() {
  while (!IsSessionComplete()) {
    ShowNextLine();
    Abstain();
    Step();
    AnswerLeaderQuestion(true);
  }
}

// --- The player

bool CouncilSession::ShowNextLine() {
  if (queue_.empty()) return false;
  line_ = std::move(queue_.front());
  queue_.pop_front();
  SeatCandidates();
  speaker_ = currentVoter_;
  if (currentVoter_ == nobody) previousVoter_ = nobody;
  return true;
}

void CouncilSession::VoteFor(int race) {
  const int player = GetPlayerId();
  if (!IsPlayersTurn() || (race != player && !IsCandidate(race))) return;
  if (race == player) Nominate(playerSlot, player);
  line_ = race == player ? MakeNominationStatement(player) : MakeSupportStatement(player, race);
  CastVote(player, race);
  if (race != player) RegisterVote(player);
  NextVoter();
}

void CouncilSession::Abstain() {
  if (!IsPlayersTurn()) return;
  line_ = MakeAbstainStatement(GetPlayerId());
  CastVote(GetPlayerId(), abstention);
  NextVoter();
}

void CouncilSession::AnswerLeaderQuestion(bool accepted) {
  if (!IsLeaderQuestionDue()) return;
  compromisePending_ = false;
  if (accepted) {
    GetPlayer().councilVote = gameState.councilWinnerRace;
  } else {
    QueueWarNews();
  }
  ApplyCouncilAlignment();
  if (accepted) EndGameByCouncil();
}

// --- Voting

void CouncilSession::Step() {
  if (HasPlayerVoted()) ScheduleNextSession();
  if (!queue_.empty() || currentVoter_ == nobody) return;
  if (GetCouncilVote(currentVoter_) == nobody) {
    const int vote = ChooseVote();
    CastVote(currentVoter_, vote);
    queue_.push_back(vote < 0 ? MakeAbstainStatement(currentVoter_) : MakeSupportStatement(currentVoter_, vote));
  } else {
    RegisterVote(currentVoter_);
    NextVoter();
  }
}

float CouncilSession::GetVoteWeight(int candidate, int voter) const {
  if (IsCandidate(voter)) return 0;
  constexpr ByRelation<float> weights = {0, 0, 10000, 30, 10, 0, -10000, 0};
  const bool alike = Race(voter).Details().philosophy == Race(candidate).Details().philosophy;
  return weights[Race(voter).GetRelation(candidate)] * (alike ? 2.0f : 1.0f);
}

WeightedList<int> CouncilSession::BuildVoteOutlook(int voter) const {
  WeightedList<int> outlook;
  for (const Candidate& candidate : candidates_) {
    const float weight = candidate.race >= 0 ? GetVoteWeight(candidate.race, voter) : 0;
    if (weight > 0) outlook.emplace_back(weight, candidate.race);
  }
  outlook.emplace_back(AbstainWeight, abstention);
  return outlook;
}

u64 CouncilSession::GetProjectedVotes(int candidate) const {
  u64 votes = 0;
  for (const int race : ListMembers()) {
    if (race == candidate || (race != GetPlayerId() && IsFavourite(BuildVoteOutlook(race), candidate)))
      votes += Race(race).GetCouncilVotes();
  }
  return votes;
}

int CouncilSession::ChooseVote() const {
  int vote = abstention;
  WeightedRandomPick(BuildVoteOutlook(currentVoter_), vote);
  return vote;
}

void CouncilSession::CastVote(int voter, int vote) {
  Race(voter).councilVote = vote;
  for (const Candidate& candidate : candidates_) {
    if (candidate.race < 0 || candidate.race == voter) continue;
    const Incident incident = vote < 0                 ? Incident::CouncilAbstention
                              : vote == candidate.race ? Incident::CouncilVoteFor
                                                       : Incident::CouncilVoteAgainst;
    Race(voter).ApplyRelationIncident(candidate.race, incident);
    Race(candidate.race).ApplyRelationIncident(voter, incident);
  }
}

void CouncilSession::RegisterVote(int voter) {
  const int slot = FindSlot(GetCouncilVote(voter));
  if (slot < 0) return;
  candidates_[slot].tally += Race(voter).GetCouncilVotes();
  candidates_[slot].voters.push_back(voter);
}

// Calls the next race; after the last one comes the outcome.
void CouncilSession::NextVoter() {
  previousVoter_ = std::exchange(currentVoter_, nobody);
  while (currentVoter_ == nobody && nextListPosition_ < pAsh->raceCount) {
    const int race = int(pAsh->raceIdList[nextListPosition_++]);
    if (race != GetPlayerId() && Race(race).colonyCount > 0 && !IsCandidate(race)) currentVoter_ = race;
  }
  speaker_ = previousVoter_ == nobody ? GetPlayerId() : previousVoter_;
  if (currentVoter_ == nobody) EvaluateSession();
}

void CouncilSession::EvaluateSession() {
  ScheduleNextSession();  // first: it keeps the wars and alliances of an election out of the news
  SeatCandidates();       // with nobody else to ask, the player who stands hasn't been counted yet
  const int leader = GetElectedLeader();
  if (leader < 0) return queue_.push_back(MakeNoLeaderStatement());
  queue_.push_back(MakeLeaderRecordStatement(leader));
  gameState.councilWinnerRace = leader;
  compromisePending_ = GetCouncilVote(GetPlayerId()) != leader;
  if (compromisePending_) return;
  EndGameByCouncil();
  ApplyCouncilAlignment();
}

// --- How things stand

int CouncilSession::FindSlot(int race) const {
  for (int slot = 0; race >= 0 && slot < candidateSlots; ++slot) {
    if (candidates_[slot].race == race) return slot;
  }
  return -1;
}

int CouncilSession::GetElectedLeader() const {
  const Candidate& best = *std::max_element(candidates_.begin(), candidates_.end(),
                                            [](const Candidate& a, const Candidate& b) { return a.tally < b.tally; });
  return GetVoteShare(best.tally) >= majorityPercent ? best.race : -1;
}

int CouncilSession::GetSpeaker() const {
  return IsPlayersTurn() ? GetPlayerId() : speaker_;
}

bool CouncilSession::IsPlayersTurn() const {
  return queue_.empty() && !HasPlayerVoted();
}

bool CouncilSession::IsSessionComplete() const {
  return queue_.empty() && HasPlayerVoted() && currentVoter_ == nobody && !compromisePending_;
}

}  // namespace galacticAllianceView
