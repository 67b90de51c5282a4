// English texts of planets and colonies.
#include "data/texts/TextTables.h"

constexpr DefaultText planetTypesEnglish[] = {{0, "Gas Giant"}, {1, "Terran"},   {2, "Oceanic"},
                                              {3, "Metallic"},  {4, "Barren"},   {5, "Toxic"},
                                              {6, "Arctic"},    {7, "Volcanic"}, {8, "Desert"}};
TextTable<9, 30, Climate> planetTypes(planetTypesEnglish);

constexpr DefaultText planetSizesEnglish[] = {{1, "Small"}, {2, "Medium"}, {3, "Large"}, {4, "Huge"}};
TextTable<5, 30> planetSizes(planetSizesEnglish);

constexpr DefaultText planetResourcesEnglish[] = {{0, "None"}, {1, "Poor"}, {2, "Abundant"}, {3, "Rich"}};
TextTable<4, 30> planetResources(planetResourcesEnglish);

constexpr DefaultText pollutionLevelsEnglish[] = {
    {PollutionText::Low, "(Low)"}, {PollutionText::Medium, "(Medium)"}, {PollutionText::High, "(High)"}};
TextTable<3, 30, PollutionText> pollutionLevels(pollutionLevelsEnglish);

constexpr DefaultText moraleLevelsEnglish[] = {{MoraleText::Revolting, "Revolting"},
                                               {MoraleText::Subdued, "Subdued"},
                                               {MoraleText::Content, "Content"},
                                               {MoraleText::Devoted, "Devoted"},
                                               {MoraleText::Fanatical, "Fanatical"}};
TextTable<5, 30, MoraleText> moraleLevels(moraleLevelsEnglish);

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
TextTable<12, 200, ColonyKind> worldTypes(worldTypesEnglish);

constexpr DefaultText colonyTypesEnglish[] = {{0, "World"}, {1, "Homeworld"}, {2, "Lost World"}, {3, "Lost Homeworld"}};
TextTable<4, 200, WorldStatus> colonyTypes(colonyTypesEnglish);

constexpr DefaultText lmrButtonEnglish[] = {{EcologyPolicy::Neglect, "Neglect"},
                                            {EcologyPolicy::Maintain, "Maintain"},
                                            {EcologyPolicy::Clean, "Clean"},
                                            {EcologyPolicy::Terraform, "Terraform"},
                                            {EcologyPolicy::FirstUnoffered, "Radiation Shield"},
                                            {EcologyPolicy::LastUnoffered, "Soil Enrichment"}};
TextTable<6, 200, EcologyPolicy> lmrButton(lmrButtonEnglish);

constexpr DefaultText planetSpecialsNameEnglish[] = {{0, "No specials"},  {1, "Natives"},       {2, "Life forms"},
                                                     {3, "Gem Deposits"}, {4, "Gold Deposits"}, {5, "Vistas"},
                                                     {6, "Monuments"}};
TextTable<7, 200, Deposit> planetSpecialsName(planetSpecialsNameEnglish);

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
TextTable<13, 200, Site> planetArtifactsSurveyName(planetArtifactsSurveyNameEnglish);

constexpr DefaultText RomanNumeralsEnglish[] = {{1, "I"},  {2, "II"}, {3, "III"}, {4, "IV"},
                                                {5, "V"},  {6, "VI"}, {7, "VII"}, {8, "VIII"},
                                                {9, "IX"}, {10, "X"}, {11, "XI"}, {12, "XII"}};
TextTable<13, 5> RomanNumerals(RomanNumeralsEnglish);

