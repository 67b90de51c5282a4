// English texts of the news, the statistics and invasions.
#include "data/texts/TextTables.h"

constexpr DefaultText newsMsgsEnglish[] = {
    {NewsText::GreetingTrusted, "This is DUD, the most trusted Name in galactic News."},
    {NewsText::GreetingRespected, "This is DUD, the most respected galactic news network."},
    {NewsText::GreetingReliable, "This is DUD, your reliable source for galactic news."},
    {NewsText::GreetingMostWatched, "This is DUD, the most watched galactic news network."},
    {NewsText::GreetingHeadlines, "This is DUD, bringing you the most important headlines across the galaxy."},
    {NewsText::GreetingBalanced, "This is DUD, your source for news from every side."},
    {NewsText::GreetingAllYouNeed, "You are tuned to DUD, bringing you all the news you need to know."},
    {NewsText::GreetingSpeedOfLight, "You are tuned to DUD, bringing you news at the speed of light."},
    {NewsText::TopStory, "In our top story today: "},
    {NewsText::FirstStory, "Our first story this evening: "},
    {NewsText::TodayInTheNews, "Today in the news: "},
    {NewsText::SpecialReport, "We interrupt this programming for a special report: "},
    {NewsText::JustIn, "This just in: "},
    {NewsText::BreakingNews, "Breaking news: "},
    {NewsText::InOtherNews, "In other news: "},
    {NewsText::NextStory, "In our next story: "},
    {NewsText::GalaxyAtWar, "The galaxy is at war!"},
    {NewsText::CouncilOpposed, "Those who have opposed the Galactic Council"},
    {NewsText::CouncilLeaderNamed, "in naming the %1% as 'Galactic Leader'"},
    {NewsText::CouncilWarDeclared, "have formed an alliance, and declared war."},
    {NewsText::BetrayalWithoutWarning, "Without a word of warning,"},
    {NewsText::BetrayalAllies, "the previously allied %1% and %2% are at each other's throats."},
    {NewsText::BetrayalWarBegun, "War has begun, and there is no doubt that suffering will follow."},
    {NewsText::AllianceOver, "The %1% and %2% alliance is over."},
    {NewsText::AllianceOverWarDeclared, "Early this morning, war was declared."},
    {NewsText::InevitableOpening, "Inevitable as it may have been,"},
    {NewsText::InevitableHope, "there was hope that the %1% and %2% would settle their differences."},
    {NewsText::InevitableWarDeclared, "Unfortunately, the inevitable has happened and war has been declared."},
    {NewsText::RelationsWorsened, "Relations between %1% and %2% have been deteriorating for some time."},
    {NewsText::WarBegun, "Today, the war has begun."},
    {NewsText::RelationsImproved, "Relations between %1% and %2% have been improving for some time."},
    {NewsText::AllianceForged, "Today they agreed to forge a formal alliance."},
    {NewsText::RaceDestroyed, "The %1% has been completely destroyed."},
    {NewsText::RaceFallen, "The %1% has fallen."},
    {NewsText::RaceVanquished, "With the destruction of their last colony, the %1% have been vanquished."},
    {NewsText::RaceNoMore, "The %1% is no more. Their last seat of power has been destroyed."},
    {NewsText::RaceEliminated, "The %1% has been eliminated."},
    {NewsText::IndustrialAccident,
     "A major industrial accident on the %1% colony of %2% has caused the rushed construction of the %3% to collapse!"},
    {NewsText::PlanetTurnedToxic,
     "Industrial waste and extreme pollution on %1% have caused the planet to become %2%."},
    {NewsText::ColonistsFlee,
     "The catastrophe has caused many colonists to die while others are trying to flee the system."},
    {NewsText::FinallySurrendered, "The %1% has finally surrendered to the %2%."},
    {NewsText::LeaderSurrendered, "The %1%, once a leading civilization, surrendered today to the %2%."},
    {NewsText::AgreedToSurrender, "The %1% has agreed to surrender to the %2%."},
    {NewsText::TopFleet, "The %1% are looking dangerous with the strongest fleet in the entire galaxy!"},
    {NewsText::TopMinds, "The %1% are clearly demonstrating their great minds."},
    {NewsText::TopTechnology, "Research shows that the %1% are at the top of the technological ladder."},
    {NewsText::TopProductionOpening, "Food, Trade, Tourism, Research, and Industry."},
    {NewsText::TopProduction, "These are the things the %1% know best."},
    {NewsText::TopExpansion, "Expansion is key to success, or so believe the %1%."},
    {NewsText::TopEconomy, "The %1% are swimming in credits!"},
    {NewsText::TopPopulation, "Seemingly like bunnies, the population of %1% exceeds that of all other races"},
    {NewsText::TechDiscovered, "Our team has discovered new %1% technology!"},
    {NewsText::TechBreakthrough, "We have a breakthrough in %1%!"},
    {NewsText::TechRefined, "Our understanding of %1% technology has increased!"}};
