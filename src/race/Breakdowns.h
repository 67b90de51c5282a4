// What production and income figures are made of.
#pragma once

#include "data/codes/Technology.h"
#include "foundation/Ids.h"

// A share tells which part of the ratio a factor is responsible for; all are 0 when no factor differs from 100 percent.
struct ProductionBreakdown {
  f32 ratio;
  f32 difficulty;                                         // research only
  f32 aptitude, facility, minerals, technology;           // shares; minerals only of workers
  f32 biotech[technologyCounts[ResearchField::BioTech]];  // research percent of each technology
  f32 construction[technologyCounts[ResearchField::Construction]];
  f32 raceBonus;  // share of an advanced structure
  f32 wasteLoss;  // workers: ratio lost to waste and pollution
};

struct ShipProductionBreakdown {
  f32 ratio;
  bool threatened;
  f32 aptitude, facility, minerals, technology, raceBonus;  // in units of the ratio
  f32 wasteLoss;
};

struct GoodsBreakdown {
  f32 goods;
  f32 workers;
  f32 aptitude, facility, minerals, technology, raceBonus;  // in goods
  f32 waste;
};

struct ResearchBreakdown {
  f32 research;
  f32 scientists;
  f32 difficulty, aptitude, facility, technology, raceBonus, government;  // in research points
  f32 biotech[technologyCounts[ResearchField::BioTech]];                  // points each technology adds
  f32 construction[technologyCounts[ResearchField::Construction]];
};

struct TaxBreakdown {
  f32 total, workforce, finance, gold, gem, government;
};

struct GoodsTradeBreakdown {
  f32 base, income;
};
