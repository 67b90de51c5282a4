// English help pages.
#include "data/texts/TextTables.h"

constexpr DefaultText helpTitlesEnglish[] = {{HelpTopic::RaceCustomization, "HELP - RACE CUSTOMIZATION"},
                                             {HelpTopic::Communication, "HELP - COMMUNICATION"},
                                             {HelpTopic::Invasion, "HELP - INVASION"},
                                             {HelpTopic::GalaxyMap, "HELP - GALAXY MAP"},
                                             {HelpTopic::GameSetup, "HELP - GAME SETUP"},
                                             {HelpTopic::LastTurnEvents, "HELP - LAST TURN EVENTS"},
                                             {HelpTopic::OpponentSelection, "HELP - OPPONENT SELECTION"},
                                             {HelpTopic::Colony, "HELP - COLONY"},
                                             {HelpTopic::Relations, "HELP - RELATIONS"},
                                             {HelpTopic::Report, "HELP - REPORT"},
                                             {HelpTopic::TechResearch, "HELP - TECH RESEARCH"},
                                             {HelpTopic::TacticalCombat, "HELP - TACTICAL COMBAT"},
                                             {HelpTopic::ShipDesign, "HELP - SHIP DESIGN"},
                                             {HelpTopic::Stats, "HELP - STATS"},
                                             {HelpTopic::Tech, "HELP - TECH"},
                                             {HelpTopic::Planet, "HELP - PLANET"},
                                             {HelpTopic::GalacticCouncil, "HELP - GALACTIC COUNCIL"},
                                             {HelpTopic::SelectRace, "HELP - SELECT RACE"},
                                             {HelpTopic::CustomizeRaceGeneral, "HELP - CUSTOMIZE RACE - GENERAL"},
                                             {HelpTopic::CustomizeRaceTraits, "HELP - CUSTOMIZE RACE - TRAITS"},
                                             {HelpTopic::CustomizeRaceTechnology, "HELP - CUSTOMIZE RACE - TECHNOLOGY"},
                                             {HelpTopic::RaceStats, "HELP - RACE STATS"}};
TextTable<22, 200, HelpTopic> helpTitles(helpTitlesEnglish);

