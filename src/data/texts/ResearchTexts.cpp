// English texts of technologies and the design of ships.
#include "data/texts/TextTables.h"

constexpr DefaultText techFieldsEnglish[] = {{0, "Propulsion"}, {1, "Armor"},        {2, "Electronics"},
                                             {3, "BioTech"},    {4, "Construction"}, {5, "Weapons"}};
TextTable<6, 30, ResearchField> techFields(techFieldsEnglish);

constexpr DefaultText techTypeNameEnglish[] = {{1, "Engine"},       {2, "Power Generator"}, {3, "Armor"},
                                               {4, "Electronic"},   {5, "Bio-Tech"},        {6, "Weapon"},
                                               {7, "Construction"}, {8, "Hand Weapon"},     {9, "Miscellaneous"}};
TextTable<10, 200, ComponentKind> techTypeName(techTypeNameEnglish);

constexpr DefaultText weaponTypeNameEnglish[] = {
    {1, "Bomb"}, {2, "Beam Weapon"}, {3, "Projectile Weapon"}, {4, "Torpedo"}, {5, "Mine"}};
TextTable<6, 30, WeaponType> weaponTypeName(weaponTypeNameEnglish);

constexpr DefaultText aptitudeLevelNamesEnglish[] = {
    {RatingText::Poor, "Poor"}, {RatingText::Average, "Average"}, {RatingText::Good, "Good"}};
TextTable<3, 30, RatingText> aptitudeLevelNames(aptitudeLevelNamesEnglish);

constexpr DefaultText weaponPropertiesTextEnglish[] = {
    {1, "Critical Strike"}, {2, "Burn"},        {3, "Slow"},         {4, "Disrupt Targeting"},
    {5, "Enveloping"},      {6, "Explosive"},   {7, "Weaken Armor"}, {8, "Disrupt ECM"},
    {9, "Shield Piercing"}, {10, "Power Leak"}, {11, "Vorpal"},      {12, "Weaken Energy"}};
TextTable<13, 30, WeaponEffect> weaponPropertiesText(weaponPropertiesTextEnglish);

constexpr DefaultText shipTypesEnglish[] = {
    {0, "Scout"},    {1, "Transport"}, {2, "Cruiser"}, {3, "Mothership"}, {4, "Shipyard"},          {5, "Station"},
    {6, "Stargate"}, {7, "Planet"},    {8, "Missile"}, {9, "Mine"},       {10, "Fighter Squadron"}, {11, "Probe"}};
TextTable<12, 200, ShipType> shipTypes(shipTypesEnglish);

constexpr DefaultText shipRolesTextEnglish[] = {
    {0, "Escort"},  {1, "Bomber"},   {2, "Colonizer"}, {3, "Invader"}, {4, "Scout"},    {5, "Attack"}, {6, "Station"},
    {7, "Outpost"}, {8, "Shipyard"}, {9, "Stargate"},  {10, "Planet"}, {11, "Missile"}, {12, "Probe"}};
TextTable<13, 200, ShipRole> shipRolesText(shipRolesTextEnglish);

constexpr DefaultText sd_weaponMountTextEnglish[] = {{0, "L"}, {1, "R"}, {2, "H"}, {3, "S"}};
TextTable<4, 30, Mount> sd_weaponMountText(sd_weaponMountTextEnglish);

constexpr DefaultText emptySelectionTextEnglish[] = {{EmptySelectionText::SelectSpecial, "Select Special"},
                                                     {EmptySelectionText::SelectWeapon, "Select Weapon"},
                                                     {EmptySelectionText::SpecialSlot, "Select Special Slot"},
                                                     {EmptySelectionText::FrontWeaponSlot, "Select Front Weapon Slot"},
                                                     {EmptySelectionText::BackWeaponSlot, "Select Back Weapon Slot"},
                                                     {EmptySelectionText::RearWeaponSlot, "Select Side Weapon Slot"}};
TextTable<6, 200, EmptySelectionText> emptySelectionText(emptySelectionTextEnglish);

constexpr DefaultText shipDesignDialogTextEnglish[] = {{DesignDialogText::DiscardChanges, "Discard Changes?"},
                                                       {DesignDialogText::Yes, "- YES -"},
                                                       {DesignDialogText::No, "- NO -"},
                                                       {DesignDialogText::UnableToSave, "Unable to Save Design!"},
                                                       {DesignDialogText::Ok, "- OK -"}};
TextTable<6, 200, DesignDialogText> shipDesignDialogText(shipDesignDialogTextEnglish);

constexpr DefaultText shipDesignNotesEnglish[] = {
    {DesignNote::NegativeSpace, "{font colour='FFCC33'}Note: Make sure 'Available Space' isn't negative."},
    {DesignNote::FiringArc,
     "Firing arc of installed weapons.``The mount type for beam weapons`affects the arc. Non-beam`weapons are not "
     "restricted."},
    {DesignNote::ShipDesigns, "Ship Designs"},
    {DesignNote::StationDesigns, "Station Designs"},
    {DesignNote::UnsavedChanges, "What you have changed in this design is not saved."},
    {DesignNote::Saved, "Saved."},
    {DesignNote::SavedAndReplaced, "Saved. REVERT and SAVE undo it."},
    {DesignNote::NotOnThisHull, "This hull can't carry it."},
    {DesignNote::NotBeside, "It can't be used beside: %1%."}};
