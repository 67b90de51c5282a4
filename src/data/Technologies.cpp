// The technologies as the game begins with them: what they are called, cost and lead to.
#include "data/Technologies.h"

#include <string_view>

namespace {

// Space, power and cost are percentages of what the hull has, those of weapons figures of their own. Where all hulls
// need the same it is Fixed.
struct Need {
  u32 figure;
  bool fixed = false;
  constexpr Need(u32 share) : figure(share) {}
  constexpr Need(u32 figure, bool fixed) : figure(figure), fixed(fixed) {}
};

constexpr Need Fixed(u32 figure) {
  return {figure, true};
}

struct TechRow {
  std::string_view name;
  ComponentKind componentKind;
  u32 componentIndex;
  Need space, power, cost;
  u32 price;  // of the first level
  std::string_view picture, description;
  bool required = false;  // every race needs it
};

// Technology n is row n - 1.
template <std::size_t count>
struct TechTable {
  constexpr TechTable(const TechRow (&rows)[count], u32 highestLevel) {
    for (std::size_t i = 0; i < count; ++i) {
      const TechRow& row = rows[i];
      TECHFIELD& record = records[i + 1];
      row.name.copy(record.name, row.name.size());
      record.componentKind = row.componentKind;
      record.componentIndex = row.componentIndex;
      record.space = row.space.figure;
      record.power = row.power.figure;
      record.cost = row.cost.figure;
      record.fixedSpace = row.space.fixed;
      record.fixedPower = row.power.fixed;
      record.fixedCost = row.cost.fixed;
      char* end = std::ranges::copy(std::string_view("techs\\"), record.bitmap).out;
      end = std::ranges::copy(row.picture, end).out;
      std::ranges::copy(std::string_view(".tga"), end);
      row.description.copy(record.description, row.description.size());
      record.maxLevel = highestLevel;
      record.costBase = row.price;
      record.required = row.required;
    }
  }

