// English texts of diplomacy and of the race reports.
#include "data/texts/TextTables.h"

constexpr DefaultText treatyNamesEnglish[] = {{0, "Trade Routes"},
                                              {1, "Free Trade"},
                                              {2, "Free Travel"},
                                              {3, "Intelligence Sharing"},
                                              {4, "Research Sharing"},
                                              {5, "Armistice"},
                                              {6, "Peace"},
                                              {7, "Non-Aggression"},
                                              {8, "Alliance"},
                                              {9, "Tribute"},
                                              {10, "Monetary Aid"},
                                              {11, "Supplies Aid"},
                                              {12, "Embargo"},
                                              {13, "Blockade"},
                                              {14, "Attack Aid"},
                                              {15, "Defense Aid"},
                                              {16, "Make Peace with"},
                                              {17, "Declare War On"},
                                              {18, "Break Alliance with"},
                                              {19, "Stop Helping Race"},
                                              {20, "Reparations"},
                                              {21, "Give Tech"},
                                              {22, "Remove Ships"},
                                              {23, "Surrender System"},
                                              {24, "Surrender"},
                                              {25, "Beg For Mercy"},
                                              {26, "Declare War"},
                                              {27, "Stop trespassing"},
                                              {28, "Stop Attacks on ships"},
                                              {29, "Stop Attacks on Colonies"},
                                              {30, "Stop Espionage"},
                                              {31, "Stop Sabotage"},
                                              {32, "Stop Use BioWeapons"},
                                              {33, "Stop Hostilities"},
                                              {34, "Stop Expansion"},
                                              {35, "Enemies"}};
TextTable<36, 200, Agreement> treatyNames(treatyNamesEnglish);

constexpr DefaultText diplomacyMiscTextEnglish[] = {
    {DiplomacyText::None, "None"},
    {DiplomacyText::CommunicationsNotOpen, "Communications Not Open!"},
    {DiplomacyText::RequestCommunications, "Request to Open Communications!"},
    {DiplomacyText::TranslatorNeeded, "(We need Universal Translator technology)"},
    {DiplomacyText::Cancel, "Cancel"},
    {DiplomacyText::Continue, "Continue..."},
    {DiplomacyText::EndCommunication, "End Communication."},
    {DiplomacyText::NextPage, "Next 10"},
    {DiplomacyText::PreviousPage, "Previous 10"},
    {DiplomacyText::ChooseValidSystem, "- Choose a valid system from the map -"},
    {DiplomacyText::SelectValidPlanet, "- Select a valid planet -"},
    {DiplomacyText::NoSystems, "- No systems available -"},
    {DiplomacyText::ChooseSystem, "- Choose a system from the map -"},
    {DiplomacyText::SelectSector, "- Select a sector from the map -"},
    {DiplomacyText::GiveTech, "Give Tech -"},
    {DiplomacyText::ReceiveTech, "Receive Tech -"},
    {DiplomacyText::AgainstUs, "[against us]"},
    {DiplomacyText::FromThe, "from the "},
    {DiplomacyText::System, "system"},
    {DiplomacyText::Sector, "sector "},
    {DiplomacyText::Receive, "Receive"},
    {DiplomacyText::Give, "Give"}};
TextTable<25, 200, DiplomacyText> diplomacyMiscText(diplomacyMiscTextEnglish);

constexpr DefaultText giveSystemTextEnglish[] = {
    {GiveSystemText::GiveTitle, "Give System?"},
    {GiveSystemText::GiveQuestion,
     "By giving away a system, you will lose all of your colonies within it.``Give the '%1%' system to the {font "
     "colour='%3%'}%2%{font colour='default'}?"},
    {GiveSystemText::DemandTitle, "Demand System?"},
    {GiveSystemText::DemandQuestion,
     "Demand the '%1%' system from the {font colour='%3%'}%2%{font colour='default'}?"}};
TextTable<4, 200, GiveSystemText> giveSystemText(giveSystemTextEnglish);

constexpr DefaultText surrenderTextEnglish[] = {
    {ConfirmationText::Title, "Surrender?"},
    {ConfirmationText::Question,
     "Surrender to the {font colour='%2%'}%1%{font colour='default'}?``{font colour='FFCC33'}** NOTE: This will end "
     "the game in a defeat. **"}};
TextTable<2, 200, ConfirmationText> surrenderText(surrenderTextEnglish);

constexpr DefaultText raceReportTitlesEnglish[] = {{RaceReportText::KnownAllies, "Known Allies"},
                                                   {RaceReportText::KnownEnemies, "Known Enemies"},
                                                   {RaceReportText::GovernmentType, "Government Type: "},
                                                   {RaceReportText::Behaviour, "Behaviour: "},
                                                   {RaceReportText::Temperament, "Temperament: "},
                                                   {RaceReportText::Philosophy, "Philosophy: "},
                                                   {RaceReportText::LastUpdated, "Last updated: "},
                                                   {RaceReportText::RelatedEvents, "Related Events"},
                                                   {RaceReportText::Never, "Never"},
                                                   {RaceReportText::Unknown, "Unknown"},
                                                   {RaceReportText::Year, "Year %1%"},
                                                   {RaceReportText::Report, "Report"}};
