/*
 * Checks the reader and writer of binary player records from three sides. Files from another
 * program show that the format is understood, records written here must come back the same, and
 * streams put together byte by byte show what is accepted and what throws BadRecord. The last
 * tests cut and damage the foreign files, where BadRecord is the only exception allowed.
 */
#include "persistence/codec/BinaryRecords.h"

#include <gtest/gtest.h>

#include <ctime>
#include <filesystem>
#include <random>

#include "persistence/PlayerRecords.h"
#include "platform/files/Folders.h"

namespace tumbro {
namespace {

// Files that another program wrote with the format's own runtime.
std::string Foreign(const char* name) {
  std::string bytes;
  std::filesystem::path path = std::filesystem::path(__FILE__).parent_path() / "foreign" / name;
  EXPECT_FALSE(ReadFile(path, bytes)) << path;
  return bytes;
}

// Records are compared by their JSON text, which also makes a failed comparison readable. The cast
// takes off const for ValueOf.
std::string JsonOf(const auto& record) {
  return WriteJson(ValueOf(const_cast<std::remove_cvref_t<decltype(record)>&>(record)));
}

TEST(BinaryRecordsTest, ReadsAForeignPlayer) {
  auto player = RecordFromBinary<UserPref>(Foreign("UserPref.gd"));
  EXPECT_EQ(player.gems, 250);
  EXPECT_FALSE(player.soundFXOn);
  EXPECT_EQ(player.userGSName, "Büşra");
  EXPECT_EQ(player.userFacebookId, std::nullopt);
  EXPECT_EQ(player.shamanMaskIndexesUnlocked, (std::vector{0, 2, 5}));
  EXPECT_EQ(player.firstGameOpen.ToText(), "2026-01-31T12:30:05Z");
  EXPECT_EQ(player.activityTutorialStep, ActivityTutorialStep(5));
  EXPECT_EQ(player.lastQuestPack, Bytes{}) << "empty isn't none";
  ASSERT_TRUE(player.puzzleSaveDatas);
  const auto& puzzles = *player.puzzleSaveDatas;
  ASSERT_EQ(puzzles.size(), 3);
  EXPECT_FALSE(puzzles[0]);
  EXPECT_EQ(puzzles[2]->puzzlePieceStates.at(1), PuzzlePieceState::NotPlaced);
  EXPECT_EQ(puzzles[2]->puzzleRewardReceived, (std::deque{true, false}));
}

TEST(BinaryRecordsTest, ReadsAForeignGame) {
  auto game = RecordFromBinary<GameInProgress>(Foreign("GameInProgress.gd"));
  EXPECT_EQ(game.FindFault(), "");
  EXPECT_EQ(game.currentScore, 1234);
  EXPECT_EQ(game.boardMatrix.at(0), (std::vector{0, 7, 7, 7, 0, 0, 0, 0}));
  EXPECT_EQ(game.boardMatrix.at(1), (std::vector{0, 0, 0, 0, 0, 0, 34, 34}));
  EXPECT_EQ(game.currentLevelBrickFeatureList.size(), 2);
  EXPECT_EQ(game.currentLevelBrickFeatureList["7"],
            (BrickFeatureSerializable{BrickTypeEnum::Present, 4, BrickThemeTypeEnum::Ice}));
  EXPECT_EQ(game.nextVirtualRowQueue, (std::vector<std::vector<int>>{{4, 0, 4}, {2, 2, 0, 2, 1}, {}, {0, 4, 3}}))
      << "a queue that runs over its array's end";
  EXPECT_EQ(game.presentObject->presentObjectType, PresentObjectType::Booster);
  EXPECT_EQ(game.presentObject->boosterType, BoosterName::CleanColor);
  // The length is given because the text begins with a zero byte, at which a plain literal would
  // end.
  EXPECT_EQ(game.questDataSource->data, std::string("\0\xFF\7", 3));
}

template <class T>
void ExpectToComeBack(const T& record) {
  EXPECT_EQ(JsonOf(RecordFromBinary<T>(ToBinary(record))), JsonOf(record));
}

TEST(BinaryRecordsTest, WhatIsWrittenComesBack) {
  ExpectToComeBack(UserPref{});
  ExpectToComeBack(GameInProgress{});
  ExpectToComeBack(RecordFromBinary<UserPref>(Foreign("UserPref.gd")));
  ExpectToComeBack(RecordFromBinary<GameInProgress>(Foreign("GameInProgress.gd")));
  ExpectToComeBack(GameBoosters::OfNewPlayer());
  TribePref tribe;
  // Too long for a length of one byte or even two, which hold at most 65,535.
  tribe.stringData[9] = std::string(70'000, 'x');
  tribe.floatData[2] = .1f;
  ExpectToComeBack(tribe);
  CardCollectionPlayerData cards;
  // One collection has cards and the other none, so an empty list is written too.
  cards.playerCardCollections = {{1, {{2, true, 3}, {4, false, 5}}, true}, {6, {}, false}};
  ExpectToComeBack(cards);
}

// A stream by hand.
struct Stream {
  std::string bytes;

  // A header of 17 bytes: a zero byte and four numbers. The tests go on from here with the root
  // object, which has the number 1.
  Stream() { Byte(0).Int(1).Int(-1).Int(1).Int(0); }
  // Keeps only the lowest eight bits, which Int relies on. Like the others it returns the stream,
  // so that calls can be chained.
  Stream& Byte(int byte) {
    bytes += char(byte);
    return *this;
  }
  // The lowest byte goes first: 300 becomes 2C 01 00 00, and -1 becomes FF four times.
  Stream& Int(int32_t number) {
    for (int shift = 0; shift < 32; shift += 8) Byte(number >> shift);
    return *this;
  }
  // The length takes a single byte, so this is for short names: "Count" becomes 5 and its five
  // letters.
  Stream& Text(const std::string& text) {
    Byte(int(text.size()));
    bytes += text;
    return *this;
  }
};

// These bytes open a record and tell its kind. Those in the next line describe the members of a
// class: first one kind for each member, then the number type for each Plain one. AnyObject needs
// nothing more.
enum { ClassOfSystem = 4, Array = 7, Reference = 9, End = 11, FewNulls = 13, ManyNulls = 14, Objects = 16 };
enum { Plain = 0, AnyObject = 2, Int32 = 8 };

TEST(BinaryRecordsTest, MembersGoByTheirNames) {
  Stream older;
  // A class gives its number, its name, how many members it has and their names, then their types
  // and at last their values, here 3 and 4. Its own name doesn't matter to the reader.
  older.Byte(ClassOfSystem).Int(1).Text("Any.Name").Int(2).Text("BoosterName").Text("Count");
  older.Byte(Plain).Byte(Plain).Byte(Int32).Byte(Int32).Int(3).Int(4).Byte(End);
  auto booster = RecordFromBinary<Booster>(older.bytes);
  EXPECT_EQ(booster.boosterName, BoosterName::CleanColor) << "an enumeration as a bare number";
  EXPECT_EQ(booster.count, 4);
  EXPECT_EQ(booster.refreshCost, Booster().refreshCost) << "what is missing keeps what a new record has";

  auto withFruit = [](const char* name) {
    Stream stream;
    stream.Byte(ClassOfSystem).Int(1).Text("Any.Name").Int(2).Text(name).Text("Fruit");
    // Both members refer to arrays that come only later in the stream, so they can't be resolved
    // on the spot.
    stream.Byte(AnyObject).Byte(AnyObject).Byte(Reference).Int(6).Byte(Reference).Int(5);
    stream.Byte(Objects).Int(6).Int(0);
    // The 300 elements are nulls told in two runs, 255 with a count of one byte and 45 with a
    // count of four.
    stream.Byte(Objects).Int(5).Int(300).Byte(FewNulls).Byte(255).Byte(ManyNulls).Int(45).Byte(End);
    return stream.bytes;
  };
  EXPECT_NO_THROW(RecordFromBinary<GameBoosters>(withFruit("BoosterList"))) << "a newer game's";
  EXPECT_THROW(RecordFromBinary<GameBoosters>(withFruit("BoosterLost")), BadRecord) << "damaged";
  EXPECT_THROW(RecordFromBinary<GameBoosters>(withFruit("Vegetable")), BadRecord) << "something else altogether";

  Stream other;
  // Count alone is known here. That is enough for the record to be taken, although BoosterName is
  // missing and Fruit is strange.
  other.Byte(ClassOfSystem).Int(1).Text("Any.Name").Int(2).Text("Count").Text("Fruit");
  other.Byte(Plain).Byte(Plain).Byte(Int32).Byte(Int32).Int(4).Int(9).Byte(End);
  EXPECT_EQ(RecordFromBinary<Booster>(other.bytes).count, 4) << "of a game that has gained one and lost others";
}

// A few bytes that stand for billions of elements.
TEST(BinaryRecordsTest, RefusesBombs) {
  // The whole stream has 61 bytes, so the size an array claims must not be believed before memory
  // is taken for it.
  Stream nulls;
  nulls.Byte(ClassOfSystem).Int(1).Text("B").Int(1).Text("BoosterList").Byte(AnyObject).Byte(Reference).Int(2);
  nulls.Byte(Objects).Int(2).Int(INT32_MAX).Byte(ManyNulls).Int(INT32_MAX).Byte(End);
  EXPECT_THROW(RecordFromBinary<GameBoosters>(nulls.bytes), BadRecord);

  // 20,000 collections that are all the same one, with 20,000 cards that are all the same one.
  Stream shared;
  // About 200 KB of references would unfold into 20,000 × 20,000 = 400 million cards, if each
  // collection got its own copy.
  shared.Byte(ClassOfSystem).Int(1).Text("C").Int(1).Text("playerCardCollections").Byte(AnyObject);
  shared.Byte(Reference).Int(2).Byte(Objects).Int(2).Int(20'000);
  for (int i = 0; i < 20'000; i++) shared.Byte(Reference).Int(3);
  shared.Byte(ClassOfSystem).Int(3).Text("D").Int(1).Text("openedCards").Byte(AnyObject);
  shared.Byte(Reference).Int(4).Byte(Objects).Int(4).Int(20'000);
  for (int i = 0; i < 20'000; i++) shared.Byte(Reference).Int(5);
  shared.Byte(ClassOfSystem).Int(5).Text("E").Int(0).Byte(End);
  EXPECT_THROW(RecordFromBinary<CardCollectionPlayerData>(shared.bytes), BadRecord);

  // 100,000 boosters that are all the same one, whose name stands behind 100,000 others.
  constexpr int many = 100'000;
  Stream wide;
  // Here the work is the danger, not the size: searching the names anew for each reference would
  // take 100,000 × 100,001, some ten billion steps.
  wide.Byte(ClassOfSystem).Int(1).Text("W").Int(1).Text("BoosterList").Byte(AnyObject);
  wide.Byte(Reference).Int(2).Byte(Objects).Int(2).Int(many);
  for (int i = 0; i < many; i++) wide.Byte(Reference).Int(3);
  wide.Byte(ClassOfSystem).Int(3).Text("X").Int(many + 1);
  for (int i = 0; i < many; i++) wide.Text("m");
  // Stands last, so that a search from the front passes the others first.
  wide.Text("Count");
  // Runs to many inclusive, because Count comes on top of the 100,000 others.
  for (int i = 0; i <= many; i++) wide.Byte(Plain);
  for (int i = 0; i <= many; i++) wide.Byte(Int32);
  for (int i = 0; i <= many; i++) wide.Int(7);
  wide.Byte(End);
  EXPECT_THROW(RecordFromBinary<GameBoosters>(wide.bytes), BadRecord);
}

template <class T>
bool Takes(std::string_view bytes) {
  try {
    RecordFromBinary<T>(bytes);
    return true;
  } catch (const BadRecord&) {
    return false;
  }
}

TEST(BinaryRecordsTest, RefusesWhatIsCutOff) {
  std::string bytes = Foreign("GameInProgress.gd");
  // Goes from no bytes at all up to the whole file without its last byte, so even a stream that
  // lacks nothing but its end is refused.
  for (size_t size = 0; size < bytes.size(); size++) {
    ASSERT_FALSE(Takes<GameInProgress>(std::string_view(bytes).substr(0, size))) << size;
  }
}

// Damaged in all ways for which a processor has time in a second: no crash, no hang, nothing but BadRecord is thrown.
TEST(BinaryRecordsTest, SurvivesDamage) {
  // The seed is fixed, so the damage doesn't come from chance. How many rounds are reached depends
  // on the speed of the machine.
  std::mt19937 random(7);
  // The limit must not be zero, since it divides. The foreign files are long enough to stay above
  // that after four cuts of at most 15 bytes.
  auto below = [&](size_t limit) { return random() % limit; };
  const std::string game = Foreign("GameInProgress.gd"), player = Foreign("UserPref.gd");
  int taken = 0;
  // Counts the time the processor spent on the test, so a busy machine doesn't shorten it.
  for (auto end = std::clock() + CLOCKS_PER_SEC; std::clock() < end;) {
    std::string bytes = below(2) ? game : player;
    for (size_t count = 1 + below(4); count > 0; count--) {
      size_t at = below(bytes.size());
      switch (below(4)) {
        case 0:
          bytes[at] = char(random());
          break;
        case 1:
          // Values from 0 to 17 take in the record kinds above, so one kind often turns into
          // another, which a random byte would seldom do.
          bytes[at] = char(below(18));
          break;
        case 2:
          bytes.erase(at, below(16));
          break;
        default:
          // Copies up to 63 bytes of the stream to another place in it, which doubles records and
          // their numbers. A piece that would run over the end is cut there.
          bytes.insert(at, bytes, below(bytes.size()), below(64));
      }
    }
    taken += Takes<GameInProgress>(bytes) + Takes<UserPref>(bytes);
  }
  EXPECT_GT(taken, 0) << "some damage is only another number";
}

}  // namespace
}  // namespace tumbro
