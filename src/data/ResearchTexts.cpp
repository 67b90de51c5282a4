// English texts of technologies and the design of ships.
#include "data/TextTables.h"

constexpr DefaultText techFieldsEnglish[] = {{0, "Propulsion"}, {1, "Armor"},        {2, "Electronics"},
                                             {3, "BioTech"},    {4, "Construction"}, {5, "Weapons"}};
TextTable<6, 30> techFields(techFieldsEnglish);

constexpr DefaultText techTypeNameEnglish[] = {{1, "Engine"},       {2, "Power Generator"}, {3, "Armor"},
                                               {4, "Electronic"},   {5, "Bio-Tech"},        {6, "Weapon"},
                                               {7, "Construction"}, {8, "Hand Weapon"},     {9, "Miscellaneous"}};
TextTable<10, 200> techTypeName(techTypeNameEnglish);

constexpr DefaultText weaponTypeNameEnglish[] = {
    {1, "Bomb"}, {2, "Beam Weapon"}, {3, "Projectile Weapon"}, {4, "Torpedo"}, {5, "Mine"}};
TextTable<6, 30> weaponTypeName(weaponTypeNameEnglish);

constexpr DefaultText aptitudeLevelNamesEnglish[] = {{0, "Poor"}, {1, "Average"}, {2, "Good"}};
TextTable<3, 30> aptitudeLevelNames(aptitudeLevelNamesEnglish);

constexpr DefaultText weaponPropertiesTextEnglish[] = {
    {1, "Critical Strike"}, {2, "Burn"},        {3, "Slow"},         {4, "Disrupt Targeting"},
    {5, "Enveloping"},      {6, "Explosive"},   {7, "Weaken Armor"}, {8, "Disrupt ECM"},
    {9, "Shield Piercing"}, {10, "Power Leak"}, {11, "Vorpal"},      {12, "Weaken Energy"}};
TextTable<13, 30> weaponPropertiesText(weaponPropertiesTextEnglish);

constexpr DefaultText shipTypesEnglish[] = {
    {0, "Scout"},    {1, "Transport"}, {2, "Cruiser"}, {3, "Mothership"}, {4, "Shipyard"},          {5, "Station"},
    {6, "Stargate"}, {7, "Planet"},    {8, "Missile"}, {9, "Mine"},       {10, "Fighter Squadron"}, {11, "Probe"}};
TextTable<12, 200> shipTypes(shipTypesEnglish);

constexpr DefaultText shipRolesTextEnglish[] = {
    {0, "Escort"},  {1, "Bomber"},   {2, "Colonizer"}, {3, "Invader"}, {4, "Scout"},    {5, "Attack"}, {6, "Station"},
    {7, "Outpost"}, {8, "Shipyard"}, {9, "Stargate"},  {10, "Planet"}, {11, "Missile"}, {12, "Probe"}};
TextTable<13, 200> shipRolesText(shipRolesTextEnglish);

constexpr DefaultText sd_weaponMountTextEnglish[] = {{0, "L"}, {1, "R"}, {2, "H"}, {3, "S"}};
TextTable<4, 30> sd_weaponMountText(sd_weaponMountTextEnglish);

constexpr DefaultText emptySelectionTextEnglish[] = {{0, "Select Special"},          {1, "Select Weapon"},
                                                     {2, "Select Special Slot"},     {3, "Select Front Weapon Slot"},
                                                     {4, "Select Back Weapon Slot"}, {5, "Select Rear Weapon Slot"}};
TextTable<6, 200> emptySelectionText(emptySelectionTextEnglish);

constexpr DefaultText shipDesignDialogTextEnglish[] = {
    {0, "Discard Changes?"}, {1, "- YES -"}, {2, "- NO -"}, {4, "Unable to Save Design!"}, {5, "- OK -"}};
TextTable<6, 200> shipDesignDialogText(shipDesignDialogTextEnglish);

constexpr DefaultText shipDesignNotesEnglish[] = {
    {1, "{font colour='FFCC33'}Note: Make sure 'Available Space' isn't negative."},
    {2,
     "Firing arc of installed weapons.``The mount type for beam weapons`affects the arc. Non-beam`weapons are not "
     "restricted."},
    {3, "Ship Designs"},
    {4, "Station Designs"}};
TextTable<5, 200> shipDesignNotes(shipDesignNotesEnglish);

constexpr DefaultText shipDesignStatsNamesEnglish[] = {{0, "Name:"},
                                                       {1, "Cost:"},
                                                       {2, "Industry:"},
                                                       {3, "Available Space:"},
                                                       {4, "STRUCTURE"},
                                                       {5, "Points:"},
                                                       {6, "Repairs/Turn:"},
                                                       {7, "WEAPONS"},
                                                       {8, "Power Available:"},
                                                       {9, "Power Usage (min-max):"},
                                                       {10, "SUPPLIES"},
                                                       {22, "Power Use"},
                                                       {23, "Space Use"},
                                                       {24, "# Emplacements"},
                                                       {25, "# Launchers"},
                                                       {26, "Mount Types"},
                                                       {27, "L = Light (360° arc)"},
                                                       {28, "R = Regular (120° arc)"},
                                                       {29, "H = Heavy (120° arc)"},
                                                       {30, "# Ammo"},
                                                       {31, "Range"}};
