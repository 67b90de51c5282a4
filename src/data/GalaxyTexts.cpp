// English texts of the galaxy map and the object lists.
#include "data/TextTables.h"

constexpr DefaultText GxyTitlesEnglish[] = {
    {0, "Sector"},         {1, "System"},        {2, "Class"},       {3, "Deep space"}, {4, "Unexplored system"},
    {5, "Neutral system"}, {6, "Turn"},          {7, "Turns"},       {8, "Scan Str"},   {9, "Year"},
    {10, "Not Available"}, {11, "Round"},        {12, "Initiative"}, {13, "Defenders"}, {14, "Attackers"},
    {15, "Versus"},        {16, "Ground Forces"}};
TextTable<17, 30> GxyTitles(GxyTitlesEnglish);

constexpr DefaultText GxyMiscTextEnglish[] = {{1, "+ Blockaded"}, {2, "+ Defended"}, {5, "space"}, {6, "turns"}};
TextTable<7, 30> GxyMiscText(GxyMiscTextEnglish);

constexpr DefaultText GxyTfTitlesEnglish[] = {{0, "Name"},
                                              {1, "Order"},
                                              {2, "Action"},
                                              {3, "Troops"},
                                              {4, "ETA"},
                                              {5, "Supplies"},
                                              {6, "Troops Remaining: "},
                                              {7, "Orbiting"},
                                              {8, "Troops in orbiting %1%: %2%"},
                                              {9, "Troops not in an orbit: %1%"},
                                              {10, "Type"}};
TextTable<11, 200> GxyTfTitles(GxyTfTitlesEnglish);

constexpr DefaultText GxyButtonTextEnglish[] = {{0, "ORDERS"},
                                                {1, "Survey Planet"},
                                                {2, "Dig"},
                                                {3, "Colonize"},
                                                {4, "Invade"},
                                                {5, "Orbit"},
                                                {6, "Load Troops"},
                                                {7, "Unload Troops"},
                                                {8, "Redeploy Troops"},
                                                {9, "Destroy Colony (B)"},
                                                {10, "Rename"},
                                                {11, "Scrap"},
                                                {12, "Refit"},
                                                {13, "CancelRefit"},
                                                {14, "Patrol"},
                                                {15, "Survey System"},
                                                {16, "Move To"}};
TextTable<17, 200> GxyButtonText(GxyButtonTextEnglish);

constexpr DefaultText galaxyMapTooltipTextEnglish[] = {{0, "Advance to the next Turn [1 Year] (SHIFT+ENTER)"},
                                                       {1, "Race Relations (F8)"},
                                                       {2, "Technology Research (F7)"},
                                                       {3, "Ship Design (F3)"}};
TextTable<4, 200> galaxyMapTooltipText(galaxyMapTooltipTextEnglish);

constexpr DefaultText galaxyMapTooltipsEnglish[] = {
    {0, "Last turn events (F2)"},
    {1, "Statistics (F5)"},
    {2, "Game Options (ESC)"},
    {3, "(Un)Lock the panel position"},
    {4, "{font colour='FFCC33'}Total Net Income{font colour='default'}: %1%"},
    {5, "{font colour='66FF33'}Total Income{font colour='default'}: %1%"},
    {6, "|Colonies: %1%"},
    {7, "|Tribute: %1%"},
    {8, "|Monetary Aid: %1%"},
    {9, "|Ships: %1%"},
    {10, "{font colour='66FF33'}Total Expenses{font colour='default'}: %1%"}};
TextTable<11, 200> galaxyMapTooltips(galaxyMapTooltipsEnglish);

constexpr DefaultText legendTextEnglish[] = {{0, "LEGEND"},
                                             {1, "Star Names"},
                                             {2, "Ship Names"},
                                             {3, "Territory map"},
                                             {4, "Scanner map"},
                                             {5, "Resupply map"},
                                             {6, "Communication map"},
                                             {7, "Grid"},
                                             {8, "Routes - Major Trade"},
                                             {9, "Routes - Minor Trade"},
                                             {10, "Routes - Local Trade"},
                                             {11, "Missions"},
                                             {12, "Orbitals"}};
TextTable<13, 200> legendText(legendTextEnglish);

constexpr DefaultText galaxyMapLegendHoverTextEnglish[] = {
    {0, "Display the names of stars discovered"},
    {1, "Mark sectors known to be occupied with the race's colour"},
    {2, "Mark sectors in your scan range"},
    {3, "Display the currently selected task-force's resupply range"},
    {4, "Display your interstellar communication range"},
    {5, "Display the sector grid"},
    {6, "Display significant trade routes between race Homeworlds`(Trade Route, and Free Trade treaties)"},
    {7, "Display passive trade routes between race Homeworlds"},
    {8, "Display trade routes between your colonies"}};
TextTable<9, 200> galaxyMapLegendHoverText(galaxyMapLegendHoverTextEnglish);

constexpr DefaultText starIdNamesEnglish[] = {{0, "A"}, {1, "B"}, {2, "C"}, {3, "D"}, {4, "E"}, {5, "F"}};
TextTable<6, 30> starIdNames(starIdNamesEnglish);