TextTable<12, 200, RaceReportText> raceReportTitles(raceReportTitlesEnglish);

constexpr DefaultText raceReportEventsEnglish[] = {
    {RaceEventText::Line, " - %1%"},
    {RaceEventText::FirstContact, "First Contact has been established"},
    {RaceEventText::RelationsChanged, "Relations with us changed from '%1%' to '%2%'"},
    {RaceEventText::ToldOfRace, "Informed us of the '%1%' race's existence"}};
TextTable<4, 512, RaceEventText> raceReportEvents(raceReportEventsEnglish);

constexpr DefaultText raceReportMiscEnglish[] = {{RaceReportMiscText::None, "None"}};
TextTable<1, 30, RaceReportMiscText> raceReportMisc(raceReportMiscEnglish);

constexpr DefaultText councilTextEnglish[] = {
    {CouncilText::Opening, "In the year %1%, the Galactic Council convenes to elect a new leader."},
    {CouncilText::TwoNominees, "Council: The %1% and the %2% have been nominated for the position of Galactic Leader."},
    {CouncilText::OneNominee, "Council: The %1% have been nominated for the position of Galactic Leader."},
    {CouncilText::PlayersTurn,
     "Council: We ask the %1% representative to please come forward and announce your decision."},
    {CouncilText::Support, "%1%: We believe that the %2% are best suited to lead us."},
    {CouncilText::OwnNomination,
     "%1%: We have decided to nominate ourselves as candidate for the role of Galactic Leader."},
    {CouncilText::Abstention, "%1%: We have not come to a decision, and must abstain at this time."},
    {CouncilText::NoLeader,
     "The Council requires %1%% agreement to select a leader; This requirement has not been met, and so we shall "
     "reconvene in the year %2%."},
    {CouncilText::LeaderRecord,
     "Council: Let the record show that in the year %1%, the %2% were given the title of Galactic Leader."},
    {CouncilText::MajorityTitle, "The %1% Win by Majority Vote!"},
    {CouncilText::AcceptLeader, "Council: Will you succumb and accept the %1% as the new Leaders?"},
    {CouncilText::NominateOurselves, "Nominate ourselves for the role of Galactic Leader"},
    {CouncilText::Votes, "Votes: %1% (%2%%)"},
    {CouncilText::TotalVotes, "Total Votes: %1% (%2%%)"},
    {CouncilText::ProjectedVotes, "Projected Votes: %1% (%2%%)"},
    {CouncilText::Relationship, "Relationship: %1%"},
    {CouncilText::Outlook, "Outlook (chance to vote for):"},
    {CouncilText::Abstain, "Abstain"}};
TextTable<18, 512, CouncilText> councilText(councilTextEnglish);

constexpr DefaultText pactsTooltipsEnglish[] = {
    {0, "Establishes trade routes between our two races, increasing trader traffic."},
    {1, "Removes all duties between our two races, increasing trader traffic even more. Trade routes are part of it."},
    {2, "Lets the citizens of both races travel freely, increasing tourism traffic."},
    {3, "Each turn our two races tell each other what they have learned about the rest of the galaxy."},
    {4, "Lets our scientists work together, increasing the research of both races."},
    {5, "Stops the fighting for 10 turns. The war isn't over, but there is time to negotiate."},
    {6, "Ends the war. All fighting stops, and relations become neutral."},
    {7, "Our two races promise not to attack each other. Relations become friendly."},
    {8, "Makes our two races allies. We fight side by side, share our intelligence and supply each other's ships."},
    {9, "One race gives the other between 5% and 10% of its total planetary income each turn."},
    {10, "One race gives the other 10% of its total planetary income each turn for a period of time."},
    {11, "One race resupplies the ships of the other for a period of time."},
    {12, "Trade with the race named here has been stopped."},
    {13, "Ships surround the colony named here. No orbitals can be built there."},
    {16, "A promise to make peace with another race."},
    {17, "A promise to declare war on another race."},
    {18, "A promise to break an alliance with another race."},
    {19, "A promise to stop all aid to another race."},
    {22, "A promise to withdraw ships from the place named here."},
    {25, "One race has begged the other for mercy."},
    {26, "Our two races are at war."},
    {27, 34,
     "A threat can have a positive or negative effect on a race's actions and future relations with us, based on our "
     "influence with them and the rest of the galaxy."}};
TextTable<35, 1024, Agreement> pactsTooltips(pactsTooltipsEnglish);

constexpr DefaultText pc_treaty_tooltipsEnglish[] = {
    {0, "Establishes trade routes between our two races, increasing trader traffic."},
    {1, "Removes all duties between our two races, increasing trader traffic even more. Trade routes are part of it."},
    {2, "Lets the citizens of both races travel freely, increasing tourism traffic."},
    {3, "Each turn our two races tell each other what they have learned about the rest of the galaxy."},
    {4, "Lets our scientists work together, increasing the research of both races."},
    {5,
     "Stops the fighting for 10 turns. The war isn't over, but there is time to negotiate. Nobody agrees to it in the "
     "year in which the war begins."},
    {6,
     "Ends the war. All fighting stops, and relations become neutral. Nobody agrees to it in the year in which the war "
     "begins."},
    {7, "Our two races promise not to attack each other. Relations become friendly."},
    {8,
     "Makes our two races allies. We fight side by side, share our intelligence and supply each other's ships. "
     "They may agree once the marker on their bar in Relations stands at the right end. Each refusal moves it back."}};
