/*
 * Plays the server's side of the synchronisation of saves and checks what the game sends, when it
 * sends it and what it does with the reply. The fixture loads the records and starts the sync
 * before a test's body runs, so a test begins with one request waiting for its answer. Replying
 * takes that request away, and passing time lets the next one out. A reply may confirm, offer
 * another copy of the records, replace them by force, or give orders such as opening a page.
 * Several tests restart the game to see which of these decisions were also written to the files.
 */
#include "persistence/Player.h"
#include "persistence/PlayerRecords.h"
#include "persistence/servers/SyncManager.h"

#include "persistence/AccountDeletion.h"
#include "persistence/Disk.h"
#include "persistence/records/BoosterKinds.h"
#include "persistence/servers/FakeServer.h"
#include "platform/application/Session.h"
#include "platform/base/Zone.h"
#include "platform/files/FileSaver.h"
#include "platform/files/NoFiles.h"
#include "platform/files/Preferences.h"
#include "platform/files/Records.h"

namespace tumbro {
namespace {

using Json = nlohmann::json;

struct SyncTest : ServerTest {
  // Starts the game while the fixture is built. The reference belongs to this first start; after a
  // Restart the tests read what Start or The<PlayerRecords> returns instead.
  PlayerRecords& records = Start();

  PlayerRecords& Start() {
    The<IOManager>().LoadPlayerRecords();
    The<SyncManager>().OnDataInit();
    Pass(.1f);
    return The<PlayerRecords>();
  }
  void Save(bool important) { The<IOManager>().SaveUserPref(Player(), important); }
  // Looks at the oldest request without an answer. With none waiting it gives a null value, whose
  // members are null too, so a comparison with true or false fails instead of crashing.
  Json Sent() const { return http->questions.empty() ? Json() : http->questions.front().Body(); }

