// What mods and the player's own templates bring to the start of a game.
#include "app/CAsh.h"
#include "data/DataFixture.h"
#include "data/files/XmlDocument.h"
#include "data/races/RaceTemplates.h"
#include "foundation/GameSettings.h"

using ModdedStart = DataTest;

TEST_F(ModdedStart, TheFirstModHasTheLastWordOnSoundsAndFonts) {
  Write("map_sfx.ini", "Click=own\nTurn=own\nShot=own\n");
  Write("mods/first/map_sfx.ini", "Click=first\n");
  Write("mods/second/map_sfx.ini", "Click=second\nTurn=second\n");
  Write("mods/second/Fonts/fonts.ini", "Face=second\n");
  EnableMods({"first", "second"});
  const CAsh game(false);
  EXPECT_EQ(game.soundSettings->GetString("Click"), "first");
  EXPECT_EQ(game.soundSettings->GetString("Turn"), "second");
  EXPECT_EQ(game.soundSettings->GetString("Shot"), "own");
  EXPECT_EQ(game.fontSettings->GetString("Face"), "second");
}

TEST_F(ModdedStart, ATemplateHoldsOnlyWhatASaveMay) {
  Write("odd.xml",
        "<Template><Ai><Philosophy>1000000</Philosophy><Behaviour>1</Behaviour></Ai>"
        "<SpecialAbilities><Ability>13</Ability><Ability>12</Ability></SpecialAbilities></Template>");
  Write("odd_lang.xml", "<Template name=\"Odd\"/>");
  RaceTemplate odd;
  ReadRaceTemplate("odd.xml", false, odd);
  EXPECT_EQ(odd.race->philosophy, Philosophy::Expansionist);
  EXPECT_EQ(odd.race->behaviour, Behaviour::Social);
  EXPECT_EQ(odd.race->specialAbilities[0], Ability::None);
  EXPECT_EQ(odd.race->specialAbilities[1], Ability::Repulsive);
}

TEST_F(ModdedStart, ADocumentNestedWithoutEndIsRefusedAndNoCrash) {
  std::string deep, sound;
  for (int i = 0; i < 200000; ++i) deep += "<a b='/>'>", sound += "<a b='>'/><!-- <a> --><a></a>";
  Write("deep.xml", deep);
  Write("sound.xml", "<Root>" + sound + "</Root>");
  std::string ends;  // the parser steps over them
  for (int i = 0; i < 200000; ++i) ends += "</a>";
  Write("ends.xml", ends + deep);
  for (const char* file : {"deep.xml", "ends.xml"})
    EXPECT_THROW(XmlDocument().Load(file, false), std::runtime_error) << file;
  XmlDocument().Load("sound.xml", false);
}

// A find of the fuzzer; only a sanitizer sees the reading beyond the end.
TEST_F(ModdedStart, ADocumentMayEndWithinACharacter) {
  Write("cut.xml", "<?xml version=\"1.0\" encoding=\"UTF-8\"?><Template>Some text that ends badly \xf0");
  EXPECT_THROW(XmlDocument().Load("cut.xml", false), std::runtime_error);
}