constexpr DefaultText starTypesEnglish[] = {{1, "O (Temp 25K+)"}, {2, "B (Temp 11K+)"}, {3, "A (Temp 7K+)"},
                                            {4, "F (Temp 6K+)"},  {5, "G (Temp 5K+)"},  {6, "K (Temp 3K+)"},
                                            {7, "M (Temp 3K-)"},  {8, "Blackhole"},     {9, "Neutron Star"}};
TextTable<10, 200> starTypes(starTypesEnglish);

constexpr DefaultText nebulaNamesEnglish[] = {
    {0, "Blue Nebula"}, {1, "Red Nebula"}, {2, "Purple Nebula"}, {3, "Green Nebula"}};
TextTable<4, 200> nebulaNames(nebulaNamesEnglish);

constexpr DefaultText objectListViewTitlesEnglish[] = {{0, "Fleet (F10)"},
                                                       {1, "COMS"},
                                                       {2, "Colonies (F9)"},
                                                       {3, "Journal (F11)"},
                                                       {4, "Next Idle Task Force (Next[,] Previous[.])"},
                                                       {5, "Next Colony (Right / Left arrow keys)"},
                                                       {6, "Planets"}};
TextTable<7, 200> objectListViewTitles(objectListViewTitlesEnglish);

constexpr DefaultText fleetListColumnNamesEnglish[] = {
    {0, "NAME"},   {1, "LOCATION"}, {2, "SECTOR"},      {3, "UNITS"}, {4, "TYPE"},     {5, "ORDERS"},
    {6, "TARGET"}, {7, "STATUS"},   {8, "MAINTENANCE"}, {9, "SCRAP"}, {10, "STRENGTH"}};
TextTable<11, 200> fleetListColumnNames(fleetListColumnNamesEnglish);

constexpr DefaultText colonyListColumnNamesEnglish[] = {{0, "NAME"},       {1, "TYPE"},       {2, "DEFENSES"},
                                                        {3, "ORBITALS"},   {4, "NET INCOME"}, {5, "POPULATION"},
                                                        {6, "SHIP QUEUE"}, {7, "BUILDINGS"}};
TextTable<8, 200> colonyListColumnNames(colonyListColumnNamesEnglish);

constexpr DefaultText visitedPlanetListEnglish[] = {{0, "Planets"}, {1, "Size"},   {2, "Reports"},
                                                    {3, "Star"},    {4, "Locate"}, {5, "Colonize"}};
TextTable<6, 30> visitedPlanetList(visitedPlanetListEnglish);

constexpr DefaultText shipTfDetailHeadersEnglish[] = {{0, "SHIP"}, {1, "CREW"}, {2, "LEVEL"}, {3, "STRUCTURE"}};
TextTable<4, 200> shipTfDetailHeaders(shipTfDetailHeadersEnglish);

constexpr DefaultText confirmFleetScrapEnglish[] = {
    {0, "Scrap task force?"},
    {1, "Are you sure you wish to scrap task force %1% (%2%) and destroy all ships within it?"}};
TextTable<2, 200> confirmFleetScrap(confirmFleetScrapEnglish);

constexpr DefaultText refitWindowTextEnglish[] = {
    {0, "NAME"}, {1, "TYPE"}, {2, "REFIT"}, {3, "DESIGN"}, {4, "TURNS"}, {5, "COST"}, {6, "Select ships to refit"}};
TextTable<7, 200> refitWindowText(refitWindowTextEnglish);

constexpr DefaultText taskforceTypesTextEnglish[] = {
    {0, "Ships"},     {1, "Colonizer"}, {2, "Fighters"}, {3, "Cruiser"},   {4, "Flagship"}, {5, "Invader"},
    {6, "Attack"},    {7, "Explorer"},  {8, "Patrol"},   {9, "Attack"},    {10, "Missile"}, {11, "Shipyards"},
    {12, "Starbase"}, {13, "Stargate"}, {14, "Planet"},  {15, "Guardian"}, {16, "General"}};
TextTable<17, 30> taskforceTypesText(taskforceTypesTextEnglish);

constexpr DefaultText ordersTextEnglish[] = {{0, "awaiting order"},
                                             {1, "attack taskforce"},
                                             {2, "move sector"},
                                             {3, "stop taskforce"},
                                             {4, "survey star"},
                                             {5, "colonize"},
                                             {6, "rally to planet"},
                                             {7, "dock planet"},
                                             {8, "refit"},
                                             {9, "return last"},
                                             {10, "pool"},
                                             {11, "patrol"},
                                             {12, "patrol done"},
                                             {13, "intercept taskforce"},
                                             {14, "explore anomaly"},
                                             {15, "invade planet"},
                                             {16, "attack colony"},
                                             {17, "attack target"},
                                             {18, "destroy colony"},
                                             {19, "invade colony"},
                                             {20, "destroy fleet"},
                                             {21, "return home"},
                                             {22, "wait target"},
                                             {23, "resume mission"},
                                             {24, "dig planet"},
                                             {25, "seek target"},
                                             {26, "survey planet"},
                                             {27, "recall fighters"},
                                             {28, "Orbit planet"},
                                             {29, "Load troops"},
                                             {30, "Unload troops"},
                                             {31, "Defend target"},
                                             {32, "defend_ally"}};