  // The server's copy: another device's, with 500 gems.
  Json Cloud(bool force = false) {
    SyncData data = The<SyncManager>().Snapshot();
    data.force = force;
    data.userPrefs->gems = 500;
    // The count matters: ADevicesFirstSaveIsNoConflict sends a copy with count 1, and the player
    // isn't asked about it.
    data.userPrefs->saveCount = 9;
    data.userPrefs->shamanMaskIndexesUnlocked = {0, 4};
    return Json::parse(WriteSyncData(data));
  }
};

TEST_F(SyncTest, ImportantSavesAreSentAtOnceAndPlainOnesSeldom) {
  ASSERT_EQ(http->questions.size(), 1u) << "the start's own";
  EXPECT_EQ(http->questions[0].request.url, "https://game.test/v2/users/");
  EXPECT_TRUE(Sent()["userPrefs"]["PuzzleSaveDatas"].is_null());
  http->Reply({{"success", true}});

  records.userPref.gems = 1;
  Save(false);
  // 200 seconds are less than the 300 that plain saves have to wait after the last request.
  Pass(200);
  EXPECT_TRUE(http->questions.empty());
  records.userPref.gems = 2;
  Save(true);
  Save(true);
  Pass(.1f);
  ASSERT_EQ(http->questions.size(), 1u);
  EXPECT_EQ(Sent()["userPrefs"]["Gems"], 2);
  // One request went out, but all three Save calls are counted, the plain one included.
  EXPECT_EQ(Sent()["userPrefs"]["saveCount"], 3);

  Save(false);
  // 400 seconds make the plain save due, yet it has to wait until the open request is answered.
  Pass(400);
  EXPECT_EQ(http->questions.size(), 1u) << "one at a time";
  http->Reply({{"success", true}});
  Pass(.1f);
  EXPECT_EQ(http->questions.size(), 1u) << "300 seconds have passed since the last one";
  EXPECT_EQ(calls, "sync done; sync done; ");
}

TEST_F(SyncTest, ItNeedsANetwork) {
  http->Reply({{"success", true}});
  connection->online = false;
  Save(true);
  Pass(1);
  EXPECT_TRUE(http->questions.empty());
  connection->online = true;
  // Nothing is saved again here: the save made without a network has stayed pending and goes out
  // by itself.
  Pass(1);
  EXPECT_EQ(http->questions.size(), 1u);
}

TEST_F(SyncTest, TheBodyHasTheMembersThatServersKnow) {
  The<SyncManager>().OnUmId("7", "Una");
  PuzzleSaveData puzzle{3, 2, {PuzzlePieceState::Placed, {}}, {true}, false};
  // The first slot holds no puzzle. It has to be sent as null and not left out, or the second
  // puzzle would move to index 0.
  records.userPref.puzzleSaveDatas = {std::nullopt, puzzle};
  Json body = Json::parse(WriteSyncData(*std::make_unique<SyncData>(The<SyncManager>().Snapshot())));
  EXPECT_EQ(body["force"], false);
  EXPECT_TRUE(body["tgaDeviceId"].is_null());
  EXPECT_EQ(body["umName"], "Una");
  EXPECT_EQ(body["bundle"], "tumbro");
  EXPECT_TRUE(body["timeUtc"].get<std::string>().ends_with("Z"));
  EXPECT_TRUE(body["userPrefs"]["LastQuestPack"].is_null());
  // Compares the text, because as numbers 5 and 5.0 would be equal and the missing fraction
  // wouldn't show.
  EXPECT_EQ(body["userPrefs"]["NumEnergy"].dump(), "5.0");
  EXPECT_EQ(body["userPrefs"]["AllPuzzleCleared"], false);
  EXPECT_TRUE(body["userPrefs"]["PuzzleSaveDatas"][0].is_null());
  EXPECT_EQ(body["userPrefs"]["PuzzleSaveDatas"][1]["CompletedPieceNum"], 1);
  EXPECT_EQ(body["boosters"]["BoosterList"].size(), BoosterKinds::All().size());
  EXPECT_TRUE(body["cardData"].is_object() && body["tribePrefs"].is_object());
}

TEST_F(SyncTest, ThePlayerChoosesBetweenTwoStates) {
  Json unsound = Cloud();
  // A rank of 0 makes the copy invalid, so it is dropped without troubling the player. The same
  // copy with its rank intact raises the question further down.
  unsound["userPrefs"]["ShamanRank"] = 0;
  http->Reply({{"data", unsound}});
  EXPECT_FALSE(choice->answered);
  Save(true);
  Pass(.1f);
  http->Reply({{"data", Cloud()}});
  ASSERT_TRUE(choice->answered);
  Save(true);
  Pass(1);
  EXPECT_TRUE(http->questions.empty()) << "while the player chooses";
  // False keeps this device's records, and the next request has to force them on the server. True,
  // further down, takes the server's copy.
  choice->answered(false);
  Pass(.1f);
  EXPECT_EQ(Sent()["force"], true) << "this device's";
  http->Reply({{"success", true}});

  Save(true);
  Pass(.1f);
  EXPECT_EQ(Sent()["force"], false) << "the server has obeyed";
  http->Reply({{"data", Cloud()}});
  choice->answered(true);
  EXPECT_EQ(records.userPref.gems, 500);
  EXPECT_EQ(records.userPref.shamanMaskIndexesUnlocked, (std::vector<int32_t>{0, 4}));
  Restart();
  EXPECT_EQ(Start().userPref.gems, 500) << "in the file as well";
}

TEST_F(SyncTest, WhoWantsToChooseLaterIsAskedAtTheNextStart) {
  http->Reply({{"data", Cloud()}});
  // Takes the callback out before calling it, so that a callback found there later means a new
  // question. The empty argument chooses neither copy: this run asks no more, and the records stay
  // as they are.
  std::exchange(choice->answered, {})({});
  Save(true);
  Pass(.1f);
  http->Reply({{"data", Cloud()}});
  EXPECT_FALSE(choice->answered);
  Restart();
  EXPECT_EQ(Start().userPref.gems, 0);
  http->Reply({{"data", Cloud()}});
  EXPECT_TRUE(choice->answered);
}

TEST_F(SyncTest, AChoiceOnlyRefusesWhatThePlayerHasSeen) {
  Json seen = Cloud(), newer = Cloud();
  // Count 12 against 9 makes this a different copy from the one that the player is about to
  // refuse.
  newer["userPrefs"]["saveCount"] = 12;
  http->Reply({{"data", seen}});
  connection->online = false;
  // The refusal is given without a network, so it can't be sent at once. By the time the network
  // is back it no longer justifies force, and the server gets an ordinary request first.
  std::exchange(choice->answered, {})(false);
  Pass(1);
  connection->online = true;
  Pass(1);
  EXPECT_EQ(Sent()["force"], false) << "another device may have played on";
  http->Reply({{"data", newer}});
  ASSERT_TRUE(choice->answered);

  std::exchange(choice->answered, {})(false);
  Pass(.1f);
  EXPECT_EQ(Sent()["force"], true);
  http->Fail();
  // A failed request is repeated after about 300 seconds, this time without force. When the server
  // then offers the copy with count 12 again, the refusal still holds for it and force returns
  // without a question.
  Pass(301);
  EXPECT_EQ(Sent()["force"], false);
  http->Reply({{"data", newer}});
  Pass(.1f);
  EXPECT_EQ(Sent()["force"], true) << "this very copy has been refused";
  EXPECT_FALSE(choice->answered);
  // The refusal isn't kept in the files, so a new start begins without force.
  Restart();
  Start();
  EXPECT_EQ(Sent()["force"], false);
}

TEST_F(SyncTest, TheNextStartIsNotOlderThanTheCloud) {
  http->Reply({{"success", true}});
  The<IOManager>().SaveCardCollectionPlayerData(records.cards);
  The<IOManager>().SaveTribeData(records.tribe, false, true);
  Pass(.1f);
  // No player record is saved explicitly here, just cards and tribe. The count that went to the
  // server must be in the files all the same, or the next start would look older than the cloud.
  int32_t count = Sent()["userPrefs"]["saveCount"];
  Restart();
  Start();
  EXPECT_EQ(Sent()["userPrefs"]["saveCount"], count);
}

TEST_F(SyncTest, TheServerMayReplaceTheRecords) {
  Json cloud = Cloud(true);
  // A missing part is tolerated as long as the player's own record is there: the booster list
  // still ends up with an entry for each kind.
  cloud.erase("boosters");
  http->Reply({{"data", cloud}});
  EXPECT_FALSE(choice->answered);
  EXPECT_EQ(records.userPref.gems, 500);
  EXPECT_EQ(records.gameBoosters.boosterList.size(), BoosterKinds::All().size());

  Save(true);
  Pass(.1f);
  cloud.erase("userPrefs");
  http->Reply({{"data", cloud}});
  EXPECT_EQ(records.userPref.gems, 500) << "a copy without the player is no copy";
}

TEST_F(SyncTest, ADayIsTheSameOnADeviceInAnotherZone) {
  Zone zone("CET-1");
  DateTime& opened = records.userPref.lastTimeGameOpened;
  // 20:00 at UTC+1 is 19:00 UTC, which is 04:00 on the 11th at UTC+9. The time of opening keeps
  // its calendar day, the 10th, while the time of leaving is a moment and moves to the 11th.
  opened = DateTime::Of(2026, 12, 10, 20, 0, 0, DateTime::Kind::Local);
  records.userPref.lastTimeGameOpenedandRewardsClaimed = opened - std::chrono::hours(12);
  records.userPref.exitApp_offlineReward = opened;
  Json cloud = Cloud(true);
  // The zone changes after the copy was written and before it is read, as if a second device
  // received it.
  Zone::Set("JST-9");
  http->Reply({{"data", cloud}});
  ASSERT_EQ(records.userPref.gems, 500);
  EXPECT_EQ(opened.Day(), 10);
  EXPECT_EQ(records.userPref.lastTimeGameOpenedandRewardsClaimed.Day(), 10) << "or its gift comes again";
  EXPECT_EQ(records.userPref.exitApp_offlineReward.ToLocal().Day(), 11) << "a moment";
}

// Else one player would have the gems of one device and the boosters of another.
TEST_F(SyncTest, ACopyIsTakenOverWhole) {
  Json cloud = Cloud(true);
  cloud["boosters"]["BoosterList"][0]["Count"] = 500;
  cloud["cardData"]["wildCardCount"] = 500;
  std::map<Disk::Files, int> found;
  {
    Disk disk(scratch.path);
    http->Reply({{"data", cloud}});
    ASSERT_EQ(records.gameBoosters.boosterList[0].count, 500);
    ASSERT_EQ(records.cards.wildCardCount, 500);
    // The files are written apart from the reply, so the test has to wait for them before it looks
    // at what the disk holds.
    The<FileSaver>().Wait();
    disk.Promise(1, 1);
    found = std::move(disk.found);
  }
  Disk::StartFrom(found, [](int taken) {
    const PlayerRecords& later = The<PlayerRecords>();
    // Gems tell which copy this start has found; boosters and cards must come from the same one.
    // The old copy is acceptable just while taken is 0.
    bool whole = later.userPref.gems == 500;
    EXPECT_TRUE(whole || !taken);
    EXPECT_EQ(later.gameBoosters.boosterList[0].count == 500, whole);
    EXPECT_EQ(later.cards.wildCardCount == 500, whole);
  });
}

TEST_F(SyncTest, ADevicesFirstSaveIsNoConflict) {
  SyncData first = The<SyncManager>().Snapshot();
  // The server holds what this device sent as its first save, count 1, while the device itself has
  // gone on to 5. That difference alone must not raise a question.
  first.userPrefs->saveCount = 1;
  records.userPref.saveCount = 5;  // saves while the server thinks don't count
  http->Reply({{"data", Json::parse(WriteSyncData(first))}});
  EXPECT_FALSE(choice->answered);
}

TEST_F(SyncTest, AForcedRequestStaysForcedUntilTheServerObeys) {
  http->Reply({{"success", true}});
  The<SyncManager>().OnDataDelete(true, true);
  Pass(.1f);
  EXPECT_EQ(Sent()["force"], true);
  http->Fail();
  Pass(301);
  EXPECT_EQ(Sent()["force"], true) << "after a failure";
  http->Reply({{"error", {{"code", 3}}}, {"quit", true}});
  // 20 seconds are more than the 10 after which an accepted order to quit ends the session, so the
  // order was really ignored.
  Pass(20);
  EXPECT_FALSE(The<Session>().Over()) << "a refusal gives no orders";

  Restart();
  Start();
  EXPECT_EQ(Sent()["force"], true) << "after a new start";
  // A copy in reply to a forced request means that the server hasn't obeyed. The first such reply
  // is followed by another forced request at once, the second by a pause of between one and three
  // seconds.
  http->Reply({{"data", Cloud()}});
  Pass(.1f);
  EXPECT_EQ(Sent()["force"], true) << "again at once";
  http->Reply({{"data", Cloud()}});
  Pass(1);
  EXPECT_TRUE(http->questions.empty()) << "but not in a tight circle";
  Pass(2);
  http->Reply({{"success", true}});
  EXPECT_FALSE(choice->answered);
  Restart();
  Start();
  EXPECT_EQ(Sent()["force"], false);
}

TEST_F(SyncTest, ABadReplyIsAFailedCall) {
  HttpAnswer garbage;
  // The first bad reply isn't JSON at all, the second is JSON with a text where the records
  // belong. Both are reported alike and leave the sync working.
  garbage.body = "hello";
  http->Answer(garbage);
  Pass(301);
  ASSERT_EQ(http->questions.size(), 1u) << "sent again later";
  http->Reply({{"data", "hello"}});
  EXPECT_EQ(calls, "sync Bad reply; sync Bad reply; ");
}

TEST_F(SyncTest, TheServerShowsPagesAndEndsTheGame) {
  http->Reply({{"url", "file:///etc/passwd"}});
  Save(true);
  Pass(1);
  http->Reply({{"url", "https://game.test/news"}, {"quit", true}, {"save", true}});
  // The session ends between 9 and 10 seconds after the order, not with the reply itself.
  Pass(9);
  EXPECT_EQ(browser->opened, "https://game.test/news ");
  EXPECT_FALSE(The<Session>().Over());
  Pass(1);
  EXPECT_TRUE(The<Session>().Over());
  EXPECT_EQ(The<Preferences>().GetText("qURL"), "https://game.test/news");
  EXPECT_EQ(The<Preferences>().GetInt("qSET"), 1);
}

TEST_F(SyncTest, ADeletedAccountIsDeletedInTheCloudToo) {
  http->Reply({{"success", true}});
  records.userPref.gems = 70;
  records.userPref.saveCount = 57;
  records.cards.wildCardCount = 2;
  std::string line = records.userPref.saveDataId;
  The<IOManager>().SaveCardCollectionPlayerData(records.cards);
  The<Preferences>().SetText("qURL", "https://game.test");
  ASSERT_TRUE(DeleteAccount());

  EXPECT_EQ(records.userPref.gems, 0);
  EXPECT_EQ(records.cards.wildCardCount, 0);
  // The new player gets a new id for the line of saves, but the count goes on from 57, so the
  // forced request carries a higher one.
  EXPECT_NE(records.userPref.saveDataId, line);
  EXPECT_FALSE(The<Preferences>().Has("qURL"));
  Pass(.1f);
  EXPECT_EQ(Sent()["force"], true);
  EXPECT_GT(Sent()["userPrefs"]["saveCount"], 57);
  Restart();
  EXPECT_EQ(Start().userPref.gems, 0);
}

TEST_F(SyncTest, AFullDiskDeletesNoAccountAlsoNotLater) {
  http->Reply({{"success", true}});
  records.userPref.gems = 70;
  records.cards.wildCardCount = 2;
  The<IOManager>().SavePlayerRecords();
  Disk::full = true;
  EXPECT_FALSE(DeleteAccount());
  Disk::full = false;
  // Writing works again by now. What the failed deletion left behind must not be carried out late,
  // so the old player is still there after the restart.
  The<FileSaver>().TryAgain();
  Restart();
  EXPECT_EQ(Start().userPref.gems, 70);
  EXPECT_EQ(The<PlayerRecords>().cards.wildCardCount, 2);
  EXPECT_NE(Sent()["force"], true);
}

TEST_F(SyncTest, ADeletedPlayerStaysDeleted) {
  for (bool forced : {true, false}) {  // the answer to what was asked before
    Json cloud = Cloud(forced);
    // In the second round this is the forced request of the first round, which is still
    // unanswered.
    ASSERT_EQ(http->questions.size(), 1u);
    ASSERT_TRUE(DeleteAccount());
    http->Reply({{"data", cloud}});
    EXPECT_FALSE(choice->answered);
    EXPECT_EQ(records.userPref.gems, 0);
    Pass(.1f);
    ASSERT_EQ(http->questions.size(), 1u);
    EXPECT_EQ(Sent()["force"], true);
  }
  http->Reply({{"success", true}});
  Save(true);
  Pass(.1f);
  http->Reply({{"data", Cloud()}});
  ASSERT_TRUE(DeleteAccount());
  // The question was asked before the deletion, so even a choice for the cloud's copy comes too
  // late to bring the gems back.
  choice->answered(true);
  EXPECT_EQ(records.userPref.gems, 0);
}

// The server offers its copy to another line of saves. What stands in for a lost record must not replace it.
TEST_F(SyncTest, OnlyALostRecordMakesAnotherLineOfSaves) {
  for (int save = 0; save < 2; ++save) The<IOManager>().SavePlayerRecords(), The<FileSaver>().Wait();
  for (const char* name : {"preferences.json", "userPref.gd", "boosterStatus.gd"}) {
    std::string line = Player().saveDataId;
    std::filesystem::remove(scratch.path / name);
    // A folder with the file's name makes reading fail, where a file that is merely absent could
    // pass for a new player's.
    std::filesystem::create_directory(scratch.path / name);
    Restart();
    Start();
    bool hasBackup = std::string_view(name) != "boosterStatus.gd";
    EXPECT_EQ(Sent()["userPrefs"]["saveDataId"] == line, hasBackup) << name;
  }
}

TEST_F(SyncTest, TheCloudKeepsWhatThisDeviceCantRead) {
  Restart();
  {
    NoFiles busy;
    The<IOManager>().LoadPlayerRecords();
  }
  The<SyncManager>().OnDataInit();
  Pass(.1f);
  EXPECT_TRUE(http->questions.empty());
}

}  // namespace
}  // namespace tumbro
