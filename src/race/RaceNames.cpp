#include "race/RaceNames.h"

#include <utility>

#include "app/CAsh.h"
#include "data/Worlds.h"
#include "data/races/RaceTables.h"
#include "data/texts/TextTables.h"
#include "foundation/Text.h"
#include "galaxy/Races.h"
#include "race/CRace.h"
#include "race/forces/SoldierAbilities.h"

// The last two are other owners and contested ground.
const RaceColour RaceColourTable[13] = {
    {64, 255, 64},   {0, 200, 0},     {192, 192, 192}, {206, 174, 146}, {185, 108, 43}, {206, 181, 47}, {192, 0, 0},
    {255, 192, 255}, {173, 162, 255}, {189, 223, 239}, {224, 40, 224},  {0, 255, 255},  {255, 255, 255}};

// Each row is the first one with the values 0 and the row's number exchanged.
const u8 RaceColourRows[12][12] = {{6, 7, 2, 10, 0, 9, 8, 4, 3, 5, 11, 1}, {6, 7, 2, 10, 1, 9, 8, 4, 3, 5, 11, 0},
                                   {6, 7, 0, 10, 2, 9, 8, 4, 3, 5, 11, 1}, {6, 7, 2, 10, 3, 9, 8, 4, 0, 5, 11, 1},
                                   {6, 7, 2, 10, 4, 9, 8, 0, 3, 5, 11, 1}, {6, 7, 2, 10, 5, 9, 8, 4, 3, 0, 11, 1},
                                   {0, 7, 2, 10, 6, 9, 8, 4, 3, 5, 11, 1}, {6, 0, 2, 10, 7, 9, 8, 4, 3, 5, 11, 1},
                                   {6, 7, 2, 10, 8, 9, 0, 4, 3, 5, 11, 1}, {6, 7, 2, 10, 9, 0, 8, 4, 3, 5, 11, 1},
                                   {6, 7, 2, 0, 10, 9, 8, 4, 3, 5, 11, 1}, {6, 7, 2, 10, 11, 9, 8, 4, 3, 5, 0, 1}};

namespace {

struct TraitEffect {
  Ability ability;
  AbilityEffectText label;
  int percent;
};

constexpr TraitEffect traitEffects[] = {{Ability::Creative, AbilityEffectText::DiscoveryChance, 10},
                                        {Ability::Devious, AbilityEffectText::Persuasion, 20},
                                        {Ability::Resourceful, AbilityEffectText::BreakthroughChance, 100},
                                        {Ability::Parasitic, AbilityEffectText::GroundCombat, parasiticStrength},
                                        {Ability::Parasitic, AbilityEffectText::Integration, 30},
                                        {Ability::Telepathic, AbilityEffectText::Persuasion, 10},
                                        {Ability::Telepathic, AbilityEffectText::Integration, 15},
                                        {Ability::Transient, AbilityEffectText::TravelSpeed, 100},
                                        {Ability::Warrior, AbilityEffectText::GroundCombat, warriorStrength},
                                        {Ability::Warrior, AbilityEffectText::CommandPoints, 4},
                                        {Ability::Fanatical, AbilityEffectText::Morale, 25},
                                        {Ability::Fanatical, AbilityEffectText::GroundCombat, fanaticalStrength},
                                        {Ability::EcoAdaptive, AbilityEffectText::Habitability, 25},
                                        {Ability::EcoAdaptive, AbilityEffectText::PopulationGrowth, 5}};

}  // namespace

namespace quorvex_helpers {

std::string GetRaceName(int race) {
  if (IsRaceSlot(race)) return pAsh && pAsh->races[race] ? pAsh->races[race]->name : raceDefinitions[race].name;
  return race >= raceSlots && race < maxOwners ? raceNameInv[race - raceSlots] : "";
}

std::string GetRacePluralName(int race) {
  if (IsRaceSlot(race)) return raceDefinitions[race].namePlural;
  return race >= raceSlots && race < maxOwners ? raceNameInvPlural[race - raceSlots] : "";
}

std::string GetGovernmentName(int race) {
  if (!IsRaceSlot(race)) return "";
  return pAsh && pAsh->races[race] ? pAsh->races[race]->governmentName : raceDefinitions[race].governmentName;
}

Colour GetRaceColour(int race) {
  if (!IsRaceSlot(race)) return {1, 1, 1, 1};
  const u32 scheme = pAsh && pAsh->colourScheme < std::size(RaceColourRows) ? pAsh->colourScheme : 0;
  const RaceColour& colour = RaceColourTable[RaceColourRows[scheme][race]];
  return {float(colour.red) / 255, float(colour.green) / 255, float(colour.blue) / 255, 1};
}

std::string GetCouncilAnimPath(int race) {
  if (!IsRaceSlot(race)) return "";
  const std::string name = raceFileNames[race];
  return "anims/council/" + ToUpperCopy(name.substr(0, 1)) + name.substr(1) + "/" + name + "_Talk0000.tga";
}

std::string RaceIdToScriptValue(int race) {
  return pAsh && race == GetPlayerId() ? "raceChosen" : ToString(race);
}

int ParseRaceParameter(const std::string& text) {
  if (text == "raceChosen") return GetPlayerId();
  return IsNumeric(text) ? StringToInt(text) : -1;
}

std::string GetAptitudeLevelName(int value) {
  return aptitudeLevelNames[value <= 25 ? RatingText::Poor : value <= 74 ? RatingText::Average : RatingText::Good];
}

std::string GetMoraleText(int morale) {
  return moraleLevels[morale <= 75    ? MoraleText::Subdued
                      : morale <= 124 ? MoraleText::Content
                      : morale <= 149 ? MoraleText::Devoted
                                      : MoraleText::Fanatical];
}

std::string GetRaceBonusDescription(StoryBonus bonus) {
  return slsDescriptions[bonus];
}

std::string DescribeGovernmentType(Government type) {
  if (type > Government::Unification) return "";
  std::string text = governmentTypeTooltip[type];
  for (const GovernmentEffect column : allGovernmentEffects) {
    text += FormatString("`|%1%: %2%%", govEffectsText[column], ToString(GovernmentTypeModifiers[type][column]));
  }
  return text;
}

std::string DescribeRaceTraits(Ability ability) {
  if (ability > Ability::Repulsive) return "";
  std::string text = specialAbilityHoverText[ability];
  for (const TraitEffect& effect : traitEffects) {
    if (effect.ability != ability) continue;
    text += FormatString("`%1% +%2%", specialAbilityEffectsText[effect.label], ToString(effect.percent));
  }
  return text;
}

}  // namespace quorvex_helpers
