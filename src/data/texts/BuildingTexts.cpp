// English labels and descriptions of buildings.
#include "data/texts/TextTables.h"

constexpr DefaultText tradeBuildingTitlesEnglish[] = {{BuildingText::TraderTraffic, "Trader Traffic"},
                                                      {BuildingText::TraderIncome, "Trader Income"},
                                                      {BuildingText::Cost, "Cost"},
                                                      {BuildingText::Turns, "Turns"},
                                                      {BuildingText::Benefit, "Benefit"},
                                                      {BuildingText::Maintenance, "Maintenance"}};
TextTable<15, 200, BuildingText> tradeBuildingTitles(tradeBuildingTitlesEnglish);

constexpr DefaultText agricultureBuildingTitlesEnglish[] = {{BuildingText::FoodProduced, "Food produced"},
                                                            {BuildingText::FoodConsumed, "Food consumed"},
                                                            {BuildingText::FoodTrade, "Food trade"},
                                                            {BuildingText::Cost, "Cost"},
                                                            {BuildingText::Turns, "Turns"},
                                                            {BuildingText::Benefit, "Benefit"},
                                                            {BuildingText::Maintenance, "Maintenance"}};
TextTable<15, 200, BuildingText> agricultureBuildingTitles(agricultureBuildingTitlesEnglish);

constexpr DefaultText industryBuildingTitlesEnglish[] = {{BuildingText::IndustrialCapacity, "Industrial Cap"},
                                                         {BuildingText::GoodsProduced, "Goods produced"},
                                                         {BuildingText::GoodsTrade, "Goods trade"},
                                                         {BuildingText::Cost, "Cost"},
                                                         {BuildingText::Turns, "Turns"},
                                                         {BuildingText::Benefit, "Benefit"},
                                                         {BuildingText::Maintenance, "Maintenance"}};
TextTable<15, 200, BuildingText> industryBuildingTitles(industryBuildingTitlesEnglish);

constexpr DefaultText researchBuildingTitlesEnglish[] = {{BuildingText::Projects, "Projects"},
                                                         {BuildingText::Upgrade, "Upgrade"},
                                                         {BuildingText::BuildingUpgrade, "Building Upgrade"},
                                                         {BuildingText::Cost, "Cost"},
                                                         {BuildingText::Turns, "Turns"},
                                                         {BuildingText::Benefit, "Benefit"},
                                                         {BuildingText::Maintenance, "Maintenance"},
                                                         {BuildingText::Pollution, "Pollution"}};
TextTable<15, 200, BuildingText> researchBuildingTitles(researchBuildingTitlesEnglish);

constexpr DefaultText entertainmentBuildingTitlesEnglish[] = {{BuildingText::TourismTraffic, "Tourism Traffic"},
                                                              {BuildingText::TourismIncome, "Tourism Income"},
                                                              {BuildingText::Upgrade, "Upgrade"},
                                                              {BuildingText::BuildingUpgrade, "Building Upgrade"},
                                                              {BuildingText::Cost, "Cost"},
                                                              {BuildingText::Turns, "Turns"},
                                                              {BuildingText::Benefit, "Benefit"},
                                                              {BuildingText::Maintenance, "Maintenance"},
                                                              {BuildingText::Pollution, "Pollution"}};
TextTable<15, 200, BuildingText> entertainmentBuildingTitles(entertainmentBuildingTitlesEnglish);

constexpr DefaultText govBuildingTitlesEnglish[] = {{BuildingText::CivilianBuildings, "Civilian Buildings"},
                                                    {BuildingText::SpyTraining, "Spy Training"},
                                                    {BuildingText::TaxIncome, "Tax Income"},
                                                    {BuildingText::Upgrade, "Upgrade"},
                                                    {BuildingText::BuildingUpgrade, "Building Upgrade"},
                                                    {BuildingText::Cost, "Cost"},
                                                    {BuildingText::Turns, "Turns"},
                                                    {BuildingText::Benefit, "Benefit"},
                                                    {BuildingText::Maintenance, "Maintenance"},
                                                    {BuildingText::Pollution, "Pollution"}};
TextTable<15, 200, BuildingText> govBuildingTitles(govBuildingTitlesEnglish);

constexpr DefaultText orbitalBuildingTitlesEnglish[] = {{BuildingText::Cost, "Cost"},
                                                        {BuildingText::Turns, "Turns"},
                                                        {BuildingText::Benefit, "Benefit"},
                                                        {BuildingText::Maintenance, "Maintenance"}};
TextTable<15, 30, BuildingText> orbitalBuildingTitles(orbitalBuildingTitlesEnglish);