  TECHFIELD records[count + 1] = {};
};

constexpr TechRow propulsionRows[] = {
    TechRow("Nuclear Engines", ComponentKind::Engine, 1, 12, 12, 30, 5, "nuclearEngines",
            "A reactor heats the fuel and drives it out at the stern. Nuclear engines are cheap, steady and turn as "
            "well as most, which is why nearly every race begins with them."),
    TechRow("Jump Engines", ComponentKind::Special, 4, Fixed(40), Fixed(50), Fixed(500), 6, "jumpEngines",
            "A drive that would fold space and carry a ship across the battlefield in an instant. The theory is "
            "sound, but nobody has built one that comes back. It can't be used yet."),
    TechRow("Nuclear Power Generator", ComponentKind::Generator, 1, 10, 0, 20, 5, "nuclearPowerGenerator",
            "A nuclear pile that feeds every system aboard. It is cheap and easy to repair, but needs a while to "
            "recover after a heavy salvo. Refinement raises the ship's maximum power."),
    TechRow("Fusion Power Generator", ComponentKind::Generator, 2, 10, 0, 25, 2, "fusionPowerGenerator",
            "Light atoms fuse in a magnetic bottle, as they do in a star. The generator recovers faster than a "
            "nuclear pile, so that our ships can fire again sooner."),
    TechRow("Warp Disruptors", ComponentKind::Special, 5, Fixed(60), Fixed(60), Fixed(600), 6, "warpDisruptors",
            "A field that would pin enemy ships in place and keep them out of hyperspace. The prototypes have "
            "pinned nothing so far. It can't be used yet."),
    TechRow("Organic Engines", ComponentKind::Engine, 2, 10, 8, 25, 5, "organicEngines",
            "These engines are grown, not built. Young ones are slow and modest in their needs, but they gain more "
            "speed from refinement than most machines."),
    TechRow("Antimatter Engines", ComponentKind::Engine, 3, 14, 16, 45, 7, "antimatterEngines",
            "Matter meets antimatter, and nothing is left but thrust. These engines are the fastest to begin with, "
            "but ships that carry them turn badly."),
    TechRow("Graviton Engines", ComponentKind::Engine, 4, 10, 12, 40, 4, "gravitonEngines",
            "The ship falls forward into a hollow of its own making. The first models crawl, yet no other engine "
            "gains as much speed from refinement."),
    TechRow("Fusion Engines", ComponentKind::Engine, 5, 12, 12, 35, 2, "fusionEngines",
            "Many small torches take the place of one big one. Ships with fusion engines are not the fastest, but "
            "they turn on the spot and act before others in battle."),
    TechRow("Organic Power Generator", ComponentKind::Generator, 3, 8, 0, 15, 5, "organicPowerGenerator",
            "A vat of living cells that gathers energy and shares it out like blood. It takes up little space and "
            "costs little, but recovers more slowly than any machine."),
    TechRow("Hydrogen Power Generator", ComponentKind::Generator, 4, 10, 0, 35, 6, "hydrogenPowerGenerator",
            "It burns the thin gas between the stars and never runs dry. No other generator recovers as quickly "
            "between two salvos."),
    TechRow("Tractor Beam", ComponentKind::Special, 32, Fixed(60), Fixed(40), Fixed(500), 5, "tractorBeam",
            "A beam that would take hold of another ship and not let it go. So far it moves nothing heavier than "
            "dust. It can't be used yet."),
};

constexpr TechRow armorRows[] = {
    TechRow("Titanium Armor", ComponentKind::Armor, 1, 10, 0, 20, 5, "titaniumArmor",
            "Light plates that turn a part of every blow aside. Weapons that are made to slip past armor find it "
            "hard to get through these."),
    TechRow("Combat Suit", ComponentKind::Special, 6, 0, 0, 0, 1, "combatSuit",
            "A hard shell with its own air and warmth. It lets soldiers and marines fight on any world and aboard "
            "any ship, and makes them stronger in both places."),
    TechRow("Powered Frame", ComponentKind::Special, 7, 0, 0, 0, 3, "poweredFrame",
            "A walking frame that would let one soldier carry the load of ten. Nobody has found a battery light "
            "enough for it. It can't be used yet."),
    TechRow("Shields", ComponentKind::Special, 8, 12, 12, 40, 4, "shields",
            "Four walls of force surround the ship, one on each side. Each absorbs damage until it is beaten down, "
            "then slowly rises again. Missiles and torpedoes do little to them."),
    TechRow("Personal Shields", ComponentKind::Special, 9, 0, 0, 0, 3, "personalShields",
            "A shield small enough to be worn on a belt. It stops the first shots, and that is often enough to "
            "decide a fight on the ground or aboard a ship."),
    TechRow("Bio-Mechanical Armor", ComponentKind::Armor, 2, 10, 2, 25, 5, "bioMechanicalArmor",
            "Living tissue grows between the plates. It absorbs a little less than titanium, but closes its own "
            "wounds during the battle. Weapons that burn hurt it twice as much."),
    TechRow("Stratium Armor", ComponentKind::Armor, 3, 10, 0, 30, 3, "stratiumArmor",
            "Folded layers spread the shock of a hit over the whole hull. The armor absorbs more than titanium, and "
            "the systems behind it are much harder to damage."),
    TechRow("Duranium Armor", ComponentKind::Armor, 4, 11, 0, 40, 10, "duraniumArmor",
            "A dense alloy, cast in one piece. It absorbs more than stratium, and explosive warheads can't destroy "
            "the systems behind it at a single blow."),
    TechRow("Bio-Energy Armor", ComponentKind::Armor, 5, 15, 16, 70, 28, "bioEnergyArmor",
            "A living skin that feeds on the energy thrown at it. It absorbs half of every hit and heals itself, "
            "but needs power and can't be combined with shields."),
    TechRow("Reactive Plating", ComponentKind::Special, 18, 0, 0, 0, 5, "reactivePlating",
            "Plates that would answer a blow with a blow of their own. For now they are as dangerous to the crew as "
            "to the enemy. They can't be used yet."),
};

constexpr TechRow electronicsRows[] = {
    TechRow("Scanners", ComponentKind::Electronics, 1, 3, Fixed(2), Fixed(10), 5, "scanners",
            "The eyes of a ship. Better scanners see farther and are less disturbed by black holes and neutron stars.",
            true),
    TechRow("Targeting Systems", ComponentKind::Electronics, 2, 4, 4, 10, 5, "targetingSystems",
            "Computers that work out where the target will be. Each refinement makes all weapons of the ship hit "
            "more often.",
            true),
    TechRow("ECM Systems", ComponentKind::Electronics, 3, 4, 4, 10, 5, "ecmSystems",
            "Noise, false echoes and ghosts on the enemy's screens. Each refinement makes the ship harder to hit.",
            true),
    TechRow("Hailing Communicator", ComponentKind::Electronics, 4, 2, Fixed(1), Fixed(5), 5, "hailingCommunicator",
            "Opens a channel to other ships and keeps it open. Nobody jams it yet, so refinements add nothing.", true),
    TechRow("Interstellar Com", ComponentKind::Special, 10, 0, 0, 0, 5, "interstellarCom",
            "A net of relays that carries orders from star to star. It decides how far from our colonies we can "
            "command our ships and talk to other races.",
            true),
    TechRow("Interstellar Broadcasting", ComponentKind::Special, 11, 0, 0, 0, 2, "interstellarBroadcasting",
            "Our programs are watched all over the galaxy. Whoever sees our worlds on a screen wants to trade with "
            "them and to visit them, which increases trade and tourism by up to the figures given."),
    TechRow("Universal Translator", ComponentKind::Special, 12, 0, 0, 0, 2, "universalTranslator",
            "Without it, strangers hear only noise from us, and we from them. It lets us negotiate with every race, "
            "and each refinement makes our proposals more convincing."),
    TechRow("Cloaking Device", ComponentKind::Special, 14, 14, 25, 60, 8, "cloakingDevice",
            "Light and scanner beams slide around the ship, which becomes hard to find and hard to hit. The cloak "
            "drops when the ship is hit or opens fire, and shields can't run beneath it."),
    TechRow("Stealth Device", ComponentKind::Special, 15, 13, 12, 35, 4, "stealthDevice",
            "A hull that answers no echo. The device hides a ship less well than a cloak, but needs less power and "
            "works together with shields."),
    TechRow("Logistics", ComponentKind::Special, 13, 0, 0, 0, 5, "logistics",
            "Fuel, spare parts and people who know where both are. Better logistics let our ships travel farther "
            "from home and give us more command points for larger fleets.",
            true),
};

constexpr TechRow bioTechRows[] = {
    TechRow("Genetic Manipulations", ComponentKind::BioTech, 1, 0, 0, 0, 1, "geneticManipulations",
            "Small changes to the genes of crops and recruits. Our farmers harvest more, and our soldiers are "
            "stronger."),
    TechRow("Advanced Cloning", ComponentKind::BioTech, 2, 0, 0, 0, 2, "advancedCloning",
            "Where there are few parents, vats can help. Our colonies fill much faster."),
    TechRow("Aging Reversal", ComponentKind::BioTech, 3, 0, 0, 0, 6, "agingReversal",
            "The old stay young for longer. More of our people are able to work."),
    TechRow("Xenobiology", ComponentKind::BioTech, 4, 0, 0, 0, 1, "xenobiology",
            "The study of bodies and minds that are not like ours. Our envoys learn how to please other races, and "
            "our soldiers learn where to hit them."),
    TechRow("Growth Medicine", ComponentKind::BioTech, 5, 0, 0, 0, 1, "growthMedicine",
            "Doctors, vaccines and care for the young on every new world. More children are born, more of them "
            "live, and our population grows faster."),
    TechRow("Anti-Toxins", ComponentKind::BioTech, 6, 0, 0, 0, 1, "antiToxins",
            "Medicine against bad air and bad water. Pollution does less harm to our people."),
    TechRow("Deep Root Crops", ComponentKind::BioTech, 7, 0, 0, 0, 2, "deepRootCrops",
            "Plants that find water where there seems to be none. Every farmer feeds more people."),
    TechRow("Advanced Waste Disposal", ComponentKind::BioTech, 8, 0, 0, 0, 2, "advancedWasteDisposal",
            "What one factory throws away, another can use. Our industry loses less to its own waste and pollutes "
            "our worlds less."),
    TechRow("Terraforming", ComponentKind::BioTech, 9, 0, 0, 0, 4, "terraforming",
            "Ice, algae and patience turn a foreign world into one like our own. We can choose to terraform a "
            "colony, and each refinement speeds up the work."),
    TechRow("Bio-Toxins", ComponentKind::BioTech, 10, 0, 0, 0, 3, "bioToxins",
            "Poisons that are made for one people and spare all others. They help to exterminate the population of "
            "a conquered world. Few races will forgive us for it."),
    TechRow("Scavenger Microbes", ComponentKind::BioTech, 11, 0, 0, 0, 3, "scavengerMicrobes",
            "Tiny cleaners that feed on oil, soot and metal dust. They reduce waste and pollution and protect the "
            "health of our people."),
};

constexpr TechRow constructionRows[] = {
    TechRow("Life Support Systems", ComponentKind::Special, 16, 5, 5, 10, 5, "lifeSupportSystems",
            "Air, warmth and gravity for the crew. Better systems keep more of the crew alive when the hull is torn "
            "open, and make the ship harder to board.",
            true),
    TechRow("Prefabrication", ComponentKind::Construction, 2, 0, 0, 0, 1, "prefabrication",
            "Walls, pipes and whole rooms leave the factory ready to be joined. Our industry produces more."),
    TechRow("Precision Tooling", ComponentKind::Construction, 3, 0, 0, 0, 2, "precisionTooling",
            "Machines that make better machines, and instruments that every laboratory wants. They increase "
            "industry and research."),
    TechRow("Intelligent Drones", ComponentKind::Construction, 4, 0, 0, 0, 2, "intelligentDrones",
            "Drones that need to be told a thing only once. They harvest, carry and weld, which increases farming "
            "and industry."),
    TechRow("Androids", ComponentKind::Construction, 5, 0, 0, 0, 4, "androids",
            "Machines in our own likeness. They take over dull work in times of peace, which frees more of our "
            "people, and fight beside our soldiers in times of war."),
    TechRow("Auto Repair Bots", ComponentKind::Special, 17, Fixed(30), 3, 15, 3, "autoRepairBots",
            "Small machines that crawl over the hull and patch it while the battle is still going on. Damaged "
            "sections regain some of their structure every round."),
    TechRow("Gravity Generator", ComponentKind::Construction, 7, 0, 0, 0, 3, "gravityGenerator",
            "It gives every world the weight that our bodies are made for. People who don't tire can work longer, "
            "and more of them are fit to work."),
    TechRow("Asteroid Mining", ComponentKind::Construction, 8, 0, 0, 0, 2, "asteroidMining",
            "Ships bring home ore that no planet has to give up. Our factories never wait for metal, and industry "
            "increases."),
    TechRow("Weightless Laboratories", ComponentKind::Construction, 9, 0, 0, 0, 4, "weightlessLaboratories",
            "Some secrets only show themselves where nothing falls. Laboratories in orbit help the scientists of "
            "every colony and increase research."),
    TechRow("Replicators", ComponentKind::Construction, 10, 0, 0, 0, 8, "replicators",
            "A machine that copies whatever it is shown, from bread to spare parts. It increases farming and "
            "industry."),
    TechRow("Changeling Suits", ComponentKind::Construction, 11, 0, 0, 0, 2, "changelingSuits",
            "Suits that change with the weather. Our people work in heat, frost and storm, which increases farming "
            "and industry."),
    TechRow("Transporters", ComponentKind::Special, 19, Fixed(40), 10, Fixed(200), 7, "transporters",
            "They take marines apart here and put them together there. A ship with transporters can board an enemy "
            "ship from afar, once its shields have fallen."),
    TechRow("Energy Condensators", ComponentKind::Special, 20, 6, 0, 20, 3, "energyCondensators",
            "They store power for the moment when it is needed. A ship with condensators has more power to spend "
            "before it must wait for its generator."),
    TechRow("Tanks", ComponentKind::Special, 21, 0, 0, 0, 2, "tanks",
            "Tracks, thick armor and a long gun. Tanks are old and loud, and they make our ground forces much "
            "stronger."),
    TechRow("Combat Mech", ComponentKind::Special, 22, 0, 0, 0, 4, "combatMech",
            "A war machine on two legs that walks where no tank can drive. It is the strongest vehicle that our "
            "ground forces can have."),
    TechRow("Battle Drone", ComponentKind::Special, 23, 0, 0, 0, 1, "battleDrone",
            "A small flying gun without a pilot. Swarms of them support our soldiers on the ground."),
    TechRow("Battle Droid", ComponentKind::Special, 24, 0, 0, 0, 3, "battleDroid",
            "A soldier that is built instead of trained. Battle droids fight in the first line and make our ground "
            "forces much stronger."),
    TechRow("Armored Personnel Carrier", ComponentKind::Special, 25, 0, 0, 0, 5, "armoredPersonnelCarrier",
            "It brings a squad through enemy fire and waits with the engine running. Our ground forces become "
            "stronger."),
    TechRow("Air Fighter", ComponentKind::Special, 26, 0, 0, 0, 5, "airFighter",
            "Fast aircraft that clear the sky above our soldiers. Our ground forces become stronger."),
    TechRow("Air Bomber", ComponentKind::Special, 27, 0, 0, 0, 5, "airBomber",
            "Heavy aircraft that break fortified positions before our soldiers attack. Our ground forces become "
            "stronger."),
    TechRow("Hovercraft", ComponentKind::Special, 28, 0, 0, 0, 5, "hovercraft",
            "A cushion of air carries it over water, sand and swamp alike. Our ground forces move faster and become "
            "stronger."),
    TechRow("Hoverpod", ComponentKind::Special, 29, 0, 0, 0, 2, "hoverpod",
            "A flying seat with two guns for a single soldier. Hoverpods scout ahead and strike from the side, "
            "which makes our ground forces stronger."),
};

constexpr TechRow weaponsRows[] = {
    TechRow("Laser Cannon", ComponentKind::ShipWeapon, 1, 20, 15, 20, 5, "laserCannon",
            "Light that is focused until it cuts. Lasers are cheap and gain much from refinement. Refined ones find "
            "the weak spot of a ship and damage its systems."),
    TechRow("Neutron Streamer", ComponentKind::ShipWeapon, 2, 20, 18, 22, 1, "neutronStreamer",
            "A dense stream of neutrons with a short reach. Refined streamers foul the engines of their target and "
            "slow it down."),
    TechRow("Ion Cannon", ComponentKind::ShipWeapon, 3, 20, 10, 22, 1, "ionCannon",
            "Bolts of charged gas that may do little or a lot. The cannon needs less power than others. Refined "
            "ones drain the power of the ship they hit."),
    TechRow("Crystal Cannon", ComponentKind::ShipWeapon, 4, 20, 20, 32, 5, "crystalCannon",
            "A beam that is tuned by a living crystal. It does solid damage at any time, and refined cannons starve "
            "armor that feeds on energy."),
    TechRow("Photon Disruptor", ComponentKind::ShipWeapon, 5, 20, 24, 32, 5, "photonDisruptor",
            "Rapid flashes that burn the hull and blind the gunner behind it. Refined disruptors throw off the "
            "enemy's targeting."),
    TechRow("Neutrino Cannon", ComponentKind::ShipWeapon, 6, 22, 18, 32, 5, "neutrinoCannon",
            "What passes through planets also passes through shields. The cannon reaches very far, and refined ones "
            "often ignore shields altogether."),
    TechRow("Plasma Cannon", ComponentKind::ShipWeapon, 7, 20, 26, 48, 14, "plasmaCannon",
            "A handful of star, thrown at the enemy. It hits hard at medium range, and the wounds of refined "
            "cannons go on burning for several rounds."),
    TechRow("Particle Cannon", ComponentKind::ShipWeapon, 8, 20, 26, 48, 14, "particleCannon",
            "Matter, driven almost to the speed of light. It reaches far, and the armor that refined cannons strike "
            "stays weak for a while."),
    TechRow("Pulse Cannon", ComponentKind::ShipWeapon, 9, 20, 28, 48, 14, "pulseCannon",
            "Short, hard strokes at a steady pace. The damage is always high, and refined cannons break through the "
            "enemy's electronic defenses."),
    TechRow("Antimatter Bolt Cannon", ComponentKind::ShipWeapon, 10, 0, 0, 0, 32, "antimatterBoltCannon",
            "A bolt of antimatter in a sheath of force. No other beam strikes as hard, and a refined cannon can "
            "double the damage of a hit. Nobody knows how to build one."),
    TechRow("Proton Torpedoes", ComponentKind::ShipWeapon, 11, 10, 5, 25, 2, "protonTorpedoes",
            "Heavy warheads that can be fired in every direction. The tubes need time to reload and the supply is "
            "limited. Refined torpedoes can destroy a system at a single blow."),
    TechRow("Antimatter Torpedoes", ComponentKind::ShipWeapon, 12, 10, 8, 45, 10, "antimatterTorpedoes",
            "The blast washes over the hull like a wave. Refined torpedoes damage two sections at once. Shields "
            "hold off much of it."),
    TechRow("Crystal Torpedoes", ComponentKind::ShipWeapon, 13, 0, 0, 0, 20, "crystalTorpedoes",
            "A torpedo that is grown from a single crystal. So far it has only ever burst in its own tube. It can't "
            "be used yet."),
    TechRow("Neutrino Torpedoes", ComponentKind::ShipWeapon, 14, 0, 0, 0, 24, "neutrinoTorpedoes",
            "A torpedo that would pass through shields and armor alike. So far it also passes through the target. "
            "It can't be used yet."),
    TechRow("Graviton Torpedoes", ComponentKind::ShipWeapon, 15, 0, 0, 0, 28, "gravitonTorpedoes",
            "A warhead that would crush a ship under its own weight. Nobody has found a safe way to carry it. It "
            "can't be used yet."),
    TechRow(
        "Nuclear Missiles", ComponentKind::ShipWeapon, 16, 8, 0, 15, 5, "nuclearMissiles",
        "They find their own way to the target and need no power. Shields stop most of the damage. Refined missiles "
        "can destroy a system at a single blow."),
    TechRow("Neutron Missiles", ComponentKind::ShipWeapon, 17, 8, 0, 22, 4, "neutronMissiles",
            "The blast is small, but the rays are not. Refined missiles damage the systems behind the hull."),
    TechRow("Pulsar Missiles", ComponentKind::ShipWeapon, 18, 8, 0, 32, 12, "pulsarMissiles",
            "A warhead that screams on every frequency. It does heavy damage, and refined missiles "
            "silence the enemy's electronic defenses."),
    TechRow("Crystal Missiles", ComponentKind::ShipWeapon, 19, 0, 0, 0, 18, "crystalMissiles",
            "A missile with a crystal for a brain. It would choose its target by itself, and nobody trusts it to do "
            "so. It can't be used yet."),
    TechRow("Antimatter Missiles", ComponentKind::ShipWeapon, 20, 0, 0, 0, 24, "antimatterMissiles",
            "A missile with an antimatter warhead. No crew will sleep beside it until there is a safe way to store "
            "it. It can't be used yet."),
    TechRow("Fusion Bomb", ComponentKind::ShipWeapon, 21, 24, 0, 20, 5, "fusionBomb",
            "A bomb that can only be dropped on planets. It destroys defenses and buildings and kills many of those "
            "who live there."),
    TechRow("Neutron Bomb", ComponentKind::ShipWeapon, 22, 24, 0, 35, 3, "neutronBomb",
            "A bomb for planets that kills with rays. It does more damage than a fusion bomb, and each refinement "
            "adds to it."),
    TechRow("Quasar Bomb", ComponentKind::ShipWeapon, 23, 26, 0, 60, 11, "quasarBomb",
            "A bomb for planets that burns for a moment as brightly as a quasar. No colony withstands many of them."),
    TechRow("Crystal Bomb", ComponentKind::ShipWeapon, 24, 0, 0, 0, 20, "crystalBomb",
            "A bomb that would turn a whole city to crystal. The plans for it are incomplete. It can't be used yet."),
    TechRow("Antimatter Bomb", ComponentKind::ShipWeapon, 25, 0, 0, 0, 28, "antimatterBomb",
            "A bomb that would tear a continent apart. Nobody has dared to finish it. It can't be used yet."),
    TechRow("Energy Mine", ComponentKind::ShipWeapon, 26, 0, 0, 0, 4, "energyMine",
            "A charge that would wait in empty space for a ship to pass. No ship has been built that can lay it. It "
            "can't be used yet."),
    TechRow("Crystal Mine", ComponentKind::ShipWeapon, 27, 0, 0, 0, 8, "crystalMine",
            "A mine that would listen for engines and burst into a cloud of splinters. It can't be used yet."),
    TechRow("Neutron Mine", ComponentKind::ShipWeapon, 28, 0, 0, 0, 12, "neutronMine",
            "A mine that would kill the crew and leave the ship whole. It can't be used yet."),
    TechRow("Graviton Mine", ComponentKind::ShipWeapon, 29, 0, 0, 0, 16, "gravitonMine",
            "A mine that would drag passing ships into a pit of gravity. It can't be used yet."),
    TechRow("Antimatter Mine", ComponentKind::ShipWeapon, 30, 0, 0, 0, 20, "antimatterMine",
            "A mine that would leave nothing of a ship but light. It can't be used yet."),
    TechRow("Heavy Slug Rifle", ComponentKind::HandWeapon, 30, 0, 0, 0, 5, "heavySlugRifle",
            "Metal, powder and a strong shoulder. It is the first weapon of every soldier and does little against the "
            "old races (Harkans, Rezidivs, Rivozads)."),
    TechRow("Hand Phaser", ComponentKind::HandWeapon, 31, 0, 0, 0, 1, "handPhaser",
            "A narrow beam for a steady hand. It arms our soldiers equally well against every enemy."),
    TechRow("Coil Rifle", ComponentKind::HandWeapon, 34, 0, 0, 0, 2, "coilRifle",
            "Magnets throw a dart faster than its own sound. Our soldiers hit harder, but the old races (Harkans, "
            "Rezidivs, Rivozads) hardly feel it."),
    TechRow("Sonic Projector", ComponentKind::HandWeapon, 35, 0, 0, 0, 2, "sonicProjector",
            "It shakes its target apart. The projector works on anybody, and best on the old races (Harkans, Rezidivs, "
            "Rivozads)."),
    TechRow("Ion Carbine", ComponentKind::HandWeapon, 36, 0, 0, 0, 3, "ionCarbine",
            "A short, light weapon that fires bolts of charged gas. It makes our soldiers much stronger, whoever "
            "they fight."),
    TechRow("Spark Caster", ComponentKind::HandWeapon, 37, 0, 0, 0, 4, "sparkCaster",
            "Lightning that obeys its owner. It makes our soldiers much stronger and is feared most by the old races "
            "(Harkans, Rezidivs, Rivozads)."),
    TechRow("Neutron Carbine", ComponentKind::HandWeapon, 38, 0, 0, 0, 6, "neutronCarbine",
            "Its rays pass through every suit and every wall. Few weapons serve our soldiers better, though the old "
            "races (Harkans, Rezidivs, Rivozads) bear it more easily."),
    TechRow("Crystal Lance", ComponentKind::HandWeapon, 39, 0, 0, 0, 7, "crystalLance",
            "A splinter of light on a long shaft. No weapon harms the old races (Harkans, Rezidivs, Rivozads) more, "
            "and no suit keeps it out."),
    TechRow("Graviton Rifle", ComponentKind::HandWeapon, 40, 0, 0, 0, 10, "gravitonRifle",
            "The target falls, in whatever direction the soldier chooses. It is the strongest weapon that a soldier "
            "can carry."),
    TechRow("Dream Emitter", ComponentKind::None, 0, 0, 0, 0, 20, "dreamEmitter",
            "A field in which time would stand still. The research on it stands just as still. It can't be used."),
    TechRow("Fear Emitter", ComponentKind::None, 0, 0, 0, 0, 20, "fearEmitter",
            "A device that would hold another's thoughts in place. It has not held a single one yet. It can't be "
            "used."),
    TechRow("Eremai Device", ComponentKind::ShipWeapon, 31, 180, 700, 2500, 32, "eremaiDevice",
            "Nobody alive built it, and nobody understands it. It fills an eighth of a mothership and devours its "
            "power, and very little survives a single shot from it."),
};

constexpr TechRow equipmentRows[] = {
    TechRow("Supply Bays", ComponentKind::Special, 1, Fixed(20), Fixed(0), Fixed(20), 0, "supplyBays",
            "Room for fuel, food and spare parts. The more supply bays a ship has for its size, the farther it can "
            "travel from home."),
    TechRow("Colonizer Pods", ComponentKind::Special, 2, Fixed(100), Fixed(0), Fixed(200), 0, "colonizerPods",
            "Everything that a first settlement needs, folded into one hull. A ship with these pods can colonize a "
            "planet. The pods stay there, and the ship is taken apart unless the options spare it."),
    TechRow("Ground Troop Pods", ComponentKind::Special, 3, Fixed(60), Fixed(0), Fixed(100), 0, "groundTroopPods",
            "Quarters, landing boats and armories for 5000 soldiers. Ships need these pods to invade a planet."),
    TechRow("Fighter Bays", ComponentKind::Special, 33, Fixed(100), Fixed(0), Fixed(250), 0, "fighterBays",
            "A hangar with five fighters. In battle they take orders like any ship, and return to be repaired and "
            "armed again."),
    TechRow("Ship Armory", ComponentKind::Special, 41, Fixed(30), Fixed(0), Fixed(80), 0, "shipArmory",
            "A weapon for every hand aboard. Our marines and crew are stronger in boarding fights."),
    TechRow("Assault Shuttles", ComponentKind::Special, 42, Fixed(50), Fixed(0), Fixed(150), 0, "assaultShuttles",
            "Fast boats that carry marines across and cut their way in. They let us board enemy ships without "
            "transporters, once their engines or generator are destroyed."),
    TechRow("Deep Space Scanner", ComponentKind::Special, 43, Fixed(30), Fixed(10), Fixed(100), 0, "deepSpaceScanner",
            "A great dish that doubles the range of the ship's scanners. It finds enemies long before they arrive."),
    TechRow("Auxiliary Pods", ComponentKind::Special, 44, Fixed(0), 0, 25, 0, "auxiliaryPods",
            "Additional holds, bolted to the hull wherever there is room. They give the ship more space for "
            "equipment, but make it more expensive."),
    TechRow("Survey Instruments", ComponentKind::Special, 45, Fixed(16), Fixed(5), Fixed(40), 0, "surveyInstruments",
            "Probes, drills and a small laboratory. Planets are surveyed three times as fast, and the ship surveys "
            "new star systems by itself."),
};

constexpr std::size_t rowCounts[] = {std::size(propulsionRows), std::size(armorRows),        std::size(electronicsRows),
                                     std::size(bioTechRows),    std::size(constructionRows), std::size(weaponsRows),
                                     std::size(equipmentRows)};
static_assert(std::ranges::equal(rowCounts, technologyCounts.figures));

TechTable techPropulsion(propulsionRows, 10);
TechTable techArmor(armorRows, 10);
TechTable techElectronics(electronicsRows, 10);
TechTable techBioTech(bioTechRows, 10);
TechTable techConstruction(constructionRows, 10);
TechTable techWeapons(weaponsRows, 10);
TechTable techEquipment(equipmentRows, 1);

RecordTable<TECHFIELD> tables[technologyFields] = {
    RecordTable<TECHFIELD>(techPropulsion.records),   RecordTable<TECHFIELD>(techArmor.records),
    RecordTable<TECHFIELD>(techElectronics.records),  RecordTable<TECHFIELD>(techBioTech.records),
    RecordTable<TECHFIELD>(techConstruction.records), RecordTable<TECHFIELD>(techWeapons.records),
    RecordTable<TECHFIELD>(techEquipment.records)};

}  // namespace

RecordTable<RecordTable<TECHFIELD>, ResearchField> technologyTables(tables);
