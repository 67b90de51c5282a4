// English texts of the game's set-up and of races.
#include "data/texts/TextTables.h"

constexpr DefaultText qtyStarsTextEnglish[] = {{0, "Low"}, {1, "Average"}, {2, "Fair"}, {3, "High"}, {4, "Very High"}};
TextTable<5, 30> qtyStarsText(qtyStarsTextEnglish);

constexpr DefaultText qtyAnomaliesTextEnglish[] = {{0, "None"}, {1, "2"},  {2, "4"}, {3, "6"},
                                                   {4, "8"},    {5, "10"}, {6, "12"}};
TextTable<7, 30> qtyAnomaliesText(qtyAnomaliesTextEnglish);

constexpr DefaultText galaxyScenarioTextEnglish[] = {{0, "Classic"}, {1, "Normal"}};
TextTable<2, 30> galaxyScenarioText(galaxyScenarioTextEnglish);

constexpr DefaultText maxQtyPlanetsPerSystemTextEnglish[] = {
    {0, "0 / system"}, {1, "1 / system"}, {2, "2 / system"}, {3, "3 / system"}, {4, "4 / system"},
    {5, "5 / system"}, {6, "6 / system"}, {7, "7 / system"}, {8, "8 / system"}, {9, "9 / system"}};
TextTable<10, 30> maxQtyPlanetsPerSystemText(maxQtyPlanetsPerSystemTextEnglish);

constexpr DefaultText habitablePlanetsTextEnglish[] = {{0, "Rare"}, {1, "Common"}};
TextTable<2, 30> habitablePlanetsText(habitablePlanetsTextEnglish);

constexpr DefaultText newgameTooltipsEnglish[] = {
    {NewGameTooltip::StarsAtCentre, "%1% star systems concentrated`at the center of the galaxy"},
    {NewGameTooltip::StarsSpread, "%1%-%2% star systems spread`across the galaxy"}};
TextTable<2, 200, NewGameTooltip> newgameTooltips(newgameTooltipsEnglish);

constexpr DefaultText philosophiesEnglish[] = {{0, "Expansionist"}, {1, "Warrior"}, {2, "Industrialist"},
                                               {3, "Agrarian"},     {4, "Trader"},  {5, "Scholar"},
                                               {6, "Technologist"}};
TextTable<7, 30, Philosophy> philosophies(philosophiesEnglish);

constexpr DefaultText temperamentsEnglish[] = {{0, "Passive"}, {1, "Aggressive"}};
TextTable<2, 30, Temperament> temperaments(temperamentsEnglish);

constexpr DefaultText behavioursEnglish[] = {{0, "Isolationist"}, {1, "Social"}};
TextTable<2, 30, Behaviour> behaviours(behavioursEnglish);

constexpr DefaultText raceRelationNamesEnglish[] = {{0, "Unknown"},  {1, "No Contact"}, {2, "Alliance"},
                                                    {3, "Friendly"}, {4, "Neutral"},    {5, "Hostile"},
                                                    {6, "At War"},   {7, "Holy War"}};
TextTable<8, 30, Relation> raceRelationNames(raceRelationNamesEnglish);

constexpr DefaultText raceRelationNamesForSentenceEnglish[] = {
    {0, 1, "not in contact"}, {2, "allied"}, {3, "friendly"},     {4, "neutral"},
    {5, "hostile"},           {6, "at war"}, {7, "in a holy war"}};
TextTable<8, 30, Relation> raceRelationNamesForSentence(raceRelationNamesForSentenceEnglish);

constexpr DefaultText govTypesEnglish[] = {{0, "Totalitarian"}, {1, "Representative"}, {2, "Unification"}};
TextTable<3, 30, Government> govTypes(govTypesEnglish);

constexpr DefaultText popGrowthRatesEnglish[] = {{0, "Low"}, {1, "Average"}, {2, "High"}};
TextTable<3, 30> popGrowthRates(popGrowthRatesEnglish);

