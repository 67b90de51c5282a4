// English texts of dialogues, options, saved games and mods.
#include "data/texts/TextTables.h"

constexpr DefaultText dialogueOptionTextEnglish[] = {{DialogueOption::Yes, "YES"},
                                                     {DialogueOption::No, "NO"},
                                                     {DialogueOption::Ok, "OK"},
                                                     {DialogueOption::Cancel, "CANCEL"},
                                                     {DialogueOption::Close, "CLOSE"},
                                                     {DialogueOption::Help, "HELP"},
                                                     {DialogueOption::Next, "NEXT"},
                                                     {DialogueOption::Previous, "PREVIOUS"},
                                                     {DialogueOption::GotIt, "GOT IT"},
                                                     {DialogueOption::Skip, "SKIP"},
                                                     {DialogueOption::FirstOption, "OPTION 1"},
                                                     {DialogueOption::SecondOption, "OPTION 2"},
                                                     {DialogueOption::ThirdOption, "OPTION 3"}};
TextTable<13, 200, DialogueOption> dialogueOptionText(dialogueOptionTextEnglish);

constexpr DefaultText miscTextEnglish[] = {
    {MiscText::Name, "NAME"},
    {MiscText::Summary, "SUMMARY"},
    {MiscText::Goal, "GOAL"},
    {MiscText::Hint, "HINT"},
    {MiscText::SaveNamePrompt, "Enter a Save Name..."},
    {MiscText::OutOfCommunicationRange, "{font colour='%2%'}%1%`{font colour='FFCC33'}out of communication range"},
    {MiscText::Governor, "Governor"}};
TextTable<12, 200, MiscText> miscText(miscTextEnglish);

constexpr DefaultText tooltipsTextEnglish[] = {
    {TooltipText::OpponentNeeded, "You must select an opponent to continue"},
    {TooltipText::SaveSuccessful, "Save successful"},
    {TooltipText::LoadSuccessful, "Load successful"},
    {TooltipText::Saving, "Saving, please wait..."},
    {TooltipText::RaceNeededByMissions, "This race cannot be disabled with Missions enabled"},
    {TooltipText::FieldFixedByMissions, "This field cannot be changed with Missions enabled"},
    {TooltipText::Total, "Total"},
    {TooltipText::ShortBy, "You are short by"},
    {TooltipText::InProgress, "In progress"},
    {TooltipText::UnableToColonize, "Unable to colonize: "},
    {TooltipText::AlreadyColonized, "the planet is already colonized"},
    {TooltipText::TerraformingRequired, "Terraforming is required"},
    {TooltipText::NoColonizer, "there are no ships with colonizing capabilities and adequate supplies"},
    {TooltipText::RaceWithoutTemplate, "The template of race %1% can't be read; Logs/errorlog.txt tells why"},
    {TooltipText::OnlyAllies, "You have only allies. Change a relation to continue"}};
TextTable<23, 200, TooltipText> tooltipsText(tooltipsTextEnglish);

constexpr DefaultText exitMenuTextEnglish[] = {
    {ExitMenuText::Title, "EXIT"},
    {ExitMenuText::ToMenu, "EXIT TO MENU"},
    {ExitMenuText::OutOfGame, "EXIT QUORVEX"},
    {ExitMenuText::Question, "Are you sure you want to exit?`Any unsaved progress since the last turn will be lost."},
    {ExitMenuText::QuestionWithoutAutosave, "Are you sure you want to exit?`Any unsaved progress will be lost."}};
TextTable<5, 200, ExitMenuText> exitMenuText(exitMenuTextEnglish);

constexpr DefaultText declareWarConfirmationEnglish[] = {
    {ConfirmationText::Title, "Declare War?"},
    {ConfirmationText::Question, "Declare war on the {font colour='%2%'}%1%{font colour='default'}?"}};
TextTable<2, 200, ConfirmationText> declareWarConfirmation(declareWarConfirmationEnglish);

constexpr DefaultText loadingScreenEnglish[] = {{LoadingText::PleaseWait, "Please Wait"},
                                                {LoadingText::LoadingBodies, "Loading Celestial Bodies, please wait"}};
TextTable<2, 200, LoadingText> loadingScreen(loadingScreenEnglish);

constexpr DefaultText playForeverTextEnglish[] = {
    {ConfirmationText::Title, "Just...one...more...turn..."},
    {ConfirmationText::Question, "GAME OVER!``Do you wish to continue playing beyond the normal ending?"}};
