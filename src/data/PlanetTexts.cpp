// English texts of planets and colonies.
#include "data/TextTables.h"

constexpr DefaultText planetTypesEnglish[] = {{0, "Gas Giant"}, {1, "Terran"},   {2, "Oceanic"},
                                              {3, "Metallic"},  {4, "Barren"},   {5, "Toxic"},
                                              {6, "Arctic"},    {7, "Volcanic"}, {8, "Desert"}};
TextTable<9, 30> planetTypes(planetTypesEnglish);

constexpr DefaultText planetSizesEnglish[] = {{1, "Small"}, {2, "Medium"}, {3, "Large"}, {4, "Huge"}};
TextTable<5, 30> planetSizes(planetSizesEnglish);

constexpr DefaultText planetResourcesEnglish[] = {{0, "None"}, {1, "Poor"}, {2, "Abundant"}, {3, "Rich"}};
TextTable<4, 30> planetResources(planetResourcesEnglish);

constexpr DefaultText pollutionLevelsEnglish[] = {{0, "(Low)"}, {1, "(Medium)"}, {2, "(High)"}};
TextTable<3, 30> pollutionLevels(pollutionLevelsEnglish);

constexpr DefaultText moraleLevelsEnglish[] = {
    {0, "Revolting"}, {1, "Subdued"}, {2, "Content"}, {3, "Devoted"}, {4, "Fanatical"}};
TextTable<5, 30> moraleLevels(moraleLevelsEnglish);

constexpr DefaultText worldTypesEnglish[] = {{0, "World"},
                                             {1, "Capital World"},
                                             {2, "Trade World"},
                                             {3, "Entertainment World"},
                                             {4, "Agricultural World"},
                                             {5, "Industrial World"},
                                             {6, "Mining World"},
                                             {7, "Research World"},
                                             {8, "Military Supply and Communications Base"},
                                             {9, "Heavily Armed Military Supply and Communications Base"},
                                             {10, "Military Outpost"},
                                             {11, "Heavily Armed Military Outpost"}};
TextTable<12, 200> worldTypes(worldTypesEnglish);

constexpr DefaultText colonyTypesEnglish[] = {{0, "World"}, {1, "Homeworld"}, {2, "Lost World"}, {3, "Lost Homeworld"}};
TextTable<4, 200> colonyTypes(colonyTypesEnglish);

constexpr DefaultText lmrButtonEnglish[] = {{0, "Neglect"},   {1, "Maintain"},         {2, "Clean"},
                                            {3, "Terraform"}, {4, "Radiation Shield"}, {5, "Soil Enrichment"}};
TextTable<6, 200> lmrButton(lmrButtonEnglish);

constexpr DefaultText planetSpecialsNameEnglish[] = {{0, "No specials"},  {1, "Natives"},       {2, "Life forms"},
                                                     {3, "Gem Deposits"}, {4, "Gold Deposits"}, {5, "Vistas"},
                                                     {6, "Monuments"}};
TextTable<7, 200> planetSpecialsName(planetSpecialsNameEnglish);

constexpr DefaultText planetArtifactsSurveyNameEnglish[] = {{0, "No artifacts"},
                                                            {1, "Ruins"},
                                                            {2, "Debris"},
                                                            {3, "Alien Base"},
                                                            {4, "Alien Ships"},
                                                            {5, "Alien Lab"},
                                                            {6, "Robot Factory"},
                                                            {7, "Wonder Machines"},
                                                            {8, "Weapons Cache"},
                                                            {9, "Pirate's Booty"},
                                                            {10, "Extinct Civilization"},
                                                            {11, "Ancient Cities"},
                                                            {12, "Raider's Booty"}};
TextTable<13, 200> planetArtifactsSurveyName(planetArtifactsSurveyNameEnglish);

constexpr DefaultText RomanNumeralsEnglish[] = {{1, "I"},  {2, "II"}, {3, "III"}, {4, "IV"},
                                                {5, "V"},  {6, "VI"}, {7, "VII"}, {8, "VIII"},
                                                {9, "IX"}, {10, "X"}, {11, "XI"}, {12, "XII"}};
TextTable<13, 5> RomanNumerals(RomanNumeralsEnglish);

constexpr DefaultText planetInfoTitlesEnglish[] = {{0, "Planet"},
                                                   {1, "Class"},
                                                   {2, "Resources"},
                                                   {3, "Pollution"},
                                                   {4, "Type"},
                                                   {5, "Population"},
                                                   {6, "Morale"},
                                                   {7, "Workforce"},
                                                   {8, "Farmers"},
                                                   {9, "Industry Workers"},
                                                   {10, "Scientists"},
                                                   {11, "Net Income"},
                                                   {13, "Treasury"},
                                                   {14, "Maintenance"},
                                                   {17, "Ecology Control"},
                                                   {18, "System"},
                                                   {19, 20, "Requires Survey"},
                                                   {21, "Population Capacity"},
                                                   {22, "Population Growth"},
                                                   {23, "Farming"},
                                                   {24, "Habitable Area"},
                                                   {25, "Farming Efficiency"},
                                                   {26, "Population Capacity"}};
