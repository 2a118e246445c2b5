// Letters from the stand-in server, through real sockets.
#include <cstdlib>

#include "hud/GameScreen.h"
#include "persistence/IOManager.h"
#include "persistence/PlayerRecords.h"
#include "persistence/servers/TrelmGM.h"
#include "persistence/time/TimeManager.h"
#include "platform/files/FileSaver.h"
#include "platform/network/TestServer.h"
#include "publisher/mail/Mailbox.h"
#include "publisher/mail/ServerMailPanel.h"
#include "toolkit/services/RewardCoordinator.h"

namespace tumbro {
namespace {

// Of the three rewards the last has a key that the game does not know, so only two are shown. The
// old letter has no dates and no rewards, and comes up once the new one is claimed.
constexpr const char* gift = R"({"mails": [{"mailId": "old", "mailTitle": "Old", "rewards": []},
    {"mailId": "new", "mailScope": 3, "mailTitle": "Hello", "mailContent": "For you",
     "effectiveAt": "2020-01-01T00:00:00Z", "expireAt": "2099-01-01T00:00:00Z",
     "rewards": [{"key": "gems", "value": 50}, {"key": "hammer", "value": 2}, {"key": "moon", "value": 1}]}]})";

struct Letters : testing::Test {
  TestServer server;
  ScratchFolder folder;
  // Declared last and so destroyed first: the game ends before its folder and its server go.
  std::unique_ptr<Driver> driver;

  // Set before any game is opened, so that each one talks to the test server.
  Letters() { setenv("TUMBRO_SETTINGS", server.settings.c_str(), 1); }
  ~Letters() override { unsetenv("TUMBRO_SETTINGS"); }

  // The wishes stand between single quotes in a shell command, so they must not contain one
  // themselves.
  void Tell(const std::string& wishes) {
    std::string command = "curl -sf " + server.Setting("TimeSite") + "control -d '" + wishes + "' >/dev/null";
    ASSERT_EQ(std::system(command.c_str()), 0);
  }
  void Open() {
    // The old game has to end before the new one is built on the same folder.
    driver.reset();
    Driver::Setup setup = {};
    setup.options = GameOptions();
    setup.options.data = folder.path;
    setup.options.scene = "Home";
    setup.options.prepare = [] {
      PrepareGame();
      Player().tutorialPlayed = true;
      Player().shareWithFriendsPopupLastOpenDate = DateTime::Now();
    };
    driver = std::make_unique<Driver>(setup);
  }
  // What the game would still write at its end is gone.
  void Kill() {
    The<FileSaver>().Wait();  // a kill loses nothing of what was handed to it
    // The copy is taken while the game still runs. Ending it may write more, so the folder is then
    // thrown away and the copy put in its place.
    std::filesystem::path now = folder.path.string() + "-killed";
    std::filesystem::copy(folder.path, now, std::filesystem::copy_options::recursive);
    driver.reset();
    std::filesystem::remove_all(folder.path);
    std::filesystem::rename(now, folder.path);
  }
  static ServerMailPanel* Panel() { return The<World>().FindComponent<ServerMailPanel>(); }
  void ReadLetter() {
    Open();
    ASSERT_TRUE(WaitUntil([] { return Panel() != nullptr; }));
    Pass(1);
  }
  void Claim() {
    Panel()->OnClick_ClaimRewards();
    // The panel is looked up afresh each time because it may close while waiting. The claim is
    // over when it is gone or no longer shows that it is loading.
    EXPECT_TRUE(WaitUntil([] { return !Panel() || !Panel()->pnlLoading->Active(); }));
  }
  // Whether the publisher says yes.
  static bool Answered(const std::function<void(std::function<void()>, std::function<void(int)>)>& ask) {
    // Empty until one of the two callbacks is called, so silence can be told from a refusal.
    // Silence fails the test and then counts as a no.
    std::optional<bool> answer;
    ask([&] { answer = true; }, [&](int) { answer = false; });
    EXPECT_TRUE(WaitUntil([&] { return answer.has_value(); }));
    return answer.value_or(false);
  }
  static std::string UserId() {
    std::string id;
    EXPECT_TRUE(Answered([&](auto yes, auto no) {
      The<TrelmGM>().RequestUserId(
          [&id, yes](const std::string& told) {
            id = told;
            yes();
          },
          no);
    }));
    return id;
  }
  static void ReceiveNewest(const char* title) {
    Mailbox& mailbox = The<Mailbox>();
    ASSERT_TRUE(Answered([&](auto yes, auto no) { mailbox.RequestMail(yes, no); }));
    EXPECT_EQ(mailbox.Newest()->mailTitle, title);
    Answered([&](auto yes, auto no) {
      mailbox.ClaimMailReward(
          *mailbox.Newest(), [yes](bool) { yes(); }, no);
    });
  }
  void Pass(double seconds) { driver->Do("seconds " + std::to_string(seconds)); }
  static int32_t Gems() { return The<IOManager>().GetUserPref()->gems; }  // in the file
  static int32_t Smashers() { return The<PlayerRecords>().gameBoosters.Find(BoosterName::CleanBoard)->count; }
  // Asks for the place of a panel and gives it back at once, so the check itself holds nothing. It
  // is false while another panel keeps the place.
  static bool SlotIsFree() {
    constexpr auto state = RewardCoordinator::State::seasonEnd;
    bool free = RewardCoordinator::AskForShowPanel(state);
    if (free) RewardCoordinator::OnClosePanel(state);
    return free;
  }
};