TextTable<2, 200, ConfirmationText> playForeverText(playForeverTextEnglish);

constexpr DefaultText moddingMenuEnglish[] = {{ModdingText::Author, "Author"},
                                              {ModdingText::Version, "Version"},
                                              {ModdingText::BuiltFor, "Built for v"},
                                              {ModdingText::Enabled, "Enabled"},
                                              {ModdingText::Title, "Modding"},
                                              {ModdingText::Name, "Name"},
                                              {ModdingText::Descriptions, "Descriptions"},
                                              {ModdingText::Details, "Details"}};
TextTable<8, 30, ModdingText> moddingMenu(moddingMenuEnglish);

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

constexpr DefaultText preGameSetupTextEnglish[] = {{PreGameText::GameDifficulty, "Game Difficulty"},
                                                   {PreGameText::RandomEvents, "Random Events"},
                                                   {PreGameText::RandomEventFrequency, "Random Event Frequency"}};
TextTable<3, 200, PreGameText> preGameSetupText(preGameSetupTextEnglish);

constexpr DefaultText combatManagerTextEnglish[] = {{CombatManagerText::AssistQuestion, "Will you assist the %1%?"},
                                                    {CombatManagerText::Losses, "Losses"},
                                                    {CombatManagerText::Survivors, "Survivors"},
                                                    {CombatManagerText::Draw, "DRAW"},
                                                    {CombatManagerText::WeRetreated, "We've Retreated"},
                                                    {CombatManagerText::TheyRetreated, "They've Retreated"},
                                                    {CombatManagerText::CombatResult, "Combat Result"}};
TextTable<7, 200, CombatManagerText> combatManagerText(combatManagerTextEnglish);

constexpr DefaultText chanceForVictoryTextEnglish[] = {
    {VictoryChance::Title, "Chance for Victory"}, {VictoryChance::VeryUnlikely, "Very Unlikely"},
    {VictoryChance::Unfavorable, "Unfavorable"},  {VictoryChance::Even, "Even"},
    {VictoryChance::Favorable, "Favorable"},      {VictoryChance::VeryLikely, "Very Likely"}};
TextTable<6, 200, VictoryChance> chanceForVictoryText(chanceForVictoryTextEnglish);

constexpr DefaultText autoBuildTextEnglish[] = {{ColonyPlan::None, "Build: Nothing"},
                                                {ColonyPlan::Trade, "Build: Trade World"},
                                                {ColonyPlan::Entertainment, "Build: Entertainment World"},
                                                {ColonyPlan::Agricultural, "Build: Agricultural World"},
                                                {ColonyPlan::Industrial, "Build: Industrial World"},
                                                {ColonyPlan::Research, "Build: Research World"},
                                                {ColonyPlan::Generic, "Build: Generic World"}};
TextTable<7, 200, ColonyPlan> autoBuildText(autoBuildTextEnglish);

constexpr DefaultText autoBuildOptionsTextEnglish[] = {
    {GovernorText::Title, "Governor options"},
    {GovernorText::TreasuryAllocation, "Treasury Allocation"},
    {GovernorText::PollutionControl, "Pollution Control"},
    {GovernorText::Terraforming, "Terraforming*"},
    {GovernorText::Orbitals, "Orbitals"},
    {GovernorText::BuildShipyards, "Build Shipyards"},
    {GovernorText::BuildStarbase, "Build Starbase"},
    {GovernorText::BuildStargate, "Build Stargate*"},
    {GovernorText::Defenses, "Defenses"},
    {GovernorText::BuildBarracks, "Build Barracks"},
    {GovernorText::BuildMissileDefense, "Build Missile Defense"},
    {GovernorText::BuildBeamDefense, "Build Beam Defense*"},
    {GovernorText::WhenAvailable, "* when available; terraforming costs 1 to 5bc a year"}};
TextTable<13, 200, GovernorText> autoBuildOptionsText(autoBuildOptionsTextEnglish);