constexpr DefaultText specialAbilitiesTextEnglish[] = {
    {0, "Creative"},   {1, "Devious"},       {2, "Resourceful"}, {3, "Parasitic"},      {4, "Omniscient"},
    {5, "Telepathic"}, {6, "Transient"},     {7, "Immaterial"},  {8, "Quasi-Immortal"}, {9, "Warrior"},
    {10, "Fanatical"}, {11, "Eco-Adaptive"}, {12, "Repulsive"}};
TextTable<13, 30, Ability> specialAbilitiesText(specialAbilitiesTextEnglish);

constexpr DefaultText specialAbilityEffectsTextEnglish[] = {
    {AbilityEffectText::BreakthroughChance, "Breakthrough Chance"},
    {AbilityEffectText::Persuasion, "Persuasion"},
    {AbilityEffectText::DiscoveryChance, "Discovery Chance"},
    {AbilityEffectText::GroundCombat, "Ground Combat"},
    {AbilityEffectText::Integration, "Integration"},
    {AbilityEffectText::TravelSpeed, "Travel Speed"},
    {AbilityEffectText::Morale, "Morale"},
    {AbilityEffectText::Habitability, "Habitability"},
    {AbilityEffectText::PopulationGrowth, "Population Growth"},
    {AbilityEffectText::CommandPoints, AbilityEffectText::CommandPointsColumn, "Command Points"}};
TextTable<19, 200, AbilityEffectText> specialAbilityEffectsText(specialAbilityEffectsTextEnglish);

constexpr DefaultText govEffectsTextEnglish[] = {{GovernmentEffect::Tax, "Tax"},
                                                 {GovernmentEffect::Trade, "Trade"},
                                                 {GovernmentEffect::Research, "Research"},
                                                 {GovernmentEffect::Industry, "Industry"},
                                                 {GovernmentEffect::Farming, "Farming"},
                                                 {GovernmentEffect::MaintenanceCosts, "Maintenance Costs"},
                                                 {GovernmentEffect::ShipCosts, "Ship Costs"}};
TextTable<11, 200, GovernmentEffect> govEffectsText(govEffectsTextEnglish);

constexpr DefaultText slsTitlesEnglish[] = {
    {0, "How to Fight Legends"}, {1, "Devudo Junkyards"}, {2, "Vudaziz Warriors"},           {3, "Lezgoon Telepaths"},
    {4, "Mind-Shield Device"},   {5, "Kamzak Fanatics"},  {6, "Crystal Powered Jump Drives"}};
TextTable<7, 200, StoryBonus> slsTitles(slsTitlesEnglish);

constexpr DefaultText raceNameInvEnglish[] = {
    {0, "Pirate"},       {1, "Encounter"},    {2, "Kamclan"},          {3, "Mafia"},
    {4, "Tyrant"},       {5, "Elder Tyrant"}, {6, "Crystal Guardian"}, {7, "Crystal Warden"},
    {8, "Attack Drone"}, {9, "Rogue Drone"},  {10, "Guardian"},        {11, "Raider"},
    {12, "Bio-Tyrant"},  {13, "Renegade"},    {14, "Smuggler"},        {15, "Ghost Ship"}};
TextTable<16, 200> raceNameInv(raceNameInvEnglish);

constexpr DefaultText raceNameInvPluralEnglish[] = {
    {0, "Pirates"},       {1, "Encounters"},    {2, "Kamclan"},           {3, "Mafia"},
    {4, "Tyrants"},       {5, "Elder Tyrants"}, {6, "Crystal Guardians"}, {7, "Crystal Wardens"},
    {8, "Attack Drones"}, {9, "Rogue Drones"},  {10, "Guardians"},        {11, "Raiders"},
    {12, "Bio-Tyrants"},  {13, "Renegades"},    {14, "Smugglers"},        {15, "Ghost Ships"}};
TextTable<16, 200> raceNameInvPlural(raceNameInvPluralEnglish);

