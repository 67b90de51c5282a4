// English texts of the sector screen.
#include "data/texts/TextTables.h"

constexpr DefaultText sv_miscTextEnglish[] = {
    {SectorText::InCombat, "In Combat"},
    {SectorText::Moves, "Moves"},
    {SectorText::None, "None"},
    {SectorText::Scanning, "SCANNING"},
    {SectorText::ScannersDamaged, "SCANNERS DAMAGED"},
    {SectorText::ScannersDestroyed, "SCANNERS DESTROYED"},
    {SectorText::PointAtTarget, "Point target to Scan"},
    {SectorText::UnableToScan, "Unable to scan"},
    {SectorText::OwnStatusVisible, "(Can still view our own status)"},
    {SectorText::BlockedByRadiation, "Solar radiation blocking deep scans"},
    {SectorText::BlockedByAtmosphere, "Atmospheric conditions blocking deep scans"},
    {SectorText::Sun, "Sun"},
    {SectorText::AutoModeEngaged, "AUTO MODE ENGAGED - TURNS IN PROGRESS.."},
    {SectorText::PressSpace, "Press the SPACE key to switch"},
    {SectorText::PleaseWait, "PLEASE WAIT - TURNS IN PROGRESS.."},
    {SectorText::PreviewTitle, "TACTICAL LEVEL PREVIEW OF SECTOR"},
    {SectorText::ClickToReturn, "Click to return to the Galaxy Map"},
    {SectorText::PreviewNotice,
     "In tactical preview mode you may only`view the system.``To take control of ships and other forces`return to the "
     "'Galaxy Map' and Click on`'Engage Sector' then 'Turn'"},
    {SectorText::Effects, "Effects:"},
    {SectorText::Damage, "Damage"}};
TextTable<22, 1024, SectorText> sv_miscText(sv_miscTextEnglish);

constexpr DefaultText sv_scanWindowEnglish[] = {{ScanText::Class, "Class: "},
                                                {ScanText::Role, "Role: "},
                                                {ScanText::TaskForce, "Taskforce: "},
                                                {ScanText::StructurePoints, "Structure Points: "},
                                                {ScanText::Crew, "Crew: "},
                                                {ScanText::Power, "Power"},
                                                {ScanText::CoreSystems, "Core Systems"},
                                                {ScanText::Weapons, "Weapons"},
                                                {ScanText::Specials, "Specials"},
                                                {ScanText::Level, "Level"},
                                                {ScanText::Initiative, "Initiative:"},
                                                {ScanText::Range, "Range"},
                                                {ScanText::Arc, "Arc"},
                                                {ScanText::SpaceMarines, "Space Marines"}};
TextTable<39, 108, ScanText> sv_scanWindow(sv_scanWindowEnglish);

constexpr DefaultText sv_specialStatusTextEnglish[] = {{SpecialStatusText::Destroyed, "[Destroyed]"},
                                                       {SpecialStatusText::Damaged, "[Damaged]"},
                                                       {SpecialStatusText::Offline, "[Offline]"},
                                                       {SpecialStatusText::Recharging, "[Re-Charging]"}};
TextTable<4, 30, SpecialStatusText> sv_specialStatusText(sv_specialStatusTextEnglish);

constexpr DefaultText sv_weaponStatusTextEnglish[] = {
    {WeaponStatusText::Destroyed, "[Destroyed]"},  {WeaponStatusText::TargetLock, "[Target Lock]"},
    {WeaponStatusText::OutOfArc, "[Out of Arc]"},  {WeaponStatusText::Offline, "[Offline]"},
    {WeaponStatusText::Rearming, "[Re-Arming]"},   {WeaponStatusText::OutOfRange, "[Out of Range]"},
    {WeaponStatusText::Reloading, "[Re-Loading]"}, {WeaponStatusText::PowerLow, "[Power Low]"},
    {WeaponStatusText::Damaged, "[Damaged]"},      {WeaponStatusText::Ineffective, "[Ineffective]"}};
TextTable<10, 200, WeaponStatusText> sv_weaponStatusText(sv_weaponStatusTextEnglish);

constexpr DefaultText sv_weaponMountTextEnglish[] = {{0, "Lt"}, {2, "Hv"}, {3, "Sp"}};
TextTable<4, 30, Mount> sv_weaponMountText(sv_weaponMountTextEnglish);

constexpr DefaultText sectorViewButtonsTextEnglish[] = {
    {SectorButtonText::LockTaskForce, "Lock/Unlock Task force (L)``Restricts control to ships`in this task force only"},
    {SectorButtonText::Done, "Done (ENTER)``Press to continue once you`have completed your actions"},
    {SectorButtonText::EndRound, "End Round (ENTER)``Press to continue once you`have completed your actions"},
    {SectorButtonText::AutoMode, "Auto Mode (SPACE)``Toggles between auto-resolve`and manual control"},
    {SectorButtonText::NormalSpeed, "Normal Speed (Z)"},
    {SectorButtonText::FastSpeed, "Fast Speed (Z)"},
    {SectorButtonText::SkipToEnd, "Skip To End (CTRL+Z)"},
    {SectorButtonText::MassRetreat, "Mass Retreat"}};
TextTable<8, 1024, SectorButtonText> sectorViewButtonsText(sectorViewButtonsTextEnglish);

constexpr DefaultText sectorViewCommandButtonsTextEnglish[] = {
    {SectorCommandText::Attack, "Attack (A)"},
    {SectorCommandText::Communicate, "Com (C)"},
    {SectorCommandText::Scan, "Scan (S)"},
    {SectorCommandText::Wait, "Wait (W)"},
    {SectorCommandText::Board, "Board (B)"},
    {SectorCommandText::Retreat, "Retreat (R)"},
    {SectorCommandText::Fighters, "Fighters (F)"},
    {SectorCommandText::NoRetreat, "Only with Instanced Combat. Move away instead"}};
TextTable<8, 108, SectorCommandText> sectorViewCommandButtonsText(sectorViewCommandButtonsTextEnglish);

constexpr DefaultText systemsSelectedTitlesEnglish[] = {{SystemsTitle::Weapons, "WEAPONS"},
                                                        {SystemsTitle::Specials, "SPECIALS"}};
TextTable<2, 108, SystemsTitle> systemsSelectedTitles(systemsSelectedTitlesEnglish);

constexpr DefaultText reputationDefEnglish[] = {
    {0, "Novice"}, {1, "Veteran"}, {2, "Elite"}, {3, "Heroic"}, {4, "Legendary"}};
TextTable<5, 30, Experience> reputationDef(reputationDefEnglish);

PlacedText sv_targetShipStatusTextRows[17] = {
    {"POWER", 5, 173},         {"STRUCT", 12, 173},   {"CREW", 12, 188},      {"Cloaked", 12, 173},
    {"Stealth Mode", 12, 173}, {"No Target", 5, 8},   {"Scanners", 5, 45},    {"Offline", 5, 55},
    {"Damaged", 5, 55},        {"Trade", 3, 58},      {"Government", 35, 40}, {"Entertainment", 82, 58},
    {"Farming", 3, 122},       {"Industry", 44, 138}, {"Research", 82, 122},  {"Soldiers", 75, 170},
    {"Population", 12, 170}};
RecordTable<PlacedText, TargetStatusText> sv_targetShipStatusText(sv_targetShipStatusTextRows);
