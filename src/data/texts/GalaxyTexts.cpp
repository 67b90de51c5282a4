// English texts of the galaxy map and the object lists.
#include "data/texts/TextTables.h"

constexpr DefaultText GxyTitlesEnglish[] = {{GalaxyTitle::Sector, "Sector"},
                                            {GalaxyTitle::System, "System"},
                                            {GalaxyTitle::Class, "Class"},
                                            {GalaxyTitle::DeepSpace, "Deep space"},
                                            {GalaxyTitle::UnexploredSystem, "Unexplored system"},
                                            {GalaxyTitle::NeutralSystem, "Neutral system"},
                                            {GalaxyTitle::Turn, "Turn"},
                                            {GalaxyTitle::Turns, "Turns"},
                                            {GalaxyTitle::ScanStrength, "Scan Str"},
                                            {GalaxyTitle::Year, "Year"},
                                            {GalaxyTitle::NotAvailable, "Not Available"},
                                            {GalaxyTitle::Round, "Round"},
                                            {GalaxyTitle::Initiative, "Initiative"},
                                            {GalaxyTitle::Defenders, "Defenders"},
                                            {GalaxyTitle::Attackers, "Attackers"},
                                            {GalaxyTitle::Versus, "Versus"},
                                            {GalaxyTitle::GroundForces, "Ground Forces"}};
TextTable<17, 30, GalaxyTitle> GxyTitles(GxyTitlesEnglish);

constexpr DefaultText GxyMiscTextEnglish[] = {{GalaxyMiscText::Blockaded, "+ Blockaded"},
                                              {GalaxyMiscText::Defended, "+ Defended"},
                                              {GalaxyMiscText::Space, "space"},
                                              {GalaxyMiscText::Turns, "turns"}};
TextTable<7, 30, GalaxyMiscText> GxyMiscText(GxyMiscTextEnglish);

constexpr DefaultText GxyTfTitlesEnglish[] = {{TaskForceTitle::Name, "Name"},
                                              {TaskForceTitle::Order, "Order"},
                                              {TaskForceTitle::Action, "Action"},
                                              {TaskForceTitle::Troops, "Troops"},
                                              {TaskForceTitle::Eta, "ETA"},
                                              {TaskForceTitle::Supplies, "Supplies"},
                                              {TaskForceTitle::TroopsRemaining, "Troops Remaining: "},
                                              {TaskForceTitle::Orbiting, "Orbiting"},
                                              {TaskForceTitle::TroopsInOrbit, "Troops orbiting %1%: %2%"},
                                              {TaskForceTitle::TroopsElsewhere, "Troops not in an orbit: %1%"},
                                              {TaskForceTitle::Type, "Type"}};
TextTable<11, 200, TaskForceTitle> GxyTfTitles(GxyTfTitlesEnglish);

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
                                                {13, "Cancel Refit"},
                                                {14, "Patrol"},
                                                {15, "Survey System"},
                                                {16, "Move To"}};
TextTable<17, 200> GxyButtonText(GxyButtonTextEnglish);

constexpr DefaultText galaxyMapTooltipTextEnglish[] = {
    {MapButtonTooltip::EndTurn, "Advance to the next Turn [1 Year] (SHIFT+ENTER)"},
    {MapButtonTooltip::Relations, "Race Relations (F8)"},
    {MapButtonTooltip::Research, "Technology Research (F7)"},
    {MapButtonTooltip::ShipDesign, "Ship Design (F3)"}};
TextTable<4, 200, MapButtonTooltip> galaxyMapTooltipText(galaxyMapTooltipTextEnglish);

constexpr DefaultText galaxyMapTooltipsEnglish[] = {
    {MapTooltip::LastTurnEvents, "Last turn events (F2)"},
    {MapTooltip::Statistics, "Statistics (F5)"},
    {MapTooltip::GameOptions, "Game Options (ESC)"},
    {MapTooltip::LockPanel, "(Un)Lock the panel position"},
    {MapTooltip::TotalNetIncome, "{font colour='FFCC33'}Total Net Income{font colour='default'}: %1%"},
    {MapTooltip::TotalIncome, "{font colour='66FF33'}Total Income{font colour='default'}: %1%"},
    {MapTooltip::Colonies, "|Colonies: %1%"},
    {MapTooltip::Tribute, "|Tribute: %1%"},
    {MapTooltip::MonetaryAid, "|Monetary Aid: %1%"},
    {MapTooltip::Ships, "|Ships: %1%"},
    {MapTooltip::TotalExpenses, "{font colour='66FF33'}Total Expenses{font colour='default'}: %1%"}};