TextTable<33, 200> ordersText(ordersTextEnglish);

constexpr DefaultText actionsTextEnglish[] = {
    {0, "waiting"},     {1, "moving"},      {2, "bombing"},          {3, "invading"},      {4, "returning home"},
    {5, "defending"},   {6, "mining"},      {7, "colonizing"},       {8, "exploring"},     {9, "attacking"},
    {10, "regrouping"}, {11, "disbanding"}, {12, "patrolling"},      {13, "leave combat"}, {14, "fleeing"},
    {15, "digging"},    {16, "stop"},       {17, "resupply troops"}, {18, "refit"},        {19, "repair"},
    {20, "land"},       {21, "expire"},     {22, "hyperspace"},      {23, "Load troops"},  {24, "Unload troops"}};
TextTable<25, 200> actionsText(actionsTextEnglish);

constexpr DefaultText galaxyOrderPromptTextEnglish[] = {
    {0, "Select planet or star system to survey"},
    {1, "Select planet to dig"},
    {2, "Select planet to colonize"},
    {3, "Select planet to invade"},
    {4, "Select planet to orbit"},
    {5, "Select planet to load troops"},
    {6, "Select planet to unload troops"},
    {7, "Use the arrow buttons on the planet to add and remove troops"},
    {8, "Select a colony to bombard"},
    {9, "Type in the new name in the field above the task force"},
    {13, "Select sector to patrol"},
    {14, "Select system to survey"},
    {15, "Click to Select destination"},
    {16, "Release to select destination"}};
TextTable<17, 200> galaxyOrderPromptText(galaxyOrderPromptTextEnglish);

constexpr DefaultText galaxyOrderDisabledReasonsEnglish[] = {
    {0, "Colonizer pods need to be refit. Orbit a planet with a starbase to refit"},
    {1, "Colonizer pods are damaged, supplies are required for repairs"},
    {2, "Colonizer pods are required to colonize"},
    {3, "Troop pods are required"},
    {4, "No troops in the task force to unload"},
    {5, "Troops can not make it through the blockade"},
    {6, "Planet must be colonized to redeploy troops"},
    {7, "Ships must be in orbit to redeploy troops"},
    {8, "Defended planets can not be invaded"},
    {9, "Out of interstellar communication range"},
    {12, "You do not own a Shipyard or Starbase in this sector"}};
TextTable<13, 200> galaxyOrderDisabledReasons(galaxyOrderDisabledReasonsEnglish);

constexpr DefaultText galaxyMapMessagesEnglish[] = {
    {0, "Sector is empty, nothing to survey"},
    {1, "%1% has already been surveyed"},
    {2, "%1% is a Gas Giant, nothing to survey"},
    {3, "%1% is a Gas Giant, and can not be dug"},
    {4, "%1% cannot be colonized"},
    {5, "%1% is not occupied, there is no one to invade"},
    {6, "%1% is occupied by an ally, invasion aborted"},
    {7, "%1% can not be invaded while defended"},
    {8, "You have no troops on %1% to load"},
    {9, "%1% is not occupied, troops can not unload here"},
    {10, "%1% is not a colony; there is nothing to bombard."},
    {11, "Bombarding yourself is a bad idea."},
    {12, "Cannot leave the supply range"},
    {13, "Bombard Non-Enemy Colony?"},
    {14,
     "You are currently %1% with the %2%. Bombarding their colony will hurt relations, and likely lead to war.``Do you "
     "wish to continue with the bombardment?"},
    {15, "ORDERS RECEIVED: "}};
TextTable<16, 200> galaxyMapMessages(galaxyMapMessagesEnglish);

constexpr DefaultText commandPointTextEnglish[] = {
    {0, "Technology"}, {1, "Non-Combatants"}, {2, "Ships"}, {3, "Starbase"}, {4, "Cost"}};
TextTable<5, 30> commandPointText(commandPointTextEnglish);

constexpr DefaultText starClassDescriptionEnglish[] = {
    {1,
     "A giant blue star, hotter than any other. Living worlds are very rare in its glare, but bare rock and metal are "
     "common."},
    {2, "A hot blue-white star. Few of its worlds can bear life. Most are barren, metallic or volcanic."},
    {3, "A bright white star. It has living worlds, although its heat has spoiled many of them."},
    {4, "A yellow-white star with a steady light. Its system is a good place to look for living worlds."},
    {5, "A warm yellow star. No other kind has as many worlds that are fit for life."},
    {6, "An orange star, cooler than most and very old. Living worlds are common here, but metallic ones are rare."},
    {7, "A small red star with little warmth to give. Only some of its worlds could bear life, and metal is scarce."},
    {8,
     "A dead star whose pull lets no light escape. Ships slow down in its grip, and sensors and communication suffer."},
    {9,
     "The dense core of a star that has torn itself apart. Its radiation cuts the range of sensors and communication "
     "in half."}};
TextTable<10, 1024> starClassDescription(starClassDescriptionEnglish);