constexpr DefaultText gameSetupHoverTextEnglish[] = {
    {SetupTooltip::Race, "Click to select or customize your race."},
    {SetupTooltip::Opponents, "Click on a name to modify your opponents."},
    {SetupTooltip::Stars,
     "Allows you to choose the number of stars`in play. Choose fewer stars for quick`games, more for longer "
     "campaigns."},
    {SetupTooltip::Anomalies,
     "Allows you to choose the number of`anomalies such as black holes and`neutron stars in the galaxy."},
    {SetupTooltip::Scenario,
     "Allows you to choose the starting level`of civilizations in the galaxy.``NORMAL mode starts the game with "
     "the`default storyline settings for each race.``CLASSIC mode starts everyone on an`equal footing with one world "
     "and the same`technological level."},
    {SetupTooltip::PlanetsPerSystem, "Allows you to choose the maximum number`of planets per star system."},
    {SetupTooltip::HabitablePlanets, "Allows you to choose the amount of`organic rich planets in the galaxy."},
    {SetupTooltip::SpecialPlanets, "Allows you to choose the amount of`planets with special or unique benefits."},
    {SetupTooltip::Missions, "Enable missions to experience the`full lore and story of the Galaxy."},
    {SetupTooltip::Tutorial,
     "Enables the Tutorial missions.`Recommended for your first play.``{font colour='FF8000'}Available only with "
     "Humans selected."}};
TextTable<10, 1024, SetupTooltip> gameSetupHoverText(gameSetupHoverTextEnglish);

constexpr DefaultText customizeRaceTextEnglish[] = {
    {RaceText::Aptitudes, "Aptitudes"},
    {RaceText::Buildings, "Buildings"},
    {RaceText::Technologies, "Technologies"},
    {RaceText::Homeworld, "Homeworld"},
    {RaceText::Government, "Government"},
    {RaceText::SpecialAbilities, "Special Abilities"},
    {RaceText::Farming, "Farming"},
    {RaceText::Industry, "Industry"},
    {RaceText::Trade, "Trade"},
    {RaceText::Research, "Research"},
    {RaceText::BoardingCombat, "Boarding Combat"},
    {RaceText::GroundCombat, "Ground Combat"},
    {RaceText::Morale, "Morale"},
    {RaceText::Finance, "Finance"},
    {RaceText::ShipAttack, "Ship Attack"},
    {RaceText::ShipDefense, "Ship Defense"},
    {RaceText::Name, "Name"},
    {RaceText::System, "System"},
    {RaceText::PlanetType, "Planet Type"},
    {RaceText::PlanetSize, "Planet Size"},
    {RaceText::Resources, "Resources"},
    {RaceText::CreateTemplate, "Create New Template"},
    {RaceText::DeleteTemplateTitle, "Delete Template %1%?"},
    {RaceText::DeleteTemplateQuestion,
     "Are you sure you wish to delete the %1% template %2%?`This can not be reversed."},
    {RaceText::NewTemplateName, "New template name:"},
    {RaceText::EnterName, "PLEASE ENTER NAME"},
    {RaceText::DeleteTemplate, "Delete the current template"},
    {RaceText::EditTemplate, "Edit this template"},
    {RaceText::RaceName, "Race Name"},
    {RaceText::PluralRaceName, "Plural Race Name"},
    {RaceText::GovernmentName, "Government Name"},
    {RaceText::GovernmentType, "Government Type"},
    {RaceText::PopulationGrowthRate, "Population Growth Rate"},
    {RaceText::General, "General"},
    {RaceText::Traits, "Traits"},
    {RaceText::Techs, "Techs"},
    {RaceText::AvailableTechs, "Available Techs"},
    {RaceText::SelectedTechs, "Selected Techs"},
    {RaceText::Behaviour, "Behaviour"},
    {RaceText::Temperament, "Temperament"},
    {RaceText::Philosophy, "Philosophy"},
    {RaceText::TechRequired, "%1% cannot be removed: it is a required tech."},
    {RaceText::TechOfKindRequired, "%1% cannot be removed: at least one '%2%' tech is required."},
    {RaceText::NameAndLevel, "%1% (L%2%)"},
    {RaceText::Customize, "Customize"},
    {RaceText::Select, "Select"},
    {RaceText::PointsRemaining, "Points Remaining"},
    {RaceText::PointCost, " - [%1%pts]"},
    {RaceText::InsufficientPoints, "Insufficient Points"},
    {RaceText::CurrentLevel, "Current Level"},
    {RaceText::NextLevel, "Next Level"},
    {RaceText::RaceStats, "Race Stats"},
    {RaceText::Bonuses, "Bonuses"},
    {RaceText::Efficiency, "%1% efficiency"},
    {RaceText::Base, "Base"},
    {RaceText::DoubleClickHint, "Double-click to add or remove techs."},
    {RaceText::AdvancedRace, "Advanced Race"}};