TextTable<11, 200, MapTooltip> galaxyMapTooltips(galaxyMapTooltipsEnglish);

constexpr DefaultText legendTextEnglish[] = {{LegendText::Title, "LEGEND"},
                                             {LegendText::StarNames, "Star Names"},
                                             {LegendText::ShipNames, "Ship Names"},
                                             {LegendText::TerritoryMap, "Territory map"},
                                             {LegendText::ScannerMap, "Scanner map"},
                                             {LegendText::ResupplyMap, "Resupply map"},
                                             {LegendText::CommunicationMap, "Communication map"},
                                             {LegendText::Grid, "Grid"},
                                             {LegendText::MajorTradeRoutes, "Routes - Major Trade"},
                                             {LegendText::MinorTradeRoutes, "Routes - Minor Trade"},
                                             {LegendText::LocalTradeRoutes, "Routes - Local Trade"},
                                             {LegendText::Missions, "Missions"},
                                             {LegendText::Orbitals, "Orbitals"}};
TextTable<13, 200, LegendText> legendText(legendTextEnglish);

constexpr DefaultText galaxyMapLegendHoverTextEnglish[] = {
    {LegendTooltip::StarNames, "Display the names of stars discovered"},
    {LegendTooltip::TerritoryMap, "Mark sectors known to be occupied with the race's colour"},
    {LegendTooltip::ScannerMap, "Mark sectors in your scan range"},
    {LegendTooltip::ResupplyMap, "Display the currently selected task-force's resupply range"},
    {LegendTooltip::CommunicationMap, "Display your interstellar communication range"},
    {LegendTooltip::Grid, "Display the sector grid"},
    {LegendTooltip::MajorTradeRoutes,
     "Display significant trade routes between race Homeworlds`(Trade Route, and Free Trade treaties)"},
    {LegendTooltip::MinorTradeRoutes, "Display passive trade routes between race Homeworlds"},
    {LegendTooltip::LocalTradeRoutes, "Display trade routes between your colonies"}};
TextTable<9, 200, LegendTooltip> galaxyMapLegendHoverText(galaxyMapLegendHoverTextEnglish);

constexpr DefaultText starIdNamesEnglish[] = {{0, "A"}, {1, "B"}, {2, "C"}, {3, "D"}, {4, "E"}, {5, "F"}};
TextTable<6, 30> starIdNames(starIdNamesEnglish);

constexpr DefaultText starTypesEnglish[] = {{1, "O (Temp 25K+)"}, {2, "B (Temp 11K+)"}, {3, "A (Temp 7K+)"},
                                            {4, "F (Temp 6K+)"},  {5, "G (Temp 5K+)"},  {6, "K (Temp 3K+)"},
                                            {7, "M (Temp 3K-)"},  {8, "Blackhole"},     {9, "Neutron Star"}};
TextTable<10, 200, StarType> starTypes(starTypesEnglish);

constexpr DefaultText nebulaNamesEnglish[] = {
    {0, "Blue Nebula"}, {1, "Red Nebula"}, {2, "Purple Nebula"}, {3, "Green Nebula"}};
TextTable<4, 200> nebulaNames(nebulaNamesEnglish);

constexpr DefaultText objectListViewTitlesEnglish[] = {
    {ObjectListText::Fleet, "Fleet (F10)"},
    {ObjectListText::Communications, "COMS"},
    {ObjectListText::Colonies, "Colonies (F9)"},
    {ObjectListText::Journal, "Journal (F11)"},
    {ObjectListText::NextIdleTaskForce, "Next Idle Task Force (Previous[,] Next[.])"},
    {ObjectListText::NextColony, "Next Colony (Right / Left arrow keys)"},
    {ObjectListText::Planets, "Planets"},
    {ObjectListText::InCombat, "ALERT: IN COMBAT"},
    {ObjectListText::InTransit, "Task force is in transit:"},
    {ObjectListText::NoCommunications, "Cannot receive communications"}};
TextTable<10, 200, ObjectListText> objectListViewTitles(objectListViewTitlesEnglish);