constexpr DefaultText planetInfoTitlesEnglish[] = {
    {PlanetInfoText::Planet, "Planet"},
    {PlanetInfoText::Class, "Class"},
    {PlanetInfoText::Resources, "Resources"},
    {PlanetInfoText::Pollution, "Pollution"},
    {PlanetInfoText::Type, "Type"},
    {PlanetInfoText::Population, "Population"},
    {PlanetInfoText::Morale, "Morale"},
    {PlanetInfoText::Workforce, "Workforce"},
    {PlanetInfoText::Farmers, "Farmers"},
    {PlanetInfoText::IndustryWorkers, "Industry Workers"},
    {PlanetInfoText::Scientists, "Scientists"},
    {PlanetInfoText::NetIncome, "Net Income"},
    {PlanetInfoText::Treasury, "Treasury"},
    {PlanetInfoText::Maintenance, "Maintenance"},
    {PlanetInfoText::EcologyControl, "Ecology Control"},
    {PlanetInfoText::System, "System"},
    {PlanetInfoText::RequiresSurvey, PlanetInfoText::ResourcesRequireSurvey, "Requires Survey"},
    {PlanetInfoText::CapacityColumn, "Population Capacity"},
    {PlanetInfoText::PopulationGrowth, "Population Growth"},
    {PlanetInfoText::Farming, "Farming"},
    {PlanetInfoText::HabitableArea, "Habitable Area"},
    {PlanetInfoText::FarmingEfficiency, "Farming Efficiency"},
    {PlanetInfoText::PopulationCapacity, "Population Capacity"}};
TextTable<27, 200, PlanetInfoText> planetInfoTitles(planetInfoTitlesEnglish);

constexpr DefaultText planetMiscTitlesEnglish[] = {
    {PlanetMiscText::TurnLeft, "Turn left"},
    {PlanetMiscText::TurnsLeft, "Turns left"},
    {PlanetMiscText::Build, "Build"},
    {PlanetMiscText::Upgrade, "Upgrade"},
    {PlanetMiscText::Normal, "Normal"},
    {PlanetMiscText::FertileSoil, "Fertile soil"},
    {PlanetMiscText::RequiresBuilding, "Requires Building"},
    {PlanetMiscText::Uninhabitable, "Uninhabitable"},
    {PlanetMiscText::None, "None"},
    {PlanetMiscText::Colonizable, "colonizable"},
    {PlanetMiscText::NotColonizable, "not colonizable"},
    {PlanetMiscText::RequiresTerraforming, "not colonizable - requires Terraforming"},
    {PlanetMiscText::Bonus, "Bonus"},
    {PlanetMiscText::Penalty, "Penalty"},
    {PlanetMiscText::Bankrupt, "Bankrupt"},
    {PlanetMiscText::UnderOccupation, " - Under Occupation ("},
    {PlanetMiscText::Assimilated, "% assimilated)"},
    {PlanetMiscText::Enslaved, "Enslaved)"},
    {PlanetMiscText::Genocide, "Committing Genocide)"},
    {PlanetMiscText::RushOffer, "Press to increase production and`complete it in one turn at the`additional cost of"},
    {PlanetMiscText::RushSet, "Production increase set!``Completion in one turn at the`additional cost of"},
    {PlanetMiscText::RushTooDear, "You can't afford this increase in`production. You are short by"},
    {PlanetMiscText::RushRevert, "`Press again to revert."},
    {PlanetMiscText::Repair, "Repair"},
    {PlanetMiscText::Terraforming, "Terraforming"},
    {PlanetMiscText::AfterTerraforming, "after terraforming"},
    {PlanetMiscText::DugByUs, "We have dug here already."},
    {PlanetMiscText::DugByOthers, "Others have dug here already."}};
TextTable<45, 200, PlanetMiscText> planetMiscTitles(planetMiscTitlesEnglish);

