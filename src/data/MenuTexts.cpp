// English texts of dialogues, options, saved games and mods.
#include "data/TextTables.h"

constexpr DefaultText dialogueOptionTextEnglish[] = {
    {0, "YES"},      {1, "NO"},     {2, "OK"},   {3, "CANCEL"},    {4, "CLOSE"},     {5, "HELP"},     {6, "NEXT"},
    {7, "PREVIOUS"}, {8, "GOT IT"}, {9, "SKIP"}, {10, "OPTION 1"}, {11, "OPTION 2"}, {12, "OPTION 3"}};
TextTable<13, 200> dialogueOptionText(dialogueOptionTextEnglish);

constexpr DefaultText miscTextEnglish[] = {
    {3, "NAME"},
    {4, "SUMMARY"},
    {5, "GOAL"},
    {6, "HINT"},
    {8, "Enter a Save Name..."},
    {9, "{font colour='%2%'}%1%`{font colour='FFCC33'}out of communication range"},
    {11, "Governor"}};
TextTable<12, 200> miscText(miscTextEnglish);

constexpr DefaultText tooltipsTextEnglish[] = {
    {0, "You must select an opponent to continue"},
    {1, "Save successful"},
    {2, "Load successful"},
    {3, "Saving, please wait..."},
    {4, "This race cannot be disabled with Missions enabled"},
    {6, "This field cannot be changed with Missions enabled"},
    {10, "Total"},
    {15, "You are short by"},
    {16, "In progress"},
    {17, "Unable to colonize: "},
    {18, "the planet is already colonized"},
    {19, "Terraforming is required"},
    {20, "there are no ships with colonizing capabilities and adequate supplies"}};
TextTable<21, 200> tooltipsText(tooltipsTextEnglish);

constexpr DefaultText exitMenuTextEnglish[] = {
    {0, "EXIT"},
    {1, "EXIT TO MENU"},
    {2, "EXIT QUORVEX"},
    {3, "Are you sure you want to exit?`Any unsaved progress since the last turn will be lost."}};
TextTable<4, 200> exitMenuText(exitMenuTextEnglish);

constexpr DefaultText declareWarConfirmationEnglish[] = {
    {0, "Declare War?"}, {1, "Declare war on the {font colour='%2%'}%1%{font colour='default'}?"}};
TextTable<2, 200> declareWarConfirmation(declareWarConfirmationEnglish);

constexpr DefaultText loadingScreenEnglish[] = {{0, "Please Wait"}, {1, "Loading Celestial Bodies, please wait"}};
TextTable<2, 200> loadingScreen(loadingScreenEnglish);

constexpr DefaultText playForeverTextEnglish[] = {
    {0, "Just...one...more...turn..."}, {1, "GAME OVER!``Do you wish to continue playing beyond the normal ending?"}};
TextTable<2, 200> playForeverText(playForeverTextEnglish);

constexpr DefaultText moddingMenuEnglish[] = {{0, "Author"},  {1, "Version"}, {2, "Built for v"},  {3, "Enabled"},
                                              {4, "Modding"}, {5, "Name"},    {6, "Descriptions"}, {7, "Details"}};
TextTable<8, 30> moddingMenu(moddingMenuEnglish);

constexpr DefaultText difficultyLevelsEnglish[] = {
    {0, "Very Easy"}, {1, "Easy"}, {2, "Normal"}, {3, "Hard"}, {4, "Very Hard"}};
TextTable<5, 30> difficultyLevels(difficultyLevelsEnglish);

constexpr DefaultText randomEventFrequenciesEnglish[] = {
    {0, "Never"}, {1, "Very Rarely"}, {2, "Rarely"}, {3, "Often"}, {4, "Very Often"}};
TextTable<5, 30> randomEventFrequencies(randomEventFrequenciesEnglish);

constexpr DefaultText qualityLevelsEnglish[] = {
    {0, "Very Low"}, {1, "Low"}, {2, "Medium"}, {3, "High"}, {4, "Very High"}};
TextTable<5, 30> qualityLevels(qualityLevelsEnglish);

constexpr DefaultText newsReportSettingEnglish[] = {{0, "None"}, {1, "Critical Only"}, {2, "All"}};
TextTable<3, 30> newsReportSetting(newsReportSettingEnglish);

constexpr DefaultText techReportSettingEnglish[] = {{0, "None"}, {1, "Breakthroughs & Discoveries"}, {2, "All"}};
TextTable<3, 200> techReportSetting(techReportSettingEnglish);

constexpr DefaultText preGameSetupTextEnglish[] = {
    {0, "Game Difficulty"}, {1, "Random Events"}, {2, "Random Event Frequency"}};
TextTable<3, 200> preGameSetupText(preGameSetupTextEnglish);

