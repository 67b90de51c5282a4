// English texts of the news, the statistics and invasions.
#include "data/TextTables.h"

constexpr DefaultText newsMsgsEnglish[] = {
    {0, "This is DUD, the most trusted Name in galactic News."},
    {1, "This is DUD, the most respected galactic news network."},
    {2, "This is DUD, your reliable source for galactic news."},
    {3, "This is DUD, the most watched galactic news network."},
    {4, "This is DUD, bringing you the most important headlines across the galaxy."},
    {5, "The Interstellar News Network, your source for fair and balanced news."},
    {6, "You are tuned to DUD, bringing you all the news you need to know."},
    {7, "You are tuned to DUD, bringing you news at the speed of light."},
    {8, "In our top story today: "},
    {9, "Our first story this evening: "},
    {10, "Today in the news: "},
    {11, "We interrupt this programming for a special report: "},
    {12, "This just in: "},
    {13, "Breaking news: "},
    {14, "In other news: "},
    {15, "In our next story: "},
    {16, "The galaxy is at war!"},
    {17, "Those who have opposed the Galactic Council"},
    {18, "in naming the %1% as 'Galactic Leader'"},
    {19, "have formed an alliance, and declared war."},
    {20, "Without a word of warning,"},
    {21, "the previously allied %1% and %2% are at each other's throats."},
    {22, "War has begun, and there is no doubt that suffering will follow."},
    {23, "The %1% and %2% alliance is over."},
    {24, "Early this morning, war was declared."},
    {25, "Inevitable as it may have been,"},
    {26, "there was hope that the %1% and %2% would settle their differences."},
    {27, "Unfortunately, the inevitable has happened and war has been declared."},
    {28, "Relations between %1% and %2% have been deteriorating for some time."},
    {29, "Today, the war has begun."},
    {30, "Relations between %1% and %2% have been improving for some time."},
    {31, "Today they agreed to forge a formal alliance."},
    {32, "The %1% has been completely destroyed."},
    {33, "The %1% has fallen."},
    {34, "With the destruction of their last colony, the %1% have been vanquished."},
    {35, "The %1% is no more. Their last seat of power has been destroyed."},
    {36, "The %1% has been eliminated."},
    {37,
     "A major industrial accident on the %1% colony of %2% has caused the rushed construction of the %3% to collapse!"},
    {38, "Industrial waste and extreme pollution on %1% have caused the planet to become %2%."},
    {39, "The catastrophe has caused many colonists to die while others are trying to flee the system."},
    {42, "The %1% has finally surrendered to the %2%."},
    {43, "The %1%, once a leading civilization, surrendered today to the %2%."},
    {44, "The %1% has agreed to surrender to the %2%."},
    {45, "The %1% are looking dangerous with the strongest fleet in the entire galaxy!"},
    {46, "The %1% are clearly demonstrating their great minds."},
    {47, "Research shows that the %1% are at the top of the technological ladder."},
    {48, "Food, Trade, Tourism, Research, and Industry."},
    {49, "These are the things the %1% know best."},
    {50, "Expansion is key to success, or so believe the %1%."},
    {51, "The %1% are swimming in credits!"},
    {52, "Seemingly like bunnies, the population of %1% exceeds that of all other races"},
    {53, "Our team has discovered new %1% technology!"},
    {54, "We have a breakthrough in %1%!"},
    {55, "Our understanding of %1% technology has increased!"}};
TextTable<56, 200> newsMsgs(newsMsgsEnglish);

constexpr DefaultText officeTextEnglish[] = {
    {2, "Nothing to report."}, {3, "Galaxy News"},    {4, "Diplomacy News"}, {5, "Military News"},
    {6, "Colony News"},        {7, "Discovery News"}, {8, "Show on turn"},   {9, "Low priority messages"}};
TextTable<10, 200> officeText(officeTextEnglish);