// The end of every page that has numbered marks.
#define ABOUT_MARKS "``Rest the pointer on a number to learn what it marks."
constexpr DefaultText screenHelpTextEnglish[] = {
    {HelpTopic::RaceCustomization,
     "Here you make a race your own. Give it a name, a government and a home world, and choose its special "
     "ability.``Rest the pointer on an ability to read what it does. Accept keeps your changes, Cancel drops "
     "them." ABOUT_MARKS},
    {HelpTopic::Communication,
     "You are talking to another race. Its words appear in the middle of the screen, and below them the answers and "
     "proposals that you can choose from.``Begin with a greeting. Industrialists, agrarians and traders like friendly "
     "words, scholars and technologists caution, expansionists and warriors pride; the report on a race names its "
     "philosophy. Then propose a treaty, make an offer or a demand, or threaten. Rest the pointer on a proposal to see "
     "what it does. When you need to name a place, choose it on the small map.``Every proposal costs patience. A race "
     "that has heard enough ends the talk. The lists on the left show its enemies, its allies and your treaties with "
     "it. Whoever fights or embargoes a race's enemies is more likely to get a non-aggression pact or an "
     "alliance.``One of you needs the Universal Translator. Without it you only hear noise." ABOUT_MARKS},
    {HelpTopic::Invasion,
     "Soldiers fight for a planet. The invaders stand at the top of the screen, the defenders at the bottom. Click on "
     "a race to see its units, and rest the pointer on them to see what makes them strong or weak.``Press BEGIN to "
     "start the battle. Click anywhere to bring it to an end faster. When one side has no soldiers left, press "
     "END.``If you conquer an inhabited planet, you decide what becomes of its people. Assimilated people take up to "
     "20 years until all of them work, and many may starve meanwhile. Subjugated people work at once, but never "
     "gladly. Exterminated people die out. Each choice angers their race, and extermination does so every year until "
     "you make peace." ABOUT_MARKS},
    {HelpTopic::GalaxyMap,
     "Drag the map to move it and turn the mouse wheel to zoom. Click on a sector to see its stars, planets and ships. "
     "Double-click to look at it from close by, and click on one of your colonies to manage it.``Click on a task force "
     "to select it, then rest the pointer on ORDERS and choose what it should do. To move it, hold the right mouse "
     "button and release it over the destination. Orders for a planet, such as Invade, are given when the ships have "
     "reached its star.``Your ships spare an enemy's colony without defenses. To attack it, press Engage Sector, each "
     "year anew; IGNORE spares those with whom you are at peace. With loaded troop ships you then learn how many "
     "soldiers defend it. The order Invade lands yours in one year, and they fight in the next.``To end the year, "
     "press Turn or SHIFT+ENTER. Good first steps: survey near stars, then tick the Colonize box of a roomy planet in "
     "the list at the top right. Each Starbase gives a command point for warships." ABOUT_MARKS},
    {HelpTopic::GameSetup,
     "Choose the galaxy in which you want to play. Rest the pointer on a setting to read what it does. Few stars make "
     "a short game, many stars a long one.``Click on the picture on the left to choose your race, and on a name on the "
     "right to change your opponents. If this is your first game, play the Humans, and switch on the missions and the "
     "tutorial." ABOUT_MARKS},
    {HelpTopic::LastTurnEvents,
     "This is what happened last year. Click on a heading to open or close it. Words in a different color are links: "
     "click on them to go to the planet, the ship or the race that they name.``The boxes at the bottom decide whether "
     "this window opens after every turn, and whether it lists less important news."},
    {HelpTopic::OpponentSelection,
     "These are the races that you will meet. Click on a portrait to select a race. You can exclude it from the game, "
     "rename its government and home world, and change its character and its relation with you.``Philosophy, "
     "temperament and behaviour decide how a race treats others. Rest the pointer on them to learn more. With missions "
     "switched on, names, characters and relations are fixed." ABOUT_MARKS},
    {HelpTopic::Colony,
     "This is one of your colonies. The six panels in the middle show its buildings for trade, government, "
     "entertainment, farming, industry and research. Click on a building to begin the next one, or on the x to cancel "
     "or destroy it. The button beside it buys the rest of the work and completes it in one turn.``On the right you "
     "order ships and build orbitals and defenses. Soldiers come from the barracks. Only a colony with shipyards can "
     "build motherships.``At the top you see the people, their morale and the net income. Click on the ecology setting "
     "to decide how to deal with pollution. People who lack food or breathe bad air will not prosper.``If you would "
     "rather not do all this yourself, choose what the governor should build here. The arrow keys change the "
     "colony." ABOUT_MARKS},
    {HelpTopic::Relations,
     "Here you see the races of the galaxy and how they feel about you. The bar shows their tolerance: on the left "
     "they are close to war, on the right they want to be your friends.``Rest the pointer on a race to see your "
     "treaties with it and three buttons. Communicate opens a talk, Report shows what you know about the race, and "
     "Declare War does what it says. A faded race is out of communication range." ABOUT_MARKS},
    {HelpTopic::Report,
     "This report holds everything that you know about another race: its government and character, its allies and "
     "enemies, the places where you have seen it, and your history with it.``Reports grow old. Meet the race again, "
     "talk to it or share intelligence with others to keep them up to date." ABOUT_MARKS},
    {HelpTopic::TechResearch,
     "Your scientists work in six fields. Click on a field to make it the focus of your research. It then receives "
     "half of all research points, and the others share the rest.``Click on a technology to study it before the "
     "others in its field. A technology that has been researched completely needs a breakthrough, which may take a "
     "few years. After that, each refinement makes it better, up to level 10. This takes centuries, and your choice "
     "doesn't change by itself: after the breakthrough, choose another technology.``Click on a technology with the "
     "right mouse button to read everything about it." ABOUT_MARKS},
    {HelpTopic::TacticalCombat,
     "Without a fight, rest the pointer on things to see what they are, and click to go back.``Ships act in the order "
     "of their initiative. When it is the turn of one of yours, the battle waits for you. Click on an enemy to attack "
     "it and on an empty place to move there, with CTRL the whole task force.``Keep your strong side toward the enemy: "
     "shields and hull are damaged where they are hit. A ship that has lost a shield can be boarded. A ship that "
     "retreats leaves when its next turn comes. If it is still there a year later, IGNORE lets it go home. The "
     "computer spares a planet without defenses, unless you have ticked DESTROY COLONY. This kills its soldiers, too: "
     "a large colony may survive, and can then be invaded.``Keys: A attack, S scan, C your other task forces, B board, "
     "F fighters, W wait, R retreat, ENTER end the ship's turn. SPACE hands the battle over to the computer, which "
     "never makes your ships retreat. Z makes it run faster, and CTRL+Z skips to the end." ABOUT_MARKS},
    {HelpTopic::ShipDesign,
     "Here you design your ships and stations. Choose a class and one of its four designs at the top. Click on a slot "
     "of the ship, then on a part in one of the lists to install it there. To remove it, click on its slot and press "
     "DELETE.``Every part takes up space and needs power. Neither may be negative when you save the design. Light "
     "beams fire in all directions, but harm no colonies. Regular and heavy ones cover only one side, but reach "
     "farther and hit harder.``Saved designs apply to new ships. New weapons, engines and armor don't come into your "
     "designs by themselves: put them in here. Press Refit to bring the ships that you already have up to date. This "
     "needs a starbase or shipyards. Old weapons and special systems are taken out at once, the new parts come one or "
     "two a year." ABOUT_MARKS},
    {HelpTopic::Stats,
     "The chart compares the races that you know, year by year. Choose a score from the list to see another "
     "chart.``A strong economy with a weak fleet invites visitors. Look here from time to time to see who is catching "
     "up with you." ABOUT_MARKS},
    {HelpTopic::Tech,
     "This page describes one technology. At the top you read what it is, in the middle what it does at its present "
     "level, and at the bottom what its next levels will bring.``Turn the mouse wheel to scroll through the levels. "
     "Click anywhere to go back." ABOUT_MARKS},
    {HelpTopic::Planet,
     "This is what your scientists know about a planet: who owns it, how many of your people could live here, how well "
     "farming would do, and what was found on it.``If reports are missing, send a ship to survey the planet. A ship "
     "with colonizer pods can settle it. Click to go back." ABOUT_MARKS},
    {HelpTopic::GalacticCouncil,
     "The races of the galaxy elect a leader. Click on one of the two candidates to vote for it, click on your own "
     "race to stand for election yourself, or abstain. Then click to hear what the others say.``The stronger a race is "
     "in technology, ships and colonies, the more votes it has. Whoever wins at least 60 percent of the votes leads "
     "the galaxy, and the game ends. If you didn't vote for the winner, you can refuse the result, but this means "
     "war.``Races remember who voted for them." ABOUT_MARKS},
    {HelpTopic::SelectRace,
     "Choose the race that you want to lead. The page shows its home world, abilities, government, technologies and "
     "talents. Every race plays differently, so take your time.``A template is a version of a race. You can play the "
     "one that comes with the game, or create a template and change it to your taste." ABOUT_MARKS},
    {HelpTopic::CustomizeRaceGeneral,
     "Name your race, its government and its home world, and choose its character.``Government, population growth and "
     "planet size cost points. The display shows how many you have left. If you have too few, choose something "
     "cheaper, or save points on the other pages.``Philosophy, temperament and behaviour are free. They matter most "
     "when the computer plays the race." ABOUT_MARKS},
    {HelpTopic::CustomizeRaceTraits,
     "Aptitudes are the talents of your people. Choose poor, average or good for each. Good talents cost points, and "
     "poor ones give some back.``Special abilities change how a race plays. Most of them are expensive, so choose the "
     "ones that suit your plans. Rest the pointer on a name to read what it does." ABOUT_MARKS},
    {HelpTopic::CustomizeRaceTechnology,
     "Here you choose the technologies that your race knows at the start of the game. Select a field on the left. "
     "Double-click on an available technology to add it or to raise its level, and on a selected one to lower it "
     "again.``Some technologies can't be removed, because no race can travel through space without them." ABOUT_MARKS},
    {HelpTopic::RaceStats,
     "These are the talents, abilities and technologies of your race as they are today. The list of bonuses grows when "
     "you complete certain missions." ABOUT_MARKS}};
TextTable<22, 1024, HelpTopic> screenHelpText(screenHelpTextEnglish);