TextTable<10, 200, DesignNote> shipDesignNotes(shipDesignNotesEnglish);

constexpr DefaultText shipDesignStatsNamesEnglish[] = {{DesignStatText::Name, "Name:"},
                                                       {DesignStatText::Cost, "Cost:"},
                                                       {DesignStatText::Industry, "Industry:"},
                                                       {DesignStatText::AvailableSpace, "Available Space:"},
                                                       {DesignStatText::Structure, "STRUCTURE"},
                                                       {DesignStatText::StructurePoints, "Points:"},
                                                       {DesignStatText::RepairsPerTurn, "Repairs/Turn:"},
                                                       {DesignStatText::Weapons, "WEAPONS"},
                                                       {DesignStatText::PowerAvailable, "Power Available:"},
                                                       {DesignStatText::PowerUsageRange, "Power Usage (min-max):"},
                                                       {DesignStatText::Supplies, "SUPPLIES"},
                                                       {DesignStatText::PowerUse, "Power Use"},
                                                       {DesignStatText::SpaceUse, "Space Use"},
                                                       {DesignStatText::Emplacements, "# Emplacements"},
                                                       {DesignStatText::Launchers, "# Launchers"},
                                                       {DesignStatText::MountTypes, "Mount Types"},
                                                       {DesignStatText::LightMount, "L = Light (360° arc)"},
                                                       {DesignStatText::RegularMount, "R = Regular (120° arc)"},
                                                       {DesignStatText::HeavyMount, "H = Heavy (120° arc)"},
                                                       {DesignStatText::Ammo, "# Ammo"},
                                                       {DesignStatText::Range, "Range"}};
TextTable<32, 200, DesignStatText> shipDesignStatsNames(shipDesignStatsNamesEnglish);

constexpr DefaultText discoveryEventsInTextEnglish[] = {{DiscoveryHeading::Discovery, "Discovery"},
                                                        {DiscoveryHeading::Breakthrough, "Breakthrough"},
                                                        {DiscoveryHeading::Refinement, "Refinement"}};
TextTable<3, 30, DiscoveryHeading> discoveryEventsInText(discoveryEventsInTextEnglish);

constexpr DefaultText discoveryEventTextEnglish[] = {{DiscoveryText::ResearchDetailsIn, "     Research Details in"}};
TextTable<4, 200, DiscoveryText> discoveryEventText(discoveryEventTextEnglish);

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
    {TechInfoText::Hidden, "~"},
    {TechInfoText::ScrollDown, "- Scroll Down For More -"},
    {TechInfoText::ScrollUp, "- Scroll Up For More -"},
    {TechInfoText::ScrollUpOrDown, "- Scroll Up or Down For More -"},
    {TechInfoText::Unbalanced, "Tech Allocation isn't balanced to 0%"},
    {TechInfoText::TotalResearch, "TOTAL RESEARCH"},
    {TechInfoText::TechnicalSpecs, "Technical Specs"},
    {TechInfoText::LevelMark, "L"},
    {TechInfoText::BreakthroughRequired, "A breakthrough is required before this technology can be used."},
    {TechInfoText::RefinementPossible,
     "Through refinement a technology can be further improved and provide extra benefits."},
    {TechInfoText::LevelModifications, "Level Modifications"},
    {TechInfoText::FullyRefined, "All Refinements have been achieved"},
    {TechInfoText::Varies, "Varies"}};
TextTable<13, 200, TechInfoText> techInfo(techInfoEnglish);

constexpr DefaultText techviewTooltipsEnglish[] = {
    {TechTooltip::BreakthroughNeeded, "We need a Breakthrough to advance"},
    {TechTooltip::BaseChance, "``Base Chance: "},
    {TechTooltip::PlusProgress, " a year"},
    {TechTooltip::Bonuses, "``Bonuses:"},
    {TechTooltip::DevudoJunkyards, "`|Devudo Junkyards: +"},
    {TechTooltip::ResourcefulRace, "`|Resourceful Race: +"}};
TextTable<6, 200, TechTooltip> techviewTooltips(techviewTooltipsEnglish);

PlacedText upTechFieldsRows[6] = {{"PROPULSION", 58, 97}, {"ARMOR", 91, 140},        {"ELECTRONICS", 52, 183},
                                  {"BIOTECH", 84, 226},   {"CONSTRUCTION", 36, 269}, {"WEAPONS", 73, 312}};
RecordTable<PlacedText, ResearchField> upTechFields(upTechFieldsRows);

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
RecordTable<TechModStat, TechStat> techModStats(techModStatRows);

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