TextTable<56, 200, NewsText> newsMsgs(newsMsgsEnglish);

constexpr DefaultText officeTextEnglish[] = {{OfficeText::NothingToReport, "Nothing to report."},
                                             {OfficeText::GalaxyNews, "Galaxy News"},
                                             {OfficeText::DiplomacyNews, "Diplomacy News"},
                                             {OfficeText::MilitaryNews, "Military News"},
                                             {OfficeText::ColonyNews, "Colony News"},
                                             {OfficeText::DiscoveryNews, "Discovery News"},
                                             {OfficeText::ShowOnTurn, "Show on turn"},
                                             {OfficeText::LowPriorityMessages, "Low priority messages"}};
TextTable<10, 200, OfficeText> officeText(officeTextEnglish);

constexpr DefaultText guiMsgsEnglish[] = {{StatisticsText::FleetScore, "Fleet Score"},
                                          {StatisticsText::TechScore, "Tech Score"},
                                          {StatisticsText::ProductionScore, "Production Score"},
                                          {StatisticsText::ExpansionScore, "Expansion Score"},
                                          {StatisticsText::EconomyScore, "Economy Score"},
                                          {StatisticsText::PopulationScore, "Population Score"},
                                          {StatisticsText::OverallScore, "Overall Score"},
                                          {StatisticsText::Years, "Years"},
                                          {StatisticsText::Yes, "Yes"},
                                          {StatisticsText::No, "No"},
                                          {StatisticsText::TopFleet, "Top Fleet"},
                                          {StatisticsText::TopTechnologist, "Top Technologist"},
                                          {StatisticsText::TopProducer, "Top Producer"},
                                          {StatisticsText::TopExpansionist, "Top Expansionist"},
                                          {StatisticsText::TopEconomist, "Top Economist"},
                                          {StatisticsText::TopPopulation, "Top Population"}};
TextTable<18, 200, StatisticsText> guiMsgs(guiMsgsEnglish);

TextTable<4, 200> specialEventText({});
TextTable<21, 200> specialEventBonusesText({});

constexpr DefaultText invasionTitlesEnglish[] = {{InvasionText::FleetAttacking, "Invasion Fleet Attacking"},
                                                 {InvasionText::Sector, "Sector"},
                                                 {InvasionText::Population, "Population:"},
                                                 {InvasionText::Race, "Race:"},
                                                 {InvasionText::Control, "Control:"},
                                                 {InvasionText::InvaderForce, "Invader Force:"},
                                                 {InvasionText::InvaderStrength, "Invader Strength:"},
                                                 {InvasionText::InvaderUnits, "Invader Units"},
                                                 {InvasionText::DefenderUnits, "Defender Units"},
                                                 {InvasionText::Infrastructure, "Infrastructure"},
                                                 {InvasionText::Ship, "ship"},
                                                 {InvasionText::Ships, "ships"},
                                                 {InvasionText::Division, "division"},
                                                 {InvasionText::Divisions, "divisions"},
                                                 {InvasionText::Strength, "str"}};