constexpr DefaultText shipBuildingTitlesEnglish[] = {
    {ShipBuildingText::Cost, "Cost"}, {ShipBuildingText::Turns, "Turns"}, {ShipBuildingText::Industry, "Industry"}};
TextTable<3, 30, ShipBuildingText> shipBuildingTitles(shipBuildingTitlesEnglish);

constexpr DefaultText defenseBuildingTitlesEnglish[] = {{DefenceBuildingText::Soldiers, "Soldiers"}};
TextTable<1, 30, DefenceBuildingText> defenseBuildingTitles(defenseBuildingTitlesEnglish);

constexpr DefaultText cancelDestroyBuildingEnglish[] = {
    {DemolitionText::CancelUpgradeTitle, "Cancel Building Upgrade?"},
    {DemolitionText::DestroyTitle, "Destroy Building?"},
    {DemolitionText::CancelUpgradeQuestion,
     "Are you sure you wish to cancel the %1% upgrade?``All progress will be lost."},
    {DemolitionText::DestroyQuestion, "Are you sure you wish to destroy the %1%?"},
    {DemolitionText::AbandonLastQuestion,
     "Are you sure you wish to abandon your LAST %1%?``This will result in a DEFEAT!"},
    {DemolitionText::AbandonQuestion, "Are you sure you want to abandon this %1%?"},
    {DemolitionText::DowngradeCapitalTitle, "Downgrade Capital?"},
    {DemolitionText::DowngradeCapitalQuestion,
     "You must reduce the number of buildings from {font colour='CC0000'}%1%{font colour='default'} to {font "
     "colour='00C000'}%2%{font colour='default'} before you can downgrade your Capital!``These can be Trade, "
     "Entertainment, Farming, Industry or Research buildings."}};
TextTable<8, 1024, DemolitionText> cancelDestroyBuilding(cancelDestroyBuildingEnglish);

constexpr DefaultText tradeBuildingInfoEnglish[] = {
    {0, 4, "Trade buildings increase`trade traffic as well as`allow us to collect fees`on all trade."}};
TextTable<5, 1024> tradeBuildingInfo(tradeBuildingInfoEnglish);

constexpr DefaultText agricultureBuildingInfoEnglish[] = {
    {0, 4,
     "Agricultural buildings increase`farmer production and allow`farming on environmentally`hostile planets.``The "
     "amount of food consumed`determines how much of the`workforce will become farmers.``Planetary farming "
     "efficiency`can also affect the maximum`amount of farmers."}};
TextTable<5, 1024> agricultureBuildingInfo(agricultureBuildingInfoEnglish);

constexpr DefaultText researchBuildingInfoEnglish[] = {
    {0, 4, "Research buildings allow scientists`to conduct research projects."}};
TextTable<5, 1024> researchBuildingInfo(researchBuildingInfoEnglish);

constexpr DefaultText industryBuildingInfoEnglish[] = {
    {0, 4,
     "Industrial buildings increase`worker production which`increases goods produced as`well as ship and "
     "structure`building capability."}};
TextTable<5, 1024> industryBuildingInfo(industryBuildingInfoEnglish);

constexpr DefaultText entertainmentBuildingInfoEnglish[] = {
    {0, 4, "Entertainment buildings increase`tourism traffic as well as allow`us to collect tourism income."}};
TextTable<5, 1024> entertainmentBuildingInfo(entertainmentBuildingInfoEnglish);

constexpr DefaultText governmentBuildingInfoEnglish[] = {
    {1,
     "A Listening Post is a military`installation and allows for`military structures.``An upgrade to a Colony is "
     "required`to support a civilian population`and standard buildings."},
    {2,
     "A Colony can support and sustain`a population as well as allows`all structures to be built.``It has a limit on "
     "the number of`civilian structures it can support."},
    {3, "A Capital is the seat of government`for your empire and your most`important asset."}};
TextTable<5, 1024> governmentBuildingInfo(governmentBuildingInfoEnglish);

constexpr DefaultText orbitalsBuildingInfoEnglish[] = {
    {0, "A Starbase can resupply, repair and refit ships. It also serves as a defensive platform."},
    {2,
     "Shipyards allow 2x faster ship building and mothership class ship construction. They also refit ships 2x "
     "faster."},
    {3, "A Stargate allows travel through hyperspace. Minimum required: 2"}};
TextTable<5, 1024> orbitalsBuildingInfo(orbitalsBuildingInfoEnglish);

constexpr DefaultText defenseBuildingInfoEnglish[] = {
    {Defence::Missiles, "Missile defense platforms that can protect the planet."},
    {Defence::Beams, "Beam defense platforms to protect the planet."},
    {Defence::Barracks, "Barracks allow Soldier training and housing."}};
TextTable<5, 1024, Defence> defenseBuildingInfo(defenseBuildingInfoEnglish);
