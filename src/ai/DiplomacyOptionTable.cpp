#include "ai/DiplomacyOptionTable.h"

#include <algorithm>
#include <initializer_list>

#include "data/DiplomacyMenus.h"
#include "data/RaceTables.h"
#include "data/TextTables.h"
#include "foundation/Random.h"

namespace {

constexpr int any = -1;

using TypeValues = std::initializer_list<std::pair<int, float>>;  // by option type

// The option that a type means in the table: of the types with two rows the offer.
AiDialogOption OptionOfType(int type) {
  for (u32 menu = MenuThreats; menu >= MenuTreaty; --menu) {
    const DiplomacyMenu& entry = diplomacyMenus[menu];
    for (u32 i = 0; i < entry.rowCount; ++i) {
      const DiplomacyMenuOption& option = entry.options[i];
      if (option.optionType == static_cast<u32>(type)) {
        return {menu, static_cast<i32>(option.agreementType), option.concernsThirdRace != 0, type, i};
      }
    }
  }
  return {};
}

DiplomacyOptionTable::OptionValues Values(TypeValues list) {
  DiplomacyOptionTable::OptionValues values;
  for (const auto& [type, value] : list) values[OptionOfType(type).GetKey()] = value;
  return values;
}

// The treaties that a grievance makes a race cancel, with what else it does.
DiplomacyOptionTable::PhilosophyValues WithCancelling(TypeValues list) {
  DiplomacyOptionTable::OptionValues values = Values({{2, 5},
                                                      {4, 30},
                                                      {6, 30},
                                                      {8, 30},
                                                      {10, 30},
                                                      {12, 3},
                                                      {14, 1},
                                                      {16, 3},
                                                      {18, 0.1f},
                                                      {41, 30},
                                                      {43, 30},
                                                      {45, 30}});
  values.merge(Values(list));
  return {{any, values}};
}

float Find(const DiplomacyOptionTable::PhilosophyValues& values, int key, const AiDialogOption& option,
           float otherwise) {
  const auto row = values.find(key);
  if (row == values.end()) return otherwise;
  const auto value = row->second.find(option.GetKey());
  return value == row->second.end() ? otherwise : value->second;
}

struct Pair {
  int first, second;
  float value;
};

template <std::size_t count>
float FindPair(const Pair (&pairs)[count], int first, int second) {
  for (const Pair& pair : pairs) {
    if (pair.first == first && pair.second == second) return pair.value;
  }
  return 0;
}

constexpr Pair philosophyAffinity[] = {{0, 0, -0.25f}, {1, 1, 0.25f},  {2, 2, 0.25f},  {3, 3, 0.25f},  {4, 4, 0.25f},
                                       {5, 5, 0.25f},  {6, 6, 0.25f},  {3, 2, -0.25f}, {2, 3, -0.25f}, {0, 1, -0.25f},
                                       {1, 0, -0.25f}, {1, 5, -0.25f}, {5, 1, -0.25f}};
constexpr Pair behaviourAffinity[] = {{0, 1, -0.25f}};
constexpr Pair racePairWeights[] = {{6, 10, -1}, {5, 7, -1}, {7, 5, -1}, {9, 8, -1}, {8, 9, -1}};
// Old enemies of the scenario with races of their own histories.
constexpr Pair scenarioRacePairs[] = {{6, 10, -1}, {5, 7, -1}, {9, 8, -1}};
constexpr Pair relationAcceptance[] = {{2, 0, 45}, {3, 0, 35}, {4, 0, 25}, {5, 0, 15}, {6, 0, 10}};
// By the player's greeting and the philosophy of who hears it.
constexpr Pair greetingAcceptance[] = {{36, 2, 25}, {36, 3, 25}, {36, 4, 25}, {37, 1, -25}, {37, 2, -25}, {37, 5, 25},
                                       {37, 6, 25}, {38, 0, 25}, {38, 1, 25}, {38, 2, -25}, {38, 5, -25}, {38, 6, -25}};

// First lines of the blocks with which a race says yes and no; 0 none.
struct ReplyRange {
  int type, accepts, refuses;
};

constexpr ReplyRange replyRanges[] = {
    {1, 26, 0},     {2, 76, 81},    {3, 41, 0},     {4, 96, 101},   {5, 46, 0},     {6, 106, 111},  {7, 66, 0},
    {8, 136, 141},  {9, 71, 0},     {10, 146, 151}, {11, 51, 0},    {12, 116, 116}, {13, 56, 0},    {14, 121, 121},
    {15, 36, 0},    {16, 86, 91},   {17, 61, 0},    {18, 126, 131}, {19, 226, 0},   {21, 281, 0},   {22, 246, 0},
    {23, 251, 0},   {24, 276, 0},   {25, 261, 0},   {26, 266, 0},   {27, 271, 0},   {28, 286, 0},   {29, 291, 0},
    {31, 311, 316}, {32, 326, 331}, {33, 321, 321}, {34, 336, 336}, {41, 156, 156}, {42, 166, 0},   {43, 176, 176},
    {44, 171, 0},   {45, 181, 181}, {46, 186, 191}, {47, 196, 201}, {48, 206, 211}, {49, 216, 0},   {50, 231, 0},
    {52, 241, 0},   {53, 256, 0},   {54, 296, 0},   {55, 301, 0},   {56, 306, 0},   {60, 346, 341}, {61, 356, 351},
    {62, 366, 361}, {63, 376, 371}, {64, 386, 381}, {65, 396, 391}, {66, 406, 401}, {67, 416, 411}, {68, 421, 0},
    {69, 426, 0}};

// One of the lines in use of the block that begins there.
int PickLine(int first) {
  const int block = first == 11 ? 0 : first == 26 ? 1 : (first - 26) / 5;
  return RandomInt(first, first + std::max<int>(responseCounts[block], 1) - 1);
}

const ReplyRange* FindReplyRange(int type) {
  const ReplyRange* range =
      std::find_if(std::begin(replyRanges), std::end(replyRanges), [&](const ReplyRange& r) { return r.type == type; });
  return range == std::end(replyRanges) ? nullptr : range;
}

}  // namespace