TEST_F(Letters, GiftsComeOnce) {
  Tell(gift);
  ReadLetter();
  EXPECT_EQ(Panel()->txtMessageTitle->ShownText(), "Hello");
  // Gems and hammers are shown, and the unknown moon is left out without spoiling the rest.
  EXPECT_EQ(Panel()->rewardContent->node->Children().size(), 2u);
  int32_t gems = Gems(), smashers = Smashers();
  Claim();
  EXPECT_EQ(Gems(), gems + 50);
  EXPECT_EQ(Smashers(), smashers + 2);
  Pass(6);
  EXPECT_FALSE(Panel());
  EXPECT_TRUE(SlotIsFree());
  // The claim must already be on disk at this point, or the new letter would be offered again
  // after the restart.
  Kill();

  ReadLetter();
  EXPECT_EQ(Panel()->txtMessageTitle->ShownText(), "Old");
  Claim();
  Pass(1);
  EXPECT_FALSE(Panel());
  EXPECT_EQ(Gems(), gems + 50);

  std::string late = gift;
  // The letter gets another id besides the earlier end, so its absence can only come from the date
  // and not from the claim above.
  late.replace(late.find("2099"), 4, "2021").replace(late.find("\"new\""), 5, "\"late\"");
  Tell(late);
  Kill();
  Open();
  EXPECT_TRUE(Answered([](auto yes, auto no) { The<Mailbox>().RequestMail(yes, no); }));
  EXPECT_FALSE(The<Mailbox>().Newest()) << "it has expired";
}

TEST_F(Letters, AGiftThatWasShownComesEvenAfterItsTime) {
  Tell(gift);
  ReadLetter();
  int32_t gems = Gems();
  // The letter ends on 1 January 2099. It was valid when shown, so a claim a month later still
  // pays.
  The<TimeManager_>().Turn(DateTime::Of(2099, 2, 1));
  Claim();
  EXPECT_EQ(Gems(), gems + 50);
}

// The server has marked the letter as received, and the game never heard of it.
TEST_F(Letters, ALostAnswerLosesNoGift) {
  for (const char* answer : {"none", "part", "wrong", "trouble"}) {
    SCOPED_TRACE(answer);
    std::string letter = gift;
    // Each kind of broken answer gets a letter with an id of its own, so a claim from an earlier
    // round cannot hide this one.
    letter.replace(letter.find("\"new\""), 5, '"' + std::string(answer) + '"');
    Tell(letter);
    ReadLetter();
    int32_t gems = Gems();
    Tell(R"({"answer": ")" + std::string(answer) + "\"}");
    Claim();
    EXPECT_EQ(Gems(), gems);
    // Without a clear answer nothing is paid, and the letter stays open.
    EXPECT_TRUE(Panel());
    Tell(R"({"answer": "whole"})");
    Kill();
    ReadLetter();
    Tell(R"({"error": 30000})");  // trouble that says nothing of the letter
    Claim();
    // An error that does not concern the letter must not settle it, or the claim after the next
    // restart would pay nothing.
    EXPECT_EQ(Gems(), gems);
    Tell(R"({"error": null})");
    Kill();
    ReadLetter();
    Claim();
    // The gift is paid exactly once, although the server had marked it as received two restarts
    // ago.
    EXPECT_EQ(Gems(), gems + 50);
    Pass(3);
    EXPECT_TRUE(SlotIsFree());
  }
}

