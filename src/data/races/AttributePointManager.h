// What the choices of race customisation cost, out of totalPoints. The prices come from "gamedata\trait_costs.xml".
#pragma once

#include "data/files/AutoReloadingXmlData.h"

struct RaceTemplate;
struct TECHFIELD;

extern i32 totalPoints;

class AttributePointManager : public AutoReloadingXmlData {
 public:
  AttributePointManager();
  static AttributePointManager& Instance();

  int GetTraitCost(const std::string& trait, int optionId);
  int GetAptitudeCost(const std::string& trait, u32 value);
  int GetRaceCost(const RaceTemplate& race);
  int GetPointsRemaining(const RaceTemplate& race);  // negative when the race costs too much

 private:
  XmlDocument GetPrices();  // the game's own while a mod's can't be read

  AutoReloadingXmlData ownPrices_;
  bool warned_ = false;
};

int TechLevelCost(const TECHFIELD& technology, int level);