TextTable<27, 200> planetInfoTitles(planetInfoTitlesEnglish);

constexpr DefaultText planetMiscTitlesEnglish[] = {
    {0, "Turn left"},
    {1, "Turns left"},
    {2, "Build"},
    {3, "Upgrade"},
    {16, "Normal"},
    {17, "Fertile soil"},
    {18, "Requires Building"},
    {19, "Uninhabitable"},
    {20, "None"},
    {25, "colonizable"},
    {26, "not colonizable"},
    {27, "not colonizable - requires Terraforming"},
    {28, "Bonus"},
    {29, "Penalty"},
    {30, "Bankrupt"},
    {31, " - Under Occupation ("},
    {32, "% assimilated)"},
    {33, "Enslaved)"},
    {34, "Committing Genocide)"},
    {35, "Press to increase production and`complete it in one turn at the`additional cost of"},
    {36, "Production increase set!``Completion in one turn at the`additional cost of"},
    {37, "You can't afford this increase in`production. You are short by"},
    {38, "`Press again to revert."},
    {39, "Repair"},
    {41, "Terraforming"}};
TextTable<42, 200> planetMiscTitles(planetMiscTitlesEnglish);

constexpr DefaultText planetviewTooltipsEnglish[] = {
    {0, "Pollution Effects:"},
    {1, "|Population:"},
    {2, "|Workforce:"},
    {3, "|Farming:"},
    {4, "|Tourism:"},
    {5, "None"},
    {10, "The Listening Post must`be upgraded to a colony`before you can build`this type of building."},
    {11, "Maintenance Breakdown:"},
    {12, "{font colour='E22000'}Buildings limit (%1%) reached.`{font colour='E22000'}Unable to build!"},
    {13, "Net Income Breakdown:"},
    {14,
     "Choose between options:``%1% / %2% / %3% / %4%{font colour='E22000'}*`` {font colour='E22000'}* requires "
     "Terraforming technology"},
    {16, "click to switch"}};
TextTable<17, 200> planetviewTooltips(planetviewTooltipsEnglish);

constexpr DefaultText planetViewNewColonyTextEnglish[] = {
    {0, "In the year %1 the %2 establishes a new Outpost"}, {1, "An Outpost was built on"}, {2, "Click to continue"}};
TextTable<3, 200> planetViewNewColonyText(planetViewNewColonyTextEnglish);

constexpr DefaultText pv_resources_tooltipsEnglish[] = {
    {1, "Natives bonus +%1%%`to food production"},
    {2, "Intelligent life forms bonus +%1%%`to research projects"},
    {3, "Gem deposits bonus +%1% and`+%2%% increase to tax revenue"},
    {4, "Gold deposits bonus +%1% and`+%2%% increase to tax revenue"},
    {5, "Vistas bonus +%1%%`to tourism traffic"},
    {6, "Monuments bonus +%1%%`to tourism traffic"}};
TextTable<7, 200> pv_resources_tooltips(pv_resources_tooltipsEnglish);

constexpr DefaultText listSpecialsSurveyNamesEnglish[] = {
    {0, "Nothing special."},
    {1,
     "Natives are found on this world. They could be integrated to increase food production if we were to establish a "
     "colony."},
    {2,
     "We have detected intelligent life forms living on the surface of the planet. They would increase research if we "
     "were to establish a research colony."},
    {3,
     "The planet has extensive gem deposits and it would be a rich source of income if we were to establish a mining "
     "colony."},
    {4,
     "The planet has extensive gold deposits and it would be a rich source of income if we were to establish a mining "
     "colony."},
    {5,
     "The planet has magnificent vistas and it would be a great source for tourist attraction if we were to establish "
     "a colony."},
    {6,
     "Majestic monuments exist on this planet and it would generate a great deal of tourism if we were to establish a "
     "colony."}};
TextTable<7, 200> listSpecialsSurveyNames(listSpecialsSurveyNamesEnglish);