TextTable<15, 200, InvasionText> invasionTitles(invasionTitlesEnglish);

constexpr DefaultText invasionUnitNamesEnglish[] = {
    {0, 10, "Soldiers"}, {11, "Natives"},  {12, "Militia"}, {13, "Rebels"}, {14, "Droids"},
    {15, "Drones"},      {16, "APCs"},     {17, "Tanks"},   {18, "Mechs"},  {19, "Hoverpods"},
    {20, "Hovercrafts"}, {21, "Fighters"}, {22, "Bombers"}};
TextTable<23, 30> invasionUnitNames(invasionUnitNamesEnglish);

constexpr DefaultText orbitalOptionsTextEnglish[] = {{OrbitalOptionText::UseMassDrivers, "Use Mass Drivers"},
                                                     {OrbitalOptionText::UseBioWeapons, "Use Bio Weapons"},
                                                     {OrbitalOptionText::Bombard, "Bombard"},
                                                     {OrbitalOptionText::Halt, "Halt"},
                                                     {OrbitalOptionText::Propaganda, "Propaganda"},
                                                     {OrbitalOptionText::Begin, "BEGIN"},
                                                     {OrbitalOptionText::End, "END"},
                                                     {OrbitalOptionText::Defeat, "DEFEAT"},
                                                     {OrbitalOptionText::Victory, "VICTORY"}};
TextTable<9, 200, OrbitalOptionText> orbitalOptionsText(orbitalOptionsTextEnglish);

constexpr DefaultText groundCombatTextEnglish[] = {{GroundCombatText::RacialAbility, "Racial Ability:"},
                                                   {GroundCombatText::ParasiticRace, "Parasitic Race:"},
                                                   {GroundCombatText::WarriorRace, "Warrior Race:"},
                                                   {GroundCombatText::FanaticalRace, "Fanatical Race:"},
                                                   {GroundCombatText::GeneticallyEnhanced, "Genetically Enhanced:"},
                                                   {GroundCombatText::Xenobiology, "Xenobiology:"},
                                                   {GroundCombatText::CombatSuits, "Combat Suits:"},
                                                   {GroundCombatText::PersonalShields, "Personal Shields:"},
                                                   {GroundCombatText::AndroidSoldiers, "Android Soldiers:"},
                                                   {GroundCombatText::DefenderBonus, "Defender Bonus:"},
                                                   {GroundCombatText::HostileClimate, "Hostile Climate:"},
                                                   {GroundCombatText::Penalty, "Penalty"},
                                                   {GroundCombatText::Total, "Total"}};
TextTable<13, 200, GroundCombatText> groundCombatText(groundCombatTextEnglish);

constexpr DefaultText invasionQuestionTextEnglish[] = {
    {InvasionQuestionText::Title, "Colony Invasion Successful"},
    {InvasionQuestionText::Liberate,
     "The occupying {font colour='%3%'}%1%{font colour='default'} have been successfully outcast.`The native {font "
     "colour='%4%'}%2%{font colour='default'} anticipate their future with cautious optimism. ``Would you liberate "
     "them and return the colony to the {font colour='%4%'}%2%{font colour='default'}?`Refusing to do so will, "
     "instead, anger them."},
    {InvasionQuestionText::FateOfPopulation,
     "The occupying {font colour='%2%'}%1%{font colour='default'} have been successfully subdued.``What do you wish to "
     "do with the remaining {font colour='%4%'}%3%{font colour='default'} population on %5%?``|Option 1: Assimilate "
     "them`|Option 2: Exterminate them`|Option 3: Subjugate them"}};
TextTable<3, 1024, InvasionQuestionText> invasionQuestionText(invasionQuestionTextEnglish);