constexpr DefaultText planetviewTooltipsEnglish[] = {
    {PlanetTooltip::PollutionEffects, "Pollution Effects:"},
    {PlanetTooltip::Population, "|Population:"},
    {PlanetTooltip::Workforce, "|Workforce:"},
    {PlanetTooltip::Farming, "|Farming:"},
    {PlanetTooltip::Tourism, "|Tourism:"},
    {PlanetTooltip::None, "None"},
    {PlanetTooltip::ColonyNeeded,
     "The Listening Post must`be upgraded to a colony`before you can build`this type of building."},
    {PlanetTooltip::MaintenanceBreakdown, "Maintenance Breakdown:"},
    {PlanetTooltip::BuildingLimit,
     "{font colour='E22000'}Buildings limit (%1%) reached.`{font colour='E22000'}Unable to build!"},
    {PlanetTooltip::NetIncomeBreakdown, "Net Income Breakdown:"},
    {PlanetTooltip::EcologyOptions,
     "Choose between options:``%1% / %2% / %3% / %4%{font colour='E22000'}*`` {font colour='E22000'}* requires "
     "Terraforming technology"},
    {PlanetTooltip::ClickToSwitch, "click to switch"},
    {PlanetTooltip::SurveyReport, "Survey report"}};
TextTable<18, 200, PlanetTooltip> planetviewTooltips(planetviewTooltipsEnglish);

constexpr DefaultText planetViewNewColonyTextEnglish[] = {
    {NewColonyText::Announcement, "In the year %1 the %2 establishes a new Outpost"},
    {NewColonyText::OutpostBuiltOn, "An Outpost was built on"},
    {NewColonyText::ClickToContinue, "Click to continue"}};
TextTable<3, 200, NewColonyText> planetViewNewColonyText(planetViewNewColonyTextEnglish);

constexpr DefaultText pv_resources_tooltipsEnglish[] = {
    {1, "Natives bonus +%1%%`to food production"},
    {2, "Intelligent life forms bonus +%1%%`to research projects"},
    {3, "Gem deposits bonus +%1% and`+%2%% increase to tax revenue"},
    {4, "Gold deposits bonus +%1% and`+%2%% increase to tax revenue"},
    {5, "Vistas bonus +%1%%`to tourism traffic"},
    {6, "Monuments bonus +%1%%`to tourism traffic"}};
TextTable<7, 200, Deposit> pv_resources_tooltips(pv_resources_tooltipsEnglish);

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
TextTable<7, 200, Deposit> listSpecialsSurveyNames(listSpecialsSurveyNamesEnglish);

constexpr DefaultText listArtifactSurveyNamesEnglish[] = {
    {0, "Nothing of interest"},
    {1, "Preliminary surveys have discovered the ruins of an ancient civilization."},
    {2, "A survey of the planet has revealed the wreckage of a crash-landed ship."},
    {3, "An abandoned alien base of operations has been discovered on the planet."},
    {4, "There are indications of strange alien ships hidden under the soil of the planet."},
    {5,
     "Preliminary exploration has discovered thousands of alien life-forms hidden underground in suspended animation."},
    {6, "An Exploration team has discovered robots working in a long abandoned facility on the surface of the planet."},
    {7, "An Archaeological team has found an ancient alien facility with wondrous alien machines on the planet."},
    {8, "An alien weapons cache has been found hidden on the planet."},
    {9, "Our survey of the planet has discovered a hidden cache of pirates' booty."},
    {10, "There are signs of a long extinct alien civilization on this planet."},
    {11,
     "Our scientists have concluded that this world was home to an advanced space-faring society over a millennium "
     "ago."},
    {12, "A survey of the planet has found a hidden cache of raiders' booty."}};
TextTable<13, 1024, Site> listArtifactSurveyNames(listArtifactSurveyNamesEnglish);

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
TextTable<47, 200, Find> listArtifactDescripts(listArtifactDescriptsEnglish);

PlacedText planetViewSurveyTextRows[10] = {{"ARCHAEOLOGICAL REPORT", 432, 570}, {"", 432, 580},
                                           {"MINERALS REPORT", 432, 370},       {"BIOLOGICAL REPORT", 432, 370},
                                           {"PLANETARY REPORT", 432, 370},      {"", 432, 380},
                                           {"VIDEO REPORT LINK", 432, 313},     {"ENCOUNTER REPORT LINK", 432, 330},
                                           {"SPECIALS REPORT", 32, 371},        {"", 32, 380}};
RecordTable<PlacedText, SurveyText> planetViewSurveyText(planetViewSurveyTextRows);