TEST_F(Letters, TroubleNeverHoldsTheScreen) {
  Tell(gift);
  ReadLetter();
  int32_t gems = Gems();
  driver->Do("key back");
  Pass(1);
  EXPECT_FALSE(Panel());
  EXPECT_TRUE(SlotIsFree());

  ReadLetter();
  Tell(R"({"error": 20303})");
  // Unlike the error 30000 above, this one ends the matter: once the message is dismissed the
  // letter closes too, and nothing is paid.
  Claim();
  Pass(1);
  driver->Do("key back");  // the message
  Pass(2);
  EXPECT_FALSE(Panel());
  EXPECT_TRUE(SlotIsFree());
  EXPECT_EQ(Gems(), gems);

  // With no letters at all, the place for panels must not stay taken.
  Tell(R"({"error": null, "mails": []})");
  Open();
  Pass(3);
  EXPECT_TRUE(SlotIsFree());
}

TEST_F(Letters, APlayerWithTwoDevicesGetsGiftsOnce) {
  Tell(gift);
  Open();
  The<TrelmGM>().SocialId = "ana";
  std::string player = UserId();
  ReceiveNewest("Hello");

  driver.reset();
  // An empty folder stands for the second device, which therefore begins as another player.
  std::filesystem::remove_all(folder.path);
  Open();
  EXPECT_NE(UserId(), player);
  The<TrelmGM>().BindSocialAccount(0, "ana");
  // Binding takes effect some time later, so the id is asked for up to a hundred times, with a
  // tenth of a second between.
  for (int i = 0; i < 100 && UserId() != player; ++i) Pass(.1);
  EXPECT_EQ(UserId(), player);
  // The first device has claimed "Hello", so the same player is offered the remaining letter here.
  ReceiveNewest("Old");
}

TEST_F(Letters, ThePublisherHasAConfiguration) {
  Open();
  Tell(R"({"publisher": {"forceUpgrade": true}})");
  TrelmGM& publisher = The<TrelmGM>();
  EXPECT_TRUE(Answered([&](auto yes, auto no) { publisher.LoadConfig(yes, no); }));
  EXPECT_TRUE(publisher.Config->forceUpgrade);
  EXPECT_GT(publisher.Config->serverTime, DateTime::Of(2020, 1, 1));
  Tell(R"({"error": 20001})");
  EXPECT_FALSE(Answered([&](auto yes, auto no) { publisher.LoadConfig(yes, no); }));
  EXPECT_TRUE(publisher.Config) << "the last one stays";
  Tell(R"({"status": 500})");
  EXPECT_FALSE(Answered([&](auto yes, auto no) { publisher.LoadConfig(yes, no); }));
  // An error in the publisher's answer keeps the last configuration, but a failed HTTP request
  // clears it.
  EXPECT_FALSE(publisher.Config);
}

TEST(Mail, IsValidBetweenItsDates) {
  struct Case {
    const char *from, *until;
    bool valid;
  };
  DateTime noon = DateTime::Of(2026, 3, 5, 12, 0, 0, DateTime::Kind::Utc);
  // Both ends count as inside, so a letter that starts and ends at noon is valid at noon. An empty
  // or unreadable date sets no limit. With slashes the month comes first: 05/03 is 3 May and still
  // ahead, while read as 5 March, 08:00 it would be over.
  for (auto [from, until, valid] : {Case{"2026-03-05T12:00:00Z", "2026-03-05T12:00:00Z", true},
                                    {"2026-03-05T12:00:01Z", "2099-01-01T00:00:00Z", false},
                                    {"2026-03-01T00:00:00Z", "2026-03-05T11:59:59Z", false},
                                    {"some day", "", true},
                                    {"", "01.03.2026 08:00:00", false},
                                    {"", "05/03/2026 08:00:00", true}}) {
    Mail mail{.mailId = "1", .effectiveAt = from, .expireAt = until};
    EXPECT_EQ(mail.IsValidAt(noon), valid) << from << ' ' << until;
  }
}

}  // namespace
}  // namespace tumbro
