// English labels and descriptions of buildings.
#include "data/TextTables.h"

constexpr DefaultText tradeBuildingTitlesEnglish[] = {{1, "Trader Traffic"}, {4, "Trader Income"}, {7, "Cost"},
                                                      {8, "Turns"},          {10, "Benefit"},      {11, "Maintenance"}};
TextTable<15, 200> tradeBuildingTitles(tradeBuildingTitlesEnglish);

constexpr DefaultText agricultureBuildingTitlesEnglish[] = {
    {1, "Food produced"}, {2, "Food consumed"}, {3, "Food trade"},  {7, "Cost"},
    {8, "Turns"},         {10, "Benefit"},      {11, "Maintenance"}};
TextTable<15, 200> agricultureBuildingTitles(agricultureBuildingTitlesEnglish);

constexpr DefaultText industryBuildingTitlesEnglish[] = {
    {0, "Industrial Cap"}, {1, "Goods produced"}, {3, "Goods trade"}, {7, "Cost"},
    {8, "Turns"},          {10, "Benefit"},       {11, "Maintenance"}};
TextTable<15, 200> industryBuildingTitles(industryBuildingTitlesEnglish);

constexpr DefaultText researchBuildingTitlesEnglish[] = {{1, "Projects"},     {5, "Upgrade"},   {6, "Building Upgrade"},
                                                         {7, "Cost"},         {8, "Turns"},     {10, "Benefit"},
                                                         {11, "Maintenance"}, {12, "Pollution"}};
TextTable<15, 200> researchBuildingTitles(researchBuildingTitlesEnglish);

constexpr DefaultText entertainmentBuildingTitlesEnglish[] = {
    {1, "Tourism Traffic"}, {2, "Tourism Income"}, {5, "Upgrade"},      {6, "Building Upgrade"}, {7, "Cost"},
    {8, "Turns"},           {10, "Benefit"},       {11, "Maintenance"}, {12, "Pollution"}};
TextTable<15, 200> entertainmentBuildingTitles(entertainmentBuildingTitlesEnglish);

constexpr DefaultText govBuildingTitlesEnglish[] = {
    {0, "Civilian Buildings"}, {1, "Spy Training"}, {2, "Tax Income"}, {5, "Upgrade"},
    {6, "Building Upgrade"},   {7, "Cost"},         {8, "Turns"},      {10, "Benefit"},
    {11, "Maintenance"},       {12, "Pollution"}};
TextTable<15, 200> govBuildingTitles(govBuildingTitlesEnglish);

constexpr DefaultText orbitalBuildingTitlesEnglish[] = {
    {7, "Cost"}, {8, "Turns"}, {10, "Benefit"}, {11, "Maintenance"}};
TextTable<15, 30> orbitalBuildingTitles(orbitalBuildingTitlesEnglish);

constexpr DefaultText shipBuildingTitlesEnglish[] = {{0, "Cost"}, {1, "Turns"}, {2, "Industry"}};
TextTable<3, 30> shipBuildingTitles(shipBuildingTitlesEnglish);

constexpr DefaultText defenseBuildingTitlesEnglish[] = {{0, "Soldiers"}};
TextTable<1, 30> defenseBuildingTitles(defenseBuildingTitlesEnglish);

constexpr DefaultText cancelDestroyBuildingEnglish[] = {
    {0, "Cancel Building Upgrade?"},
    {1, "Destroy Building?"},
    {2, "Are you sure you wish to cancel the %1% upgrade?``All progress will be lost."},
    {3, "Are you sure you wish to destroy the %1%?"},
    {4, "Are you sure you wish to abandon your LAST %1%?``This will result in a DEFEAT!"},
    {5, "Are you sure you want to abandon this %1%?"},
    {6, "Downgrade Capital?"},
    {7,
     "You must reduce the number of buildings from {font colour='CC0000'}%1%{font colour='default'} to {font "
     "colour='00C000'}%2%{font colour='default'} before you can downgrade your Capital!``These can be Trade, "
     "Entertainment, Farming, Industry or Research buildings."}};
TextTable<8, 1024> cancelDestroyBuilding(cancelDestroyBuildingEnglish);

constexpr DefaultText tradeBuildingInfoEnglish[] = {
    {0, 3, "Trade buildings increase`trade traffic as well as`allow us to collect fees`on all trade."}};
TextTable<5, 1024> tradeBuildingInfo(tradeBuildingInfoEnglish);

constexpr DefaultText agricultureBuildingInfoEnglish[] = {
    {0, 3,
     "Agricultural buildings increase`farmer production and allow`farming on environmentally`hostile planets.``The "
     "amount of food consumed`determines how much of the`workforce will become farmers.``Planetary farming "
     "efficiency`can also affect the maximum`amount of farmers."}};
TextTable<5, 1024> agricultureBuildingInfo(agricultureBuildingInfoEnglish);

constexpr DefaultText researchBuildingInfoEnglish[] = {
    {0, 3, "Research buildings allow scientists`to conduct research projects."}};
TextTable<5, 1024> researchBuildingInfo(researchBuildingInfoEnglish);

constexpr DefaultText industryBuildingInfoEnglish[] = {
    {0, 3,
     "Industrial buildings increase`worker production which`increases goods produced as`well as ship and "
     "structure`building capability."}};
TextTable<5, 1024> industryBuildingInfo(industryBuildingInfoEnglish);

constexpr DefaultText entertainmentBuildingInfoEnglish[] = {
    {0, 3, "Entertainment buildings increase`tourism traffic as well as allow`us to collect tourism income."}};
TextTable<5, 1024> entertainmentBuildingInfo(entertainmentBuildingInfoEnglish);

constexpr DefaultText governmentBuildingInfoEnglish[] = {
    {1,
     "A Listening Post is a military`installation and allows for`military structures.``An upgrade to a Colony is "
     "required`to support a civilian population`and standard buildings."},
    {2,
     "A Colony can support and sustain`a population as well as allows`all structures to be built.``It has a limit on "
     "the number of`civilian structures it can support."},
    {3,
     "A Capital is the seat of government`for your empire and your most`important asset.``It can support more "
     "structures`than a regular colony."}};
TextTable<5, 1024> governmentBuildingInfo(governmentBuildingInfoEnglish);

constexpr DefaultText orbitalsBuildingInfoEnglish[] = {
    {0, "A Starbase can resupply, repair and refit ships. They also double-up as a defensive platform."},
    {2,
     "Shipyards allow 2x faster ship building and mothership class ship construction. They also resupply, repair and "
     "refit ships 2x faster."},
    {3, "A Stargate allows travel through hyperspace. Minimum required: 2"}};
TextTable<5, 1024> orbitalsBuildingInfo(orbitalsBuildingInfoEnglish);

constexpr DefaultText defenseBuildingInfoEnglish[] = {{0, "Missile defense platforms that can protect the planet."},
                                                      {1, "Beam defense platforms to protect the planet."},
                                                      {2, "Barracks allow Soldier training and housing."}};
TextTable<5, 1024> defenseBuildingInfo(defenseBuildingInfoEnglish);