DiplomacyOptionTable::DiplomacyOptionTable()
    : philosophyWeights{{any, Values({{1, 10},
                                      {3, 10},
                                      {5, 10},
                                      {7, 10},
                                      {9, 10},
                                      {11, 5},
                                      {13, 3},
                                      {15, 10},
                                      {53, 5},
                                      {23, 3},
                                      {24, 3},
                                      {21, 3},
                                      {54, 1},
                                      {28, 1},
                                      {29, 0},
                                      {31, 5}})},
                        {0, Values({{24, 5}, {29, 0}})},
                        {1, Values({{23, 10}, {29, 0}})},
                        {3, Values({{11, 10}, {13, 10}, {15, 10}, {28, 10}})},
                        {4, Values({{1, 30}, {3, 30}})},
                        {5, Values({{9, 30}})},
                        {6, Values({{9, 30}, {53, 20}, {54, 3}})}},
      highRatioWeights{{any, Values({{31, 20}, {48, 20}, {46, 20}})}},
      controversyWeights{{1, {{any, Values({{50, 50}})}}},
                         {2, {{any, Values({{49, 50}})}}},
                         {3, {{any, Values({{67, 10000}, {41, 10}, {43, 10}, {45, 10}, {33, 1}})}}},
                         {4, {{any, Values({{60, 10000}})}}},
                         {5, WithCancelling({{19, 50}})},
                         {6, WithCancelling({{52, 50}, {33, 3}})},
                         {7, {{any, Values({{50, 5}, {51, 50}, {33, 0.1f}})}}},
                         {8, {{any, Values({{26, 50}})}}},
                         {9, WithCancelling({{33, 3}, {69, 50}})},
                         {10, {{any, Values({{27, 50}})}}},
                         {11, WithCancelling({{33, 3}, {68, 50}})},
                         {12, {{any, Values({{61, 10000}, {12, 10000}})}}},
                         {13, {{any, Values({{62, 10000}, {12, 10000}})}}}},
      urgentMatterWeights{
          {1, {{any, Values({{42, 30}, {43, 30}, {41, 30}})}}},
          {2,
           {{any,
             Values({{11, 30}, {13, 30}, {17, 0}, {49, 5}, {48, 5}, {46, 10}, {47, 30}, {50, 30}, {34, 5}, {32, 20}})},
            {1, Values({{11, 3}, {13, 3}, {46, 30}, {47, 5}, {34, -10000}, {32, -10000}})},
            {3, Values({{46, -10000}, {32, 30}})}}},
          {3, {{any, Values({{11, 30}, {13, 30}})}}}},
      temperamentFactors{{0, Values({{53, 0.5f}, {24, 0.5f}})},
                         {1, Values({{1, 2},
                                     {3, 2},
                                     {5, 2},
                                     {7, 2},
                                     {9, 2},
                                     {53, 2},
                                     {23, 2},
                                     {52, 2},
                                     {51, 2},
                                     {50, 2},
                                     {19, 2},
                                     {24, 2},
                                     {67, 2}})}},
      racePairFactors{{0, Values({{1, 0},
                                  {3, 0},
                                  {5, 0},
                                  {7, 0},
                                  {9, 0},
                                  {13, 0},
                                  {17, 0},
                                  {23, 2},
                                  {53, 2},
                                  {24, 2},
                                  {55, 0},
                                  {56, 0},
                                  {54, 0},
                                  {29, 0},
                                  {31, 1.5f},
                                  {33, 2},
                                  {60, 2},
                                  {67, 2}})},
                      {1, Values({{54, 2}, {53, 0.5f}, {24, 0.5f}, {33, 0.5f}, {60, 0.5f}, {67, 0.5f}})}},
      councilLeaderFactors{{1, Values({{13, 0},
                                       {15, 0},
                                       {17, 0},
                                       {11, 0},
                                       {14, 0},
                                       {16, 0},
                                       {18, 0},
                                       {12, 0},
                                       {19, 0},
                                       {50, 0},
                                       {51, 0},
                                       {28, 0},
                                       {33, 0}})}},
      controversyFactors{{3, Values({{24, -8}, {67, -8}})},
                         {4, Values({{61, -4}, {60, -8}})},
                         {12, Values({{61, -8}})},
                         {13, Values({{62, -8}})}},
      urgentMatterFactors{
          {1, Values({{1, 4}, {3, 4}, {5, 4}, {23, -8}, {42, -8}, {49, -8}})},
          {2, Values({{11, 4}, {13, 4}, {17, 4}, {48, -8}, {46, -8}, {47, -8}, {19, 4}, {50, -8}, {51, -8}})},
          {3, Values({{11, 4}, {13, 4}, {50, -8}})}},
      thirdRaceRelationAcceptance{{2, Values({{48, 50}, {50, 50}, {46, 50}, {51, 50}, {52, 50}})},
                                  {3, Values({{48, 10}, {50, 10}, {46, 10}, {52, 10}})},
                                  {6, Values({{19, 20}})}},
      repulsiveAllowed{{2, Values({{33, 1}})},
                       {3, Values({{33, 1}})},
                       {4, Values({{33, 1}})},
                       {5, Values({{33, 1}})},
                       {6, Values({{34, 1}, {13, 1}, {11, 1}, {12, 1}})}},
      acceptanceFactors(Values({{15, 0.5f},
                                {17, 0.25f},
                                {44, 0.75f},
                                {42, 0.75f},
                                {49, 0.75f},
                                {32, 2},
                                {21, 0},
                                {53, 0.25f},
                                {50, 0.5f},
                                {2, 0.5f},
                                {4, 0.5f},
                                {6, 0.5f},
                                {8, 0.5f},
                                {10, 0.5f},
                                {12, 0.2f},
                                {14, 0.1f}})) {
  for (const int treaty : {1, 3, 5, 7, 9, 11, 13, 15, 17}) {
    counterOptions[OptionOfType(treaty).GetKey()] = OptionOfType(treaty);
  }
  constexpr std::pair<int, int> counterparts[] = {{23, 28}, {42, 55}, {44, 56}, {53, 54}, {24, 29}, {21, 34}};
  for (const auto& [asked, offered] : counterparts)
    counterOptions[OptionOfType(asked).GetKey()] = OptionOfType(offered);
}

