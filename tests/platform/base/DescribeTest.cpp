/*
 * Checks that objects can be read, changed and called by name through what their Describe lists. A
 * Value pairs a type with an address; Find follows a dotted path to a member within the object,
 * and the type found there parses and prints it. Operations go by name too, directly or bound to
 * an object in an Action.
 */
#include "platform/base/Describe.h"

#include <gtest/gtest.h>

#include <map>

namespace tumbro {
namespace {

// 200 doesn't fit a signed byte, so a number read with the wrong sign would show.
enum class Mood : uint8_t { Calm, Hungry, Angry = 200 };
// The pointer is not used; its type alone tells this overload from those of other enums.
EnumNames<Mood> Names(Mood*) {
  return {{"Calm", Mood::Calm}, {"Hungry", Mood::Hungry}, {"Angry", Mood::Angry}};
}

struct Tooth {
  int length = 0;
  static Type Describe() { return Described<Tooth>("Tooth", {Field("length", &Tooth::length)}); }
};

class Monster : public Object {
 public:
  void Feed() { ++meals; }
  void Say(const std::string& text) { said = text; }
  void Grow(int by) { size += by; }

  int meals = 0;
  int size = 1;
  std::string said;
  Mood mood = Mood::Calm;
  Colour skin;
  Vec2 position;
  std::vector<Tooth> teeth;
  std::map<std::string, int> friends;
  std::unique_ptr<Tooth> milkTooth;

  // meals and said are left out, so they can be changed through the operations but not reached by
  // a path.
  static Type Describe() {
    return Described<Monster>(
        "Monster",
        {Field("size", &Monster::size), Field("mood", &Monster::mood), Field("skin", &Monster::skin),
         Field("position", &Monster::position), Field("teeth", &Monster::teeth), Field("friends", &Monster::friends),
         Field("milkTooth", &Monster::milkTooth)},
        {Operation("Feed", &Monster::Feed), Operation("Say", &Monster::Say), Operation("Grow", &Monster::Grow)});
  }
};

class Ogre : public Monster {
 public:
  int clubs = 0;
  // The base type is handed on as the last argument; through it teeth, friends and Feed are found
  // on an Ogre as well.
  static Type Describe() { return Described<Ogre>("Ogre", {Field("clubs", &Ogre::clubs)}, {}, TypeOf<Monster>()); }
};

TEST(Describe, TextsThatAreTakenPrintTheSameAgain) {
  Monster monster;
  Value whole{TypeOf<Monster>(), &monster};
  struct Case {
    const char* path;
    const char* text;
    const char* printed;  // null: refused
  };
  // All rows work on the same monster, one after another. Printing gives one settled form: "1.5,
  // -2" loses its comma, hex digits become capitals, and a colour given as numbers stays so, since
  // a 2 is beyond what hex can say.
  for (const Case& c : std::initializer_list<Case>{{"size", "12", "12"},
                                                   {"size", "12x", nullptr},
                                                   {"size", "99999999999", nullptr},
                                                   {"size", "", nullptr},
                                                   {"mood", "Angry", "Angry"},
                                                   {"mood", "angry", nullptr},
                                                   {"skin", "#FF8000", "#FF8000"},
                                                   {"skin", "#ff800080", "#FF800080"},
                                                   {"skin", "2 0 0 1", "2 0 0 1"},
                                                   {"skin", "#FF80", nullptr},
                                                   {"skin", "#GG8000", nullptr},
                                                   {"position", "1.5, -2", "1.5 -2"},
                                                   {"position", "1.5", nullptr},
                                                   {"position", "1 2 3", nullptr}}) {
    Value value = whole.Find(c.path);
    // Ends the test here, as the next line would go through an empty type.
    ASSERT_TRUE(value) << c.path;
    EXPECT_EQ(value.type->Parse(value.at, c.text), c.printed != nullptr) << c.text;
    if (c.printed) {
      EXPECT_EQ(value.type->Print(value.at), c.printed);
    }
  }
  // The refused "angry" came after "Angry" and must have left its 200 in place.
  EXPECT_EQ(whole.Find("mood").type->EnumNumber(&monster.mood), 200);
}

TEST(Describe, PathsReachIntoListsDictionariesAndOptionals) {
  Ogre ogre;
  ogre.teeth = {{3}, {4}};
  ogre.friends["Umi"] = 7;
  Value whole{TypeOf<Ogre>(), &ogre};
  // Addresses are compared, not values: a path must lead to the member itself and not to a copy.
  EXPECT_EQ(whole.Find("teeth.1.length").at, &ogre.teeth[1].length);
  EXPECT_EQ(whole.Find("friends.Umi").at, &ogre.friends["Umi"]);
  EXPECT_EQ(whole.Find("clubs").at, &ogre.clubs);
  // In turn: past the end, a negative index, a missing key, an empty pointer, a number that has no
  // members, and an unknown name.
  for (auto path : {"teeth.2.length", "teeth.-1", "friends.Nobody", "milkTooth.length", "size.x", "nothing"}) {
    EXPECT_FALSE(whole.Find(path)) << path;
  }
  ogre.milkTooth = std::make_unique<Tooth>();
  EXPECT_EQ(whole.Find("milkTooth.length").at, &ogre.milkTooth->length);
}

TEST(Describe, OperationsAreCalledByNameWithOneArgument) {
  Ogre ogre;
  const Type& type = *TypeOf<Ogre>();
  EXPECT_TRUE(type.FindOperation("Feed")->Call(&ogre));
  EXPECT_TRUE(type.FindOperation("Say")->Call(&ogre, "oh"));
  EXPECT_TRUE(type.FindOperation("Grow")->Call(&ogre, "4"));
  // A refused argument must change nothing, so size stays at 1 + 4 = 5; likewise the refused Feed
  // leaves one meal.
  EXPECT_FALSE(type.FindOperation("Grow")->Call(&ogre, "much"));
  EXPECT_FALSE(type.FindOperation("Feed")->Call(&ogre, "cake"));
  EXPECT_EQ(ogre.meals, 1);
  EXPECT_EQ(ogre.said, "oh");
  EXPECT_EQ(ogre.size, 5);
}

TEST(Describe, AnActionOutlivesItsObject) {
  auto monster = std::make_unique<Monster>();
  Action feed{Ref<Object>(monster.get()), *TypeOf<Monster>()->FindOperation("Feed"), ""};
  feed();
  EXPECT_EQ(monster->meals, 1);
  // The action holds a reference that doesn't own the monster. It turns false once the monster is
  // gone, and calling it then does nothing.
  monster.reset();
  EXPECT_FALSE(feed);
  feed();
}

}  // namespace
}  // namespace tumbro