constexpr DefaultText listArtifactSurveyNamesEnglish[] = {
    {0, "Nothing of interest"},
    {1, "Preliminary surveys have discovered the ruins of an ancient civilization."},
    {2, "A survey of the planet has revealed the wreckage of a crash-landed ship."},
    {3, "An abandoned alien base of operations has been discovered on the planet."},
    {4, "There are indications of strange alien ships hidden under the soil of the planet."},
    {5,
     "Preliminary exploration have discovered thousands of alien life-forms hidden underground in suspended "
     "animation."},
    {6, "An Exploration team has discovered robots working in a long abandoned facility on the surface of the planet."},
    {7, "An Archaeological team has found an ancient alien facility with wondrous alien machines on the planet."},
    {8, "The existance of an alien weapons cache is found hidden on the planet."},
    {9, "Our survey of the planet has discovered a hidden cache of pirates booty."},
    {10, "There are signs of a long extinct alien civilization on this planet."},
    {11,
     "Our scientists have concluded that this world was home to an advanced space-faring society over a millennia "
     "ago."},
    {12, "A survey of the planet has found a hidden cache of raiders booty."}};
TextTable<13, 1024> listArtifactSurveyNames(listArtifactSurveyNamesEnglish);

constexpr DefaultText listArtifactDescriptsEnglish[] = {
    {1, "Knowledge of Galactic Centers has been discovered"},
    {2, "Knowledge of Agronomic Centers has been discovered"},
    {3, "Knowledge of Robotic Factories has been discovered"},
    {4, "Knowledge of Cybernetic Centers has been discovered"},
    {5, "Knowledge of Planetary Beam defense has been discovered"},
    {6, "Knowledge of Stargates has been discovered"},
    {7, "Knowledge of Entertainment Mecca has been discovered"},
    {8, "Knowledge has increased in the field of Propulsion"},
    {9, "Knowledge has increased in the field of Armor"},
    {10, "Knowledge has increased in the field of Electronics"},
    {11, "Knowledge has increased in the field of Biotech"},
    {12, "Knowledge has increased in the field of Weapons"},
    {13, "Knowledge has increased in the field of Construction"},
    {14, "Knowledge has increased in all tech fields"},
    {15, "Treasury income has increased"},
    {16, "Knowledge of Fusion Power Generators has been discovered"},
    {17, "Knowledge of Organic Power Generators has been discovered"},
    {18, "Knowledge of Hydrogen Power Generators has been discovered"},
    {19, "Knowledge of Jump Engines has been discovered"},
    {20, "Knowledge of Warp Disruptors has been discovered"},
    {21, "Knowledge of Tractor Beams has been discovered"},
    {22, "Knowledge of Combat Suits has been discovered"},
    {23, "Knowledge of Shields has been discovered"},
    {24, "Knowledge of Personal Shields has been discovered"},
    {25, "Knowledge of Stealth Devices has been discovered"},
    {26, "Knowledge of Cloaking Devices has been discovered"},
    {27, "Knowledge of Universal Translators has been discovered"},
    {28, "Knowledge of Interstellar Broadcasting has been discovered"},
    {29, "Knowledge of Aging Reversal has been discovered"},
    {30, "Knowledge of Advanced Cloning has been discovered"},
    {31, "Knowledge of Anti-Toxins has been discovered"},
    {32, "Knowledge of Bio-Toxins has been discovered"},
    {33, "Knowledge of Advanced Waste Disposal has been discovered"},
    {34, "Knowledge of Terraforming has been discovered"},
    {35, "Knowledge of Transporters has been discovered"},
    {36, "Knowledge of Energy Condensators has been discovered"},
    {37, "Knowledge of Intelligent Drones has been discovered"},
    {38, "Knowledge of Androids has been discovered"},
    {39, "Knowledge of Auto Repair Bots has been discovered"},
    {40, "Knowledge of Asteroid Mining has been discovered"},
    {41, "Knowledge of Replicators has been discovered"},
    {42, "Knowledge of Changeling Suits has been discovered"},
    {43, "Knowledge of Combat Mechs has been discovered"},
    {44, "Knowledge of Armored Personnel Carriers has been discovered"},
    {45, "Knowledge of Antimatter Torpedoes has been discovered"},
    {46, "Knowledge of Neutron Bombs has been discovered"}};
TextTable<47, 200> listArtifactDescripts(listArtifactDescriptsEnglish);

PlacedText planetViewSurveyTextRows[10] = {{"ARCHAEOLOGICAL REPORT", 432, 570}, {"", 432, 580},
                                           {"MINERALS REPORT", 432, 370},       {"BIOLOGICAL REPORT", 432, 370},
                                           {"PLANETARY REPORT", 432, 370},      {"", 432, 380},
                                           {"VIDEO REPORT LINK", 432, 313},     {"ENCOUNTER REPORT LINK", 432, 330},
                                           {"SPECIALS REPORT", 32, 371},        {"", 32, 380}};
RecordTable<PlacedText> planetViewSurveyText(planetViewSurveyTextRows);
