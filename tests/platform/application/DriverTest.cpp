/*
 * Plays a small game through DriverHost::Answer, which takes a text command and gives back JSON:
 * {} when there is nothing to tell, an object with "error" when it went wrong. SmallGame gives the
 * host a prepare function that sets up the purse, the board and the scene. A tap goes from the
 * button to Earner, which adds a gem to Purse half a second later, and "get" reads it by the name
 * that Describe gives it. A game must be started before it can be tapped, and what it saves is
 * seen by the next one.
 */
#include <gtest/gtest.h>

#include <fstream>

#include "platform/application/BoardAccess.h"
#include "platform/application/DriverHost.h"
#include "platform/application/Session.h"
#include "platform/base/Random.h"
#include "platform/files/Preferences.h"
#include "platform/files/ScratchFolder.h"
#include "platform/scene/Templates.h"
#include "platform/scene/World.h"

namespace tumbro {
namespace {

// A small game: a button earns gems, which are saved when asked or when the game ends.
struct Purse {
  // One coin lies in the purse from the beginning, so a path such as coins.0.size gets as far as
  // the coin and fails at its field.
  struct Coin {
    int worth = 1;
    static Type Describe() { return Described<Coin>("Coin", {Field("worth", &Coin::worth)}); }
  };
  int gems = 0;
  int luck = 0;
  std::string today;
  std::vector<Coin> coins{{}};

  // Runs when the purse is first looked up, so a new game begins with what Save left in the
  // preferences.
  void Init() { gems = The<Preferences>().GetInt("gems"); }
  void Save() {
    The<Preferences>().SetInt("gems", gems);
    The<Preferences>().Save();
  }
  void Roll() { luck = The<Random>().Below(1'000'000); }
  void Look() { today = std::to_string(The<WallClock>().Now().time_since_epoch() / std::chrono::seconds(1)); }
  // This ends the whole process, yet the host still answers afterwards: the game has a process of
  // its own.
  void Crash() { std::abort(); }
  static Type Describe() {
    return Described<Purse>("Purse",
                            {Field("gems", &Purse::gems), Field("luck", &Purse::luck), Field("today", &Purse::today),
                             Field("coins", &Purse::coins)},
                            {Operation("Save", &Purse::Save), Operation("Roll", &Purse::Roll),
                             Operation("Look", &Purse::Look), Operation("Crash", &Purse::Crash)});
  }
};

struct Earner : Component {
  void Earn() {
    // The click only sets the timer, so a "get" right after a tap still sees the old number.
    After(.5, [] { ++The<Purse>().gems; });
  }
  void Quitting() override { The<Purse>().Save(); }
  static Type Describe() { return Described<Earner>("Earner", {}, {Operation("Earn", &Earner::Earn)}); }
};

struct Row : BoardAccess {
  int place = 0;
  nlohmann::ordered_json Show() const override { return {{"place", place}}; }
  void Load(const nlohmann::ordered_json& board) override { place = board.at("place"); }
  // The argument makes no difference: once place 3 is loaded, the answer is (3, 0) for whatever is
  // asked.
  Vec2 Grip(int) const override { return {float(place), 0}; }
};

void PrepareSmallGame() {
  PreparePlatform();
  // Looked up here so that it exists: the scene itself would not ask for it before the first gem
  // or the end of the game.
  The<Purse>();
  Services::Current().Provide<BoardAccess>(std::make_unique<Row>());
  auto& templates = The<Templates>();
  templates.Know<Earner>();
  // The camera shows 10 units from bottom to top. At 540 by 960 pixels a unit is 96 pixels, so
  // btnEarn, 4 by 1 in the middle, takes 384 by 96 around (270, 480). The lid has the same centre
  // as btnHidden, is larger, and lies over it by its lower z.
  templates.Put("scenes/Small", R"(<Node name="Small">
  <Camera halfHeight="5"/><Earner/>
  <Node name="btnEarn" size="4 1"><Button clicked="Earner.Earn"/><Node name="txt"><Label text="Earn"/></Node></Node>
  <Node name="btnHidden" size="2 1" position="0 3"><Button clicked="Earner.Earn"/></Node>
  <Node name="lid" size="3 2" position="0 3" z="-1"><Touchable/></Node>
</Node>)");
}

Driver::Setup SmallGame() {
  Driver::Setup setup;
  setup.options.scene = "Small";
  setup.options.prepare = PrepareSmallGame;
  return setup;
}

struct DriverTest : testing::Test {
  // Declared before the host, so the folder outlives it.
  ScratchFolder scratch;
  DriverHost host{SmallGame()};