const DiplomacyOptionTable& DiplomacyOptionTable::Get() {
  static const DiplomacyOptionTable table;
  return table;
}

float DiplomacyOptionTable::GetWeight(int philosophy, const AiDialogOption& option, const PhilosophyValues& weights) {
  return Find(weights, philosophy, option, Find(weights, any, option, 0));
}

float DiplomacyOptionTable::GetTemperamentFactor(int temperament, const AiDialogOption& option) const {
  return Find(temperamentFactors, temperament, option, 1);
}

float DiplomacyOptionTable::GetRacePairFactor(int raceA, int raceB, const AiDialogOption& option) const {
  const float standing = FindPair(scenarioRacePairs, raceA, raceB);
  return standing == 0 ? 1 : Find(racePairFactors, standing > 0, option, 1);
}

float DiplomacyOptionTable::GetCouncilLeaderFactor(bool elected, const AiDialogOption& option) const {
  return Find(councilLeaderFactors, elected, option, 1);
}

AiDialogOption DiplomacyOptionTable::GetCounterOption(const AiDialogOption& option) const {
  const auto counterpart = counterOptions.find(option.GetKey());
  return counterpart == counterOptions.end() ? AiDialogOption() : counterpart->second;
}

float DiplomacyOptionTable::GetMatterWeight(int matter, int philosophy, const AiDialogOption& option) const {
  const auto weights = urgentMatterWeights.find(matter);
  return weights == urgentMatterWeights.end() ? 0 : GetWeight(philosophy, option, weights->second);
}