TextTable<57, 200, RaceText> customizeRaceText(customizeRaceTextEnglish);

constexpr DefaultText aptitudeDescriptionsEnglish[] = {
    {0,
     "Defines how much more food each farmer can produce. The planetary environment further affects the amount of "
     "produce."},
    {1, "Defines how much more each industry worker can produce. Buildings and ships are completed sooner."},
    {2, "Defines how much more our colonies earn when they trade their food and goods."},
    {3, "Defines how much more each scientist can contribute to research projects."},
    {4, "Defines how well our marines fight aboard ships, whether they board an enemy or defend their own vessel."},
    {5, "Defines how well our soldiers fight on the ground, whether they invade a planet or defend it."},
    {6, "Defines how content our people are. The higher their morale, the more of them are ready to work."},
    {7, "Defines how much more tax our colonies pay."},
    {8, "Defines how often the weapons of our ships hit their targets."},
    {9, "Defines how often our ships evade the weapons of the enemy."}};
TextTable<10, 1024> aptitudeDescriptions(aptitudeDescriptionsEnglish);

constexpr DefaultText specialAbilityHoverTextEnglish[] = {
    {0,
     "Creative races are not only better at seeing all the possible applications of research but are also more "
     "reckless when experimenting. They discover new technologies more often and learn more from what they capture."},
    {1, "Devious races know what others want to hear. Their proposals are accepted more often."},
    {2,
     "Resourceful races find a use for everything. Their breakthroughs come a little sooner, and they learn more "
     "from what they capture."},
    {3,
     "Parasitic races live off others. Their soldiers are dangerous at close quarters, and the people of a conquered "
     "colony soon work as if they had never known another master."},
    {4, "Omniscient races are said to know everything. If it is true, they keep it to themselves."},
    {5,
     "Telepathic races feel what others think. They are hard to refuse at the negotiating table, and conquered peoples "
     "come to trust them sooner. Devious races don't become more persuasive by it."},
    {6,
     "Transient races are not bound to one place as others are. Their ships cross the galaxy at twice the speed and "
     "can leap to a new position in every round of a battle."},
    {7,
     "Immaterial races have no bodies as others know them. They need neither food nor farms, pollution does their "
     "people no harm, and their ships destroy themselves before they can be captured."},
    {8,
     "Quasi-Immortal races hardly age. Neither hunger nor pollution can kill them, and nearly all of them are fit to "
     "work."},
    {9,
     "Warrior races are raised for battle. Their soldiers are stronger and train in greater numbers, their crews are "
     "Elite from the first day, and their admirals command larger fleets. Soldiers of Parasitic races gain no strength "
     "by it."},
    {10,
     "Fanatical races serve their cause without doubt. Their people work with devotion, and their soldiers give no "
     "ground. Soldiers of Parasitic or Warrior races gain no strength by it."},
    {11,
     "Eco-Adaptive races change themselves, not their worlds. They can live on every planet but gas giants, multiply "
     "faster on foreign worlds and suffer only half as much from pollution."},
    {12,
     "Repulsive races are shunned by all others. Until relations are friendly, nobody makes a treaty with them but to "
     "end a war."}};
TextTable<13, 1024, Ability> specialAbilityHoverText(specialAbilityHoverTextEnglish);

constexpr DefaultText governmentTypeTooltipEnglish[] = {
    {0,
     "One will decides, and all others obey. What the state needs is built and maintained cheaply, because nobody is "
     "asked for consent."},
    {1,
     "The people choose who speaks for them. Free citizens trade, invent and earn more, and the treasury takes its "
     "share."},
    {2,
     "The people think and act as one. Their fields and factories yield more than those of others, and little is "
     "wasted on upkeep."}};