constexpr DefaultText fleetListColumnNamesEnglish[] = {{FleetColumnText::Name, "NAME"},
                                                       {FleetColumnText::Location, "LOCATION"},
                                                       {FleetColumnText::Sector, "SECTOR"},
                                                       {FleetColumnText::Units, "UNITS"},
                                                       {FleetColumnText::Type, "TYPE"},
                                                       {FleetColumnText::Orders, "ORDERS"},
                                                       {FleetColumnText::Target, "TARGET"},
                                                       {FleetColumnText::Status, "STATUS"},
                                                       {FleetColumnText::Maintenance, "MAINTENANCE"},
                                                       {FleetColumnText::Scrap, "SCRAP"},
                                                       {FleetColumnText::Strength, "STRENGTH"}};
TextTable<11, 200, FleetColumnText> fleetListColumnNames(fleetListColumnNamesEnglish);

constexpr DefaultText colonyListColumnNamesEnglish[] = {{ColonyColumnText::Name, "NAME"},
                                                        {ColonyColumnText::Type, "TYPE"},
                                                        {ColonyColumnText::Defenses, "DEFENSES"},
                                                        {ColonyColumnText::Orbitals, "ORBITALS"},
                                                        {ColonyColumnText::NetIncome, "NET INCOME"},
                                                        {ColonyColumnText::Population, "POPULATION"},
                                                        {ColonyColumnText::ShipQueue, "SHIP QUEUE"},
                                                        {ColonyColumnText::Buildings, "BUILDINGS"}};
TextTable<8, 200, ColonyColumnText> colonyListColumnNames(colonyListColumnNamesEnglish);

constexpr DefaultText visitedPlanetListEnglish[] = {
    {PlanetColumnText::Planets, "Planets"}, {PlanetColumnText::Size, "Size"},
    {PlanetColumnText::Reports, "Reports"}, {PlanetColumnText::Star, "Star"},
    {PlanetColumnText::Locate, "Locate"},   {PlanetColumnText::Colonize, "Colonize"}};
TextTable<6, 30, PlanetColumnText> visitedPlanetList(visitedPlanetListEnglish);

constexpr DefaultText shipTfDetailHeadersEnglish[] = {{ShipColumnText::Ship, "SHIP"},
                                                      {ShipColumnText::Crew, "CREW"},
                                                      {ShipColumnText::Level, "LEVEL"},
                                                      {ShipColumnText::Structure, "STRUCTURE"}};
TextTable<4, 200, ShipColumnText> shipTfDetailHeaders(shipTfDetailHeadersEnglish);

constexpr DefaultText confirmFleetScrapEnglish[] = {
    {ConfirmationText::Title, "Scrap task force?"},
    {ConfirmationText::Question,
     "Are you sure you wish to scrap task force %1% (%2%) and destroy all ships within it?"}};
TextTable<2, 200, ConfirmationText> confirmFleetScrap(confirmFleetScrapEnglish);

constexpr DefaultText refitWindowTextEnglish[] = {
    {RefitText::Name, "NAME"},
    {RefitText::Type, "TYPE"},
    {RefitText::Refit, "REFIT"},
    {RefitText::Design, "DESIGN"},
    {RefitText::Turns, "TURNS"},
    {RefitText::Cost, "COST"},
    {RefitText::SelectShipsToRefit, "Select ships to refit"},
    {RefitText::NoShips, "No ship has this design. Refit others by their orders on the map."}};
TextTable<8, 200, RefitText> refitWindowText(refitWindowTextEnglish);

constexpr DefaultText taskforceTypesTextEnglish[] = {
    {0, "Ships"},     {1, "Colonizer"}, {2, "Fighters"}, {3, "Cruiser"},   {4, "Flagship"}, {5, "Invader"},
    {6, "Attack"},    {7, "Explorer"},  {8, "Patrol"},   {9, "Attack"},    {10, "Missile"}, {11, "Shipyards"},
    {12, "Starbase"}, {13, "Stargate"}, {14, "Planet"},  {15, "Guardian"}, {16, "General"}};
TextTable<17, 30, TaskForceType> taskforceTypesText(taskforceTypesTextEnglish);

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
TextTable<33, 200, Order> ordersText(ordersTextEnglish);

