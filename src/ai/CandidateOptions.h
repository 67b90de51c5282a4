// What a computer player would like to say to another race, if anything, and how it likes what it is offered.
#pragma once

#include <utility>
#include <vector>

#include "ai/Grievances.h"
#include "race/diplomacy/DialogOption.h"

using DialogCandidates = std::vector<std::pair<double, AiDialogOption>>;

void BuildCandidateOptions(int own, int addressee, float voteRatio, const UrgentMatterList& matters,
                           const std::vector<AiDialogOption>& options, DialogCandidates& out, bool quiet);
float GetVoteRatio(int race);  // of all the votes in the galactic council
float ScoreOptionForRace(int race, int otherRace, const AiDialogOption& option);