TextTable<3, 1024, Government> governmentTypeTooltip(governmentTypeTooltipEnglish);

constexpr DefaultText slsDescriptionsEnglish[] = {
    {0,
     "We have learned where even a legend can be wounded. Against motherships, stargates and fighters our weapons hit "
     "more often and do half as much damage again."},
    {1,
     "The wrecks of the Devudo junkyards teach our scientists more than any archive. Breakthroughs are more likely."},
    {2, "Vudaziz warriors train our troops and lead them into battle. Our soldiers fight better on the ground."},
    {3, "Lezgoon telepaths answer Ninth Vigil in our dreams. They have a voice in the Council, and it is for us."},
    {4,
     "The device keeps Ninth Vigil out of our dreams. It has doubled the time that we have before the Council's vote."},
    {5, "Kamzak preachers have kindled our people's zeal. The morale of our colonies is higher."},
    {6, "Crystals feed our jump drives. Our ships cross the galaxy at twice the speed."}};
TextTable<7, 1024, StoryBonus> slsDescriptions(slsDescriptionsEnglish);

constexpr DefaultText playerWin_conclusionTextEnglish[] = {
    {0,
     "It took a long time, and nobody hurried. Where others saw mud, we took root. Where others saw an end, we waited "
     "for the rain.``Now we grow under many suns, and those who once laughed at our slow speech have learned to "
     "listen. They will find that we have much to say.``We... are... content..."},
    {1,
     "They called us beggars, because we lived on what they threw away. We took their wrecks, their worn-out engines "
     "and their forgotten ideas, and from these we built a realm that reaches across the galaxy.``Every fleet that was "
     "sent against us brought us scrap, and every piece of scrap found its place.``Nothing was wasted. Not even our "
     "enemies."},
    {2,
     "Force is expensive, so we used no more of it than we had to. Mostly it was enough to be there, again and again, "
     "when somebody needed money, a friend or a promise.``Now all debts have fallen due, and all of them are owed to "
     "us. Everybody may keep his flag and his songs. We keep the keys.``And how we smile."},
    {3,
     "We slept beneath the ashes of a dead world, and the galaxy forgot our name. It has learned it again.``Borders "
     "mean little now, because nobody is a stranger to us any more. Whoever looks into another's eyes may be looking "
     "into ours.``For the first time since the beginning, we are not hungry."},
    {4,
     "Not long ago we stood on a single world and asked the sky whether anyone was there. The sky has answered, in "
     "more languages than we could count.``We made friends and we made enemies, and more than once we did not know "
     "which was which. We argued at every step, and perhaps that is what saved us. Now the galaxy looks to Earth to "
     "see what comes next.``We don't know either. Let us find out."},
    {5,
     "The line has held. From the first of us to the last, nobody stepped back, and nobody asked why.``The unbelievers "
     "had their weapons and their doubts. We had the words. On all our worlds we stand together at dawn and speak "
     "them, and we speak them with one voice.``The work is done. Now it must be guarded."},
    {6,
     "Matter is restless. It builds, it burns, it breaks, and it calls this history. We would have been content to "
     "watch from afar, but it did not let us.``So we drew close around the galaxy, as one shelters a flame from the "
     "wind. It has not gone out. One can hear the stars again.``We will keep this light. It is what we are."},
    {7,
     "Sing it at every fire: the clans have withstood all who came against them, and drunk with all who stood well!``"
     "No enemy is left who deserves the name. The old warriors hang their blades on the wall, and the young ones look "
     "at the sky and fear a long peace.``Do not fear. The sky is large, and there are other galaxies in it. One of "
     "them must be armed."},
    {8,
     "We never wished to rule. We only wished that the shouting would end.``Through all these years we heard every "
     "fear in the galaxy, and each was the fear of somebody else. One after another we answered them. Now a thought "
     "can travel from the rim to the core, and nobody has to shout it.``Listen. They are dreaming."},
    {9,
     "A people that never stays anywhere has come to be at home everywhere. Who would have thought it?``We crossed the "
     "galaxy so often that our tracks became its roads. Now whoever travels takes one of them, and every port knows "
     "our ships like old friends who never have time to sit down.``Whoever is at home needs no map. So we have thrown "
     "ours away."},
    {10,
     "We saw the first stars light up, and we knew that we would still be here when this was over. It was never a "
     "question of strength. It was a question of waiting.``The young peoples fought, loved, built and fell, and we "
     "learned their names, one after another, so that somebody would remember them. Somewhere on the way we stopped "
     "counting the years.``We had eternity. Now we have a galaxy to spend it in."}};
