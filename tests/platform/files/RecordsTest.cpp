/*
 * Checks that records described by their fields go to XML and JSON and come back equal, and that
 * mistakes are told with their place. Brick, Level and Levels nest in each other and give their
 * names and fields in Describe, which the readers and writers work from. ValueOf hands a record to
 * a writer, and RecordFromXml and RecordFromJson build a new one or throw BadRecord.
 */
#include "platform/files/Records.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <ctime>
#include <limits>
#include <map>
#include <nlohmann/json.hpp>
#include <optional>

namespace tumbro {
namespace {

enum class Kind { Normal, Blowing };
// The pointer is there to pick the overload for this enum. The names have to stand in the order of
// the enumerators, since a value is matched to its name by position.
auto Names(Kind*) {
  return std::array{"Normal", "Blowing"};
}

// Length and Kind are written as XML attributes, Colour as an element inside. The defaults matter
// too: a field that the text leaves out keeps them.
struct Brick {
  int length = 1;
  Kind kind = Kind::Normal;
  std::optional<int> colour;
  bool operator==(const Brick&) const = default;
  static Type Describe() {
    return Described<Brick>("Brick", {Field("Length", &Brick::length).Attribute(),
                                      Field("Kind", &Brick::kind).Attribute(), Field("Colour", &Brick::colour)});
  }
};

// Bricks stand together inside one BrickList element, while a Repeated field such as Line has its
// elements directly in the level.
struct Level {
  std::vector<Brick> bricks;
  std::vector<std::string> lines;
  std::string name;
  std::map<int, float> weights;
  bool operator==(const Level&) const = default;
  static Type Describe() {
    return Described<Level>("Level", {Field("BrickList", &Level::bricks), Field("Line", &Level::lines).Repeated(),
                                      Field("Name", &Level::name), Field("Weights", &Level::weights)});
  }
};

struct Levels {
  std::vector<Level> items;
  bool operator==(const Levels&) const = default;
  static Type Describe() { return Described<Levels>("levels", {Field("LevelListItem", &Levels::items).Repeated()}); }
};

// Holds what is easily lost on the way: a sign that XML must escape, an empty line, blanks around
// a name, a negative key, a missing colour and a level with nothing in it.
const Levels sample{{{{{2, Kind::Blowing, 4}, {3, Kind::Normal, {}}}, {"a<b", ""}, " Ü ", {{1, .1f}, {-2, 3.f}}}, {}}};

TEST(Records, XmlReadsTheTablesFormInAnyOrder) {
  // Name comes as an attribute here although its field isn't marked as one, Kind stands before
  // Length, and the blanks around the 4 are skipped.
  auto levels = RecordFromXml<Levels>(R"(<?xml version="1.0" encoding="utf-8"?>
    <levels xmlns:xsi="http://www.w3.org/2001/XMLSchema-instance">
      <!-- the first -->
      <LevelListItem Name="One">
        <BrickList><Brick Kind="Blowing" Length="2"><Colour> 4 </Colour></Brick><Brick Length="3"/></BrickList>
        <Line>x</Line><Line>y</Line>
      </LevelListItem>
      <LevelListItem/>
    </levels>)",
                                      "levels.xml");
  ASSERT_EQ(levels.items.size(), 2u);
  EXPECT_EQ(levels.items[0].bricks, sample.items[0].bricks);
  EXPECT_EQ(levels.items[0].lines, (std::vector<std::string>{"x", "y"}));
  EXPECT_EQ(levels.items[0].name, "One");
}

TEST(Records, WhatIsWrittenReadsBackEqual) {
  Levels copy = sample;
  std::string xml = WriteXml(ValueOf(copy));
  EXPECT_NE(xml.find("<Brick Length=\"2\" Kind=\"Blowing\">"), xml.npos) << xml;
  EXPECT_EQ(RecordFromXml<Levels>(xml, "copy"), sample) << xml;
  std::string json = WriteJson(ValueOf(copy));
  EXPECT_EQ(RecordFromJson<Levels>(json, "copy"), sample) << json;
}

TEST(Records, XmlMistakesAreAllToldWithTheirLines) {
  std::string told;
  try {
    RecordFromXml<Levels>(
        "<levels>\n<LevelListItem>\n<BrickList><Brick Lenght='2'/>\n<Brick Length='two' Kind='blowing'/>\n"
        "<Stone/></BrickList></LevelListItem></levels>",
        "levels.xml");
  } catch (const BadRecord& error) {
    told = error.what();
  }
  // Reading goes on after a mistake, so one error lists four of them in the order of the text.
  EXPECT_EQ(told,
            "levels.xml:3: Brick has no field \"Lenght\" (it has Length, Kind, Colour)\n"
            "levels.xml:4: Length takes a whole number, not \"two\"\n"
            "levels.xml:4: Kind takes one of Normal, Blowing, not \"blowing\"\n"
            "levels.xml:5: \"BrickList\" holds \"Brick\", not \"Stone\"");
  EXPECT_THROW(RecordFromXml<Levels>("<levels>", "cut"), BadRecord);
  EXPECT_THROW(RecordFromXml<Levels>("", "empty"), BadRecord);
  // The root's name must match in case too.
  EXPECT_THROW(RecordFromXml<Levels>("<Levels/>", "other"), BadRecord);
}

TEST(Records, JsonKeepsTheOrderOfMembersAndMayLeaveNullsOut) {
  Brick brick;
  // An enum is written to JSON as its number, though its name is accepted when reading.
  EXPECT_EQ(WriteJson(ValueOf(brick)), R"({"Length":1,"Kind":0,"Colour":null})");
  EXPECT_EQ(WriteJson(ValueOf(brick), Nulls::LeftOut), R"({"Length":1,"Kind":0})");
  // JSON has no way to write infinity.
  double endless = std::numeric_limits<double>::infinity();
  EXPECT_EQ(WriteJson(ValueOf(endless)), "null");
}

TEST(Records, JsonAnswersMayKnowMoreOrLess) {
  auto brick = RecordFromJson<Brick>(R"({"New": [1], "Kind": "Blowing", "Length": null, "Colour": 3.0})", "answer");
  // The unknown "New" is passed over, the null leaves Length at its default 1, and 3.0 counts as
  // the whole number 3.
  EXPECT_EQ(brick, (Brick{1, Kind::Blowing, 3}));
}

// The processor's time for a text with so many names, unknown ones and keys.
double TimeToReadAndWrite(int names) {
  std::string unknown, weights;
  for (int i = 0; i < names; ++i) {
    unknown += "\"n" + std::to_string(i) + "\": 1, ";
    weights += (i ? ", \"" : "\"") + std::to_string(i) + "\": 1";
  }
  // Started after the texts are built, so that only reading and writing are measured.
  std::clock_t begin = std::clock();
  auto level = RecordFromJson<Level>("{" + unknown + "\"Weights\": {" + weights + "}}", "answer");
  EXPECT_EQ(level.weights.size(), names);
  EXPECT_GT(WriteJson(ValueOf(level)).size(), names);
  return double(std::clock() - begin);
}

TEST(Records, JsonWithVeryManyNamesIsReadInTime) {
  double few = TimeToReadAndWrite(10'000), many = TimeToReadAndWrite(80'000);
  for (int again = 0; again < 2; ++again) {  // a busy machine makes single ones longer, never shorter
    few = std::min(few, TimeToReadAndWrite(10'000));
    many = std::min(many, TimeToReadAndWrite(80'000));
  }
  // Cost that grows evenly gives a ratio near 8 and quadratic cost one near 64, so 30 tells them
  // apart with room for noise.
  EXPECT_LT(many / few, 30) << "eight times as many: the cost grows with the square";
}

TEST(Records, JsonMistakesNameTheirPlace) {
  struct Case {
    const char* json;
    const char* message;
  };
  // Reading or printing this with one nested call for each bracket could exhaust the stack. The
  // string has to outlive the cases, which keep a pointer into it.
  const std::string deep = R"({"Name": )" + std::string(200'000, '[') + std::string(200'000, ']') + '}';
  for (const Case& c : std::initializer_list<Case>{
           {deep.c_str(), "Name takes text, not […]"},
           {R"({"BrickList": [{}, {"Length": "x"}]})", "BrickList.1.Length takes a whole number, not \"x\""},
           {R"({"BrickList": {}})", "BrickList takes a list, not {}"},
           {R"({"Name": []})", "Name takes text, not []"},
           {R"({"Weights": {"a": 1}})", "Weights.a as a key takes a whole number, not \"a\""},
           {"[]", "it takes an object, not []"},
           {"{\"Name\":", "parse error at line 1"}}) {
    try {
      RecordFromJson<Level>(c.json, "answer");
      // Reached when nothing was thrown.
      ADD_FAILURE() << c.json;
    } catch (const BadRecord& error) {
      EXPECT_NE(std::string(error.what()).find(c.message), std::string::npos) << error.what();
    }
  }
}

}  // namespace
}  // namespace tumbro