constexpr DefaultText guiMsgsEnglish[] = {{0, "Fleet Score"},
                                          {1, "Tech Score"},
                                          {2, "Production Score"},
                                          {3, "Expansion Score"},
                                          {4, "Economy Score"},
                                          {5, "Population Score"},
                                          {6, "Overall Score"},
                                          {7, "Years"},
                                          {8, "Yes"},
                                          {9, "No"},
                                          {12, "Top Fleet"},
                                          {13, "Top Technologist"},
                                          {14, "Top Producer"},
                                          {15, "Top Expansionist"},
                                          {16, "Top Economist"},
                                          {17, "Top Population"}};
TextTable<18, 200> guiMsgs(guiMsgsEnglish);

TextTable<4, 200> specialEventText({});
TextTable<21, 200> specialEventBonusesText({});

constexpr DefaultText invasionTitlesEnglish[] = {{0, "Invasion Fleet Attacking"},
                                                 {1, "Sector"},
                                                 {2, "Population:"},
                                                 {3, "Race:"},
                                                 {4, "Control:"},
                                                 {5, "Invader Force:"},
                                                 {6, "Invader Strength:"},
                                                 {7, "Invader Units"},
                                                 {8, "Defender Units"},
                                                 {9, "Infrastructure"},
                                                 {10, "ship"},
                                                 {11, "ships"},
                                                 {12, "division"},
                                                 {13, "divisions"},
                                                 {14, "str"}};
TextTable<15, 200> invasionTitles(invasionTitlesEnglish);

constexpr DefaultText invasionUnitNamesEnglish[] = {
    {0, 10, "Soldiers"}, {11, "Natives"},  {12, "Militia"}, {13, "Rebels"}, {14, "Droids"},
    {15, "Drones"},      {16, "APCs"},     {17, "Tanks"},   {18, "Mechs"},  {19, "Hoverpods"},
    {20, "Hovercrafts"}, {21, "Fighters"}, {22, "Bombers"}};
TextTable<23, 30> invasionUnitNames(invasionUnitNamesEnglish);

constexpr DefaultText orbitalOptionsTextEnglish[] = {
    {0, "Use Mass Drivers"}, {1, "Use Bio Weapons"}, {2, "Bombard"}, {3, "Halt"},
    {4, "Propaganda"},       {5, "BEGIN"},           {6, "END"},     {7, "DEFEAT"},
    {8, "VICTORY"}};
TextTable<9, 200> orbitalOptionsText(orbitalOptionsTextEnglish);

constexpr DefaultText groundCombatTextEnglish[] = {
    {0, "Racial Ability:"}, {1, "Parasitic Race:"},       {2, "Warrior Race:"},
    {3, "Fanatical Race:"}, {4, "Genetically Enhanced:"}, {5, "Xenobiology:"},
    {6, "Combat Suits:"},   {7, "Personal Shields:"},     {8, "Android Soldiers:"},
    {9, "Defender Bonus:"}, {10, "Hostile Climate:"},     {11, "Penalty"},
    {12, "Total"}};
TextTable<13, 200> groundCombatText(groundCombatTextEnglish);

constexpr DefaultText invasionQuestionTextEnglish[] = {
    {0, "Colony Invasion Successful"},
    {1,
     "The occupying {font colour='%3%'}%1%{font colour='default'} have been successfully outcast.`The native {font "
     "colour='%4%'}%2%{font colour='default'} anticipate their future with cautious optimism. ``Would you liberate "
     "them and return the colony to the {font colour='%4%'}%2%{font colour='default'}?`Refusing to do so will, "
     "instead, anger them."},
    {2,
     "The occupying {font colour='%2%'}%1%{font colour='default'} have been successfully subdued.``What do you wish to "
     "do with the remaining {font colour='%4%'}%3%{font colour='default'} population on %5%?``|Option 1: Assimilate "
     "them`|Option 2: Exterminate them`|Option 3: Subjugate them"}};
TextTable<3, 1024> invasionQuestionText(invasionQuestionTextEnglish);