TextTable<11, 1024> playerWin_conclusionText(playerWin_conclusionTextEnglish);

PlacedText startStarNamesRows[15] = {{"Sigma 7", 0, 0}, {"B5", 0, 0},       {"Proxima", 0, 0}, {"Vega", 0, 0},
                                     {"Orion", 0, 0},   {"Centauri", 0, 0}, {"Mgh92", 0, 0},   {"Sevan", 0, 0},
                                     {"Lucin", 0, 0},   {"Anto", 0, 0},     {"Luyce", 0, 0},   {"Geni", 0, 0},
                                     {"Hye", 0, 0},     {"Van", 0, 0},      {"Ani", 0, 0}};
RecordTable<PlacedText> startStarNames(startStarNamesRows);

// By philosophy, temperament, behaviour and starting relation.
constexpr DefaultText selectOppHoverTextEnglish0[] = {
    {0,
     "Expansionists tend to have a policy of`claiming every world within reach. They`put their money into new "
     "colonies, ask`others for star systems and distrust`whoever grows as fast as they do.`A proud greeting impresses "
     "them."},
    {1,
     "Warriors settle their disputes by force.`They keep strong fleets and demand`tribute from those who look weak.`A "
     "proud greeting impresses them,`a wary one does not."},
    {2,
     "Industrialists measure a world by its`factories. They build up the colonies`they have before they look for "
     "others,`and care little for farmers.`Greet them as friends: neither pride`nor caution will win them over."},
    {3,
     "Agrarians live close to the soil and want`to be left in peace. They are quick to`sign treaties, would rather pay "
     "than`fight, and dislike those who cover`their worlds with factories.`A friendly greeting opens their doors."},
    {4,
     "Traders see a market in every star`system. They offer trade treaties to`almost everyone and prefer a "
     "good`bargain to a good war.`A friendly greeting is good business."},
    {5,
     "Scholars want to understand the galaxy,`not to own it. They look for partners`in their research and think little "
     "of`warriors.`Greet them with caution: pride offends`them."},
    {6,
     "Technologists trust in machines. They`share their research, and what they`cannot invent themselves they "
     "demand`from others.`Greet them with caution: pride offends`them."}};
constexpr DefaultText selectOppHoverTextEnglish1[] = {
    {0,
     "Passive races let others make the first`move. They make fewer demands and keep`more of their money for their "
     "colonies."},
    {1, "Aggressive races push for what they want.`They propose more, demand more and spend`more on their fleets."}};
constexpr DefaultText selectOppHoverTextEnglish2[] = {
    {0,
     "Isolationists keep to themselves and`mistrust those who do not. The peoples`whom they conquer become their "
     "subjects."},
    {1, "Social races enjoy the company of others.`The peoples whom they conquer may hope`to become their citizens."}};
constexpr DefaultText selectOppHoverTextEnglish3[] = {
    {0, 6,
     "You can set a starting relation with`this race. It decides whether you begin`the game as strangers, friends or "
     "enemies."}};
TextTable<7, 1024> selectOppHoverText[4] = {
    TextTable<7, 1024>(selectOppHoverTextEnglish0), TextTable<7, 1024>(selectOppHoverTextEnglish1),
    TextTable<7, 1024>(selectOppHoverTextEnglish2), TextTable<7, 1024>(selectOppHoverTextEnglish3)};