constexpr DefaultText actionsTextEnglish[] = {{ShipAction::Idle, "waiting"},
                                              {ShipAction::Move, "moving"},
                                              {ShipAction::Bomb, "bombing"},
                                              {ShipAction::Invade, "invading"},
                                              {ShipAction::ReturnHome, "returning home"},
                                              {ShipAction::Defend, "defending"},
                                              {ShipAction::Mine, "mining"},
                                              {ShipAction::Colonize, "colonizing"},
                                              {ShipAction::Survey, "exploring"},
                                              {ShipAction::Attack, "attacking"},
                                              {ShipAction::LeaveHyperspace, "regrouping"},
                                              {ShipAction::Disband, "disbanding"},
                                              {ShipAction::Patrol, "patrolling"},
                                              {ShipAction::LeaveCombat, "leave combat"},
                                              {ShipAction::Flee, "fleeing"},
                                              {ShipAction::Dig, "digging"},
                                              {ShipAction::Stop, "stop"},
                                              {ShipAction::ResupplyTroops, "resupply troops"},
                                              {ShipAction::Refit, "refit"},
                                              {ShipAction::Repair, "repair"},
                                              {ShipAction::Land, "land"},
                                              {ShipAction::Expire, "expire"},
                                              {ShipAction::EnterHyperspace, "hyperspace"},
                                              {ShipAction::LoadTroops, "Load troops"},
                                              {ShipAction::UnloadTroops, "Unload troops"}};
TextTable<25, 200, ShipAction> actionsText(actionsTextEnglish);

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
    {OrderRefusal::PodsNeedRefit, "Colonizer pods need to be refit. Orbit a planet with a starbase to refit"},
    {OrderRefusal::PodsDamaged, "Colonizer pods are damaged, supplies are required for repairs"},
    {OrderRefusal::NoColonizerPods, "Colonizer pods are required to colonize"},
    {OrderRefusal::NoTroopPods, "Troop pods are required"},
    {OrderRefusal::NoTroopsToUnload, "No troops in the task force to unload"},
    {OrderRefusal::NoTroopRoom, "No room for more troops in the task force"},
    {OrderRefusal::NotColonized, "Planet must be colonized to redeploy troops"},
    {OrderRefusal::NotInOrbit, "Ships must be in orbit to redeploy troops"},
    {OrderRefusal::PlanetDefended, "Defended planets can not be invaded"},
    {OrderRefusal::OutOfCommunicationRange, "Out of interstellar communication range"},
    {OrderRefusal::NoShipyard, "You do not own a Shipyard or Starbase in this sector"}};
TextTable<13, 200, OrderRefusal> galaxyOrderDisabledReasons(galaxyOrderDisabledReasonsEnglish);

constexpr DefaultText galaxyMapMessagesEnglish[] = {
    {MapMessage::EmptySector, "Sector is empty, nothing to survey"},
    {MapMessage::AlreadySurveyed, "%1% has already been surveyed"},
    {MapMessage::GasGiantSurvey, "%1% is a Gas Giant, nothing to survey"},
    {MapMessage::GasGiantDig, "%1% is a Gas Giant, and can not be dug"},
    {MapMessage::CannotColonize, "%1% cannot be colonized"},
    {MapMessage::NobodyToInvade, "%1% is not occupied, there is no one to invade"},
    {MapMessage::OccupiedByAlly, "%1% is occupied by an ally, invasion aborted"},
    {MapMessage::Defended, "%1% can not be invaded while defended"},
    {MapMessage::NoTroopsToLoad, "You have no troops on %1% to load"},
    {MapMessage::CannotUnload, "%1% is not occupied, troops can not unload here"},
    {MapMessage::NothingToBombard, "%1% is not a colony; there is nothing to bombard."},
    {MapMessage::BombardingOwnColony, "Bombarding yourself is a bad idea."},
    {MapMessage::LeavesSupplyRange, "Cannot leave the supply range"},
    {MapMessage::BombardTitle, "Bombard Non-Enemy Colony?"},
    {MapMessage::BombardQuestion,
     "You are currently %1% with the %2%. Bombarding their colony will hurt relations, and likely lead to war.``Do you "
     "wish to continue with the bombardment?"},
    {MapMessage::OrdersReceived, "ORDERS RECEIVED: "},
    {MapMessage::UnderArmistice, "%1% can not be attacked during the armistice"}};
TextTable<17, 200, MapMessage> galaxyMapMessages(galaxyMapMessagesEnglish);

constexpr DefaultText commandPointTextEnglish[] = {{CommandPointText::Technology, "Technology"},
                                                   {CommandPointText::NonCombatants, "Non-Combatants"},
                                                   {CommandPointText::Ships, "Ships"},
                                                   {CommandPointText::Starbase, "Starbase"},
                                                   {CommandPointText::Cost, "Cost"},
                                                   {CommandPointText::Negative, "Negative Command Points"}};
TextTable<6, 30, CommandPointText> commandPointText(commandPointTextEnglish);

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
TextTable<10, 1024, StarType> starClassDescription(starClassDescriptionEnglish);