TextTable<32, 200> shipDesignStatsNames(shipDesignStatsNamesEnglish);

constexpr DefaultText discoveryEventsInTextEnglish[] = {{0, "Discovery"}, {1, "Breakthrough"}, {2, "Refinement"}};
TextTable<3, 30> discoveryEventsInText(discoveryEventsInTextEnglish);

constexpr DefaultText discoveryEventTextEnglish[] = {{3, "     Research Details in"}};
TextTable<4, 200> discoveryEventText(discoveryEventTextEnglish);

constexpr DefaultText beamModsTextEnglish[] = {
    {0, "Armor Piercing:"}, {1, 2, "Firing Accuracy:"}, {3, 4, "Range Dissipation:"}};
TextTable<5, 200> beamModsText(beamModsTextEnglish);

constexpr DefaultText projectileModsTextEnglish[] = {{0, "ECCM:"},
                                                     {1, "Range:"},
                                                     {2, "Range Dissipation:"},
                                                     {3, "MIRV (damage increase):"},
                                                     {4, "Overloaded (damage increase):"},
                                                     {5, "ECCM:"},
                                                     {6, "Speed:"},
                                                     {7, "Shield Penetration:"}};
TextTable<8, 200> projectileModsText(projectileModsTextEnglish);

constexpr DefaultText techInfoEnglish[] = {
    {0, "~"},
    {1, "- Scroll Down For More -"},
    {2, "- Scroll Up For More -"},
    {3, "- Scroll Up or Down For More -"},
    {4, "Tech Allocation isn't balanced to 0%"},
    {5, "TOTAL RESEARCH"},
    {6, "Technical Specs"},
    {7, "L"},
    {8, "A breakthrough is required before this technology can be used."},
    {9, "Through refinement a technology can be further improved and provide extra benefits."},
    {10, "Level Modifications"},
    {11, "All Refinements have been achieved"},
    {12, "Varies"}};
TextTable<13, 200> techInfo(techInfoEnglish);

constexpr DefaultText techviewTooltipsEnglish[] = {{0, "We need a Breakthrough to advance"},
                                                   {1, "``Base Chance: "},
                                                   {2, " + progress"},
                                                   {3, "``Bonuses:"},
                                                   {4, "`|Devudo Junkyards: +"},
                                                   {5, "`|Resourceful Race: +"}};
TextTable<6, 200> techviewTooltips(techviewTooltipsEnglish);

PlacedText upTechFieldsRows[6] = {{"PROPULSION", 58, 97}, {"ARMOR", 91, 140},        {"ELECTRONICS", 52, 183},
                                  {"BIOTECH", 84, 226},   {"CONSTRUCTION", 36, 269}, {"WEAPONS", 73, 312}};
RecordTable<PlacedText> upTechFields(upTechFieldsRows);

TechModStat techModStatRows[14] = {{"Terraforming Area:", "% per turn"},
                                   {"Population Growth:", "%"},
                                   {"Workforce:", "%"},
                                   {"Farming:", "%"},
                                   {"Industry:", "%"},
                                   {"Research:", "%"},
                                   {"Boarding Combat:", "%"},
                                   {"Ground Combat:", "%"},
                                   {"Diplomacy:", "%"},
                                   {"Pollution Control:", "%"},
                                   {"Espionage:", "%"},
                                   {"Biological Attacks:", "%"},
                                   {"Waste Control:", "%"},
                                   {"Pollution Resistance:", "%"}};
RecordTable<TechModStat> techModStats(techModStatRows);

SlotStat slotStatRows[9] = {
    /* hailing */ {"Def. vs. Jamming:", "", "", "", "", "%", "", "", "", ""},
    /* sensors */
    {"Sensor Range:", "Sensor Strength:", "In Anomalies:", "Ability to detect cloaked ships", "", "", "x",
     "% range bonus", "% of max power", "% of hull size"},
    /* armour */
    {"Damage Absorption:", "Auto-Repair:", "", "", "", "%", "% per round", "% of max power", "% of hull size", ""},
    /* engine */
    {"Initiative:", "Speed:", "In Anomalies:", "Maneuverability:", "Cost", "", " moves/round", "% speed bonus",
     "% of max power", "% of hull size"},
    /* generator */ {"Maximum Power:", "Recharge rate:", "", "Cost", "", "%", "% per round", "", "% of hull size", ""},
    /* life support */ {"Protection Tier:", "Def. vs. Boarding:", "Power Drain:", "", "", "", "", "", "", ""},
    /* ECM */ {"Jamming:", "", "", "", "", "%", "", "", "", ""},
    /* targeting */ {"Targeting:", "", "", "", "", "%", "", "", "", ""},
    /* weapon */ {"Damage:", "Special:", "", "", "", "", "", "", "", ""},
};
RecordTable<SlotStat> slotStats(slotStatRows);