float DiplomacyOptionTable::GetMatterFactor(int matter, const AiDialogOption& option) const {
  return Find(urgentMatterFactors, matter, option, 1);
}

float DiplomacyOptionTable::GetControversyWeight(int controversy, int philosophy, const AiDialogOption& option) const {
  const auto weights = controversyWeights.find(controversy);
  return weights == controversyWeights.end() ? 0 : GetWeight(philosophy, option, weights->second);
}

float DiplomacyOptionTable::GetControversyFactor(int controversy, const AiDialogOption& option) const {
  return Find(controversyFactors, controversy, option, 1);
}

float DiplomacyOptionTable::GetRelationAcceptance(int relation) const {
  return FindPair(relationAcceptance, relation, 0);
}

float DiplomacyOptionTable::GetAcceptanceFactor(const AiDialogOption& option) const {
  const auto factor = acceptanceFactors.find(option.GetKey());
  return factor == acceptanceFactors.end() ? 1 : factor->second;
}

float DiplomacyOptionTable::GetThirdRaceRelationWeight(int relation, const AiDialogOption& option) const {
  return Find(thirdRaceRelationAcceptance, relation, option, 0);
}

float DiplomacyOptionTable::GetGreetingWeight(int greeting, int philosophy) const {
  return FindPair(greetingAcceptance, greeting, philosophy);
}

float DiplomacyOptionTable::GetPhilosophyAffinity(int philosophyA, int philosophyB) const {
  return FindPair(philosophyAffinity, philosophyA, philosophyB);
}

float DiplomacyOptionTable::GetBehaviourAffinity(int behaviourA, int behaviourB) const {
  return FindPair(behaviourAffinity, behaviourA, behaviourB);
}

float DiplomacyOptionTable::GetRacePairWeight(int raceA, int raceB) const {
  return FindPair(racePairWeights, raceA, raceB);
}

int DiplomacyOptionTable::GetRaceDisposition(int raceA, int raceB, bool useScenarioPairs) const {
  if (useScenarioPairs) return static_cast<int>(FindPair(scenarioRacePairs, raceB, raceA));
  const RACE &a = raceDefinitions[raceA], &b = raceDefinitions[raceB];
  const auto sign = [](float value) { return (static_cast<int>(value) > 0) - (static_cast<int>(value) < 0); };
  const int sum = sign(GetBehaviourAffinity(static_cast<int>(b.behaviour), static_cast<int>(a.behaviour))) +
                  sign(GetPhilosophyAffinity(static_cast<int>(b.philosophy), static_cast<int>(a.philosophy)));
  return (sum > 0) - (sum < 0);
}

bool DiplomacyOptionTable::IsAllowedForRepulsive(int relation, const AiDialogOption& option) const {
  return relation == 2 || relation == 3 || Find(repulsiveAllowed, relation, option, 0) != 0;
}

bool DiplomacyOptionTable::IsMenuRowAllowedForRepulsive(int menu, int relation, int rowIndex) const {
  return IsAllowedForRepulsive(relation, AiDialogOption(static_cast<u32>(menu), static_cast<u32>(rowIndex)));
}

int DiplomacyOptionTable::PickRandomLine(const AiDialogOption& option) const {
  const ReplyRange* range = FindReplyRange(option.optionType);
  return range ? PickLine(range->accepts) : 0;
}

int DiplomacyOptionTable::PickRandomLineOrDefault(const AiDialogOption& option) const {
  const ReplyRange* range = FindReplyRange(option.optionType);
  return PickLine(range && range->refuses ? range->refuses : 11);
}