  std::string Do(const std::string& command) { return host.Answer(command); }
};

TEST_F(DriverTest, PlaysLikeAPlayer) {
  EXPECT_EQ(Do("screen 540 960"), "{}");
  EXPECT_EQ(Do("start"), "{}");
  EXPECT_EQ(Do("tap btnEarn"), "{}");
  EXPECT_EQ(Do("get Purse.gems"), "0");
  // Waits for the value 1, for two seconds at most. How long it took is part of the answer, so
  // just the beginning is compared.
  EXPECT_EQ(Do("until Purse.gems 1 2").substr(0, 11), "{\"seconds\":");
  EXPECT_EQ(Do("tap 270 480"), R"({"hit":"btnEarn"})");
  // Longer than the half second of the second tap, which brings the gems from 1 to 2.
  EXPECT_EQ(Do("seconds 0.6"), "{}");
  EXPECT_EQ(Do("get Purse.gems"), "2");
  EXPECT_EQ(Do("set Purse.gems 40"), "{}");
  EXPECT_EQ(Do("call btnEarn:Button.Click"), "{}");
  EXPECT_EQ(Do("until Purse.gems 41 1").substr(0, 11), "{\"seconds\":");
  EXPECT_EQ(Do("get btnEarn/txt:Label.text"), "\"Earn\"");
  std::string tree = Do("tree btnEarn");
  EXPECT_NE(tree.find(R"("centre":[270,480],"size":[384,96],"pressable":true)"), tree.npos) << tree;
  EXPECT_NE(tree.find(R"("text":"Earn")"), tree.npos) << tree;
}

TEST_F(DriverTest, SaysWhatWentWrong) {
  EXPECT_NE(Do("tap btnEarn").find("isn't running"), std::string::npos);
  Do("start");
  // The refusal before the start still counts, though the start went well.
  EXPECT_TRUE(host.Failed());
  struct Case {
    // A part of the expected error. Quotes in it carry a backslash because the error is a string
    // within JSON.
    const char *command, *says;
  } cases[] = {
      {"tap btnHidden", "lies under \\\"lid\\\""},      {"tap btnNone", "nothing shown is called"},
      {"until Purse.gems 5 1", "is still not 5 but 0"}, {"set Purse.gems many", "takes a whole number"},
      {"get Purse.gold", "it has gems, luck, today"},   {"get Wallet.gems", "no manager"},
      {"call Purse.Spend", "it has Save, Roll"},        {"dance", "there are frames seconds"},
      {"load board /no/such/file", "No such file"},     {"get Purse.coins.0.size", "(it has worth)"},
  };
  for (auto& c : cases) {
    std::string answer = Do(c.command);
    EXPECT_TRUE(answer.starts_with("{\"error\":")) << answer;
    EXPECT_NE(answer.find(c.says), answer.npos) << answer;
  }
}

TEST_F(DriverTest, RestartSavesAndKillDoesNot) {
  Do("start");
  Do("set Purse.gems 5");
  // A restart lets the game quit properly: Earner saves the 5 and the next purse reads it.
  EXPECT_EQ(Do("restart"), "{}");
  EXPECT_EQ(Do("get Purse.gems"), "5");
  Do("set Purse.gems 9");
  // A kill skips Quitting, so the 9 is lost and the saved 5 comes back.
  EXPECT_EQ(Do("kill"), "{}");
  EXPECT_EQ(Do("get Purse.gems"), "5");
  EXPECT_NE(Do("call Purse.Crash").find("crashed"), std::string::npos);
  EXPECT_EQ(Do("start"), "{}");
  EXPECT_EQ(Do("get Purse.gems"), "5");
}

TEST_F(DriverTest, OneGameAtATimePlaysWithAFolder) {
  Do("data " + scratch.path.string());
  for (const char* command : {"start", "restart", "kill"}) {
    EXPECT_EQ(Do(command), "{}");
    // The lock is tried anew after each command, since a restart or a kill must leave a running
    // game that holds the folder.
    EXPECT_THROW(FolderLock{scratch.path}, FolderInUse) << command;
  }
  Do("call Purse.Crash");
  EXPECT_NO_THROW(FolderLock{scratch.path}) << "nothing is left of it";
}

TEST_F(DriverTest, RepeatsItselfAndItsClockGoesOn) {
  std::string luck[2];
  for (auto& drawn : luck) {
    // A new host for each round, so that nothing but the seed can make the two draws equal.
    DriverHost other(SmallGame());
    other.Answer("seed 7");
    other.Answer("start");
    other.Answer("call Purse.Roll");
    drawn = other.Answer("get Purse.luck");
  }
  EXPECT_EQ(luck[0], luck[1]);

  Do("clock 2026-01-31T12:00:00Z");
  Do("start");
  Do("seconds 100");
  Do("kill");
  // Time before and after the kill adds up: 100 + 50 = 150 seconds.
  Do("seconds 50");
  Do("call Purse.Look");
  EXPECT_EQ(Do("get Purse.today"), '"' + std::to_string(1769860800 + 150) + '"');
  // The number is in hours, and the hours of "sleep" below come on top: 2 + 3 = 5.
  Do("kill 2");
  Do("call Purse.Look");
  EXPECT_EQ(Do("get Purse.today"), '"' + std::to_string(1769860800 + 150 + 2 * 3600) + '"') << "two hours later";
  Do("sleep 3");
  Do("call Purse.Look");
  EXPECT_EQ(Do("get Purse.today"), '"' + std::to_string(1769860800 + 150 + 5 * 3600) + '"') << "and three more";
}

TEST_F(DriverTest, ReachesTheBoard) {
  auto file = scratch.path / "board.json";
  std::ofstream(file) << R"({"place": 3})";
  Do("start");
  EXPECT_EQ(Do("load board " + file.string()), "{}");
  EXPECT_EQ(Do("board"), R"({"place":3})");
  EXPECT_EQ(Do("drag 1 2"), "{}");
}

TEST_F(DriverTest, TakesPicturesAtAnySize) {
  auto file = scratch.path / "shot.png";
  Do("start");
  for (std::string size : {"270 480", "300 400"}) {
    EXPECT_EQ(Do("screen " + size), "{}");
    EXPECT_EQ(Do("shot " + file.string()), "{}");
    std::ifstream in(file, std::ios::binary);
    char head[24];
    in.read(head, sizeof head);
    // A PNG has its width at byte 16 and its height at byte 20, four bytes each with the highest
    // first. The lower two are enough here: 480 is 1 and 224, and 1 * 256 + 224 = 480. Without
    // uint8_t, 224 could turn negative as a char.
    auto number = [&](int at) { return uint8_t(head[at + 2]) << 8 | uint8_t(head[at + 3]); };
    EXPECT_EQ(std::to_string(number(16)) + ' ' + std::to_string(number(20)), size);
  }
}

}  // namespace
}  // namespace tumbro
