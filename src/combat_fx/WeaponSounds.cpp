#include "combat_fx/WeaponSounds.h"

#include <algorithm>

#include "data/Technologies.h"

std::string MakeWeaponSoundName(Mount mount, WeaponSound sound, WeaponTech weaponTech) {
  using enum WeaponTech;
  using Name = std::pair<WeaponTech, const char*>;
  static constexpr Name names[] = {{LaserCannon, "LaserCannon"},
                                   {NeutronStreamer, "NeutronStreamer"},
                                   {IonCannon, "IonCannon"},
                                   {CrystalCannon, "CrystalCannon"},
                                   {PhotonDisruptor, "PhotonDisruptor"},
                                   {NeutrinoCannon, "NeutrinoCannon"},
                                   {PlasmaCannon, "PlasmaCannon"},
                                   {ParticleCannon, "ParticleBeam"},
                                   {PulseCannon, "PulseCannon"},
                                   {AntimatterBoltCannon, "AntimatterCannon"},
                                   {ProtonTorpedoes, "ProtonTorpedo"},
                                   {AntimatterTorpedoes, "AntimatterTorpedo"},
                                   {NuclearMissiles, "NuclearMissile"},
                                   {NeutronMissiles, "NeutronMissile"},
                                   {PulsarMissiles, "PulsarMissile"},
                                   {FusionBomb, "FusionBomb"},
                                   {NeutronBomb, "NeutronBomb"},
                                   {QuasarBomb, "QuasarBomb"},
                                   {CrystalBomb, "CrystalBomb"},
                                   {EnergyMine, "EnergyMine"},
                                   {CrystalMine, "CrystalMine"},
                                   {NeutronMine, "NeutronMine"},
                                   {EremaiDevice, "EremaiDevice"}};
  static constexpr const char* kinds[] = {"Fire", "Hit", "Miss"};
  const Name* name = std::ranges::find(names, weaponTech, &Name::first);
  if (name == std::end(names) || std::size_t(sound) >= std::size(kinds)) return "";
  const std::string cue = std::string("wpn") + name->second + kinds[std::size_t(sound)];
  if (GetWeaponRecord(weaponTech).type != WeaponType::Beam) return cue;
  return cue + (mount == Mount::Light ? "_LiteMount" : mount == Mount::Heavy ? "_HeavyMount" : "_NormalMount");
}
