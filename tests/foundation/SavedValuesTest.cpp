#include <gtest/gtest.h>

#include <sstream>

#include "foundation/Attributes.h"
#include "foundation/Ids.h"
#include "foundation/Stream.h"

namespace {

Attributes MakeBag() {
  Attributes bag;
  bag.Set("count", 5u);
  bag.Set("name", "Sol");
  bag.Set("race", strong_type<int, tag_raceId>(4));
  bag.Set("ready", true);
  bag.Set("share", 0.5f);
  return bag;
}

std::string SaveBag(const Attributes& bag) {
  std::ostringstream out;
  bag.SaveAttributes(out);
  return out.str();
}

TEST(Attributes, AnswerOnlyForTheTypeThatWasStored) {
  Attributes bag = MakeBag();
  EXPECT_EQ(*bag.Get<int>("count"), 5);
  EXPECT_EQ(bag.Get<float>("count"), nullptr);
  EXPECT_EQ(bag.Get<int>("missing"), nullptr);
  Attributes copy = bag;
  *copy.Get<std::string>("name") = "Vega";
  EXPECT_EQ(*bag.Get<std::string>("name"), "Sol");
  bag = *&bag;
  EXPECT_EQ(*bag.Get<std::string>("name"), "Sol");
}

TEST(Attributes, ComeBackFromAStream) {
  Attributes bag = MakeBag();
  bag.Set("pointer", &bag);  // has no form in saves
  std::istringstream in(SaveBag(bag));
  Attributes read;
  read.Set("old", 1);
  ASSERT_TRUE(read.LoadAttributes(in));
  EXPECT_EQ(std::distance(read.begin(), read.end()), 5);
  EXPECT_EQ(*read.Get<unsigned>("count"), 5u);
  EXPECT_EQ(*read.Get<std::string>("name"), "Sol");
  EXPECT_EQ((*read.Get<strong_type<int, tag_raceId>>("race")), 4);
  EXPECT_TRUE(*read.Get<bool>("ready"));
  EXPECT_EQ(*read.Get<float>("share"), 0.5f);
}

TEST(Attributes, RefuseEveryCutStream) {
  const std::string whole = SaveBag(MakeBag());
  for (std::size_t size = 0; size < whole.size(); ++size) {
    std::istringstream in(whole.substr(0, size));
    Attributes read;
    EXPECT_FALSE(read.LoadAttributes(in)) << size;
  }
}

TEST(Attributes, RefuseHugeCountsAndUnknownTypes) {
  std::istringstream huge(std::string("\xff\xff\xff\x7f\xff\xff\xff\x7f", 8));
  Attributes read;
  EXPECT_FALSE(read.LoadAttributes(huge));

  std::ostringstream out;
  WriteString(out, "no such type");
  std::istringstream in(out.str());
  Any any;
  EXPECT_THROW(LoadAny(in, any), std::runtime_error);
  EXPECT_THROW(SaveAny(out, Any(&any)), std::runtime_error);
}

struct Box {
  Attributes inside;
};

TEST(Attributes, RefuseBagsThatLieTooDeepInBags) {
  RegisterAnyType<Box>(
      "Box", [](std::ostream& out, const Box& box) { box.inside.SaveAttributes(out); },
      [](std::istream& in, Box& box) { return box.inside.LoadAttributes(in); });
  Attributes bag;
  for (int depth = 2; depth <= 17; ++depth) {
    Attributes outer;
    outer.Set("box", Box{bag});
    bag = outer;
    std::istringstream in(SaveBag(bag));
    EXPECT_EQ(Attributes().LoadAttributes(in), depth <= 16) << depth;
  }
}

TEST(Stream, AFailedReadLeavesItsTarget) {
  std::istringstream in(std::string("\x01\x02", 2));
  u32 value = 7;
  EXPECT_FALSE(ReadValue(in, value));
  EXPECT_EQ(value, 7u);
  EXPECT_TRUE(in.fail());
  EXPECT_EQ(BytesLeft(in), 0u);
}

TEST(SubSector, ComparesOnlyThePlaceAndKeepsItsNotes) {
  SubSector place(2, 7);
  place.Set("ETA", 3u);
  EXPECT_EQ(place, SubSector(2, 7));
  EXPECT_LT(SubSector(1, 99), place);
  std::stringstream stream;
  WriteSubSector(stream, place);
  SubSector read;
  ASSERT_TRUE(ReadSubSector(stream, read));
  EXPECT_EQ(read, place);
  EXPECT_EQ(*read.Get<unsigned>("ETA"), 3u);
  EXPECT_FALSE(ReadSubSector(stream, read));
  EXPECT_EQ(read, place);
}

}  // namespace
