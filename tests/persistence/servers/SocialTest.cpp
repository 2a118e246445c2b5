/*
 * Checks when the game signs the player in to the device's social platform, which user id it
 * passes on afterwards, and when it reports a high score. A fake platform writes sign-ins, scores
 * and leaderboard calls into one string, so a test sees what was asked and in what order. Every
 * start brings a new fake but finds the saved records again, so a second start shows what the
 * first one remembered.
 */
#include "persistence/Player.h"
#include "persistence/servers/FakeServer.h"
#include "persistence/servers/GameCenterUtil.h"
#include "persistence/servers/MigrationManager.h"
#include "persistence/servers/SocialPlatform.h"
#include "persistence/servers/SyncManager.h"
#include "persistence/servers/TrelmGM.h"
#include "platform/base/Log.h"

namespace tumbro {
namespace {

struct FakePlatform : SocialPlatform {
  std::string id = "1000", done;
  bool accepts = false, in = false;

  bool Authenticated() override { return in; }
  void Authenticate(Answer answer) override {
    done += "asked ";
    in = accepts;
    // The answer comes within the call, so the caller hears it before Authenticate returns.
    answer(accepts);
  }
  std::string UserId() override { return id; }
  void ReportScore(int32_t score, const std::string&, Answer answer) override {
    done += std::to_string(score) + ' ';
    answer(true);
  }
  void ShowLeaderboard() override { done += "leaderboard "; }
};

struct SocialTest : ServerTest {
  FakePlatform* platform;

  std::string Start(std::string id, bool accepts) {
    Restart();
    // The fake and its settings have to be in place before the calls below set the game going.
    platform = &Fake<SocialPlatform, FakePlatform>();
    platform->id = id;
    platform->accepts = accepts;
    The<IOManager>().LoadPlayerRecords();
    The<SyncManager>().OnDataInit();
    Pass(.2f);
    return platform->done;
  }
  int32_t Status() { return Player().gameCenterAutoConnectStatus; }
};

TEST_F(SocialTest, SignsInOnceByItself) {
  EXPECT_EQ(Start("1000", false), "asked ");
  EXPECT_EQ(Status(), GameCenterUtil::triedByItself);
  ASSERT_EQ(http->questions.size(), 1u) << "the cloud doesn't need it";
  EXPECT_EQ(http->questions[0].Body()["socialId"], "");
  // The platform would accept this time, so the empty string comes from the remembered refusal.
  EXPECT_EQ(Start("1000", true), "") << "the player has said no";
}

TEST_F(SocialTest, APlaceholderUserIsNotSignedIn) {
  Start("1000", true);
  EXPECT_EQ(http->questions[0].Body()["socialId"], "");
  EXPECT_EQ(The<MigrationManager>().SocialId(), "");
  EXPECT_EQ(The<TrelmGM>().SocialId, "") << "or all such players would share their letters";
}

TEST_F(SocialTest, ReportsAHighScoreOnce) {
  Start("g7", true);
  EXPECT_EQ(Status(), GameCenterUtil::connected);
  EXPECT_EQ(http->questions[0].Body()["socialId"], "g7");
  EXPECT_EQ(The<TrelmGM>().SocialId, "g7");
  UserPref& userPref = Player();
  userPref.userHighScore = 5000;
  // Marks the score as not yet reported: the next start sends it, and the start after that finds
  // it done.
  userPref.userHighScoreSentToServer = false;
  SavePlayer();
  EXPECT_EQ(Start("g7", true), "asked 5000 ");
  EXPECT_EQ(Start("g7", true), "asked ");
}

TEST_F(SocialTest, TheLeaderboardSignsInFirst) {
  Start("1000", false);
  // Drops the start's own sign-in attempt, so that the string shows just what the leaderboard call
  // does.
  platform->done = "";
  The<GameCenterUtil>().ShowLeaderBoard();
  EXPECT_EQ(platform->done, "asked leaderboard ") << "whatever the answer";
}

TEST(MigrationManager, TellsSuccessFromErrors) {
  EXPECT_FALSE(MigrationManager::ErrorTracker("0", "token"));
  std::string heard;
  LogListener listener([&](LogLevel, std::string_view line) { heard = line; });
  EXPECT_TRUE(MigrationManager::ErrorTracker("40016", "token"));
  EXPECT_NE(heard.find("INVALID DEVICE ID with this code 40016"), heard.npos) << heard;
  EXPECT_TRUE(MigrationManager::ErrorTracker("123", "token"));
  EXPECT_NE(heard.find("UNKNOWN ERROR WITH THE CODE 123"), heard.npos) << heard;
}

}  // namespace
}  // namespace tumbro
