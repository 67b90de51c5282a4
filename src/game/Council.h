// One session of the galactic council: who stands, who votes how, what is said, and what comes of it. It draws nothing;
// the screen shows its state, hands it the player's choices and lets it take one step a frame.
#pragma once

#include <array>
#include <deque>
#include <string>
#include <vector>

#include "foundation/Ids.h"
#include "foundation/Random.h"

namespace galacticAllianceView {

constexpr u32 yearsBetweenSessions = 20;

// A vote is a race, or one of these.
constexpr int abstention = -1;
constexpr int nobody = -3;  // no vote yet; also no voter, no speaker, no candidate

// The two nominees come first.
constexpr int candidateSlots = 3, playerSlot = 2;

struct Candidate {
  int race = nobody;
  bool seated = false;      // it stands on its pad, and its own votes are counted
  u64 tally = 0;            // votes
  std::vector<int> voters;  // as they were registered
};

bool IsCouncilDue();
bool IsCouncilMember(int race);  // present and not defeated
int GetCouncilVote(int race);
double GetVoteShare(u64 votes);  // percent of the votes of all living races
std::string MakeMajorityTitle();
std::string MakeAcceptLeaderQuestion();

// The leader's supporters become allies, so do all the others, and the two camps go to war.
void ApplyCouncilAlignment();

class CouncilSession {
 public:
  CouncilSession();   // draws the nominees
  void PlayUnseen();  // to its end; the player abstains, and accepts whoever is elected
  void Close();       // the races forget their votes

  // --- The player. Each does nothing when it isn't the time for it.

  bool ShowNextLine();     // false: none is queued
  void VoteFor(int race);  // his own race nominates itself
  void Abstain();
  void AnswerLeaderQuestion(bool accepted);

  // --- The others

  void Step();  // a computer race votes, or its vote is counted
  WeightedList<int> BuildVoteOutlook(int voter) const;
  u64 GetProjectedVotes(int candidate) const;

  // --- How things stand

  bool IsPlayersTurn() const;
  bool IsLeaderQuestionDue() const { return compromisePending_ && queue_.empty(); }
  bool IsSessionComplete() const;
  bool IsCandidate(int race) const { return FindSlot(race) >= 0; }
  int GetElectedLeader() const;  // -1 none
  const std::array<Candidate, candidateSlots>& GetCandidates() const { return candidates_; }
  const std::string& GetLine() const { return line_; }
  int GetSpeaker() const;
  int GetCurrentVoter() const { return currentVoter_; }
  int GetPreviousVoter() const { return previousVoter_; }

 private:
  int FindSlot(int race) const;  // -1 none
  int PickNominee(std::size_t rank) const;
  void Nominate(int slot, int race);
  void SeatCandidates();
  void QueueOpeningLines();
  float GetVoteWeight(int candidate, int voter) const;
  int ChooseVote() const;
  void CastVote(int voter, int vote);
  void RegisterVote(int voter);
  void NextVoter();
  void EvaluateSession();

  std::array<Candidate, candidateSlots> candidates_;
  std::deque<std::string> queue_;
  std::string line_;
  int speaker_ = nobody, currentVoter_ = nobody, previousVoter_ = nobody;
  u32 nextListPosition_ = 0;
  bool compromisePending_ = false;  // a leader was elected whom the player didn't vote for
};

}  // namespace galacticAllianceView