constexpr DefaultText combatManagerTextEnglish[] = {
    {0, "Will you assist the %1%?"}, {1, "Losses"},       {2, "Survivors"}, {3, "DRAW"}, {4, "We've Retreated"},
    {5, "They've Retreated"},        {6, "Combat Result"}};
TextTable<7, 200> combatManagerText(combatManagerTextEnglish);

constexpr DefaultText chanceForVictoryTextEnglish[] = {{0, "Chance for Victory"}, {1, "Very Unlikely"},
                                                       {2, "Unfavorable"},        {3, "Even"},
                                                       {4, "Favorable"},          {5, "Very Likely"}};
TextTable<6, 200> chanceForVictoryText(chanceForVictoryTextEnglish);

constexpr DefaultText autoBuildTextEnglish[] = {{0, "Build: Nothing"},
                                                {1, "Build: Trade World"},
                                                {2, "Build: Entertainment World"},
                                                {3, "Build: Agricultural World"},
                                                {4, "Build: Industrial World"},
                                                {5, "Build: Research World"},
                                                {6, "Build: Generic World"}};
TextTable<7, 200> autoBuildText(autoBuildTextEnglish);

constexpr DefaultText autoBuildOptionsTextEnglish[] = {
    {0, "Governor options"}, {1, "Treasury Allocation"}, {2, "Pollution Control"},      {3, "Terraforming*"},
    {4, "Orbitals"},         {5, "Build Shipyards"},     {6, "Build Starbase"},         {7, "Build Stargate*"},
    {8, "Defenses"},         {9, "Build Barracks"},      {10, "Build Missile Defense"}, {11, "Build Beam Defense*"},
    {12, "* when available"}};
TextTable<13, 200> autoBuildOptionsText(autoBuildOptionsTextEnglish);

constexpr DefaultText optionsTextEnglish[] = {
    {0, "General"},
    {1, "Video"},
    {2, "Audio"},
    {3, "Resolution"},
    {4, "Cinematic Quality"},
    {5, "Windowed"},
    {6, "Windowed (Borderless)"},
    {7, "Exclusive Fullscreen"},
    {8, "VSync"},
    {9, "Anti-aliasing"},
    {10, "Anisotropic filtering"},
    {11, "Texture Quality"},
    {12, "Show FPS"},
    {13, "720p"},
    {14, "1080p"},
    {15, "Volume"},
    {16, "Mute"},
    {17, "Master"},
    {18, "Music"},
    {19, "SFX"},
    {20, "Cinematics"},
    {21, "UI"},
    {22, "DUD news reports"},
    {23, "Tech reports"},
    {24, "Race encounter cut-scenes"},
    {25, "Auto-select idle task forces"},
    {26, "Destroy colonizer after use"},
    {27, "Auto-Saves"},
    {28, "Lock end of turn"},
    {29, "System time"},
    {30, "Zoom speed"},
    {31, "Restart Required"},
    {32, "The game must be restarted for some changes to take effect."},
    {33, "Texture Quality"},
    {34, "Switch ship selection on click"},
    {35, "Switch ship selection on click in tactical combat"},
    {36, "Auto-end turn"},
    {37,
     "Turns will be automatically ended until something important happens. Clicking during processing will cancel "
     "auto-end for the next turn."},
    {38, "Instanced Combat"},
    {39, "If enabled, combat will occur, one at a time, at the end of the movement phase."}};
TextTable<40, 200> optionsText(optionsTextEnglish);

constexpr DefaultText saveGameInterfaceTextEnglish[] = {
    {0, "Empty Slot"},
    {1, "Slot"},
    {2, "Autosave"},
    {3, "Playtime"},
    {5, "Government"},
    {6, "Year"},
    {7, "Treasury"},
    {8, "Colonies"},
    {9, "Opponents"},
    {10, "Homeworld"},
    {11, "Version"},
    {12, "Save the selected slot"},
    {13, "Select a slot to save"},
    {14, "Load the selected slot"},
    {15, "Select a slot to load"},
    {16, "Save game version (%1%) is incompatible with the current game version (%2%)"},
    {17, "Autosaves"}};
TextTable<18, 200> saveGameInterfaceText(saveGameInterfaceTextEnglish);

constexpr DefaultText saveGameConfirmationTextsEnglish[] = {
    {0, "Delete Save Game?"},
    {1, "Are you sure you wish to delete '%1%'?"},
    {2, "Overwrite Existing Save Game?"},
    {3, "Are you sure you wish to overwrite the save game '%1%'?`The saved game will be permanently lost."},
    {4, "Load Game?"},
    {5, "Are you sure you wish to load another game?`Any unsaved progress in your current game will be lost."}};
TextTable<6, 200> saveGameConfirmationTexts(saveGameConfirmationTextsEnglish);