constexpr DefaultText optionsTextEnglish[] = {
    {OptionsText::General, "General"},
    {OptionsText::Video, "Video"},
    {OptionsText::Audio, "Audio"},
    {OptionsText::Resolution, "Resolution"},
    {OptionsText::CinematicQuality, "Cinematic Quality"},
    {OptionsText::Windowed, "Windowed"},
    {OptionsText::Borderless, "Windowed (Borderless)"},
    {OptionsText::Fullscreen, "Exclusive Fullscreen"},
    {OptionsText::VSync, "VSync"},
    {OptionsText::AntiAliasing, "Anti-aliasing"},
    {OptionsText::AnisotropicFiltering, "Anisotropic filtering"},
    {OptionsText::TextureQuality, "Texture Quality"},
    {OptionsText::ShowFps, "Show FPS"},
    {OptionsText::Video720p, "720p"},
    {OptionsText::Video1080p, "1080p"},
    {OptionsText::Volume, "Volume"},
    {OptionsText::Mute, "Mute"},
    {OptionsText::Master, "Master"},
    {OptionsText::Music, "Music"},
    {OptionsText::Effects, "SFX"},
    {OptionsText::Cinematics, "Cinematics"},
    {OptionsText::Interface, "UI"},
    {OptionsText::NewsReports, "DUD news reports"},
    {OptionsText::TechReports, "Tech reports"},
    {OptionsText::EncounterScenes, "Race encounter cut-scenes"},
    {OptionsText::AutoSelectIdle, "Auto-select idle task forces"},
    {OptionsText::DestroyColonizer, "Destroy colonizer after use"},
    {OptionsText::AutoSaves, "Auto-Saves"},
    {OptionsText::LockEndOfTurn, "Lock end of turn"},
    {OptionsText::SystemTime, "System time"},
    {OptionsText::ZoomSpeed, "Zoom speed"},
    {OptionsText::RestartRequired, "Restart Required"},
    {OptionsText::RestartNotice, "The game must be restarted for some changes to take effect."},
    {OptionsText::TextureQualityTooltip, "Texture Quality"},
    {OptionsText::SwitchShipOnClick, "Switch ship selection on click"},
    {OptionsText::SwitchShipOnClickTooltip, "Switch ship selection on click in tactical combat"},
    {OptionsText::AutoEndTurn, "Auto-end turn"},
    {OptionsText::AutoEndTurnTooltip,
     "Turns will be automatically ended until something important happens. Clicking during processing will cancel "
     "auto-end for the next turn."},
    {OptionsText::InstancedCombat, "Instanced Combat"},
    {OptionsText::InstancedCombatTooltip,
     "If enabled, combat will occur, one at a time, at the end of the movement phase."}};
TextTable<40, 200, OptionsText> optionsText(optionsTextEnglish);

constexpr DefaultText saveGameInterfaceTextEnglish[] = {
    {SaveGameText::EmptySlot, "Empty Slot"},
    {SaveGameText::Slot, "Slot"},
    {SaveGameText::Autosave, "Autosave"},
    {SaveGameText::Playtime, "Playtime"},
    {SaveGameText::Government, "Government"},
    {SaveGameText::Year, "Year"},
    {SaveGameText::Treasury, "Treasury"},
    {SaveGameText::Colonies, "Colonies"},
    {SaveGameText::Opponents, "Opponents"},
    {SaveGameText::Homeworld, "Homeworld"},
    {SaveGameText::Version, "Version"},
    {SaveGameText::SaveSelected, "Save the selected slot"},
    {SaveGameText::SelectToSave, "Select a slot to save"},
    {SaveGameText::LoadSelected, "Load the selected slot"},
    {SaveGameText::SelectToLoad, "Select a slot to load"},
    {SaveGameText::Incompatible, "Save game version (%1%) is incompatible with the current game version (%2%)"},
    {SaveGameText::Autosaves, "Autosaves"}};
TextTable<18, 200, SaveGameText> saveGameInterfaceText(saveGameInterfaceTextEnglish);

constexpr DefaultText saveGameConfirmationTextsEnglish[] = {
    {SaveConfirmationText::DeleteTitle, "Delete Save Game?"},
    {SaveConfirmationText::DeleteQuestion, "Are you sure you wish to delete '%1%'?"},
    {SaveConfirmationText::OverwriteTitle, "Overwrite Existing Save Game?"},
    {SaveConfirmationText::OverwriteQuestion,
     "Are you sure you wish to overwrite the save game '%1%'?`The saved game will be permanently lost."},
    {SaveConfirmationText::LoadTitle, "Load Game?"},
    {SaveConfirmationText::LoadQuestion,
     "Are you sure you wish to load another game?`Any unsaved progress in your current game will be lost."}};
TextTable<6, 200, SaveConfirmationText> saveGameConfirmationTexts(saveGameConfirmationTextsEnglish);