TextTable<12, 1024> pc_treaty_tooltips(pc_treaty_tooltipsEnglish);

constexpr DefaultText pc_cancelTreaty_tooltipsEnglish[] = {
    {0,
     "Cancels trade routes and any free trade between our two races, reducing trader traffic. They may end all other "
     "treaties in return."},
    {1,
     "Brings back the duties between our two races, reducing trader traffic. The trade routes remain. They may end all "
     "other treaties in return."},
    {2, "Closes the borders to travelers, reducing tourism traffic. They may end all other treaties in return."},
    {3, "Ends the exchange of intelligence. We will no longer hear what they learn about other races."},
    {4, "Ends our joint research, reducing the research of both races. An ally may end the alliance in return."},
    {5, "Ends the armistice. The fighting can begin again at once."},
    {6, "Ends the peace between our two races. This means war."},
    {7,
     "Ends the non-aggression pact and every other treaty with them. Relations become hostile, and they may answer "
     "with war."},
    {8,
     "Dissolves our alliance and most of our treaties with them. Relations become neutral, and then worsen for some "
     "years. They may also answer with war."},
    {9, "Ends the tribute that we pay them. They will not be pleased."},
    {10, "Ends the monetary aid that we give them."},
    {11, "Ends the supplies that we give to their ships."}};
TextTable<12, 1024> pc_cancelTreaty_tooltips(pc_cancelTreaty_tooltipsEnglish);

constexpr DefaultText pc_requests_tooltipsEnglish[] = {
    {0,
     "Receive monetary assistance from another race, up to 10% of their total planetary income each turn for a period "
     "of time."},
    {1, "Our ships may resupply at their colonies for a period of time."},
    {2, "A request to stop all trade with another race."},
    {3, "A request to surround a colony with ships, so that no orbitals can be built there."},
    {4, "A request to attack a colony with their fleet."},
    {5, "A request to protect a colony with their fleet."}};
TextTable<6, 1024> pc_requests_tooltips(pc_requests_tooltipsEnglish);

constexpr DefaultText pc_demands_tooltipsEnglish[] = {
    {0, "A demand to make peace with another race."},
    {1, "A demand to declare war on another race."},
    {2, "A demand to break an alliance with another race."},
    {3, "A demand to stop all aid to another race."},
    {4, "A demand to give us between 5% and 10% of their total planetary income each turn."},
    {5, "A demand to share one of their technologies with us."},
    {6, "A demand to withdraw their ships from a sector."},
    {9, "A demand to lift their embargo against us and resume trading."},
    {10, "A demand to lift their embargo against another race."},
    {11, "A demand to hand over a star system with all of their colonies in it."},
    {12, "A demand to give up and leave all of their worlds to us. Only a beaten race will consider it."}};
TextTable<13, 1024> pc_demands_tooltips(pc_demands_tooltipsEnglish);

constexpr DefaultText pc_offers_tooltipsEnglish[] = {
    {0, "An offer to give them between 5% and 10% of our total planetary income each turn, until we cancel it."},
    {1, "An offer to hand over one of our star systems with all of our colonies in it."},
    {2, "An offer to share one of our technologies with them."},
    {3,
     "An offer to give them 10% of our total planetary income each turn for a period of time. Each time we grant it, "
     "they like us better."},
    {4,
     "An offer to resupply their ships at our colonies for a period of time. Each time we grant it, they like us "
     "better."}};
TextTable<5, 1024> pc_offers_tooltips(pc_offers_tooltipsEnglish);

constexpr DefaultText pc_declarations_tooltipsEnglish[] = {
    {0,
     "A declaration of economic sanctions, effective immediately. An embargo on a race cancels all active treaties and "
     "keeps our traders away from its worlds."},
    {1,
     "A plea to spare us. If they grant it, the fighting stops for 10 turns. If they refuse, relations become even "
     "worse."},
    {2, "A declaration of war, effective immediately. All treaties with them end."},
    {3, "The end of our struggle. All of our worlds pass to them, and the game is lost."}};
TextTable<4, 1024> pc_declarations_tooltips(pc_declarations_tooltipsEnglish);

constexpr DefaultText pc_threats_tooltipsEnglish[] = {
    {0, 7,
     "A threat can have a positive or negative effect on a race's actions and future relations with us, based on our "
     "influence with them and the rest of the galaxy."}};
TextTable<8, 1024> pc_threats_tooltips(pc_threats_tooltipsEnglish);

PlacedText diplomacyScrnRaceInfoRows[7] = {{"Enemies", 40, 40}, {"Allies", 40, 240}, {"Treaties", 40, 440}};
RecordTable<PlacedText, RaceInfoHeading> diplomacyScrnRaceInfo(diplomacyScrnRaceInfoRows);
