// English texts of the sector screen.
#include "data/TextTables.h"

constexpr DefaultText sv_miscTextEnglish[] = {
    {0, "In Combat"},
    {2, "Moves"},
    {3, "None"},
    {4, "SCANNING"},
    {5, "SCANNERS DAMAGED"},
    {6, "SCANNERS DESTROYED"},
    {7, "Point target to Scan"},
    {8, "Unable to scan"},
    {9, "(Can still view our own status)"},
    {10, "Solar radiation blocking deep scans"},
    {11, "Atmospheric conditions blocking deep scans"},
    {12, "Sun"},
    {13, "AUTO MODE ENGAGED - TURNS IN PROGRESS.."},
    {14, "Press the SPACE key to switch"},
    {15, "PLEASE WAIT - TURNS IN PROGRESS.."},
    {16, "TACTICAL LEVEL PREVIEW OF SECTOR"},
    {17, "Click to return to the Galaxy Map"},
    {18,
     "In tactical preview mode you may only`view the system.``To take control of ships and other forces`return to the "
     "'Galaxy Map' and Click on`'Engage Sector' then 'Turn'"},
    {20, "Effects:"},
    {21, "Damage"}};
TextTable<22, 1024> sv_miscText(sv_miscTextEnglish);

constexpr DefaultText sv_scanWindowEnglish[] = {
    {1, "Class: "},      {2, "Role: "},        {3, "Taskforce: "}, {4, "Structure Points: "}, {5, "Crew: "},
    {12, "Power"},       {31, "Core Systems"}, {32, "Weapons"},    {33, "Specials"},          {34, "Level"},
    {35, "Initiative:"}, {36, "Range"},        {37, "Arc"},        {38, "Space Marines"}};
TextTable<39, 108> sv_scanWindow(sv_scanWindowEnglish);

constexpr DefaultText sv_specialStatusTextEnglish[] = {
    {0, "[Destroyed]"}, {1, "[Damaged]"}, {2, "[Offline]"}, {3, "[Re-Charging]"}};
TextTable<4, 30> sv_specialStatusText(sv_specialStatusTextEnglish);

constexpr DefaultText sv_weaponStatusTextEnglish[] = {
    {0, "[Destroyed]"},    {1, "[Target Lock]"}, {2, "[Out of Arc]"}, {3, "[Offline]"}, {4, "[Re-Arming]"},
    {5, "[Out of Range]"}, {6, "[Re-Loading]"},  {7, "[Power Low]"},  {8, "[Damaged]"}, {9, "[Ineffective]"}};
TextTable<10, 200> sv_weaponStatusText(sv_weaponStatusTextEnglish);

constexpr DefaultText sv_weaponMountTextEnglish[] = {{0, "Lt"}, {2, "Hv"}, {3, "Sp"}};
TextTable<4, 30> sv_weaponMountText(sv_weaponMountTextEnglish);

constexpr DefaultText sectorViewButtonsTextEnglish[] = {
    {0, "Lock/Unlock Task force (L)``Restricts control to ships`in this task force only"},
    {1, "Done (ENTER)``Press to continue once you`have completed your actions"},
    {2, "End Round (ENTER)``Press to continue once you`have completed your actions"},
    {3, "Auto Mode (SPACE)``Toggles between auto-resolve`and manual control"},
    {4, "Normal Speed (Z)"},
    {5, "Fast Speed (Z)"},
    {6, "Skip To End (CTRL+Z)"},
    {7, "Mass Retreat"}};
TextTable<8, 1024> sectorViewButtonsText(sectorViewButtonsTextEnglish);

constexpr DefaultText sectorViewCommandButtonsTextEnglish[] = {{0, "Attack (A)"}, {1, "Com (C)"},   {2, "Scan (S)"},
                                                               {3, "Wait (W)"},   {4, "Board (B)"}, {5, "Retreat (R)"}};
TextTable<6, 108> sectorViewCommandButtonsText(sectorViewCommandButtonsTextEnglish);

constexpr DefaultText systemsSelectedTitlesEnglish[] = {{0, "WEAPONS"}, {1, "SPECIALS"}};
TextTable<2, 108> systemsSelectedTitles(systemsSelectedTitlesEnglish);

constexpr DefaultText reputationDefEnglish[] = {
    {0, "Novice"}, {1, "Veteran"}, {2, "Elite"}, {3, "Heroic"}, {4, "Legendary"}};
TextTable<5, 30> reputationDef(reputationDefEnglish);

PlacedText sv_targetShipStatusTextRows[17] = {
    {"POWER", 5, 173},         {"STRUCT", 12, 173},   {"CREW", 12, 188},      {"Cloaked", 12, 173},
    {"Stealth Mode", 12, 173}, {"No Target", 5, 8},   {"Scanners", 5, 45},    {"Offline", 5, 55},
    {"Damaged", 5, 55},        {"Trade", 3, 58},      {"Government", 35, 40}, {"Entertainment", 82, 58},
    {"Farming", 3, 122},       {"Industry", 44, 138}, {"Research", 82, 122},  {"Soldiers", 75, 170},
    {"Population", 12, 170}};
RecordTable<PlacedText> sv_targetShipStatusText(sv_targetShipStatusTextRows);
